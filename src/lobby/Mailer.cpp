#include "lobby/Mailer.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include <chrono>
#include <curl/curl.h>
#include <fmt/chrono.h>
#include <sodium.h>

namespace {
constexpr std::size_t MostWaiting = 1000;
constexpr long Patience = 30;  // seconds for a whole mail

std::string Text(const Mail& mail, const std::string& sender) {
    std::array<uint8_t, 16> id;
    randombytes_buf(id.data(), id.size());
    const std::time_t now = std::time(nullptr);
    return fmt::format(
        "Date: {:%a, %d %b %Y %H:%M:%S} +0000\r\nFrom: \"Vaelmoor Online\" <{}>\r\nTo: <{}>\r\nSubject: "
        "{}\r\nMessage-ID: <{:02x}@{}>\r\n"
        "MIME-Version: 1.0\r\nContent-Type: text/html; charset=utf-8\r\n\r\n{}\r\n",
        fmt::gmtime(now), sender, mail.to, mail.subject, fmt::join(id, ""), sender.substr(sender.find('@') + 1),
        mail.html);
}

std::size_t Read(char* to, std::size_t size, std::size_t count, void* from) {
    auto& left = *static_cast<std::string_view*>(from);
    const std::size_t taken = left.copy(to, size * count);
    left.remove_prefix(taken);
    return taken;
}
// Keeps the last line in which the mail server refused something, such as "550 No such user here".
std::size_t Hear(char* line, std::size_t size, std::size_t count, void* refusal) {
    const std::string_view said(line, size * count);
    if (said.starts_with('4') || said.starts_with('5'))
        *static_cast<std::string*>(refusal) = said.substr(0, said.find_last_not_of("\r\n") + 1);
    return said.size();
}
int IsStopped(void* stop, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<std::stop_token*>(stop)->stop_requested();
}
}

Mailer::Mailer(MailConfig config) : _config(std::move(config)) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw std::runtime_error("the mail library does not start");
    _thread = std::jthread([this](std::stop_token stop) { Run(std::move(stop)); });
}

Mailer::~Mailer() {
    _thread.request_stop();
    _thread.join();
}

void Mailer::Send(Mail mail) {
    const std::scoped_lock hold(_lock);
    if (_waiting.size() >= MostWaiting) return Log::Error("Too many mails wait for {}; one is dropped.", _config.Host);
    _waiting.push_back(std::move(mail));
    _news.notify_one();
}

void Mailer::Run(std::stop_token stop) {
    while (true) {
        std::unique_lock hold(_lock);
        if (!_news.wait(hold, stop, [&] { return !_waiting.empty(); })) return;
        const Mail mail = std::move(_waiting.front());
        _waiting.pop_front();
        hold.unlock();
        Guarded("mail", [&] { Deliver(mail, stop); });
    }
}

void Mailer::Deliver(const Mail& mail, std::stop_token stop) const {
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> to(
        curl_slist_append(nullptr, ("<" + mail.to + ">").c_str()), curl_slist_free_all);
    const std::string text = Text(mail, _config.Sender);
    std::string_view left = text;
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    // On port 465 mail servers speak TLS from the first byte; on all others the link is upgraded after the greeting.
    set(CURLOPT_URL,
        fmt::format("{}://{}:{}", _config.Port == 465 ? "smtps" : "smtp", _config.Host, _config.Port).c_str());
    set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));  // or nothing is sent
    if (!_config.CertificateFile.empty()) set(CURLOPT_CAINFO, _config.CertificateFile.c_str());
    set(CURLOPT_USERNAME, _config.Sender.c_str());
    set(CURLOPT_PASSWORD, _config.Password.c_str());
    set(CURLOPT_MAIL_FROM, ("<" + _config.Sender + ">").c_str());
    set(CURLOPT_MAIL_RCPT, to.get());
    set(CURLOPT_UPLOAD, 1L);
    set(CURLOPT_READFUNCTION, Read);
    set(CURLOPT_READDATA, &left);
    std::string refusal;
    set(CURLOPT_HEADERFUNCTION, Hear);
    set(CURLOPT_HEADERDATA, &refusal);
    set(CURLOPT_TIMEOUT, Patience);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, IsStopped);
    set(CURLOPT_XFERINFODATA, &stop);
    const CURLcode result = curl_easy_perform(curl.get());
    if (result == CURLE_OK || stop.stop_requested()) return;
    Log::Error("A mail could not be sent through {}: {}", _config.Host,
        refusal.empty() ? curl_easy_strerror(result) : refusal);
}

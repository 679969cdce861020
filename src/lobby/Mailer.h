#pragma once
#include "lobby/ServerSettings.h"
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

struct Mail {
    std::string to, subject, html;  // html: lines end with CR LF
};

// Sends mails one after another on a thread of its own, so that a slow mail server holds nobody up.
class Mailer {
public:
    explicit Mailer(MailConfig config);
    ~Mailer();             // mails that still wait are dropped
    void Send(Mail mail);  // a failure is logged

private:
    void Run(std::stop_token stop);
    void Deliver(const Mail& mail, std::stop_token stop) const;

    const MailConfig _config;
    std::mutex _lock;
    std::condition_variable_any _news;
    std::deque<Mail> _waiting;
    std::jthread _thread;
};

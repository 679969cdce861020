/*
 * Sends mails with a Mailer to a MailServer run by the test and checks what arrives, or what the
 * log says when nothing does. A failed send is seen only through the log, so Refusal subscribes
 * before it sends and then delivers log messages itself until one has come. An accepted mail is
 * read back from the server, sender, recipients and text.
 */
#include "engine/base/Log.h"
#include "lobby/Mailer.h"
#include "support/MailServer.h"
#include <gmock/gmock.h>

using namespace testing;

namespace {
// What the log says of a mail that cannot be sent.
std::vector<std::string> Refusal(const MailConfig& config, const Mail& mail) {
    Mailer mailer(config);
    std::vector<std::string> log;
    const auto subscription = Log::Subscribe([&](const LogMessage& message) { log.push_back(message.text); });
    mailer.Send(mail);
    // At most 1000 rounds of 10 ms, about ten seconds. An empty result means that nothing was
    // logged in that time.
    for (int i = 0; i < 1000 && log.empty(); ++i) {
        Log::Deliver();
        usleep(10000);
    }
    return log;
}
}

TEST(Mailer, SendsOverTlsWithItsLogInAndNeverInClear) {
    MailServer server;
    Mailer mailer(server.Config());
    // The body holds a line with a lone dot, which ends a message in SMTP, so it has to be escaped
    // on the way and arrive unchanged.
    mailer.Send({"ann@example.org", "A subject", "<p>Hello</p>\r\n.\r\nline"});
    const auto mail = server.Next();
    EXPECT_EQ(mail.from, "game@example.org");
    EXPECT_THAT(mail.to, ElementsAre("ann@example.org"));
    EXPECT_THAT(mail.text,
        AllOf(HasSubstr("From: \"Vaelmoor Online\" <game@example.org>\r\n"), HasSubstr("Subject: A subject\r\n"),
            HasSubstr("Content-Type: text/html"), HasSubstr("\r\n\r\n<p>Hello</p>\r\n.\r\nline\r\n")));

    // A server that nobody vouches for gets neither the password nor the mail.
    MailConfig unknown = server.Config();
    unknown.CertificateFile.clear();
    EXPECT_THAT(Refusal(unknown, {"ann@example.org", "lost", ""}), ElementsAre(HasSubstr("could not be sent")));
    EXPECT_TRUE(server.Quiet(0));
    EXPECT_THAT(Refusal(server.Config(), {"nobody@example.org", "lost", ""}),
        ElementsAre(EndsWith("550 5.1.1 No such user here")));
}

// There a mail server says nothing before the link is encrypted.
TEST(Mailer, SpeaksTlsFromTheFirstByteOnPort465) {
    if (geteuid() != 0) GTEST_SKIP() << "only root may listen there";
    MailServer server("465");
    Mailer mailer(server.Config());
    mailer.Send({"ann@example.org", "A subject", "<p>Hello</p>"});
    EXPECT_THAT(server.Next().text, HasSubstr("Subject: A subject\r\n"));
}

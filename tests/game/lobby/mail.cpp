#include "engine/base/Log.h"
#include "lobby/Mailer.h"
#include "support/MailServer.h"
#include <gmock/gmock.h>

using namespace testing;

TEST(Mailer, SendsOverTlsWithItsLogInAndNeverInClear) {
    MailServer server;
    Mailer mailer(server.Config());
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
    Mailer careful(unknown);
    std::vector<std::string> log;
    const auto subscription = Log::Subscribe([&](const LogMessage& message) { log.push_back(message.text); });
    careful.Send({"ann@example.org", "lost", ""});
    for (int i = 0; i < 1000 && log.empty(); ++i) {
        Log::Deliver();
        usleep(10000);
    }
    EXPECT_THAT(log, ElementsAre(HasSubstr("could not be sent")));
    EXPECT_TRUE(server.Quiet(0));
}

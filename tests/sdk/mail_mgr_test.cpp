/*
 * Sends feedback letters through MailMgr to a mail server that runs inside the test, then looks at
 * what that server received in clear and what came enciphered. The fixture writes a mail
 * configuration that names the server's port, stores the sender's account in the settings and
 * hands MailMgr the server's certificate. Sending goes on while frames are stepped, so the tests
 * step until a result or an error in the log shows up.
 */
#include "sdk/mail/mail_mgr.h"

#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "framework/core/text/formatting.h"
#include "sdk/mail/mail_config.h"
#include "tests/support/framework_test.h"
#include "tests/support/mail_server.h"
#include "tests/support/test_package.h"

using namespace Tovin;

class MailMgrTest : public FrameworkTest {
protected:
    // The package text needs the server's port and the server needs the certificate path. Members
    // are initialised in the order of their declaration, so certificate, server and package must
    // stay in that order below.
    MailMgrTest()
        : package(
              {{"assets/resources/Config/MailConfig.json",
                R"({"class": "MailConfig", "m_MailReceiver": "grove@example.com", "m_MailClient": "CUSTOM",
                        "m_CustomSmtp": "127.0.0.1", "m_SmtpPort": )" +
                    std::to_string(server.Port()) + "}"}}) {
        Engine::Settings::SetText(MailConfig::kSenderSetting, "sender@example.com");
        Engine::Settings::SetText(MailConfig::kPasswordSetting, "s3cret");
        MailMgr::S->authorities = certificate;
        MailMgr::S->sentCallback = [this] { ++sent; };
    }

    std::string certificate = Engine::Application::DataFolder() + "/server.pem";
    MailServer server{certificate};
    TestPackage package;
    int sent = 0;
};

TEST_F(MailMgrTest, HandsTheLetterToAServerThatItTrusts) {
    const std::string file = Engine::Application::DataFolder() + "/note.txt";
    Engine::Files::WriteWhole(file, "attached");
    // The name carries a line break and a Bcc line. It has to arrive as plain text in the body and
    // must not add a recipient, which the check on RCPT TO below confirms.
    MailMgr::S->SendFeedbackMail("Ada\nBcc: all@example.com", "ada@example.com", "Nice\ngame!", file);
    ASSERT_TRUE(StepUntil([&] { return sent == 1 || Logged("Mail Error"); }));
    EXPECT_EQ(sent, 1);
    for (const char* const part :
         {"MAIL FROM:<sender@example.com>", "RCPT TO:<grove@example.com>", "Subject: Feedback from ",
          "Name: Ada\nBcc: all@example.com\n", "Feedback\n\nNice\ngame!", "YXR0YWNoZWQ="}) {
        EXPECT_NE(server.enciphered.find(part), std::string::npos) << part << " in\n" << server.enciphered;
    }
    EXPECT_EQ(server.enciphered.find("RCPT TO:<all@example.com>"), std::string::npos);
    // The login may start after the connection is enciphered, so no AUTH may appear among the
    // bytes sent in clear.
    EXPECT_EQ(server.inClear.find("AUTH"), std::string::npos);
    EXPECT_FALSE(Logged("s3cret"));
}

TEST_F(MailMgrTest, TellsNoPasswordToAStranger) {
    // Without authorities the server's certificate can't be verified, and the letter has to fail
    // before anything enciphered is sent.
    MailMgr::S->authorities.clear();
    MailMgr::S->SendFeedbackMail("Ada", "", "Nice game!");
    ASSERT_TRUE(StepUntil([&] { return Logged("Mail Error"); }));
    EXPECT_EQ(sent, 0);
    EXPECT_EQ(server.enciphered, "");
}

TEST_F(MailMgrTest, NeedsAnAccount) {
    // A password of one blank counts as missing. The refusal is logged at once, before a frame is
    // stepped; the second that follows shows that the server isn't contacted later either.
    Engine::Settings::SetText(MailConfig::kPasswordSetting, " ");
    MailMgr::S->SendFeedbackMail("Ada", "", "Nice game!");
    EXPECT_TRUE(Logged("MailConfig info missing."));
    StepSeconds(1);
    EXPECT_EQ(server.inClear, "");
}

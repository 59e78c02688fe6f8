/*
 * Checks the mail configuration, fills in one feedback mail and sends it without blocking. A
 * routine then looks at the delivery once a frame and logs how it ended.
 */
#include "sdk/mail/mail_mgr.h"

#include "engine/base/application.h"
#include "engine/net/mail.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "sdk/mail/mail_config.h"

namespace Tovin {

bool MailMgr::IsInputInvalid(const std::string& text) {
    return text.find_first_not_of(" \t\r\n\v\f") == std::string::npos;
}

bool MailMgr::IsMailConfValid() {
    // S comes first because the last test dereferences it. The server isn't checked here;
    // SendFeedbackMail does that itself.
    const bool isValid = MailConfig::S && !IsInputInvalid(MailConfig::mailSender()) &&
                         !IsInputInvalid(MailConfig::mailPWD()) &&
                         !IsInputInvalid(MailConfig::S->mailReceiver());
    if (!isValid) Log::e("MailConfig info missing.");
    return isValid;
}

// Takes the shared pointer by value: the coroutine's frame then keeps the delivery alive while it
// waits across frames.
static Engine::Routine TellOfEnd(std::shared_ptr<const Engine::Mail::Delivery> delivery) {
    while (!delivery->isDone) co_await Engine::NextFrame();
    if (!delivery->error.empty()) {
        Log::e("Mail Error: {0}", delivery->error);
        co_return;
    }
    Log::i("Mail sent!");
    // Reached after a success alone; a failure ends in the log, so a caller can't count on this
    // callback for every mail.
    if (MailMgr::S->sentCallback) MailMgr::S->sentCallback();
}

void MailMgr::SendFeedbackMail(const std::string& name, const std::string& address,
                               const std::string& content, const std::string& attachmentPath) {
    if (!IsMailConfValid()) return;
    Engine::Mail mail;
    mail.server = MailConfig::S->Server();
    if (mail.server.empty()) return Log::e("MailConfig names no mail server");
    mail.sender = mail.userName = MailConfig::mailSender();
    mail.password = MailConfig::mailPWD();
    mail.receiver = MailConfig::S->mailReceiver();
    mail.subject = mail.senderName = "Feedback from " + Engine::Application::ProductName();
    mail.body = "Name: " + name + "\nEmail: " + address + "\n\nFeedback\n\n" + content;
    mail.attachment = attachmentPath;
    mail.authorities = authorities;
    Timer::S->StartRoutine(TellOfEnd(mail.Send()));
}

} // namespace Tovin

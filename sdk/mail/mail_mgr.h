#pragma once

#include <string>

#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Sends what players have to say to the address in MailConfig.
class MailMgr final : public TSingleton<MailMgr> {
public:
    // Once a mail was sent.
    Run<> sentCallback;

    // The attachment is a file; without one the path is empty. Nothing is sent while the account isn't set
    // up.
    void SendFeedbackMail(const std::string& name, const std::string& address, const std::string& content,
                          const std::string& attachmentPath = "");
    static bool IsMailConfValid();
    // Nothing but white space.
    static bool IsInputInvalid(const std::string& text);

    // A file of certificates to trust in place of the system's, for mail servers within the house.
    std::string authorities;
};

} // namespace Tovin

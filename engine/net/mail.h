#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace Engine {

// Not used by the game yet.
// A letter handed to a mail server. The connection is always enciphered and the server has to prove who it
// is, as the password goes over it.
struct Mail {
    std::string server; // "smtp.example.com:587"
    std::string userName, password;
    std::string sender, senderName; // an address, and what people see
    std::string receiver;
    std::string subject, body;
    std::string attachment; // a file; may be missing
    // A file of certificates to trust in place of the system's.
    std::string authorities;

    struct Delivery {
        std::atomic<bool> isDone = false;
        std::string error; // once done; empty when it was sent
    };
    // Returns at once; who wants to know the end looks at what it returns.
    std::shared_ptr<const Delivery> Send() const;
};

} // namespace Engine

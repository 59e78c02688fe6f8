#pragma once

#include <memory>
#include <string>
#include <vector>

// What the game talks to beyond itself. Here each service is a stand-in that makes the game whole on a
// desktop and lets a test set every answer.
namespace Outside {

// Hears one answer for each permission that was asked for, on a thread of the service.
class IPermissionListener {
public:
    virtual ~IPermissionListener() = default;
    virtual void OnPermissionGranted(const std::string& permission) = 0;
    virtual void OnPermissionDenied(const std::string& permission) = 0;
    virtual void OnPermissionDeniedAndDontAskAgain(const std::string& permission) = 0;
};

// The system's leave to use the phone's state, storage and the like.
class Permissions {
public:
    static bool IsGranted(const std::string& permission);
    // Asks the player for all of them together. Those already granted are answered as well.
    static void Request(std::vector<std::string> permissions, std::shared_ptr<IPermissionListener> listener);

    // --- the stand-in's player, who grants everything unless told otherwise ---
    enum class Answer { Grant, Deny, DenyForGood };
    static void SetAnswer(const std::string& permission, Answer answer);
    // Who hesitates answers no question before being let go, perhaps never.
    static void Hesitate();
    static void LetGo();
    // Nothing was granted yet, and no answer is set.
    static void Reset();
};

} // namespace Outside

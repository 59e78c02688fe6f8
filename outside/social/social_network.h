#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Outside {

// Not used by the game yet.
// A network of friends who play the same game. The stand-in has a handful of made-up ones, and nothing leaves
// the game. Answers come later, on the main thread, in the order of the requests.
class SocialNetwork {
public:
    // An empty error means that all went well.
    struct Answer {
        std::string error;
        std::string json; // of graph requests
    };
    using Answered = std::function<void(const Answer&)>;

    static void Init(std::function<void()> onComplete);
    static bool IsInitialized();
    static void ActivateApp() {}

    // --- who plays ---
    static void LogIn(const std::vector<std::string>& permissions, Answered onAnswer);
    static void LogOut();
    static bool IsLoggedIn();
    // Empty without one.
    static std::string UserId();
    static bool HasPermission(const std::string& permission);

    // --- requests by their paths, as "/me/friends?fields=first_name,last_name" ---
    static void Get(const std::string& path, Answered onAnswer);
    static void Post(const std::string& path, const std::map<std::string, std::string>& form,
                     Answered onAnswer);
    // The answer's text holds a picture file.
    static void GetPicture(const std::string& path, Answered onAnswer);

    // --- windows of the network's own; what they show is made up of the texts ---
    static void Share(const std::vector<std::string>& texts, Answered onAnswer);
    static void RequestFriends(const std::vector<std::string>& texts, Answered onAnswer);

    // --- the stand-in ---
    // From now on every request fails with that error; an empty one ends this.
    static void Fail(std::string error);
    // As at the first start: nobody is logged in, and nobody has a score.
    static void Reset();
};

} // namespace Outside

/*
 * Imitates a social network with a fixed cast of members and a little state: login, permissions,
 * the player's score and an error to report. Requests are worked out at once, and their answer is
 * delivered by a tween a moment later. Paths are matched by their beginnings and answered with
 * hand-built JSON; what matches nothing gets an empty object. An error set by Fail goes along with
 * answers started after it and stops logins and scores from taking effect.
 */
#include "outside/social/social_network.h"

#include <charconv>
#include <set>

#include "engine/backend/pictures.h"
#include "engine/flow/tweens.h"
#include "engine/storage/json.h"

namespace Outside {
namespace {

struct Member {
    const char *id, *firstName, *lastName;
    int score;
};
// The first one is the player.
constexpr Member kMembers[] = {{"100", "You", "Yourself", 0},
                               {"101", "Nora", "Reed", 34},
                               {"102", "Emil", "Stone", 21},
                               {"103", "Ada", "Brook", 12},
                               {"104", "Juri", "Lake", 5}};

struct Network {
    bool isInitialized = false;
    bool isLoggedIn = false;
    std::set<std::string> permissions;
    int ownScore = -1; // none yet
    std::string error;
};
Network s_Network;

void Later(std::function<void()> call) {
    // Unscaled, so answers arrive even while the game's time is slowed or stopped.
    Engine::Tweens::Delay(0.2f).SetUnscaled().OnComplete(std::move(call));
}

void AnswerLater(const SocialNetwork::Answered& onAnswer, std::string json = "{}") {
    // The error is copied now: a Fail or Reset after the call doesn't change an answer already on
    // its way.
    Later([onAnswer, answer = SocialNetwork::Answer{s_Network.error, std::move(json)}] {
        if (onAnswer) onAnswer(answer);
    });
}

// Escapes nothing, which will do for the names and ids above but not for text with quotes or
// backslashes.
std::string Text(std::string_view text) { return "\"" + std::string(text) + "\""; }
std::string Person(const Member& member) {
    return "{\"id\":" + Text(member.id) + ",\"first_name\":" + Text(member.firstName) +
           ",\"last_name\":" + Text(member.lastName) + "}";
}
std::string Score(const Member& member, int score) {
    return "{\"score\":" + std::to_string(score) + ",\"user\":{\"id\":" + Text(member.id) +
           ",\"name\":" + Text(std::string(member.firstName) + " " + member.lastName) + "}}";
}
template <class Write> std::string List(Write write) {
    std::string entries;
    for (const Member& member : kMembers) {
        const std::string entry = write(member);
        if (!entry.empty()) entries += (entries.empty() ? "" : ",") + entry;
    }
    return "{\"data\":[" + entries + "]}";
}

std::string ReplyTo(const std::string& path) {
    const bool isScores = path.starts_with("/app/scores");
    if (isScores || path.starts_with("/me/scores")) {
        return List([&](const Member& member) -> std::string {
            // Compares addresses, so the member must come by reference; a copy would not be known
            // as the player.
            const bool isPlayer = &member == kMembers;
            // Without a score the player is left out. With 40, /me/scores holds that one entry,
            // and /app/scores adds the other members with theirs.
            if (isPlayer) return s_Network.ownScore < 0 ? "" : Score(member, s_Network.ownScore);
            return isScores ? Score(member, member.score) : "";
        });
    }
    if (path.starts_with("/me/friends"))
        return List([](const Member& member) { return &member == kMembers ? "" : Person(member); });
    for (const Member& member : kMembers) {
        // The question mark ends the id: /101?fields=id finds member 101, while /101 alone falls
        // through to the empty object.
        if (path.starts_with("/" + std::string(member.id) + "?")) return Person(member);
    }
    return "{}";
}

} // namespace

void SocialNetwork::Init(std::function<void()> onComplete) {
    Later([onComplete = std::move(onComplete)] {
        // Read when the answer is due, unlike in AnswerLater, so an error set meanwhile still
        // counts.
        s_Network.isInitialized = s_Network.error.empty();
        if (onComplete) onComplete();
    });
}
bool SocialNetwork::IsInitialized() { return s_Network.isInitialized; }

void SocialNetwork::LogIn(const std::vector<std::string>& permissions, Answered onAnswer) {
    if (s_Network.error.empty()) {
        s_Network.isLoggedIn = true;
        s_Network.permissions.insert(permissions.begin(), permissions.end());
    }
    AnswerLater(onAnswer);
}
void SocialNetwork::LogOut() {
    s_Network.isLoggedIn = false;
    s_Network.permissions.clear();
}
bool SocialNetwork::IsLoggedIn() { return s_Network.isLoggedIn; }
std::string SocialNetwork::UserId() { return s_Network.isLoggedIn ? kMembers[0].id : ""; }
bool SocialNetwork::HasPermission(const std::string& permission) {
    return s_Network.isLoggedIn && s_Network.permissions.contains(permission);
}

void SocialNetwork::Get(const std::string& path, Answered onAnswer) { AnswerLater(onAnswer, ReplyTo(path)); }
void SocialNetwork::Post(const std::string& path, const std::map<std::string, std::string>& form,
                         Answered onAnswer) {
    const auto score = form.find("score");
    if (path == "/me/scores" && score != form.end() && s_Network.error.empty()) {
        const std::string& text = score->second;
        // Text that doesn't begin with a number leaves the former score: 120 sets 120, abc changes
        // nothing.
        std::from_chars(text.data(), text.data() + text.size(), s_Network.ownScore);
    }
    AnswerLater(onAnswer);
}

// A plain square in a colour of the member's own.
void SocialNetwork::GetPicture(const std::string& path, Answered onAnswer) {
    Engine::Pixels pixels{{64, 64}, {}};
    // Only the part before the question mark counts, so the same path keeps its colour whatever
    // its parameters ask for. The hash is cut to a byte; 200 gives red 200, green 160 and blue 55.
    const auto hue = static_cast<uint8_t>(std::hash<std::string>()(path.substr(0, path.find('?'))));
    for (int i = 0; i < 64 * 64; ++i)
        pixels.rgba.insert(pixels.rgba.end(), {hue, 160, uint8_t(255 - hue), 255});
    AnswerLater(onAnswer, Engine::Pictures::ToPng(pixels));
}

void SocialNetwork::Share(const std::vector<std::string>&, Answered onAnswer) { AnswerLater(onAnswer); }
void SocialNetwork::RequestFriends(const std::vector<std::string>&, Answered onAnswer) {
    AnswerLater(onAnswer);
}

void SocialNetwork::Fail(std::string error) { s_Network.error = std::move(error); }
void SocialNetwork::Reset() { s_Network = {}; }

} // namespace Outside

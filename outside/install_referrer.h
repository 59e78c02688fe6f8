#pragma once

namespace Outside {

// Hears from the store how the player came to the game, on a thread of the store's helper.
class IInstallReferrerListener {
public:
    virtual ~IInstallReferrerListener() = default;
    // True for one who found it without an advertisement.
    virtual void onReceiveRefererResult(bool isOrganic) = 0;
};

} // namespace Outside

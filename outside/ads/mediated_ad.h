#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "outside/ads/ad_mediation.h"

namespace Outside {

struct AdError {
    int code = 0;
    std::string message;

    std::string ToText() const;
};

// How an ad that is built from texts and pictures is laid out: a layout's name and what of it can be clicked.
struct NativeAdLayout {
    std::string name;
    std::vector<std::string> clickableAreas;
    int width = 0, height = 0; // in dp; 0: as the layout has it
};

// What a game shows of a native ad within a picture of its own. Icon and cover are addresses of pictures.
struct NativeAdContent {
    std::string title, socialContext, callToAction, icon, cover;
};

// One ad unit of the mediation. Interstitials and rewarded videos are loaded once; from then on they see to
// their next ad by themselves, after each close and each failure.
class MediatedAd : public std::enable_shared_from_this<MediatedAd> {
public:
    // Called on whichever thread the service tells it.
    struct Listener {
        std::function<void()> loaded;
        std::function<void(const AdError&)> failedToLoad;
        std::function<void(const AdError&)> failedToShow; // neither shown nor closed follows then
        std::function<void()> shown, clicked, closed, completed, rewarded;
    };

    MediatedAd(AdFormat format, std::string unitId, Listener listener)
        : m_Format(format), m_UnitId(std::move(unitId)), m_Listener(std::move(listener)) {}

    AdFormat Format() const { return m_Format; }
    const std::string& UnitId() const { return m_UnitId; }
    const std::string& SceneId() const { return m_SceneId; }

    void Load();
    bool IsReady() const { return m_IsReady; }
    // The scene is where in the game it is shown, for reports.
    void Show(const std::string& sceneId = "");
    // Of a splash, which fits itself to a screen that lies (2) or stands (1).
    void ShowSplash(int orientation);
    void Hide();
    // Nobody listens from here on. Returns when no call is going on any more.
    void Forget();

    // --- of ads that leave the game in sight ---
    struct Placement {
        int anchor = -1;           // -1: x and y count from the top left, else from there inwards
        int x = 0, y = 0;          // in dp, as the size
        int width = 0, height = 0; // 0: as the ad has it
    };
    void SetPlacement(Placement placement) { m_Placement = placement; }
    const Placement& GetPlacement() const { return m_Placement; }
    void SetLayout(NativeAdLayout layout) { m_Layout = std::move(layout); }
    const NativeAdLayout& Layout() const { return m_Layout; }
    // Of a native ad that is loaded.
    const NativeAdContent& Content() const { return m_Content; }
    // The player has touched what the game shows of it.
    void Touch() { TellClicked(); }
    void SetContent(NativeAdContent content) { m_Content = std::move(content); }

    // --- for the source, from any thread ---
    void TellLoaded(const AdLineItem& lineItem);
    void TellFailed(const AdError& error);
    void TellFailedToShow(const AdError& error);
    void TellShown();
    void TellClicked();
    void TellCompleted();
    void TellRewarded();
    void TellClosed();

private:
    template <class Call, class... Args> void Tell(AdEvent event, Call Listener::*call, const Args&... args);

    const AdFormat m_Format;
    const std::string m_UnitId;
    std::string m_SceneId;
    std::atomic<bool> m_IsReady = false;

    std::recursive_mutex m_Lock; // held while the listener runs, which may use the ad
    Listener m_Listener;
    AdLineItem m_LineItem;

    Placement m_Placement;
    NativeAdLayout m_Layout;
    NativeAdContent m_Content;
};

} // namespace Outside

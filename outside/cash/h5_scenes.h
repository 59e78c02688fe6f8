#pragma once

#include <functional>
#include <string>

#include "engine/base/delegate.h"
#include "outside/social/social_service.h"

// Content of the cash-reward service's own, shown inside the game.
namespace Outside {

enum class OXSceneEvent {
    Loaded,
    Shown,
    Clicked,
    Closed,
    FailedToLoad,
    RenderSuccess,
    FailedToRender,
    Updated,
};

// One piece of it: a floating icon, a dialog, or data that the game draws by itself. Here there is nothing to
// see; it tells of its events as if there were.
class OXScene final : public Engine::Object {
public:
    // The text is an error's, or empty.
    using Listener = std::function<void(OXSceneEvent event, const std::string& error)>;

    explicit OXScene(std::string id) : m_Id(std::move(id)) {}
    const std::string& Id() const { return m_Id; }
    void SetListener(Listener listener) { m_Listener = std::move(listener); }

    // Tells later how it went.
    void Load();
    bool IsReady() const { return m_IsReady; }
    void Show();
    void Hide();
    void SetSize(int width, int height);
    // Off an edge or corner of the screen, at 160 dots per inch.
    void SetPositionRelative(int anchor, int x, int y);

    // Of content that the game draws: what it is, and what became of it.
    std::string NativeInfo() const { return m_IsReady ? "{}" : ""; }
    void ReportShown();
    void ReportClicked();

    // --- the stand-in ---
    void Tell(OXSceneEvent event, const std::string& error = "");

private:
    std::string m_Id;
    Listener m_Listener;
    bool m_IsReady = false;
};

// What the pages ask of the game.
class IH5ShareReceiver {
public:
    virtual ~IH5ShareReceiver() = default;
    virtual void GenShareUrl(const std::string& host, OXTable paramsMap) = 0;
    virtual void ShareContent(const std::string& title, const std::string& content,
                              const std::string& bitmap) = 0;
};

class H5Manager {
public:
    static void Start();
    static void SetShareReceiver(std::shared_ptr<IH5ShareReceiver> receiver);
    static void ShareUrlGenerated(const std::string& url, int code, const std::string& message);

    // --- the stand-in ---
    // Whom a page would ask; nothing before there is one.
    static std::shared_ptr<IH5ShareReceiver> ShareReceiver();
    // Hears each call of the game's, as "share url 0 success".
    static Engine::Signal<const std::string&>& Called();
};

} // namespace Outside

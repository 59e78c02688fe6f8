/*
 * Plays the part of the content scenes: events go to a scene's listener, while sizes, places,
 * reports and share results are sent as lines of text over one shared signal. Loading is answered
 * later by way of the service desk, whereas showing and hiding tell their event before the call
 * returns. The share receiver is only stored here, for whoever acts as a page.
 */
#include "outside/cash/h5_scenes.h"

#include "outside/service_desk.h"

namespace Outside {

static std::shared_ptr<IH5ShareReceiver> s_ShareReceiver;

void OXScene::Load() {
    ServiceDesk::Current().Answer("Scene", [self = Engine::Ref<OXScene>(this)] {
        if (self) self->Tell(OXSceneEvent::Loaded);
    });
}
void OXScene::Show() { Tell(OXSceneEvent::Shown); }
void OXScene::Hide() { Tell(OXSceneEvent::Closed); }
void OXScene::SetSize(int width, int height) {
    H5Manager::Called()(m_Id + " size " + std::to_string(width) + " " + std::to_string(height));
}
void OXScene::SetPositionRelative(int anchor, int x, int y) {
    H5Manager::Called()(m_Id + " at " + std::to_string(anchor) + " " + std::to_string(x) + " " +
                        std::to_string(y));
}
void OXScene::ReportShown() { H5Manager::Called()(m_Id + " shown"); }
void OXScene::ReportClicked() { H5Manager::Called()(m_Id + " clicked"); }

void OXScene::Tell(OXSceneEvent event, const std::string& error) {
    // A Loaded event told from outside makes the scene ready as well, and no later event takes
    // that back.
    if (event == OXSceneEvent::Loaded) m_IsReady = true;
    if (m_Listener) m_Listener(event, error);
}

void H5Manager::Start() { Called()("start"); }
void H5Manager::SetShareReceiver(std::shared_ptr<IH5ShareReceiver> receiver) {
    s_ShareReceiver = std::move(receiver);
}
std::shared_ptr<IH5ShareReceiver> H5Manager::ShareReceiver() { return s_ShareReceiver; }
void H5Manager::ShareUrlGenerated(const std::string& url, int code, const std::string& message) {
    Called()("share " + url + " " + std::to_string(code) + " " + message);
}

Engine::Signal<const std::string&>& H5Manager::Called() {
    static Engine::Signal<const std::string&> called;
    return called;
}

} // namespace Outside

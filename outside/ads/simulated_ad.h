#pragma once

#include <functional>
#include <memory>

#include "engine/scene/component_class.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Outside {

class MediatedAd;

// A full-screen ad for a game of ours. It stands in front of everything, as those of real networks do: the
// game below hears neither fingers nor keys and makes no sound.
//
// A rewarded video grants its reward when the countdown is over; who closes it before gets none. Other ads
// can be closed then, and go by themselves in the end.
class SimulatedAd final : public Engine::Component {
public:
    // `onClosed` runs once, after the ad has gone from the screen. False when there is nothing to show.
    static bool Show(const std::shared_ptr<MediatedAd>& ad, std::function<void()> onClosed);

    template <class V> void Fields(V& v) {
        v("m_Gift", m_Gift);
        v("m_Film", m_Film);
        v("m_Message", m_Message);
        v("m_Countdown", m_Countdown);
        v("m_Progress", m_Progress);
        v("m_Done", m_Done);
        v("m_Close", m_Close);
        v("m_More", m_More);
        v("m_MoreText", m_MoreText);
    }

private:
    void Begin(const std::shared_ptr<MediatedAd>& ad, std::function<void()> onClosed);
    void OnFrame() override;
    void OnGone() override;

    void Finish();
    void OnMore();
    void Close();
    bool IsRewarded() const;
    static void KeepGameBack(int change);

    Engine::Ref<Engine::SceneObject> m_Gift; // where there is a reward
    Engine::Ref<Engine::SceneObject> m_Film; // where there is none
    Engine::Ref<Engine::Text> m_Message;
    Engine::Ref<Engine::Text> m_Countdown;
    Engine::Ref<Engine::Image> m_Progress;
    Engine::Ref<Engine::SceneObject> m_Done; // takes the countdown's place
    Engine::Ref<Engine::Button> m_Close;
    Engine::Ref<Engine::Button> m_More;
    Engine::Ref<Engine::Text> m_MoreText;

    std::shared_ptr<MediatedAd> m_Ad;
    std::function<void()> m_OnClosed;
    double m_Watched = 0; // in seconds; a minimised game isn't watched
    bool m_IsOver = false;
};

} // namespace Outside

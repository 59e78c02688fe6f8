#pragma once

#include <string>

#include "engine/flow/tweens.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// Not used by the game yet.
// A hint that a template carries with it: a hand that points at a button until the player has clicked it once
// in their life. Independent of the guide sheets.
class OptionalGuide final : public Engine::Component {
public:
    // False when there is nothing to show, or it is shown already. The key is that of the words.
    bool StartGuide(const std::string& key, const Engine::Ref<Engine::Button>& button);
    // Neither shown nor over.
    bool IsNeedGuide() const { return !IsGuideOver && !IsInit; }
    // Never again.
    void StopGuide();
    // For now.
    void HideGuide();

    template <class V> void Fields(V& v) {
        v("m_GuideHand", m_GuideHand);
        v("m_GuideTarget", m_GuideTarget);
        v("m_GuideText", m_GuideText);
    }

private:
    void ClickBtnCallBack() { StopGuide(); }
    void StopListening();

    Engine::Ref<Engine::Image> m_GuideHand;
    Engine::Ref<Engine::SceneObject> m_GuideTarget; // where the hand goes
    Engine::Ref<Engine::Text> m_GuideText;

    Engine::Tween m_Tweener;
    Engine::Ref<Engine::Button> m_TargetBtn;
    std::string m_GuideferbsString; // the stored setting
    bool IsInit = false;
    bool IsGuideOver = false;
    Engine::Vec3 StartVector3{0, 0, 0};
};

} // namespace Corvanta::Game

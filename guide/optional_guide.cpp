/*
 * Shows a pointing hand beside a button and remembers in the settings, for each key, that it is
 * over. StartGuide shows it and listens to the button; the click leads to StopGuide, which is
 * final, while HideGuide only puts it away so that StartGuide may show it again.
 */
#include "guide/optional_guide.h"

#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

using Engine::Settings;

static const Engine::RegisterComponent<OptionalGuide> registeredOptionalGuide;

bool OptionalGuide::StartGuide(const std::string& key, const Engine::Ref<Engine::Button>& button) {
    if (!IsNeedGuide()) return false;
    // Each key has its own setting: "Shop" is stored as "OptionalGuideShop".
    m_GuideferbsString = "OptionalGuide" + key;
    IsInit = true;
    IsGuideOver = Settings::GetInt(m_GuideferbsString, 0) == 1;
    const Engine::Ref<Engine::SceneObject> hand = &m_GuideHand->Node();
    // Kept before the tween moves the hand, so that HideGuide can put it back.
    StartVector3 = hand->Position();
    if (IsGuideOver) return false;

    Node().SetActive(true);
    m_TargetBtn = button;
    m_TargetBtn->onClick.Add(Engine::Bind<&OptionalGuide::ClickBtnCallBack>(this));
    m_GuideText->SetText(Tovin::TDLanguageTable::Get(key));
    m_Tweener = Engine::Tweens::Move(hand, m_GuideTarget->Position(), 0.7f)
                    .SetLoops(Engine::Tween::kEndless, Engine::Tween::Loop::Yoyo);
    return true;
}

void OptionalGuide::StopGuide() {
    m_Tweener.Kill();
    IsGuideOver = true;
    Settings::SetInt(m_GuideferbsString, 1);
    StopListening();
    Node().SetActive(false);
}

void OptionalGuide::HideGuide() {
    if (!Node().IsActive()) return;
    // The tween goes first, or it would move the hand away again.
    m_Tweener.Kill();
    m_GuideHand->Node().SetPosition(StartVector3);
    StopListening();
    IsInit = false;
    Node().SetActive(false);
}

void OptionalGuide::StopListening() {
    if (m_TargetBtn) m_TargetBtn->onClick.Remove(Engine::Bind<&OptionalGuide::ClickBtnCallBack>(this));
}

} // namespace Corvanta::Game

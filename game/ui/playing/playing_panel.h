#pragma once

#include <memory>
#include <vector>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_anim_panel.h"
#include "game/ui/playing/power_umbrella.h"
#include "game/ui/playing/settings_fold_out.h"
#include "game/ui/playing/ui_props_items.h"

namespace Corvanta::Game {

class PlayingPanel_TargetGroup;

// The screen over the board. What it is made of stands in parts of their own: MoveCounter, PowerUmbrella,
// SettingsFoldOut and CashButtons are pages of its template, and it has rows of targets and boosters. What is
// left for it is the board's place between the bars, the bonus show's end and what guides ask.
//
// There is one instance, opened for every level. A restart opens it again without closing it before; its
// parts begin anew in OnParamUpdate.
class PlayingPanel final : public Tovin::AbstractAnimPanel {
public:
    PlayingPanel();
    ~PlayingPanel() override;

    PlayingPanel_TargetGroup& GetTargetGroup();
    // False from the moment the level is won.
    static bool IsCanClickBtn();
    // Shows the first ones of the booster bar.
    void InitItems(int count);
    // Puts an armed skill away.
    void CloseChoicePropsMaskPanel();
    // Cuts the bonus show short.
    void OnClickToJumpMethod();

    const Tovin::Ref<PowerUmbrella>& Umbrella() const { return m_Umbrella; }
    const Tovin::Ref<SettingsFoldOut>& Settings() const { return m_Settings; }
    // What collected pieces fly under.
    Tovin::Ref<Tovin::SceneObject> TargetAnimationParent() const { return m_TargetAnimationParent; }
    // Where cash that was won flies to.
    Tovin::Ref<Tovin::SceneObject> flyCashTrans;

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Umbrella", m_Umbrella);
        v("m_Settings", m_Settings);
        v("m_SkipTipImage", m_SkipTipImage);
        v("m_TxtLevel", m_TxtLevel);
        v("m_ClickToJump", m_ClickToJump);
        v("m_TargetParent", m_TargetParent);
        v("m_TargetTemplate", m_TargetTemplate);
        v("m_TargetAnimationParent", m_TargetAnimationParent);
        v("flyCashTrans", flyCashTrans);
        v("m_BottomMask", m_BottomMask);
        v("m_BoardSpace", m_BoardSpace);
        v("m_Boosters", m_Boosters);
        v("uIPropsItems", uIPropsItems);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideBegin() override;
    void OnPanelHideComplete() override;
    void OnClose() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnGone() override;

private:
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void FitBoard();
    bool IsCovered(Engine::Vec2 place) const;

    // --- what the level and the guides tell ---
    void OnLevelPrewin(int key, Tovin::Args args);
    void OnLevelSuccess(int key, Tovin::Args args);
    void OnLevelPreparing(int key, Tovin::Args args);
    void OnFirstMove(int key, Tovin::Args args);
    void OnClosePlayingPanelMask(int key, Tovin::Args args);
    void OnShowPlayingPanelMask(int key, Tovin::Args args);
    void OnHiddlePlayingPanelMask(int key, Tovin::Args args);
    void ShowSkipTip(bool isShown);

    Tovin::Ref<PowerUmbrella> m_Umbrella;
    Tovin::Ref<SettingsFoldOut> m_Settings;
    Tovin::Ref<Engine::Text> m_TxtLevel;
    Tovin::Ref<Engine::Button> m_ClickToJump;
    Tovin::Ref<Engine::Image> m_SkipTipImage;
    Object m_TargetParent, m_TargetTemplate;
    Object m_TargetAnimationParent;
    Object m_BottomMask;
    Object m_BoardSpace; // what bars and buttons leave free for the board
    Object m_Boosters;   // the bar of these:
    std::vector<Tovin::Ref<UIPropsItems>> uIPropsItems;

    std::unique_ptr<PlayingPanel_TargetGroup> m_TargetGroup;
    bool m_IsShowingSkipTip = false; // a tap anywhere skips
    bool m_IsSkipTipShowed = false;  // once a level
};

} // namespace Corvanta::Game

#pragma once

#include <memory>
#include <vector>

#include "engine/flow/animator.h"
#include "engine/render/particle_system.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "framework/ui/abstract_anim_panel.h"
#include "game/ui/playing/ui_props_items.h"
#include "game/ui/props_is_unlock_mask_panel.h"
#include "match3/types.h"

namespace Match3Engine {
class ElementItemController;
enum class DestroyReason;
} // namespace Match3Engine

namespace Corvanta::Game {

class PlayingPanel_TargetGroup;

// The screen over the board: moves left, targets, boosters, the power umbrella's gauge and a few settings
// that fold out. It mostly answers to what the level tells.
//
// There is one instance, opened for every level. A restart opens it again without closing it before.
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

    bool IsSettingBtnClick() const { return m_IsBtnClick; } // the settings are folded out
    // The gauge was full, and its umbrella is on its way.
    bool IsShowingPowerUmbrella() const { return m_IsShowingPowerUmbrella; }
    // Lights on their way to the gauge.
    int LaunchItemLightEffectCount() const { return m_LaunchItemLightEffectCount; }
    // What collected pieces fly under.
    Tovin::Ref<Tovin::SceneObject> TargetAnimationParent() const { return m_TargetAnimationParent; }
    // Where cash that was won flies to.
    Tovin::Ref<Tovin::SceneObject> flyCashTrans;

    Engine::Signal<> onClickBtnSetting, onClickBtnSettingBack, onClickBtnQuit, onClickBtnSpecial;
    Engine::Signal<bool> onValueChangedToggleMusicBg, onValueChangedToggleSoundBg;

    // --- the power umbrella's gauge ---

    static bool IsUnlock(Match3Engine::BoostType type);
    void CheckPowerUmbrellaIsUnlock();
    void ResetFill();
    void UpdateFillPercent(float amount);
    // Whether what is cleared for that reason gives energy: only what the player brought about.
    static bool IsUmbrellaCanCollectPower(Match3Engine::DestroyReason reason);
    // The energy of a full gauge in this level.
    static float GetMaxCount();

    template <class V> void Fields(V& v);

protected:
    void OnWake() override;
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
    using ItemRef = Tovin::Ref<Match3Engine::ElementItemController>;
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void RegisterEvents();
    void ShowLevel();
    void FitBoard();

    // --- what the level and the guides tell ---
    void OnLevelPrewin(int key, Tovin::Args args);
    void OnLevelSuccess(int key, Tovin::Args args);
    void OnLevelPreparing(int key, Tovin::Args args);
    void OnMoveCountChanged(int key, Tovin::Args args);
    void OnFirstMove(int key, Tovin::Args args);
    void OnApplicationQuit(int key, Tovin::Args args);
    void OnClosePlayingPanelMask(int key, Tovin::Args args);
    void OnShowPlayingPanelMask(int key, Tovin::Args args);
    void OnHiddlePlayingPanelMask(int key, Tovin::Args args);
    void ShowMoveCount(int count);
    void ShowSkipTip(bool isShown);

    // --- settings and leaving; playing_panel_settings.cpp ---
    void InitSettings();
    void ResetSettings();
    void OnClickSetting();
    void OnClickSettingBack();
    void OnClickQuit();
    void OnMusicChanged(bool isOn);
    void OnSoundChanged(bool isOn);
    void PlaySettingAnim(bool isOpen);
    void MoveSettingButton(const Object& button, Engine::Vec3 openPosition, float seconds, bool isOpen);
    void OnIsControlChanged(int key, Tovin::Args args);
    void SwitchCashButtons(int tick);

    // --- gauge and effects; playing_panel_umbrella.cpp ---
    void ResetUmbrella();
    void OnElementDestroyed(int key, Tovin::Args args);
    void LaunchItemLight(int color, const Object& view);
    void OnItemEffectMoveToPowerUmbrellaFinished(int key, Tovin::Args args);
    void TryReleaseUmbrella();
    static ItemRef GetUmbrellaTargetItem();
    static ItemRef GetItemBesideUmbrella();
    static ItemRef GetRandomItem();
    Engine::Routine ShowUmbrellaStartEffect(ItemRef item);
    Engine::Routine ShowUmbrellaCollectEffect();
    void OnLaunchUmbrellaEnd(int key, Tovin::Args args);
    Engine::Routine WatiForSecInitEffect();
    void InitEffectTrail();
    void ShowInsufficientStepsEffect();
    Engine::Routine WaitSecHiddleInsufficientStepEffectObj(Object effect);
    Engine::Routine OnBuyingMoveCount();
    void StopMoveCountUp();
    void OnSpawnBonusTrailEffect(int key, Tovin::Args args);
    void ShowBonusTrailEffect();

    // --- the template's parts ---
    Tovin::Ref<Engine::Image> m_ImgMusicOff, m_ImgMusicOn, m_ImgSoundOff, m_ImgSoundOn;
    Tovin::Ref<Engine::Image> m_ImgFill;
    Tovin::Ref<Engine::Image> m_SkipTipImage;
    Tovin::Ref<Engine::Text> m_TxtMoveCount, m_TxtLevel;
    Tovin::Ref<Engine::Button> m_BtnQuit, m_BtnSetting, m_BtnSettingBack, m_ClickToJump;
    Tovin::Ref<Engine::Button> m_BtnSpecial; // the power umbrella
    Tovin::Ref<Engine::Toggle> m_ToggleSoundBg, m_ToggleMusicBg;
    Object m_TransUmbrellaAnime; // only while the gauge is full
    Object m_Effect_Trail;       // the umbrella that flies off; has an UmbrellaLauncher
    Object m_UmbrellaStartEffect, m_UmbrellaIcon, m_UmbrellaCollectEffect;
    Object m_TargetParent, m_TargetTemplate;
    Object m_BlurParent, m_BlurTemplate;
    Object m_TargetAnimationParent;
    Object m_BottomMask;
    Object m_PowerUmbrellaEffect;        // the gauge, once it is unlocked
    Object m_BonusTrialShowEffect;       // a template
    Object m_InsufficientStepsEffectObj; // few moves are left
    Object m_CashoutBtn, m_DiamondBtn;
    Object m_BoardSpace; // what bars and buttons leave free for the board
    std::vector<Tovin::Ref<Engine::ParticleSystem>> particleSystemArr;
    Tovin::Ref<Engine::Animator> m_MoveCountAnimator;
    std::vector<Tovin::Ref<UIPropsItems>> uIPropsItems;
    Tovin::Ref<PropsIsUnlockMaskPanel> m_propsMaskPanel; // over the power umbrella

    // --- state ---
    std::unique_ptr<PlayingPanel_TargetGroup> m_TargetGroup;
    bool m_IsShowingSkipTip = false;     // a tap anywhere skips
    bool m_IsSkipTipShowed = false;      // once a level
    bool m_IsFirstMove = false;          // it has been made
    Engine::RoutineHandle m_MoveCountUp; // bought moves come in

    Object m_BlurBG;
    Engine::Vec3 m_MusicToPosition{0, 0, 0}, m_SoundToPosition{0, 0, 0}, m_BackBtnToPosition{0, 0, 0};
    Engine::Vec3 m_StartPosition{0, 0, 0}; // where the settings fold out from
    bool m_IsBtnClick = false;
    int m_CashTimer = 0;
    bool m_Changeflag = true; // which of the two cash buttons is next

    bool m_IsShowUmbrellaCollectEffect = false;
    int m_NeedCollectPowerCount = 0; // energy that is still to arrive
    int m_LaunchItemLightEffectCount = 0;
    float fillPercent = 0;
    float m_NowCount = 0; // energy in the gauge
    bool m_CanUseSpecialSkill = false;
    bool m_IsShowingPowerUmbrella = false;
    Engine::Vec3 m_Effect_TrailInitPosition{0, 0, 0};
};

template <class V> void PlayingPanel::Fields(V& v) {
    AbstractPanel::Fields(v);
    v("m_ImgMusicOff", m_ImgMusicOff);
    v("m_ImgMusicOn", m_ImgMusicOn);
    v("m_ImgSoundOff", m_ImgSoundOff);
    v("m_ImgSoundOn", m_ImgSoundOn);
    v("m_ImgFill", m_ImgFill);
    v("m_SkipTipImage", m_SkipTipImage);
    v("m_TxtMoveCount", m_TxtMoveCount);
    v("m_TxtLevel", m_TxtLevel);
    v("m_BtnQuit", m_BtnQuit);
    v("m_BtnSpecial", m_BtnSpecial);
    v("m_BtnSetting", m_BtnSetting);
    v("m_BtnSettingBack", m_BtnSettingBack);
    v("m_ClickToJump", m_ClickToJump);
    v("m_ToggleSoundBg", m_ToggleSoundBg);
    v("m_ToggleMusicBg", m_ToggleMusicBg);
    v("m_TransUmbrellaAnime", m_TransUmbrellaAnime);
    v("m_Effect_Trail", m_Effect_Trail);
    v("m_UmbrellaStartEffect", m_UmbrellaStartEffect);
    v("m_UmbrellaIcon", m_UmbrellaIcon);
    v("m_UmbrellaCollectEffect", m_UmbrellaCollectEffect);
    v("m_TargetParent", m_TargetParent);
    v("m_TargetTemplate", m_TargetTemplate);
    v("m_BlurParent", m_BlurParent);
    v("m_BlurTemplate", m_BlurTemplate);
    v("m_TargetAnimationParent", m_TargetAnimationParent);
    v("flyCashTrans", flyCashTrans);
    v("m_BottomMask", m_BottomMask);
    v("m_PowerUmbrellaEffect", m_PowerUmbrellaEffect);
    v("m_BonusTrialShowEffect", m_BonusTrialShowEffect);
    v("m_InsufficientStepsEffectObj", m_InsufficientStepsEffectObj);
    v("m_CashoutBtn", m_CashoutBtn);
    v("m_DiamondBtn", m_DiamondBtn);
    v("m_BoardSpace", m_BoardSpace);
    v("particleSystemArr", particleSystemArr);
    v("m_MoveCountAnimator", m_MoveCountAnimator);
    v("uIPropsItems", uIPropsItems);
    v("m_propsMaskPanel", m_propsMaskPanel);
}

} // namespace Corvanta::Game

#pragma once

#include <vector>

#include "engine/render/particle_system.h"
#include "engine/ui/image.h"
#include "framework/ui/abstract_page.h"
#include "game/ui/level/props_is_unlock_mask_panel.h"
#include "match3/types.h"

namespace Match3Engine {
class ElementItemController;
enum class DestroyReason;
} // namespace Match3Engine

namespace Corvanta::Game {

// A part of the level's screen: what the player clears sends lights to this gauge, and once it is full, it
// puts an umbrella on the board.
class PowerUmbrella final : public Tovin::AbstractPage {
public:
    // Whether the current level is high enough for it. It collects nothing before.
    static bool IsUnlock();
    void UpdateFillPercent(float amount);
    // Whether what is cleared for that reason gives energy: only what the player brought about.
    static bool IsUmbrellaCanCollectPower(Match3Engine::DestroyReason reason);
    // The energy of a full gauge in this level.
    static float GetMaxCount();

    // The gauge is full, and its umbrella is on its way or waits for the board to come to rest.
    bool IsShowingPowerUmbrella() const {
        return m_IsShowingPowerUmbrella || (m_CanUseSpecialSkill && !m_LacksTarget);
    }
    // Lights on their way to the gauge.
    int LaunchItemLightEffectCount() const { return m_LaunchItemLightEffectCount; }

    template <class V> void Fields(V& v) {
        AbstractPage::Fields(v);
        v("m_ImgFill", m_ImgFill);
        v("m_TransUmbrellaAnime", m_TransUmbrellaAnime);
        v("m_Effect_Trail", m_Effect_Trail);
        v("m_UmbrellaStartEffect", m_UmbrellaStartEffect);
        v("m_UmbrellaIcon", m_UmbrellaIcon);
        v("m_UmbrellaCollectEffect", m_UmbrellaCollectEffect);
        v("m_PowerUmbrellaEffect", m_PowerUmbrellaEffect);
        v("m_propsMaskPanel", m_propsMaskPanel);
        v("particleSystemArr", particleSystemArr);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnParamUpdate() override;
    void OnClose() override;
    void OnSortingLayerUpdate() override;
    void OnFrame() override;

private:
    using ItemRef = Tovin::Ref<Match3Engine::ElementItemController>;
    using Object = Tovin::Ref<Tovin::SceneObject>;

    void CheckPowerUmbrellaIsUnlock();
    void ResetFill();
    void ShowAbovePanel(const Object& particles);

    // --- energy ---
    void OnElementDestroyed(int key, Tovin::Args args);
    void LaunchItemLight(int color, const Object& view);
    void OnItemEffectMoveToPowerUmbrellaFinished(int key, Tovin::Args args);
    Engine::Routine ShowUmbrellaCollectEffect();

    // --- the umbrella starts ---
    void TryReleaseUmbrella();
    bool HasBoardSettled();
    static ItemRef GetUmbrellaTargetItem();
    static ItemRef GetItemBesideUmbrella();
    static ItemRef GetRandomItem();
    Engine::Routine ShowUmbrellaStartEffect(ItemRef item);
    void OnLaunchUmbrellaEnd(int key, Tovin::Args args);
    Engine::Routine WatiForSecInitEffect();
    void InitEffectTrail();

    void OnApplicationQuit(int key, Tovin::Args args);

    Tovin::Ref<Engine::Image> m_ImgFill;
    Object m_TransUmbrellaAnime; // only while the gauge is full
    Object m_Effect_Trail;       // the umbrella that flies off; has an UmbrellaLauncher
    Object m_UmbrellaStartEffect, m_UmbrellaIcon, m_UmbrellaCollectEffect;
    Object m_PowerUmbrellaEffect;                        // the gauge, once it is unlocked
    Tovin::Ref<PropsIsUnlockMaskPanel> m_propsMaskPanel; // instead of it, until then
    std::vector<Tovin::Ref<Engine::ParticleSystem>> particleSystemArr;

    bool m_IsShowUmbrellaCollectEffect = false;
    int m_NeedCollectPowerCount = 0; // energy that is still to arrive
    int m_LaunchItemLightEffectCount = 0;
    float m_NowCount = 0; // energy in the gauge
    bool m_CanUseSpecialSkill = false;
    bool m_IsShowingPowerUmbrella = false;
    bool m_LacksTarget = false; // no piece on the board can become an umbrella
    int m_StillFrames = 0;
    Engine::Vec3 m_Effect_TrailInitPosition{0, 0, 0};
};

} // namespace Corvanta::Game

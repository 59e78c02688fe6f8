#pragma once

#include <string>
#include <string_view>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/args.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Drives the game once its start-up steps are through: prepares gameplay bit by bit, lets the world begin,
// starts levels and hears of pauses, lost focus and shown ads.
class GameplayMgr final : public Tovin::TMonoSingleton<GameplayMgr> {
public:
    // --- the start ---

    // One piece of work a frame, each told to the loading bar.
    void InitGameplay();
    bool IsInitFinished() const { return m_IsInitFinished; }
    // The loading bar is full. The world begins once everything is prepared as well.
    void LoadingEnd() { m_IsLoadingBarFinished = true; }
    void StartLoad() { StartRoutine(Load()); }

    // --- levels and maps ---

    // The current one. Tells whether the player has lives to play it.
    bool StartLevel();
    void StoryEnded() { StartLevel(); }
    // Follows the current level to its map.
    void UpdateMapID();
    static int GetMapIDFromLevelID(int level);

    // --- the player ---

    static constexpr int kAdsADay = 500;
    bool IsPlayAdMaxCountOneDay() const; // true while more ads may be watched today
    void CheckIsFirstSign();

    // For developers, set by hand: cash-outs see a player who has done it all.
    static inline bool isCheating = false;

    // --- guides ---

    // The player has taken a reward.
    void CheckGuideGetRewardEnd();
    // Whether the end of a level leads into a guide.
    bool CheckGuideFromLevelEnd();
    void CheckGuideFromMapStoryRewardEnd(const Tovin::TDScenarioTable::RowPtr& scenario);

    // The chapter that opens the clothes shop.
    static Tovin::TDScenarioTable::RowPtr GetClothesShopLockScenario();
    bool CheckIsClothesShopLock() const;
    int GetNowMapStoryShowItemID() const;
    // The names of a map's background as its pictures spell them.
    static std::string GetPhotoSpellFromMapBackground(std::string_view background);
    static std::string GetMapItemSpellFromMapBackground(std::string_view background);

    // Particles are seen just above that panel.
    static void SetParticalSortOrder(const Tovin::Ref<Tovin::SceneObject>& object,
                                     const Tovin::Ref<Tovin::AbstractPanel>& panel);

protected:
    void OnFrame() override;
    void OnGone() override;

private:
    Engine::Routine Load();
    void LoadMgr2();
    void FinishLoad();

    void OnAdECPM(int key, Tovin::Args args);
    void OnGamePauseChange(int key, Tovin::Args args);
    void OnGameFocusChange(int key, Tovin::Args args);
    void OnDateUpdate(int key, Tovin::Args args);

    bool m_IsInitFinished = false;
    bool m_IsLoadingBarFinished = false;
    bool m_IsGameStart = false;
};

} // namespace Corvanta::Game

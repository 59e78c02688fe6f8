#pragma once

#include "match3/play/game_shell.h"

namespace Corvanta::Game {

class PlayingPanel;

// Answers the board for the game around it: from the player's save and the level's screen. Everything may be
// asked while the game closes.
class LevelShell final : public Match3Engine::IGameShell {
public:
    using BoostType = Match3Engine::BoostType;

    int GetLevelId() const override;
    int GetPassLevelCount(int level) const override;
    bool IsPlayingMatch3() const override;
    void StartLevel() override;
    bool IsGuiding(int guide) const override;

    void ReduceCountFromType(BoostType type, int count) override;
    void PlayEffectByBoostType(const Tovin::Ref<Match3Engine::ElementItemController>& item, BoostType type,
                               std::vector<Tovin::Run<>> actions) override;
    void PlayFreeMoveEffects(Engine::Vec3 direction,
                             const Tovin::Ref<Match3Engine::SquareController>& cell) override;

    void SetCameraSize(float size) override;
    bool IsPlayingPanelOpen() const override;
    bool IsSettingBtnClick() const override;
    bool IsShowingPowerUmbrella() const override;
    int LaunchItemLightEffectCount() const override;
    Tovin::Ref<Tovin::SceneObject> TargetAnimationParent() const override;
    Engine::Vec3 GetPlayingPanelTargetUIPos(Match3Engine::ElementSubType kind, int subId) const override;
};

} // namespace Corvanta::Game

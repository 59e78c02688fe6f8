#pragma once

#include <memory>
#include <vector>

#include "engine/base/maths.h"
#include "framework/core/types.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {

enum class ElementSubType : int;
class ElementItemController;
class SquareController;

// What the board asks of the game around it. The answers here are those of a game without any: a board that
// is played by itself, as in tests.
class IGameShell {
public:
    virtual ~IGameShell() = default;

    // --- levels ---
    // The one being played, as the game counts.
    virtual int GetLevelId() const;
    // How often the player has tried it.
    virtual int GetPassLevelCount(int /*level*/) const { return 0; }
    // Whether the player is in a level, not at home.
    virtual bool IsPlayingMatch3() const { return true; }
    // The current level anew.
    virtual void StartLevel() {}
    // Whether one of the guides around the board is at work.
    virtual bool IsGuiding(int /*guide*/) const { return false; }

    // --- boosters ---
    virtual void ReduceCountFromType(BoostType /*type*/, int /*count*/) {}
    // Shows the skill on a piece and runs the actions, in order, when the show has come that far: for
    // CrossClear the row's and the column's, for ExplodeArea the hit.
    virtual void PlayEffectByBoostType(const Tovin::Ref<ElementItemController>& item, BoostType type,
                                       std::vector<Tovin::Run<>> actions);
    // The direction is that of the swap: from the neighbour back to the piece.
    virtual void PlayFreeMoveEffects(Engine::Vec3 /*direction*/,
                                     const Tovin::Ref<SquareController>& /*cell*/) {}

    // --- the screen ---
    // Half the height that the main camera shows on a screen of 750 x 1334.
    virtual void SetCameraSize(float size);
    virtual bool IsPlayingPanelOpen() const { return true; }
    // The panel's settings are folded out.
    virtual bool IsSettingBtnClick() const { return false; }
    virtual bool IsShowingPowerUmbrella() const { return false; }
    // Lights on their way to the power umbrella that is about to start.
    virtual int LaunchItemLightEffectCount() const { return 0; }
    // What collected pieces fly under; nothing while the panel isn't open.
    virtual Tovin::Ref<Tovin::SceneObject> TargetAnimationParent() const { return {}; }
    // Where a target is counted on the panel, in the world of the panels.
    virtual Engine::Vec3 GetPlayingPanelTargetUIPos(ElementSubType /*kind*/, int /*subId*/) const {
        return {};
    }
};

// `GameShell::S->GetLevelId()`: the game once it has installed itself, until then nobody in particular.
class GameShell {
public:
    struct Access {
        IGameShell* operator->() const { return &Get(); }
    };
    static constexpr Access S{};

    // Nothing: back to nobody.
    static void Install(std::shared_ptr<IGameShell> shell);

private:
    static IGameShell& Get();
};

} // namespace Match3Engine

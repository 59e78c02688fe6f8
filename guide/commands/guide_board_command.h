#pragma once

#include <string>
#include <vector>

#include "framework/core/maths/int_vectors.h"
#include "guide/commands/opened_command.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {
class SquareController;
}

namespace Corvanta::Game {

// Base of commands that wait for something to be done on the board, with all but the cells concerned in the
// dark. They read the finger themselves, as the dark lies over the whole board and keeps everything else from
// happening.
class GuideBoardCommand : public OpenedCommand {
protected:
    using Square = Tovin::Ref<Match3Engine::SquareController>;

    // Slots 0 to 2: finder of the booster's button on the level's screen; row and column of the cell.
    void ReadCell(const Tovin::GuideParams& params);
    // From that slot on: where the words stand, x and y; their language key.
    void ReadTip(const Tovin::GuideParams& params, int slot);

    void OnOpened() override;
    void OnFinish(bool forceClean) override;

    // The level may have changed since the sheet was written, and a piece can be gone.
    bool IsPossible() const override;
    // The booster that it is about; None for another kind of hint.
    virtual Match3Engine::BoostType Skill() const = 0;
    // What MyGuidePanelTwoHighlightTarget gets after cell, booster and words.
    virtual std::vector<Tovin::Arg> FurtherArgs() const { return {}; }

    // Whether the finger came down on the cell's piece in this frame.
    bool IsCellPressed() const;
    // Nothing without a board.
    Square Cell() const;
    const Tovin::Ref<Tovin::SceneObject>& TargetNode() const { return m_TargetNode; }

private:
    void ArmSkill() const;

    std::shared_ptr<Tovin::IUINodeFinder> m_Finder;
    Tovin::Vector2Int m_Cell{0, 0}; // column, row
    Engine::Vec3 m_TipMessagePos{0, 0, 0};
    std::string m_TipMessage;
    Tovin::Ref<Tovin::SceneObject> m_TargetNode;
};

// Until the player has tapped one cell, to which the armed booster is then applied.
class GuideTwoButtonClickCommand final : public GuideBoardCommand {
public:
    // The cell, the words, and the booster: 0 hammer, 1 scissors.
    void SetParam(const Tovin::GuideParams& params) override;

protected:
    void OnFrame() override;
    void OnFinish(bool forceClean) override;
    Match3Engine::BoostType Skill() const override { return m_BoostType; }

private:
    Match3Engine::BoostType m_BoostType = Match3Engine::BoostType::None;
};

// Until the player has dragged one piece the way that is shown, whether or not that makes a match.
class GuideTouchMoveButtonCommand final : public GuideBoardCommand {
public:
    enum class Dir { None, top, right, bottom, left };

    // The cell, the direction, two numbers without a meaning, and the words.
    void SetParam(const Tovin::GuideParams& params) override;

protected:
    void OnOpened() override;
    void OnFrame() override;
    void OnFinish(bool forceClean) override;
    bool IsPossible() const override;
    Match3Engine::BoostType Skill() const override { return Match3Engine::BoostType::FreeMove; }
    std::vector<Tovin::Arg> FurtherArgs() const override;

private:
    struct Way {
        Square neighbor;
        Engine::Vec3 back{0, 0, 0}; // from the neighbour to the cell, as swaps are told
    };
    Way WantedWay() const;
    // Where a finger went that is now so far from where it came down.
    static Dir DirOf(Engine::Vec3 back);
    void ShowOrHiddeBtnFunction(bool isEnabled) const;

    Dir m_Dir = Dir::top;
    bool isMoveStart = false;
    Engine::Vec3 clickDownPos{0, 0, 0};
};

} // namespace Corvanta::Game

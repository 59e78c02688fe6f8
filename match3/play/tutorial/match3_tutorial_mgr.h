#pragma once

#include "engine/base/maths.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"

namespace Match3Engine {

class SquareController;

// The one swipe that a level's tutorial lets the player make.
class Match3TutorialMgr final : public Tovin::TSingleton<Match3TutorialMgr> {
public:
    // From where the piece is to go back to the piece; zero: none is allowed.
    Engine::Vec3 HandMoveDir() const { return m_HandMoveDir; }
    void SetHandMoveDir(Engine::Vec3 direction) { m_HandMoveDir = direction; }
    const Tovin::Ref<SquareController>& TipSquare() const { return m_TipSquare; }
    void SetTipSquare(const Tovin::Ref<SquareController>& square) { m_TipSquare = square; }
    void Clear();

    bool IsDragValid(Engine::Vec3 direction, const Tovin::Ref<SquareController>& square) const;

private:
    Engine::Vec3 m_HandMoveDir{0, 0, 0};
    Tovin::Ref<SquareController> m_TipSquare;
};

} // namespace Match3Engine

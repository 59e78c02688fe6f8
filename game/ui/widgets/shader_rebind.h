#pragma once

#include "engine/scene/component_class.h"
#include "engine/scene/routine.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Both give the materials below their object the shaders of the same names anew, for templates whose own
// shaders didn't come along. This one when it is told to.
class CustomShaderFinder final : public Engine::Component {
public:
    void RebindShader();
    template <class V> void Fields(V&) {}
};

// This one for characters that are moved by a skeleton, one frame after it appears.
class SkeletonShaderRebind final : public Engine::Component {
public:
    void RebindShader();
    template <class V> void Fields(V& v) { v("m_NeedBindAgain", m_NeedBindAgain); }

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Engine::Routine Bind();

    bool m_NeedBindAgain = false; // also 2 s later
    bool m_IsBind = false;
};

} // namespace Corvanta::Game

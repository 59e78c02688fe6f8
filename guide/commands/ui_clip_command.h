#pragma once

#include "framework/guide/commands/tap_target_command.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Only one node can be touched, and the darkness around it closes in: "UIClipCommand:#0,90,0|0|0,1" with the
// least radius, an offset and whether a tap ends the step. Not for the sheets, as its panel isn't registered.
class UIClipCommand final : public Tovin::TapTargetCommand {
public:
    void SetParam(const Tovin::GuideParams& params) override;
    bool CanFinishStep() const override { return m_FinishStep; }

    std::shared_ptr<Tovin::IUINodeFinder> GetNodeFinder() const { return m_Finder; }
    float GetRaduis() const { return m_Raduis; }
    Engine::Vec3 Offset() const { return m_Offset; }
    bool IsFinishStep() const { return m_FinishStep; }
    // The finger came down on the node and is still there.
    bool HasDown() const { return hasDown(); }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;
    void OnClickUpOnTarget() override;

private:
    std::shared_ptr<Tovin::IUINodeFinder> m_Finder;
    float m_Raduis = 0;
    Engine::Vec3 m_Offset{0, 0, 0};
    bool m_FinishStep = true;
};

} // namespace Corvanta::Game

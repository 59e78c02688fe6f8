/*
 * Ends a guide step on the click of one button, which is looked up at each start, not when the
 * parameters are read.
 */
#pragma once

#include "engine/ui/button.h"
#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Waits until the player clicks a button: "ButtonCommand:#0".
class ButtonCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override { m_Finder = params.Finder(0); }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnClick();
    void Forget();

    std::shared_ptr<IUINodeFinder> m_Finder;
    // Set only while the click handler is attached.
    Ref<Engine::Button> m_TargetButton;
};

} // namespace Tovin

#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "guide/commands/opened_command.h"

namespace Corvanta::Game {

// Base of commands that show the player a control on a panel and wait until it was used.
class GuideControlCommand : public OpenedCommand {
public:
    // Finder of the control; a number for derived classes; whether a tap anywhere counts, as the control
    // stands for something in the scene; where that is; the method of WorldGuideClickPanel to call then.
    void SetParam(const Tovin::GuideParams& params) override;

protected:
    void OnOpened() override;
    void OnFinish(bool forceClean) override;
    // Something on the same panel may lie over the control, or keep it from answering.
    bool IsPossible() const override;

    // Listens to the control; `node` gets one if it has none.
    virtual void Listen(Tovin::SceneObject& node) = 0;
    virtual void StopListening() = 0;
    // Whether the hint is an aside that any touch dismisses.
    virtual bool IsAside() const { return false; }

    // The node's control of that kind. One made here catches touches, and goes with the step.
    template <class Control> Tovin::Ref<Control> FindOrAdd(Tovin::SceneObject& node);

private:
    void PlaceOnScene(Tovin::SceneObject& node) const;

    std::shared_ptr<Tovin::IUINodeFinder> m_Finder;
    bool m_NeedShowWorldGuidePanel = false;
    Engine::Vec3 m_UIChangeOffset{0, 0, 0};
    std::string m_MerhodName;

    Tovin::Ref<Tovin::SceneObject> m_Node;
    std::vector<Tovin::Ref<Tovin::Component>> m_Added;
};

// Until a button was clicked so many times. With 0 clicks the button is only shown, and a press anywhere will
// do.
class GuideButtonCommand final : public GuideControlCommand {
public:
    void SetParam(const Tovin::GuideParams& params) override;

protected:
    void OnFrame() override;
    void OnFinish(bool forceClean) override;
    void Listen(Tovin::SceneObject& node) override;
    void StopListening() override;
    bool IsAside() const override { return m_NeedClickTime == 0; }

private:
    void OnClick();

    int m_NeedClickTime = 1;
    Tovin::Ref<Engine::Button> m_GuideBtn;
    int m_ClickTime = 0;
};

// Until a toggle was switched, either way.
class GuideToggleCommand final : public GuideControlCommand {
protected:
    void Listen(Tovin::SceneObject& node) override;
    void StopListening() override;

private:
    void OnSwitch(bool) { FinishStep(); }

    Tovin::Ref<Engine::Toggle> m_GuideToggle;
};

} // namespace Corvanta::Game

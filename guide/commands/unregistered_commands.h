#pragma once

#include <string>
#include <vector>

#include "framework/core/args.h"
#include "framework/guide/commands/tap_target_command.h"
#include "framework/ui/panel_types.h"

// Not used by the game yet.
// Commands that no guide uses yet: GuideModule doesn't register them, nor are the two panels in the game's
// list of panels.

// A button that skips the whole guide. Its children, and the background if the sheet says so, only skip the
// step.
class SkipGuideCommand final : public Tovin::TapTargetCommand {
public:
    void SetParam(const Tovin::GuideParams& params) override { m_NeedBg = params.Bool(0); }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;
    void OnClickUpOnTarget() override;
    bool IsHitWhiteObject(const Tovin::SceneObject& hit) override;

private:
    void OnPanelOpened(const Tovin::Ref<Tovin::AbstractPanel>& panel);
    void SetNodeFinder();

    Tovin::Ref<Tovin::SceneObject> m_BgBtn;
    bool m_NeedBg = false;
    bool m_FinishGuide = false; // the button itself was hit
};

// Until the first of several events.
class EventCommand final : public Tovin::AbstractGuideCommand {
public:
    // Pairs of an enumeration's full name and one of its members.
    void SetParam(const Tovin::GuideParams& params) override;

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void HandleEvent(int key, Tovin::Args args);

    std::vector<int> m_EventList;
};

namespace Corvanta::Game {

// Words of a character, for as long as the step lasts.
class CharaWordsCommand final : public Tovin::AbstractGuideCommand {
public:
    // Whether the rest is covered; language key.
    void SetParam(const Tovin::GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    std::vector<Tovin::Arg> m_Params;
};

// Until any finger touches the screen anywhere.
class ScreenTouchCommand final : public Tovin::AbstractGuideCommand {
protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnUpdate();
};

// Keeps a place for the monster's entrance.
class ShowMonsterCommand final : public Tovin::AbstractGuideCommand {
public:
    bool CanFinishStep() const override { return false; }
};

} // namespace Corvanta::Game

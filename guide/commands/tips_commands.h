#pragma once

#include <string>
#include <vector>

#include "framework/core/args.h"
#include "guide/commands/opened_command.h"

namespace Corvanta::Game {

// The monkey says something, page after page: the text's parts between semicolons. Another command has to end
// the step.
class GuideTipsCommand final : public Tovin::AbstractGuideCommand {
public:
    // Language key; where the monkey stands.
    void SetParam(const Tovin::GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    std::string m_TipsKey;
    Engine::Vec3 m_Offset{0, 0, 0};
};

// Puts words into the MyGuidePanel that another command of the step opens.
class NormalTipsCommand final : public Tovin::AbstractGuideCommand {
public:
    // Language key; where the bubble lies, see MyGuidePanel::LocateMyGuideTips.
    void SetParam(const Tovin::GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void StartCommand(int key, Tovin::Args args);
    void OnLanguageSwitched(int key, Tovin::Args args);
    void ShowTips() const;

    std::string m_TipsKey;
    Engine::Vec3 m_Offset{0, 0, 0};
};

// A hint that a press anywhere dismisses, while the game stays as light as ever.
class NoMaskClickCommand final : public OpenedCommand {
public:
    // The hint's place, x and y; its language key.
    void SetParam(const Tovin::GuideParams& params) override { values = params.ToArgs(); }

protected:
    void OnOpened() override;
    void OnFrame() override;
    void OnFinish(bool forceClean) override;
    bool OpensWithAnyStep() const override { return true; }

private:
    std::vector<Tovin::Arg> values;
};

} // namespace Corvanta::Game

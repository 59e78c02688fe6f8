/*
 * Runs one step: the common state of its triggers starts the commands or suspends them, and a
 * finished command reports to the guide through OnCommandFinish. Finish also ends the tracking,
 * whereas Suspend leaves it on, so the commands can start again. The flags change before commands
 * are called, since those may call back into the step.
 */
#include "framework/guide/guide_step.h"

#include <algorithm>

#include "framework/core/platform/services_above.h"
#include "framework/guide/guide.h"

namespace Tovin {

static void Report(const char* event, int stepID) {
    ServicesAbove::Analysis().CustomEvent("Guide", Format(event, stepID));
}

GuideStep::TriggerList GuideStep::GetTriggerArray() {
    return GuideTriggers::Load(m_Row->trigger, m_Row->commonParam, {"guide_step", stepID(), "Trigger"}).made;
}

// False when they could never end the step, as the one that should has an unknown name.
bool GuideStep::LoadCommands() {
    GuideCommands list =
        GuideCommands::Load(m_Row->command, m_Row->commonParam, {"guide_step", stepID(), "Command"});
    m_Commands = std::move(list.made);
    // A whole list needs only one command. Otherwise one of those that were made must be able to
    // end the step.
    if (list.isWhole) return !m_Commands.empty();
    return std::any_of(m_Commands.begin(), m_Commands.end(),
                       [](const auto& command) { return command->CanFinishStep(); });
}

bool GuideStep::CanRun() {
    // The answer is kept, so the commands are loaded, and a broken row is logged, just once.
    if (m_CanRun) return *m_CanRun;
    const char* const broken = !HasTriggers() ? "Trigger" : !LoadCommands() ? "Command" : nullptr;
    if (broken) Log::e("Skipped guide_step {0}: nothing to go by in its {1}", stepID(), broken);
    m_CanRun = !broken;
    return *m_CanRun;
}

void GuideStep::OnAllTriggerEvent(bool isReady) {
    if (!isReady) return Suspend();
    const bool isDue = m_Guide && m_Guide->IsActive() &&
                       (m_Row->requireStepId <= 0 || m_Guide->IsStepFinish(m_Row->requireStepId));
    // Commands that take back what they showed may set off triggers. Without m_IsSuspending some
    // could start while others are still being finished.
    if (isDue && !m_IsSuspending) ActiveSelf();
}

bool GuideStep::ActiveSelf() {
    if (m_IsActive) return true;
    if (!CanRun()) return false;
    Log::i("#GuideStep Start:{0}", stepID());
    // Sent again after a suspension: step 12, suspended twice, can send Start_12 three times but
    // Finish_12 once.
    Report("Start_{0}", stepID());
    m_IsActive = true;
    // One may end the step at once. What stands behind it must not begin then, as nobody would end that.
    for (const auto& command : m_Commands) {
        if (!m_IsActive) break;
        command->SetGuideStep(this);
        command->Start();
    }
    return true;
}

void GuideStep::Suspend() {
    if (!m_IsActive) return;
    m_IsActive = false;
    m_IsSuspending = true;
    for (const auto& command : m_Commands) command->Finish(true);
    m_IsSuspending = false;
}

void GuideStep::CheckTargets() {
    if (std::any_of(m_Commands.begin(), m_Commands.end(),
                    [](const auto& command) { return command->HasLostTarget(); }))
        Suspend();
}

void GuideStep::Finish() {
    // Before the commands end, so that what they change can't start or suspend the step through
    // its triggers.
    StopTrack();
    if (!m_IsActive) return;
    m_IsActive = false;
    for (const auto& command : m_Commands) command->Finish(false);
    Report("Finish_{0}", stepID());
    Log::i("#GuideStep Finish:{0}", stepID());
}

void GuideStep::OnCommandFinish() {
    if (m_Guide) m_Guide->OnStepFinish(*this, false);
}

} // namespace Tovin

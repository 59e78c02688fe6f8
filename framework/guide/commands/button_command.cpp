/*
 * Listens to the found button while the command runs and ends the step on its click. Without a
 * button it attaches nothing.
 */
#include "framework/guide/commands/button_command.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

void ButtonCommand::OnStart() {
    const Ref<SceneObject> node = m_Finder ? m_Finder->FindNode(false) : nullptr;
    m_TargetButton = node ? node->Get<Engine::Button>() : nullptr;
    if (!m_TargetButton) return;
    WatchTarget(node);
    m_TargetButton->onClick.Add(Bind<&ButtonCommand::OnClick>(this));
}

void ButtonCommand::OnClick() {
    // Detached first; the OnFinish that FinishStep brings about then finds nothing left to remove.
    Forget();
    FinishStep();
}

void ButtonCommand::OnFinish(bool) { Forget(); }

void ButtonCommand::Forget() {
    if (m_TargetButton) m_TargetButton->onClick.Remove(Bind<&ButtonCommand::OnClick>(this));
    m_TargetButton.Reset();
}

} // namespace Tovin

#pragma once

#include <vector>

#include "engine/ui/pointer_events.h"
#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Base of commands that let the player touch one node only. All panels refuse input; a tap on the node is
// noticed here and given to it directly. If the node vanishes or is hidden, the panels take input again, so
// that nobody gets stuck.
class TapTargetCommand : public AbstractGuideCommand {
protected:
    // From OnStart to OnFinish. Nothing happens without a node.
    void Block(const Ref<SceneObject>& target);
    void Unblock();

    // Pressed and released on the node.
    virtual void OnClickUpOnTarget() = 0;
    // Whether the pointer is on the node, as far as its own canvas goes.
    virtual bool CheckIsTouchInTarget();
    // Whether an object under the pointer counts: the node and what lies below it.
    virtual bool IsHitWhiteObject(const SceneObject& hit);

    Ref<SceneObject> target() const { return m_TargetButton; }
    bool hasDown() const { return m_HasDown; }
    // Runs the node's own handlers, as if nothing blocked it.
    void ClickTarget();

private:
    void OnUpdate();
    std::vector<Ref<SceneObject>> HitsAt(Engine::Vec2 screenPoint) const;
    bool CanBeTouched() const;
    Engine::PointerEvent Pointer() const;
    void SetBlocking(bool isBlocking);

    Ref<SceneObject> m_TargetButton;
    bool m_HasDown = false;
    bool m_IsBlocking = false;
};

} // namespace Tovin

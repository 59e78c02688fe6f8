#pragma once

#include "engine/base/maths.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Places an object of the UI where a point of the world is seen.
class WorldUIBinding {
public:
    enum class BindMode { None, Position, Transform };

    // Without an object to place, or one to follow, nothing is bound.
    void Set(const Ref<SceneObject>& ui, Engine::Vec3 position, Engine::Vec3 uiOffset,
             Engine::Vec3 worldOffset);
    void Set(const Ref<SceneObject>& ui, const Ref<SceneObject>& worldObject, Engine::Vec3 uiOffset,
             Engine::Vec3 worldOffset);
    // In the world, and in the UI once it is placed.
    Engine::Vec3 worldOffset() const { return m_WorldOffset; }
    void SetWorldOffset(Engine::Vec3 offset) { m_WorldOffset = offset, SetDirty(); }
    Engine::Vec3 uiOffset() const { return m_UIOffset; }
    void SetUiOffset(Engine::Vec3 offset) { m_UIOffset = offset, SetDirty(); }
    // Places it again although the point hasn't moved.
    void SetDirty() { m_IsDirty = true; }
    // Nothing while the point is seen at the same place.
    void Update();

private:
    void Bind(BindMode mode, const Ref<SceneObject>& ui, Engine::Vec3 uiOffset, Engine::Vec3 worldOffset);

    Ref<SceneObject> m_TargetUI;
    Ref<SceneObject> m_TargetObject;
    Engine::Vec3 m_TargetPosition{0, 0, 0};
    Engine::Vec3 m_WorldOffset{0, 0, 0};
    Engine::Vec3 m_UIOffset{0, 0, 0};
    Engine::Vec3 m_OldPos{0, 0, 0};
    bool m_IsDirty = false;
    BindMode m_BindMode = BindMode::None;
};

} // namespace Tovin

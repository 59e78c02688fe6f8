#pragma once

#include <optional>

#include "engine/scene/component_class.h"
#include "framework/ui/world/world_ui_binding.h"

namespace Tovin {

// Not used by the game yet.
// Keeps an object of the UI, such as a name or a mark, over a point of the world. It follows as long as the
// point is on the screen or close to it; further away it stays where it was.
class WorldUI : public Component {
public:
    // Each binds anew.
    void SetTargetUI(const Ref<SceneObject>& target) { Set(m_TargetUI, target); }
    void SetWorldOffset(Engine::Vec3 offset) { Set(m_WorldOffset, offset); }
    void SetUiOffset(Engine::Vec3 offset) { Set(m_UIOffset, offset); }
    Ref<SceneObject> targetUI() const { return m_TargetUI; }
    Engine::Vec3 worldOffset() const { return m_WorldOffset; }
    Engine::Vec3 uiOffset() const { return m_UIOffset; }
    // How far the point was from the main camera when it was last looked at.
    float zPos() const { return m_ViewPos.z; }
    void SetDirty();

    template <class V> void Fields(V& v) {
        v("m_TargetUI", m_TargetUI);
        v("m_WorldOffset", m_WorldOffset);
        v("m_UIOffset", m_UIOffset);
    }

protected:
    // Tells the binding what to follow.
    virtual void OnWorldUIBinding() {}
    virtual bool IsNeedUpdate() { return false; }

    template <class T> void Set(T& field, const T& value) {
        field = value;
        UpdateBinding();
    }
    WorldUIBinding& Binding() { return m_Binding ? *m_Binding : m_Binding.emplace(); }
    bool IsWorldPositionInView(Engine::Vec3 position);
    void OnLateFrame() override;

    Ref<SceneObject> m_TargetUI;
    Engine::Vec3 m_WorldOffset{0, 0, 0};
    Engine::Vec3 m_UIOffset{0, 0, 0};

private:
    void UpdateBinding();

    Engine::Vec3 m_ViewPos{0, 0, 0};
    bool m_IsDirty = false;
    std::optional<WorldUIBinding> m_Binding;
};

// Over a place of the world.
class WorldUIBindPos final : public WorldUI {
public:
    Engine::Vec3 followPosition() const { return m_FollowPosition; }
    void SetFollowPosition(Engine::Vec3 position) { Set(m_FollowPosition, position); }

    template <class V> void Fields(V& v) {
        WorldUI::Fields(v);
        v("m_FollowPosition", m_FollowPosition);
    }

protected:
    void OnWorldUIBinding() override {
        Binding().Set(m_TargetUI, m_FollowPosition, m_UIOffset, m_WorldOffset);
    }
    bool IsNeedUpdate() override { return IsWorldPositionInView(m_FollowPosition); }

private:
    Engine::Vec3 m_FollowPosition{0, 0, 0};
};

// Over an object of the world, wherever it goes.
class WorldUIBindTransform final : public WorldUI {
public:
    Ref<SceneObject> followTransform() const { return m_FollowObject; }
    void SetFollowTransform(const Ref<SceneObject>& object) { Set(m_FollowObject, object); }

    template <class V> void Fields(V& v) {
        WorldUI::Fields(v);
        v("m_FollowObject", m_FollowObject);
    }

protected:
    void OnWorldUIBinding() override;
    bool IsNeedUpdate() override;

private:
    Ref<SceneObject> m_FollowObject;
};

} // namespace Tovin

#pragma once

#include <vector>

#include "engine/flow/animator.h"
#include "match3/board/elements/element_body.h"

namespace Match3Engine {

// A child of the view that has a life of its own.
class ElementSceneObjectBody : public ElementBody {
public:
    explicit ElementSceneObjectBody(ElementView& view);
    void HideBody() override;
    void ShowBody() override;

protected:
    Ref<SceneObject> p_SceneObject;
};

// One that shakes when hit and plays its own end. What the three special pieces have in common.
class ElementAnimatedBody : public ElementSceneObjectBody {
public:
    explicit ElementAnimatedBody(ElementView& view);
    void HideBody() override;

protected:
    // Unless it shakes already. Real seconds.
    void Shake(float seconds);

private:
    Ref<Engine::Animator> m_Animator;
};

class ElementVMSceneObjectBody final : public ElementAnimatedBody {
public:
    using ElementAnimatedBody::ElementAnimatedBody;
    void OnSubLayer() override;
};

// One ball for each layer.
class ElementGFBSceneObjectBody final : public ElementAnimatedBody {
public:
    explicit ElementGFBSceneObjectBody(ElementView& view);
    void OnSubLayer() override;
    Vec3 GetElementPositionByColor(int color) const override;

private:
    void ShowBalls();
};

// One pen of a container.
class LipBody {
public:
    LipBody(const Ref<SceneObject>& object, int color);
    // Off: jumps out and is gone.
    void SetActive(bool isActive);
    bool IsActive() const { return m_IsActive; }
    int Color() const { return m_Color; }
    const Ref<SceneObject>& GetSceneObject() const { return m_SceneObject; }

private:
    int m_Color;
    bool m_IsActive = true;
    Ref<SceneObject> m_SceneObject;
    Ref<Engine::Animator> m_Animator;
};

// The pens that its feature still holds.
class ElementPCSceneObjectBody final : public ElementAnimatedBody {
public:
    using ElementAnimatedBody::ElementAnimatedBody;
    void OnSubLayer() override;
    void HideBody() override;
    void ShowBody() override;
    Vec3 GetElementPositionByColor(int color) const override;

    void RefreshLips();
    // The last one of that colour, or nothing.
    const LipBody* GetLipBodyFromColor(int color) const;

private:
    std::vector<LipBody> m_LipList;
};

} // namespace Match3Engine

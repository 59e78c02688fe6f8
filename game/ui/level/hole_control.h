#pragma once

#include "engine/flow/tweens.h"
#include "engine/render/material.h"
#include "engine/ui/graphic.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Stands beside a picture that lies over the whole screen. Touches go through it to the target and nowhere
// else, and its material hears where the hole has to be.
class HoleControl : public Engine::Component, public Engine::IRaycastFilter {
public:
    // Without a target everything is covered.
    bool IsRaycastLocationValid(Engine::Vec2 screenPoint, const Tovin::Ref<Engine::Camera>& camera) override;

    // Only touches go by this target; the hole stays as it is.
    void InitAsNoBlack(const Tovin::Ref<Tovin::SceneObject>& target);
    // The hole closes in on its radius, and then breathes.
    void ShowGuideAnimation();
    virtual void EndGuide();

    float GetCurrentRadius() const { return m_CurrentRadius; }
    // From the middle of the screen, in units of the canvas.
    static Engine::Vec2 WorldToCanvasPos(Engine::Vec3 world);

    template <class V> void Fields(V&) {}

protected:
    static constexpr float kWideOpen = 2000; // beyond every screen's corners

    struct Area {
        Engine::Vec2 center, size;
        float HalfDiagonal() const { return glm::length(size) / 2; }
    };
    static Area AreaOf(const Tovin::SceneObject& target);

    void OnFrame() override;
    virtual void OnClosing() {}
    virtual void OnClosedIn() {}
    void StartYoYo();

    // Of the picture; nothing where it has none.
    Tovin::Ref<Engine::Material> GetMaterial() const;
    void WriteRadius() const;

    Tovin::Ref<Tovin::SceneObject> m_Target;
    float m_Radius = 0;
    float m_CurrentRadius = 0;
    bool m_IsGuide = false;
    bool m_IsNeedBlackMask = true;

private:
    void KillTweens();

    Engine::Tween m_Tweener, m_Tweener2;
};

} // namespace Corvanta::Game

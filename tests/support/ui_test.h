#pragma once

#include "engine/input/input.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/raycaster.h"
#include "tests/support/engine_test.h"

// A game with an empty canvas of 750 x 1334 units that fills the screen. Places on the canvas are counted
// from its centre.
class UiTest : public EngineTest {
protected:
    UiTest() {
        using namespace Engine;
        camera = SceneObject::Create("Camera")->Add<Camera>();
        canvas = SceneObject::Create("Canvas");
        canvas->Add<RectTransform>();
        canvas->Add<CanvasScaler>();
        canvas->Add<Canvas>()->SetCamera(camera);
        canvas->Add<Raycaster>();
    }

    // An object with a rectangle whose centre lies at a place in its parent.
    Engine::Ref<Engine::SceneObject> MakeNode(const std::string& name, Engine::Vec2 place, Engine::Vec2 size,
                                              Engine::Ref<Engine::SceneObject> parent = {}) {
        const auto node = Engine::SceneObject::Create(name, parent ? parent : canvas);
        const auto rect = node->Add<Engine::RectTransform>();
        rect->SetAnchoredPosition(place);
        rect->SetSizeDelta(size);
        return node;
    }
    Engine::Ref<Engine::SceneObject> MakeImage(const std::string& name, Engine::Vec2 place, Engine::Vec2 size,
                                               Engine::Ref<Engine::SceneObject> parent = {}) {
        const auto node = MakeNode(name, place, size, parent);
        node->Add<Engine::Image>();
        return node;
    }

    static Engine::Vec2 OnScreen(Engine::Vec2 place) { return place + Engine::Renderer::ScreenSize() / 2.0f; }

    // Each is one frame of a finger.
    void Press(Engine::Vec2 place, int finger = 0) { Touch(Engine::Touch::Phase::Began, place, finger); }
    void MoveTo(Engine::Vec2 place, int finger = 0) { Touch(Engine::Touch::Phase::Moved, place, finger); }
    void Lift(Engine::Vec2 place, int finger = 0) { Touch(Engine::Touch::Phase::Ended, place, finger); }
    void Tap(Engine::Vec2 place, int finger = 0) {
        Press(place, finger);
        Lift(place, finger);
    }
    void Drag(Engine::Vec2 from, Engine::Vec2 to) {
        Press(from);
        for (int i = 1; i <= 10; ++i) MoveTo(from + (to - from) * (static_cast<float>(i) / 10));
    }

    // As it is seen, from its left to its right edge.
    float SeenWidth(const Engine::SceneObject& node) const {
        const Engine::Rect rect = node.Rect()->LocalRect();
        return ToScreen(*node.Rect(), rect.Max(), camera).x - ToScreen(*node.Rect(), rect.min, camera).x;
    }
    // Where its middle is seen.
    Engine::Vec2 SeenPlace(const Engine::SceneObject& node) const {
        return ToScreen(*node.Rect(), node.Rect()->LocalRect().Center(), camera) - OnScreen({0, 0});
    }

    // Names of what lies under a place, topmost first.
    std::string Hits(Engine::Vec2 place) {
        std::vector<Engine::RaycastHit> hits;
        Engine::Raycaster::RaycastAll(OnScreen(place), hits);
        return Names(hits);
    }
    static std::string Names(const std::vector<Engine::RaycastHit>& hits) {
        std::string names;
        for (const auto& hit : hits) names += (names.empty() ? "" : " ") + hit.Node().Name();
        return names;
    }

    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::SceneObject> canvas;

private:
    void Touch(Engine::Touch::Phase phase, Engine::Vec2 place, int finger) {
        Engine::Input::Feed(phase, OnScreen(place), finger);
        Step();
    }
};

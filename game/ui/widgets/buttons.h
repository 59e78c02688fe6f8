#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
// A button of its picture's shape: touches go through where that is clear. Turns grey while it is pressed.
class PolygonButton final : public Engine::Component,
                            public Engine::IPointerClick,
                            public Engine::IPointerDown,
                            public Engine::IPointerUp {
public:
    Tovin::Run<> onClick;

    void OnPointerClick(const Engine::PointerEvent&) override;
    void OnPointerDown(const Engine::PointerEvent&) override;
    void OnPointerUp(const Engine::PointerEvent&) override;

    template <class V> void Fields(V&) {}

protected:
    void OnFirstFrame() override;

private:
    Engine::Ref<Engine::Image> m_Image;
};

// Makes the button beside it act again and again while it is held, ever faster.
class ButtonClickStay final : public Engine::Component,
                              public Engine::IPointerDown,
                              public Engine::IPointerUp {
public:
    Tovin::Run<> clickAction;

    void OnPointerDown(const Engine::PointerEvent&) override;
    void OnPointerUp(const Engine::PointerEvent&) override;

    template <class V> void Fields(V&) {}

protected:
    void OnFirstFrame() override;
    void OnDisabled() override { m_Repeating.Stop(); }

private:
    Engine::Routine UpdateClick();

    Engine::Ref<Engine::Button> btn;
    Engine::RoutineHandle m_Repeating;
};

} // namespace Corvanta::Game

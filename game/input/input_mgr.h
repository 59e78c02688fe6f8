#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// What one finger did.
struct Gesture {
    int fingerIndex = 0;
    Engine::Vec2 startPosition{0, 0}; // pixels from the bottom left
    Engine::Vec2 position{0, 0};
    float actionTime = 0; // seconds since it began
};

class IInputObserver {
public:
    virtual ~IInputObserver() = default;
    virtual void On_TouchStart(const Gesture& gesture) = 0;
    virtual void On_TouchDown(const Gesture& gesture) = 0;
    virtual void On_TouchUp(const Gesture& gesture) = 0;
    virtual void On_Swipe(const Gesture& gesture) = 0;
    virtual void On_LongTap(const Gesture& gesture) = 0;
    virtual void On_Drag(const Gesture& gesture, bool isTouchStartFromUI) = 0;
};

// Hands gestures on to all who observe them. Once started it sees by itself where fingers touch the screen;
// the other gestures are told by those who recognise them.
class InputMgr final : public Tovin::Object, public Tovin::TSingleton<InputMgr> {
public:
    void Init();
    void AddTouchObserver(Tovin::Ref<IInputObserver> observer);
    void RemoveTouchObserver(const Tovin::Ref<IInputObserver>& observer);

    void On_TouchStart(const Gesture& gesture) { Tell(&IInputObserver::On_TouchStart, gesture); }
    void On_TouchDown(const Gesture& gesture) { Tell(&IInputObserver::On_TouchDown, gesture); }
    void On_TouchUp(const Gesture& gesture) { Tell(&IInputObserver::On_TouchUp, gesture); }
    void On_Swipe(const Gesture& gesture) { Tell(&IInputObserver::On_Swipe, gesture); }
    void On_LongTap(const Gesture& gesture) { Tell(&IInputObserver::On_LongTap, gesture); }
    // Nothing while drags are switched off.
    void On_Drag(const Gesture& gesture, bool isTouchStartFromUI);

    bool IsDragEnabled() const { return m_IsDragEnabled; }
    void SetIsDragEnabled(bool isEnabled) { m_IsDragEnabled = isEnabled; }

    // For a timer that runs out when nobody has touched the screen for long.
    void CheckLongTimeNoTouch(int count);
    bool LongTimeNoTouch() const { return m_LongTimeNoTouch; }
    void SetLongTimeNoTouch(bool isLong) { m_LongTimeNoTouch = isLong; }

private:
    void OnUpdate();
    template <class... Args, class... Values>
    void Tell(void (IInputObserver::*call)(Args...), const Values&... values) {
        // A copy, as observers may leave while they are told.
        for (const Tovin::Ref<IInputObserver>& observer : std::vector(m_TouchObservers)) {
            if (observer) ((*observer).*call)(values...);
        }
    }

    std::vector<Tovin::Ref<IInputObserver>> m_TouchObservers;
    bool m_IsDragEnabled = true;
    bool m_LongTimeNoTouch = false;
    bool m_IsStarted = false;
};

} // namespace Corvanta::Game

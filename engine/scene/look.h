#pragma once

#include "engine/base/maths.h"

namespace Engine {

class SceneObject;

// An effect on how an object is shown, with all below it, apart from where it is and what colour it has: a
// button that gives way, a panel that slides in. The game's code and tweens place the object itself; neither
// side sees or undoes what the other does, and several effects on one object add up.
//
// Whoever has such an effect keeps it as a member. It ends with its owner or the object, whichever goes
// first, and isn't copied with them.
class Look {
public:
    struct Change {
        Vec2 offset{0, 0}; // as the object's local position counts
        float scale = 1;   // around the object
        float opacity = 1;
        bool isTouchable = true;  // for the pointer
        Vec2 contentOffset{0, 0}; // of what stands below the object, as its children count
        bool operator==(const Change&) const = default;
    };

    Look() = default;
    ~Look() { Clear(); }
    Look(const Look&) = delete;
    Look& operator=(const Look&) = delete;

    // In place of what it did before.
    void Show(SceneObject& object, const Change& change);
    void Clear();

    // --- for whoever draws and finds objects ---

    // What the effects on one object come to.
    struct Sum {
        Shift shift;
        Shift contentShift; // on top, for what stands below
        float opacity = 1;
        bool isTouchable = true;
    };
    static Sum Of(const SceneObject& object);
    // From where the object is to where it is seen, by its own effects and those above it.
    static Shift ShiftOf(const SceneObject& object);

private:
    SceneObject* m_Object = nullptr;
    Look* m_Next = nullptr; // on the same object
    Change m_Change;
    static int s_Count;
};

} // namespace Engine

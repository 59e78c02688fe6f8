#pragma once

#include <span>
#include <string_view>

#include "engine/base/maths.h"

namespace Engine {

enum class Key : int {
    None,
    Escape,
    Space,
    Return,
    Backspace,
    Left,
    Right,
    Up,
    Down,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    A = 'A',
    Z = 'Z'
};
inline constexpr Key KeyOf(char letter) { return static_cast<Key>(letter); }

struct Touch {
    enum class Phase { Began, Moved, Still, Ended };
    int id = 0;
    Phase phase = Phase::Still;
    Vec2 position{0, 0}; // pixels from the bottom left
};

// The player's fingers and keys as they stand in this frame. A left mouse button is touch 0, and so is the
// first finger: the primary pointer. While it rests a second finger is touch 1, and so on.
class Input {
public:
    // A lifted finger is still among them in the frame in which it ended.
    static std::span<const Touch> Touches();
    static bool PointerWentDown();
    static bool PointerIsDown();
    static bool PointerWentUp();
    // Also where a mouse hovers without a button.
    static Vec2 PointerPosition();
    static float WheelDelta();

    // Keys other than Escape only reach the game when it was started with developer keys.
    static bool KeyWentDown(Key key);
    static bool KeyIsDown(Key key);
    static void AllowAllKeys(bool allow);
    // Typed since the last frame, for text fields: UTF-8, with '\b' for each Backspace and '\n' for Return.
    static std::string_view TypedText();

    // While something stands in front of the game that is no part of it, as the windows of other programs do
    // on a phone. Canvases still get their pointer events, as it may be on one; all else hears of no finger
    // and no key. Fingers that rest when it goes belong to it until they have lifted.
    static void SetCovered(bool isCovered);

    // Of the device about its axes, in radians a second. A desktop machine doesn't turn.
    static Vec3 RotationRate();

    // --- what happened, from the backend, a script or a test; seen by the game in the next frame. Of one
    // finger or key a frame sees one change only, so a press and release within one frame are seen in two ---
    static void Feed(Touch::Phase phase, Vec2 position, int id = 0);
    static void FeedHover(Vec2 position);
    static void FeedWheel(float delta);
    static void FeedKey(Key key, bool down);
    static void FeedText(std::string_view text);
    static void FeedRotation(Vec3 rate);

    static void BeginFrame();
    static void Clear();
};

} // namespace Engine

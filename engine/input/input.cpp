/*
 * Gathers what the Feed functions report and turns it into the picture of one frame that the
 * queries read. Both sides live in s_State: touches, keys, text and wheel wait in the coming
 * fields until BeginFrame takes them over, while rotation is written straight through. A change
 * that comes too early for its finger or key stays queued for a later frame. Nothing is locked, so
 * feeding and reading belong on the same thread.
 */
#include "engine/input/input.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Engine {
namespace {

struct KeyChange {
    Key key;
    bool down;
};

struct State {
    std::vector<Touch> touches;
    std::vector<Touch> coming; // not yet seen by the game, in order
    Vec2 pointer{0, 0};
    Vec2 hover{0, 0};
    bool hasHovered = false;

    // Kept for keys that don't reach the game too; Reaches filters only when they are asked for.
    std::vector<Key> held;
    std::vector<Key> wentDown;
    std::vector<KeyChange> comingKeys;
    bool allowsAllKeys = false;

    std::string typed, comingTyped;
    float wheel = 0, comingWheel = 0;
    Vec3 rotation{0, 0, 0};

    bool isCovered = false;    // the game hears nothing
    bool wasUncovered = false; // and will hear again once no finger rests
};
State s_State;

bool Contains(const std::vector<Key>& keys, Key key) {
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}

// The pointer is good until touches next grows or shrinks.
Touch* FindTouch(int id) {
    for (Touch& touch : s_State.touches)
        if (touch.id == id) return &touch;
    return nullptr;
}

// False when the touch already changed in this frame, so that this has to wait for the next one.
bool Apply(const Touch& change, std::vector<int>& changed) {
    const bool hasChanged = std::find(changed.begin(), changed.end(), change.id) != changed.end();
    Touch* touch = FindTouch(change.id);
    // An id gets into changed only once its touch exists, and touches are erased only at the start
    // of an update, so touch isn't null here. Two moves merge and the later position wins; a move
    // after a press waits, or the press would never be seen.
    if (hasChanged && !(touch->phase == Touch::Phase::Moved && change.phase == Touch::Phase::Moved))
        return false;
    if (!touch) {
        // A release or a move of a finger that never went down says nothing.
        if (change.phase != Touch::Phase::Began) return true;
        s_State.touches.push_back(change);
    } else {
        // A second press without a release between them is but a move.
        touch->phase = change.phase == Touch::Phase::Ended ? change.phase : Touch::Phase::Moved;
        touch->position = change.position;
    }
    if (!hasChanged) changed.push_back(change.id);
    return true;
}

void UpdateTouches() {
    // Ended touches have had their frame. They go before new changes are applied, so that a new
    // press with the same id counts as Began: press, release and press fed at once show in three
    // frames.
    std::erase_if(s_State.touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    for (Touch& touch : s_State.touches) touch.phase = Touch::Phase::Still;

    static std::vector<int> changed, waiting;
    changed.clear();
    waiting.clear();
    // What waits holds back all later changes of its finger.
    std::erase_if(s_State.coming, [](const Touch& change) {
        // Without this list, of a move, a release and a move the last would merge with the first
        // and overtake the release.
        if (std::find(waiting.begin(), waiting.end(), change.id) == waiting.end()) {
            if (Apply(change, changed)) return true;
            waiting.push_back(change.id);
        }
        return false;
    });

    // A finger goes before the mouse, also in the frame in which it lifts. With neither, the
    // pointer stays where it was.
    if (const Touch* primary = FindTouch(0)) s_State.pointer = primary->position;
    else if (s_State.hasHovered) s_State.pointer = s_State.hover;
    s_State.hasHovered = false;
}

void UpdateKeys() {
    s_State.wentDown.clear();
    static std::vector<Key> changed;
    changed.clear();
    std::erase_if(s_State.comingKeys, [](KeyChange change) {
        // Needs no waiting list: after its first real change all that follows for the key stays
        // queued in order. Down and up fed together make the key held for one frame.
        if (Contains(changed, change.key)) return false;
        if (Contains(s_State.held, change.key) == change.down) return true; // a repeat
        if (change.down) {
            s_State.held.push_back(change.key);
            s_State.wentDown.push_back(change.key);
        } else {
            std::erase(s_State.held, change.key);
        }
        changed.push_back(change.key);
        return true;
    });
}

bool Reaches(Key key) { return !s_State.isCovered && (key == Key::Escape || s_State.allowsAllKeys); }

bool PrimaryIs(Touch::Phase phase) {
    const Touch* primary = FindTouch(0);
    return !s_State.isCovered && primary && primary->phase == phase;
}

} // namespace

std::span<const Touch> Input::Touches() { return s_State.touches; }
bool Input::PointerWentDown() { return PrimaryIs(Touch::Phase::Began); }
// A lifted finger is still in the list for a frame, so finding it isn't enough.
bool Input::PointerIsDown() { return !s_State.isCovered && FindTouch(0) && !PointerWentUp(); }
bool Input::PointerWentUp() { return PrimaryIs(Touch::Phase::Ended); }
Vec2 Input::PointerPosition() { return s_State.pointer; }
Vec3 Input::RotationRate() { return s_State.rotation; }
float Input::WheelDelta() { return s_State.wheel; }

bool Input::KeyWentDown(Key key) { return Reaches(key) && Contains(s_State.wentDown, key); }
bool Input::KeyIsDown(Key key) { return Reaches(key) && Contains(s_State.held, key); }
void Input::AllowAllKeys(bool allow) { s_State.allowsAllKeys = allow; }
// The view holds until the next BeginFrame, which swaps the string away.
std::string_view Input::TypedText() { return s_State.isCovered ? std::string_view() : s_State.typed; }

// Covering works at once, uncovering only in BeginFrame. Covering again before that takes the
// uncovering back.
void Input::SetCovered(bool isCovered) {
    s_State.wasUncovered = !isCovered;
    s_State.isCovered |= isCovered;
}

void Input::Feed(Touch::Phase phase, Vec2 position, int id) {
    s_State.coming.push_back({id, phase, position});
}
void Input::FeedHover(Vec2 position) {
    s_State.hover = position;
    s_State.hasHovered = true;
}
void Input::FeedWheel(float delta) { s_State.comingWheel += delta; }
void Input::FeedKey(Key key, bool down) {
    s_State.comingKeys.push_back({key, down});
    // Goes into the same string as the text, so that deletions keep their place among the letters.
    if (down && key == Key::Backspace) s_State.comingTyped += '\b';
    if (down && key == Key::Return) s_State.comingTyped += '\n';
}
void Input::FeedText(std::string_view text) { s_State.comingTyped += text; }
void Input::FeedRotation(Vec3 rate) { s_State.rotation = rate; }

void Input::BeginFrame() {
    const auto& touches = s_State.touches;
    const bool isAnyDown = std::any_of(touches.begin(), touches.end(),
                                       [](const Touch& touch) { return touch.phase != Touch::Phase::Ended; });
    // Looks at the touches of the last frame, before the update. A finger that lifts now is thus
    // still covered, and its release isn't reported as PointerWentUp; the game hears again one
    // frame later.
    if (s_State.wasUncovered && !isAnyDown) s_State.isCovered = false;
    UpdateTouches();
    UpdateKeys();
    s_State.typed.swap(s_State.comingTyped);
    s_State.comingTyped.clear();
    s_State.wheel = std::exchange(s_State.comingWheel, 0.0f);
}

// Also drops the cover and the permission for all keys, which has to be given anew.
void Input::Clear() { s_State = {}; }

} // namespace Engine

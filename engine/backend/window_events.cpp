/*
 * Empties SDL's event queue and turns what it holds into calls on Input and Application. Mouse and
 * fingers share one path: FeedMouse makes fractions of the window from mouse coordinates, and
 * FeedFinger turns fractions into game pixels and looks up the touch number in s_Fingers. Pause
 * and focus are only collected while the queue drains and are announced after its last event. The
 * finger table belongs to one window, so it is cleared first when the epoch has changed.
 */
#include <SDL.h>

#include <algorithm>
#include <array>
#include <optional>

#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/input/input.h"

namespace Engine {
namespace {

using Phase = Touch::Phase;

// Marks a free slot in s_Fingers; a new touch searches for this value.
constexpr SDL_FingerID kNoFinger = -1;
// The left mouse button holds a slot like a finger does, so the game sees an ordinary touch.
constexpr SDL_FingerID kMouse = -2;

// Which finger is which touch. A new one takes the lowest number that is free.
std::array<SDL_FingerID, 10> s_Fingers;
uint32_t s_FingersEpoch = 0; // of the window that they touch

// From fractions of the window, from its top left, to the pixels of the part that the game fills.
Vec2 ToGame(Vec2 place) {
    // SDL counts y down from the top, the game up from the bottom. Where a window 2000 pixels wide
    // has its play area begin at x = 250, a place at 0.25 becomes 500 - 250 = 250.
    return Vec2(place.x, 1 - place.y) * Vec2(Window::PixelSize()) - Vec2(Window::PlayArea().min);
}

bool IsInGame(Vec2 position) {
    // Clamping leaves a position as it is only when it lies inside, edges included.
    return position == glm::clamp(position, Vec2(0), Vec2(Window::PlayArea().size));
}

// Where it stands in the window, as fractions from the top left.
void FeedFinger(SDL_FingerID finger, Phase phase, Vec2 place) {
    const Vec2 position = ToGame(place);
    // On the bars beside the game there is nothing to touch; a finger that left the game is still followed.
    if (phase == Phase::Began && !IsInGame(position)) return;
    // A new finger looks for a free slot, a known one for its own. The search runs from the front,
    // which gives the lowest number.
    const auto slot =
        std::find(s_Fingers.begin(), s_Fingers.end(), phase == Phase::Began ? kNoFinger : finger);
    // Either all ten slots are taken, or this finger never got one, such as one that came down on
    // the bars: its moves and its release are dropped here.
    if (slot == s_Fingers.end()) return;
    *slot = phase == Phase::Ended ? kNoFinger : finger;
    Input::Feed(phase, position, static_cast<int>(slot - s_Fingers.begin()));
}

// Without a phase the mouse moves with its button up, which is fed as hovering.
void FeedMouse(Uint32 window, int x, int y, std::optional<Phase> phase) {
    int width = 1, height = 1;
    // SDL gives mouse positions in the units of this size, which on dense displays differ from
    // pixels; hence fractions. If the window is gone, 1 by 1 avoids a division by zero.
    if (SDL_Window* from = SDL_GetWindowFromID(window)) SDL_GetWindowSize(from, &width, &height);
    const Vec2 position(static_cast<float>(x) / static_cast<float>(width),
                        static_cast<float>(y) / static_cast<float>(height));
    // Its release may have gone to another window.
    if (!phase || phase == Phase::Began) FeedFinger(kMouse, Phase::Ended, position);
    // The Ended above feeds nothing when the mouse holds no slot. After a lost release it closes
    // the old touch, which would otherwise keep its number.
    if (phase) FeedFinger(kMouse, *phase, position);
    else Input::FeedHover(ToGame(position));
}

Key ToKey(SDL_Keycode code) {
    // SDLK_c is 2 past SDLK_a and so becomes 'C'.
    if (code >= SDLK_a && code <= SDLK_z) return KeyOf(static_cast<char>('A' + code - SDLK_a));
    if (code >= SDLK_F1 && code <= SDLK_F12) {
        // Relies on F1 to F12 standing in sequence in Key: F5 is F1 + 4.
        return static_cast<Key>(static_cast<int>(Key::F1) + static_cast<int>(code - SDLK_F1));
    }
    switch (code) {
        case SDLK_ESCAPE:
        // The Back button of Android.
        case SDLK_AC_BACK:
            return Key::Escape;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Return;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        default:
            return Key::None;
    }
}

// What the system says of the window. Told to the game once all is heard, as it comes in any order.
struct Attention {
    // Empty until something is heard in this pump. The last event wins: minimized and then
    // restored leaves isPaused false.
    std::optional<bool> isPaused, isFocused;

    void Hear(Uint8 windowEvent) {
        switch (windowEvent) {
            case SDL_WINDOWEVENT_MINIMIZED:
                isPaused = true;
                break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED:
                isPaused = false;
                break;
            case SDL_WINDOWEVENT_FOCUS_LOST:
                isFocused = false;
                break;
            case SDL_WINDOWEVENT_FOCUS_GAINED:
                isFocused = true;
                break;
            default:
                break;
        }
    }
    void Announce() const {
        // Maximizing a running window also says "not paused", so pause is announced only when it
        // differs from the present state. Focus is passed on whenever it was heard.
        if (isPaused && *isPaused != Application::IsPaused()) Application::AnnouncePause(*isPaused);
        if (isFocused) Application::AnnounceFocus(*isFocused);
    }
};

} // namespace

void Window::PumpEvents() {
    if (!IsOpen()) return;
    // Fingers on a closed window send no release here, so their slots would stay taken in the next
    // one.
    if (std::exchange(s_FingersEpoch, Epoch()) != Epoch()) s_Fingers.fill(kNoFinger);
    Attention attention;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Means something only for the two button events; in others these bytes belong to another
        // member of the union.
        const bool isLeft = event.button.button == SDL_BUTTON_LEFT;
        switch (event.type) {
            case SDL_QUIT:
                // Only raises a flag, so the rest of the queue is still handled.
                Application::Quit();
                break;
            case SDL_WINDOWEVENT:
                attention.Hear(event.window.event);
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (isLeft) FeedMouse(event.button.windowID, event.button.x, event.button.y, Phase::Began);
                break;
            case SDL_MOUSEBUTTONUP:
                if (isLeft) FeedMouse(event.button.windowID, event.button.x, event.button.y, Phase::Ended);
                break;
            case SDL_MOUSEMOTION: {
                // A drag that began on the bars has no slot, so it is fed neither as a touch nor
                // as hovering.
                const bool isDown = event.motion.state & SDL_BUTTON_LMASK;
                FeedMouse(event.motion.windowID, event.motion.x, event.motion.y,
                          isDown ? std::optional(Phase::Moved) : std::nullopt);
                break;
            }
            case SDL_MOUSEWHEEL:
                Input::FeedWheel(event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN:
                // SDL gives fingers as fractions already, so they skip FeedMouse.
                FeedFinger(event.tfinger.fingerId, Phase::Began, {event.tfinger.x, event.tfinger.y});
                break;
            case SDL_FINGERMOTION:
                FeedFinger(event.tfinger.fingerId, Phase::Moved, {event.tfinger.x, event.tfinger.y});
                break;
            case SDL_FINGERUP:
                FeedFinger(event.tfinger.fingerId, Phase::Ended, {event.tfinger.x, event.tfinger.y});
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                // SDL repeats KEYDOWN while a key is held, and the repeats are passed on too.
                if (const Key key = ToKey(event.key.keysym.sym); key != Key::None) {
                    Input::FeedKey(key, event.type == SDL_KEYDOWN);
                }
                break;
            case SDL_TEXTINPUT:
                Input::FeedText(event.text.text);
                break;
            default:
                break;
        }
    }
    attention.Announce();
}

} // namespace Engine

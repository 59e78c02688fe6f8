/*
 * Keeps the one window and its OpenGL ES 3 context, either on the display or hidden for runs
 * without one. Both ways of opening close what was there, set their hints and go through Create,
 * which on failure cleans up and throws. The epoch changes whenever a context comes or goes, so
 * that graphics objects can tell whether theirs still exists. Size and play area are worked out
 * anew at each call.
 */
#include "engine/backend/window.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>
#include <string_view>

#include "engine/backend/driver_leaks.h"

namespace Engine {

namespace {

SDL_Window* s_Window = nullptr;
SDL_GLContext s_Context = nullptr;
bool s_IsOffscreen = false;
uint32_t s_Epoch = 0;

// Without a display SDL draws into the void, unless that was asked for by name.
bool HasDisplay() {
    // The driver has a name only once video has started, so this comes after SDL_InitSubSystem.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_GetHint(SDL_HINT_VIDEODRIVER) ||
           (driver != "offscreen" && driver != "dummy" && driver != "evdev");
}

void Create(const std::string& title, Vector2Int size, uint32_t flags) {
    const AllowDriverLeaks allow;
    const auto check = [](bool done, const char* step) {
        if (done) return;
        // Copied before Close, whose own SDL calls could replace the error.
        const std::string reason = SDL_GetError();
        Window::Close();
        throw std::runtime_error(std::string("no window: ") + step + " failed: " + reason);
    };
    check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "starting the display");
    if (!(flags & SDL_WINDOW_HIDDEN) && !HasDisplay()) {
        Window::Close();
        throw std::runtime_error("there is no display to show it on; --headless plays without one");
    }
    // SDL reads these when it makes the window and the context, so they come before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    if (SDL_Rect usable; !(flags & SDL_WINDOW_HIDDEN) && SDL_GetDisplayUsableBounds(0, &usable) == 0) {
        // Leaves room for the title bar.
        const float fit = std::min({1.0f, 0.95f * static_cast<float>(usable.w) / static_cast<float>(size.x),
                                    0.93f * static_cast<float>(usable.h) / static_cast<float>(size.y)});
        size = Vector2Int(Vec2(size) * fit);
    }
    s_Window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                flags | SDL_WINDOW_OPENGL);
    check(s_Window, "opening the window");
    s_Context = SDL_GL_CreateContext(s_Window);
    check(s_Context, "starting OpenGL ES 3");
    s_IsOffscreen = flags & SDL_WINDOW_HIDDEN;
    ++s_Epoch;
}

} // namespace

void Window::Open(const std::string& title, Vector2Int pixelSize, bool isResizable) {
    Close();
    // Fingers are reported as such; a second time as a mouse would double every tap.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    Create(title, pixelSize,
           uint32_t{SDL_WINDOW_ALLOW_HIGHDPI} | (isResizable ? uint32_t{SDL_WINDOW_RESIZABLE} : 0));
    // Applies to the current context, so it has to follow Create. Swaps then wait for the
    // display's refresh.
    SDL_GL_SetSwapInterval(1);
}

void Window::OpenOffscreen(Vector2Int pixelSize) {
    Close();
#ifdef __SANITIZE_ADDRESS__
    // The leak detector can stumble over the drawing threads of software drivers as they end.
    setenv("LP_NUM_THREADS", "0", 0);
#endif
    // Has to follow Close, which resets this hint.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    Create("", pixelSize, SDL_WINDOW_HIDDEN);
}

// Also cleans up after a half-finished Create, so each part is checked by itself. The context goes
// before its window, and video last.
void Window::Close() {
    const AllowDriverLeaks allow;
    if (s_Context) SDL_GL_DeleteContext(s_Context);
    if (s_Window) SDL_DestroyWindow(s_Window);
    // Must come before the pointer is cleared. The first context has epoch 1, closing it makes 2,
    // and the next one has 3.
    if (s_Context) ++s_Epoch;
    s_Context = nullptr;
    s_Window = nullptr;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

bool Window::IsOpen() { return s_Context != nullptr; }
bool Window::IsOffscreen() { return IsOpen() && s_IsOffscreen; }
uint32_t Window::Epoch() { return s_Epoch; }

Vector2Int Window::PixelSize() {
    Vector2Int size(0);
    // In pixels to draw on, which can be more than the window's own size on dense displays.
    if (s_Window) SDL_GL_GetDrawableSize(s_Window, &size.x, &size.y);
    return size;
}

Window::Area Window::PlayArea() { return PlayAreaIn(PixelSize()); }

Window::Area Window::PlayAreaIn(Vector2Int window) {
    // Keeps the shape between 3:4 and 9:21 and centres it. 1920 x 1080 gives 810 x 1080 at (555,
    // 0); 1080 x 2640 gives 1080 x 2520 at (0, 60). Without a window it is 1 x 1 at the origin, so
    // dividing by it is possible.
    const Vector2Int size =
        glm::max(Vector2Int(1), glm::min(window, Vector2Int(window.y * 3 / 4, window.x * 21 / 9)));
    return {(window - size) / 2, size};
}

void Window::Present() {
    const AllowDriverLeaks allow;
    if (s_Window) SDL_GL_SwapWindow(s_Window);
}

} // namespace Engine

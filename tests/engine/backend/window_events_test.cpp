/*
 * Feeds made-up SDL events to the window and checks what the game's input and application state
 * make of them. An event is pushed first, then Frame pumps the queue and begins an input frame,
 * after which touches and signals can be read. Positions are counted from the lower left corner of
 * the game's area, while SDL counts from the upper left of the window.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/input/input.h"

using namespace Engine;

class WindowEvents : public testing::Test {
protected:
    WindowEvents() {
        Window::OpenOffscreen({600, 1000});
        Application::BeginRun();
        Input::Clear();
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    }
    ~WindowEvents() override {
        Window::Close();
        Application::PauseChanged().Clear();
        Application::FocusChanged().Clear();
    }

    static void Finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        SDL_PushEvent(&event);
    }
    static void Mouse(Uint32 type, int x, int y, bool isDown) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.state = isDown ? SDL_BUTTON_LMASK : 0;
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = x;
            event.button.y = y;
        }
        SDL_PushEvent(&event);
    }
    static void WindowSays(Uint8 what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        SDL_PushEvent(&event);
    }
    static void Frame() {
        Window::PumpEvents();
        Input::BeginFrame();
    }
};

TEST_F(WindowEvents, BringFingersUnderSmallNumbers) {
    Finger(SDL_FINGERDOWN, 90017, 0.5f, 0.25f);
    Finger(SDL_FINGERDOWN, 90018, 0, 1);
    Frame();
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_TRUE(Input::PointerWentDown());
    // A finger's place is given as a fraction: 0.5 of 600 is 300, and 0.25 from the top of 1000 is
    // 750 from the bottom.
    EXPECT_EQ(Input::PointerPosition(), Vec2(300, 750));
    EXPECT_EQ(Input::Touches()[1].id, 1);
    Finger(SDL_FINGERUP, 90017, 0.5f, 0.25f);
    Frame();
    EXPECT_TRUE(Input::PointerWentUp());
    // The second finger is still down, yet the new one becomes the pointer now that the first has
    // left.
    Finger(SDL_FINGERDOWN, 90019, 0, 0);
    Frame();
    EXPECT_TRUE(Input::PointerWentDown());
    EXPECT_EQ(Input::PointerPosition(), Vec2(0, 1000));
}

TEST_F(WindowEvents, CountFromTheGamesCornerAndLeaveOutTheBarsBesideIt) {
    Window::OpenOffscreen({1000, 1000}); // of which the game fills 750 in the middle
    Finger(SDL_FINGERDOWN, 1, 0.1f, 0.5f);
    Frame();
    EXPECT_TRUE(Input::Touches().empty());
    Finger(SDL_FINGERDOWN, 2, 0.2f, 0.5f);
    Frame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    // The bars are 125 wide: 0.1 lies at 100, inside the left one, while 0.2 lies at 200 and so 75
    // into the game.
    EXPECT_EQ(Input::Touches()[0].position, Vec2(75, 500));
    // A finger that began in the game is followed into the bar, where x turns negative.
    Finger(SDL_FINGERMOTION, 2, 0, 0.5f);
    Frame();
    EXPECT_EQ(Input::Touches()[0].position, Vec2(-125, 500));
}

// As when another window comes to the front in the middle of a drag.
TEST_F(WindowEvents, NoticeThatTheMouseWasReleasedElsewhere) {
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, true);
    Frame();
    EXPECT_TRUE(Input::PointerWentDown());
    Mouse(SDL_MOUSEMOTION, 0, 1, false);
    Frame();
    EXPECT_TRUE(Input::PointerWentUp());
    Frame();
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, true);
    Frame();
    // A second press without a release between is split: one frame reports the release, a later
    // one the new press.
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, true);
    Frame();
    EXPECT_TRUE(Input::PointerWentUp());
    Frame();
    EXPECT_TRUE(Input::PointerWentDown());
    EXPECT_EQ(Input::Touches().size(), 1u);
}

TEST_F(WindowEvents, TellOfPauseBeforeFocusAndOfClosing) {
    std::string heard;
    Application::PauseChanged().Add([&](bool paused) { heard += paused ? "pause " : "resume "; });
    Application::FocusChanged().Add([&](bool focused) { heard += focused ? "focus " : "blur "; });
    WindowSays(SDL_WINDOWEVENT_FOCUS_LOST);
    WindowSays(SDL_WINDOWEVENT_MINIMIZED);
    Frame();
    WindowSays(SDL_WINDOWEVENT_RESTORED);
    WindowSays(SDL_WINDOWEVENT_FOCUS_GAINED);
    Frame();
    // Both changes come within one frame and the loss of focus is sent first, yet listeners hear
    // of the pause before it.
    EXPECT_EQ(heard, "pause blur resume focus ");

    EXPECT_FALSE(Application::WantsToQuit());
    SDL_Event close{};
    close.type = SDL_QUIT;
    SDL_PushEvent(&close);
    Frame();
    EXPECT_TRUE(Application::WantsToQuit());
}

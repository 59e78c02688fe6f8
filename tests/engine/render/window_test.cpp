/*
 * Opens windows on a machine that may have no display: offscreen ones must work in any case,
 * visible ones must be refused with an exception.
 */
#include "engine/backend/window.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>

namespace {

TEST(Window, OpensWithoutADisplayAndAgainInAnotherSize) {
    // The second size is opened without closing the first window, so opening again has to replace
    // it.
    for (const Engine::Vector2Int size : {Engine::Vector2Int(300, 500), Engine::Vector2Int(750, 1334)}) {
        Engine::Window::OpenOffscreen(size);
        ASSERT_TRUE(Engine::Window::IsOpen());
        EXPECT_EQ(Engine::Window::PixelSize(), size);
        Engine::Window::Present();
    }
    Engine::Window::Close();
    EXPECT_FALSE(Engine::Window::IsOpen());
}

TEST(Window, IsRefusedWhereNobodyCouldSeeIt) {
    // The desktop's display servers are found through these variables. Unsetting them holds for
    // the whole process, not just for this test.
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "SDL_VIDEODRIVER"})
        unsetenv(name);
    EXPECT_THROW(Engine::Window::Open("Game", {300, 500}), std::runtime_error);
    EXPECT_FALSE(Engine::Window::IsOpen());
    // A refused attempt must not stand in the way of a later offscreen window.
    Engine::Window::OpenOffscreen({300, 500});
    EXPECT_TRUE(Engine::Window::IsOpen());
    Engine::Window::Close();
}

} // namespace

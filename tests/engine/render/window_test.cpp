#include "engine/backend/window.h"

#include <gtest/gtest.h>

namespace {

TEST(Window, OpensWithoutADisplayAndAgainInAnotherSize) {
    for (const Engine::Vector2Int size : {Engine::Vector2Int(300, 500), Engine::Vector2Int(750, 1334)}) {
        Engine::Window::OpenOffscreen(size);
        ASSERT_TRUE(Engine::Window::IsOpen());
        EXPECT_EQ(Engine::Window::PixelSize(), size);
        Engine::Window::Present();
    }
    Engine::Window::Close();
    EXPECT_FALSE(Engine::Window::IsOpen());
}

} // namespace

#include "engine/scene/frame_loop.h"

int main() {
    Engine::FrameLoop::Step();
    Engine::FrameLoop::ShutDown();
}

#include "app/script.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/render/renderer.h"

using Engine::Input;
using Engine::Touch;
using Engine::Vec2;

namespace {

constexpr double kTapSeconds = 0.08;
constexpr double kDragSeconds = 0.25;
constexpr float kReferenceWidth = 750;

double Duration(const CommandLine::Drag& drag) { return drag.from == drag.to ? kTapSeconds : kDragSeconds; }

Vec2 ToPixels(Vec2 reference) {
    const Vec2 screen = Engine::Renderer::ScreenSize();
    const float scale = screen.x / kReferenceWidth;
    return {reference.x * scale, screen.y - reference.y * scale};
}

} // namespace

Script::Script(const CommandLine& line) : m_Screenshots(line.screenshots) {
    for (const CommandLine::Drag& drag : line.drags) m_Fingers.push_back({drag});
    const auto byTime = [](const Finger& a, const Finger& b) { return a.drag.time < b.drag.time; };
    std::stable_sort(m_Fingers.begin(), m_Fingers.end(), byTime);
}

void Script::Play(double time) {
    for (Finger& finger : m_Fingers)
        if (finger.id != kLifted && time >= finger.drag.time) Move(finger, time);
}

void Script::Move(Finger& finger, double time) {
    const auto& [begin, from, to] = finger.drag;
    if (finger.id == kWaiting) {
        finger.id = FreeId();
        Input::Feed(Touch::Phase::Began, ToPixels(from), finger.id);
        return;
    }
    const double part = std::min((time - begin) / Duration(finger.drag), 1.0);
    if (from != to)
        Input::Feed(Touch::Phase::Moved, ToPixels(from + (to - from) * static_cast<float>(part)), finger.id);
    if (part < 1) return;
    Input::Feed(Touch::Phase::Ended, ToPixels(to), finger.id);
    finger.id = kLifted;
}

int Script::FreeId() const {
    int id = 0;
    while (std::any_of(m_Fingers.begin(), m_Fingers.end(), [id](const Finger& f) { return f.id == id; }))
        ++id;
    return id;
}

double Script::End() const {
    double end = 0;
    for (const Finger& finger : m_Fingers) end = std::max(end, finger.drag.time + Duration(finger.drag));
    for (const CommandLine::Screenshot& screenshot : m_Screenshots) end = std::max(end, screenshot.time);
    return end;
}

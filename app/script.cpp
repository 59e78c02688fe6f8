/*
 * Replays the command line's touches and screenshots against the game's clock. The constructor
 * sorts both lists by time; Play, called before a frame, moves the fingers that are due and then
 * saves the screenshots that are due. A finger goes from kWaiting to an id of zero or more while
 * it is down, and ends as kLifted.
 */
#include "app/script.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/render/renderer.h"
#include "engine/storage/files.h"

using Engine::Input;
using Engine::Touch;
using Engine::Vec2;

namespace {

constexpr double kTapSeconds = 0.08;
constexpr double kDragSeconds = 0.25;
constexpr float kReferenceWidth = 750;

double Duration(const CommandLine::Drag& drag) { return drag.from == drag.to ? kTapSeconds : kDragSeconds; }

// Both axes scale by the width, and y flips because pixels count from the bottom. On a screen of
// 1500 x 2668 the scale is 2, and (100, 200) becomes (200, 2268).
Vec2 ToPixels(Vec2 reference) {
    const Vec2 screen = Engine::Renderer::ScreenSize();
    const float scale = screen.x / kReferenceWidth;
    return {reference.x * scale, screen.y - reference.y * scale};
}

} // namespace

Script::Script(const CommandLine& line) : m_Screenshots(line.screenshots) {
    for (const CommandLine::Drag& drag : line.drags) m_Fingers.push_back({drag});
    const auto byTime = [](const Finger& a, const Finger& b) { return a.drag.time < b.drag.time; };
    // Stable, so that entries with the same time keep the order of the command line.
    std::stable_sort(m_Fingers.begin(), m_Fingers.end(), byTime);
    std::stable_sort(m_Screenshots.begin(), m_Screenshots.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
}

void Script::Play(double time) {
    for (Finger& finger : m_Fingers)
        if (finger.id != kLifted && time >= finger.drag.time) Move(finger, time);

    // Sorted by time, so the first one not yet due ends the loop. The index is also the count of
    // those taken.
    for (; m_TakenScreenshots < m_Screenshots.size(); ++m_TakenScreenshots) {
        const auto& [due, file] = m_Screenshots[m_TakenScreenshots];
        if (time < due) break;
        // An old one must not pass for this one should it fail.
        Engine::Files::Delete(file);
        Engine::Renderer::SaveScreenshot(file);
    }
}

void Script::Move(Finger& finger, double time) {
    const auto& [begin, from, to] = finger.drag;
    if (finger.id == kWaiting) {
        finger.id = FreeId();
        Input::Feed(Touch::Phase::Began, ToPixels(from), finger.id);
        // The finger stays down for at least one frame, even when the frame comes so late that the
        // whole drag is already over.
        return;
    }
    // A drag that begins at 2 s has gone 0.1 / 0.25 = 0.4 of its way at 2.1 s. The cap makes it
    // end exactly at its goal.
    const double part = std::min((time - begin) / Duration(finger.drag), 1.0);
    if (from != to)
        Input::Feed(Touch::Phase::Moved, ToPixels(from + (to - from) * static_cast<float>(part)), finger.id);
    if (part < 1) return;
    Input::Feed(Touch::Phase::Ended, ToPixels(to), finger.id);
    finger.id = kLifted;
}

int Script::FreeId() const {
    // The lowest id not in use; waiting and lifted fingers have negative ids, so a lifted finger's
    // number is free again.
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

std::vector<std::string> Script::MissingScreenshots() const {
    std::vector<std::string> missing;
    for (size_t i = 0; i < m_Screenshots.size(); ++i) {
        const std::string& file = m_Screenshots[i].file;
        // Existence alone proves nothing for one whose turn never came: its file may be left from
        // an earlier run.
        if (i >= m_TakenScreenshots || !Engine::Files::Exists(file)) missing.push_back(file);
    }
    return missing;
}

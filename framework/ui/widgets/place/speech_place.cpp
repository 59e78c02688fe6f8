/*
 * Chooses a position for a speech by scoring a small grid of candidates. Stops collects the useful
 * coordinates of one axis, Find crosses those of both axes, and Overlap supplies the area by which
 * a candidate is judged before its distance counts.
 */
#include "framework/ui/widgets/place/speech_place.h"

#include <algorithm>
#include <limits>
#include <set>

namespace Tovin::SpeechPlace {

using Engine::Rect;
using Engine::Vec2;

static float Overlap(const Rect& a, const Rect& b) {
    // Rectangles that lie apart get a negative extent. Each axis is cut to 0 before multiplying,
    // as two negative extents would make a positive area.
    const Vec2 shared = glm::min(a.Max(), b.Max()) - glm::max(a.min, b.min);
    return std::max(shared.x, 0.0f) * std::max(shared.y, 0.0f);
}

// The nearest free place is the wanted one, moved along one or both axes until it touches something.
static std::set<float> Stops(int axis, const Rect& speech, float wanted, const std::vector<Rect>& lit,
                             const Rect& screen) {
    constexpr float kGap = 8;
    const float lowest = screen.min[axis] - speech.min[axis];
    // For a speech larger than the screen the upper limit would fall below the lower one, which
    // std::clamp doesn't allow.
    const float highest = std::max(screen.Max()[axis] - speech.Max()[axis], lowest);
    std::set<float> stops{std::clamp(wanted, lowest, highest), lowest, highest};
    for (const Rect& area : lit) {
        // For a lit area from 300 to 400 and a speech reaching from -50 to 50 the stops are 242
        // and 458, each leaving the gap of 8.
        for (const float stop :
             {area.min[axis] - speech.Max()[axis] - kGap, area.Max()[axis] - speech.min[axis] + kGap}) {
            if (stop >= lowest && stop <= highest) stops.insert(stop);
        }
    }
    return stops;
}

Vec2 Find(const Engine::RectTransform& speech, Vec2 wanted, const std::vector<Rect>& lit,
          const Rect& screen) {
    const Rect own = speech.LocalRect();
    const std::set<float> rows = Stops(1, own, wanted.y, lit, screen);
    Vec2 best = wanted;
    std::pair least(std::numeric_limits<float>::max(), 0.0f);
    for (const float x : Stops(0, own, wanted.x, lit, screen)) {
        for (const float y : rows) {
            float covered = 0;
            for (const Rect& area : lit) covered += Overlap({own.min + Vec2(x, y), own.size}, area);
            const std::pair cost(covered, glm::distance(Vec2(x, y), wanted));
            // Pairs compare the covered area first, so distance decides only between equal areas.
            // On a full tie the earlier candidate stays.
            if (cost >= least) continue;
            least = cost;
            best = {x, y};
        }
    }
    return best;
}

// A fingertip at (100, 200) gives the rectangle from (50, 74) to (176, 217).
Rect Hand(Vec2 fingertip) { return {fingertip - Vec2(50, 126), {126, 143}}; }

} // namespace Tovin::SpeechPlace

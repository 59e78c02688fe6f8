#pragma once

#include <set>
#include <string>
#include <vector>

namespace Engine {

class ClipPlayer;

// All components that play clips.
class Animations {
public:
    // Moves them on by the frame's time.
    static void Update();
    static void Clear();

private:
    friend class ClipPlayer;
    static std::vector<ClipPlayer*> s_Players; // in order of being enabled, with gaps while they are updated
    static std::set<std::string> s_Reported;
};

} // namespace Engine

#pragma once

namespace Match3Engine {

// The root of a level's scene.
class Match3EngineMgr {
public:
    // What all boards are made of. Once, at start-up.
    static void LoadConfig() {}
};

} // namespace Match3Engine

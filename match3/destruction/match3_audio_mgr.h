#pragma once

#include "framework/core/actors/singleton.h"

namespace Match3Engine {

// The sounds of the board.
class Match3AudioMgr final : public Tovin::TSingleton<Match3AudioMgr> {
public:
    void Init() {}
    void LoadObjects() {}
    void OnUpdate() {}
    void Destroy() {}
};

} // namespace Match3Engine

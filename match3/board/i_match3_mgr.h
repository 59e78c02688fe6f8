#pragma once

namespace Match3Engine {

// A manager of the board. The root of the level's scene calls it.
class IMatch3Mgr {
public:
    virtual ~IMatch3Mgr() = default;
    virtual void Init() = 0;
    virtual void OnUpdate() = 0;
    virtual void Destroy() = 0;
};

} // namespace Match3Engine

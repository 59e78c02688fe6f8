#pragma once

namespace Match3Engine {

// One of the engine's managers. The scene's root calls them; they have no frame calls of their own.
class IMatch3Mgr {
public:
    virtual ~IMatch3Mgr() = default;
    virtual void Init() = 0;
    virtual void OnUpdate() = 0;
    virtual void Destroy() = 0;
};

} // namespace Match3Engine

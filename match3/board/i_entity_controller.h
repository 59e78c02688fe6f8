#pragma once

namespace Match3Engine {

// What lives on the board while a level is played: the board itself, cells, elements, fences, teleports.
class IEntityController {
public:
    virtual ~IEntityController() = default;
    virtual void Init() = 0;
    virtual void Release() = 0;
    virtual void Update() = 0;
    virtual void Reset() = 0;
};

} // namespace Match3Engine

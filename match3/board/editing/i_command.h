#pragma once

namespace Match3Engine {

// Not used by the game yet.
// One edit of a level that can be taken back.
class ICommand {
public:
    virtual ~ICommand() = default;
    virtual void Execute() = 0;
    virtual void Undo() = 0;
};

} // namespace Match3Engine

#pragma once

#include <memory>
#include <string>

#include "engine/base/class_registry.h"

namespace Corvanta::Game {

// Not used by the game yet.
// A sheet of tasks, found by its name: "TDMainTaskTable". What it doesn't know is empty. Several types,
// values and events are joined by "|"; the values belong to the types in the same place.
class ITaskTable {
public:
    virtual ~ITaskTable() = default;
    virtual std::string GetConditionType(int taskId) const = 0;
    virtual std::string GetConditionValue(int taskId) const = 0;
    virtual std::string GetEvent(int taskId) const = 0;
    virtual std::string GetRewardType(int taskId) const = 0;
    virtual std::string GetRewardValue(int taskId) const = 0;
};
template <class T> using RegisterTaskTable = Engine::RegisterClass<T, ITaskTable>;

} // namespace Corvanta::Game

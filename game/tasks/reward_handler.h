#pragma once

#include "game/tasks/condition_checker.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Pays one of a task's rewards. Sheets name a handler without the end of its class name: "Gold" is a
// GoldRewardHandler. Each is registered in its source.
class IRewardHandler {
public:
    virtual ~IRewardHandler() = default;
    // The parameter from the sheet. Where none is needed and none is there, it isn't called.
    virtual void Read(const std::string& value) = 0;
    virtual bool NeedsValue() const { return true; }
    virtual void OnRewardClaimed() = 0;
};
template <class T> using RegisterRewardHandler = Engine::RegisterClass<T, IRewardHandler>;

template <class T> class RewardHandlerBase : public IRewardHandler {
public:
    void Read(const std::string& value) final { Init(ReadTaskValue<T>(value)); }
    virtual void Init(T value) { m_Value = std::move(value); }
    void OnRewardClaimed() override {}

protected:
    T m_Value{};
};

} // namespace Corvanta::Game

#pragma once

#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/class_registry.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Reads a task's parameter as its checker or handler wants it. Throws std::invalid_argument.
template <class T> T ReadTaskValue(const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>) return text;
    else {
        T value{};
        const char* const end = text.data() + text.size();
        const auto read = std::from_chars(text.data(), end, value);
        if (read.ec != std::errc() || read.ptr != end)
            throw std::invalid_argument("'" + text + "' is no number");
        return value;
    }
}

// Decides whether one of a task's conditions is met. Sheets name a checker without the end of its class name:
// "FacilityLevel" is a FacilityLevelChecker. Each is registered in its source.
class IConditionChecker {
public:
    virtual ~IConditionChecker() = default;
    // The parameter from the sheet. Where none is needed and none is there, it isn't called.
    virtual void Read(const std::string& value) = 0;
    virtual bool NeedsValue() const { return true; }

    virtual bool IsFinished() const = 0;
    virtual float GetProgressPercent() const = 0;
    virtual std::string GetTargetValue() const = 0;
    virtual std::string GetCurrentValue() const = 0;
};
template <class T> using RegisterChecker = Engine::RegisterClass<T, IConditionChecker>;

template <class T> class ConditionCheckerBase : public IConditionChecker {
public:
    void Read(const std::string& value) final { Init(ReadTaskValue<T>(value)); }
    virtual void Init(T value) { m_TargetValue = std::move(value); }

    std::string GetCurrentValue() const override { return ""; }
    std::string GetTargetValue() const override {
        if constexpr (std::is_same_v<T, std::string>) return m_TargetValue;
        else return std::to_string(m_TargetValue);
    }
    bool IsFinished() const override { return false; }
    // 0 to 1, and above for more than enough. Without numbers only the end counts.
    float GetProgressPercent() const override {
        const std::string current = GetCurrentValue(), target = GetTargetValue();
        float now = 0, goal = 0;
        std::from_chars(current.data(), current.data() + current.size(), now);
        std::from_chars(target.data(), target.data() + target.size(), goal);
        return current.empty() || goal <= 0 ? static_cast<float>(IsFinished()) : now / goal;
    }

protected:
    T m_TargetValue{};
};

} // namespace Corvanta::Game

#include "framework/core/log/log.h"
#include "framework/core/text/custom_extensions.h"
#include "game/tasks/condition_checker.h"

// The checkers there are. Facilities are still to come, so what asks for them is never met.
namespace Corvanta::Game {

// Met as soon as one of the task's events has come.
class DefaultConditionChecker final : public ConditionCheckerBase<int> {
public:
    bool NeedsValue() const override { return false; }
    bool IsFinished() const override { return true; }
};

// "3_5": facility 3 at level 5.
class FacilityLevelChecker final : public ConditionCheckerBase<std::string> {
public:
    void Init(std::string value) override {
        const size_t cut = value.find('_');
        if (cut == std::string::npos || value.find('_', cut + 1) != std::string::npos) {
            Tovin::Log::e("FacilityLevelChecker target value pattern wrong:{0}", value);
        } else {
            m_FacilityId = ReadTaskValue<int>(value.substr(0, cut));
            m_Level = ReadTaskValue<int>(value.substr(cut + 1));
        }
        m_TargetValue = std::move(value);
    }
    std::string GetCurrentValue() const override { return "0"; }
    std::string GetTargetValue() const override { return std::to_string(m_Level); }

private:
    int m_FacilityId = -1;
    int m_Level = -1;
};

class FacilityUnlockChecker final : public ConditionCheckerBase<int> {
public:
    std::string GetCurrentValue() const override { return IsFinished() ? "1" : "0"; }
    std::string GetTargetValue() const override { return "1"; }
};

static const RegisterChecker<DefaultConditionChecker> registeredDefaultConditionChecker;
static const RegisterChecker<FacilityLevelChecker> registeredFacilityLevelChecker;
static const RegisterChecker<FacilityUnlockChecker> registeredFacilityUnlockChecker;

} // namespace Corvanta::Game

/*
 * Counts actions per type in memory, so each run starts from nothing, and tells callers when a
 * type has reached the interval that was set for it first.
 */
#include "sdk/analytics/pendra_evt_define.h"

#include <map>

#include "framework/core/actors/singleton.h"
#include "framework/core/log/log.h"

namespace Tovin {
namespace {

struct PlayerActions : TSingleton<PlayerActions> {
    struct Action {
        int interval = 0, count = 0;
    };
    std::map<std::string, Action> actions;

    Action* Find(const std::string& type) {
        // Map nodes stay where they are, so the pointer survives later inserts.
        if (const auto found = actions.find(type); found != actions.end()) return &found->second;
        Log::e("call PendraEvt_SetPlayerAction() to set interval first! error type: " + type);
        return nullptr;
    }
};

} // namespace

void PendraEvtDefine::SetPlayerActionInterval(const std::string& type, int interval, bool cleanCount) {
    // A new type starts with count 0; an existing one keeps its count unless cleanCount is set.
    const auto [action, isNew] = PlayerActions::S->actions.try_emplace(type);
    if (!isNew) Log::w("same type has been set already, will update the interval: " + type);
    action->second.interval = interval;
    if (cleanCount) action->second.count = 0;
}

bool PendraEvtDefine::AddPlayerActionCount(const std::string& type, int count) {
    auto* const action = PlayerActions::S->Find(type);
    if (!action) return false;
    action->count += count;
    if (action->count < action->interval) return false;
    // The surplus is dropped: with interval 3, two calls of 2 make 4, answer true and leave 0, not
    // 1.
    action->count = 0;
    return true;
}

int PendraEvtDefine::GetActionIntervalFromType(const std::string& type) {
    const auto* const action = PlayerActions::S->Find(type);
    return action ? action->interval : 0;
}

} // namespace Tovin

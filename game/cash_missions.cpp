/*
 * Hands a mission to the reward service together with a callback and returns without a result; the
 * outcome is dealt with when the callback runs.
 */
#include "game/cash_missions.h"

#include "framework/core/log/log.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"
#include "game/game_services.h"

namespace Corvanta::Game {

static ICashRewards::Callback OnAnswer(const std::string& missionId) {
    // The id is captured by value, because the caller's string may be gone when the answer comes.
    return [missionId](const CashMissionAnswer& answer) {
        if (answer.success) return Tovin::Log::i("QXN: 完成资产任务 {0}", missionId);
        Tovin::Log::i("QXN: 失败资产任务 {0},  code:{1}  msg：{2}", missionId, answer.code, answer.msg);
        // Shown for each failure, whatever its code.
        Tovin::FloatMessage::S->ShowMsg(Tovin::TDLanguageTable::Get("Message_NoNet"));
    };
}

void CashMissions::Complete(const std::string& missionId) {
    GameServices::CashRewards().DoMission(missionId, OnAnswer(missionId));
}
void CashMissions::Complete(const std::string& missionId, double amount) {
    GameServices::CashRewards().DoVariableMission(missionId, amount, OnAnswer(missionId));
}

} // namespace Corvanta::Game

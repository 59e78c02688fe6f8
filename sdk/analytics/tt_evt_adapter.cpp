/*
 * Takes in the experiment values that a native service sends as text, keeps them in memory for
 * this run and answers queries from them, then from Settings, then with the default.
 */
#include "sdk/analytics/tt_evt_adapter.h"

#include <algorithm>

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

const Engine::RegisterClass<TTEvtAdapter, ISDKAdapter> registeredTTEvtAdapter;

struct Experiments : TSingleton<Experiments> {
    bool m_HasFetchLibra = false;
    EventTexts m_ABConfDic;
};

} // namespace

std::string TTEventSender::GetABTestConf(const std::string& keyName, const std::string& defaultVal) {
    const EventTexts& told = Experiments::S->m_ABConfDic;
    if (const auto found = told.find(keyName); found != told.end()) return found->second;
    return Engine::Settings::GetText("LibraABConfig_" + keyName, defaultVal);
}

void TTEventSender::abConfsCallback(const std::string& resultStr) {
    Experiments& experiments = *Experiments::S;
    // The flag is set only by a text that was read to the end, so after an empty one or one with a
    // duplicate the next still counts.
    if (resultStr.empty() || experiments.m_HasFetchLibra) return;
    experiments.m_ABConfDic.clear();
    std::string text = resultStr;
    std::erase(text, '"');
    const std::vector<std::string> parts = Helper::String2ListString(text, "=");
    // Keys and values alternate: a=1=b=2 gives a 1 and b 2, and an odd part at the end is left
    // out.
    for (size_t i = 0; i + 1 < parts.size(); i += 2) {
        const std::string key(Helper::Trim(parts[i]));
        // The pairs before the duplicate stay usable, though no event is sent.
        if (!experiments.m_ABConfDic.emplace(key, Helper::Trim(parts[i + 1])).second)
            return Log::e("abconfs exception:" + key + " is there twice");
    }
    if (!experiments.m_ABConfDic.empty()) EventSystem::S->Send(SDKEventID::OnLibraABAllFetch);
    experiments.m_HasFetchLibra = true;
}

} // namespace Tovin

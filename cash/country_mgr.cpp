/*
 * Takes the country from the account at each refresh of the user info and brings what hangs on it
 * into line. The steps build on each other: first the country and its postfix, then the sheets,
 * then the strategy's id for the service's config, and after these the event that tells others.
 */
#include "cash/country_mgr.h"

#include "cash/rich_ox_mgr.h"
#include "engine/base/clock.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_cashout_tables.h"

namespace Tovin {
namespace {

CountryCodeISO CountryOf(const std::string& code) {
    const std::string wanted = Helper::LowerCase(code);
    // Runs over the numbers up to ZW, so a country placed after it in the enum would not be found.
    // Case doesn't matter: "BR" and "br" give the same country.
    for (int i = 0; i <= static_cast<int>(CountryCodeISO::ZW); ++i) {
        const auto country = static_cast<CountryCodeISO>(i);
        if (Helper::LowerCase(Engine::EnumName(country)) == wanted) return country;
    }
    return CountryCodeISO::UNKNOWN;
}

} // namespace

void CountryMgr::Init() {
    EventSystem::S->Register(OXEventID::OnUserInfoRefresh, Bind<&CountryMgr::OnUserInfoRefresh>(this));
}

void CountryMgr::OnUserInfoRefresh(int, Args) {
    SetCountryCode(RichOXMgr::S->userBeanInfo().countryCode);
    const int strategyId = Helper::String2Int(Strategy()->key);
    SDKConfig::S->richOXConfig.strategyId = strategyId;
    Log::i("QXN: read strategyId from Table is：{0}", strategyId);
    EventSystem::S->Send(SDKEventID::OnCountryCodeGet);
    ready = true;
}

void CountryMgr::SetCountryCode(const std::string& code) {
    m_CountryCodeISO = CountryOf(code);
    const std::string name = Engine::EnumName(m_CountryCodeISO);
    m_CountryCodePostfix = Helper::LowerCase(name);
    // Only after the postfix is set, as the sheets go by it.
    TDCashoutTable::ReLoadTable();
    TDDiamondcashoutTable::ReLoadTable();
    Log::i("QXN: set CountryCode is：" + name);

    // The time since StarInitTime goes out in whole seconds, cut off: 3.9 becomes 3.
    const float seconds = static_cast<float>(Engine::Clock::RealTime()) - RichOXMgr::S->StarInitTime();
    ServicesAbove::Analysis().CustomEventDic(
        "c_country",
        {{"c_country_result", "success"},
         {"c_countryname_result", name + "_" + std::to_string(RichOXMgr::S->userBeanInfo().ipType)},
         {"c_country_time", std::to_string(static_cast<int>(seconds))}});
}

} // namespace Tovin

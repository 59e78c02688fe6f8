/*
 * Tells whether a rewarded or other named ad is ready. The overload without a name asks for
 * Reward0 and shows the player a message if there is none.
 */
#include "ads/offers/ads_mgr_extend.h"

#include "framework/core/platform/custom_extensions_services.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"

namespace Corvanta::Game {

bool AdsMgrExtend::AdsIsReadyByName() const {
    const bool isReady = AdsIsReadyByName("Reward0");
    if (!isReady) Tovin::FloatMessage::S->ShowMsg(Tovin::TDLanguageTable::Get("NoAdWarning"));
    return isReady;
}

bool AdsMgrExtend::AdsIsReadyByName(const std::string& adInterface) const {
    return Tovin::CustomExtensions::IsAdReady(adInterface);
}

} // namespace Corvanta::Game

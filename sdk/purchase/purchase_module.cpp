/*
 * Listens for the two purchase events and passes each on to analytics with the row's id. Nothing
 * is heard before Init has registered the handlers.
 */
#include "sdk/purchase/purchase_module.h"

#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/tables/sheets/td_purchase_table.h"
#include "sdk/analytics/data_analysis_mgr.h"

namespace Corvanta::Game {

using Tovin::Args;
using Tovin::SDKEventID;
using RowPtr = Tovin::TDPurchaseTable::RowPtr;

void PurchaseModule::Init() {
    Tovin::EventSystem::S->Register(SDKEventID::OnPurchaseSuccess,
                                    Tovin::Bind<&PurchaseModule::OnPurchaseSuccess>(this));
    Tovin::EventSystem::S->Register(SDKEventID::OnPurchaseFailed,
                                    Tovin::Bind<&PurchaseModule::OnPurchaseFailed>(this));
}

// Nothing where the event is about something else than a purchase.
static RowPtr Report(const char* event, Args args) {
    // The count is tested before args[0] is touched, and the type before Get. A row can be null
    // even when the type fits, so the row itself is tested as well.
    const RowPtr row = args.Count() > 0 && args[0].Is<RowPtr>() ? args.Get<RowPtr>(0) : nullptr;
    if (row) Tovin::DataAnalysisMgr::S->CustomEventDic(event, Tovin::EventParams{{"PurchaseID", row->id}});
    return row;
}

void PurchaseModule::OnPurchaseSuccess(int, Args args) {
    if (const RowPtr row = Report("FinishChargeItem", args)) Tovin::Log::i("Iap {0} success", row->id);
}
void PurchaseModule::OnPurchaseFailed(int, Args args) { Report("FailChargeItem", args); }

} // namespace Corvanta::Game

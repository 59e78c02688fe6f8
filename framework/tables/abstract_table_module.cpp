/*
 * Runs sheet reads as routines on the owning actor and counts the open ones in m_BatchesToFinish,
 * which starts at 1 for the start-up. Each language switch adds one and takes it off when its
 * sheet has been read.
 */
#include "framework/tables/abstract_table_module.h"

#include "framework/core/actors/abstract_actor.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Tovin {

void AbstractTableModule::OnComAwake() {
    // Names the sheets before PreReadAll is asked to read them.
    InitPreLoadTableMetaData();
    actor()->StartRoutine(TableMgr::S->PreReadAll(Bind<&AbstractTableModule::OnPreLoadFinish>(this)));
    EventSystem::S->Register(EngineEventID::OnLanguageChange,
                             Bind<&AbstractTableModule::OnLanguageSwitch>(this));
}

void AbstractTableModule::OnPreLoadFinish() {
    // Runs before the count drops, so isTableLoadFinish can't turn true until the subclass is
    // done.
    OnTableLoadFinish();
    --m_BatchesToFinish;
}

void AbstractTableModule::OnLanguageSwitch(int, Args) { SwitchLanguage(); }

void AbstractTableModule::SwitchLanguage() {
    // Two switches in quick succession make 2, and the first to finish leaves 1, so the texts
    // still count as loading.
    ++m_BatchesToFinish;
    ReloadTable({TDLanguageTable::GetLanguageMetaData()},
                Bind<&AbstractTableModule::OnLanguageSwitchFinish>(this));
}

void AbstractTableModule::OnLanguageSwitchFinish() {
    // Lowered first, so listeners below don't find this batch still open.
    --m_BatchesToFinish;
    Log::i("OnLanguageSwitchLoadFinish.");
    ServicesAbove::ReTranslationAll();
    EventSystem::S->Send(EngineEventID::OnLanguageTableSwitchFinish);
}

void AbstractTableModule::ReloadTable(TableMgr::Sheets sheets, Run<> callback) {
    actor()->StartRoutine(TableMgr::S->ReadAll(std::move(sheets), std::move(callback)));
}

} // namespace Tovin

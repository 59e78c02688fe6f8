#pragma once

#include "framework/core/actors/abstract_com.h"
#include "framework/core/args.h"
#include "framework/tables/table_mgr.h"

namespace Tovin {

// Reads the game's sheets as soon as it is added to an actor, and the texts again when the player changes the
// language. The start-up goes on once isTableLoadFinish turns true; before that no sheet is asked for
// anything.
class AbstractTableModule : public AbstractModule {
public:
    // False again while texts are being read anew.
    bool isTableLoadFinish() const { return m_BatchesToFinish == 0; }

    void SwitchLanguage();
    void ReloadTable(TableMgr::Sheets sheets, Run<> callback);

protected:
    void OnComAwake() override;
    // Says which sheets there are, in TableConfig::preLoadTableArray.
    virtual void InitPreLoadTableMetaData() {}
    // All of them have been read.
    virtual void OnTableLoadFinish() {}

private:
    void OnPreLoadFinish();
    void OnLanguageSwitch(int key, Args args);
    void OnLanguageSwitchFinish();

    int m_BatchesToFinish = 1; // the start-up's
};

} // namespace Tovin

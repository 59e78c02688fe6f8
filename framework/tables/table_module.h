#pragma once

#include "framework/tables/abstract_table_module.h"

namespace Tovin {

// The sheets of this game.
class TableModule final : public AbstractTableModule {
protected:
    void InitPreLoadTableMetaData() override;
    void OnTableLoadFinish() override;
};

} // namespace Tovin

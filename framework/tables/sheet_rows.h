#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/core/log/log.h"
#include "framework/tables/sheet_row_class.h"
#include "framework/tables/td_table_meta_data.h"

namespace Tovin {

// The rows of a sheet, whatever their class: what all TDTables share. For the main thread.
class SheetRows {
public:
    using AnyRow = std::shared_ptr<const void>;

    SheetRows(std::string sheet, SheetRowClass rowClass, LogLevel missLevel)
        : m_Sheet(std::move(sheet)), m_Class(std::move(rowClass)), m_MissLevel(missLevel) {}

    // In file order.
    const std::vector<AnyRow>& list() const { return m_Rows.list; }
    // Nothing where there is none.
    AnyRow Find(RowKey key) const;
    // The same, and a line in the log.
    AnyRow Get(RowKey key) const;

    // As TDTable has them.
    std::unique_ptr<SheetReading> NewReading();
    void Parse(std::optional<std::string> bytes);
    bool ParseCloudText(const std::string& text);
    FieldIndex GetFieldHeadIndex() const;
    void Set(const std::vector<std::shared_ptr<void>>& rows);

private:
    class Reading;
    struct Rows {
        std::map<RowKey, AnyRow> byKey;
        std::vector<AnyRow> list;
    };

    bool HasKeys(const DataStreamReader& reader) const;

    const std::string m_Sheet;
    const SheetRowClass m_Class;
    const LogLevel m_MissLevel;
    Rows m_Rows;
    int m_LastReading = 0;
    int m_AppliedReading = 0;
};

} // namespace Tovin

#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/type_name.h"
#include "framework/core/log/log.h"
#include "framework/tables/sheet_columns.h"
#include "framework/tables/td_table_meta_data.h"

namespace Tovin {

// A sheet's key as a template argument.
template <size_t N> struct SheetKey {
    consteval SheetKey(const char (&text)[N]) { std::copy_n(text, N, value); }
    char value[N];
};

// A sheet of the game in memory. All there is to a sheet is a struct with one member per column:
//
//     struct TDClothesShop { int clothesID = 0, clothesPrice = 0, unlockLevel = 0, appearLevel = 0; };
//     using TDClothesShopTable = TDTable<TDClothesShop, "ClothesShop">;
//
// A member is read from the column that has its name with a capital first letter, wherever it stands in the
// file "config/ClothesShop.txt". The first one is the key. Columns that the file lacks leave their members as
// they are. Members that begin with a capital, or are neither a number, a truth value nor a text, are the
// row's own.
//
// A row class may also have:
//     void Reset();                           derives the row's own members once all columns are read
//     bool IsRefused() const;                 asked after Reset; such a row is left out, which it should log
//     void ReadRow(DataStreamReader& reader); reads the row in another way
//     using SameColumnsAs = Base;             all columns are those of that base class
//     static constexpr int kKeyColumn = 1;    another column is the key
//     static constexpr bool kMayLackFile;     without a file the table is empty, and nobody hears of it
//
// For the main thread. Rows never change, and one that is kept stays valid when the sheet is read again.
template <class Row, SheetKey kSheet, LogLevel kMissLevel = LogLevel::Warning> class TDTable {
public:
    using RowPtr = std::shared_ptr<const Row>;

    // Nothing, and a line in the log, where there is none.
    template <class Key> static RowPtr GetData(const Key& key) {
        if (const RowPtr found = Find(key)) return found;
        constexpr const char* kMiss = "Can't find key {0} in {1}";
        if constexpr (kMissLevel == LogLevel::Warning) Log::w(kMiss, key, Engine::ShortTypeName<Row>());
        if constexpr (kMissLevel == LogLevel::Error) Log::e(kMiss, key, Engine::ShortTypeName<Row>());
        return nullptr;
    }
    static int count() { return static_cast<int>(s_Rows->list.size()); }
    // In file order.
    static std::vector<RowPtr> dataList() { return s_Rows->list; }

    static TDTableMetaData metaData() {
        return {kSheet.value, []() -> std::unique_ptr<SheetReading> { return std::make_unique<Reading>(); }};
    }
    // Replaces all rows by those of a file. Throws as SheetReading::Parse does.
    static void Parse(std::optional<std::string> bytes) {
        Reading reading;
        try {
            reading.Parse(std::move(bytes));
        } catch (...) {
            reading.Apply();
            throw;
        }
        reading.Apply();
    }
    static void Reload(std::optional<std::string> bytes) { Parse(std::move(bytes)); }

    // Replaces all rows by those of a text from the network, but only if it is whole and has any. Else false,
    // and logged.
    static bool ParseCloudText(const std::string& text) {
        Reading reading;
        try {
            DataStreamReader::CheckWhole(text);
            if (!HasKeys(DataStreamReader(text))) throw SheetError("It has other columns");
            reading.Parse(text);
        } catch (const SheetError& error) {
            Log::w("Refused a new {0}: {1}", kSheet.value, error.what());
            return false;
        }
        reading.Apply();
        return true;
    }

    // Which member takes which column.
    static FieldIndex GetFieldHeadIndex() {
        FieldIndex index;
        for (const auto& column : SheetColumns<Row>())
            index.emplace(column.header, static_cast<int>(index.size()));
        return index;
    }

protected:
    template <class Key> static RowPtr Find(const Key& key) {
        const auto found = s_Rows->byKey.find(key);
        return found == s_Rows->byKey.end() ? nullptr : found->second;
    }
    // The first in file order.
    template <class Condition> static RowPtr FindIf(Condition condition) {
        const auto found = std::find_if(s_Rows->list.begin(), s_Rows->list.end(),
                                        [&](const RowPtr& row) { return condition(*row); });
        return found == s_Rows->list.end() ? nullptr : *found;
    }
    template <class Condition> static std::vector<RowPtr> FindAll(Condition condition) {
        std::vector<RowPtr> found;
        for (const RowPtr& row : s_Rows->list)
            if (condition(*row)) found.push_back(row);
        return found;
    }

    // Replaces all rows by some that come from elsewhere.
    static void SetRows(std::vector<Row> rows) {
        Reading reading;
        for (Row& row : rows) reading.Add(std::make_shared<Row>(std::move(row)));
        reading.Apply();
    }

private:
    static constexpr bool kReadsItself = requires(Row row, DataStreamReader& reader) { row.ReadRow(reader); };
    static constexpr int KeyColumn() {
        if constexpr (requires { Row::kKeyColumn; }) return Row::kKeyColumn;
        else return 0;
    }
    static const auto& KeyOf(const Row& row) { return std::get<KeyColumn()>(Detail::RowMembers(row)); }
    static bool HasKeys(const DataStreamReader& reader) {
        const auto& columns = SheetColumns<Row>();
        if constexpr (kReadsItself) return reader.fieldTypes().size() >= columns.size();
        else return reader.HasColumn(columns[KeyColumn()].header);
    }
    using Key = std::remove_cvref_t<decltype(KeyOf(std::declval<Row>()))>;

    struct Rows {
        std::map<Key, RowPtr, std::less<>> byKey;
        std::vector<RowPtr> list;
    };

    class Reading final : public SheetReading {
    public:
        void Parse(std::optional<std::string> bytes) override;
        void Apply() override {
            // Told here, as several sheets may be read at once and in any order.
            if (std::exchange(m_IsParsed, false)) Log::i("Parse Success {0}", Engine::ShortTypeName<Row>());
            if (m_Number < s_AppliedReading) return;
            s_AppliedReading = m_Number;
            s_Rows = std::move(m_Rows);
        }
        // The first row of a key counts.
        void Add(std::shared_ptr<Row> row);

    private:
        const int m_Number = ++s_LastReading;
        bool m_IsParsed = false;
        std::shared_ptr<Rows> m_Rows = std::make_shared<Rows>();
    };

    static inline std::shared_ptr<const Rows> s_Rows = std::make_shared<Rows>();
    static inline int s_LastReading = 0;
    static inline int s_AppliedReading = 0;
};

template <class Row, SheetKey kSheet, LogLevel kMissLevel>
void TDTable<Row, kSheet, kMissLevel>::Reading::Parse(std::optional<std::string> bytes) {
    if constexpr (requires { Row::kMayLackFile; })
        if (!bytes) return;
    DataStreamReader reader(std::move(bytes));
    const auto& columns = SheetColumns<Row>();
    const std::vector<int> fields = reader.GetFieldIndex(GetFieldHeadIndex());
    for (int n = reader.GetRowCount(); n > 0; --n) {
        const auto row = std::make_shared<Row>();
        if constexpr (kReadsItself) {
            row->ReadRow(reader);
        } else {
            if (std::same_as<Key, std::string> && !HasKeys(reader))
                throw SheetError("The column of the key is missing");
            for (int column; (column = reader.MoreFieldOnRow()) >= 0;) {
                const int field = fields[static_cast<size_t>(column)];
                if (field < 0) reader.SkipField();
                else columns[static_cast<size_t>(field)].read(*row, reader);
            }
        }
        Add(row);
    }
    m_IsParsed = true;
}

template <class Row, SheetKey kSheet, LogLevel kMissLevel>
void TDTable<Row, kSheet, kMissLevel>::Reading::Add(std::shared_ptr<Row> row) {
    const bool isNew = m_Rows->byKey.emplace(KeyOf(*row), row).second;
    if (isNew) m_Rows->list.push_back(row);
    else Log::e("Invaild,  {0}Table Id already exists {1}", Engine::ShortTypeName<Row>(), KeyOf(*row));
    if constexpr (requires { row->Reset(); }) row->Reset();
    if constexpr (requires { row->IsRefused(); }) {
        if (!row->IsRefused() || !isNew) return;
        m_Rows->byKey.erase(KeyOf(*row));
        m_Rows->list.pop_back();
    }
}

} // namespace Tovin

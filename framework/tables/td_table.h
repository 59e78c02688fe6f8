#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/tables/sheet_rows.h"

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
    using Key = std::conditional_t<Detail::HasTextKey<Row>(), std::string_view, int>;

    // Nothing, and a line in the log, where there is none.
    static RowPtr GetData(Key key) { return Typed(Rows().Get(key)); }
    static int count() { return static_cast<int>(Rows().list().size()); }
    // In file order.
    static std::vector<RowPtr> dataList() {
        return FindAll([](const Row&) { return true; });
    }

    static TDTableMetaData metaData() {
        return {kSheet.value, [] { return Rows().NewReading(); }};
    }
    // Replaces all rows by those of a file. Throws as SheetReading::Parse does.
    static void Parse(std::optional<std::string> bytes) { Rows().Parse(std::move(bytes)); }
    static void Reload(std::optional<std::string> bytes) { Parse(std::move(bytes)); }
    // Replaces all rows by those of a text from the network, but only if it is whole and has any. Else false,
    // and logged.
    static bool ParseCloudText(const std::string& text) { return Rows().ParseCloudText(text); }

    // Which member takes which column.
    static FieldIndex GetFieldHeadIndex() { return Rows().GetFieldHeadIndex(); }

protected:
    static RowPtr Find(Key key) { return Typed(Rows().Find(key)); }
    // The first in file order.
    template <class Condition> static RowPtr FindIf(Condition condition) {
        for (const SheetRows::AnyRow& row : Rows().list())
            if (condition(*static_cast<const Row*>(row.get()))) return Typed(row);
        return nullptr;
    }
    template <class Condition> static std::vector<RowPtr> FindAll(Condition condition) {
        std::vector<RowPtr> found;
        for (const SheetRows::AnyRow& row : Rows().list())
            if (condition(*static_cast<const Row*>(row.get()))) found.push_back(Typed(row));
        return found;
    }

    // Replaces all rows by some that come from elsewhere.
    static void SetRows(std::vector<Row> rows) {
        std::vector<std::shared_ptr<void>> made;
        for (Row& row : rows) made.push_back(std::make_shared<Row>(std::move(row)));
        Rows().Set(made);
    }

private:
    static RowPtr Typed(const SheetRows::AnyRow& row) { return std::static_pointer_cast<const Row>(row); }
    static SheetRows& Rows() {
        static SheetRows rows(kSheet.value, MakeSheetRowClass<Row>(), kMissLevel);
        return rows;
    }
};

} // namespace Tovin

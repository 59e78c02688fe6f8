/*
 * Turns sheet text into rows and finds them by key; what differs between row classes is reached
 * through the function pointers of SheetRowClass. A Reading gathers rows by itself, and Apply
 * moves them into its SheetRows in one go, so Find and Get see the former rows until then. Parse,
 * ParseCloudText and Set all take this way.
 */
#include "framework/tables/sheet_rows.h"

namespace Tovin {
namespace {

std::string TextOf(const RowKey& key) {
    return std::visit([](auto value) { return FormatArg(value).Text(); }, key);
}

} // namespace

class SheetRows::Reading final : public SheetReading {
public:
    explicit Reading(SheetRows& to) : m_To(to) {}

    void Parse(std::optional<std::string> bytes) override {
        // Apply then puts in an empty set of rows and logs no success.
        if (!bytes && m_Class.mayLackFile) return;
        DataStreamReader reader(std::move(bytes));
        const std::vector<int> fields = reader.GetFieldIndex(m_To.GetFieldHeadIndex());
        for (int n = reader.GetRowCount(); n > 0; --n) {
            const auto row = m_Class.make();
            if (m_Class.readRow) m_Class.readRow(row.get(), reader);
            else ReadColumns(static_cast<char*>(row.get()), fields, reader);
            Add(row);
        }
        m_IsParsed = true;
    }

    void Apply() override {
        // Told here, as several sheets may be read at once and in any order.
        if (std::exchange(m_IsParsed, false)) Log::i("Parse Success {0}", m_Class.name);
        // With readings 1 and 2 under way, 2 applied first sets 2; then 1 < 2, and the older rows
        // are dropped.
        if (m_Number < m_To.m_AppliedReading) return;
        m_To.m_AppliedReading = m_Number;
        m_To.m_Rows = std::move(m_Rows);
    }

    // The first row of a key counts.
    void Add(const std::shared_ptr<void>& row) {
        const RowKey key = m_Class.keyOf(row.get());
        const auto [place, isNew] = m_Rows.byKey.emplace(key, row);
        if (isNew) m_Rows.list.push_back(row);
        else Log::e("Invaild,  {0}Table Id already exists {1}", m_Class.name, TextOf(key));
        // This runs after the key is taken, so finish must leave the key's member alone: a text
        // key is a view into the row. A refused row frees its key, so a later row with that key
        // counts. The last of the list is this row, just added.
        if (m_Class.finish(row.get()) || !isNew) return;
        m_Rows.byKey.erase(place);
        m_Rows.list.pop_back();
    }

private:
    void ReadColumns(char* row, const std::vector<int>& fields, DataStreamReader& reader) const {
        // Without that column each row would keep its default text as the key, and the rows after
        // the first would be dropped as duplicates.
        if (std::holds_alternative<std::string_view>(m_Class.keyOf(row)) && !m_To.HasKeys(reader))
            throw SheetError("The column of the key is missing");
        for (int column; (column = reader.MoreFieldOnRow()) >= 0;) {
            const int field = fields[static_cast<size_t>(column)];
            if (field < 0) {
                // An unknown column has to be passed over too, or its cell would be taken for the
                // next column's.
                reader.SkipField();
                continue;
            }
            const SheetColumn& known = m_Class.columns[static_cast<size_t>(field)];
            known.read(row + known.place, reader);
        }
    }

    SheetRows& m_To;
    const SheetRowClass& m_Class = m_To.m_Class;
    const int m_Number = ++m_To.m_LastReading;
    bool m_IsParsed = false;
    Rows m_Rows;
};

SheetRows::AnyRow SheetRows::Find(RowKey key) const {
    const auto found = m_Rows.byKey.find(key);
    return found == m_Rows.byKey.end() ? nullptr : found->second;
}

SheetRows::AnyRow SheetRows::Get(RowKey key) const {
    AnyRow found = Find(key);
    if (found) return found;
    constexpr const char* kMiss = "Can't find key {0} in {1}";
    if (m_MissLevel == LogLevel::Warning) Log::w(kMiss, TextOf(key), m_Class.name);
    if (m_MissLevel == LogLevel::Error) Log::e(kMiss, TextOf(key), m_Class.name);
    return nullptr;
}

std::unique_ptr<SheetReading> SheetRows::NewReading() { return std::make_unique<Reading>(*this); }

void SheetRows::Parse(std::optional<std::string> bytes) {
    Reading reading(*this);
    try {
        reading.Parse(std::move(bytes));
    } catch (...) {
        // Rows read before the error still replace the former ones; ParseCloudText keeps the
        // former ones instead.
        reading.Apply();
        throw;
    }
    reading.Apply();
}

bool SheetRows::ParseCloudText(const std::string& text) {
    Reading reading(*this);
    try {
        const std::string sheet = DataStreamReader::TakeWhole(text);
        if (!HasKeys(DataStreamReader(sheet))) throw SheetError("It has other columns");
        reading.Parse(sheet);
    } catch (const SheetError& error) {
        Log::w("Refused a new {0}: {1}", m_Sheet, error.what());
        return false;
    }
    reading.Apply();
    return true;
}

FieldIndex SheetRows::GetFieldHeadIndex() const {
    FieldIndex index;
    // The size before adding is the number: 0, 1, 2 and so on, the places in m_Class.columns that
    // ReadColumns looks up.
    for (const SheetColumn& column : m_Class.columns)
        index.emplace(column.header, static_cast<int>(index.size()));
    return index;
}

void SheetRows::Set(const std::vector<std::shared_ptr<void>>& rows) {
    Reading reading(*this);
    for (const auto& row : rows) reading.Add(row);
    reading.Apply();
}

bool SheetRows::HasKeys(const DataStreamReader& reader) const {
    // Such a class reads its cells by its own ReadRow, so only the number of columns is compared;
    // more are allowed.
    if (m_Class.readRow) return reader.fieldTypes().size() >= m_Class.columns.size();
    return reader.HasColumn(m_Class.columns[m_Class.keyColumn].header);
}

} // namespace Tovin

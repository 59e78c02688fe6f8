/*
 * Keeps named values as text in memory and packs them into one setting. DataRecord::Get makes the
 * default store on first use and loads it. The typed setters turn their values into text and go
 * through SetString, so the check for separators and the dirty mark sit in one place; the getters
 * turn the text back. Changes reach the settings only with Save.
 */
#include "framework/core/saves/data_record.h"

#include <algorithm>

#include "engine/base/sum.h"
#include "engine/storage/settings.h"
#include "framework/core/log/log.h"
#include "framework/core/text/formatting.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {
namespace {

constexpr const char* kSetting = "DataRecord";

bool CanBeStored(std::string_view key, std::string_view value) {
    return key.find_first_of("|:") == std::string_view::npos && value.find('|') == std::string_view::npos;
}

} // namespace

std::unique_ptr<IDataRecord> DataRecord::s_Record;

// The record is taken over as it is: Init runs only for the one that Get makes.
void DataRecord::SetInstance(std::unique_ptr<IDataRecord> record) {
    if (record) s_Record = std::move(record);
}

IDataRecord* DataRecord::Get() {
    if (!s_Record) {
        s_Record = std::make_unique<DataRecord_Default>();
        s_Record->Init();
    }
    return s_Record.get();
}

void DataRecord_Default::Init() {
    m_DataMap.clear();
    m_IsMapDirty = false;
    for (const std::string& piece : Helper::String2ListString(Engine::Settings::GetText(kSetting), "|")) {
        const size_t colon = piece.find(':');
        // Save puts "|" before each cell, so an empty piece ahead of the first one is no cell.
        if (colon == std::string::npos) continue;
        const std::string key = piece.substr(0, colon);
        // The value runs from the first colon on, so "a:b:c" gives key "a" and value "b:c". Of two
        // cells with one key the first counts.
        if (!Find(key)) m_DataMap.push_back({key, piece.substr(colon + 1)});
    }
}

void DataRecord_Default::Reset() {
    m_DataMap.clear();
    // An empty map must still be written, or the old setting would come back with the next Init.
    m_IsMapDirty = true;
}

void DataRecord_Default::Save() {
    if (!m_IsMapDirty) return;
    std::string text;
    for (const RecordCell& cell : m_DataMap) text += "|" + cell.m_Key + ":" + cell.m_Value;
    Engine::Settings::SetText(kSetting, text);
    // Stays dirty after a failure, so that the next Save tries again.
    m_IsMapDirty = !Engine::Settings::Save();
}

DataRecord_Default::RecordCell* DataRecord_Default::Find(std::string_view key) {
    const auto found = std::find_if(m_DataMap.begin(), m_DataMap.end(),
                                    [&](const RecordCell& cell) { return cell.m_Key == key; });
    // Points into the vector: adding a cell may move them all, so don't keep the pointer across a
    // SetString.
    return found == m_DataMap.end() ? nullptr : &*found;
}

bool DataRecord_Default::GetBool(std::string_view key, bool defaultValue) {
    const RecordCell* cell = Find(key);
    // A known key whose text isn't "1" is false, whatever the default.
    return cell ? cell->m_Value == "1" : defaultValue;
}
std::string DataRecord_Default::GetString(std::string_view key, std::string_view defaultValue) {
    const RecordCell* cell = Find(key);
    return cell ? cell->m_Value : std::string(defaultValue);
}
float DataRecord_Default::GetFloat(std::string_view key, float defaultValue) {
    const RecordCell* cell = Find(key);
    return cell ? Helper::String2Float(cell->m_Value) : defaultValue;
}
int DataRecord_Default::GetInt(std::string_view key, int defaultValue) {
    const RecordCell* cell = Find(key);
    return cell ? Helper::String2Int(cell->m_Value) : defaultValue;
}

void DataRecord_Default::SetString(std::string_view key, std::string_view value) {
    // A refused value leaves the old one in place and marks nothing as changed.
    if (!CanBeStored(key, value)) return Log::w("DataRecord can't store {0}: {1}", key, value);
    if (RecordCell* cell = Find(key)) cell->m_Value = value;
    else m_DataMap.push_back({std::string(key), std::string(value)});
    m_IsMapDirty = true;
}
void DataRecord_Default::SetBool(std::string_view key, bool value) { SetString(key, value ? "1" : "0"); }
void DataRecord_Default::SetFloat(std::string_view key, float value) { SetString(key, Format("{0}", value)); }
void DataRecord_Default::SetInt(std::string_view key, int value) { SetString(key, std::to_string(value)); }
void DataRecord_Default::AddInt(std::string_view key, int offset) {
    SetInt(key, Engine::AddWithinLimits(GetInt(key, 0), offset));
}

} // namespace Tovin

/*
 * Looks up texts by key and chooses the sheet for the current language. GetLanguageMetaData names
 * the local variant and, if configured, first asks for a cloud copy; once that has replaced the
 * sheet, an event is sent and the texts are translated again.
 */
#include "framework/tables/sheets/td_language_table.h"

#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/text/i18_mgr.h"
#include "framework/tables/cloud_mgr.h"

namespace Tovin {
namespace {

std::string CurrentSheet() {
    return TableHelper::FormatTableName(TDLanguageTable::metaData().tableName, I18Mgr::S->langugePrefix());
}

void FetchCloudCopy() {
    const auto onReplaced = [] {
        EventSystem::S->Send(EngineEventID::OnLanguageTableSwitchFinish);
        ServicesAbove::ReTranslationAll();
    };
    const std::string sheet = CurrentSheet();
    // The sheet's name is captured at the request, so isWanted turns false once the player has
    // switched to another language.
    CloudMgr::S->ReplaceSheet({.files = {sheet + ".txt", TDLanguageTable::metaData().tableName + ".txt"},
                               .isWanted = [sheet] { return sheet == CurrentSheet(); },
                               .parse = TDLanguageTable::ParseCloudText,
                               .onReplaced = onReplaced});
}

} // namespace

void TDLanguage::ReadRow(DataStreamReader& reader) {
    id = reader.ReadString();
    // A row with a key alone is kept, with an empty text.
    if (reader.MoreFieldOnRow() < 0) return;
    value = reader.ReadString();
    constexpr std::string_view kNewLine = "\\n";
    // The sheet holds a backslash and an "n", two characters that become one line break. The
    // search goes on right behind it.
    for (size_t at = 0; (at = value.find(kNewLine, at)) != value.npos; ++at)
        value.replace(at, kNewLine.size(), 1, '\n');
    while (reader.MoreFieldOnRow() >= 0) reader.SkipField();
}

std::string TDLanguageTable::Get(std::string_view key) {
    // Without a row the key itself is returned, so a missing text shows up on the screen as its
    // key.
    if (!Helper::IsConfigStringValid(key)) return {};
    const RowPtr row = GetData(key);
    return row ? row->value : std::string(key);
}

std::string TDLanguageTable::GetFormat(std::string_view key, std::span<const FormatArg> args) {
    return Helper::SafeFormat(Get(key), args);
}

bool TDLanguageTable::TryGet(std::string_view key, std::string& text) {
    const RowPtr row = Find(key);
    // Without a row the caller's text stays untouched.
    if (row) text = row->value;
    return row != nullptr;
}

TDTableMetaData TDLanguageTable::GetLanguageMetaData() {
    // Asking for the metadata thus has a side effect: each call may start another cloud request.
    if (AppConfig::S && AppConfig::S->isCloudLanguage()) FetchCloudCopy();
    return TableHelper::VariantOf(metaData(), I18Mgr::S->langugePrefix());
}

void TDLanguageTable::DumppAllKey() {
    // Goes through the rows backwards, so the last key of the file is logged first.
    const auto rows = dataList();
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) Log::i((*row)->id);
}

} // namespace Tovin

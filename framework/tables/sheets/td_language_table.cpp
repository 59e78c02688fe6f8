#include "framework/tables/sheets/td_language_table.h"

#include "framework/core/helper_text.h"
#include "framework/core/log.h"

namespace Tovin {

std::string TDLanguageTable::Get(std::string_view key) {
    if (!Helper::IsConfigStringValid(key)) return {};
    Log::w("Can't find key {0} in TDLanguage", key);
    return std::string(key);
}

} // namespace Tovin

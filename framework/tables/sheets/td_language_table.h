#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "framework/core/text/formatting.h"
#include "framework/tables/td_table.h"

namespace Tovin {

struct TDLanguage {
    static constexpr bool kMayLackFile = true;

    std::string id, value;

    // By position, whatever the columns are called. In the text "\n" begins a new line.
    void ReadRow(DataStreamReader& reader);
};

// The texts of the player's language by their keys.
class TDLanguageTable : public TDTable<TDLanguage, "language"> {
public:
    // The key itself, and a warning, where there is no text. Keys that say nothing ("-1", "null") give
    // nothing.
    static std::string Get(std::string_view key);
    // With "{0}", "{1}" and so on replaced. A text that can't be formatted comes as it is.
    template <class... Args> static std::string GetFormat(std::string_view key, const Args&... args) {
        const std::array<FormatArg, sizeof...(Args)> list{FormatArg(args)...};
        return GetFormat(key, std::span<const FormatArg>(list));
    }
    static std::string GetFormat(std::string_view key, std::span<const FormatArg> args);
    static bool TryGet(std::string_view key, std::string& text);

    // The sheet to read for the current language. If the app configuration wants it, a copy from the cloud
    // takes its place later.
    static TDTableMetaData GetLanguageMetaData();

    // Writes all keys to the log.
    static void DumppAllKey();
};

} // namespace Tovin

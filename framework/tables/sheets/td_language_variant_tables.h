#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Not used by the game yet.
// The texts of single languages, as the file has them. The game takes its texts from TDLanguageTable, which
// reads the same files; no start-up reads these.

struct TDLanguageEn {
    std::string id;
    std::string key; // the text
};
using TDLanguageEnTable = TDTable<TDLanguageEn, "language_en">;

struct TDLanguageJa : TDLanguageEn {
    using SameColumnsAs = TDLanguageEn;
};
using TDLanguageJaTable = TDTable<TDLanguageJa, "language_ja">;

struct TDLanguageZhtw : TDLanguageEn {
    using SameColumnsAs = TDLanguageEn;
};
using TDLanguageZhtwTable = TDTable<TDLanguageZhtw, "language_zhtw">;

} // namespace Tovin

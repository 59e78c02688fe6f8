/*
 * Derives the numbers of a constant from its text, and finds rows by an enumeration member's
 * value.
 */
#include "framework/tables/sheets/td_const_table.h"

#include "framework/core/text/helper_text.h"

namespace Tovin {

void TDConst::Reset() {
    IntVal = Helper::String2Int(value);
    FloatVal = Helper::String2Float(value);
}

TDConstTable::RowPtr TDConstTable::RowAt(int index) {
    // Before InitArrays the list is empty, so every index ends in the error below.
    if (index >= 0 && static_cast<size_t>(index) < m_DataArray.size())
        return m_DataArray[static_cast<size_t>(index)];
    Log::e("Can't find key {0} in TDConst", index);
    return nullptr;
}

} // namespace Tovin

#pragma once

#include "engine/base/enum_name.h"
#include "framework/tables/td_table.h"

namespace Tovin {

struct TDConst {
    static constexpr int kKeyColumn = 1;

    int id = 0;
    std::string key; // the enumeration's member
    std::string value;

    // The value as a number; 0 if it is none.
    int IntVal = 0;
    float FloatVal = 0;
    void Reset();
};

// Named values, asked for by the members of an enumeration:
//     TDConstTable::QueryString(ConstType::MUSIC_BG, "")
class TDConstTable : public TDTable<TDConst, "const"> {
public:
    // Looks up all members of an enumeration whose values run from 0 without gaps. Queries find what was
    // there at that time; before it they give their defaults.
    template <class Enum> static void InitArrays() {
        m_DataArray.clear();
        for (int i = 0; Engine::EnumName(static_cast<Enum>(i)) != std::to_string(i); ++i)
            m_DataArray.push_back(Find(Engine::EnumName(static_cast<Enum>(i))));
    }

    template <class Enum> static int QueryInt(Enum member, int defaultValue) {
        const RowPtr row = RowAt(static_cast<int>(member));
        return row ? row->IntVal : defaultValue;
    }
    template <class Enum> static float QueryFloat(Enum member, float defaultValue) {
        const RowPtr row = RowAt(static_cast<int>(member));
        return row ? row->FloatVal : defaultValue;
    }
    template <class Enum> static std::string QueryString(Enum member, std::string defaultValue) {
        const RowPtr row = RowAt(static_cast<int>(member));
        return row ? row->value : std::move(defaultValue);
    }

private:
    static RowPtr RowAt(int index);

    static inline std::vector<RowPtr> m_DataArray; // by the members' values
};

} // namespace Tovin

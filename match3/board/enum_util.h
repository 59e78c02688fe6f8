#pragma once

#include <string_view>
#include <vector>

#include "framework/core/text/custom_extensions.h"

namespace Match3Engine::EnumUtil {

// All members, by rising value.
template <class T> std::vector<T> GetValues() {
    std::vector<T> values;
    constexpr Engine::EnumRange range = Engine::EnumRangeOf<T>();
    for (int i = range.first; i <= range.last; ++i) {
        const T value = static_cast<T>(i);
        if (Engine::EnumName(value) != std::to_string(i)) values.push_back(value);
    }
    return values;
}

// Throws std::invalid_argument for a name that no member has.
template <class T> T ConvertStringToEnum(std::string_view name) {
    return Tovin::CustomExtensions::GetStringEnum<T>(name);
}

} // namespace Match3Engine::EnumUtil

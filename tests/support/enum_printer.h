#pragma once

#include <gtest/gtest.h>

#include "engine/base/enum_name.h"

// Failed comparisons tell the names of enumerations' members. All tests are compiled with this. GoogleTest's
// own way, a function beside the type, would need one in each namespace that has enumerations.
template <class E>
requires(std::is_enum_v<E> && !std::is_convertible_v<E, int>) // the others are printed as numbers
    class testing::internal::UniversalPrinter<E> {
public:
    static void Print(const E& value, std::ostream* os) { *os << Engine::EnumName(value); }
};

#pragma once

#include <string_view>
#include <vector>

#include "framework/core/args.h"

namespace Tovin::Helper {

// What stands at that place of an event's or a guide command's arguments; 0 or false where nothing does, or
// another kind of value. A text counts as the whole number it spells, but nothing else converts.
int QueryIntArgs(Args args, int index);
bool QueryBoolArgs(Args args, int index);
float QueryFloatArgs(Args args, int index);

// The parts of a text, as String2ListString cuts them.
std::vector<Arg> String2ObjectArray(std::string_view value, std::string_view splitter);
// From the start to the end; empty when the start lies outside.
std::vector<Arg> NewArgList(Args args, int start);

} // namespace Tovin::Helper

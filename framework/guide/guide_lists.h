#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/guide/abstract_guide_command.h"
#include "framework/guide/i_trigger.h"

namespace Tovin {

// Where a cell of the guide sheets stands, so that the log can say which one is wrong.
struct GuideCell {
    const char* sheet;
    int row;
    const char* column;
};

// What a cell asks for: "Name:a,b;Name;Name:#0" makes three objects, each with its parameters. "#0" stands
// for the first entry of the row's shared parameters, "text;Name:a,b", which are made anew for every list.
// Unknown names are logged and left out.
template <class Made> struct GuideList {
    std::vector<std::unique_ptr<Made>> made;
    bool isWhole = true; // nothing was left out

    static GuideList Load(const std::string& text, const std::optional<std::string>& commonParam,
                          const GuideCell& cell);
};
using GuideTriggers = GuideList<ITrigger>;
using GuideCommands = GuideList<AbstractGuideCommand>;

} // namespace Tovin

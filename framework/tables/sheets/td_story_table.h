#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// What is said in the story.
struct TDStory {
    int dialogID = 0;
    int position = 0;
    std::string character, background;
    int toward = 0;
    std::string text;
    int effect = 0;
};
using TDStoryTable = TDTable<TDStory, "Story">;

} // namespace Tovin

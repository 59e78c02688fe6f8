/*
 * Gives each variant sheet a row type and a table type of its own. The rows inherit all their
 * fields from TDGuide or TDGuideStep and name that base in SameColumnsAs, so a column added there
 * reaches the variants too. Unlike the tables of the two main sheets, these leave the log level at
 * TDTable's default.
 */
#pragma once

#include "framework/tables/sheets/td_guide_table.h"

// Not used by the game yet.
// Other versions of the two guide sheets, to be tried out against them.
namespace Tovin {

struct TDGuideA : TDGuide {
    using SameColumnsAs = TDGuide;
};
using TDGuideATable = TDTable<TDGuideA, "guide_a">;

// The step variants are plain tables, without the lookups by guide that TDGuideStepTable adds.
struct TDGuideStepA : TDGuideStep {
    using SameColumnsAs = TDGuideStep;
};
using TDGuideStepATable = TDTable<TDGuideStepA, "guide_step_a">;

struct TDGuideB : TDGuide {
    using SameColumnsAs = TDGuide;
};
using TDGuideBTable = TDTable<TDGuideB, "guide_b">;

struct TDGuideStepB : TDGuideStep {
    using SameColumnsAs = TDGuideStep;
};
using TDGuideStepBTable = TDTable<TDGuideStepB, "guide_step_b">;

struct TDGuideC : TDGuide {
    using SameColumnsAs = TDGuide;
};
using TDGuideCTable = TDTable<TDGuideC, "guide_c">;

struct TDGuideStepC : TDGuideStep {
    using SameColumnsAs = TDGuideStep;
};
using TDGuideStepCTable = TDTable<TDGuideStepC, "guide_step_c">;

struct TDGuideSpeed : TDGuide {
    using SameColumnsAs = TDGuide;
};
using TDGuideSpeedTable = TDTable<TDGuideSpeed, "guide_speed">;

struct TDGuideStepSpeed : TDGuideStep {
    using SameColumnsAs = TDGuideStep;
};
using TDGuideStepSpeedTable = TDTable<TDGuideStepSpeed, "guide_step_speed">;

} // namespace Tovin

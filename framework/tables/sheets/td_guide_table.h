#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Triggers, commands and parameters are written alike: "Trigger:a,b;Trigger:c". A parameter "#0" stands for
// the first entry of the row's commonParam.

// The guides, in the order in which they are tracked.
struct TDGuide {
    int id = 0;
    std::string trigger;                    // what starts it
    std::optional<std::string> commonParam; // nothing where the sheet lacks the column
    int requireGuideId = 0;                 // one to be finished before; 0: none
    std::string jumpTrigger;                // what makes it count as finished at once
};
using TDGuideTable = TDTable<TDGuide, "guide", LogLevel::Error>;

// The steps of all guides. Within a guide their numbers rise.
struct TDGuideStep {
    int id = 0;
    int guideID = 0;
    std::string trigger, command;
    std::optional<std::string> commonParam;
    int requireStepId = 0; // one to be finished before; 0: none
    bool keyFrame = false; // a later start of the game goes on behind it
};

class TDGuideStepTable : public TDTable<TDGuideStep, "guide_step", LogLevel::Error> {
public:
    // All in file order.
    static std::vector<RowPtr> GetDataAsGuideID(int guideID) {
        return FindAll([&](const TDGuideStep& row) { return row.guideID == guideID; });
    }
    // Nothing for a guide without steps.
    static RowPtr GetGuideFirstStep(int guideID) {
        return FindIf([&](const TDGuideStep& row) { return row.guideID == guideID; });
    }
    static RowPtr GetGuideLastStep(int guideID) {
        const auto steps = GetDataAsGuideID(guideID);
        return steps.empty() ? nullptr : steps.back();
    }
};

} // namespace Tovin

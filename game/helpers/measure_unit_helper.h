#pragma once

#include <string>

// Not used by the game yet.
// One amount that outgrows an int, kept among the stored settings as billions, millions, thousands and units.
namespace Corvanta::Game::MeasureUnitHelper {

// In its largest unit: "1.5B", "12.345K" or "7".
std::string GetTotalCount();
// Each part from -999 to 999. False, and nothing changes, where the amount would fall below zero.
bool AddCount(int BCount, int MCount, int KCount, int normal);
// Whether there is at least so much.
bool CompareToTotal(int BCount, int MCount, int KCount, int normal);

} // namespace Corvanta::Game::MeasureUnitHelper

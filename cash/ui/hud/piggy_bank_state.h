#pragma once

#include <string>

// What there is to say of the player's piggy bank.
namespace Corvanta::Game::PiggyBankState {

bool CanBeEmptied();
// The diamonds in it.
std::string Amount();
// That it can be emptied now, or when: it opens at midnight in UTC.
std::string Title();

} // namespace Corvanta::Game::PiggyBankState

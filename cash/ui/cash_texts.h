#pragma once

#include <string>

// How screens write about play money.
namespace Corvanta::Game::CashTexts {

// Of the currency in the player's country.
std::string Symbol();
// "1.5k", with at most two decimals; the rest is cut off.
std::string Number(double value);
// "$1.5k"
std::string Sum(double value);

} // namespace Corvanta::Game::CashTexts

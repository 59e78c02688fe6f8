#pragma once

#include <string_view>

// Whether what a player typed can be an account. Only ASCII counts as letters and digits.
namespace Corvanta::Game::AccountCheck {

// 9 to 14 digits and hyphens.
bool IsPhoneNumber(std::string_view text);
// Words, joined by single dots or hyphens, on both sides of the "@"; after it at least one dot, the last
// joint.
bool IsEmailAddress(std::string_view text);

} // namespace Corvanta::Game::AccountCheck

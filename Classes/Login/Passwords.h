// The password typed in the account form, for the next time. It is never in the clear outside of the game's memory.
#pragma once

#include <string>

std::string savedPassword();
bool savePassword(const std::string&);    // false when it can't be kept

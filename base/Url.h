// Texts as parts of an address.
#pragma once

#include <string>
#include <string_view>

std::string urlencode(std::string_view text);
std::string urldecode(std::string_view part);    // a plus is a blank

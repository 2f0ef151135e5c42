#pragma once

#include <string>
#include <string_view>

std::string base64_encode(std::string_view bytes);
std::string base64_decode(std::string_view text);    // up to the first character that doesn't belong there

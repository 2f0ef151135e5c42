// The standard digest of a text, as 32 lower-case hexadecimal characters.
#pragma once

#include <string>
#include <string_view>

std::string md5Of(std::string_view text);

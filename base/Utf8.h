// Texts as characters. A byte that belongs to none reads as one of its own, so texts from outside can be walked, too.
#pragma once

#include <string>
#include <string_view>

constexpr char32_t brokenCharacter = 0xfffd;

char32_t takeCharacter(std::string_view& text);    // takes the first one off; 0 from an empty text
size_t countCharacters(std::string_view text);
std::string_view firstCharacters(std::string_view text, size_t count);
std::string_view withoutLastCharacter(std::string_view text);
// What somebody typed: without blanks around it, without what follows a broken character, and not longer than `most`.
std::string_view utf8_trim(std::string_view text, size_t most = std::string_view::npos);

// Where it has this part, whichever letters are capitals; npos: nowhere.
size_t findIgnoringCapitals(std::string_view text, std::string_view part);

std::string toGbk(std::string_view text);    // for channels and logs that know no other code page; ? for what it lacks

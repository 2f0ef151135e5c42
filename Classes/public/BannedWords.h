// Words that nobody may write into a name or a message: the rows of KeyWordsTableData.
#pragma once

#include <string>
#include <string_view>

bool hasBannedWord(std::string_view text);
bool isDecent(std::string_view text);                // without these, and all of it whole characters that print
std::string withoutBannedWords(std::string text);    // "**" in the place of each

/*
 * Checks and cleans what players write against the rows of KeyWordsTableData, without regard to
 * capitals. Both ways skip the words that isBanned turns down, so a cleaned text passes the check.
 */
#include "Classes/public/BannedWords.h"

#include "Classes/public/StaticData/GuideTables.h"
#include "base/Utf8.h"

static constexpr std::string_view instead = "**";

// A word that the replacement holds would be found again for ever.
static bool isBanned(const std::string& word) { return instead.find(word) == instead.npos; }

bool hasBannedWord(std::string_view text) {
    return firstWhere<KeyWordsTableData>(
        [&](const auto& row) { return isBanned(row.word) && findIgnoringCapitals(text, row.word) != text.npos; });
}

std::string withoutBannedWords(std::string text) {
    for (auto [id, row] : KeyWordsTableData::dataMap) {
        if (!isBanned(row->word)) continue;
        // Each search starts again at the front, so a word that is completed by the inserted stars
        // is caught too.
        for (size_t at; (at = findIgnoringCapitals(text, row->word)) != text.npos;) text.replace(at, row->word.size(), instead);
    }
    return text;
}

bool isDecent(std::string_view text) {
    for (std::string_view rest = text; !rest.empty();)
        if (const char32_t c = takeCharacter(rest); c < ' ' || c == brokenCharacter) return false;
    return !hasBannedWord(text);
}

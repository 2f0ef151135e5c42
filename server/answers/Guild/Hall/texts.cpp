#include "server/answers/Guild/Hall/texts.h"

#include "Classes/public/BannedWords.h"
#include "base/Utf8.h"

namespace server {

bool isGuildName(const std::string& name) {
    return !name.empty() && guilds::isShortName(name) && utf8_trim(name) == name && isDecent(name);
}

bool isGuildFlag(const std::string& word) { return guilds::isFlagWord(word) && isDecent(word); }

// The game counts first and then hides banned words, of which the shortest grow by that.
bool isGuildText(const std::string& text, size_t mostCharacters) {
    const size_t hidden = size_t(std::ranges::count(text, '*')) / 2;
    return countCharacters(text) - hidden <= mostCharacters && isDecent(text);
}

const Guild* guildWith(std::string Guild::* field, const std::string& text, const World& world) {
    for (const auto& [id, guild] : guildsOf(world))
        if (guild.*field == text) return &guild;
    return nullptr;
}

}    // namespace server

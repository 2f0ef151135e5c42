// What a guild may call itself, and what its officers may write.
#pragma once

#include "server/guilds.h"

namespace server {

bool isGuildName(const std::string&);
bool isGuildFlag(const std::string&);
bool isGuildText(const std::string&, size_t mostCharacters);
const Guild* guildWith(std::string Guild::* field, const std::string& text, const World&);    // the one with this name or flag

}    // namespace server

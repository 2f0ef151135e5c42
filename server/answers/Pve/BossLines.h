// Rankings of players and guilds in the messages about great bosses. Each boss has records of his own, which get what they have
// room for: a record between servers tells the server, another one the guild.
#pragma once

#include "base/Whole.h"
#include "server/about.h"
#include "server/answers/Pve/bosses.h"
#include "server/guilds.h"

namespace server {

// ---- Rankings. `whole` is what the shares are of.

template<class Line> void tell(Line& line, int32_t rank, int64_t damage, int64_t whole) {
    line.rank = rank;
    if constexpr (sizeof line.damage == sizeof damage) line.damage = damage;
    else line.damage = toInt(double(damage));
    if constexpr (requires { line.damageShare; }) line.damageShare = shareOf(damage, whole);
}

template<class Line> void fillLines(std::vector<Line>& lines, const std::vector<BossRank>& ranked, int64_t whole) {
    for (const BossRank& r : ranked) {
        Line& line = lines.emplace_back(about<Line>(*r.who));
        if constexpr (requires { line.guildName; }) line.guildName = r.guild.name;
        tell(line, int32_t(lines.size()), r.damage, whole);
    }
}

template<class Line> void fillGuildLines(std::vector<Line>& lines, const std::vector<BossRank>& ranked, int64_t whole) {
    for (const BossGuildRank& g : guildRanking(ranked)) {
        Line& line = lines.emplace_back();
        line.guildId = g.guild.id;
        line.guildName = g.guild.name;
        if constexpr (requires { line.serverId; }) line.serverId = g.guild.server;
        tell(line, int32_t(lines.size()), g.damage, whole);
    }
}

template<class Line> Line lineOf(const Player& p, const std::vector<Line>& lines) {
    const auto his = std::ranges::find(lines, p.id, &Line::roleId);
    return his == lines.end() ? about<Line>(p) : *his;
}

template<class Line> Line guildLineOf(const Player& p, const std::vector<Line>& lines) {
    const Guild* guild = guildOf(p);
    const auto its = std::ranges::find(lines, guild ? guild->id : 0, &Line::guildId);
    return its == lines.end() ? Line() : *its;
}

}    // namespace server

// What members look at in the hall: each other, the log and the ranking. And their friendly duels.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/FightType.h"
#include "base/Whole.h"
#include "protocol/guildfight.h"
#include "server/Fight.h"
#include "server/Profile.h"
#include "server/guilds.h"

namespace server {

static void listMembers(const Player& p, const STRUCT_NC_FAMILY_ASK_FAMILYER_LIST&, Answer& a) {
    const Guild* guild = guildOf(p);
    // Somebody without a guild gets an empty list, not a refusal, so the request is answered
    // either way.
    a.reply(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST{guild ? membersOf(*guild, a.world) : std::vector<CSFamilyerData>()});
}

// ---- The log

static void readLog(const Player& p, const STRUCT_NC_FAMILY_ASK_LOG&, Answer& a) {
    const Guild* guild = guildOf(p);
    a.reply(STRUCT_NS_FAMILY_ASK_LOG{guild ? guild->log : std::vector<csFamilyLogData>()});
}

static void noteNewName(Player& p, const std::string& before, Answer& a) {
    // The hook comes after the renaming: p.name() is already the new name, and the old one is
    // known only from the argument.
    if (const Guild* guild = guildOf(p)) toChange(*guild, a).note(GuildEvent::MemberRenamed, {before, p.name()});
}

// ---- The ranking

static FAMILYRANKINFO rankEntryOf(const Guild& guild, const World& world) {
    // Added up as double, because the powers of many members together could exceed 32 bits;
    // toInt() narrows the total at the end.
    double power = 0;
    for (const auto& [roleId, member] : guild.members)
        if (const Player* p = world.player(roleId)) power += powerOf(*p);
    return {guild.id, guild.name, guild.flagWord, guild.exp, int32_t(guild.members.size()), toInt(power), guild.expGains.sum()};
}

static void rank(const Player& p, const STRUCT_NC_FAMILY_ASK_RANK&, Answer& a) {
    STRUCT_NS_FAMILY_ASK_RANK ranking;
    for (const auto& [id, guild] : guildsOf(a.world)) {
        ranking.guilds.push_back(rankEntryOf(guild, a.world));
        // His own entry is a copy of the one just listed, so both show the same numbers. Without a
        // guild it keeps its default id, on which placeBy() relies.
        if (guild.members.contains(p.id)) ranking.own = ranking.guilds.back();
    }
    // The list itself isn't sorted; a place is the number of guilds ahead of his. With two ahead
    // he gets 2, with none 0, and without a guild -1. It has to wait until the loop has filled in
    // both the list and his own entry.
    const auto placeBy = [&](auto before) {
        const auto isAhead = [&](const FAMILYRANKINFO& other) { return before(other, ranking.own); };
        return ranking.own.guildId ? int32_t(std::ranges::count_if(ranking.guilds, isAhead)) : -1;
    };
    ranking.expRank = placeBy(SortFamilyRankByExp);
    ranking.powerRank = placeBy(SortFamilyRankByFightPoint);
    ranking.weekExpRank = placeBy(SortFamilyRankBy7DayExp);
    a.reply(ranking);
}

// ---- Sparring costs nothing, and pays nothing

constexpr int32_t noPartner = -1;

// No guild, himself, somebody from outside and an id the world doesn't have all end as nullptr,
// and both callers answer each with noPartner. The membership is checked anew for the duel, since
// the partner may have left after he was shown.
static const Player* partnerOf(const Player& p, int32_t roleId) {
    const Guild* guild = guildOf(p);
    return guild && roleId != p.id && guild->members.contains(roleId) ? p.world.player(roleId) : nullptr;
}

static void showPartner(const Player& p, const STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_RESPONSE;
    const Player* partner = partnerOf(p, ask.roleId);
    if (!partner) return a.refuse(Reply{noPartner});
    a.reply(Reply{0, profileOf(*partner).asListEntry(0)});
}

static void spar(const Player& p, const STRUCT_NCS_FAMILY_FAMILYER_QIECUO_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_FAMILYER_QIECUO_RESPONSE;
    const Player* partner = partnerOf(p, ask.roleId);
    if (!partner) return a.refuse(Reply{noPartner});
    // The result goes into the reply and nowhere else. Each bout has a new seed, so a repeated one
    // needn't end the same way.
    a.reply(Reply{0, fight(sideOf(p), sideOf(*partner), FightType::Sparring, newSeed())});
}

ANSWERS(listMembers, readLog, rank, showPartner, spar)
HOOKS(onRenamed(noteNewName))

}    // namespace server

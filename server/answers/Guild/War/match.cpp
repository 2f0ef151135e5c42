/*
 * Fights one evening between two guilds and turns the outcome into scores and records. fightMatch
 * takes both final line-ups, copies the fighters into the teams, and then decides the duels, which
 * look their fighters up in those teams. The vanguards fight as a chain in which the winner stays
 * on; beasts, generals and commanders meet place by place. Each fought duel keeps its seed and how
 * many wins each side brought along, from which replay builds the same fight again.
 */
#include "server/answers/Guild/War/match.h"
#include "server/about.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "server/answers/Guild/Beast/offerings.h"

namespace server {

// ---- The teams

static WarFighter beastOf(int32_t type, int32_t prestige) {
    constexpr int32_t level = 80;
    const SSStarTableData* star = RoleAssist::getSSStarData(prestige);
    // Without a star row for this prestige, 0 is passed as the star. A hero without a row gets an
    // empty name.
    const int32_t hero = RoleAssist::getFamilyWar_ss_id(type, star ? star->id : 0);
    const HeroTableData* row = HeroTableData::getById(hero);
    WarFighter beast{.side = sideOf(row ? row->name : "", {{.heroId = hero, .level = level}})};
    // For beasts the role id carries the type, and the level carries the prestige, not the level
    // they fight at.
    beast.shown = {.roleId = type, .level = prestige, .name = beast.side.name, .power = beast.side.power};
    return beast;
}

static WarFighter memberOf(const Player& p, const Guild& guild) {
    WarFighter member{.side = sideOf(p)};
    member.shown = about<guildwar::Fighter>(p);
    // The power shown is that of the side which really fights, not the one that about filled in.
    member.shown.power = member.side.power;
    member.shown.post = guild.postOf(p);
    return member;
}

static WarTeam teamOf(const Guild& guild, WarLineup& lineup, const World& world) {
    const Player* leader = world.player(guild.leader());
    // Filled by position, so this must follow the order of the fields in WarTeam.
    WarTeam team{guild.id, guild.name, guild.flagWord, leader ? leader->name() : "", guild.exp};
    for (const std::vector<int32_t>* places : {&lineup.vanguard, &lineup.generals, &lineup.commander})
        for (const int32_t id : *places)
            if (const Player* p = id == guildwar::nobody ? nullptr : world.player(id)) team.members[id] = memberOf(*p, guild);
    const std::vector<int32_t> prestige = beastPrestigeOf(guild, world);
    // A type without prestige data gets no fighter, and looking it up later finds nobody.
    for (const int32_t type : lineup.beasts)
        if (size_t(type) < prestige.size()) team.beasts[type] = beastOf(type, prestige[size_t(type)]);
    return team;
}

const WarFighter* WarTeam::fighter(int32_t kind, int32_t id) const {
    return findIn(kind == guildwar::Beasts ? beasts : members, id);
}

// ---- Duels

PVPFightInfo WarMatch::replay(const WarDuel& duel, const World& world) const {
    const WarFighter *ours = left.fighter(duel.kind, duel.left), *theirs = right.fighter(duel.kind, duel.right);
    if (!ours || !theirs) return {};
    const int32_t type = duel.kind == guildwar::Beasts ? FightType::GuildWarBeast : FightType::GuildWar;
    return fight(tired(withTodaysName(ours->side, world), duel.leftWins),
                 tired(withTodaysName(theirs->side, world), duel.rightWins), type, duel.seed);
}

static void decide(WarMatch& match, WarDuel duel, const World& world) {
    if (duel.isFought()) {
        // The seed must be set before replay reads it.
        duel.seed = newSeed();
        duel.leftWon = match.replay(duel, world).isWin;
    } else {
        // Without an enemy the side that is there wins. If both places are empty, leftWon is false
        // and winner() gives the right side, which is nobody.
        duel.leftWon = duel.left != guildwar::nobody;
    }
    match.duels.push_back(duel);
}

// Behind the last winner stand those for whom no enemy was left. They have won nothing.
static void fightChain(WarMatch& match, const std::vector<int32_t>& left, const std::vector<int32_t>& right, const World& world) {
    int32_t leftWins = 0, rightWins = 0;
    size_t l = 0, r = 0;
    while (l < left.size() && r < right.size()) {
        decide(match,
               {.kind = guildwar::Vanguard, .left = left[l], .right = right[r], .leftWins = leftWins, .rightWins = rightWins},
               world);
        const bool won = match.duels.back().leftWon;
        // The winner carries his count into the next duel and tires; the loser's side starts at 0
        // with its next man. If 1 beats 3 and then loses to 4, 4 meets the left side's next man
        // with one win behind him.
        leftWins = won ? leftWins + 1 : 0;
        rightWins = won ? 0 : rightWins + 1;
        ++(won ? r : l);
    }
    // The last winner has his duels already, so he is skipped. The rest are added without decide,
    // which would credit them with a win: leftWon names the empty side, so winner() is nobody and
    // they score nothing.
    for (l += leftWins > 0; l < left.size(); ++l) match.duels.push_back({.kind = guildwar::Vanguard, .left = left[l]});
    for (r += rightWins > 0; r < right.size(); ++r)
        match.duels.push_back({.kind = guildwar::Vanguard, .right = right[r], .leftWon = true});
}

WarMatch fightMatch(const Guild& left, const Guild& right, int32_t day, const World& world) {
    WarLineup ours = finalLineup(left, day, world), theirs = finalLineup(right, day, world);
    // The teams must be complete before the first duel, since replay takes its fighters from them.
    WarMatch match{.left = teamOf(left, ours, world), .right = teamOf(right, theirs, world)};
    fightChain(match, ours.vanguard, theirs.vanguard, world);
    // One index serves both guilds, because these lists keep their lengths of 2, 3 and 1: moves
    // and filling replace entries and never add or remove any.
    for (const int32_t kind : {guildwar::Beasts, guildwar::Generals, guildwar::Commander})
        for (size_t place = 0; place < ours.placesOf(kind)->size(); ++place)
            decide(match, {.kind = kind, .left = (*ours.placesOf(kind))[place], .right = (*theirs.placesOf(kind))[place]}, world);
    return match;
}

// ---- What it says

std::vector<const WarDuel*> WarMatch::duelsOf(int32_t kind) const {
    // The pointers lead into duels and hold until that list changes or the match goes.
    std::vector<const WarDuel*> found;
    for (const WarDuel& duel : duels)
        if (duel.kind == kind) found.push_back(&duel);
    return found;
}

int32_t WarMatch::score(bool ofLeft, int32_t kind) const {
    int32_t score = 0;
    // Testing leftWon alone would give points for places where nobody stood: a left fighter
    // without an enemy has leftWon false, which would count for the right.
    for (const WarDuel* duel : duelsOf(kind))
        if (duel->leftWon == ofLeft && duel->winner() != guildwar::nobody) score += guildwar::scores[kind];
    return score;
}

static STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE shown(const WarTeam& team, int32_t kind, int32_t id, int32_t wins) {
    const WarFighter* fighter = team.fighter(kind, id);
    if (!fighter) return {.roleId = guildwar::nobody};
    auto side = fighter->shown;
    // Lowers the power by the wins he came with, in a copy; the fighter in the team keeps his full
    // power for replays.
    side.power = int32_t(float(side.power) * freshness(wins));
    return side;
}

STRUCT_FAMILY_WAR_DETAILS WarMatch::record(const WarDuel& duel, int32_t index, bool fromTheRight) const {
    STRUCT_FAMILY_WAR_DETAILS record{.warType = duel.kind,
                                     .fightIndex = index,
                                     .addScore = guildwar::scores[duel.kind],
                                     .redWin = duel.leftWon,
                                     .redSide = shown(left, duel.kind, duel.left, duel.leftWins),
                                     .blackSide = shown(right, duel.kind, duel.right, duel.rightWins)};
    // Whoever looks from the right sees his own guild as red, so the sides change and the result
    // turns with them.
    if (!fromTheRight) return record;
    std::swap(record.redSide, record.blackSide);
    record.redWin = !record.redWin;
    return record;
}

}    // namespace server

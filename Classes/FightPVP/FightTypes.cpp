/*
 * Answers what a mode of fight looks like and how it ends, from one constant table with a row for
 * each known type. The scene asks fightTypeRow for the row and reads music, scenery and traits
 * from it. For the end, resultScreenOf combines the row with the outcome from isWon, with the
 * question whose fight it was from isOfOthers, and with flags of the role models. Those flags are
 * read at the moment of the call, so they must still be set when the result is shown.
 */
#include "Classes/FightPVP/FightTypes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/public/names/FightType.h"

namespace {

using enum FightTypeRow::Trait;
using enum ResultScreen;

// Its type 0 marks no mode. With Victory and Defeat it also counts as ending plainly, so the flags
// of the challenge apply to it.
constexpr FightTypeRow plainDuel{0, Told::Nothing, Scenery::Field, 0, Victory, Defeat};

// clang-format off
constexpr FightTypeRow rows[] = {
    {FightType::Arena,         Told::Nothing,   Scenery::Field,  FirstMove,                   Victory,        Defeat},
    {FightType::GuildBeast,    Told::Nothing,   Scenery::Field,  Drums | AlwaysCheers,        GuildBattleEnd, GuildBattleEnd},
    {FightType::DemonGod,      Told::Nothing,   Scenery::Lair,   Boss | Drums | AlwaysCheers, GuildBattleEnd, GuildBattleEnd},
    {FightType::GuildWar,      Told::OwnName,   Scenery::Field,  AlwaysCheers,                GuildBattleEnd, GuildBattleEnd},
    {FightType::GuildWarBeast, Told::OwnName,   Scenery::Field,  Drums | AlwaysCheers,        GuildBattleEnd, GuildBattleEnd},
    {FightType::TreasureRaid,  Told::OwnHeroes, Scenery::Field,  0,                           Victory,        Defeat},
    {FightType::ScoreFight,    Told::Nothing,   Scenery::Summit, 0,                           ScoreFightWin,        ScoreFightLose},
    {FightType::FinalLadder,   Told::OwnName,   Scenery::Peak,   Series | FirstMove,          FinalLadderWin, FinalLadderLose},
    {FightType::HeroStory,     Told::OwnHeroes, Scenery::Field,  AlwaysCheers,                HeroStoryWin,   Victory},
    {FightType::Sparring,      Told::Nothing,   Scenery::Field,  FirstMove,                   SparringWin,    Defeat},
    {FightType::Tournament,    Told::OwnName,   Scenery::Field,  AlwaysCheers,                GuildBattleEnd, GuildBattleEnd},
    {FightType::Governor,      Told::Nothing,   Scenery::Field,  0,                           Victory,        SiegeDefeat},
    {FightType::Siege,         Told::OwnName,   Scenery::Field,  0,                           SparringWin,    SiegeDefeat},
    {FightType::GodKing,       Told::Nothing,   Scenery::Abyss,  Boss | Drums | AlwaysCheers, GuildBattleEnd, GuildBattleEnd},
    {FightType::Ladder,        Told::OwnHeroes, Scenery::Field,  0,                           LadderWin,      LadderLose},
    {FightType::Contest,       Told::Nothing,   Scenery::Ring,   FirstMove,                   Victory,        Defeat},
    {FightType::TowerClimb,    Told::Nothing,   Scenery::Tower,  FirstMove,                   Victory,        Defeat},
    {FightType::Championship,  Told::OwnName,   Scenery::Field,  FirstMove,                   Victory,        Defeat},
    {FightType::Melee,         Told::OwnName,   Scenery::Field,  Series | FirstMove,          ScoreFightWin,        ScoreFightLose},
    {FightType::WorldBoss,     Told::Enemy,     Scenery::Field,  FirstMove | AlwaysCheers,    WorldBossEnd,   WorldBossEnd},
    {FightType::HeroTrial,     Told::Nothing,   Scenery::Field,  FirstMove,                   Victory,        Defeat},
};
// clang-format on

// Those that have no result of their own take the contest's chest or the arena's defeat, as the challenge has asked.
bool endsPlainly(const FightTypeRow& row) {
    // Both ends must be the common ones. Arena passes; Governor doesn't, since its defeat is
    // SiegeDefeat. TreasureRaid has both common ends and is still kept out, so it shows Victory or
    // Defeat whatever the flags say.
    return row.won == Victory && row.lost == Defeat && row.type != FightType::TreasureRaid;
}

}    // namespace

// The row is a constant that lives as long as the program, so callers may keep the reference.
const FightTypeRow& fightTypeRow(int32_t type) {
    const auto* row = std::ranges::find(rows, type, &FightTypeRow::type);
    return row == std::end(rows) ? plainDuel : *row;
}

const char* pictureOf(Scenery scenery) {
    // Indexed by Scenery, so a new value there needs its picture at the same place here.
    static constexpr const char* pictures[] = {"UI/Icon/PvpBg/pvpFighting.pvr.ccz", "UI/Icon/PvpBg/LT.pvr.ccz",
                                               "UI/Icon/PvpBg/monster.pvr.ccz",     "UI/Icon/PvpBg/pvpTower.pvr.ccz",
                                               "UI/Icon/PvpBg/topPVP.pvr.ccz",      "UI/Icon/PvpBg/pvpPeak.pvr.ccz",
                                               "UI/Icon/PvpBg/monstercross.pvr.ccz"};
    return pictures[size_t(scenery)];
}

bool facesRight(int heroId) { return heroId >= 160001 && heroId <= 160005; }
// Whoever faces right is a boss too, so a new id in that range changes both answers.
bool isBossHero(int heroId) { return heroId == 150000 || heroId == 150001 || facesRight(heroId); }

bool isWon(const DuelResult& result) {
    constexpr int winsOfASeries = 3;
    // In a series the record at hand is that of a single bout, so its isWin doesn't decide the
    // whole. Three wins are needed: two bouts each is no victory.
    return fightTypeRow(result.fight.fightType).has(Series) ? result.wins() >= winsOfASeries : result.fight.isWin;
}

bool isOfOthers(const DuelResult& result) {
    const PVPFightInfo& fight = result.fight;
    // The comparison relies on the order of Told: only OwnName, the highest, makes the recorded
    // name count. An empty name is taken for the player's own fight.
    return fightTypeRow(fight.fightType).told >= Told::OwnName && !fight.ownName.empty() && fight.ownName != Role::self()->name;
}

ResultScreen resultScreenOf(const DuelResult& result) {
    // This comes first, so that a watched fight shows neither victory nor defeat, even in a mode
    // with screens of its own.
    if (isOfOthers(result)) return GuildBattleEnd;
    const FightTypeRow& row = fightTypeRow(result.fight.fightType);
    // A won Arena fight gives ContestChest in contestWinMode and Victory otherwise, while a won
    // Ladder fight gives LadderWin in both cases.
    if (isWon(result)) return endsPlainly(row) && role<RolePvp>().contestWinMode ? ContestChest : row.won;
    return endsPlainly(row) && role<RoleArena>().isArenaChallengeFight ? ArenaDefeat : row.lost;
}

// Fights between players. The server works them out; the replay starts when both the result and the pictures are here,
// whichever comes last.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/FightType.h"

// ================================================================ From the challenge to the replay

void Role::resetPvp() {
    // To be called before each new challenge. It clears both halves of the start condition but
    // leaves the old fights in place, so getPvpFightWinOrLose answers for the last fight until a
    // new result comes.
    RolePvp& pvp = role<RolePvp>();
    pvp.pvpFightReceived = pvp.pvpResourcesReady = pvp.isAboveHighest = false;
    const int shown = role<RoleHeroes>().shownFightPoint;    // until the last message of this frame
    // Without a positive shown value the fight point is calculated afresh.
    pvp.ownFightPoint = shown > 0 ? shown : getFightPoint();
    role<RoleGuild>().guildWarScore = 0;
}

// Called after either half arrives; the earlier call does nothing and the later one starts the
// replay. The flags are not cleared here, so without resetPvp one half could meet the other's flag
// from the previous fight.
static void startWhenReady() {
    const RolePvp& pvp = role<RolePvp>();
    if (pvp.pvpFightReceived && pvp.pvpResourcesReady && !pvp.pendingFights.empty()) game.startPvpFight();
}

void Role::pvpResReady() {
    role<RolePvp>().pvpResourcesReady = true;
    startWhenReady();
}

// Stores the result without starting anything itself. It still marks the fight as received, so a
// later pvpResReady would start the replay.
void Role::setQuickPvp(const PVPFightInfo& fight, int tag) {
    RolePvp& pvp = role<RolePvp>();
    pvp.pvpFightReceived = true;
    pvp.pendingFights = {fight};
    pvp.contestWinMode = tag;
}

void Role::setPvpResult(const PVPFightInfo& fight, int tag, int extra) {
    setQuickPvp(fight, tag);
    // Has to be stored before startWhenReady, which may begin the replay at once.
    role<RolePvp>().pvpResultExtra = extra;
    startWhenReady();
}

// The fight is taken by value, so that its type can be set without touching the caller's data.
void Role::setHeroStoryFightResult(PVPFightInfo fight) {
    fight.fightType = FightType::HeroStory;
    setPvpResult(fight);
}

void Role::setPvpCrossSvrResult(PVPFightInfo fight, int a, int b) {
    // Both values must be in place before setPvpResult, since that may already start the replay.
    role<RolePvp>().crossServerResultA = a;
    role<RolePvp>().crossServerResultB = b;
    fight.fightType = FightType::ScoreFight;
    setPvpResult(fight);
}

// For a series of fights, replacing whatever was pending. An empty list changes nothing, not even
// the received flag, so the replay goes on waiting.
void Role::setPvpTopResult(const std::vector<PVPFightInfo>& fights, int tag) {
    if (fights.empty()) return;
    RolePvp& pvp = role<RolePvp>();
    pvp.pvpFightReceived = true;
    pvp.pendingFights = fights;
    // Clears the mode that an earlier setQuickPvp may have left.
    pvp.contestWinMode = 0;
    startWhenReady();
}

// Only the first pending fight is asked, even in a series; with none pending the answer is false.
bool Role::getPvpFightWinOrLose() const {
    const auto& fights = role<RolePvp>().pendingFights;
    return !fights.empty() && fights.front().isWin;
}

std::vector<PvpFightHeroInfo> Role::getPvPFightHeroInfo() const {
    std::vector<PvpFightHeroInfo> heroes;
    // The enemy's heroes come before the player's, fight after fight. A hero who appears in
    // several fights is listed each time.
    for (const PVPFightInfo& fight : role<RolePvp>().pendingFights)
        for (const auto* side : {&fight.enemyHeroes, &fight.ownHeroes}) heroes.insert(heroes.end(), side->begin(), side->end());
    return heroes;
}

// ================================================================ The own line-up as fighters

std::vector<PVPFightAttr> Role::getPvpFightAttr() const {
    // Builds one fighter per chosen hero, in line-up order, and adds to each what lies outside the
    // hero: treasure, weapon, war flag, fight flag and pet.
    const std::vector<Flag*> flags = getPvpFightFlag();
    const int warFlag = role<RoleMansion>().warFlag.exp;
    const std::map<int, int> warFlagBuffs = warFlag > 0 ? RoleAssist::GetZhanQiBuffVal(warFlag) : std::map<int, int>();

    std::vector<PVPFightAttr> fighters;
    // One object serves the whole line-up: each hero gets its address, so what one call leaves in
    // it is there for the next.
    LineupBonuses shared;
    for (const Hero* hero : getChosedHeroArray()) {
        PVPFightAttr fighter = hero->getPvpFightAttr(true, true, 0, 0, &shared);
        if (const Treasure* treasure = bag.find<Treasure>(hero->treasure))
            fighter.addTreasureBuff(treasure->info.treasure.buffId);
        if (const ShenBing* weapon = bag.find<ShenBing>(hero->shenBing)) fighter.addShenBingBuff(*weapon);
        fighter.addZhanQiBuff(warFlagBuffs);
        // The hero's position is the index into the flags; a position beyond their end gets
        // nothing. An empty slot within them still counts as a fight flag, but has no addition to
        // give.
        if (const size_t place = hero->info.fightPos; place < flags.size()) {
            fighter.addFightFlag();
            if (flags[place]) fighter.addFightFlagAddition(flags[place]);
        }
        for (const auto& [uuid, pet] : bag.pets) {
            if (pet->info.ownerUuid != hero->info.uuid) continue;
            fighter.addPetSkill(*pet);
            // At most one pet per hero: the first one found with him as its owner.
            break;
        }
        fighters.push_back(std::move(fighter));
    }
    return fighters;
}

// The beasts count only if the caller wants them and the player is in a guild. Their buffs are
// worked out once and are the same for each fighter.
std::vector<PvpFightHeroInfo> Role::getPvpFightHeroInfo(bool withBeasts) const {
    const bool beasts = withBeasts && role<RoleGuild>().guild.common.guildId;
    const std::map<int, float> buffs = beasts ? RoleAssist::getSSBuffMap(getSSExp()) : std::map<int, float>();
    std::vector<PvpFightHeroInfo> heroes;
    for (PVPFightAttr& fighter : getPvpFightAttr()) {
        // Must come before initHeroInfo, which makes the result from the fighter as he is at that
        // moment.
        if (beasts) fighter.addSS(buffs);
        heroes.push_back(fighter.initHeroInfo());
    }
    return heroes;
}

PVP_LIST_INFO Role::getPvpListInfo(bool useVariant) const {
    PVP_LIST_INFO own{.roleId = roleId,
                      .name = AccountData::s_strRoleName,
                      .level = uint8_t(GetRoleValue(RV_LEVEL)),
                      .power = getFightPoint(),
                      .flags = getPvpFightFlagIds()};
    // The variant changes only the hero id that others see; level, power and stars are those of
    // the hero himself.
    for (const Hero* hero : getChosedHeroArray())
        own.heroes.push_back({.heroId = useVariant ? hero->getMaxQianZhiHeroId() : hero->info.itemId,
                              .level = hero->info.level,
                              .power = RoleAssist::calculateFightPoint_Hero_PvP(*hero),
                              .starLevel = hero->info.heroStar,
                              .jueXingLevel = hero->info.jueXingLevel});
    return own;
}

// ================================================================ The guild's beasts

std::vector<int> Role::getSSExp() const {
    // The result has three entries in any case: beasts of 50 and 80 give 50, 80, 0. A fourth beast
    // would be ignored.
    std::vector<int> exp(3);
    const auto& beasts = role<RoleGuildBeast>().guildBeast.beasts;
    for (size_t i = 0; i < exp.size() && i < beasts.size(); ++i) exp[i] = beasts[i].exp;
    return exp;
}

int Role::getFightPoint_with_SS() const {
    return role<RoleGuild>().guild.common.guildId ? RoleAssist::calculateFightPoint_With_SSBuff(bag, getSSExp())
                                                  : getFightPoint();
}

int Role::getCurrentSSZhaohuanTimes(int row, int column) const {
    const auto& calls = role<RoleGuildBeast>().guildBeastCallTimes;
    const std::vector<int>* const rows[] = {&calls.calls1, &calls.calls2, &calls.calls3};
    // As unsigned, a negative row becomes a huge number, so one comparison covers both ends. Rows
    // count from 0, so row 0 reads calls1. A place outside the lists counts as no calls.
    if (unsigned(row) >= std::size(rows) || column < 0 || size_t(column) >= rows[row]->size()) return 0;
    return (*rows[row])[size_t(column)];
}

// ================================================================ Logs and ranks

void Role::addPVPLog(const PvpLogItemClient& item) {
    auto& items = role<RoleArena>().pvpLog.items;
    items.push_back(item);
    // One removal is enough as long as the list held at most 20 before: the 21st entry pushes out
    // the oldest, at the front.
    if (items.size() > 20) items.erase(items.begin());
    // Sent after the change, so that listeners who read the log at once find the new entry.
    broadcast(pvpLogChanged);
}

void Role::setPVPLog(const PvpLogClient& log) {
    role<RoleArena>().pvpLog = log;
    broadcast(pvpLogChanged);
}

void Role::setRankScoreAndRank(const STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK& rank) {
    role<RoleLadders>().crossRankScore = rank;
}
// Refers to the stored value itself, so a later setRankScoreAndRank changes what the caller sees.
// Whoever wants to compare old and new needs a copy.
const STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK& Role::getRankScoreAndRank() const { return role<RoleLadders>().crossRankScore; }

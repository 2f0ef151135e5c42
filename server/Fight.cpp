/*
 * Works out fights between two sides and reports them from the first side's view. Heroes become a
 * Side with its level and power; a Field copies the fighters of both, seeds the dice and keeps how
 * the heroes stood at the start. The duel runs in PVPServerInterface on those copies, and report()
 * joins its result with the starting state, so the sides passed in stay unchanged.
 */
#include "server/Fight.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/FightType.h"
#include "base/Dice.h"
#include "base/Lookup.h"
#include "base/Whole.h"

namespace server {

// ---- Sides

Side sideOf(const std::string& name, const std::vector<TableHero>& heroes) {
    std::vector<PVPFightAttr> fighters;
    // Heroes whose id has no row in the table are left out, so the side can be shorter than the
    // list.
    for (const TableHero& hero : heroes)
        if (const HeroTableData* row = HeroTableData::getById(hero.heroId))
            fighters.emplace_back().initPVPDataFromHeroTableData(*row, hero.level, hero.star, hero.awakening, nullptr);
    return sideOfFighters(name, std::move(fighters));
}

Side sideOfFighters(const std::string& name, std::vector<PVPFightAttr> fighters) {
    Side side{.name = name, .fighters = std::move(fighters)};
    double power = 0;
    for (const PVPFightAttr& fighter : side.fighters) {
        side.level = std::max(side.level, fighter.m_level);
        power += RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(fighter, true);
    }
    // Made whole only after summing: two heroes of 10.6 count as 21.2, not as two numbers already
    // rounded.
    side.power = toInt(power);
    return side;
}

float freshness(int32_t wins) {
    // The result is 0.9 to the power of wins: 1 for none, about 0.81 for two. The lower bound also
    // keeps the loop under 200 rounds for huge counts.
    float left = 1;
    for (; wins > 0 && left > 1e-9f; --wins) left *= 0.9f;    // rounding would keep it above nothing for ever
    return left;
}

Side tired(Side side, int32_t wins) {
    constexpr int attack = 4, armour = 5;    // what weapons, treasures and the war flag add
    const float share = freshness(wins);
    side.power = int32_t(float(side.power) * share);
    for (PVPFightAttr& fighter : side.fighters) {
        fighter.m_attack = int(float(fighter.m_attack) * share);
        fighter.m_armor = int(float(fighter.m_armor) * share);
        for (const int kind : {attack, armour})
            if (int* more = findIn(fighter.m_specialAddition, kind)) *more = int(float(*more) * share);
        // 0.9f lies just under 0.9 and the cast cuts off the fraction, so after one win 1000
        // becomes 899. At least 1 always stays.
        fighter.m_maxHp = std::max<int64_t>(int64_t(double(fighter.m_maxHp) * double(share)), 1);
        // Hp is capped, not scaled: under a new maximum of 899, 950 falls to 899 while a wounded
        // hero's 500 stays 500.
        fighter.m_hp = std::min(fighter.m_hp, fighter.m_maxHp);
    }
    return side;
}

// ---- Fights

int32_t newSeed() { return int32_t(randomNumber()); }

namespace {

// A side on the field. The duel works on these fighters, and forgets their buffs and wounds when it ends.
struct Party {
    Party(const Side& side, int32_t fightType) : side(side), fighters(side.fighters) {
        for (PVPFightAttr& fighter : fighters) {
            // Done before initHeroInfo(), so that the report shows the heroes with these buffs,
            // and on the copies, so that the side itself doesn't gain them.
            if (fightType == FightType::GuildBeast || fightType == FightType::GuildWar) fighter.addSS(side.beastBuffs);
            atStart.push_back(fighter.initHeroInfo());
        }
    }
    // The result points into this Party, which must stay in place until the duel is over.
    PVPSide forDuel() {
        const float pace = CMakeConfigInt::GetValueToFloat("pvp_damage_factor", 1);    // so that a fight isn't too long to watch
        return {.fighters = &fighters, .formation = side.formation, .damageFactor = pace};
    }

    const Side& side;
    std::vector<PVPFightAttr> fighters;
    std::vector<PvpFightHeroInfo> atStart;
};

class Field {
public:
    Field(const Side& own, const Side& enemy, int32_t fightType, int32_t seed)
        : us(own, fightType), them(enemy, fightType), fightType_(fightType), dice_(uint64_t(seed)) {
        PVPServerInterface::readSettings();
    }

    PVPFightInfo report(PVPResult result) const {
        return {.enemyHeroes = them.atStart,
                .enemyFlags = them.side.mounts,
                .timeline = std::move(result.events),
                .winnerHpLeft = result.hpLeft,
                .isWin = result.won,
                .fightType = fightType_,
                .ownHeroes = us.atStart,
                .ownPower = us.side.power,
                .enemyLevel = them.side.level,
                .enemyName = them.side.name,
                .enemyPower = them.side.power,
                .ownName = us.side.name,
                .ownLevel = us.side.level,
                .ownFlags = us.side.mounts};
    }

    Party us, them;

private:
    const int32_t fightType_;
    Dice dice_;
    const Dice::Use use_{dice_};
};

}    // namespace

PVPFightInfo fight(const Side& own, const Side& enemy, int32_t fightType, int32_t seed, const FightRules& rules) {
    Field field(own, enemy, fightType, seed);
    const PVPSide us = field.us.forDuel(), them = field.them.forDuel();
    if (fightType != FightType::GuildBeast) return field.report(PVPServerInterface::pvpFight(us, them, fightType, rules.killAt));
    int rageFrom = 0;
    // This kind of fight doesn't use rules.killAt. It sets rageFrom, which is therefore read only
    // afterwards.
    PVPFightInfo info = field.report(PVPServerInterface::pvpSSFight(us, them, rageFrom));
    info.crazyFromEvent = rageFrom;
    return info;
}

std::vector<PVPFightInfo> fightInPairs(const Side& own, const Side& enemy, int32_t fightType, int32_t seed) {
    Field field(own, enemy, fightType, seed);
    std::vector<PVPFightInfo> fights;
    for (PVPResult& result : PVPServerInterface::pvpFight_2vs2(field.us.forDuel(), field.them.forDuel(), fightType).fights) {
        // Counted before the new report is added. The second fight finds one report there, so it
        // keeps heroes 2 and 3 of both sides, which must have that many.
        const size_t first = 2 * fights.size();
        PVPFightInfo& info = fights.emplace_back(field.report(std::move(result)));
        // The braces copy both heroes before the old list is overwritten. Names, levels and powers
        // stay those of the whole side.
        for (std::vector<PvpFightHeroInfo>* heroes : {&info.ownHeroes, &info.enemyHeroes})
            *heroes = {(*heroes)[first], (*heroes)[first + 1]};
    }
    return fights;
}

PVPFightInfo seenByEnemy(PVPFightInfo info) {
    constexpr uint8_t ownSideActs = 1;
    std::swap(info.ownHeroes, info.enemyHeroes);
    std::swap(info.ownFlags, info.enemyFlags);
    std::swap(info.ownName, info.enemyName);
    std::swap(info.ownLevel, info.enemyLevel);
    std::swap(info.ownPower, info.enemyPower);
    // winnerHpLeft needs no swap, since it belongs to the winner whichever side is called own.
    // Turning a report twice gives the first one back.
    info.isWin = !info.isWin;
    for (PvpTimeline& event : info.timeline) event.flags ^= ownSideActs;
    return info;
}

// Counts the first enemy hero only, and needs a report that seenByEnemy() hasn't turned. After a
// defeat winnerHpLeft is the enemy's: from 1000 with 300 left, 700 were dealt. A win counts his
// whole hp at the start.
int64_t damageDealt(const PVPFightInfo& info) {
    const int64_t hp = info.enemyHeroes.empty() ? 0 : info.enemyHeroes.front().curHp;
    return info.isWin ? hp : std::max<int64_t>(hp - info.winnerHpLeft, 0);
}

}    // namespace server

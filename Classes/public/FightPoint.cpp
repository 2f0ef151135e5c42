// Fight points: one number for a hero, a thing or the line-up.
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/Treasure.h"
#include "base/Whole.h"

// Left to right in double precision; a product with a fraction is formed in single precision first.
int RoleAssist::calculateFightPoint_Hero_By_Value(const FightValues& v) {
    // The whole-number terms are widened to 64 bits before they are multiplied, so large values
    // cannot overflow an int. Attack 100, armor 50 and speed 10 give 2 * (100 + 150 + 20) = 540.
    double sum = 2 * (int64_t(v.attack) + 3 * int64_t(v.armor) + 2 * int64_t(v.speed));
    sum += v.hp * 0.4;
    sum += 2 * int64_t(v.penetration);
    sum += 2 * int64_t(v.penetrationResist);
    sum += v.hit * 80000;
    sum += v.dodge * 80000;
    sum += v.critical * 800;
    sum += v.antiCritical * 800;
    sum += v.criticalDamage * 63000;
    sum += v.skill * 800;
    // The first level of awakening adds nothing: at 50 points a level, level 4 adds 150.
    sum += v.awakeningPoints * (int64_t(v.awakening) - 1);
    sum += v.extraPoints;
    return toInt(sum);
}

// Takes what the hero's row already grants off the ratios, so that only the gain beyond it earns
// points: a hit of 0.95 against 0.90 in the row counts as 0.05 * 80000 = 4000. The values come as
// a copy, so the caller's stay as they were. A hero without a row is worth 0.
int RoleAssist::calculateFightPoint_Hero_By_ValueAndHeroId(int heroId, FightValues v) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    if (!row) return 0;
    v.hit -= row->hit;
    v.dodge -= row->dodge;
    v.critical -= row->criticalWeight;
    v.antiCritical -= row->antiCriticalWeight;
    v.criticalDamage -= row->criticalDamageFactor;
    v.skill -= row->skillWeight;
    v.awakeningPoints = row->awakeningFightPoints;
    return calculateFightPoint_Hero_By_Value(v);
}

// Works on two scales. Without pvp only attack, armor, speed, hit points and the two penetrations
// count, and no row is needed. With pvp the ratios, awakening and extra points join in, and the
// row of m_heroId must exist or the result is 0. Points of the two scales should not be compared
// with each other.
int RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(const PVPFightAttr& fighter, bool pvp) {
    FightValues v;
    v.attack = fighter.getAttack();
    v.armor = fighter.getArmor();
    v.speed = toInt(fighter.getSpeed());
    v.hp = int(fighter.m_maxHp);
    v.penetration = fighter.m_penetration;
    v.penetrationResist = fighter.m_penetrationResist;
    if (!pvp) return calculateFightPoint_Hero_By_Value(v);
    v.hit = fighter.getHitPercent();
    v.dodge = fighter.getMissPercent();
    v.critical = fighter.getCriticalWeight();
    v.antiCritical = fighter.getAntiCriticalWeight();
    v.criticalDamage = fighter.getCriticalDamageFactor();
    v.skill = fighter.getSkillWeight();
    v.awakening = fighter.m_jueXingLevel;
    v.extraPoints = fighter.m_extraFightPoint;
    return calculateFightPoint_Hero_By_ValueAndHeroId(fighter.m_heroId, v);
}

// ================================================================ Heroes

int RoleAssist::calculateFightPoint_Hero_PvE(const Hero& hero, bool withRelation, bool withGuards) {
    return calculateFightPoint_Hero_By_PVPFightAttr(hero.getPvpFightAttr(withRelation, withGuards), false);
}

int RoleAssist::calculateFightPoint_Hero_PvP(const Hero& hero, bool withRelation, bool withGuards) {
    return calculateFightPoint_Hero_By_PVPFightAttr(hero.getPvpFightAttr(withRelation, withGuards), true);
}

// One LineupBonuses is handed on to each hero of the line-up. The sum is kept in 64 bits and
// narrowed once, at the end.
int RoleAssist::calculateFightPoint(const RoleItemsAttr& bag, bool withRelation, bool withGuards) {
    LineupBonuses shared;
    int64_t sum = 0;
    for (const auto& [uuid, hero] : bag.heroes)
        if (hero->inLineup())
            sum += calculateFightPoint_Hero_By_PVPFightAttr(hero->getPvpFightAttr(withRelation, withGuards, 0, 0, &shared), true);
    return toInt(sum);
}

// Counts the bare row: no levels, stars, awakening or equipment, and no ratios.
int RoleAssist::calculateFightPoint_hero_By_Id(int heroId) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    if (!row) return 0;
    return calculateFightPoint_Hero_By_Value({.attack = toInt(row->baseAttack),
                                              .armor = toInt(row->baseArmor),
                                              .speed = toInt(row->baseSpeed),
                                              .hp = toInt(row->baseHp),
                                              .penetration = row->penetration,
                                              .penetrationResist = row->penetrationResist});
}

// Answers null for an empty list, and also when nobody has more than 0 points. On a tie the
// earlier hero stays: of 300, 500 and 500 the second is taken.
Hero* RoleAssist::getPveFightPointMaxHero(const std::vector<Hero*>& heroes, bool pvp) {
    LineupBonuses shared;
    Hero* best = nullptr;
    int most = 0;
    for (Hero* hero : heroes) {
        const int points = calculateFightPoint_Hero_By_PVPFightAttr(hero->getPvpFightAttr(true, true, 0, 0, &shared), pvp);
        if (points <= most) continue;
        most = points;
        best = hero;
    }
    return best;
}

// ================================================================ With the guild's beasts

SSStarTableData* RoleAssist::getSSStarData(int exp) {
    // The walk stops at the first row that asks for more, so exp must rise in the order of
    // dataMap. With rows at 0, 100 and 300, an exp of 150 answers the second; an exp below the
    // first row answers null.
    SSStarTableData* reached = nullptr;
    for (auto [id, row] : SSStarTableData::dataMap) {
        if (row->exp > exp) break;
        reached = row;
    }
    return reached;
}

// Turns the exp of the beasts, indexed by kind, into buffs that addSS understands. The tables hold
// factors and the buffs hold the gain, so 1.2 becomes 0.2. If two beasts share a buffKind, the
// later one overwrites the earlier.
std::map<int, float> RoleAssist::getSSBuffMap(const std::vector<int>& beastExp) {
    // The position is the buffKind; the 0 marks one that gives no buff here.
    static constexpr int buffs[] = {BuffAttack2, BuffArmor2, 0, BuffSpeed2};
    std::map<int, float> map;
    for (auto [key, beast] : SSTableData::dataMap) {
        // As an unsigned number a negative kind becomes huge, so one comparison refuses both ends.
        // A kind outside the first three, or beyond the list, is treated as having 0 exp.
        const bool known = unsigned(beast->kind) < std::min<size_t>(beastExp.size(), 3);
        const SSStarTableData* star = getSSStarData(known ? beastExp[beast->kind] : 0);
        if (star && unsigned(beast->buffKind) < 4 && buffs[beast->buffKind])
            map[buffs[beast->buffKind]] = star->factors[beast->buffKind] - 1;
    }
    return map;
}

// The buffs go onto a fighter built for this count alone, before his points are taken on the scale
// without pvp.
static int pointsWithBeasts(const Hero& hero, const std::map<int, float>& buffs, LineupBonuses& shared) {
    PVPFightAttr fighter = hero.getPvpFightAttr(true, true, 0, 0, &shared);
    fighter.addSS(buffs);
    return RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(fighter, false);
}

int RoleAssist::calculateFightPoint_Hero_With_SSBuff(const Hero& hero, const std::vector<int>& beastExp) {
    LineupBonuses shared;
    return pointsWithBeasts(hero, getSSBuffMap(beastExp), shared);
}

int RoleAssist::calculateFightPoint_With_SSBuff(const RoleItemsAttr& bag, const std::vector<int>& beastExp) {
    LineupBonuses shared;
    // The same for all heroes, so it is built once, before the loop.
    const std::map<int, float> buffs = getSSBuffMap(beastExp);
    int64_t sum = 0;
    for (const auto& [uuid, hero] : bag.heroes)
        if (hero->inLineup()) sum += pointsWithBeasts(*hero, buffs, shared);
    return toInt(sum);
}

// ================================================================ Things

static int pointsOf(const Item& item) {
    return RoleAssist::calculateFightPoint_Hero_By_Value(
        {.attack = item.getAttack(), .armor = item.getArmor(), .speed = item.getSpeed(), .hp = item.getHp()});
}
// The cast gives null for a null pointer as well as for an item that is no Equip, so both are
// worth 0.
int RoleAssist::calculateFightPoint_Equip(const Item* item) { return dynamic_cast<const Equip*>(item) ? pointsOf(*item) : 0; }

// Reads attributes by their code; a missing code counts as 0. No hero's row is taken off, so the
// values must be pure bonuses.
int RoleAssist::calculateFightPoint_By_HeroAttrMap(const std::map<int, int>& byCode) {
    const auto at = [&](int code) {
        const auto found = byCode.find(code);
        return found == byCode.end() ? 0 : found->second;
    };
    // Codes 3 and 4 stand crosswise to the fields: 3 is hit points, 4 is speed.
    FightValues v{.attack = at(1), .armor = at(2), .speed = at(4), .hp = at(3)};
    v.critical = at(5);
    v.antiCritical = at(6);
    v.dodge = at(7);
    v.hit = at(8);
    v.criticalDamage = at(9);
    v.skill = at(17);
    return calculateFightPoint_Hero_By_Value(v);
}

// ================================================================ The weaker side

void RoleAssist::getZhanLiYaZhi(int fightPointA, int fightPointB, float& a, float& b, float* extraA, float* extraB) {
    // Both sides start at 1, and keep it when no row covers the lead. The factor goes to the side
    // with more points, while the other stays at 1; on equal points B is treated as the leader.
    // With 5000 against 3000 the lead is 2000, and a row from 1000 to 2500 sets a. The extra
    // factors are optional and may be null.
    a = b = 1;
    if (extraA) *extraA = 1;
    if (extraB) *extraB = 1;
    // Widened first, since the difference of two ints may not fit an int.
    const int64_t lead = std::abs(int64_t(fightPointA) - fightPointB);
    const bool first = fightPointA > fightPointB;
    for (auto [id, row] : PvpZhanLiYaZhiTableData::dataMap) {
        // Both ends of a range belong to it. The loop does not stop at a match, so where ranges
        // overlap the last row wins.
        if (lead < row->from || lead > row->to) continue;
        (first ? a : b) = row->factor;
        if (float* extra = first ? extraA : extraB) *extra = row->extra;
    }
}

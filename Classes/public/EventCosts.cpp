// What events, bosses, shops and deployed heroes cost, and the small rewards beside them.
#include "Classes/public/RoleAssist.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/names/EventType.h"
#include "base/CountOn.h"
#include "base/Whole.h"

#include <cmath>

// ================================================================ Cheers and health for the fights against bosses

// The next cheer, for oneself or for the guild.
template<class T> static int cheerPrice(int done, int currency) {
    // The comparison with INT_MAX keeps done + 1 from overflowing. When no row follows, or the
    // currency is neither 0 nor 1, the answer is -1, so callers must test for it before they show
    // or charge a price.
    const T* row = done < INT_MAX ? T::getById(done + 1) : nullptr;
    if (!row) return -1;
    return currency == 0 ? row->price : currency == 1 ? row->guildPrice : -1;
}
// The guild's cheers add 2 each to the bonus of the row: a bonus of 10 with 3 guild cheers gives
// 16. A step without a row counts as 0 and leaves the guild's share. The sum is made in 64 bits so
// that doubling a large count can't overflow.
template<class T> static float cheerBonus(int step, int guildCheers) {
    const T* row = T::getById(step);
    return float((row ? row->bonus : 0) + 2 * int64_t(guildCheers));
}
template<class T> static int healthPrice(int done) {
    // A missing row gives 0 here, not the -1 of cheerPrice, so the result alone doesn't tell a
    // free refill from the end of the table.
    const T* row = T::getById(plus(done, 1));
    return row ? row->hpPrice : 0;
}

int RoleAssist::calculateNeedMoneyToGuwu(int done, int currency) { return cheerPrice<BossFightTableData>(done, currency); }
int RoleAssist::calculateNeedMoneyToCrossMonsterGuwu(int done, int currency) {
    return cheerPrice<CrossMonsterTableData>(done, currency);
}
int RoleAssist::calculateNeedMoneyToCrossShenWangGuwu(int done, int currency) {
    return cheerPrice<CrossShenWangTableData>(done, currency);
}
float RoleAssist::calculateMoshenGuwuAdditionFactor(int step, int count) { return cheerBonus<BossFightTableData>(step, count); }
float RoleAssist::calculateCrossMonsterGuwuAdditionFactor(int step, int count) {
    return cheerBonus<CrossMonsterTableData>(step, count);
}
float RoleAssist::calculateCrossShenWangGuwuAdditionFactor(int step, int count) {
    return cheerBonus<CrossShenWangTableData>(step, count);
}
float RoleAssist::calculateNeedMoneyToAddMoshenHp(int done) { return float(healthPrice<BossFightTableData>(done)); }

// Counts the unbroken run of rows without a price at the start of the map. Prices of 0, 0, 20, 0
// give 2, because the loop stops at the first row that costs something.
int RoleAssist::getCrossShenWangFreeAddHpTimes() {
    int free = 0;
    for (auto [id, row] : CrossShenWangTableData::dataMap) {
        if (row->hpPrice != 0) break;
        ++free;
    }
    return free;
}

// ================================================================ Shops

static int shareOfPrice(int price, int percent) { return std::max(toInt(float(int64_t(price) * percent) / 100.0), 1); }

// The price column of the mall's row is used as a percentage of the price passed in: 250 at 30
// gives 75. shareOfPrice never goes below 1, so 0 can only mean that the goods have no row.
int RoleAssist::getFamilyBuyNeedCoinNum(int goodsId, int price) {
    const FamilyMallItemTableData* row = FamilyMallItemTableData::getById(goodsId);
    return row ? shareOfPrice(price, row->price) : 0;
}
int RoleAssist::getCrossMiningBuyNeedCoinNum(int goodsId, int price) {
    const CrossMiningMallItemTableData* row = CrossMiningMallItemTableData::getById(goodsId);
    return row ? shareOfPrice(price, row->price) : 0;
}

// The first three are free, then each costs 5 more than the one before: 4 gives 5, 5 gives 10, 6
// gives 15.
int RoleAssist::getRefreshChaoGongNeedYinbiByCount(int count) { return count < 4 ? 0 : 5 * count - 15; }

int RoleAssist::getBuGuaAllNeedMoney() {
    int sum = 0;
    for (auto [id, row] : OpenNeedMoneyTableData::dataMap) sum += row->price;
    // Multiplying before dividing loses the fraction only once, at the end: a sum of 99 gives 79.
    return sum * 80 / 100;
}

// ================================================================ Arena and rankings

int RoleAssist::getPvpBestRankRewardJinbi(int newRank, int oldBest) {
    // Only a better rank than the old best is paid, and a smaller number is the better rank. This
    // also keeps the difference below positive.
    if (newRank >= oldBest) return 0;
    static constexpr struct {
        int above;
        float factor;
    } bands[] = {{2000, 0.13f}, {1500, 0.3f}, {1000, 0.45f}, {700, 0.7f}, {500, 1}, {300, 1.3f},
                 {200, 2},      {150, 4},     {100, 5.5f},   {50, 9},     {30, 15}, {15, 30}};
    // The limits fall from left to right, so the first one that the new rank exceeds is the right
    // band, and a new band must keep that order. The new rank alone sets the factor for the whole
    // distance: from 260 to 250 the factor is 2, which pays 10 * 2 = 20. A rank of 15 or better
    // exceeds none of them and takes 80.
    const auto band = std::ranges::find_if(bands, [&](const auto& b) { return newRank > b.above; });
    return toInt(std::ceil(float(int64_t(oldBest) - newRank) * (band == std::end(bands) ? 80 : band->factor)));
}

// The rank in a row is the last place of its band. With bands that end at 10, 50 and 100, rank 30
// gets the one that ends at 50, whatever order the rows come in. A rank beyond the last band gets
// 0.
int RoleAssist::getRewardByArenaLevel(int arenaLevel, int rank) {
    const PvpRankRewardTableData* band = nullptr;    // the narrowest that holds the rank
    for (auto [key, row] : PvpRankRewardTableData::dataMap)
        if (row->arenaLevel == arenaLevel && row->rank >= rank && (!band || row->rank < band->rank)) band = row;
    return band ? band->dropId : 0;
}

// Places count from 0, so 0 is the winner.
int RoleAssist::getFlowerRankReward(int place) { return place == 0 ? 500 : place == 1 ? 300 : place == 2 ? 200 : 0; }
int RoleAssist::getFamilyFlowerRankReward(int place) { return place == 0 ? 500 : 0; }

int RoleAssist::getTowerStrengthCostNum(int index) {
    static constexpr int costs[] = {5, 5, 5, 10, 0, 40, 80, 160, 200, 0, 320, 480, 640, 800};
    // As unsigned, a negative index becomes a huge one, and a single comparison covers both ends.
    // Indexes 4 and 9 hold 0 themselves, which looks the same to the caller as an index out of
    // range.
    return unsigned(index) < std::size(costs) ? costs[index] : 0;
}

// ================================================================ Levies, the mansion, missions

static int levySilver(int playerLevel) {
    const PlayerLvTableData* row = PlayerLvTableData::getById(playerLevel);
    return row ? row->levySilver : 0;
}
int RoleAssist::getZhengShouLingQuByLevelAndTime(int level, int hours) { return product(levySilver(level), hours); }
// The division comes first and drops the remainder before the multiplication: 100 silver gives 6 *
// 8 = 48, while the other order would give 53.
int RoleAssist::getZhongTianSliverByLevel(int level) { return levySilver(level) / 15 * 8; }
int RoleAssist::getMaxZhengShouSliverByLevel(int level) { return levySilver(level) * 5; }

// Level 10 opens 15, and each further ten levels one more, up to 18 from level 40 on. Level 25
// gives 14 + 2 = 16.
int RoleAssist::getJinWeiOpenCountByMasterLv(int level) { return level < 10 ? 0 : 14 + std::min(level / 10, 4); }
// The inverse of the method above: the lowest level that opens this count, so 15 needs 10 and 18
// needs 40. Other counts give 0.
int RoleAssist::getNeedMasterLvByJinWeiCount(int count) { return count >= 15 && count <= 18 ? (count - 14) * 10 : 0; }

int RoleAssist::getTufeiExp(int itemId) {
    switch (itemId) {
        case 13:
        case 800: return 5;
        case 801: return 400;
        case 802: return 1000;
        default: return 0;
    }
}

std::vector<int> RoleAssist::getMissionBuyLevelNeedYuanBao() {
    return splitStrToVecInt(CMakeConfigInt::GetValueToString("mission_buy_level_need_money"), ",");
}
std::vector<int> RoleAssist::getMissionBuyLevels() {
    return splitStrToVecInt(CMakeConfigInt::GetValueToString("mission_buy_level"), ",");
}

int RoleAssist::getMissionLevelByExp(int exp) {
    const int everyLevel = CMakeConfigInt::GetValueToInt("mission_everyLevel_exp", 300);
    // A configured step of zero or less would divide by zero or turn the level negative, so 300
    // takes its place.
    const int level = exp / (everyLevel > 0 ? everyLevel : 300);
    // Level 0 needs no cap, which saves the walk through the table.
    if (level == 0) return level;
    const int event = Role::self()->activities.getOpenActivityIdByType(EventType::Mission);
    int top = 0;
    for (auto [id, row] : ActivityMissionTableData::dataMap)
        if (row->activity == event) top = std::max(top, row->level);
    // The experience may reach past the last level of the running event: 3600 at 300 a level is
    // 12, but an event with 10 levels gives 10. If no row belongs to the event, top stays 0 and so
    // does the result.
    return std::min(level, top);
}

// ================================================================ Guild beasts

static int ofBeast(int kind, std::vector<int> SSTableData::* list, int index) {
    const SSTableData* row = firstWhere(&SSTableData::kind, kind);
    return row && index >= 0 && size_t(index) < (row->*list).size() ? (row->*list)[index] : 0;
}
int RoleAssist::getSSLastTime(int beastKind, int index) { return ofBeast(beastKind, &SSTableData::durations, index); }
int RoleAssist::getSSCallTimesLimit(int beastKind, int index) { return ofBeast(beastKind, &SSTableData::limits, index); }

int RoleAssist::getSSZhaohuanjiangli(int beastKind, int way, int levelBand) {
    const auto* found = firstWhere<SSZhaohuanjiangliTableData>(
        [&](const auto& row) { return row.kind == beastKind && row.way == way && row.levelBand == levelBand; });
    return found ? found->giftBag : 0;
}

// Each 600 seconds begun cost 20: 1 and 600 seconds cost 20, 601 cost 40. Taking 1 off before the
// division rounds up without the overflow that adding 599 could cause.
int RoleAssist::getSSCDYuanbao(int seconds) { return seconds <= 0 ? 0 : ((seconds - 1) / 600 + 1) * 20; }
// The id is computed, not looked up: kind 1 with n = 3 gives 102010 + 1000 + 3 = 103013. Outside
// the ranges the result is 0, so a new kind or a larger n needs the limits here changed too.
int RoleAssist::getFamilyWar_ss_id(int beastKind, int n) {
    return beastKind >= 0 && beastKind <= 2 && n >= -2 && n <= 12 ? 102010 + 1000 * beastKind + n : 0;
}

// ================================================================ Deploying heroes in the fights for a city

// Cheaper when the player owns a good hero of the same group. False when a row is missing. The percentage is taken in double
// precision: halves are rounded up afterwards.
static bool deployCost(const RoleItemsAttr& bag, const CityFightHero* deployed, int heroId, double& cost) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const ItemTableData* item = ItemTableData::getById(heroId);
    if (!deployed || !hero || !item) return false;
    // The partner needs a quality above 3 and at least that of the deployed hero. The hero itself
    // is not left out of the search, so its own entry in the bag can count.
    const bool partner = std::ranges::any_of(bag.heroes, [&](const auto& entry) {
        const Hero& other = *entry.second;
        return other.row && other.itemRow && other.itemRow->quality > 3 && other.itemRow->quality >= item->quality &&
               other.row->group == hero->group;
    });
    const int percent = deployed->costPercent;
    cost = deployed->cost;
    // A partner takes 50 points off the percentage, and a percentage of zero or less stands for
    // the full price. A cost of 200 at 80 percent is 160, or 60 with a partner; without a
    // percentage it is 200, or 100 with a partner.
    if (partner) cost = float(deployed->cost) * (percent > 0 ? percent - 50 : 50) / 100;
    else if (percent > 0) cost *= percent / 100.0;
    return true;
}

template<class T> static int heroCost(const RoleItemsAttr& bag, int heroId) {
    double cost = 0;
    // A hero whose rows are incomplete costs 0 here, and totalCost leaves such a hero out, so both
    // agree.
    return deployCost(bag, T::getById(heroId), heroId, cost) ? toInt(cost + 0.5) : 0;
}

template<class T> static int tacticCost(int tacticId) {
    const T* row = T::getById(tacticId);
    return row ? row->cost : 0;
}

template<class H, class T>
static int totalCost(const RoleItemsAttr& bag, const std::vector<int>& heroIds, const std::vector<int>& tacticIds) {
    // Each hero is rounded before the next is added, so that the total equals the sum of the
    // single costs shown by heroCost. Two heroes at 10.5 make 11 + 11 = 22, not 21. Tactics have
    // whole costs and no discount.
    int total = 0;
    for (const int id : heroIds)
        if (double cost = 0; deployCost(bag, H::getById(id), id, cost)) total = toInt(float(total) + (cost + 0.5));
    for (const int id : tacticIds) total += tacticCost<T>(id);
    return total;
}

int RoleAssist::GetRoleFightPveHeroCost(const RoleItemsAttr& bag, int heroId) {
    return heroCost<FightPveHeroTableData>(bag, heroId);
}
int RoleAssist::GetRoleNewPveHeroCost(const RoleItemsAttr& bag, int heroId) { return heroCost<NewPveHeroTableData>(bag, heroId); }
int RoleAssist::GetRoleFightPveTotleCost(const RoleItemsAttr& bag, const std::vector<int>& heroIds,
                                         const std::vector<int>& tacticIds) {
    return totalCost<FightPveHeroTableData, FightPveZhanFaTableData>(bag, heroIds, tacticIds);
}
int RoleAssist::GetRoleNewPveTotleCost(const RoleItemsAttr& bag, const std::vector<int>& heroIds,
                                       const std::vector<int>& tacticIds) {
    return totalCost<NewPveHeroTableData, NewPveZhanFaTableData>(bag, heroIds, tacticIds);
}

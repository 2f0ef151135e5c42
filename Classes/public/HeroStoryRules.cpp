/*
 * Answers what the hero story offers: which bosses are open on a weekday, how many fights and
 * purchases are left, what they cost, and how strong a boss is. The day's counts come from the
 * last server response kept in RoleBosses, the rest from tables and settings. Nothing here changes
 * that state, so the answers move only when the response does. Prices and bands use -1 for none.
 */
#include "Classes/public/HeroStoryRules.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"

#include <algorithm>

namespace stories {

// ---- The week

const std::vector<int>& bossesOf(int column) {
    static const std::vector<int> none;
    // Columns count from 0, the rows of the table from 1.
    const HeroStoryOpenTableData* day = HeroStoryOpenTableData::getById(column + 1);
    return day ? day->stories : none;
}

int columnOf(int boss) {
    for (int column = 0; column < columns; ++column)
        if (std::ranges::count(bossesOf(column), boss)) return column;
    return -1;
}

bool isOpenToday(int column) {
    // Monday, 1, becomes 0 and Sunday, 0, becomes 6.
    const int weekday = (TimeOffSetManager::getWeekday() + 6) % 7;    // from Monday
    // On the days beyond the last column everything is open.
    return weekday >= columns || weekday == column;
}

// ---- What is left today

static const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE& today() { return role<RoleBosses>().heroStory; }

// A boss without a record gets a blank one with his id, so callers needn't check for it.
ClientHeroStoryZhangData recordOf(int boss) { return valueIn(today().bosses, boss, ClientHeroStoryZhangData{.bossId = boss}); }

int fightsPerBoss() { return CMakeConfigInt::GetValueToInt("hero_story_challengeOneBossCount", 3); }
int bossesPerDay() { return CMakeConfigInt::GetValueToInt("hero_story_challengeBossCount", 4); }

int challengesLeft() {
    // One pool for all bosses: 3 from the setting and 2 bought, less fights of 2 and 1, leave 2.
    // The result isn't held at 0 and can be negative.
    int64_t left = CMakeConfigInt::GetValueToInt("hero_story_challengeOneBossCount", 0) + int64_t(today().fightsBought);
    for (const auto& [id, boss] : today().bosses) left -= boss.fights;
    return toInt(double(left));
}

int purchasesLeft() {
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    // Held at 0 for when more was bought than the present VIP row allows.
    return vip ? std::max(minus(vip->heroStoryAttempts, today().fightsBought), 0) : 0;
}

static int priceAt(const char* setting, int number) {
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts(setting);
    return number >= 0 && number < std::ssize(prices) ? prices[size_t(number)] : -1;
}

// The purchases already made are the index, so the first one reads price 0. The allowance is asked
// first, because the price list may be longer.
int purchasePrice() { return purchasesLeft() > 0 ? priceAt("hero_story_buyChallengeCost", today().fightsBought) : -1; }

// ---- The fight

bool makeFighter(const HeroStoryNewTableData& boss, int level, PVPFightAttr& fighter) {
    // Level 1 is the first entry. For a level outside the list the fighter stays untouched and the
    // result is false.
    const bool known = level >= 1 && level <= std::ssize(boss.levelHeroes);
    const HeroTableData* stature = known ? HeroTableData::getById(boss.levelHeroes[size_t(level - 1)]) : nullptr;
    if (stature) fighter.initPVPDataFromHeroTableData(*stature, level, 0, 1, nullptr);
    return stature;
}

int64_t maxHp(const HeroStoryNewTableData& boss, int level) {
    PVPFightAttr fighter;
    return makeFighter(boss, level, fighter) ? fighter.m_maxHp : 0;
}

int damageBonus(int inspirations) {
    const std::vector<int> sums = CMakeConfigInt::GetValueToInts("hero_story_inspireAddHarmPer");
    // The list holds totals, not single steps, and its last one stays in force: with three sums,
    // five inspirations give the third. Counts below 1 must be turned away before the cast.
    return inspirations < 1 || sums.empty() ? 0 : sums[std::min(size_t(inspirations), sums.size()) - 1];
}

// Counts from 0, unlike damageBonus: 0 reads the first price here, 1 the first sum there.
int inspirationPrice(int inspirations) { return priceAt("hero_story_inspireCost", inspirations); }

bool paysDouble(int id) {
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    if (!boss) return false;
    const int higher = RoleAssist::getURGodHeroIdBySSSRGodHeroId(boss->heroId);
    return std::ranges::any_of(Role::self()->getAllHeroArray(), [&](const Hero* hero) {
        // Owning the boss's hero or his higher form is enough. A 0 means there is no such form and
        // must not be matched.
        return hero->info.itemId == boss->heroId || (higher != 0 && hero->info.itemId == higher);
    });
}

int bandOf(int id, int rank) {
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    if (!boss || rank < 1) return -1;
    // Bounds include their own rank and must ascend, as the first that fits is taken: with 1, 10
    // and 50, rank 10 falls into band 1 and rank 51 into none.
    const auto band = std::ranges::find_if(boss->rankBounds, [&](int upper) { return rank <= upper; });
    return band == boss->rankBounds.end() ? -1 : int(band - boss->rankBounds.begin());
}

}    // namespace stories

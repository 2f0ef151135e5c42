// Small rules: texts and numbers, days and countdowns, guilds and brotherhood, ladders.
#include "Classes/public/RoleAssist.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "Classes/public/TableCache.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "protocol/flower.h"
#include "protocol/guild.h"

#include <chrono>

// ================================================================ Texts and numbers

std::vector<std::string> RoleAssist::split(std::string_view text, std::string_view separator) {
    // There is one piece more than there are separators, so the result is never empty: "a,,b"
    // gives "a", "" and "b", and an empty text gives one empty piece. An empty separator would be
    // found at once without shortening the text, hence the check, which leaves the text whole.
    std::vector<std::string> pieces;
    for (size_t end; !separator.empty() && (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

// Since split gives at least one piece, even an empty text gives one number.
std::vector<int> RoleAssist::splitStrToVecInt(std::string_view text, std::string_view separator) {
    std::vector<int> numbers;
    for (const std::string& piece : split(text, separator)) numbers.push_back(csv::toInt(piece));
    return numbers;
}

std::string RoleAssist::convertFloatToPercentInt(float x) {
    // Works on the part above 1 and lifts it a little before it becomes whole. As a float 1.15 is
    // slightly too small, and its part above 1 comes to 14.99999 percent; with the addition it is
    // 15.01, and the text says 115%.
    const float above = x - 1;
    return format("%d%%", plus(toInt64((double(above) + 0.0001) * 100), 100));
}

// Pages count from 1, and an empty list still has one. With 10 per page, 10 entries need one page
// and 11 need two.
int RoleAssist::getMaxPageNum(int count, int perPage) { return count <= 0 || perPage <= 0 ? 1 : (count - 1) / perPage + 1; }

std::string RoleAssist::getPromotionImg(int n) { return format("UI/Icon/promotion/%d.png", n); }

// Two digits for the gate, four for the campaign, and the million for elite: campaign 12, gate 3,
// elite gives 1001203. A gate above 99 would run into the campaign, and a campaign above 9999 into
// the elite mark.
int RoleAssist::encodePveCamGate(int campaign, int gate, bool elite) { return elite * 1000000 + campaign * 100 + gate; }
// Takes the code apart again: 1001203 % 1000000 is 1203, which gives campaign 12 and gate 3. Codes
// below zero are judged elite by their size too, but their campaign and gate come out negative or
// 0.
void RoleAssist::decodePveGamGate(int code, int& campaign, int& gate, bool& elite) {
    elite = code < -999999 || code > 999999;
    campaign = code % 1000000 / 100;
    gate = code % 100;
}

extern const char battleResultKey[];    // a setting of the build; the game server knows it, too
std::string RoleAssist::MD5_KEY() { return battleResultKey; }

// ================================================================ Days and countdowns

static std::tm localTime(int64_t second) {
    std::tm local{};
    if (!machine->local(second, local)) logError("model", "no local time for %lld", second);
    return local;
}

// Numbers the local calendar day, counted from 1970. Going by the date instead of dividing seconds
// keeps days right that have 23 or 25 hours.
static int localDay(int64_t second) {
    const std::tm t = localTime(second);
    using namespace std::chrono;
    return int(
        sys_days(year(t.tm_year + 1900) / month(unsigned(t.tm_mon + 1)) / day(unsigned(t.tm_mday))).time_since_epoch().count());
}

// Counts the midnights between both times: from 23:59 to 00:01 is one day. It is negative if the
// first time lies on an earlier day.
int RoleAssist::getSpanDays(int64_t later, int64_t earlier) { return localDay(later) - localDay(earlier); }

// Leaves week and weekStart untouched while there is no start or its day is still to come, so the
// caller must set them beforehand. Days 0 to 6 are week 1, and day 7 begins week 2.
void RoleAssist::getKaiFuQingDianTime(int start, int& week, int& weekStart) {
    if (start == 0) return;
    const int days = getSpanDays(TimeOffSetManager::getServerUTCSecond(), start);
    if (days < 0) return;
    const std::tm first = localTime(start);
    week = days / 7 + 1;
    // Takes the time of day off the start to reach its midnight, then adds the full weeks, each of
    // 604800 seconds.
    const int64_t then = int64_t(start) - (first.tm_hour * 60 + first.tm_min) * 60 - first.tm_sec + days / 7 * int64_t(604800);
    weekStart = int(then + first.tm_gmtoff - localTime(then).tm_gmtoff);    // a midnight, though the clocks have changed
}

// Meals are numbered from 1. With a meal given, the answer is that meal or 0; with 0, it is the
// first meal that is on now. The hour of the end still belongs to a meal: an end of 13 lasts until
// 13:59.
int RoleAssist::isInChibaoziTime(int64_t time, int meal) {
    const int hour = localTime(time).tm_hour;
    const std::vector<int> starts = splitStrToVecInt(CMakeConfigInt::GetValueToString("chibaozi_startTime"), ",");
    const std::vector<int> ends = splitStrToVecInt(CMakeConfigInt::GetValueToString("chibaozi_endTime"), ",");
    const auto within = [&](int n) { return starts[n - 1] <= hour && hour <= ends[n - 1]; };
    const int meals = int(std::min(starts.size(), ends.size()));
    // The range must be checked before within, which uses the number as an index. A single meal
    // also needs lists of equal length, while the search below makes do with the shorter one.
    if (meal) return starts.size() == ends.size() && meal >= 1 && meal <= meals && within(meal) ? meal : 0;
    for (int n = 1; n <= meals; ++n)
        if (within(n)) return n;
    return 0;
}

// Both contests open on a weekday, counted from their start.
int RoleAssist::GetCrossZhengBaOpenTimeDays(int64_t start, int64_t now) {
    // Each entry leads to a Monday at least three days after the start: a Wednesday takes 5, but a
    // Saturday 9, because the next Monday would be only two days away.
    static constexpr int days[] = {8, 7, 6, 5, 4, 3, 9};    // from Sunday on
    return std::max(days[localTime(start).tm_wday] - getSpanDays(now, start), 0);
}
int RoleAssist::GetCrossPeakTimeDays(int64_t start, int64_t now) {
    // Leads to the Saturday of the third week, with weeks that begin on Sunday: 20 days from a
    // Sunday, 14 from a Saturday. Later it stays 0.
    return std::max(20 - localTime(start).tm_wday - getSpanDays(now, start), 0);
}

// ================================================================ Buffs and enemies

int RoleAssist::getNpcTypeById(int npcId) {
    const NPCTableData* row = NPCTableData::getById(npcId);
    // The cast turns negative types into large numbers, so one comparison rejects both ends; such
    // types count as 0.
    return row && unsigned(row->type) <= 5 ? row->type : 0;
}

// ================================================================ Guilds and brotherhood

bool SortFamilyRankByExp(const FAMILYRANKINFO& a, const FAMILYRANKINFO& b) { return a.exp > b.exp; }
// Highest first. Equal entries must compare as false, or sorting with it would be undefined.
bool SortFamilyRankByFightPoint(const FAMILYRANKINFO& a, const FAMILYRANKINFO& b) { return a.power > b.power; }
bool SortFamilyRankBy7DayExp(const FAMILYRANKINFO& a, const FAMILYRANKINFO& b) { return a.weekExp > b.weekExp; }

// The last row whose threshold is reached; the first one above the value ends the search.
template<class T> static T* reachedRow(int T::* threshold, int value) {
    T* reached = nullptr;
    // Relies on thresholds that rise with the key. A value below the first one gives null.
    for (auto [key, row] : T::dataMap) {
        if (row->*threshold > value) break;
        reached = row;
    }
    return reached;
}

FamilyTableData* RoleAssist::getFamilyDataByExp(int exp) { return reachedRow(&FamilyTableData::exp, exp); }
int RoleAssist::getFamilyLevelByExp(int exp) {
    const FamilyTableData* row = getFamilyDataByExp(exp);
    return row ? row->id : 0;
}

// Here a row's exp is where its level ends, not where it begins as in reachedRow. With 100, 300
// and 600, a value of 99 is level 1, 100 is level 2, and 700 stays at level 3. The last row is
// known by its id, so ids must run from 1 without gaps.
template<class T> static int brotherhoodLevel(int exp) {
    const T* row = firstWhere<T>([&](const T& r) { return r.exp > exp || r.id == int(T::dataMap.size()); });
    return row ? row->id : 0;
}
int RoleAssist::getPeachGardenJieYiLv(int exp) { return brotherhoodLevel<PeachGardenLvTableData>(exp); }
int RoleAssist::getPeachGardenMyJieYiLv(int prestige) { return brotherhoodLevel<PeachGardenMyLvTableData>(prestige); }

int RoleAssist::getAddMingWangbyLv(int prestige, int level, int ownLevel) {
    const PeachGardenLvTableData* common = PeachGardenLvTableData::getById(level);
    const PeachGardenMyLvTableData* own = PeachGardenMyLvTableData::getById(ownLevel);
    // Both bonuses are added before they apply: 10 and 5 percent make 115 of 100. A level without
    // a row adds nothing.
    const float percent = (common ? common->renownBonus : 0) + (own ? own->renownBonus : 0);
    return toInt(float(prestige) + float(prestige) * percent / 100);
}

// If several grades have the id, the last one counts. The result points into the table itself, so
// a change through it changes the table.
stuActivityInfo* RoleAssist::getPeachActivityData(int group, int id) {
    PeachGardenActivityTableData* row = PeachGardenActivityTableData::getById(group);
    stuActivityInfo* last = nullptr;
    if (row)
        for (stuActivityInfo& info : row->grades)
            if (info.grade == id) last = &info;
    return last;
}

// ================================================================ Ladders and scores

CrossRankDuanWeiTableData* RoleAssist::getDuanWeiTableDataByScore(int score) {
    const auto& rows = CrossRankDuanWeiTableData::dataMap;
    if (rows.empty()) return nullptr;
    const CrossRankDuanWeiTableData* above = firstAbove(&CrossRankDuanWeiTableData::score, score);
    // Steps back from the first row above the score, which needs ids without gaps. A score below
    // the first row still gets that row, thanks to the max with the lowest key.
    return CrossRankDuanWeiTableData::getById(std::max(above ? above->id - 1 : rows.last()->id, rows.begin()->first));
}

int RoleAssist::getTianTiDuanWei(int score) {
    // A row's score is the highest that still belongs to it, whereas in getDuanWeiTableDataByScore
    // reaching a row's score is enough to have that row.
    const TianTiDuanWeiTableData* row = firstAtLeast(&TianTiDuanWeiTableData::score, score);
    return row ? row->id : 1;
}

// ================================================================ Other look-ups

FlowerTypeNeed RoleAssist::getFlowerTypeNeed(int kind) {
    static constexpr struct {
        int silver, gold, vip, value1, value2;
    } needs[] = {{3000, 0, 0, 1, 5}, {0, 10, 1, 9, 10}, {0, 99, 6, 99, 30}};
    // The cast also sends negative kinds past the end, and they get an empty need.
    if (unsigned(kind) >= std::size(needs)) return {};
    const auto& need = needs[kind];
    return {need.silver, need.gold, need.vip, need.value1, need.value2};
}

// Adds up the shares of all heroes; one without a row in either table adds nothing.
int RoleAssist::GetExploreBaoJiPrecent(const std::set<int>& heroIds) {
    int percent = 0;
    for (const int id : heroIds)
        if (const HeroTableData* hero = HeroTableData::getById(id))
            if (const auto* row = GetHeroQualityTData(hero->rarity, hero->heroType)) percent += row->findPercent;
    return percent;
}

int RoleAssist::getFuWenYuanItemId(int itemId) {
    // Both the id of a row and the id of its worn item lead to the row's id, so callers needn't
    // know which they hold. An entry that exists already is kept.
    static TableCache<std::unordered_map<int, int>> origins([](auto& map) {
        for (auto [id, row] : FuWenTableData::dataMap) {
            map.try_emplace(id, id);
            map.try_emplace(row->wornItem, id);
        }
    });
    return valueIn(*origins, itemId);
}

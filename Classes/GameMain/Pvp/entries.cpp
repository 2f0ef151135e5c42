/*
 * Decides for each mode behind the hub whether it is open, and words what it still waits for. A
 * state function takes the mode's row of opening conditions and yields an EntryState; the shared
 * helpers below count days or seconds until the opening and add the level that is missing. The
 * enter functions run on a tap and hand over to the main scene. Both halves meet in the table at
 * the end, through which other code reaches them. Time is the server's throughout, so a changed
 * clock on the device opens nothing earlier.
 */
#include "Classes/GameMain/Pvp/entries.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ChallengeRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Building.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "protocol/crossmelee.h"

namespace challenges {

using Condition = BuildingOpenTableData;

constexpr int64_t day = 86400;
static int64_t now() { return TimeOffSetManager::getServerUTCSecond(); }

// Runs from 0 at midnight to 86399, so a day minus this is the time until the next midnight.
static int64_t secondOfDay() {
    std::tm time{};
    machine->local(now(), time);
    return time.tm_hour * 3600 + time.tm_min * 60 + time.tm_sec;
}

// ---- What an entry waits for

static EntryState opensIn(int64_t seconds) {
    // Hours wrap at 24, so this is meant for waits below a day; longer ones go through
    // opensInDays.
    return {.text = textOf("LILIANOPEN_TIME_READY", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60)};
}
static EntryState opensInDays(int64_t days) { return {.text = textOf("FAMILYER_WAR_BEGIN_LEFT_DAY", days)}; }

// The text is set only while the level is too low. An open state from here has none, and ofMelee
// fills it in.
static EntryState byLevel(const Condition& row) {
    if (Role::self()->GetRoleValue(RV_LEVEL) >= row.level) return {.open = true};
    return {.text = textOf("KAIFUQINGDIAN_NEEDLV", row.level)};
}

// Whose level is too low as well reads both at once, a line each.
static EntryState andByLevel(EntryState later, const Condition& row) {
    // Starts from the state that waits for a date and keeps its other fields, such as soon. When
    // the level is missing too, line breaks in the first text become spaces, so that each of the
    // two conditions takes exactly one line.
    const EntryState his = byLevel(row);
    if (his.open) return later;
    std::ranges::replace(later.text, '\n', ' ');
    later.text += '\n' + his.text;
    return later;
}

// Its last day ends a second early.
static EntryState afterDays(const Condition& row, int64_t days) {
    // On an online zone neither the days nor the level of the row are looked at.
    if (isOnlineZone()) return {.open = true};
    if (days < 1) return byLevel(row);
    // With more than one day to go it names the days, and on the last one it counts down to
    // midnight. At midnight sharp that gives 86399 seconds, shown as 23, 59 and 59; a full 86400
    // would wrap to zeros in opensIn.
    return andByLevel(days > 1 ? opensInDays(days) : opensIn(day - 1 - secondOfDay()), row);
}

static EntryState sinceOpening(const Condition& row) {
    // A row that asks for 7 days, on a server that counts 5, leaves 2 and names the days. At 1 the
    // clock runs, and from 0 down the level alone decides.
    return afterDays(row, int64_t(row.openServerDays) - FunctionInterface::getOpenServerDays());
}

static EntryState ofChampionship(const Condition& row) {
    return afterDays(row, RoleAssist::GetCrossZhengBaOpenTimeDays(role<RoleEvents>().openServerTime, now()));
}

// Like afterDays, but an online zone makes no exception here: days and level count everywhere.
static EntryState ofPeak(const Condition& row) {
    const int64_t days = RoleAssist::GetCrossPeakTimeDays(role<RoleEvents>().openServerTime, now());
    if (days < 1) return byLevel(row);
    return andByLevel(days > 1 ? opensInDays(days) : opensIn(day - secondOfDay()), row);
}

static EntryState ofGodKing(const Condition& row) {
    const int64_t opening = role<RoleBosses>().crossGodKingStatus.openTime, rest = opening - now();
    // Without an opening time there is nothing to count down to, so this comes before rest is
    // used.
    if (opening <= 0) return {.text = textOf("NOT_OPEN_PREPARE")};
    if (rest <= 0) return byLevel(row);
    // A day that has begun counts as a whole one: 100000 seconds are 1 day and a bit, and read as
    // 2 days. Below 86400 the clock takes over.
    return andByLevel(rest < day ? opensIn(rest) : opensInDays(rest / day + 1), row);
}

// ---- The melee

static std::string meleeText(int phase) {
    using namespace melee;
    const int64_t start = role<RoleMelee>().season.startTime;
    const bool fights = phase >= Fights && phase <= LastRest;
    // Each phase counts to its own end: the start of the season, the second of today at which
    // sign-up stops, midnight after the draw, or the end of the whole melee. If the clock is
    // already past that moment, 0 keeps negative numbers out of the text.
    const int64_t rest = std::max<int64_t>(phase == BeforeMelee ? start - now()
                                           : phase == SignUp    ? restBegins - secondOfDay()
                                           : phase == Draw      ? melee::day - secondOfDay()
                                                                : start + length - now(),
                                           0);
    // Holds only what is left beyond whole days, so a text for a longer wait has to name the days
    // as well: 90000 seconds make 01:00:00 here and 1 in the line below.
    const std::string clock = format("%02d:%02d:%02d", rest / 3600 % 24, rest / 60 % 60, rest % 60);
    const std::string days = format("%d%s", rest / melee::day, textOf("FAMILY_TIAN"));
    if (phase == BeforeMelee) return textOf("CROSS_MELEE_TIME_BEFORE") + "\n" + (rest > melee::day ? days : clock);
    if (phase == SignUp) return textOf("CROSS_MELEE_TIME_JOIN") + "\n" + clock;
    if (phase == Draw) return textOf("CROSS_MELEE_TIME_READY") + "\n" + clock;
    // Through all phases from Fights to LastRest the time told is that until the melee ends, not
    // until the next round.
    if (fights) return textOf("CROSS_MELEE_TIME_ALL_END") + "\n" + (rest >= melee::day ? days + " " + clock : clock);
    return "";
}

// Until the melee begins it is closed for everyone, and soon marks the phase just before. From
// sign-up on the level alone decides; whoever reaches it reads the phase, and the others read the
// level they need.
static EntryState ofMelee(const Condition& row) {
    const int phase = melee::ExchangeTimeToState();
    if (phase <= melee::NoMelee) return {.text = textOf("NOT_OPEN_ZHENG_NA")};
    if (phase == melee::BeforeMelee) return andByLevel({.text = meleeText(phase), .soon = true}, row);
    EntryState state = byLevel(row);
    if (state.open) state.text = meleeText(phase);
    return state;
}

// ---- Where the buttons lead

static void enterContest() {
    if (buildingOpen(Building::Contest)) mainScene().enterPvpContest(1);
}

static void enterHeroStory() {
    if (!functionOpen(Building::DivineWeapons)) return;
    // Noted after the gate, so a tap that is turned away does not count as a visit.
    userDefaults().setInt(Role::getHeroStoryKey(), int(now()));
    mainScene().enterHeroStory();
}

static void enterTreasureRaid() {
    if (functionOpen(Building::TreasureRaid)) mainScene().enterPvpCityChooseLayer();
}

static void enterChampionship() {
    if (functionOpen(Building::Championship)) mainScene().enterPvpTopBattleLayerReq();
}

// On the eve and after the end everybody gets the last champion. During the fights and the worship
// only qualified players go in, and the others get a toast. In any other phase the tap does
// nothing.
static void enterPeak() {
    if (!functionOpen(Building::Peak)) return;
    const int phase = finalLadder::CheckTopPeakState();
    if (phase == finalLadder::Eve || phase == finalLadder::Over) return mainScene().GetPeakLastChampoin();
    if (phase != finalLadder::Fights && phase != finalLadder::Worship) return;
    if (role<RoleLadders>().qualified) mainScene().GetPvpPeakInfo(0);
    else toast("PVP_TOP_CANOT_FIGHT");
}

static void enterWorldBoss() {
    if (functionOpen(Building::WorldBoss)) mainScene().requestBossLayerInfo();
}

static void enterMelee() {
    // Cleared with the tap, before the server has answered, so a refused entry also uses up the
    // first visit.
    role<RoleScreens>().firstVisit.melee = false;
    mainScene().request(STRUCT_NCS_ROLE_CROSS_MELEE_ENTER{}, {.wait = true, .log = "SendData NCS_ROLE_CROSS_MELEE_ENTER Error!"});
}

static void enterGodKing() { mainScene().enterCrossMonsterLayer(); }

// The rows must stand in the order of EntryIndex in entries.h. The array is sized by entryCount,
// so a forgotten row would still compile and leave null function pointers at the end. The extern
// declaration in that header is what makes this constexpr table visible to other files.
constexpr Entry entries[entryCount] = {
    {Building::Contest, "contestPvp", "ContestPvpBtn", byLevel, contestWaits, enterContest},
    {Building::DivineWeapons, "story", "StoryBtn", sinceOpening, heroStoryWaits, enterHeroStory},
    {Building::TreasureRaid, "bao", "BaoBtn", sinceOpening, raidWaits, enterTreasureRaid},
    {Building::Championship, "TB", "TBBtn", ofChampionship, championshipWaits, enterChampionship},
    {Building::Peak, "Peak", "PeakBtn", ofPeak, peakWaits, enterPeak},
    {Building::WorldBoss, "BOSS", "BOSSBtn", byLevel, worldBossWaits, enterWorldBoss},
    {Building::Melee, "Random", "RandomFightBtn", ofMelee, meleeWaits, enterMelee},
    {Building::GodKing, "monstercross", "MonsterCrossBtn", ofGodKing, godKingWaits, enterGodKing},
};

}    // namespace challenges

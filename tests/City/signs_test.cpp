// Every sign that tells the player where something waits: red dots, bubbles, rings of light, and buttons that come and go. One
// table says what must be in the model for each of them, and what puts it out again.
#include "tests/Signs.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/bag.h"
#include "protocol/campaign.h"

using namespace signs;

namespace {

// ================================================================ What a case changes

void fightsFirst(ROLE_ITEM_INFO hero) {
    // The hero comes in by value, so a case names only what matters to it, such as itemId, level
    // or heroStar, and this line overwrites the rest. The uuid 1 is a fixed address: holds() looks
    // the hero up by it, and it differs from the 3 that another() gives by default.
    hero.uuid = 1, hero.count = 1, hero.fightPos = 1, hero.jueXingLevel = 2;    // the next awakening takes other heroes
    player().addItem(hero);
    // Comes after addItem, when the hero with his fightPos is in the bag. fullLineup keeps the
    // same order.
    player().resetClosedHeroList();
}
void holds(ROLE_ITEM_INFO weapon) {
    // The uuid 2 is free beside the hero's 1 and the spare item's 3. The link between hero and
    // weapon has two ends: ownerUuid = 1 here, and shenBing = 2 on the hero below.
    weapon.uuid = 2, weapon.count = 1, weapon.ownerUuid = 1;
    player().addItem(weapon);
    // Dereferences the hero with uuid 1, so fightsFirst must have run before. The cases write
    // fightsFirst(...), holds(...) in that order, and the comma operator keeps it.
    player().getHeroByUUID(1)->shenBing = 2;
}
// Adds a spare item at level 1. The default uuid 3 is the one that theOtherGrows and the cases'
// deleteItem(3, 0) reach for. A case that needs more than one spare passes its own uuid, such as 4
// and 5, or 9 beside a full lineup.
void another(int itemId, int64_t uuid = 3) { player().addItem({.uuid = uuid, .itemId = itemId, .level = 1, .count = 1}); }

// Puts a bubble out without taking the spare item away: it is still in the bag, but its exp and
// level are now both 9. Needs another() with the default uuid first, since the lookup of uuid 3 is
// dereferenced.
void theOtherGrows() {
    player().bag.getByUUID(3)->info.exp = player().bag.getByUUID(3)->info.level = 9;
}    // no page uses it up by itself

void fourSwords() {    // make a better one
    // Four copies of item 10001 with the uuids 1 to 4. The cases put the sign out by deleting uuid
    // 4, so three copies must be too few. The uuids overlap those of fightsFirst and holds, so
    // don't combine the three in one case.
    for (int i = 1; i <= 4; ++i) another(10001, i);
}
// Of divine weapons: ten make one.
constexpr int weaponPiece = 900032;
// Writes the two table rows as well as the bag, so that the limit of 10 is set right here beside
// the count. The case lights the bubble with piecesAre(10) and puts it out with piecesAre(9). That
// works because own sets the amount held and doesn't add to it: 10 and 9 more would still be
// enough.
void piecesAre(int count) {
    row<ItemTableData>(weaponPiece).type = 32;
    row<PieceTableData>(weaponPiece).needed = 10;
    own(weaponPiece, count);
}

// ---- Tasks: all of them wait until the server counts 1.
constexpr int login = 1000;
// Writes both halves of a task, the table row with type and target and the player's record with
// progress and taken. With target 1, taskIs(1) is done and waits to be collected, taskIs(0) isn't
// done yet, and taskIs(1, true) is done and collected. The last two are what cases use to put a
// sign out.
void taskIs(int progress, bool taken = false, uint16_t id = login, int type = 1) {
    AchievementTableData& task = row<AchievementTableData>(id);
    task.type = type, task.target = 1;
    // Replaces the whole record, so a second call for the same id starts afresh and keeps nothing
    // of the first. A case can therefore light a sign with one call and put it out with the next.
    role<RoleTasks>().achievements[id] = {.id = id, .progress = progress, .taken = taken};
}
// The task id is derived from the type: 21 gives 60021, 22 gives 60022 and 48 gives 60048. These
// fit into uint16_t, which ends at 65535. Progress 1 with taken set means today's gift is
// collected while the card itself still runs.
void cardGiftTaken(int type) { taskIs(1, true, uint16_t(60000 + type), type); }    // what a card of the mall gives each day
// Unlike taskIs, this leaves the table row of task 201 alone and states no progress. Whether the
// task is there and not yet taken is enough for the bubble, and mainTask(true) puts it out.
void mainTask(bool taken = false) { role<RoleTasks>().achievements[201] = {.id = 201, .taken = taken}; }    // to win a gate

// The kind is a template argument so that pack<0> to pack<3> are plain functions without
// parameters, which fit into the table of cases and into the loop of CloseUpInTheirOrder. Row and
// gift share the id eventOf(kind), and the offer ends an hour from now.
template<int kind> void pack() {
    row<LimitTimeGiftTableData>(eventOf(kind)).kind = kind;
    role<RoleShops>().limitTimeGifts[eventOf(kind)] = {.id = eventOf(kind), .endTime = now() + hour};
}
// Marks the first gift in the container, so there must be one, and it is the right one when the
// case has started a single pack. Where several run together, as in CloseUpInTheirOrder, the gift
// is named by its id.
void packBought() { role<RoleShops>().limitTimeGifts.begin()->second.bought = true; }

// ---- Parts of the model
auto& boxes() { return role<RoleTasks>().boxAchievements; }
// The type is spelled out because a case assigns {1, 1} through it, which fills the EventPack. The
// same case then sets activity to the running event, and puts the dot out by changing kind to 2.
EventPack& carnivalPack() { return row<ActivityKuangHuanTableData>(1); }
// Like the accessors after it, this hands out a reference into the player's live model, so a case
// writes through it as if it were a variable: levy().storedSilver = 5.
auto& levy() { return role<RoleLevy>().levy; }
auto& guild() { return role<RoleGuild>(); }
// Any guild will do for these signs: the id 7 merely differs from the 0 that stands for no guild.
void joinsGuild() { guild().guild.common.guildId = 7; }
// Clears nothing but the id. News, donations and applicants stay in the model, so the sign must go
// out because of the membership alone.
void leavesGuild() { guild().guild.common.guildId = 0; }
auto& dungeons() { return role<RoleDailyDungeon>(); }
// The flags in here run in opposite directions. A sign tied to firstVisit is lit while its flag is
// true, and one tied to seen is lit while its flag is false. So firstVisit.arena = false puts a
// sign out, and seen.tribute = false lights one.
auto& visits() { return role<RoleScreens>(); }
// Shared by many groups of cases: recharges, purchases, cards, dungeon counts, the mission and the
// carnival all live in this one block. The helpers for offers below therefore touch just their own
// fields.
auto& account() { return role<RoleEvents>().activityBlock; }
auto& arena() { return role<RoleArena>().arenaBoxes; }
auto& demonGod() { return role<RoleBosses>().demonGodStatus; }
auto& holder() { return role<RoleBosses>().demonGodBossName; }
// Sets everything that the portrait asks for. The cases take one thing away at a time: roleId 0,
// an empty name or headId -1 each hides the head. The name must also differ from the player's own,
// since nobody is invited to fight himself.
void demonGodIsHeld() { demonGod().state = 3, holder() = {.name = "Lu Bu", .roleId = 9, .headId = 1}; }
auto& heroStory() { return role<RoleBosses>().heroStory; }
auto& worldBoss() { return role<RoleBosses>().worldBoss; }
auto& draw() { return role<RoleHeroEvents>(); }
// The key is the id of the event of type 70, so the record belongs to what runs<70> starts.
// Assigning {} to it gives a record with nothing unlocked, bought or taken.
auto& heroesRise() { return draw().heroRushes[eventOf(70)]; }
auto& bladesRise() { return draw().weaponRushes[eventOf(71)]; }
auto& ladder() { return role<RoleLadders>(); }
// The key item is part of the model and not fixed. A case writes own(wheel().keyItemId = 133, 1),
// which names the item and puts one of it into the bag in a single step.
auto& wheel() { return role<RoleDrawEvents>().luckyRollData; }
auto& wanted() { return role<RoleGameEvents>().tribute; }
// The cases test both sides of two limits: the button comes between status 1 and 2, and its ring
// between 18 and 19.
int& championship() { return role<RoleChampionship>().status; }
auto& shops() { return role<RoleShops>(); }
// A time in seconds and not a flag. The cases write now() for a server that opened just now, which
// keeps several signs dark, 1 for one that opened long ago, and 0 for no opening time.
int& serverOpened() { return role<RoleEvents>().openServerTime; }
// Also a time in seconds. Offers for new players count from it: foreverCard is shown at now() and
// gone 30 days later, while clubVip goes out when the role is 29 days old.
int& roleMade() { return role<RoleEvents>().roleStartTime; }
// Can only switch a notice on. Cases put the sign out in another way, by stopping the event or by
// marking the entry as visited with markEntry.
void notice(int entry) { player().setActivityNotification(ActivityChooseCCB_Type{entry}, true); }

// The player recharged a day ago and took the first gift. The assignment replaces the whole
// record, so hundred and hundredTaken go back to their defaults. TheColumnFillsFromBelow relies on
// that when it calls this after vipOffer.
void firstGift() { account().firstRecharge = {.firstTime = now() - day, .firstTaken = {1}}; }
// firstGift must run first, because it replaces the record and would wipe out hundred and
// hundredTaken. With hundred at 1 and all of 1, 2 and 3 taken, sumRecharge has nothing left to
// offer and disappears.
void allGifts() { firstGift(), account().firstRecharge.hundred = 1, account().firstRecharge.hundredTaken = {1, 2, 3}; }
// Sets the time alone, to a moment long past. No gift is marked as taken, so firstRecharge keeps
// its place and the offer of the month card is added.
void recharged() { account().firstRecharge.firstTime = 1; }
// Clears the gifts together with the time, so it undoes recharged, firstGift and allGifts alike.
// Purchases and the VIP level stay as they are.
void neverRecharged() { account().firstRecharge = {}; }
// Purchase 1 is the month card. The recharge is set too, because the offers that follow the card
// also ask for one: neverRecharged puts foreverCard and clubVip out while the purchase stays.
void monthCard() { recharged(), account().purchases[1] = 1; }
// Erases the entry and leaves the recharge in place, so a sign that goes out now does so for want
// of the card alone.
void noMonthCard() { account().purchases.erase(1); }
// Each of the VIP offers is shown at one level: 7 shows VipA, 8 shows VipB, and so on up to 14 for
// VipH. The gifts must all be taken first, and level 15 lies beyond the last offer.
void vipOffer(int is) { allGifts(), vip(is); }

void celebrates() { serverOpened() = now() - 2 * day; }    // its third day
// The index 3 is the third day, which celebrates() sets by moving the opening two days back.
// Change one and the other must follow. With the free gift of that day taken, a dot that still
// shines can come from a task.
void celebratesQuietly() { celebrates(), role<RoleEvents>().openCelebration[3].freeTaken = true; }
// Makes login the one task of row 1. taskIs writes the same id by default, so progress 1 lights
// the sign and 0 leaves it dark.
void artifactTask(int progress) { row<ShenQiTableData>(1).tasks = {login}, taskIs(progress); }
using Celebration = ActivityKaiFuQingDianTableData;
// The template argument is a pointer to one of the three task lists of a day, so one helper serves
// tasks, newcomerTasks and advancedTasks. The task waits on the day given. As the server is on its
// third day, a task on day 1 lights the dot and the same task on day 4 doesn't yet.
template<auto track> void celebrationTask(int onDay) {
    // The free gift must be out of the way, or the dot would shine without any task.
    celebratesQuietly(), taskIs(1);
    // Empties the lists of all seven days first. When a case calls this again with day 4 to put
    // the dot out, the task that the first call left on day 1 would otherwise keep it lit.
    for (int each = 1; each <= 7; ++each) {
        // The qualified name is needed, because the variable row hides the function row from its
        // own initializer onwards. After the loop the short name means the function again.
        auto& row = signs::row<Celebration>(each);
        row.tasks = row.newcomerTasks = row.advancedTasks = {};
    }
    // After the loop, which would have emptied this list again. The member pointer picks the list,
    // so exactly one list of one day holds the task.
    row<Celebration>(onDay).*track = {login};
}
// Takes the id of the event itself, where runs takes a type: 370 with task 45700 for heroes, 371
// with task 45743 for weapons. The event is switched on and its task is done but not taken. The
// cases put the dot out through the task while the event keeps running.
void growthTask(int event, int task) {    // of the gifts for heroes and weapons that grow
    player().activities.refreshActivityCommonInfo(event, true, eventBegin, 1 << 30), taskIs(1, false, uint16_t(task));
}
// A task of an event waits, which belongs to this group and tab there.
template<int type> void eventTask(int group, int tab = 0) {
    // One task id serves all types of event. A second call therefore moves the task instead of
    // adding another: eventTask<45>(16) after eventTask<45>(15) leaves nothing in group 15.
    constexpr uint16_t id = 2900;
    runs<type>(), taskIs(1, false, id);
    // Replaces the list of the event, so this task is the only one that can light the sign.
    row<ActivityTableData>(eventOf(type)).tasks = {id};
    // taskIs writes just type and target of this row, so group and tab have to be set here. For
    // the mission, group 8 lights the ring with the tabs 1, 2 and 3, and tab 4 leaves it dark.
    row<AchievementTableData>(id).group = group, row<AchievementTableData>(id).tab = tab;
}
void passReward() {
    // Qualified for the same reason as in celebrationTask: the variable bears the function's name.
    auto& row = signs::row<ActivityMissionTableData>(1);
    // Ties the reward of level 1 to the running event and gives experience in plenty for it. The
    // cases then remove one condition at a time: exp = 0 leaves the level unreached, and freeTaken
    // = {1} marks its reward as collected.
    runs<64>(), row.activity = eventOf(64), row.level = 1, account().mission.exp = 100000;
}
// Noon is the first hour that counts, since the case puts the button out with Friday at 11.
// Qualification and fights aren't touched, so after ladderFight this changes the day alone, and
// the dot must go out although a fight is left.
void ladderEve() { weekIs(friday, 12); }
// All three conditions of a fight that can be fought: the day, the qualification and one fight
// left. Without the qualification the button itself goes, while without fights only its ring and
// dot do.
void ladderFight() { weekIs(saturday, 9), ladder().qualified = true, ladder().finalFightsLeft = 1; }
// Acts on the table and not on the player: the level that row 91 asks for is raised to 200. The
// news that lit MixTip is still in the model, so the sign goes out because its place is closed.
void hubCloses() { row<BuildingOpenTableData>(91).level = 200; }

// Fills the places 1 to 8 with eight different heroes, 25001 to 25008. Cases use it in both
// directions: it puts NodeNew_hero out, since no place is free, and it is the ground on which
// NodeUPTip_hero can show.
void fullLineup() {
    // Uuid and place are the same number, so 1 to 8 are in use afterwards. That is why cases with
    // a full lineup add their spare items as 9 and 10.
    for (int i = 1; i <= 8; ++i)
        player().addItem({.uuid = i, .itemId = 25000 + i, .level = 1, .count = 1, .fightPos = uint8_t(i)});
    // Once, after all eight are in the bag.
    player().resetClosedHeroList();
}

// ================================================================ The cases

// clang-format off
const Case cases[] = {
    // ---- Behind the buildings
    {"Tip_collect", 8, [] { levy().storedSilver = 5; }},
    {"Tip_collect", 8, [] { levy().workGiftReady = true; }},
    {"Tip_collect", 8, [] { levy().idleWorkers = 1, levy().workUsesToday = 9; }, {[] { levy().workUsesToday = 10; }}},
    {"Tip_collect", 8, [] { role<RoleLevy>().visitRewards.resize(1); }},
    {"Tip_Bang", 11, [] { joinsGuild(), guild().news[GuildNews::Worship] = 1; }, {leavesGuild}},
    {"Tip_Bang", 11, [] { joinsGuild(), guild().news[GuildNews::Stage] = 1; }, {leavesGuild}},
    {"Tip_Bang", 11, [] { joinsGuild(), guild().news[GuildNews::Campaign] = 1; }, {leavesGuild, [] { guild().campaignNewsSeen = true; }}},
    {"Tip_Bang", 11, [] { joinsGuild(), guild().guild.common.applicantCount = 1, guild().guildJob = 1; },
     {[] { guild().guildJob = 2; }}},
    {"Tip_Bang", 11, [] { joinsGuild(), guild().donationToday = -1; }, {leavesGuild}},
    {"Tip_Bang", 11, [] { joinsGuild(), row<FamilyHuoYueRewardTableData>(1).activity = guild().guild.common.activity = 50; },
     {[] { guild().guild.common.activity = 49; }, [] { guild().boxesTaken = {1}; }}},
    {"Tip_door", 63, [] { dungeons().dailyEventInfo.expOpen = true; },
     {[] { account().expDungeonCount = 2; }, [] { dungeons().dailyEventButtons[0] = false; }}},
    {"Tip_door", 63, [] { dungeons().dailyEventInfo.coinOpen = true; },
     {[] { account().coinDungeonCount = 2; }, [] { dungeons().dailyEventButtons[1] = false; }}},
    {"Tip_door", 0, [] { dungeons().dailyEventInfo.diamondOpen = true, row<ActivityTableData>(350).level = 30; },
     {[] { account().diamondDungeonCount = 2; }, [] { dungeons().dailyEventButtons[2] = false; }, [] { level(29); }}},
    {"Tip_trust", 38, [] { visits().seen.tribute = false; }},
    {"Tip_trustWaits", 38, [] { wanted() = {.good1 = 1, .good2 = 1}; }, {[] { wanted().count2 = 1; }}},
    {"Tip_club", 6, [] { own(10, 1); }, {[] { visits().firstVisit.recruitCard = false; }}},
    {"Tip_club", 6, [] { own(133, 1); }, {[] { visits().firstVisit.purpleRecruitCard = false; }}},
    {"ClubBubble", 0, [] { own(10, 10); }, {[] { own(10, 9); }}},
    {"ClubBubble", 0, [] { own(133, 10); }, {[] { own(133, 9); }}},
    {"ClubBubble", 0, [] { own(133, 8), account().superMonthCardTime = now(); },
     {[] { account().superMonthCardTime -= 30 * day; }}},
    {"Tip_smith", 40, [] { notice(33); }},
    {"Tip_smith", 40, fourSwords, {[] { player().deleteItem(4, 0); }}},
    {"IMGSmith_Bubble", 40, fourSwords, {[] { player().deleteItem(4, 0); }}},
    {"IMGSmith_Bubble", 81, [] { piecesAre(10); }, {[] { piecesAre(9); }}},
    {"SWIMGBubble", 81, [] { own(522, 100); }, {[] { own(522, 99); }}},
    {"Tip_JJC", 0, [] { arena().fights = 3; }, {[] { arena().fights = 2; }, [] { arena().boxes = {0}; }}},
    {"Tip_JJC", 23, [] { value(11, 101); }, {[] { value(11, 100); }, [] { visits().firstVisit.arena = false; }}},
    {"Tip_tower", 10, [] { value(10, 1); }, {[] { visits().firstVisit.towerClimb = false; }}},
    {"Tip_tower", 10, [] { vip(10); }, {[] { vip(9); }, [] { value(28, 1); }}},
    {"Tip_garden", 0, [] { role<RoleBrotherhood>().newInvitation = true; }},
    {"IMGCanSupport", 53, [] { demonGod() = {.state = 1, .supportable = 1}, visits().seen.demonGodSupport = false; },
     {[] { demonGod().state = 3; }, [] { visits().seen.demonGodSupport = true; }}},
    {"IMGCanPK", 53, demonGodIsHeld,
     {[] { demonGod().state = 2; }, [] { demonGod().autoFight = true; }, [] { holder().name = player().name; }}},
    {"MonsterPlayer", 53, nullptr},
    {"MainMoveButton.head", 0, demonGodIsHeld,
     {[] { holder().roleId = 0; }, [] { holder().name.clear(); }, [] { holder().headId = -1; }}},

    // ---- Offers, each of which leads on to the next
    {"firstRecharge", 0, nullptr, {firstGift}},
    {"firstRecharge.ring", 0, nullptr},
    {"sumRecharge", 0, firstGift, {neverRecharged, allGifts}},
    {"sumRecharge.ring", 0, [] { firstGift(), visits().seen.totalRecharge = false; }, {[] { visits().seen.totalRecharge = true; }, allGifts}},
    {"sumRecharge.ring", 0, [] { firstGift(), account().firstRecharge.hundred = 1, account().firstRecharge.hundredTaken = {1}; },
     {[] { account().firstRecharge.hundredTaken = {1, 2}; }}},
    {"monthCard", 0, recharged, {neverRecharged, monthCard, [] { vip(7); }}},
    {"foreverCard", 0, [] { monthCard(), roleMade() = now(); },
     {neverRecharged, noMonthCard, [] { vip(7); }, [] { roleMade() -= 30 * day; }, [] { account().purchases[23] = 1; }}},
    {"clubVip", 0, monthCard, {neverRecharged, noMonthCard, [] { vip(7); }, [] { roleMade() = now() - 29 * day; }}},
    {"Vip7", 0, [] { monthCard(), account().purchases[23] = 1, roleMade() = now(); },
     {noMonthCard, [] { vip(7); }, [] { roleMade() = 1; }, [] { account().purchases.erase(23); }}},
    {"VipA", 0, [] { vipOffer(7); }, {neverRecharged, [] { vip(8); }}},
    {"VipB", 0, [] { vipOffer(8); }, {neverRecharged, [] { vip(9); }}},
    {"VipC", 0, [] { vipOffer(9); }, {neverRecharged, [] { vip(10); }}},
    {"VipD", 0, [] { vipOffer(10); }, {neverRecharged, [] { vip(11); }}},
    {"VipE", 0, [] { vipOffer(11); }, {neverRecharged, [] { vip(12); }}},
    {"VipF", 0, [] { vipOffer(12); }, {neverRecharged, [] { vip(13); }}},
    {"VipG", 0, [] { vipOffer(13); }, {neverRecharged, [] { vip(14); }}},
    {"VipH", 0, [] { vipOffer(14); }, {neverRecharged, [] { vip(15); }}},
    {"TipRecharge", 0, [] { account().vipFreeGiftTaken = false; }},
    {"TipRecharge", 0, [] { account().weekCardTime = now(); },
     {[] { account().weekCardTime -= 7 * day; }, [] { cardGiftTaken(21); }}},
    {"TipRecharge", 0, [] { account().monthCardTime = now(); },
     {[] { account().monthCardTime -= 30 * day; }, [] { cardGiftTaken(22); }}},
    {"TipRecharge", 0, [] { account().foreverCard = 1; }, {[] { cardGiftTaken(48); }}},
    {"SalePack", 82, nullptr},
    {"SalePack.ring", 0, [] { shops().salePackLists[0] = {1}; }, {[] { level(4); }}},
    {"SalePack.ring", 0, [] { shops().salePackLists[1] = {1}; }, {[] { level(4); }}},
    {"SalePack.ring", 0, [] { shops().salePackLists[2] = {1}; }, {[] { level(4); }}},
    {"SalePack.ring", 0, [] { shops().salePacks.state = {.weekEnd = now()}; },
     {[] { shops().salePacks.state.boxTaken = true; }}},
    {"TipSalePack", 82, [] { shops().salePackLists[0] = {1}, unseen<Role::getSalePackPlayerLevel>(); },
     {seen<Role::getSalePackPlayerLevel>}},
    {"TipSalePack", 0, [] { shops().salePackLists[1] = {2}, vip(3), unseen<Role::getSalePackVipLevel>(); },
     {seen<Role::getSalePackVipLevel>, [] { vip(2); }, [] { level(19); }}},

    // ---- Events
    {"ActOpenBtn", 68, celebrates, {[] { serverOpened() = 0; }, [] { serverOpened() = 1; }}},
    {"ActOpenBtn.ring", 68, celebrates, {celebratesQuietly, [] { serverOpened() = 0; }}},
    {"ActOpenBtn.dot", 68, celebrates, {celebratesQuietly}},
    {"ActOpenBtn.dot", 68, [] { celebrationTask<&Celebration::tasks>(1); }, {[] { celebrationTask<&Celebration::tasks>(4); }}},
    {"ActOpenBtn.dot", 68, [] { celebrationTask<&Celebration::newcomerTasks>(2); }, {[] { taskIs(0); }}},
    {"ActOpenBtn.dot", 68, [] { celebrationTask<&Celebration::advancedTasks>(3); }, {[] { taskIs(1, true); }}},
    {"ForceUpBtn", 0, [] { runs<70>(), heroesRise() = {}; }, {stops<70>, [] { heroesRise().taken = {1, 2, 3}; }}},
    {"ForceUpBtn.dot", 0, [] { runs<70>(), heroesRise() = {}, unseen<heroesRiseKey>(); }, {seen<heroesRiseKey>}},
    {"ForceUpBtn.dot", 0, [] { runs<70>(), heroesRise() = {.unlocked = 3, .bought = true, .taken = {1, 2}}; },
     {stops<70>, [] { heroesRise().bought = false; }, [] { heroesRise().unlocked = 2; }}},
    {"ForceUpWeaponBtn", 0, [] { runs<71>(), bladesRise() = {}; }, {stops<71>}},
    {"ForceUpWeaponBtn.dot", 0, [] { runs<71>(), bladesRise() = {}, unseen<bladesRiseKey>(); }, {seen<bladesRiseKey>}},
    {"LuckyRunBtn", 0, runs<45>},
    {"LuckyRunBtn.dot", 0, [] { own(756001, 1); }, {[] { own(756001, 0); }}},
    {"LuckyRunBtn.dot", 0, [] { eventTask<45>(15); }, {stops<45>, [] { eventTask<45>(16); }}},
    {"CaochuanBtn", 0, runs<22>},
    {"CaochuanBtn.dot", 0, [] { runs<22>(), own(7304, 1); }, {stops<22>}},
    {"HolidayRollBtn", 0, runs<85>},
    {"LuckyRollBtn", 0, runs<83>},
    {"LuckyRollBtn.dot", 0, [] { runs<83>(), unseen<Role::getActLuckyRollStr>(); }, {seen<Role::getActLuckyRollStr>}},
    {"LuckyRollBtn.waits", 0, [] { runs<83>(), own(wheel().keyItemId = 133, 1); }, {unseen<Role::getActLuckyRollStr>, [] { own(133, 0); }}},
    {"BirthdayBtn", 0, runs<27>},
    {"LoveGodBtn", 0, runs<84>},
    {"LoveGodBtn.dot", 0, [] { runs<84>(), unseen<Role::getActLoveGodStr>(); }, {seen<Role::getActLoveGodStr>}},
    {"SuperMonthBtn", 0, [] { shops().monthCard.offerTime = now() - 47 * hour; },
     {[] { shops().monthCard.offerTime -= hour; }, [] { shops().monthCard.bought = true; }}},
    {"SuperKindBtn", 0, [] { shops().lifeCard.offerTime = now() - 71 * hour; },
     {[] { shops().lifeCard.offerTime -= hour; }, [] { shops().lifeCard.bought = true; }}},
    {"7days", 65, [] { taskIs(0); }, {[] { taskIs(0, true); }}},
    {"7days.ring", 0, [] { taskIs(1); }, {[] { taskIs(0); }, [] { taskIs(1, true); }}},
    {"TipSevenDays", 0, [] { taskIs(1); }, {[] { taskIs(1, true); }}},
    {"StepHeroBtn", 67, [] { serverOpened() = now(); },
     {[] { account().stepGift = 2; }, [] { serverOpened() -= 2 * day; }}},
    {"StepHeroBtn.ring", 0, [] { visits().seen.stepHero = false; }},
    {"StepHeroBtn.dot", 0, [] { taskIs(1, false, 6200); }, {[] { taskIs(1, true, 6200); }}},
    {"StepHeroBtn.ring", 0, monthCard, {noMonthCard, [] { vip(7); }}},
    {"StepHeroBtn.ring", 0, [] { vip(7), firstGift(); }, {neverRecharged, [] { vip(6); }}},
    {"StepHeroBtn.ring", 0, [] { account().stepGift = 1; }, {[] { account().stepGift = 2; }}},
    {"StepHeroBtn.ring", 0, [] { taskIs(1, false, 6200); }, {[] { taskIs(1, true, 6200); }}},
    {"StepHeroBtn.ring", 0, [] { taskIs(1, false, 6201); }},
    {"StepHeroBtn.ring", 0, [] { taskIs(1, false, 6202); }},
    {"ClubSSR", 0, runs<3>},
    {"ClubSSR.ring", 0, [] { draw().timeHeroPoints.clear(); }},
    {"ClubSSR.ring", 0, [] { draw().timeHeroScore = 10; }, {[] { draw().timeHeroPoints[1].claimed = true; }}},
    {"ClubSSR.ring", 0, [] { own(133, 10); }, {[] { own(133, 9); }}},
    {"ClubSSR.ring", 0, [] { visits().clubFlag = false; }},
    {"ClubSSR.ring", 0, [] { runs<3>(), unseen<Role::getStandardLayerStr>(); }, {stops<3>, seen<Role::getStandardLayerStr>}},
    {"TipClubSSR", 0, [] { runs<3>(), unseen<Role::getStandardLayerStr>(); }, {stops<3>, seen<Role::getStandardLayerStr>}},
    {"Mission", 0, runs<64>},
    {"Mission.ring", 0, [] { eventTask<64>(8, 1); }, {stops<64>, [] { eventTask<64>(8, 4); }}},
    {"Mission.ring", 0, [] { eventTask<64>(8, 2); }},
    {"Mission.ring", 0, [] { eventTask<64>(8, 3); }},
    {"Mission.ring", 0, passReward, {[] { account().mission.freeTaken = {1}; }, [] { account().mission.exp = 0; }}},
    {"AmassRechargeBtn", 0, [] { runs<79>(), row<ActivityTableData>(eventOf(79)).level = 30; }, {stops<79>, [] { level(29); }}},
    {"AmassRechargeBtn.dot", 0, [] { notice(24); }},
    {"HolidayBtn", 0, runs<65>},
    {"HolidayBtn.dot", 0, [] { runs<65>(), carnivalPack() = {1, 1}, carnivalPack().activity = eventOf(65); },
     {stops<65>, [] { account().carnival.onceTaken = {1}; }, [] { carnivalPack().kind = 2; }}},
    {"zhenjiBtn.ring", 0, [] { visits().seen.heroines = false; }, {[] { value(49, -1); }}},
    {"herotrial_btn1", 103, runs<72>},
    {"herotrial_btn2", 103, runs<73>},
    {"herotrial_btn3", 103, runs<74>},
    {"herotrial_btn4", 103, runs<75>},
    {"herodevelop_btn", 0, runs<70>},
    {"weapondevelop_btn", 0, runs<71>},
    {"TipGreatHero", 0, [] { growthTask(370, 45700); }, {[] { taskIs(0, false, 45700); }, [] { taskIs(1, true, 45700); }}},
    {"TipGreatWeapon", 0, [] { growthTask(371, 45743); }, {[] { taskIs(0, false, 45743); }, [] { taskIs(1, true, 45743); }}},
    {"PvpTBBtn", 88, [] { championship() = 2; }, {[] { championship() = 1; }}},
    {"PvpTBBtn.ring",
     0,
     [] { championship() = 19, unseen<Role::getPvpTopBattleClickKey>(); },
     {[] { championship() = 18; }, [] { userDefaults().setInt(Role::getPvpTopBattleClickKey(), now() / 86400); }}},
    {"PeakBtn", 0, ladderEve, {[] { weekIs(friday, 11); }}},
    {"PeakBtn", 0, ladderFight, {[] { ladder().qualified = false; }, [] { weekIs(sunday, 22); }}},
    {"PeakBtn.ring", 0, [] { ladderEve(), visits().firstVisit.peak = true; }, {[] { visits().firstVisit.peak = false; }}},
    {"PeakBtn.ring", 0, ladderFight, {[] { ladder().finalFightsLeft = 0; }}},
    {"PeakBtn.dot", 0, ladderFight, {[] { ladder().finalFightsLeft = 0; }, ladderEve}},
    {"LevelPackBtn", 0, pack<0>, {packBought}},
    {"LimitPackBtn", 0, pack<1>, {packBought}},
    {"HeroPackBtn", 0, pack<2>, {packBought}},
    {"GrowthPackBtn", 0, pack<3>, {packBought}},

    // ---- Welfare, and the panel at the side
    {"GameMainLayer.Tip", 33, [] { boxes().liveness = 30; },
     {[] { boxes().taken = {true}; }, [] { boxes().liveness = 29; }}},
    {"TipHD", 32, [] { notice(1); }},
    {"TipHD", 32, [] { runs<44>(), unseen<oldMerchantSeenKey>(), role<RoleDrawEvents>().oldMerchantFlag = true; }, {stops<44>, seen<oldMerchantSeenKey>}},
    {"HDWaits", 32, [] { notice(1); }, {[] { markEntry(HubEntry::MonthSignIn, true); }}},
    {"TipLimitAct", 32, [] { runs<62>(), notice(26); }, {stops<62>}},
    {"LimitActWaits", 32, [] { runs<62>(), notice(26); }, {[] { markEntry(HubEntry::LimitedDrop, true); }}},
    {"Tip_friend", 43, [] { role<RoleFriends>().friendRedSign.flowerLogSign = true; }},
    {"Tip_friend", 43, [] { role<RoleFriends>().friendRedSign.visitLogSign = true; }},

    // ---- The menu at the bottom. What leads to a page doesn't show on it.
    {"MenuButtonLayer.Tip", 0, [] { another(25003); },
     {[] { page(Page::HeroInfo); }, [] { player().campaigns.clear(); }, [] { fightsFirst({.itemId = 25003}); }}},
    {"IMGHero_Bubble", 83,
     [] { fightsFirst({.itemId = 25001, .level = 60, .heroStar = 4}), another(25001), another(25004, 4), another(25004, 5); },
     {[] { page(Page::HeroInfo); }, [] { page(Page::HeroUpAll); }, [] { player().deleteItem(3, 0); }, theOtherGrows}},
    {"IMGHero_Bubble_fly", 0, [] { fightsFirst({.itemId = 25017, .level = 40, .flyUp = {.star = 5}}), another(25011), own(731002, 5); },
     {[] { own(731002, 4); }, theOtherGrows}},
    {"IMGHero_Bubble_SWstep", 0,
     [] { fightsFirst({.itemId = 25001}), holds({.itemId = 170001, .jueXingLevel = 1}), another(170002); },
     {[] { player().deleteItem(3, 0); }, theOtherGrows}},
    {"IMGHero_Bubble_SWstar", 0,
     [] { fightsFirst({.itemId = 25001}), holds({.itemId = 170001, .level = 1, .starExp = 7, .jueXingLevel = 20}), another(170002), own(736001, 10); },
     {[] { own(736001, 9); }, theOtherGrows}},
    {"IMGHero_Bubble_break", 0, [] { fightsFirst({.itemId = 25017}), own(731004, 5); }, {[] { own(731004, 4); }}},
    {"NodeNew_hero", 0, [] { page(Page::City), level(5), another(25020, 9); },
     {[] { page(Page::Bag); }, [] { level(4); }, [] { value(25, 1); }, fullLineup, [] { player().deleteItem(9, 0); }}},
    {"NodeNewTip_hero", 0, [] { page(Page::Campaign), own(10, 1); }, {fullLineup, [] { player().deleteItem(100010, 0); }}},
    {"NodeNewTip_hero", 0, [] { page(Page::Campaign), own(11, 50); }, {[] { own(11, 49); }}},
    {"NodeUPTip_hero", 0, [] { page(Page::City), fullLineup(), another(25020, 9), role<RoleHeroes>().newHeroMarks = {{9, true}}; },
     {[] { player().lineup.pop_back(); }, [] { role<RoleHeroes>().newHeroMarks.clear(); }}},
    {"NodeNew_equip", 0, [] { page(Page::City), fullLineup(), another(10001, 9); },
     {[] { player().deleteItem(9, 0); }, [] { another(25020, 10), role<RoleHeroes>().newHeroMarks = {{10, true}}; }}},
    {"IMGMainTask_Bubble", 0, [] { mainTask(); },
     {[] { page(Page::City); }, [] { player().campaigns.clear(); }, [] { value(25, 3); },
      [] { mainTask(true); }}},
    {"BagTip", 0, [] { own(5001, 1); }, {[] { page(Page::Bag); }}},
    {"BagTip", 0, [] { own(50010, 40); }, {[] { own(50010, 39); }, [] { page(Page::Bag); }}},
    {"IMGBag_Bubble", 0, [] { own(50010, 40); }, {[] { own(50010, 39); }, [] { page(Page::Bag); }}},
    {"MixTip", 4, [] { value(20, 4); },
     {[] { value(20, 3); }, [] { page(Page::Hub); }, hubCloses}},
    {"MixTip", 4, [] { role<RoleContest>().revengeList.news = true; }},
    {"MixTip", 4, [] { value(18, 99); }, {[] { role<RoleContest>().contestList = {0, 1, 2, 3}; }}},
    {"MixTip", 81, [] { heroStory().bosses[1].fights = 2; }},
    {"MixTip", 81, [] { heroStory().fightsBought = 1; }},
    {"MixTip", 79, [] { own(93, 1); }},
    {"MixTip", 0, [] { joinsGuild(), role<RoleCityWar>().cityFightTitleAwardTip = true; }, {leavesGuild}},
    {"MixTip", 0, [] { joinsGuild(), role<RoleCityWar>().cityFightTaskTip = true; }},
    {"MixTip", 88, [] { visits().firstVisit.championship = true; }, {[] { serverOpened() = now(); }}},
    {"MixTip", 85, [] { visits().firstVisit.peak = true, ladderFight(); },
     {[] { serverOpened() = now(); }, [] { ladder().finalFightsLeft = 0; }, [] { visits().firstVisit.peak = false; }}},
    {"MixTip", 98, [] { worldBoss().bossPresent = true, worldBoss().challengeCount = 1; },
     {[] { worldBoss().bossPresent = false; }}},
    {"MixTip", 98, [] { row<WorldBossAchievementRewardTableData>(1).need = worldBoss().achievementProgress = 5; },
     {[] { worldBoss().takenAchievementIds = {1}; }, [] { worldBoss().achievementProgress = 4; }}},
    {"duizhanTip", 0, [] { level(20), value(5, 6); },
     {[] { level(21); }, [] { level(2); }, [] { value(5, 5); }, [] { page(Page::Campaign); }}},
    {"GodEquipBubble", 75, [] { artifactTask(1); }, {[] { artifactTask(0); }, [] { taskIs(1, true); }}},
    {"ArtifactTip", 75, [] { artifactTask(1); }, {[] { taskIs(1, true); }, [] { page(Page::Artifacts); }}},
    {"IMGBubble", 0, [] { own(10, 10); },
     {[] { page(Page::City); }, [] { page(Page::Recruitment); }, [] { own(10, 9); }, [] { mainTask(); }}},
    {"IMGMonster_Bubble", 53, demonGodIsHeld,
     {[] { page(Page::City); }, [] { page(Page::DemonGod); }, [] { demonGod().autoFight = true; }, [] { serverOpened() = now(); },
      [] { own(10, 10); }, [] { mainTask(); }}},
};
// clang-format on

}    // namespace

// Runs the table from top to bottom. A new sign needs just a new row there, with what lights it
// and, one by one, what puts it out.
TEST_F(Signs, FollowTheModel) {
    for (const Case& c : cases) {
        // Many signs have several rows, so the name alone wouldn't tell which one failed. The
        // number counts from 0: the four rows of Tip_collect are the cases 0 to 3. The subtraction
        // works because c is a reference into the array; with a copy it would be meaningless.
        SCOPED_TRACE(format("%s, case %d", c.sign, int(&c - cases)));
        expect(c);
    }
}

TEST_F(Signs, BubblesOverTheMenuComeOneAtATime) {
    // In the order of their rank: while an earlier one has a reason to show, the later ones stay
    // dark.
    constexpr const char* bubbles[] = {"IMGMainTask_Bubble", "IMGBubble", "IMGBag_Bubble"};
    nobody();
    // All three reasons are in the model at once, so what is dark below is dark because of its
    // rank.
    mainTask(), own(10, 10), own(50010, 40);
    // Joins the names of all bubbles that shine. Comparing the result with one name checks two
    // things: that this bubble shines and that the others don't, since a second one would make the
    // string longer.
    const auto shownNow = [&] {
        std::string all;
        for (const char* bubble : bubbles) all += shines(bubble) ? bubble : "";
        return all;
    };
    EXPECT_EQ(shownNow(), bubbles[0]);
    // With the main task collected, its bubble gives way to the next in rank. Ten of item 10 are
    // still in the bag.
    mainTask(true);
    EXPECT_EQ(shownNow(), bubbles[1]);
    // IMGBubble leads to this page and so doesn't show on it. Its reason remains, but the bubble
    // of the bag may come forward.
    page(Page::Recruitment);
    EXPECT_EQ(shownNow(), bubbles[2]);
}

// Returns a copy, so a place noted before a refresh keeps its old value and can be compared with
// the new one.
static stage::Point placeOf(const std::string& sign) { return play::find(sign).getPosition(); }

// When the first button of a row goes, each of the others takes the place before its own.
TEST_F(Signs, CloseUpInTheirOrder) {
    // Each row lists its buttons in the order of their places, and begins with the one that the
    // test will take away: HolidayBtn, herotrial_btn1 and HeroPackBtn. A button in the wrong
    // position here would be compared with the wrong place.
    const std::vector<std::string> rows[] = {
        {"HolidayBtn", "SuperKindBtn", "SuperMonthBtn", "ForceUpBtn", "ForceUpWeaponBtn", "LuckyRunBtn", "LuckyRollBtn"},
        {"herotrial_btn1", "herotrial_btn2", "herotrial_btn3", "herotrial_btn4", "weapondevelop_btn", "herodevelop_btn",
         "ClubSSR", "CaochuanBtn"},
        {"HeroPackBtn", "LevelPackBtn", "LimitPackBtn", "GrowthPackBtn", "HolidayRollBtn"}};
    nobody();
    // Shows SuperKindBtn and SuperMonthBtn, which depend on the time of an offer and not on an
    // event.
    shops().lifeCard.offerTime = shops().monthCard.offerTime = now();
    // Starts what the other buttons need. The types 70 and 71 bring two buttons each, one in the
    // first row and one in the second, so sixteen calls make eighteen buttons. With the two offers
    // above, all twenty of the three rows are there.
    for (const auto begin : {runs<3>, runs<22>, runs<45>, runs<65>, runs<70>, runs<71>, runs<72>, runs<73>, runs<74>, runs<75>,
                             runs<83>, runs<85>, pack<0>, pack<1>, pack<2>, pack<3>})
        begin();
    // ForceUpBtn also wants a record whose gifts aren't all taken, so both records are set afresh.
    heroesRise() = {}, bladesRise() = {};
    refresh();
    std::map<std::string, stage::Point> places;
    // Notes every place while the rows are complete. After the change below these are the places
    // that the remaining buttons must move into.
    for (const auto& row : rows)
        for (const std::string& button : row) places[button] = placeOf(button);
    // The dot is a node of its own, so it could stay behind when its button moves. Its place is
    // noted before the change as well.
    const stage::Point dot = named("TipGreatHero")->getPosition();

    // Takes away the first button of each row, by a stopped event in two of them and by a purchase
    // in the third, where eventOf(2) is the gift behind HeroPackBtn.
    stops<65>(), stops<72>(), shops().limitTimeGifts[eventOf(2)].bought = true;
    refresh();
    // Starts at 1 because the first button is gone. SuperKindBtn must now stand where HolidayBtn
    // was, SuperMonthBtn where SuperKindBtn was, and so on.
    for (const auto& row : rows)
        for (size_t i = 1; i < row.size(); ++i) EXPECT_EQ(placeOf(row[i]), places[row[i - 1]]) << row[i];
    // Compares distances and not places: the button has moved, and the dot must have moved by just
    // as much.
    EXPECT_EQ(named("TipGreatHero")->getPosition() - placeOf("herodevelop_btn"), dot - places["herodevelop_btn"]);
}

TEST_F(Signs, TheColumnFillsFromBelow) {
    nobody();
    // A recharge without a gift taken gives the column three entries that can be told apart:
    // firstRecharge, monthCard and SalePack.
    recharged();
    refresh();
    const stage::Point lowest = placeOf("firstRecharge"), second = placeOf("monthCard"), third = placeOf("SalePack");
    // y grows upwards, so the smallest value is the lowest place.
    EXPECT_TRUE(lowest.y < second.y && second.y < third.y);
    // Takes all gifts, and goes to level 15, past the last VIP offer. Everything below SalePack is
    // gone, and it must sink to the bottom.
    vipOffer(15);
    refresh();
    EXPECT_EQ(placeOf("SalePack"), lowest);
    // Replaces the record of the recharge, so the later gifts are open again and sumRecharge
    // returns. It belongs below SalePack, which has to make room and move up to the second place.
    firstGift();
    refresh();
    EXPECT_EQ(placeOf("sumRecharge"), lowest);
    EXPECT_EQ(placeOf("SalePack"), second);
}

TEST_F(Signs, TellWhoHoldsTheDemonGodsSeat) {
    nobody();
    refresh();
    // Before anyone holds the seat, the label carries a text of its own in place of a name.
    EXPECT_EQ(play::shownText("MonsterName"), textOf("NO_MONSTER_TIP"));
    demonGodIsHeld();
    refresh();
    EXPECT_EQ(play::shownText("MonsterName"), "Lu Bu");
}

TEST_F(Signs, TellTheWeekOfTheGifts) {
    nobody();
    // The ids 1000 to 1006 are the first seven days, all done and collected.
    for (uint16_t day = 0; day < 7; ++day) taskIs(1, true, login + day);
    // Day eight, id 1007, is open and not done. With the first week finished, the button must
    // change to the picture of the second.
    taskIs(0, false, login + 7);
    refresh();
    EXPECT_EQ(play::picture("7days"), "button_14days");
}

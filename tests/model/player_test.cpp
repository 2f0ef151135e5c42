// What screens ask the player.
#include "tests/model/Model.h"

#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CityWar.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "protocol/campaign.h"
#include "protocol/citywar.h"
#include "protocol/login.h"

namespace {

struct Player : Model {
    // Uuids are given by hand so that a test can name a card when several share an itemId. Place 0
    // means that the hero doesn't fight.
    Hero& hero(int64_t uuid, int itemId, int place = 0) {
        return add<Hero>({.uuid = uuid, .itemId = itemId, .fightPos = uint8_t(place)});
    }
};

// Turns a sorted list into uuids, so that an order can be compared in one line. The pointers are
// followed unchecked and must not be null.
template<class T> std::vector<int64_t> uuids(const std::vector<T*>& items) {
    std::vector<int64_t> list;
    for (const T* item : items) list.push_back(item->info.uuid);
    return list;
}

}    // namespace

TEST_F(Player, ANewDayBringsNewFights) {
    // Set once, before the loop: the first round goes from 4 to 14, and the second starts from
    // that 14 and must still end at 0.
    role<RoleLadders>().finalFightsLeft = 4;
    for (const auto& [qualified, left] : {std::pair(true, 14), {false, 0}}) {    // only for who is on the final ladder
        role<RoleLadders>().qualified = qualified;
        role<RoleMelee>().attacksToday = 2;
        arrive(STRUCT_NS_ROLE_SERVER_ZERO{});
        EXPECT_EQ(role<RoleLadders>().finalFightsLeft, left);
        EXPECT_EQ(role<RoleMelee>().attacksToday, 0);
    }
}

TEST_F(Player, TheGuildsCampaignIsMarkedUntilHeLooksAndAgainTheNextDay) {
    role<RoleGuild>().news[GuildNews::Campaign] = true;
    // The news and the mark of having seen it are separate. The new day clears the second and
    // leaves the first, so the same news shows again.
    role<RoleGuild>().campaignNewsSeen = true;
    EXPECT_FALSE(guilds::campaignWaits());
    arrive(STRUCT_NS_ROLE_SERVER_ZERO{});
    EXPECT_TRUE(guilds::campaignWaits());
}

TEST_F(Player, TheCityThatHisGuildAttacksIsForgottenWithItsWar) {
    for (const auto& [phase, city] : {std::pair(citywar::Declare, 5), {citywar::Sieges, 5}, {citywar::Over, 0}}) {
        // Set anew before each notice, so that no phase depends on the one before it.
        role<RoleCityWar>().cityFightDeclaredCityId = 5;
        arrive(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS{.phase = phase});
        EXPECT_EQ(role<RoleCityWar>().cityFightDeclaredCityId, city) << phase;
    }
}

// ================================================================ What is open

TEST_F(Player, AClosedFeatureSaysWhatItWaitsFor) {
    // The limits are set all at once and then met one by one below. The message that comes up
    // shows which check runs first: campaign, then level, then being in a guild, then the guild's
    // level.
    BuildingOpenTableData& feature = row<BuildingOpenTableData>(9);
    feature.campaign = 2;
    feature.gate = 3;
    feature.level = 20;
    feature.openServerDays = 3;
    feature.guildLevel = 2;
    row<PveCampaignTableData>(2).name = "Hulao";
    // A guild's level is found from its exp by these rows: 0 exp is level 1, and 100 is level 2.
    row<FamilyTableData>(1).exp = 0;
    row<FamilyTableData>(2).exp = 100;
    // The text keeps both placeholders behind its key. One value fills %s and leaves %d standing,
    // so the expected strings also show how many values were passed.
    game.text = [](std::string_view key) { return std::string(key) + " %s %d"; };
    role<RoleEvents>().openServerTime = int(device.second) + 3600;

    // The old toasts are cleared first. If a refusal came without a message, at(0) would throw and
    // not pass for an opening.
    const auto refusal = [&](bool guild) {
        toasts.clear();
        return Role::isFunctionOpened(Building::StarTerrace, true, guild) ? std::string() : toasts.at(0);
    };
    device.second += 86400;
    EXPECT_FALSE(FunctionInterface::isFunctionOpened(Building::StarTerrace, true));
    // The row says 3 and the message says 4: the number shown is one higher than openServerDays.
    EXPECT_EQ(toasts.at(0), "MAIN_OPEN_BYDAYS 4 %d");
    // Gates count from 0 in the table and from 1 in the message, so gate 3 is shown as 4.
    EXPECT_EQ(refusal(true), "MAIN_BUILDING_OPEN_BY_LEVEL Hulao 4");    // not the level, though it is too low as well
    player.campaigns[2].stars = {{3, 1}};
    EXPECT_EQ(refusal(true), "PVP_BUTTON_OPEN_BY_LEVEL 20 %d");
    player.SetRoleValue(RV_LEVEL, 20);
    EXPECT_EQ(refusal(true), "CHAT_NO_FAMILY 2 %d");
    // Any guildId but 0 would do to be in a guild. Its exp is still 0, which makes it level 1, and
    // level 2 is asked for.
    role<RoleGuild>().guild.common.guildId = 5;
    EXPECT_EQ(refusal(true), "ASSOCIATION_OPEN_LEVEL_ERR 2 %d");
    // Without the guild check the feature is open here, though the days since the server opened
    // are still too few. That limit is checked by FunctionInterface and not by this function.
    EXPECT_EQ(refusal(false), "");
    role<RoleGuild>().guild.common.exp = 100;
    EXPECT_EQ(refusal(true), "");
    // It is now 71 hours after the server opened, an hour short of three full days, and the limit
    // of 3 is met already.
    device.second += 2 * 86400;
    EXPECT_TRUE(FunctionInterface::isFunctionOpened(Building::StarTerrace, false));
    EXPECT_TRUE(FunctionInterface::isFunctionOpened(Building::TowerClimb, false));    // no row: open to all

    // The feature stays shut, but no message comes.
    feature.campaign = 77;    // one that doesn't exist
    toasts.clear();
    EXPECT_FALSE(FunctionInterface::isFunctionOpened(Building::StarTerrace, true));
    EXPECT_TRUE(toasts.empty());
}

TEST_F(Player, AForbiddenModuleIsOpenWhereTheTutorialNeedsIt) {
    player.setForbidProtocols({12});
    EXPECT_TRUE(player.clientModuleOpen(Module::Handbook));
    // Mail is the forbidden one. While RV_GUIDE is still 0 it is open all the same.
    EXPECT_TRUE(player.clientModuleOpen(Module::Mail));
    player.SetRoleValue(RV_GUIDE, 3);
    EXPECT_FALSE(player.clientModuleOpen(Module::Mail));
    // Group 4 is the one that follows the 3 in RV_GUIDE. Its row names campaign 2, and until that
    // has a star the module stays forbidden.
    row<GuideTableData>(1).group = 4;
    row<GuideTableData>(1).campaignId = 2;
    EXPECT_FALSE(player.clientModuleOpen(Module::Mail));
    player.campaigns[2].stars = {{0, 1}};
    EXPECT_TRUE(player.clientModuleOpen(Module::Mail));
}

// ================================================================ Heroes

TEST_F(Player, HeroesAreListedByPlaceThenByWhatTheyShow) {
    for (const auto& [id, quality, rarity] : {std::tuple{1001, 3, 4}, {1002, 4, 4}, {1003, 3, 5}}) {
        row<ItemTableData>(id).quality = quality;
        row<HeroTableData>(id).rarity = rarity;
    }
    hero(1, 1001);
    hero(2, 1002);
    hero(3, 1003);
    hero(4, 1001, 2);
    hero(5, 1003, 1);
    hero(6, 1001).info.jueXingLevel = 6;    // quality 3 shows as 5
    hero(7, 1001).info.relationSlot = 1;
    // Places come first, 1 before 2, then the assistant 7. The rest go by the quality shown, 5 for
    // card 6 and 4 for card 2, and at equal quality 3 by rarity, so card 3 comes before card 1.
    EXPECT_EQ(uuids(player.getSortHeroVector()), (std::vector<int64_t>{5, 4, 7, 6, 2, 3, 1}));
    // The uuid passed in moves that card to the front; the order of the others stays.
    EXPECT_EQ(uuids(player.getSortHeroVector(4)), (std::vector<int64_t>{4, 5, 7, 6, 2, 3, 1}));
    // Those who fight and the assistant are not offered, which leaves four of the seven cards.
    EXPECT_EQ(uuids(player.getSortHeroForUseWake()), (std::vector<int64_t>{3, 2, 1, 6}));    // the weakest first
}

TEST_F(Player, PetsWithoutARowComeLast) {
    row<PetTableData>(50).type = 0;
    row<PetTableData>(51).type = 1;
    add<Pet>({.uuid = 1, .itemId = 52, .level = 9});
    add<Pet>({.uuid = 2, .itemId = 50, .level = 2});
    add<Pet>({.uuid = 3, .itemId = 50, .level = 7});
    add<Pet>({.uuid = 4, .itemId = 51});
    add<Pet>({.uuid = 5, .itemId = 50, .ownerUuid = 9});
    // An owned pet comes first, then the higher type, then the higher level. Pet 1 has the highest
    // level of the five and still ends last, because item 52 has no row.
    EXPECT_EQ(uuids(player.getSortPetVector()), (std::vector<int64_t>{5, 4, 3, 2, 1}));
}

TEST_F(Player, TheSameHeroCantFightTwice) {
    // Static, so that the lambda can fill it without a capture. It outlives the test, hence the
    // clear.
    static std::vector<std::tuple<int64_t, int, int>> placed;
    placed.clear();
    game.placeHero = [](int64_t uuid, int place, int kind) { placed.emplace_back(uuid, place, kind); };
    hero(1, 1001, 1);
    hero(2, 1002, 2);
    hero(3, 1001);
    hero(4, 1003);
    player.resetClosedHeroList();
    // The numbers are place, uuid and kind. Card 3 is the same hero as card 1, who stands at place
    // 1, so it can't go to place 2.
    EXPECT_FALSE(player.chooseHero(2, 3, 1));
    EXPECT_EQ(toasts, std::vector<std::string>{"ZHENGRONG_SAME_HERO_NOT_ALLOWED"});
    // No card has the uuid 99, so nothing is placed and no second toast is checked for.
    EXPECT_FALSE(player.chooseHero(0, 99, 1));
    EXPECT_TRUE(player.chooseHero(1, 3, 1));    // in place of the other copy
    // Place 0 asks for the next free one: 1 and 2 are taken, so card 4 goes to 3, as the list
    // below shows.
    EXPECT_TRUE(player.chooseHero(0, 4, 1));    // behind the last
    EXPECT_EQ(placed, (std::vector<std::tuple<int64_t, int, int>>{{3, 1, 1}, {4, 3, 1}}));

    row<HeroTuPoTableData>(1001).result = 1005;    // before and after his break-through he is one man
    // True means that this hero already fights in one form or another. 1005 is what 1001 at place
    // 1 turns into, while the card of 1003 has no place.
    EXPECT_TRUE(player.getCanAddFightByHeroId(1005));
    EXPECT_FALSE(player.getCanAddFightByHeroId(1003));
}

TEST_F(Player, ANewHeroReplacesTheWeakest) {
    for (int id : {1001, 1002, 1003, 1004}) row<HeroTableData>(id).rarity = id == 1004 ? 4 : 3;
    hero(1, 1001, 1);
    hero(2, 1002, 2);
    hero(3, 1003);
    hero(4, 1004);
    player.resetClosedHeroList();
    EXPECT_FALSE(player.canSetHeroByNewHero());
    // A card has to be marked as new to be considered, and its rarity must be higher than that of
    // one who fights. Card 3 has 3 against 3, card 4 has 4 against 3.
    role<RoleHeroes>().newHeroMarks = {{3, true}};
    EXPECT_FALSE(player.canSetHeroByNewHero());    // as good as they are
    role<RoleHeroes>().newHeroMarks[4] = true;
    EXPECT_TRUE(player.canSetHeroByNewHero());
    EXPECT_EQ(role<RoleHeroes>().newHeroButtonValues, 1);
    EXPECT_TRUE(player.canSetHeroUpByUUID(2));
    hero(5, 1004).info.relationSlot = 1;    // the list offers no second card of an assistant
    player.resetRelationHeroList();
    EXPECT_FALSE(player.canSetHeroUpByUUID(2));
    // The assistant is taken out of the list, so that the refusal below has the break-through as
    // its reason.
    player.relationHeroes.clear();
    row<HeroTuPoTableData>(1002).result = 1004;    // another form of one who fights already
    // Earlier calls may have left results drawn from the tables before the new row, so the caches
    // are emptied.
    TableCaches::empty();
    EXPECT_FALSE(player.canSetHeroByNewHero());
}

// ================================================================ The campaign

TEST_F(Player, AWonGateKeepsItsBestStars) {
    player.campaigns[1].counters = {{0, 4}};
    player.pveFightEnd(1, 0, 3, false);
    // A later win with fewer stars must not lower the 3 already there.
    player.pveFightEnd(1, 0, 1, false);
    EXPECT_EQ(player.campaigns[1].stars[0], 3);
    EXPECT_EQ(player.campaigns[1].counters[0], 0);
    player.campaigns[1].counters[0] = 4;
    // Zero stars means a lost fight, which leaves the counter alone. A win set it to 0 above.
    player.pveFightEnd(1, 0, 0, false);    // lost
    EXPECT_EQ(player.campaigns[1].counters[0], 4);
}

TEST_F(Player, StarBoxesAndTheNextChapterFollowTheStars) {
    for (int id = 1; id <= 3; ++id) {
        row<PveCampaignTableData>(id).chapterId = id == 3 ? 2 : 1;
        row<PveCampaignTableData>(id).gates.resize(2);
    }
    player.campaigns[1].stars = player.campaigns[2].stars = {{0, 3}};
    EXPECT_TRUE(player.canGetBonus(1, 1));
    EXPECT_FALSE(player.canGetBonus(1, 2) || player.canGetBonus(1, 4));
    EXPECT_TRUE(player.isChapterRedPoint(1));
    player.campaigns[1].boxesTaken[1] = true;
    EXPECT_FALSE(player.isChapterRedPoint(1));
    EXPECT_EQ(player.getMaxChapter(), 1);
    // One star is enough for the gate. Campaign 2 is the last of chapter 1 and now has a star at
    // both gates, which opens chapter 2, though campaign 1 still lacks one at its second gate.
    player.campaigns[2].stars[1] = 1;
    EXPECT_EQ(player.getMaxChapter(), 2);

    // With 3 + 2 = 5 stars box 2 opens and box 3 doesn't. The sixth star, the last that two gates
    // can give, opens box 3.
    player.campaigns[1].stars = {{0, 3}, {1, 2}};
    EXPECT_TRUE(player.canGetBonus(1, 2) && !player.canGetBonus(1, 3));
    player.campaigns[1].stars[1] = 3;    // there are no more to win
    EXPECT_TRUE(player.canGetBonus(1, 3));
}

TEST_F(Player, TacticsChangeTheLordsSkills) {
    player.skillAId = 5;
    player.skillBId = 6;
    for (int id : {61, 71}) {
        row<FightPveZhanFaTableData>(id).kind = id / 10;
        row<FightPveZhanFaTableData>(id).level = 2;
    }
    RoleCityFight& fight = role<RoleCityFight>();
    fight.fightPve.cities[3].tactics = {1, 61, 71};
    EXPECT_EQ(player.getSkillaId(), 5);    // no city is being fought
    // The tactics of city 3 were there before, but they count once this id points to it. From then
    // on they decide both skills in place of the player's own ids.
    fight.fightPveCityId = 3;
    EXPECT_EQ(player.getSkillaId(), 2021);
    EXPECT_EQ(player.getSkillbId(), 2022);
}

// ================================================================ Fights between players

TEST_F(Player, TheReplayStartsWithWhateverComesLast) {
    static int starts;
    starts = 0;
    game.startPvpFight = [] { ++starts; };
    player.resetPvp();
    // The replay needs two things, the result and the loaded resources, and starts with the second
    // of them in either order. resetPvp forgets both, so the next fight can't start on what the
    // last one left.
    player.setPvpResult({.isWin = true});
    EXPECT_EQ(starts, 0);
    player.pvpResReady();
    EXPECT_EQ(starts, 1);
    player.resetPvp();
    player.pvpResReady();
    player.setPvpTopResult({}, 3);    // nothing came
    // The resources are ready, yet an empty result must not start anything. It doesn't use up the
    // readiness either, since the next result starts the fight at once.
    EXPECT_EQ(starts, 1);
    player.setPvpCrossSvrResult({}, 1, 2);
    EXPECT_EQ(starts, 2);
    EXPECT_EQ(role<RolePvp>().pendingFights.at(0).fightType, 7);
    EXPECT_FALSE(player.getPvpFightWinOrLose());

    for (int i = 0; i < 21; ++i) player.addPVPLog({.time = i});
    // The log holds 20 entries. The 21st pushes out the oldest, the one with time 0.
    EXPECT_EQ(role<RoleArena>().pvpLog.items.size(), 20u);
    EXPECT_EQ(role<RoleArena>().pvpLog.items.front().time, 1);
}

// ================================================================ Purchases and signing in

TEST_F(Player, LimitsAndStepsOfEvents) {
    ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    info.exchangeTimes = {{8, 5}};
    // Five exchanges against a limit of 3 give 0, not -2. An id without an entry has its full
    // limit left.
    EXPECT_EQ(player.getExchangeTimesByData({.id = 8, .limit = 3}), 0);
    EXPECT_EQ(player.getExchangeTimesByData({.id = 9, .limit = 3}), 3);
    role<RoleShops>().salePacks.state.counts = {{2, 5}};
    // Here the difference isn't cut at 0, so 3 - 5 comes back as -2.
    EXPECT_EQ(player.isCanBuyByType(2, 3), -2);
    info.totalCost = 4;
    info.totalCostTaken = {3, 5};
    // 2 stands for not reached, 3 for taken and 1 for ready to take. Whether 4 is enough is asked
    // first: tier 5 is listed as taken and still counts as not reached.
    EXPECT_EQ(player.isTotalCostByLevel(5), 2);
    EXPECT_EQ(player.isTotalCostByLevel(3), 3);
    EXPECT_EQ(player.isTotalCostByLevel(4), 1);
}

TEST_F(Player, SignInShowsADotForEachTierThatIsOpen) {
    RoleSignInInfo& signIn = role<RoleLoginEvents>().signIn;
    signIn.currentDay = 2;
    signIn.normalDays = {2, 1};
    // Day 2 is among the normal days. The other tier has no days at all, but it isn't open and so
    // doesn't count.
    EXPECT_FALSE(player.getSignRedPoint());
    signIn.extremeOpen = true;
    signIn.extremeDays = {1};
    EXPECT_TRUE(player.getSignRedPoint());
}

TEST_F(Player, VerticalTextBreaksAfterEachCharacter) {
    EXPECT_EQ(Role::utf8_to_charset("关a"), "关\na\n");
    // The first byte announces three and two are there. They stay together as one piece, and
    // nothing is read beyond the end of the string.
    EXPECT_EQ(Role::utf8_to_charset("\xE5\x85"), "\xE5\x85\n");    // cut within a character
}

/*
 * Checks when the dots are lit that point a player to a possible step for a hero: experience,
 * stars, awakening, break-through, fly-up and souls. The static tables say what a step asks for,
 * and the player's bag, heroes and level say what there is. A test sets up both, then changes one
 * thing at a time and asks the player again, often right at the boundary between enough and one
 * too few. The last test puts many such questions in a row and counts the memory they allocate.
 */
#include "tests/Allocations.h"
#include "tests/model/Model.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SettingTables.h"

namespace {
// The player starts at level 50, so his level bars none of the steps here unless a test lowers it
// or raises what is asked of him.
struct HeroDots : Model {
    HeroDots() { player.SetRoleValue(RV_LEVEL, 50); }
    static void hero(int id, int rarity, int type = 1) {
        row<HeroTableData>(id).rarity = rarity;
        row<HeroTableData>(id).heroType = type;
    }
    // Sets the stack to exactly this count, so a test can go down as well as up. The old stack has
    // to go first, or its items would still be in the bag beside the new ones. A count of 0 leaves
    // none.
    void own(int itemId, int count) {
        if (const Item* stack = player.bag.getItemByID(itemId)) player.bag.deleteItem(stack->info.uuid, 0);
        if (count) add<OtherItem>({.itemId = itemId, .count = count});
    }
};
}    // namespace

// The items must bring the missing 415 and one must remain. A small one is worth 5, so 83 fit
// exactly and light nothing, while 84 do. A single great one stays dark for the same reason, and
// lights the dot as soon as others come with it.
TEST_F(HeroDots, ExperienceItemsMustLeaveOneToSpare) {
    hero(1001, 3);
    for (int level = 1; level <= 3; ++level)
        row<HeroLevelupTableData>(level).level = level, row<HeroLevelupTableData>(level).exp[3] = 500;
    const int64_t uuid = add<Hero>({.itemId = 1001, .exp = 85}).info.uuid;    // 415 to the next level
    const struct {
        int small, middle, great;
        bool shows;
    } bags[] = {{0, 0, 0, false}, {83, 0, 0, false}, {84, 0, 0, true}, {3, 1, 0, false},
                {3, 2, 0, true},  {3, 1, 1, true},   {0, 0, 1, false}, {83, 0, 1, true}};
    for (const auto& b : bags) {
        own(800, b.small), own(801, b.middle), own(802, b.great);
        EXPECT_EQ(player.isNewAddEXPTip(uuid), b.shows) << b.small << " " << b.middle << " " << b.great;
    }
    // The bag is still the last one of the list, which lit the dot at player level 50.
    player.SetRoleValue(RV_LEVEL, 1);
    EXPECT_FALSE(player.isNewAddEXPTip(uuid));
}

TEST_F(HeroDots, StarsTakeExperienceAndAtTheirEndItems) {
    hero(1001, 3), hero(1002, 1);
    // Row 7 is passed with experience, 100 at rarity 3. Row 8 has no threshold but a price of two
    // of item 60.
    row<HeroStarTableData>(7).step = 2, row<HeroStarTableData>(7).exp[3] = 100;
    row<HeroStarTableData>(8).step = 3, row<HeroStarTableData>(8).costs[3] = {{60, 2}};
    Hero& hero = add<Hero>({.itemId = 1001, .starExp = 39, .heroStar = 7});
    const int64_t uuid = hero.info.uuid, common = add<Hero>({.itemId = 1002, .heroStar = 7}).info.uuid;
    // 255 brings 10 and 256 brings 50. With a second 255 it is 70 and enough for the 61. The hero
    // of rarity 1 on the same row stays dark with the same bag.
    own(255, 1), own(256, 1);    // 60 of the 61 that are missing
    EXPECT_FALSE(player.isCanStarUpTip(uuid));
    own(255, 2);
    EXPECT_TRUE(player.isCanStarUpTip(uuid));
    EXPECT_FALSE(player.isCanStarUpTip(common));
    // From here on the star experience no longer matters, and the count of item 60 decides alone.
    hero.info.heroStar = 8;
    own(60, 1);
    EXPECT_FALSE(player.isCanStarUpTip(uuid));
    own(60, 2);
    EXPECT_TRUE(player.isCanStarUpTip(uuid));
    // This asks for one level more than the player has and puts out a dot that was lit just
    // before.
    row<BuildingOpenTableData>(76).level = 51;
    EXPECT_FALSE(player.isCanStarUpTip(uuid));
}

TEST_F(HeroDots, EachNeedOfAnAwakeningTakesOtherHeroes) {
    hero(1001, 4), hero(1002, 3), hero(1003, 3);
    HeroJueXingTableData& first = row<HeroJueXingTableData>(1);
    first.heroId = 1001, first.level = 1, first.levelNeeded = 10;
    // Any of rarity 3, and then a certain one. Of equals whoever came last goes first.
    first.materials = {{.kind = 2, .awakening = 9, .count = 1, .rarity = 3},
                       {.kind = 1, .awakening = 9, .count = 1, .heroId = 1002}};
    // Level 1 can only be left if there is a row above it. Level 2 has none, which the last check
    // of this test uses.
    row<HeroJueXingTableData>(2).heroId = 1001, row<HeroJueXingTableData>(2).level = 2;
    // The test keeps this reference and changes the hero through it later, so it must stay valid
    // while more heroes are added.
    Hero& grown = add<Hero>({.itemId = 1001, .level = 10});
    const int64_t uuid = grown.info.uuid;
    add<Hero>({.itemId = 1003, .level = 1});
    // He would meet the second need, but he stands in the line-up and is not offered.
    add<Hero>({.itemId = 1002, .level = 1, .fightPos = 2});
    EXPECT_FALSE(player.isCanWakeUpTip(uuid));
    // Now two heroes are free for two needs, and still it fails. The needs are served in order,
    // and what the first has taken is not given back for the second.
    add<Hero>({.itemId = 1002, .level = 1});
    EXPECT_FALSE(player.isCanWakeUpTip(uuid)) << "the first need takes the only 1002";
    // As the newest he is taken for the first need, which leaves the 1002 for the second.
    Hero& other = add<Hero>({.itemId = 1003, .level = 1});
    EXPECT_TRUE(player.isCanWakeUpTip(uuid));
    // With him excluded, the older 1003 and the free 1002 remain for the first need.
    EXPECT_EQ(player.getHeroUUIDs(uuid, {other.info.uuid}, first.materials[0]).size(), 2u);
    other.info.level = 2;
    EXPECT_FALSE(player.isCanWakeUpTip(uuid)) << "its page offers nobody whom he has trained";
    other.info.level = 1;
    grown.info.level = 9;
    EXPECT_FALSE(player.isCanWakeUpTip(uuid));
    grown.info.level = 10, grown.info.jueXingLevel = 2;    // the highest
    EXPECT_FALSE(player.isCanWakeUpTip(uuid));
}

TEST_F(HeroDots, GodsBreakThrough) {
    hero(1001, 5, 6);
    // The way up to stage 1 is asked of this table, the last break-through from stage 4 of the
    // next one, with item 61 as its price.
    row<HeroBeforeTuPoTableData>(1) = {.id = 1, .heroId = 1001, .stage = 1, .awakening = 2, .materials = {{5, 60, 3}}};
    row<HeroTuPoTableData>(1001).materials = {{5, 61, 1}};
    row<ItemTableData>(60), row<ItemTableData>(61);
    row<ItemTableData>(60).type = row<ItemTableData>(61).type = typeOf<OtherItem>();
    own(60, 3);
    Hero& god = add<Hero>({.itemId = 1001, .jueXingLevel = 2});
    const int64_t uuid = god.info.uuid;
    // From stage 0 the awakening must lie above the row's 2, so 3 is the first that will do. From
    // stage 1 there is no row to go on with. From stage 4 it takes both awakening 6 and one of
    // item 61.
    const struct {
        int stage, awakening, last;
        bool can;
    } cases[] = {{0, 2, 0, false}, {0, 3, 0, true}, {1, 3, 0, false}, {4, 5, 1, false}, {4, 6, 0, false}, {4, 6, 1, true}};
    for (const auto& c : cases) {
        god.info.tuPoLevel = c.stage, god.info.jueXingLevel = c.awakening;
        own(61, c.last);
        EXPECT_EQ(player.isCanTuPo(uuid), c.can) << c.stage << " " << c.awakening;
    }
    // Over the line-up the break-through comes before all else.
    god.info.fightPos = 3;
    // The list of the line-up is reset after fightPos was written directly. The index comes back
    // counted from 0, so place 3 gives 2, and it is -1 when nobody has a bubble.
    player.resetClosedHeroList();
    int index = 9;
    EXPECT_EQ(player.getBubbleStateByHeroUUID(index), 5);
    EXPECT_EQ(index, 2);
    own(61, 0);
    EXPECT_EQ(player.getBubbleStateByHeroUUID(index), 0);
    EXPECT_EQ(index, -1);
}

TEST_F(HeroDots, FlyUpLightsStarsThenRisesAndLearns) {
    hero(1001, 5);
    for (int flyUpClass = 1; flyUpClass <= 2; ++flyUpClass) {
        auto& r = row<HeroFlyUpTableData>(flyUpClass);
        // Both classes have the same stars and the same price and differ in the level they need,
        // 10 and 20.
        r.heroId = 1001, r.flyUpClass = flyUpClass, r.levelNeeded = 10 * flyUpClass, r.awakeningNeeded = 2;
        r.stars = {{1, 60, 1, 1, 1}, {2, 60, 5, 1, 1}};
        r.costs = {{.kind = 3, .count = 1, .id = 61}, {.kind = 2, .count = 1, .rarity = 5}};
    }
    row<ConfigIntTableData>(1).name = "hero_fly_skill_num", row<ConfigIntTableData>(1).value = "1,2,3,4";
    Hero& hero = add<Hero>({.itemId = 1001, .level = 10, .jueXingLevel = 1});
    const int64_t uuid = hero.info.uuid;
    bool star, classUp, skill;
    // The comma asks first and then packs the three answers into one number: 100 for a star, 10
    // for the class, 1 for a skill. The bools have no starting value, so the call must write all
    // three each time.
    const auto steps = [&] { return player.isCanFlyUp(uuid, star, classUp, skill), star * 100 + classUp * 10 + skill; };
    own(60, 1);
    EXPECT_EQ(steps(), 0);
    hero.info.jueXingLevel = 2;
    EXPECT_EQ(steps(), 100);
    hero.info.flyUp.star = 1;
    EXPECT_EQ(steps(), 0);    // the second star costs 5
    // With both stars lit the class can rise, but the price has two parts. Item 61 alone is not
    // enough; the second 1001 is the hero of rarity 5 that is still missing.
    hero.info.flyUp.star = 2;
    own(61, 1);
    EXPECT_EQ(steps(), 0);
    add<Hero>({.itemId = 1001});
    EXPECT_EQ(steps(), 10);

    row<PvpFlyUpSkillTableData>(3001).kind = row<PvpFlyUpSkillTableData>(3002).kind = 4;
    hero.info.flyUp.flyUpClass = 1;
    add<FlyUpSkill>({.itemId = 3001});
    EXPECT_EQ(steps(), 1);    // for the next class his level is too low
    hero.info.flyUp.flyUpClass = 2;
    // The learned skill names him as its owner and takes his first slot. 3001 is still free, but
    // of the same kind 4.
    hero.info.flyUp.skills[0] = add<FlyUpSkill>({.itemId = 3002, .ownerUuid = uuid}).info.uuid;
    EXPECT_EQ(steps(), 0);    // he has one of that kind
}

TEST_F(HeroDots, VariantsForgeTheirSouls) {
    for (const int id : {1001, 1002}) row<HeroTableData>(id).baseHero = 1001;
    for (int step = 1; step <= 2; ++step)
        row<HeroZhuHunTableData>(step) = {.id = step, .heroId = 1002, .costs = {{5, 60, step}, {5, 2400100, 7}}};
    Hero& hero = add<Hero>({.itemId = 1001, .qianZhi = {{1001, 1002}, {0, 1}}});
    const int64_t uuid = hero.info.uuid;
    // No 2400100 is in the bag: the seven of the price are met by these coins.
    player.SetRoleValue(RV_QIANZHI_COINS, 7);
    own(60, 1);
    EXPECT_FALSE(player.isTipCollectQZ(uuid));    // his second step costs two
    own(60, 2);
    EXPECT_TRUE(player.isTipCollectQZByIndex(uuid, 1));
    EXPECT_FALSE(player.isTipCollectQZByIndex(uuid, 2));
    bool unlocked[4];
    EXPECT_EQ(player.getHeroQZIsUnlock(1001, unlocked), 2);
    EXPECT_TRUE(unlocked[0] && unlocked[1] && !unlocked[2]);
}

// Dots are worked out after nearly every message.
TEST_F(HeroDots, DotsAllocateNothing) {
    // The rows and items below give the questions something to look at. One that finds nothing to
    // do would prove little, so a new dot needs its data here as well as its call in the list.
    hero(1001, 5, 6), hero(1002, 3);
    for (int level = 1; level <= 9; ++level)
        row<HeroLevelupTableData>(level).level = level, row<HeroLevelupTableData>(level).exp[3] = 10;
    row<HeroJueXingTableData>(1) = {
        .id = 1, .heroId = 1001, .level = 1, .materials = {{.kind = 2, .awakening = 1, .count = 2, .rarity = 3}}};
    row<HeroJueXingTableData>(2) = {.id = 2, .heroId = 1001, .level = 2};
    row<HeroFlyUpTableData>(1) = {.id = 1, .heroId = 1001, .flyUpClass = 1, .costs = {{.kind = 2, .count = 1, .rarity = 3}}};
    const int64_t uuid = add<Hero>({.itemId = 1001, .fightPos = 1}).info.uuid;
    for (int i = 0; i < 5; ++i) add<Hero>({.itemId = 1002});
    add<FlyUpSkill>({.itemId = 3001});
    for (const int type : {3, 5, 6, 7, 8, 10, 12, 24, 28, 30, 39, 47, 61, 62, 66, 67, 79, 83, 84}) {
        role<RoleEvents>().openFlags[type] = true;
        row<ActivityTableData>(type).type = type;
        player.activities.refreshActivityCommonInfo(type, true, 0, 0);
    }
    add<Hero>({.itemId = 1002, .relationSlot = 1});
    player.resetClosedHeroList();
    player.resetRelationHeroList();
    row<ConfigIntTableData>(167).value = "1_1";
    row<HeroAssistantTableData>(1).unlockKind = 1;
    Hero& placed = *player.getHeroByUUID(uuid);
    // Hero and weapon have to name each other: the weapon carries his uuid as owner, and he
    // carries the weapon's.
    placed.shenBing = add<ShenBing>({.itemId = 4001, .ownerUuid = uuid, .level = 1, .starExp = 7}).info.uuid;
    row<ShenBingTableData>(4001).stages = {{1, 1}};
    row<ShenBingJieTableData>(1).weaponKind = 1;
    add<FuWen>({.itemId = 3100});
    row<FuWenTableData>(3100);
    // The answers are dropped, since only the memory counts here.
    const auto all = [&] {
        bool a, b, c, d;
        bool slots[4];
        int index;
        player.updateChengzhangjihua();
        player.isHeroUpALLRedPoint(uuid);
        player.isAddHeroBtnTip();
        player.isHelpHeroTip();
        player.isFuWenByIndex(uuid, 0);
        player.isNewEquipTip(uuid);
        player.getEquipStartLevelByHeroUUID(uuid, slots);
        player.getBubbleStateByHeroUUID(index);
        player.canSetEquipByNewEquip();
        player.isTipCollectQZ(uuid);
        player.isActLoveGodRedPoint(a, b, c, d);
        player.isActLuckyRollRedPoint();
        player.isStandardLayerRedPoint();
        player.hasMailNotify();
        player.canOpenBox();
        player.getRedPointByType(1);
        player.isCanGetAchiReward();
    };
    // What is built once and reused may allocate during this run. The counted run after it must
    // find it ready.
    all();    // fills what is kept
    EXPECT_EQ(allocationsOf(all), 0u);
}

/*
 * Checks how a task's progress is worked out, what several tasks' rewards look like together and
 * which task comes next. A task is a row of the static table, rewritten here at will, and usually
 * a record under the same id with the server's count and whether the reward was taken. Progress
 * comes from that count or from what the player has: role values, heroes, things and battles. The
 * fixture records task 1 for all tests, while heroes(), things() and battles() are called only for
 * the big table of cases, which needs all three.
 */
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/campaign.h"

namespace {
struct Tasks : Model {
    Tasks() {
        player.SetRoleValue(RV_LEVEL, 15);
        // Only the lower 16 bits are the count: 0x10005 must read as 5, as the case of type 24
        // expects.
        player.SetRoleValue(RV_GUILD_FIGHTS, 0x10005);
        row<AchievementTableData>(1);
        role<RoleTasks>().achievements[1].id = 1;
    }
    // The player owns two heroes, but the first carries two forms, 1001 and 1002. So rarity 5
    // finds 1002 and the god 1006, which makes 2, though no hero of item 1002 is in the bag.
    void heroes() {
        const struct {
            int id, rarity, type;
        } rows[] = {{1001, 3, 1}, {1002, 5, 1}, {1006, 6, 6}};
        for (const auto& r : rows) row<HeroTableData>(r.id).rarity = r.rarity, row<HeroTableData>(r.id).heroType = r.type;
        row<HeroTuPoTableData>(1001).result = 1006;
        // A hero's heroStar is the id of a row, not a number of stars: 11 stands for 2 stars here.
        row<HeroStarTableData>(11).star = 2;
        add<Hero>({.itemId = 1001, .level = 20, .jueXingLevel = 3, .qianZhi = {{1001, 1002}, {0, 0}}, .heroStar = 11});
        add<Hero>({.itemId = 1006, .level = 10});
    }
    void things() {
        row<ItemTableData>(2001) = {.id = 2001, .type = typeOf<Equip>(), .quality = 5};
        row<EquipTableData>(2001).equipGrade = 12, row<EquipTableData>(2001).suit = 7;
        // This row names no suit. The case of type 63 with 0 and 0 must still find nothing: a
        // parameter of 0 doesn't match equipment without a suit.
        row<EquipTableData>(2002);
        // The key is quality times 100 plus grade: 5 * 100 + 12. Without this row's cap the
        // equipment could have no stars.
        row<EquipQualityTableData>(512).starCap = 2;
        // One star takes 10 and two take 20, so the starExp of 15 below is worth exactly one star,
        // which separates the two cases of type 52.
        for (int id = 1; id < 3; ++id) row<ItemStarTableData>(id).exp[2] = 10 * id;
        add<Equip>({.itemId = 2001, .level = 30, .starExp = 15});
        add<Equip>({.itemId = 2002, .level = 5});
        row<FuWenTableData>(3001).grade = 4, row<FuWenTableData>(3001).wornItem = 3002;
        add<FuWen>({.itemId = 3001});
        add<FuWen>({.itemId = 3002});    // worn: it goes by the first one's row
        row<ShenBingTableData>(4001).bindingKind = 1;
        row<ShenBingTableData>(4002).bindingKind = 3;
        // The two weapons differ by one in level and awakening, so that the cases meet the
        // borders: a level above 10 finds only the second, an awakening of at least 3 finds both.
        add<ShenBing>({.itemId = 4001, .level = 10, .jueXingLevel = 3});
        add<ShenBing>({.itemId = 4002, .level = 11, .jueXingLevel = 4});
    }
    void battles() {
        row<PveCampaignTableData>(3).gates.resize(3);
        // Two gates have at least one star and one has two or more, out of the three gates that
        // the row lists.
        player.campaigns[3].stars = {{0, 3}, {1, 1}};
        player.campaigns[3].eliteStars = {{2, 2}};
        auto& tower = role<RoleCampaign>().towers.towers[0];
        // A parameter of 2 asks for 10 levels at five a step. The 10 just reaches that and the 4
        // doesn't, so one counts.
        tower.levels1[1] = 10, tower.levels2[1] = 4;
        row<HeroTableData>(1001).aptitude = 13;
        // A story is judged by its hero: row 5 leads to hero 1001, whose aptitude of 13 is what
        // the cases of type 115 ask for.
        row<HeroStoryNewTableData>(5).heroId = 1001;
        role<RoleBosses>().heroStory.bosses[5].level = 20;
    }
};
}    // namespace

TEST_F(Tasks, EveryKindCountsItsOwn) {
    heroes(), things(), battles();
    // a and b become the row's two parameters, recorded is the server's count, and now and of are
    // the expected answer. Some kinds are only yes or no and show 0 or 1 of 1 whatever the target
    // is, as type 97 with a target of 10.
    const struct {
        int type, a, b, target, recorded, now, of;
    } cases[] = {
        // what the server counts
        {0, 5, 0, 0, 0, 4, 5},
        {0, 5, 0, 0, 9, 5, 5},
        {42, 0, 0, 1, 9, 0, 1},
        {1, 0, 0, 7, 3, 3, 7},
        {97, 0, 0, 10, 0, 0, 1},
        {97, 0, 0, 10, 10, 1, 1},
        {113, 0, 0, 10, 11, 0, 1},
        {4, 0, 0, 20, 0, 15, 20},
        {24, 0, 0, 3, 0, 5, 3},
        {57, 0, 0, 9, 0, 0, 1},
        // battles: gates with so many stars, one gate, the first elite gate, towers at five levels a step, stories
        {2, 3, 0, 1, 0, 2, 3},
        {2, 3, 0, 2, 0, 1, 3},
        {2, 9, 0, 1, 0, 0, 0},
        {15, 3, 1, 1, 0, 1, 1},
        {64, 3, 2, 1, 0, 0, 1},
        {17, 3, 0, 2, 0, 1, 1},
        {17, 3, 0, 3, 0, 0, 1},
        {18, 2, 0, 4, 0, 1, 4},
        {115, 15, 13, 1, 0, 1, 1},
        {115, 16, 13, 1, 0, 0, 1},
        // heroes: forms, a god counts for rarity 5, too; one hero and the god he becomes
        {5, 3, 0, 2, 0, 1, 2},
        {5, 5, 0, 2, 0, 2, 2},
        {5, 6, 0, 2, 0, 1, 2},
        {14, 0, 0, 3, 0, 2, 3},
        {51, 2, 0, 1, 0, 1, 1},
        {58, 2, 0, 3, 0, 1, 3},
        {87, 10, 0, 3, 0, 2, 3},
        {90, 1001, 10, 3, 0, 2, 3},
        {90, 1002, 10, 3, 0, 1, 3},
        {91, 1001, 1, 3, 0, 1, 3},
        {92, 1001, 3, 3, 0, 1, 3},
        {93, 1001, 1, 3, 0, 0, 3},
        // equipment and runes
        {50, 30, 0, 2, 0, 1, 2},
        {52, 1, 0, 2, 0, 1, 2},
        {52, 2, 0, 2, 0, 0, 2},
        {60, 5, 0, 2, 0, 1, 2},
        {63, 7, 8, 2, 0, 1, 2},
        {63, 0, 0, 2, 0, 0, 2},
        {75, 4, 0, 5, 0, 2, 5},
        // divine weapons: above a level, at least an awakening; kind 1 means all
        {94, 4001, 10, 1, 0, 0, 1},
        {94, 4001, 9, 1, 0, 1, 1},
        {98, 3, 0, 1, 0, 1, 1},
        {99, 1, 0, 9, 0, 2, 9},
        {99, 3, 0, 9, 0, 1, 9},
        {99, 2, 0, 9, 0, 0, 9},
        {100, 3, 11, 9, 0, 0, 9},
        {101, 1, 10, 9, 0, 1, 9},
        {116, 4001, 3, 9, 0, 1, 9},
        {117, 3, 5, 9, 0, 0, 9},
        {118, 1, 3, 9, 0, 2, 9},
    };
    for (const auto& c : cases) {
        auto& task = row<AchievementTableData>(1);
        task.type = c.type, task.parameter1 = c.a, task.parameter2 = c.b, task.target = c.target;
        role<RoleTasks>().achievements[1].progress = c.recorded;
        // Starting at -1, which no case expects, shows that both numbers are really written.
        int now = -1, of = -1;
        // The return value follows from the two numbers. Some kinds go beyond their goal, as 5 of
        // 3 for type 24, so it can't be a test for equality.
        EXPECT_EQ(player.getAchievementProgress(1, now, of), c.now >= c.of) << "type " << c.type;
        EXPECT_EQ(std::make_pair(now, of), std::make_pair(c.now, c.of)) << "type " << c.type << ", " << c.a << " " << c.b;
    }
}

TEST_F(Tasks, SeveralShowTheSumOfWhatTheyGiveAndThePointsOfDailyOnes) {
    const struct {
        int id, group, item, count, points, exp;
    } rows[] = {
        {11, TaskGroup::Daily, 900, 10, 5, 4}, {12, TaskGroup::Main, 300, 7, 9, 9}, {13, TaskGroup::Daily, 900, 15, 0, 0}};
    // The daily tasks give 10 + 15 = 25 of item 900. The points, 5, show as item 135 and the exp,
    // 4, as item 15. The main task's 9 and 9 must not appear among them.
    for (const auto& r : rows) {
        auto& task = row<AchievementTableData>(r.id);
        task.group = r.group, task.displayItem = r.item, task.points = r.points, task.exp = r.exp;
        task.rewards = {{DropKind::Item, r.item, r.count}};
    }
    std::string shown;
    for (const RewardItem& reward : rewardsShownFor({11, 12, 13})) shown += format("%d x%d ", reward.id, reward.count);
    EXPECT_EQ(shown, "300 x7 900 x25 135 x5 15 x4 ");
}

TEST_F(Tasks, WithoutARecordOnlyCardsCount) {
    row<AchievementTableData>(2).type = 4;
    row<AchievementTableData>(65537).type = 4;    // records know 16 bits: this isn't task 1
    row<AchievementTableData>(3).type = 22;
    // Both start at 9 to show that they are set to 0 even when the answer is no.
    int now = 9, of = 9;
    EXPECT_FALSE(player.getAchievementProgress(2, now, of));
    EXPECT_EQ(now + of, 0);
    EXPECT_FALSE(player.isAchievementFinished(65537));
    EXPECT_FALSE(player.isAchievementFinished(3));
    // Type 22 looks at the card's time instead of a record, so task 3 is finished without one.
    // Taking the reward still needs the record.
    role<RoleEvents>().activityBlock.monthCardTime = int(device.second);
    EXPECT_TRUE(player.isAchievementFinished(3));
    EXPECT_FALSE(player.canTakeAchievementReward(3));

    // The row has no target, so level 15 is enough; with the fixture's record the reward can be
    // taken, but just once.
    row<AchievementTableData>(1).type = 4;
    EXPECT_TRUE(player.canTakeAchievementReward(1));
    role<RoleTasks>().achievements[1].taken = true;
    EXPECT_FALSE(player.canTakeAchievementReward(1));
}

TEST_F(Tasks, LeadThePlayerOneAfterTheOther) {
    // Task 10 belongs to another group and must be passed over, although its id is lower. An empty
    // record means that the reward hasn't been taken yet.
    for (const auto& [id, group] : {std::pair{10, 9}, {11, 4}, {12, 4}}) {
        row<AchievementTableData>(id).group = group;
        role<RoleTasks>().achievements[uint16_t(id)] = {};
    }
    EXPECT_EQ(getTaskId(4), 11);
    role<RoleTasks>().achievements[11].taken = true;
    EXPECT_EQ(getTaskId(4), 12);
    role<RoleTasks>().achievements[12].taken = true;
    // With the whole group taken there is no task left to lead to, which is told by -1.
    EXPECT_EQ(getTaskId(4), -1);
}

/*
 * Tries the rules that turn table rows and settings into answers: fallbacks, weighted draws,
 * drops, mount chains, clear campaigns and card bags. The tests write the rows they need, and
 * where chance or the player's state matters they set the device's draws or the role's data too.
 * Several change one row or value between two calls, so the functions have to see the new state
 * and not an answer kept from before.
 */
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/campaign.h"

namespace {
struct Rules : Model {};
}    // namespace

TEST_F(Rules, SettingsFallBackWhenTheyAreMissingOrMinusOne) {
    const std::pair<const char*, const char*> settings[] = {
        {"limit", "12abc"}, {"none", "-1"}, {"ratio", "0.5"}, {"limit", "99"}};
    // The id moves on in the second assignment, so name and value land in the same row. Ids follow
    // the order of the list, which puts the "limit" of 12 before the one of 99.
    for (int id = 1; const auto& [name, value] : settings) {
        row<ConfigIntTableData>(id).name = name;
        row<ConfigIntTableData>(id++).value = value;
    }
    // Reading stops at the first character that isn't a digit, so "12abc" gives 12.
    EXPECT_EQ(CMakeConfigInt::GetValueToInt("limit"), 12);    // of two rows the first counts
    EXPECT_EQ(CMakeConfigInt::GetValueToInt("none", 7), 7);
    EXPECT_EQ(CMakeConfigInt::GetValueToInt("absent"), -1);
    EXPECT_EQ(CMakeConfigInt::GetValueToFloat("ratio", 3), 0.5f);
    EXPECT_EQ(CMakeConfigInt::GetValueToFloat("absent", 3), 3);
    EXPECT_EQ(CMakeConfigInt::GetValueToString("absent", "x"), "x");
}

TEST_F(Rules, DrawsFollowTheWeights) {
    // The weights add up to 10. Draws 0 to 4 fall to 2 and 5 to 9 to 3, and 10 wraps round to 0.
    // The entry of weight 0 comes first, where a draw of 0 would hit it if the bounds were off by
    // one.
    device.draws = {0, 4, 5, 9, 10};
    const std::map<int, int> weights{{1, 0}, {2, 5}, {3, 5}};
    std::vector<int> drawn;
    for (int i = 0; i < 5; ++i) drawn.push_back(FunctionInterface::getRandomByWeight(weights));
    EXPECT_EQ(drawn, (std::vector<int>{2, 2, 3, 3, 2}));
    // With a sum of 0 there is nothing to divide the draw by, so -1 comes back.
    EXPECT_EQ(FunctionInterface::getRandomByWeight({{1, 0}}), -1);
    EXPECT_EQ(FunctionInterface::getRand(0), 0);
}

TEST_F(Rules, DropsBecomeRewards) {
    std::vector<RewardItem> rewards(3);
    RoleAssist::getRewardItemFromDropId(rewards, 8);
    EXPECT_EQ(rewards.size(), 3u);    // no such drop: the list stays
    row<DropTableData>(8).groups[9] = {{2, 0, 500, 0}};
    row<DropTableData>(8).groups[0] = {{5, 1001, 1, 0}};
    RoleAssist::getRewardItemFromDropId(rewards, 8);
    // A drop that exists replaces the three old entries instead of adding to them. Group 0 comes
    // before group 9, though it was written later.
    ASSERT_EQ(rewards.size(), 2u);
    EXPECT_EQ(rewards[0].id, 1001);
    EXPECT_EQ(rewards[1].count, 500);

    RewardItem reward;
    RoleAssist::getRewardItemFromGiftData({0, 30, 0}, reward);
    EXPECT_EQ(std::make_tuple(reward.kind, reward.id, reward.count), std::make_tuple(7, 0, 30));
    row<ItemTableData>(231);    // the item that a currency shows leads back to it
    EXPECT_EQ(RoleAssist::getItemDataByDropType(DropKind::PeakCoins, 0)->id, 231);
    EXPECT_EQ(RoleAssist::getDropTypeByItemId(231), 14);
    EXPECT_EQ(RoleAssist::getDropTypeByItemId(6010001), 9);    // no currency shows this one, yet it stands for one
    // No row was made for an item of this kind, so the result is null and a caller has to check
    // it.
    EXPECT_EQ(RoleAssist::getItemDataByDropType(DropKind::Endurance, 0), nullptr);
}

TEST_F(Rules, MountLevelsEndWhereTheirChainLoops) {
    // Row 3 leads back to 2. The walk has to stop at a row it has met, or it would never end.
    const int next[] = {0, 2, 3, 2};
    for (int id = 1; id <= 3; ++id) {
        row<FlagTableData>(id).type = 4;
        row<FlagTableData>(id).next = next[id];
        row<FlagTableData>(id).level = id;
    }
    const auto& chain = RoleAssist::flagChain(4);
    // Index 0 is no level, so three levels make four entries and the level can be used as the
    // index.
    ASSERT_EQ(chain.size(), 4u);
    EXPECT_EQ(chain[3]->id, 3);
    EXPECT_TRUE(RoleAssist::flagChain(99).empty());
    // The second number counts steps up from the given row, so two steps from 1 lead to 3. With 0
    // steps even an id without a row comes back unchanged.
    EXPECT_EQ(RoleAssist::getFlagIdByStaticIdAndLevel(1, 2), 3);
    EXPECT_EQ(RoleAssist::getFlagIdByStaticIdAndLevel(77, 0), 77);
    // Level 11 lies beyond the end of the chain, which gives 0.
    EXPECT_EQ(RoleAssist::getFlagIdByTypeAndLevel(4, 11, false), 0);
}

TEST_F(Rules, CampaignIsClearWhenEveryGateHasAStar) {
    PveCampaignTableData& campaign = row<PveCampaignTableData>(3);
    campaign.level = 20;
    campaign.gates.resize(2);
    player.SetRoleValue(RV_LEVEL, 20);
    EXPECT_FALSE(isCampaignClear(3));
    player.campaigns[3].stars = {{0, 3}, {1, 1}};
    EXPECT_TRUE(isCampaignClear(3));
    // The stars stay, but the level is now one below the campaign's 20, and that alone makes it
    // not clear.
    player.SetRoleValue(RV_LEVEL, 19);
    EXPECT_FALSE(isCampaignClear(3));

    int stars = -1, gates = -1;
    EXPECT_FALSE(getCampaignTotalStar(4, stars, gates, false));
    // Without a row for the campaign the outputs aren't touched, so a caller must look at the
    // return value first.
    EXPECT_EQ(stars, -1);
    EXPECT_TRUE(getCampaignTotalStar(3, stars, gates, false));
    // Both outputs in one number: 3 + 1 = 4 stars over 2 gates.
    EXPECT_EQ(stars * 10 + gates, 42);
}

TEST_F(Rules, CardBagOpensWhenThePointsAreThere) {
    row<CardBagTableData>(1).costs = {20, 30, 40, 50};
    row<CollectCardTableData>(5).points = 60;
    auto& info = role<RoleDrawEvents>().collectCardInfo;
    info.hasData = true;
    info.cardBagId = 1;
    // Two bags are open, so the next cost is the one at index 2, 40.
    info.bagsOpened = 2;
    info.tasks = {{5, 1, true}};
    EXPECT_FALSE(hasOpenCardBag());    // 60 - 30 < 40
    row<CollectCardTableData>(5).points = 70;
    // 70 - 30 is exactly 40, and that is enough.
    EXPECT_TRUE(hasOpenCardBag());
    // A negative number would point before the first cost, so it has to be refused and not used as
    // an index.
    info.bagsOpened = -1;
    EXPECT_FALSE(hasOpenCardBag());
}

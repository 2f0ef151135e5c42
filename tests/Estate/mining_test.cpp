// Mining across servers: runs that pay, robberies both ways, the log and the shop.
#include "Classes/GameMain/Estate/CollectStone/mining.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/MiningRules.h"
#include "tests/Heroes/Veteran.h"

namespace {

// Plays mining through its pages with an experienced role: sending out a run, robbing another
// miner, reading the log and trading in the shop. The count of ore in the bag shows what each step
// paid or cost, and the mining state shows how many attempts are left. Skipping the clock ends
// runs and leads past midnight, where the daily counts start afresh.
constexpr int ore = 2300001;

class MiningTest : public Veteran {
protected:
    static void open() {
        mainScene().getMiningReq();
        play::wait(3.5f);
    }
    static const MiningState& mining() { return role<MiningState>(); }
    static int held() { return player().GetItemCountByItemId(ore); }
};

}    // namespace

TEST_F(MiningTest, ARunPaysAlsoWhileHeIsAway) {
    open();
    EXPECT_EQ(mining().enemies.size(), 10u);
    press("collectBtn");
    const int ingots = player().GetRoleValue(RV_YUANBAO);
    press("refresh");
    // The refresh may ask before it takes ingots. The check below holds either way.
    if (shown("OKButton")) press("OKButton");
    EXPECT_LT(player().GetRoleValue(RV_YUANBAO), ingots);
    press("CollectStoneChoose.start");
    EXPECT_GT(mining().secondsLeft(), 800);
    EXPECT_EQ(play::shownText("canCollectNum"), "2");
    const int before = held();
    // While a run is under way the same button opens its progress instead of the choice. That page
    // has to close by itself when the time is up.
    press("collectBtn");
    EXPECT_TRUE(shown("CollectStonedoing"));
    order("skip 2h");
    play::wait(1);
    EXPECT_FALSE(shown("CollectStonedoing"));
    EXPECT_EQ(mining().secondsLeft(), 0);
    EXPECT_GT(held(), before + 80);
    press("logBtn");
    EXPECT_TRUE(shown("itemNum"));
    press("closeBtn");
    // A new login takes the number of runs from the server, where the one just finished must still
    // count.
    logInAnew();
    EXPECT_EQ(mining().runsLeft, 2);
}

TEST_F(MiningTest, RobbingTakesAFight) {
    open();
    const auto& all = mining().enemies;
    // The weakest miner is picked so that the fight can be won. The index counts from 0 and the
    // nodes from 1, hence the added one below.
    const size_t weakest = size_t(std::ranges::min_element(all, {}, &CrossMiningEnemySimpleData::power) - all.begin());
    press("miEnemy", int(weakest) + 1);
    EXPECT_EQ(play::shownText("CollectStoneDetail.Name"), all[weakest].name);
    // Both are copied before the fight, because the list is held by reference and may change
    // meanwhile.
    const int before = held(), cave = all[weakest].caveId;
    tap("changeBtnClick");
    play::wait(60);
    EXPECT_EQ(mining().robsLeft, 4);
    // The ore robbed depends on the cave, and the leading 0 lets its number serve as the index:
    // cave 3 yields 18.
    static constexpr int tenths[] = {0, 6, 11, 18, 28, 42};
    EXPECT_EQ(held(), before + tenths[cave]) << cave;

    order("skip 1d");
    press("FightWinLayer.OkBtn");
    play::wait(2);
    EXPECT_EQ(play::shownText("canFightNum"), "5") << "midnight came while he fought";
}

TEST_F(MiningTest, WhoeverIsTooYoungReadsFromWhichLevelOn) {
    enter("comrade");
    EXPECT_FALSE(mainScene().openMiningLayer());
    EXPECT_TRUE(play::reads(format("This opens at level %d", mining::lowestLevel)));
    // One text names the level for both features, so the build must fail if the two levels ever
    // part.
    static_assert(mining::lowestLevel == forgingLevel, "they share that text");
}

TEST_F(MiningTest, TheShopTakesOreSilverAndIngots) {
    open();
    tap("exchangeBtn");
    play::wait(1);
    EXPECT_EQ(mining().mall.items.size(), 6u);
    const int before = held();
    press("BuyBtn", 1);
    if (shown("OKButton")) press("OKButton");
    EXPECT_LT(held(), before);
    EXPECT_EQ(mining().mall.buyCount, 1);
    press("menuCallbackRefreshExchange");
    press("OKButton");
    EXPECT_EQ(mining().mall.refreshCount, 1);
    // The refresh replaces the goods, so the first place can be bought from again.
    EXPECT_FALSE(mining().mall.items[0].bought);
    press("BuyBtn", 1);
    // Fourteen hours pass midnight only if the clock stands at ten in the morning or later.
    order("skip 14h");
    play::wait(1);
    EXPECT_EQ(mining().mall.refreshCount, 0) << "midnight brings new goods";
    EXPECT_EQ(mining().mall.items.size(), 6u);
    EXPECT_TRUE(enabled("BuyBtn", 1));
}

TEST_F(MiningTest, Look) {
    becomeGreat(longName);
    open();
    look("CollectStoneLayer", 4);
    press("miEnemy", 2);
    look("CollectStoneDetail");
    press("menuCallbackClose");
    press("collectBtn");
    look("CollectStoneChoose");
    press("CollectStoneChoose.start");
    press("collectBtn");
    look("CollectStonedoing", 4);
    press("close");
    press("logBtn");
    look("CollectStoneLog");
    press("closeBtn");
    press("exchangeBtn");
    look("CollectStoneMall", 4);
}

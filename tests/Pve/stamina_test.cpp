// The tip for whoever lacks stamina or endurance.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"

namespace {

using StaminaTip = Travelling;

// Ids of the two foods on offer. A bun gives 30 stamina, which takes him from 5 to 35 below.
constexpr int bun = 98, chickenLeg = 99;

TEST_F(StaminaTip, StandsInForAFightAndFeedsHim) {
    // Too little for the gate, so the tap on its fight button must bring the tip and no fight.
    setValue(RV_STAMINA, 5);
    openGate(4, 1);
    tap("pvejinru");
    play::wait(0.5f);
    EXPECT_FALSE(mainScene().bFighting);
    const int buns = held(bun);
    EXPECT_EQ(number("lblSmall"), buns);
    tap("miUse");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_STAMINA), 35);
    EXPECT_EQ(number("lblSmall"), buns - 1);

    // 970 and the bun's 30 would make 1000. That is refused, and the bun must not be used up.
    setValue(RV_STAMINA, 970);
    tap("miUse");
    EXPECT_TRUE(play::reads(textOf("YI_DA_TI_LI_SHANG_XIAN")));
    EXPECT_EQ(held(bun), buns - 1);
}

TEST_F(StaminaTip, SellsAtTheShownPriceUpToTheLimit) {
    mainScene().enterPveNeedHp(enduranceInMall);
    play::wait(0.5f);
    EXPECT_TRUE(shown("jitui"));
    // Read before buying, so that the ingots are checked against the price the player saw.
    const int legs = held(chickenLeg), price = number("lblPrice");
    const int64_t ingots = value(RV_YUANBAO);
    tap("menuCallbackBuy");
    EXPECT_EQ(number("lblSmall"), legs + 1);
    EXPECT_EQ(value(RV_YUANBAO), ingots - price);

    // Stands for 999 purchases today. The next one must end in the tip, with no leg added.
    role<RoleShops>().boughtToday[chickenLeg] = 999;
    tap("menuCallbackBuy");
    EXPECT_TRUE(cameTo("Mall_VIPLow_tip"));
    EXPECT_EQ(held(chickenLeg), legs + 1);
}

TEST_F(StaminaTip, WithoutIngotsLeadsToTheRecharge) {
    setValue(RV_YUANBAO, 0);
    const int buns = held(bun);
    mainScene().enterPveNeedHp(staminaInMall);
    play::wait(0.5f);
    tap("menuCallbackBuy");
    play::wait(0.5f);
    EXPECT_TRUE(shown("CommonConsumeTip"));
    EXPECT_EQ(held(bun), buns);
}

}    // namespace

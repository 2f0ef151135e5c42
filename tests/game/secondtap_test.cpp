// The second of two quick taps meets what has come up under the finger. It spends nothing there.
#include "Classes/Core/role/RoleRaid.h"
#include "protocol/exploration.h"
#include "protocol/role.h"
#include "stage/Touch.h"
#include "tests/Owning.h"
#include "tests/Shop/DrawShow.h"

namespace {

// Taps a button and then the same spot on the screen again, and checks that the second tap has
// cost nothing. The spot is worked out before the first tap, because the button may be gone after
// it; the second tap goes to the bare point and meets whatever lies there by then. Each test first
// gives the player what he could spend, goes to the page, taps, and compares what he holds or
// which screen is up. Where the first tap itself costs something, the expected amount has room for
// that one price only.
class SecondTap : public Owning {
protected:
    // The reply to the first one is there by then.
    static void tapTwice(const char* name, float between = 0.3f) {
        const stage::Node& button = play::find(name);
        const stage::Size size = button.getContentSize();
        const stage::Point middle = button.convertToWorldSpace({size.width / 2, size.height / 2});
        const float usual = std::exchange(play::rest, between);
        tap(name);
        play::rest = usual;
        stage::touches().tap(0, middle);
        play::wait(1);
    }
    // And goes on tapping there, as each thing that is presented wants a tap, until the buttons below all ten come up.
    static void tapThroughTen(const char* name) {
        // A point inside the button, turned into one of the screen, so it stays put when the
        // button goes.
        const stage::Point finger = play::find(name).convertToWorldSpace({60, 40});
        // The first round taps the button itself. The limit ends a show that never comes to its
        // buttons after about 30 seconds.
        for (int taps = 0; taps < 100 && !shown("NodeBtn"); ++taps) {
            stage::touches().tap(0, finger);
            play::wait(0.3f);
        }
        // This is the tap in question: the buttons are up now, and it must not set off another
        // ten.
        stage::touches().tap(0, finger);
        play::wait(1);
        EXPECT_TRUE(shown("TenAgain"));
    }
};

}    // namespace

TEST_F(SecondTap, DrawsNoHeroes) {
    constexpr int purpleToken = 133;
    order("level 60");
    mainScene().request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{3, 1});    // he has seen the offer of the card
    own(purpleToken, 100);
    mainScene().enterFightHeroReplace(0, 0, 0);
    play::wait(1);
    tapTwice("ChangeHeroLayer.toZhaoxianClick");
    ASSERT_TRUE(shown("BagHeroLayer"));
    EXPECT_EQ(held(purpleToken), 100);

    tap("ZiKaTenBtn");
    tap("BtnJump");
    watchDraw();
    tapTwice("RecruitBulletin10.OK");
    // The ten cost 10 of the 100. The tap after the one that closes their list adds nothing.
    EXPECT_EQ(held(purpleToken), 90);

    tap("ZiKaOneBtn");
    watchDraw();
    tapTwice("continueC");
    // Two single draws, one from the page and one from the button that goes on: 90 - 1 - 1. A
    // third would leave 87.
    EXPECT_EQ(held(purpleToken), 88);
}

TEST_F(SecondTap, DrawsNoTenMoreAfterTheLastHero) {
    constexpr int purpleToken = 133;
    order("level 60");
    mainScene().request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{3, 1});
    own(purpleToken, 100);
    mainScene().enterZhaoxianLayer(BagHeroLayerHeroBiaoQian{});
    play::wait(1);
    tapThroughTen("ZiKaTenBtn");
    // One draw of ten. Another one would leave 80.
    EXPECT_EQ(held(purpleToken), 90);
}

TEST_F(SecondTap, OpensNoBoxes) {
    setValue(RV_YUANBAO, 5000);
    mainScene().enterEquipRecycle(true, 0, 0);
    play::wait(1);
    tapTwice("jinBtnClick");
    EXPECT_EQ(value(RV_YUANBAO), 5000);
    tap("ten");
    play::wait(2);
    // Read after the first ten, so that only the price of the repeated ones counts below.
    const int left = value(RV_YUANBAO);
    tapTwice("retrycallback");
    // The first tap pays 1600 for ten more. Had the second paid too, 3200 would be gone.
    EXPECT_EQ(value(RV_YUANBAO), left - 1600);
}

TEST_F(SecondTap, OpensNoDivineBox) {
    constexpr int ember = 522;
    // The player of the fixture makes way for another one, who has come further.
    Role::delSelf();
    enter("veteran");
    own(ember, 230);
    mainScene().enterEquipRecycle(true, 1, 0);
    play::wait(1);
    if (shown("Activity_SuperMonth_Weapon")) press("Activity_SuperMonth_Weapon.closeBtn");
    tap("EquipRecycleLayer_SW.one");
    // Each round waits a second and taps the show onwards, until the button to go back is there or
    // ten rounds are over.
    for (int i = 0; i < 10 && !shown("comeBack"); ++i) play::wait(1), play::tap(stage::Point{320, 1000});
    // What the single draw cost is already off, so going back must leave this number as it is.
    const int left = held(ember);
    tapTwice("comeBack");
    EXPECT_EQ(held(ember), left);
    tapThroughTen("EquipRecycleLayer_SW.ten");
    EXPECT_EQ(held(ember), left - 100);
}

TEST_F(SecondTap, MeltsNoPieces) {
    constexpr int ironSword = 10001;
    order("level 60");
    own(ironSword, 4);
    mainScene().enterEquipRecycle(true, 0, 1);
    play::wait(1);
    tapTwice("PutIN");
    EXPECT_TRUE(shown("EquipRecycleLayer.Compose"));
    // The first tap lays the swords in, and they still count as held. Only melting would take
    // them.
    EXPECT_EQ(held(ironSword), 4);
}

TEST_F(SecondTap, ReplacesNoHero) {
    Role::delSelf();
    enter("veteran");
    const int64_t first = Role::self()->getHeroByPos(1)->info.uuid;
    tap("SelectHeroBtn");
    play::wait(1);
    tapTwice("changeHeroBtn", 0.25f);    // while the list still grows
    EXPECT_EQ(Role::self()->getHeroByPos(1)->info.uuid, first) << "he hasn't chosen yet";
}

TEST_F(SecondTap, StrengthensNoTreasure) {
    constexpr int seal = 12001, stone = 119;
    order("level 60");
    // He gets plenty of stones and silver, so that the count below doesn't stay the same merely
    // because he can't pay.
    own(stone, 100);
    setValue(RV_SILVER, 1000000);
    mainScene().selectBaowuBag();
    mainScene().enterBaowuInfo(own(seal), 1);
    play::wait(1);
    tapTwice("BaoWuInfo.qianghua_bnt1");
    EXPECT_TRUE(shown("BaoWuQiangHuaNewest"));
    EXPECT_EQ(held(stone), 100);
}

TEST_F(SecondTap, DoublesNoFinds) {
    constexpr int guanYu = 25002;
    for (const char* seen : {"FindChooseLayerIntrPic", "FindChooseLayerIntrPic2"}) userDefaults().setBool(seen, true);
    order("level 60");
    order("won 6 4");
    own(guanYu);
    mainScene().request(STRUCT_NCS_ROLE_EXPOLRE_START{1, {guanYu}}, {.wait = true});
    order("skip 1h");
    // Set after the search has begun and its hour has passed, so that neither can change the
    // amount compared below.
    setValue(RV_YUANBAO, 5000);
    mainScene().enterPveLayer(false);
    play::wait(3);
    tap("Activity_shouchong.close_btn");
    play::wait(1);
    tapTwice("FindBtn");
    EXPECT_TRUE(shown("FindChooseLayer"));
    EXPECT_EQ(value(RV_YUANBAO), 5000);
}

TEST_F(SecondTap, SearchesNoSecretPath) {
    userDefaults().setBool("PvpCityChooseLayerIntrPic", true);
    order("level 40");
    mainScene().enterPvpCityChooseLayer();
    play::wait(1);
    tapTwice("menuCallbackTreasureRoute");
    EXPECT_TRUE(shown("BaoWuMysteryLayer.tansuo"));
    EXPECT_EQ(role<RoleRaid>().mysteryPath.points, 0);
}

TEST_F(SecondTap, EndsNoSearch) {
    Role::delSelf();
    enter("veteran");
    tap("PvpRankBtn");
    play::wait(1);
    tapTwice("Fightbtn");
    // Either the search still goes on and can be called off, or the page from which it starts its
    // wait is up.
    EXPECT_TRUE(shown("lblCancel") || shown("PvpRankStandbyLayer"));
}

TEST_F(SecondTap, AnswersNoQuestion) {
    constexpr int artOfWar = 749101;
    order(format("give %d 3", artOfWar));
    const size_t books = Role::self()->bag.bagBooks.size();
    mainScene().enterGoldPalaceXishouLayer(0);
    play::wait(1);
    tapTwice("ProfessionalBook_Xishou.ok");
    EXPECT_TRUE(shown("CommonConsumeTip.OKButton"));
    // The question is still open, so no book may have gone yet.
    EXPECT_EQ(Role::self()->bag.bagBooks.size(), books);
}

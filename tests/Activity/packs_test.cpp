// Packs that are offered for two hours.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleShops.h"
#include "protocol/offer.h"
#include "server/Deeds.h"
#include "server/Hooks.h"

namespace {

// Follows packs from the offer until they are bought or run out. A test either brings the
// conditions about or offers a pack outright by its id, then checks the list kept for the role and
// the buttons and windows on the screen. The hundreds of an id go with the button that opens it: 1
// for LevelPack, 2 for LimitPack, 3 for HeroPack, 4 for GrowthPack. A pack has to be on offer
// before its button can be tapped, and time is moved by orders to the server.
constexpr int level15 = 101, level30 = 102, weekend = 201, victory = 202, duel = 203, zhaoYun = 301, guanYu = 302, taishiCi = 303,
              anyStars = 401, awakening = 402;

class Packs : public Events {
protected:
    void offer(int pack) { order(format("pack %d", pack)); }
    static void comeHome() { mainScene().enterMainPage(), play::wait(1); }
    static void openBy(const char* button) { tap(button), play::wait(0.5f); }
    // The ids come in the order of the role's container, and the tests compare them just so: 203
    // for the duel is expected before the heroes' 301 to 303, although its fight is reported after
    // the heroes are won.
    static std::vector<int> offered() {
        std::vector<int> ids;
        for (const auto& [id, pack] : role<RoleShops>().limitTimeGifts) ids.push_back(id);
        return ids;
    }
};

}    // namespace

TEST_F(Packs, ComeByTheirFirstCondition) {
    const auto happen = [&](const std::function<void(server::Player&, server::Answer&)>& f) {
        server().happen(f);
        play::wait(0.1f);
    };
    order("give 25001 1");
    EXPECT_TRUE(offered().empty()) << "not without the calendar";
    order("calendar");
    // The level jumps from 14 to 16, and the pack for 15 comes all the same.
    order("level 14"), order("level 16"), order("give 25002 1"), order("give 25004 1");
    happen([](server::Player& p, server::Answer& a) {
        did(p, server::Deed::ArenaFight, 1, a);
        did(p, server::Deed::HeroStar, 1, a, 25004);
    });
    EXPECT_EQ(offered(), (std::vector{level15, duel, zhaoYun, guanYu, taishiCi})) << "also of whom he won before";
    happen([](server::Player& p, server::Answer& a) {
        // The same deed was reported above and didn't bring the pack for stars. The hero's own
        // count has to rise first, and then the deed is reported again.
        for (const auto& [uuid, hero] : p.items())
            if (hero.itemId == 25004) p.change(uuid)->heroStar = 6;
        did(p, server::Deed::HeroStar, 1, a, 25004);
    });
    EXPECT_EQ(offered(), (std::vector{level15, duel, zhaoYun, guanYu, taishiCi, anyStars}));

    order("skip 63h");    // Saturday, one o'clock
    // By now the two hours of the earlier packs are over, and a second copy of a hero doesn't
    // bring his pack back, so just the weekend's is left.
    order("give 25002 1");
    logInAgain();
    EXPECT_EQ(offered(), std::vector{weekend});
    order("skip 1d");
    logInAgain();
    EXPECT_TRUE(offered().empty());
}

TEST_F(Packs, PopUpOnceAndOneAtATime) {
    for (const int pack : {level30, weekend, zhaoYun}) offer(pack);
    comeHome();
    EXPECT_TRUE(shown("Limit_LimitPack.weekend_node")) << "the level's pack waits for just its level";
    tap("closeBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("Limit_HeroPack"));
    tap("Limit_HeroPack.closeBtn");
    // Both packs have been shown and closed, so this visit opens nothing.
    comeHome();
    EXPECT_FALSE(shown("closeBtn"));
    setValue(RV_LEVEL, 30);
    comeHome();
    EXPECT_EQ(text("newLv"), "30");
}

TEST_F(Packs, OneTierOfALevelIsBought) {
    offer(level30), offer(level15);
    openBy("LevelPack");
    EXPECT_EQ(text("newLv"), "15");
    EXPECT_TRUE(shown("IMG_Diamond1") && shown("IMG_RMB2") && shown("item2_3") && !shown("item2_4"));
    // One ingot short of the price. With exactly 100 the purchase goes through and leaves 0.
    setValue(RV_YUANBAO, 99);
    tap("MoneyBtn1Click");
    confirm();
    EXPECT_TRUE(says("FAMILY_JINBI_BUZU"));
    setValue(RV_YUANBAO, 100);
    tap("MoneyBtn1Click");
    confirm();
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(value(RV_YUANBAO), 0);
    EXPECT_FALSE(shown("Limit_LevelPack"));
    EXPECT_NE(server().order("pay 3001"), "") << "another tier of the same pack";

    openBy("LevelPack");
    tap("MoneyBtn3Click");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(purpleToken), 9);
    EXPECT_FALSE(shown("LevelPackBtn"));
}

TEST_F(Packs, MoneyCannotBeReplacedByIngots) {
    offer(weekend);
    mainScene().request(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY{weekend, 0});
    EXPECT_FALSE(gotAGift());
    EXPECT_TRUE(says("ASSOCIATION_MALL_BUY_FAIL"));
    EXPECT_TRUE(shown("LimitPackBtn"));
}

TEST_F(Packs, APaymentEndsOnlyItsOwnPack) {
    offer(victory), offer(guanYu);
    openBy("LimitPack");
    recharge(3021);
    EXPECT_TRUE(shown("Limit_LimitPack"));
    EXPECT_FALSE(shown("HeroPackBtn"));
}

// The firm may report it days later.
TEST_F(Packs, APaymentOfLastWeekBringsItsPackAndLeavesThisWeeks) {
    SimulatedPhone::Arguments ordered;
    auto& recharges = simulatedPhone().methods["Recharge"];
    // Copies the handler before the next line replaces it through the reference. The replacement
    // just records the order, and calling the copy a week later delivers the payment.
    const auto takesMoney = recharges;
    recharges = [&](const SimulatedPhone::Arguments& order) { return ordered = order, ""; };
    offer(duel);
    openBy("LimitPack");
    tap("lingqu");
    play::wait(0.5f);
    order("skip 1w");
    offer(duel);
    takesMoney(ordered);
    play::wait(1);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(purpleToken), 3) << "and no mere ingots";
    EXPECT_TRUE(shown("LimitPackBtn"));

    recharge(3012);
    EXPECT_FALSE(shown("LimitPackBtn"));
}

TEST_F(Packs, GoWhenTheyRunOut) {
    offer(victory);
    openBy("LimitPack");
    // Two hours are 7200 seconds, so about ten remain, and the wait of 12 below outlasts them.
    order("skip 7190s");
    EXPECT_TRUE(text("lblTime").starts_with("00:00:0"));
    play::wait(12);
    EXPECT_FALSE(shown("Limit_LimitPack"));
    EXPECT_FALSE(shown("LimitPackBtn"));
    const int before = value(RV_YUANBAO);
    // The window is gone, so the request is sent directly; it must bring nothing and cost nothing.
    mainScene().request(STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY{victory, 0});
    EXPECT_FALSE(gotAGift());
    EXPECT_EQ(value(RV_YUANBAO), before);
}

TEST_F(Packs, AListLosesThePackThatEnds) {
    offer(taishiCi);
    order("skip 1h");
    offer(zhaoYun), offer(guanYu);
    EXPECT_TRUE(shown("HeroPackBtn.tips"));
    openBy("HeroPack");
    EXPECT_EQ(text("lblHeroName"), "Guan Yu");
    // Guan Yu's pack is new and would show 01:59. The hour left is Taishi Ci's, so the clock
    // follows the pack that ends first, though another is chosen.
    EXPECT_TRUE(text("lblTime").starts_with("00:59:"));
    tap("HeroBtn", 2);
    EXPECT_EQ(text("lblHeroName"), "Taishi Ci") << "he is as rare as Guan Yu, and rarer than Zhao Yun";
    EXPECT_EQ(count("HeroList.tips"), 2);

    order("skip 1h");
    // Taishi Ci, who was chosen, has run out, so the page falls back to the first of the two that
    // remain.
    EXPECT_EQ(count("HeroBtn"), 2);
    EXPECT_EQ(text("lblHeroName"), "Guan Yu");
    tap("HeroBtn", 2);
    tap("lingqu");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(count("HeroBtn"), 1);
    EXPECT_FALSE(shown("HeroPackBtn.tips"));
    tap("HeroBtn");
    recharge(3021);
    EXPECT_FALSE(shown("Limit_HeroPack"));
}

TEST_F(Packs, ThoseForAnyHeroStandFirst) {
    offer(awakening), offer(anyStars);
    openBy("GrowthPack");
    EXPECT_EQ(text("lblHeroName"), textOf("LIMIT_HERO_ANY_NAME"));
    EXPECT_EQ(text("condition_txt"), textOf("LIMIT_HERO_GROW_TYPE_1", 5));
    tap("HeroBtn", 2);
    EXPECT_EQ(text("condition_txt"), textOf("LIMIT_HERO_GROW_TYPE_2", 2));
}

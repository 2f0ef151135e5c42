// The towers' screen.
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/TowerValues.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/HeroValues.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TowerRules.h"
#include "protocol/tower.h"
#include "stage/Menu.h"
#include "tests/Heroes/Veteran.h"

namespace {

// A fixture for the screen where two towers of each class are raised with materials. Each tower
// has three levels: range, speed ("cd" in the names of the nodes) and factor. Tests act through
// buttons and swipes, then compare the labels, the stock and the levels. Where a test starts from
// raised towers and goes on to buy a step, it writes them both to the server and to the game's own
// role, because the page draws from one and the other decides.
class Towers : public Veteran {
protected:
    static constexpr int gear = 90;

    static void open() {
        mainScene().selectTowerStrength();
        play::wait(1);
    }
    // Slot 0 is the first tower of the class, and another slot the second. The three levels are
    // copied, so a result doesn't change with later steps.
    static std::vector<int> levels(int type, int slot) {
        const TowerLvInfo& towers = player().getTowerInfoByTowerType(type);
        const int32_t* first = slot ? towers.levels2 : towers.levels1;
        return {first, first + 3};
    }
};

TEST_F(Towers, OneGoesItsWholeWayForWhatItShows) {
    open();
    tap("fa_handler");
    // Each tier takes four steps in each of the three values, then one rise of the tier that adds
    // a level to all three.
    for (int tier = 0; tier < 3; ++tier) {
        for (const auto& [word, item] : {std::pair<std::string, int>{"cd", gear}, {"range", 91}, {"factor", 92}}) {
            // The button for the tier stays hidden until the last of the three values has had its
            // four steps.
            EXPECT_FALSE(shown("lvUpBtn"));
            for (int step = 0; step < 4; ++step) {
                const auto before = stock();
                const int cost = number(word + "Cost");
                const std::string promised = play::shownText(word + "AttrNumPreview");
                tap(word + "StrengthBtn");
                // Comparing the whole change, and not just this item, also proves that a step
                // takes nothing else.
                EXPECT_EQ(changeSince(before), (std::map<int, int>{{item, -cost}}));
                EXPECT_EQ(play::shownText(word + "AttrNumCurrent"), promised);
            }
            EXPECT_FALSE(shown(word + "StrengthBtn"));
        }
        tap("lvUpBtn");
        look("TowerLvUpPrompt");
        tap("TowerLvUpPrompt.closeBtn");
        play::wait(0.5f);
    }
    // Three tiers of 4 + 1 levels make 15. The other class must still be at 0.
    EXPECT_EQ(levels(1, 0), (std::vector{15, 15, 15}));
    EXPECT_EQ(levels(0, 0), (std::vector{0, 0, 0}));
    EXPECT_FALSE(shown("cdStrengthBtn"));
    EXPECT_FALSE(dynamic_cast<stage::MenuItem&>(play::find("lvUpPreviewBtn")).isEnabled());

    // Its class is at the top: the second tower, one step before a tier, can't rise, and the page opens on another class.
    std::ranges::fill(role<RoleCampaign>().towers.towers.at(1).levels2, 4);
    open();
    tap("cdStrengthBtn");
    EXPECT_EQ(levels(0, 0), (std::vector{0, 1, 0}));
}

TEST_F(Towers, WhatTheyGainIsThatOfTheHeroesOnThem) {
    const Hero& zhaoYuns = hero(fighter(0));
    // The values are worked out anew at each call, so the same lambda serves before and after a
    // change of levels.
    const auto onIt = [&] { return towerOfHero(zhaoYuns, 1000, 0); };
    const TowerValues before = onIt();
    const int type = zhaoYuns.row->battleClass;
    for (int& level : role<RoleCampaign>().towers.towers.at(int16_t(type)).levels1) level = 7;
    const TowerValues now = onIt();
    EXPECT_FLOAT_EQ(now.range - before.range, 7 * 3);
    // Speed grows evenly with the level, 15 for each, while the pause between attacks doesn't.
    // That is why 1000 divided by the pause is compared, and not the pause.
    EXPECT_FLOAT_EQ(1000 / now.attackCd - 1000 / before.attackCd, 7 * 15);
    // Two percent a level of an attack of 1000 makes 140 for seven levels. The tolerance of 1
    // allows for rounding.
    EXPECT_NEAR(now.attack - before.attack, 1000 * 7 * 0.02, 1);
    int heroId = zhaoYuns.info.itemId;
    QZGotValue page;
    player().setHeroValueByStasicId(heroId, page);
    EXPECT_EQ(page.range, int(now.range)) << "his page shows it, too";
    // The levels of both towers are added, here 7 + 10 = 17, and the sum counts only up to
    // towerTopLevel.
    for (int& level : role<RoleCampaign>().towers.towers.at(int16_t(type)).levels2) level = 10;
    EXPECT_FLOAT_EQ(onIt().range - before.range, towerTopLevel * 3) << "both together, up to the top of one";
    EXPECT_EQ(onIt().strengthLevel, towerTopTier) << "its sign in the battle";
    // Without this the second tower's levels would still be in the role when the page is opened
    // for the first tower's numbers.
    for (int& level : role<RoleCampaign>().towers.towers.at(int16_t(type)).levels2) level = 0;
    open();
    // The class is the index of its tab, so the order of these names must stay that of the
    // classes, 0 to 3.
    tap(std::array{"gong_handler", "fa_handler", "jun_handler", "pao_handler"}[size_t(type)]);
    EXPECT_EQ(std::pair(number("rangeAttrNumCurrent"), number("cdAttrNumCurrent")), std::pair(150 + 7 * 3, 600 + 7 * 15));
}

TEST_F(Towers, SwipeAndTapBringTheOtherCardWithItsValues) {
    open();
    play::drag(stage::Point{300, 450}, {-60, 0});    // too low
    tap("rangeStrengthBtn");
    // The same swipe higher up does turn the card. The second tower has no levels yet and shows
    // the bare range of 150, though the first was just raised.
    play::drag(stage::Point{300, 620}, {-60, 0});
    play::wait(0.5f);
    EXPECT_EQ(number("rangeAttrNumCurrent"), 150);
    tap("cdStrengthBtn");
    play::tap(stage::Point{390, 720});
    play::wait(0.5f);
    // Back on the first card, 150 + 3 shows the one step that was bought before the swipe.
    EXPECT_EQ(number("rangeAttrNumCurrent"), 153);
    EXPECT_EQ(levels(0, 0), (std::vector{1, 0, 0}));
    EXPECT_EQ(levels(0, 1), (std::vector{0, 1, 0}));
}

TEST_F(Towers, TheSecondRisesFromItsOwnValues) {
    happen([](server::Player& p) { std::ranges::fill(p.role().towers.towers.at(0).levels2, 4); });
    std::ranges::fill(role<RoleCampaign>().towers.towers.at(0).levels2, 4);
    open();
    play::drag(stage::Point{300, 620}, {-60, 0});
    play::wait(0.5f);
    tap("lvUpBtn");
    play::wait(0.5f);
    // Four levels give 600 + 4 * 15 = 660, and the rise of the tier adds a fifth: 675. The first
    // tower's levels, all 0, would have given other numbers.
    EXPECT_EQ(texts({"oldCD", "newCD"}), (Texts{"660", "675"}));
}

TEST_F(Towers, TakeNothingMoreOfWhatBothTogetherHaveAtTheTop) {
    // Puts the first tower at 10 with a speed of its own and the second at one level throughout,
    // then tells whether the buttons for speed and range are offered.
    const auto showWith = [this](int firstSpeed, int second) {
        const auto raise = [=](TowerLvInfo& towers) {
            std::ranges::fill(towers.levels1, 10);
            std::ranges::fill(towers.levels2, second);
            towers.levels1[TowerSpeed] = firstSpeed;
        };
        happen([&](server::Player& p) { raise(p.role().towers.towers.at(0)); });
        raise(role<RoleCampaign>().towers.towers.at(0));
        open();
        tap("gong_handler");
        return std::pair(shown("cdStrengthBtn"), shown("rangeStrengthBtn"));
    };
    // 10 + 4 = 14 leaves room for one more level in each value.
    EXPECT_EQ(showWith(10, 4), std::pair(true, true));
    // 11 + 4 = 15 fills the speed, while the range still stands at 14.
    EXPECT_EQ(showWith(11, 4), std::pair(false, true)) << "its speed gains nothing any more";
    const auto before = stock();
    // The request goes past the hidden button, so it's the server that has to refuse. An unchanged
    // stock shows that nothing was paid.
    mainScene().request(STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST{0, 0, TowerSpeed});
    play::wait(0.5f);
    EXPECT_TRUE(changeSince(before).empty());

    play::drag(stage::Point{300, 620}, {-60, 0});    // the second rises once more, and both are finished
    play::wait(0.5f);
    tap("lvUpBtn");
    play::wait(0.5f);
    tap("TowerLvUpPrompt.closeBtn");
    play::wait(0.5f);
    // With 10 + 5 = 15 in range and factor, and more in speed, neither tower has a step left to
    // offer.
    EXPECT_EQ(levels(0, 1), (std::vector{5, 5, 5}));
    EXPECT_FALSE(shown("rangeStrengthBtn") || shown("lvUpBtn"));
}

TEST_F(Towers, ANewStarShinesAsSoonAsBothTogetherHaveIt) {
    // Together the towers have 4 + 1 = 5 in range and factor but only 4 + 0 in speed, so a single
    // step of speed completes the five.
    const auto raise = [](TowerLvInfo& towers) {
        std::ranges::fill(towers.levels1, 4);
        std::ranges::fill(towers.levels2, 1);
        towers.levels2[TowerSpeed] = 0;
    };
    happen([&](server::Player& p) { raise(p.role().towers.towers.at(0)); });
    raise(role<RoleCampaign>().towers.towers.at(0));
    open();
    tap("gong_handler");
    // The second card must be in front, as the step that's missing is to be bought for that tower.
    play::drag(stage::Point{300, 620}, {-60, 0});
    play::wait(0.5f);
    EXPECT_FALSE(shown("spLv"));
    tap("cdStrengthBtn");
    EXPECT_TRUE(shown("spLv"));
}

TEST_F(Towers, TooFewMaterialsOpenTheTip) {
    loseSpare({gear});
    // A first step costs five, so four leave him one short, and the single one gained further down
    // makes it exact.
    gain(gear, 4);
    open();
    tap("cdStrengthBtn");
    look("TowerLvUpNeedMoreMaterialTip");
    EXPECT_EQ(levels(0, 0), (std::vector{0, 0, 0}));
    tap("TowerLvUpNeedMoreMaterialTip.okClick");
    gain(gear, 1);    // just enough
    tap("cdStrengthBtn");
    EXPECT_EQ(levels(0, 0), (std::vector{0, 1, 0}));
    EXPECT_EQ(held(gear), 0);
    // One level of speed on the bare 600 adds 15.
    EXPECT_EQ(number("cdAttrNumCurrent"), 615);
}

}    // namespace

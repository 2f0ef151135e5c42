// The outcome of fights that the player doesn't watch.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "protocol/reward.h"
#include "tests/Looks.h"

namespace {

// Opens the result window of skipped fights directly with chosen rewards, as a win, a boss fight,
// a hero story or a defeat, and checks what it shows. The rewards go through the main scene or the
// hero story call into numbered slots, which are then read back by name and position. Most cases
// open the window again over the last one, so they also show that nothing stays behind from the
// result before.
constexpr uint8_t experience = 1, silver = 2, item = 5, ingots = 6;

class SkippedFight : public Looks {
protected:
    SkippedFight() : Looks(false) { enter("veteran"); }
    // A damage of -1 means that no damage is told. 0 is a real value and is shown as such.
    static void won(const std::vector<FightBooties>& booties, const std::vector<FightBooties>& extra = {}, int damage = -1) {
        mainScene().enterFastSkipFightResultLayerWin(booties, extra, damage);
        look("FastSkipFightResultLayer");
    }
    static float placeOf(int slot) { return play::find(format("NodeItem%d", slot)).getPositionX(); }
};

}    // namespace

TEST_F(SkippedFight, ShowsWhatWasWonAroundTheMiddle) {
    // Six entries end in four slots. The item 987654 takes none, and silver comes before ingots
    // although it was given after them.
    won({{ingots, 5}, {item, 1, 987654}, {silver, 700}, {item, 2, 10}, {experience, 30}}, {{item, 3, 10}});
    EXPECT_EQ(play::shownText("ItemNum1"), "700");    // what is unknown takes no place
    EXPECT_EQ(play::shownText("ItemNum2"), "5");
    EXPECT_TRUE(shown("ItemNum3") && !shown("NodeItem4") && !shown("NodeDam"));
    // Slots 0 and 3 add up to twice the middle, 320. With a step of 140 the four stand at 110,
    // 250, 390 and 530.
    EXPECT_FLOAT_EQ(placeOf(0) + placeOf(3), 640);
    EXPECT_FLOAT_EQ(placeOf(2) - placeOf(1), 140);
    // The error must be announced before the call that raises it. Seven rewards meet five places,
    // and the fifth then stands at 540, which is 320 + 2 * 110: a fuller row moves closer
    // together.
    expectError("has places for 5 of 7 rewards");
    won(std::vector<FightBooties>(7, {silver, muchMoney}));
    EXPECT_FLOAT_EQ(placeOf(4), 540);
    won({});
    EXPECT_TRUE(shown("NodeWin") && !shown("NodeItem0"));
}

TEST_F(SkippedFight, ABossFightTellsItsDamage) {
    won({{silver, 700}}, {}, muchMoney);
    EXPECT_EQ(play::shownText("damageValue"), "99999999");
    EXPECT_FALSE(shown("herostory_node")) << "the boss still stands";
    won({}, {}, 0);
    EXPECT_EQ(play::shownText("damageValue1"), "0");
    EXPECT_FALSE(shown("NodeWin"));
}

TEST_F(SkippedFight, AHeroStoryGivesBootyAfterADefeatToo) {
    expectError("has places for 5 of 7 rewards");
    role<RoleBosses>().heroStoryId = 0;
    // The flag chooses the window's look: true brings herostory_node, false brings common_bg.
    // Booty is given in both cases, and seven entries again fill only five slots.
    calls::showSkippedHeroStory(std::vector<FightBooties>(7, {item, 12, 10}), true);
    look("FastSkipFightResultLayer");
    EXPECT_TRUE(shown("herostory_node") && shown("NodeItem4") && !shown("common_bg") && !shown("mark_double"));
    calls::showSkippedHeroStory({{item, 12, 10}}, false);
    look("FastSkipFightResultLayer");
    EXPECT_TRUE(shown("common_bg") && !shown("herostory_node") && !shown("NodeItem1"));
}

TEST_F(SkippedFight, ADefeatOffersWaysToGrow) {
    mainScene().enterFastSkipFightResultLayerFail();
    look("FastSkipFightResultLayer");
    EXPECT_FALSE(shown("NodeWin"));
    tap("Btn_EquipLvUp");
    play::wait(0.5f);
    EXPECT_FALSE(shown("FastSkipFightResultLayer"));
    // Both buttons leave the window for the same hero screen but open a different part of it, so
    // the window is opened anew for each.
    for (const auto& [way, floor] : {std::pair("Btn_HeroStar", "NodeStar"), {"Btn_HeroWake", "NodeWakeUp"}}) {
        mainScene().enterFastSkipFightResultLayerFail();
        play::wait(0.5f);
        tap(way);
        play::wait(1);
        EXPECT_TRUE(shown(std::string("FightHeroUPAll.") + floor)) << way;
    }
    mainScene().enterFastSkipFightResultLayerFail();
    play::wait(0.5f);
    play::tap(stage::Point{320, 100});
    play::wait(0.5f);
    EXPECT_FALSE(shown("FastSkipFightResultLayer"));
}

// The pop-up that shows what was received.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "app/play/Eye.h"
#include "protocol/reward.h"
#include "stage/Node.h"
#include "tests/Game.h"

namespace {

// Opens the pop-up for received rewards and reads where its cells stand and how often its callback
// ran. Rewards beyond one screenful, and those that arrive while it is open, follow after OK, and
// closed rises only when the last of them is confirmed. show sets the callback after the prompt is
// entered, and it runs even if the rewards needed no pop-up.
class Gifts : public Game {
protected:
    static std::vector<RewardItem> legs(size_t count) {
        return std::vector<RewardItem>(count, {.kind = DropKind::Item, .id = 99, .count = 1});
    }
    void show(const std::vector<RewardItem>& rewards) {
        mainScene().enterGiftBagPrompt(rewards);
        mainScene().setGiftBagCallBack({&mainScene(), [this](GameMainScene*) { ++closed; }});
    }
    // Lists the places in the order of the children, so one comparison checks number, order and
    // position of the cells.
    static std::string cells() {
        std::string places;
        const auto& shelf = play::find("BagGiftOpenInfo.ScrollView");
        for (const auto& cell : shelf.getChildren()) places += format("%.0f,%.0f ", cell->getPositionX(), cell->getPositionY());
        return places;
    }
    int closed = 0;
};

}    // namespace

TEST_F(Gifts, StandInRowsOfFour) {
    show(legs(5));
    play::wait(1);
    // Cells are 120 apart and each row is centred by itself: n cells start at -60 x n, so four
    // start at -240 and the fifth, alone, stands at -60. Rows are 150 apart around -75.
    EXPECT_EQ(cells(), "-240,0 -120,0 0,0 120,0 -60,-150 ");
    EXPECT_EQ(play::misplaced(play::find("BagGiftOpenInfo")), "");
    tap("OK");
    EXPECT_EQ(closed, 1);
    play::wait(0.5f);
    show(legs(17));    // more than the screen has room for
    play::wait(1);
    EXPECT_EQ(play::misplaced(play::find("BagGiftOpenInfo")), "");
    tap("OK");
    // Of the 17, 16 fill the first screen, four rows of four. This OK only brings up the last one,
    // so the count stays where it was.
    EXPECT_EQ(closed, 1);
    play::wait(1);
    EXPECT_EQ(cells(), "-60,-75 ");
    tap("OK");
    EXPECT_EQ(closed, 2);
    play::wait(0.5f);
    EXPECT_FALSE(shown("BagGiftOpenInfo"));
    show(legs(1));    // from the start again
    play::wait(1);
    EXPECT_EQ(cells(), "-60,-75 ");
}

TEST_F(Gifts, WhatComesMeanwhileFollowsAndWhoWaitsForTheEndWaitsForIt) {
    show(legs(1));
    // Comes before the first pop-up is confirmed, so it has to queue. The callback then belongs to
    // the end of the queue.
    mainScene().enterGiftBagPrompt(legs(2));
    play::wait(1);
    EXPECT_EQ(cells(), "-60,-75 ");
    tap("OK");
    EXPECT_EQ(closed, 0);
    play::wait(2);
    EXPECT_EQ(cells(), "-120,-75 0,-75 ");
    tap("OK");
    EXPECT_EQ(closed, 1);
}

TEST_F(Gifts, FlyToWhereTheyAreCounted) {
    show(legs(2));
    play::wait(1);
    tap("OK");
    // OK sends one picture for each reward to this layer, and each is removed when its flight
    // ends.
    const stage::Node& flying = *mainScene().checkAnimationLayer();
    EXPECT_EQ(flying.getChildrenCount(), 2);
    play::wait(1);
    EXPECT_EQ(flying.getChildrenCount(), 0);
}

TEST_F(Gifts, CloseByATapOutsideOnceAllIsShown) {
    const stage::Point outside{20, 20};
    show(legs(1));
    // Too early: the cells are still appearing, and the tap must not close the pop-up over them.
    play::tap(outside);
    EXPECT_EQ(closed, 0);
    play::wait(1);
    play::tap(outside);
    EXPECT_EQ(closed, 1);
}

TEST_F(Gifts, AreToldInWordsWithoutAPicture) {
    // Stamina and endurance are told in one line of words, joined without a gap. The kind 200 adds
    // nothing to it.
    show({{.kind = DropKind::Stamina, .count = 20}, {.kind = DropKind::Endurance, .count = 5}, {.kind = 200, .count = 1}});
    EXPECT_FALSE(shown("BagGiftOpenInfo"));
    EXPECT_TRUE(play::reads(textOf("USE_TILI_ITEM", 20) + textOf("USE_NAILI_ITEM", 5)));
    EXPECT_EQ(closed, 1);    // nothing to wait for
}

TEST_F(Gifts, OfAllOtherDropsHaveAPicture) {
    // Walks through the whole drop table, so a new row with an item that has no data fails here
    // under the id of its drop.
    for (const auto [id, drop] : DropTableData::dataMap)
        for (const auto& group : drop->groups)
            for (const DROPITEM& one : group)
                if (one.type != DropKind::Stamina && one.type != DropKind::Endurance)
                    EXPECT_TRUE(RoleAssist::getItemDataByDropType(DROP_TYPE{one.type}, one.id)) << id;
}

TEST_F(Gifts, ShowInTheChestThatBroughtThem) {
    mainScene().enterBoxEffect({{.kind = DropKind::Item, .id = 133, .count = 3}});
    play::wait(1);
    EXPECT_EQ(play::shownText("BoxEffect.name"), "Purple Token");
    tap("closecallback");
    play::wait(0.5f);
    EXPECT_FALSE(shown("BoxEffect"));
}

// The smith's boxes of equipment: what they cost, what is sure to be in them, and the event that makes them cheaper.
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Equip.h"
#include "protocol/gift.h"
#include "server/BareLine.h"
#include "tests/Activity/Events.h"

namespace {

// Plays the smith's page as a player would: the tests set the purse and the bag, tap through the
// dialogs and compare the labels with what the role then holds. Boxes brings each test to that
// page with 5000 ingots and the sale closed. Steps build on one another, since each ten that is
// opened changes the ingots, the bag and the count towards the fiftieth. The last test compares
// drop tables and sends the server requests that no button offers.
constexpr int bronze = 1, gold = 3, key = 2, box = 5, shownDrop = 1101, prizes = 736114, sale = 736012;

class Boxes : public Events {
protected:
    Boxes() {
        setValue(RV_YUANBAO, 5000);
        // Prices are checked to the ingot, so a sale that happens to run must not lower them.
        close(sale);
        mainScene().enterEquipRecycle(true, 0, 0);
        play::wait(1);
    }
    static std::set<int> itemsOf(int dropId) {
        std::set<int> items;
        for (const RewardItem& reward : drops(dropId)) items.insert(reward.id);
        return items;
    }
    // Leaves the result window open if the purchase succeeds; the caller has to tap
    // "closecallback" before the next ten.
    static void openTen(const char* kind) {
        play::wait(1);
        tap(kind);
        play::wait(0.6f);
        tap("ten");
        play::wait(2);
    }
};

}    // namespace

TEST_F(Boxes, ABoxAndItsKeyOpenItAndIngotsPayForWhatIsMissing) {
    own(key, 10);
    own(box, 4);
    EXPECT_TRUE(shown("tongfree") && !shown("jinfree"));
    EXPECT_EQ(text("tongxiangziNumber"), "4");
    tap("tongBtnClick");
    play::wait(0.6f);
    look("Activity_kaixiangzi_Choose");
    EXPECT_TRUE(shown("thisfree") && !shown("onebg"));
    EXPECT_FALSE(shown("tenfree"));
    // Ten openings need 10 keys and 10 boxes, and a missing piece costs 10 ingots: 6 boxes are
    // missing, so 60.
    EXPECT_EQ(text("tenrmb"), "60");
    const int before = ingots(), silver = value(RV_SILVER);
    tap("ten");
    play::wait(2);
    look("Activity_kaixiangzi_effect");
    EXPECT_EQ(ingots(), before - 60);
    EXPECT_EQ(held(key) + held(box), 0);
    EXPECT_EQ(std::to_string(value(RV_SILVER) - silver), text("MoneyNum"));
    // The bag is empty now, so all 20 pieces must be paid: 20 * 10 = 200, which makes 260 with the
    // first 60.
    EXPECT_EQ(text("retryyuanbao"), "200");
    tap("retrycallback");
    play::wait(2);
    EXPECT_EQ(ingots(), before - 260);
    tap("closecallback");
    play::wait(1);
    // Two tens are opened, and 50 - 20 = 30 remain until the sure prize.
    EXPECT_EQ(text("perBetter"), "30");

    own(key, 10);
    own(box, 10);
    tap("tongBtnClick");
    play::wait(0.6f);
    EXPECT_TRUE(shown("tenfree") && !shown("tenrmb"));
    dismiss(play::find("Activity_kaixiangzi_Choose"));
    // Without keys and boxes the next ten costs its full 200, which 19 ingots can't pay.
    lose(Role::self()->bag.getItemByID(key)->info.uuid);
    lose(Role::self()->bag.getItemByID(box)->info.uuid);

    setValue(RV_YUANBAO, 19);
    openTen("tongBtnClick");
    EXPECT_EQ(ingots(), 19);
    EXPECT_FALSE(shown("Activity_kaixiangzi_effect"));
}

TEST_F(Boxes, TheFiftiethHoldsAPrize) {
    for (int opened = 10; opened <= 50; opened += 10) {
        const std::set<int> wanted = itemsOf(prizes);
        const auto prizesHeld = [&] {
            int count = 0;
            for (const int item : wanted) count += held(item);
            return count;
        };
        const int before = prizesHeld();
        openTen("tongBtnClick");
        // The fifth ten contains the fiftieth box, so exactly one more item of the prize table
        // must be in the bag.
        if (opened == 50) EXPECT_EQ(prizesHeld(), before + 1);
        tap("closecallback");
    }
    EXPECT_EQ(value(RV_BOXES_OPENED), 50);
    play::wait(1);
    // The countdown starts again at 50 and doesn't stay at 0.
    EXPECT_EQ(text("perBetter"), "50");
}

TEST_F(Boxes, AnEventMakesThemCheaper) {
    EXPECT_FALSE(shown("activitynode"));
    open(sale);
    play::wait(1);
    EXPECT_TRUE(shown("activitynode"));
    EXPECT_EQ(text("discountlabel"), "8");
    tap("jinBtnClick");
    play::wait(0.6f);
    look("Activity_kaixiangzi_Choose");
    EXPECT_EQ(text("onermb"), "128");
    const int before = ingots();
    tap("one");
    play::wait(2);
    EXPECT_EQ(ingots(), before - 128);

    EXPECT_EQ(text("retryyuanbao"), "128");
    // The result window stays open while the sale ends, so its label has to change by itself: 160
    // * 0.8 = 128 goes back to 160.
    close(sale);
    play::wait(1);
    EXPECT_EQ(text("retryyuanbao"), "160") << "the sale has ended before his eyes";
    tap("closecallback");
    play::wait(1);
    tap("jinBtnClick");
    play::wait(0.6f);
    EXPECT_EQ(text("tenrmb"), "1600");
    open(sale);
    play::wait(1);
    EXPECT_EQ(text("tenrmb"), "1280");
}

TEST_F(Boxes, AllThatIsShownCanBeInThem) {
    std::set<int> possible = itemsOf(prizes);
    for (const int drop : {736111, 736112, 736113}) possible.merge(itemsOf(drop));
    for (const int item : itemsOf(shownDrop)) EXPECT_TRUE(possible.contains(item)) << item;

    server::BareLine& other = server().bareLine("veteran");
    // Kinds 0 and 4 lie just outside bronze 1 to gold 3, and the counts 0, 2 and -10 are neither
    // one nor ten. Each must open nothing.
    for (const auto& [kind, count] : {std::pair{0, 1}, {4, 1}, {bronze, 0}, {gold, 2}, {bronze, -10}})
        EXPECT_EQ(other.ask<STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE>(STRUCT_NCS_ROLE_OPEN_BOX_REQUEST{kind, count}).count, 0) << kind;
}

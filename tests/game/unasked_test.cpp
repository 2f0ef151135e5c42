// What opens without a tap: it neither is lost nor takes a dialog from the player.
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/public/names/DropKind.h"
#include "app/play/WayHome.h"
#include "app/play/battle.h"
#include "protocol/citywarreport.h"
#include "protocol/mall.h"
#include "tests/Game.h"

namespace {

// Sends goods as the server would, unasked, and looks at when the window that shows them comes up.
// credit() pushes a reward of buns, and the number of buns tells one window from another. goods()
// gives the number in the window and closes it, so that the next can come, or gives an empty
// string if there is none.
struct Unasked : Game {
    void credit(int goods) {
        constexpr int bun = 98;
        server().push(STRUCT_NCS_ROLE_VIPUP{.rewards = {{.kind = DropKind::Item, .id = bun, .count = goods}}});
        play::wait(1);
    }
    static std::string goods() {
        play::wait(2);
        if (!shown("BagGiftOpenInfo")) return "";
        const std::string count = play::shownText("BagGiftOpenInfoCCB.num");
        tap("BagGiftOpenInfo.OK");
        play::wait(2);
        return count;
    }
};

}    // namespace

TEST_F(Unasked, WaitsForADialogAndForABattle) {
    mainScene().NCPlayerCodeExchange();
    play::wait(0.5f);
    credit(3);
    credit(4);
    EXPECT_TRUE(shown("PlayerCodeExchange"));
    tap("PlayerCodeExchange.closeBtn");
    EXPECT_EQ(goods(), "3");
    // Two windows, in the order in which the goods came, and not one with 7.
    EXPECT_EQ(goods(), "4");

    play::enterBattle(1, 1);
    credit(5);
    // This result comes during the battle too, and has to wait until the goods have been seen.
    server().push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_RESULT{20, true});
    play::wait(1);
    play::battle().backGameBtnClickHandler();
    play::wait(5);
    EXPECT_EQ(goods(), "5");
    ASSERT_TRUE(shown("Siegelord_Result_Win"));
    // Taken while the result is still up, to compare with the page after it has closed.
    const auto page = mainScene().m_nLayerState;
    tap("Siegelord_Result_Win");
    play::wait(1);
    EXPECT_EQ(mainScene().m_nLayerState, page) << "it doesn't drag him to the war";
}

// Back in the city all dialogs are closed.
TEST_F(Unasked, WaitsForABrokenLine) {
    mainScene().enterFriendAdd();
    play::wait(0.5f);
    tap("FriendAdd.shurukuang");    // he begins to write
    credit(3);
    server().cut();
    play::wait(1);
    tap("miOK");
    play::wait(5);
    EXPECT_EQ(goods(), "3");
}

TEST_F(Unasked, EndsWithALogOut) {
    mainScene().NCPlayerCodeExchange();
    play::wait(0.5f);
    credit(3);
    GameUtils::ReLogin();
    play::goHome();
    // The new login doesn't bring up what was waiting before it.
    EXPECT_EQ(goods(), "");
}

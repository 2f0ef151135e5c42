// What ends a contest and a ladder fight.
#include "tests/FightPVP/Duels.h"

#include "Classes/Core/role/RoleContest.h"
#include "protocol/contest.h"
#include "protocol/crossladder.h"
#include "stage/Skeleton.h"

using namespace duels;

namespace {

// Plays fights through to their result screens and reads what those screens tell. A contest duel
// and a ladder fight run from a hand-made fight record, while the quick contest result is fed
// straight from a server reply. The constants fill the kind of each booty, and the screens are
// then checked by texts, pictures and visible nodes. A watched duel must be back on the main scene
// before the next one starts.
constexpr uint8_t silverKind = 2, abilityKind = 3, itemKind = 5, ingotsKind = 6, coinsKind = 10;

class PvpResults : public Duels {
protected:
    static void quickResult(bool won, std::vector<FightBooties> booties = {}) {
        STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE reply{.success = true, .money = muchMoney};
        reply.fight.isWin = won;
        reply.fight.booties = std::move(booties);
        mainScene().enterContestPvpFast_Result(reply);
        look("ContestPvpFast_Result");
    }
};

}    // namespace

TEST_F(PvpResults, TheChestMustBeOpenedBeforeHeLeaves) {
    const auto chest = [] {
        return dynamic_cast<stage::SkeletonNode&>(*play::find("NodeSpineBox").getChildren().at(0)).currentAnimation();
    };
    role<RoleContest>().beatenName = longName;
    role<RoleContest>().coinsWon = muchMoney;
    PVPFightInfo record = fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft | Kills, 1000)});
    record.booties = {{silverKind, 700}, {abilityKind, 3}, {itemKind, 1, 987654},
                      {itemKind, 2, 10}, {coinsKind, 30},  {ingotsKind, 5}};
    // The mode passed to the duel decides the chest's metal. The running animation is that metal
    // plus 1loop while the chest is shut and 2loop once it is open.
    for (const auto& [mode, metal] : {std::pair<int, std::string>{1, "yinxiang"}, {2, "jinxiang"}}) {
        play::startDuel({record}, mode);
        skipToResult();
        look("ContestPvpFigthWin");
        EXPECT_EQ(chest(), metal + "1loop");
        EXPECT_FALSE(shown("miOK") || shown("ContestBooty"));
        play::tapTwice("miOpen");
        look("ContestPvpFigthWin", 2);
        EXPECT_EQ(chest(), metal + "2loop");
        // Coins stand in the third place and ingots in the fourth, though the record lists them
        // fifth and sixth, so places don't simply follow the record.
        EXPECT_EQ(play::shownText("ContestBooty.name", 3), "Contest Coin");
        EXPECT_EQ(play::shownText("ContestBooty.num", 4), "5");
        play::tapTwice("miOK");
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    }
}

TEST_F(PvpResults, AQuickResultShowsOnlyItsOwnFight) {
    quickResult(true, {{coinsKind, muchMoney}, {silverKind, 700}, {itemKind, 2, 10}});
    EXPECT_EQ(play::shownText("ItemName0"), "Contest Coin");
    EXPECT_EQ(play::shownText("ItemNum1") + " " + play::shownText("ItemNum2"), "700 2");
    // A single booty after a result with three: slot 1 is still in use, but slot 2 must not keep
    // what the fight before left there.
    quickResult(true, {{silverKind, 700}});
    EXPECT_TRUE(shown("ItemNum1") && !shown("NodeItem2"));
    quickResult(false);
    EXPECT_FALSE(shown("NodeWin"));
    tap("Btn_EquipLvUp");
    play::wait(0.5f);
    EXPECT_FALSE(shown("ContestPvpFast_Result"));
}

TEST_F(PvpResults, TheLadderTellsDivisionAndScore) {
    // The scores sit on both sides of a division's edge: 250 shows picture 3 and 249 picture 2.
    // The sign of the change also decides who wins the fight record, so 20 leads to the win screen
    // and -10 to the other.
    const struct {
        int score, change;
        const char *screen, *division;
    } cases[] = {{250, 20, "PvpRankWin", "Icon/division/3.png"}, {249, -10, "PvpRankLose", "Icon/division/2.png"}};
    for (const auto& c : cases) {
        // Score and change come in a message of their own and are not part of the record, so they
        // are pushed before the duel starts.
        server().push(STRUCT_NCS_CROSS_TIANTI_FIGHTEND_RTN{c.score, c.change});
        PVPFightInfo record = fight({hero(zhaoYun)}, {hero(guanYu)}, {blow(ByLeft, 5)}, c.change > 0);
        record.fightType = FightType::Ladder;
        play::startDuel({record});
        skipToResult();
        look(c.screen);
        EXPECT_EQ(play::picture("spRank"), c.division);
        EXPECT_EQ(play::shownText("addScore"), std::to_string(c.change));
        EXPECT_EQ(play::shownText("heroName"), "Zhao Yun");
        play::tapTwice("menuCallbackOk");
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
    }
}

// The treasure hunt, the merchants and what pays recharges back, with the widest dates, prices and counts that they can show.
#include "tests/Activity/Events.h"

#include "protocol/fund.h"
#include "protocol/happypoints.h"
#include "protocol/merchant.h"
#include "protocol/moneytree.h"
#include "protocol/treasurehunt.h"

namespace {

// Feeds the client made-up server messages with the longest values that the pages have to hold,
// and gives each page or dialog to lookAt(). The fixture names the events that its pages belong
// to; choose() walks to a page through a hub, while dialogs are entered directly. Since tell()
// brings the state from outside, no test has to play its way to a full board or a grown tree.
// Several pages are sent more than one state, because what they show depends on it.
constexpr int many = 99999999;

struct TradeLooks : WidestEvents {
    TradeLooks() : WidestEvents({216, 753009, 753030, 753033, 753034, 753038, 753051, 753060, 753067, 736076}) {}
    // Starts from the main page each time, so that the way to an entry is the same whatever was
    // looked at before.
    void choose(void (*hub)(), const char* entry) {
        mainScene().enterMainPage(), play::wait(0.5f);
        hub();
        tap(entry);
    }
    // Where he stands, whatever that holds.
    void land(int kind, bool rewarded, bool won = false) {
        // The boxes need 2 and 5 laps and he has 5, so both have been reached.
        STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI board{.boxes = {{1, {.lapsNeeded = 2}}, {2, {.lapsNeeded = 5}}}};
        board.rollInfo = {
            .laps = 5, .doublePending = 1, .eventType = kind, .guessChances = 99, .guessWon = won, .diceCount = 9999};
        // Without a reward the three fields keep their defaults, which is how an event with
        // nothing to take arrives.
        if (rewarded) board.rollInfo.eventDropType = 5, board.rollInfo.eventItemId = 736001, board.rollInfo.eventCount = 99999;
        // Seven cells, numbered 14 to 20. Their types run 3, 4, 5, 6, 1, 2, 3, so each of the six
        // types is on the board at once.
        for (int i = 14; i <= 20; ++i) board.rollInfo.cells.push_back({.cellNumber = i, .cellType = i % 6 + 1});
        tell(board);
    }
};

TEST_F(TradeLooks, TheHunt) {
    choose(toHub, "findtreasure");
    lookAt("Activity_FindTreasure");
    for (int kind = 0; kind <= 6; ++kind) {
        SCOPED_TRACE(kind);
        // Kinds 1 to 5 come with a reward, 0 and 6 without one. The loop never sets a won guess,
        // and kinds 4 and 5 without a reward follow after it.
        land(kind, kind >= 1 && kind <= 5);
        lookAt("Activity_FindTreasureLayer", 0.3f);
    }
    land(4, false);
    lookAt("Activity_FindTreasureLayer", 0.3f);
    land(4, true, true);
    lookAt("Activity_FindTreasureLayer", 0.3f);
    land(5, false);
    lookAt("Activity_FindTreasureLayer", 0.3f);

    mainScene().enterActivityFindTreasureBuy(3, 99, 99999);
    lookAt("Activity_FindTreasureBuy");
    mainScene().enterActivityFindTreasureTips();
    lookAt("Activity_FindTreasureTips");
    mainScene().enterActivityFindTreasureHelp();
    lookAt("Activity_FindTreasureHelp");
}

TEST_F(TradeLooks, Merchants) {
    const RewardItem most{.kind = 5, .id = 736001, .count = 99999};
    // The 1999999 seconds left are 23 days, 3 hours, 33 minutes and 19 seconds, so every part of
    // the countdown has something to show.
    tell(STRUCT_NS_ACTIVITY_WALKSHOP_SEND_INFO{.beginTime = 1798700000,
                                               .lengthSeconds = 20 * 86400,
                                               .secondsLeft = 1999999,
                                               .goods = {{1, {1, {most, most}, {most}, 9999}}},
                                               .freePerDay = 99,
                                               .refreshCost = 99999,
                                               .refreshLimit = 99,
                                               .refreshes = 98});
    mainScene().enterWalkMall();
    lookAt("ActivityMallNew");
    // The refreshes stand at 98 of 99, one short of the limit, so the tap still leads to the
    // dialog.
    tap("refresh");
    lookAt("ConsumeGroup");
    mainScene().enterWalkMall();
    play::wait(0.5f);
    mainScene().enterActivityMallTip(1, MallType{2});
    lookAt("ActivityMallTip");
    mainScene().enterActivityMall();
    lookAt("ActivityMallDialog");

    tell(STRUCT_NS_ACTIVITY_SCORESOCKS_DATA{{.score = many, .socks = 9999, .sockNumber = 30}});
    choose(toHub, "HappyPoint");
    lookAt("ActivityLayer", 3);
    mainScene().enterHappyPointSure(8);
    lookAt("HappyPointSure");
    mainScene().enterHappyPointAward({most, most, most});
    lookAt("HappyPoint_Award", 2);
    mainScene().enterHappyPointHelp();
    lookAt("HappyPoint_Help");
}

TEST_F(TradeLooks, PaidBack) {
    choose(toHub, "jijin");
    for (const int total : {0, 2400000, 999999999}) {
        // The last field is 0 for a total of 0 and 5 for the others, so the page is seen both
        // empty and filled.
        tell(STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_REQ_TOTLE_JIJIN_RESPONSE{0, total, 2000, total ? 5 : 0});
        lookAt("Activity_jijin", 3.2f);
    }
    mainScene().enterJijinHelp();
    lookAt("Activity_jijinHelp");
    order("pay 8");    // who has no shares sees no claims
    settle();
    // The payment above has to come while 753030 is open, since it brings the shares. Once 753031
    // has taken its place, the same entry leads to the claims.
    order("event close 753030");
    order("event open 753031 28d");
    choose(toHub, "jijin");
    tell(STRUCT_NS_ACTIVITY_JIJIN_LINGQU_PUSH_DATA{many, many, 4});
    lookAt("Activity_jijinGet");

    choose(toHub, "IceGift");
    lookAt("Activity_IceGift");
    // The page is looked at before and after this payment, as both states have to fit.
    order("pay 15");
    settle();
    lookAt("Activity_IceGift", 3);
    mainScene().openIceHelp();
    lookAt("Activity_IceGiftHelp");

    choose(toLimitedHub, "MoneyTree");
    // The harvest begins in the second when recharging ends. From rechargeBegin to rechargeEnd are
    // 1000000 seconds, the same as secondsLeft, which makes 11 full days and so fits daysLeft.
    STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI tree{.stage = 1,
                                              .treeLevel = 3,
                                              .rechargeBegin = 1798700000,
                                              .rechargeEnd = 1799700000,
                                              .harvestBegin = 1799700000,
                                              .harvestEnd = 1800300000,
                                              .secondsLeft = 1000000,
                                              .daysLeft = 11,
                                              .rate = 99,
                                              .rechargeCap = 99999,
                                              .harvestDays = 99,
                                              .recharged = 88888,
                                              .harvestAmount = many,
                                              .goldLeft = many,
                                              .canShake = true,
                                              .canHarvest = true};
    // The tree is captured by reference, so every change below is sent with the next call.
    const auto show = [&] { tell(tree), lookAt("Activity_MoneyTree", 2); };
    show();
    // The first stage is shown partly filled (88888 of 99999), then full, then empty. The second
    // stage follows with a harvest and without one, and still has nothing recharged.
    tree.recharged = tree.rechargeCap;
    show();
    tree.recharged = 0;
    show();
    tree.stage = 2;
    show();
    tree.canHarvest = false;
    show();
    mainScene().enterMoneyTreeHelp();
    lookAt("Activity_MoneyTreeHelp");

    // The type of the list is deduced from the row that names std::pair, and the rows in bare
    // braces are converted to it. At least one row has to name it.
    for (const auto& [entry, panel] : {std::pair("Chongjilibao", "Activity_chongjiqiangbiCCB"),
                                       {"totalCost", "Activity_TotalCost"},
                                       {"WeaponDiscount", "Activity_WeaponDiscountCCB"}}) {
        choose(toLimitedHub, entry);
        lookAt(panel);
    }
}

}    // namespace

// The lord's mansion: what its server allows, and its pages.
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/names/Page.h"
#include "server/Player.h"
#include "server/masters.h"
#include "tests/Looks.h"
#include "tests/Owning.h"

namespace {

// Checks the mansion from two sides: requests sent straight to the server, which bypass the page's
// own checks, and taps on its tabs. Masters, renovation, statues, patrols and the war flag each
// get their tests, and what they cost or yield is read from the role's values and bag. Two tests
// also compare fighting power before and after, for which the fixture puts a hero into the
// line-up. At the end the tabs are drawn with long names and high figures.
constexpr int lord = 40001, tiger = 748001, dragon = 748002, prince = 748003, silk = 748201;

class Mansion : public Owning {
protected:
    Mansion() {
        order("level 60");
        own(25002, 1, [](ROLE_ITEM_INFO& hero) { hero.fightPos = 1; });
        play::wait(3);
    }
    // Enters the mansion anew on each call, so a page opened before is rebuilt from the present
    // state. Without a tab it stays at the entrance.
    static void open(const char* tab = nullptr) {
        mainScene().enterMasterhouseLayer(0);
        play::wait(1);
        if (tab) {
            tap(tab);
            play::wait(1.5f);
        }
    }
    static const RoleMansion& mansion() { return role<RoleMansion>(); }
    static int power() { return Role::self()->getFightPoint(); }
};

}    // namespace

TEST_F(Mansion, AMasterIsBoughtOnceAndOthersSeeWhoWasChosen) {
    setValue(RV_YUANBAO, 1000);
    // Tells whether the master is owned afterwards, not whether this purchase went through, so it
    // also returns true for one bought earlier.
    const auto buy = [](int id) {
        mainScene().request(STRUCT_NCS_ROLE_MASTER_BUY_REQUEST{id});
        play::wait(0.2f);
        return mansion().masters.contains(id);
    };
    EXPECT_TRUE(mansion().masters.contains(lord));
    EXPECT_FALSE(buy(prince)) << "only earned";
    EXPECT_FALSE(buy(748011)) << "for ladies";
    EXPECT_TRUE(buy(tiger));
    // The second purchase must cost nothing: 1000 less one price of 300 leaves 700.
    buy(tiger);
    EXPECT_EQ(value(RV_YUANBAO), 700);
    EXPECT_FALSE(buy(dragon));

    mainScene().request(STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST{dragon});
    mainScene().request(STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST{tiger});
    play::wait(0.2f);
    EXPECT_EQ(mansion().chosenMaster, tiger);
    // Asks the server itself, since other players get the chosen master from there and not from
    // this client.
    server().happen([](server::Player& p, server::Answer&) { EXPECT_EQ(server::masterOf(p), tiger); });
    server().happen([](server::Player& p, server::Answer& a) { give(p, {server::items(prince, 1)}, a); });
    play::wait(0.1f);
    EXPECT_TRUE(mansion().masters.contains(prince));
    EXPECT_EQ(held(prince), 0) << "an item of a master is the master";
}

TEST_F(Mansion, ARenovationCostsTimberAndStrengthensAtOnce) {
    // Level 54 is the last one at which the tab stays shut, and 55 the first at which it opens.
    setValue(RV_LEVEL, 54);
    open("WeaponSBBtn");
    EXPECT_TRUE(says("MH_label_notopen"));
    EXPECT_FALSE(shown("MH_xiushan"));
    setValue(RV_LEVEL, 55);
    open("WeaponSBBtn");
    EXPECT_EQ(mansion().level, 1);
    const int costs = ZhuGongLevelTableData::getById(1)->materials, before = power();
    // Exactly the price of one step, so that the timber is used up and the request sent further
    // down has to be refused.
    own(mansion::timber, costs);
    tap("xiushanClick");
    play::wait(0.5f);
    EXPECT_TRUE(mansion().level == 2 && held(mansion::timber) == 0);
    EXPECT_GT(power(), before);
    mainScene().request(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL{});
    play::wait(0.2f);
    EXPECT_EQ(mansion().level, 2);
    play::wait(4);
    tap("MH_xiushan_lvup.qianghuaBtn");

    // No timber is left, yet the button stays enabled, for only the lack of a next level disables
    // it. The loop below raises the client's level until the table has no row above it.
    EXPECT_TRUE(enabled("renovateBtn"));
    while (ZhuGongLevelTableData::getById(mansion().level + 1)) ++role<RoleMansion>().level;
    open("WeaponSBBtn");
    EXPECT_FALSE(enabled("renovateBtn")) << "nothing is left to do";
}

TEST_F(Mansion, OfferingsPileUpAndAreTakenBackOrBurnt) {
    open("WeaponSBBtn");
    own(mansion::timber, 9999);
    // Finds the first row that opens a statue, so the test follows the table if that level
    // changes.
    const auto opens =
        std::ranges::find_if(ZhuGongLevelTableData::dataMap, [](const auto& row) { return row.second->statue > 0; });
    ASSERT_NE(opens, ZhuGongLevelTableData::dataMap.end());
    // The loop ends only because each request is granted, which is why there is so much timber.
    // The level has to arrive before it is compared again.
    while (mansion().level < (*opens).first) {
        mainScene().request(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL{});
        play::wait(0.1f);
    }
    own(mansion::incense, 5);
    play::wait(3);
    open("WeaponSJBtn");
    ASSERT_TRUE(!mansion().statues.empty() && mansion().statues[0].open);
    play::wait(1);
    tap("Upgrade");
    tap("Guanzhu");
    play::wait(1);
    // Cancelling gives the offering back before anything is sent. Only the one confirmed
    // afterwards is spent, which leaves 4 of 5.
    tap("Cancel");
    EXPECT_EQ(play::shownText("lblYiguanzhu"), "0");
    tap("Guanzhu");
    play::wait(1);
    tap("Confirm");
    play::wait(0.5f);
    EXPECT_EQ(held(mansion::incense), 4);
    EXPECT_EQ(mansion().statues[0].exp, mansion::expOfOffering());
    // None of these may take anything: zero, a negative number, one more than the 4 that are left,
    // and the largest number there is.
    for (const int points : {0, -3, 5, INT32_MAX}) {
        mainScene().request(STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG{1, points});
        play::wait(0.1f);
    }
    EXPECT_EQ(held(mansion::incense), 4);
}

TEST_F(Mansion, APatrolComesBackWithItsBoxAfterALogOut) {
    open("xunluo");
    setValue(RV_YUANBAO, 100);
    tap("btnPatrol");
    play::wait(0.5f);
    tap("goldPatrolClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("nodePatrolling"));
    EXPECT_EQ(value(RV_YUANBAO), 100 - mansion::goldPatrolPrice(0));
    // The request goes past the page while the patrol is still out, so the refusal must come from
    // the server.
    mainScene().request(STRUCT_NCS_ROLE_PARTROL_OPEN_BOX{});
    play::wait(0.2f);
    EXPECT_EQ(held(mansion::timber) + held(mansion::incense), 0) << "he isn't back";

    order("skip 10m");
    // Entering again drops what the client knew, so the waiting box has to come from the server.
    enter();
    open("xunluo");
    ASSERT_TRUE(shown("nodeGold"));
    tap("jinBtnClick");
    play::wait(1);
    EXPECT_GT(held(mansion::timber) + held(mansion::incense), 0);
    tap("MH_patrol_box.closecallback");
    play::wait(0.5f);
    EXPECT_TRUE(shown("nodePatrol"));
    EXPECT_EQ(play::shownText("lblRemaining"), "2");

    // An empty message means no patrols left. The disabled button is then tapped by its place on
    // the screen, since the player must still be told why nothing happens.
    server().push(STRUCT_NS_ROLE_PARTROL_DATA{});
    play::wait(0.5f);
    EXPECT_FALSE(enabled("btnPatrol")) << "none is left";
    play::tap(play::find("btnPatrol").convertToWorldSpaceAR({}));
    EXPECT_TRUE(says("ZHENGSHOU_NO_TIMES"));
}

TEST_F(Mansion, TheFlagTakesNoMoreThanLightsItsNextBall) {
    const int64_t cloth = own(silk, 500);
    setValue(RV_SILVER, 50000000);
    // Returns the flag's whole experience, not what this feeding added. A refused feeding
    // therefore returns the old figure.
    const auto feed = [&](std::map<int64_t, int32_t> materials) {
        mainScene().request(STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST{std::move(materials)});
        play::wait(0.2f);
        return mansion().warFlag.exp;
    };
    const int64_t buns = own(98, 5);
    EXPECT_EQ(feed({{cloth, 0}}), 0);
    EXPECT_EQ(feed({{cloth, -1}}), 0);
    EXPECT_EQ(feed({{cloth, 500}}), 0) << "much too much";
    // One wrong material spoils the whole request: the piece of silk beside the bun isn't taken
    // either.
    EXPECT_EQ(feed({{cloth, 1}, {buns, 1}}), 0);
    const int before = power();
    STRUCT_ZHANQI_CURZHANQIDATA position{};
    // Feeds one piece at a time, as too large an amount is refused outright. The level is worked
    // out from the total, and the limit of 100 ends the loop if the flag never rises.
    for (int i = 0; i < 100 && position.level == 0; ++i) RoleAssist::GetCurZhanQiData(feed({{cloth, 1}}), position);
    EXPECT_EQ(position.level, 1);
    EXPECT_GT(power(), before);
}

TEST_F(Mansion, WhoLooksAwayWhileABallLightsUpFindsTheNewFigures) {
    own(silk, 500);
    setValue(RV_SILVER, 50000000);
    open("WeaponSKBtn");
    mainScene().enterMasterFlagLayer();
    play::wait(1);
    for (int i = 0; i < 60; ++i) tap("miClick");
    tap("qianghuaBtn");
    // Long enough for the silk to be taken, but too short for the ball to finish lighting up.
    // Switching to another flag now must not leave the old count or cost on the page.
    play::wait(0.1f);
    const int left = held(silk);
    ASSERT_LT(left, 500);
    tap("flag1");
    play::wait(2);
    EXPECT_EQ(play::shownText("MasterFlagStuff.num"), std::to_string(left));
    EXPECT_EQ(play::shownText("cost"), "0");
}

TEST_F(Mansion, TheFlagEatsAPlainMountBeforeATrainedOneOfItsKind) {
    constexpr int brownHorse = 30101;
    setValue(RV_SILVER, 50000000);
    // The plain mount is given between the two trained ones, so neither the first nor the last in
    // the bag would be the right choice.
    const int64_t ranked = own(brownHorse, 1, [](ROLE_ITEM_INFO& mount) { mount.mountRankExp = 500; });
    const int64_t plain = own(brownHorse);
    const int64_t grown = own(brownHorse, 1, [](ROLE_ITEM_INFO& mount) { mount.exp = 500; });
    open("WeaponSKBtn");
    mainScene().enterMasterFlagLayer();
    play::wait(1);
    tap("miClick");
    tap("qianghuaBtn");
    play::wait(0.5f);
    EXPECT_EQ(thing(plain), nullptr);
    EXPECT_TRUE(thing(ranked) && thing(grown));
}

// ---- With the longest texts

namespace {
class MansionLooks : public Looks {};
}    // namespace

TEST_F(MansionLooks, OfEveryTab) {
    becomeGreat(longName);
    RoleMansion& mansion = role<RoleMansion>();
    // These figures are written straight into the client's state, so no materials or requests are
    // needed to reach them.
    mansion.level = 39;
    mansion.warFlag = {.exp = 20000};
    mansion.statues = {
        {.id = 1, .open = true, .exp = 40000}, {.id = 2, .open = true}, {.id = 3, .open = true}, {.id = 4, .open = true}};
    mansion.patrol = {.patrolsLeft = 3, .patrolsDone = 0};
    for (const char* tab : {"WeaponSKBtn", "WeaponSBBtn", "WeaponSJBtn", "WeaponSXBtn", "xunluo"}) {
        mainScene().enterMasterhouseLayer(0);
        play::wait(1);
        tap(tab);
        look("MasterhouseMain", 2);
    }
    mainScene().enterMasterFlagLayer();
    look("MasterFlagLayer");
    // The bonus has to keep its decimal place; whole percents would lose the half.
    EXPECT_EQ(play::shownText("quanjuntxt"), "Armour+1.5%");
}

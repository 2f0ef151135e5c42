// Heroes on trips.
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/public/ExplorationRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Page.h"
#include "server/Player.h"
#include "tests/Looks.h"
#include "tests/Owning.h"
#include "tests/Signs.h"

using exploration::SlotState;

namespace {

// The first two may go on trips. The third may not, even when the player owns him, and the tests
// use him for that.
constexpr int guanYu = 25002, zhaoYun = 25001, liaoHua = 25004;

// Plays trips through the page against the test's own server. Slots pass from Before through
// Enough and Doing to Done, and back to Enough once the reward is collected.
class Exploration : public Owning {
protected:
    Exploration() {
        // Set before any page is opened, so that the introductions count as seen.
        for (const char* seen : {"FindChooseLayerIntrPic", "FindChooseLayerIntrPic2"}) userDefaults().setBool(seen, true);
        order("level 30");
        // Level and progress decide which slots are open: with these, slot 3 can be used and slot
        // 4 is still locked.
        order("won 6 4");
        play::wait(3);
    }
    static void open() {
        mainScene().enterFindChooseLayer();
        play::wait(0.5f);
    }
    // Into the slot that has the button in this place.
    static void choose(int button, int hero) {
        // The number counts the buttons on the page and not the slots. A slot with a hero has no
        // such button, so once slot 1 is filled, button 1 belongs to slot 2.
        tap("add_btn", button);
        play::wait(0.5f);
        tap("Find_SelectCCB.miClick", placeOf(hero));
        tap("Find_Select.OK");
        play::wait(0.5f);
    }
    // Counts from 1, as the taps do. For a hero who isn't a candidate find returns the end, and
    // the result is one past the last place: 3 in a list of two.
    static int placeOf(int hero) {
        const std::vector<int> all = exploration::candidates();
        return 1 + int(std::ranges::find(all, hero) - all.begin());
    }
    static SlotState stateOf(int slot) { return exploration::stateOf(*ExploreTableData::getById(slot)); }
};

}    // namespace

TEST_F(Exploration, ATripOutlastsARestartAndPaysTwiceForIngots) {
    own(guanYu);
    open();
    EXPECT_TRUE(stateOf(3) == SlotState::Before && stateOf(4) == SlotState::Lock);
    choose(1, guanYu);
    EXPECT_EQ(stateOf(1), SlotState::Enough);
    // The second tap must change nothing: the trip starts once.
    play::tapTwice("BtnGo");
    play::wait(0.3f);
    EXPECT_EQ(stateOf(1), SlotState::Doing);

    order("skip 30m");
    // Stops the server and drops the client's model too, so what the page shows afterwards can
    // come from nothing but the saved player. The server has to start again under the same name to
    // find him.
    OwnServer::stop();
    play::wait(0.5f);
    Role::delSelf();
    OwnServer::start("players-ATripOutlastsARestartAndPaysTwiceForIngots");
    enter();
    open();
    // Half of the hour is over. The seconds are left open, since the restart takes some.
    EXPECT_TRUE(play::shownText("lblProgress").starts_with("00:29:"));
    order("skip 30m");
    play::wait(2);
    ASSERT_EQ(stateOf(1), SlotState::Done);

    EXPECT_EQ(play::shownText("lblCost"), "50");
    // One short of the price, then exactly the price. With 50 the second of the two taps below
    // can't be paid for, and the reward must arrive doubled but once.
    setValue(RV_YUANBAO, 49);
    tap("BtnGet2");
    EXPECT_TRUE(says("FAMILY_JINBI_BUZU"));
    setValue(RV_YUANBAO, 50);
    const HeroTableData& hero = *HeroTableData::getById(guanYu);
    const int tokens = held(hero.tokenItem), silver = value(RV_SILVER);
    play::tapTwice("BtnGet2");
    play::wait(0.5f);
    EXPECT_EQ(value(RV_YUANBAO), 0);
    EXPECT_EQ(held(hero.tokenItem), tokens + 2 * hero.tokenCount);
    EXPECT_EQ(value(RV_SILVER), silver + 6000);
    tap("BagGiftOpenInfo.OK");
    EXPECT_EQ(stateOf(1), SlotState::Enough);
}

TEST_F(Exploration, AChosenHeroLeavesHisOtherSlotAtOnce) {
    own(guanYu);
    own(zhaoYun);
    own(liaoHua);
    open();
    // Owned, but not offered.
    EXPECT_EQ(std::ranges::count(exploration::candidates(), liaoHua), 0);
    choose(1, guanYu);
    tap("add_btn", 1);    // of the second slot
    play::wait(0.5f);
    tap("Find_SelectCCB.miClick", placeOf(guanYu));
    // He leaves slot 1 with the tap, before OK. Closing the choice then doesn't bring him back, so
    // both slots end up empty.
    EXPECT_EQ(stateOf(1), SlotState::Before);
    play::tap(play::Target("Find_Select.close"));
    play::wait(0.5f);
    EXPECT_TRUE(stateOf(1) == SlotState::Before && stateOf(2) == SlotState::Before);

    choose(1, zhaoYun);
    tap("BtnGo");
    play::wait(0.3f);
    // Whoever is away stands last in the list, and can't be tapped there.
    EXPECT_EQ(exploration::candidates().back(), zhaoYun);
    tap("add_btn", 1);
    play::wait(0.5f);
    EXPECT_THROW(tap("Find_SelectCCB.miClick", placeOf(zhaoYun)), play::Trouble) << "he is away";
}

// Where he went last he is still chosen, until he sets out from elsewhere.
TEST_F(Exploration, WhoIsAwayIsChosenForNoOtherSlotAfterTheNextLogin) {
    own(guanYu);
    open();
    choose(1, guanYu);
    tap("BtnGo");
    order("skip 1h");
    play::wait(2);
    tap("BtnGet");
    play::wait(0.5f);
    tap("BagGiftOpenInfo.OK");
    play::wait(0.5f);
    EXPECT_EQ(stateOf(1), SlotState::Enough);
    // He is still chosen in slot 1, and setting out from slot 2 must end that, also after the next
    // login.
    choose(1, guanYu);    // the second slot has the first such button now
    tap("BtnGo");
    play::wait(0.3f);
    enter();
    EXPECT_TRUE(stateOf(1) == SlotState::Before && stateOf(2) == SlotState::Doing);
}

TEST_F(Exploration, TheServerLetsOnlyWhoIsFreeAndFitSetOut) {
    const auto told = [] {
        mainScene().enterFindSelectLayer(1);
        play::wait(0.5f);
        return shown("Find_Select.none");
    };
    own(liaoHua);
    EXPECT_TRUE(told());
    for (const int hero : {guanYu, zhaoYun}) own(hero);
    EXPECT_FALSE(told());
    // Sends the request past the page, so the server itself must refuse. A slot already under way
    // would also give true, which is why the refusals for slot 1 come before the one start that
    // succeeds.
    const auto start = [&](int slot, const std::vector<int32_t>& heroes) {
        mainScene().request(STRUCT_NCS_ROLE_EXPOLRE_START{slot, heroes});
        play::wait(0.2f);
        return exploration::endOf(slot) != 0;
    };
    EXPECT_FALSE(start(9, {guanYu}));
    EXPECT_FALSE(start(4, {guanYu}));
    EXPECT_FALSE(start(1, {}));
    EXPECT_FALSE(start(1, {liaoHua}));
    EXPECT_FALSE(start(1, {25005}));
    EXPECT_FALSE(start(1, {guanYu, zhaoYun}));
    EXPECT_TRUE(start(1, {guanYu}));
    EXPECT_FALSE(start(2, {guanYu}));

    constexpr int luMengInWhite = 25044, luMengTheScholar = 25043;
    const int64_t luMeng = own(luMengInWhite);
    exploration::choose(2, luMengInWhite);
    EXPECT_TRUE(start(2, {luMengInWhite}));
    // Changes the item id and keeps the uuid. He is on a trip under his old id, and must count as
    // away under the new one.
    server().happen([=](server::Player& p, server::Answer&) { p.change(luMeng)->itemId = luMengTheScholar; });
    play::wait(0.1f);
    EXPECT_TRUE(exploration::isAway(luMengTheScholar));
    EXPECT_FALSE(start(3, {luMengTheScholar})) << "he has only changed his form";
}

// 0 means that no trip was started, and 1 is an end long past, so a reward waits.
static void exploreUntil(int end) { role<RoleLevy>().explorations[1].endTime = end; }

TEST_F(Signs, OfTheExploration) {
    using namespace signs;
    expect({{"FindBubble_can", 0, [] { exploreUntil(0); }, {[] { exploreUntil(1); }, [] { page(Page::Campaign); }}},
            {"FindBubble_gift", 0, [] { exploreUntil(1); }, {[] { exploreUntil(0); }, [] { page(Page::Campaign); }}}});
}

TEST_F(Looks, ExplorationAndItsChoice) {
    // This fixture isn't Exploration, so the introductions have to be marked here again.
    for (const char* seen : {"FindChooseLayerIntrPic", "FindChooseLayerIntrPic2"}) userDefaults().setBool(seen, true);
    becomeGreat(longName);
    mainScene().enterFindChooseLayer();
    look("Scene");
    mainScene().enterFindSelectLayer(1);
    look("Find_Select");
}

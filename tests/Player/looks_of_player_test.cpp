// How others see the player: his portrait, his frame and his title.
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Player/HeadFrame/heads.h"
#include "Classes/GameMain/Player/Title/titles.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/account.h"
#include "server/BareLine.h"
#include "server/Deeds.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"
#include "tests/Owning.h"

namespace {

// Checks heads, frames and titles from their arrival on the server to what the pages show and the
// role wears. Most steps go through the scene: a thing is received, its page is opened, it is
// chosen, and then the role is asked what is in use. Orders let time pass until frames and titles
// run out. Other tests set up the role directly to check the order of a list, or let deeds happen
// on the server to win titles.
constexpr int zhangFei = 25003, guanYu = 25002, tigerFrame = 737103, dragonFrame = 737104, peonyCrown = 900103, ironWall = 737202;

class Appearance : public Owning {
protected:
    Appearance() { play::wait(3); }
    // Gives the thing on the server and lets the answer travel to the player; the short wait is
    // needed before the role or the page can be asked about it.
    void receives(int item) {
        server().happen([&](server::Player& p, server::Answer& a) { server::give(p, {server::inBag(item, 1)}, a); });
        play::wait(0.2f);
    }
    static void openHeads() {
        mainScene().enterChangeHeadImage();
        play::wait(0.5f);
    }
    static void openTitles() {
        mainScene().enterChangeTitleFrame();
        play::wait(0.5f);
    }
};

using Titles = OnServer;

}    // namespace

TEST_F(Appearance, HeadsComeInTheirOrder) {
    const auto token = [](int hero) { return HeroTableData::getById(hero)->tokenItem; };
    own(token(zhangFei), 5);
    own(token(guanYu), 4);
    role<RoleAppearance>().unlockedHeads.push_back(25001);
    // Both are closed at first, so that 25022 is missing from the list until one of them is opened
    // below.
    role<RoleHeroes>().isUrLightHeroOpen = role<RoleHeroes>().isUrDarkHeroOpen = false;
    const std::vector<int> all = headsOf(allHeads, allHeads);
    EXPECT_EQ(all.front(), value(RV_HEAD));
    // The place in the list, counted from 0. An id that isn't found gets the place behind the
    // last.
    const auto at = [&](int id) { return std::ranges::find(all, id) - all.begin(); };
    // After the plain heads comes the unlocked hero, then the locked ones by their tokens:
    // zhangFei with five stands before guanYu with four, and 25004, for which none were given,
    // comes later.
    EXPECT_TRUE(at(6) < at(25001) && at(25001) < at(zhangFei) && at(zhangFei) < at(guanYu) && at(guanYu) < at(25004));
    EXPECT_EQ(std::ranges::count(all, 25022), 0);    // the highest rank isn't open yet
    role<RoleHeroes>().isUrDarkHeroOpen = true;
    EXPECT_EQ(std::ranges::count(headsOf(allHeads, allHeads), 25022), 1);
    EXPECT_EQ(headsOf(plainHeads, 0), (std::vector{1, 2, 3, 4, 5, 6}));
    for (const int id : headsOf(heroHeads, 3)) EXPECT_EQ(HeroTableData::getById(id)->rarity, 3);
}

TEST_F(Appearance, AHeadIsUnlockedForTokensAndARareOneAsksTwice) {
    // Puts one hero in a fighting place, since each head unlocked below is expected to raise the
    // fighting power.
    own(25001, 1, [](ROLE_ITEM_INFO& hero) { hero.fightPos = 1; });
    for (const int hero : {zhangFei, guanYu}) {
        own(HeroTableData::getById(hero)->tokenItem, 5);
        openHeads();
        const int64_t power = Role::self()->getFightPoint();
        tap(hero == guanYu ? "type5" : "type3");
        tap("UnlockBtn");
        play::wait(0.5f);
        EXPECT_EQ(text("itemNum"), "5/5");
        tap("PlayerChangeHeadTip.OK");
        play::wait(0.5f);
        // After the first OK zhangFei is unlocked, while guanYu, the rare one, still waits for a
        // second yes.
        EXPECT_EQ(headIsUnlocked(hero), hero == zhangFei);
        if (hero == guanYu) tap("OnBtn2Click");
        play::wait(0.5f);
        EXPECT_TRUE(headIsUnlocked(hero));
        EXPECT_GT(Role::self()->getFightPoint(), power);
    }
    tap("UseBtn");
    EXPECT_TRUE(says("CHANGEHEADPIC_SUCCEED"));
    EXPECT_EQ(value(RV_HEAD), guanYu);
    // Sent past the page and its buttons, so it is the request itself that must be turned down;
    // guanYu's head stays on.
    mainScene().request(STRUCT_NCS_ROLE_CHANGE_HEAD{25004});    // which is locked
    play::wait(0.2f);
    EXPECT_EQ(value(RV_HEAD), guanYu);
}

TEST_F(Appearance, AFrameIsNewUntilItIsSeenAndGoneWhenItRunsOut) {
    receives(tigerFrame);
    receives(dragonFrame);
    // A frame doesn't lie in the bag as a thing; it goes into the role's list of frames.
    EXPECT_EQ(held(tigerFrame), 0);
    openHeads();
    EXPECT_TRUE(shown("PlayerChangeHeadPic.NodeNewBg"));
    // Turning to the frames is enough to take away the sign for something new; none has to be
    // chosen.
    tap("BgBtn");
    EXPECT_FALSE(shown("PlayerChangeHeadPic.NodeNewBg"));
    const std::vector<int> frames = headFrameItems();
    // The cells are counted from 1 and the list from 0, hence the one added.
    tap("PlayerChangeBgPicCCB.SelectBtn1", 1 + int(std::ranges::find(frames, tigerFrame) - frames.begin()));
    tap("UseBtn_1");
    play::wait(0.3f);
    EXPECT_EQ(Role::self()->getUsedHeadFrame(), tigerFrame);
    EXPECT_TRUE(shown("NodeUsing_1"));

    // Asks over the line of a second player, so the frame must be known to the server and not just
    // to its wearer's own screen.
    server::BareLine& comrade = server().bareLine("comrade");
    const auto seen =
        comrade.ask<STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE>(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{Role::self()->roleId});
    EXPECT_EQ(seen.details.headFrameId, tigerFrame);

    mainScene().enterChangeHeadFrame();
    play::wait(0.5f);
    EXPECT_EQ(text("PlayerHeadFrameCCB.Time"), "6");
    // Seven days and a minute pass in all. The worn frame has run out by then and none is put in
    // its place, while one frame is left in the list.
    order("skip 6d");
    order("skip 1d");
    order("skip 1m");
    EXPECT_EQ(Role::self()->getUsedHeadFrame(), 0);
    EXPECT_EQ(role<RoleAppearance>().headFrames.size(), 1u);
    EXPECT_EQ(role<RoleAppearance>().headFrames[0].isNew, 0);
}

TEST_F(Appearance, TitlesAreWornAndRunOut) {
    receives(ironWall);
    receives(peonyCrown);
    EXPECT_TRUE(shown("RoleInfoLayer.NodeNewTitle"));
    mainScene().enterPlayerLayer();
    EXPECT_TRUE(shown("TitleTips"));
    openTitles();
    // The titles he has, out of all in the table.
    EXPECT_EQ(text("lblCount"), format("2/%zu", ChengHaoTableData::dataMap.size()));
    EXPECT_EQ(titlesInOrder()[0], peonyCrown);
    EXPECT_EQ(text("Time_2"), "6");
    EXPECT_EQ(text("lblAttr1"), "300");
    tap("PlayerChangeTitle.NodeSelect");
    play::wait(0.3f);
    EXPECT_EQ(Role::self()->getUsedTitle(), peonyCrown);
    EXPECT_TRUE(shown("PlayerChangeTitle.using"));
    // The third cell, behind his two titles, holds one that he hasn't won.
    tap("PlayerChangeTitleCCB.SelectBtnClick", 3);
    EXPECT_TRUE(shown("NotGet"));
    order("skip 1d");
    // Choosing the first cell again must reckon the time anew, not repeat the 6 from before.
    tap("PlayerChangeTitleCCB.SelectBtnClick", 1);
    EXPECT_EQ(text("Time_2"), "5");    // it has gone on meanwhile
    tap("menuCallbackClose");
    play::wait(0.5f);
    EXPECT_FALSE(shown("RoleInfoLayer.NodeNewTitle") || shown("TitleTips"));

    // With the day skipped above these make seven days, and the minute goes past the end.
    for (int day = 0; day < 6; ++day) order("skip 1d");
    order("skip 1m");
    EXPECT_EQ(Role::self()->getUsedTitle(), 0);
    EXPECT_EQ(role<RoleAppearance>().titles.size(), 1u);
}

TEST_F(Titles, TheWornOneStandsFirstThenNewOnesThenHisOthers) {
    constexpr int keeperOfZhuo = 3, dragonSlayer = 737205;
    // Given in the reverse of the order expected: the worn one is last here. dragonSlayer isn't
    // among them, so it must follow as the first that he doesn't have.
    role<RoleAppearance>().titles = {
        {.frameId = keeperOfZhuo}, {.frameId = peonyCrown, .isNew = 1}, {.frameId = ironWall, .inUse = 1}};
    std::vector<int> first = titlesInOrder();
    // The list goes on with titles he lacks; only the first four places are compared.
    first.resize(4);
    EXPECT_EQ(first, (std::vector{ironWall, peonyCrown, keeperOfZhuo, dragonSlayer}));
    // The titles were written straight into the role, so it is dropped before they can reach
    // another test.
    Role::delSelf();
}

TEST_F(Appearance, TitlesAreWonByDeeds) {
    // Looks for the title before the deed and after it, so a title that he had from the start
    // can't pass as won.
    const auto wins = [&](int title, const std::function<void(server::Player&, server::Answer&)>& deed) {
        const auto holds = [=] {
            return std::ranges::count(role<RoleAppearance>().titles, title, &RoleHeadFrameInfo::frameId) > 0;
        };
        EXPECT_FALSE(holds()) << title;
        server().happen(deed);
        play::wait(0.3f);
        EXPECT_TRUE(holds()) << title;
    };
    wins(1, [](server::Player& p, server::Answer& a) { server::did(p, server::Deed::GuildJoin, 1, a); });
    wins(3, [](server::Player& p, server::Answer& a) {
        // Three stars at each gate of the first campaign are written directly. That alone
        // announces nothing: the deed reported afterwards is what makes the server look at them.
        for (size_t gate = 0; gate < PveCampaignTableData::getById(1)->gates.size(); ++gate)
            p.role().campaigns[1].stars[uint8_t(gate)] = 3;
        server::did(p, server::Deed::GateWon, 1, a);
    });
    // The frame came with the title when he joined the guild above; no other deed here brings one.
    EXPECT_EQ(role<RoleAppearance>().headFrames.size(), 1u) << "of a member of a guild";
}

TEST_F(Looks, PortraitsFramesAndTitles) {
    // The pictures are taken with a great player and a very long name, which shows whether the
    // pages have room for them.
    becomeGreat(longName);
    mainScene().enterChangeHeadImage();
    look("PlayerChangeHeadPic");
    tap("MoreInfo");
    look("PlayerChangeHeadPic.PowerTip");
    play::tap({320, 568});
    tap("BgBtn");
    look("PlayerChangeHeadPic");
    mainScene().enterPlayerChangeHeadTip(25002);
    look("PlayerChangeHeadTip");
    mainScene().enterChangeTitleFrame();
    look("PlayerChangeTitle");
    mainScene().enterChangeHeadFrame();
    look("PlayerHeadFrame");
}

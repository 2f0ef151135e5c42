// Where the tutorial goes on, and what it gives: by what the player has done, and not by what his game reports.
#include "protocol/campaign.h"
#include "protocol/recruit.h"
#include "server/goods.h"
#include "tests/OnServer.h"

namespace {

using GroupDone = STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST;
using Given = STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE;

struct FirstHour : OnServer {
    server::BareLine& he() { return line("newcomer"); }
    // The last group that his game hears of as finished with the next login.
    int32_t finishedAtLogin() {
        he().logIn();
        int32_t group = -1;
        he().happen([&](server::Player& p, server::Answer&) { group = std::as_const(p).value(RV_GUIDE); });
        return group;
    }
};

}    // namespace

TEST_F(FirstHour, ADeedCountsWithAndWithoutItsReport) {
    he().ask<Given>(GroupDone{.guide = 7});
    EXPECT_EQ(finishedAtLogin(), 0);
    EXPECT_EQ(he().order("won 1 2"), "");
    EXPECT_EQ(finishedAtLogin(), 2);
    EXPECT_EQ(he().order("won 2 1"), "");
    EXPECT_EQ(finishedAtLogin(), 4);
}

TEST_F(FirstHour, AStoryIsToldOnce) {
    constexpr int32_t wayToTheThirdGate = 3;
    EXPECT_EQ(he().order("won 1 2"), "");
    he().happen([](server::Player& p, server::Answer&) { p.value(RV_GUIDE) = wayToTheThirdGate; });
    EXPECT_EQ(finishedAtLogin(), wayToTheThirdGate);
}

// An older game had more groups, and other ones.
TEST_F(FirstHour, ALordWhoHasFinishedMoreThanThereIsHasStillNotDoneIt) {
    he().happen([](server::Player& p, server::Answer&) { p.value(RV_GUIDE) = 20; });
    EXPECT_EQ(he().order("won 1 1"), "");
    EXPECT_EQ(finishedAtLogin(), 1);
}

TEST_F(FirstHour, WhatAGroupUsesUpIsGivenOnce) {
    constexpr int32_t trainingBook = 801;
    const auto books = [this] {
        const std::vector<FightBooties> given = he().ask<Given>(GroupDone{.guide = 9}).booties;
        return given.size() == 1 && given[0].itemId == trainingBook ? given[0].count : 0;
    };
    EXPECT_EQ(books(), 4);
    EXPECT_EQ(books(), 0);
    finishedAtLogin();
    EXPECT_EQ(books(), 0);
}

TEST_F(FirstHour, TheFirstHeroOfTheTavernIsNoMatterOfLuck) {
    constexpr int32_t purpleToken = 133, zhaoYun = 25001;
    he().happen([](server::Player& p, server::Answer& a) { server::give(p, {server::inBag(purpleToken, 1)}, a); });
    EXPECT_EQ(he().ask<STRUCT_NS_ROLE_ZHAOXIAN>(STRUCT_NC_ROLE_ZHAOXIAN{.kind = 3}).result, zhaoYun);
}

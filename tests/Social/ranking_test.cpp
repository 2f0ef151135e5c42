// The leaderboards, as a player turns their pages.
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleState.h"
#include "Classes/GameMain/Social/Ranking/TopItemBigNEW.h"
#include "Classes/public/AccountData.h"
#include "protocol/account.h"
#include "protocol/playerdetails.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Social/flowers.h"
#include "stage/Menu.h"
#include "tests/Hands.h"
#include "tests/Looks.h"

namespace {

// Turns leaderboard pages and compares them with an order worked out from the server's own world.
// lordsBy() collects everybody's profile and sorts it by one score, while replies() puts a made-up
// page in place of the server's. On the first page of ten, the top three stand in the large panel
// and the small rows begin with the fourth, which is why expected values are often read at index
// 3.
class Ranking : public Game {
protected:
    // Answers each page with a reply of the test's own.
    void replies(const std::function<STRUCT_NS_RANKLIST_RESPONSE(const STRUCT_NC_RANKLIST_REQUEST&)>& make) {
        // make is copied because the handler outlives this call; what make itself refers to has to
        // live as long as requests come. Kind and page are taken from the request, since a page
        // for another tab would be ignored.
        server().answer([make](const STRUCT_NC_RANKLIST_REQUEST& ask, server::Answer& a) {
            STRUCT_NS_RANKLIST_RESPONSE r = make(ask);
            r.listKind = ask.listKind;
            r.page = ask.page;
            a.reply(r);
        });
    }
    // What the server knows of everybody, the best first.
    struct Lord : server::Profile {
        int32_t flowers, bestHero;
    };
    std::vector<Lord> lordsBy(int32_t Lord::* score) {
        std::vector<Lord> lords;
        server().happen([&](server::Player&, server::Answer& a) {
            for (const server::Player* p : server::everybodyIn(a.world)) {
                Lord& lord = lords.emplace_back(Lord{server::profileOf(*p), p->kept<server::Flowers>().received, 0});
                for (const Ranklist_Hero_Details& hero : lord.heroes) lord.bestHero = std::max(lord.bestHero, hero.power);
            }
        });
        // Sorts by the member that score points to, highest first. Being stable, it keeps lords
        // with equal scores in the server's order.
        std::ranges::stable_sort(lords, std::greater(), score);
        return lords;
    }
    void open(int tab) {
        mainScene().enterRankList(tab);
        play::wait(1);
    }
    static std::string rankOf(int row) { return text("TopItemSmall.playerplayerRank", row); }
};

}    // namespace

TEST_F(Ranking, ShowsTheFirstThreeLargeAndWrapsItsPages) {
    open(0);
    const std::vector<Lord> lords = lordsBy(&Lord::power);
    EXPECT_EQ(text("TopItemBig.playerplayerName1"), lords[0].name);
    EXPECT_EQ(text("TopItemBig.playerplayerName3"), lords[2].name);
    EXPECT_EQ(rankOf(1), "4");
    EXPECT_EQ(rankOf(7), "10");
    EXPECT_EQ(text("TopItemPage.Page"), "1/21");
    tap("PageUp");
    EXPECT_EQ(text("TopItemPage.Page"), "21/21");
    EXPECT_EQ(rankOf(1), "199");    // the newcomer would be alone on this page, and such a one isn't shown
    EXPECT_FALSE(shown("TopItemBig"));
    tap("PageDown");
    EXPECT_EQ(text("TopItemPage.Page"), "1/21");
    // The newcomer is the last of 201, so this is the last page again, where 199 is row 1 and he
    // is row 3.
    tap("jumpToMyPageClick");
    EXPECT_EQ(rankOf(3), "201");
    EXPECT_EQ(text("TopItemSmall.playerplayerName", 3), AccountData::s_strRoleName);
    EXPECT_TRUE(shown("TopItemSmall.selfNode"));
}

TEST_F(Ranking, AsksForTheBoardOfItsTab) {
    open(1);
    EXPECT_EQ(text("TopItemSmall.pveStarNum"), std::to_string(lordsBy(&Lord::stars)[3].stars));
    tap("heroFightPointBtn");
    const std::vector<Lord> byHero = lordsBy(&Lord::bestHero);
    EXPECT_EQ(text("TopItemSmall.heroMasterName"), byHero[3].name);
    EXPECT_EQ(text("TopItemBig.heroMasterName1"), textOf("PAIHANGBANG_SUOSHU", byHero[0].name));
    tap("flowerBtnClick");
    EXPECT_EQ(text("TopItemSmall.playerflowerPoint"), std::to_string(lordsBy(&Lord::flowers)[3].flowers));
    EXPECT_FALSE(shown("NodeCDWords"));
}

TEST_F(Ranking, IgnoresALatePageOfAnotherTab) {
    // Holds back the answers for both tabs, so that a page of tab 0 can be pushed while tab 1
    // waits. Its five places would fill the large panel if it were taken.
    server().hold(STRUCT_NC_RANKLIST_REQUEST::message_id_);
    open(0);
    open(1);
    server().push(STRUCT_NS_RANKLIST_RESPONSE{.listKind = 0, .powerList = std::vector<STRUCT_ZHUGONG_RANKINFO>(5)});
    play::wait(1);
    EXPECT_FALSE(shown("TopItemBig"));
    // The held answers come now, the one for tab 0 among them, and only the one for the open tab
    // may be drawn.
    server().release();
    play::wait(1);
    EXPECT_EQ(text("TopItemSmall.pveStarNum"), std::to_string(lordsBy(&Lord::stars)[3].stars));
    EXPECT_FALSE(shown("TopItemSmall.playerplayerRank"));
}

TEST_F(Ranking, ShowsAPageOnceThatComesTwice) {
    open(0);
    // Five places give three in the large panel and two small rows. Adding the second copy to the
    // first would make more, so a third row must not be found.
    const STRUCT_NS_RANKLIST_RESPONSE page{.powerList = std::vector<STRUCT_ZHUGONG_RANKINFO>(5)};
    for (int i = 0; i < 2; ++i) server().push(page);
    play::wait(0.1f);
    EXPECT_TRUE(shown("TopItemSmall"));
    EXPECT_THROW(play::find("TopItemSmall", 3), play::Trouble);
}

TEST_F(Ranking, TellsTheOwnPlace) {
    struct Case {
        int tab;
        int32_t rank;
        std::string text;
        std::string marks;
    };
    const std::string out = textOf("TOP_LAYER_RANK_OUT");
    // Ranks count from 0 and the text from 1. Tab 0 ends at 1000 places: 999 reads 1000, and 1000
    // is already out. Tab 3 has no such limit, so INT32_MAX must read 2147483648, which no longer
    // fits into 32 bits with a sign; there -1 means no place. The gift shows for the third place
    // but not for the fourth.
    const Case cases[] = {{0, 999, "1000", "outOfRankA "},
                          {0, 1000, out, ""},
                          {1, 7, "8", "outOfRankB "},
                          {2, INT32_MAX, out, ""},
                          {3, 1500, "1501", ""},
                          {3, INT32_MAX, "2147483648", ""},
                          {3, -1, out, ""},
                          {3, 2, "3", "NodeFlowerGift FlowerGift_icon3 "},
                          {3, 3, "4", ""}};
    constexpr const char* labels[] = {"playerRank", "pveRank", "TopLayer.heroRank", "flowerRank"};
    constexpr const char* allMarks[] = {"outOfRankA",       "outOfRankB",       "outOfRankC",      "NodeFlowerGift",
                                        "FlowerGift_icon1", "FlowerGift_icon2", "FlowerGift_icon3"};
    int32_t rank = 0;
    replies([&](const auto&) {
        // Three is the fewest that make a page; with two the client shows a tip instead.
        const std::vector<STRUCT_ZHUGONG_RANKINFO> players(3);
        const std::vector<STRUCT_HERO_RANKINFO> heroes(3);
        const std::vector<STRUCT_FLOWER_RANKINFO> loved(3);
        return STRUCT_NS_RANKLIST_RESPONSE{
            .myRank = rank, .powerList = players, .heroList = heroes, .starList = players, .flowerList = loved};
    });
    for (const Case& c : cases) {
        rank = c.rank;
        open(c.tab);
        EXPECT_EQ(text(labels[c.tab]), c.text);
        // Collects all the marks that show, so one too many fails just like one missing.
        std::string marks;
        for (const char* mark : allMarks)
            if (shown(mark)) marks += std::string(mark) + " ";
        EXPECT_EQ(marks, c.marks) << c.tab << " " << c.rank;
    }
}

TEST_F(Ranking, PaysTheMostLovedEachMonday) {
    Role::delSelf();
    enter("veteran");    // who has a guild
    // A million flowers are to put him first. Seven days hold exactly one Monday, whatever the day
    // today, so one payment falls due.
    server().happen([](server::Player& p, server::Answer&) { p.kept<server::Flowers>().received = 1000000; });
    order("skip 7d");
    std::string paid;
    for (const auto& [id, mail] : Role::self()->mails)
        if (mail.title.starts_with("Flowers"))
            for (const MailAnnexClient& annex : mail.annexes) paid += format("%d:%d x%d ", annex.kind, annex.itemId, annex.count);
    // A second letter with the same prize would double this text and fail.
    EXPECT_EQ(paid, "1:0 x500 4:0 x500 ");
}

// They come at once, not with a letter that may lie unread for days.
TEST_F(Ranking, TheCrownsOfFlowersGoToOneLordEach) {
    constexpr int peony = 900103, orchid = 900104;
    const auto holds = [](int crown) {
        // Exactly one, so a crown given again on top of the one he holds fails too.
        return std::ranges::count(role<RoleAppearance>().titles, crown, &RoleHeadFrameInfo::frameId) == 1;
    };
    const auto receives = [&](int flowers) {
        server().happen([&](server::Player& p, server::Answer&) { p.kept<server::Flowers>().received = flowers; });
        order("skip 7d");
    };
    for (int week = 0; week < 2; ++week) {
        receives(1000000);
        EXPECT_TRUE(holds(peony)) << week;
        // He puts the crown on in the first week only. In the second it is awarded again, and
        // taking it away to give a new one would leave him without a worn title.
        if (week == 0) mainScene().request(STRUCT_NCS_ROLE_CHANGE_TITLE_DATA{peony});
        play::wait(0.3f);
        EXPECT_EQ(Role::self()->getUsedTitle(), peony) << week;    // who keeps it goes on wearing it
    }
    receives(0);
    EXPECT_FALSE(holds(peony) || holds(orchid));
}

TEST_F(Ranking, ShowsNothingOfAPageWithTwoPlaces) {
    open(0);
    // The first page was a full one, so there is something on the screen that has to vanish. Two
    // places are one short of the large panel.
    replies([](const auto&) {
        return STRUCT_NS_RANKLIST_RESPONSE{.lastPage = 9, .powerList = std::vector<STRUCT_ZHUGONG_RANKINFO>(2)};
    });
    tap("PageDown");
    EXPECT_TRUE(shown("Tips"));
    for (const char* gone : {"TopItemSmall", "TopItemPage", "TopLayer.playerInfo"}) EXPECT_FALSE(shown(gone)) << gone;
}

TEST_F(Ranking, AsksForWhomThePlayerTaps) {
    static constexpr int32_t zhaoYun = 25001, unknown = 7;
    int32_t asked = 0;
    server().answer([&](const STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST& ask, server::Answer& a) {
        asked = ask.roleId;
        a.reply(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE{});
    });
    replies([](const auto&) {
        return STRUCT_NS_RANKLIST_RESPONSE{.heroList = {{.heroId = zhaoYun, .roleId = 11},
                                                        {.heroId = unknown, .roleId = 12},
                                                        {.heroId = zhaoYun, .roleId = 13},
                                                        {.heroId = zhaoYun, .roleId = 14}}};
    });
    open(2);
    const auto askedBy = [&](const char* button) {
        // Reset before the tap, so 0 means that this tap sent no request.
        asked = 0;
        tap(button);
        return asked;
    };
    EXPECT_EQ(askedBy("click1"), 11);
    EXPECT_TRUE(play::reads(textOf("RANKLIST_ROLE_DETAILS_ERROR")));
    // The unknown hero can still be tapped. Place 3 comes after it and asks nothing although its
    // own hero is known, while the small row for place 4 works again.
    EXPECT_EQ(askedBy("click2"), 12);
    EXPECT_EQ(askedBy("click3"), 0);    // nothing is known behind a hero that doesn't exist
    EXPECT_EQ(askedBy("TopItemSmall.click"), 14);
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
}

TEST_F(Ranking, WorksAgainAfterACutLine) {
    open(0);
    // A silent server leaves the request open, so the waiting sign stays until the line is cut.
    server().setSilent(true);
    tap("PageDown");
    EXPECT_TRUE(mainScene().isWaittingLayerOn());
    server().cut();
    play::wait(1);
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
    // Has to come before enter(), which needs answers from the server.
    server().setSilent(false);
    enter();
    open(0);
    tap("PageDown");
    EXPECT_EQ(text("TopItemPage.Page"), "2/21");
}

// ---- The panel for other screens

TEST_F(Ranking, FillsItsPanelByPlace) {
    constexpr int32_t zhaoYun = 25001;
    auto* panel = TopItemBigNEW::createInstance();
    mainScene().addChild(panel);
    // Entries go by their rank, not by their order in the list: rank 1 fills the second place, and
    // rank 40 fits none of the three.
    panel->setData(
        {{.heroId = zhaoYun, .rank = 40, .name = "Far"}, {.heroId = zhaoYun, .rank = 1, .name = "Second", .level = 9}});
    EXPECT_EQ(text("secondName"), "Second");
    EXPECT_EQ(text("secondLV"), "Lv. 9");
    EXPECT_TRUE(shown("TopItemBigNEW.second") && shown("second_hero"));
    EXPECT_FALSE(shown("TopItemBigNEW.first") || shown("FirstName"));
    // Filled again by stars, so starRank 2 counts and powerRank 0 doesn't. What the second place
    // showed before must be gone.
    panel->setData({{.powerRank = 0, .starRank = 2}}, ByStars);
    EXPECT_TRUE(shown("TopItemBigNEW.third"));
    EXPECT_FALSE(shown("TopItemBigNEW.first") || shown("secondName"));
}

// ---- Rules

TEST_F(Game, GatesHaveNames) {
    EXPECT_EQ(getPveCamGateName(501), "Two Bridges");
    EXPECT_EQ(getPveCamGateName(512), "Tiger Den");    // the last one stands for those beyond
    EXPECT_EQ(getPveCamGateName(1000500), "Elite Guard");
    EXPECT_EQ(getPveCamGateName(99900), "");
    EXPECT_EQ(getPveCamGateName(INT32_MIN), "");
}

TEST_F(Game, AnHourOfTheDayPasses) {
    std::tm noon{.tm_hour = 12, .tm_mday = 26, .tm_mon = 11, .tm_year = 126, .tm_isdst = -1};
    const int now = int(std::mktime(&noon)), hour = 3600;
    // The hour asked about is today's. At noon, 5 o'clock has passed since 04:00 but not since
    // 06:00. 20 o'clock is yet to come, so a span of 23 hours isn't enough, while a full 24 are.
    EXPECT_TRUE(isSpanTimeEx(now, now - 8 * hour, 5));
    EXPECT_FALSE(isSpanTimeEx(now, now - 6 * hour, 5));
    EXPECT_FALSE(isSpanTimeEx(now, now - 23 * hour, 20));
    EXPECT_TRUE(isSpanTimeEx(now, now - 24 * hour, 20));
}

TEST_F(Looks, Leaderboards) {
    becomeGreat(longName);
    AccountData::s_strRoleName = longName;
    role<RoleAppearance>().titles = {{.frameId = 900602, .inUse = 1}};
    static bool placed;
    server().answer([](const STRUCT_NC_RANKLIST_REQUEST& ask, server::Answer& a) {
        const STRUCT_ZHUGONG_RANKINFO lord{.name = longName,
                                           .level = highest,
                                           .power = muchMoney,
                                           .headId = 1,
                                           .pveStars = 9999,
                                           .gateCode = 600,
                                           .titleId = 1,
                                           .guildName = longName};
        const STRUCT_HERO_RANKINFO hero{
            .heroId = 25007, .name = longName, .heroLevel = highest, .power = muchMoney, .heroStar = 7};
        const STRUCT_FLOWER_RANKINFO flowers{
            .name = longName, .level = highest, .flowerCount = muchMoney, .headId = 1, .titleId = 1, .guildName = longName};
        // With placed set, rank 2 reads as the third place. Otherwise the reply carries a rank far
        // down the list, or -1 for kind 4.
        STRUCT_NS_RANKLIST_RESPONSE r{.listKind = ask.listKind,
                                      .page = ask.page,
                                      .lastPage = 99,
                                      .myRank = placed              ? 2
                                                : ask.listKind == 4 ? -1
                                                                    : 9999};
        r.powerList = r.starList = std::vector(10, lord);
        r.heroList.assign(10, hero);
        r.flowerList.assign(10, flowers);
        r.powerSelf = r.starSelf = lord, r.heroSelf = hero, r.flowerSelf = flowers;
        a.reply(r);
    });
    // Eight rounds for four tabs, first without and then with a place: round 5 is tab 2 with one.
    for (int i = 0; i < 8; ++i) {
        placed = i % 2;
        mainScene().enterRankList(i / 2);
        look("Scene");
    }
    constexpr float halfATitle = 72;
    const stage::Node& name = play::find("flowerplayerName");
    // The name's right edge is its position plus its width, the title's left edge is its middle
    // less half its width. The longest name has to end before that.
    EXPECT_LT(name.getPositionX() + name.getContentSize().width, play::find("NodeTitle_flower").getPositionX() - halfATitle);
}

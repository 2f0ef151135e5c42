// Lists that the server sends anew while the player reads them.
#include "Classes/Core/net/Servers.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/GuildWarRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/brotherhood.h"
#include "protocol/crossladder.h"
#include "protocol/crossscore.h"
#include "protocol/guildcampaign.h"
#include "protocol/guildwar.h"
#include "protocol/rankfight.h"
#include "protocol/ranklist.h"
#include "protocol/worldboss.h"
#include "tests/Game.h"

// Plays list screens against the test server and checks what the player sees after the data or his
// choice changes. The same list sent again must keep its page or scroll position, another season
// or kind of goods must begin at the top, and a jump to his own rank must bring his row into view.
// Answers are set up before the screen that asks for them is opened, and a wait follows every
// opening or push so that the screen can take it in. Scrolling is measured as the content offset
// less the minimal container offset, which is zero at the top and greater below.
TEST_F(Game, ListsStayOnTheirPageUntilTheyAreOthers) {
    // There must be more entries than one page holds, or PageDown would have nowhere to go.
    const std::vector fighters(25, STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE{.roleId = 5, .level = 60, .name = "Ma Chao"});
    const auto vanguard = [&] {
        server().push(STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA{.lineupKind = guildwar::Vanguard, .places = fighters});
    };
    const auto friends = [&] {
        server().push(STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO{.friends = std::vector<InviteFriendList>(25)});
    };
    // Each lambda has a type of its own, so both are wrapped in std::function to stand in one
    // braced list.
    for (const std::function<void()>& send : {std::function<void()>(vanguard), std::function<void()>(friends)}) {
        send();
        play::wait(1);
        tap("PageDown");
        // The whole text is kept, so a list that fell back to its first page on the second send
        // would show as a difference.
        const std::string page = play::shownText("Page");
        EXPECT_NE(page.find('2'), page.npos);
        send();
        play::wait(1);
        EXPECT_EQ(play::shownText("Page"), page);
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
}

TEST_F(Game, AnotherSeasonBeginsWithItsBest) {
    STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE history{.season = 5};
    // Thirty rows overfill the view; with fewer, top and bottom could be the same place and the
    // check after scrolling would fail.
    history.players.resize(30);
    // Opens the history anew on every call and then measures, so calling it is a step of the test
    // and not just a look. It holds history by reference and therefore sends the season as it is
    // at that moment.
    const auto scrolled = [&] {
        mainScene().enterPvpRankHistory(history);
        play::wait(0.5f);
        const auto& list = dynamic_cast<NewScrollViewV2&>(play::find("PvpRankHistory.list"));
        return list.getContentOffset().y - list.minContainerOffset().y;
    };
    EXPECT_EQ(scrolled(), 0);
    dynamic_cast<NewScrollViewV2&>(play::find("PvpRankHistory.list")).scrollContainerToBottom();
    play::wait(0.5f);
    // This opens season 5 a second time, and the position at the bottom must outlast that.
    EXPECT_GT(scrolled(), 0);
    // Only the season changes, from 5 to 4, while the thirty players stay the same; so the season
    // alone must send the list back to its top.
    --history.season;
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(Game, AnotherListBeginsAtItsTop) {
    // The bag is one of the lists scrolled below, so it needs more heroes than its view can show.
    for (const auto& [id, hero] : HeroTableData::dataMap)
        if (hero->rarity < 4) order(format("give %d 4", id));
    order("level 60");
    order("event open 753038");
    // Kind and page are echoed, so whichever page is asked for comes back with ten rows. Counted
    // from zero, rank 25 lies on page 25 / 10 = 2, which makes the jump leave page 0.
    server().answer([](const STRUCT_NC_RANKLIST_REQUEST& ask, server::Answer& a) {
        a.reply(STRUCT_NS_RANKLIST_RESPONSE{.listKind = ask.listKind,
                                            .page = ask.page,
                                            .lastPage = 5,
                                            .myRank = 25,
                                            .powerList = std::vector<STRUCT_ZHUGONG_RANKINFO>(10)});
    });
    const std::tuple<const char*, const char*, std::function<void()>, std::function<void()>> cases[] = {
        {"the page with his rank", "TopLayer.list", [] { mainScene().enterRankList(0); }, [] { tap("jumpToMyPageClick"); }},
        {"the heroes of one kind", "BagLayer.BagItem", [] { mainScene().selectBag(0, false); }, [] { tap("HumanBtnClick"); }},
        {"other goods", "ActivityMallNew.liebiao", [] { mainScene().NCAskWalkMallOpen(); }, [] { tap("refresh"); }},
    };
    for (const auto& [what, list, open, choose] : cases) {
        open();
        play::wait(1);
        // The reference is taken once and read again after the choice, so the screen has to refill
        // this same view rather than build another.
        const auto& view = dynamic_cast<NewScrollViewV2&>(play::find(list));
        const_cast<NewScrollViewV2&>(view).scrollContainerToBottom();
        play::wait(0.5f);
        // Without this check the last one would also pass for a list too short to scroll.
        EXPECT_GT(view.getContentOffset().y, view.minContainerOffset().y) << what;
        choose();
        play::wait(0.5f);
        EXPECT_EQ(view.getContentOffset().y, view.minContainerOffset().y) << what;
    }
}

struct RankedGame : Game {
    // Game gets false and the login follows here, because the test reads the role and its zone
    // before anything else.
    RankedGame() : Game(false) { enter("veteran"); }
};

// The last row of the second page, which stands below the view as long as nobody scrolls.
TEST_F(RankedGame, WhoLooksForHisRankSeesHisRow) {
    // The place counts from one. Counted from zero it is 19, which is page 19 / 10 = 1 and row 19
    // % 10 = 9, the last of ten.
    constexpr int all = 40, his = 20;
    const int me = Role::self()->roleId, zone = Servers::ownZone();
    server().answer([=](const STRUCT_NC_RANKLIST_REQUEST& ask, server::Answer& a) {
        STRUCT_NS_RANKLIST_RESPONSE page{.listKind = ask.listKind, .page = ask.page, .lastPage = 3, .myRank = his - 1};
        for (int i = 0; i < 10; ++i) {
            const int rank = ask.page * 10 + i;
            // The other rows get the ids -1 to -40, so that none of them can be taken for the
            // player's own.
            page.powerList.push_back({.roleId = rank == his - 1 ? me : -1 - rank, .headId = 1, .powerRank = rank});
        }
        a.reply(page);
    });
    // Here ranks count from one, and his row is sent twice: in the list at index 19 and again as
    // ownRank. The constants need no capture because they are constexpr and only their values are
    // used.
    server().answer([](server::Player&, const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO&, server::Answer& a) {
        std::vector<BossRankInfo> ranks(all, {.headId = 1});
        for (int i = 0; i < all; ++i) ranks[size_t(i)].rank = i + 1;
        a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN{.ranks = ranks, .ownRank = ranks[his - 1]});
    });
    const std::tuple<const char*, const char*, std::function<void()>> rankings[] = {
        {"TopLayer", "jumpToMyPageClick", [] { mainScene().enterRankList(0); }},
        {"PVPTargetSelector", "jumpToSelf",
         [&] {
             // His arena place comes from an order to the server instead of a reply built here, so
             // it must be given before the arena opens.
             order(format("arenarank %d", his));
             mainScene().selectPvp(false);
             play::wait(1);
             tap("rankListBtn");
         }},
        {"PvpRankPHB", "jumpToSelf",
         [&] {
             STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN ladder{his, std::vector<TianTiScoreRankPlayerInfo>(all, {.headId = 1})};
             // His row is marked by zone and role id together, at index 19, while the ladder
             // itself carries the place 20.
             ladder.players[his - 1].zoneId = zone, ladder.players[his - 1].roleId = me;
             mainScene().enterPvpRankPHB(ladder, 0);
         }},
        {"PvpPeakRankLayer", "menuCallbackSelf",
         [&] {
             STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_RANK_RESPONSE fights{std::vector<PVPCSScoreRank>(all, {.headId = 1}), his};
             fights.players[his - 1].zoneId = zone, fights.players[his - 1].roleId = me;
             mainScene().enterPvpPeakRankLayer(fights);
         }},
        {"BossRankLayer", "jumpToMyPageClick", [] { mainScene().openBossRankLayer(1); }},
        {"AssociationBattleDamageRank", "jumpToMyPageClick",
         [&] {
             STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE campaign;
             // Damage falls strictly from 39 to 0, so there are no ties: he has 40 - 20 = 20, and
             // nineteen others have more.
             for (int i = 1; i <= all; ++i) campaign.members[i] = {.roleId = i == his ? me : -i, .damage = all - i, .headId = 1};
             mainScene().enterAssociationBattleDamageRank(0, campaign);
         }},
    };
    for (const auto& [page, button, open] : rankings) {
        open();
        play::wait(1);
        // Both rounds start with the list at its top. In the second his page is already open, so
        // the button has to scroll even though no page changes.
        for (const char* when : {"from the first page", "on his own page"}) {
            tap(format("%s.%s", page, button));
            play::wait(0.5f);
            // The page is a C string, so one side becomes a std::string; otherwise the addresses
            // would be compared and not the letters.
            const std::string mark = format("%s.%s", page, page == std::string("PvpRankPHB") ? "spSelf" : "selfNode");
            const Node& own = play::find(mark);
            // The climb ends only at a scroll view, so the mark must lie inside one.
            const Node* around = &own;
            while (!dynamic_cast<const NewScrollViewV2*>(around)) around = around->getParent();
            auto& list = const_cast<NewScrollViewV2&>(dynamic_cast<const NewScrollViewV2&>(*around));
            // Computed afresh on each call, since scrolling moves the row. The row's anchor point
            // decides, not its whole area.
            const auto isInView = [&] { return list.viewRect().contains(own.convertToWorldSpaceAR({})); };
            EXPECT_TRUE(isInView()) << page << ", " << when;
            list.scrollContainerToTop();
            // At the top his row must be out of sight, or the check above would pass for a button
            // that does nothing.
            EXPECT_FALSE(isInView()) << page << ": this row proves nothing";
        }
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
}

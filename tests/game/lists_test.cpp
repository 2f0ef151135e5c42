// Lists that the server sends anew while the player reads them.
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/GuildWarRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/brotherhood.h"
#include "protocol/guildwar.h"
#include "protocol/rankfight.h"
#include "protocol/ranklist.h"
#include "tests/Game.h"

TEST_F(Game, ListsStayOnTheirPageUntilTheyAreOthers) {
    const std::vector fighters(25, STRUCT_FAMILY_WAR_DETAILS_ONE_SIDE{.roleId = 5, .level = 60, .name = "Ma Chao"});
    const auto vanguard = [&] {
        server().push(STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA{.lineupKind = guildwar::Vanguard, .places = fighters});
    };
    const auto friends = [&] {
        server().push(STRUCT_NS_BROTHERS_GET_CAN_INVITE_INFO{.friends = std::vector<InviteFriendList>(25)});
    };
    for (const std::function<void()>& send : {std::function<void()>(vanguard), std::function<void()>(friends)}) {
        send();
        play::wait(1);
        tap("PageDown");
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
    history.players.resize(30);
    const auto scrolled = [&] {
        mainScene().enterPvpRankHistory(history);
        play::wait(0.5f);
        const auto& list = dynamic_cast<NewScrollViewV2&>(play::find("PvpRankHistory.list"));
        return list.getContentOffset().y - list.minContainerOffset().y;
    };
    EXPECT_EQ(scrolled(), 0);
    dynamic_cast<NewScrollViewV2&>(play::find("PvpRankHistory.list")).scrollContainerToBottom();
    play::wait(0.5f);
    EXPECT_GT(scrolled(), 0);
    --history.season;
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(Game, AnotherListBeginsAtItsTop) {
    for (const auto& [id, hero] : HeroTableData::dataMap)
        if (hero->rarity < 4) order(format("give %d 4", id));
    order("level 60");
    order("event open 753038");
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
        const auto& view = dynamic_cast<NewScrollViewV2&>(play::find(list));
        const_cast<NewScrollViewV2&>(view).scrollContainerToBottom();
        play::wait(0.5f);
        EXPECT_GT(view.getContentOffset().y, view.minContainerOffset().y) << what;
        choose();
        play::wait(0.5f);
        EXPECT_EQ(view.getContentOffset().y, view.minContainerOffset().y) << what;
    }
}

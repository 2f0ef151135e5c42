// The campaign, as a player travels it.
#include "tests/Pve/Travelling.h"

#include "Classes/public/names/Page.h"

namespace {

using Campaign = Travelling;

TEST_F(Campaign, AVictoryLeadsBackWithTheNextGateChosen) {
    standBefore(2, 2);
    openMap();
    visit(2);
    EXPECT_EQ(play::shownText("lblCampName"), "Mill Road");
    fightAndWin();
    EXPECT_EQ(mainScene().m_nLayerState, Page::Campaign);
    EXPECT_EQ(play::shownText("lblCampName"), "Threshing Floor");
}

TEST_F(Campaign, AChaptersLastGateOpensTheNextChapter) {
    standBefore(3, 4);
    openMap();
    visit(3);
    fightAndWin();
    EXPECT_FALSE(shown("PveChoose1"));
    play::wait(4.5f);
    EXPECT_TRUE(shown("PveGateNewChapLayer"));
    play::wait(3);
    EXPECT_EQ(play::shownText("lblCampName"), "Burnt Suburbs");
    tap("Close");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblChTitle"), "The Tyrant and the Flying General");
}

TEST_F(Campaign, ABattleThatIsLeftChangesNothing) {
    standBefore(2, 4);
    openMap();
    visit(2);
    tap("pvejinru");
    play::awaitBattle();
    play::battle().backGameBtnClickHandler();
    comeBack();
    EXPECT_EQ(play::shownText("lblCampName"), "Altar of Heaven");
    EXPECT_EQ(newestGate(false), (GatePlace{1, 2, 3}));
}

TEST_F(Campaign, AClosedCityOpensNoPanel) {
    standBefore(2, 1);
    openMap();
    visit(3);
    EXPECT_FALSE(shown("PveChoose1"));
    tap("jingyingguan");    // its gate isn't won yet
    visit(1);
    EXPECT_TRUE(shown("PveChoose1"));
}

TEST_F(Campaign, ARideThatIsLeftEndsWithoutAPanel) {
    standBefore(3, 1);
    openMap();
    calls::enterCampaignGate(1, 1, false);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblCampName"), "River Ford");
    tap("Close");
    play::wait(0.5f);
    tap("menuCity3");
    mainScene().enterMainPage();
    play::wait(4);
    EXPECT_FALSE(shown("PveChoose1"));
    openMap();
    visit(3);
    EXPECT_EQ(play::shownText("lblCampName"), "Foothills");
}

TEST_F(Campaign, ABoxPaysOnceAndOnlyForItsStars) {
    standBefore(2, 3);    // six stars
    openMap();
    visit(2);
    const int64_t before = value(RV_YUANBAO);
    tap("miBonus1");
    EXPECT_EQ(value(RV_YUANBAO), before + 20);
    EXPECT_TRUE(Role::self()->alreadyGetBonus(2, 1));
    for (const int box : {1, 2, 0, 4}) {
        mainScene().request(STRUCT_NCS_ROLE_PVE_BONUS_REQUEST{2, box});
        play::wait(0.2f);
        EXPECT_EQ(value(RV_YUANBAO), before + 20) << box;
    }
    EXPECT_FALSE(Role::self()->alreadyGetBonus(2, 2));
}

TEST_F(Campaign, AnEliteVictoryUsesAnAttempt) {
    standBefore(3, 1);
    openMap();
    tap("jingyingguan");
    visit(1);
    const int attempts = std::stoi(play::shownText("lblChance"));
    fightAndWin();
    play::wait(4.5f);
    EXPECT_EQ(newestGate(true).campaign, 2);
    visit(1);
    EXPECT_EQ(play::shownText("lblChance"), std::to_string(attempts - 1));
}

TEST_F(Campaign, TheNewestGateWaitsForTheLevel) {
    standBefore(4, 1);
    EXPECT_EQ(newestGate(false), (GatePlace{2, 4, 0}));
    server().happen([](server::Player& p, server::Answer&) { p.value(RV_LEVEL) = 9; });
    play::wait(0.1f);
    EXPECT_EQ(newestGate(false), (GatePlace{1, 3, 3}));
}

TEST_F(Campaign, TheWorldMapLeadsToAnEarlierChapter) {
    openMap();
    tap("worldMapSelector");
    play::wait(2);
    tap("node1Btn");
    tap("EnterBtn1");
    play::wait(2);
    EXPECT_EQ(play::shownText("campaignName"), "Hulao Pass");
}

TEST_F(Campaign, ABetterPlaceShowsBesideTheLord) {
    const auto visitWithPlace = [this](int place) {
        server().happen([=](server::Player&, server::Answer& a) { a.push(STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER{0.9f, 60, place}); });
        mainScene().enterMainPage();
        play::wait(1);
        openMap();
    };
    visitWithPlace(18);
    EXPECT_FALSE(shown("lblUP"));
    visitWithPlace(15);
    EXPECT_EQ(play::shownText("lblUP"), "3");
}

}    // namespace

// The campaign, as a player travels it.
#include "tests/Pve/Travelling.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/Pve/Campaign/ChapterCCB.h"
#include "Classes/GameMain/Pve/Campaign/ChooseChapterLayer.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Page.h"
#include "app/play/WayHome.h"
#include "stage/Audio.h"

namespace {

using Campaign = Travelling;

TEST_F(Campaign, AVictoryLeadsBackWithTheNextGateChosen) {
    // The gate is reached once by a tap on its city and once by the direct call in openGate.
    // standBefore begins each round anew, because the victory of the first would otherwise leave
    // gate 2 won.
    for (const bool ledByTask : {false, true}) {
        standBefore(2, 2);
        if (ledByTask) {
            openGate(2, 2);
        } else {
            openMap();
            visit(2);
        }
        EXPECT_EQ(play::shownText("lblCampName"), "Mill Road");
        fightAndWin();
        EXPECT_EQ(mainScene().m_nLayerState, Page::Campaign);
        EXPECT_EQ(play::shownText("lblCampName"), "Threshing Floor");
        leaveMap();
    }
}

TEST_F(Campaign, AChaptersLastGateOpensTheNextChapter) {
    standBefore(3, 4);
    openMap();
    visit(3);
    fightAndWin();
    // The chapter ends in steps: first no panel, after 4.5 seconds the name of the new chapter,
    // and three seconds later the panel of its first gate.
    EXPECT_FALSE(shown("PveChoose1"));
    play::wait(4.5f);
    EXPECT_EQ(play::shownText("PveGateNewChapLayer.chapterName"), "The Tyrant and the Flying General");
    play::wait(3);
    EXPECT_EQ(play::shownText("lblCampName"), "Burnt Suburbs");
    tap("Close");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("lblChTitle"), "The Tyrant and the Flying General");
}

TEST_F(Campaign, AChapterThatEndsUnseenLeavesTheCityItsMusic) {
    standBefore(3, 4);
    openMap();
    visit(3);
    fightAndWin();
    leaveMap();
    // Emptied after he has left, so that just the sounds that begin later count. The five seconds
    // reach beyond the 4.5 after which the test above sees the new chapter announced.
    stage::audio().played.clear();
    play::wait(5);
    for (const std::string& played : stage::audio().played) EXPECT_FALSE(played.starts_with("music")) << played;
    openMap();
    EXPECT_EQ(play::shownText("lblChTitle"), "The Tyrant and the Flying General");
}

TEST_F(Campaign, ADefeatLeadsToTheFurthestOlderGateThatHeCanSweep) {
    constexpr int lostIn = 4;
    const struct {
        int campaign, gate;    // alone with three stars
        const char* shown;
    } cases[] = {{3, 1, "Foothills"}, {2, 3, "Threshing Floor"}, {lostIn, 1, "The Great Gate"}};
    standBefore(lostIn, 2);
    for (const auto& each : cases) {
        SCOPED_TRACE(each.shown);
        // These are the game's own records, not the server's. Stars are kept by gate from 0, so
        // {2, 3} gives three stars to key 2 of campaign 2 and one star to the rest. The loop adds
        // no entries: each case must name a gate that standBefore(4, 2) has won.
        for (auto& [id, record] : Role::self()->campaigns)
            for (auto& [gate, stars] : record.stars) stars = id == each.campaign && gate == each.gate - 1 ? 3 : 1;
        play::enterBattle(lostIn, 2);
        // No battle is lost here; the call that leads to older gates is made directly, so the test
        // covers the choice of the gate and the way back.
        play::battle().onBackGame(toOlderGates);
        comeBack();
        play::wait(6);
        EXPECT_EQ(text("lblCampName"), each.shown);
        leaveMap();
    }
}

TEST_F(Campaign, BondsThatABattlesLevelsHaveOpenedAreToldOnTheMap) {
    openGate(4, 1);
    auto& told = role<RoleHeroes>().relationUnlockSeen;
    ASSERT_FALSE(told.empty());
    // Taking one bond out of those already told makes it new again, and the flag stands in for a
    // hero's rise. The row is looked up before the erase, because the id lies in the erased entry;
    // the assertion above keeps begin() from being read in an empty map.
    const RelationTableData& bond = *RelationTableData::getById(told.begin()->first);
    told.erase(told.begin());
    role<RoleCampaign>().heroLevelledUp = true;
    fightAndWin();
    EXPECT_TRUE(play::reads(textOf("UNLOCK_RELATION_TIP", HeroTableData::getById(bond.heroId)->name, bond.name)));
    EXPECT_FALSE(role<RoleCampaign>().heroLevelledUp);
}

TEST_F(Campaign, ATapBesideAGatePanelLeavesItOpen) {
    for (const bool elite : {false, true}) {
        openGate(4, 1, elite);
        play::tap(Point{320, 1050});
        play::wait(0.5f);
        EXPECT_TRUE(shown(elite ? "PveChoose2" : "PveChoose1"));
        leaveMap();
    }
}

TEST_F(Campaign, TheRiderChangesWithThePlayersSexAlsoOnHisWay) {
    openGate(19, 1);
    tap("Close");
    play::wait(0.5f);
    auto& map = dynamic_cast<ChapterCCB&>(play::find("ChapterCCB"));
    const int figure = map.riderFigure();
    tap("menuCity3");
    // No wait lies between the tap and the change, so it comes while he rides. Four seconds later
    // the ride must have ended, which the idle state shows, with the other figure.
    setValue(RV_SEX, !value(RV_SEX));
    play::wait(4);
    EXPECT_NE(map.riderFigure(), figure);
    EXPECT_EQ(map.state(), RoadMap::State::Idle);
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
    // The last two numbers are the campaign and its gate from 0: 2 and 3 are the fourth gate of
    // campaign 2, where he stood before.
    EXPECT_EQ(newestGate(false), (GatePlace{1, 2, 3}));
}

TEST_F(Campaign, AClosedCityOpensNoPanel) {
    standBefore(2, 1);
    openMap();
    visit(3);
    EXPECT_FALSE(shown("PveChoose1"));
    tap("jingyingguan");    // its gate isn't won yet
    visit(1);
    // The normal panel proves that the tap before had no effect; among elite gates it would be
    // PveChoose2.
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
    // The ride begins and the map is left at once. Four seconds are longer than the three that
    // visit grants a ride, so a panel that came late would be seen.
    tap("menuCity3");
    mainScene().enterMainPage();
    play::wait(4);
    EXPECT_FALSE(shown("PveChoose1"));
    openMap();
    visit(3);
    EXPECT_EQ(play::shownText("lblCampName"), "Foothills");
}

TEST_F(Campaign, AGatesSpoilsListWhatPlayersAreSentThereFor) {
    // Sets his stars at the gate, creating the record if there is none, and returns the item's
    // index in the list. Indices 0 to 4 fit into the panel; an item that isn't listed gives
    // INT_MAX and fails the same comparison.
    const auto place = [](int item, bool elite, int campaign, int gate, int stars) {
        CampaignInfo& record = Role::self()->campaigns[uint16_t(campaign)];
        (elite ? record.eliteStars : record.stars)[uint8_t(gate - 1)] = uint8_t(stars);
        const std::vector<int> items = shownDrops(campaign, gate - 1, elite);
        const auto found = std::ranges::find(items, item);
        return found == items.end() ? INT_MAX : int(found - items.begin());
    };
    constexpr int roomInThePanel = 5, paperLantern = 754002;    // which an event adds to all gates
    for (const auto [id, good] : GongPinTableData::dataMap)
        for (const GongPinFrom& from : good->sources)
            EXPECT_LT(place(good->itemId, from.elite, from.campaignId, from.gate, 3), roomInThePanel) << id;
    for (const auto [id, row] : PropsGetTableData::dataMap) {
        const bool elite = row->kind == ItemSource::EliteGate;
        if ((row->kind != ItemSource::Gate && !elite) || row->itemId == paperLantern) continue;
        // Spoils of a first victory are looked for with 0 stars, the others with 3. place writes
        // the stars each time, so no row depends on what an earlier one left at its gate.
        const bool once = row->place.ends_with(": first victory");
        EXPECT_LT(place(row->itemId, elite, row->target, row->secondTarget, once ? 0 : 3), roomInThePanel) << id;
    }
}

TEST_F(Campaign, ABoxPaysOnceAndOnlyForItsStars) {
    standBefore(2, 3);    // six stars
    openMap();
    visit(2);
    const int64_t before = value(RV_YUANBAO);
    tap("miBonus1");
    EXPECT_EQ(value(RV_YUANBAO), before + 20);
    EXPECT_TRUE(Role::self()->alreadyGetBonus(2, 1));
    // The requests go out without a button, so the refusal can't rest on the screen. Box 1 has
    // been paid, box 2 must stay untaken with six stars, and 0 and 4 must pay nothing either.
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
    // One victory has moved the newest elite gate on to campaign 2, so city 1 must be visited
    // again to read its attempts.
    visit(1);
    EXPECT_EQ(play::shownText("lblChance"), std::to_string(attempts - 1));
}

TEST_F(Campaign, TheNewestGateWaitsForTheLevel) {
    standBefore(4, 1);
    EXPECT_EQ(newestGate(false), (GatePlace{2, 4, 0}));
    server().happen([](server::Player& p, server::Answer&) { p.value(RV_LEVEL) = 9; });
    play::wait(0.1f);
    // All gates before campaign 4 are still won, but at level 9 the newest one falls back to the
    // fourth gate of campaign 3.
    EXPECT_EQ(newestGate(false), (GatePlace{1, 3, 3}));
}

TEST_F(Campaign, TheWorldMapLeadsToAnEarlierChapter) {
    openMap();
    tap("worldMapSelector");
    play::wait(2);
    EXPECT_FALSE(shown("node8Btn"));
    tap("node1Btn");
    tap("EnterBtn1");
    play::wait(2);
    EXPECT_EQ(play::shownText("lblChTitle"), "The Yellow Turbans");
    EXPECT_FALSE(shown("PveChoose1"));
}

TEST_F(Campaign, TheWorldMapNamesTheLevelOfTheNextChapter) {
    const auto openWorldMap = [] {
        openMap();
        tap("worldMapSelector");
        play::wait(2);
    };
    // Three campaigns make a chapter, so campaign 7 begins the third. Its gates are reached but
    // level 19 is one short of 20: the node shows and names the level, without a way in.
    standBefore(7, 1);
    setValue(RV_LEVEL, 19);
    openWorldMap();
    tap("node3Btn");
    EXPECT_TRUE(play::reads(textOf("PVE_CHAPTER_NEEDLEVEL", 20)));
    EXPECT_FALSE(shown("EnterBtn3") || shown("node4Btn"));
    leaveMap();

    standBefore(6, 4);
    openWorldMap();
    EXPECT_FALSE(shown("node3Btn")) << "a gate comes first";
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
    // A smaller number is the better place: from 18 to 15 he has gained 3. The 18 must be seen
    // first, as the place to compare with.
    visitWithPlace(15);
    EXPECT_EQ(play::shownText("lblUP"), "3");
}

TEST_F(Campaign, AHeroShowsBesideHisCityUntilHeIsWon) {
    constexpr int caoXing = 25008;
    standBefore(6, 4);
    openMap();
    tap("Hero1Btn");
    play::wait(1);
    EXPECT_TRUE(play::reads("Cao Xing"));
    play::goHome();
    const int before = held(caoXing);
    openMap();
    // Cities count anew on each chapter's map: campaign 6 is the third of the second chapter,
    // hence city 3.
    visit(3);
    fightAndWin();
    EXPECT_EQ(held(caoXing), before + 1);
    EXPECT_FALSE(shown("Hero1Btn"));
}

TEST_F(Campaign, NoInterruptionLeavesAMapThatCannotBeTouched) {
    const std::function<void()> doings[] = {
        [] { tap("menuCity3"); },
        [] { dynamic_cast<ChapterCCB&>(play::find("ChapterCCB")).ShowWin({}); },
        [] { tap("worldMapSelector"); },
        [] { mainScene().runPveQuickFight(4, 0, 3, false, -1); },
    };
    const std::function<void()> interruptions[] = {[this] { server().cut(); }, [this] { logInAgain(); },
                                                   [] { mainScene().selectBag(0, false); }};
    // Four doings and three interruptions make twelve rounds. Nothing waits between the two calls,
    // so the interruption meets the doing halfway.
    for (const auto& doing : doings)
        for (const auto& interrupt : interruptions) {
            openGate(19, 1);
            tap("Close");
            play::wait(0.4f);
            doing();
            interrupt();
            play::wait(4);
            play::goHome();
            openMap();
            visit(2);
            // An assertion, since a map that is stuck would make the remaining rounds fail as
            // well.
            ASSERT_EQ(play::shownText("campaignName"), "Jieting");
            leaveMap();
        }
}

TEST_F(Campaign, ProgressThatTheServerReplacesShowsAtOnce) {
    openMap();
    // The map is already open when the records change. Campaign 8 lies in chapter 3, so chapter 2
    // is complete with 3 stars, while the unfinished chapter 3 gives -1.
    standBefore(8, 2);
    EXPECT_EQ(play::shownText("lblChTitle"), "The Struggle for the North");
    EXPECT_EQ(getChapterStar(2, false), 3);
    EXPECT_EQ(getChapterStar(3, false), -1);
}

// ---- What no button leads to

TEST_F(Campaign, TheChapterMenuOffersOneBeyondThoseCleared) {
    standBefore(5, 1);
    openMap();
    auto* scene = stage::Scene::create();
    auto* chooser = ChooseChapterLayer::create(4);
    scene->addChild(chooser);
    stage::director().push(scene);
    play::wait(0.2f);
    const std::vector<Node*> offered = play::buttons(*chooser);
    // Chapter 1 is cleared and campaign 5 lies in chapter 2, which makes two buttons. The count is
    // asserted because front() of an empty list is undefined.
    ASSERT_EQ(offered.size(), 2u);
    play::tap(*offered.front());
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("campaignName"), "Hulao Pass");
}

TEST_F(Campaign, ABoxCanBeShownUntilAnyTap) {
    openMap();
    mainScene().enterPveStarReward(2, 1);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("DropValue01"), "12");
    EXPECT_EQ(play::shownText("ItemName1"), "Ingots x20");
    play::tap(Point{320, 560});
    play::wait(0.5f);
    EXPECT_FALSE(shown("PveStarRewardLayer"));
}

TEST_F(Campaign, TheRoadCanBeMarkedBeforeTheRide) {
    openGate(19, 1);
    tap("Close");
    play::wait(0.5f);
    auto& map = dynamic_cast<ChapterCCB&>(play::find("ChapterCCB"));
    const Point start = map.getHeroPosition();
    map.walkShowPath(1);
    play::wait(0.7f);
    // Exactly equal, because he must not have moved at all while the road is being marked; the
    // ride follows within the next four seconds.
    EXPECT_EQ(map.getHeroPosition(), start);
    play::wait(4);
    EXPECT_EQ(play::shownText("campaignName"), "Jieting");
}

}    // namespace

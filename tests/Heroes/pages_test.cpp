// What the player can read about heroes: their pages, values, bonds and the bonuses of types.
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Details/FightHeroStory.h"
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"
#include "Classes/GameMain/Heroes/Growth/FightHeroUPTips.h"
#include "Classes/GameMain/Heroes/Growth/HeroLayer.h"
#include "Classes/GameMain/Items/Gem/FightHeroListLayer.h"
#include "Classes/GameMain/kit/Heroes/HeroAssistantCCB.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/playerdetails.h"
#include "protocol/role.h"
#include "tests/Fight/Fighting.h"
#include "tests/Heroes/Veteran.h"

namespace {

constexpr int zhangFei = 25003, maChao = 25022, luMeng = 25041, sunCe = 25038;

// The pages are reached in three ways: by the buttons of the line-up, by a direct call to the main
// scene, and by put() for screens that stand alone. Expected values come from the client's hero
// data or the tables where the page should follow them, and are written out where the format
// itself is tested.
class HeroPages : public Veteran {
protected:
    // Puts the screen above the rest, at order 100. The scene owns it, so the reference is good
    // only as long as the screen remains there.
    template<class S> static S& put() {
        S* screen = S::createInstance();
        mainScene().addChild(screen, 100);
        return *screen;
    }
};

TEST_F(HeroPages, ShowAnOwnHeroInBriefAndNobodyElse) {
    mainScene().enterCaiQuanHeroDetail(sunCe);
    EXPECT_FALSE(shown("PlayGameHeroDetail")) << "he isn't one of the player's";
    mainScene().enterCaiQuanHeroDetail(zhaoYun);
    look("PlayGameHeroDetail");
    EXPECT_EQ(play::shownText("FightHeroDetail2.HeroName"), "Zhao Yun");
    EXPECT_TRUE(shown("FightHeroDetail4"));
    // He must have at least one bond on the page, no matter whether it is locked or unlocked.
    EXPECT_FALSE(everyText("storyName").empty() && everyText("storyName_unlock").empty());
    press("PlayGameHeroDetail.guanbi");
    EXPECT_FALSE(shown("PlayGameHeroDetail"));
}

TEST_F(HeroPages, AskNoExperienceOfTheHighestLevel) {
    const int64_t uuid = fighter(0);
    // At 120 there is no next level to count towards, so a word stands where the experience would
    // be.
    happen([=](server::Player& p) { p.change(uuid)->level = 120; });
    goToLineUp();
    press("FightHeroInfoBtnClick");
    EXPECT_EQ(play::shownText("lblEXP"), "Highest");
}

TEST_F(HeroPages, TellOfAFighterAsHeIs) {
    const int64_t uuid = fighter(0);
    happen([&](server::Player& p) { p.change(uuid)->jueXingLevel = 3; });
    goToLineUp();
    press("FightHeroInfoBtnClick");
    look("FightHeroInfoLayer");
    // Taken from the client's own calculation, so the page is compared with what the hero really
    // has after his awakening.
    const PVPFightAttr values = hero(uuid).getPvpFightAttr();
    EXPECT_EQ(number("heroattack"), values.getAttack());
    EXPECT_EQ(number("herohp"), values.m_hp);
    EXPECT_EQ(number("lblZZ"), 14 + 2);
    EXPECT_EQ(play::shownText("Tip_ZZBtn.lblAttack"), "13.0");
    // Only the beginning is checked: he has no experience yet, and what the next level costs is
    // left to the tables.
    EXPECT_TRUE(play::shownText("lblEXP").starts_with("0/"));

    tap("MoreInfoBtnClick");
    look("FightHeroInfoLayer", 0);
    // This sheet writes the hit rate with two decimals. The pop-up of an own hero writes 95.0% and
    // that of a table hero 95%, so the three pages can't share one expected text.
    EXPECT_EQ(texts({"sheet.lblHit", "sheet.antiCriticalWeight", "sheet.lblGrowAttack"}), (Texts{"95.00%", "4.0%", "13.0"}));
    tap("FightHeroDetail1.backBtnClick");

    EXPECT_EQ(play::shownText("skillname"), "Slash");
    tap("skill2btn");    // awakening has brought another, under the old icon
    EXPECT_EQ(play::shownText("skillname"), "Thunder of the West");
    // The icon is still that of the skill in the hero's row, though the name has changed.
    EXPECT_EQ(play::picture("pvpskillicon"), PvpSkillTableData::getById(hero(uuid).row->pvpSkill)->icon);
    tap("skill5btn");
    EXPECT_TRUE(shown("SkillType3"));

    // Exactly one bond works for him; the two counted below are still locked and use the other
    // label.
    EXPECT_EQ(everyText("storyName_unlock"), Texts{"Trusted by Kongming"});
    EXPECT_EQ(everyText("FightHeroDetail6CCB.storyName").size(), 2u);
    press("HeroStory");
    look("FightHeroInfoStory");
    EXPECT_EQ(play::shownText("storyDes"), hero(uuid).row->story);
    press("FightHeroInfoStory.BtnClose");
    press("BtnUPAll");
    EXPECT_TRUE(shown("FightHeroUPAll"));
}

TEST_F(HeroPages, OfACandidateLeadBackToTheSamePageOfTheList) {
    goToLineUp();
    press("FightHeroInfoBtnClick");
    press("BtnChange");
    tap("FightHeroReplaceLayer.PageDown");
    // Both are read before the candidate is opened, to be compared with his page and then with the
    // list.
    const std::string page = play::shownText("FightHeroReplaceLayer.Page"), name = play::shownText("BagHero.HeroName", 3);
    press("BagHero.HeroHead", 3);
    EXPECT_EQ(play::shownText("FightHeroDetail1.HeroName"), name);
    // A candidate isn't in the line-up, so his page offers neither the change nor the story.
    EXPECT_FALSE(shown("BtnChange") || shown("HeroStory"));
    EXPECT_TRUE(play::reads(textOf("RELATION_LIMIT_LEVEL", 20)));
    press("BtnCloseClick");
    EXPECT_EQ(play::shownText("FightHeroReplaceLayer.Page"), page);
    EXPECT_TRUE(page.starts_with("2/"));
    // Chooses the third candidate of the page again. That it is the same hero proves that the list
    // came back with its contents and not just with its page number.
    press("HeroReplay", 3);
    EXPECT_EQ(hero(fighter(0)).row->name, name);
}

TEST_F(HeroPages, OfTheTableShowAHeroWhomHeHasNotGot) {
    // Asks by the id of the table and not by a uuid, so the values are those of the table's row.
    mainScene().enterFightHeroInfoLayer(luMeng + 2, 2);
    look("FightHeroInfoLayer");
    EXPECT_EQ(texts({"lbltype", "heroattack", "lblZZ"}), (Texts{"Archer", "72.0", "14"}));
    // Nobody owns him, so his bonds are under the lock and there is nothing to raise.
    EXPECT_FALSE(shown("FightHeroDetail6CCB.unlock") || shown("BtnUPAll"));
    EXPECT_TRUE(shown("FightHeroDetail6CCB.lock") && shown("FamousHeroDetail5") && shown("FightHeroDetail5"));
    // The list is longer than the screen; the drag brings its other part into view for the second
    // look.
    play::drag("FamousHeroInfoList", {0, 700});
    look("FightHeroInfoLayer");

    mainScene().enterFarmousHeroAttribute(sunCe);
    look("FightHeroInfo_attribute");
    EXPECT_EQ(texts({"sheet.lblAttackRange", "sheet.lblAttackSpeed", "sheet.lblHurtAdd"}), (Texts{"150", "565", "25.0%"}));
    EXPECT_EQ(texts({"sheet.lblHit", "sheet.lblViolentAttack", "sheet.criticalAddition"}), (Texts{"95%", "12%", "150%"}));
    // Growth is written without needless decimals here, 18 beside 1.6, while the page of an own
    // hero writes 13.0.
    EXPECT_EQ(texts({"sheet.lblGrowAttack", "sheet.lblGrowSpeed"}), (Texts{"18", "1.6"}));
}

TEST_F(HeroPages, ThePopUpOfValuesHasFormatsOfItsOwn) {
    goToLineUp();
    press("qualityBtnClick");
    look("FightHeroInfo_attribute");
    EXPECT_EQ(texts({"sheet.lblHit", "sheet.lblViolentAttack", "sheet.antiCriticalWeight"}), (Texts{"95.0%", "12.0%", "4.0%"}));
    EXPECT_EQ(play::shownText("towerCareer04"), "Warrior");
}

TEST_F(HeroPages, AGuardsDialogShowsEachHeroThatItIsAskedFor) {
    for (const size_t place : {0, 1}) {
        // The second hero is asked for while the dialog of the first is still open, so its values
        // must be replaced and not kept.
        mainScene().enterFightHeroDetail(fighter(place));
        play::wait(0.5f);
        EXPECT_EQ(number("heroattack"), hero(fighter(place)).getAttack());
    }
    look("FightHeroDetail");
    press("FightHeroDetail.closeClick");
    EXPECT_FALSE(shown("FightHeroDetail"));
}

TEST_F(HeroPages, TheStoryOfAVariantIsToldOnceItIsUnlocked) {
    const int64_t uuid = spare(luMeng);
    // The pair names the hero and his variant, so two stories are due. The second pair, of zeros,
    // must add none.
    happen([&](server::Player& p) { p.change(uuid)->qianZhi = {{luMeng, luMeng + 2}, {0, 0}}; });
    FightHeroStory& story = put<FightHeroStory>();
    story.setData(fighter(0));
    // Follows another hero on the same screen. Exactly two texts are expected, so those of the
    // first call have to be gone.
    story.setData(uuid);
    EXPECT_EQ(everyText("storyDes"), (Texts{HeroTableData::getById(luMeng)->story, HeroTableData::getById(luMeng + 2)->story}));
    EXPECT_EQ(everyText("unlockDes"), (Texts{textOf("HERO_QUILTLY_R"), textOf("HERO_QUILTLY_SSR")}));
}

TEST_F(HeroPages, TheOverviewMarksEachBondAndFiltersByType) {
    // Noted before the change below. The page must show the same sum, since a hero outside the
    // line-up adds nothing to it.
    const int theyAdd = player().getRelationFightPointAttr();
    happen([uuid = spare(luMeng)](server::Player& p) { p.change(uuid)->relationSlot = 1; });    // he has no friend here
    size_t working = 0;
    // Adds up the bonds of the heroes in the line-up, as the number to which the page's own total
    // and its marks have to come.
    for (const Hero* each : player().getChosedHeroArray()) working += each->getRelation().size();
    goToLineUp();
    press("CompanyBtn");
    look("FightHeroCompany");
    EXPECT_TRUE(dynamic_cast<stage::MenuItem&>(play::find("TotalBtnClick")).isSelected());
    // Makes sure that the comparisons have something to compare; with no bonds at all they would
    // hold as well.
    EXPECT_GT(working, 2u);
    EXPECT_EQ(size_t(number("lblSum")), working);
    EXPECT_EQ(number("lblPower"), theyAdd);
    // A bond that is still locked has both a name and a limit. Names less limits leaves those that
    // work.
    EXPECT_EQ(everyText("lblCompany1").size() - everyText("openLimit1").size(), working);
    tap("HumanBtnClick");
    // The filter leaves the two heroes of that type, and with TotalBtnClick all eight of the
    // line-up come back.
    EXPECT_EQ(everyText("HeroAssRelationCCB.HeroName"), (Texts{"Huang Zhong", "Sun Shangxiang"}));
    EXPECT_FALSE(shown("HeroAssRelationCCB1"));
    tap("TotalBtnClick");
    EXPECT_EQ(everyText("HeroAssRelationCCB.HeroName").size(), 8u);
    EXPECT_TRUE(shown("HeroAssRelationCCB1"));
}

TEST_F(HeroPages, TheBonusesOfTypesFollowTheLineUp) {
    // Opens the page, counts its marks and closes it again. The counts are taken first, because
    // nothing is found once it has closed. On the way it checks that a touch inside the list
    // leaves the page open and one beside it closes it.
    const auto marks = [] {
        press("TypeAddBtnClick");
        const std::tuple found(everyText("FightHeroTypeAddCCB.NodeAct").size(), everyText("FightHeroTypeAddCCB1.NodeAct").size(),
                               everyText("FightHeroTypeAddCCB1.NodeUn").size());
        look("FightHeroTypeAdd", 0);
        play::tap(play::find("ListBg").convertToWorldSpace({20, 400}));
        EXPECT_TRUE(shown("FightHeroTypeAdd"));
        play::tap({6, 600});
        play::wait(0.5f);
        EXPECT_FALSE(shown("FightHeroTypeAdd"));
        return found;
    };
    goToLineUp();
    // No bonus works at the start: the three rows of the second kind are all inactive.
    EXPECT_EQ(marks(), std::tuple(0u, 0u, 3u));
    mainScene().NCSelectHero(spare(25006), 4);    // the last type that SSSR lacked
    // Lets the first change finish before the next hero is sent.
    play::wait(1);
    mainScene().NCSelectHero(spare(luBu), 5);
    play::wait(4);
    // With this switch off one row is missing: there were three of the second kind, now there is
    // one active and one inactive.
    role<RoleHeroes>().isUrDarkHeroOpen = false;
    EXPECT_EQ(marks(), std::tuple(1u, 1u, 1u));
    tap("FightHeroMain.HeroProIcon");
    look("heroTypeRelation");
    EXPECT_TRUE(shown("relation2_node"));
    tap("FightHeroMain.HeroProIcon");
    // The switch is changed between two openings, so the table must choose its form each time it
    // opens: relation2_node while one of the two types is open, relation1_node when neither is.
    role<RoleHeroes>().isUrLightHeroOpen = false;
    tap("FightHeroMain.HeroProIcon");
    EXPECT_TRUE(shown("relation1_node") && !shown("relation2_node"));
}

TEST_F(Fighting, TheBonusesOfTypesStopABattleUntilTheyAreClosed) {
    lineUp({archer, mage}, 100);
    Role::self()->SetRoleValue(RV_LEVEL, 100);
    play::enterBattle(3, 1);
    place({{1, archer}});
    start();
    // The battle has to be running before the page is opened, or there would be nothing for it to
    // stop.
    play::wait(3);
    tap("TypeAddBtnClick");
    EXPECT_TRUE(battle().isHeld());
    // A drag within the list scrolls it and must not count as a touch outside, which would close
    // the page and let the battle go on.
    play::drag("FightHeroTypeAdd.List", {0, 200});
    EXPECT_TRUE(shown("FightHeroTypeAdd"));
    tap("FightHeroTypeAdd.closeClick");
    EXPECT_FALSE(shown("FightHeroTypeAdd") || battle().isHeld());
    quit();
}

TEST_F(HeroPages, TheStripOfHeadsScrollsAndPicks) {
    goToLineUp();
    // The strip answers only while the current page is the one it was made for. Further down the
    // page changes to Bag and the tap there adds no pick.
    mainScene().setCurrentLayerState(Page::Gems);
    FightHeroListLayer& strip = put<FightHeroListLayer>();
    strip.setPosition(20, 500);
    std::vector<int> picks;
    strip.setChooseCallback({&strip, [&](Node*, int place) { picks.push_back(place); }});
    strip.initData(Page::Gems, 7, true);
    // Place 7 is chosen, at the far end of the strip. Its mark must lie within the visible part,
    // so the strip has scrolled to it by itself.
    EXPECT_LT(play::find("FightHeroHead.mark").convertToWorldSpace({104, 0}).x, 621);
    play::drag("m_FightHero", {200, 0});
    tap("FightHeroHead.head", 1);
    mainScene().setCurrentLayerState(Page::Bag);
    tap("FightHeroHead.head", 2);
    // Heads are counted from 1 and places from 0, so the tap on head 1 is reported as 0.
    EXPECT_EQ(picks, std::vector{0});

    mainScene().setCurrentLayerState(Page::Gems);
    // Place 7 is emptied before 6, so that index 6 still finds its hero even if the list closes
    // up.
    for (const size_t place : {7, 6}) happen([&](server::Player& p) { p.change(server::lineUpOf(p)[place])->fightPos = 0; });
    strip.initData(Page::Gems, 6, false);    // of two free places one is shown
    look("FightHeroListLayer");
    // Six heroes and one free place make seven buttons.
    EXPECT_EQ(play::buttons(strip).size(), 7u);
    tap("FightHeroHead.head", 7);
    // One level below what a seventh hero needs. The free place is tapped again but not reported,
    // so picks holds the 6 from the first tap alone.
    player().SetRoleValue(RV_LEVEL, RoleAssist::getNeedLevelByHeroOpenCount(7) - 1);
    player().campaigns.clear();
    strip.initData(Page::Gems, 6, false);
    look("FightHeroListLayer", 0);
    tap("FightHeroHead.head", 7);
    EXPECT_EQ(picks, (std::vector{0, 6}));

    player().SetRoleValue(RV_LEVEL, 100);
    strip.initOtherData(Page::Gems, {{.heroId = maChao}, {}, {.heroId = zhangFei}});
    // The empty entry has no head but keeps its place: the second head is zhangFei, and he is
    // reported as 2, not 1.
    tap("FightHeroHead.head", 2);
    EXPECT_EQ(picks.back(), 2);
}

// ---- Screens to which no tap leads

TEST_F(HeroPages, TheQuestionAboutUniversalMaterialsCallsBackOnce) {
    int agreed = 0;
    mainScene().enterFightHeroTip(FightHeroUPTips::Stars, 0, 2, 1, 0);
    mainScene().live<FightHeroUPTips>()->setCallBack({&mainScene(), [&](Node*) { ++agreed; }});
    look("FightHeroUPTips");
    // Amounts of 2 and 1 are named, and a zero leaves no entry. The space in front and the comma
    // at the end belong to the text as it is built.
    EXPECT_EQ(play::shownText("FightHeroUPTips.lbl"), " Universal R*2, Universal SR*1,");
    play::tapTwice("FightHeroUPTips.OK");
    EXPECT_EQ(agreed, 1);
}

TEST_F(HeroPages, NoTouchCountsDuringTheShowOfAnAwakening) {
    goToLineUp();
    mainScene().enterHeroBreakthroughLayer(fighter(1));
    // A result of 1 is a failure: it gives a message and must not lock the touches, or the page
    // would be stuck without a show to end the lock.
    server().push(STRUCT_ROLE__HERO_TUPO_RES{1});
    play::wait(0.2f);
    EXPECT_TRUE(says("HERO_TUPO_SHIBAI") && !stage::TouchLock::any());
    play::wait(3);
    // A result of 0 starts the show, and the lock has to hold from its beginning.
    server().push(STRUCT_ROLE__HERO_TUPO_RES{0});
    look("HeroBreakthroughLayer");
    EXPECT_TRUE(stage::TouchLock::any());
    play::wait(1.2f);
    press("OKBNT");
    EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Guan Yu");
}

// No button opens them yet.
TEST_F(HeroPages, OlderPagesOfAwakeningAndAscensionLeadBackToo) {
    // Shared by both pages, since they end alike: touches are locked during the show and free
    // after a wait of 3, and the button leads back to the hero for whom the page was opened.
    const auto celebrates = [&](const char* page) {
        look(page);
        EXPECT_TRUE(stage::TouchLock::any());
        play::wait(3);
        EXPECT_FALSE(stage::TouchLock::any());
        press("OKBNT");
        EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Guan Yu");
    };
    goToLineUp();
    mainScene().enterHeroAwakeLayer(fighter(1));
    // This page is told of its success by a call, the next one by an answer pushed from the
    // server.
    calls::showHeroAwakeLayerSuccess();
    celebrates("HeroAwakeLayer");
    mainScene().enterHeroFlyLayer(fighter(1));
    server().push(STRUCT_NCS_ROLE_HERO_FEISHENG_RESPONSE{0});
    celebrates("HeroFlying_First");
}

TEST_F(HeroPages, TheMenuOfAHeroShowsOnePanelAndLeadsBack) {
    HeroLayer& menu = put<HeroLayer>();
    // Decides where the button of return leads at the end, so it is set before the menu is used.
    menu.returnTarget = HeroLayer::Return::LineUp;
    menu.setData(HeroLayer::Job, fighter(1));
    menu.defaultHeroLevelupLayer(1);
    tap("TransformButton");
    // The new panel must take the place of the one opened by default, not lie over it.
    EXPECT_TRUE(shown("HeroTransfrom") && !shown("HeroJobUp"));
    tap("HeroLayer.ReturnButton");
    EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Guan Yu");
}

}    // namespace

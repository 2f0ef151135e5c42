// The handbook: who is in it, how he is activated, and how gifts make him love the player.
#include "protocol/handbook.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Growth/HeroChooseLevelupLayer.h"
#include "Classes/GameMain/Heroes/Handbook/HeroDetailLayer.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/HandbookRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "protocol/hero.h"
#include "stage/Touch.h"
#include "tests/Owning.h"
#include "tests/Signs.h"

namespace {

constexpr int zhaoYun = 25001, guanYu = 25002, liaoHua = 25004, luBu = 25017;
// One lotus adds 10 love and one cake 30, as the sums below show: 40 lotuses make 400, and 10
// cakes 300.
constexpr int lotus = 733011, cake = 733012, lute = 733013;

class Handbook : public Owning {
protected:
    // Set before each test. The level matters to the handbook: at 9 its sign in the city
    // disappears, as the last test shows.
    Handbook() { setValue(RV_LEVEL, 60); }

    static void openList() {
        mainScene().enterFarmousHeroLayer();
        play::wait(2);
    }
    // The mode decides which screen opens when the page is closed;
    // PagesTurnByButtonsAndSwipesAndLeadBack goes through three of them.
    static void openPage(int heroId, int mode = 0) {
        mainScene().enterFarmousHeroDetail(heroId, mode);
        play::wait(1);
    }
    // The server gives the hero and so decides his uuid, which the lambda brings out through the
    // captured variable. The wait lets the client take him in before a test asks for him.
    int64_t win(int heroId) {
        int64_t uuid = 0;
        server().happen(
            [&](server::Player& p, server::Answer& a) { uuid = server::give(p, {server::inBag(heroId, 1)}, a).front().uuid; });
        play::wait(0.2f);
        return uuid;
    }
    // The hero has to be won first, because the server refuses to activate one whom the player
    // never owned.
    void activate(int heroId) {
        win(heroId);
        mainScene().request(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN{heroId});
        play::wait(0.2f);
    }
    // A finger stays on a gift of the shown page.
    static void hold(int place, float seconds) {
        const stage::Node& icon = play::find(format("Item%d_icon", place));
        // The empty point in the node's own coordinates is its anchor, so the finger comes down
        // there. It is lifted at the same place, which keeps the touch from being a swipe that
        // turns the page.
        const stage::Point at = icon.convertToWorldSpaceAR({});
        stage::touches().began(0, at);
        play::wait(seconds);
        stage::touches().ended(0, at);
        play::wait(0.5f);
    }
    // Indexing may add an entry with 0 for a hero who has none, so check the size of the map
    // before calling this.
    static int love(int heroId) { return role<RoleHandbook>().handbookLove[heroId]; }
    static int power() { return Role::self()->getFightPoint(); }
};

}    // namespace

TEST_F(Handbook, NobodyTouchesTheGiftsOfAHeroWhoTakesNone) {
    openPage(guanYu);
    // A hidden icon can't be looked up by name, so the place is given in numbers. The same tap
    // after the activation proves that the point is right: there it does get an answer.
    play::tap({136, 276});    // where the first would lie
    EXPECT_FALSE(says("NOT_SENDITEMTIP"));
    activate(guanYu);
    openPage(guanYu);
    play::tap({136, 276});
    EXPECT_TRUE(says("NOT_SENDITEMTIP"));
}

TEST_F(Handbook, AWonHeroWaitsToBeActivatedAndPaysForIt) {
    EXPECT_FALSE(calls::isAllHeroCanActive());
    win(liaoHua);
    EXPECT_TRUE(calls::isAllHeroCanActive());

    // Both are read before the activation, which pays 20 ingots and may change the power.
    const int before = power(), ingots = value(RV_YUANBAO);
    openList();
    look("FarmousHeroLayer");
    EXPECT_EQ(play::shownText("heroname"), "Liao Hua") << "he stands first";
    EXPECT_EQ(play::shownText("lblLoveAdd"), "0");
    press("chooseBtn");
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_EQ(value(RV_YUANBAO), ingots + 20);
    // A tap beside the window closes it, so that the list can be reached again.
    play::tap(stage::Point{320, 1000});
    play::wait(1);
    EXPECT_TRUE(shown("Mark_new") && !shown("NodeMark_active"));
    EXPECT_EQ(play::shownText("LoveTitle"), "Acquaintance");
    EXPECT_EQ(play::shownText("lblLoveAdd"), "1");
    EXPECT_FALSE(calls::isAllHeroCanActive());
    EXPECT_GE(power(), before);

    // The same button now opens the hero's page, since there is nothing left to activate.
    press("chooseBtn");
    EXPECT_TRUE(shown("FarmousHeroDetail"));
    press("closeClick");
    EXPECT_TRUE(shown("FarmousHeroLayer"));
}

TEST_F(Handbook, ItsTabsFollowTheTypesAndWhatTheServerOffers) {
    const auto cells = [] { return int(play::buttons("ItemList").size()); };
    openList();
    // Counted before the server withdraws its offer, so that the last check can tell how many
    // heroes have gone.
    const int all = cells();
    EXPECT_EQ(all, std::ranges::count_if(HeroTableData::dataMap, [](const auto& row) { return handbook::lists(*row.second); }));
    press("type4Btn");
    EXPECT_LT(cells(), all);
    press("type7BtnClick");
    EXPECT_EQ(play::shownText("heroname"), "Diao Chan");

    // The offer is taken back, so the list is opened anew without the seventh tab. The two heroes
    // bound to it must be missing from the whole list as well.
    server().push(STRUCT_NCS_ROLE_HEROUR_OPEN{false, true});
    play::wait(0.2f);
    openList();
    EXPECT_FALSE(shown("type7_node"));
    press("TotalBtn");
    play::wait(1);
    EXPECT_EQ(cells(), all - 2) << "Diao Chan and Liu Bei";
}

TEST_F(Handbook, AHeldGiftIsGivenEverFasterUntilItRunsOut) {
    activate(zhaoYun);
    own(lotus, 40);
    openPage(zhaoYun);
    look("FarmousHeroDetail");
    // So short a touch gives one gift: 40 - 1 = 39 remain, and love rises by 10.
    hold(1, 0.05f);
    EXPECT_EQ(love(zhaoYun), 10);
    EXPECT_EQ(held(lotus), 39);

    hold(1, 1);    // 1, 2, 4, 8 and 16, one after the other
    // The gifts go in growing lots, so after a second more than 1 + 2 + 4 = 7 of them should be
    // gone and fewer than 32 be left.
    EXPECT_TRUE(shown("FamousHero_LoveUP") || held(lotus) < 39 - 7) << held(lotus);
    // The last lot is larger than what remains, and must take just the rest. All 40 are then given
    // once, which makes 40 * 10 = 400.
    hold(1, 3);
    EXPECT_EQ(held(lotus), 0);
    EXPECT_TRUE(says("NOT_SENDITEMTIP"));
    EXPECT_EQ(love(zhaoYun), 400);
}

TEST_F(Handbook, ANewTitleBringsGiftsAndTheTopTakesNoMoreThanItNeeds) {
    activate(zhaoYun);
    own(lute, 200);
    openPage(zhaoYun);
    const auto give = [](int count) {
        mainScene().request(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{zhaoYun, lute, count});
        play::wait(0.6f);
    };
    give(5);    // levels 1 to 5 take 450
    EXPECT_TRUE(shown("FamousHero_LoveUP"));
    EXPECT_EQ(play::shownText("FamousHero_LoveUP.LoveTitle"), "Comrade");
    look("FamousHero_LoveUP");
    press("OKBtn");
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    // Only lutes were put into the bag, so the five lotuses are the gift of the new title.
    EXPECT_EQ(held(lotus), 5);
    play::tap(stage::Point{320, 1000});
    play::wait(1);

    // Far more than is needed: 5 were given before and 57 in all reach the top, so only 52 of the
    // 150 may be taken. With the three that come as a gift, 200 - 57 + 3 = 146 remain.
    give(150);
    EXPECT_EQ(love(zhaoYun), handbook::loveExpAtTop());
    EXPECT_EQ(held(lute), 200 - 57 + 3) << "three came with the last title";
    EXPECT_EQ(play::shownText("FamousHero_LoveUP.LoveTitle"), "Shield-mate") << "of the last of two new titles";
    press("OKBtn");
    play::tap(stage::Point{320, 1000});
    play::wait(1);
    EXPECT_EQ(play::shownText("LoveLevel"), textOf("ACTIVITY_MISSION_MAX"));
    // At the top a held gift must be refused with a message of its own, not taken for nothing.
    hold(3, 0.1f);
    EXPECT_TRUE(says("HEROLOVE_FINISHILEVEL"));
}

TEST_F(Handbook, ANewTitleIsToldThoughHeHasLeftThePage) {
    // The answer comes while no page is open, as when the player closes it before the server
    // replies. The second title must be announced all the same.
    server().push(STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN{zhaoYun, 2, {{.kind = 5, .id = lotus, .count = 5}}});
    play::wait(1);
    EXPECT_EQ(play::shownText("FamousHero_LoveUP.LoveTitle"), "Comrade");
}

TEST_F(Handbook, LoveAddsWhatItsPageShows) {
    const int64_t uuid = own(zhaoYun);
    // He is put into the line-up so that his values count towards the player's power, which is
    // compared below.
    server().happen([&](server::Player& p, server::Answer&) { p.change(uuid)->fightPos = 1; });
    play::wait(0.2f);
    // Reckons the values anew at each call; bare keeps those from before the activation, so the
    // differences are the work of love alone.
    const auto values = [&] { return Role::self()->getHeroByUUID(uuid)->getPvpFightAttr(true, true); };
    const PVPFightAttr bare = values();
    const int barePower = power();
    activate(zhaoYun);
    own(cake, 60);
    mainScene().request(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{zhaoYun, cake, 10});    // to level 5
    play::wait(0.5f);
    openPage(zhaoYun);
    const auto label = [](const char* name) { return std::stoi(play::shownText(name)); };
    EXPECT_EQ(label("HeroAttack"), 25);
    // Labels show whole numbers while the values may have fractions, hence the tolerance of 1.
    EXPECT_NEAR(values().m_attack - bare.m_attack, label("HeroAttack"), 1);
    EXPECT_NEAR(values().m_armor - bare.m_armor, label("HeroDefend"), 1);
    EXPECT_NEAR(double(values().m_maxHp - bare.m_maxHp), label("HeroHp"), 1);
    // Speed comes from two labels, the hero's own share and the one for the love level, so both
    // have to be added.
    EXPECT_NEAR(values().m_speed - bare.m_speed, label("HeroSpeed") + label("lblLoveAdd"), 0.1);
    EXPECT_GT(power(), barePower);

    const int last = power();
    // The client's player is thrown away and built again by the login, so power and love must come
    // from what the server stored: 10 cakes of 30 make 300.
    Role::delSelf();
    enter();
    EXPECT_EQ(power(), last) << "after a new login";
    EXPECT_EQ(love(zhaoYun), 300);

    constexpr int ofTheDragon = 25021;
    server().happen([&](server::Player& p, server::Answer&) {
        p.change(uuid)->itemId = ofTheDragon;
        // He becomes another form, and the list of his earlier ids still names Zhao Yun. Love is
        // kept under that first id, so the same 25 must be found through it.
        p.change(uuid)->qianZhi = {{zhaoYun, ofTheDragon}, {0, 0}};
    });
    play::wait(0.2f);
    PVPFightAttr ofLove;
    Role::self()->getHeroByUUID(uuid)->addHeroTuJianLoveAttr(ofLove);
    EXPECT_EQ(ofLove.m_attack, 25) << "a better form of him is loved as much";
}

TEST_F(Handbook, TheHighestFormOfAGodTakesNoLoveAwayFromHim) {
    constexpr int luBuAscended = 25018;
    activate(luBu);
    own(lute, 5);
    // Four of the five lutes bring him to level 5, which the checks below compare for both forms.
    mainScene().request(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{luBu, lute, 4});
    play::wait(0.3f);
    const RoleItemsAttr& bag = Role::self()->bag;
    const int level = bag.getTuJianLoveLevel(luBu);
    EXPECT_EQ(level, 5);
    // The new form gets an entry of its own without any love. It must not hide the love of the
    // earlier form, so both ids have to give the same level.
    activate(luBuAscended);
    EXPECT_EQ(bag.getTuJianLoveLevel(luBu), level);
    EXPECT_EQ(bag.getTuJianLoveLevel(luBuAscended), level);
    // At a login all entries arrive together instead of one after the other, so the level is
    // checked once more.
    Role::delSelf();
    enter();
    EXPECT_EQ(Role::self()->bag.getTuJianLoveLevel(luBu), level);
}

TEST_F(Handbook, TheServerRefusesWhatIsntHis) {
    own(lotus, 5);
    const auto ask = [](const auto& request) {
        mainScene().request(request);
        play::wait(0.2f);
    };
    ask(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN{guanYu});                 // never owned
    ask(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{guanYu, lotus, 1});    // not activated
    activate(liaoHua);
    // A count below zero would add gifts if it were simply subtracted, so the 5 lotuses checked
    // below cover this case too.
    ask(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{liaoHua, lotus, -1});
    ask(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{liaoHua, cake, 1});       // he has none
    ask(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{liaoHua, zhaoYun, 1});    // no gift
    EXPECT_EQ(held(lotus), 5);
    // Only Liao Hua was activated, so one entry may exist. The size is read before love() is
    // called, which indexes the map.
    EXPECT_EQ(role<RoleHandbook>().handbookLove.size(), 1u);
    EXPECT_EQ(love(liaoHua), 0);
}

TEST_F(Handbook, PagesTurnByButtonsAndSwipesAndLeadBack) {
    role<RoleHandbook>().handbookType = 0;
    openPage(luBu);
    const std::string first = play::shownText("HeroName");
    press("pageNext");
    const std::string second = play::shownText("HeroName");
    EXPECT_NE(second, first);
    // A drag to the right turns back to the page before. It mustn't count as a tap as well, which
    // would open the hero's information; the plain tap after it does.
    play::drag({320, 700}, {60, 0});
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("HeroName"), first);
    EXPECT_FALSE(shown("FightHeroInfoLayer"));
    play::tap(stage::Point{320, 700});
    play::wait(0.5f);
    EXPECT_TRUE(shown("FightHeroInfoLayer"));

    // This page gets its own row of heroes. The id 7 has no hero and is passed over, so Zhao Yun
    // follows Guan Yu at once and is the last.
    mainScene().enterFarmousHeroDetail(guanYu, std::vector{guanYu, 7, zhaoYun});
    play::wait(1);
    EXPECT_TRUE(shown("pageNext") && !shown("pagePre") && !shown("NodeGift"));
    press("pageNext");
    EXPECT_EQ(play::shownText("HeroName"), "Zhao Yun");
    EXPECT_FALSE(shown("pageNext"));
    press("closeClick");
    EXPECT_TRUE(shown("RecommendLayer"));

    // Each mode with the screen to which closing the page must lead.
    const std::pair<int, const char*> ways[] = {{0, "FarmousHeroLayer"}, {3, "MallLayer"}, {7, "ActivityLayer_Limit"}};
    for (const auto& [mode, screen] : ways) {
        openPage(luBu, mode);
        press("closeClick");
        play::wait(1);
        EXPECT_TRUE(shown(screen)) << "mode " << mode;
    }
}

TEST_F(Handbook, TheListStandsWhereItsHeroWasLookedAt) {
    // The list is found anew at each call, because going to a page and back replaces the screen
    // and a kept reference could outlive its node.
    const auto list = []() -> NewScrollViewV2& { return dynamic_cast<NewScrollViewV2&>(play::find("ItemList")); };
    role<RoleHandbook>().handbookType = 0;
    openList();
    list().scrollContainerToBottom();
    play::wait(0.1f);
    play::tap(*play::buttons("ItemList").back());
    play::wait(1);
    press("closeClick");
    play::wait(2);
    EXPECT_NEAR(list().getContentOffset().y, 0, 1) << "the last hero stands at its end";
}

TEST_F(Handbook, AHeroIsMadeOfTokensAndSoulsAndDismissedAgain) {
    const HeroTableData& row = *HeroTableData::getById(zhaoYun);
    own(row.tokenItem, 10);
    // One soul is too little even with ten tokens, so the refusal is about souls and not about
    // tokens.
    setValue(RV_HERO_SOULS, 1);
    mainScene().enterFarmousHeroMake(zhaoYun);
    play::wait(0.5f);
    press("ok");
    EXPECT_TRUE(says("HERO_MAKE_NEEDS_SOULS"));
    press("cancel");

    setValue(RV_HERO_SOULS, 1000);
    mainScene().enterFarmousHeroDetail(zhaoYun, 0);
    play::wait(1);
    EXPECT_FALSE(shown("dismissBtn"));
    tap("makeBtn");
    play::wait(0.5f);
    look("FarmousHeroMake");
    // Skips the five characters of "1000/", so the line depends on the 1000 souls set above. What
    // follows is the price with the tokens taken off, which is why it must be below makeCost.
    const int souls = std::stoi(play::shownText("jianghun").substr(5));    // 1000/...
    EXPECT_LT(souls, row.makeCost);
    press("ok");
    play::wait(1);
    EXPECT_EQ(value(RV_HERO_SOULS), 1000 - souls);
    EXPECT_EQ(held(row.tokenItem), 0);
    EXPECT_FALSE(shown("FarmousHeroMake"));
    Hero* made = Role::self()->bag.GetHeroByStaticId(zhaoYun);
    ASSERT_TRUE(made);
    play::tap(stage::Point{320, 1000});
    play::wait(1);

    EXPECT_FALSE(shown("makeBtn"));
    // Of two Zhao Yuns the first gets trained in the next line, so only the fresh one may be
    // dismissed. His uuid is copied here because the bag changes from now on.
    const int64_t trained = made->info.uuid, fresh = own(zhaoYun);
    server().happen([&](server::Player& p, server::Answer&) { p.change(trained)->tuPoLevel = 1; });
    play::wait(0.2f);
    tap("dismissBtn");
    play::wait(0.5f);
    look("FarmousHeroResolve");
    EXPECT_EQ(play::shownText("jianghun"), "80");
    EXPECT_EQ(play::shownText("pangxiongmao"), "0") << "pearls come back from stars only";
    press("ok");
    EXPECT_FALSE(shown("FarmousHeroResolve"));
    EXPECT_EQ(value(RV_HERO_SOULS), 1000 - souls + 80);
    EXPECT_FALSE(Role::self()->getHeroByUUID(fresh));
    // The trained one is still owned, yet the button has to be gone.
    EXPECT_FALSE(shown("dismissBtn")) << "who has learned something stays";

    const int64_t fighter = own(guanYu);
    server().happen([&](server::Player& p, server::Answer&) { p.change(fighter)->fightPos = 1; });
    play::wait(0.2f);
    // The request is sent without any button, to see that the server itself keeps a hero who is in
    // the line-up.
    mainScene().NCHeroResolve(fighter);
    play::wait(0.5f);
    EXPECT_TRUE(Role::self()->getHeroByUUID(fighter)) << "he is in the line-up";
}

TEST_F(Handbook, MakingAndDismissingAreReckonedInWholes) {
    // Works on a copy, so the changes to price and token don't reach the table that other tests
    // read.
    HeroTableData hero = *HeroTableData::getById(zhaoYun);
    const int needed = handbook::makePrice(hero, 0).needed;
    hero.makeCost = 101;
    // Tokens lower the price in proportion, and a fraction is cut off: if 20 were needed, 10 would
    // leave 101 * 0.5 = 50.5, so 50 souls.
    EXPECT_EQ(handbook::makePrice(hero, needed / 2).souls, int(101 * (1 - double(needed / 2) / needed)));
    // Tokens beyond the needed number make it free, and the price doesn't fall below 0.
    EXPECT_EQ(handbook::makePrice(hero, needed + 5).souls, 0);
    // A hero without a token item costs the full price, however many are counted.
    hero.tokenItem = 0;
    EXPECT_EQ(handbook::makePrice(hero, 9).souls, 101);
    // Only whole pearls come back: 83 is one short of the first, and 84 gives it.
    EXPECT_EQ(handbook::remainsOf(hero, 1, 83).pearls, 0);
    EXPECT_EQ(handbook::remainsOf(hero, 1, 84).pearls, 1);
    // Scrolls can't be told for a level as far out as 9999, and the result says so instead of
    // giving a number.
    EXPECT_FALSE(handbook::remainsOf(hero, 9999, 0).knowsScrolls);
}

TEST_F(Handbook, TokensMakeOnlyTheHeroWhomTheyCompose) {
    constexpr int first = 25041, inWhite = 25044, sunCeAscended = 25049;
    setValue(RV_HERO_SOULS, 10000);
    for (const auto& [hero, can] : {std::pair{zhaoYun, true}, {first, true}, {inWhite, false}, {sunCeAscended, false}}) {
        // All four get plenty of tokens and souls, so a missing button can only come from the kind
        // of hero.
        own(HeroTableData::getById(hero)->tokenItem, 50);
        openPage(hero);
        EXPECT_EQ(shown("makeBtn"), can) << hero;
        if (can) continue;
        // The button is missing, so the request is made directly: the refusal has to hold without
        // the screen's help.
        mainScene().NCHeroMake(hero);
        play::wait(0.2f);
        EXPECT_TRUE(says("OPERATION_FAILED"));
        EXPECT_FALSE(Role::self()->bag.GetHeroByStaticId(hero));
    }
}

TEST_F(Handbook, EachOfItsHeroesHasTitlesAndBonds) {
    // Several levels may share one title stage and several bonds one hero; the sets keep each
    // once.
    std::set<int> stages, bound;
    for (const auto [id, level] : HeroLoveLevelTableData::dataMap) stages.insert(level->titleStage);
    for (const auto [id, bond] : RelationTableData::dataMap) bound.insert(bond->heroId);
    for (const auto [id, hero] : HeroTableData::dataMap) {
        // Heroes whom the handbook doesn't list need neither titles nor bonds.
        if (!handbook::lists(*hero)) continue;
        for (const int stage : stages) EXPECT_TRUE(RoleAssist::GetHeroTuJianLoveTitleTableData(id, stage)) << id;
        EXPECT_TRUE(bound.contains(id)) << id;
    }
}

// ---- Two screens that no button opens

TEST_F(Handbook, APickerTakesOneHero) {
    const int64_t first = own(zhaoYun), second = own(guanYu), fed = own(liaoHua);
    mainScene().setHeroNodeHide();
    play::find("MenuButtonLayer").setVisible(false);    // its shortcuts lie where the picker has buttons
    HeroChooseLevelupLayer* picker = HeroChooseLevelupLayer::createInstance();
    mainScene().addChild(picker, 1000);
    picker->Show(HeroChooseLevelupLayer::ToFeed, fed);
    look("HeroChooseLevelupLayer");
    press("HeroHead", 1);
    // The picker has room for one, so the second hero is refused until the first has been let go.
    // A direct call to ChooseHero() must be refused in the same way.
    press("HeroHead", 2);
    EXPECT_EQ(play::shownText("ChooseHeroCount"), "1");
    EXPECT_FALSE(picker->ChooseHero(second));
    press("HeroHead", 1);
    press("HeroHead", 2);
    press("Confirm");
    EXPECT_EQ(picker->hero(), second);
    EXPECT_TRUE(shown("TowerLvUp"));
    // Once closed, the picker takes nobody, although nothing is chosen.
    picker->Show(HeroChooseLevelupLayer::Closed, 0);
    EXPECT_FALSE(picker->ChooseHero(first));
}

TEST_F(Handbook, AHeroIsMarkedOnlyWhenTheChooserTakesHim) {
    struct Chooser : NodeNameLayer, HeroChooser {
        // Without room nothing is inserted, for the && stops first. With room, insert() tells
        // whether the hero is new, so one who is already chosen is refused too.
        bool ChooseHero(int64_t uuid) override { return hasRoom && chosen.insert(uuid).second; }
        void UnChooseHero(int64_t uuid) override { chosen.erase(uuid); }
        bool hasRoom = false;
        std::set<int64_t> chosen;
    };
    const int64_t hero = own(liaoHua);
    auto* chooser = stage::create<Chooser>();
    auto* list = NewScrollViewV2::create();
    auto* cell = ChooseLevelupHeroInfoLayer::createInstance();
    cell->Show(hero, ChooseLevelupHeroInfoLayer::WithoutExperience, false);
    list->setViewSize(cell->getContentSize());
    list->addItem(cell);
    list->align({});
    chooser->addChild(list);
    chooser->setPosition({46, 820});    // above the roofs of the city
    GameMainScene::scene()->addChild(chooser, 9000);
    // Comes last, when the list and its cell already hang under the chooser, so that the priority
    // reaches their buttons too.
    NodeNameLayer::setMenuChildrenTouchPriority(chooser, -700);
    play::wait(0.1f);
    EXPECT_FALSE(shown("HeroExp"));
    tap("HeroHead");
    // The chooser said no, so the cell mustn't show a mark that the set knows nothing about.
    EXPECT_FALSE(shown("Chooseing"));
    chooser->hasRoom = true;
    tap("HeroHead");
    EXPECT_TRUE(shown("Chooseing") && chooser->chosen.contains(hero));
    tap("HeroHead");
    EXPECT_TRUE(!shown("Chooseing") && chooser->chosen.empty());
}

TEST_F(Handbook, ACardTellsAboutAnOwnedHero) {
    const int64_t uuid = own(zhaoYun);
    HeroDetailLayer* card = HeroDetailLayer::createInstance();
    mainScene().addChild(card, 1000);
    card->setCheeckState();
    card->setHeroInfo(uuid);
    card->setVisible(true);
    look("HeroDetailLayer");
    EXPECT_EQ(play::shownText("heroattack"), "72");
    EXPECT_TRUE(shown("pvpskillname") && !shown("nopvpskillname") && shown("tipstext"));

    // These are references into the shared tables, not copies. A skill may come from the hero's
    // row or from his first awakening, so both are set to 0 to get a hero without one.
    HeroTableData& row = *HeroTableData::getById(zhaoYun);
    HeroJueXingTableData& awakening = *RoleAssist::getJueXingPData(zhaoYun, 1);
    const auto skills = std::pair{std::exchange(row.pvpSkill, 0), std::exchange(awakening.pvpSkill, 0)};
    card->setHeroInfo(uuid);
    EXPECT_TRUE(!shown("pvpskillname") && shown("nopvpskillname"));
    // Puts both skills back for the tests that follow. The check above is an EXPECT, which doesn't
    // leave the test, so this line is reached even when it fails.
    std::tie(row.pvpSkill, awakening.pvpSkill) = skills;
}

// ---- The city

TEST_F(Signs, OfTheHandbook) {
    using signs::own, signs::player;
    // Each entry names a sign, a state that calls for it, and the changes that each take it away.
    // The first waits for a hero to be activated; the second needs an activated hero and a gift
    // for him, and goes with the last gift, at level 9 or at the top of love.
    expect({
        {"Tip_MJL", 0, [] { role<RoleHandbook>().handbookActiveHeroes = {zhaoYun}; }, {[] {
             player().setHandbookLove(zhaoYun, 0);
         }}},
        {"Tip_MJL",
         0,
         [] { player().setHandbookLove(zhaoYun, 0), own(lotus, 1); },
         {[] { own(lotus, 0); }, [] { signs::level(9); }, [] { player().setHandbookLove(zhaoYun, handbook::loveExpAtTop()); }}},
    });
}

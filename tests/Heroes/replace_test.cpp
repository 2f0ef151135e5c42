// The list from which a hero is chosen for a place.
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"
#include "stage/Menu.h"
#include "tests/Heroes/Veteran.h"

namespace {

using Names = std::vector<std::string>;

// With his eight fighters, and nobody else.
class ReplaceList : public Veteran {
protected:
    // Another form of luBu under an id of its own. The two count as the same man, which several
    // tests below rely on.
    static constexpr int luBuAscended = 25018;

    // Spare heroes go first, so that a list holds only those whom a test adds itself.
    ReplaceList() {
        loseSpare([](int id) { return HeroTableData::getById(id); });
        mainScene().enterFightHeroInfo(0);
        play::wait(1);
    }

    // Here replaced is the uuid of the hero who leaves, or 0 for an empty place; mode tells which
    // kind of place is filled, and page counts from 0.
    static void open(int64_t replaced, int mode, int page = 0) {
        mainScene().enterFightHeroReplace(replaced, mode, page);
        play::wait(0.5f);
    }
    static void close() {
        tap("FightHeroReplaceLayer.ReturnClick");
        play::wait(0.5f);
    }
    // Finds the rows by their head buttons and reads the name of the same number, counted from 1.
    // The result keeps the order on the screen, which some tests compare.
    static Names offered() {
        Names names;
        for (const stage::Node* button : play::buttons("FightHeroReplaceLayer"))
            if (play::nameOf(*button).ends_with("HeroHead"))
                names.push_back(play::shownText("BagHero.HeroName", int(names.size()) + 1));
        return names;
    }
    static Names namesOf(std::initializer_list<int> heroIds) {
        Names names;
        for (const int id : heroIds) names.push_back(HeroTableData::getById(id)->name);
        return names;
    }
    // Sets the slot on the server's side, so the client learns of it as of any other change.
    int64_t assistant(int heroId) {
        const int64_t uuid = gain(heroId);
        happen([&](server::Player& p) { p.change(uuid)->relationSlot = 1; });
        return uuid;
    }
};

TEST_F(ReplaceList, AHeroTakesThePlaceAndTheThingsOfAnother) {
    // The leaving hero's uuid must be noted now, since fighter(0) means the newcomer once the
    // exchange is done.
    const int64_t leaving = fighter(0), coming = gain(luBu);
    tap("yijianzhuangbei");
    mainScene().enterFightHeroInfo(0);    // the soul of his equipment has shown itself
    const int64_t sword = hero(leaving).equips[0];
    // Without a sword the later comparison would be 0 with 0 and prove nothing.
    ASSERT_NE(sword, 0);
    mainScene().enterFightHeroInfo(0);    // the soul of his equipment has shown itself
    play::wait(1);
    tap("changeHeroBtn");
    play::wait(0.5f);
    // No other spare hero exists, so the first row is the newcomer.
    tap("HeroReplay");
    EXPECT_FALSE(shown("FightHeroReplaceLayer"));
    EXPECT_EQ(fighter(0), coming);
    // Equipment stays with the place: the same sword is now worn by the one who took it over.
    EXPECT_EQ(hero(coming).equips[0], sword);
    EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), hero(coming).row->name);
    EXPECT_EQ(number("FightHeroMain.lblFightPoint"), player().getFightPoint());
}

TEST_F(ReplaceList, AnEmptyPlaceIsFilled) {
    const int64_t last = fighter(7);
    // Taken out of the line-up he is the only spare hero, so the first row must bring him back to
    // the eighth place.
    happen([&](server::Player& p) { p.change(last)->fightPos = 0; });
    mainScene().selectHero();
    tap("AddHeroBtn");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("shangzhen"), textOf("HERO_GO_TO_BATTLE"));
    tap("HeroReplay");
    EXPECT_EQ(fighter(7), last);
    EXPECT_EQ(number("CNum"), 8);
    EXPECT_FALSE(shown("AddHeroBtn"));
}

TEST_F(ReplaceList, NoManIsOfferedWhoServesElsewhere) {
    gain(zhaoYun);
    gain(guanYu);
    gain(luBuAscended);
    const int64_t helper = assistant(luBu);
    // The first place belongs to a zhaoYun, so a second zhaoYun may replace him but nobody else.
    // The spare guanYu is never offered, as one already fights elsewhere. Mode 0 offers the
    // assistant too, mode -1 does not. Mode 7 replaces the assistant himself, so his other form
    // becomes possible. In mode 4 with no one leaving, every spare man already serves and the list
    // is empty.
    const struct {
        int64_t replaced;
        int mode;
        Names offered;
    } cases[] = {
        {fighter(0), 0, namesOf({luBu, zhaoYun})},    // the assistant himself, but not his other form
        {fighter(2), 0, namesOf({luBu})},          {fighter(0), -1, namesOf({zhaoYun})},
        {helper, 7, namesOf({luBuAscended})},      {0, 4, {}},
    };
    for (const auto& [replaced, mode, expected] : cases) {
        open(replaced, mode);
        EXPECT_EQ(offered(), expected) << "mode " << mode;
        // The tip stands in for the rows, so it shows exactly when there are none.
        EXPECT_EQ(shown("NeedHeroTip"), expected.empty());
    }
}

TEST_F(ReplaceList, ARefusedChoiceLeavesItOpen) {
    open(fighter(0), 0);
    // The list would not offer this guanYu, so the choice is made by calling the scene directly.
    mainScene().clickSingleHeroReplace(gain(guanYu), 1);
    EXPECT_TRUE(says("ZHENGRONG_SAME_HERO_NOT_ALLOWED"));

    gain(luBu);
    open(fighter(0), 0);
    // The list is already drawn with luBu in it. Appointing his other form now makes the choice
    // invalid, and only the answer to the tap can tell.
    assistant(luBuAscended);    // meanwhile
    tap("HeroReplay");
    EXPECT_TRUE(says("PVE_NEW_HERO_FIGHT_ERROR"));
    // A refusal must leave the old fighter in his place.
    EXPECT_EQ(hero(fighter(0)).info.itemId, zhaoYun);
    close();
    // With the list closed the screen beneath takes the touch again, and a drag to the left leads
    // to the second hero.
    play::drag({320, 620}, {-60, 0});
    EXPECT_EQ(number("CNum"), 2);
}

TEST_F(ReplaceList, PagesHoldTen) {
    // Page label, number of rows and both arrows in one value, so that a mismatch shows them
    // together.
    const auto state = [] {
        return std::tuple(play::shownText("Page"), offered().size(), enabled("PageUp"), enabled("PageDown"));
    };
    open(fighter(0), 0);
    EXPECT_EQ(state(), std::tuple("1/1", 0u, false, false));
    gain(liaoHua, 10);
    // Page 3 does not exist with ten heroes; the request is brought back to the last page there
    // is.
    open(fighter(0), 0, 3);
    EXPECT_EQ(state(), std::tuple("1/1", 10u, false, false));
    gain(liaoHua);
    // Eleven heroes make a second page with one row. Page 1 is that second page, as the argument
    // counts from 0 and the label from 1.
    open(fighter(0), 0, 1);
    EXPECT_EQ(state(), std::tuple("2/2", 1u, true, false));
    tap("PageUp");
    EXPECT_EQ(state(), std::tuple("1/2", 10u, false, true));
    look("FightHeroReplaceLayer");
}

TEST_F(ReplaceList, NewHeroesWhoWouldDoBetterComeFirstUntilItIsClosed) {
    const int64_t weak = gain(liaoHua);
    gain(luBuAscended);
    const int64_t better = gain(25006), poor = gain(25008);
    happen([&](server::Player& p) {
        // One step for the exchange of places: std::exchange returns the old position of the first
        // fighter and sets his to 0, while the weak hero receives it.
        p.change(weak)->fightPos = std::exchange(p.change(server::lineUpOf(p)[0])->fightPos, 0);
        p.change(weak)->level = 50;
    });
    // Both are marked as new, but only the one who would improve the place is lifted to the top;
    // the other stays last.
    role<RoleHeroes>().newHeroMarks = {{better, true}, {poor, true}};
    open(weak, 0);
    const Names order = offered();
    EXPECT_EQ(order.front(), hero(better).row->name);
    EXPECT_EQ(order.back(), hero(poor).row->name);
    // Closing clears the marks, so the second list is in its usual order with the strongest first.
    close();
    open(weak, 0);
    EXPECT_EQ(offered().front(), namesOf({luBuAscended})[0]);
}

TEST_F(ReplaceList, EachModeLeadsBackToItsScreen) {
    constexpr auto lineUp = [] { mainScene().enterFightHeroInfo(0); };
    constexpr auto assistants = [] { mainScene().enterHeroAssistantLayer(0); };
    constexpr auto guards = [] { mainScene().enterMasterhouseLayer(1); };
    // The lambdas capture nothing and so convert to the plain function pointers of this table,
    // which pairs a mode with the screen opened first and the page expected afterwards.
    const struct {
        int mode;
        void (*below)();
        GameMainLayerState page;
    } cases[] = {{0, lineUp, Page::HeroInfo},
                 {4, assistants, Page::Assistant},
                 {7, assistants, Page::Assistant},
                 {5, guards, Page::Mansion},
                 {-1, lineUp, Page::HeroInfo}};
    for (const auto& [mode, below, page] : cases) {
        below();
        // A value left over from choosing an assistant's place. Returning to the assistants or the
        // mansion has to reset it to 0; returning to the hero's page leaves it at 3.
        role<RoleHeroes>().relationPos = 3;
        open(0, mode);
        play::tap({4, 600});    // outside
        close();
        EXPECT_FALSE(shown("FightHeroReplaceLayer")) << "mode " << mode;
        EXPECT_EQ(mainScene().m_nLayerState, page) << "mode " << mode;
        EXPECT_EQ(role<RoleHeroes>().relationPos, page == Page::HeroInfo ? 3 : 0) << "mode " << mode;
    }
}

TEST_F(ReplaceList, APetIsOfferedToTheOtherFighters) {
    gain(luBu);
    // With 0 as its last argument the call opens nothing; with 6 the list appears.
    mainScene().enterFightHeroReplacePet(77, fighter(0), 0);
    EXPECT_FALSE(shown("FightHeroReplaceLayer"));
    mainScene().enterFightHeroReplacePet(77, fighter(0), 6);
    // Both lists are sorted before comparing, because only who is offered matters here: the seven
    // fighters other than the one named in the call.
    Names names = offered(), others;
    for (size_t place = 1; place < 8; ++place) others.push_back(hero(fighter(place)).row->name);
    std::ranges::sort(names);
    std::ranges::sort(others);
    EXPECT_EQ(names, others);
    // The rows carry a button for the pet in place of the one that exchanges heroes.
    EXPECT_TRUE(shown("fuling") && !shown("HeroReplay"));
    close();    // although that pet is gone
    EXPECT_FALSE(shown("FightHeroReplaceLayer"));
}

}    // namespace

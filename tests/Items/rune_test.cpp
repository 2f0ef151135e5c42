// Runes, as a player puts them on, moves them and composes them.
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RuneRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"
#include "tests/Hands.h"
#include "tests/Owning.h"

namespace {

// The first grade of each; the others follow.
constexpr int turtle = 27001, shell = 27011, fang = 27021, wing = 27031, tongue = 27041, cloud = 27051;
// These are added to a rune's id: 27021 + 100 = 27121 is fang while a hero wears it, and wing + 4
// = 27035 is the last grade of wing.
constexpr int worn = 100, topGrade = 4, zhaoYun = 25001, guanYu = 25002;

// Both heroes are made anew for each test. Slots are counted from 0 in requests and in itemIn, but
// from 1 in the names of buttons: RuneBtn3 is slot 2.
class Runes : public Owning {
protected:
    // The place is set by a second change on the server, because that needs the uuid that own
    // returns. The wait lets the client hear of it.
    int64_t fighter(int heroId, int place, int level) {
        const int64_t uuid = own(heroId, 1, [&](ROLE_ITEM_INFO& hero) { hero.level = level; });
        server().happen([&](server::Player& p, server::Answer&) { p.change(uuid)->fightPos = place; });
        play::wait(0.1f);
        return uuid;
    }
    void openPage() {
        mainScene().enterFightHeroInfo_RuneInfo(first);
        play::wait(1);
    }
    // The request goes past the buttons, so a test can ask for what the pages would not offer.
    // Nothing is returned: callers compare what is held or worn afterwards.
    void wear(int64_t hero, int64_t rune, int slot) {
        mainScene().request(STRUCT_NCS_ROLE_FUWEN_ADD{hero, rune, slot});
        play::wait(0.2f);
    }
    // A slot holds the uuid of a rune; an empty one gives 0. The hero must exist.
    static int itemIn(int64_t hero, int slot) {
        const Item* rune = thing(runes::wornIn(thing(hero)->info, slot));
        return rune ? rune->info.itemId : 0;
    }
    static int power() { return Role::self()->getFightPoint(); }

    // Slots open at levels 20, 35, 50, 70 and 90, so the first hero has exactly three and the
    // second exactly two.
    const int64_t first = fighter(zhaoYun, 1, 50), second = fighter(guanYu, 2, 35);
};

}    // namespace

TEST_F(Runes, ArePutOnChangedAndTakenOffInTheChooser) {
    own(fang, 2);
    own(turtle + 1);
    own(turtle);
    const int bare = power();
    openPage();
    look("FightHeroInfo_RuneInfo");
    EXPECT_TRUE(enabled("RuneBtn3") && !enabled("RuneBtn4") && shown("NodeClose4") && !shown("NodeClose3"));

    press("RuneBtn3");
    EXPECT_EQ(play::shownText("Name1"), "Turtle Rune II") << "the best is chosen";
    const std::string powerShown = play::shownText("heroFightpoint");
    press("ONBtn");
    EXPECT_FALSE(shown("FightHeroInfo_RuneChoose"));
    EXPECT_EQ(play::shownText("runeAttr1"), "HP +480");
    EXPECT_NE(play::shownText("heroFightpoint"), powerShown);
    EXPECT_GT(power(), bare);

    // The other turtle is of a lower grade than the one in slot 2 but of the same kind, so it is
    // refused and the choice stays on fang.
    press("RuneBtn1");
    press("FightHeroInfo_RuneChooseCCB.Icon", 2);
    EXPECT_TRUE(says("FUWEN_CHANGE_XIANGTONGLV"));
    EXPECT_EQ(play::shownText("Name1"), "Fang Rune I");
    press("menuCallbackClose");

    press("RuneBtn3");
    look("FightHeroInfo_RuneChoose");
    EXPECT_EQ(play::shownText("Des2"), "Attack +30");
    press("ChangeBtn");
    EXPECT_EQ(itemIn(first, 2), fang + worn);
    EXPECT_EQ(held(turtle + 1), 1);

    press("RuneBtn3");
    press("OFFBtn");
    EXPECT_FALSE(shown("runeAttr1"));
    EXPECT_EQ(held(fang), 2);
    EXPECT_EQ(Role::self()->getAllFuWen().size(), 3u) << "it has joined its stack";
    EXPECT_EQ(power(), bare);
}

TEST_F(Runes, ComeFromAnotherHeroOrSlot) {
    wear(second, own(fang), 0);
    openPage();
    // The only rune is worn by the other hero, so the chooser is empty until menuCallbackSkip lets
    // worn ones in.
    press("RuneBtn1");
    EXPECT_TRUE(shown("NodeNULL") && !enabled("ONBtn"));
    press("menuCallbackSkip");
    press("ONBtn");
    EXPECT_EQ(itemIn(first, 0), fang + worn);
    EXPECT_EQ(itemIn(second, 0), 0);

    // The rune now moves within one hero. Its old slot must not count as a second of its kind.
    press("RuneBtn2");
    press("menuCallbackSkip");
    press("ONBtn");
    EXPECT_EQ(itemIn(first, 0), 0);
    EXPECT_EQ(itemIn(first, 1), fang + worn);
    // Worn runes are counted here too, so 1 means that the rune was moved twice and not copied.
    EXPECT_EQ(Role::self()->getAllFuWen().size(), 1u);

    EXPECT_FALSE(shown("pagePre"));
    play::drag({320, 560}, {-120, 0});
    EXPECT_TRUE(shown("pagePre") && !shown("pageNext") && !shown("runeAttr1"));
}

TEST_F(Runes, AddWhatTheirTextsName) {
    // The text and the number can differ: the third grade of cloud reads "+3%" but adds 0.03 to
    // the attribute.
    const struct {
        int rune;
        const char* text;
        double adds;
        double (*of)(const PVPFightAttr&);
    } cases[] = {{turtle, "HP +240", 240, [](const PVPFightAttr& f) { return double(f.m_maxHp); }},
                 {shell, "Armour +12", 12, [](const PVPFightAttr& f) { return double(f.m_armor); }},
                 {fang, "Attack +30", 30, [](const PVPFightAttr& f) { return double(f.m_attack); }},
                 {wing, "Speed +2", 2, [](const PVPFightAttr& f) { return double(f.m_speed); }},
                 {tongue, "Critical +1", 1, [](const PVPFightAttr& f) { return double(f.m_criticalWeight); }},
                 {cloud + 2, "Dodge +3%", 0.03, [](const PVPFightAttr& f) { return double(f.m_dodge); }}};
    const auto values = [&] { return Role::self()->getHeroByUUID(first)->getPvpFightAttr(true, true); };
    const PVPFightAttr bare = values();
    const int barePower = power();
    openPage();
    for (const auto& c : cases) {
        // Each rune takes the place of the one before in slot 0, so the difference from bare is
        // that of one rune. The page stays open and must follow by itself.
        wear(first, own(c.rune), 0);
        EXPECT_EQ(play::shownText("runeAttr1"), c.text);
        EXPECT_NEAR(c.of(values()) - c.of(bare), c.adds, 0.001) << c.text;
        EXPECT_GT(power(), barePower) << c.text;
    }

    const int last = power();
    // The client's role is thrown away, so the power after entering again comes from what the
    // server kept.
    Role::delSelf();
    enter();
    EXPECT_EQ(power(), last) << "after a new login";
}

TEST_F(Runes, TheListSortsFiltersAndRefusesASecondOfAKind) {
    wear(first, own(turtle, 2), 0);
    wear(second, own(wing), 0);
    own(fang + 2);
    mainScene().enterFightHeroInfo_Rune(first, 1);
    look("FightHeroInfo_Rune");
    const auto name = [](int row) { return play::shownText("RuneName", row); };
    // By grade alone Fang Rune III would lead. It comes third because worn runes stand before
    // those in the bag, and the hero's own before another's.
    EXPECT_EQ((std::vector{name(1), name(2), name(3), name(4)}),
              (std::vector<std::string>{"Turtle Rune I", "Wing Rune I", "Fang Rune III", "Turtle Rune I"}));
    press("TakeOnBtnClick", 4);
    EXPECT_TRUE(says("FUWEN_CHANGE_XIANGTONGLV"));

    press("Tab_Skill");
    EXPECT_TRUE(shown("NodeNULL"));
    press("Tab_Attack");
    press("TakeOnBtnClick");
    EXPECT_EQ(itemIn(first, 1), fang + 2 + worn);
    press("TakeOffBtnClick");
    EXPECT_EQ(held(fang + 2), 1);
}

TEST_F(Runes, ComposeOneOrAllInOnePass) {
    own(wing + topGrade, 3);
    own(turtle + 1, 2);
    own(turtle, 10);
    mainScene().enterBagLayer_RuneCompose();
    look("BagLayer_RuneCompose");
    press("ComposeBtn");
    EXPECT_TRUE(shown("NodeTOP") && says("FUWEN_MAX"));
    press("itemBtn", 2);
    press("ComposeBtn");
    EXPECT_TRUE(says("FUWEN_NUM_ENOUGH"));

    // Ten of the first grade give three and leave one. The second grade then has 2 + 3 = 5 and
    // keeps them, though three would make one of the next, because a pass counts what was there at
    // its start.
    press("ComposeAllBtn");
    play::wait(3);
    EXPECT_EQ((std::vector{held(turtle), held(turtle + 1), held(turtle + 2), held(wing + topGrade)}), (std::vector{1, 5, 0, 3}));

    EXPECT_EQ(play::shownText("BagLayer_RuneCompose.Num"), "5/3");
    // 5 - 3 leaves 2 and gives one of the third grade. Both buttons must be usable again after the
    // double tap.
    play::tapTwice("ComposeBtn");
    play::wait(3);
    EXPECT_EQ((std::vector{held(turtle + 1), held(turtle + 2)}), (std::vector{2, 1}));
    EXPECT_TRUE(enabled("ComposeBtn") && enabled("ComposeAllBtn"));
    EXPECT_EQ(play::shownText("BagLayer_RuneCompose.Num"), "2/3") << "the next tap is about the same rune";
}

TEST_F(Runes, AHeroHasFivePlacesThatOpenWithHisLevel) {
    const int levels[] = {20, 35, 50, 70, 90}, kinds[] = {turtle, shell, fang, wing, tongue};
    // The kinds differ because a second of a kind would be refused for that reason. One level too
    // low is tried first, while the slot is empty: slot 1 refuses at 34 and takes its rune at 35.
    for (int slot = 0; slot < 5; ++slot)
        for (const int below : {1, 0}) {
            server().happen([&](server::Player& p, server::Answer&) { p.change(first)->level = levels[slot] - below; });
            wear(first, own(kinds[slot]), slot);
            EXPECT_EQ(itemIn(first, slot), below ? 0 : kinds[slot] + worn) << slot;
        }
}

TEST_F(Runes, TheServerChangesNothingThatItRefuses) {
    // Wearing one splits the stack: two stay under the old uuid and one is worn. The loop expects
    // these counts after each refusal.
    const int64_t stack = own(fang, 3);
    wear(first, stack, 0);
    const struct {
        int64_t hero, rune;
        int slot;
        const char* why;
    } cases[] = {{first, stack, 1, "a second of a kind"}, {second, stack, 2, "a locked slot"}, {second, stack, 5, "no slot"},
                 {second, stack, -1, "no slot"},          {second, first, 0, "no rune"},       {stack, stack, 0, "no hero"}};
    for (const auto& c : cases) {
        wear(c.hero, c.rune, c.slot);
        EXPECT_EQ(held(fang), 2) << c.why;
        EXPECT_EQ(held(fang + worn), 1) << c.why;
    }
    for (const int itemId : {fang, fang + worn}) mainScene().request(STRUCT_NCS_ROLE_FUWEN_HECHENG{itemId});
    wear(first, runes::wornIn(thing(first)->info, 0), 0);    // where it is already
    EXPECT_EQ(itemIn(first, 0), fang + worn);
    EXPECT_EQ(held(fang), 2);
    EXPECT_EQ(held(fang + 1), 0);
}

TEST_F(Runes, ComeBackWhenTheirHeroIsGone) {
    wear(second, own(fang, 2), 0);
    // His rune joins the one left in the bag, 1 + 1 = 2.
    lose(second);
    EXPECT_EQ(held(fang), 2);
    EXPECT_EQ(held(fang + worn), 0);
}

// Treasures, as a player lets them grow: what each page promises, what he then has, and what he is told when he can't.
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/kit/Gifts/Flight.h"
#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "protocol/treasure.h"
#include "server/BareLine.h"
#include "tests/Owning.h"

namespace {

using namespace TreasureItem;
// Item ids. The two sands feed different refining lines: redSand the first, index 0, and blueSand
// the second, index 1.
constexpr int seal = 12001, mirror = 12002, lamp = 732031, drum = 732021, dagger = 732011, redSand = 123, blueSand = 124;
// The silver a test starts with. Prices are checked as differences from it, so a test that sets
// other silver must not compare with it afterwards.
constexpr int zhaoYun = 25001, much = 9000000;

// How far a treasure has been brought before a test begins. A line is {level, experience within
// that level}, so {1, 25} means level 1 with 25 towards the next. Naming lines in an initializer
// replaces the whole vector, which is why the tests write out all four entries.
struct Growth {
    int forge = 1, strength = 0;
    std::vector<TreasureRefineClientData> lines{{}, {}, {}, {}};
};

// Works the real pages against the test server. A test gives the player treasures and materials,
// opens a page, reads what it promises, taps, and then compares the client's own copy of the
// treasure, the bag and the purse with that promise. Promises have to be read before the tap,
// since the page moves on to the next step afterwards.
class Treasures : public Owning {
protected:
    Treasures() {
        order("level 40");
        const int64_t first = own(zhaoYun);
        // The place in the line-up is set on the server. hero() looks for place 1 on the client,
        // so it depends on this change having arrived there.
        server().happen([&](server::Player& p, server::Answer&) { p.change(first)->fightPos = 1; });
        setValue(RV_SILVER, much);
        play::wait(3);
        mainScene().enterMainPage(false, true);
    }

    // Gives one treasure and returns its uuid. The growth is written into the item before it is
    // handed over, so no page or payment is involved. The forge level lives in the item's general
    // level field, the rest in its treasure part.
    int64_t treasure(int itemId, const Growth& growth = {}) {
        return own(itemId, 1, [&](ROLE_ITEM_INFO& thing) {
            thing.level = uint8_t(growth.forge);
            thing.treasure.strengthLevel = growth.strength;
            thing.treasure.refines = growth.lines;
        });
    }
    // Makes the bag hold exactly this many, whatever was there before. Entries are lost one after
    // another until none is left, and only then is the new amount given; a count of 0 just empties
    // it.
    void hold(int itemId, int count) {
        while (held(itemId) > 0) lose(Role::self()->bag.itemsOf(itemId).front()->info.uuid);
        if (count > 0) own(itemId, count);
    }
    // For a treasure that must exist: the pointer is followed unchecked, and an item of another
    // kind throws bad_cast. The result refers to the client's live item, so don't keep it past the
    // moment the treasure is spent.
    static const Treasure& the(int64_t uuid) { return dynamic_cast<Treasure&>(*thing(uuid)); }
    static int64_t hero() { return Role::self()->getHeroByPos(1)->info.uuid; }

    // Each call is a fresh visit to the page, which matters where a choice is meant to last for
    // one visit only. An heir of 0 means that none has been chosen yet, and only the transfer
    // tests pass one.
    static void open(int64_t uuid, TreasurePage page, int64_t heir = 0) {
        play::wait(3);    // until the last words are gone
        mainScene().selectBaowuYancheng(uuid, int(page), heir);
        play::wait(0.1f);
    }

    // Attack, armour, HP and speed.
    static std::vector<int> valuesOf(int64_t uuid) {
        // Keep this order the same as in promised(), as the tests compare the two vectors whole.
        return {the(uuid).getAttack(), the(uuid).getArmor(), the(uuid).getHp(), the(uuid).getSpeed()};
    }
    // Reads the four figures from the labels under the given node, so the same check serves the
    // page's columns, the heir's columns and the transfer effect. A label that doesn't begin with
    // a number makes stoi throw, which fails the test.
    static std::vector<int> promised(const std::string& columns = "columns") {
        std::vector<int> values;
        for (const char* name : {".heroattack1", ".herodefand1", ".herohp1", ".herospeed1"})
            values.push_back(std::stoi(play::shownText(columns + name)));
        return values;
    }
};

}    // namespace

// ---- The pop-up

TEST_F(Treasures, AreWornChangedAndTakenOff) {
    // The seal is strengthened so that its +5 can be recognised in the slot, and so that it
    // differs clearly from the untouched dagger.
    const int64_t gold = treasure(seal, {.strength = 5}), blue = treasure(dagger);
    // Taken while both treasures lie in the bag: owning them must not count, only wearing them.
    const int64_t bare = Role::self()->getFightPoint();
    mainScene().enterFightHeroInfo(hero(), 0);
    // An empty slot leads straight to the choice, where genghuanClick picks one. A filled slot
    // opens the pop-up first, with genghuan_bnt to change and xiexia_bnt to take off.
    const auto tapSlotAnd = [](const char* button) {
        play::wait(3);
        tap("pvpskillClick");
        play::wait(0.5f);
        tap(button);
        play::wait(0.5f);
    };
    tapSlotAnd("genghuanClick");
    const int64_t withGold = Role::self()->getFightPoint();
    EXPECT_EQ(the(gold).info.ownerUuid, hero());
    EXPECT_EQ(play::shownText("BaowuLv"), "+5");

    tapSlotAnd("genghuan_bnt");
    tap("genghuanClick");
    // Wearing another one has to free the first. If its owner stayed set, two treasures would
    // claim the same hero.
    EXPECT_EQ(the(gold).info.ownerUuid, 0);
    EXPECT_EQ(the(blue).info.ownerUuid, hero());
    // Between the two bounds: the dagger adds something, and the seal's larger share is gone.
    EXPECT_GT(Role::self()->getFightPoint(), bare);
    EXPECT_LT(Role::self()->getFightPoint(), withGold);

    tapSlotAnd("xiexia_bnt");
    EXPECT_EQ(Role::self()->getFightPoint(), bare);
    EXPECT_FALSE(shown("NodeTreasureWorn"));
}

TEST_F(Treasures, ThePopUpOffersWhatFitsItsPlace) {
    const int64_t gold = treasure(lamp), blue = treasure(dagger);
    // The bag is opened first because the back button at the end of this test must lead to it
    // again.
    mainScene().selectBaowuBag();
    mainScene().enterBaowuInfo(gold, 1);
    look("BaoWuInfo");
    EXPECT_EQ(play::shownText("typenamelabel"), textOf("TREASURE_TYPE_NAME_ALL"));
    // This one has no main attributes to list, and it isn't worn, so there is nothing to take off.
    EXPECT_FALSE(shown("MainAttr1") || shown("MainAttr4") || shown("xiexia_bnt"));
    EXPECT_EQ(play::shownText("skillname"), TreasureBuffTableData::getById(the(gold).info.treasure.buffId)->name);
    EXPECT_TRUE(enabled("fenjie_bnt"));
    // At forge level 1 it can't be refined yet; the words name level 3. It can't pass anything on
    // either, as it has no growth to give.
    tap("jinglian_bnt1");
    EXPECT_TRUE(says("TREASURE_JINGLIAN_LV_LOW", 3));
    tap("zhuanyi");
    EXPECT_TRUE(says("TREASURE_TRANSFORM_SOURCE_NO_LV"));

    // Puts the dagger on the hero. A worn treasure can't be taken apart, which is why fenjie_bnt
    // is disabled further down although it was enabled for the one in the bag.
    mainScene().NCSelectBaowu(hero(), blue);
    play::wait(3);
    mainScene().enterBaowuInfo(blue, 1);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("skilldetail"), textOf("BAOWU_SKILL_NOT_GET"));
    EXPECT_TRUE(shown("MainAttr1"));
    EXPECT_FALSE(enabled("fenjie_bnt"));
    // For the blue one the refusal is about its quality and not its level: more forging wouldn't
    // help it.
    tap("jinglian_bnt1");
    EXPECT_TRUE(says("TREASURE_JINGLIAN_QUALITY_LOW"));
    tap("DuanZaoclick");
    EXPECT_TRUE(shown("BaoWuQiangHua"));
    tap("backBtnClick");
    EXPECT_TRUE(cameTo("BagLayer"));
}

TEST_F(Treasures, TheMarkOfItsSkillLeavesItsIconToBeSeen) {
    for (const auto [id, skill] : TreasureBuffTableData::dataMap) {
        // A copy, so that every skill in the table can be tried without changing the player's own
        // treasure.
        Treasure gold = the(treasure(seal));
        gold.info.treasure.buffId = id;
        Sprite* icon = Sprite::create();
        initItemIconWithID(*icon, seal);
        addTreasureSkillIconWithUUID(*icon, &gold);
        // The mark is the child added last, hence back(). It has to stay narrower than half the
        // icon, whatever picture the skill uses.
        EXPECT_LT(icon->getChildren().back()->getContentSize().width, icon->getContentSize().width / 2) << skill->name;
    }
}

TEST_F(Treasures, OneThatIsNotHisCanOnlyBeRead) {
    // Shared by both ways of showing a treasure by its item id alone. With no uuid there is no
    // growth, so the HP must be the bare figure from the table. It closes the pop-up at the end,
    // so the second way starts without the first one's window.
    const auto expectReadOnly = [] {
        play::wait(0.5f);
        EXPECT_EQ(play::shownText("baowuName"), "Bronze Mirror");
        EXPECT_EQ(play::shownText("herohp"), std::to_string(TreasureTableData::getById(mirror)->hp));
        EXPECT_EQ(play::shownText("skilldetail"), textOf("BAOWU_SKILL_NO"));
        EXPECT_FALSE(enabled("zhuanyi") || shown("mishenhua") || shown("QiangHuaclick") || shown("DuanZaoclick"));
        tap("onlyClose");
        play::wait(0.5f);
        EXPECT_FALSE(shown("BaoWuInfo"));
    };
    mainScene().enterItemInfo(mirror, 1, 1);
    expectReadOnly();
    showBootyInfo(mainScene(), mirror);
    expectReadOnly();
}

// ---- Strengthening

TEST_F(Treasures, StrengtheningGivesWhatItPromised) {
    // Forged, strengthened and refined on two lines, so the promise has to be right with all these
    // sources together.
    const int64_t uuid = treasure(seal, {.forge = 5, .strength = 9, .lines = {{2, 10}, {}, {1, 0}, {}}});
    hold(StrengthStone, 50);
    open(uuid, TreasurePage::Strengthen);
    const std::vector<int> values = promised();
    const int stones = std::stoi(play::shownText("item1.num")), silver = std::stoi(play::shownText("item2.num"));
    // Without this a page that merely repeated today's values could not be told from one that
    // shows the next level.
    ASSERT_NE(values, valuesOf(uuid));
    // The second tap must not buy another level. Forge level 5 allows strength up to 15, so an
    // accepted second tap would show as 11 and as a double price.
    play::tapTwice("strength_btn");
    EXPECT_EQ(the(uuid).info.treasure.strengthLevel, 10);
    EXPECT_EQ(valuesOf(uuid), values);
    EXPECT_EQ(held(StrengthStone), 50 - stones);
    EXPECT_EQ(value(RV_SILVER), much - silver);
    look("BaoWuLayer");
}

// The strength may reach three times the forge level, and 45 at most. {15, 43} therefore gains two
// levels and {1, 0} three. With little in the bag it goes as far as the means last: 2 stones give
// two levels, and 500 silver pays for the first but not the second. The refusals also fix an
// order: the limit is told before missing stones, and these before missing silver.
TEST_F(Treasures, FiveLevelsAreAsManyAsHeCanHave) {
    const struct {
        Growth from;
        int stones, silver, level;
        std::string words;
    } cases[] = {
        {{2, 0}, 99, much, 5},
        {{15, 43}, 99, much, 45},
        {{1, 0}, 99, much, 3},
        {{2, 0}, 2, much, 2},
        {{2, 0}, 99, 500, 1},
        {{2, 6}, 0, 0, 6, textOf("TREASURE_STRENGTH_LOW_FORGE", 2)},
        {{2, 0}, 0, 0, 0, textOf("TREASURE_STRENGTH_ITEM_LESS")},
        {{2, 0}, 1, 499, 0, textOf("TREASURE_STRENGTH_GOLD_LESS")},
        {{15, 45}, 99, much, 45, textOf("TREASURE_STRENGTH_MAX_LV")},
    };
    for (const auto& c : cases) {
        // The number of the row. It is worked out from the address, so c has to stay a reference
        // into cases; a copy would give nonsense.
        SCOPED_TRACE(&c - cases);
        const int64_t uuid = treasure(seal, c.from);
        hold(StrengthStone, c.stones);
        setValue(RV_SILVER, c.silver);
        open(uuid, TreasurePage::Strengthen);
        tap("strength5_btn");
        EXPECT_EQ(the(uuid).info.treasure.strengthLevel, c.level);
        // Checked before the wait, because the words vanish. Rows without words are those in which
        // at least one level was gained.
        EXPECT_TRUE(c.words.empty() || play::reads(c.words));
        play::wait(2);
        EXPECT_EQ(shown("item1"), c.level < 45);
        // The hint about forging belongs to a strength that has met its forge limit but not the
        // final one: shown at 3 with forge level 1, not at 5 with forge level 2, and not at 45.
        EXPECT_EQ(shown("qianghuacondition_txt"), c.level < 45 && c.level == 3 * c.from.forge);
    }
}

// ---- Forging

TEST_F(Treasures, ForgingBuysMissingCrystalsOnlyWhenHeSaysSo) {
    // With 1 crystal of 4 in the bag, 3 are missing and cost 3 yuanbao. He has 2 at first, so
    // agreeing to the purchase leads to the offer to buy more yuanbao, and the tick stays off.
    // Missing stones are told first and can't be bought this way.
    const int64_t uuid = treasure(seal, {.forge = 4, .strength = 9});    // certain, for 20 stones and 4 crystals
    hold(Crystal, 1);
    setValue(RV_YUANBAO, 2);
    open(uuid, TreasurePage::Forge);
    tap("qianghuabtn");
    EXPECT_TRUE(says("TREASURE_FORGE_LESS_STONE"));
    hold(ForgeStone, 20);
    tap("qianghuabtn");
    EXPECT_TRUE(says("TREASURE_FORGE_LESS_JINGPIAN"));
    EXPECT_EQ(play::shownText("buzuYuanbaoNum"), "3");
    tap("ZhiZuoClick");
    EXPECT_TRUE(cameTo("chongzhiTip"));
    tap("CancelButton");
    play::wait(0.5f);
    EXPECT_FALSE(shown("SelectedBuzu"));

    setValue(RV_YUANBAO, 3);
    tap("ZhiZuoClick");
    const std::vector<int> values = promised();
    // The same guard as for strengthening: the promise must differ from what he has now.
    ASSERT_NE(values, valuesOf(uuid));
    tap("qianghuabtn");
    EXPECT_EQ(the(uuid).info.level, 5);
    EXPECT_EQ(valuesOf(uuid), values);
    // The 20 stones, his own crystal and the 3 yuanbao for the others are used up; a leftover of
    // any of them would show in this sum.
    EXPECT_EQ(held(ForgeStone) + held(Crystal) + value(RV_YUANBAO), 0);
    EXPECT_FALSE(shown("SelectedBuzu")) << "he can't pay for the next";
    look("BaoWuLayer");

    setValue(RV_YUANBAO, 99);
    tap("ZhiZuoClick");
    EXPECT_TRUE(shown("SelectedBuzu"));
    // The consent isn't remembered beyond the visit: opening the page again takes the tick away,
    // even though he could pay.
    open(uuid, TreasurePage::Forge);
    EXPECT_FALSE(shown("SelectedBuzu")) << "he agreed to it for that visit";
}

TEST_F(Treasures, ForgingStopsAtItsLimits) {
    hold(ForgeStone, 500);
    hold(Crystal, 500);
    // A strength of 4 is below the 6 that this step asks for. The materials are plentiful, so
    // strength is the only thing that can stop it.
    open(treasure(seal, {.forge = 4, .strength = 4}), TreasurePage::Forge);
    EXPECT_EQ(play::shownText("lack_txt"), textOf("BAOWU_FORGE_LIMIT", 6));
    tap("qianghuabtn");
    EXPECT_TRUE(says("TREASURE_FORGE_LOW_STRENGTH"));

    // At the last forge level the icons stay, but the button and the chance go, as there is no
    // further step to try.
    open(treasure(seal, {.forge = 15, .strength = 45}), TreasurePage::Forge);
    EXPECT_TRUE(shown("maxLvPrompt") && shown("StoneIcon") && shown("CrystalIcon"));
    EXPECT_FALSE(shown("qianghuabtn") || shown("SuccessRate"));
    look("BaoWuLayer");
    open(treasure(seal), TreasurePage::Forge);
    EXPECT_FALSE(shown("CrystalIcon")) << "the first level needs none";
}

TEST_F(Treasures, TalliesRaiseTheChanceAndAFailureSpendsAll) {
    const int64_t uuid = treasure(seal, {.forge = 14, .strength = 45});    // 37 per cent, for 70 stones
    hold(ForgeStone, 7000);
    hold(Crystal, 7000);
    hold(Tally, 4);
    const auto openTallies = [&] {
        open(uuid, TreasurePage::Forge);
        tap("qianghuabtn");
        play::wait(0.5f);
    };
    openTallies();
    // Ten are asked for but 4 are held, so 4 are taken. Each adds 5 per cent: 37 + 4 * 5 = 57.
    tap("addBuyNumTen");
    EXPECT_EQ(play::shownText("successRate"), "57");
    tap("cjia1");
    EXPECT_TRUE(says("TREASURE_USE_HUFU_NONE"));
    hold(Tally, 20);
    // Ten more would make 14, but it stops at 13: 12 tallies give 97 per cent and 13 reach 102, so
    // a further one would be wasted.
    tap("addBuyNumTen");
    tap("cjia1");
    EXPECT_TRUE(says("TREASURE_QIANGHUA_SUCCESS_RATE_OVER_100"));
    // A tap outside must neither close the dialog nor lose the number chosen.
    play::tap(stage::Point{4, 4});    // beside it
    EXPECT_EQ(play::shownText("shiyongshuliang"), "13");
    tap("ok");
    // More than 100 per cent can't fail, so the result is sure here and leaves 20 - 13 = 7
    // tallies.
    EXPECT_EQ(the(uuid).info.level, 15);
    EXPECT_EQ(held(Tally), 7);

    order("seed 1");
    int failures = 0;
    for (int tries = 0; tries < 40; ++tries) {
        // A success would leave it at 15, where forging ends, so every try starts again from 14.
        server().happen([&](server::Player& p, server::Answer&) { p.change(uuid)->level = 14; });
        // Sent directly and without tallies, which keeps the plain 37 per cent and spares the
        // dialog forty times.
        sendForging(uuid, 0);
        play::wait(0.1f);
        failures += the(uuid).info.level == 14;
    }
    // 63 per cent of 40 is about 25. The margin of 9 is roughly three standard deviations.
    EXPECT_NEAR(failures, 25, 9);
    // Forty tries and the one from the dialog, at 70 stones each: failures cost as much as
    // successes.
    EXPECT_EQ(held(ForgeStone), 7000 - 41 * 70);
}

// ---- Refining

TEST_F(Treasures, RefiningGoesUpToTheLimitOfTheForgeLevel) {
    const int64_t uuid = treasure(seal, {.forge = 4});    // up to level 1: 100 experience, and less than the next 200
    hold(redSand, 7);
    open(uuid, TreasurePage::Refine);
    EXPECT_EQ(play::buttons("list").size(), 7u);
    tap("queding");
    EXPECT_TRUE(says("TREASURE_JINGLIAN_NO_MATERIAL"));
    // A second tap on the same stone gives it back, so of these three taps only stone 2 stays
    // chosen: 50 of 100.
    tap("miClick", 7);
    tap("miClick", 2);
    tap("miClick", 7);
    EXPECT_EQ(play::shownText("jindu"), "50/100");
    // Five stones give 250 experience: 100 for level 1, and 150 of the next 200. A sixth would
    // make 300 and reach level 2, which forge level 4 doesn't allow, so it is refused and stays
    // unmarked.
    tap("yijianxuanzeClick");
    EXPECT_EQ(play::shownText("ChooseNum"), "5");
    tap("miClick", 6);
    EXPECT_TRUE(says("TREASURE_JINGLIAN_NEED_MORE_STRENGTH_LEVEL", 4));
    EXPECT_EQ(play::shownText("ChooseNum"), "5");
    EXPECT_THROW(play::find("Selected", 6), play::Trouble);
    look("BaoWuLayer");

    // What the page foretells for the chosen stones. After confirming, the same figures must stand
    // in the places for the present state.
    const std::string bar = play::shownText("jindu"), level = play::shownText("NextStage"), gain = play::shownText("NextLV");
    tap("queding");
    EXPECT_EQ(held(redSand), 2);
    EXPECT_EQ(play::shownText("ChooseNum"), "0");
    EXPECT_EQ(play::shownText("jindu"), bar);
    EXPECT_EQ(play::shownText("AttactStage"), level);
    EXPECT_EQ(play::shownText("heroattack"), gain);

    tap("defandup");
    EXPECT_TRUE(shown("node_fangyu"));
    // Two red stones are left, but they don't suit this second line, so there is nothing to
    // choose.
    tap("yijianxuanzeClick");
    EXPECT_TRUE(says("TREASURE_JINGLIAN_NO_CCB"));
}

TEST_F(Treasures, ThousandsOfStonesHaveFewCells) {
    const int64_t uuid = treasure(seal, {.forge = 15});
    hold(redSand, 5000);
    open(uuid, TreasurePage::Refine);
    // The cast to a reference throws if the list is no longer a LongGrid, so a change to ordinary
    // cells fails here at once.
    auto& list = dynamic_cast<LongGrid&>(play::find("list"));
    tap("miClick", 1);
    list.scrollContainerToBottom();
    play::wait(0.1f);
    // Cells are reused while scrolling. The choice must therefore belong to the stone and not to
    // its cell: the mark vanishes at the bottom, the count goes on to 2, and the mark is back at
    // the top.
    EXPECT_LE(list.getItemCount(), 20);
    EXPECT_FALSE(shown("Selected")) << "its cell shows another stone now";
    play::tap(list.viewRect().origin + Point{500, 80});    // the very last
    EXPECT_EQ(play::shownText("ChooseNum"), "2");
    list.scrollContainerToTop();
    play::wait(0.1f);
    EXPECT_TRUE(shown("Selected"));

    tap("yijianxuanzeClick");
    // The levels cost 100, 200 and so on up to 1000, which makes 5500, or 110 stones of 50. The
    // two already chosen are counted in.
    EXPECT_EQ(play::shownText("ChooseNum"), "110") << "all ten levels need 5500";
    tap("queding");
    EXPECT_TRUE(shown("MAX"));
    EXPECT_EQ(play::shownText("jindu"), "1000/1000");
    tap("miClick", 1);
    EXPECT_TRUE(says("TREASURE_JINGLIAN_MAX_LV"));
}

// ---- Transfer

TEST_F(Treasures, ATransferSwapsWhatItsColumnsShowed) {
    const int64_t from = treasure(seal, {.forge = 6, .strength = 14, .lines = {{3, 20}, {1, 0}, {}, {}}});
    const int64_t to = treasure(drum, {.forge = 2, .strength = 3});
    const int skill = the(from).info.treasure.buffId;
    treasure(dagger);
    open(from, TreasurePage::Transfer);
    tap("add");
    EXPECT_EQ(play::buttons("Scroll").size(), 2u) << "the blue one is of another grade";
    tap("xuanzeClick");
    play::wait(0.5f);
    tap("BaowuIcon2");
    tap("ReturnClick");
    look("BaoWuLayer");

    // Both sides are read before the swap, as each treasure ends up with growth that came from the
    // other.
    const std::vector<int> left = promised("columns"), right = promised("heirColumns");
    const int cost = std::stoi(play::shownText("costmoeny"));
    tap("zhuanyi_bnt");
    EXPECT_EQ(valuesOf(from), left);
    EXPECT_EQ(valuesOf(to), right);
    EXPECT_EQ(the(to).info.treasure.refines[0].exp, 20);
    // The skill is no part of the swap; it stays with its treasure.
    EXPECT_EQ(the(from).info.treasure.buffId, skill);
    EXPECT_EQ(value(RV_SILVER), much - cost);
    EXPECT_EQ(promised("BaoWuTransferEffect"), right);
    EXPECT_FALSE(enabled("zhuanyi_bnt"));

    play::wait(0.5f);
    play::tap(Point{320, 400});
    play::wait(0.5f);
    // After a transfer the pages go on with the heir, so strengthening now shows the drum and not
    // the seal.
    tap("Baowuqianghua");
    EXPECT_EQ(play::shownText("NameAndLevel"), the(to).getShowName());
}

TEST_F(Treasures, ARefusedTransferChangesNothing) {
    const int64_t from = treasure(seal, {.forge = 6, .lines = {{3, 20}, {}, {}, {}}}), to = treasure(mirror);
    // The third refining level stands for the whole growth: both possible heirs have 0 there, so a
    // swap carried out in spite of the words would show at once.
    const auto refused = [&](int64_t heir, const char* key) {
        open(from, TreasurePage::Transfer, heir);
        tap("zhuanyi_bnt");
        EXPECT_TRUE(says(key)) << key;
        EXPECT_EQ(the(from).info.treasure.refines[0].level, 3) << key;
    };
    refused(0, "TREASURE_TRANSFORM_FAIL");
    refused(treasure(dagger), "TREASURE_TRANSFORM_LEVEL_NOT_MATCH");
    // This answer is made up, to see the text for a code that a proper pair like this one would
    // not bring.
    server().answer([](const STRUCT_NCS_ROLE_TREASURE_TRANSFORM_REQUEST&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE{TransferResult::QualityTooLow});
    });
    refused(to, "TREASURE_TRANSFORM_SOURCE_LOW_QUALITY");
    // Unlike after a successful transfer, the page keeps to the treasure it began with.
    tap("Baowuqianghua");
    EXPECT_EQ(play::shownText("NameAndLevel"), "Jade Seal");
    setValue(RV_SILVER, 0);
    refused(to, "TREASURE_TRANSFORM_YINBI_NOT_ENOUGH");
}

TEST_F(Treasures, TheServersCodesHaveTheirTexts) {
    const int64_t uuid = treasure(seal, {.forge = 6});
    // Replies are pushed without a request, so a code can be tried without building the situation
    // behind it. With said false the text must not appear: result 6 has to pass without the
    // general failure words, both in forging and in transfer.
    const auto expectWords = [&](TreasurePage page, const auto& reply, const char* key, bool said = true) {
        open(uuid, page);
        server().push(reply);
        play::wait(0.1f);
        EXPECT_EQ(says(key), said) << key << ' ' << int(reply.result);
    };
    using Forged = STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE;
    using Moved = STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE;
    expectWords(TreasurePage::Strengthen, STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE{uuid, 3}, "OPERATION_FAILED");
    expectWords(TreasurePage::Forge, Forged{uuid, 2}, "TREASURE_FORGE_NO_YUANBAO");
    expectWords(TreasurePage::Forge, Forged{uuid, 8}, "TREASURE_FORGE_FAIL");
    expectWords(TreasurePage::Forge, Forged{uuid, 6}, "TREASURE_FORGE_FAIL", false);
    expectWords(TreasurePage::Refine, STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE{3}, "TREASURE_JINGLIAN_LV_LOW2");
    expectWords(TreasurePage::Transfer, Moved{12}, "TREASURE_TRANSFORM_FAIL");
    expectWords(TreasurePage::Transfer, Moved{6}, "TREASURE_TRANSFORM_FAIL", false);
}

// ---- Taking apart and deifying

TEST_F(Treasures, TakingOneApartGivesWhatWasListed) {
    const int64_t uuid = treasure(seal, {.forge = 4, .strength = 2, .lines = {{}, {1, 25}, {}, {}}});
    mainScene().enterBaowuFenjiePreview(uuid);
    look("BaoWuFJPreview");
    // Of the sand 60 per cent, rounded up: 125 / 50 * 0.6.
    const std::pair<int, int> listed[] = {{ForgeStone, 60}, {Crystal, 12}, {blueSand, 2}, {StrengthStone, 2}, {16, 1500}};
    // The window numbers its rows from 1 in the order of listed; n moves on in the second check.
    // Item 16 is the silver, and so it is looked for in the purse below, as a gain over the
    // starting sum.
    for (int n = 1; const auto& [item, count] : listed) {
        EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.name", n), ItemTableData::getById(item)->name);
        EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.num", n++), std::to_string(count));
    }
    tap("OKButton");
    EXPECT_FALSE(thing(uuid));
    for (const auto& [item, count] : listed) EXPECT_EQ(item == 16 ? value(RV_SILVER) - much : held(item), count) << item;
    EXPECT_TRUE(cameTo("BagGiftOpenInfo"));
}

TEST_F(Treasures, TakingClassesApartSparesTheWornAndTheGrown) {
    // The blue class is ticked when the window opens, so a tap on BlueClick takes it out, while a
    // tap on GoldClick adds gold to it.
    const auto takeApart = [](std::initializer_list<const char*> ticks) {
        play::wait(3);
        mainScene().enterBaowuFenjie();
        play::wait(0.5f);
        for (const char* tick : ticks) tap(tick);
        tap("ok");
    };
    // With no class ticked the window stays open for another choice. With blue ticked but nothing
    // to take apart, the next call, it closes; the words are the same.
    takeApart({"BlueClick"});
    EXPECT_TRUE(says("TREASURE_FENJIE_NONE") && cameTo("BaoWuFenJie"));
    takeApart({});
    EXPECT_TRUE(says("TREASURE_FENJIE_NONE") && !cameTo("BaoWuFenJie"));

    // One to be worn, one strengthened once, the drum, which is spared although it hasn't grown,
    // and a seal with mere experience on a line and no level yet.
    const int64_t kept[] = {treasure(dagger), treasure(dagger, {.strength = 1}), treasure(drum),
                            treasure(seal, {.lines = {{0, 50}, {}, {}, {}}})};
    const int64_t spare[] = {treasure(dagger), treasure(mirror)};
    mainScene().NCSelectBaowu(hero(), kept[0]);
    takeApart({"GoldClick"});
    for (const int64_t uuid : kept) EXPECT_TRUE(thing(uuid));
    for (const int64_t uuid : spare) EXPECT_FALSE(thing(uuid));
    // The stones of the two spare ones together. Anything taken apart beyond them would raise this
    // sum.
    EXPECT_EQ(held(ForgeStone), 3 + 30);
}

TEST_F(Treasures, OnlyAGoldOneOfOneKindBecomesDivine) {
    const auto deify = [](int64_t uuid) {
        mainScene().enterBaowuShenhua(uuid);
        play::wait(5.1f);
        tap("qianghuabtn");
    };
    const int64_t gold = treasure(mirror, {.forge = 6, .strength = 14});
    const std::vector<int> before = valuesOf(gold);
    hold(ForgeStone, 50);
    hold(Crystal, 20);
    // Stones and crystals suffice, so the missing Deifier alone is the reason for this refusal.
    deify(gold);
    EXPECT_TRUE(says("BUNENGSHENHUA"));
    hold(Deifier, 1);
    // These refusals must not use up anything: the mirror needs the same single Deifier, 50 stones
    // and 20 crystals afterwards.
    for (const int other : {drum, lamp}) {
        deify(treasure(other));
        EXPECT_TRUE(says("SHENHUA_FAIL"));
    }
    deify(gold);
    EXPECT_EQ(play::shownText("NameAndLevel"), "Black Tortoise Aegis");
    // It becomes another item under the same uuid and keeps its forge level.
    EXPECT_EQ(the(gold).info.level, 6);
    // Vectors are compared in order, so the first of the four values that differs has to be the
    // greater one.
    EXPECT_GT(valuesOf(gold), before);
    EXPECT_EQ(held(ForgeStone) + held(Crystal) + held(Deifier), 0);
    look("BaoWuEvolve");
}

// ---- Our server, asked for what no page would ask

TEST_F(Treasures, TheServerKeepsToTheSameLimits) {
    server::BareLine& line = server().bareLine("veteran");
    std::map<int, int64_t> its;
    line.happen([&](server::Player& p, server::Answer&) {
        // One uuid for each item id; if he has several of a kind, the last one wins. An id he
        // doesn't own would be asked for as 0, so the veteran must have everything named below.
        for (const auto& [uuid, thing] : p.items()) its[thing.itemId] = uuid;
    });
    const auto strengthen = [&](int item, int levels) {
        return line
            .ask<STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_STRENGTH_REQUEST{its[item], 0, levels})
            .result;
    };
    const auto forge = [&](int item) {
        return line.ask<STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE>(STRUCT_NCS_ROLE_TREASURE_FORGING_REQUEST{its[item]}).result;
    };
    // Always asks for the first line, index 0. That is why blue sand gets OtherLine.
    const auto refine = [&](int item, int stone, int count) {
        const STRUCT_NCS_ROLE_TREASURE_REFINE_REQUEST ask{its[item], 0, {{its[stone], count}}};
        return line.ask<STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE>(ask).result;
    };
    EXPECT_EQ(strengthen(mirror, 4), ForgeResult::Refused);
    // The pages send one level or five; a request for six must not get through.
    EXPECT_EQ(strengthen(seal, 6), ForgeResult::Refused);
    EXPECT_EQ(refine(mirror, redSand, 1), RefineResult::ForgeTooLow);
    EXPECT_EQ(refine(drum, redSand, 1), RefineResult::QualityTooLow);
    EXPECT_EQ(refine(seal, blueSand, 1), RefineResult::OtherLine);
    // Nine stones would bring 450 experience at once, more than its limit leaves room for.
    EXPECT_EQ(refine(seal, redSand, 9), RefineResult::AtLimit);
    EXPECT_EQ(refine(seal, redSand, -1), RefineResult::Failed);
    // The seal is offered as its own material.
    EXPECT_EQ(refine(seal, seal, 1), RefineResult::Failed);
    EXPECT_EQ(forge(mirror), ForgeResult::Done);
    EXPECT_EQ(forge(mirror), ForgeResult::Done);
    // The same request for the third time: the first two have brought the mirror to where it may
    // go no further.
    EXPECT_EQ(forge(mirror), ForgeResult::Refused);
}

// ---- Pieces for others

TEST_F(Treasures, TheBadgeShowsOneBandForEachChance) {
    auto* badge = PvpCityDropCCB1::createInstance();
    mainScene().addChild(badge);
    // Chances are in ten-thousandths, chosen at the edges of the bands. 500 still belongs to the
    // first band, whereas 3500 already opens the fourth. A certain success, 10000, has band 0,
    // which means that no band is shown.
    for (const auto& [chance, band] : {std::pair{500, 1}, {501, 2}, {2000, 2}, {3499, 3}, {3500, 4}, {5500, 5}, {10000, 0}}) {
        badge->setProbability(float(chance) / 10000);
        for (int n = 1; n <= 5; ++n) EXPECT_EQ(shown(format("probability_node%d", n)), n == band) << chance;
    }
}

TEST_F(Treasures, AFlyingItemGoesWhenItHasArrived) {
    const auto before = mainScene().getChildrenCount();
    // With nullptr the icon hangs on the main scene, so its children tell whether the flight is
    // still going on. It has to be there after 0.7 seconds and gone 0.2 later; an icon that stayed
    // would add up with every gift.
    playItemFlay({300, 600}, {60, 130}, nullptr, Tally);
    play::wait(0.7f);
    EXPECT_EQ(mainScene().getChildrenCount(), before + 1);
    play::wait(0.2f);
    EXPECT_EQ(mainScene().getChildrenCount(), before);
}

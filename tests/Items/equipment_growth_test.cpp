// Stars, promotion, the forges, refining, the soul, and making.
#include "Classes/GameMain/Items/Equipment/EquipRecycleMakeInfo.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/Module.h"
#include "stage/Audio.h"
#include "tests/Items/Smithy.h"

namespace {

// The tests work the screens as a player does, by taps, and read the shown texts. What a panel
// promises is noted before the confirming tap and compared afterwards with the piece, the silver
// and the stock, so reading it later would prove nothing.
class EquipGrowth : public Smithy {
protected:
    static void openStars(int64_t uuid) {
        open(uuid);
        tap("sxBtn");
    }
    // Cells are counted from 1 in the list on the screen. A number given twice taps the same cell
    // again.
    static void choose(std::initializer_list<int> cells) {
        for (const int cell : cells) tap("miClick", cell);
    }
    // Several panels have a text named expNum, so the first one shown gives its name to the
    // search. With none of the three shown, the refining panel is read.
    static std::string bar() {
        for (const char* panel : {"WeaponStarTab", "IStrengthLayer", "PromotionPanel"})
            if (shown(panel)) return play::shownText(panel + std::string(".expNum"));
        return play::shownText("WeaponJinglian.expNum");
    }
    static int starsOf(int64_t uuid) { return starsAt(piece(uuid), piece(uuid).info.starExp); }
};

}    // namespace

// ---- Stars

TEST_F(EquipGrowth, TheStarTabKeepsItsPromiseOfValueAndSilver) {
    const int64_t sword = grownSword();
    loseMaterials();
    const int64_t spare = gainGrown(scaleSword, 5, 800);
    constexpr int jewelId = 20011;
    // With other jewels of this kind gone, the count of 1 at the end can only be the one set in
    // the spare sword.
    loseSpare({jewelId});
    const int64_t jewel = gain(jewelId);
    change(jewel, [=](ROLE_ITEM_INFO& j) { j.ownerUuid = spare; });
    gain(goldSword);    // a piece that can be promoted is never offered
    openStars(sword);
    EXPECT_EQ(play::buttons("WeaponStarTab.list").size(), 1u);
    choose({1});
    look("WeaponInfoNew");
    EXPECT_EQ(bar(), "100/1200");    // 700 + 320 + 480, from 1400 on
    EXPECT_EQ(number("lblNumStar2"), 3);
    // These are read while the sword is still chosen, as the promise that the result has to keep.
    const int value = number("lblAttrNext"), refund = number("lblyinbi"), before = silver();
    EXPECT_EQ(refund, 1000);

    tapAndWait("qianghuaBtn");
    tapAndWait("CancelButton");
    // The question was answered with no, so the sword still has its two stars and the same choice
    // can be sent again.
    EXPECT_EQ(starsOf(sword), 2);
    tapAndWait("qianghuaBtn");
    tapAndWait("OKButton");
    look("WeaponEffect_StarUp", 3);
    EXPECT_EQ(play::shownText("lblStarNum1") + play::shownText("lblStarNum2"), "23");
    EXPECT_EQ(number("heropreviewAttrValue"), value);
    EXPECT_EQ(piece(sword).getAttack(), value);
    EXPECT_EQ(silver(), before + refund);
    EXPECT_EQ(player().GetItemCountByItemId(jewelId), 1);    // it is free again
}

TEST_F(EquipGrowth, TapsTakeNoMoreThanTheLastStarNeeds) {
    const int64_t sword = gainGrown(ironSword, 1, 215);    // 350 is its third and last
    loseSpare({smallStone});
    gain(smallStone, 9999);
    openStars(sword);
    choose({1, 1, 1, 1, 1});
    EXPECT_EQ(play::shownText("num"), "10/9999");
    choose({1, 1});
    // A stone is worth 10 and 350 - 215 = 135 are missing. Thirteen stones give 130, so the
    // fourteenth is the last that can be of use.
    EXPECT_EQ(play::shownText("num"), "14/9999");
    EXPECT_TRUE(says("EQUIP_UPSTAR_STAR_FULL"));
    EXPECT_EQ(bar(), "Full");
    tap("shanchu");
    // One stone is taken back: 215 + 130 = 345, which is 195 past the second star at 150.
    EXPECT_EQ(bar(), "195/200");
    tap("qianghuaBtn");    // nothing precious: no question
    EXPECT_TRUE(says("EQUIP_UPSTAR_SUCCEED"));
    // The thirteen stones still chosen are spent, and the list shows the rest without being opened
    // anew.
    EXPECT_EQ(held(smallStone), 9986);
    EXPECT_EQ(play::shownText("num"), "9986");
}

TEST_F(EquipGrowth, OneKeySparesGoodPiecesOnlyInTheTab) {
    loseMaterials();
    gain(militiaSword, 2);
    gain(ironSword);
    gain(stone, 3);
    openStars(guanYus());
    tap("addAllBtn");
    // The two militia swords and the stones are taken, the iron sword is left out. That is why the
    // second tap finds nothing to add.
    EXPECT_EQ(bar(), "152/200");
    tap("addAllBtn");
    EXPECT_TRUE(says("MOSHEN_RELIVE_ERCIXUANZE"));

    mainScene().enterEquipStarUpLayer(guanYus());
    look("IStrengthLayer");
    tap("addAllBtn");
    // Nothing was sent from the tab, so this layer begins at the same point, but it takes the iron
    // sword too. That adds 80: 152 + 80 = 232, which is one star of 200 and 32 towards the next.
    EXPECT_EQ(bar(), "32/400");
    EXPECT_EQ(play::shownText("heroAttrValue0") + play::shownText("heropreviewAttrValue0"), "100%110%");
    // Just the star that would be won blinks; the one after it stays still.
    EXPECT_GT(play::find("star1b").numberOfRunningActions(), 0);
    EXPECT_EQ(play::find("star2b").numberOfRunningActions(), 0);
    tapAndWait("qianghuaBtn");
    // Cleared right before the confirmation, so that the sound counted below comes from this one
    // success.
    stage::audio().played.clear();
    tapAndWait("OKButton");
    EXPECT_EQ(play::shownText("heroAttrValue0"), "110%");
    EXPECT_EQ(std::ranges::count(stage::audio().played, "effect Sound/itemlevelup.ogg"), 1);
    tap("addAllBtn");
    EXPECT_TRUE(says("MOSHEN_RELIVE_TIME_SHENGXING"));
    tapAndWait("backClick");
    EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Guan Yu");
}

TEST_F(EquipGrowth, AtMost300ThingsGoIntoOneRequest) {
    loseMaterials();
    gain(militiaSword, 302);
    openStars(guanYus());
    tap("addAllBtn");
    EXPECT_TRUE(says("SELECT_COUNT_MAX"));

    // The few cells serve all the list: each shows what is chosen of the thing that it stands for now.
    auto& list = dynamic_cast<NewScrollViewV2&>(play::find("WeaponStarTab.list"));
    const auto unchosen = [] {
        // A cell has its remove button only while something of its thing is chosen, so the
        // difference is the number of visible cells without a choice.
        return play::buttons("ItemLvUpCCB.miClick").size() - play::buttons("ItemLvUpCCB.shanchu").size();
    };
    EXPECT_EQ(unchosen(), 0u);
    list.scrollContainerToBottom();
    play::wait(0.1f);
    // The two swords beyond the 300 stand at the end of the list. A cell that kept the look of its
    // former thing would give another number here or at the top again.
    EXPECT_EQ(unchosen(), 2u);
    list.scrollContainerToTop();
    play::wait(0.1f);
    EXPECT_EQ(unchosen(), 0u);

    tap("qianghuaBtn");
    // 302 - 300: what was chosen went in one request, and the two left over are still his.
    EXPECT_EQ(held(militiaSword), 2);
}

TEST_F(EquipGrowth, WithoutMaterialTheMallHelpsAndTheListFollows) {
    loseMaterials();
    openStars(guanYus());
    EXPECT_TRUE(shown("NodeNULL"));
    tapAndWait("qianghuaBtn");
    tapAndWait("MallBuy.QueDing");
    // The checks of the list below mean nothing unless the purchase really brought a stone.
    ASSERT_EQ(held(smallStone), 1);
    EXPECT_FALSE(shown("NodeNULL"));
    EXPECT_TRUE(shown("ItemLvUpCCB"));
}

TEST_F(EquipGrowth, TheStarTabTellsWhyNot) {
    openStars(gain(militiaSword));
    // This piece can have no stars, so a note stands in place of the tab.
    EXPECT_TRUE(shown("starNodeNot") && !shown("WeaponStarTab"));
    set(RV_LEVEL, 19);
    openStars(guanYus());
    EXPECT_TRUE(says("PVE_NEW_HERO_LEVEL", 20));
    // The refused tab is not opened: he stays on the strengthening page, and its button stays
    // marked.
    EXPECT_TRUE(shown("qhNode") && dynamic_cast<MenuItem&>(play::find("StongButton")).isSelected());
}

// ---- Promotion

TEST_F(EquipGrowth, PromotionReturnsWhatItShowsAndCelebratesANewStep) {
    const int64_t sword = grownSword();
    loseMaterials();
    gainGrown(goldSword, 4, 175, 400);
    gain(ironSword);
    open(sword);
    tapAndWait("WeaponInfoDetail1.miPromote");
    // Nothing is chosen yet, so the tap must end in a message.
    tap("miPromote0");
    EXPECT_TRUE(says("PROMOTE_NO_MATERIAL"));
    choose({1});
    tap("miPromote0");
    EXPECT_TRUE(says("PROMOTION_ADD_EXP"));
    // The iron sword brought 20. That is short of the 300 for a step, so there is a message and no
    // celebration.
    EXPECT_EQ(bar(), "20/300");

    choose({1});
    look("zhuangbeijinjie", 3);
    // The 240 are 60 in 100 of the 400 that the gold sword had gathered itself. With the 20 from
    // before this makes 360, so 300 fill the step and 60 remain.
    EXPECT_EQ(bar() + play::shownText("lblAdditionR"), "60/400+18%");    // 100 + 240 more
    EXPECT_EQ(number("lblXingshi"), 3);
    const int promised = silver() + number("lblYinbi"), value = piece(sword).getAttack();
    tapAndWait("miPromote0");
    tap("OKButton");    // it was promoted itself
    // While the effect plays, touches are held back, so a second tap cannot reach the panel.
    EXPECT_TRUE(stage::TouchLock::any());
    look("jinjiechenggong", 2);
    EXPECT_EQ(play::shownText("lblAttrL") + play::shownText("lblAttrR"), "Attack+12%Attack+18%");
    EXPECT_EQ(silver(), promised);
    // loseMaterials left no stones, so these three are the ones that the panel promised for the
    // eaten sword.
    EXPECT_EQ(held(stone), 3);
    EXPECT_GT(piece(sword).getAttack(), value);
    tapAndWait("menuCallbackOk");
    EXPECT_EQ(play::shownText("lblMaterial"), "Iron Sword");
    tapAndWait("zhuangbeijinjie.closeBtn");
    EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Guan Yu");
}

TEST_F(EquipGrowth, TheHiddenTabPromotesUpToTheLastStep) {
    loseMaterials();
    const int64_t boots = gainGrown(414003, 1, 0, 1495);
    gain(10004, 5);
    open(boots);
    // The tab is hidden in the game, so the test has to show it before it can be tapped.
    play::find("WeaponInfoNew.tabs").getChildren().back()->setVisible(true);
    tap("WeaponInfoLayer.miPromote");
    look("WeaponInfoNew");
    choose({5, 1});
    // The first piece already passes the end from 1495. The second tap is refused, the number
    // chosen stays 1, and the bar has no next step to show.
    EXPECT_TRUE(says("SUIT_PROMOTE_MAX"));
    EXPECT_EQ(play::shownText("lblSelectedNum") + bar(), "1-/-");
    tapAndWait("miPromote0", 2);
    tapAndWait("menuCallbackOk");
    EXPECT_EQ(play::shownText("lblAdditionTop"), "+15%");
    EXPECT_EQ(held(10004), 4);
}

// ---- The forges

TEST_F(EquipGrowth, BothForgesKeepAllButTheLevel) {
    const int64_t sword = gainGrown(goldSword, 3, 1999, 310), jewel = gain(ruby);
    change(jewel, [=](ROLE_ITEM_INFO& j) { j.ownerUuid = sword; });
    open(sword);
    tapAndWait("duanzao");
    // 1999 is one short of the stars that the forge asks for, so the condition is shown in place
    // of the button.
    EXPECT_TRUE(shown("ForgeCondition") && !shown("Froge"));
    tapAndWait("ReturnButton");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Bag);

    change(sword, [zhangFei = fighter(2)](ROLE_ITEM_INFO& e) {
        e.starExp = 2000;
        e.ownerUuid = zhangFei;
    });
    // The order matters, as the second forge takes what the first has made. No star experience is
    // added in between, so the azure sword must leave the first forge with all that the red one
    // needs.
    for (const auto& [button, page, result] :
         {std::tuple("duanzao", "WeaponForgeLayer", azureSword), {"miOrange", "WeaponForgeRedLayer", redSword}}) {
        open(sword);
        tapAndWait(button);
        look(page, 3);
        const int promised = silver() + number("lblMoneyBack"), base = number("AfterBasicStatic"), iron = held(blackIron);
        // Two levels had cost 75 and 150, and 60 in 100 of that is 135. The second forge gets a
        // sword of level 1, so this sum holds for the first round alone.
        if (result == azureSword) EXPECT_EQ(number("lblMoneyBack"), (75 + 150) * 60 / 100);
        // The second tap must not forge again: the iron spent below is that of one forging, 20 or
        // 40.
        play::tapTwice("Froge");
        look(page, 3);
        EXPECT_EQ(piece(sword).info.itemId, result);
        EXPECT_EQ(piece(sword).row->baseValue, base);
        EXPECT_EQ(silver(), promised);
        EXPECT_EQ(iron - held(blackIron), result == redSword ? 40 : 20);
        // The level falls to 1, while the five stars, the 310 gathered by promotion and the jewel
        // stay.
        EXPECT_EQ(std::tuple(piece(sword).info.level, starsOf(sword), piece(sword).info.exp, piece(sword).jewels[0]),
                  std::tuple(1, 5, 310, jewel));
        tapAndWait("okBtn");
        EXPECT_EQ(play::shownText("FightHeroMain.HeroName"), "Zhang Fei");
    }
}

TEST_F(EquipGrowth, TheShopsSellWhatForgingAndRefiningBeginWith) {
    std::set<int> obtainable;
    for (const auto [id, row] : ExchangeTableData::dataMap) obtainable.insert(row->itemId);
    // The forges' results are gathered before any need is checked, because a piece made by one
    // forging can be what another begins with.
    for (const auto [id, row] : DuanZaoTableData::dataMap) obtainable.insert(row->result);
    for (const auto [id, row] : DuanZaoTableData::dataMap)
        for (const int needed : {row->id, row->material1, row->material2}) EXPECT_TRUE(obtainable.contains(needed)) << needed;
    for (int slot = 0; slot < refiningMaterials; ++slot) EXPECT_TRUE(obtainable.contains(refiningMaterial(slot).itemId)) << slot;
}

TEST_F(EquipGrowth, TheForgesTellWhyNot) {
    const int64_t sword = gainGrown(azureSword, 1, 4000);
    set(RV_LEVEL, 74);
    open(sword);
    tap("miOrange");
    EXPECT_TRUE(says("PROMOTE_NO_DUANZAO_LV"));
    set(RV_LEVEL, 75);
    player().forbidProtocols.insert(Module::RedForge);
    tap("miOrange");
    EXPECT_TRUE(says("GAME_PROTOCOL_FORBIDDEN"));

    const int64_t gold = gainGrown(goldSword, 1, 4000);
    open(gold);
    tapAndWait("duanzao");
    // An answer of the red forge must not bring up the success page of this one.
    server().push(STRUCT_NC_DUANZAO_RESULT{0});    // the other forge's success
    play::wait(0.1f);
    EXPECT_FALSE(shown("okBtn"));
    change(gold, [](ROLE_ITEM_INFO& e) { e.starExp = 0; });
    tap("Froge");
    EXPECT_TRUE(says("PROMOTE_NO_5XING"));
    loseSpare({blackIron});
    // The stars are still 0 here, yet the message is about material, so material is checked first.
    tap("Froge");
    EXPECT_TRUE(says("PROMOTE_NO_DUANZAOCAILIAO"));
}

// ---- Refining

TEST_F(EquipGrowth, RefiningFillsOneLevelAtATime) {
    constexpr int water = 730001, oil = 730002;
    const int64_t sword = gain(redSword);
    change(sword, [](ROLE_ITEM_INFO& e) { e.refineExp = 120; });
    loseSpare({oil});
    gain(oil);
    open(sword);
    tapAndWait("miRed");
    // With nothing chosen there is nothing to send.
    EXPECT_FALSE(enabled("miPromote"));
    tap("miClick2");
    tap("miClick2");
    // He has a single oil, so the second tap finds none left.
    EXPECT_TRUE(says("ZHUANBEI_JL_NO_ITEM"));
    for (int i = 0; i < 6; ++i) tap("miClick1");
    EXPECT_EQ(play::shownText("num1") + ' ' + bar(), "11/200 180/300");
    look("WeaponJinglian", 3);
    tap("miPromote");
    EXPECT_TRUE(says("ZHUANGBEI_JINGLIAN_unUPLV"));
    // The level was not filled, but the material is spent all the same: eleven waters and the one
    // oil.
    EXPECT_EQ(std::pair(held(water), held(oil)), std::pair(189, 0));

    tap("miClick3");
    tap("miClick4");
    // The third material alone already fills the level, so the fourth cannot be added: 1 of 40 and
    // 0 of 50.
    EXPECT_EQ(play::shownText("num3") + play::shownText("num4"), "1/400/50");
    tap("miCancel");
    tap("miClick3");
    tap("miPromote");
    // The third material is worth 200: 180 + 200 = 380, of which 300 fill the level and 80 are
    // carried into the next.
    EXPECT_EQ(play::shownText("lblStage") + ' ' + bar(), "2 80/500");
}

TEST_F(EquipGrowth, RefiningEndsAtTheLastLevel) {
    const int64_t sword = guanYus();
    // The sword in Guan Yu's hands is changed itself, so that his power shows the effect. It lacks
    // a single point of level 20.
    change(sword, [](ROLE_ITEM_INFO& e) {
        e.itemId = redSword;
        e.refineExp = refineExpOfLevel(20) - 1;
    });
    open(sword);
    tapAndWait("miRed");
    const int power = player().getFightPoint();
    tap("miClick4");
    tap("miPromote");
    // What the material gives beyond the last level is not kept: the sum stops exactly at its end.
    EXPECT_EQ(piece(sword).info.refineExp, refineExpOfLevel(20));
    EXPECT_EQ(play::shownText("lblStage") + play::shownText("lblAttr"), "20--");
    EXPECT_GT(number("LordValues.HeroAbility"), power);
    tap("miClick1");
    EXPECT_FALSE(enabled("miPromote"));
}

// ---- The soul

TEST_F(EquipGrowth, EachKindOfSoulCountsFromItsFirstOpening) {
    const auto attack = [] { return Hero::GetEquipSoulValueByType(2); };
    const auto armor = [] { return Hero::GetEquipSoulValueByType(1); };
    order("value 0 59");
    mainScene().enterFightHeroInfo(fighter(0), 0);
    mainScene().NCSelectEquip(fighter(0), gain(ironSword));
    play::wait(1);
    EXPECT_FALSE(shown("WeapenSoul"));
    // At level 59 the soul neither shows itself nor adds to the attack.
    EXPECT_EQ(attack(), 0);
    order("value 0 100");

    mainScene().NCSelectEquip(fighter(0), gainGrown(goldSword, 1, 0, 100));
    play::wait(2.6f);
    EXPECT_TRUE(shown("WeaponSoulWords"));
    look("WeapenSoul", 5);
    EXPECT_EQ(play::shownText("WeapenLevel") + ' ' + play::shownText("WeapenNum"), "Level 2 2/4");
    EXPECT_EQ(number("WeapenPropertyCur"), attack());
    EXPECT_EQ(number("WeapenPropertyCur", 2), Hero::GetEquipSoulValueByType(3));
    // Putting on the sword opened one kind of soul. The other adds nothing until its page is
    // looked at, which the next tap does, and then the power grows.
    EXPECT_EQ(armor(), 0);

    const int power = player().getFightPoint();
    tapAndWait("WeaponSBBtn", 2.6f);
    EXPECT_TRUE(play::reads("Turtle's Shell") && shown("WeaponSoulWords"));
    EXPECT_EQ(number("WeapenPropertyCur"), armor());
    EXPECT_GT(player().getFightPoint(), power);
    EXPECT_TRUE(shown("WeaponSJTip") && !shown("WeaponSBTip"));
    tapAndWait("PreviewBtn", 3);
    look("WaponSoulPreview");
    EXPECT_EQ(play::shownText("now_lv", 12), "Level 12");

    const int opened = player().getFightPoint();
    mainScene().dealLoginOut();
    // The player is dropped on this side, so after entering again the opened souls can only come
    // from the server.
    Role::delSelf();
    enter("veteran");
    EXPECT_EQ(player().getFightPoint(), opened);
}

// ---- Making

TEST_F(EquipGrowth, APieceIsMadeOfAScrollStonesAndALesserPiece) {
    constexpr int scroll = 730010;
    loseSpare({scaleSword});
    gainGrown(scaleSword, 3);
    auto& panel = alone<EquipRecycleMakeInfo>();
    panel.setItemId(goldSword);
    look("EquipRecycleMakeInfo");
    EXPECT_FALSE(enabled("makebutton"));
    gain(makingStone, 56);
    tapAndWait("makebutton");
    look("EquipRecycleTip");
    // The second tap takes the choice back, so confirming must ask for a piece.
    choose({1, 1});
    tap("OKButton");
    EXPECT_TRUE(says("EQUIP_SUIT_MAKE_NEED_SELECT_COST_ITEM"));
    choose({1});
    // The lesser sword had grown to level 3, and the silver shown for it must come back with the
    // making.
    const int promised = silver() + number("money");
    auto before = stock();
    tapAndWait("OKButton", 2);
    EXPECT_TRUE(shown("EquipRecycleMakeEffect"));
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{makingStone, -40}, {scaleSword, -1}, {goldSword, 1}, {scroll, -2}}));
    EXPECT_EQ(silver(), promised);
    play::tap(Point{320, 200});
    play::wait(1);
    EXPECT_EQ(number("EquipRecycleMakeInfo.HeroAbility"), 6);

    panel.setItemId(scaleSword);
    // Stock is taken anew, so that the first making is not counted again. This sword needs no
    // lesser piece, and so no question comes between.
    before = stock();
    tapAndWait("makebutton");
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{makingStone, -20}, {scaleSword, 1}, {scroll, -1}}));
}

// ---- A box with a choice

TEST_F(EquipGrowth, ABoxGivesWhatIsTickedSoManyTimes) {
    constexpr int box = 730020, ember = 730006;
    const auto openBox = [] {
        mainScene().enterBagBoxChoose(player().bag.getItemByID(box)->info.uuid, held(box));
        play::wait(0.5f);
    };
    openBox();
    look("ItemChoose");
    tap("cjia1");
    EXPECT_TRUE(says("ITEM_BOXCHOOSE_EMPTY"));
    tap("BtnClick", 1);
    tap("SureClick");
    // One choice is made and one is still missing.
    EXPECT_TRUE(says("ITEM_BOXCHOOSE_NOT_MAX", 1));
    tap("BtnClick", 3);
    tap("BtnClick", 5);    // takes the place of the first
    tap("cjia10");
    // A step of ten stops at five. The two taps on minus then leave three boxes.
    EXPECT_EQ(number("shiyongshuliang"), 5);
    tap("cjian1");
    tap("cjian1");

    // The bag is filled to its 900 places, so the box has to be refused before anything is spent.
    const int64_t last = gain(militiaSword, 900 - player().bag.getAllStackNum());
    tap("SureClick");
    EXPECT_TRUE(play::reads("Your bag is full"));
    loseSpare({piece(last).info.itemId});
    const auto before = stock();
    play::tapTwice("SureClick");
    play::wait(1);
    // Two quick taps open the three boxes once: one gold sword and five embers from each.
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{goldSword, 3}, {ember, 15}, {box, -3}}));
    EXPECT_TRUE(shown("BagGiftOpenInfo") && !shown("ItemChoose"));
    tapAndWait("BagGiftOpenInfo.OK");
    openBox();
    // Opened again, the panel has forgotten both choices and begins at a count of 1.
    EXPECT_EQ(play::shownText("lblNowNum") + play::shownText("shiyongshuliang"), "0/21");
}

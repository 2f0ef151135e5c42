// The smithy: four pieces of equipment become one, and boxes hold divine weapons.
#include "tests/Items/Smithy.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Items/DivineWeapon/boxes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "protocol/shenbing.h"

namespace {

// Ten of shard make one blueSteel, ember pays for boxes, and starIron is what weapons are taken
// apart into.
constexpr int maChao = 25022, greenDragon = 736203, blueSteel = 170002, shard = 736400, starIron = weapons::starIron,
              ember = weapons::ember;

// The tests work through the real layers and compare the stock before and after. Where the exact
// result is left open, they check its class or its count rather than one item.
class TheSmithy : public Smithy {
protected:
    enum Tab { Equipment, Weapons };
    // Activity_SuperMonth_Weapon may come up over the layer and would be in the way of the next
    // tap, so it is closed here.
    static void open(Tab tab, int panel) {
        mainScene().enterEquipRecycle(true, tab, panel);
        play::wait(1);
        if (shown("Activity_SuperMonth_Weapon")) tapAndWait("Activity_SuperMonth_Weapon.closeBtn");
    }
    // An Equip is built from the id alone, so this also works for pieces that he no longer owns.
    static int classOf(int itemId) {
        ROLE_ITEM_INFO thing;
        thing.itemId = itemId;
        return Equip(thing, nullptr).getEquipStrengthId();
    }
    // The class of all that he got or lost since, and how many.
    static std::map<int, int> classesSince(const std::map<int, int>& before) {
        // Items of one class are added up: losing four swords of class 407 gives {407, -4}. Gains
        // and losses within a class would cancel each other.
        std::map<int, int> classes;
        for (const auto& [item, count] : changeSince(before)) classes[classOf(item)] += count;
        return classes;
    }
    static std::set<int> itemsOf(int dropId) {
        std::set<int> items;
        for (const RewardItem& reward : drops(dropId)) items.insert(reward.id);
        return items;
    }
};

}    // namespace

// ---- The furnace

TEST_F(TheSmithy, FourPiecesBecomeOneOfTheNextClass) {
    // PutIN chooses among the equipment he has, so other pieces would make its choice uncertain.
    loseSpare([](int itemId) { return EquipTableData::getById(itemId); });
    constexpr int starExp = 1000;
    const int64_t grown = gainGrown(ironSword, 12, starExp);
    gain(ironSword, 5);
    const std::map<int, int> before = stock();
    // Both refunds are worked out while the piece still exists; the second composition uses it up.
    const int money = silver(), back = int(silverBackFrom(piece(grown)));
    const auto starStones = [] { return player().GetItemCountByItemId(returnedStarStone); };
    const int64_t stones = starStones(), stonesBack = starStonesFor(starExpBackFrom(piece(grown)));
    open(Equipment, 1);
    look("EquipRecycleLayer");
    tapAndWait("AddEquip1");
    look("EquipRecycleSelect");
    const std::vector<std::string> levels = everyText("EquipRecycleItemCCB.lv");
    tapAndWait("iconClick", 0.3f, int(std::ranges::find(levels, "+12") - levels.begin()) + 1);
    tapAndWait("EquipRecycleSelect.OKBtn");
    EXPECT_EQ(play::shownText("lv1"), "+12");
    tapAndWait("Clear");
    EXPECT_TRUE(says("EQUIP_CLEAR_SUCCESS"));

    tapAndWait("PutIN");    // the weakest
    EXPECT_EQ(play::shownText("lv1"), "+1");
    EXPECT_EQ(number("lblCostGold"), 1000);
    tapAndWait("Compose", 2);
    // Which piece of class 410 comes out is left open. Four of the five plain swords are gone, and
    // the grown one is kept.
    EXPECT_EQ(classesSince(before), (std::map<int, int>{{407, -4}, {410, 1}}));
    EXPECT_EQ(money - silver(), 1000);
    EXPECT_TRUE(player().getEquipByUUID(grown));
    tapAndWait("BagGiftOpenInfo.OK");

    // One plain sword and the grown one are left, two short of four. The two gained next make four
    // only together with the grown one, so this time it must be used.
    tapAndWait("PutIN");
    EXPECT_TRUE(says("EQUIP_NO_CAN_COMOUND"));
    gain(ironSword, 2);
    tapAndWait("PutIN");
    tapAndWait("Compose", 2);
    EXPECT_EQ(silver(), money - 2000 + back);    // what its levels had cost
    // Without this, a refund of nothing would pass the next check.
    EXPECT_GT(stonesBack, 0);
    EXPECT_EQ(starStones(), stones + stonesBack);    // and its stars
}

TEST_F(TheSmithy, AsksBeforeItUsesUpWhatHasGrown) {
    loseSpare([](int itemId) { return EquipTableData::getById(itemId) || ShenBingTableData::getById(itemId); });
    // The sword is still at level 1 and has no star experience, yet being promoted must be enough
    // to make it precious, as awakening is for the weapon.
    const int64_t promoted = gainGrown(militiaSword, 1, 0, 310), awakened = gain(blueSteel);
    gain(militiaSword, 3);
    change(awakened, [](ROLE_ITEM_INFO& weapon) { weapon.jueXingLevel = 2; });
    // This holds only while the question is shown and the sword still exists, so nothing was used
    // up before the answer.
    const auto asked = [&] {
        return play::reads("Something precious is among what you have chosen. Use it up all the same?") &&
               player().getEquipByUUID(promoted);
    };
    open(Equipment, 1);
    // With the three others the promoted sword completes the four, so both ways to compose must
    // ask: the batch is declined, the single one agreed to.
    tapAndWait("ComposeAll");
    tapAndWait("add1");
    tapAndWait("ComposeBtn");
    EXPECT_TRUE(asked());
    tapAndWait("CancelButton");
    tapAndWait("EquipRecycleAllCompose.closeBtn");
    tapAndWait("PutIN");
    tapAndWait("Compose");
    EXPECT_TRUE(asked());
    tapAndWait("OKButton", 2);
    EXPECT_FALSE(player().getEquipByUUID(promoted));
    while (shown("BagGiftOpenInfo")) tapAndWait("BagGiftOpenInfo.OK");

    open(Weapons, 1);
    tapAndWait("DecomposeBtn");
    tapAndWait("selectBtn");
    tapAndWait("sellBtn");
    look("EquipRecycleLayer_fastSellTip");
    EXPECT_TRUE(player().getShenBingByUUID(awakened));
}

TEST_F(TheSmithy, AClassOpensAtTheLevelThatItsRowTells) {
    const auto open = [&](int level) {
        set(RV_LEVEL, level);
        mainScene().enterEquipBatchCompound();
        play::wait(1);
        return play::buttons("EquipRecycleAllCompose.list").size();
    };
    // The next level is read from the label. One below it must open nothing more, the level itself
    // must, and the label must then name a later one.
    const size_t before = open(15);
    const int next = number("lblUnlockLv");
    EXPECT_EQ(open(next - 1), before);
    EXPECT_GT(open(next), before);
    EXPECT_GT(number("lblUnlockLv"), next);
}

TEST_F(TheSmithy, ComposesManyAtOnce) {
    loseSpare([](int itemId) { return EquipTableData::getById(itemId); });
    // 11 = 2 * 4 + 3, so the third add1 finds three swords and is refused. The two compositions
    // cost 200 each.
    gain(militiaSword, 11);
    const std::map<int, int> before = stock();
    open(Equipment, 1);
    tapAndWait("ComposeAll");
    look("EquipRecycleAllCompose");
    for (int i = 0; i < 3; ++i) tapAndWait("add1", 0.1f);
    EXPECT_TRUE(says("EQUIP_NO_NUM"));
    EXPECT_EQ(number("EquipRecycleAllComposeCCB.lblNum"), 2);
    EXPECT_EQ(number("lblCost"), 400);
    tapAndWait("ComposeBtn", 2);
    EXPECT_EQ(classesSince(before), (std::map<int, int>{{101, -8}, {203, 2}}));
    tapAndWait("BagGiftOpenInfo.OK");
    EXPECT_EQ(number("lblOwn"), 3);

    set(RV_SILVER, 100);
    // With this sword he has four again, but 200 is more than his 100 of silver. The count goes
    // from -8 to -7 by the gain alone.
    gain(militiaSword);
    tapAndWait("EquipRecycleAllCompose.closeBtn");
    tapAndWait("PutIN");
    tapAndWait("Compose");
    EXPECT_EQ(classesSince(before), (std::map<int, int>{{101, -7}, {203, 2}}));    // he can't pay
}

TEST_F(TheSmithy, ItsSecondTabWaitsForALevelAndADay) {
    const int needed = FunctionInterface::getOpenCampGateByBuildingType(Building::DivineWeapons).level;
    set(RV_LEVEL, needed - 1);
    open(Weapons, 0);
    EXPECT_TRUE(shown("Node_SWLock") && shown("actionNode") && !enabled("Tab_SW"));
    EXPECT_EQ(number("lblOpenLv_sw"), needed);
    look("EquipRecycleLayer");
    set(RV_LEVEL, needed);
    open(Weapons, 0);
    EXPECT_TRUE(!shown("Node_SWLock") && shown("NodeSW"));

    // This is a reference into the shared table, so the change would reach later tests too; it is
    // set to 0 at the end. EXPECT goes on after a failure, so that line is still reached.
    int& days = BuildingOpenTableData::getById(Building::DivineWeapons)->openServerDays;
    days = 5000;
    open(Weapons, 0);
    EXPECT_TRUE(shown("daylock_node") && !shown("lvlock_node") && !enabled("Tab_SW"));
    // The label names the day on which the tab opens, one more than the days in the table.
    EXPECT_EQ(number("lblOpenday_sw"), 5001);
    look("EquipRecycleLayer");
    days = 0;
}

// ---- Boxes of divine weapons

TEST_F(TheSmithy, ShowsAllThatABoxCanHold) {
    // The list shown to the player is a drop of its own. It must match this drop together with the
    // weapons of the heroes, or a box could give what was not shown.
    std::set<int> possible = itemsOf(736091);
    for (const auto& [hero, weapon] : ShenBingUtils::mapHeroShenBing()) possible.insert(weapon);
    EXPECT_EQ(itemsOf(CMakeConfigInt::GetValueToInt("shenbingbox_BoxShowDropId")), possible);
}

TEST_F(TheSmithy, EachTenthBoxHoldsAHerosWeaponAndEachFiftiethTheOneHopedFor) {
    gain(ember, 1000);
    open(Weapons, 0);
    look("EquipRecycleLayer");
    tapAndWait("AddHeroClick");
    look("EquipRecycleLayer_Select");
    const std::vector<std::string> names = everyText("EquipRecycleLayer_SelectCCB.name");
    tapAndWait("miClick", 0.3f, int(std::ranges::find(names, "Guan Yu") - names.begin()) + 1);
    tapAndWait("EquipRecycleLayer_Select.OK");
    EXPECT_EQ(role<RoleHeroEvents>().weaponBoxHero.choice, guanYu);
    // The choice is set directly here, so the broadcast makes the layer look again. 0 is no choice
    // and still has a promise. guanYu comes last because the boxes below need him chosen.
    for (const auto& [hoped, promised] : {std::pair{maChao, false}, {0, true}, {guanYu, true}}) {    // not all have a weapon
        role<RoleHeroEvents>().weaponBoxHero.choice = hoped;
        broadcast(weaponBoxHeroChosen);
        EXPECT_EQ(shown("lblCount"), promised) << hoped;
        EXPECT_NE(shown("nothingToHope"), promised) << hoped;
    }

    // Each round opens ten, first from the layer and then from the result. A bound weapon is due
    // in each ten, greenDragon in the fifth.
    for (int opened = 10; opened <= 50; opened += 10) {
        const std::map<int, int> before = stock();
        tapAndWait(opened == 10 ? "ten" : "TenAgain", 4);
        while (shown("WeaponGet")) tapAndWait("WeaponGet.close_btn", 2);
        look("EquipRecycle_SW10", 4);
        const std::map<int, int> change = changeSince(before);
        EXPECT_EQ(change.at(ember), -100);
        const bool bound = std::ranges::any_of(change, [](const auto& entry) { return weapons::isBound(entry.first); });
        EXPECT_TRUE(bound) << opened;
        if (opened == 50) EXPECT_TRUE(change.contains(greenDragon));
    }
    tapAndWait("EquipRecycle_SW10.OK");
    // After the fiftieth box both counters begin again, at 10 and 50.
    EXPECT_EQ(number("perBetter"), 10);
    EXPECT_EQ(number("lblCount"), 50);
}

TEST_F(TheSmithy, IngotsPayForMissingEmbers) {
    loseSpare({ember});
    // A box costs ten embers. He gets four, so six ingots make up the rest.
    gain(ember, 4);
    const int ingots = player().GetRoleValue(RV_YUANBAO);
    open(Weapons, 0);
    tapAndWait("one");
    EXPECT_FALSE(shown("CommonConsumeTip.Skip")) << "the next box costs more";
    tapAndWait("OkButtonClick", 4);
    EXPECT_EQ(ingots - player().GetRoleValue(RV_YUANBAO), 6);
    EXPECT_EQ(held(ember), 0);
    while (shown("WeaponGet")) tapAndWait("WeaponGet.close_btn", 2);
    look("EquipRecycle_SW1");

    // The sale lowers ten boxes from 100 to 80 but leaves one box at 10. With 30 embers, 80 - 30 =
    // 50 are missing.
    for (const auto& [boxes, embers, sale, costs, missing] :
         {std::tuple{1, 0, true, 10, 10}, {10, 100, false, 100, 0}, {10, 30, true, 80, 50}}) {
        const weaponBox::Price price = weaponBox::priceOf(boxes, embers, sale);
        EXPECT_EQ(std::pair(price.embers, price.ingots), std::pair(costs, missing)) << boxes;
    }
    // He has no embers left, so the next box would cost the same ingots again, and here the
    // question offers Skip.
    openWeaponBoxes(1);
    play::wait(0.5f);
    EXPECT_TRUE(shown("CommonConsumeTip.Skip"));
    tapAndWait("CommonConsumeTip.CancelButton");
}

TEST_F(TheSmithy, AnEventLetsTenBoxesCostEight) {
    constexpr int sale = 736076;
    loseSpare({ember});
    gain(ember, 200);
    open(Weapons, 0);
    order(format("event open %d 1h", sale));
    play::wait(1);
    EXPECT_TRUE(shown("discount_node"));
    EXPECT_EQ(number("tenrmb"), 80);
    look("EquipRecycleLayer");
    tapAndWait("ten", 4);
    while (shown("WeaponGet")) tapAndWait("WeaponGet.close_btn", 2);
    EXPECT_EQ(held(ember), 120);
    EXPECT_EQ(number("EquipRecycle_SW10.lblCost"), 80);
    // The results stay open while the event ends, so their price must follow the event and not the
    // moment they were opened.
    order(format("event close %d", sale));    // while he looks at the prices
    play::wait(1);
    EXPECT_EQ(number("EquipRecycle_SW10.lblCost"), 100);
    tapAndWait("EquipRecycle_SW10.OK");
    EXPECT_FALSE(shown("discount_node"));
    EXPECT_EQ(number("tenrmb"), 100);
}

TEST_F(TheSmithy, ALineCutWhileABoxOpensChargesOnce) {
    loseSpare({ember});
    gain(ember, 100);
    open(Weapons, 0);
    server().cut(1);    // the answer is lost with it
    tap("one");
    play::wait(1);
    // The client has not heard of the cost and still counts 100. After the new login ten embers
    // are gone and one box is counted, so the request took effect once.
    EXPECT_EQ(held(ember), 100);
    enter("veteran");
    EXPECT_EQ(held(ember), 90);
    EXPECT_EQ(role<RoleHeroEvents>().weaponBoxes.opened, 1);
}

TEST_F(TheSmithy, ResultsCanBeLeftWhateverTheyHold) {
    const RewardItem iron{.kind = 5, .id = starIron, .count = 3}, unknown{.kind = 5, .id = 999999, .count = 1};
    mainScene().enterEquipRecycle_SW10({iron, iron, iron});
    play::wait(4);
    // The unknown reward gets no cell of its own, and the cells of the three before must not
    // linger.
    mainScene().enterEquipRecycle_SW10({iron, unknown});
    play::wait(4);
    EXPECT_TRUE(shown("node1") && !shown("node2") && !shown("node3"));
    tapAndWait("EquipRecycle_SW10.OK");
    mainScene().enterEquipRecycle_SW1({unknown});
    play::wait(4);
    EXPECT_FALSE(shown("NodeHero"));
    tapAndWait("comeBack");
    EXPECT_FALSE(shown("EquipRecycle_SW1"));
}

// ---- Their bag

TEST_F(TheSmithy, ShardsBecomeWeaponsAndWeaponsIron) {
    loseSpare([](int itemId) { return ShenBingTableData::getById(itemId) || PieceTableData::getById(itemId); });
    gain(shard, 23);
    const int64_t precious = gain(greenDragon);
    change(precious, [](ROLE_ITEM_INFO& w) {
        w.level = w.starExp = 2;
        w.forgingStar = 1;
    });
    open(Weapons, 1);
    look("EquipRecycleLayer");
    EXPECT_EQ(play::shownText("EquipRecycleSWCCB.num"), "23/10");
    // One press makes as many as it can: 23 shards give two weapons and leave three, too few for
    // the next press.
    tapAndWait("composeBtn", 2);
    EXPECT_EQ(held(blueSteel), 2);
    EXPECT_EQ(held(shard), 3);
    while (shown("BagGiftOpenInfo")) tapAndWait("BagGiftOpenInfo.OK");
    tapAndWait("composeBtn");
    EXPECT_TRUE(says("BAG_PIECE_HECHENG"));

    const int iron = held(starIron);
    tapAndWait("DecomposeBtn");
    look("EquipRecycleLayer_fastSell");
    tapAndWait("selectBtn");    // only the common ones
    // The label tells how much iron is to come. It is read before the sale, which must bring just
    // that.
    const int first = number("EquipRecycleLayer_fastSell.lblNum");
    EXPECT_GT(first, 0);
    tapAndWait("sellBtn", 2);
    EXPECT_EQ(held(starIron) - iron, first);
    EXPECT_TRUE(player().getShenBingByUUID(precious));
    while (shown("BagGiftOpenInfo")) tapAndWait("BagGiftOpenInfo.OK");

    // The list may have closed after the sale, so it is opened only if need be.
    if (!shown("EquipRecycleLayer_fastSell")) tapAndWait("DecomposeBtn");
    tapAndWait("EquipRecycleLayer_fastSell.miClick");
    const int second = number("EquipRecycleLayer_fastSell.lblNum");
    tapAndWait("sellBtn");
    look("EquipRecycleLayer_fastSellTip");    // it has grown: he is asked
    EXPECT_TRUE(shown("EquipRecycleLayer_fastSellTip.item3"));
    EXPECT_TRUE(player().getShenBingByUUID(precious));
    tapAndWait("EquipRecycleLayer_fastSellTip.OK", 2);
    EXPECT_EQ(held(starIron) - iron, first + second);
    EXPECT_FALSE(player().getShenBingByUUID(precious));
    while (shown("BagGiftOpenInfo")) tapAndWait("BagGiftOpenInfo.OK");

    gain(blueSteel, 800);    // more than a request can name
    open(Weapons, 1);
    EXPECT_LT(play::buttons("EquipRecycleLayer_SW.scrollview").size(), 40u);    // only those in view have cells
    tapAndWait("DecomposeBtn");
    EXPECT_LT(play::buttons("EquipRecycleLayer_fastSell.list").size(), 40u);
    tapAndWait("selectBtn");
    tapAndWait("sellBtn", 2);
    // One press sells 700 of the 800 and leaves the rest.
    EXPECT_EQ(held(blueSteel), 100);
}

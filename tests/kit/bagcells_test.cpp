// The rows in which lists show the things of the bag, and the list from which a hero gets his things.
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Items/Gem/ChooseWeaponLayer.h"
#include "Classes/GameMain/kit/Items/BagHero.h"
#include "Classes/GameMain/kit/Items/BagHorse.h"
#include "Classes/GameMain/kit/Items/BagSuperWeapon.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "app/play/Eye.h"
#include "protocol/mount.h"
#include "protocol/pet.h"
#include "protocol/shenbing.h"
#include "protocol/treasure.h"
#include "tests/Owning.h"

namespace {

// Puts single rows of the bag on the screen, or opens the replace list, and checks what they show
// and which request a tap sends. BagCells makes things through own(), hangs one row at a time over
// the scene with put(), and has note() write requests down in place of an answer. ReplaceList
// builds on it and counts the rows of the real list by their buttons. A request is compared as a
// pair of numbers in the order of its fields, so the tests also hold that order.
constexpr int guanYu = 25002, zhangFei = 25003, liaoHua = 25004, dongZhuo = 25020, zhaoYunOfTheDragon = 25021;
constexpr int sword = 10001, helmet = 10002, ruby = 20001, amber = 20011, brownHorse = 30101, seal = 12001, mirror = 12002;
constexpr int purse = 723001, tornSword = 51000, phoenixAsh = 131, forgeStone = 120, rune = 27001, scrollOfTheDragon = 60021;
constexpr int tigerCub = 22001, dragonSpear = 170001;

class BagCells : public Owning {
protected:
    // In the place of the one before, where it can be tapped.
    template<class Cell> Cell* put(Cell* cell) {
        // The row before may already have gone together with its page. The weak pointer is empty
        // then, and there is nothing to remove.
        if (cell_) cell_->removeFromParent();
        cell_ = cell;
        cell->setPosition({46, 820});    // above the roofs
        GameMainScene::scene()->addChild(cell, 9000);
        NodeNameLayer::setMenuChildrenTouchPriority(cell, -700);
        play::wait(0.1f);
        return cell;
    }
    Node* rowOf(int64_t uuid) { return put(thing(uuid)->getCCBLayer()); }
    // Makes a new row each time, and gives it the offer before the hero.
    BagHero* offered(int64_t hero, const HeroOffer& offer) {
        BagHero* cell = put(BagHero::createInstance());
        cell->setOffer(offer);
        cell->setInfo(thing(hero));
        return cell;
    }
    // A hero with a place in the line-up. Heroes made with own() alone have none.
    int64_t fighter(int heroId, int place) {
        return own(heroId, 1, [&](auto& hero) { hero.fightPos = uint8_t(place); });
    }
    // Requests of this kind are written down, and not answered.
    template<class R> void note() {
        // Fits only requests with exactly two fields, as they are taken apart into two names.
        // Nothing is put into the answer, so the game may go on waiting for one.
        server().answer([this](server::Player&, const R& ask, server::Answer&) {
            const auto [first, second] = ask;
            asked.emplace_back(first, second);
        });
    }
    // Names those that are shown, in the order asked for and each with a space after it, which is
    // why the expected texts end in one.
    static std::string visibleOf(std::initializer_list<const char*> members) {
        std::string visible;
        for (const char* member : members)
            if (shown(member)) visible += format("%s ", member);
        return visible;
    }

    using Asked = std::vector<std::pair<int64_t, int64_t>>;
    // Grows through the whole test and is never cleared, so a request sent twice shows as a second
    // pair.
    Asked asked;

private:
    // Weak, because the scene owns the row.
    Weak<Node> cell_;
};

class ReplaceList : public BagCells {
protected:
    // Counts the list's buttons whose names end in these letters. A dot in front, as in ".Equip",
    // keeps out longer names with the same end.
    static int rows(const char* button) {
        play::wait(0.5f);
        return int(std::ranges::count_if(play::buttons("ReplaceItemLayer"),
                                         [&](const Node* n) { return play::nameOf(*n).ends_with(button); }));
    }
};

}    // namespace

TEST_F(BagCells, EachItemMakesItsOwnRow) {
    const std::pair<int, const char*> rows[] = {
        {zhaoYunOfTheDragon, "BagHero"},
        {sword, "BagWeapon"},
        {ruby, "BagStone"},
        {forgeStone, "BagStuff"},
        {purse, "BagGift"},
        {tornSword, "BagPiece"},
        {rune, "BagGift"},
        {scrollOfTheDragon, "BagGift"},
        {seal, "BaoWuBagDetail"},
    };
    for (const auto& [itemId, cell] : rows) {
        Node* row = rowOf(own(itemId));
        EXPECT_STREQ(dynamic_cast<ScreenCore&>(*row).classOfScreen().name, cell);
        EXPECT_EQ(play::misplaced(*row), "") << cell;
    }
    // A mount has no row of its own. rowOf() can't be used here, since put() needs a row to place.
    EXPECT_EQ(thing(own(brownHorse))->getCCBLayer(), nullptr);
}

TEST_F(BagCells, AHeroOffersTheButtonOfHisState) {
    const int64_t hero = own(liaoHua), pet = own(tigerCub);
    int64_t chosen = 0;
    // The callback stands for the list that offers the hero: it gets the uuid of the one chosen.
    BagHero* cell = offered(hero, {.pet = pet, .chosen = {&mainScene(), [&](GameMainScene*, int64_t uuid) { chosen = uuid; }}});
    const auto buttons = [] { return visibleOf({"StongButton", "HeroReplay", "fuling", "another"}); };
    cell->setItemState();
    EXPECT_EQ(buttons(), "StongButton another ");
    cell->setPetState();
    EXPECT_EQ(buttons(), "fuling ");
    note<STRUCT_NCS_ROLE_PET_MODIFY_OWNER>();
    tap("fuling");
    EXPECT_EQ(asked, (Asked{{pet, hero}}));
    // The request above was only written down, so the layer that waits for its answer has to be
    // taken away by hand.
    mainScene().hideWaittingLayer();

    // All three states show the same buttons. The number given decides the words: with 0 he goes
    // to battle, with 7 he replaces someone.
    for (const auto state : {&BagHero::setReplayState, &BagHero::setQingYuanState, &BagHero::setJinweiState}) {
        (cell->*state)(0);
        EXPECT_EQ(buttons(), "HeroReplay another ");
        EXPECT_EQ(play::shownText("shangzhen"), textOf("HERO_GO_TO_BATTLE"));
        (cell->*state)(7);
        EXPECT_EQ(play::shownText("shangzhen"), textOf("HERO_REPLACE"));
    }
    server().setSilent(true);
    tap("HeroReplay");
    EXPECT_EQ(chosen, hero);
}

TEST_F(BagCells, AHeroTellsWhatHeWouldBring) {
    const int64_t first = fighter(guanYu, 1), weak = fighter(liaoHua, 2), brother = own(zhangFei);
    role<RoleHeroes>().newHeroMarks[brother] = true;
    // Gives the number of bonds and the marks as one text, for the same hero under different
    // offers.
    const auto bonds = [&](const HeroOffer& offer) {
        offered(brother, offer);
        return play::shownText("jiBanNum") + ", " + visibleOf({"Tip_New", "HeroStronger"});
    };
    EXPECT_EQ(bonds({.replaced = weak}), textOf("CAN_ACTIVATE_FETTERS", 2) + ", HeroStronger ");    // his own, and Guan Yu's
    EXPECT_EQ(bonds({.mode = 4}), textOf("CAN_ACTIVATE_FETTERS", 1) + ", Tip_New ");                // as an assistant
    // Guan Yu himself would leave, and no bond is left to count, where there were 2 with him
    // staying.
    EXPECT_EQ(bonds({.replaced = first}), textOf("CAN_ACTIVATE_FETTERS", 0) + ", Tip_New ");

    // Another Zhang Fei, who already helps. His bond counts as active and not as possible, and the
    // mark of a helper is the only one, though he is new as well.
    const int64_t assistant = own(zhangFei, 1, [](auto& hero) { hero.relationSlot = 1; });
    role<RoleHeroes>().newHeroMarks[assistant] = true;
    offered(assistant, {});
    EXPECT_EQ(play::shownText("jiBanNum"), textOf("FETTERS_ACTIVATED_NUM", 1));
    EXPECT_EQ(visibleOf({"Tip_New", "HeroStronger", "HeroHelp", "iconGuard", "HeroWork"}), "HeroHelp ");
}

TEST_F(BagCells, ABondNeedsOneOfThoseItNamesAndALevel) {
    constexpr int zhugeLiang = 25009, level = 20;    // "With Zhao Yun", whichever of the two
    const int64_t sage = fighter(zhugeLiang, 1), friendOfHis = own(zhaoYunOfTheDragon);
    // At level 19 the bond isn't offered, at 20 it is: the number goes from 0 to 1.
    for (const int reached : {level - 1, level}) {
        server().happen([&](server::Player& p, server::Answer&) { p.change(sage)->level = uint8_t(reached); });
        play::wait(0.1f);
        offered(friendOfHis, {.mode = 4});
        EXPECT_EQ(play::shownText("jiBanNum"), textOf("CAN_ACTIVATE_FETTERS", int(reached == level)));
    }
}

TEST_F(BagCells, NobodyBringsABondThatStandsAlready) {
    constexpr int zhaoYun = 25001, zhugeLiang = 25009, hisSpear = 170001, level = 10;    // either of them will do
    const int64_t rider = fighter(zhaoYun, 1), spear = own(hisSpear), sage = own(zhugeLiang);
    // First nobody bears the spear, and the sage would bring the bond: 1. Then the rider bears it,
    // the bond stands through the spear, and the sage adds 0.
    for (const int64_t wearer : {int64_t(0), rider}) {
        server().happen([&](server::Player& p, server::Answer&) {
            p.change(rider)->level = level;
            p.change(spear)->ownerUuid = wearer;
        });
        play::wait(0.1f);
        offered(sage, {.mode = 4});
        EXPECT_EQ(play::shownText("jiBanNum"), textOf("CAN_ACTIVATE_FETTERS", int(!wearer)));
    }
}

TEST_F(BagCells, AHeroBreaksThroughFromLevelNinety) {
    rowOf(own(dongZhuo));
    dynamic_cast<BagHero&>(play::find("BagHero")).setItemState();
    // It is the player's level that decides, not the hero's: at 89 he gets only words, at 90 the
    // page opens.
    setValue(RV_LEVEL, 89);
    tap("zsButton");
    EXPECT_TRUE(play::reads(textOf("HERO_BREAKTHROUG_LV_100")));
    setValue(RV_LEVEL, 90);
    tap("zsButton");
    EXPECT_TRUE(cameTo("HeroBreakthroughLayer"));
}

TEST_F(BagCells, JewelsOfEquipmentLeaveNoGaps) {
    auto& equip = dynamic_cast<Equip&>(*thing(own(sword)));
    // The second and fourth places are filled, counted from 0 as 1 and 3. The row must be made
    // after this, as it shows what the sword holds by then.
    equip.jewels[1] = own(ruby), equip.jewels[3] = own(amber);
    auto& cell = dynamic_cast<BagWeapon&>(*put(equip.getCCBLayer()));
    EXPECT_EQ(visibleOf({"Stone1", "Stone2", "Stone3", "Stone4", "Equip", "Price"}), "Stone1 Stone2 ");
    // The jewel of the fourth place has moved up to the second picture.
    EXPECT_EQ(play::picture("Stone2"), ItemTableData::getById(amber)->icon);
    cell.setState(BagWeapon::ToSell);
    tap("SelectBtn");
    EXPECT_TRUE(cell.isSelected());
    EXPECT_EQ(play::shownText("PriceText"), "400");
}

TEST_F(BagCells, StacksOpenComposeAndSell) {
    rowOf(own(purse));
    const int silver = value(RV_SILVER);
    tap("Open");
    // A single purse opens at once.
    EXPECT_EQ(value(RV_SILVER), silver + 5000);
    mainScene().enterMainPage();
    rowOf(own(purse, 3));
    tap("Open");
    EXPECT_TRUE(cameTo("BagUse"));
    // With three of them the tap only asks how many, and none is used up yet.
    EXPECT_EQ(held(purse), 3);
    mainScene().enterMainPage();

    rowOf(own(tornSword, 12));
    EXPECT_EQ(play::shownText("BagPiece.num"), "12/10");
    tap("open");
    // Of the 12 pieces 10 went into one sword, so 2 are left for the tap below.
    EXPECT_EQ(held(sword), 1);
    mainScene().enterMainPage();
    tap("open");    // the row hasn't been drawn anew
    EXPECT_TRUE(play::reads(textOf("COMPOUND_NOT_ENOUGH", 10)));

    rowOf(own(phoenixAsh));
    EXPECT_FALSE(shown("sale"));
    rowOf(own(forgeStone));
    tap("sale");
    EXPECT_TRUE(cameTo("BagSellLayer"));
}

TEST_F(BagCells, ADivineWeaponIsTakenUp) {
    const int64_t hero = fighter(guanYu, 1), other = fighter(zhangFei, 2);
    // Someone else bears the weapon, and the row has to name him.
    const int64_t weapon = own(dragonSpear, 1, [&](auto& spear) { spear.ownerUuid = other, spear.starExp = 3; });
    BagSuperWeapon* cell = put(BagSuperWeapon::createInstance());
    cell->setDataByUUID(hero, weapon);
    EXPECT_EQ(play::shownText("WeaponHero"), "Zhang Fei");
    EXPECT_EQ(play::misplaced(*cell), "");
    note<STRUCT_NCS_ROLE_SHENBING_UP_REQUEST>();
    play::tapTwice("EquipClick");
    // Two quick taps, but one request, with the hero first and the weapon second.
    EXPECT_EQ(asked, (Asked{{hero, weapon}}));
}

TEST_F(BagCells, EquipmentIsListedForJewels) {
    own(sword);
    own(helmet);
    ChooseWeaponLayer* page = put(ChooseWeaponLayer::createInstance());
    page->setPosition({0, 0});
    page->resetData();
    // The helmet stands first, though the sword came into the bag before it.
    EXPECT_EQ(play::shownText("WeaponName", 1) + ", " + play::shownText("WeaponName", 2), "Iron Helmet, Iron Sword");
    EXPECT_FALSE(shown("Equip"));
}

// ---- The replace list

TEST_F(ReplaceList, PagesWhatFitsTheSlot) {
    const int64_t hero = fighter(guanYu, 1), other = fighter(zhangFei, 2);
    own(sword, 1, [&](auto& worn) { worn.ownerUuid = hero; });
    const int64_t others = own(sword, 1, [&](auto& worn) { worn.ownerUuid = other; });
    // Twelve swords in all. His own isn't offered and the helmet belongs to another slot, so 11
    // rows remain: 10 on the first page and 1 on the second.
    own(sword, 10);
    own(helmet);
    mainScene().selectEquip(hero, EquipTableData::getById(sword)->slot);
    EXPECT_EQ(rows(".Equip"), 10);
    EXPECT_EQ(play::misplaced(play::find("ReplaceItemLayer")), "");
    tap("PageDown");
    EXPECT_EQ(play::shownText("ReplaceItemLayer.Page"), "2/2");
    EXPECT_EQ(rows(".Equip"), 1);
    tap("PageUp");
    EXPECT_EQ(play::shownText("WeaponHero"), "Zhang Fei");
    note<STRUCT_NC_ROLE_ITEM_EQUIP>();
    tap("Equip");
    // The first row is the sword that Zhang Fei wears, so things worn by others can be taken from
    // here.
    EXPECT_EQ(asked, (Asked{{hero, others}}));
}

TEST_F(ReplaceList, OffersMountsButNotHisOwn) {
    const int64_t hero = fighter(guanYu, 3), spare = own(brownHorse);
    // This mount stands at the hero's place, 3, and so counts as his own. Only the spare one is
    // left to offer.
    own(brownHorse, 1, [](auto& mount) { mount.fightPos = 3; });
    mainScene().selectEquip(hero, 0);    // the same list comes out of its pop layer
    mainScene().selectHorse(hero);
    EXPECT_EQ(rows(".zbBtn"), 1);
    EXPECT_EQ(play::misplaced(play::find("ReplaceItemLayer")), "");
    note<STRUCT_NCS_ROLE_FLAG_UP_REQUEST>();
    tap("zbBtn");
    // The request names the mount first and then the place, not the hero's uuid.
    EXPECT_EQ(asked, (Asked{{spare, 3}}));
}

TEST_F(ReplaceList, AnEmptyOneLeadsToWhereSuchThingsComeFrom) {
    order("level 50");
    order("won 3 4");
    const int64_t hero = fighter(guanYu, 1);
    // Each kind has its own words for an empty list and its own button, which leads to another
    // page.
    const struct {
        void (*open)(int64_t hero);
        const char *words, *button, *leadsTo;
    } kinds[] = {
        {[](int64_t hero) { mainScene().selectEquip(hero, 3); }, "needEquip", "smithClick", "EquipRecycleLayer"},
        {[](int64_t hero) { mainScene().selectHorse(hero); }, "needMount", "pathClick", "BaoWuMysteryLayer"},
        {[](int64_t hero) { mainScene().selectPet(hero); }, "needPet", "marketClick", "ShopLayer"},
    };
    for (const auto& [open, words, button, leadsTo] : kinds) {
        open(hero);
        play::wait(0.5f);
        EXPECT_TRUE(shown(words));
        EXPECT_EQ(play::misplaced(play::find("ReplaceItemLayer")), "");
        tap(std::string("ReplaceItemLayer.") + button);
        play::wait(1);
        EXPECT_TRUE(shown(leadsTo)) << button;
    }
}

TEST_F(ReplaceList, OffersTreasuresOrTheWayToThem) {
    const int64_t hero = fighter(guanYu, 1);
    own(seal, 1, [&](auto& worn) { worn.ownerUuid = hero; });
    mainScene().selectBaowu(hero);
    play::wait(0.5f);
    // The only treasure is the one he wears, and that isn't offered to him, so the list counts as
    // empty.
    EXPECT_TRUE(shown("needbaowu"));

    const int64_t spare = own(mirror, 1, [](auto& treasure) { treasure.level = 4; });
    mainScene().selectBaowu(hero);
    play::wait(0.5f);
    // The row shows one less than the level that is stored: 4 is shown as 3.
    EXPECT_EQ(play::shownText("LV"), "3");
    EXPECT_EQ(play::misplaced(play::find("ReplaceItemLayer")), "");
    note<STRUCT_NCS_ROLE_TREASURE_UP_REQUEST>();
    tap("genghuanClick");
    EXPECT_EQ(asked, (Asked{{hero, spare}}));
}

TEST_F(ReplaceList, OffersHeirsButNotTheTreasureItself) {
    const int64_t grown = own(seal, 1, [](auto& treasure) { treasure.level = 6; });
    own(mirror);
    mainScene().selectBaowu_zhuanyi(grown);
    // Of the two treasures only the mirror may inherit. The one that gives its level away is left
    // out.
    EXPECT_EQ(rows("xuanzeClick"), 1);
    EXPECT_EQ(play::shownText("BaoWuName"), "Bronze Mirror");
    tap("xuanzeClick");
    EXPECT_TRUE(cameTo("BaoWuLayer"));
    EXPECT_FALSE(shown("ReplaceItemLayer"));
}

TEST_F(ReplaceList, CountsThePagesOfPets) {
    const int64_t hero = fighter(guanYu, 1);
    own(tigerCub, 10);
    own(tigerCub, 1, [&](auto& pet) { pet.ownerUuid = hero; });
    mainScene().selectPet(hero);
    // Ten pets fill one page. The eleventh is his own and isn't counted, or there would be a
    // second page.
    EXPECT_EQ(play::shownText("ReplaceItemLayer.Page"), "1/1");
    own(tigerCub);
    mainScene().selectPet(hero);
    // Now 11 spare ones are there, one more than a page holds.
    EXPECT_EQ(play::shownText("ReplaceItemLayer.Page"), "1/2");
}

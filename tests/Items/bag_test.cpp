// The bag, as a player uses it: tabs and pages, gifts, pieces and sales.
#include "Classes/Core/role/RoleBag.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/MessageId.h"
#include "protocol/gift.h"
#include "server/BareLine.h"
#include "tests/Owning.h"

namespace {

constexpr int liaoHua = 25004, caoXing = 25008, zhangFei = 25003, maSu = 25012, sword = 10001, seal = 12001, mirror = 12002;
constexpr int amethyst = 100, forgeStone = 120, phoenixAsh = 131, sand = 123, scroll = 800, wine = 13, rune = 27001;
constexpr int purse = 723001, recruitBag = 5001, lockedChest = 5002, marshalsChest = 723002, boxOfChoice = 5003;
constexpr int zhangFeiToken = 50030, guanYuToken = 50020, tornSword = 51000, tallyHalf = 51002, cubTrack = 51003;
constexpr int dragonScrap = 723003, dragonScroll = 60021, fadedScroll = 60022, starPearl = 255;
// The values go to selectBag as the number of the tab, so their order must stay that of the tabs.
enum Tab { Heroes, Gear, Items, Treasures, Pieces, Runes };

// Keeps the order of the list, so a comparison of ids also checks how the list is sorted.
std::vector<int> idsOf(const bagLists::Items& items) {
    std::vector<int> ids;
    for (const Item* item : items) ids.push_back(item->info.itemId);
    return ids;
}

// A fixture for the bag's screen. It gives the player things, opens a tab and works on the cells
// as a finger would, then compares the labels, the stock and the role's values. Tests reach a
// thing's dialog most simply by making it the only one of its tab.
class Bag : public Owning {
protected:
    static void open(Tab tab, bool keepPage = false) {
        mainScene().selectBag(tab, keepPage);
        play::wait(1);
    }
    static int cells() { return int(play::buttons("BagItem").size()); }
    // The only thing of its tab.
    int64_t tapAlone(Tab tab, int itemId, int count = 1) {
        // The uuid is returned so that the caller can take the thing away again. A second call on
        // the same tab would otherwise find two cells.
        const int64_t uuid = own(itemId, count);
        open(tab);
        EXPECT_EQ(cells(), 1) << itemId;
        tap("BagCellCCB.Icon");
        play::wait(0.4f);
        return uuid;
    }
    static void closePrompt() {
        // The window needs a moment to come before it can be tapped, and another to go.
        play::wait(1);
        tap("BagGiftOpenInfo.OK");
        play::wait(1);
    }
    // Swords don't stack, so each takes a place. The number is chosen to end at bagLimit + 1, one
    // over the limit.
    void fillBag() { own(sword, bagLimit + 1 - Role::self()->bag.getAllStackNum()); }
};

// The sale of many things at once, which is opened from the tab of heroes. Its total is compared
// as text, just as the player reads it.
class QuickSale : public Bag {
protected:
    static void openSale() {
        open(Heroes);
        tap("sellBtnClick");
        play::wait(0.5f);
    }
    static std::string total() { return play::shownText("lblNum"); }
};

}    // namespace

// ---- Tabs, pages and orders

TEST_F(Bag, PagesAndFollowsWhatComesAndGoes) {
    open(Gear);
    EXPECT_EQ(play::shownText("BagLayer.Page"), "1/1");
    // A page holds 60 cells, so the 61st sword opens a second page with a single cell.
    const int64_t last = own(sword, 61);
    EXPECT_EQ(play::shownText("BagLayer.Page"), "1/2");
    EXPECT_EQ(cells(), 60);
    const stage::Node* firstCell = &play::find("BagCellCCB");
    tap("PageDown");
    EXPECT_EQ(cells(), 1);
    // Turning the page fills the same cell nodes anew and doesn't build others, so the address
    // stays the same.
    EXPECT_EQ(&play::find("BagCellCCB"), firstCell);

    // The second argument decides whether the page is kept. Without it the bag starts at the first
    // page again.
    open(Gear, true);
    EXPECT_EQ(play::shownText("BagLayer.Page"), "2/2");
    open(Gear, false);
    EXPECT_EQ(play::shownText("BagLayer.Page"), "1/2");
    tap("PageDown");
    // This was the only thing on the second page, so the page disappears and the view falls back
    // to the first.
    lose(last);
    EXPECT_EQ(play::shownText("BagLayer.Page"), "1/1");
    EXPECT_EQ(cells(), 60);
}

TEST_F(Bag, KeepsItsFilterOfHeroesWhenSomethingChanges) {
    own(liaoHua, 2);
    own(caoXing);
    open(Heroes);
    // The distance between two neighbouring tabs tells how many share the row.
    const auto step = [] { return play::find("God_node").getPositionX() - play::find("Human_node").getPositionX(); };
    EXPECT_NEAR(step(), 65.7, 0.01);
    EXPECT_FALSE(enabled("TotalBtnClick")) << "all are listed already";
    tap("HumanBtnClick");    // archers
    EXPECT_EQ(cells(), 1);
    own(maSu);
    // The new hero is no archer: the list is drawn again with the filter and doesn't grow.
    EXPECT_EQ(cells(), 1);
    EXPECT_EQ(play::find("tabselect_img").getPositionX(), play::find("Human_node").getPositionX());
    tap("TotalBtnClick");
    // Two of Liao Hua, Cao Xing and Ma Su make four.
    EXPECT_EQ(cells(), 4);

    // With both of these kinds closed their tab is gone, and the others spread out from 65.7 to
    // 92.
    role<RoleHeroes>().isUrLightHeroOpen = role<RoleHeroes>().isUrDarkHeroOpen = false;
    open(Heroes);
    EXPECT_NEAR(step(), 92, 0.01);
    EXPECT_FALSE(shown("type6_node"));
}

TEST_F(Bag, LeadsBackToWhereHeHasLookedAtAHero) {
    // Forty archers make the list long enough to scroll, and Ma Su makes the filtered list shorter
    // than the whole one.
    own(caoXing, 40);
    own(maSu);
    open(Heroes);
    const int all = cells();
    tap("HumanBtnClick");    // archers
    const int archers = cells();
    EXPECT_LT(archers, all);
    const auto place = [] { return dynamic_cast<NewScrollViewV2&>(play::find("BagItem")).getContentOffset().y; };
    dynamic_cast<NewScrollViewV2&>(play::find("BagItem")).scrollContainerToBottom();
    play::wait(0.1f);
    // The place is kept to compare it after the visit to the hero's screen, which has to restore
    // both filter and scroll.
    const float end = place();
    play::tap(*play::buttons("BagItem").back());
    play::wait(1);
    tap("FightHeroUPAll.Close");
    play::wait(1);
    EXPECT_EQ(cells(), archers);
    EXPECT_NEAR(place(), end, 1);
    open(Heroes);
    EXPECT_EQ(cells(), all) << "opened anew it lists all";
}

TEST_F(Bag, LeadsBackToItsPiecesFromWhereOneIsFound) {
    constexpr int soldInTheMarket = 50180;
    setValue(RV_LEVEL, 100);
    tapAlone(Pieces, soldInTheMarket);
    tap("qianwangBtn");
    play::wait(1);
    tap("ShopLayer.closeBtn");
    play::wait(1);
    // Closing the shop leads back to the panel of the piece, and not merely to the bag.
    EXPECT_TRUE(shown("NodeComposeBtn"));
}

TEST_F(Bag, MarksWhatWaits) {
    open(Heroes);
    // None of these is worth a mark: buns aren't announced, the chest has no key, and 29 tokens
    // are one short of 30.
    own(bun.itemId, 3);
    own(lockedChest);
    own(zhangFeiToken, 29);
    for (const char* dot : {"TipItemItem", "TipPieceItem", "IMGBag_Bubble", "TipRuneItem"}) EXPECT_FALSE(shown(dot)) << dot;
    own(purse);
    own(zhangFeiToken);
    role<RoleEquipment>().runeButtonDot = true;
    tap("BagRuneBtn");
    for (const char* dot : {"TipItemItem", "TipPieceItem", "IMGBag_Bubble", "TipRuneItem"}) EXPECT_TRUE(shown(dot)) << dot;
    tap("BagPieceBtn");
    // The mark of the runes goes once he has been on their tab and left it.
    EXPECT_FALSE(shown("TipRuneItem"));
    EXPECT_TRUE(shown("Mark_canCompose"));
}

TEST_F(Bag, ListsStandInTheirOrders) {
    for (const int id : {forgeStone, scroll, phoenixAsh, sand, amethyst, purse}) own(id);
    // The scroll isn't among the stuff, while the purse is in this list and in that of the gifts,
    // too.
    EXPECT_EQ(idsOf(bagLists::getStuff()), (std::vector{phoenixAsh, sand, amethyst, forgeStone, purse}));
    EXPECT_EQ(idsOf(bagLists::getGift()), std::vector{purse});

    // Complete ones by type; then the higher quality, the nearer to complete, the higher id.
    constexpr int xuChuToken = 50250, hanDangToken = 50290, xunYuToken = 50330;
    own(tallyHalf, 10);
    own(tornSword, 10);
    own(zhangFeiToken, 30);
    own(dragonScrap, 49);
    own(xuChuToken, 15);
    own(hanDangToken, 9);
    own(xunYuToken, 9);
    own(guanYuToken, 1);
    // The first three are complete. Of the rest, Guan Yu's single token leads by quality. 50330
    // and 50290 both stand at nine, so the higher id goes first, and the scraps come last despite
    // being 49.
    EXPECT_EQ(idsOf(bagLists::getBagPiece()),
              (std::vector{zhangFeiToken, tornSword, tallyHalf, guanYuToken, xuChuToken, xunYuToken, hanDangToken, dragonScrap}));
    constexpr int archer = 0;
    EXPECT_EQ(idsOf(bagLists::getPieceByType(7, false, archer)), std::vector{hanDangToken});

    const int64_t hero = own(liaoHua), plain = own(seal), grown = own(seal, 1, [](auto& t) { t.level = 9; });
    const int64_t worn = own(seal, 1, [&](auto& t) { t.ownerUuid = hero; });
    // What is worn leads, then the grown one, then the plain one, though they were gained in
    // another order.
    EXPECT_EQ(bagLists::getBaowu(bagLists::anyKind), (bagLists::Items{thing(worn), thing(grown), thing(plain)}));

    constexpr int brownHorse = 30101, olderBrownHorse = 30103;
    const int64_t young = own(brownHorse), old = own(olderBrownHorse);
    const int64_t ridden = own(brownHorse, 1, [](auto& mount) { mount.fightPos = 1; });
    // The ridden mount leads although its id is the lower one, and among the others the higher id
    // goes first.
    EXPECT_EQ(bagLists::getHorse(), (bagLists::Items{thing(ridden), thing(old), thing(young)}));
}

TEST_F(Bag, EachKindLeadsToItsScreen) {
    const struct {
        Tab tab;
        int itemId, count;
        const char* screen;
    } ways[] = {
        {Heroes, liaoHua, 1, "FightHeroUPAll"},
        {Gear, sword, 1, "WeaponInfoLayer"},
        {Items, forgeStone, 1, "BagSellLayer"},
        {Items, phoenixAsh, 1, "PayTributeLayer_details"},
        {Items, purse, 1, "BagUse"},
        {Items, wine, 1, "HeroQuickLvLayer"},
        {Treasures, mirror, 1, "BaoWuInfo"},
        {Pieces, tornSword, 9, "PayTributeLayer_details"},
        {Pieces, tornSword, 10, "Node_Piece"},
        {Pieces, dragonScrap, 1, "Node_HeroQZ2"},
        {Runes, rune, 1, "Node_Piece"},
        {Items, dragonScroll, 1, "Node_HeroQZ1"},
        {Items, fadedScroll, 1, "BagStuffInfo"},
    };
    for (const auto& way : ways) {
        // The count matters for pieces: nine of the torn sword show where to find more, and ten
        // open the panel that composes them.
        const int64_t uuid = tapAlone(way.tab, way.itemId, way.count);
        EXPECT_TRUE(cameTo(way.screen)) << way.itemId;
        // Back to the city and without the thing, or the next round would find this one's screen
        // and cell.
        mainScene().enterMainPage();
        lose(uuid);
    }
}

TEST_F(Bag, ItsDialogsGiveItBackWhenTheyClose) {
    own(mirror);
    const std::tuple<Tab, int, const char*> dialogs[] = {{Items, forgeStone, "BagSellLayer.CloseClick"},
                                                         {Pieces, tornSword, "BagItemOtherInfo.closeBtn"}};
    for (const auto& [tab, itemId, close] : dialogs) {
        tapAlone(tab, itemId, 10);
        tap(close);
        play::wait(0.5f);
        // The tap on another tab and on its cell works only if the closed dialog has left the bag
        // able to take touches.
        tap("BagBaoBtn");
        tap("BagCellCCB.Icon");
        play::wait(0.5f);
        EXPECT_TRUE(shown("beobaonode")) << close;
    }
}

TEST_F(Bag, AScrollUnlocksTheFormOfAHeroWhomHeHas) {
    constexpr int zhaoYun = 25001, ofTheDragon = 25021;
    tapAlone(Items, dragonScroll);
    tap("UseBtnClick");
    EXPECT_TRUE(says("QIANZHI_NOT_HAVE_HERO"));
    // A refused scroll isn't used up, so the same one can serve once he has the hero.
    EXPECT_EQ(held(dragonScroll), 1);
    const int64_t hero = own(zhaoYun);
    tap("BagCellCCB.Icon");
    play::wait(0.4f);
    tap("UseBtnClick");
    EXPECT_EQ(held(dragonScroll), 0);
    // The scroll is gone and its form is now among those that the hero owns.
    EXPECT_TRUE(std::ranges::count(thing(hero)->info.qianZhi.ids, ofTheDragon));
}

// ---- Gifts

TEST_F(Bag, OpensUpToThirtyGiftsAtOnce) {
    const int silver = value(RV_SILVER);
    tapAlone(Items, purse, 45);
    // Four times ten would be 41 with the one that it starts from. The count stops at 30, although
    // 45 are there.
    for (int i = 0; i < 4; ++i) tap("tenMore");
    EXPECT_EQ(play::shownText("shiyongshuliang"), "30");
    EXPECT_TRUE(play::reads(textOf("MAX_OPEN_GIFT", 30)));
    // Here the node called "esc" is the one that opens the gifts. The second of two quick taps
    // mustn't open the 15 that are left.
    play::tapTwice("esc");
    EXPECT_EQ(held(purse), 15);
    EXPECT_EQ(value(RV_SILVER), silver + 30 * 5000);
}

TEST_F(Bag, OpensNoMoreChestsThanThereAreKeys) {
    own(lockedChest, 20);
    own(amethyst, 4);
    mainScene().enterBagUse(Role::self()->bag.getItemByID(lockedChest)->info.uuid);
    play::wait(0.5f);
    // Ten more are asked for, but each chest takes an amethyst, so the count stops at four.
    tap("tenMore");
    EXPECT_TRUE(enabled("BagUse.oneFewer"));
    EXPECT_FALSE(enabled("BagUse.oneMore"));
    tap("esc");
    play::wait(1);
    // 20 - 4 = 16 chests remain, and the four keys are used up.
    EXPECT_EQ(held(lockedChest), 16);
    EXPECT_EQ(held(amethyst), 0);
    EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.name", 2), "Star Pearl I");
    EXPECT_EQ(play::shownText("BagGiftOpenInfoCCB.num", 2), std::to_string(held(starPearl)));
}

TEST_F(Bag, SaysWhyAGiftStaysShut) {
    // Tries one gift, expects the reason and no dialog, and takes the gift away again. The long
    // wait lets the message go, so that the next reason isn't mistaken for this one.
    const auto refused = [this](int itemId, const std::string& why) {
        const int64_t uuid = tapAlone(Items, itemId);
        EXPECT_TRUE(play::reads(why)) << why;
        EXPECT_FALSE(shown("BagUse")) << why;
        lose(uuid);
        play::wait(3);
    };
    refused(marshalsChest, textOf("MASTER_NEED_LEVEL", 110));
    refused(lockedChest, textOf("GIFT_BAG_OPEN_NEED_ITEM", "Amethyst"));
    // A bun gives 30, and 970 + 30 = 1000 is already refused.
    setValue(RV_STAMINA, 970), setValue(RV_ENDURANCE, 391);
    refused(bun.itemId, textOf("YI_DA_TI_LI_SHANG_XIAN"));
    refused(chickenLeg.itemId, textOf("YI_DA_NAI_LI_SHANG_XIAN"));
    role<RoleBag>() = {.bunsToday = 30, .legsToday = 36};
    // The stamina is still too high at this point, so the daily limit is the one that is looked at
    // first.
    refused(bun.itemId, textOf("BAOZI_LIMIT", 30));
    refused(chickenLeg.itemId, textOf("JITUI_LIMIT", 36));
    // A full bag stops only gifts that put something into it.
    fillBag();
    refused(recruitBag, textOf("BAG_NEAR_FULL"));
    tapAlone(Items, purse);    // silver needs no room
    EXPECT_TRUE(shown("BagUse"));
}

TEST_F(Bag, BunsAreCountedUntilMidnight) {
    // The dialog starts from one, so two tens and seven ones eat 28 buns.
    const auto eat = [](int tens, int ones) {
        open(Items);
        tap("BagCellCCB.Icon");
        play::wait(0.5f);
        while (tens--) tap("tenMore");
        while (ones--) tap("oneMore");
        tap("esc");
        play::wait(0.5f);
    };
    own(bun.itemId, 40);
    setValue(RV_STAMINA, 100);
    eat(2, 7);
    // 28 buns of 30 each raise 100 to 940.
    EXPECT_EQ(value(RV_STAMINA), 940);
    // This asks for three, and 28 + 3 = 31 is over the day's thirty.
    eat(0, 2);
    EXPECT_TRUE(play::reads(textOf("BAOZI_LIMIT", 30)));
    // Two would fit the day, but 940 + 60 = 1000 is too much stamina. Neither attempt eats a bun,
    // so 40 - 28 = 12 stay.
    eat(0, 1);
    EXPECT_TRUE(play::reads(textOf("YI_DA_TI_LI_SHANG_XIAN")));
    EXPECT_EQ(held(bun.itemId), 12);
    order("skip 1d");
    EXPECT_EQ(role<RoleBag>().bunsToday, 0);
}

TEST_F(Bag, ABoxOfChoiceLeadsToItsChooser) {
    tapAlone(Items, boxOfChoice, 2);
    // There's no count to set, as one box is opened at a time through its chooser.
    EXPECT_FALSE(shown("addBtnNode"));
    tap("esc");
    EXPECT_TRUE(cameTo("ItemChoose"));
    // Coming to the chooser costs nothing yet.
    EXPECT_EQ(held(boxOfChoice), 2);
}

// ---- Pieces

TEST_F(Bag, PiecesBecomeAHeroAnItemOrAPet) {
    tapAlone(Pieces, zhangFeiToken, 31);
    tap("okOneBtn");
    EXPECT_TRUE(cameTo("BagGiftOpenInfo"));
    // Thirty of the 31 tokens become the hero.
    EXPECT_EQ(held(zhangFeiToken), 1);
    const int64_t hero = Role::self()->bag.getItemByID(zhangFei)->info.uuid;
    EXPECT_TRUE(Role::self()->isCommMarkNewTip(hero));

    // Other screens ask, too, while the bag is hidden.
    const auto compose = [this](int piece) {
        // The main page hides the bag, and the request is then sent as another screen would send
        // it.
        mainScene().enterMainPage();
        mainScene().request(STRUCT_NC_ROLE_PIECE_COMPOUND{own(piece, 10)});
        play::wait(0.5f);
    };
    compose(tornSword);
    EXPECT_TRUE(play::reads("Iron Sword"));
    // An item is told of by a passing text alone, and a pet, below, isn't told of in that way at
    // all.
    EXPECT_FALSE(shown("BagGiftOpenInfo"));
    compose(cubTrack);
    EXPECT_EQ(held(22001), 1);
    EXPECT_FALSE(play::reads("Tiger Cub"));
}

TEST_F(Bag, AFullOneComposesNothingAndSaysSo) {
    own(zhangFeiToken, 30);
    fillBag();
    open(Pieces);
    tap("composeBtnClick");
    EXPECT_TRUE(says("BAG_NEAR_FULL"));
    // The first message must be gone, or the second check would pass on what is left of it.
    play::wait(3);
    tap("BagCellCCB.Icon");
    play::wait(0.4f);
    tap("okOneBtn");
    EXPECT_TRUE(says("BAG_NEAR_FULL"));
    // Neither the button for all nor that for one has taken any tokens.
    EXPECT_EQ(held(zhangFeiToken), 30);
}

TEST_F(Bag, OffersNoSaleOfWhatHasNoPrice) {
    constexpr int weaponShard = 736400;
    mainScene().enterItemInfoNewPop(thing(own(weaponShard, 50)), 0);
    play::wait(0.5f);
    EXPECT_FALSE(enabled("sellPiece"));
    EXPECT_TRUE(enabled("okOneBtn"));
}

TEST_F(Bag, ComposesAllAtOnce) {
    open(Pieces);
    own(guanYuToken, 49);
    tap("composeBtnClick");
    // 49 tokens aren't enough for this hero, so there's nothing to compose and the bag says so.
    EXPECT_TRUE(play::reads(textOf("BAG_PIECE_HECHENG")));
    own(zhangFeiToken, 64);
    own(tornSword, 10);
    play::tapTwice("composeBtnClick");
    // 64 tokens make two heroes of 30 and leave four, ten pieces make one sword, and the 49 stay
    // as they were.
    EXPECT_EQ((std::vector{held(zhangFei), held(sword), held(zhangFeiToken), held(guanYuToken)}), (std::vector{2, 1, 4, 49}));
    closePrompt();
    EXPECT_FALSE(shown("RecruitSetPainting"));
}

// ---- Sales

TEST_F(Bag, SellsPartOfAStackOnce) {
    const int silver = value(RV_SILVER);
    tapAlone(Items, forgeStone, 5);
    tap("addBuyNumTen");
    // Ten more are cut to the five that he has: 5 * 50 = 250.
    EXPECT_EQ(play::shownText("Price"), "250");
    // Ten fewer stop at one, and one more makes two, hence 100.
    tap("decBuyNumTen");
    tap("addBuyNumOne");
    EXPECT_EQ(play::shownText("Price"), "100");
    // Only the first of two quick taps may sell, so three stones are left and 100 is paid once.
    play::tapTwice("QueDing");
    EXPECT_EQ(held(forgeStone), 3);
    EXPECT_EQ(value(RV_SILVER), silver + 100);
}

TEST_F(Bag, APieceIsPaidInTheCoinThatItsDialogShows) {
    const int silver = value(RV_SILVER);
    tapAlone(Pieces, tornSword, 10);
    tap("saleBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("IMG_QZ"));
    tap("QueDing");
    EXPECT_EQ(value(RV_QIANZHI_COINS), 10);
    // Pieces are paid in their own coin, so the silver has to stay as it was.
    EXPECT_EQ(value(RV_SILVER), silver);
}

TEST_F(Bag, AFailedSaleSaysSo) {
    // The dialog is opened first and the stone taken away afterwards, so the sale that follows
    // asks for something he no longer has.
    lose(tapAlone(Items, forgeStone));
    tap("QueDing");
    EXPECT_TRUE(play::reads(textOf("EQUIP_LVUP_GOLD_UNKNOWN")));
    EXPECT_FALSE(cameTo("BagSellLayer"));
}

TEST_F(QuickSale, PaysTheTotalThatItShows) {
    own(dragonScrap, 30);
    own(liaoHua, 2);
    own(zhangFei);
    // This one carries two heroes that were fed to him, which counts in his price.
    own(caoXing, 1, [](auto& hero) { hero.fedHeroes = {{zhangFei, 2}}; });
    own(maSu, 1, [](auto& hero) { hero.fightPos = 1; });
    own(maSu, 1, [](auto& hero) { hero.relationSlot = 1; });
    openSale();
    tap("sellBtn");
    EXPECT_TRUE(play::reads(textOf("BAG_JIYI_SELL")));
    tap("selectBtn");
    // Two of Liao Hua bring 20, and Cao Xing with the two he was fed the other 110. Zhang Fei
    // isn't chosen, nor are the two of Ma Su, who are in the line-up and in a relation.
    EXPECT_EQ(total(), "130");
    tap("selectBtn");
    // A second press finds no more heroes that it may choose by itself.
    EXPECT_TRUE(play::reads(textOf("NO_SSR_HERO")));

    for (int i = 0; i < 5; ++i) tap("itemBtn");    // the fifth of a run adds six
    tap("deleteBtn");
    // Four single taps and a fifth worth six make ten scraps, and one is put back. Nine at 20 add
    // 180 to the 130.
    EXPECT_EQ(total(), "310");
    play::tapTwice("sellBtn");
    EXPECT_EQ(value(RV_QIANZHI_COINS), 310);
    // 30 - 9 = 21 scraps are left, and the heroes that weren't chosen are still there.
    EXPECT_EQ((std::vector{held(dragonScrap), held(liaoHua), held(zhangFei), held(maSu)}), (std::vector{21, 0, 1, 2}));
    EXPECT_EQ(total(), "0");
}

TEST_F(QuickSale, WarnsOfAGrownHeroAndGivesWhatItSaid) {
    own(liaoHua, 1, [](auto& hero) { hero.level = 20, hero.exp = 5000; });
    openSale();
    tap("itemBtn");
    tap("sellBtn");
    play::wait(0.5f);
    // The tap has only opened the warning. Nothing is sold before its OK.
    EXPECT_EQ(held(liaoHua), 1);
    const std::string name = play::shownText("BagLayer_fastSellTip.name"), count = play::shownText("BagLayer_fastSellTip.num");
    tap("BagLayer_fastSellTip.OK");
    play::wait(0.5f);
    EXPECT_FALSE(shown("BagLayer_fastSellTip"));
    const auto& left = Role::self()->bag.giftBags;
    // The next line takes the first bag without asking, so the test has to stop here if there is
    // none.
    ASSERT_FALSE(left.empty());
    EXPECT_EQ(left.begin()->second->itemRow->name, name);
    // The label may have something before the number, so only its end is compared.
    EXPECT_TRUE(count.ends_with(std::to_string(left.begin()->second->info.count))) << count;
    EXPECT_EQ(held(liaoHua), 0);
}

TEST_F(QuickSale, WarnsOfPaidFormsAndInfusions) {
    constexpr int luMeng = 25041, captain = 25042;
    // The first of them has a second form without infusions, the second only his own form but
    // infused once. Either is enough for the warning.
    for (const HeroQianZhiBlob& grown : {HeroQianZhiBlob{{luMeng, captain}, {0, 0}}, HeroQianZhiBlob{{luMeng}, {1}}}) {
        const int64_t hero = own(luMeng, 1, [&](auto& info) { info.qianZhi = grown; });
        openSale();
        tap("itemBtn");
        tap("sellBtn");
        play::wait(0.5f);
        EXPECT_TRUE(shown("BagLayer_fastSellTip"));
        EXPECT_EQ(held(luMeng), 1);
        tap("BagLayer_fastSellTip.OK");
        play::wait(0.5f);
        EXPECT_FALSE(thing(hero));
        // The window of what was given back must be gone before the next round opens the sale.
        closePrompt();
    }
}

TEST_F(QuickSale, ChoosesAtMostTwoHundred) {
    own(liaoHua, 201);
    openSale();
    // Of the 201 heroes only those near the visible part get nodes, so the list stays short
    // however many there are.
    EXPECT_LT(play::buttons("BagLayer_fastSell.list").size(), 40u);
    tap("selectBtn");
    // 200 at 10 each: the 201st is left out and the limit is named.
    EXPECT_EQ(total(), "2000");
    EXPECT_TRUE(play::reads(textOf("SELECT_COUNT_MAX")));
}

// ---- A game that asks for what it shouldn't

TEST_F(Bag, TheServerRefusesWhatIsInUseOrLocked) {
    // This line sends messages without the game's screens, so what they would hide or disable can
    // be asked for, and only the server's own rules answer.
    server::BareLine& line = server().bareLine("rogue");
    const auto gets = [&](
                          int itemId, int count, const std::function<void(ROLE_ITEM_INFO&)>& change = [](auto&) {}) {
        int64_t uuid = 0;
        line.happen([&](server::Player& p, server::Answer&) {
            ROLE_ITEM_INFO like = server::newItem(itemId);
            // The change is made to the pattern before the items are added, so all of them are in
            // use or worn from the start.
            change(like);
            uuid = server::addItems(p, like, count).back();
        });
        return uuid;
    };
    const int64_t spare = gets(liaoHua, 1), fighter = gets(liaoHua, 1, [](auto& hero) { hero.fightPos = 1; });
    const int64_t assistant = gets(liaoHua, 1, [](auto& hero) { hero.relationSlot = 2; });
    const int64_t worn = gets(sword, 1, [&](auto& equip) { equip.ownerUuid = fighter; }), stones = gets(forgeStone, 3);
    const auto sells = [&](const std::vector<ItemData>& all) {
        return line.ask<STRUCT_NS_ROLE_ITEM_SELL_RESULT>(STRUCT_NCS_ROLE_ITEM_SELL_QUICK{all}).success;
    };
    // A good entry stands before each bad one, so a sale that went through in part would be
    // noticed. Among the bad ones are more stones than the three, a negative count, the same hero
    // twice and an unknown uuid.
    for (const ItemData& bad : {ItemData{fighter, 1}, {assistant, 1}, {worn, 1}, {stones, 4}, {stones, -1}, {spare, 1}, {-5, 0}})
        EXPECT_FALSE(sells({{spare, 1}, bad})) << bad.uuid << " x" << bad.count;
    // The hero can still be sold, so none of the refused lists has taken him.
    EXPECT_TRUE(sells({{spare, 1}}));

    const auto opens = [&](int itemId, int count) {
        // Forty are there in each case, so a refusal never comes from having too few.
        const STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY ask{gets(itemId, 40), count};
        return !line.ask<STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE>(ask).rewards.empty();
    };
    for (const auto& [gift, count] : {std::pair{purse, 31}, {purse, -1}, {lockedChest, 1}, {marshalsChest, 1}, {bun.itemId, 30}})
        EXPECT_FALSE(opens(gift, count)) << gift;
    // Thirty is the largest number allowed at once, and the same purse was refused at 31.
    EXPECT_TRUE(opens(purse, 30));
}

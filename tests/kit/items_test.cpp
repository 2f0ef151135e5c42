// What tells about items and heroes, and the exchange pop-up.
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/ItemInfo.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/ascension.h"
#include "protocol/gift.h"
#include "protocol/limitedevents.h"
#include "protocol/shenbing.h"
#include "protocol/tournament.h"
#include "server/goods.h"
#include "tests/Game.h"
#include "tests/kit/OwnRows.h"

namespace {

// Opens the pop-ups about items, heroes, weapons and exchanges and compares what they show, and
// what they send, with what the player owns. give puts goods into the bag by way of the server, so
// it has to come before the pop-up that counts them. For the exchanges, note adds each request to
// the string asked, which then proves kind, number and order of all that was sent.
constexpr int bun = 98, arenaCoin = 96, heroPiece = 50010, zhaoYun = 25001;

class ItemPopUps : public Game {
protected:
    // The change travels from the server to the client, and the wait gives it time to arrive.
    // Without it a lookup in the bag right afterwards could find nothing.
    void give(int itemId, int count) {
        ROLE_ITEM_INFO item;
        item.itemId = itemId;
        item.count = count;
        server().happen([&](server::Player& p, server::Answer&) { p.add(item); });
        play::wait(0.1f);
    }
    static void settle() { play::wait(0.4f); }
};

class ExchangePopUp : public ItemPopUps {
protected:
    // The id and the count of the next such request; the answer ends the wait.
    template<class R> void note(const char* name) {
        // Each handler appends to the same string, so requests of several types stay in the order
        // in which they came. The name is kept as a bare pointer and read later; pass a literal.
        // The binding below needs a request with exactly two fields, id and count.
        server().answer([this, name](server::Player&, const R& ask, server::Answer& a) {
            const auto [id, count] = ask;
            asked += format("%s %d x%d;", name, id, count);
            a.empty();
        });
    }
    static std::string chosen() { return play::shownText("buyNum") + " for " + play::shownText("Price"); }
    // One bun for 50 arena coins, under the id 7 that the expected requests name. Level and limit
    // keep their defaults, so a test sets them only when it is about them.
    static ExchangeTableData entry() {
        ExchangeTableData row;
        row.id = 7;
        row.shop = 1;
        row.itemId = bun;
        row.count = 1;
        row.costItemId = arenaCoin;
        row.price = 50;
        return row;
    }
    std::string asked;
};

}    // namespace

TEST_F(ItemPopUps, AnyRewardInAListExplainsItself) {
    std::vector<RewardItem> rewards(4, {.kind = DropKind::Item, .id = heroPiece, .count = 2});
    rewards.push_back({.kind = DropKind::Silver, .count = 500});
    mainScene().enterShowByRwardItems(rewards, 1);
    settle();
    EXPECT_TRUE(shown("Title2") && !shown("Title1"));
    // Places count from 1. The fifth cell has the same x as the first, which means that it begins
    // the second row.
    EXPECT_EQ(play::find("CommCell_item", 5).getPositionX(), play::find("CommCell_item", 1).getPositionX());
    tap("iconInfoClick", 5);
    settle();
    EXPECT_EQ(play::shownText("ItemName"), "Silver");
    EXPECT_FALSE(shown("Node_heroPiece"));
    tap("Node_query.OKClick");
    settle();
    // The first reward is a piece of a hero, unlike the silver before it, so its info has the
    // button that leads on to details; following it closes the info.
    tap("iconInfoClick", 1);
    settle();
    tap("detailBtn");
    settle();
    EXPECT_FALSE(shown("BagItemInfo"));
}

TEST_F(ItemPopUps, OverABattleAPieceLeadsNowhere) {
    // Over a scene other than the main page the same piece is shown without the node that would
    // lead away from there.
    showItemInfoOver(*GameMainScene::scene(), heroPiece, 5);
    EXPECT_EQ(play::shownText("ItemName"), "Token of Zhao Yun x5");
    EXPECT_FALSE(shown("Node_heroPiece"));
    tap("Node_query.OKClick");
    EXPECT_FALSE(shown("BagItemInfo"));
    EXPECT_TRUE(shown("GameMainLayer"));
}

TEST_F(ItemPopUps, AnOfferingListsItsRewardsWithoutCounts) {
    OwnRows<GongPinTableData> offerings;
    // Six rewards with a broken count of 2.5: the sixth must still show its name, and no cell may
    // show a number.
    offerings.add(1).rewards.assign(6, {5, bun, 2.5f});
    mainScene().enterCommRewardLayer(1);
    settle();
    EXPECT_EQ(play::shownText("CommCell_item.name", 6), "Steamed Bun");
    EXPECT_FALSE(shown("CommCell_item.num"));
}

TEST_F(ItemPopUps, ACellCallsItsHandlerInThePlaceOfTheInfo) {
    auto* cell = CommItemCCB::createInstance();
    cell->setPosition(270, 500);
    mainScene().addChild(cell, 200);
    std::vector<int> told;
    // The handler gets the item's id after setData and the rolled value, 3, after
    // setLuckyRollData. The third tap follows a setData with its default arguments and must lead
    // to neither a call nor the info.
    cell->clickHandler = {cell, [&](CommItemCCB*, MenuItem*, int value) { told.push_back(value); }};
    cell->setData(bun, 0, false, true);
    tap("BtnItem");
    cell->setLuckyRollData(3);
    tap("BtnItem");
    cell->setData(bun, 0);
    cell->setIsTouch(true);
    tap("BtnItem");
    EXPECT_EQ(told, (std::vector{bun, 3}));
    EXPECT_FALSE(shown("BagItemInfo"));
}

TEST_F(ItemPopUps, ASingleRewardFliesOnce) {
    mainScene().enterRewardItemInfo(bun, 3, true);
    settle();
    play::tap(Point{320, 100});
    // Looked up before the first tap, since the second one may come when the button is already
    // leaving. Two quick taps must send one picture, not two.
    const Point ok = play::find("OK").convertToWorldSpaceAR({});
    stage::touches().tap(0, ok);
    stage::touches().tap(0, ok);
    EXPECT_EQ(mainScene().checkAnimationLayer()->getChildrenCount(), 1);
    settle();
    EXPECT_FALSE(shown("RewardItemInfo"));
}

TEST_F(ItemPopUps, PiecesAreComposedOnlyWhenThereAreEnough) {
    int64_t composed = 0;
    server().answer([&](server::Player&, const STRUCT_NC_ROLE_PIECE_COMPOUND& ask, server::Answer&) { composed = ask.itemUuid; });
    give(50250, 29);
    // Searches anew on each call, so it gives the piece that is in the bag now. It dereferences
    // the result unchecked and therefore needs the give above.
    const auto piece = [] {
        const auto& all = Role::self()->getAllItemPieces();
        return std::ranges::find_if(all, [](const auto& p) { return p.second->info.itemId == 50250; })->second;
    };
    mainScene().enterItemInfoNewPop(piece(), 0);
    settle();
    EXPECT_EQ(play::shownText("itemNum"), "29/30");
    EXPECT_FALSE(static_cast<MenuItem&>(play::find("okOneBtn")).isEnabled());
    // Raises the count on the client alone, from 29 to the 30 that are needed. The pop-up has to
    // be entered again to see it.
    piece()->info.count = 30;
    mainScene().enterItemInfoNewPop(piece(), 0);
    settle();
    tap("okOneBtn");
    EXPECT_EQ(composed, piece()->info.uuid);
}

TEST_F(ItemPopUps, AScrollIsUsedUnlessAHeroHasItsForm) {
    constexpr int scroll = 60021, ofTheDragon = 25021, variantButtons = 1;
    enter("veteran");
    int used = 0;
    server().answer([&](server::Player&, const STRUCT_NCS_USE_QIANZHI_ITEM&, server::Answer& a) {
        ++used;
        a.reply(STRUCT_NSC_USE_QIANZHI_ITEM{});
    });
    give(scroll, 1);
    // The refusal comes first, because used counts on: it must be 0 after the hero with the form
    // and 1 after the one without.
    for (const bool has : {true, false}) {
        // As a count, has puts in one id or none, so the hero has the form in the first pass and
        // loses it in the second.
        Role::self()->getAllHeroArray().front()->info.qianZhi.ids.assign(has, ofTheDragon);
        mainScene().enterItemInfoNewPop(Role::self()->bag.getItemByID(scroll), variantButtons);
        settle();
        tap("UseBtnClick");
        EXPECT_EQ(used, has ? 0 : 1);
        EXPECT_TRUE(play::reads(textOf("QIANZHI_HAS_SUCCESS")) || !has);
        settle();
    }
}

TEST_F(ItemPopUps, TheShowcaseCallsBackOnceAndMayShowTheNextHero) {
    int closed = 0;
    // Opens the next hero from inside the callback of the first. That second showcase gets no
    // callback, so closing it must leave closed at 1.
    const auto next = [&](GameMainScene* scene) {
        ++closed;
        scene->enterPaintLayer(25022, true, true);
    };
    mainScene().enterSetPaintLayer(zhaoYun, {&mainScene(), next}, true);
    settle();
    EXPECT_TRUE(shown("NodeFirst") && !shown("Btn_share"));
    EXPECT_EQ(play::find("NodeSpineQZIcon").getChildrenCount(), 0);
    for (const char* skill : {"SkillIcon1", "SkillIcon2", "SkillIcon3", "SkillIcon4", "SkillIcon5"}) EXPECT_TRUE(shown(skill));
    play::tap(Point{320, 700});
    settle();
    EXPECT_EQ(play::shownText("modelName"), "Ma Chao");
    EXPECT_FALSE(shown("NodeFirst"));
    // One child in each node: the picture of the second hero has replaced the first and isn't
    // stacked upon it.
    EXPECT_EQ(play::find("HeroSpineNode").getChildrenCount(), 1);
    EXPECT_EQ(play::find("NodeSpineQZIcon").getChildrenCount(), 1);
    play::tap(Point{320, 700});
    settle();
    EXPECT_FALSE(shown("RecruitSetPainting"));
    EXPECT_EQ(closed, 1);
}

TEST_F(ItemPopUps, TheWeaponPickerPagesThroughWhatAHeroMayCarry) {
    constexpr int hisSpear = 170001, plainHero = 25008;
    const auto uuidOf = [](int heroId) { return Role::self()->bag.GetHeroByStaticId(heroId)->info.uuid; };
    for (const int hero : {zhaoYun, plainHero}) give(hero, 1);
    // Eleven separate weapons, one more than a page holds, so that there is a second page.
    for (int i = 0; i < 11; ++i) give(hisSpear, 1);
    const int64_t first = Role::self()->getAllShenBing().begin()->first;
    const auto sight = [] {
        settle();
        return format("%s: %d rows", play::shownText("CommChangeLayer.Page"), play::buttons("EquipClick").size());
    };

    // None of the weapons suits this hero, so the list is empty and the tip appears; the page
    // still reads 1/1, not 1/0.
    mainScene().enterCommChangeLayer(uuidOf(plainHero), 0, 0);
    EXPECT_EQ(sight(), "1/1: 0 rows");
    EXPECT_TRUE(shown("NeedSWTip"));
    // The weapon passed as the second argument is left out: 11 less 1 fills one page exactly. With
    // 0 nothing is left out, and the eleventh row moves to page 2.
    mainScene().enterCommChangeLayer(uuidOf(zhaoYun), first, 0);
    EXPECT_EQ(sight(), "1/1: 10 rows");
    EXPECT_FALSE(shown("NeedSWTip"));
    mainScene().enterCommChangeLayer(uuidOf(zhaoYun), 0, 0);
    EXPECT_EQ(sight(), "1/2: 10 rows");
    tap("CommChangeLayer.PageDown");
    EXPECT_EQ(sight(), "2/2: 1 rows");

    STRUCT_NCS_ROLE_SHENBING_UP_REQUEST asked;
    server().answer([&](server::Player&, const STRUCT_NCS_ROLE_SHENBING_UP_REQUEST& ask, server::Answer& a) {
        asked = ask;
        // A refusal leaves the weapon in the bag, so the uuid that was sent can still be looked up
        // there below.
        a.refuse(STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE{1});
    });
    tap("EquipClick");
    EXPECT_EQ(asked.heroUuid, uuidOf(zhaoYun));
    EXPECT_TRUE(Role::self()->getShenBingByUUID(asked.shenBingUuid));
}

TEST_F(ExchangePopUp, CountsWithinPurseAndLimit) {
    // 220 coins at 50 each pay for 4, with 20 left over. The step of ten stops at that number
    // without a word; only a step that can't move at all brings the notice.
    give(arenaCoin, 220);
    ExchangeTableData row = entry();
    mainScene().enterPvpExchangeBuy(&row, 0, true);
    settle();
    tap("addBuyNumTen");
    EXPECT_EQ(chosen(), "4 for 200");
    EXPECT_FALSE(play::reads(textOf("EQUIP_NO_NUM")));
    tap("addBuyNumOne");
    EXPECT_TRUE(play::reads(textOf("EQUIP_NO_NUM")));
    tap("decBuyNumTen");
    EXPECT_EQ(chosen(), "1 for 50");

    // At a price of 0 the purse sets no bound, so the limit of 3 has to hold the number. In the
    // call before, a limit of 0 meant none.
    row.price = 0;
    mainScene().enterPvpExchangeBuy(&row, 3, true);
    settle();
    tap("addBuyNumTen");
    tap("addBuyNumTen");
    EXPECT_EQ(chosen(), "3 for 0");
    EXPECT_TRUE(play::reads(textOf("EXCHANGE_NUMBER_LITMIT")));
}

TEST_F(ExchangePopUp, TheShopRefusesWithoutAsking) {
    note<STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST>("shop");
    // Exchange 7 has been made twice already. A limit of 2 therefore leaves nothing, while a limit
    // of 3 leaves one, and that case fails later, for want of coins.
    role<RoleShops>().exchangeData.exchanges[7] = 2;
    const struct {
        int level, limit;
        std::string words;
        bool stays;
    } cases[] = {{50, 0, textOf("PVP_EXCHANGE_NEED_ROLELEVEL", 50), true},
                 {0, 2, textOf("PVPCS_SCORE_NO_BUY_COUNT"), true},
                 {0, 3, textOf("EXCHANGE_NOT_ENOUGH", "Arena Coin"), false}};
    for (const auto& c : cases) {
        ExchangeTableData row = entry();
        row.level = c.level;
        row.limit = c.limit;
        mainScene().enterPvpExchangeBuy(&row, 0, false);
        settle();
        tap("queding");
        settle();
        EXPECT_TRUE(play::reads(c.words)) << c.words;
        EXPECT_EQ(shown("PvpExchangeBuy"), c.stays) << c.words;
    }
    // The refusals must come from the client itself, before any request goes out.
    EXPECT_EQ(asked, "");
}

TEST_F(ExchangePopUp, EachExchangePaysFromItsPurseAndSendsItsRequest) {
    expectError("");    // the features' own handlers can't read an empty answer
    note<STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST>("shop");
    note<STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST>("tournament");
    note<STRUCT_NCS_ACTIVITY_ITEMEXCHANGE>("items");
    note<STRUCT_NC_ACTIVITY_EXCHANGE_HERO_EXCHANGE>("heroes");
    note<STRUCT_NCS_ROLE_SHENBINGSCORE>("weapons");
    note<STRUCT_NCS_ACTIVITY_GUBI_RECEIVE>("coins");
    // Asks for ten more than the one at the start, so the purse or the limit has to cut the number
    // down, and that number is what the request carries.
    const auto buyMost = [] {
        settle();
        tap("addBuyNumTen");
        tap("queding");
        settle();
    };
    GameMainScene& scene = mainScene();
    // Every purse here gives a different number, so an exchange that looked into the wrong one
    // would show up in the result. Arena coins pay 220 / 50 = 4 in the tournament shop, the
    // championship coins 100 / 50 = 2, the ingots 50 / 10 = 5, the item 229 pays 60 / 10 = 6, and
    // the score 70 / 10 = 7.
    give(arenaCoin, 220);
    give(229, 60);
    Role::self()->SetRoleValue(RV_CHAMPIONSHIP_COINS2, 100);
    Role::self()->SetRoleValue(RV_YUANBAO, 50);
    role<RoleHeroEvents>().divineWeaponScore.score = 70;

    ExchangeTableData row = entry();
    scene.enterLeiTaiExchangeBuy(&row);
    buyMost();
    // The same row and price as before, but this shop and page make the pop-up pay with the
    // championship coins.
    row.shop = 9;
    row.page = 6;
    scene.enterPvpExchangeBuy(&row, 0, true);
    buyMost();
    const ItemExchange items{.id = 8, .costItem = 20, .costCount = 10, .rewardDrop = 9001, .limit = 9};
    scene.enterLimitExchange(&items);
    buyMost();
    ActivityHeroExchangeTableData hero;
    ActivityShenBingExchangeTableData weapon;
    hero.id = weapon.id = 9;
    hero.price = weapon.price = 10;
    hero.rewardType = weapon.rewardType = 5;
    hero.rewardId = weapon.rewardId = bun;
    scene.enterActivityHeroExchange(&hero, -1);
    buyMost();
    scene.enterActivityShenBingExchange(&weapon, -1);
    buyMost();
    auto& coinShop = role<RoleShops>().coinShop;
    coinShop.goods[4] = {.rewards = {{5, bun, 1}}, .limit = 5, .costItemId = arenaCoin, .price = 1};
    // Two of the five allowed are bought, so the limit leaves 3, although the purse would pay for
    // far more.
    coinShop.bought[4] = 2;
    scene.enterGubiExchange(4);
    buyMost();
    EXPECT_EQ(asked, "tournament 7 x4;shop 7 x2;items 8 x5;heroes 9 x6;weapons 9 x7;coins 4 x3;");
}

TEST_F(ExchangePopUp, NothingIsBoughtTwiceWhileTheAnswerIsDue) {
    expectError("");    // as above
    note<STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST>("tournament");
    note<STRUCT_NCS_ACTIVITY_GUBI_RECEIVE>("coins");
    // Held answers keep both requests pending during the whole loop, which is the state that the
    // second round has to meet.
    server().hold(STRUCT_NCS_ROLE_LEITAI_SHOP_EXCHANGE_REQUEST::message_id_);
    server().hold(STRUCT_NCS_ACTIVITY_GUBI_RECEIVE::message_id_);
    give(arenaCoin, 220);
    const ExchangeTableData row = entry();
    role<RoleShops>().coinShop.goods[4] = {.rewards = {{5, bun, 1}}, .limit = 5, .costItemId = arenaCoin, .price = 1};
    // The second round repeats both purchases while the first answers are due, and neither may be
    // sent again. The two shops don't block each other: the coins go out while the tournament
    // still waits.
    for (int i = 0; i < 2; ++i) {
        mainScene().enterLeiTaiExchangeBuy(&row);
        settle();
        tap("queding");
        settle();
        mainScene().enterGubiExchange(4);
        settle();
        tap("queding");
        settle();
    }
    // The notes are written when the server answers, so the held requests must be let go before
    // asked is read. A second request would appear as another entry.
    server().release();
    settle();
    EXPECT_EQ(asked, "tournament 7 x1;coins 4 x1;");
}

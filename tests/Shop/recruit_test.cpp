// The tavern, as a player uses it: prices and refusals, the show of a draw, and what stands around it.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/Shop/Recruit/draws.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "stage/Menu.h"
#include "tests/Looks.h"
#include "tests/Owning.h"
#include "tests/Shop/DrawShow.h"

using namespace recruiting;

namespace {

// The show presents guanYu and zhangFei on a painting of their own but passes over liaoHua, which
// makes him the filler for invented draws.
constexpr int liaoHua = 25004, zhangFei = 25003, guanYu = 25002, sword = 10001, zhugeLiangToken = 50090;

// Some tests draw through the buttons and take what the server gives. Those about the show hand an
// invented result straight to mainScene(), so that they know which heroes come.
class Recruit : public Owning {
protected:
    // Purple tokens count, and he has seen the offer of the card.
    Recruit() {
        order("level 5");
        mainScene().request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{3, 1});
        play::wait(0.1f);
    }

    static void open() {
        mainScene().enterZhaoxianLayer(2);
        play::wait(1);
    }
    // The time is written on the server and on the client, because the one charges the price and
    // the other shows it. The card lasts 30 days: bought 29 days ago it still counts, 30 days ago
    // it doesn't.
    void buyCard(int daysAgo) {
        const int time = int(TimeOffSetManager::getServerUTCSecond()) - daysAgo * 86400;
        server().happen([&](server::Player& p, server::Answer&) { p.role().activity.superMonthCardTime = time; });
        role<RoleEvents>().activityBlock.superMonthCardTime = time;
    }
    // Needs an open tavern and enough tokens for the whole price. With fewer, the question about
    // ingots would come up, and nothing here answers it.
    static void drawPurpleTen() {
        tap("ZiKaTenBtn");
        tap("BtnJump");
        watchDraw();
        tap("RecruitBulletin10.OK");
        play::wait(0.5f);
    }
    // Fills up to ten with liaoHua, so only the heroes passed in can be presented:
    // tenWith({guanYu}) is guanYu and nine fillers.
    static std::vector<int> tenWith(std::vector<int> first) {
        first.resize(10, liaoHua);
        return first;
    }
};

struct Event : stage::Node {
    int draws = 0;
};

}    // namespace

// ---- Prices and refusals

TEST_F(Recruit, TheBagGetsWhatTheCardsShow) {
    // Enough for two tens and one token over: 21, then 11, then 1, where the third try is refused.
    own(greenToken, 21);
    const int silver = value(RV_SILVER);
    open();
    EXPECT_TRUE(shown("LvNode") && shown("ClubBubble") && shown("greenGlow"));
    tap("LvKaTenBtn");
    watchDraw();
    // Adds up the cards by name, since one thing can lie on several of them. A label such as "x7"
    // loses its first character and counts 7.
    std::map<std::string, int> drawn, owned;
    for (int i = 1; i <= ten; ++i)
        drawn[play::shownText(format("name%d", i))] += std::stoi(play::shownText(format("HeroNum%d", i)).substr(1));
    // Walks the whole item table rather than the drawn names, so a thing that came into the bag
    // without a card fails the comparison too. The tokens are left out because the test put them
    // there.
    for (const auto& [id, row] : ItemTableData::dataMap)
        if (id != greenToken && held(id)) owned[row->name] = held(id);
    EXPECT_EQ(drawn, owned);
    for (const auto& [uuid, hero] : Role::self()->bag.heroes) EXPECT_TRUE(Role::self()->isCommMarkNewTip(uuid));
    EXPECT_EQ(play::shownText("yinbinum"), std::to_string(value(RV_SILVER) - silver));
    EXPECT_EQ(play::shownText("lvCount"), "11/10");

    tap("TenAgain");
    watchDraw();
    EXPECT_EQ(held(greenToken), 1);
    tap("TenAgain");
    EXPECT_TRUE(play::reads(textOf("ROLE_ZHAOXIAN_ITEM_FAIL")));
    tap("RecruitBulletin10.OK");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("LvKaTenCost"), "1/10");
    EXPECT_FALSE(shown("ClubBubble"));
}

TEST_F(Recruit, IngotsPayForMissingTokensAfterTheQuestion) {
    // Three tokens leave seven draws to pay with ingots, 7 * 288 = 2016. The purse of 2591 then
    // falls to 575, and after one more draw to 287, one ingot short of the next.
    own(purpleToken, 3);
    setValue(RV_YUANBAO, 7 * 288 + 288 + 287);
    open();
    tap("ZiKaTenBtn");
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("costCNum"), "3/10");
    EXPECT_EQ(play::shownText("goldNum"), "2016");
    // The second tap must not pay again; the amounts below allow for one ten only.
    play::tapTwice("RecruitTips.accept");
    watchDraw();
    EXPECT_EQ(held(purpleToken), 0);
    EXPECT_EQ(value(RV_YUANBAO), 288 + 287);
    EXPECT_EQ(value(RV_QIANZHI_COINS), 100);
    tap("RecruitBulletin10.OK");

    // Ticks "don't ask again" before each answer. After close and cancel the question has to
    // return on the next turn, or the tap on its buttons would find nothing; accept keeps the tick
    // and pays 288.
    for (const char* answer : {"RecruitTips.close", "RecruitTips.cancel", "RecruitTips.accept"}) {
        tap("ZiKaOneBtn");
        play::wait(0.4f);
        tap("menuCallbackSkip");    // a refusal takes it back
        tap(answer);
        play::wait(0.4f);
    }
    watchDraw();
    EXPECT_EQ(value(RV_YUANBAO), 287);
    own(purpleToken);
    tap("continueC");    // the token goes first
    play::wait(0.1f);
    watchDraw();
    EXPECT_EQ(held(purpleToken), 0);
    // The kept tick suppresses the question, but 287 ingots don't cover 288, so the notice of
    // missing ingots comes instead and nothing is taken.
    tap("continueC");
    EXPECT_TRUE(cameTo("CommonConsumeTip"));
    EXPECT_FALSE(shown("RecruitTips"));
    EXPECT_EQ(value(RV_YUANBAO), 287);
}

TEST_F(Recruit, TenCostEightForThirtyDaysOfTheCard) {
    // With the card a ten takes 8 tokens: 17, then 9, then 1. The last token leaves 7 to pay, or
    // 2016 ingots.
    own(purpleToken, 17);
    buyCard(29);
    open();
    EXPECT_EQ(play::shownText("ZiKaTenCost"), "17/8");
    EXPECT_TRUE(shown("8off") && shown("ClubCardBtnTip"));
    drawPurpleTen();
    EXPECT_EQ(held(purpleToken), 9);

    drawPurpleTen();
    tap("ZiKaTenBtn");
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("goldNum"), "2016");
    *recruiting::skipFlagOf(recruiting::AboutTen) = true;
    // The jump has to pass midnight while the question is open. Without the card a ten takes 10
    // tokens again, so 9 are missing and the shown price rises to 9 * 288 = 2592.
    order("skip 14h");
    play::wait(1);
    EXPECT_EQ(play::shownText("goldNum"), "2592") << "the card has ended at midnight";
    EXPECT_FALSE(*recruiting::skipFlagOf(recruiting::AboutTen)) << "he has agreed to less";
    tap("RecruitTips.cancel");
    // Makes 9 tokens, so without the card exactly one is missing and the question names 288.
    own(purpleToken, 8);

    buyCard(30);
    open();
    EXPECT_FALSE(shown("8off"));
    tap("ZiKaTenBtn");
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("goldNum"), "288");
    // Nobody sets the flag again in between: skipFlagOf() answers false at the full price and true
    // once the card is back, so the consent belongs to the price it was given for.
    buyCard(1);
    EXPECT_TRUE(*recruiting::skipFlagOf(recruiting::AboutTen)) << "at the price of the card it still holds";
}

TEST_F(Recruit, SaysWhyNotBeforeAskingTheServer) {
    // Opens the tavern, presses the button and expects three things: the reason on the screen, no
    // draw screen, and the same number of tokens.
    const auto refused = [&](const char* tab, const char* button, const char* key) {
        open();
        if (!shown(button)) tap(tab);
        const int tokens = held(greenToken) + held(purpleToken);
        tap(button);
        EXPECT_TRUE(play::reads(textOf(key))) << button;
        EXPECT_FALSE(shown("RecruitBulletin") || shown("RecruitBulletin10")) << button;
        EXPECT_EQ(held(greenToken) + held(purpleToken), tokens) << button;
        // Gives the message time to go, since the next case may look for the same text and would
        // otherwise find the old one.
        play::wait(4);
    };
    refused("CardLv2", "LvKaOneBtn", "ROLE_ZHAOXIAN_ITEM_FAIL");
    own(greenToken, 9);
    refused("CardLv2", "LvKaTenBtn", "ROLE_ZHAOXIAN_ITEM_FAIL");
    own(greenToken);
    own(purpleToken, 10);

    // Leaves nine free places, one too few for a ten. The nine swords further down fill these as
    // well, and then even a single draw is refused.
    own(sword, bagLimit - 9 - Role::self()->bag.getAllStackNum());
    refused("CardLv2", "LvKaTenBtn", "BAG_NEAR_FULL");
    refused("CardLv3", "ZiKaTenBtn", "BAG_NEAR_FULL");
    own(sword, 9);
    refused("CardLv3", "ZiKaOneBtn", "BAG_NEAR_FULL");

    // The bag is still full here, yet the closed module is the reason expected, so that check has
    // to come before the one for room.
    Role::self()->forbidProtocols.insert(Module::Recruitment);
    refused("CardLv2", "LvKaOneBtn", "GAME_PROTOCOL_FORBIDDEN");
    refused("CardLv3", "ZiKaOneBtn", "GAME_PROTOCOL_FORBIDDEN");
}

// ---- The show

TEST_F(Recruit, ARareHeroIsPresentedBeforeTheButtons) {
    open();
    mainScene().enterZhaoxianSuccess(zhangFei, 1, 10, {});
    play::wait(3.2f);
    EXPECT_FALSE(shown("NodeHero"));
    play::wait(2);
    EXPECT_TRUE(shown("RecruitSetPainting"));
    // Buttons and tutorial wait until the painting has been seen; watchDraw() below goes through
    // it and releases both.
    EXPECT_FALSE(shown("NodeBtn") || role<RoleTutorial>().m_CanGuild);
    EXPECT_EQ(watchDraw(), std::vector<std::string>{"Zhang Fei"});
    EXPECT_TRUE(role<RoleTutorial>().m_CanGuild);

    tap("continueC");    // he can't pay, but the next one is short
    mainScene().resetSecondPopNode(0);
    mainScene().enterZhaoxianSuccess(liaoHua, 1, 10, {});
    play::wait(0.6f);
    // Leaves the show after about 0.6 seconds and starts the same one again. Steps left over from
    // the first would bring the buttons too early in the second, which is what the check after
    // three seconds looks for.
    tap("comeBack");
    mainScene().enterZhaoxianSuccess(liaoHua, 1, 10, {});
    play::wait(3);
    EXPECT_FALSE(shown("NodeBtn"));
    EXPECT_TRUE(watchDraw().empty());
}

TEST_F(Recruit, TenPresentEachRareHeroOnceUnlessSkipped) {
    open();
    // Guan Yu is drawn twice but presented once, in the order of first appearance. The counts stop
    // after three, so the fourth card shows no number.
    mainScene().enterZhaoxianTenSuccess(tenWith({guanYu, zhangFei, guanYu}), {1, 1, 7}, 0, {});
    EXPECT_EQ(watchDraw(), (std::vector<std::string>{"Guan Yu", "Zhang Fei"}));
    EXPECT_EQ(play::shownText("HeroNum3"), "x7");
    EXPECT_EQ(play::shownText("HeroNum4"), "");

    mainScene().enterZhaoxianTenSuccess(tenWith({guanYu}), {}, 0, {});
    play::wait(1);
    EXPECT_FALSE(shown("node1"));
    // Jumping lays out all ten cards at once and drops the presentations. It holds for this show
    // only: the next one presents Zhang Fei again.
    tap("BtnJump");
    EXPECT_TRUE(shown("node10"));
    EXPECT_TRUE(watchDraw().empty());
    mainScene().enterZhaoxianTenSuccess(tenWith({zhangFei}), {}, 0, {});
    EXPECT_EQ(watchDraw(), std::vector<std::string>{"Zhang Fei"});

    tap("RecruitBulletin10.OK");
    // Nine heroes don't fill the ten cards, so the screen must not open. The earlier one is closed
    // first, or it would still be found.
    mainScene().enterZhaoxianTenSuccess(std::vector(9, liaoHua), {}, 0, {});
    play::wait(0.5f);
    EXPECT_FALSE(shown("RecruitBulletin10"));
}

TEST_F(Recruit, GoesOnWhenAnotherDialogReplacesTheShowcase) {
    open();
    mainScene().enterZhaoxianSuccess(guanYu, 1, 0, {});
    play::wait(5);
    // Takes the place of the showcase in the middle of the show. If the show waited only for the
    // showcase's own closing, the buttons would never come.
    mainScene().enterRecruitTipLayer(0);
    play::wait(0.4f);
    tap("RecruitTips.cancel");
    play::wait(0.5f);
    play::tap(stage::Point{320, 700});
    EXPECT_TRUE(shown("NodeBtn"));
}

TEST_F(Recruit, AnEventMakesItsOwnNextDraw) {
    // The screen gets a plain pointer along with the callback, so this reference keeps the event
    // alive to the end of the test.
    const Ref<Event> event = make<Event>();
    own(purpleToken, 12);
    mainScene().enterZhaoxianTenSuccess(tenWith({}), {}, 100, {event.get(), [](Event* e) { ++e->draws; }});
    watchDraw();
    EXPECT_EQ(play::shownText("limitCount"), "12/10");
    // Calls the event's own function instead of the tavern's draw, which is why the 12 tokens
    // stay.
    tap("TenAgain");
    EXPECT_EQ(event->draws, 1);
    EXPECT_EQ(held(purpleToken), 12);
    mainScene().enterZhaoxianTenSuccess(tenWith({}), {}, 100, {event.get(), [](Event* e) { ++e->draws; }});
    play::wait(1.3f);
    EXPECT_TRUE(shown("NodeBtn"));
}

TEST_F(Recruit, ADrawWhoseReplyIsLostIsPaidOnce) {
    own(purpleToken, 25);
    open();
    // The server draws and takes its ten tokens, but the client hears nothing and still shows 25.
    // After reconnecting it must stand at 15; a repeated draw would leave 5.
    server().cut(1);
    tap("ZiKaTenBtn");
    play::wait(1);
    EXPECT_EQ(held(purpleToken), 25);
    tap("Reconnect.miOK");
    play::wait(3);
    EXPECT_EQ(held(purpleToken), 15);
    EXPECT_FALSE(Role::self()->bag.heroes.empty());
    open();
    drawPurpleTen();
    EXPECT_EQ(held(purpleToken), 5);
}

// ---- Around the tavern

TEST_F(Recruit, TheThirdPurpleTenOpensTheBoxOnce) {
    own(purpleToken, 30);
    open();
    drawPurpleTen();
    drawPurpleTen();
    EXPECT_EQ(play::shownText("lblProgress"), "2");
    EXPECT_EQ(play::shownText("lblCount"), "3");
    tap("Btn_box");
    EXPECT_TRUE(cameTo("unOpenTip"));
    EXPECT_FALSE(shown("NodeOK") || shown("box_effect"));
    tap("RecruitLuckyBox.closeBtn");
    play::wait(0.5f);

    drawPurpleTen();
    EXPECT_TRUE(shown("box_effect"));
    // Read after the third ten, because the draws themselves may have brought some of these
    // tokens.
    const int before = held(zhugeLiangToken);
    tap("Btn_box");
    play::wait(0.4f);
    tap("HeroBtnClick", 2);
    tap("RecruitLuckyBox.accept");
    EXPECT_TRUE(cameTo("BagGiftOpenInfo"));
    EXPECT_EQ(held(zhugeLiangToken), before + 50);
    EXPECT_FALSE(shown("Box_node"));

    // The button is gone by now, so the second try is sent by hand. The server has to refuse it by
    // itself.
    mainScene().request(STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX{zhugeLiangToken, 0});
    play::wait(0.2f);
    EXPECT_EQ(held(zhugeLiangToken), before + 50);
}

TEST_F(Recruit, FreeGiftsCountDraws) {
    own(purpleToken, 10);
    open();
    EXPECT_FALSE(shown("FreeGiftBtnTip"));
    drawPurpleTen();
    EXPECT_TRUE(shown("FreeGiftBtnTip"));
    tap("FreeGiftBtnClick");
    play::wait(0.4f);
    // Ten draws pass the first goal, whose count stops at 5/5, and stand at 10 of 20 for the
    // second.
    EXPECT_EQ(play::shownText("lblprocess", 1), "5/5");
    EXPECT_EQ(play::shownText("lblprocess", 2), "10/20");
    tap("getBtn");
    EXPECT_TRUE(cameTo("BagGiftOpenInfo"));
    // The ten used up all tokens, so this one comes from the gift.
    EXPECT_EQ(play::shownText("ZiKaOneCost"), "1/1");
    EXPECT_TRUE(shown("NodeGot"));
    EXPECT_FALSE(shown("getBtn") || shown("FreeGiftBtnTip"));
}

TEST_F(Recruit, TheCardIsOfferedOnceForEachRole) {
    // Plays as another role, because the constructor has already used up the first one's offer.
    // The second call returns to the same role with its ten tokens, so what it has seen must be
    // kept with the role and not with the session.
    const auto comeBack = [&] {
        mainScene().dealLoginOut();
        play::wait(1);
        enter("Ma Chao");
    };
    comeBack();
    own(purpleToken, 9);
    open();
    EXPECT_FALSE(shown("BagHeroLayer_Card"));
    own(purpleToken);
    open();
    EXPECT_TRUE(shown("BagHeroLayer_Card"));
    comeBack();
    open();
    EXPECT_FALSE(shown("BagHeroLayer_Card"));
}

TEST_F(Recruit, AdviceUnfoldsOneLineUpAtATime) {
    mainScene().enterRecommendLayer();
    play::wait(0.5f);
    const auto top = [](const char* name, int number) { return play::find(name, number).convertToWorldSpace({}).y; };
    const float first = top("RecommendLayerCCB", 1);
    // Opening row 3 folds row 1, and row 3 moves up to where row 1 stood. Asking for a second
    // unfolded part must therefore throw.
    tap("MoreBtnClick", 1);
    tap("MoreBtnClick", 3);
    EXPECT_NEAR(top("RecommendLayerCCB", 3), first, 0.1);
    EXPECT_THROW(play::find("RecommendLayerCCB1", 2), play::Trouble);
    EXPECT_TRUE(play::shownText("pveHeroList").starts_with("Zhou Yu"));
    tap("MoreBtnClick", 3);
    EXPECT_FALSE(shown("RecommendLayerCCB1"));
    tap("hero2.button");
    EXPECT_TRUE(cameTo("FarmousHeroDetail"));
}

TEST_F(Recruit, ThePlainTavernDrawsForFriendship) {
    // One draw costs 50 points: 99 leaves 49, one short of another.
    const int64_t points = own(friendshipPoint, 99);
    calls::enterPlainTavern();
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("ZiKaTenCost"), "5");
    tap("LanKaOneBtn");
    watchDraw();
    tap("continueC");
    EXPECT_TRUE(play::reads(textOf("LANSE_ZHAOXIAN_YOUQINGDIAN_BUZU")));
    tap("comeBack");
    EXPECT_EQ(play::shownText("youqingdianNum"), "49");

    // A refusal leaves its buttons usable.
    Role::self()->bag.getByUUID(points)->info.count = 50;
    // The client now counts 50 while the server still has 49, so the draw is sent and the refusal
    // comes from the server.
    tap("LanKaOneBtn");
    EXPECT_TRUE(play::reads(textOf("ROLE_ZHAOXIAN_YICHANG")));
    tap("zikaBtnClick");
    play::wait(0.4f);
    tap("ZhaoxianChooseTypeLayer.ten");
    EXPECT_TRUE(cameTo("CommonConsumeTip"));
    EXPECT_TRUE(dynamic_cast<stage::MenuItem&>(play::find("LanKaOneBtn")).isEnabled());
}

TEST_F(Looks, OfTheTavern) {
    // The same record that the constructor of Recruit sets: the offer of the card counts as seen
    // and stays out of the pictures.
    role<RoleScreens>().roleRecords[3] = 1;
    order("give 133 99999");
    becomeGreat(longName);
    mainScene().enterZhaoxianLayer(2);
    look("BagHeroLayer");
    for (const int kind : {Green, Blue, Purple}) {
        mainScene().openJiuGuanHelp(kind);
        look("RecruitLayer_Help");
    }
    // Long names, counts of 100 and large sums put the texts to the test where space is tightest.
    constexpr int longestToken = 50210;
    role<RoleRecruit>().again = {.one = true, .ten = true};
    mainScene().enterZhaoxianTenSuccess(std::vector(ten, longestToken), std::vector(ten, 100), muchMoney, {});
    look("RecruitBulletin10", 2);
    mainScene().enterZhaoxianSuccess(longestToken, 100, muchMoney, {});
    look("RecruitBulletin");
    calls::enterPlainTavern();
    look("ZhaoxianLayer");
    mainScene().enterRecommendLayer();
    for (int row = 1; row <= 6; ++row) {
        tap("MoreBtnClick", row);
        look("RecommendLayer", 0);
    }
}

// The card collection, the wishes to the seven stars, and the oracle.
#include "Classes/GameMain/scene/calls/Activity.h"
#include "tests/Activity/Events.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/MessageId.h"
#include "protocol/cards.h"
#include "protocol/divination.h"
#include "protocol/sevenstars.h"
#include "protocol/timehero.h"
#include "server/Deeds.h"
#include "server/goods.h"
#include "server/mail.h"
#include "stage/Touch.h"

namespace {

// The orders in the server tests spell these numbers out as text, so both have to be changed
// together.
constexpr int cardsEvent = 756028, wishesEvent = 756039, oracleEvent = 756040;

// The common ground of the three events on the server: one player on the line called veteran,
// orders that must succeed, and a look into his bag. Cards, Wishes and Oracle add the requests of
// their own event.
struct Fortune : OnServer {
    Fortune() { him(); }

    server::BareLine& him() { return line("veteran"); }
    void his(const std::string& text) { EXPECT_EQ(him().order(text), ""); }
    // Reads the bag on the server's side; the number leaves the callback by reference, so happen
    // has to run it before returning.
    int64_t held(int item) {
        int64_t count = 0;
        him().happen([&](server::Player& p, server::Answer&) { count = server::held(p, server::items(item, 1)); });
        return count;
    }
};

// ================================================================ Cards

struct Cards : Fortune {
    using Bag = STRUCT_NS_ACTIVITY_OPEN_CARD_BAG;
    // The message id is given explicitly because trade sends the same type of request: the type
    // alone doesn't say whether a bag or a set is meant.
    Bag bag(int number) { return him().ask<Bag>(MessageId::CardsOpenBag, STRUCT_NC_ACTIVITY_OPEN_CARD_BAG{number}); }
    int trade(int set) {
        return him()
            .ask<STRUCT_NS_ACTIVITY_OPEN_CARD_GIFT>(MessageId::CardsTakeGift, STRUCT_NC_ACTIVITY_OPEN_CARD_BAG{set})
            .result;
    }
    int takePoints(int task) {
        return him().ask<STRUCT_NS_ACTIVITY_TAKE_CARD_POINT>(STRUCT_NC_ACTIVITY_TAKE_CARD_POINT{task}).result;
    }
    // Does deeds of eight kinds, each as often as the row's target asks, so the caller needn't
    // know which kind the task counts.
    void finish(int task) {
        const auto& row = *CollectCardTableData::getById(task);
        him().happen([&](server::Player& p, server::Answer& a) {
            using enum server::Deed;
            for (const auto deed : {HeroLevel, OpenGift, Levy, GuildWorship, ArenaFight, GateWon, ContestFight, Recruit})
                server::did(p, deed, row.target, a);
        });
    }
};

// Collects the points of all eight tasks, opens the four bags, trades a set until its cards run
// out, and then starts a new day.
TEST_F(Cards, PointsOpenBagsInTheirOrderAndSetsAreTraded) {
    EXPECT_NE(bag(1).result, 0);
    order("event open 756028");
    EXPECT_NE(takePoints(1), 0);
    for (int task = 1; task <= 8; ++task) {
        // Asked before the points of each task are taken, the eighth included, so the last bag
        // needs the points of all eight.
        EXPECT_NE(bag(4).result, 0) << task;
        finish(task);
        EXPECT_EQ(takePoints(task), 0);
        // The points of a task are given once; a second request must be refused.
        EXPECT_NE(takePoints(task), 0);
    }
    for (int number = 1; number <= 4; ++number) {
        const Bag opened = bag(number);
        EXPECT_EQ(opened.result, 0) << "points aren't spent";
        // A set drops duplicates, so a size of 3 means three different cards.
        EXPECT_EQ(std::set(opened.cards.begin(), opened.cards.end()).size(), 3u);
        EXPECT_NE(bag(number).result, 0);
    }
    // What the bags held is chance. One of each card is added, so the first trade is sure to
    // succeed.
    for (const int card : {910001, 910002, 910003}) his(format("give %d 1", card));
    const int64_t before = held(910002), gift = held(50390);
    EXPECT_EQ(trade(1), 0);
    EXPECT_EQ(held(910002), before - 1);
    EXPECT_GT(held(50390), gift);
    // The bags may have brought further cards of the set, so it is traded until the server
    // refuses.
    while (trade(1) == 0) {}
    EXPECT_NE(trade(9), 0);

    order("skip 1d");
    // Yesterday's points opened all four bags. The refusal shows that they are gone, and the next
    // two lines that the task can be done and paid again.
    EXPECT_NE(bag(1).result, 0) << "a new day";
    finish(1);
    EXPECT_EQ(takePoints(1), 0);
}

// ================================================================ Wishes

struct Wishes : Fortune {
    using State = STRUCT_NCS_ACTIVITY_QIXINGXUYUAN_SEND_DATA;
    // The request's type is named after another activity, so the message id says that the seven
    // stars are meant.
    State state() { return him().ask<State>(MessageId::SevenStars, STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}); }
    bool wish(int id) {
        return him()
                   .ask<STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA_RESULT>(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA{id})
                   .result == 0;
    }
    bool take() { return him().ask<STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE>(STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{}).result == 0; }
};

// Seven wishes are the most for a day, and the lamps for them come one after another. What was
// granted overnight has to be taken before he can wish again, and what is still open when the
// event closes comes by mail.
TEST_F(Wishes, LampsComeWithTimeAndMidnightGrantsAll) {
    order("event open 756039 5d");
    EXPECT_EQ(state().lamps, 1);
    // Told in minutes, while wait counts seconds: 599 are one short of the ten minutes, and one
    // more brings the lamp.
    EXPECT_EQ(state().nextLamp, 10);
    EXPECT_FALSE(wish(99));
    EXPECT_TRUE(wish(1));
    EXPECT_FALSE(wish(1)) << "there is one lamp";
    wait(599);
    EXPECT_FALSE(wish(1));
    wait(1);
    EXPECT_TRUE(wish(1));
    wait(3600);
    // Two wishes are made already, so these five complete the seven. After that no further lamp is
    // announced, which the page is told by -1.
    for (int i = 2; i < 7; ++i) EXPECT_TRUE(wish(1)) << i;
    EXPECT_EQ(state().nextLamp, -1);
    EXPECT_FALSE(wish(1) || take());

    order("skip 1d");
    ASSERT_TRUE(state().rewardsReady);
    const int64_t before = held(133);
    int64_t granted = 0;
    // Adds up what the server promises, to be compared with the bag after taking. A wish brings 2,
    // or 2 times its multiplier if it was multiplied: with 3 that makes 6.
    for (const sXuYuanlog& wish : state().wishes) {
        granted += wish.count;
        EXPECT_EQ(wish.count, 2 * (wish.multiplied ? wish.multiplier : 1));
    }
    // Today's lamp is there, but yesterday's wishes are still waiting, and they come first.
    EXPECT_FALSE(wish(1)) << "first he takes the others";
    EXPECT_TRUE(take());
    EXPECT_EQ(held(133), before + granted);
    EXPECT_FALSE(take());
    // Made so that something is open when the event closes below; it has to arrive as one mail.
    EXPECT_TRUE(wish(3));

    size_t mails = 0;
    him().happen([&](server::Player& p, server::Answer&) { mails = server::mailsOf(p).size(); });
    order("event close 756039");
    him().happen([&](server::Player& p, server::Answer&) { EXPECT_EQ(server::mailsOf(p).size(), mails + 1); });
}

// One in four, on other days.
TEST_F(Wishes, OfTheLastDayAreMultipliedToo) {
    // 5 * 7 * 2 = 70 is what 35 wishes bring with no multiplier at all, so more than 70 proves at
    // least one. If one in four is multiplied, all 35 miss about once in 24000 times, so chance
    // hardly ever fails the test.
    constexpr int runs = 5, wishes = 7, count = 2;
    int granted = 0;
    for (int run = 0; run < runs; ++run) {
        order("event open 756039 1d");
        wait(3600);
        for (int i = 0; i < wishes; ++i) EXPECT_TRUE(wish(1));
        order("event close 756039");
        // Closing the event sends the wishes of its last day by mail, the newest one in the list.
        // All seven ask for the same thing, so the first annex holds their sum.
        him().happen([&](server::Player& p, server::Answer&) { granted += server::mailsOf(p).back().annexes.front().count; });
    }
    EXPECT_GT(granted, runs * wishes * count);
}

// ================================================================ The oracle

struct Oracle : Fortune {
    // The cards are dealt for this hero, and pieces is the item to look for among them.
    static constexpr int hero = 25001, pieces = 50010;
    using Deal = STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO;
    using Opened = STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES;

    // A board goes through three steps: deal lays the cards face up, turnOver hides them, and
    // openCard or openAll opens them. A new deal replaces the board at any step.
    Deal deal() { return him().ask<Deal>(STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID{hero}); }
    int turnOver() { return him().ask<STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES>(STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT{}).result; }
    Opened openCard(int position) { return him().ask<Opened>(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD{position, hero}); }
    Opened openAll() { return him().ask<Opened>(STRUCT_NC_ACTIVITY_BUGUA_OPENCARD_ALL{hero}); }
};

// Leaves the positions out, because cards change places when they are turned over. A multiset
// still counts two equal cards as two, which a set wouldn't.
static std::multiset<std::pair<int, int>> contents(const std::map<int32_t, BuGuaItem>& cards) {
    std::multiset<std::pair<int, int>> all;
    for (const auto& [position, card] : cards) all.emplace(card.itemId, card.count);
    return all;
}

// Opens all eight cards one by one and keeps its own account of price and winnings, which must
// agree with the bag at the end.
TEST_F(Oracle, CardsHoldWhatWasDealtAndCostMoreEachTime) {
    EXPECT_EQ(deal().result, -2);
    order("event open 756040");
    const Deal dealt = deal();
    ASSERT_EQ(dealt.result, 1);
    ASSERT_EQ(dealt.cardItems.size(), 8u);
    const auto isPiece = [](const auto& card) { return card.second.itemId == pieces; };
    // A card without an item is the one that doubles the next.
    const auto doubles = [](const auto& card) { return card.second.itemId == 0; };
    EXPECT_EQ(std::ranges::count_if(dealt.cardItems, isPiece), 1);
    EXPECT_EQ(std::ranges::count_if(dealt.cardItems, doubles), 1);
    // Success is 1 in these answers; 0 and negative numbers are refusals.
    EXPECT_LE(openCard(1).result, 0) << "they lie face up";
    EXPECT_EQ(turnOver(), 1);
    EXPECT_EQ(turnOver(), 0);
    // Positions run from 1 to 8, so 0 names no card.
    EXPECT_LE(openCard(0).result, 0);

    const int64_t before = held(pieces), ingots = held(20);
    int64_t paid = 0, won = 0;
    int cost = 0;
    bool doublesNext = false;
    for (int position = 8; position >= 1; --position) {
        const Opened card = openCard(position);
        ASSERT_EQ(card.result, 1);
        EXPECT_LE(openCard(position).result, 0);
        // A card is doubled only if the one opened just before it was the card without an item.
        EXPECT_EQ(card.doubled, doublesNext);
        const BuGuaItem item = card.cardItems.at(position);
        doublesNext = item.itemId == 0;
        if (item.itemId == pieces) won = item.count * (card.doubled ? 2 : 1);
        // Each answer tells the price of the next card, so what is paid now is what the answer
        // before announced. The first card is free: if the first two answers say 10 and 20, paid
        // is 0 after the first card and 10 after the second. The price told with the last card is
        // never paid.
        paid += std::exchange(cost, card.openCost);
        // After the first card the next one costs something, and later ones more than 1. With the
        // last card nothing is left to buy, so its answer isn't looked at.
        if (position > 1) EXPECT_GT(card.openCost, position == 8 ? 0 : 1);
        // Only the last answer holds all eight cards; they must be the ones he saw face up,
        // wherever they lie now.
        if (position == 1) EXPECT_EQ(contents(card.cardItems), contents(dealt.cardItems));
    }
    EXPECT_EQ(held(pieces), before + won);
    EXPECT_EQ(held(20), ingots - paid);
}

// Plays sixteen deals in a row. The first is spoilt by a single open card, the second is opened at
// once to see the price, and the rest are read for the number of pieces in each.
TEST_F(Oracle, AllAtOnceOnlyWhileNoneIsOpenAndFiveDealsLeadToTheNextTier) {
    order("event open 756040");
    deal();
    turnOver();
    openCard(3);
    EXPECT_LE(openAll().result, 0);
    // Starts over with cards that are all closed, which openAll needs.
    deal();
    turnOver();
    const int64_t ingots = held(20);
    EXPECT_EQ(openAll().cardItems.size(), 8u);
    EXPECT_EQ(held(20), ingots - 400) << "one by one they cost 500";
    std::string piecesDealt;
    // Two deals are made already, so these are the third to the sixteenth.
    for (int i = 2; i < 16; ++i) {
        for (const auto& [position, card] : deal().cardItems)
            if (card.itemId == pieces) piecesDealt += std::to_string(card.count) + " ";
        turnOver();
        // The card without an item never lies in the last place, where no card would follow it.
        EXPECT_NE(openAll().cardItems.at(8).itemId, 0) << "the last has nothing to double";
    }
    // The pieces grow after every five deals: 5, then 10, then 20. The first two deals aren't in
    // the text, so it begins with three fives, and the sixteenth deal is back at 5.
    EXPECT_EQ(piecesDealt, "5 5 5 10 10 10 10 10 20 20 20 20 20 5 ");
}

// The first tier asks for no payment and the second is open after paying 8, while the third stays
// closed. Each gives one piece, two in all.
TEST_F(Oracle, TalismansComeForWhatWasRecharged) {
    const auto take = [&](int tier) {
        return him().ask<STRUCT_NCS_ACTIVITY_BUGUA_STATE>(STRUCT_NS_ACTIVITY_BUGUA_RECEIVE{tier}).result == 0;
    };
    order("event open 756040");
    const int64_t before = held(119);
    EXPECT_TRUE(take(1));
    EXPECT_FALSE(take(1) || take(2) || take(99));
    his("pay 8");
    EXPECT_TRUE(take(2));
    EXPECT_FALSE(take(3));
    EXPECT_EQ(held(119), before + 2);
}

// ================================================================ The pages

struct FortunePages : Events {
    FortunePages() {
        logInAgain("veteran");
        for (const int event : {cardsEvent, wishesEvent, oracleEvent}) order(format("event open %d 9d", event));
    }
    // Goes through the hub to the panel of one event and gives it time to appear.
    static void toPanel(ActivityChooseCCB_Type entry) { toHub(), choose(entry), play::wait(0.5f); }
    static RoleDrawEvents& state() { return role<RoleDrawEvents>(); }
};

// The board only comes after a hero is chosen. Its button has to bring him back to the panel from
// which he entered.
TEST_F(FortunePages, ThePlusBesideTheOraclesStonesLeadsToThem) {
    toPanel(HubEntry::Divination);
    tap("enter");
    play::wait(1);
    tap("miHero1");
    tap("sureBtn");
    play::wait(1);
    tap("GetClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("Activity_HeroDivineEnter"));
}

TEST_F(FortunePages, ATornBagShowsItsThreeCards) {
    // Finishes one task on the server; its points must still be fetched on the page, and 15 of
    // them are too few for a bag.
    server().happen([](server::Player& p, server::Answer& a) { server::did(p, server::Deed::Levy, 2, a); });
    toPanel(HubEntry::CardCollection);
    tap("Activity_choukaCCB.lingquBtn");
    play::wait(0.5f);
    EXPECT_TRUE(says("ACTIVITY_COLLECT_CARD_POINT_ADD"));
    EXPECT_EQ(text("pointCount"), "15/120");
    tap("takeCardBagBtn");
    EXPECT_TRUE(says("COLLECT_CARD_NO_POINT"));
    // A second finished task brings enough for the first bag, which light1 shows.
    server().happen([](server::Player& p, server::Answer& a) { server::did(p, server::Deed::Recruit, 2, a); });
    play::wait(0.5f);
    tap("Activity_choukaCCB.lingquBtn");
    play::wait(0.5f);
    EXPECT_TRUE(shown("light1"));
    tap("takeCardBagBtn");
    play::wait(1);
    EXPECT_TRUE(shown("cardBag1") && !shown("cardBag2"));
    // The same tap closes the effect later on. While the bag is still being opened it must do
    // nothing.
    play::tap({320, 200});
    EXPECT_TRUE(shown("Activity_chouka_effect")) << "it isn't open yet";
    play::wait(3);
    // Compares the pictures and not the numbers, so three cards drawn alike would be noticed.
    std::set<std::string> pictures;
    for (int i = 1; i <= 3; ++i) pictures.insert(play::picture(format("Activity_chouka_effect.card%d", i)));
    EXPECT_EQ(pictures.size(), 3u);
    play::tap({320, 200});
    play::wait(1);
    EXPECT_FALSE(shown("Activity_chouka_effect"));
    EXPECT_FALSE(shown("Activity_chouka.card1"));
}

TEST_F(FortunePages, AWishFliesToTheNextStar) {
    // The number picks one of several buttons with the same name. Each wish has to be confirmed
    // before it is sent.
    const auto makeWish = [](int number) {
        tap("Activity_7starsItem.wish", number);
        play::wait(0.5f);
        tap("OKButton");
        play::wait(0.5f);
    };
    toPanel(HubEntry::SevenStars);
    EXPECT_TRUE(shown("unlock1") && !shown("unlock2"));
    makeWish(2);
    // Half a second after the confirmation the wish is still on its way, and a second one may not
    // even be asked about.
    tap("Activity_7starsItem.wish");
    play::wait(0.5f);
    EXPECT_FALSE(shown("CommonConsumeTip")) << "the first one still flies";
    play::wait(1);
    // The wish came from the second button but lands on the first star: stars fill in the order in
    // which wishes are made.
    EXPECT_TRUE(shown("wish1") && !shown("wish2"));
    tap("Activity_7starsItem.wish");
    EXPECT_TRUE(says("ACTIVITY_QIXINGXUYUAN_NO"));
    order("skip 1d");
    play::wait(1);
    // A copy, since the list in the role may change when he takes the gifts.
    const sXuYuanlog wish = state().wishes.wishes.at(0);
    const int before = Role::self()->GetItemCountByItemId(wish.itemId);
    tap("receive");
    play::wait(1);
    EXPECT_EQ(Role::self()->GetItemCountByItemId(wish.itemId), before + wish.count);
    EXPECT_FALSE(shown("wish1"));
}

// Goes through the whole board once, logs in again in the middle and expects the same open cards.
// Then it tries the ways in which the board could be lost: the choice of another hero, and an
// answer that can't be understood.
TEST_F(FortunePages, TheOraclesBoardIsStillThereAfterANewLogin) {
    toPanel(HubEntry::Divination);
    tap("enter");
    play::wait(1);
    tap("sureBtn");
    EXPECT_TRUE(says("BUGUA_PLEASE_CHOOSEHERO"));
    tap("miHero1");
    tap("sureBtn");
    play::wait(1);
    tap("SendClick");
    play::wait(1.2f);
    EXPECT_EQ(count("Activity_HeroDivineCCB.NodeItem"), 8);
    tap("miTurnOver");
    play::wait(3.5f);
    // Once turned over, no item may be seen any more, while all eight were visible before.
    EXPECT_EQ(count("Activity_HeroDivineCCB.NodeItem"), 0);
    EXPECT_TRUE(shown("lblFree") && shown("rechargeBtn"));
    // The first card is free and opens without a question; the second one below costs something
    // and has to be confirmed.
    tap("miBack5");
    play::wait(0.6f);
    EXPECT_TRUE(shown("CCBItem5") && !shown("miBack5") && !shown("rechargeBtn"));
    tap("miBack2");
    play::wait(0.5f);
    tap("OKButton");
    play::wait(1);
    // Copied before the new login fills the role afresh, so that old and new can be compared.
    const auto cards = state().divineCardItems;
    EXPECT_EQ(cards.size(), 2u);

    logInAgain("veteran");
    toPanel(HubEntry::Divination);
    tap("enter");
    play::wait(1);
    EXPECT_EQ(contents({cards.begin(), cards.end()}), contents({state().divineCardItems.begin(), state().divineCardItems.end()}));
    EXPECT_TRUE(shown("CCBItem5") && shown("CCBItem2") && shown("miBack1"));
    tap("ChooseHeroClick");
    play::wait(0.5f);
    EXPECT_TRUE(shown("CommonConsumeTip"));
    tap("CancelButton");
    play::wait(0.5f);

    // He agrees to choose anew and marks another hero, but closes the page without confirming.
    // Only the confirmation may change the hero and give up the cards.
    const int hero = state().divineHeroId;
    tap("ChooseHeroClick"), play::wait(0.5f);
    tap("OKButton"), play::wait(0.5f);
    tap("miHero2");
    tap("closeClick"), play::wait(0.5f);
    EXPECT_EQ(state().divineHeroId, hero);
    EXPECT_TRUE(shown("CCBItem5") && shown("miBack1")) << "who looks at the other heroes keeps his cards";

    server().answer([](const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD&, server::Answer& a) {
        a.reply(STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES{});    // neither success nor a known refusal
    });
    tap("NoAniButton");
    tap("miBack1");
    EXPECT_TRUE(says("BUGUA_OPENCARD_FAIL"));
    // The refused card must stay closed and the open one open.
    EXPECT_TRUE(shown("CCBItem5") && shown("miBack1"));
    tap("backBtn");
    play::wait(1);
    EXPECT_TRUE(shown("ActivityLayer"));
}

// The server has done what he asked for, and its answer is lost with the line.
TEST_F(FortunePages, FindEverythingAgainAfterACutLine) {
    // Taps with the line about to break and waits until he is back in the game. For up to ten
    // rounds it confirms the message if there is one and otherwise waits a second. At the end
    // nothing may be left locked.
    const auto lose = [this](const char* button) {
        server().cut(1);
        tap(button);
        play::wait(2);
        for (int i = 0; i < 10 && !shown("GameMainLayer"); ++i) shown("miOK") ? tap("miOK") : play::wait(1);
        play::wait(1);
        EXPECT_FALSE(stage::TouchLock::any() || mainScene().isWaittingLayerOn()) << button;
    };
    // After the new login the test can't rely on where he is, so it goes over the main page.
    const auto goTo = [](ActivityChooseCCB_Type entry) { mainScene().enterMainPage(), play::wait(0.5f), toPanel(entry); };
    // Which cards a bag holds is chance, so all nine kinds are added up.
    const auto cardsHeld = [] {
        int all = 0;
        for (int card = 910001; card <= 910009; ++card) all += held(card);
        return all;
    };
    server().happen([](server::Player& p, server::Answer& a) {
        for (const auto deed : {server::Deed::Levy, server::Deed::Recruit}) server::did(p, deed, 2, a);
    });
    goTo(HubEntry::CardCollection);
    for (int i = 0; i < 2; ++i) tap("Activity_choukaCCB.lingquBtn"), play::wait(0.5f);
    const int before = cardsHeld();
    lose("takeCardBagBtn");
    // The bag was opened once, though he never saw the answer: three cards, neither none nor six.
    EXPECT_EQ(cardsHeld(), before + 3);
    goTo(HubEntry::CardCollection);
    EXPECT_FALSE(shown("Activity_chouka.card1"));

    goTo(HubEntry::SevenStars);
    tap("Activity_7starsItem.wish");
    play::wait(0.5f);
    lose("OKButton");
    goTo(HubEntry::SevenStars);
    EXPECT_TRUE(shown("wish1") && !shown("wish2"));

    // Each step of the board is lost in turn and looked for again: eight cards face up after the
    // deal, none after turning over, and card 5 alone after the first opening.
    const auto toBoard = [&] { goTo(HubEntry::Divination), tap("enter"), play::wait(1); };
    toBoard();
    tap("miHero1");
    tap("sureBtn");
    play::wait(1);
    lose("SendClick");
    toBoard();
    EXPECT_EQ(count("Activity_HeroDivineCCB.NodeItem"), 8);
    lose("miTurnOver");
    toBoard();
    EXPECT_EQ(count("Activity_HeroDivineCCB.NodeItem"), 0);
    lose("miBack5");
    toBoard();
    EXPECT_TRUE(shown("CCBItem5") && !shown("miBack5") && shown("miBack1"));
}

TEST_F(FortunePages, TakeAnyNumberOfTheServer) {
    mainScene().enterActivity_HeroDivineLayer(25021);
    play::wait(1);
    // 9 is one more than there are cards on the board; the others are the ends of int and the
    // numbers below the first card.
    for (const int wild : {INT_MIN, -1, 0, 9, INT_MAX}) {
        SCOPED_TRACE(wild);
        server().push(
            STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO{.result = 1, .dealCount = wild, .dealt = true, .heroId = wild, .openCost = wild});
        play::wait(2);
        STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES opened{1, wild, wild, wild, true, {{wild, {16, wild}}}, {{wild, wild}}};
        // The same type of answer is used under two message ids, so it is sent by number, once for
        // each.
        for (const uint32_t id : {8000126, 8000165}) server().push(id, wire::field(opened));
        play::wait(1);
    }
    toPanel(HubEntry::CardCollection);
    for (const int wild : {INT_MIN, -1, 9, INT_MAX}) {
        STRUCT_NS_ACTIVITY_COLLECT_CARD_INFO cards{true, wild, wild, wild, wild, 1, {{wild, wild}}};
        server().push(cards);
        play::wait(0.3f);
        // Nothing is known about how such numbers should look; the page only has to be there
        // still.
        EXPECT_TRUE(shown("Activity_chouka"));
    }
}

struct FortuneLooks : Looks {
    FortuneLooks() : Looks(false) {
        enter("veteran");
        becomeGreat(longName);
        for (const int event : {cardsEvent, wishesEvent, oracleEvent}) order(format("event open %d 9d", event));
    }
    // Chooses the entry by broadcast and not by a tap, so the picture doesn't depend on where the
    // entry stands in the list.
    static void panel(ActivityChooseCCB_Type entry, const char* name) {
        mainScene().enterActivityLayer();
        play::wait(1);
        calls::showHubList();
        broadcast(hubEntryChosen, entry);
        look(name);
    }
};

TEST_F(FortuneLooks, CardsWishesAndTheOracle) {
    panel(HubEntry::CardCollection, "Activity_chouka");
    mainScene().enterChouKaHelp();
    look("Activity_choukaHelp");
    panel(HubEntry::SevenStars, "Activity_7stars");
    mainScene().openActivity7StarHelp();
    look("Activity_7stars_help");
    panel(HubEntry::Divination, "Activity_HeroDivineEnter");
    mainScene().enterActivity_HeroDivineLayer(25021);
    look("Activity_HeroDivineLayer");
    mainScene().enterActivity_HeroDivineChooseCCB();
    look("Activity_HeroDivineChooseHero");
    mainScene().enterActivity_HeroDivineHelp();
    look("Activity_HeroDivineHelp");
    // The log is given its lines directly: one with a large number and one that ends in zeros.
    mainScene().enterActivity_HeroDivineLog({{{1, 25021, 722011, 99999}, {1, 25021, 0, 0}}});
    look("Activity_HeroDivineLog");
}

}    // namespace

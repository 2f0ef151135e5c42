// Gifts for coming: the monthly sign-in, the packs for days with a login, and the cards and cakes that money buys.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/logingifts.h"
#include "protocol/rechargegifts.h"
#include "protocol/signin.h"

using Welcomes = Events;

// Each test plays a whole visit against the test's own server: orders open an event and move the
// clock, taps on named controls take the gift, and then the screen, the role's state and the mail
// are checked. Where a page wouldn't offer something, the request goes to the server directly, so
// that its refusal is tested apart from the page's. The fixture PagesOfGifts puts three of the
// events into one table and runs them all through a full bag and a cut line. Events open only by
// order, so every test starts with the ones that it needs.
static constexpr int monthSign = 752026, loginPacks = 752036, faithfulDays = 752066, cakes = 752052, birthday = 752027;
// These are the numbers that recharge() and the "pay" order take. Cakes count up from firstCake:
// the one at index 1 of the list is paid for with 18 + 1 = 19.
static constexpr int monthCard = 1, advancedTrack = 32, extremeTrack = 33, firstCake = 18;

static const RoleSignInInfo& signedDays() { return role<RoleLoginEvents>().signIn; }

// ================================================================ The monthly sign-in

TEST_F(Welcomes, MissedDaysOfTheMonthCanBeSigned) {
    order(format("event open %d 30d", monthSign));
    // Six days on, it is day 7. Days 1 to 7 can be signed, which makes the seven effects below,
    // and item 8 is the first day that hasn't come.
    order("skip 6d");
    toHub();
    tap("qiandao");
    EXPECT_EQ(text("Activity_MonthCCB.day", 1), "Day 1");
    EXPECT_EQ(count("Activity_MonthCCB.today"), 1);
    EXPECT_EQ(count("kelingquEffect"), 7);
    tap("Activity_MonthCCB.item", 2);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(signedDays().normalDays, std::vector{2});
    EXPECT_EQ(count("yilingqu"), 1);
    tap("Activity_MonthCCB.item", 8);    // it hasn't come yet
    // A day that can't be taken shows what it holds instead. Both halves count: the info is up,
    // and no gift came with it.
    EXPECT_TRUE(shown("BagItemInfo") && !gotAGift());
}

TEST_F(Welcomes, TheServerRefusesWhatCanNotBeSigned) {
    order(format("event open %d 30d", monthSign));
    // It is the first day, so day 2 hasn't come, and 0 and -1 are no days. Tracks 2 and 3 aren't
    // paid for, and 0 and 4 lie outside the tracks 1 to 3.
    const struct {
        int track, day;
    } refused[] = {{1, 2}, {1, 0}, {1, -1}, {2, 1}, {3, 1}, {0, 1}, {4, 1}};
    for (const auto& ask : refused) {
        mainScene().request(STRUCT_NC_AVTIVITY_ROLE_SIGNIN{ask.track, ask.day});
        EXPECT_FALSE(gotAGift()) << ask.track << ' ' << ask.day;
    }
    // The first pass shows that a proper request does get its gift, so the refusals above weren't
    // a general failure. The second shows that the same day isn't paid twice.
    for (const bool first : {true, false}) {
        mainScene().request(STRUCT_NC_AVTIVITY_ROLE_SIGNIN{1, 1});
        EXPECT_EQ(gotAGift(), first);
    }
}

// Neither the hub nor the city has to be opened for it.
TEST_F(Welcomes, TheDotOfTheMonthFollowsWhatCanBeTaken) {
    const auto dot = [] { return Role::self()->hasActivityNotification(HubEntry::MonthSignIn); };
    order(format("event open %d 30d", monthSign));
    EXPECT_TRUE(dot());
    mainScene().request(STRUCT_NC_AVTIVITY_ROLE_SIGNIN{1, 1});
    EXPECT_TRUE(gotAGift());
    EXPECT_FALSE(dot());
    // Day 1 of the free track is taken, so nothing waits. The month card has to come before the
    // advanced track, which then brings a day 1 of its own, and with it the dot.
    recharge(monthCard);
    recharge(advancedTrack);
    EXPECT_TRUE(dot());
}

TEST_F(Welcomes, APaidTrackNeedsAMonthCardAndOpensAllDaysThatHaveCome) {
    order(format("event open %d 30d", monthSign));
    order("skip 2d");
    toHub();
    tap("qiandao");
    tap("OnAdvancedTagClick");
    EXPECT_EQ(text("cost_txt1"), "¥198");
    EXPECT_TRUE(shown("condition_txt1"));
    tap("Activity_MonthCCB.item", 1);
    EXPECT_TRUE(says("SIGN_TYPE_HIGH_LOCKED"));
    // The server's answer to an order is empty when it is carried out, so any text here means that
    // the payment was refused.
    EXPECT_NE(server().order(format("pay %d", advancedTrack)), "") << "without a month card";
    tap("OnActiveBtn1Click");
    EXPECT_TRUE(shown("CommonConsumeTip_new"));
    tap("OnCloseBtnClick");
    play::wait(0.5f);

    recharge(monthCard);
    EXPECT_FALSE(shown("condition_txt1"));
    // The same button only brought up a tip before. With the month card it goes on to the payment,
    // which must be settled before the state is read.
    tap("OnActiveBtn1Click");
    settle();
    EXPECT_TRUE(signedDays().advancedOpen && !signedDays().extremeOpen);
    EXPECT_FALSE(shown("AdvancedNotAct"));
    tap("Activity_MonthCCB.item", 1);
    EXPECT_TRUE(gotAGift());
    EXPECT_NE(server().order(format("pay %d", advancedTrack)), "") << "twice";
    tap("OnExtremeTagClick");
    tap("Activity_MonthCCB.item", 1);
    EXPECT_TRUE(says("SIGN_TYPE_SUPER_LOCKED"));
    recharge(extremeTrack);
    EXPECT_TRUE(signedDays().extremeOpen);
    // Three days have come and only day 1 of the advanced track was taken, so both paid tracks
    // still owe him something. The mail with the highest key is read as the newest.
    close(monthSign);
    EXPECT_EQ(Role::self()->mails.rbegin()->second.title, "Monthly Sign-in") << "what he has paid for comes by mail";
}

TEST_F(Welcomes, TheOfferFollowsASignInOnceADay) {
    order(format("event open %d 30d", monthSign));
    recharge(monthCard);
    order("skip 5d");
    // Signs a day and tells whether the offer is up half a second later. Whether the gift came
    // isn't checked here.
    const auto sign = [&](int day) {
        mainScene().request(STRUCT_NC_AVTIVITY_ROLE_SIGNIN{1, day});
        gotAGift();
        play::wait(0.5f);
        return shown("Activity_month_advanced");
    };
    EXPECT_FALSE(sign(2));
    EXPECT_TRUE(sign(5));
    EXPECT_EQ(text("Activity_month_advanced.num", 1), "12") << "six times two";
    tap("closeBtn");
    play::wait(0.5f);
    // Day 1 is a missed day that can still be signed. Only the offer is held back, as day 5 has
    // already brought it up today.
    EXPECT_FALSE(sign(1)) << "it has been shown today";
}

TEST_F(Welcomes, AnOpenPageFollowsTheNextPeriod) {
    order(format("event open %d 1d", monthSign));
    toHub();
    tap("qiandao");
    const int before = signedDays().period;
    // The event lasts one day, so the skip ends it while its page is open. The second opening
    // starts another period, and the page must still show all its days.
    order("skip 1d");
    order(format("event open %d 1d", monthSign));
    EXPECT_NE(signedDays().period, before);
    EXPECT_EQ(count("Activity_MonthCCB.day"), 30);
}

// ================================================================ Days with a login

TEST_F(Welcomes, OnePackADayInTheirOrder) {
    open(loginPacks);
    toHub();
    tap("ContinuousLogin");
    EXPECT_TRUE(enabled("miGet", 1) && !enabled("miGet", 2));
    play::tapTwice("miGet");
    EXPECT_TRUE(gotAGift());
    EXPECT_TRUE(shown("spAlready"));
    // A pack that is taken shows spAlready in place of its button, so the first miGet is now the
    // one of the second pack.
    EXPECT_FALSE(enabled("miGet", 1)) << "the second one is for tomorrow";
    mainScene().request(STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD{2});
    play::wait(0.3f);
    EXPECT_TRUE(says("EQUIP_LVUP_GOLD_UNKNOWN"));
    order("skip 1d");
    play::wait(0.5f);
    EXPECT_TRUE(enabled("miGet", 1)) << "the page has heard of the new day";
    tap("miGet");
    EXPECT_TRUE(gotAGift());
    // The request is held until the event has closed, so the server judges it too late. The player
    // must hear of it and get nothing.
    server().hold(STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD::message_id_);
    order("skip 1d");
    play::wait(0.5f);
    tap("miGet");
    close(loginPacks);
    server().release();
    EXPECT_FALSE(gotAGift());
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

TEST_F(Welcomes, ThePrivilegeDoublesFaithfulDays) {
    order(format("event open %d 14d", faithfulDays));
    toLimitedHub();
    tap("TotalLogin");
    tap("TakeButton", 1);
    EXPECT_TRUE(gotAGift());
    tap("TakeButton", 1);
    EXPECT_TRUE(says("PLEASE_BUY_PRIVILEGE"));
    EXPECT_FALSE(enabled("TakeButton", 2));
    tap("UPStep");
    settle();
    EXPECT_TRUE(shown("NodeAct"));
    tap("TakeButton", 1);
    EXPECT_TRUE(gotAGift());
    // The row keeps its button after the free gift, because the privilege has a second one. Only
    // when both are taken does it move from first to seventh place.
    EXPECT_EQ(text("lblDayth", 7), "1") << "what is taken wholly stands last";

    order("skip 1d");
    const int before = value(RV_YUANBAO);
    close(faithfulDays);
    EXPECT_EQ(Role::self()->mails.rbegin()->second.title, "Faithful Days") << "what he has paid for comes by mail";
    // Day 2 came and wasn't taken, so it goes out by mail. The ingots stay as they were, since
    // closing the event doesn't pay them out directly.
    EXPECT_EQ(value(RV_YUANBAO), before);
    tap("TakeButton", 1);
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

struct PagesOfGifts : Welcomes {
    struct Page {
        int event;
        void (*hub)();
        const char *entry, *button;
    };
    std::vector<Page> pages{{monthSign, toHub, "qiandao", "Activity_MonthCCB.item"},
                            {loginPacks, toHub, "ContinuousLogin", "miGet"},
                            {faithfulDays, toLimitedHub, "TotalLogin", "TakeButton"}};
};

TEST_F(PagesOfGifts, LoseNothingToAFullBag) {
    constexpr int sword = 10001;
    for (const Page& page : pages) order(format("event open %d 14d", page.event));
    // Fills the bag exactly, which counts on each sword taking a place of its own: with 40 places
    // left, 40 swords are given.
    order(format("give %d %d", sword, bagLimit - Role::self()->bag.getAllStackNum()));
    const auto visitAll = [this] {
        std::vector<bool> got;
        for (const Page& page : pages) {
            toEntry(page.hub, page.entry);
            // On the second visit a gift that was taken may have left its button disabled. That
            // page then counts as false.
            if (enabled(page.button)) tap(page.button);
            got.push_back(gotAGift());
        }
        return got;
    };
    const std::vector<bool> whenFull = visitAll();
    server().happen([](server::Player& p, server::Answer&) {
        // The numbers are collected first, as removing swords while walking through items() could
        // invalidate the iterator.
        std::vector<int64_t> swords;
        for (const auto& [uuid, item] : p.items())
            if (item.itemId == sword) swords.push_back(uuid);
        for (const int64_t uuid : swords) p.remove(uuid);
    });
    std::vector<bool> later = visitAll();
    // Each page must give in exactly one of the two visits. If the full bag gave {true, false,
    // true}, the second has to give {false, true, false}, so a lost gift and a doubled one both
    // fail.
    later.flip();
    EXPECT_EQ(whenFull, later) << "each gift comes once";
}

TEST_F(PagesOfGifts, LoseNothingWithTheLine) {
    for (const Page& page : pages) {
        SCOPED_TRACE(page.entry);
        order(format("event open %d 14d", page.event));
        toEntry(page.hub, page.entry);
        // The server falls silent before the tap, so the request gets no answer before the line is
        // cut. It must speak again before the login, which needs its answers.
        server().setSilent(true);
        tap(page.button);
        server().cut();
        play::wait(1);
        server().setSilent(false);

        enter("comrade");
        for (const bool first : {true, false}) {
            toEntry(page.hub, page.entry);
            // The first tap is made without asking, so a button that was wrongly left disabled
            // fails the test instead of being passed over.
            if (first || enabled(page.button)) tap(page.button);
            EXPECT_EQ(gotAGift(), first);
        }
    }
}

// ================================================================ The week card, and the birthday

TEST_F(Welcomes, TheWeekCardPaysOnceADay) {
    mainScene().enterSongWeekLayer_Card();
    play::wait(0.5f);
    EXPECT_TRUE(shown("rechargejindu") && !shown("surplus"));
    // A cancelled payment must leave the page up, with a button that can be tapped again.
    simulatedPhone().payment = SimulatedPhone::Cancel;
    tap("rechargeBtn");
    play::wait(1);
    EXPECT_TRUE(shown("Activity_SuperWeek"));
    simulatedPhone().payment = SimulatedPhone::Success;
    tap("rechargeBtn");
    play::wait(1);
    EXPECT_TRUE(gotAGift()) << "though he hasn't closed it";
    for (const int day : {0, 1}) {
        mainScene().enterSongWeekLayer_Card();
        play::wait(0.5f);
        // The card shows 7 on its first day and 6 on the second.
        EXPECT_EQ(text("Activity_SuperWeek.day"), std::to_string(7 - day));
        const int before = value(RV_YUANBAO);
        tap("lingqu");
        EXPECT_TRUE(gotAGift());
        EXPECT_EQ(value(RV_YUANBAO), before + 60);
        mainScene().enterSongWeekLayer_Card();
        play::wait(0.5f);
        EXPECT_FALSE(enabled("lingqu"));
        order("skip 1d");
        play::wait(0.5f);
        EXPECT_TRUE(enabled("lingqu")) << "at midnight, too";
    }
}

TEST_F(Welcomes, ACakeIsBoughtThenTaken) {
    open(cakes);
    toHub();
    tap("BirthdayGift");
    tap("BuyBtn", 2);
    settle();
    EXPECT_TRUE(role<RoleGameEvents>().birthdayGiftList[1].bought);
    EXPECT_NE(server().order(format("pay %d", firstCake + 1)), "") << "each once";
    // The button that bought the cake now hands it over.
    tap("BuyBtn", 2);
    play::wait(1);
    EXPECT_TRUE(shown("RewardItemInfo"));
    EXPECT_EQ(held(752412), 1);
    // Index 1 is already taken, 0 isn't bought and -1 is no index. None of them may add a cake, so
    // the two kinds together still make 1.
    mainScene().getBirthGift(1);
    mainScene().getBirthGift(0);
    mainScene().getBirthGift(-1);
    play::wait(0.5f);
    EXPECT_EQ(held(752412) + held(752411), 1);

    // This cake is paid for and left untaken, so that closing the event has something to send.
    recharge(firstCake);
    close(cakes);
    EXPECT_EQ(Role::self()->mails.rbegin()->second.title, "Birthday Packs");
}

TEST_F(Welcomes, TheAnniversaryOpensByItselfAndLeadsOn) {
    open(birthday);
    open(cakes);
    mainScene().enterMainPage();
    play::wait(0.5f);
    EXPECT_TRUE(shown("BirthdayLayer"));
    tap("Activity_jijinClick");
    EXPECT_TRUE(says("MOSHEN_TIAOZHAN_NOT_OK"));
    open(loginPacks);
    tap("Activity_gratitudeClick");
    play::wait(1);
    EXPECT_TRUE(shown("Activity_BirthdayGift"));
    // The layer opened by itself on the first arrival. Coming back to the main page mustn't bring
    // it up again.
    mainScene().enterMainPage();
    play::wait(0.5f);
    EXPECT_FALSE(shown("BirthdayLayer"));
}

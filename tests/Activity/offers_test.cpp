// What the hubs and the city sell and give, played against our server.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Activity/Offers/SalePackCells.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/event.h"
#include "protocol/offer.h"
#include "protocol/rechargereturn.h"
#include "protocol/skygift.h"

using Offers = Events;

// ================================================================ Rebates

TEST_F(Offers, ARebateCountsFromItsBeginAndPaysEachTierOnce) {
    // Paid before the event opens, so it must not count: the first tier still reads 0/30
    // afterwards, though 98 would have filled it.
    recharge(pay98);
    open(rebate);
    toLimitedHub();
    tap("chongzhihuikui");
    EXPECT_EQ(text("progress"), "0/30");
    EXPECT_FALSE(enabled("lingquBtn"));
    recharge(pay98);
    // The 98 paid in the run fill the first tier, whose display stops at its own 30. The second
    // shows the true sum, 98/100, and so lacks 2.
    EXPECT_EQ(text("progress", 1), "30/30");
    EXPECT_EQ(text("progress", 2), "98/100");
    EXPECT_EQ(text("needMoreRMBLabel", 2), textOf("ACTIVITY_KAIFUFANLI_NEED_RMB", 2));

    // Two quick taps may send two claims, but the three tokens must arrive once.
    play::tapTwice("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(greenToken), 3);
    EXPECT_EQ(count("yilingquLabel"), 1);
    // Both claims go directly to the server. Tier 1 has been paid and tier 2 is short by 2, and
    // each refusal must give its own reason.
    for (const auto& [tier, why] :
         {std::pair{1, "ACTIVITY_CHONGZHIHUIKUI_TAKED"}, {2, "ACTIVITY_CHONGZHIHUIKUI_MONEY_NOT_ENOUGH"}}) {
        mainScene().request(STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST{tier});
        EXPECT_FALSE(gotAGift());
        EXPECT_TRUE(says(why));
    }

    open(rebate);    // a new run
    EXPECT_EQ(text("progress"), "0/30");
    EXPECT_EQ(count("yilingquLabel"), 0);
}

TEST_F(Offers, ALateClaimIsRefused) {
    open(rebate);
    recharge(pay30);
    toLimitedHub();
    tap("chongzhihuikui");
    // Holds the claim back on its way, so that the event ends between the tap and the server's
    // decision. The order is the point of the test: tap, close, release. What counts is the moment
    // the claim is handled, not the moment it was made.
    server().hold(STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST::message_id_);
    tap("lingquBtn");
    close(rebate);
    server().release();
    EXPECT_FALSE(gotAGift());
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    EXPECT_EQ(held(greenToken), 0);
    EXPECT_EQ(count("lingquBtn"), 0);
}

TEST_F(Offers, TheDailyRebateBeginsAnewAtMidnight) {
    open(dailyRebate);
    recharge(pay6);
    EXPECT_TRUE(shown("AmassRechargeBtn.Tip"));
    tap("AmassRecharge");
    play::wait(1);
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    // The payment of 6 counts towards all tiers of the day, not just the one claimed. After
    // midnight the first tier is back at 0/6 and can be earned again, with its mark gone.
    EXPECT_EQ(text("progress", 2), "6/30");
    order("skip 1d");
    EXPECT_EQ(text("progress", 1), "0/6");
    EXPECT_EQ(count("yilingquLabel"), 0);
}

TEST_F(Offers, EachDayWithAPaymentCountsOnce) {
    open(rechargeDays);
    toLimitedHub();
    tap("TotalRMBDays");
    // Two payments on one day make one day, hence 1/2 and not 2/2.
    recharge(pay6), recharge(pay30);
    EXPECT_EQ(text("progress", 2), "1/2");
    // Leaves a whole day without a payment. The days needn't follow each other, so the next
    // payment still brings the count to 2.
    order("skip 2d");
    recharge(pay6);
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    // The first tier, 1/1, has been claimed and moves to the end of the five. The tier for two
    // days therefore takes its place at the head, and all others move up by one.
    EXPECT_EQ(text("progress", 1), "2/2");
    EXPECT_EQ(text("progress", 2), "2/3");
    EXPECT_EQ(text("progress", 5), "1/1") << "what is taken goes last";
    EXPECT_EQ(held(greenToken), 3);
}

TEST_F(Offers, TheOpeningRebateNeedsItsEvent) {
    recharge(pay30);
    toHub();
    choose(HubEntry::RechargeGrowthPlan);
    tap("lingquBtn");
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
    // The test clock starts on 1/7 at 10:00, so 14 hours lead exactly to 1/8. Two days from there
    // end on 1/10, which gives round dates for the label at the end. The event opened is the one
    // the fund uses as well.
    order("skip 14h");    // midnight
    order(format("event open %d 2d", fund));
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(count("yilingquLabel"), 1);
    EXPECT_EQ(text("time"), "1/8 to 1/10");
}

TEST_F(Offers, TheRowWordsEachKind) {
    // Written directly into the role's data: this test is about the wording of a row and needs no
    // server. The level isn't set, and the cases below count on the 60 he has.
    role<RoleEvents>().activityBlock.totalCost = 70;
    role<RoleLoginEvents>().loginDays.days = 4;
    // The kinds differ in how they show a surplus: 70 spent against a tier of 50 reads 50/50,
    // while level 60 against 40 reads 60/40. The missing part is a difference for costs, 100 - 70
    // = 30, but the full goal for levels and logins.
    const struct {
        RewardTier tier;
        std::string missing, progress;
    } cases[] = {{{TierKind::TotalCost, 100, 100}, textOf("ACTIVITY_COST_NEED_RMB", 30), "70/100"},
                 {{TierKind::TotalCost, 50, 50}, textOf("ACTIVITY_RECHARGE_CAN_GET"), "50/50"},
                 {{TierKind::LevelRush, 61, 61}, textOf("ACTIVITY_LIMITLEVEL", 61), "60/61"},
                 {{TierKind::LevelRush, 40, 40}, textOf("ACTIVITY_RECHARGE_CAN_GET"), "60/40"},
                 {{TierKind::TotalLogin, 7, 7}, textOf("LOGIN_TOTAL_CAN_GET", 7), "4/7"}};
    // One row serves all cases, so each setData() must also replace what the tier before it left
    // behind, such as an enabled button.
    auto* row = Activity_chongzhi_chengzhangItemCCB::createInstance();
    row->setPosition(40, 400);
    mainScene().addChild(row, 1000);
    for (const auto& c : cases) {
        row->setData(c.tier);
        EXPECT_EQ(text("needMoreRMBLabel"), c.missing);
        EXPECT_EQ(text("Activity_chongzhi_chengzhangItemCCB.progress"), c.progress);
        EXPECT_EQ(enabled("lingquBtn"), c.missing == textOf("ACTIVITY_RECHARGE_CAN_GET"));
    }
}

TEST_F(Offers, TheThreeGiftsComeDayByDay) {
    logInAgain("graduate");
    recharge(pay30);
    mainScene().enterSumRechargeLayer();
    play::wait(0.5f);
    // With 30 paid, a tap explains that 70 are missing, so the gifts open at 100. The next 98 make
    // 128, and the button to pay more disappears.
    tap("getBtn1");
    EXPECT_TRUE(play::reads(textOf("ACTIVITY_KAIFUFANLI_NEED_RMB", 70)));
    recharge(pay98);
    mainScene().enterSumRechargeLayer();
    play::wait(0.5f);
    EXPECT_FALSE(shown("Activity_sumRecharge.rechargeBtn"));
    EXPECT_FALSE(enabled("getBtn2"));
    tap("getBtn1");
    settle();
    EXPECT_EQ(held(purpleToken), 3);
    // The second gift belongs to the next day, and the server has to refuse it today even though
    // enough has been paid.
    mainScene().request(STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{2});
    EXPECT_FALSE(gotAGift());
    order("skip 1d");
    mainScene().enterSumRechargeLayer();
    play::wait(0.5f);
    EXPECT_TRUE(shown("Got1_1") && !enabled("getBtn1"));
    EXPECT_TRUE(enabled("getBtn2") && !enabled("getBtn3"));
}

// ================================================================ What money buys

TEST_F(Offers, TheFundPaysByLevel) {
    open(fund);
    toHub();
    tap("Chengzhangjihua");
    EXPECT_FALSE(enabled("lingquBtn"));
    mainScene().request(STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST{10});
    EXPECT_FALSE(gotAGift()) << "a refusal shows no gift";
    tap("buyBtn");
    settle();
    EXPECT_TRUE(shown("yigoumaiLabel"));
    // Five tiers are within his level and marked. The fifth can be claimed and the sixth can't,
    // which is checked below.
    EXPECT_EQ(count("mark_effect"), 5);

    const int before = value(RV_YUANBAO);
    // The double tap must pay the 1200 ingots once. Unlike in the rebate by days, the claimed tier
    // keeps its place, so index 5 still means the same row afterwards.
    play::tapTwice("lingquBtn", 5);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(value(RV_YUANBAO), before + 1200);
    EXPECT_FALSE(enabled("lingquBtn", 5));
    EXPECT_FALSE(enabled("lingquBtn", 6));
}

TEST_F(Offers, EachDoubleSellsOnceInARun) {
    const struct {
        int event;
        const char *entry, *picture;
        int kind, ingots;
    } cases[] = {{double30, "shuangbei", "sanshi", 10, 600},
                 {double50, "shuangbei_50", "wushi", 13, 1000},
                 {double100, "shuangbei_100", "yibai", 14, 2000}};
    for (const auto& c : cases) {
        // order() answers with an empty string when the payment went through, so any text at all
        // is a refusal.
        EXPECT_NE(server().order(format("pay %d", c.kind)), "") << "before its event";
        order(format("event open %d 3d", c.event));
        toHub();
        tap(c.entry);
        EXPECT_TRUE(shown(c.picture));
        // A run of three days that starts in the middle of a day touches four dates, and the page
        // shows 4.
        EXPECT_EQ(text("shengyutianshu"), "4");
        const int before = value(RV_YUANBAO);
        tap("rechargeBtn");
        settle();
        EXPECT_EQ(value(RV_YUANBAO), before + c.ingots);
        EXPECT_TRUE(shown("yigoumai") && !enabled("rechargeBtn"));
        EXPECT_NE(server().order(format("pay %d", c.kind)), "");
        // Opening the event again begins a new run, which forgets the purchase. Without a new run
        // the same payment was refused just above.
        open(c.event);
        EXPECT_TRUE(enabled("rechargeBtn"));
        tap("backBtn");
    }
}

TEST_F(Offers, TheCardsAreOfferedForTheFirstDays) {
    tap("superMonth");
    play::wait(0.5f);
    // Two days are left at the start. The seconds are left out of the comparison, because the
    // clock goes on while the page opens.
    EXPECT_TRUE(text("Time").starts_with("1d 23:59:"));
    tap("getBtn");
    settle();
    EXPECT_FALSE(shown("Activity_SuperMonthNew"));
    EXPECT_FALSE(shown("SuperMonthBtn") || shown("SuperKindBtn"));

    // The second card isn't offered right after the first is bought, but when the two days of the
    // first are over.
    order("skip 2d");
    play::wait(1);
    EXPECT_TRUE(shown("SuperKindBtn")) << "one after the other";
    mainScene().enterActivity_SuperKind();
    // The offer runs out while its page is open: the clock must stop at zero, and not go below it,
    // and the button must be locked. The way to the page is gone after the next login.
    order("skip 3d");
    play::wait(1);
    EXPECT_EQ(text("Time"), "00:00:00");
    EXPECT_FALSE(enabled("getBtn"));
    logInAgain();
    EXPECT_FALSE(shown("SuperKindBtn"));
}

TEST_F(Offers, TheValueCardBringsItsGiftOnceInARun) {
    open(valueCard);
    toHub();
    tap("chaozhiyueka");
    // Counted before the purchase. The card's gift comes by mail, and the further recharge below
    // mustn't send it again, so the total may grow by one.
    const size_t mails = Role::self()->mails.size();
    tap("rechargeBtn");
    settle();
    EXPECT_TRUE(shown("nodeBought") && !shown("rechargeBtn"));
    recharge(1);
    EXPECT_EQ(Role::self()->mails.size(), mails + 1);
    open(valueCard);
    EXPECT_TRUE(shown("rechargeBtn"));
    close(valueCard);
    play::wait(1);
    EXPECT_FALSE(shown("rechargeBtn") || shown("nodeBought")) << "he hasn't bought one in this run";
}

TEST_F(Offers, TheSuperMonthCardPaysForThirtyDays) {
    toHub();
    tap("supermonth");
    tap("recharge");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(purpleToken), 30);
    EXPECT_EQ(text("day"), "30");
    tap("lingqu");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("day"), "29");
    mainScene().request(STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_REQUEST{});
    EXPECT_FALSE(gotAGift());
    EXPECT_TRUE(says("SUPER_MONTH_CARD_TAKEN"));

    // The card counts days, not claims. It stood at 30 and went to 29 with the first claim; after
    // 29 days it reads 1, though nothing was claimed between. The two green tokens at the end
    // stand for two claims, so days he missed aren't made up for.
    order("skip 29d");
    EXPECT_EQ(text("day"), "1");
    tap("lingqu");
    settle();
    EXPECT_TRUE(shown("lingwan") && !shown("surplus") && !shown("recharge"));
    EXPECT_EQ(held(greenToken), 2);
    order("skip 1d");
    EXPECT_TRUE(shown("recharge") && !shown("lingwan"));
}

TEST_F(Offers, TheVipGiftsComeOnceADay) {
    toHub();
    choose(HubEntry::VipDayGift);
    tap("lingquBtn");
    EXPECT_TRUE(gotAGift());
    EXPECT_TRUE(shown("yilingqu") && !shown("lingquBtn"));
    // The price is read now, to be compared with the one for VIP 9 at the end, when the page must
    // offer a dearer pack without being opened again.
    const int before = value(RV_YUANBAO), price = std::stoi(text("tejia"));
    tap("Buy");
    // Nothing may be spent before he confirms, so the ingots are compared once before the question
    // is answered and once after.
    play::wait(0.5f);
    EXPECT_EQ(value(RV_YUANBAO), before);
    confirm();
    EXPECT_TRUE(gotAGift());
    EXPECT_LT(value(RV_YUANBAO), before);
    EXPECT_TRUE(shown("yigoumai"));
    setValue(RV_VIP, 9);
    EXPECT_GT(std::stoi(text("tejia")), price);
}

// ================================================================ Special offers

TEST_F(Offers, SpecialOffersRenewByTheirPeriod) {
    tap("SalePack");
    play::wait(1);
    EXPECT_TRUE(shown("TipTabWeek") && !shown("TipTabDay"));
    EXPECT_EQ(text("lblTitle"), "Rations of the day");
    tap("Buy");
    EXPECT_TRUE(gotAGift());
    // The offer he has just bought moved from the first place to the fourth, so the indexes used
    // from here on mean other rows than at the start.
    EXPECT_EQ(text("lblTitle", 4), "Rations of the day") << "what is sold out goes last";
    tap("Buy", 4);
    EXPECT_TRUE(says("TEHUI_NO_BUY_TIME"));
    tap("Buy", 3);
    EXPECT_TRUE(play::reads(textOf("TEHUI_NEED_VIP_LEVEL", 4)));
    // The payment is ordered past the page, so the server itself has to refuse it for his VIP
    // level.
    EXPECT_NE(server().order("pay 2005"), "");
    tap("Buy", 1);
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(text("Time_left"), "1");

    tap("Week");
    // It is 10:00, so midnight is 14 hours away and the week ends four days after that. One
    // skipped day renews the offers of the day but not those of the week; the four days skipped
    // later pass the end, as 5 days exceed 4 days and 14 hours.
    EXPECT_TRUE(text("CD_Week").starts_with("4d 13:59:"));
    tap("Buy");
    settle();
    order("skip 1d");
    EXPECT_EQ(count("NodeDid"), 1);
    tap("Day");
    EXPECT_EQ(count("NodeDid"), 0);
    tap("Month");
    EXPECT_EQ(count("lblTitle"), 2) << "the others are for higher VIP levels";
    tap("Week");
    order("skip 4d");
    EXPECT_EQ(count("NodeDid"), 0);
}

TEST_F(Offers, TheDailyBoxOpensOnceADay) {
    tap("SalePack");
    play::wait(1);
    const int before = value(RV_YUANBAO);
    tap("FreeDailyPack");
    EXPECT_TRUE(gotAGift());
    // Repeats the claim without the button. The stock is compared after both attempts, so a second
    // payment of 10 would show.
    mainScene().request(STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT{});
    EXPECT_FALSE(gotAGift());
    EXPECT_EQ(value(RV_YUANBAO), before + 10);
    EXPECT_TRUE(shown("NodeGotFreeDailyPack"));
    order("skip 1d");
    EXPECT_TRUE(shown("TipFreeDailyPack"));
}

TEST_F(Offers, WhatHasBecomeBuyableIsMarked) {
    // The marks are counted after the page has opened, and the visit itself uses them up: the
    // second visit finds none. Reaching VIP 4 makes one more offer buyable, and that one alone is
    // marked.
    const auto marksAtAVisit = [] {
        tap("SalePack");
        play::wait(1);
        const int marks = count("Activity_SalePack.TipSalePack");
        tap("backBtnClick");
        play::wait(1);
        return marks;
    };
    EXPECT_EQ(marksAtAVisit(), 3);
    EXPECT_EQ(marksAtAVisit(), 0);
    setValue(RV_VIP, 4);
    EXPECT_EQ(marksAtAVisit(), 1);
}

TEST_F(Offers, ThePlainRowSellsToo) {
    auto* row = Activity_SalePackCCB2::createInstance();
    row->setPosition(40, 400);
    mainScene().addChild(row, 1000);
    // The row hangs on the scene itself and not in the page that normally holds it, so the
    // priority of its touches has to be set here before its button can be tapped.
    PopNodeLayer::setSonTouchPriority(row, -300);
    row->setData(ActivityTeHuiGiftTableData::getById(4));
    EXPECT_EQ(text("lblCount"), "1");
    tap("Buy");
    settle();
    EXPECT_EQ(held(purpleToken), 1);
    tap("Buy");
    EXPECT_TRUE(says("TEHUI_NO_BUY_TIME"));
}

// ================================================================ Gifts

TEST_F(Offers, SkyGiftsAreEarnedOrBought) {
    // Paid before the event and therefore not counted. Otherwise the 30 below would make 128 and
    // could open more than the second gift.
    recharge(pay98);
    open(skyGifts);
    toHub();
    tap("TianGift");
    EXPECT_EQ(count("goumaiBtn"), 9);
    recharge(pay30);
    EXPECT_TRUE(enabled("goumaiBtn", 2) && !enabled("goumaiBtn", 3));
    EXPECT_EQ(text("neednum"), textOf("SKYGIFT_CHONGZHI", 30));
    tap("goumaiBtn", 2);
    play::wait(0.5f);
    dismiss(play::find("RewardItemInfo"));
    play::wait(0.5f);
    EXPECT_EQ(held(greenToken), 5);
    // Gift 2 has been taken and gift 3 isn't earned yet; one taken mark below shows that neither
    // request went through.
    for (const int refused : {2, 3}) mainScene().request(ACTIVITY_RECEIVE_SKYGIFT{refused});
    play::wait(0.2f);
    EXPECT_TRUE(says("GUBI_EXCHANGE"));
    EXPECT_EQ(count("lingqu1"), 1);

    // One ingot below the price of 500. The refusal comes without a question, while at exactly 500
    // he is asked and ends with 0.
    setValue(RV_YUANBAO, 499);
    tap("goumaiBtn", 7);
    EXPECT_TRUE(says("PVP_TOWER_NO_YUANBAO"));
    setValue(RV_YUANBAO, 500);
    tap("goumaiBtn", 7);
    confirm();
    settle();
    EXPECT_EQ(value(RV_YUANBAO), 0);
    EXPECT_EQ(held(purpleToken), 4);
    EXPECT_EQ(count("yigoumai"), 1);
}

TEST_F(Offers, OnlineSecondsAddUpOverLogins) {
    // Twenty minutes online count, the five hours after the logout don't. With 30 minutes needed,
    // the clock must stand just below ten when he returns, which is why the text begins with 09:5.
    order("skip 20m");
    mainScene().dealLoginOut();
    play::wait(0.2f);
    order("skip 5h");
    enter("comrade");
    tap("FreeVIPBtnClick");
    play::wait(0.5f);
    EXPECT_TRUE(text("lblTime").starts_with("09:5")) << text("lblTime");
    EXPECT_FALSE(enabled("BtnGet"));
    // Asked for too early. That nothing came of it is checked after the last ten minutes have
    // passed, so a request the server had merely put off would be noticed as well.
    mainScene().request(STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT{});
    play::wait(0.2f);
    order("skip 10m");
    EXPECT_EQ(held(purpleToken), 0);
    tap("BtnGet");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(held(purpleToken), 2);
    EXPECT_FALSE(shown("NodeFreeVIP"));
    logInAgain();
    EXPECT_FALSE(shown("NodeFreeVIP"));
}

TEST_F(Offers, TheDiscountLeadsToTheGoldPalace) {
    open(goldPalace);
    toHub();
    tap("GoldPalace");
    // open() gives this event ten days from the start of the test clock, 1/7 at 10:00.
    EXPECT_EQ(text("lblTime"), "1/7 10:00 to 1/17 10:00");
    // The palace opens at level 50, so both sides of the limit are tried: 49 gives a message and
    // leaves him where he is, 50 takes him there.
    setValue(RV_LEVEL, 49);
    tap("menuCallbackGoto");
    EXPECT_TRUE(play::reads(StringManager::getErrorCodeDec(84)));
    EXPECT_FALSE(shown("ProfessionalBook_GoldPalace"));
    setValue(RV_LEVEL, 50);
    tap("menuCallbackGoto");
    EXPECT_TRUE(shown("ProfessionalBook_GoldPalace"));
}

// Events that set goals over days, by our server's rules: the mission pass, the gifts for growth, and the carnival.
#include "tests/Activity/Events.h"
#include "tests/OnServer.h"

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "protocol/gift.h"
#include "protocol/missionpass.h"
#include "server/mail.h"

namespace {

// Checks from the server's side what events that last several days may pay. Requests go out as the
// player on the line "veteran", and each reply is reduced to a yes or no, with an empty list of
// rewards counting as a refusal. The tests open an event, set progress or buy, claim, and claim
// again, at once or after some days. After a skip of days they call for the player's line again
// before they ask for anything. The last tests watch the same events on the client's pages.
struct OverDays : OnServer {
    OverDays() { line("veteran"); }

    template<class Reply> bool pays(const auto& ask) { return !line("veteran").ask<Reply>(ask).rewards.empty(); }
    bool free(int row) { return pays<STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT_RTN>(STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT{row}); }
    bool advanced(int row) {
        return pays<STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT_RTN>(STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT{row});
    }
    bool all() { return pays<STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT_RTN>(STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT{}); }
    void buyLevels(int option) {
        line("veteran").ask<STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL>(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{option});
    }
    bool claims(int task) {
        // Ids such as 45111 lie above 32767 but below 65536, so they fit the unsigned 16 bits of
        // the request and would not fit signed ones.
        return line("veteran")
            .ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{uint16_t(task)})
            .success;
    }
    bool finishes(int task) {
        // The order must succeed even where the claim is then refused, as for a closed event, so a
        // false result speaks of the claim alone.
        EXPECT_EQ(line("veteran").order(format("task %d 1000", task)), "");
        return claims(task);
    }
    bool canPay(int kind) { return line("veteran").order(format("pay %d", kind)).empty(); }
};

TEST_F(OverDays, ALevelOfThePassPaysOnceOnEachTrack) {
    order("event open 364 28d");
    EXPECT_EQ(line("veteran").order("value 3 100000"), "");
    EXPECT_FALSE(free(1) || all()) << "nothing is reached yet";
    buyLevels(2);
    EXPECT_TRUE(free(1));
    // Option 2 has brought ten levels, so row 11 is still out of reach, and the advanced track
    // isn't paid for yet. A chain of || stops at the first true, so a pass means that all five
    // were asked and refused.
    EXPECT_FALSE(free(1) || free(11) || free(0) || free(-1) || advanced(1));
    EXPECT_TRUE(canPay(28));
    EXPECT_FALSE(canPay(28));
    EXPECT_TRUE(advanced(1));
    EXPECT_FALSE(advanced(1));
    // This takes what is left on both tracks, which is why single claims on either are refused
    // afterwards.
    EXPECT_TRUE(all());
    EXPECT_FALSE(all() || free(2) || advanced(10));
    for (const int wrong : {-1, 3}) buyLevels(wrong);
    EXPECT_FALSE(all()) << "there are three offers";
    // Leaves something reached but unclaimed, so that the close has a reason to send the mail
    // counted below.
    buyLevels(1);
    order("event close 364");
    EXPECT_FALSE(canPay(28));
    line("veteran").happen([](server::Player& p, server::Answer&) {
        EXPECT_EQ(std::ranges::count(server::mailsOf(p), "Mission Pass", &ROLE_MAIL_INFO::title), 1) << "what he hadn't taken";
    });
}

TEST_F(OverDays, ALevelOfThePassPaysNoMoreThanItsRowShows) {
    for (const auto& [id, level] : ActivityMissionTableData::dataMap) {
        for (const int drop : {level->drop, level->advancedDrop}) {
            // The lower bound catches a level whose drop gives nothing.
            EXPECT_GE(drops(drop).size(), 1u) << id;
            EXPECT_LE(drops(drop).size(), 2u) << id;
        }
    }
}

TEST_F(OverDays, TasksOfThePassBeginAnewByDayAndWeek) {
    constexpr int daily = 45111, weekly = 45117, whole = 45121;
    order("event open 364 28d");
    for (const int task : {daily, weekly, whole}) EXPECT_TRUE(finishes(task)) << task;
    order("skip 1d");
    line("veteran");
    EXPECT_TRUE(finishes(daily));
    EXPECT_FALSE(finishes(weekly));
    // Six days have passed since the weekly claim, fewer than seven, so the week turns at a fixed
    // point and isn't counted from the claim.
    order("skip 5d");
    line("veteran");
    EXPECT_TRUE(finishes(weekly));
    EXPECT_FALSE(finishes(whole));
}

TEST_F(OverDays, AChainOfGiftsIsClaimedInItsOrder) {
    constexpr int first = 45700, second = 45701, beside = 45707;
    EXPECT_FALSE(finishes(first)) << "its event is closed";
    order("event open 370 9d");
    // The progress set here is kept although the claim is refused, so a bare claim is enough once
    // the first gift is taken.
    EXPECT_FALSE(finishes(second));
    EXPECT_TRUE(finishes(beside));
    EXPECT_TRUE(finishes(first));
    EXPECT_TRUE(claims(second));
}

TEST_F(OverDays, PacksOfTheCarnivalHaveTheirLimits) {
    constexpr int freePack = 751301, soldPack = 751303, byDay = 400, inTotal = 405;
    const auto take = [&](int pack) {
        return pays<STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT_RTN>(STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT{pack});
    };
    EXPECT_FALSE(take(freePack) || canPay(byDay));
    order("event open 751065 5d");
    EXPECT_TRUE(take(freePack));
    // The sold pack is asked for with the request for free ones, which must not give it away.
    EXPECT_FALSE(take(freePack) || take(soldPack));
    for (const int kind : {byDay, inTotal}) {
        EXPECT_TRUE(canPay(kind));
        EXPECT_FALSE(canPay(kind));
    }
    order("skip 1d");
    line("veteran");
    EXPECT_TRUE(canPay(byDay));
    EXPECT_FALSE(canPay(inTotal) || take(freePack));
}

// ================================================================ On the page

TEST_F(Events, APassThatFollowsAnotherBeginsAnewOnItsPage) {
    constexpr int pass = 364, tenLevels = 2;
    setValue(RV_YUANBAO, 10000);
    open(pass);
    mainScene().enterActicityMissionMain();
    play::wait(0.5f);
    const auto rises = [](const char* level) {
        play::wait(0.5f);
        EXPECT_EQ(text("Activity_Mission.lblLv"), level);
        dismiss(play::find("Activity_Mission_LvUP"));
        play::wait(0.5f);
    };
    for (const char* level : {"10", "20"}) {
        mainScene().request(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{tenLevels});
        rises(level);
    }
    // One level leads from 20 to 21 without a question. Ten more would lead to 31, past the top of
    // 30, so the page asks first and the level then stops at 30.
    for (const bool ten : {false, true}) {
        mainScene().enterActicityMissionBuyLV();
        play::wait(0.5f);
        if (ten) tap("Activity_Mission_BuyStep.Btn3");
        tap("Activity_Mission_BuyStep.BuyBtn");
        play::wait(0.5f);
        EXPECT_EQ(shown("NodeMissionBuy"), ten) << "one of the ten would be lost";
        if (ten) confirm();
        rises(ten ? "30" : "21");
    }
    mainScene().enterActicityMissionBuyLV();
    play::wait(0.5f);
    tap("Activity_Mission_BuyStep.BuyBtn");
    EXPECT_TRUE(says("ACTIVITY_MISSION_TOP"));

    open(pass);
    play::wait(0.5f);
    EXPECT_EQ(text("Activity_Mission.lblLv"), "0");
}

TEST_F(Events, TheGiftsForGrowthEndOnTheirPage) {
    open(370);
    mainScene().enterActivity_GreatGift(ActivityType{70});
    play::wait(0.5f);
    open(370);    // a new run
    EXPECT_TRUE(shown("Activity_GreatGift"));
    close(370);
    play::wait(0.5f);
    EXPECT_FALSE(shown("Activity_GreatGift"));
    EXPECT_TRUE(says("ACTIVITY_CLOSED"));
}

TEST_F(Events, MidnightRenewsThePacksOfAnOpenCarnival) {
    constexpr int carnival = 751065, dumplings = 400;
    const auto third = [] { return text("Activity_HolidayCCB.lblName", 3); };
    open(carnival);
    mainScene().enterActivityHoliday();
    play::wait(0.5f);
    EXPECT_EQ(third(), "Sweet dumplings");
    recharge(dumplings);
    EXPECT_NE(third(), "Sweet dumplings") << "sold out for today";
    // The page stays open over midnight, so the pack has to return to its third place without the
    // page being entered anew.
    order("skip 1d");
    play::wait(0.5f);
    EXPECT_EQ(third(), "Sweet dumplings");
}

}    // namespace

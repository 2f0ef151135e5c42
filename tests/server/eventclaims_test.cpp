// What events let a player take, once he has earned or paid for it.
#include "protocol/activity.h"
#include "protocol/cards.h"
#include "protocol/celebration.h"
#include "protocol/divination.h"
#include "protocol/event.h"
#include "protocol/fund.h"
#include "protocol/gift.h"
#include "protocol/guild.h"
#include "protocol/happypoints.h"
#include "protocol/heropoints.h"
#include "protocol/herotrial.h"
#include "protocol/holidayroll.h"
#include "protocol/invitation.h"
#include "protocol/limitedevents.h"
#include "protocol/logingifts.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"
#include "protocol/mail.h"
#include "protocol/missionpass.h"
#include "protocol/moneytree.h"
#include "protocol/offer.h"
#include "protocol/powersurge.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "protocol/redenvelope.h"
#include "protocol/returning.h"
#include "protocol/sevenstars.h"
#include "protocol/signin.h"
#include "protocol/skygift.h"
#include "protocol/treasurehunt.h"
#include "server/Deeds.h"
#include "tests/server/Claims.h"

#include "Classes/public/OfferRules.h"

namespace server {
namespace {

// Brings a lord to the point where an event owes him something, then has him take it. Functions of
// one kind earn: they open events, pay, finish tasks or let days pass. A few others take, where
// one fixed request isn't enough. The claims table pairs the two, and a parameterised test hands
// each row to paysOnce. They share the Seasons fixture, so the clock, the open events and what he
// owns carry over from one step to the next, and the order of steps matters. The last test reuses
// some earners to see what is mailed when an event closes.
constexpr double hour = 3600, day = 24 * hour;

// ---- How it is taken

bool takeCelebrationsGift(Seasons& s) {
    // The loop runs through all seven gifts instead of stopping at the first that comes. If the
    // server gave two on one day, the count would be 2 and the claim would fail, just as it does
    // with none.
    int gifts = 0;
    for (int32_t each = 1; each <= 7; ++each) gifts += brings(s, STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT{each});
    return gifts == 1;
}

// The id is passed by hand because the struct's name belongs to other business and wouldn't lead
// to this message.
bool takeDailyRecharge(Seasons& s) { return brings(s, STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{}, MessageId::DailyRechargeTake); }

// The game opens them one after the other.
bool openCardBag(Seasons& s) { return brings(s, STRUCT_NC_ACTIVITY_OPEN_CARD_BAG{1}, MessageId::CardsOpenBag); }

bool enterCodeOfComrade(Seasons& s) {
    // The code is read from a second account's own page at the moment of taking, so it can't stand
    // in the table as a fixed request. The player himself then sends it.
    const STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI page;
    const std::string code = s.line("comrade").ask<STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI>(page).ownCode;
    return brings(s, STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY{code});
}

// ---- How it is earned

void openPass(Seasons& s) {
    // The value is set before the level is asked for, so that the purchase finds it there. buyPass
    // and the mail test build on this state.
    open<364>(s);
    s.command("value 1 99999");
    s.player().send(STRUCT_NCS_ACTIVITY_MISSION_BUYLEVEL{0});
}

void buyPass(Seasons& s) {
    openPass(s);
    s.command("pay 28");
}

// The task finished here has the same id, 45611, as the one in the request of its row. Change both
// together.
void finishTaskForKeys(Seasons& s) {
    open<756083>(s);
    s.command("task 45611 999");
}

void celebrateWeek(Seasons& s) {
    // Six days on from the start is the seventh day, counting the first. No event is opened here,
    // unlike in most of the earners below.
    s.wait(6 * day);
    finishTasks(s, 45130, 45147);    // of two days
}

void reachHeroGoals(Seasons& s) {
    open<301>(s);
    finishTasks(s, 45101, 45109);
}

void recruitForCards(Seasons& s) {
    // The event is opened first, so that the heroes are called while it runs.
    open<756028>(s);
    callHeroes(s);
}

void gatherCardPoints(Seasons& s) {
    recruitForCards(s);
    s.player().happen([](Player& p, Answer& a) { did(p, Deed::Levy, 2, a); });
    // The answers aren't looked at. If the points fell short, it would show later, when
    // openCardBag brings nothing.
    for (int32_t task = 1; task <= 8; ++task) s.player().send(STRUCT_NC_ACTIVITY_TAKE_CARD_POINT{task});
}

void rechargeForWeek(Seasons& s) {
    // Seven payments need only six waits, so the last one falls on the seventh day, counted from
    // the opening. The 7 given to open goes with that. The same holds below: 4 with three days of
    // waiting, 5 with four.
    open<751019, 7>(s);
    for (int i = 0; i < 7; ++i) {
        if (i > 0) s.wait(day);
        s.command("pay 6");
    }
}

void joinGrowthFund(Seasons& s) {
    open<729005>(s);
    // The returned text is dropped on purpose: the payment counts once in his life, so a refusal
    // on a later run must not stop the claim.
    std::ignore = s.player().order(format("pay %d", growthFundKind));    // once in his life
}

void waitForPot(Seasons& s) {
    open<753030>(s);
    s.wait(4 * hour);
}

// Two events take part: the shares are bought in 753030, and 753031, opened a day later, is the
// one that pays on them. Closing 753031 is also what the mail test does.
void haveShares(Seasons& s) {
    buy<753030, 6>(s);
    s.wait(day);
    open<753031>(s);
}

void letIceMelt(Seasons& s) {
    // The payment comes before the wait, so three days lie between it and the claim. IceGift pays
    // the same 15 but claims at once, with another request.
    open<216, 4>(s);
    s.command("pay 15");
    s.wait(3 * day);
}

// MoneyTreeShaken needs just the open event and asks for gift 1. This path pays, waits four days
// and asks for gift 2.
void letMoneyGrow(Seasons& s) {
    open<753034, 5>(s);
    s.command("pay 6");
    s.wait(4 * day);
}

void spinLuckyWheel(Seasons& s) {
    open<756083>(s);
    // Ten of the thing are given because ten turns are asked for in one request. Keep the two
    // numbers together.
    s.command("give 756004 10");
    s.player().send(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = 10});
}

void beLively(Seasons& s) {
    open<756085>(s);
    s.command("liveness 999");
}
void payForSecondPrize(Seasons& s) {
    beLively(s);
    // The first roll is the very prize that HolidayWheel claims. It is used up here, and the three
    // payments that follow are for the second one, which has its own request.
    s.player().send(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{});
    for (int i = 0; i < 3; ++i) s.command("pay 6");
}

void hunt(Seasons& s) {
    open<753033>(s);
    s.command("huntlaps 2");
}

void winTrial(Seasons& s) {
    open<740072, 2>(s);
    s.player().send(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT{740072, 0});
    // The fight is on the first day and the box is claimed on the second, so the event is opened
    // for 2.
    s.wait(day);
}

void wish(Seasons& s) {
    open<756039, 2>(s);
    s.player().send(STRUCT_NC_ACTIVITY_QIXINGXUYUAN_XUYUAN_DATA{1});
    // He waits for midnight itself rather than a full day, so the length of the wait depends on
    // the hour at which he wished. The event is opened for 2 to be still there afterwards.
    s.wait(s.secondsTo("midnight"));
}

void share(Seasons& s) {
    open<752055>(s);
    s.player().send(STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE{});
}

// He must be away before the three days pass, and the event opens while he is gone, so that his
// login finds it already running. The share is sent last, once he is back.
template<int event> void comeBack(Seasons& s) {
    s.player().logOut();
    s.wait(3 * day);
    open<event>(s);
    s.player().logIn();
    s.player().send(STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE{});
}

void payAfterReturn(Seasons& s) {
    // The return comes first, so that the payment is made by a lord who is already back, with the
    // event open.
    comeBack<341>(s);
    s.command("pay 6");
}

void beLivelyAfterReturn(Seasons& s) {
    comeBack<341>(s);
    s.command("liveness 999");
}

// A lord enters his code each day, and grows.
void invite(Seasons& s) {
    // The event is opened for 4, which leaves it running after the three days of waiting. His page
    // is asked for before they pass, since his code is in use during them.
    open<752042, 4>(s);
    s.player().send(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{});
    for (int i = 0; i < 3; ++i) s.wait(day);
}
void beInvited(Seasons& s) {
    // Entering a code opens 752043 beside 752042, while invite, on the inviting side, makes do
    // with 752042 alone.
    open<752042>(s);
    open<752043>(s);
}

// His friends have sent two.
void leaveOneEnvelope(Seasons& s) {
    openEnvelopes(s);
    // This is the same request that the claim sends. Of the two envelopes one is opened here, so
    // one is left to take.
    s.player().send(STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{});
}

// The numbers in a row must agree: PowerRush buys in event 751069 and names 751069 again in its
// request. A null earner means that nothing has to be done first, as with CelebrationsDay.
// Requests given to take are template arguments, so they must be constants; one that is known only
// at run time needs a function of its own, like enterCodeOfComrade.
const Claim claims[] = {
    {"Celebration", "tomorrow", celebrateWeek, take<STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT{0}>},
    {"CelebrationsDay", "midnight", nullptr, takeCelebrationsGift},
    {"MissionPass", "tomorrow", openPass, take<STRUCT_NCS_ACTIVITY_MISSION_GETFREEGIFT{1}>},
    {"MissionPassPaid", "tomorrow", buyPass, take<STRUCT_NCS_ACTIVITY_MISSION_GETJINJIE_FREEGIFT{1}>},
    {"MissionPassWhole", "tomorrow", buyPass, take<STRUCT_NCS_ACTIVITY_MISSION_TAKEALLGIFT{}>},
    {"SignIn", "tomorrow", open<752026>, take<STRUCT_NC_AVTIVITY_ROLE_SIGNIN{.kind = 1, .day = 1}>},
    {"LoginDays", "tomorrow", open<752066>, take<STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT{1}>},
    {"LoginRewards", "tomorrow", open<752036>, take<STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD{1}>},

    {"Rebate", "tomorrow", buy<729013, 6>, take<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUI_REQUEST{1}>},
    {"DailyRebate", "tomorrow", buy<729079, 6>, take<STRUCT_NC_ACTIVITY_CHONGZHIHUIKUIEVERYDAY_REQUEST{1}>},
    {"LoveRebate", "tomorrow", buy<755084, 6>, take<STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT{1}>},
    {"OpeningRebate", nullptr, buy<729005, 6>, take<STRUCT_NCS_ROLE_ACTIVITY_GET_CHONGZHI_CHENGZHANGJIHUA_REWARD_REQUEST{0}>},
    {"GrowthFund", nullptr, joinGrowthFund, take<STRUCT_NCS_ROLE_ACTIVITY_GET_CHENGZHANGJIHUA_REWARD_REQUEST{10}>},
    {"CommonFund", "tomorrow", haveShares, take<STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST{}>},
    {"FreeShares", "tomorrow", waitForPot,
     earnPoints<STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_REQUEST{1}, STRUCT_NCS_ACTIVITY_JIJIN_CHONGZHI_GET_JIJIN_RESPONSE>},
    {"RechargeDays", "tomorrow", buy<729061, 6>, take<STRUCT_NCS_ACTIVITY_RECHANGEDAYS_GETGIFT{1}>},
    {"DailyRecharge", "tomorrow", buy<751019, 6>, takeDailyRecharge},
    {"DailyRechargesBox", "tomorrow", rechargeForWeek, take<STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX{0}>},
    {"SkyGift", "tomorrow", buy<729047, 6>, take<ACTIVITY_RECEIVE_SKYGIFT{1}>},
    {"PowerRush", "tomorrow", buy<751069, 31>, take<STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET{0, 751069}>},
    {"Birthday", "tomorrow", buy<752052, 18>, take<STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO{0}>},
    {"IceGift", "tomorrow", buy<216, 15>, take<STRUCT_ACTIVITY_SUMMERLCY_REWARD{}>},
    {"MeltedIceGift", "tomorrow", letIceMelt, take<STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE{}>},
    {"MoneyTreeShaken", "tomorrow", open<753034>, take<STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD{1}>},
    {"MoneyTree", "tomorrow", letMoneyGrow, take<STRUCT_NC_ACTIVITY_GET_MONEYTREE_GOLD{2}>},
    {"HappyPoints", "tomorrow", open<753051>,
     earnPoints<STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE{}, STRUCT_NCS_ACTIVITY_SCORESOCKS_GETSCORE_RESULT>},
    {"Sock", "tomorrow", buy<753051, 8>, take<STRUCT_NCS_ACTIVITY_SCORESOCKS_OPENSOCKS{}>},
    {"Carnival", "tomorrow", open<751065>, take<STRUCT_NCS_ACTIVITY_KUANGHUAN_GETFREEGIFT{751301}>},
    {"LovePack", "tomorrow", open<755084>, take<STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE{755601}>},
    {"LevelRush", "tomorrow", open<753067>, take<STRUCT_NCS_ROLE_GET_LIMITLEVEL_GIFT{1}>},
    {"MoneyHome", "tomorrow", spendIngots<754048>, take<STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT{1}>},
    {"TotalSpending", "tomorrow", spendIngots<753060>, take<STRUCT_NCS_ROLE_TOTAL_COST_GET_REWARD{100}>},

    {"HeroPoints", "tomorrow", callHeroes, take<STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE{1}>},
    {"HeroGoals", "tomorrow", reachHeroGoals, take<STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX{0}>},
    {"HeroTrial", "tomorrow", winTrial, take<STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD{740072}>},
    {"LuckyWheelsTask", "tomorrow", finishTaskForKeys, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{45611}>},
    {"LuckyWheelsBox", "tomorrow", spinLuckyWheel, take<STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX{5}>},
    {"HolidayWheel", "tomorrow", beLively, take<NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{}>},
    {"HolidayWheelAgain", "tomorrow", payForSecondPrize, take<NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST{}>},
    {"HuntsDice", "tomorrow", open<753033>, take<STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI{.tierId = 1, .count = 1}>},
    {"HuntsBox", "tomorrow", hunt, take<STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX{1}>},
    {"Balloons", "tomorrow", shootBalloons, take<STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD{5}>},
    {"Talismans", "tomorrow", open<756040>, take<STRUCT_NS_ACTIVITY_BUGUA_RECEIVE{1}>},
    {"Wishes", "midnight", wish, take<STRUCT_NS_ACTIVITY_QIXINGXUYUAN_TAKE{}>},
    {"Cards", "tomorrow", recruitForCards, earnPoints<STRUCT_NC_ACTIVITY_TAKE_CARD_POINT{8}, STRUCT_NS_ACTIVITY_TAKE_CARD_POINT>},
    {"CardBag", "tomorrow", gatherCardPoints, openCardBag},

    {"Share", "tomorrow", share, take<STRUCT_NCS_GET_SHARE_REWARD{1}>},
    {"OldFriends", "tomorrow", comeBack<752029>, take<STRUCT_NC_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD{752203}>, veteran},
    {"HeroesReturn", "tomorrow", comeBack<341>, take<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETEVERYDAY{}>},
    {"HeroesReturnPaid", "tomorrow", payAfterReturn, take<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETCHONGZHI{0}>},
    {"HeroesReturnActive", "tomorrow", beLivelyAfterReturn, take<STRUCT_NCS_ACTIVITY_QUNXIONGHUIGUI_GETHUOYUE{}>},
    {"Invitations", nullptr, invite, take<STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD{1}>},
    {"InviteCode", nullptr, beInvited, enterCodeOfComrade, veteran},
    {"Envelope", "tomorrow", leaveOneEnvelope, take<STRUCT_NCS_ACTIVITY_OPEN_RED_REDENVELOPE_REQUEST{}>, veteran},
};

class EventClaims : public Seasons, public testing::WithParamInterface<Claim> {};
TEST_P(EventClaims, PayOnce) { paysOnce(*this, GetParam()); }
// The first column becomes part of the test's name, so it has to be unique and made of letters and
// digits, without spaces or dashes.
INSTANTIATE_TEST_SUITE_P(Each, EventClaims, testing::ValuesIn(claims), [](const auto& each) { return each.param.name; });

// His 98 shares are worth 294 ingots, and the first week has brought 73 of them.
void takeFirstWeekOfFund(Seasons& s) {
    haveShares(s);
    s.player().send(STRUCT_NCS_ACTIVITY_JIJIN_LINGQU_GET_JIJIN_REQUEST{});
}

void buyBetterSignIn(Seasons& s) {
    open<752026>(s);
    // Both payments come after the opening, so that they are made while the event runs. The case
    // before it in the mail test opens the same event and pays nothing.
    s.command("pay 1");    // a month card
    s.command("pay 32");
}

TEST_F(Seasons, TheLastMailOfAnEventBringsWhatItOwesHimAndNoMore) {
    // The cases run one after the other on one account. What the counts rest on: the fund was
    // worth 294 and has paid 73, so 294 - 73 = 221 must come by mail. The sign-in without its
    // better gifts owes nothing, hence the empty list.
    const struct {
        const char* what;
        int32_t event;
        void (*earn)(Seasons&);
        std::vector<int32_t> owed;    // how many of each thing
    } cases[] = {{"the fund's other weeks", 753031, takeFirstWeekOfFund, {221}},
                 {"the first level of a pass", 364, openPass, {20000}},
                 {"a sign-in whose better gifts he hasn't bought", 752026, open<752026>, {}},
                 {"and has bought", 752026, buyBetterSignIn, {2}}};
    account = comrade;
    for (const auto& c : cases) {
        c.earn(*this);
        // Mail heard while earning, or in the case before, would be counted as owed if it weren't
        // forgotten here, just before the close.
        player().forget();
        order(format("event close %d", c.event));
        // Counts are gathered over all the mails heard, in the order they came, and compared as a
        // list: a second mail with the same gift would make it longer and fail.
        std::vector<int32_t> owed;
        for (const auto& [mail] : player().heard<STRUCT_NS_ROLE_MAIL_ADD>())
            for (const MailAnnexClient& each : mail.annexes) owed.push_back(each.count);
        EXPECT_EQ(owed, c.owed) << c.what;
    }
}

}    // namespace
}    // namespace server

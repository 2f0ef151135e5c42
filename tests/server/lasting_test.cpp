// What a player has keeps over a day, a visit or another deed that doesn't concern it.
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "protocol/bookhole.h"
#include "protocol/divination.h"
#include "protocol/exploration.h"
#include "protocol/guildfight.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"
#include "protocol/mansion.h"
#include "protocol/profile.h"
#include "protocol/strawboats.h"
#include "protocol/treasurehunt.h"
#include "server/answers/Estate/patrol.h"
#include "server/books.h"
#include "tests/server/Claims.h"

namespace server {
namespace {

// held is asked right after gain and again after pass, and must give left both times. Yes-or-no
// questions answer 1 or 0. Rows that name no account share one player, in the order of the table.
struct Lasting {
    const char* what;
    void (*gain)(Seasons&);
    void (*pass)(Seasons&);
    int32_t (*held)(Seasons&);
    int32_t left;    // of it, in the end
    const char* account = comrade;
};

// The extra second puts the clock safely inside the new day.
void passMidnight(Seasons& s) { s.wait(s.secondsTo("midnight") + 1); }

// The luck of yesterday's cell comes on top of today's three.
void saveRolls(Seasons& s) {
    s.order("seed 3");    // else a lucky cell may hold a thing
    s.order("event open 753033 5d");
    s.command("huntroll 2");
    s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI{});
    passMidnight(s);
    s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL{});
}
// The table wants 4 here, three of the day and one from the cell, and 4 again after another
// midnight. The day's three are renewed, not added up to 7, and the one that was won stays.
int32_t freeRolls(Seasons& s) {
    return s.player()
        .ask<STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI>(STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI{})
        .rollInfo.freeRolls;
}

void passVisit(Seasons& s) { s.wait(s.secondsTo("worldboss present") + 1); }
int32_t hasBestFight(Seasons& s) {
    return s.player().ask<STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO{}).achievementProgress >
           0;
}

// This is what passes, not what is gained: an offering paid with ingots must not use up the free
// one or start its waiting time.
void offerIngots(Seasons& s) { s.player().send(STRUCT_NC_FAMILY_SS_FEED{}); }
int32_t mayOfferFreely(Seasons& s) {
    const auto state = s.player().ask<STRUCT_NS_FAMILY_SS_ASK_DATA>(STRUCT_NC_FAMILY_SS_ASK_DATA{});
    return state.silverLeft > 0 && state.freeSeconds == 0;
}

constexpr int32_t weekOfFrame = 737103;
void getFrame(Seasons& s) { s.command(format("give %d 1", weekOfFrame)); }
// The second frame comes while the first still runs. After ten days there must still be one, so
// the second has to lengthen the time of the first.
void getAnother(Seasons& s) {
    getFrame(s);
    s.wait(10 * 86400);
}
// Counts the entries, so a second frame that was listed beside the first would give 2 and fail.
int32_t hasFrame(Seasons& s) {
    const auto all =
        s.player().ask<STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA>(MessageId::HeadFrames, STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA{});
    return int32_t(std::ranges::count(all.frames, weekOfFrame, &RoleHeadFrameInfo::frameId));
}

void saveJade(Seasons& s) {
    // One more than a day brings, so that a midnight which set the stock back to jadeADay would be
    // noticed.
    s.player().happen([](Player& p, Answer&) { p.kept<BookStock>().jade = jadeADay + 1; });
}
int32_t jade(Seasons& s) {
    int32_t held = 0;
    s.player().happen([&](const Player& p, Answer&) { held = p.kept<BookStock>().jade; });
    return held;
}

void sendPatrol(Seasons& s) { s.player().send(STRUCT_NCS_ROLE_PARTROL_START{}); }
// Looks at what the patrol has gathered without collecting it, so that asking twice changes
// nothing.
int32_t bringsFinds(Seasons& s) {
    bool some = false;
    s.player().happen([&](const Player& p, Answer&) { some = !patrolOf(p).rewards.empty(); });
    return some;
}

void summonBeast(Seasons& s) {
    // The beast is called a minute before midnight, so that the new day begins while its fight is
    // still young.
    s.wait(s.secondsTo("midnight") - 60);
    s.command("give 738101 1");
    s.player().send(STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST{});
}
// The first one. Lords of his guild may call others.
int32_t isBeastThere(Seasons& s) {
    const auto all =
        s.player().ask<STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE>(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST{}).beasts;
    return !all.empty() && !all.front().notSummoned;
}

void raidGrave(Seasons& s) {
    // The raid's outcome hangs on chance. With this seed the request for 4 leads to grave 5, which
    // the table expects.
    s.order("seed 1");
    s.player().send(STRUCT_NC_ROLE_DAOBAO{4, true});
}
int32_t grave(Seasons& s) {
    // The grave is read from the messages of a login, so he logs in anew each time it is asked
    // for.
    s.player().logIn();
    return s.player().last<STRUCT_NS_ROLE_DAOBAO>().state.grave;
}

void buyCard(Seasons& s) { s.command("pay 1"); }
// With 31 days gone there must be days left, so the second card has to begin where the first ends
// and not run beside it.
void buyAnother(Seasons& s) {
    buyCard(s);
    s.wait(31 * 86400);
}
int32_t hasCard(Seasons& s) {
    int32_t days = 0;
    s.player().happen(
        [&](const Player& p, Answer&) { days = RoleAssist::getChongzhiDailyLeftTimes(mall::monthCard.kind, p.role().activity); });
    return days > 0;
}

// ---- What leads to a certain prize outlasts the event.

template<int event, auto request> void playOnce(Seasons& s) {
    // Keeps the outcome the same in each run of the test. A rare prize among the ten would change
    // the count of tries since the last one.
    s.order("seed 1");
    s.order(format("event open %d 1d", event));
    s.player().send(request);
}
// The event closes, a day goes by and the same event opens anew. What he had counted in the first
// run must be there in the second.
template<int event> void passRun(Seasons& s) {
    s.order(format("event close %d", event));
    s.wait(86400);
    s.order(format("event open %d 1d", event));
}

int32_t runsSinceRare(Seasons& s) {
    s.player().logIn();
    return s.player().last<STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE>().rareProgress;
}
int32_t spinsSinceRare(Seasons& s) {
    s.player().logIn();
    return s.player().last<STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN>().sinceRare;
}
int32_t shotsAtBoats(Seasons& s) { return s.player().ask<STRUCT_CAOCHUANJIEJIAN_RESULT>(STRUCT_CAOCHUANJIEJIAN{}).progress; }
int32_t deals(Seasons& s) {
    return s.player().ask<STRUCT_NS_ACTIVITY_BUGUA_STATE>(STRUCT_ACTIVITY_RECEIVE_BUGUA_DATE{}).dealCount;
}
int32_t openedOfLove(Seasons& s) {
    const auto board = s.player().ask<STRUCT_NS_UPDATE_DISCOVER_TREASURE>(STRUCT_NC_UPDATE_DISCOVER_TREASURE{});
    return int32_t(board.opened.size());
}

// The rows share one server, whose clock goes on from row to row: a row begins at the time at
// which the one before it ended.
const Lasting all[] = {
    {"free rolls of the treasure hunt", saveRolls, passMidnight, freeRolls, 4},
    {"the best fight against the world boss", strikeWorldBoss, passVisit, hasBestFight, 1},
    {"the free offering", [](Seasons&) {}, offerIngots, mayOfferFreely, 1, veteran},
    {"the days of a frame", getFrame, getAnother, hasFrame, 1},
    {"what a patrol has found", sendPatrol, passMidnight, bringsFinds, 1, veteran},
    {"a beast that fights the guild", summonBeast, passMidnight, isBeastThere, 1, veteran},
    {"jade", saveJade, passMidnight, jade, jadeADay + 1},
    {"the grave to which a raid has led", raidGrave, passMidnight, grave, 5},
    {"both months of two cards", buyCard, buyAnother, hasCard, 1},
    {"dice runs since a rare prize", playOnce<756045, STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST{3, 10}>, passRun<756045>,
     runsSinceRare, 10, veteran},
    {"spins since a rare prize", playOnce<756083, STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = 10}>, passRun<756083>,
     spinsSinceRare, 10, veteran},
    {"shots at the straw boats", playOnce<213, STRUCT_MISSILE_ONE{}>, passRun<213>, shotsAtBoats, 1, veteran},
    {"deals of the oracle", playOnce<756040, STRUCT_NCS_ACTIVITY_BUGUA_HERO_ID{25001}>, passRun<756040>, deals, 1, veteran},
    {"a board of the love god", playOnce<755084, STRUCT_NC_ROLE_DISCOVER_TREASURE{7}>, passRun<755084>, openedOfLove, 1, veteran},
};

}    // namespace

TEST_F(Seasons, WhatIsSavedLasts) {
    for (const Lasting& each : all) {
        SCOPED_TRACE(each.what);
        account = each.account;
        each.gain(*this);
        // Asked before anything passes too, so that a gain that did not work is not mistaken for a
        // loss.
        EXPECT_EQ(each.held(*this), each.left);
        each.pass(*this);
        EXPECT_EQ(each.held(*this), each.left);
    }
}

// Each event is too short for a hundred.
TEST_F(Seasons, TheHundredthCallIsSureOverSeveralEvents) {
    using Ten = STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN;
    constexpr int32_t event = 301;
    const std::vector<int32_t>& shown = ActivityTableData::getById(event)->timeHeroShowHero;
    order("seed 1");
    // Eight runs of five requests for ten heroes make 400 calls, and he gets 400 for them at the
    // start.
    command("give 229 400");
    int since = 0, featured = 0;
    for (int run = 0; run < 8; ++run) {
        order(format("event open %d 1d", event));
        // A run has 50 calls, so a count that began anew with each event would never come to 100.
        for (int i = 0; i < 5; ++i)
            for (const int32_t prize : player().ask<Ten>(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN{event}).itemIds) {
                ++since;
                // Checked before the count goes back to 0, so the hundredth call itself may still
                // be the one that brings a featured hero.
                ASSERT_LE(since, 100);
                if (std::ranges::count(shown, prize)) since = 0, ++featured;
            }
        order(format("event close %d", event));
        wait(86400);
    }
    // 400 calls with at most 100 to each featured hero give at least 4. This also fails if the
    // answers bring too few prizes, which the check inside the loop would let through.
    EXPECT_GE(featured, 4);
}

}    // namespace server

// A player on a server that lives through days, weeks and seasons, and is killed now and then. And what several of his tests do.
#pragma once

#include "protocol/MessageId.h"
#include "protocol/arena.h"
#include "protocol/balloons.h"
#include "protocol/crossmelee.h"
#include "protocol/timehero.h"
#include "protocol/tournament.h"
#include "protocol/tournamentstate.h"
#include "protocol/worldboss.h"
#include "server/Clock.h"
#include "server/goods.h"
#include "tests/OnServer.h"

namespace server {

// Drives one account, veteran unless a test names another, through the server's calendar. A test
// asks secondsTo how far away a named time is and waits that long. The helpers below first open an
// event or bring a mode into a phase, then let the player act by order, by protocol message or by
// a direct change of his state. Where they check an answer, they do it on the spot, so a refused
// step shows up before the test's own checks.
struct Seasons : OnServer {
    BareLine& player() { return line(account); }
    void command(const std::string& text) { EXPECT_EQ(player().order(text), "") << text; }    // about him
    int32_t secondsTo(const std::string& time);
    using OnServer::line;
    using OnServer::order;
    using OnServer::restart;
    using OnServer::wait;

    std::string account = "veteran";
};

// "midnight", "monday", "tomorrow" at the same time, or the next begin of a mode's phase.
inline int32_t Seasons::secondsTo(const std::string& time) {
    int32_t seconds = 0;
    // The difference is worked out inside happen, where now() and today() follow the server's
    // calendar and not the machine's clock.
    server().happen([&](Answer&) {
        const size_t space = time.find(' ');
        const auto mode = std::ranges::find(Mode::all(), time.substr(0, space), &Mode::name);
        // The fixed words are tried first. Anything else is split at the space, so "meals noon"
        // asks the mode meals for its next noon. An unknown mode gives 0, which lies before now
        // and fails the check below.
        const int32_t due = time == "midnight"          ? timeOn(today() + 1)
                            : time == "monday"          ? timeOn(7 * (weekOf(now()) + 1))
                            : time == "tomorrow"        ? now() + int32_t(Seconds(24h).count())
                            : mode == Mode::all().end() ? 0
                                                        : (*mode)->next(time.substr(space + 1), now());
        seconds = due - now();
    });
    EXPECT_GT(seconds, 0) << time;
    return seconds;
}

// ---- Events

template<int event, int days = 1> void open(Seasons& s) { s.order(format("event open %d %dd", event, days)); }
inline void openEnvelopes(Seasons& s) { s.order("event open 752032 1d"); }    // his friends send some

template<int event, int kind> void buy(Seasons& s) {
    // The event has to be open before he pays, or the payment would not fall into it.
    s.order(format("event open %d 1d", event));
    s.command(format("pay %d", kind));
}

template<int event> void spendIngots(Seasons& s) {
    s.order(format("event open %d 1d", event));
    // The result of pay tells whether he could afford the 100 ingots; an account without them
    // fails here.
    s.player().happen([](Player& p, Answer& a) { EXPECT_TRUE(pay(p, {ingots(100)}, a)); });
}

inline void callHeroes(Seasons& s) {
    s.order("event open 301 1d");
    s.command("give 133 10");
    const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN ask{301};
    EXPECT_EQ(s.player().ask<STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN>(ask).result, 0);
}

inline void shootBalloons(Seasons& s) {
    s.order("event open 755050 1d");
    for (int32_t balloon = 1; balloon <= 5; ++balloon) s.player().send(STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT{balloon});
}

// ---- Modes

inline void enterArena(Seasons& s) { s.player().send(STRUCT_NCS_PVP_LIST_INFO_REQUEST{}); }

inline void signUpForMelee(Seasons& s) {
    // The order skips time until the phase begins, so whatever else falls due on the way happens
    // as well.
    s.order("phase melee signup");
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN>(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN{}).result, 0);
}

inline void signUpForTournament(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_GET_LEITAI_SUMMARY_REQUEST{});
    s.order("phase tournament signup");
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_LEITAI_JION_RESPONSE>(STRUCT_NCS_ROLE_LEITAI_JION_REQUEST{}).result, 0);
}

inline void strikeWorldBoss(Seasons& s) {
    s.player().happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 50; });    // among weaker lords
    s.order("phase worldboss present");
    // The fifth fight starts 240 seconds after the first, and the phase must still be running
    // then.
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN>(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START{}).result, 0);
        s.wait(60);
    }
}

}    // namespace server

// What a player has keeps over a day, a visit or another deed that doesn't concern it.
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/bookhole.h"
#include "protocol/exploration.h"
#include "protocol/guildfight.h"
#include "protocol/mansion.h"
#include "protocol/profile.h"
#include "protocol/treasurehunt.h"
#include "server/answers/Estate/patrol.h"
#include "server/books.h"
#include "tests/server/Claims.h"

namespace server {
namespace {

struct Lasting {
    const char* what;
    void (*gain)(Seasons&);
    void (*pass)(Seasons&);
    int32_t (*held)(Seasons&);
    int32_t left;    // of it, in the end
    const char* account = comrade;
};

void passMidnight(Seasons& s) { s.wait(s.secondsTo("midnight") + 1); }

// The luck of yesterday's cell comes on top of today's three.
void saveRolls(Seasons& s) {
    s.order("event open 753033 5d");
    s.command("huntroll 2");
    s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI{});
    passMidnight(s);
    s.player().send(STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL{});
}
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

void offerIngots(Seasons& s) { s.player().send(STRUCT_NC_FAMILY_SS_FEED{}); }
int32_t mayOfferFreely(Seasons& s) {
    const auto state = s.player().ask<STRUCT_NS_FAMILY_SS_ASK_DATA>(STRUCT_NC_FAMILY_SS_ASK_DATA{});
    return state.silverLeft > 0 && state.freeSeconds == 0;
}

constexpr int32_t weekOfFrame = 737103;
void getFrame(Seasons& s) { s.command(format("give %d 1", weekOfFrame)); }
void getAnother(Seasons& s) {
    getFrame(s);
    s.wait(10 * 86400);
}
int32_t hasFrame(Seasons& s) {
    const auto all =
        s.player().ask<STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA>(MessageId::HeadFrames, STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA{});
    return int32_t(std::ranges::count(all.frames, weekOfFrame, &RoleHeadFrameInfo::frameId));
}

void saveJade(Seasons& s) {
    s.player().happen([](Player& p, Answer&) { p.kept<BookStock>().jade = jadeADay + 1; });
}
int32_t jade(Seasons& s) {
    int32_t held = 0;
    s.player().happen([&](const Player& p, Answer&) { held = p.kept<BookStock>().jade; });
    return held;
}

void sendPatrol(Seasons& s) { s.player().send(STRUCT_NCS_ROLE_PARTROL_START{}); }
int32_t bringsFinds(Seasons& s) {
    bool some = false;
    s.player().happen([&](const Player& p, Answer&) { some = !patrolOf(p).rewards.empty(); });
    return some;
}

void summonBeast(Seasons& s) {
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
    s.order("seed 1");
    s.player().send(STRUCT_NC_ROLE_DAOBAO{4, true});
}
int32_t grave(Seasons& s) {
    s.player().logIn();
    return s.player().last<STRUCT_NS_ROLE_DAOBAO>().state.grave;
}

void buyCard(Seasons& s) { s.command("pay 1"); }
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
};

}    // namespace

TEST_F(Seasons, WhatIsSavedLasts) {
    for (const Lasting& each : all) {
        SCOPED_TRACE(each.what);
        account = each.account;
        each.gain(*this);
        EXPECT_EQ(each.held(*this), each.left);
        each.pass(*this);
        EXPECT_EQ(each.held(*this), each.left);
    }
}

}    // namespace server

// What the server says about events.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/Core/role/keep.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/MessageId.h"
#include "protocol/celebration.h"
#include "protocol/herotrial.h"
#include "protocol/holidayroll.h"
#include "protocol/rechargegifts.h"
#include "protocol/rechargereturn.h"
#include "protocol/returning.h"

// celebrationCame works out the week from this time. A new time doesn't change a week that is
// already stored.
static void serverOpened(const STRUCT_NS_ROLE_OPEN_SERVER_TIME& r) { role<RoleEvents>().openServerTime = r.time; }
static void celebrationCame(const STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN& r) {
    RoleEvents& events = role<RoleEvents>();
    events.openCelebrationList = r.finalTaken;
    events.openCelebration = r.days;
    int week = 0, weekStart = 0;
    // The call gives back both values through its arguments, but only the week is kept.
    RoleAssist::getKaiFuQingDianTime(events.openServerTime, week, weekStart);
    events.openCelebrationWeek = week;
}

// A failed answer leaves the stored packs as they were and tells nobody. The return value lets
// packTaken send its second message only after a success, when the new list is already in place.
static bool packsChanged(int result, const std::vector<sCZLiBao>& packs) {
    if (result != 0) return false;
    role<RoleGameEvents>().birthdayGiftList = packs;
    broadcast(birthdayPacksChanged);
    return true;
}
// Stores the packs without a broadcast, unlike the answers to buying and taking.
static void packsCame(const STRUCT_NS_ACTIVITY_CHONGZHILIBAO_DATA& r) { role<RoleGameEvents>().birthdayGiftList = r.packs; }
static void packBought(const STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_CHONGZHI_RESULT& r) { packsChanged(r.result, r.packs); }
static void packTaken(const STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO_RESULT& r) {
    if (packsChanged(r.result, r.packs)) broadcast(birthdayPackTaken);
}

static void heroesReturned(const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& r) {
    role<RoleLoginEvents>().heroesReturn = r;
    // Cleared in the stored copy only, so that an old payment isn't taken for a new one later. The
    // test below reads the message, which still has the flag.
    role<RoleLoginEvents>().heroesReturn.rechargeRefresh = 0;    // it only says that a payment has just come
    constexpr int rechargePage = 3;
    if (r.rechargeRefresh > 0) broadcast(heroesReturnChanged, rechargePage);
}
static void trialsCame(const STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA& r) { role<RoleHeroEvents>().heroTrials = r.trials; }

// One body for both rebates: the member pointer chooses which of the two is filled.
template<class Record, Rebate RoleRechargeEvents::* which> static void rebateCame(const Record& r) {
    Rebate& rebate = role<RoleRechargeEvents>().*which;
    rebate.startTotal = r.startTotal;
    // The list is replaced and not added to, so the message must name all the tiers taken so far.
    rebate.taken = {r.taken.begin(), r.taken.end()};
    // Tables are kept by activity id, so one event's tiers don't overwrite another's. The start
    // total and the taken list have no such key.
    rebate.tiers[r.table.activityId] = r.table;
}
static void wheelDotCame(const NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE& r) {
    role<RoleDrawEvents>().holidayWheelDot = r.redDot != 0;
}

// celebrationCame stands here twice with an explicit id, since the same record type arrives under
// two messages. The keep entries name members that need no function of their own.
static const ModelRows stored{
    serverOpened,
    {celebrationCame, MessageId::Celebration},
    {celebrationCame, MessageId::CelebrationDays},
    packsCame,
    packBought,
    packTaken,
    heroesReturned,
    trialsCame,
    rebateCame<STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUI_INFO, &RoleRechargeEvents::rebate>,
    rebateCame<STRUCT_NS_ACTIVITY_GET_CHONGZHIHUIKUIEVERYDAY_INFO, &RoleRechargeEvents::dailyRebate>,
    wheelDotCame,
    keep<&RoleHeroEvents::divineWeaponScore>,
    keep<&RoleHeroEvents::weaponBoxHero>,
    keep<&RoleRechargeEvents::boxDiscountInfo>,
    keep<&RoleHeroEvents::weaponBoxes>,
    keep<&RoleDrawEvents::lottery>,
    keep<&RoleDrawEvents::luckyRollData>,
    keep<&RoleDrawEvents::luckyRollInfo>,
    keep<&RoleDrawEvents::loveFeedback>,
    keep<&RoleDrawEvents::loveTreasure>,
    keep<&RoleGameEvents::guessGame>,
};

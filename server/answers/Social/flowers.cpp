// Flowers that players give each other. A rival returns one now and then.
#include "server/answers/Social/flowers.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "Classes/public/FlowerRules.h"
#include "Classes/public/RoleAssist.h"
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Social/friends.h"
#include "server/goods.h"
#include "server/whoIs.h"

namespace server {

// Indexed by the kind of gift, so a kind from a request must be checked against KindCount before
// it gets here, as send does.
static constexpr int32_t flowersIn[flowers::KindCount] = {1, 10, 99};

// Some of the flowers that a rival had when the world began, the oldest first.
static std::vector<FLOWER_LOG_ITEM> pastOf(const Player& rival) {
    constexpr int32_t hour = 3600, remembered = 4;
    // Seeded with his id, so a rival draws the same givers and gifts whenever his card is built,
    // and nothing of it has to be kept.
    Dice dice{uint64_t(rival.id)};
    std::vector<int32_t> givers = rivalsOf(rival.world);
    std::erase_if(givers, isRobot);
    std::vector<FLOWER_LOG_ITEM> log;
    for (int32_t day = remembered; day > 0; --day) {
        const Player* giver = rival.world.player(dice.oneOf(givers));
        // The day's 24 hours less up to 19 leave a gap between neighbouring days: day 2 gives 29
        // to 48 hours ago, day 1 gives 5 to 24. So the log is in order without sorting.
        const int32_t count = flowersIn[dice.below(flowers::KindCount)], time = now() - (day * 24 - dice.below(20)) * hour;
        // Each entry may hold a quarter of his flowers at most, so that all four never add up to
        // more than his card shows: 99 needs 396 received.
        if (giver && giver != &rival && rival.kept<Flowers>().received >= count * remembered)
            log.push_back({FLOWER_LOG_ITEM::Received, giver->id, giver->name(), count, time});
    }
    return log;
}

static std::vector<FLOWER_LOG_ITEM> logOf(const Player& p) {
    std::vector<FLOWER_LOG_ITEM> log = p.kept<Flowers>().own.log;
    // An entry keeps the name it was written with. Only this copy is changed, not the kept log.
    for (FLOWER_LOG_ITEM& entry : log) nameAsToday(entry.name, entry.roleId, p.world);
    return log;
}

static STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE cardOf(const Player& p) {
    auto card = about<STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE>(p);
    card.flowerCount = p.kept<Flowers>().received;
    if (rivalWithId(p.id)) card.log = pastOf(p);
    std::ranges::copy(logOf(p), std::back_inserter(card.log));
    return card;
}

// His game learns from it, too, who his friends are.
static void tell(const Player& p, Answer& a) {
    // A copy again: today's names and the friends' ids go to the game, but aren't kept twice.
    STRUCT_NCS_ROLE_FLOWER_INFO flowers = p.kept<Flowers>().own;
    flowers.log = logOf(p);
    flowers.friendIds = p.kept<Friends>().ids;
    a.push(flowers);
}

static void handOver(Player& giver, Player& taker, int32_t count, Answer& a) {
    // Both logs and the sum change before anybody is told, since tell() sends what is kept at that
    // moment.
    addToLog(giver.kept<Flowers>().own.log, {FLOWER_LOG_ITEM::Given, taker.id, taker.name(), count, now()});
    addToLog(taker.kept<Flowers>().own.log, {FLOWER_LOG_ITEM::Received, giver.id, giver.name(), count, now()});
    taker.kept<Flowers>().received += count;
    raiseSign(taker, &STRUCT_NCS_FRIEND_SEND_REDSIGN::flowerLogSign, a);
    for (const Player* p : {&giver, &taker}) {
        Answer his = a.to(*p);
        tell(*p, his);
    }
}

// The alarm's key holds both roles.
static void returnFlower(int64_t key, Answer& a) {
    // The player who gave is in the upper half, the rival in the lower: 5 and 7 make 21474836487,
    // which splits into 5 and 7 again. Either may be gone by the time the alarm sounds.
    Player *player = a.world.player(int32_t(key >> 32)), *rival = a.world.player(int32_t(key));
    if (player && rival) handOver(*rival, *player, flowersIn[flowers::Blossom], a);
}
static const Alarm thanks{"flowerReturned", returnFlower};

// ---- Answers. They have no result: a refusal names nobody.

static void card(const Player&, const STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_REQ& ask, Answer& a) {
    const Player* other = a.world.player(ask.roleId);
    a.reply(other ? cardOf(*other) : STRUCT_NCS_FRIEND_GET_OTHER_FLOWER_DETAILS_RESPONSE{});
}

static void send(Player& p, const STRUCT_NCS_FRIEND_SEND_FLOWER_REQ& ask, Answer& a) {
    constexpr int32_t basketStamina = 20, secondsToThank = 1800;
    Player* taker = neighbour(p, ask.roleId);
    flowers::Today& today = p.kept<Flowers>().own;
    const FlowerTypeNeed need = RoleAssist::getFlowerTypeNeed(ask.kind);
    // The order matters: the taker and the range of the kind are settled before canSend() sees
    // them.
    const bool may = taker && taker != &p && ask.kind >= 0 && ask.kind < flowers::KindCount &&
                     flowers::canSend(today, ask.kind, ask.roleId) && p.value(RV_VIP) >= need.vipLevel;
    // Paying is the last condition and is tried only if all others hold, so a request refused by
    // them costs nothing.
    if (!may || !pay(p, {silver(need.coinCost), ingots(need.goldCost)}, a))
        return a.refuse(STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE{});

    // Asked before today's lists change below, because the answer depends on them.
    const int32_t count = flowersIn[ask.kind], stamina = flowers::givesStamina(today, ask.kind) ? basketStamina : 0;
    if (ask.kind != flowers::Basket) today.sentToday[taker->id] = count;
    if (stamina) {
        today.staminaList.push_back(taker->id);
        give(p, {points(RV_STAMINA, stamina)}, a);
    }
    // Comes after the changes to today's lists, so that the giver's game hears of them in the same
    // message.
    handOver(p, *taker, count, a);
    did(p, Deed::SendFlowers, 1, a);
    // No account means a rival. His gift goes straight through handOver(), so it costs nothing and
    // sets no further alarm.
    if (taker->account().empty() && a.dice.percent(50))
        thanks.set(a.world, int64_t(p.id) << 32 | taker->id, now() + secondsToThank);
    a.reply(STRUCT_NCS_FRIEND_SEND_FLOWER_RESPONSE{taker->id, count, stamina, cardOf(*taker)});
}

static void newDay(Player& p, Answer& a) {
    flowers::Today& today = p.kept<Flowers>().own;
    // Only the day's limits go; the log and the sum of flowers stay.
    today.sentToday.clear();
    today.staminaList.clear();
    tell(p, a);
}

ANSWERS(card, send)
HOOKS(afterRoleSync(tell), onNewDay(newDay))

}    // namespace server

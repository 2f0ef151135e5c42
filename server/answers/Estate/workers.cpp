/*
 * Sends a player's workers to the farms of friends or to the built-in one, pays him when he calls
 * them home, and lets visitors leave rewards on the farms they call on. send stores the worker
 * under the farm's id in Workers.away, sets an alarm and, if the farm has a host, calls visit,
 * which notes the guest there and may leave a reward. take removes finished workers from away and
 * pays for them. One stay is thus kept at both ends: in the sender's away and the host's guests.
 * Rivals come through the same visit, but by a timer.
 */
#include "server/answers/Estate/workers.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/LevyRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Clock.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Social/friends.h"
#include "server/goods.h"

namespace server {

// A worker is done only after more than workSeconds: at exactly start + workSeconds he is still at
// work. guestsOf draws the same line with <=, so a stay is equally long for sender and host.
static bool isFinished(const CSFriendWorker& worker) { return now() - worker.startTime > levy::workSeconds; }

bool hasFinishedWorker(const Player& p) {
    return std::ranges::any_of(p.kept<Workers>().away, [](const auto& worker) { return isFinished(worker.second); });
}

// ---- Farms

static int32_t guestsOf(const Player& host) {
    const auto& guests = host.kept<Workers>().guests;
    return int32_t(std::ranges::count_if(guests, [](const auto& guest) { return now() - guest.second <= levy::workSeconds; }));
}

// A rival has guests of his own, every few hours others. One farm in six is full.
static int32_t freePlaces(const Player& host) {
    // The seed is the host's id plus the number of the current span of workSeconds, so requests
    // within one span see the same strangers on a rival's farm.
    Dice dice(uint64_t(host.id) + uint64_t(now() / levy::workSeconds));
    const int32_t others = host.account().empty() ? dice.below(levy::placesOfFarm + 1) : 0;
    // If a farm had 5 places, 2 known guests and 4 strangers, the sum would be -1; the farm then
    // shows 0 free places.
    return std::max(levy::placesOfFarm - guestsOf(host) - others, 0);
}

static STRUCT_NS_FRIEND_ASK_WORK workOf(const Player& p, const World& world) {
    const Workers& own = p.kept<Workers>();
    STRUCT_NS_FRIEND_ASK_WORK work{.workers = own.away, .recommended = recommendedTo(p), .workUsesToday = own.sentToday};
    for (const int32_t id : p.kept<Friends>().ids) {
        const Player* host = world.player(id);
        // An id that leads to no player is left out of the farms.
        if (!host) continue;
        const Profile lord = profileOf(*host);
        work.farms[id] = {id, lord.level, lord.name, lord.headId, lord.headFrameId, freePlaces(*host), lord.titleId};
    }
    return work;
}

static void show(const Player& p, const STRUCT_NC_FRIEND_ASK_WORK&, Answer& a) { a.reply(workOf(p, a.world)); }

// ---- Visits

// Mostly silver, now and then ingots. A farm full of gifts gets no more.
static void leaveReward(const Player& visitor, Player& host, Answer& a) {
    constexpr size_t most = 20;
    constexpr int32_t fewIngots = 5;
    Workers& farm = host.kept<Workers>();
    // On a full list the visit still stands, but leaves no reward, no line in the log and no
    // message.
    if (farm.rewards.size() >= most) return;
    Dice dice(uint64_t(now()) + uint64_t(visitor.id));    // dice of its own change nobody's luck
    const bool isSilver = dice.percent(80);
    // Silver is a quarter of the amount for the host's level, not the visitor's. The floor of 1
    // keeps integer division from leaving an empty reward, as 3 / 4 is 0.
    const int32_t count = isSilver ? std::max(RoleAssist::getZhongTianSliverByLevel(host.level()) / 4, 1) : fewIngots;
    const int32_t kind = int(isSilver ? DropKind::Silver : DropKind::Ingots);
    // The number comes from a counter and not from the size of the list, because takeReward erases
    // entries. After 1, 2 and 3, with 2 taken, the next is 4, so takeReward can find an entry by
    // its number alone.
    farm.rewards.push_back({++farm.lastReward, kind, count, visitor.name()});
    addToLog(farm.log, {.name = visitor.name(), .gold = isSilver ? count : 0, .time = now(), .diamonds = isSilver ? 0 : count});
    farm.newsInLog = true;
    a.to(host).push(STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD{farm.rewards});
    a.to(host).push(STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN{true});
}

static void visit(Player& visitor, Player& host, Answer& a) {
    // Guests whose time is up stay in the map until the next visit clears them out; guestsOf
    // leaves them out of its count meanwhile.
    std::erase_if(host.kept<Workers>().guests, [](const auto& guest) { return now() - guest.second > levy::workSeconds; });
    // There is one entry for each visitor, so a second visit renews his time and takes no second
    // place.
    host.kept<Workers>().guests[visitor.id] = now();
    noteVisit(visitor, host, now(), a);
    if (!host.account().empty()) leaveReward(visitor, host, a);
}

// Rivals call on players who have friends: mostly one of these comes.
static void rivalsVisit(Answer& a) {
    Dice dice{uint64_t(now())};
    const std::vector<int32_t> rivals = rivalsOf(a.world);
    for (Player* host : a.world.accounts()) {
        const std::vector<int32_t>& friends = std::as_const(*host).kept<Friends>().ids;
        if (friends.empty()) continue;
        Player* visitor = neighbour(*host, dice.oneOf(dice.percent(70) ? friends : rivals));
        // The draw may fall on a friend with an account. Nobody visits in such a player's name, so
        // this host has no caller this time.
        if (visitor && visitor->account().empty() && freePlaces(*host) > 0) visit(*visitor, *host, a);
    }
}

// ---- Sending a worker, and what he brings home

static void workerFinishes(int64_t key, Answer& a) {
    // The high half of the key is the player. For player 7 and farm 12 the key is 30064771084, and
    // the shift by 32 gives 7 again. The worker stays in away: the alarm only tells the player,
    // and take brings the worker home.
    const Player* p = a.world.player(int32_t(key >> 32));
    if (!p) return;
    Answer his = a.to(*p);
    tellFarm(*p, his);
}
static const Alarm workDone{"workDone", workerFinishes};    // the key holds the player and the farm

static void send(Player& p, const STRUCT_NC_FRIEND_USE_WORKER& ask, Answer& a) {
    enum : int32_t { NoFarm = -1, ThereAlready = -2, NoPlace = -3, NoWorker = -4, TooOften = -5 };
    constexpr int32_t finds = 737010;    // a drop: one time in three something falls
    Workers& own = p.kept<Workers>();
    Player* host = std::ranges::count(p.kept<Friends>().ids, ask.roleId) ? neighbour(p, ask.roleId) : nullptr;
    // The first test that fits decides. host is null for a stranger and for the built-in farm
    // alike; the latter passes the first test by its id and, having no host, skips the one for
    // free places.
    const int32_t refusal = !host && ask.roleId != levy::builtInFarm ? NoFarm
                            : own.away.contains(ask.roleId)          ? ThereAlready
                            : host && freePlaces(*host) == 0         ? NoPlace
                            : own.away.size() >= levy::workers       ? NoWorker
                            : own.sentToday >= levy::sendsPerDay     ? TooOften
                                                                     : 0;
    if (refusal) return a.refuse(STRUCT_NS_FRIEND_USE_WORKER{refusal});
    // The find is rolled when he leaves and kept with him, so bringHome only hands it over. Just
    // the first entry of the roll is used, and an empty roll is kept as item 0, which means that
    // he found nothing.
    const Amounts found = roll(finds);
    const int32_t item = found.empty() ? 0 : itemOf(found.front());
    own.away[ask.roleId] = {.startTime = now(), .dropItemId = item, .dropCount = item ? int32_t(found.front().count) : 0};
    ++own.sentToday;
    // isFinished asks for more than workSeconds, hence the extra second: an alarm at exactly
    // workSeconds would announce a worker who can't be called home yet.
    workDone.set(a.world, int64_t(p.id) << 32 | ask.roleId, now() + levy::workSeconds + 1);
    // This comes before the reply, because workOf counts the host's free places and must see the
    // new guest.
    if (host) visit(p, *host, a);
    a.reply(STRUCT_NS_FRIEND_USE_WORKER{0, workOf(p, a.world)});
}

// What he brings: silver for the level of the farm's owner, and perhaps what he has found.
static int32_t bringHome(Player& p, int32_t farm, Rewards& found, Answer& a) {
    const Player* host = farm == levy::builtInFarm ? nullptr : a.world.player(farm);
    const int32_t pay = RoleAssist::getZhongTianSliverByLevel(host ? host->level() : p.level());
    // Taking him out of the map before paying ensures that he is paid for once. The farm must be a
    // key of away, as an empty node has no mapped value; both callers have made sure of it.
    const CSFriendWorker worker = p.kept<Workers>().away.extract(farm).mapped();
    give(p, {silver(pay)}, a);
    // Only the find goes into found; the silver reaches the caller as the returned pay.
    if (worker.dropItemId) std::ranges::copy(give(p, {items(worker.dropItemId, worker.dropCount)}, a), std::back_inserter(found));
    addToLog(p.kept<Workers>().log, {.kind = true,
                                     .name = host ? host->name() : CMakeConfigInt::GetValueToString("workerNpc_name"),
                                     .gold = pay,
                                     .time = now(),
                                     .itemId = worker.dropItemId,
                                     .itemCount = worker.dropCount});
    return pay;
}

static void takeOne(Player& p, int32_t farm, Answer& a) {
    constexpr int32_t notThere = 1;
    const CSFriendWorker* worker = findIn(p.kept<Workers>().away, farm);
    if (!worker || !isFinished(*worker)) return a.refuse(STURCT_NS_FRIEND_TAKE_WORK_GIFT{notThere});
    Rewards found;
    const int32_t pay = bringHome(p, farm, found, a);
    a.reply(STURCT_NS_FRIEND_TAKE_WORK_GIFT{0, pay, workOf(p, a.world), found.empty() ? RewardItem() : found.front()});
}

// Instead of a farm, the request names 0.
static void takeAll(Player& p, int32_t all, Answer& a) {
    constexpr int32_t nobody = 1;
    // The farms are collected first, because bringHome removes elements from away and would pull
    // the current one from under a loop over the map.
    std::vector<int32_t> farms;
    for (const auto& [farm, worker] : p.kept<Workers>().away)
        if (isFinished(worker)) farms.push_back(farm);
    if (farms.empty() || all != 0) return a.refuse(STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT{nobody});
    Rewards found;
    int32_t pay = 0;
    for (const int32_t farm : farms) pay += bringHome(p, farm, found, a);
    a.reply(STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT{0, pay, workOf(p, a.world), found});
}

static void take(Player& p, const STURCT_NC_FRIEND_TAKE_WORK_GIFT& ask, Answer& a) {
    // Both requests have the same form, so only the message id tells them apart.
    if (a.id == MessageId::WorkGifts) takeAll(p, ask.roleId, a);
    else takeOne(p, ask.roleId, a);
}

// ---- The player's own farm: rewards and the log

static void takeReward(Player& p, const STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD& ask, Answer& a) {
    using Reply = STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN;
    auto& rewards = p.kept<Workers>().rewards;
    const auto reward = std::ranges::find(rewards, ask.entryId, &CSFriendVisitRewardData::entryId);
    if (reward == rewards.end()) return a.refuse(Reply{ask.entryId, ask.bubbleIndex});
    // The reward is given before it is erased, since the iterator points into the list. A second
    // request for the same entry finds nothing and is refused above.
    const Rewards given = give(p, {{reward->rewardKind, 0, reward->count}}, a);
    rewards.erase(reward);
    a.reply(Reply{ask.entryId, ask.bubbleIndex, given.front()});
}

static void showLog(const Player& p, const STRUCT_NC_FRIEND_ASK_WORK_LOG&, Answer& a) {
    const auto& log = p.kept<Workers>().log;
    a.reply(STRUCT_NS_FRIEND_ASK_WORK_LOG{{log.rbegin(), log.rend()}});
}

static void logSeen(Player& p, const STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN& sign, Answer& a) {
    // With &= the game can only put the sign out: false clears it, true leaves it as it was.
    // leaveReward is what lights it.
    p.kept<Workers>().newsInLog &= sign.workLogSign;
    a.reply(STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN{p.kept<Workers>().newsInLog});
}

static void tell(const Player& p, Answer& a) {
    a.push(STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD{p.kept<Workers>().rewards});
    a.push(STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN{p.kept<Workers>().newsInLog});
}

ANSWERS(show, send, take, takeReward, showLog, logSeen)
HOOKS(afterRoleSync(tell), everyAlsoWhileOff(3h, rivalsVisit))

}    // namespace server

// Shooting balloons. Whichever bursts, a shot wins one of the twelve prizes that are left. The first of the two best brings a
// ticket for the next board; the number of all shots is rewarded, too.
#include "protocol/balloons.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/leftovers.h"

namespace server {

namespace {

struct Balloons {
    // Prizes and balloons are independent: a shot adds one entry here and one to burst, but the
    // balloon's number doesn't decide the prize.
    std::vector<int32_t> won;               // prizes, counted from 0
    std::vector<int32_t> burst, colours;    // balloons from 1, and the colour of each
    int32_t resets{}, tickets{};
    // Unlike the board, this survives resets and new days, as the tiers reward all shots of the
    // run. The claimed tiers stay with it.
    int32_t shots{};    // in this run
    std::vector<int32_t> claimed;
    bool stale = false;    // the day ended before he saw the new board
    FIELDS(won, burst, colours, resets, tickets, shots, claimed, stale)
};

// Bounds both the prizes on a board and the numbers of the balloons.
constexpr int32_t places = 12, resetsPerDay = 3;
enum PrizeKind : int32_t { Plain = 1, Best };
enum TierState : int32_t { Claimable, NotReached, Claimed };
enum Failure : int32_t { Failed = 1, TooFewIngots = 3, NotPossible = 78 };

}    // namespace

KEPT(Balloons, "balloons")

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::Balloons).event);
}

// ---- The board

static std::vector<RewardItem> dropItems(int32_t drop) {
    std::vector<RewardItem> list;
    RoleAssist::getRewardItemFromDropId(list, drop);
    return list;
}

// The last two prizes of the list are the best: of twelve, those at 10 and 11. Adding 2 on the
// left avoids all - 2, which would wrap around for a list with fewer than two.
static PrizeKind kindOf(size_t prize, size_t all) { return prize + 2 < all ? Plain : Best; }

// Lists every prize with its won mark, taken ones too. Without a running event the board is empty,
// and shoot relies on that to refuse.
static std::vector<activity_shoot_reward_tabledata> boardOf(const Player& p) {
    const Balloons& balloons = p.kept<Balloons>();
    std::vector<activity_shoot_reward_tabledata> board;
    const ActivityTableData* event = eventOf(p);
    if (!event) return board;
    const std::vector<RewardItem> prizes = dropItems(event->prize);
    for (size_t i = 0; i < prizes.size() && i < places; ++i)
        board.push_back({.id = int32_t(i),
                         .won = int32_t(std::ranges::count(balloons.won, int32_t(i))),
                         .rewards = {prizes[i]},
                         .kind = kindOf(i, prizes.size())});
    return board;
}

// Clears what belongs to one board, with any ticket not used. Shots, claimed tiers, resets and the
// stale mark are left to the callers, since a reset and a new day treat them differently.
static void hangNew(Balloons& balloons, Dice& dice) {
    constexpr int colours = 6;
    balloons.won.clear();
    balloons.burst.clear();
    balloons.tickets = 0;
    balloons.colours.resize(places);
    for (int32_t& colour : balloons.colours) colour = dice.between(1, colours);
}

// Each burst balloon adds 10 ingots: the first shot on a board is free, the second costs 10 and
// the twelfth 110, which makes 660 for a whole board.
static int32_t price(const Balloons& balloons) { return 10 * int32_t(balloons.burst.size()); }

// Here the tier's days hold a number of shots, which also serves as its id. Claimed is tested
// first, because a claimed tier still has enough shots and would look claimable again.
static TierState stateOf(const Balloons& balloons, const TotalCostRewards& tier) {
    if (std::ranges::count(balloons.claimed, tier.days)) return Claimed;
    return balloons.shots < tier.days ? NotReached : Claimable;
}

// ---- What the game hears by itself

static void tell(const Player& p, Answer& a) {
    const Balloons& balloons = p.kept<Balloons>();
    const ActivityTableData* event = eventOf(p);
    if (!event) return;
    const bool canClaim =
        std::ranges::any_of(event->totals, [&](const auto& tier) { return stateOf(balloons, tier) == Claimable; });
    // An untouched board means that the next shot costs nothing, which is reason enough for the
    // first flag even with no tier to claim.
    const bool freeShot = balloons.burst.empty();
    a.push(STRUCT_NS_ACTIVITY_SHOOTBALL_INFO{canClaim || freeShot, canClaim, balloons.stale, event->level});
}
static void tellAtNotice(const Player& p, const Run&, Answer& a) { tell(p, a); }

static void begin(Player& p, const Run&, Answer& a) {
    p.kept<Balloons>() = {};
    // The reset above leaves no colours, so the board has to be hung after it.
    hangNew(p.kept<Balloons>(), a.dice);
}
static void renew(Player& p, Answer& a) {
    // On the run's first day begin has already hung a board, and a second one would only replace
    // it.
    if (const Run run = runOf(p, EventType::Balloons); !run || run.day() == 0) return;    // it has just begun with a new one
    Balloons& balloons = p.kept<Balloons>();
    hangNew(balloons, a.dice);
    balloons.resets = 0;
    // From now on shoot and reset refuse until he opens the board again, so that he can't act on
    // the one he saw yesterday.
    balloons.stale = true;
    tell(p, a);
}

// ---- Playing

static void open(Player& p, const STRUCT_NC_ACTIVITY_SHOOTBALL_ENTER&, Answer& a) {
    Balloons& balloons = p.kept<Balloons>();
    if (!eventRuns(p, EventType::Balloons)) return a.refuse(STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER{.result = NotPossible});
    // The mark is cleared before tell, so the message already says that the board is no longer
    // stale.
    if (std::exchange(balloons.stale, false)) tell(p, a);
    a.reply(STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER{.board = boardOf(p),
                                               .resetLimit = resetsPerDay,
                                               .resets = balloons.resets,
                                               .shots = int32_t(balloons.burst.size()),
                                               .gold = price(balloons),
                                               .tickets = balloons.tickets,
                                               .shotBalloons = balloons.burst,
                                               .colours = balloons.colours});
}

static void shoot(Player& p, const STRUCT_NC_ACTIVITY_SHOOTBALL_SHOOT& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_SHOOTBALL_SHOOT;
    Balloons& balloons = p.kept<Balloons>();
    std::vector<activity_shoot_reward_tabledata> left = boardOf(p);
    // Has to be asked before the won prizes are erased below, or the answer would always be no.
    const bool hadBest = std::ranges::any_of(left, [](const auto& prize) { return prize.won && prize.kind == Best; });
    std::erase_if(left, [](const auto& prize) { return prize.won; });
    // An empty list covers two cases: no event runs, or the whole board is won. The balloon must
    // be one of 1 to 12 and not burst yet.
    if (left.empty() || balloons.stale || ask.balloon < 1 || ask.balloon > places ||
        std::ranges::count(balloons.burst, ask.balloon))
        return a.refuse(Reply{.result = NotPossible});
    // The price is taken before the draw and before this balloon joins burst, so it is still the
    // price of the current shot.
    if (!pay(p, {ingots(price(balloons))}, a)) return a.refuse(Reply{.result = TooFewIngots});

    // Refers to an element of left, which therefore mustn't change until the reply is built.
    const activity_shoot_reward_tabledata& prize = a.dice.oneOf(left);
    // 1 for the first of the two best prizes on this board, otherwise 0. The second finds hadBest
    // true and brings none.
    const int32_t tickets = prize.kind == Best && !hadBest;
    balloons.won.push_back(prize.id);
    balloons.burst.push_back(ask.balloon);
    balloons.tickets += tickets;
    ++balloons.shots;
    const Rewards given = give(p, {prize.rewards[0]}, a);
    tell(p, a);
    // The balloon is already in burst, so the gold here is the price of the next shot: 10 after
    // the free one.
    a.reply(Reply{.balloon = ask.balloon,
                  .wonId = prize.id,
                  .gold = price(balloons),
                  .reward = given.empty() ? prize.rewards[0] : given[0],
                  .shotKind = prize.kind,
                  .tickets = tickets});
}

static void reset(Player& p, const STRUCT_NC_ACTIVITY_SHOOTBALL_RESET&, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_SHOOTBALL_RESET;
    Balloons& balloons = p.kept<Balloons>();
    // Needs a ticket won on this board and one of the day's three resets. No ticket is subtracted
    // here, as hangNew sets them to 0; the next reset needs a best prize from the new board.
    if (!eventRuns(p, EventType::Balloons) || balloons.stale || balloons.tickets < 1 || balloons.resets >= resetsPerDay)
        return a.refuse(Reply{.result = NotPossible});
    ++balloons.resets;
    hangNew(balloons, a.dice);
    tell(p, a);
    a.reply(Reply{.gold = price(balloons), .board = boardOf(p), .colours = balloons.colours});
}

// ---- Prizes for the number of shots

static void tellTiers(Player& p, const STRUCT_NC_ACTIVITY_SHOOTBALL_ASK_PROGRESS&, Answer& a) {
    const Balloons& balloons = std::as_const(p).kept<Balloons>();
    const ActivityTableData* event = eventOf(p);
    if (!event) return a.refuse(STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS{.result = NotPossible});
    STRUCT_NS_ACTIVITY_SHOOTBALL_ASK_PROGRESS reply{.shots = balloons.shots};
    // Lists every tier, reached or not, with its state and the contents of its drop, so the game
    // can show them all.
    for (const TotalCostRewards& tier : event->totals)
        reply.tiers.push_back({tier.days, stateOf(balloons, tier), tier.days, dropItems(tier.drop)});
    a.reply(reply);
}

static void claim(Player& p, const STRUCT_NC_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_SHOOTBALL_GET_PROGRESSREWARD;
    Balloons& balloons = p.kept<Balloons>();
    const ActivityTableData* event = eventOf(p);
    // The loop runs over a copy of the tiers, or over an empty list when there is no event; both
    // then end in the refusal at the bottom.
    for (const TotalCostRewards& tier : event ? event->totals : std::vector<TotalCostRewards>{}) {
        if (tier.days != ask.tierId || stateOf(balloons, tier) != Claimable) continue;
        // Marked before giving, so that tell below no longer counts this tier as claimable.
        balloons.claimed.push_back(tier.days);
        const Rewards given = giveDrop(p, tier.drop, a);
        if (given.empty()) break;
        tell(p, a);
        return a.reply(Reply{.tierId = ask.tierId, .reward = given[0]});
    }
    a.refuse(Reply{.result = Failed});
}

static void end(Player& p, const Run& run, Answer& a) {
    Balloons& balloons = p.kept<Balloons>();
    std::vector<int32_t> rest;
    // Looked up through the run that is ending, not through eventOf, which asks for the one that
    // is running.
    for (const TotalCostRewards& tier : ActivityTableData::getById(run.event)->totals) {
        // Leaves out tiers that were claimed or not reached. The others are marked and their drops
        // delivered together; tickets and unshot balloons bring nothing.
        if (stateOf(balloons, tier) != Claimable) continue;
        balloons.claimed.push_back(tier.days);
        rest.push_back(tier.drop);
    }
    deliverRest(p, run, rest, a);
}

ANSWERS(open, shoot, reset, tellTiers, claim)
HOOKS(onRunBegins(EventType::Balloons, begin), onRunEnds(EventType::Balloons, end), onNewDay(renew),
      afterNotice(EventType::Balloons, tellAtNotice))

}    // namespace server

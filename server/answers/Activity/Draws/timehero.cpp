// The draw of a hero for a limited time. Each draw brings points; these earn gifts, and at the end a place among the lords.
#include "server/answers/Activity/timehero.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TimeHeroRules.h"
#include "Classes/public/names/EventType.h"
#include "protocol/heropoints.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/Rivals.h"
#include "server/leftovers.h"
#include "server/mail.h"
#include "server/rarewins.h"
#include "server/worldfiles.h"

#include <cmath>

namespace server {

using State = STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE;

namespace {

// The record of one player. A new run clears the score and the claimed gifts but keeps
// sinceFeatured.
struct HeroDraws {
    int32_t score{};
    int32_t sinceFeatured{};    // draws without one of the heroes on show
    std::vector<int32_t> claimed;
    FIELDS(score, sinceFeatured, claimed)
};

// A gift has no number of its own. It is known by its place in the list, counted from 1, and
// claimed stores that number, so changing the order during a run changes which gifts count as
// taken.
struct PointsGift {
    int32_t score{}, kind{}, id{}, count{}, shownFrom{};
    FIELDS(score, kind, id, count, shownFrom)
};

struct Place {
    std::string name;
    int32_t score;
    int64_t order;    // of equals the older account comes first, and rivals last
    int32_t roleId;
};

}    // namespace

KEPT(HeroDraws, "heroDraws")

static constexpr int32_t pool = 754110, surelyFeatured = 100, pointsOfDraw = 10;

static const ActivityTableData* eventOf(const Run& run) { return ActivityTableData::getById(run.event); }
static Run runFor(const Player& p) { return runOf(p, EventType::TimeHero); }

// ================================================================ The ranking

// Forty rivals draw all the time, the first of them most. They have begun before anybody looks.
static int32_t scoreOfRival(int32_t place, const Run& run) {
    constexpr double best = 1800, toTheNext = 0.92, atOnce = 0.06;
    // The part of the run that has passed, held between 0.06 and 1. The test of the length avoids
    // a division by zero.
    const double passed = run.length > 0 ? std::clamp(double(now() - run.begin) / run.length, atOnce, 1.0) : atOnce;
    // Cut down to whole draws, so that a rival's score looks like a player's. Halfway through, the
    // first has 1800 * 0.5 = 900. The second has 1656 * 0.5 = 828, which becomes 820.
    return int32_t(best * std::pow(toTheNext, place) * passed / pointsOfDraw) * pointsOfDraw;
}

// Built anew at each call from the scores of all accounts and the clock. Whoever has no points is
// left out, rivals too: at the start the last of the forty would have about 4, which is cut to 0.
static std::vector<Place> ranking(const World& world, const Run& run) {
    constexpr size_t rivalsWhoDraw = 40;
    std::vector<Place> places;
    for (const Player* p : world.accounts())
        if (const int32_t score = p->kept<HeroDraws>().score; score > 0) places.push_back({p->name(), score, p->id, p->id});
    std::vector<int32_t> rivals = rivalsOf(world);
    rivals.resize(std::min(rivals.size(), rivalsWhoDraw));
    for (int32_t i = 0; i < int32_t(rivals.size()); ++i)
        if (const int32_t score = scoreOfRival(i, run); score > 0)
            places.push_back({nameOfRival(rivals[size_t(i)]), score, INT32_MAX + int64_t{i}, rivals[size_t(i)]});
    // The score is negated so that one ascending sort puts high scores first and, among equals,
    // the lower order.
    std::ranges::sort(places, {}, [](const Place& place) { return std::pair(-place.score, place.order); });
    return places;
}

static State stateOf(const Player& p, const Run& run) {
    constexpr size_t listed = 30;
    State state{.activityId = run.event,
                .startTime = run.begin,
                .endTime = run.end(),
                .secondsLeft = run.end() - now(),
                .score = p.kept<HeroDraws>().score};
    const std::vector<Place> places = ranking(p.world, run);
    for (size_t i = 0; i < places.size(); ++i) {
        // The rank is looked for in the whole list, though only the first thirty are sent. Without
        // points he is not in it, and the rank keeps its default.
        if (places[i].roleId == p.id) state.rank = int32_t(i) + 1;
        if (i < listed) state.scores.push_back({places[i].name, places[i].score});
    }
    return state;
}

// Reads the scores as they stand when the run of the zone ends. The function end leaves them alone
// and only begin clears them, so it does not matter which of the two endings comes first.
static void payRanks(const Run& run, Answer& a) {
    const ActivityTableData* event = eventOf(run);
    const std::vector<Place> places = ranking(a.world, run);
    for (size_t i = 0; event && i < places.size(); ++i) {
        // Rivals get nothing but keep their rank, so a player is paid for the same place that the
        // list showed him.
        if (rivalWithId(places[i].roleId)) continue;
        Player* p = a.world.player(places[i].roleId);
        if (!p) continue;
        const int32_t rank = int32_t(i) + 1;
        deliverGoods(*p, event->title,
                     format("The last hero has chosen his lord, and you are number %d of all who called. This is for you.", rank),
                     roll(timeHero::dropForRank(*event, rank)), a);
    }
}

// ================================================================ Gifts for points

static const std::vector<PointsGift>& gifts() {
    // Read once, at the first use, and kept as long as the server runs. A changed list needs a
    // restart.
    static const std::vector<PointsGift> all = readWorldList<PointsGift>("heropoints");
    return all;
}

static void tellPoints(const Player& p, const Run&, Answer& a) {
    const HeroDraws& his = p.kept<HeroDraws>();
    STRUCT_NCS_ACTIVITY_SHENJIANG_GETGIFT_DATA state{his.score};
    for (int32_t id = 1; id <= int32_t(gifts().size()); ++id) {
        const PointsGift& gift = gifts()[size_t(id - 1)];
        state.rewards[id] = {.kind = uint8_t(gift.kind),
                             .requiredScore = gift.score,
                             .id = gift.id,
                             .count = gift.count,
                             .shownFromScore = gift.shownFrom,
                             .claimed = std::ranges::count(his.claimed, id) > 0};
    }
    a.push(state);
}

static void claim(Player& p, const STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE& ask, Answer& a) {
    constexpr int32_t refused = 1;
    HeroDraws& his = p.kept<HeroDraws>();
    // Widened before the subtraction so that the smallest id cannot overflow. An id of 0 becomes
    // -1 and then a huge size, which the bounds test refuses.
    const auto place = size_t(int64_t{ask.rewardId} - 1);
    // The bounds test has to stand before the score is compared, since that reads the gift at this
    // place.
    if (!runFor(p) || place >= gifts().size() || his.score < gifts()[place].score ||
        std::ranges::count(his.claimed, ask.rewardId))
        return a.refuse(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES{refused});
    // Points are not spent: the score stays, and only this entry keeps a gift from being claimed
    // again.
    his.claimed.push_back(ask.rewardId);
    const PointsGift& gift = gifts()[place];
    give(p, {Amount(gift.kind, gift.id, gift.count)}, a);
    a.reply(STRUCT_NCS_ACTIVITY_SHENJIANG_EXCHANG_SORCE_RES{.claimed = {{ask.rewardId, true}}});
}

// ================================================================ Draws

static bool isFeatured(const ActivityTableData& event, const Amount& prize) {
    return std::ranges::count(event.timeHeroShowHero, int(prize.id)) > 0;
}

static Amount rivalsPrize(Dice& dice) {
    constexpr int32_t itsEvent = 301;
    const ActivityTableData* event = ActivityTableData::getById(itsEvent);
    return inBag(event && !event->timeHeroShowHero.empty() ? dice.oneOf(event->timeHeroShowHero) : 0, 1);
}

static Amount drawOne(Player& p, const ActivityTableData& event, Answer& a) {
    HeroDraws& his = p.kept<HeroDraws>();
    const Amounts lots = roll(pool);
    // An empty roll still gives something, one purple token.
    Amount prize = lots.empty() ? inBag(recruiting::purpleToken, 1) : lots.front();
    // The count is raised at each draw, whatever follows. After 99 draws without a featured hero
    // it reaches 100, and the prize is replaced by one of those on show.
    if (++his.sinceFeatured >= surelyFeatured && !event.timeHeroShowHero.empty())
        prize = inBag(a.dice.oneOf(event.timeHeroShowHero), 1);
    if (!isFeatured(event, prize)) return prize;
    // Reached by luck as well as by the hundredth draw, so a lucky one also starts the count
    // again.
    his.sinceFeatured = 0;
    noteRareWin(p, EventType::TimeHero, prize, a);
    return prize;
}

namespace {
enum DrawRefusal : int8_t { Closed = -3, TooPoor = -6, Impossible = -1 };
}    // namespace

// Tickets go first, and ingots pay for those that are missing.
static std::optional<DrawRefusal> payForDraws(Player& p, int32_t eventId, int32_t draws, Answer& a) {
    const ActivityTableData* event = eventOf(runFor(p));
    if (!event || event->id != eventId) return Closed;
    // Reckons with one place in the bag for each draw, though a prize may join a pile he already
    // has.
    if (p.level() < event->level || int32_t(p.items().size()) + draws > bagLimit) return Impossible;
    const recruiting::Price price = [&] {
        // The model lives only while the price is worked out and is gone before the payment.
        const AsRole model = asRole(p);
        return recruiting::eventPriceOf(draws, timeHero::priceOf(*event));
    }();
    // What is needed less what is missing are the tickets he has. If ten are needed and three are
    // missing, seven tickets go and ingots cover the other three.
    if (!pay(p, {inBag(price.token, price.needed - price.missing()), ingots(price.ingots())}, a)) return TooPoor;
    return {};
}

static constexpr int32_t bonusOfDraw = recruiting::coinsForEachDraw;    // as the tavern, in power coins

// To be called only after payForDraws has succeeded: the event is used here without a test for
// null.
static Amounts draw(Player& p, int32_t draws, Answer& a) {
    const ActivityTableData& event = *eventOf(runFor(p));
    Amounts prizes;
    // All prizes are drawn before the first is given.
    for (int32_t i = 0; i < draws; ++i) prizes.push_back(drawOne(p, event, a));
    for (const Amount& prize : prizes) give(p, {prize}, a);
    give(p, {points(RV_QIANZHI_COINS, draws * bonusOfDraw)}, a);
    // Raised before tellPoints and before the callers ask for the ranking, so both already count
    // these draws.
    p.kept<HeroDraws>().score += draws * pointsOfDraw;
    did(p, Deed::Recruit, draws, a, recruiting::Purple);
    tellPoints(p, runFor(p), a);
    return prizes;
}

static void askForOne(Player& p, const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO& ask, Answer& a) {
    if (const auto refusal = payForDraws(p, ask.activityId, 1, a))
        return a.refuse(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO{.result = *refusal});
    // Copied, because the list that draw returns is gone after this statement.
    const Amount prize = draw(p, 1, a).front();
    a.reply(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO{
        .itemId = int32_t(prize.id), .count = int32_t(prize.count), .silver = bonusOfDraw, .state = stateOf(p, runFor(p))});
}

static void askForTen(Player& p, const STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN& ask, Answer& a) {
    using recruiting::ten;
    if (const auto refusal = payForDraws(p, ask.activityId, ten, a))
        return a.refuse(STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN{.result = *refusal});
    STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN drawn{.silver = ten * bonusOfDraw};
    for (const Amount& prize : draw(p, ten, a)) {
        drawn.itemIds.push_back(int32_t(prize.id));
        drawn.counts.push_back(int32_t(prize.count));
    }
    // Taken after the loop, since the draws change his score and perhaps his rank.
    drawn.state = stateOf(p, runFor(p));
    a.reply(drawn);
}

// ================================================================ What he asks

State timeHeroStateOf(const Player& p) {
    const Run run = runFor(p);
    return run ? stateOf(p, run) : State();
}

static void tellWins(const Player& p, const STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG&, Answer& a) {
    STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG log;
    for (const xianshichoujiang_log& win : rareWinsOf(p.world, EventType::TimeHero))
        if (const ItemTableData* item = ItemTableData::getById(win.reward.id))
            log.entries.push_back({win.name, item->name, win.time});
    a.reply(log);
}

// What brings the hundredth call nearer stays his.
static void begin(Player& p, const Run&, Answer&) {
    p.kept<HeroDraws>() = {.sinceFeatured = std::as_const(p).kept<HeroDraws>().sinceFeatured};
}

// His place is paid with those of the whole zone.
static void end(Player& p, const Run& run, Answer& a) {
    HeroDraws& his = p.kept<HeroDraws>();
    Amounts rest;
    for (int32_t id = 1; id <= int32_t(gifts().size()); ++id) {
        const PointsGift& gift = gifts()[size_t(id - 1)];
        // The same conditions as in claim: enough points, and not yet taken.
        if (his.score < gift.score || std::ranges::count(his.claimed, id)) continue;
        // Marked as claimed, so that a gift sent now cannot be claimed or sent a second time.
        his.claimed.push_back(id);
        rest.emplace_back(gift.kind, gift.id, gift.count);
    }
    deliverRest(p, run, rest, a);
}

ANSWERS(claim, askForOne, askForTen, tellWins)
HOOKS(onRunBegins(EventType::TimeHero, begin), onRunEnds(EventType::TimeHero, end), afterNotice(EventType::TimeHero, tellPoints),
      onZoneRunEnds(EventType::TimeHero, payRanks), rivalsWin(EventType::TimeHero, rivalsPrize))

}    // namespace server

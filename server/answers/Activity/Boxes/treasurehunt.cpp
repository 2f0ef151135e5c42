// The treasure hunt: a figure walks over twenty cells, as far as a die says. What the cell holds waits until it is taken, and no
// die rolls before. Laps open two boxes, and each also brings a try at rock, paper, scissors.
#include "protocol/treasurehunt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "server/Orders.h"
#include "server/events.h"
#include "server/leftovers.h"
#include "server/payments.h"

namespace server {

namespace {

// Of a cell, and of what waits on it.
enum Kind : int32_t { Nothing, Coins, Box, Item, Guess, Lucky, Double };

// A way to get dice. The type decides what need means: the price in ingots of one purchase for
// Bought, the sum that must have been recharged for Recharged, and no condition for Free. Each
// claim brings as many dice as the last field says, and times limits the claims of a whole run,
// not of a day.
struct Tier {
    enum Type : int32_t { Bought = 1, Free, Recharged } type;
    const char* text;
    int32_t times, need, dice;
};

// A box that opens once so many laps are done, and the drop that is rolled for it.
struct Lap {
    int32_t laps, drop;
};

// What is kept of one run of the event. The board's event fields lead from roll to roll: walk()
// sets eventType and perhaps a gift, guess() may add the gift, and takeCell() clears them. While
// eventType isn't Nothing the die is blocked, so that a waiting gift can't be overwritten.
struct Hunt {
    int32_t place{};                  // from 0
    st_role_shaizi_rollinfo board;    // but for the dice and the cells
    // Grows with the payments during the run and isn't spent by a claim, so 98 opens both the tier
    // for 30 and the one for 98.
    int32_t recharged{};
    std::map<int32_t, int32_t> tiers;
    std::vector<TreasureHuntLogData> log;
    int32_t nextRoll{};    // by order; 0: whatever falls
    FIELDS(place, board, recharged, tiers, log, nextRoll)

    bool hasReward() const { return board.eventCount > 0; }
};

// These numbers go into the replies as they are. Only the two pages that open tell TooLow apart;
// the other answers that check say Closed for both.
enum Result : int32_t { Fine, Refused, Closed = -1, TooLow = -2 };

}    // namespace

KEPT(Hunt, "treasureHunt")

static constexpr int32_t die = 118, freeRollsADay = 3, logLength = 30;
// The kind is added to it: an Item cell, kind 3, rolls drop 753103, and a won guess, kind 4, rolls
// 753104. Reordering Kind would therefore change the gifts.
static constexpr int32_t firstDrop = 753100;      // and then one for each kind of cell
static constexpr int32_t consolation = 753109;    // for a lost guess
static constexpr std::array cells = {Coins, Item,  Lucky, Coins, Box,    Guess, Item, Coins, Double, Item,
                                     Coins, Guess, Box,   Lucky, Double, Coins, Item, Guess, Lucky,  Box};
// A die moves him 6 cells at most, so with 7 shown, his own included, the cell where he lands is
// already in view.
static constexpr int32_t cellCount = std::size(cells), shown = 7;
// Must be in ascending order of laps, as the last entry decides when the hunt is over. The game
// names a box by its position here, from 1.
static constexpr Lap boxes[] = {{2, 753111}, {5, 753112}};    // silver and gold
// The position, from 1, is the tier id that the game sends and that Hunt::tiers keeps, so moving
// an entry would give kept claims to another tier. All purchases together bring 10 × 1 + 3 × 5 =
// 25 dice.
static constexpr Tier tiers[] = {
    {Tier::Free, "For every hunter", 1, 0, 2},        {Tier::Bought, "For 50 ingots each", 10, 50, 1},
    {Tier::Bought, "Five for 220 ingots", 3, 220, 5}, {Tier::Recharged, "Recharge ¥30", 1, 30, 3},
    {Tier::Recharged, "Recharge ¥98", 1, 98, 6},      {Tier::Recharged, "Recharge ¥328", 1, 328, 12}};

static const ActivityTableData* eventOf(const Player& p) {
    return ActivityTableData::getById(runOf(p, EventType::TreasureHunt).event);
}
static Result mayHunt(const Player& p) {
    const ActivityTableData* event = eventOf(p);
    return !event ? Closed : p.level() < event->level ? TooLow : Fine;
}
static int32_t levelOf(const Player& p) { return eventOf(p) ? eventOf(p)->level : 0; }

// ================================================================ What the game sees

static activity_th_cell_tabledata cellAt(int32_t place) {
    // Callers count on past the last cell: place 22 becomes 2, which the game knows as cell number
    // 3.
    place %= cellCount;
    return {.cellNumber = place + 1, .cellType = cells.at(size_t(place))};
}
static std::vector<activity_th_cell_tabledata> cellsFrom(int32_t place, int32_t count) {
    std::vector<activity_th_cell_tabledata> list;
    for (int32_t i = 0; i < count; ++i) list.push_back(cellAt(place + i));
    return list;
}

// After the last lap no die rolls, and none is sold.
static bool isOver(const Hunt& hunt) { return hunt.board.laps >= std::rbegin(boxes)->laps; }

static int32_t diceOf(const Player& p) { return int32_t(std::min<int64_t>(held(p, inBag(die, 1)), INT32_MAX)); }

static st_role_shaizi_rollinfo boardOf(const Player& p, int32_t place) {
    st_role_shaizi_rollinfo board = p.kept<Hunt>().board;
    board.diceCount = diceOf(p);
    // Free rolls may still be stored, as a new day tops them up, but after the last lap they can't
    // be used.
    if (isOver(p.kept<Hunt>())) board.freeRolls = 0;
    board.cells = cellsFrom(place, shown);
    return board;
}
static st_role_shaizi_rollinfo boardOf(const Player& p) { return boardOf(p, p.kept<Hunt>().place); }

static st_role_shaizi_lingquinfo claimsOf(const Player& p) {
    st_role_shaizi_lingquinfo claims{diceOf(p), p.kept<Hunt>().recharged, p.kept<Hunt>().tiers};
    if (!isOver(p.kept<Hunt>())) return claims;
    for (int32_t id = 1; const Tier& tier : tiers) {
        // After the last lap a bought tier is reported as used up, such as 10 of 10 for the second
        // one. Free and recharged tiers can still be claimed then.
        if (tier.type == Tier::Bought) claims.takenTimes[id] = tier.times;
        ++id;
    }
    return claims;
}

static bool isTierReached(const Hunt& hunt, const Tier& tier) {
    return tier.type != Tier::Recharged || hunt.recharged >= tier.need;
}
static bool someTierWaits(const Hunt& hunt) {
    for (int32_t id = 1; const Tier& tier : tiers) {
        // Purchases are left out, or the tip would stay lit as long as something is for sale.
        if (tier.type != Tier::Bought && isTierReached(hunt, tier) && !hunt.tiers.contains(id)) return true;
        ++id;
    }
    return false;
}

static void tell(const Player& p, const Run&, Answer& a) {
    const Hunt& hunt = p.kept<Hunt>();
    const st_role_shaizi_rollinfo board = boardOf(p);
    a.push(STRUCT_NS_ACTIVITY_TREASUREHUNT_INFO{.openLevel = levelOf(p),
                                                .rechargeTotal = hunt.recharged,
                                                .showTip = board.freeRolls > 0 || someTierWaits(hunt),
                                                .rollInfo = board,
                                                .claimInfo = claimsOf(p)});
}
static void tellNow(const Player& p, Answer& a) {
    if (const Run run = runOf(p, EventType::TreasureHunt)) tell(p, run, a);
}

// ================================================================ Its days

static void begin(Player& p, const Run&, Answer&) {
    p.kept<Hunt>() = {};
    p.kept<Hunt>().board.freeRolls = freeRollsADay;
}

static void beginDay(Player& p, Answer& a) {
    if (!eventOf(p)) return;
    int32_t& free = p.kept<Hunt>().board.freeRolls;
    // Tops up and doesn't add: 1 left becomes 3, while 5 saved from lucky cells stay 5.
    free = std::max(free, freeRollsADay);
    tellNow(p, a);
}

static void count(Player& p, const Payment& payment, Answer& a) {
    if (!eventOf(p)) return;
    // Only payments made while the event runs count. No dice are handed out here: they wait for
    // takeDice(), or for end().
    p.kept<Hunt>().recharged += payment.money;
    tellNow(p, a);
}

// ================================================================ Dice

static void openDice(const Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI&, Answer& a) {
    STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_LINGQU_UI page{mayHunt(p), levelOf(p)};
    if (page.result != Fine) return a.refuse(page);
    for (int32_t id = 1; const Tier& tier : tiers) {
        page.tiers[id] = {id, tier.type, tier.text, tier.times, tier.need, {{.kind = 5, .id = die, .count = tier.dice}}};
        ++id;
    }
    page.claimInfo = claimsOf(p);
    a.reply(page);
}

static void takeDice(Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_TREASUREHUNT_LINGQU_SHAIZI;
    if (mayHunt(p) != Fine) return a.refuse(Reply{Closed});
    const bool known = ask.tierId >= 1 && ask.tierId <= std::ssize(tiers);
    Hunt& hunt = p.kept<Hunt>();
    if (!known || !isTierReached(hunt, tiers[ask.tierId - 1])) return a.refuse(Reply{Refused});
    const Tier& tier = tiers[ask.tierId - 1];
    int32_t& taken = hunt.tiers[ask.tierId];
    // Limits the count before anything is multiplied or paid: with 8 of 10 taken, 3 more are
    // refused.
    if (ask.count < 1 || ask.count > tier.times - taken) return a.refuse(Reply{Refused});
    if (tier.type == Tier::Bought && isOver(hunt)) return a.refuse(Reply{Refused});
    // Comes last of the checks because it takes the ingots; 2 claims at 50 cost 100.
    if (tier.type == Tier::Bought && !pay(p, {ingots(int64_t{tier.need} * ask.count)}, a)) return a.refuse(Reply{Refused});
    taken += ask.count;
    const Rewards dice = give(p, {items(die, int64_t{tier.dice} * ask.count)}, a);
    tellNow(p, a);
    a.reply(Reply{Fine, dice, claimsOf(p)});
}

// ================================================================ The board

static void openBoard(const Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI&, Answer& a) {
    STRUCT_NS_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI board{mayHunt(p), levelOf(p)};
    if (board.result != Fine) return a.refuse(board);
    for (int32_t id = 1; const Lap& box : boxes) {
        RoleAssist::getRewardItemFromDropId(board.boxes[id].boxRewards, box.drop);
        board.boxes[id++].lapsNeeded = box.laps;
    }
    for (int32_t place = 0; place < cellCount; ++place) board.cellMap[place + 1] = cellAt(place);
    board.rollInfo = boardOf(p);
    a.reply(board);
}

// Of a drop: one thing, or nothing. "Double" has doubled it.
static void layOut(Hunt& hunt, int32_t drop) {
    const Amounts found = roll(drop);
    // The event's fields stay 0 then, which hasReward() reads as no gift; on a Lucky cell that is
    // what brings a free roll.
    if (found.empty()) return;
    // The pending double is only read here, and cleared in takeCell() when a gift is handed over,
    // so an empty drop doesn't use it up. With it, 3 pieces become 6.
    const int32_t times = hunt.board.doublePending > 0 ? 2 : 1;
    hunt.board.eventDropType = found[0].kind;
    hunt.board.eventItemId = int32_t(found[0].id);
    hunt.board.eventCount = int32_t(found[0].count) * times;
}

static void walk(Hunt& hunt, int32_t steps) {
    hunt.place += steps;
    // From place 17 a 5 leads to 22, which is place 2 and one lap more. One subtraction is enough,
    // since a die can't move him a whole round.
    if (hunt.place >= cellCount) {
        hunt.place -= cellCount;
        ++hunt.board.laps;
        ++hunt.board.guessChances;
    }
    const Kind kind = cells.at(size_t(hunt.place));
    hunt.board.eventType = kind;
    // A Guess cell gets its gift once the game is played, and a Double cell only affects a later
    // gift.
    if (kind != Guess && kind != Double) layOut(hunt, firstDrop + kind);
}

static void rollDie(Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI&, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_TREASUREHUNT_ROLL_SHAIZI;
    if (mayHunt(p) != Fine) return a.refuse(Reply{Closed});
    Hunt& hunt = p.kept<Hunt>();
    if (hunt.board.eventType != Nothing || isOver(hunt)) return a.refuse(Reply{Refused});
    const bool isFree = hunt.board.freeRolls > 0;
    if (isFree) --hunt.board.freeRolls;
    else if (!pay(p, {inBag(die, 1)}, a)) return a.refuse(Reply{Refused});

    // An ordered number holds for one roll, as the exchange sets it back to 0. The old place is
    // saved because walk() changes it.
    const int32_t points = hunt.nextRoll ? std::exchange(hunt.nextRoll, 0) : a.dice.between(1, 6), from = hunt.place;
    // With 7 cells shown from place 3, a 4 leads to place 7 and brings places 10 to 13 into view;
    // the reply lists just these as new.
    walk(hunt, points);
    // The game walks from the old place over the cells that come into view.
    a.reply(Reply{Fine, points, cellsFrom(from + shown, points), boardOf(p, from)});
    if (isFree) tellNow(p, a);    // it may have been the last one
}

// The board's guessWon is the result of the latest game, so a guess must be noted before another
// is played. One on a Guess cell keeps to that, as its gift blocks further games until it is
// taken.
static void note(Hunt& hunt, Kind kind, const RewardItem& gift = {}) {
    hunt.log.push_back({.logType = kind,
                        .dropType = gift.kind,
                        .itemId = gift.id,
                        .count = gift.count,
                        .time = now(),
                        .guessWon = kind == Guess && hunt.board.guessWon});
    if (hunt.log.size() > logLength) hunt.log.erase(hunt.log.begin());
}

static void takeCell(Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_CELL&, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_CELL;
    if (mayHunt(p) != Fine) return a.refuse(Reply{Closed});
    Hunt& hunt = p.kept<Hunt>();
    st_role_shaizi_rollinfo& board = hunt.board;
    const Kind kind = Kind(board.eventType);
    if (kind == Nothing || (kind == Guess && !hunt.hasReward())) return a.refuse(Reply{Refused});

    const RewardItem gift{.kind = uint8_t(board.eventDropType), .id = board.eventItemId, .count = board.eventCount};
    const bool bringsRoll = kind == Lucky && !hunt.hasReward();
    if (hunt.hasReward()) {
        give(p, {gift}, a);
        board.doublePending = 0;
    }
    if (bringsRoll) ++board.freeRolls;
    // A flag and not a counter: two Double cells in a row still double the next gift only once.
    if (kind == Double) board.doublePending = 1;
    note(hunt, kind, gift);
    board.eventType = Nothing;
    board.eventDropType = board.eventItemId = board.eventCount = 0;
    a.reply(Reply{Fine, boardOf(p)});
    if (bringsRoll) tellNow(p, a);
}

// ---- Rock, paper, scissors. On its cell the gift waits to be taken; elsewhere it costs a try, and is given at once.

static int32_t playForDrop(Hunt& hunt, Dice& dice) {
    hunt.board.guessWon = dice.percent(50);
    return hunt.board.guessWon ? firstDrop + Guess : consolation;
}
static bool guessWaitsOnCell(const Hunt& hunt) { return hunt.board.eventType == Guess && !hunt.hasReward(); }

static void guess(Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_CAIQUAN&, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_TREASUREHUNT_CAIQUAN;
    if (mayHunt(p) != Fine) return a.refuse(Reply{Closed});
    Hunt& hunt = p.kept<Hunt>();
    st_role_shaizi_rollinfo& board = hunt.board;
    const bool onCell = guessWaitsOnCell(hunt);
    if (!onCell && (board.eventType != Nothing || board.guessChances < 1)) return a.refuse(Reply{Refused});

    const int32_t drop = playForDrop(hunt, a.dice);
    Rewards gifts;
    if (onCell) {
        // Not noted here, as takeCell() writes the entry when the gift is taken. A pending double
        // applies to this gift, but not to that of a spare try below.
        layOut(hunt, drop);
        gifts = {{.kind = uint8_t(board.eventDropType), .id = board.eventItemId, .count = board.eventCount}};
    } else {
        --board.guessChances;
        gifts = giveDrop(p, drop, a);
        if (!gifts.empty()) note(hunt, Guess, gifts[0]);
    }
    a.reply(Reply{Fine, gifts, boardOf(p)});
}

// ---- The boxes, the log and the map

static void takeBox(Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_TAKE_BOX& ask, Answer& a) {
    using Reply = STRUCT_NS_ACTIVITY_TREASUREHUNT_TAKE_BOX;
    if (mayHunt(p) != Fine) return a.refuse(Reply{Closed});
    st_role_shaizi_rollinfo& board = p.kept<Hunt>().board;
    const bool known = ask.boxId >= 1 && ask.boxId <= std::ssize(boxes);
    // The exchange marks the box as taken and must stay last: further forward it would use up a
    // box that is refused for missing laps.
    if (!known || board.laps < boxes[ask.boxId - 1].laps || std::exchange(board.boxTaken[ask.boxId], true))
        return a.refuse(Reply{Refused});
    const Rewards gifts = giveDrop(p, boxes[ask.boxId - 1].drop, a);
    a.reply(Reply{Fine, gifts, boardOf(p)});
}

static void showLog(const Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_LOG&, Answer& a) {
    a.reply(STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_LOG{p.kept<Hunt>().log});
}

static void showMap(const Player& p, const STRUCT_NC_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP&, Answer& a) {
    a.reply(STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP{p.kept<Hunt>().place + 1, cellsFrom(0, cellCount)});
}

// ================================================================ Its end

// The boxes of his laps, what lies on his cell, the games that he hasn't played, and the dice for his recharges.
static void end(Player& p, const Run& run, Answer& a) {
    // The kept hunt is emptied at once and the settlement works on this copy, so that nothing in
    // it can be claimed a second time.
    Hunt hunt = std::exchange(p.kept<Hunt>(), {});
    if (p.level() < ActivityTableData::getById(run.event)->level) return;
    // A game still open on his cell is played for him first, so that its gift is on the board for
    // the next check, doubled if that was pending.
    if (guessWaitsOnCell(hunt)) layOut(hunt, playForDrop(hunt, a.dice));
    Amounts rest;
    if (hunt.hasReward()) rest.emplace_back(hunt.board.eventDropType, hunt.board.eventItemId, hunt.board.eventCount);
    // Each spare try is played with the same even odds as in guess(), and isn't doubled.
    for (int32_t i = 0; i < hunt.board.guessChances; ++i)
        std::ranges::move(roll(playForDrop(hunt, a.dice)), std::back_inserter(rest));
    for (int32_t id = 1; const Lap& box : boxes) {
        const bool taken = valueIn(hunt.board.boxTaken, id++);
        if (hunt.board.laps >= box.laps && !taken) std::ranges::move(roll(box.drop), std::back_inserter(rest));
    }
    for (int32_t id = 1; const Tier& tier : tiers) {
        const bool taken = hunt.tiers.contains(id++);
        // Only dice that were recharged for are still owed; the free ones lapse when unclaimed.
        if (tier.type == Tier::Recharged && isTierReached(hunt, tier) && !taken) rest.push_back(items(die, tier.dice));
    }
    deliverRest(p, run, rest, a);
}

// ================================================================ Orders

static void setDie(Player& p, const Words& w, Answer&) {
    const int32_t points = w.number(0);
    // A 0 must not get through, as in nextRoll it means that nothing is ordered.
    if (points < 1 || points > 6) throw BadOrder("a die has six sides");
    p.kept<Hunt>().nextRoll = points;
}

// He stands where this number has him: the laps are whole rounds of the board.
static void setLaps(Player& p, const Words& w, Answer&) { p.kept<Hunt>().board.laps = std::clamp(w.number(0), 0, 5); }

static const Orders orders{{"huntroll", "1..6", setDie}, {"huntlaps", "N", setLaps}};
ANSWERS(openDice, takeDice, openBoard, rollDie, takeCell, guess, takeBox, showLog, showMap)
HOOKS(onRunBegins(EventType::TreasureHunt, begin), onRunEnds(EventType::TreasureHunt, end),
      afterNotice(EventType::TreasureHunt, tell), onNewDay(beginDay), onPaid(count))

}    // namespace server

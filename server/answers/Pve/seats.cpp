/*
 * Keeps who holds the seats of the demon god and the god-king, the bars their holders buy and the
 * hall of former holders. Everything lies in one kept map by the boss's hero id, and a seat
 * without an entry is answered with rivals. By day the rankings yield candidates whom players
 * support; at midnight the best of yesterday is noted and his supporters are paid, and with the
 * new week the best of the last is crowned. The two orders at the end use the same crowning and
 * wounding as the game.
 */
#include "server/answers/Pve/seats.h"

#include "Classes/public/StaticData/BossTables.h"
#include "base/Lookup.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/mail.h"
#include "server/titles.h"

namespace server {

namespace {

// times counts crownings, bestDays the days on which he led the ranking; one can grow without the
// other.
struct Reign {
    int32_t times{}, bestDays{};
    FIELDS(times, bestDays)
};

struct Seat {
    // since is a day number; 0 goes with a seat nobody was crowned for.
    int32_t holder{}, since{};    // 0: the strongest rival, who has always had it
    // steps and next hold for the season in round alone. -1 stands for no bars bought yet.
    int32_t round{-1}, steps{}, next{};
    std::map<int32_t, Reign> hall;    // by role
    FIELDS(holder, since, round, steps, next, hall)
};
struct Seats : std::map<int32_t, Seat> {};

}    // namespace

KEPT(Seats, "seats")

static bool isSeat(const Boss& boss) { return boss.hero == demonGod.hero || boss.hero == godKing.hero; }
// The demon god is fought over within the server, the god-king with rivals from the others.
static std::vector<int32_t> rivalsFor(const World& world, const Boss& boss) {
    return boss.hero == demonGod.hero ? rivalsOf(world) : rivalsOfOtherServers(world);
}

// ---- The holder

int32_t holderOf(const World& world, const Boss& boss) {
    if (!isSeat(boss)) return 0;
    if (const int32_t holder = valueIn(world.kept<Seats>(), boss.hero).holder) return holder;
    const std::vector<int32_t> rivals = rivalsFor(world, boss);
    return rivals.empty() ? 0 : rivals.front();
}

int32_t daysHeld(const World& world, const Boss& boss) {
    // Today counts too: crowned on day 100, he has held it 4 days on day 103. Without a crowning
    // it counts from the start of this week.
    const int32_t since = valueIn(world.kept<Seats>(), boss.hero).since;
    return today() - (since ? since : today() - weekdayOf(now())) + 1;
}

int32_t stateOf(const World& world, const Boss& boss) {
    constexpr int32_t supporting = 1;
    // Once the holder has fallen, support begins at once, though the calendar still says fight.
    return hasFallen(world, boss) ? supporting : boss.rounds.at(now()).number;
}

int32_t secondsLeft(const World& world, const Boss& boss) {
    // Must match stateOf: after a fall the early support runs on into the planned one, so it ends
    // with the next prepare.
    return hasFallen(world, boss) ? boss.rounds.next("prepare", now()) - now() : boss.rounds.at(now()).secondsLeft();
}

int32_t opened(const World& world) {
    // The opening is told as at least two days ago, even on a younger server.
    constexpr int32_t aDayAndMore = 2 * 86400;
    return std::min(zoneOpened(world), now() - aDayAndMore);
}

// ---- Bars

static const BossSteps* stepOf(const Boss& boss, int32_t number) {
    if (boss.hero == demonGod.hero) return BossFightTableData::getById(number);
    return CrossShenWangTableData::getById(number);
}

SeatBars barsBoughtFor(const World& world, const Boss& boss) {
    const Seat seat = valueIn(world.kept<Seats>(), boss.hero);
    // Steps of another round read as none, cool-down included, so no one has to reset them when a
    // round ends.
    return seat.round == boss.rounds.at(now()).season ? SeatBars{seat.steps, seat.next} : SeatBars{};
}

int32_t addedBars(const World& world, const Boss& boss) {
    int32_t sum = 0;
    const int32_t bought = isSeat(boss) ? barsBoughtFor(world, boss).steps : 0;
    // Steps add up: with 2, 3 and 4 bars in the table and two steps bought, he has 5 more.
    for (int32_t step = 1; step <= bought; ++step) {
        const BossSteps* row = stepOf(boss, step);
        if (!row) break;
        sum += row->hpBars;
    }
    return sum;
}

// For the demon god each costs as much as the first.
int32_t addBars(Player& p, const Boss& boss, Answer& a) {
    constexpr int32_t coolDown = 120;
    const SeatBars bought = barsBoughtFor(p.world, boss);
    // For the holder alone, during the fight, and 120 seconds after his last purchase at the
    // earliest.
    if (p.id != holderOf(p.world, boss) || !isFighting(p.world, boss) || now() < bought.next) return CannotAdd;
    const BossSteps* step = stepOf(boss, bought.steps + 1);
    if (!step || step->hpBars <= 0) return NoMoreSteps;
    const BossSteps* priced = boss.hero == demonGod.hero ? stepOf(boss, 1) : step;
    // The last check, so a full or closed seat costs nothing and a failed payment changes nothing.
    if (!pay(p, {ingots(priced->hpPrice)}, a)) return TooPoor;
    Seat& seat = a.world.kept<Seats>()[boss.hero];
    // Stamped with the season, or barsBoughtFor would not count the step just paid.
    seat.round = boss.rounds.at(now()).season;
    seat.steps = bought.steps + 1;
    seat.next = now() + coolDown;
    return BarsAdded;
}

// ---- The hall

// Before players came, ten rivals took turns.
static std::map<int32_t, Reign> reigns(const World& world, const Boss& boss) {
    constexpr int32_t former = 10;
    std::map<int32_t, Reign> hall = valueIn(world.kept<Seats>(), boss.hero).hall;
    const std::vector<int32_t> rivals = rivalsFor(world, boss);
    // The first rival gets 1 + 10 / 3 = 4 reigns and 32 best days, the tenth 1 and 5. This is
    // worked out at each call until reignOf stores it.
    if (hall.empty())
        for (int32_t i = 0; i < std::min(former, int32_t(rivals.size())); ++i)
            hall[rivals[size_t(i)]] = {1 + (former - i) / 3, 2 + 3 * (former - i)};
    return hall;
}

std::vector<FormerHolder> hallOf(const World& world, const Boss& boss) {
    std::vector<FormerHolder> hall;
    // Someone who led a day but was never crowned has an entry with times 0, and is not shown.
    for (const auto& [roleId, reign] : reigns(world, boss))
        if (const Player* who = world.player(roleId); who && reign.times) hall.push_back({who, reign.times, reign.bestDays});
    std::ranges::stable_sort(hall, std::greater<>(), [](const FormerHolder& f) { return std::pair(f.times, f.bestDays); });
    return hall;
}

static Reign& reignOf(int32_t roleId, const Boss& boss, Answer& a) {
    Seat& seat = a.world.kept<Seats>()[boss.hero];
    // Filled in before the first change. Otherwise one new entry would make the hall non-empty,
    // and the ten former holders would vanish.
    if (seat.hall.empty()) seat.hall = reigns(a.world, boss);
    return seat.hall[roleId];
}

// ---- Candidates

std::vector<Candidate> candidatesFor(const World& world, const Boss& boss) {
    constexpr size_t most = 3;
    std::vector<BossRank> ranked = ranking(world, boss, Since::Week);
    // The last second of the week before, while this week has no blows yet.
    if (ranked.empty()) ranked = ranking(world, boss, Since::Week, timeOn(7 * weekOf(now())) - 1);    // early on Monday
    std::vector<Candidate> candidates;
    for (size_t i = 0; i < std::min(most, ranked.size()); ++i) {
        const int32_t roleId = ranked[i].who->id;
        // The first gets 40 to 48, the second 31 to 39, the third 22 to 30, so rivals alone do not
        // upset the order; players' support comes on top.
        int32_t supporters = 40 - 9 * int32_t(i) + (roleId + today()) % 9;    // among the rivals
        for (const Player* p : world.accounts()) supporters += hasSupported(*p, boss) && fighterOf(*p, boss).supported == roleId;
        candidates.push_back({ranked[i].who, supporters});
    }
    return candidates;
}

bool hasSupported(const Player& p, const Boss& boss) { return fighterOf(p, boss).supportDay == today(); }

std::optional<Candidate> support(Player& p, const Boss& boss, int32_t roleId) {
    const auto find = [&]() -> std::optional<Candidate> {
        for (const Candidate& c : candidatesFor(p.world, boss))
            if (c.who->id == roleId) return c;
        return {};
    };
    constexpr int32_t fighting = 3;
    // One choice a day, not during the fight, not by the holder, and for a present candidate.
    if (hasSupported(p, boss) || stateOf(p.world, boss) == fighting || p.id == holderOf(p.world, boss) || !find()) return {};
    BossFighter& his = fighterToChange(p, boss);
    his.supportDay = today();
    his.supported = roleId;
    // Looked up again so that the count includes him.
    return find();
}

// ---- The calendar. At midnight now() is the new day already.

static void rewardSupporters(const Boss& boss, Answer& a) {
    const int32_t yesterday = today() - 1, coin = boss.hero == demonGod.hero ? 12 : 1200;
    const auto supported = [&](const Player* p) { return fighterOf(*p, boss).supportDay == yesterday; };
    // now() - 1 is the last second of yesterday. Without an account that fought or supported, the
    // day passes and no bestDays is counted.
    if (!hasPlayers(a.world, boss, Since::Day, now() - 1) && std::ranges::none_of(a.world.accounts(), supported)) return;
    const std::vector<BossRank> ranked = ranking(a.world, boss, Since::Day, now() - 1);
    if (ranked.empty()) return;
    const Player& best = *ranked.front().who;
    // Counted for rivals as well as players.
    ++reignOf(best.id, boss, a).bestDays;
    for (Player* p : a.world.accounts()) {
        if (supported(p) && fighterOf(*p, boss).supported == best.id)
            deliverGoods(*p, "Well chosen", format("%s led all others yesterday, and you stood behind him.", best.name()),
                         {items(coin, 30)}, a, "The watchtowers");
    }
}

static void crown(int32_t roleId, const Boss& boss, Answer& a) {
    constexpr int32_t tiers = 5, firstDrop = 2351;
    // The reference outlasts the lookup below, since a map does not move its entries.
    Reign& reign = reignOf(roleId, boss, a);
    ++reign.times;
    Seat& seat = a.world.kept<Seats>()[boss.hero];
    seat.holder = roleId;
    seat.since = today();
    // After holder and since are set, so that what is told names the new one.
    boss.tellAll(a);
    Player* p = rivalWithId(roleId) ? nullptr : a.world.player(roleId);
    if (!p) return;
    Amounts gifts;
    if (boss.hero == godKing.hero) {
        // The drop rises with the reign: the third gives 2353, the fifth and later ones 2355.
        // times already includes this crowning.
        gifts = roll(firstDrop + std::min(reign.times, tiers) - 1);
        gifts.push_back(items(int32_t(Title::KingOfKings), 1));
    }
    deliver(*p,
            {.title = "The seat is yours",
             .content = "All others will come for it. Hold it for a week.",
             .sender = "The court",
             .annexes = annexes(gifts)},
            a);
}

static void newDay(Answer& a) {
    for (const Boss* boss : {&demonGod, &godKing}) rewardSupporters(*boss, a);
}

// Where no account has fought, the rivals take turns, and nobody need count their blows.
static int32_t bestOfLastWeek(const World& world, const Boss& boss) {
    constexpr size_t great = 10;
    // front() needs a ranking that is not empty; hasPlayers is asked about the same span first.
    if (hasPlayers(world, boss, Since::Week, now() - 1)) return ranking(world, boss, Since::Week, now() - 1).front().who->id;
    const std::vector<int32_t> rivals = rivalsFor(world, boss);
    // Steps of 7 through the ten strongest reach each once in ten weeks: week 5 gives place 5,
    // week 6 gives 2, week 7 gives 9.
    return rivals.empty() ? 0 : rivals[size_t(weekOf(now())) * 7 % std::min(great, rivals.size())];
}

static void newWeek(Answer& a) {
    // 0 means nobody to crown, and the old holder stays.
    for (const Boss* boss : {&demonGod, &godKing})
        if (const int32_t best = bestOfLastWeek(a.world, *boss)) crown(best, *boss, a);
}

HOOKS(onZoneNewDay(newDay), onZoneNewWeek(newWeek))

// ---- Orders

static const Boss& seatNamed(const std::string& mode) {
    for (const Boss* boss : {&demonGod, &godKing})
        if (mode == boss->rounds.name) return *boss;
    throw BadOrder("a seat is demongod or godking");
}

// A full crowning: it adds a reign, tells everybody and sends the gifts.
static void takeSeat(Player& p, const Words& w, Answer& a) { crown(p.id, seatNamed(w.text(0)), a); }

static void smite(Player& p, const Words& w, Answer& a) {
    const Boss& boss = seatNamed(w.text(0));
    // Bars become health by the size of a bar. The wound must come before noteFall, which looks
    // whether he has fallen.
    wound(p, boss, w.number(1) * healthOf(p.world, boss).ofBar);
    noteFall(boss, a, &p);
}

// The words of an order count from 0 after its name: MODE is 0 and BARS is 1.
static const Orders orders{{"seat", "MODE", takeSeat}, {"smite", "MODE BARS", smite}};

}    // namespace server

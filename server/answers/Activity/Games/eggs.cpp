// Golden eggs: a hammer and some ingots break one. Money brings hammers, and so do tasks.
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"
#include "server/Rivals.h"
#include "server/events.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

namespace {

// The day says to which day paidToday belongs. The hammers already given for that money are
// counted in the role's goldenEggCounter, and both must be reset together.
struct Hammers {
    int32_t paidToday{}, day{};
    FIELDS(paidToday, day)
};
// Kept by the zone, not by a player, so all in it see the same list.
struct EggWins : std::vector<STRUCT_HAMMER_BROADCAST_ITEM> {};    // the latest first

constexpr int32_t eggs = 3, hammer = 151, hammersPerDay = 10, ingotsOfMultiplier = 10, tasksOfEggs = 13;
constexpr size_t winsKept = 12;

}    // namespace

KEPT(Hammers, "hammers")
KEPT(EggWins, "eggWins")

static int32_t drawMultiplier(Dice& dice) {
    // 78 in a hundred give 5, 18 give 10 and 4 give 30. At ten ingots for each, an egg brings 50,
    // 100 or 300.
    const int drawn = dice.below(100);
    return drawn < 78 ? 5 : drawn < 96 ? 10 : 30;
}

static void note(World& zone, const std::string& name, int32_t egg, int32_t multiplier) {
    EggWins& wins = zone.kept<EggWins>();
    // Put in front, so that the cut at the end drops the oldest.
    wins.insert(wins.begin(), {name, egg, multiplier, multiplier * ingotsOfMultiplier});
    if (wins.size() > winsKept) wins.resize(winsKept);
}

// Some rivals have been there first.
static void beginZone(const Run&, Answer& a) {
    a.world.kept<EggWins>().clear();
    const std::vector<int32_t> rivals = rivalsOf(a.world);
    // The eggs go round as 0, 1, 2, 0 and so on. Eight entries leave room for four real wins
    // before the first of these is pushed out.
    for (int32_t i = 0; i < 8; ++i) note(a.world, nameOfRival(a.dice.oneOf(rivals)), i % eggs, drawMultiplier(a.dice));
}

static void begin(Player& p, const Run&, Answer&) {
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    // 0 is a whole egg and 1 a broken one. Until this has run the list may be empty, and smash
    // then refuses every egg.
    info.goldenEggs.assign(eggs, 0);
    info.goldenEggValue = info.goldenEggCounter = 0;
    p.kept<Hammers>() = {.day = today()};
}

// A payment can be reported while the player is away, before the login that begins his new day.
static void beginDay(Player& p) {
    Hammers& his = p.kept<Hammers>();
    // Both a payment and the new day's login come here, and only the first of them resets. Without
    // this a login after a payment would clear the counter, and the same money would bring hammers
    // again.
    if (his.day == today()) return;
    his = {.day = today()};
    p.role().activity.goldenEggCounter = 0;
}
static void renew(Player& p, Answer& a) {
    beginDay(p);
    pushActivityInfo(p, a);
}

// ---- Smashing

static void smash(Player& p, const STRUCT_NCS_ACTIVITY_HAMMER_REQUEST& ask, Answer& a) {
    constexpr int32_t price = 10, broken = 1;
    ROLE_ACTIVITY_INFO& info = p.role().activity;
    const STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE refusal{ask.egg, 0};
    // The egg's number comes from the game, so it is checked before it is used as an index. Hammer
    // and ingots are taken last, when nothing else can refuse.
    if (!eventRuns(p, EventType::GoldenEggs) || ask.egg < 0 || ask.egg >= std::ssize(info.goldenEggs) ||
        info.goldenEggs[size_t(ask.egg)] == broken || !pay(p, {inBag(hammer, 1), ingots(price)}, a))
        return a.refuse(refusal);

    const int32_t multiplier = drawMultiplier(a.dice), won = multiplier * ingotsOfMultiplier;
    info.goldenEggs[size_t(ask.egg)] = broken;
    // When the third egg breaks, all are whole again at once, so the message below never shows
    // three broken ones.
    if (std::ranges::count(info.goldenEggs, broken) == eggs) info.goldenEggs.assign(eggs, 0);
    info.goldenEggValue += won;
    give(p, {ingots(won)}, a);
    note(a.world, p.name(), ask.egg, multiplier);
    pushActivityInfo(p, a);
    a.reply(STRUCT_NCS_ACTIVITY_HAMMER_RESPONSE{ask.egg, multiplier});
}

static void tellWins(const Player& p, const STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ACTIVITY_HAMMER_BROADCAST_RESPONSE{p.world.kept<EggWins>()});
}

// ---- Hammers

static void earn(Player& p, const Payment& payment, Answer& a) {
    constexpr int32_t moneyForOne = 10;
    if (!eventRuns(p, EventType::GoldenEggs)) return;
    beginDay(p);
    int32_t& paid = p.kept<Hammers>().paidToday;
    // Summed in 64 bits, then held at 100, which is the money for ten hammers.
    paid = int32_t(std::min<int64_t>(int64_t{paid} + payment.money, moneyForOne * hammersPerDay));
    int32_t& had = p.role().activity.goldenEggCounter;
    // Hammers follow from the day's sum, so small payments add up: 25 brings two, and 7 more makes
    // 32 and brings the third. What was given before is subtracted.
    const int32_t more = paid / moneyForOne - had;
    if (more <= 0) return;
    had += more;
    give(p, {items(hammer, more)}, a);
}

ANSWERS(smash, tellWins)
HOOKS(onZoneRunBegins(EventType::GoldenEggs, beginZone), onRunBegins(EventType::GoldenEggs, begin), onNewDay(renew), onPaid(earn),
      taskGroup(tasksOfEggs, {.events = {EventType::GoldenEggs}}))

}    // namespace server

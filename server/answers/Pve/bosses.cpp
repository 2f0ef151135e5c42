/*
 * Works out how a shared boss stands from records and the clock instead of storing his HP. An
 * account's blows are noted by round, day and week, while the rivals' damage is computed from
 * their power and the part of the fight that has passed; healthOf() takes both from all his bars.
 * Of the boss himself only the time of his fall is kept, which noteFall() writes and which stops
 * the rivals' counting. So noteFall() has to follow a blow from strike() or wound(). While
 * accounts take part, an alarm each minute lets fightForAll() strike the due automatic blows and
 * pay back idle officers.
 */
#include "server/answers/Pve/bosses.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/answers/Pve/seats.h"
#include "server/guilds.h"
#include "server/mail.h"
#include "server/pledge.h"
#include "server/rankings.h"

namespace server {

namespace {

// By the boss's hero id. This map is kept with each player, the falls below with the world.
struct BossFighters : std::map<int32_t, BossFighter> {};

struct Falls : std::map<int32_t, std::map<int32_t, int32_t>> {};    // by boss and round: when his last bar went

struct FightTime {
    int32_t start, end;
};

}    // namespace

KEPT(BossFighters, "bossfighters")
KEPT(Falls, "bossfalls")

static int32_t roundOf(const Boss& boss, int32_t at = now()) { return boss.rounds.at(at).season; }

// The end is the start of the phase behind "fight", so that phase must exist and must not be the
// last one in the list.
static FightTime fightIn(const Boss& boss, int32_t round) {
    const auto fight = std::ranges::find(boss.rounds.phases, std::string_view("fight"), &Phase::name);
    const int32_t begin = boss.rounds.startOf(round);
    return {begin + int32_t(fight->start.count()), begin + int32_t(std::next(fight)->start.count())};
}

bool isOpen(const Player& p, const Boss& boss) { return FunctionInterface::isFunctionOpenByLevel(boss.building, p.level()); }

// ================================================================ Accounts

static void bringUpToDate(BossFighter& his, const Boss& boss) {
    // Nothing resets the records when a round begins: each access compares the numbers and clears
    // what is old. A new record has round -1 and so passes through here as well.
    if (const int32_t round = roundOf(boss); his.round != round) {
        his.round = round;
        his.struck = his.deadUntil = his.autoFights = 0;
        his.struckLast = false;
        // What his officers were paid for in advance becomes this round's inspiration. Without an
        // order for just this round he begins with none.
        his.inspires = his.autoRound == round ? his.autoInspires : 0;
        his.guildInspires = his.autoRound == round ? his.autoGuildInspires : 0;
    }
    // exchange() stores today and returns the day before the change, so the three daily sums are
    // cleared once, on the first access of a day. The week works alike.
    if (std::exchange(his.day, today()) != today()) his.today = his.fights = his.bought = 0;
    if (std::exchange(his.week, weekOf(now())) != weekOf(now())) his.total = 0;
}

// Works on a copy, so reading leaves the account as it is, yet shows zeros for a round or day that
// he hasn't touched yet.
BossFighter fighterOf(const Player& p, const Boss& boss) {
    BossFighter his = valueIn(p.kept<BossFighters>(), boss.hero);
    bringUpToDate(his, boss);
    return his;
}

// Makes the record if there is none. The reference points into the map and stays good when records
// of other bosses are added.
BossFighter& fighterToChange(Player& p, const Boss& boss) {
    BossFighter& his = p.kept<BossFighters>()[boss.hero];
    bringUpToDate(his, boss);
    return his;
}

// Inspirations for the guild are stored with whoever bought them and are summed up here. Without a
// guild only his own count.
int32_t guildInspiresFor(const Player& p, const Boss& boss) {
    const Guild* guild = guildOf(p);
    if (!guild) return fighterOf(p, boss).guildInspires;
    int32_t all = 0;
    for (const Player* member : accountsIn(*guild, p.world)) all += fighterOf(*member, boss).guildInspires;
    return all;
}

int32_t bonusOf(const Player& p, const Boss& boss) {
    return toInt(boss.inspireBonus(fighterOf(p, boss).inspires, guildInspiresFor(p, boss)));
}

// What he had done by then. The record may be of an earlier day.
static int64_t damageOf(const Player& p, const Boss& boss, Since since, int32_t until) {
    // Read as it stands, without bringUpToDate(): that goes by the present time and would clear
    // the sums of a day or week which payRanks() may ask for just after its end.
    const BossFighter& his = valueIn(p.kept<BossFighters>(), boss.hero);
    switch (since) {
        // The period must match exactly. A record that has moved on to a later round gives 0 for
        // the earlier one, so prizes have to be reckoned before he strikes again.
        case Since::Round: return his.round == roundOf(boss, until) ? his.struck : 0;
        case Since::Day: return his.day == dayOf(until) ? his.today : 0;
        case Since::Week: return his.week == weekOf(until) ? his.total : 0;
    }
    return 0;
}

// ================================================================ Rivals

constexpr size_t guildsAgainstHim = 5, rivalsOfAGuild = 6;

static GuildName nameOf(const Guild& guild, int32_t server) { return {guild.id, guild.name, server}; }

// At most five guilds with six rivals each. Their damage is left at 0 here, and ranking() fills it
// in.
static std::vector<BossRank> ownRivals(const World& world, int32_t holder) {
    std::vector<BossRank> rivals;
    size_t guilds = 0;
    for (const auto& [id, guild] : guildsOf(world)) {
        size_t members = 0;
        for (const auto& [roleId, member] : guild.members)
            if (members < rivalsOfAGuild && rivalWithId(roleId) && roleId != holder) {
                rivals.push_back({world.player(roleId), nameOf(guild, world.zone), 0});
                ++members;
            }
        // A guild without a fitting member doesn't use up one of the five places.
        if (members && ++guilds == guildsAgainstHim) break;
    }
    return rivals;
}

// Every fifth of them goes against the same boss.
static std::vector<BossRank> foreignRivals(const World& world, size_t group, int32_t holder) {
    static constexpr const char* names[guildsAgainstHim] = {"Northern Wall", "Jade Gate", "Three Rivers", "Silver Hoof",
                                                            "Sea of Trees"};
    constexpr int64_t firstGuild = 900000000;    // above all that zones can found
    // Needs a server for each guild that gets a rival, five of them once there are five rivals, or
    // at() throws below.
    const std::vector<int32_t> servers = otherServers(world);
    std::vector<int32_t> ids = rivalsOfOtherServers(world);
    // The holder goes before the list is dealt out, so everybody behind him moves up by one place.
    std::erase(ids, holder);
    std::vector<BossRank> rivals;
    // Group 2 takes the places 2, 7, 12 and so on, which gives the five demon bosses different
    // rivals.
    for (size_t i = group; i < ids.size(); i += demonBosses) {
        // Guilds are filled in turn: the sixth rival is in the first guild again.
        const size_t guild = rivals.size() % guildsAgainstHim;
        rivals.push_back({world.player(ids[i]), {firstGuild + int64_t(guild), names[guild], servers.at(guild)}, 0});
    }
    return rivals;
}

static bool isDemonBoss(const Boss& boss) { return boss.hero >= firstDemonBoss; }

// A foreign boss who is no demon boss takes group 0, the same rivals as the first demon boss. The
// holder of the seat is left out in both cases, since he doesn't attack himself.
static std::vector<BossRank> rivalsAgainst(const World& world, const Boss& boss) {
    const int32_t holder = holderOf(world, boss);
    if (boss.hero == demonGod.hero) return ownRivals(world, holder);
    return foreignRivals(world, isDemonBoss(boss) ? size_t(boss.hero - firstDemonBoss) : 0, holder);
}

// In one of his fights, each a little better or worse than his power says.
static double blowOf(const Player& rival, int32_t round) {
    // Damage counts in thousands, hence the division: a power of 1,000,000 makes a blow of 650
    // before the variation.
    constexpr double ofPower = 0.65 / 1000;
    // The factor runs from 80 to 120 percent and depends on nothing but id and round, so each call
    // finds the same blow and none has to be stored. Id 10 in round 3 gives 361 % 41 = 33, thus
    // 113 percent.
    return powerOf(rival) * ofPower * double(80 + (int64_t(rival.id) * 31 + round * 17) % 41) / 100;
}

// Which part of his fight each round has had.
static std::vector<std::pair<int32_t, double>> partsFought(const World& world, const Boss& boss, Since since, int32_t until) {
    const int32_t last = roundOf(boss, until);
    // For a day or a week this is the round that runs at its first moment. Weeks are numbered so
    // that seven times the number is the first day.
    const int32_t first =
        since == Since::Round ? last : roundOf(boss, timeOn(since == Since::Day ? dayOf(until) : 7 * weekOf(until)));
    const std::map<int32_t, int32_t> falls = valueIn(world.kept<Falls>(), boss.hero);
    std::vector<std::pair<int32_t, double>> parts;
    for (int32_t round = first; round <= last; ++round) {
        const auto [start, end] = fightIn(boss, round);
        // Rivals strike until the time asked for, the planned end or his fall, whichever comes
        // first. A round without a noted fall falls back on its end.
        const int32_t over = std::min({until, end, valueIn(falls, round, end)});
        // A fight of 1800 seconds in which he fell after 900 gives 0.5. A fight that hasn't begun
        // by then gives no part at all.
        if (over > start) parts.emplace_back(round, double(over - start) / (end - start));
    }
    return parts;
}

// ================================================================ Rankings

std::vector<BossRank> ranking(const World& world, const Boss& boss, Since since, int32_t until) {
    std::vector<BossRank> ranked;
    const auto parts = partsFought(world, boss, since, until);
    // Before the first blow of the period there are no parts, and building the list of rivals can
    // be spared.
    if (!parts.empty()) {
        ranked = rivalsAgainst(world, boss);
        for (BossRank& rival : ranked) {
            double sum = 0;
            // Rivals strike evenly over the fight: half of it, with 10 fights a round and blows of
            // 700, makes 3500.
            for (const auto& [round, part] : parts) sum += part * boss.rivalFights * blowOf(*rival.who, round);
            rival.damage = toInt64(sum);
        }
    }
    for (const Player* p : world.accounts())
        if (const int64_t damage = damageOf(*p, boss, since, until)) {
            const Guild* guild = guildOf(*p);
            ranked.push_back({p, guild ? nameOf(*guild, world.zone) : GuildName(), damage});
        }
    // Early in a fight a rival's sum may still round to 0, and he has no place in the ranking
    // then.
    std::erase_if(ranked, [](const BossRank& r) { return r.damage <= 0; });
    // Stable, so equal damage keeps the order of entry: rivals stand before accounts.
    std::ranges::stable_sort(ranked, std::greater<>(), &BossRank::damage);
    return ranked;
}

bool hasPlayers(const World& world, const Boss& boss, Since since, int32_t until) {
    return std::ranges::any_of(world.accounts(), [&](const Player* p) { return damageOf(*p, boss, since, until) > 0; });
}

// Adds up the damage by guild id and skips players without a guild, whose id is 0. On equal sums
// the guild that comes first in the list of players stays ahead.
std::vector<BossGuildRank> guildRanking(const std::vector<BossRank>& players) {
    std::vector<BossGuildRank> ranked;
    for (const BossRank& r : players) {
        if (!r.guild.id) continue;
        const auto known = std::ranges::find(ranked, r.guild.id, [](const BossGuildRank& g) { return g.guild.id; });
        if (known == ranked.end()) ranked.push_back({r.guild, r.damage});
        else known->damage += r.damage;
    }
    std::ranges::stable_sort(ranked, std::greater<>(), &BossGuildRank::damage);
    return ranked;
}

int32_t rankIn(const std::vector<BossRank>& ranked, const Player& p) { return rankAmong(ranked, &p, &BossRank::who); }

int64_t sumOf(const std::vector<BossRank>& ranked) {
    int64_t sum = 0;
    for (const BossRank& r : ranked) sum += r.damage;
    return sum;
}

// One quarter gives 2500. When nobody has struck, the whole is 0 and so is the share.
int32_t shareOf(int64_t damage, int64_t whole) { return whole > 0 ? toInt(double(damage) * 10000 / double(whole)) : 0; }

// ================================================================ The boss

constexpr int32_t bars = 100;

// The rivals alone take so many in a round. They fell one of the five demon bosses, each in his turn.
static int32_t barsOfRivals(const Boss& boss) {
    // In round 12, 12 % 5 = 2 picks the third demon boss. At 125 bars a round, his 100 bars would
    // be gone after four fifths of the fight, if none are added.
    return isDemonBoss(boss) && roundOf(boss) % demonBosses == boss.hero - firstDemonBoss ? 125 : 80;
}

BossHealth healthOf(const World& world, const Boss& boss) {
    double taken = 0;
    // What all rivals would deal in the whole round, regardless of the time passed. It sets the
    // size of a bar, so his HP grow with the rivals' power.
    for (const BossRank& rival : rivalsAgainst(world, boss)) taken += boss.rivalFights * blowOf(*rival.who, roundOf(boss));
    // If they would deal 800,000 and are to take 80 bars, a bar has 10,000. It has at least 1,
    // since it is divided by below.
    BossHealth health{.ofBar = std::max(toInt(taken / barsOfRivals(boss)), 1), .allBars = bars + addedBars(world, boss)};
    const int64_t all = int64_t(health.allBars) * health.ofBar,
                  left = std::max<int64_t>(all - sumOf(ranking(world, boss, Since::Round)), 0);
    // Rounded up, so a bar that has been started still counts: 25,001 left at 10,000 each are 3
    // bars with 5,001 in the last. At 20,000 it is 2 bars, the last one full. A noted fall means
    // 0, whatever the sums say.
    health.bars = hasFallen(world, boss) ? 0 : int32_t((left + health.ofBar - 1) / health.ofBar);
    health.inBar = health.bars ? int32_t(left - int64_t(health.bars - 1) * health.ofBar) : 0;
    return health;
}

// Falls are looked up by the present round, so he stands again in the next one without any reset.
bool hasFallen(const World& world, const Boss& boss) { return valueIn(world.kept<Falls>(), boss.hero).contains(roundOf(boss)); }

bool isFighting(const World& world, const Boss& boss) { return boss.rounds.at(now()).is("fight") && !hasFallen(world, boss); }

void noteFall(const Boss& boss, Answer& a, Player* striker) {
    // Once a fall is noted isFighting() is false, so its time and the last blow are written only
    // once in a round.
    if (!isFighting(a.world, boss) || healthOf(a.world, boss).bars > 0) return;
    constexpr int32_t roundsKept = 60;    // a week's, and some more
    auto& falls = a.world.kept<Falls>()[boss.hero];
    // In round 100 the falls before round 40 go. Those of rounds that a ranking still covers must
    // stay, or partsFought() would let the rivals strike to the end of the fight.
    falls.erase(falls.begin(), falls.lower_bound(roundOf(boss) - roundsKept));
    falls[roundOf(boss)] = now();
    if (striker) fighterToChange(*striker, boss).struckLast = true;
    // Comes last, so that whatever it tells already includes the fall and the last blow.
    boss.tellAll(a);
}

std::string nameOf(const World& world, const Boss& boss) {
    if (const Player* holder = world.player(holderOf(world, boss))) return holder->name();
    const HeroTableData* monster = HeroTableData::getById(boss.hero);
    return monster ? monster->name : "";
}

// ================================================================ Fights

constexpr int32_t deathLasts = 60;

static Side enemyOf(const Player& p, const Boss& boss) {
    const BossHealth health = healthOf(p.world, boss);
    PVPFightAttr fighter;
    // The full bars below and what is in the present one. With no bar left this is negative, and
    // the next line raises it to 1, so the duel still has a living enemy.
    const int64_t left = int64_t(health.bars - 1) * health.ofBar + health.inBar;
    fighter.initCrossMonster(boss.hero, p.level(), p.level(), int64_t(health.allBars) * health.ofBar, std::max<int64_t>(left, 1));
    Side side = sideOfFighters(nameOf(p.world, boss), {fighter});
    side.power = 9999999;    // his HP would make it a silly number
    return side;
}

// Each minute of a fight has its blows and perhaps his fall, also while the server is off: at the fight's end nothing would be
// left of him for officers, and the rivals' blows would have counted on. The minute after his fall sends idle officers home.
static void awaitMinute(const Boss& boss, World& world) {
    constexpr int32_t minute = 60;
    const int32_t passed = now() - boss.rounds.at(now()).start;
    // At the next full minute of the phase: after 130 seconds it waits 50, after exactly 120 a
    // whole 60. Once he has fallen no further alarm is set, so this has to be called before a blow
    // or a fall is noted.
    if (isFighting(world, boss)) boss.nextMinute.set(world, boss.hero, now() + minute - passed % minute);
}

void wound(Player& p, const Boss& boss, int32_t damage) {
    awaitMinute(boss, p.worldToChange());
    BossFighter& his = fighterToChange(p, boss);
    // One blow goes into three sums, which bringUpToDate() clears at different times.
    for (int32_t* sum : {&his.struck, &his.today, &his.total}) countOn(*sum, damage);
}

// Checks neither whether the boss still stands nor whether the player is dead or has fights left:
// that is up to the caller, and so is noteFall() afterwards.
Blow strike(Player& p, const Boss& boss, Answer& a) {
    constexpr FightRules deadly{.killAt = 4};
    Side own = sideOf(p);
    // The bonus is in percent, and the fighters take it as a fraction: 25 becomes 0.25.
    if (const int32_t bonus = bonusOf(p, boss))
        for (PVPFightAttr& fighter : own.fighters) fighter.addMoshenGUWU(float(bonus) / 100);
    // The rank before the blow must be taken here, for wound() changes the ranking.
    Blow blow{.fight = fight(own, enemyOf(p, boss), boss.fightType, newSeed(), deadly),
              .rankBefore = rankIn(ranking(p.world, boss, boss.ranked), p)};
    wound(p, boss, toInt(double(damageDealt(blow.fight))));
    BossFighter& his = fighterToChange(p, boss);
    his.deadUntil = now() + deathLasts;
    ++his.fights;
    blow.enemy = {.heroId = boss.hero, .level = uint8_t(std::min(p.level(), UINT8_MAX)), .power = blow.fight.enemyPower};
    blow.rankAfter = rankIn(ranking(p.world, boss, boss.ranked), p);
    // 0 means that he wasn't ranked before. His first blow then shows no change of rank.
    if (!blow.rankBefore) blow.rankBefore = blow.rankAfter;
    blow.fight.booties = asBooties(giveDrop(p, boss.booty, a));
    if (boss.deed) did(p, *boss.deed, 1, a);
    return blow;
}

bool revive(Player& p, const Boss& boss, Answer& a) {
    // Paying is the last condition, so a refusal for another reason costs nothing.
    if (!isFighting(p.world, boss) || fighterOf(p, boss).deadUntil <= now() || !pay(p, {ingots(relivePrice)}, a)) return false;
    fighterToChange(p, boss).deadUntil = 0;
    return true;
}

// ================================================================ Inspiration and automatic fighting

bool isAutomatic(const Player& p, const Boss& boss) {
    const int32_t set = fighterOf(p, boss).autoRound, round = roundOf(boss);
    // An order for a later round holds in any case, one for this round until the fight ends or the
    // boss falls. Without an order the round is -1, which is never ahead.
    return set > round || (set == round && now() < fightIn(boss, round).end && !hasFallen(p.world, boss));
}

static bool mayInspireGuild(const Player& p, const Boss& boss, int32_t done) {
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    return guildOf(p) && vip && done < vip->*boss.guildInspires;
}

int32_t inspire(Player& p, const Boss& boss, int32_t kind, Answer& a) {
    const bool forGuild = kind == HisGuild;
    const BossFighter his = fighterOf(p, boss);
    const int32_t done = forGuild ? his.guildInspires : his.inspires;
    const Period phase = boss.rounds.at(now());
    // His officers have brought their inspirations with them, and nothing may be added by hand
    // while they serve.
    if (isAutomatic(p, boss)) return FightsByItself;
    if ((!phase.is("prepare") && !isFighting(p.world, boss)) || p.id == holderOf(p.world, boss)) return CannotInspire;
    if ((!forGuild && kind != Himself) || (forGuild && !mayInspireGuild(p, boss, done))) return CannotInspire;
    // The price is that of the next step, after those already done. A negative one means that
    // there is no further step.
    const int price = boss.inspirePrice(done, kind);
    if (price < 0 || !pay(p, {ingots(price)}, a)) return CannotInspire;
    ++(forGuild ? fighterToChange(p, boss).guildInspires : fighterToChange(p, boss).inspires);
    return Inspires;
}

// -1: there aren't so many steps.
static int64_t priceOf(const Boss& boss, int32_t count, int32_t kind) {
    // Sums the steps from the first on: if they cost 10, 20 and 30, three of them cost 60. None
    // cost 0.
    int64_t sum = 0;
    for (int32_t done = 0; done < count; ++done) {
        const int price = boss.inspirePrice(done, kind);
        if (price < 0) return -1;
        sum += price;
    }
    return sum;
}

// Before the fight of the present round this is still that round, afterwards a later one.
static int32_t coming(const Boss& boss) { return roundOf(boss, boss.rounds.next("fight", now())); }

// A seat rests from its phase on, or as soon as its holder has fallen.
static bool takesOrders(const World& world, const Boss& boss) {
    return boss.rounds.at(now()).is(boss.settings) || (hasFallen(world, boss) && !isDemonBoss(boss));
}

static constexpr int32_t mostRelives = 20;

// The next round may begin on another day.
static bool findsChallenges(const Player& p, const Boss& boss) {
    const BossFighter his = fighterOf(p, boss);
    // On another day his count of fights will be cleared. The sum is made in 64 bits because
    // fightsADay may be INT_MAX, and adding bought ones would overflow.
    return dayOf(boss.rounds.next("fight", now())) != today() || his.fights < int64_t(boss.fightsADay) + his.bought;
}

// No sum is stored: the price follows from the kept wishes. They must therefore stay unchanged
// until a refund is reckoned.
static int64_t paidFor(const BossFighter& his, const Boss& boss) {
    return boss.autoFee + priceOf(boss, his.autoInspires, Himself) + priceOf(boss, his.autoGuildInspires, HisGuild) +
           relivePrice * his.autoRelives;
}

// He has taken the seat himself, or another one was faster.
static void payBackIdle(Player& p, const Boss& boss, Answer& a) {
    const BossFighter his = fighterOf(p, boss);
    // Only for an order of this very round that is over without a single automatic blow.
    if (his.autoRound != his.round || his.autoFights || isAutomatic(p, boss)) return;
    // Cleared before the mail goes out, so a second call finds no order and pays nothing.
    fighterToChange(p, boss).autoRound = -1;
    deliverGoods(p, "Your officers are back", "They have struck no blow, and return what you paid for them.",
                 {ingots(paidFor(his, boss))}, a, "The watchtowers");
}

int32_t setAutomatic(Player& p, const Boss& boss, const AutoFight& wish, Answer& a) {
    if (isAutomatic(p, boss)) return SetAlready;
    if (!takesOrders(p.world, boss)) return WrongTime;
    if (!findsChallenges(p, boss)) return NoChallenges;
    if (wish.relives < 0 || wish.relives > mostRelives) return WrongRelives;
    if (wish.inspires < 0 || wish.guildInspires < 0) return WrongInspires;
    const int64_t own = priceOf(boss, wish.inspires, Himself), ofGuild = priceOf(boss, wish.guildInspires, HisGuild);
    // The last wished step decides: for 3 inspirations the limit must allow one more after 2 are
    // done.
    const bool guildAllowed = wish.guildInspires == 0 || mayInspireGuild(p, boss, wish.guildInspires - 1);
    if (own < 0 || ofGuild < 0 || !guildAllowed) return WrongInspires;
    // Gold is taken after all checks, so none of the refusals above costs anything. It counts as
    // spent later, with the first automatic blow.
    if (!leaveInPledge(p, boss.autoFee + own + ofGuild + relivePrice * wish.relives)) return NoGold;
    // Must come before the new wishes are written, since the refund for an earlier idle order is
    // reckoned from the old ones.
    payBackIdle(p, boss, a);
    BossFighter& his = fighterToChange(p, boss);
    his.autoRound = coming(boss);
    his.autoInspires = wish.inspires;
    his.autoGuildInspires = wish.guildInspires;
    his.autoRelives = wish.relives;
    // For a later round bringUpToDate() hands over the inspirations when it begins. This round has
    // begun already, so they are set right here.
    if (his.autoRound != his.round) return IsSet;
    his.inspires = wish.inspires;
    his.guildInspires = wish.guildInspires;
    return IsSet;
}

int32_t cancelAutomatic(Player& p, const Boss& boss, int32_t& refund, Answer& a) {
    if (!isAutomatic(p, boss)) return NotSet;
    if (!takesOrders(p.world, boss)) return TooLate;
    BossFighter& his = fighterToChange(p, boss);
    // Everything but the fee comes back. Reckoned before the wishes are cleared below, or it would
    // be 0.
    refund = toInt(double(paidFor(his, boss) - boss.autoFee));
    // Inspirations already handed to this round were paid with the order and go with it.
    if (his.autoRound == his.round) his.inspires = his.guildInspires = 0;
    his.autoRound = -1;
    his.autoInspires = his.autoGuildInspires = his.autoRelives = 0;
    if (refund > 0) give(p, {ingots(refund)}, a);
    countSpent(p, RV_YUANBAO, boss.autoFee, a);
    return IsCancelled;
}

// Whether they had a blow to strike.
static bool fightFor(Player& p, const Boss& boss, int32_t seconds, Answer& a) {
    const BossFighter his = fighterOf(p, boss);
    // One fight at the start, one for each full minute of death and one for each revival, less
    // those already struck: after 150 seconds with 3 revivals 1 + 2 + 3 = 6, and if 4 are done, 2
    // are due. Revivals aren't spread out but used up at the first call.
    const int64_t due = 1 + seconds / deathLasts + std::min(his.autoRelives, mostRelives) - his.autoFights,
                  allowed = int64_t(boss.fightsADay) + his.bought - his.fights;
    for (int64_t i = 0; i < std::min(due, allowed) && !hasFallen(a.world, boss); ++i) {
        strike(p, boss, a);
        // With the first blow the whole price counts as spent, and payBackIdle() no longer returns
        // it.
        if (fighterToChange(p, boss).autoFights++ == 0) countSpent(p, RV_YUANBAO, toInt(double(paidFor(his, boss))), a);
        noteFall(boss, a, &p);
    }
    return std::min(due, allowed) > 0;
}

std::vector<const Player*> fightForAll(const Boss& boss, const Period& phase, Answer& a) {
    std::vector<const Player*> struckFor;
    if (!phase.is("fight")) return struckFor;
    if (hasPlayers(a.world, boss, Since::Round)) {
        // The alarm goes first: if noteFall() finds him fallen, none would be set, and the coming
        // minute is needed to send idle officers home.
        awaitMinute(boss, a.world);
        noteFall(boss, a);
    }
    // A late call counts only up to the last second of the fight: 1800 seconds give 1799 / 60 = 29
    // minutes, thus 30 fights and not 31.
    const int32_t seconds = std::min(now(), phase.end - 1) - phase.start;
    for (Player* p : a.world.accounts()) {
        const BossFighter his = fighterOf(*p, boss);
        if (his.autoRound != his.round) continue;
        // Needed here too, for as long as no account has struck the alarm above isn't set.
        awaitMinute(boss, a.world);
        Answer ofHis = a.to(*p);
        // An officer's master may have won the seat since he gave the order, and doesn't strike
        // himself.
        if (p->id != holderOf(a.world, boss) && fightFor(*p, boss, seconds, ofHis)) struckFor.push_back(p);
        payBackIdle(*p, boss, ofHis);
    }
    return struckFor;
}

// ================================================================ What his page is told

void look(Player& p, const Boss& boss) { fighterToChange(p, boss).lastLook = now(); }

std::optional<MoShenHarmData> blowFor(const Player& p, const Boss& boss, Dice& dice) {
    constexpr int32_t betweenLooks = 15;
    // look() must have been called within the last 15 seconds, or nobody is there to see the blow.
    if (fighterOf(p, boss).lastLook + betweenLooks < now() || !isFighting(p.world, boss)) return {};
    std::vector<BossRank> rivals = rivalsAgainst(p.world, boss);
    if (rivals.empty()) return {};
    // The blow is only shown. It changes no HP, because the rivals' damage already counts by time.
    const Player& rival = *dice.oneOf(rivals).who;
    return MoShenHarmData{toInt(blowOf(rival, roundOf(boss))), rival.name()};
}

void payRanks(const Boss& boss, Since since, int32_t until, const BossPrizes& prizes, Answer& a) {
    const char* sender = "The watchtowers";
    if (!hasPlayers(a.world, boss, since, until)) return;
    const std::vector<BossRank> ranked = ranking(a.world, boss, since, until);
    for (const BossRank& r : ranked) {
        // Rivals keep their places but get no mail: an account behind four of them is fifth and is
        // paid as such.
        Player* p = rivalWithId(r.who->id) ? nullptr : a.world.player(r.who->id);
        const int32_t rank = rankIn(ranked, *r.who);
        const Amounts prize = p ? prizes.ofRank(rank) : Amounts();
        if (!prize.empty()) deliverGoods(*p, prizes.title, format("Nobody forgets your blows: rank %d.", rank), prize, a, sender);
    }
    const std::vector<BossGuildRank> guilds = guildRanking(ranked);
    for (size_t i = 0; i < guilds.size(); ++i) {
        // Guilds of other servers aren't found here. They are skipped, yet keep their rank.
        const Guild* guild = findIn(guildsOf(a.world), guilds[i].guild.id);
        const Amounts prize = guild ? prizes.ofGuild(int32_t(i) + 1) : Amounts();
        if (prize.empty()) continue;
        // All accounts of the guild get the prize, also those who haven't struck.
        for (Player* member : accountsIn(*guild, a.world))
            deliverGoods(*member, prizes.title, format("Your guild has struck together: rank %d of all guilds.", int32_t(i) + 1),
                         prize, a, sender);
    }
}

}    // namespace server

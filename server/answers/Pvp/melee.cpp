// The melee between servers. On Wednesday lords sign up; then each attacks three others a day, for five days, and is attacked.
// Rivals gain their points by a formula, but whoever fights a player does so in four real bouts.
#include "Classes/public/MeleeRules.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "protocol/crossmelee.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/defence.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "server/rankings.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Runs a weekly contest from two records: one Melee for the world, with the fights and the points
// that rivals won from players, and a MeleeFighter for each player. Signing up, attacks, rankings
// and rewards call catchUp first, which replaces the world's record once a new season has begun.
// Fights that count go through fightOut, which scores both sides, logs the fight and measures the
// ranks around it. ranking mixes the rivals' computed standings with the players' stored ones, and
// targets, replies and prizes are taken from it. A timer sends rivals against players, and the
// change of period pays out at the end.
struct MeleeBout {    // a fight, with its four bouts
    int32_t id{}, time{}, attacker{}, defender{}, won{}, seed{};
    int32_t attackerBefore{}, attackerAfter{}, defenderBefore{}, defenderAfter{};    // ranks
    Side left, right;
    FIELDS(id, time, attacker, defender, won, seed, attackerBefore, attackerAfter, defenderBefore, defenderAfter, left, right)
    bool has(int32_t roleId) const { return attacker == roleId || defender == roleId; }
};

// season tells whose fights and points these are, and -1 that no melee has begun here yet. catchUp
// replaces the whole record for a new season, so lastFight starts from 0 and the fight ids from 1
// again.
struct Melee {
    int32_t season{-1}, lastFight{};
    std::map<int32_t, int32_t> won;    // by rivals, from players
    std::vector<MeleeBout> fights;     // the newest last
    FIELDS(season, lastFight, won, fights)
};

// One opponent of the day. outcome is 0 until the real attack, then 1 for a victory or 2 for a
// defeat, and score holds the points of that attack. tries counts the practice bouts, which leave
// the other two alone.
struct MeleeTarget {
    int32_t id{}, tries{}, outcome{}, score{};
    FIELDS(id, tries, outcome, score)
};

// season says which melee the score, rewards and targets belong to; they stay here when it is
// over. fighter() hides those of another season, and only defence and known outlast it. fights and
// wins count his own attacks, not the times he was attacked.
struct MeleeFighter {
    bool isRegular{};    // of a sample account: he takes part in the first melee that this server plays
    int32_t season{-1}, score{}, fights{}, wins{};
    std::vector<int32_t> taken;    // rewards, by their score
    int32_t day{-1};
    std::vector<MeleeTarget> targets;       // of that day
    std::vector<int64_t> defence, known;    // uuids: in his order, and those that he has seen there
    bool newLog{};
    FIELDS(isRegular, season, score, fights, wins, taken, day, targets, defence, known, newLog)
};

// Filled by position in standingOfRival and ranking, so the order of these four matters.
struct MeleeStanding {
    int32_t id, score, fights, wins;
};

// Empty bouts, not a won of 0, are the sign of a fight that didn't take place: an attacker who
// loses all his bouts also has 0.
struct MeleeResult {
    std::vector<PVPFightInfo> bouts;    // none unless both have eight heroes
    int32_t won;
};

constexpr int32_t refused = 1;
// rivalsInMelee also turns a place into a strength in standingOfRival. targetsADay only feeds the
// rivals' formula: a player's three targets come from the three distances in chooseTargets, so
// change both together.
constexpr size_t rivalsInMelee = 100, targetsADay = 3;

}    // namespace

KEPT(Melee, "melee")
KEPT(MeleeFighter, "meleefighter")

using namespace std::chrono_literals;
// Each period lasts until the next begins, so day1 runs from 24h to 47h 50min after the start. The
// ten minutes of rest keep attacks, which isFought allows in Fights alone, away from midnight,
// when the day of the targets changes.
static const Mode meleeWeek{"melee",
                            168h,
                            {{"signup", 0h, melee::SignUp},
                             {"draw", 24h - 10min, melee::Draw},
                             {"day1", 24h, melee::Fights},
                             {"rest1", 48h - 10min, melee::Rest},
                             {"day2", 48h, melee::Fights},
                             {"rest2", 72h - 10min, melee::Rest},
                             {"day3", 72h, melee::Fights},
                             {"rest3", 96h - 10min, melee::Rest},
                             {"day4", 96h, melee::Fights},
                             {"rest4", 120h - 10min, melee::Rest},
                             {"day5", 120h, melee::Fights},
                             {"rest5", 144h - 10min, melee::LastRest},
                             {"closed", 144h, melee::NoMelee},
                             {"before", 156h, melee::BeforeMelee}},
                            48h};

static Period phase() { return meleeWeek.at(now()); }
static bool isFought() { return phase().number == melee::Fights; }

// ---- Who takes part

static MeleeFighter fighter(const Player& p) {
    const MeleeFighter& his = p.kept<MeleeFighter>();
    // A record of another season gives an empty one that keeps only his order of defence and the
    // heroes he knows. The result is a copy, so changes must go through kept.
    return his.season == phase().season ? his : MeleeFighter{.defence = his.defence, .known = his.known};
}

// A regular has joined already, though nobody has asked yet.
static bool hasJoined(const Player& p) {
    const MeleeFighter& his = p.kept<MeleeFighter>();
    // Holds only while both he and the world are without a season. catchUp gives both of them one,
    // and from then on his.season alone decides.
    const bool first = his.isRegular && his.season < 0 && p.world.kept<Melee>().season < 0;
    return his.season == phase().season || (first && phase().number != melee::NoMelee && phase().number != melee::BeforeMelee);
}

// The order matters: standingOfRival makes the strength from the place in this list, so the first
// is the strongest.
static std::vector<int32_t> meleeRivals(const World& world) {
    std::vector<int32_t> all = rivalsOfOtherServers(world);
    all.resize(std::min(all.size(), rivalsInMelee));
    return all;
}

// ---- Scores and ranks

static float daysFought(int64_t time) {
    // The day of signing up doesn't count. Noon on the second day of fights is 2.5 days after the
    // start and gives 1.5; before the fights it is 0, after them 5.
    const int64_t since = time - meleeWeek.startOf(phase().season) - melee::day;
    return std::clamp(float(since) / melee::day, 0.f, 5.f);
}

// The better half wins most of three fights a day.
static MeleeStanding standingOfRival(const World& world, int32_t id, size_t place, int64_t time) {
    // Strength runs from 1 for the first to 0.01 for the hundredth. Place 50 has 0.5: after 1.5
    // days that makes 4 fights, 2 wins (4 * 0.6 = 2.4) and 1.5 * 195 = 292 points, cut to 290.
    const float strength = 1 - float(place) / rivalsInMelee, days = daysFought(time);
    const auto fights = int32_t(days * float(targetsADay)), wins = int32_t(float(fights) * (0.25f + 0.7f * strength));
    const int32_t earned = int32_t(days * (110 + 170 * strength)) / 5 * 5;
    const Melee& now = world.kept<Melee>();
    // What he won from players comes on top, but only from this season's record: until catchUp has
    // replaced it, won holds the points of an earlier melee.
    return {id, earned + (now.season == phase().season ? valueIn(now.won, id) : 0), fights, wins};
}

// time moves the rivals only; players have the score of this moment. So catchUp, which asks for
// hours in the past, has to replay the days in their order.
static std::vector<MeleeStanding> ranking(const World& world, int64_t time) {
    std::vector<MeleeStanding> all;
    const std::vector<int32_t> rivals = meleeRivals(world);
    for (size_t i = 0; i < rivals.size(); ++i) all.push_back(standingOfRival(world, rivals[i], i, time));
    for (const Player* p : world.accounts())
        if (const MeleeFighter& his = p->kept<MeleeFighter>(); his.season == phase().season)
            addByStrength(world, all, {p->id, his.score, his.fights, his.wins});
    // Stable, so equal scores keep the order that the list has here, and two rankings made in a
    // row agree about ties.
    std::ranges::stable_sort(all, std::greater(), &MeleeStanding::score);
    return all;
}

static int32_t rankOf(const std::vector<MeleeStanding>& all, int32_t id) { return rankAmong(all, id, &MeleeStanding::id); }

// ---- Fights

static Side defenderOf(const Player& p) {
    // A player defends in the order he saved for it, whatever order he attacks in. A rival stands
    // as sideOf gives him.
    return rivalWithId(p.id) ? sideOf(p) : sideInOrder(p, defenceOf(p, p.kept<MeleeFighter>().defence));
}

// A rival's score is computed anew for each ranking, so his winnings are gathered in the world's
// record, where standingOfRival adds them. A player's score is stored with him.
static void addScore(Player& p, int32_t points) {
    if (rivalWithId(p.id)) p.worldToChange().kept<Melee>().won[p.id] += points;
    else p.kept<MeleeFighter>().score += points;
}

// All see the newest thirty, and a player his own newest twenty.
static void keepNewest(World& world) {
    // logs has a limit of its own with the same 30, so change both together.
    constexpr size_t seenByAll = 30;
    constexpr int32_t own = 20;
    std::vector<MeleeBout>& fights = world.kept<Melee>().fights;
    std::map<int32_t, int32_t> counts;
    // Goes backwards by index, so that an erased fight shifts only those already looked at.
    for (size_t i = fights.size(); i-- > 0;) {
        bool kept = fights.size() - i <= seenByAll;
        // The right side of |= is worked out even when kept is true already, so the newest thirty
        // count towards a player's twenty. With || they wouldn't, and he could keep up to fifty.
        for (const int32_t id : {fights[i].attacker, fights[i].defender}) kept |= !rivalWithId(id) && ++counts[id] <= own;
        if (!kept) fights.erase(fights.begin() + ptrdiff_t(i));
    }
}

// Fights, scores and logs in one step. It leaves the attacker's fights and wins alone: when a
// player attacks, the caller adds them with countFight.
static MeleeResult fightOut(Player& attacker, const Side& left, Player& defender, int32_t time) {
    World& world = attacker.worldToChange();
    // Seed and sides are stored as they are now, so watch can fight the same bouts again after the
    // heroes have changed.
    MeleeBout fight{.time = time,
                    .attacker = attacker.id,
                    .defender = defender.id,
                    .seed = newSeed(),
                    .left = left,
                    .right = defenderOf(defender)};
    const std::vector<PVPFightInfo> bouts = fightInPairs(fight.left, fight.right, FightType::Melee, fight.seed);
    // Nothing has been scored or logged yet, so a caller may try another opponent or refuse.
    if (bouts.empty()) return {};
    fight.won = int32_t(std::ranges::count(bouts, true, &PVPFightInfo::isWin));
    // Must come before the points are added. Both rankings use the same time, so only this fight
    // can move a rank between them, not the points that rivals gain by the clock.
    const std::vector<MeleeStanding> before = ranking(world, time);
    addScore(attacker, melee::attackersScore(fight.won));
    addScore(defender, melee::defendersScore(fight.won));
    const std::vector<MeleeStanding> after = ranking(world, time);
    fight.attackerBefore = rankOf(before, attacker.id);
    fight.attackerAfter = rankOf(after, attacker.id);
    fight.defenderBefore = rankOf(before, defender.id);
    fight.defenderAfter = rankOf(after, defender.id);
    fight.id = ++world.kept<Melee>().lastFight;
    world.kept<Melee>().fights.push_back(fight);
    keepNewest(world);
    return {bouts, fight.won};
}

static void countFight(Player& p, int32_t won) {
    MeleeFighter& his = p.kept<MeleeFighter>();
    ++his.fights;
    his.wins += won >= melee::boutsToWin;
}

// Rivals near his rank, and none of yesterday's.
static std::vector<MeleeTarget> chooseTargets(const Player& p, int64_t time) {
    const std::vector<MeleeStanding> all = ranking(p.world, time);
    const std::vector<MeleeTarget>& before = p.kept<MeleeFighter>().targets;
    std::vector<MeleeTarget> chosen;
    // A place from 0, as in the list; a rank below 1 counts as the first.
    const int32_t own = std::max(rankOf(all, p.id), 1) - 1, count = int32_t(all.size());
    // before holds the targets he drew last, so they have to be still in his record when this
    // runs. Other players are never chosen, only rivals.
    const auto isNew = [&](int32_t id) {
        return rivalWithId(id) && !std::ranges::count(chosen, id, &MeleeTarget::id) &&
               !std::ranges::count(before, id, &MeleeTarget::id);
    };
    // Aims at seven places above him, one above and five below. At rank 50, place 49, these are
    // the places 42, 48 and 54, or the ranks 43, 49 and 55.
    for (const int32_t away : {-7, -1, 5}) {
        std::vector<int32_t> nearest;    // places, from there outwards
        for (int32_t i = 0; i < count; ++i) nearest.push_back(i);
        // By distance from the aim, the better place first when two are equally far. At rank 3 the
        // first aim is place -5, so the search simply starts at the top and goes down.
        std::ranges::stable_sort(nearest, {}, [&](int32_t i) { return std::abs(i - own - away); });
        const auto place = std::ranges::find_if(nearest, [&](int32_t i) { return isNew(all[size_t(i)].id); });
        // When no new rival is left, he gets fewer than three.
        if (place != nearest.end()) chosen.push_back({.id = all[size_t(*place)].id});
    }
    return chosen;
}

static void refreshTargets(Player& p) {
    // Runs when he looks at his opponents. Until his first look of the day the old day stays, and
    // targetOf refuses his attacks.
    if (std::as_const(p).kept<MeleeFighter>().day == today()) return;
    const std::vector<MeleeTarget> targets = chooseTargets(p, now());
    MeleeFighter& his = p.kept<MeleeFighter>();
    his.targets = targets;
    his.day = today();
}

// ---- The first time: whoever is a regular has fought on all days so far

// False when nobody could: he has too few heroes by now.
static bool comeFor(Player& p, int32_t time, Answer& a) {
    const std::vector<MeleeStanding> all = ranking(p.world, time);
    const int32_t own = rankOf(all, p.id);
    // Starts at random between eleven places above him and eight below, at rank 50 from rank 39 to
    // 58. From there it goes down the list until a rival can fight him, and passes over players.
    for (int32_t i = std::max(own - 12 + a.dice.below(20), 0); size_t(i) < all.size(); ++i) {
        Player* rival = rivalWithId(all[size_t(i)].id) ? p.world.player(all[size_t(i)].id) : nullptr;
        if (!rival) continue;
        if (fightOut(*rival, sideOf(*rival), p, time).bouts.empty()) continue;
        // tellNews reports this mark until he opens the log.
        p.kept<MeleeFighter>().newLog = true;
        return true;
    }
    return false;
}

static void joinNow(Player& p) {
    MeleeFighter& his = p.kept<MeleeFighter>();
    // All else is reset, isRegular too, so a sample account has to sign up by itself for later
    // melees.
    his = {.season = phase().season, .defence = his.defence, .known = his.known};
    // Gives newcomersTo a line-up to compare with from the first day on.
    if (his.known.empty()) his.known = lineUpOf(p);
}

// Brings the world's record to the current season and does nothing when it is there already.
// Whoever relies on hasJoined or the ranking should call it first.
static void catchUp(Answer& a) {
    const int32_t season = phase().season;
    if (std::as_const(a.world).kept<Melee>().season == season) return;
    const bool isFirst = std::as_const(a.world).kept<Melee>().season < 0;
    // Gathered before the record is replaced, since hasJoined knows a regular only while the
    // world's season is below 0.
    std::vector<Player*> regulars;
    for (Player* lord : a.world.accounts())
        if (isFirst && hasJoined(*lord)) regulars.push_back(lord);
    a.world.kept<Melee>() = {.season = season};
    for (Player* lord : regulars) {
        joinNow(*lord);
        const int32_t firstDay = dayOf(meleeWeek.startOf(season)) + 1;
        // Replays the days of fights that are over, without today. On the third day these are two:
        // up to six attacks of his own and two on him.
        for (int32_t day = firstDay; day < today() && day < firstDay + 5; ++day) {
            const int32_t noon = timeOn(day, 12h);
            // Chosen from the ranking of that noon, with the points of the days before. day stays
            // -1, so refreshTargets still draws for today, and avoids yesterday's.
            lord->kept<MeleeFighter>().targets = chooseTargets(*lord, noon);
            // The id spreads the fights over the hour after noon: 7250 % 3600 = 50 puts that one
            // 50 seconds past twelve.
            for (const MeleeTarget& target : std::as_const(*lord).kept<MeleeFighter>().targets)
                countFight(*lord,
                           fightOut(*lord, sideOf(*lord), whoIs(a.world, target.id), noon + int32_t(target.id % 3600)).won);
            comeFor(*lord, noon + 4 * 3600, a);
        }
    }
}

// ---- What he hears

static int32_t attacksToday(const Player& p) {
    // fighter() hides the targets of another season and day those of an earlier day, so the count
    // is 0 again after midnight.
    const MeleeFighter his = fighter(p);
    return his.day == today() ? int32_t(std::ranges::count_if(his.targets, [](const MeleeTarget& t) { return t.outcome != 0; }))
                              : 0;
}

static void tellNews(const Player& p, Answer& a) {
    a.to(p).push(STRUCT_NS_ROLE_CROSS_MELEE_ONLINEDATA_RTN{hasJoined(p), fighter(p).newLog, attacksToday(p)});
}

// The game counts whole days from the start. After a night in which the clocks change it hears of a start that fits them.
static int32_t startFor(int32_t season) {
    const int32_t start = meleeWeek.startOf(season), days = today() - dayOf(start);
    // Counts back days of equal length from the start of tomorrow. Three days after the start it
    // sends tomorrow's start less four days, so the game's day changes with the server's even if
    // one night was an hour longer or shorter.
    return days > 0 ? timeOn(today() + 1) - (days + 1) * melee::day : start;
}

static void tell(const Player& p, Answer& a) {
    // Shortly before a melee the game hears of the start of the coming one, a season ahead.
    const bool next = phase().number == melee::BeforeMelee;
    a.to(p).push(STRUCT_NS_ROLE_CROSS_MELEE_PUSH_STATE{{startFor(phase().season + next)}});
    tellNews(p, a);
}

// ---- Signing up, and the main screen

static CrossMeleeRoleInfo infoOf(const World& world, const MeleeStanding& standing, int32_t rank) {
    auto info = about<CrossMeleeRoleInfo>(whoIs(world, standing.id));
    info.rank = rank;
    info.score = standing.score;
    return info;
}

static void enter(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER&, Answer& a) {
    constexpr size_t best = 3;
    // Comes first, so that a regular already has his score and his rank when they are read.
    catchUp(a);
    const MeleeFighter his = fighter(p);
    const std::vector<MeleeStanding> all = ranking(a.world, now());
    STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN reply{
        .joined = hasJoined(p),
        .ownRank = rankOf(all, p.id),
        .ownScore = his.score,
        .rewardsTaken = his.taken,
        .fights = his.fights,
        .wins = his.wins,
        .changedHeroIds = hasJoined(p) ? newcomersTo(p, his.known) : std::vector<int32_t>()};
    for (size_t i = 0; i < best && i < all.size(); ++i) reply.top.push_back(infoOf(a.world, all[i], int32_t(i) + 1));
    tell(p, a);
    a.reply(reply);
}

static void join(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_JOIN&, Answer& a) {
    catchUp(a);
    // catchUp has just enrolled any regular of the first melee, so he is refused here like others
    // who have joined.
    if (phase().number != melee::SignUp || hasJoined(p) || lineUpOf(p).size() != melee::heroesNeeded)
        return a.reply(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN{refused});
    joinNow(p);
    a.reply(STRUCT_NCS_ROLE_CROSS_MELEE_JOIN_RTN{});
}

// ---- Attacks

static void opponents(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK&, Answer& a) {
    catchUp(a);
    STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN reply;
    if (!hasJoined(p)) return a.reply(reply);
    refreshTargets(p);
    const std::vector<MeleeStanding> all = ranking(a.world, now());
    for (const MeleeTarget& target : std::as_const(p).kept<MeleeFighter>().targets) {
        const auto standing = std::ranges::find(all, target.id, &MeleeStanding::id);
        // A target who has left the ranking isn't shown, though he stays among the stored ones.
        if (standing == all.end()) continue;
        reply.enemies.push_back({.role = infoOf(a.world, *standing, rankOf(all, target.id)),
                                 .fights = standing->fights,
                                 .wins = standing->wins,
                                 .tries = target.tries,
                                 .outcome = target.outcome,
                                 .scoreWon = target.score,
                                 .heroes = profileOf(whoIs(a.world, target.id)).asListEntry(0).heroes});
    }
    a.reply(reply);
}

// Null unless he may fight this one now, with these heroes.
static MeleeTarget* targetOf(Player& p, int32_t roleId, const std::vector<int64_t>& heroes) {
    // The heroes may come in any order, but must be exactly those of his line-up, and the targets
    // must have been drawn today.
    if (!isFought() || !hasJoined(p) || fighter(p).day != today() || !std::ranges::is_permutation(heroes, lineUpOf(p)))
        return nullptr;
    std::vector<MeleeTarget>& targets = p.kept<MeleeFighter>().targets;
    const auto target = std::ranges::find(targets, roleId, &MeleeTarget::id);
    // Points into his stored targets and lasts until they are replaced. catchUp can do that, so
    // callers run it before they ask.
    return target == targets.end() ? nullptr : &*target;
}

static void attack(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT_RTN;
    enum Outcome { Won = 1, Lost };
    catchUp(a);
    MeleeTarget* target = targetOf(p, ask.roleId, ask.heroUuids);
    // An outcome closes the target: there is one real attack on each.
    if (!target || target->outcome != 0) return a.refuse(Reply{.result = refused});
    const MeleeResult played = fightOut(p, sideInOrder(p, ask.heroUuids), whoIs(a.world, ask.roleId), now());
    if (played.bouts.empty()) return a.refuse(Reply{.result = refused});
    target->outcome = played.won >= melee::boutsToWin ? Won : Lost;
    // fightOut has added these points to his score already; here they are noted for the list of
    // opponents.
    target->score = melee::attackersScore(played.won);
    countFight(p, played.won);
    did(p, Deed::MeleeFight, 1, a);
    // Read again after fightOut and countFight, so that the reply has the new totals.
    const MeleeFighter his = fighter(p);
    a.reply(Reply{.score = his.score,
                  .rank = rankOf(ranking(a.world, now()), p.id),
                  .fights = his.fights,
                  .wins = his.wins,
                  .zoneId = ask.zoneId,
                  .roleId = ask.roleId,
                  .key = ask.key,
                  .rounds = played.bouts});
}

static void tryOut(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_TRY& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MELEE_TRY_RTN;
    catchUp(a);
    MeleeTarget* target = targetOf(p, ask.roleId, ask.heroUuids);
    int32_t tries = 0;
    // The targets of the day share one allowance of tries.
    for (const MeleeTarget& each : fighter(p).targets) tries += each.tries;
    if (!target || tries >= melee::triesADay) return a.refuse(Reply{.result = refused});
    // Practice goes past fightOut, so no score, outcome or log changes. Only a bout that was
    // really fought costs a try.
    const std::vector<PVPFightInfo> bouts =
        fightInPairs(sideInOrder(p, ask.heroUuids), sideOf(whoIs(a.world, ask.roleId)), FightType::Melee, newSeed());
    if (bouts.empty()) return a.refuse(Reply{.result = refused});
    ++target->tries;
    a.reply(Reply{.zoneId = ask.zoneId, .roleId = ask.roleId, .key = ask.key, .rounds = bouts});
}

// ---- The defence

// Whoever is new there is named to him when he looks, and known from then on.
static void defence(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND&, Answer& a) {
    if (hasJoined(p)) p.kept<MeleeFighter>().known = lineUpOf(p);
    a.reply(STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND_RTN{defenceOf(p, std::as_const(p).kept<MeleeFighter>().defence)});
}

static void reorder(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND& ask, Answer& a) {
    if (!isFought() || !hasJoined(p) || !std::ranges::is_permutation(ask.heroUuids, lineUpOf(p)))
        return a.reply(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN{.result = refused});
    MeleeFighter& his = p.kept<MeleeFighter>();
    // He has named all these heroes himself, so none of them is new to him. The order holds from
    // the next attack on him; logged fights keep the sides they had.
    his.defence = his.known = ask.heroUuids;
    a.reply(STRUCT_NCS_ROLE_CROSS_MELEE_UPDATE_DEFIND_RTN{.heroUuids = ask.heroUuids});
}

// ---- Reports

static std::string nameOf(const World& world, int32_t id) {
    const Player* lord = world.player(id);
    return lord ? lord->name() : "";
}

static CrossMeleeLogInfo logOf(const World& world, const MeleeBout& fight, int32_t seenBy) {
    // Seen from the reader: whatever he didn't attack in himself is Defended, fights between
    // others too.
    enum Side { Attacked = 1, Defended };
    return {.time = fight.time,
            .attackerName = nameOf(world, fight.attacker),
            .defenderName = nameOf(world, fight.defender),
            .roundsWon = fight.won,
            .attackerRankBefore = fight.attackerBefore,
            .attackerRank = fight.attackerAfter,
            .defenderRankBefore = fight.defenderBefore,
            .defenderRank = fight.defenderAfter,
            .kind = fight.attacker == seenBy ? Attacked : Defended,
            .fightId = fight.id};
}

static void logs(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_LOG&, Answer& a) {
    constexpr size_t seenByAll = 30;
    catchUp(a);
    STRUCT_NCS_ROLE_CROSS_MELEE_LOG_RTN reply;
    const std::vector<MeleeBout>& fights = std::as_const(a.world).kept<Melee>().fights;
    // This list has the newest first, while his own below follow the stored order, the oldest
    // first.
    for (auto fight = fights.rbegin(); fight != fights.rend() && reply.logs.size() < seenByAll; ++fight)
        reply.logs.push_back(logOf(a.world, *fight, p.id));
    for (const MeleeBout& fight : fights)
        if (fight.has(p.id)) reply.ownLogs.push_back(logOf(a.world, fight, p.id));
    if (fighter(p).newLog) p.kept<MeleeFighter>().newLog = false;
    a.reply(reply);
}

static void watch(Player&, const STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MELEE_LOOK_CAMERA_RTN;
    const std::vector<MeleeBout>& fights = std::as_const(a.world).kept<Melee>().fights;
    const auto fight = std::ranges::find(fights, ask.fightId, &MeleeBout::id);
    // keepNewest or a new season may have removed it.
    if (fight == fights.end()) return a.reply(Reply{.result = refused});
    const Side left = withTodaysName(fight->left, a.world), right = withTodaysName(fight->right, a.world);
    // The rounds aren't stored. The saved sides and seed are fought out again.
    a.reply(Reply{.rounds = fightInPairs(left, right, FightType::Melee, fight->seed)});
}

// ---- Ranking and rewards

static void ranks(Player& p, const STRUCT_ROLE_CROSS_MELEE_SCORE_RANK& ask, Answer& a) {
    catchUp(a);
    const std::vector<MeleeStanding> all = ranking(a.world, now());
    const RankPage page = tenOf(all.size(), ask.page);
    STRUCT_ROLE_CROSS_MELEE_SCORE_RANK_RTN reply{.page = page.number, .lastPage = page.last, .ownRank = rankOf(all, p.id)};
    for (size_t i = page.begin; i < page.end; ++i) {
        auto& place = reply.players.emplace_back(about<CrossMeleeRoleRankInfo>(whoIs(a.world, all[i].id)));
        place.value1 = all[i].id;
        place.fights = all[i].fights;
        place.wins = all[i].wins;
        place.score = all[i].score;
    }
    a.reply(reply);
}

static void reward(Player& p, const STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD_RTN;
    catchUp(a);
    const auto* row = CrossMeleeScoreRewardTableData::getById(ask.id);
    const MeleeFighter his = fighter(p);
    // The id of a row is also the score that it needs: row 300 would open at 300 points, once a
    // season.
    if (!row || !hasJoined(p) || his.score < ask.id || std::ranges::count(his.taken, ask.id))
        return a.refuse(Reply{.result = refused, .id = ask.id});
    p.kept<MeleeFighter>().taken.push_back(ask.id);
    a.reply(Reply{.id = ask.id, .rewards = giveDrop(p, row->drop, a)});
}

static void details(Player&, const STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS_RTN;
    const Player* lord = a.world.player(ask.roleId);
    a.reply(lord ? Reply{ask.zoneId, ask.roleId, ask.key, true, profileOf(*lord)} : Reply{ask.zoneId, ask.roleId, ask.key});
}

ANSWERS(enter, join, opponents, attack, tryOut, defence, reorder, logs, watch, ranks, reward, details)

// ---- The days turn

// His band, and the rewards of his score that he has left.
static void payOut(Player& p, Answer& a) {
    const MeleeFighter his = fighter(p);
    // The five days are over, so the rivals' formula has reached its end and their points are
    // final.
    const int32_t rank = rankOf(ranking(a.world, now()), p.id);
    Amounts prizes = roll(dropOfRank<CrossMeleeRankRewardTableData>(rank));
    for (const auto& [score, row] : CrossMeleeScoreRewardTableData::dataMap)
        if (his.score >= score && !std::ranges::count(his.taken, score)) {
            for (const Amount& left : roll(row->drop)) prizes.push_back(left);
            // Keeps reward from giving it again while the season still counts.
            p.kept<MeleeFighter>().taken.push_back(score);
        }
    deliver(p,
            {.title = "The melee is over",
             .content = format("You are No. %d, with %d points.", rank, his.score),
             .sender = "The court",
             .annexes = annexes(prizes)},
            a);
}

static void turn(const Period&, const Period& begun, Answer& a) {
    // A record of another season means that catchUp hasn't run in this one, so nobody has anything
    // to be paid for.
    if (begun.number == melee::NoMelee && std::as_const(a.world).kept<Melee>().season == begun.season)
        for (Player* p : a.world.accounts())
            if (hasJoined(*p)) payOut(*p, a);
    for (const Player* p : a.world.online()) tell(*p, a);
}

static void visit(Player& p, Answer& a) {
    if (comeFor(p, now(), a)) a.to(p).push(STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN{});
}

static void rivalsAttack(Answer& a) {
    // Doesn't call catchUp itself: until something else has opened the season, no rival comes.
    if (!isFought() || std::as_const(a.world).kept<Melee>().season != phase().season) return;
    for (Player* p : a.world.accounts())
        if (hasJoined(*p)) visit(*p, a);
}

HOOKS(afterRoleSync(tell), onPhase(meleeWeek, turn), everyWhileOn(7h, rivalsAttack))

static void comeForHim(Player& p, const Words&, Answer& a) {
    // Does for one player at once what rivalsAttack does for all by its timer.
    catchUp(a);
    if (!isFought() || !hasJoined(p)) throw BadOrder("he isn't in the melee now");
    visit(p, a);
}
static const Orders orders{{"meleeattack", "", comeForHim}};

}    // namespace server

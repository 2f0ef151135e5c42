// The final ladder: three on top, and twenty floors of four. A challenge is a series of four fights, two against two; who wins
// three of them from below takes the other's rank. Rivals change places, too, and come for the player's.
#include "protocol/finalladder.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/defence.h"
#include "server/heroes.h"
#include "server/mail.h"
#include "server/peak.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Kept once for the world, and replaced as a whole by setUp. The rank is the index plus one.
// places changes with the fights, while start stays as it was drawn up; season -1 means that there
// has been no ladder yet.
struct FinalLadder {
    int32_t season{-1};
    std::vector<int32_t> places, start;       // role ids by rank
    std::map<int32_t, int32_t> challenges;    // by whom they were for
    // The winner of the ladder before this one, shown while this one is still being fought for; 0
    // if there is none.
    int32_t championBefore{};
    FIELDS(season, places, start, challenges, championBefore)
};

// Keeps both sides as they were, and the seed, so that replay() can run the same fight again after
// the heroes have changed.
struct FinalFight {
    int32_t id{}, time{}, kind{}, rival{}, rankBefore{}, rankAfter{};
    Side left, right;    // as the player sees them
    bool isDefence{};
    int32_t seed{};
    FIELDS(id, time, kind, rival, rankBefore, rankAfter, left, right, isDefence, seed)
};

// Kept for each player. Read it through fighter(), which drops what belongs to an earlier season.
struct FinalFighter {
    int32_t season{-1}, fights{};
    std::map<int32_t, int32_t> rests;       // until when each opponent does
    std::vector<int64_t> defence, known;    // uuids: in his order, and those that he has seen there
    std::vector<FinalFight> log;
    FIELDS(season, fights, rests, defence, known, log)
};

enum LogKind { AttackWon = 1, AttackLost, DefenceWon, DefenceLost };

// 83 places are the 3 on top and 20 floors of 4. Eight heroes are needed for four fights with two
// on a side.
constexpr size_t placesOnLadder = 83, onTop = 3, onFloor = 4, heroesNeeded = 8;
// The rest is in seconds, and applies to one opponent, not to challenges as a whole. closed and
// refused are result codes in the replies.
constexpr int32_t fightsADay = 10, rest = 120, closed = -1, refused = 1;
// Counted in floors. Floor 0 is the top, so looking up means subtracting.
constexpr int32_t seenAbove = 10, seenBelow = 2, nearTheTop = 5, lastOfTheTop = 2;

}    // namespace

KEPT(FinalLadder, "finalladder")
KEPT(FinalFighter, "finalfighter")

const Mode peakWeek{
    "peak", 168h, {{"scores", 0h, 5}, {"eve", 108h, 2}, {"fights", 120h, 3}, {"worship", 166h, 4}, {"over", 166h + 5min, 5}}};

static Period phase() { return peakWeek.at(now()); }
static bool isFought() { return phase().is("fights"); }

// ---- Who stands where

const std::vector<int32_t>& finalLadder(const World& world) { return world.kept<FinalLadder>().places; }
const std::vector<int32_t>& finalLadderStart(const World& world) { return world.kept<FinalLadder>().start; }

// Through the eve, fights and worship of week 7 this is the winner of week 6. From "over" on, and
// during the scores of week 8, it is the first of ladder 7, which still stands. An empty ladder
// falls back to the champion before.
int32_t lastChampion(const World& world) {
    const FinalLadder& ladder = world.kept<FinalLadder>();
    const bool running = ladder.season == phase().season && !phase().is("over");
    return running || ladder.places.empty() ? ladder.championBefore : ladder.places.front();
}

// The best of the score fights who can fill a line-up.
std::vector<int32_t> ladderQualifiers(const World& world) {
    std::vector<int32_t> best;
    for (const int32_t id : scoreRanking(world)) {
        const Player* lord = world.player(id);
        // Whoever has too few heroes is passed over, and the next in the ranking moves up. If not
        // enough are found, the ladder is simply shorter.
        if (lord && lineUpOf(*lord).size() >= heroesNeeded) best.push_back(id);
        if (best.size() == placesOnLadder) break;
    }
    return best;
}

// Before the first ladder somebody has already won one.
static void setUp(World& world) {
    // This refers to the ladder that the last line overwrites, so the champion has to be taken
    // from it first.
    const FinalLadder& before = std::as_const(world).kept<FinalLadder>();
    const std::vector<int32_t> foreigners = rivalsOfOtherServers(world);
    const int32_t champion = before.places.empty() ? (foreigners.empty() ? 0 : foreigners.front()) : before.places.front();
    const std::vector<int32_t> best = ladderQualifiers(world);
    world.kept<FinalLadder>() = {.season = phase().season, .places = best, .start = best, .championBefore = champion};
}

static void setUpIfDue(Player& p, Answer&) {
    const FinalLadder& ladder = p.world.kept<FinalLadder>();
    // Makes up for an eve that passed while nothing ran. During the scores an old ladder is left
    // standing, since lastChampion still reads it; only a world without one gets its first then.
    if (ladder.season < 0 || (ladder.season != phase().season && !phase().is("scores"))) setUp(p.worldToChange());
}

// Ranks 1 to 3 give floor 0, 4 to 7 floor 1, 8 floor 2, and 83 floor 20. Rank 0, for somebody not
// on the ladder, gives 0 as well, so callers must check the rank itself.
static int32_t floorOf(int32_t rank) { return rank <= int32_t(onTop) ? 0 : (rank - int32_t(onTop) - 1) / int32_t(onFloor) + 1; }

// ---- What the player has of it

static FinalFighter fighter(const Player& p) {
    // In a new season the fights, rests and log start empty, while the order of defence and the
    // known heroes carry over. The result is a copy: whoever changes it has to store it back.
    const FinalFighter& his = p.kept<FinalFighter>();
    if (his.season == phase().season) return his;
    return {.season = phase().season, .defence = his.defence, .known = his.known};
}

static int32_t fightsLeft(const Player& p) {
    constexpr int32_t saturday = 5;
    // Saturday gives 1 and Sunday 2, so unused fights carry over: after 4 on Saturday, 20 - 4 = 16
    // are left on Sunday.
    const int32_t days = weekdayOf(now()) - saturday + 1;
    return isFought() ? std::max(fightsADay * days - fighter(p).fights, 0) : 0;
}

static std::vector<int64_t> defenceOf(const Player& p) { return defenceOf(p, p.kept<FinalFighter>().defence); }
// Rivals run by the server have set no order, so they fight in that of their line-up.
static Side defenderOf(const Player& p) { return rivalWithId(p.id) ? sideOf(p) : sideInOrder(p, defenceOf(p)); }

static void tell(const Player& p, Answer& a) {
    const bool open = isFought() || phase().is("worship");
    a.to(p).push(STRUCT_NCS_ROLE_CROSS_FINAL_ONLINEDATA_RTN{.qualified = open && rankAmong(finalLadder(p.world), p.id),
                                                            .challengesLeft = fightsLeft(p)});
}
// The allowance grows with the day, so the number he was last told is out of date at midnight.
static void tellAtMidnight(Player& p, Answer& a) { tell(p, a); }

// ---- What he sees

static CrossFinalEnemyInfo entryOf(const Player& lord, int32_t rank, const FinalFighter& seenBy) {
    // The kept time is when the rest ends. An opponent without one, or whose rest is over, gives 0
    // and not a negative number.
    return {.zoneId = serverOf(lord),
            .player = profileOf(lord).asListEntry(rank),
            .serverName = serverNameOf(lord),
            .waitSeconds = std::max(valueIn(seenBy.rests, lord.id) - now(), 0)};
}

static void look(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST& ask, Answer& a) {
    const FinalLadder& ladder = std::as_const(a.world).kept<FinalLadder>();
    const int32_t own = rankAmong(ladder.places, p.id), ownFloor = floorOf(own);
    if (!own || !(isFought() || phase().is("worship")))
        return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE{.result = closed});
    const FinalFighter his = fighter(p);
    const int32_t last = floorOf(int32_t(ladder.places.size()));
    // From floor 15 he sees 5 to 17; from the top, floors 1 and 2. A requested floor outside this
    // window is moved to its nearest end, and a request for 0 means his own.
    const int32_t from = std::max(ownFloor - seenAbove, 1), to = std::min(ownFloor + seenBelow, last);
    STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE reply{
        .floor = std::clamp(ask.floor == 0 ? ownFloor : ask.floor, from, to),
        .secondsLeft = isFought() ? phase().secondsLeft() : 0,
        .ownRank = own,
        .broadcast = isFought(),
        .challengesLeft = fightsLeft(p),
        .ownFloor = ownFloor,
        .highestFloor = last,
        .changedHeroes = newcomersTo(p, std::as_const(p).kept<FinalFighter>().known),
        .lineUp = defenceOf(p)};
    for (size_t place = 0; place < ladder.places.size(); ++place) {
        const int32_t rank = int32_t(place) + 1, floor = floorOf(rank), id = ladder.places[place];
        // The top three are sent whatever the window is; other floors only if they lie within it.
        if (floor > 0 && (floor < from || floor > to)) continue;
        const CrossFinalEnemyInfo entry = entryOf(whoIs(a.world, id), rank, his);
        if (floor == 0) reply.topThree.push_back({entry, valueIn(ladder.challenges, id)});
        else reply.floors[floor].enemies.push_back(entry);
        if (floor > 0) reply.floors[floor].floor = floor;
    }
    a.reply(reply);
}

static void ranks(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_REQUEST&, Answer& a) {
    const std::vector<int32_t>& places = finalLadder(a.world);
    STRUCT_NCS_ROLE_CROSS_FINAL_RANK_LIST_RESPONSE reply{.ownRank = rankAmong(places, p.id)};
    for (const int32_t id : places) reply.players.push_back(crossEntryOf(whoIs(a.world, id), 0));
    a.reply(reply);
}

static void realRank(Player&, const STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_REQUEST& ask, Answer& a) {
    const int32_t rank = rankAmong(finalLadder(a.world), ask.roleId);
    // The rank is filled in even when the result says that the ladder is closed.
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_GET_TARGET_REAL_RANK_RESPONSE{.zoneId = ask.zoneId,
                                                                      .roleId = ask.roleId,
                                                                      .result = !isFought() ? closed
                                                                                : rank      ? 0
                                                                                            : refused,
                                                                      .rank = rank});
}

// ---- Fights

static int32_t winsIn(const std::vector<PVPFightInfo>& series) {
    return int32_t(std::ranges::count(series, true, &PVPFightInfo::isWin));
}

static void note(Player& p, FinalFight fight) {
    constexpr size_t kept = 10;
    // Goes through fighter(), so the first fight of a season starts a new log.
    FinalFighter his = fighter(p);
    // Counts on from the newest entry and not from the size. After the eleventh fight the log
    // holds 2 to 11, and an id isn't given twice within a season.
    fight.id = his.log.empty() ? 1 : his.log.back().id + 1;
    fight.time = now();
    his.log.push_back(std::move(fight));
    if (his.log.size() > kept) his.log.erase(his.log.begin());
    p.kept<FinalFighter>() = his;
}

// The winner from below takes the other's place.
static bool takesPlace(World& world, int32_t attacker, int32_t defender, int32_t wins) {
    constexpr int32_t winsNeeded = 3;
    const int32_t from = rankAmong(finalLadder(world), attacker), to = rankAmong(finalLadder(world), defender);
    // Three wins from rank 12 against rank 7 swap the two; a 2:2 changes nothing. Beating somebody
    // who stands lower moves nobody, nor does a fight with somebody off the ladder.
    if (wins < winsNeeded || !from || !to || from < to) return false;
    std::vector<int32_t>& places = world.kept<FinalLadder>().places;
    std::swap(places[size_t(from) - 1], places[size_t(to) - 1]);
    return true;
}

static void noteDefence(Player& p, FinalFight fight, bool held, Answer& a) {
    fight.kind = held ? DefenceWon : DefenceLost;
    // Read from the ladder as it is now, so takesPlace must have run before; rankBefore has to be
    // noted by the caller before that.
    fight.rankAfter = rankAmong(finalLadder(a.world), p.id);
    fight.isDefence = true;
    a.to(p).push(STRUCT_NS_ROLE_CROSS_FINAL_NOTIFY_NEW_LOG{fight.rankBefore});
    note(p, std::move(fight));
}

// Floors 0 to 2 can be challenged only from floor 5 or higher up. From floor 8 he reaches 3 to 10,
// from floor 5 he reaches 0 to 7, and from floor 14 he reaches 4 to 16. A rank of 0 on either side
// rules the fight out.
static bool isInReach(int32_t own, int32_t target) {
    const int32_t ownFloor = floorOf(own), floor = floorOf(target);
    return own && target && own != target && floor <= ownFloor + seenBelow && (floor == 0 || floor >= ownFloor - seenAbove) &&
           (floor > lastOfTheTop || ownFloor <= nearTheTop);
}

static void challenge(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE;
    if (!isFought()) return a.reply(Reply{.result = closed});
    // Both ranks are taken before the fight, because the log and the reply need them after places
    // may have been swapped.
    const int32_t own = rankAmong(finalLadder(a.world), p.id), target = rankAmong(finalLadder(a.world), ask.roleId);
    FinalFighter his = fighter(p);
    // The line-up sent may differ from his own only in its order. Nothing has been changed up to
    // here, so a plain reply is enough to turn him away.
    if (!isInReach(own, target) || fightsLeft(p) < 1 || valueIn(his.rests, ask.roleId) > now() ||
        !std::ranges::is_permutation(ask.lineUp, lineUpOf(p)))
        return a.reply(Reply{.result = refused});

    Player& rival = whoIs(a.world, ask.roleId);
    const Side us = sideInOrder(p, ask.lineUp), them = defenderOf(rival);
    const int32_t seed = newSeed();
    const std::vector<PVPFightInfo> series = fightInPairs(us, them, FightType::FinalLadder, seed);
    if (series.empty()) return a.reply(Reply{.result = refused});
    const int32_t wins = winsIn(series);
    ++his.fights;
    his.rests[rival.id] = now() + rest;
    // Stored before note() runs, since that reads the fighter afresh and writes him back;
    // otherwise the fight and the rest would be missing from what it keeps.
    p.kept<FinalFighter>() = his;
    ++a.world.kept<FinalLadder>().challenges[rival.id];
    const bool rises = takesPlace(a.world, p.id, rival.id, wins);
    // The same three wins as in takesPlace, but without regard to rank: he can win against
    // somebody below him and not rise.
    const bool won = wins > 2;
    note(p, {.kind = won ? AttackWon : AttackLost,
             .rival = rival.id,
             .rankBefore = own,
             .rankAfter = rises ? target : own,
             .left = us,
             .right = them,
             .seed = seed});
    // Only an account gets a log entry. The sides are turned round to his view, and the seed is
    // the same, so both can replay one fight.
    if (!rivalWithId(rival.id))
        noteDefence(rival, {.rival = p.id, .rankBefore = target, .left = them, .right = us, .seed = seed}, !won, a);
    giveDrop(p, CMakeConfigInt::GetValueToInt(won ? "crossFinal_win_item_num" : "crossFinal_fail_item_num"), a);
    did(p, Deed::CrossServerFight, 1, a);
    // Rising from rank 12 to 7 is reported as 5.
    a.reply(Reply{.fights = series, .rankChange = rises ? own - target : 0});
}

static void attack(Player& rival, Player& p, Answer& a) {
    // Must be read before takesPlace, which may move him.
    const int32_t before = rankAmong(finalLadder(a.world), p.id);
    const Side them = sideOf(rival), us = defenderOf(p);
    const int32_t seed = newSeed(), wins = winsIn(fightInPairs(them, us, FightType::FinalLadder, seed));
    takesPlace(a.world, rival.id, p.id, wins);
    // Left is the player again, though the rival attacked; replay() turns them back by isDefence.
    // A 2:2 counts as held.
    noteDefence(p, {.rival = rival.id, .rankBefore = before, .left = us, .right = them, .seed = seed}, wins <= 2, a);
}

// Somebody from the next floor below.
static bool attackFromBelow(Player& p, Answer& a) {
    const std::vector<int32_t>& places = finalLadder(a.world);
    const int32_t own = rankAmong(places, p.id);
    // His rank is also the index of the place after his, so the dice choose among the next four:
    // from rank 10, ranks 11 to 14. If that place is past the end or belongs to another account,
    // no attack comes.
    const size_t below = size_t(own) + size_t(a.dice.below(int(onFloor)));
    Player* rival = own && below < places.size() && rivalWithId(places[below]) ? a.world.player(places[below]) : nullptr;
    if (rival) attack(*rival, p, a);
    return rival;
}

static void rivalsAttack(Answer& a) {
    if (!isFought()) return;
    for (Player* p : a.world.accounts()) attackFromBelow(*p, a);
}

// Neighbours change places, but not the player's.
static void rivalsMove(Answer& a) {
    if (!isFought()) return;
    std::vector<int32_t>& places = a.world.kept<FinalLadder>().places;
    // Both neighbours must be rivals, so an account neither rises nor sinks here. Going from the
    // top down, a rival can sink several places in one pass but climb only one.
    for (size_t i = 1; i < places.size(); ++i)
        if (rivalWithId(places[i]) && rivalWithId(places[i - 1]) && a.dice.percent(8)) std::swap(places[i], places[i - 1]);
}

// ---- The log

static void logs(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_REQUEST&, Answer& a) {
    STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_RESPONSE reply;
    // Fights with somebody whom the world no longer knows are left out.
    for (const FinalFight& fight : fighter(p).log)
        if (const Player* rival = a.world.player(fight.rival))
            reply.logs.push_back({.time = fight.time,
                                  .kind = fight.kind,
                                  .serverName = serverNameOf(*rival),
                                  .name = rival->name(),
                                  .number1 = fight.rankBefore,
                                  .number2 = fight.rankAfter,
                                  .replayId = fight.id});
    a.reply(reply);
}

static void replay(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA& ask, Answer& a) {
    const FinalFighter his = fighter(p);
    const auto fight = std::ranges::find(his.log, ask.replayId, &FinalFight::id);
    const Player* rival = fight == his.log.end() ? nullptr : a.world.player(fight->rival);
    if (!rival) return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN{.result = refused});
    const bool defended = fight->isDefence;
    const Side own = withTodaysName(fight->left, a.world), other = withTodaysName(fight->right, a.world);
    // The attacker has to stand first, as he did then, or the seed would lead to another fight. In
    // a defence that was the other side, and the bouts are then turned round so that the player
    // sees himself as his own.
    std::vector<PVPFightInfo> series =
        fightInPairs(defended ? other : own, defended ? own : other, FightType::FinalLadder, fight->seed);
    if (defended)
        for (PVPFightInfo& bout : series) bout = seenByEnemy(bout);
    const Profile lord = profileOf(*rival);
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN{
        .headId = lord.headId, .headFrameId = lord.headFrameId, .name = lord.name, .zoneId = serverOf(*rival), .fights = series});
}

// Only the order can be changed.
static void upload(Player& p, const STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_REQUEST& ask, Answer& a) {
    if (!std::ranges::is_permutation(ask.lineUp, lineUpOf(p)))
        return a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE{.result = refused});
    FinalFighter his = fighter(p);
    // By sending the order he has also seen who is in it, so the next look() names no changed
    // heroes.
    his.defence = his.known = ask.lineUp;
    p.kept<FinalFighter>() = his;
    a.reply(STRUCT_NCS_ROLE_CROSS_FINAL_UPLOAD_LINEUP_RESPONSE{.lineUp = ask.lineUp});
}

ANSWERS(look, ranks, realRank, challenge, logs, replay, upload)

// ---- The week turns

static void payRanks(Answer& a) {
    for (const Player* p : a.world.accounts()) {
        // A player off the ladder has rank 0; without a drop for his rank he gets no mail.
        const int32_t rank = rankAmong(finalLadder(a.world), p->id), drop = dropOfRank<CrossFinalRankRewardTableData>(rank);
        if (!drop) continue;
        Amounts prizes = roll(drop);
        // The extra items exist only for ranks with a row in this table, and an item of 0 is
        // skipped.
        if (const auto* best = CrossFinalBeforeThreeRewardTableData::getById(rank))
            for (const int32_t item : {best->item, best->secondItem})
                if (item > 0) prizes.push_back(inBag(item, 1));
        deliverGoods(whoIs(a.world, p->id), "The final ladder has closed", format("You stood on it as No. %d.", rank), prizes, a);
    }
}

static void turn(const Period&, const Period& begun, Answer& a) {
    constexpr int32_t opened = 2;
    // The new ladder must stand before the players are told, since tell() reads their places from
    // it. The prizes are paid from the old one at "over", well before the next eve replaces it.
    if (begun.is("eve")) setUp(a.world);
    if (begun.is("over")) payRanks(a);
    for (const Player* p : a.world.online()) {
        tell(*p, a);
        if (begun.is("fights")) a.to(*p).push(STRUCT_NCS_ROLE_CROSS_FINAL_PUSH_NOTIFY{.kind = opened});
    }
}

HOOKS(onLogin(setUpIfDue), afterRoleSync(tell), onNewDay(tellAtMidnight), onPhase(peakWeek, turn), everyWhileOn(1h, rivalsAttack),
      everyAlsoWhileOff(20min, rivalsMove))

// Where he stands on the ladder; 0 takes him off it.
static void place(Player& p, const Words& w, Answer& a) {
    std::vector<int32_t>& places = a.world.kept<FinalLadder>().places;
    const int32_t rank = w.number(0);
    // Checked before anything is erased, so a bad order leaves the ladder as it was.
    if (rank < 0 || size_t(rank) > places.size()) throw BadOrder("the ladder has no such rank");
    // He is taken out first so that he doesn't stand there twice; N is his rank among the others.
    // If he is new to a full ladder, there are 84 for a moment, and the last one falls off.
    std::erase(places, p.id);
    if (rank > 0) places.insert(places.begin() + rank - 1, p.id);
    if (places.size() > placesOnLadder) places.pop_back();
    tell(p, a);
}
static void comeForHim(Player& p, const Words&, Answer& a) {
    if (!attackFromBelow(p, a)) throw BadOrder("nobody stands below him");
}
static const Orders orders{{"finalrank", "N", place}, {"finalattack", "", comeForHim}};

}    // namespace server

// The arena: a ladder of the zone's rivals and of all who have entered it. Who wins from below takes the other's rank.
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/ArenaRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Orders.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/doubling.h"
#include "server/mail.h"

namespace server {

namespace {

// Keeps one ladder of role ids for the zone, in which a player's rank is his place in the list,
// and a record of what each player has done. Requests that need a rank go through enter(), which
// puts him on the ladder the first time. A fight runs from useChallenge(), which checks and counts
// it, through duel(), which exchanges places and writes the logs, to reward(). The ladder decides
// the ranks, and pvpRank in the role is a copy of it. The hooks near the end refill, clear and pay
// by the day, and send rivals against players.
struct ArenaLadder {
    std::vector<int32_t> players;        // by rank; empty until somebody enters
    std::map<int32_t, int32_t> likes;    // by role id
    FIELDS(players, likes)

    int32_t size() const { return int32_t(players.size()); }
    // Ranks begin at 1, so rank 1 is index 0. Rank 0 throws, since the index wraps to a huge
    // number; test for it first.
    int32_t& at(int32_t rank) { return players.at(size_t(rank - 1)); }
    int32_t at(int32_t rank) const { return players.at(size_t(rank - 1)); }
    int32_t rankOf(int32_t roleId) const {    // 0: he isn't on it
        const auto place = std::ranges::find(players, roleId);
        return place == players.end() ? 0 : int32_t(place - players.begin()) + 1;
    }
};

struct ArenaRecord {
    int32_t bestRank{};    // he enters there; 0: last
    // Set by challenge() after a real fight, but not by sweep(). endCoolDown() puts it back to 0.
    int32_t lastChallenge{};
    // Counts sweeps and defeats too. It decides which boxes he may open.
    int32_t fightsToday{};
    std::vector<int32_t> boxesOpened, likedToday;
    FIELDS(bestRank, lastChallenge, fightsToday, boxesOpened, likedToday)
};

// The 7 also limits how far up he may challenge, and bounds the draw in rivalsAttack(). From rank
// 10 he is shown ranks 3 to 12.
constexpr int32_t offeredAbove = 7, offeredBelow = 2;
constexpr int32_t coinsOfAWin = 20, coinsOfADefeat = 10, coinsOfTheCard = 10;

}    // namespace

KEPT(ArenaLadder, "arenaLadder")
KEPT(ArenaRecord, "arena")

// ---- The ladder

static const ArenaLadder& ladderOf(const World& world) { return world.kept<ArenaLadder>(); }

// His rank; 0 while the arena is closed to him.
static int32_t enter(Player& p) {
    // Whoever is on the ladder already is left as he is, so every handler can call this first.
    if (const int32_t rank = ladderOf(p.world).rankOf(p.id)) return rank;
    if (!FunctionInterface::isFunctionOpenByLevel(Building::Arena, p.level())) return 0;
    ArenaLadder& ladder = p.worldToChange().kept<ArenaLadder>();
    // The first to enter brings the rivals in, and they must be there before his own place is
    // worked out from the size.
    if (ladder.players.empty()) ladder.players = rivalsOf(p.world);
    int32_t& rank = p.kept<ArenaRecord>().bestRank;
    // With 50 on the ladder, a best rank of 0 or 60 becomes 51, which is the place after the last.
    // The insertion below needs a rank from 1 to size + 1.
    if (rank < 1 || rank > ladder.size()) rank = ladder.size() + 1;
    // All from this rank down move by one, so a rank that was read before enter() may no longer
    // hold after it.
    ladder.players.insert(ladder.players.begin() + (rank - 1), p.id);
    return p.role().pvpRank = rank;
}

static std::vector<PVP_LIST_INFO> entries(const World& world, int32_t firstRank, int32_t lastRank) {
    const ArenaLadder& ladder = ladderOf(world);
    std::vector<PVP_LIST_INFO> all;
    // Both ends are cut to the ladder: ranks -4 to 5 become 1 to 5.
    for (int32_t rank = std::max(firstRank, 1); rank <= std::min(lastRank, ladder.size()); ++rank) {
        const Player* p = world.player(ladder.at(rank));
        // An id without a player is left out, but those after him keep their true ranks.
        if (!p) continue;
        all.push_back(profileOf(*p).asListEntry(rank));
        all.back().likes = valueIn(ladder.likes, p->id);
    }
    return all;
}

static void targets(Player& p, const STRUCT_NCS_PVP_LIST_INFO_REQUEST&, Answer& a) {
    // With rank 0 the list of targets stays empty. Without that test, the range from -7 to 2 would
    // show him the top two.
    const int32_t rank = enter(p);
    const ArenaRecord& record = p.kept<ArenaRecord>();
    a.reply(STRUCT_NCS_PVP_LIST_INFO_RESPONSE{
        .ownRank = rank,
        .bestRank = record.bestRank,
        .fightTime = record.lastChallenge,
        .challenges = p.value(RV_ARENA_CHALLENGES),
        .targets = rank ? entries(a.world, rank - offeredAbove, rank + offeredBelow) : std::vector<PVP_LIST_INFO>()});
}

static void ranks(Player& p, const STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST& ask, Answer& a) {
    // Pages count from 0 and are forced into range. If a page had 10 ranks, page 1 would hold 11
    // to 20.
    const int32_t rank = enter(p), page = std::clamp(ask.page, 0, arena::rankPages - 1);
    a.reply(STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE{
        .page = page,
        .ownRank = rank,
        .ownLikes = valueIn(ladderOf(a.world).likes, p.id),
        .liked = p.kept<ArenaRecord>().likedToday,
        .players = entries(a.world, page * arena::ranksAPage + 1, (page + 1) * arena::ranksAPage)});
}

// ---- Fights

// The numbers of a line are his ranks before and after.
static void note(Player& p, int32_t kind, const Player& other, int32_t rankBefore, Answer& a) {
    constexpr size_t linesKept = 20;
    if (rivalWithId(p.id)) return;
    // Read from the ladder after the exchange, so duel() must swap before it calls this.
    const int32_t rank = p.role().pvpRank = ladderOf(p.world).rankOf(p.id);
    const PvpLogItemClient line{.time = now(), .kind = kind, .name = other.name(), .number1 = rankBefore, .number2 = rank};
    std::vector<PvpLogItemClient>& log = p.role().pvpLog.items;
    log.push_back(line);
    if (log.size() > linesKept) log.erase(log.begin());
    a.to(p).push(STRUCT_NS_ROLE_PVP_LOG{line});
}

static PVPFightInfo duel(Player& attacker, Player& defender, Answer& a) {
    enum : int32_t { Won = 1, Held, Failed, Lost };
    const PVPFightInfo result = fight(sideOf(attacker), sideOf(defender), FightType::Arena, newSeed());
    // Both ranks are taken before the swap, because the log lines need them. Both fighters must be
    // on the ladder.
    ArenaLadder& ladder = a.world.kept<ArenaLadder>();
    const int32_t from = ladder.rankOf(attacker.id), to = ladder.rankOf(defender.id);
    // Only a win from below moves anybody: 9 beating 4 exchanges the two, while 4 beating 9
    // changes nothing.
    if (result.isWin && from > to) std::swap(ladder.at(from), ladder.at(to));
    note(attacker, result.isWin ? Won : Failed, defender, from, a);
    note(defender, result.isWin ? Lost : Held, attacker, to, a);
    return result;
}

static bool coolsDown(const Player& p) { return now() - p.kept<ArenaRecord>().lastChallenge < arena::coolDown(p.value(RV_VIP)); }

// Uses one up, when he may fight somebody who stands at most so many ranks above him.
static bool useChallenge(Player& p, int32_t opponent, int32_t mostAbove) {
    // The opponent's rank is read second, because enter() may insert the player above him and push
    // him down.
    const int32_t rank = enter(p), theirs = ladderOf(p.world).rankOf(opponent);
    // From rank 10 with 7 allowed, rank 3 is the highest he may fight. With 0 allowed, only those
    // below him are left. There is no limit downwards.
    if (!rank || !theirs || theirs == rank || theirs < rank - mostAbove || !p.world.player(opponent)) return false;
    // Tested before anything is counted, so a refusal uses up no challenge.
    if (coolsDown(p) || arena::challengesLeft(p.value(RV_ARENA_CHALLENGES)) < 1) return false;
    --p.value(RV_ARENA_CHALLENGES);
    ++p.kept<ArenaRecord>().fightsToday;
    return true;
}

static bool hasCard(const Player& p) {
    // The question below takes no player, so this object has to live until it is answered, though
    // nothing reads it.
    const AsRole model = asRole(p);
    return hasLifetimeCard();
}

// After a defeat the page has one place for all.
static std::vector<FightBooties> reward(Player& p, bool won, Answer& a) {
    const auto coins = [](int32_t count) { return items(arena::coinItem, count); };
    // Doubling applies to the coins of the fight and not to those of the card. A doubled win gives
    // 40 and 10 apart, a doubled defeat 2 * 10 + 10 = 30 in one amount.
    const int32_t times = paysDouble(p, Doubled::Arena) ? 2 : 1, ofCard = hasCard(p) ? coinsOfTheCard : 0;
    const Rewards rewards =
        give(p, won ? Amounts{coins(times * coinsOfAWin), coins(ofCard)} : Amounts{coins(times * coinsOfADefeat + ofCard)}, a);
    did(p, Deed::ArenaFight, 1, a);
    if (won) did(p, Deed::ArenaWon, 1, a);
    return asBooties(rewards);
}

static void challenge(Player& p, const STRUCT_NCS_PVP_START_REQUEST& ask, Answer& a) {
    // Once this has passed, the opponent is known to exist, which the dereference below relies on.
    if (!useChallenge(p, ask.roleId, offeredAbove)) return a.refuse(STRUCT_NCS_PVP_START_RESPONSE{});
    PVPFightInfo result = duel(p, *a.world.player(ask.roleId), a);
    if (result.timeline.empty()) return a.refuse(STRUCT_NCS_PVP_START_RESPONSE{});    // a side has no heroes
    result.booties = reward(p, result.isWin, a);
    ArenaRecord& record = p.kept<ArenaRecord>();
    // The cool-down starts only here, so a fight without a timeline starts none.
    record.lastChallenge = now();
    // duel() has just refreshed pvpRank. The exchange stores the new best and passes on the old
    // one: from 40 to 33, the reward is asked for 33 and 40. Falling back and climbing to 33 again
    // pays nothing.
    if (const int32_t rank = p.role().pvpRank; rank < record.bestRank)
        give(p, {ingots(RoleAssist::getPvpBestRankRewardJinbi(rank, std::exchange(record.bestRank, rank)))}, a);
    a.reply(STRUCT_NCS_PVP_START_RESPONSE{.fight = result});
}

static void sweep(Player& p, const STRUCT_NCS_ROLE_PVP_SWEEP& ask, Answer& a) {
    // No fight takes place: he is paid as for a win over somebody below him, and no ranks change.
    // The cool-down must be over, but a sweep starts none.
    if (!useChallenge(p, ask.roleId, 0)) return a.refuse(STRUCT_NCS_ROLE_PVP_SWEEP_RTN{});
    a.reply(STRUCT_NCS_ROLE_PVP_SWEEP_RTN{.roleId = ask.roleId, .booties = reward(p, true, a)});
}

static void rivalsAttack(Answer& a) {
    for (Player* p : a.world.accounts()) {
        const ArenaLadder& ladder = ladderOf(a.world);
        // Read anew for each player, since an earlier duel in this loop may have moved him.
        const int32_t rank = ladder.rankOf(p->id), below = rank + 1 + FunctionInterface::getRand(offeredAbove);
        // The size is tested before at(), which would throw past the end. If a player and not a
        // rival stands there, no attack comes.
        if (rank && below <= ladder.size() && rivalWithId(ladder.at(below))) duel(*a.world.player(ladder.at(below)), *p, a);
    }
}

// ---- What is bought and given

static void endCoolDown(Player& p, const STRUCT_NC_PVP_CLEAR_CHALLENGE_TIME&, Answer& a) {
    // Payment is tried last, so he isn't charged when there is nothing to end.
    if (coolsDown(p) && pay(p, {ingots(arena::coolDownPrice)}, a)) p.kept<ArenaRecord>().lastChallenge = 0;
    a.empty();
}

// Those that he has left stay his.
static void buyChallenges(Player& p, const STRUCT_NC_PVP_RESET_CHALLENGE_TIMES_REQUEST&, Answer& a) {
    const int32_t counter = p.value(RV_ARENA_CHALLENGES);
    // One counter serves both the challenges left and the resets. A purchase adds 100 besides the
    // challenges, so these must stay below 100. If a day had 5 and he had 3 left, 3 would become
    // 108.
    const bool fits = arena::challengesLeft(counter) + arena::challengesADay < 100;
    if (fits && arena::resetsLeft(counter, p.value(RV_VIP)) > 0 && pay(p, {ingots(arena::resetPrice)}, a))
        p.value(RV_ARENA_CHALLENGES) += 100 + arena::challengesADay;
    a.empty();
}

static void openBox(Player& p, const STRUCT_NCS_ROLE_ARENA_GETBOXGIFT& ask, Answer& a) {
    const std::vector<FightBox>& boxes = arena::boxes();
    ArenaRecord& record = p.kept<ArenaRecord>();
    // A negative number turns into a huge one here, and the size test refuses it before the list
    // is indexed.
    const auto box = size_t(ask.box);
    if (box >= boxes.size() || record.fightsToday < boxes[box].fights || std::ranges::count(record.boxesOpened, ask.box))
        return a.refuse(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN{.box = -1});
    record.boxesOpened.push_back(ask.box);
    a.reply(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN{ask.box, giveDrop(p, boxes[box].dropId, a)});
}

static void like(Player& p, const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_REQUEST& ask, Answer& a) {
    std::vector<int32_t>& liked = p.kept<ArenaRecord>().likedToday;
    // He must be on the ladder himself, and so must the one he likes.
    const bool somebodyElse = enter(p) && ask.roleId != p.id && ladderOf(a.world).rankOf(ask.roleId);
    if (!somebodyElse || !arena::mayLikeMore(liked.size()) || std::ranges::count(liked, ask.roleId))
        return a.refuse(STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE{1, ask.roleId});
    liked.push_back(ask.roleId);
    // The total stays with the ladder, while the list of whom he has liked is emptied each day.
    ++a.world.kept<ArenaLadder>().likes[ask.roleId];
    // Keeps a negative amount out of give().
    give(p, {ingots(std::max(arena::ingotsOfALike(), 0))}, a);
    a.reply(STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE{0, ask.roleId});
}

ANSWERS(targets, ranks, challenge, sweep, endCoolDown, buyChallenges, openBox, like)

// ---- The day

static void tellBoxes(const Player& p, Answer& a) {
    const ArenaRecord& record = p.kept<ArenaRecord>();
    a.push(STRUCT_NCS_ROLE_ARENA_GETBOXDATA{record.fightsToday, record.boxesOpened});
}

// Sets the whole counter, so the hundreds that purchases have added go too.
static void refill(Player& p, Answer&) { p.value(RV_ARENA_CHALLENGES) = arena::challengesADay; }

static void beginDay(Player& p, Answer& a) {
    ArenaRecord& record = p.kept<ArenaRecord>();
    // Replaces the record, and whatever isn't named here starts empty. A new field that should
    // outlast the day must be added to this line.
    record = {.bestRank = record.bestRank, .lastChallenge = record.lastChallenge};
    refill(p, a);
    tellBoxes(p, a);
}

static void payRanks(Answer& a) {
    for (Player* p : a.world.accounts()) {
        const int32_t rank = ladderOf(a.world).rankOf(p->id);
        // Nothing is sent to a player without a rank, or for a rank without a drop.
        if (const int32_t drop = rank ? RoleAssist::getRewardByArenaLevel(arena::level, rank) : 0)
            deliverGoods(*p, "Your rank in the arena", format("You held rank %d at midnight. This is its reward.", rank),
                         roll(drop), a, "The arena");
    }
}

HOOKS(onFirstLogin(refill), afterRoleSync(tellBoxes), onNewDay(beginDay), onZoneNewDay(payRanks), everyWhileOn(1h, rivalsAttack))

// He changes places with whoever stands there.
static void putAtRank(Player& p, const Words& w, Answer& a) {
    // Entering comes first, since it can lengthen the ladder against which the wanted rank is
    // tested.
    const int32_t from = enter(p), to = w.number(0);
    ArenaLadder& ladder = a.world.kept<ArenaLadder>();
    if (!from || to < 1 || to > ladder.size()) throw BadOrder("he can't stand there");
    std::swap(ladder.at(from), ladder.at(to));
    // The best rank is set even when it gets worse, so climbing from there can earn its reward
    // again.
    p.kept<ArenaRecord>().bestRank = p.role().pvpRank = to;
}
static const Orders orders{{"arenarank", "N", putAtRank}};

}    // namespace server

// Five demon bosses at once. A player signs up for one of them, and fights only him.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "protocol/crossmonster.h"
#include "server/answers/Pve/BossLines.h"

namespace server {

namespace {

// Runs the rounds of the demon bosses: sign-up, inspiring, blows by hand or automatic, and prizes
// by rank. Each request is checked against the round and the player's sign-up, then handed to the
// shared boss functions with the Boss that bossWith builds. The sign-up is kept on the player
// together with its round, so it lapses by itself when the next one begins. Phase changes and the
// minute alarm drive the automatic fights, and the end of the fight phase pays the ranks.
struct DemonHunt {
    int32_t round{-1}, boss{};    // for whom he has signed up
    FIELDS(round, boss)
};

// The first four are the phase numbers of the rounds below: sign-up for 140 minutes, preparation
// for 10, fight for 15, and over until the next round. Killed is no phase; stateOf puts it in
// place of Fight.
enum BossState : int32_t { SignUp = 2, Preparation, Fight, Over, Killed };

}    // namespace

KEPT(DemonHunt, "demonhunt")

static const Mode rounds{
    "demonboss",
    3h,
    {{"signup", 0h, SignUp}, {"prepare", 140min, Preparation}, {"fight", 150min, Fight}, {"over", 165min, Over}}};
constexpr int32_t failed = 1;

// Declared ahead because bossWith needs both functions, and they in turn lead back to bossWith.
static void tellAll(Answer&);
static void passMinute(int64_t hero, Answer&);
static const Alarm nextMinute{"demonbossminutes", passMinute};

// The bosses differ only in their hero. The id is not checked here, so one that comes from a
// message must pass isDemonBoss or fights before the Boss is used.
static Boss bossWith(int32_t hero) {
    return {.hero = hero,
            .building = Building::DemonBoss,
            .rounds = rounds,
            .settings = "signup",
            .fightType = FightType::GodKing,
            .booty = 743003,
            .ranked = Since::Round,
            .rivalFights = 5,
            .autoFee = 100,
            .inspirePrice = RoleAssist::calculateNeedMoneyToCrossMonsterGuwu,
            .inspireBonus = RoleAssist::calculateCrossMonsterGuwuAdditionFactor,
            .guildInspires = &VipTableData::guildBossInspires,
            .tellAll = tellAll,
            .nextMinute = nextMinute};
}
// Also the end condition of the loops over the bosses, so the ids must follow one another without
// a gap.
static bool isDemonBoss(int32_t hero) { return hero >= firstDemonBoss && hero < firstDemonBoss + demonBosses; }

// The first boss stands for all, since their settings are the same.
static bool isOpen(const Player& p) { return isOpen(p, bossWith(firstDemonBoss)); }
static int32_t bossOf(const Player& p) {    // 0: none in this round
    const DemonHunt& hunt = p.kept<DemonHunt>();
    // A sign-up from round 12 counts as none in round 13, so nothing has to be cleared between
    // rounds.
    return hunt.round == rounds.at(now()).season ? hunt.boss : 0;
}
// Without isDemonBoss, an asked id of 0 would match the 0 that bossOf gives a player who has not
// signed up.
static bool fights(const Player& p, int32_t hero) { return isOpen(p) && isDemonBoss(hero) && bossOf(p) == hero; }

// ---- What the game is told

static int32_t stateOf(const World& world, int32_t hero) {
    const Period phase = rounds.at(now());
    // A fallen boss shows as Killed only during the fight. Once the phase is over, he shows as
    // Over like the others.
    return phase.is("fight") && hasFallen(world, bossWith(hero)) ? int32_t(Killed) : phase.number;
}

static void tell(const Player& p, Answer& a) {
    if (rivalWithId(p.id)) return;    // he plays no game
    for (int32_t hero = firstDemonBoss; isDemonBoss(hero); ++hero)
        a.push(STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW{hero, stateOf(p.world, hero)});
}

static void tellAll(Answer& a) {
    for (const Player* p : a.world.online()) {
        // Each player needs an Answer of his own, or the pushes would go to the one being
        // answered.
        Answer his = a.to(*p);
        tell(*p, his);
    }
}

// Goes through all the bosses, whichever one was asked for. It is called before a page is built
// and again after a blow, so a fall is noted before the reply goes out.
static void noteFalls(Answer& a) {
    for (int32_t hero = firstDemonBoss; isDemonBoss(hero); ++hero) noteFall(bossWith(hero), a);
}

// ---- The page

using Record = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_RESPONSE;

static Record recordOf(const Player& p, int32_t hero) {
    const Boss boss = bossWith(hero);
    const BossFighter his = fighterOf(p, boss);
    const BossHealth health = healthOf(p.world, boss);
    const std::vector<BossRank> ranked = ranking(p.world, boss, Since::Round);
    // Widened before the multiplication: 30 bars of 100,000,000 make 3,000,000,000, more than 32
    // bits with a sign can hold.
    const int64_t allHp = int64_t(health.allBars) * health.ofBar;
    // The record is made for one player: his inspires, his waiting time, and even the boss's
    // level, which is the player's own. A waiting time already past becomes 0 instead of going
    // negative.
    Record record{.bossId = hero,
                  .bossState = stateOf(p.world, hero),
                  .phaseSeconds = rounds.at(now()).secondsLeft(),
                  .selfInspireCount = his.inspires,
                  .guildInspireCount = his.guildInspires,
                  .guildInspireTotal = guildInspiresFor(p, boss),
                  .reliveSeconds = std::max(his.deadUntil - now(), 0),
                  .autoFight = isAutomatic(p, boss),
                  .autoSelfInspire = his.autoInspires,
                  .autoGuildInspire = his.autoGuildInspires,
                  .autoRelive = his.autoRelives,
                  .bossInfo = {.roleId = hero,
                               .name = nameOf(p.world, boss),
                               .level = p.level(),
                               .barHp = health.inBar,
                               .barsLeft = health.bars,
                               .barHpMax = health.ofBar}};
    fillLines(record.roleRanks, ranked, allHp);
    fillGuildLines(record.guildRanks, ranked, allHp);
    // Both own lines are looked up in the lists just filled, so those must come first.
    record.ownRoleRank = lineOf(p, record.roleRanks);
    record.ownGuildRank = guildLineOf(p, record.guildRanks);
    return record;
}

static void open(const Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_RESPONSE{isOpen(p) ? 0 : failed});
}

static void hall(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_REQUEST&, Answer& a) {
    if (!isOpen(p)) return a.reply(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE{.result = failed});
    noteFalls(a);
    STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GET_MOSHENDIAN_DATA_RESPONSE reply{.joinedBossId = bossOf(p)};
    for (int32_t hero = firstDemonBoss; isDemonBoss(hero); ++hero) reply.bosses.push_back(recordOf(p, hero));
    a.reply(reply);
}

static void info(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_INFO_REQUEST& ask, Answer& a) {
    // A player may look at each of the bosses, not only the one he signed up for.
    if (!isOpen(p) || !isDemonBoss(ask.bossId)) return a.reply(Record{.result = failed});
    noteFalls(a);
    a.reply(recordOf(p, ask.bossId));
}

// ---- Taking part

static void join(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_REQUEST& ask, Answer& a) {
    // An earlier sign-up in the same round bars another, so the choice can't be changed until the
    // next round.
    const bool may = isOpen(p) && isDemonBoss(ask.bossId) && rounds.at(now()).is("signup") && !bossOf(p);
    if (!may) return a.refuse(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE{ask.bossId, failed});
    p.kept<DemonHunt>() = {rounds.at(now()).season, ask.bossId};
    a.reply(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_JOIN_FIGHT_RESPONSE{ask.bossId});
}

static void cheer(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWUT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWU_RESPONSE;
    const Boss boss = bossWith(ask.bossId);
    // The order matters: inspire acts on the player, so it may be reached only once fights holds.
    // The counts for the reply are read afterwards and include this inspire.
    if (!fights(p, ask.bossId) || inspire(p, boss, ask.inspireKind, a) != Inspires)
        return a.refuse(Reply{.bossId = ask.bossId, .result = failed});
    const BossFighter his = fighterOf(p, boss);
    a.reply(Reply{ask.bossId, 0, 0, his.inspires, his.guildInspires, guildInspiresFor(p, boss)});
}

static void challenge(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_FIGHT_RESPONSE;
    const Boss boss = bossWith(ask.bossId);
    // Falls are noted before isFighting is asked.
    if (fights(p, ask.bossId)) noteFalls(a);
    // Someone on automatic can't also strike by hand, and a dead player has to wait. At the very
    // second deadUntil he may strike again, just when the page shows 0 seconds left.
    if (!fights(p, ask.bossId) || !isFighting(p.world, boss) || isAutomatic(p, boss) || fighterOf(p, boss).deadUntil > now())
        return a.reply(Reply{ask.bossId, failed});
    const Blow blow = strike(p, boss, a);
    // This blow may have felled the boss, so falls are noted once more.
    noteFalls(a);
    a.reply(Reply{.bossId = ask.bossId,
                  .fight = blow.fight,
                  .hero = blow.enemy,
                  .rankBefore = blow.rankBefore,
                  .rankAfter = blow.rankAfter});
}

static void rise(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_REBORN_RESPONSE;
    if (!fights(p, ask.bossId) || !revive(p, bossWith(ask.bossId), a)) return a.refuse(Reply{ask.bossId, failed});
    a.reply(Reply{ask.bossId});
    a.push(recordOf(p, ask.bossId));    // his page learns of it only from this
}

// ---- Automatic fighting

static void setAuto(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_RESPONSE;
    const AutoFight wish{ask.autoSelfInspire, ask.autoGuildInspire, ask.autoRelive};
    constexpr int32_t tooPoor = 3;
    // Without a valid sign-up setAutomatic isn't called at all, and the result is WrongTime, which
    // the game sees as a plain failure. Only a lack of gold has a code of its own.
    const int32_t result = fights(p, ask.bossId) ? setAutomatic(p, bossWith(ask.bossId), wish, a) : WrongTime;
    if (result != IsSet) return a.refuse(Reply{ask.bossId, result == NoGold ? tooPoor : failed});
    a.reply(Reply{ask.bossId});
}

static void cancelAuto(Player& p, const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_RESPONSE;
    // Filled in by cancelAutomatic, so it is read only after that has succeeded.
    int32_t refund = 0;
    if (!fights(p, ask.bossId) || cancelAutomatic(p, bossWith(ask.bossId), refund, a) != IsCancelled)
        return a.refuse(Reply{ask.bossId, failed});
    a.reply(Reply{ask.bossId, 0, refund});
}

// The alarm carries the hero's id as its number, so each boss has his own minutes.
static void passMinute(int64_t hero, Answer& a) { fightForAll(bossWith(int32_t(hero)), rounds.at(now()), a); }

// ---- The calendar

constexpr int32_t tooth = 2100014;
// Ranks 4 to 10 get 30, and from 11 on it is 20 with no lower end here.
static Amounts prizeOf(int32_t rank) {
    return {items(tooth, rank == 1 ? 60 : rank == 2 ? 50 : rank == 3 ? 40 : rank <= 10 ? 30 : 20)};
}
// Ranks 2 and 3 both get 15, and from 4 on it is 10.
static Amounts guildPrizeOf(int32_t rank) { return {items(tooth, rank == 1 ? 20 : rank <= 3 ? 15 : 10)}; }

static void changed(const Period& ended, const Period& begun, Answer& a) {
    for (int32_t hero = firstDemonBoss; isDemonBoss(hero); ++hero) {
        // The ended phase is settled before the begun one, and both before the prizes, so the
        // ranks are paid only after the automatic fights have been dealt with.
        fightForAll(bossWith(hero), ended, a);
        fightForAll(bossWith(hero), begun, a);
        // True only at the change out of the fight phase, so prizes go out once a round, even for
        // a boss who fell earlier.
        if (ended.is("fight")) payRanks(bossWith(hero), Since::Round, now(), {"The hunt is over", prizeOf, guildPrizeOf}, a);
    }
    // Comes last, so that the players are told the states as they are after all of this.
    tellAll(a);
}

ANSWERS(open, hall, info, join, cheer, challenge, rise, setAuto, cancelAuto)
HOOKS(afterRoleSync(tell), onPhase(rounds, changed))

}    // namespace server

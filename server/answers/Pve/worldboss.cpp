// The world boss. Each day another one comes for twelve hours, and all servers strike him. In groups of like levels they are
// ranked by what all their blows did together; the best fight of all time earns gifts, and raises the booty.
#include "protocol/worldboss.h"
#include "Classes/Core/role/Has.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/mail.h"

namespace server {

namespace {

// Runs a boss who can be struck during the first half of each 24-hour season. strike fights him
// with the player's side, adds the damage to the counts of this visit, raises the best fight and
// gives booty by it; takeGift pays for the best fight alone. Counts are read through hunter, which
// shows zeros once the season has changed, so no step has to reset them. ranking joins players and
// computed rivals of one level group, and serves both the lists shown and the mail sent when the
// boss leaves.
struct BossHunter {
    // nextFight is the time, on the clock of now(), from which he may strike again.
    int32_t visit{-1}, fights{}, damage{}, nextFight{};    // of that visit
    int32_t bestFight{};
    std::vector<int32_t> giftsTaken;
    FIELDS(visit, fights, damage, nextFight, bestFight, giftsTaken)
};

using Group = WorldBossRankRewardTableData;
using Gift = WorldBossAchievementRewardTableData;

constexpr int32_t fightsAVisit = 5, coolDown = 60;
// Has to match the hour at which away begins, as damageOfRival divides by it.
constexpr int32_t stay = Seconds(12h).count();
// isPresent and comesOrGoes ask for these phases by name, so a new name here must be changed there
// too.
const Mode visits{"worldboss", 24h, {{"present", 0h, 1}, {"away", 12h, 0}}, 10h};

}    // namespace

KEPT(BossHunter, "worldboss")

static Period visit() { return visits.at(now()); }
static bool isPresent() { return visit().is("present"); }

static BossHunter hunter(const Player& p) {
    const BossHunter& his = p.kept<BossHunter>();
    if (his.visit == visit().season) return his;
    // Counts start at zero again, while the best fight and the gifts last. Nothing is stored here;
    // strike does it with its first fight of the visit.
    return {.visit = visit().season, .bestFight = his.bestFight, .giftsTaken = his.giftsTaken};
}

// They take turns. Once one has left, the next shows.
static const WorldBossTableData* bossNow() {
    const auto& all = WorldBossTableData::dataMap;
    if (all.empty()) return nullptr;
    // With three bosses, season 7 shows number 7 % 3 = 1, counted from 0. When he has left, it's 8
    // % 3 = 2, the one whom season 8 brings.
    const int32_t turn = visit().season + !isPresent();
    return std::next(all.begin(), turn % int32_t(all.size()))->second;
}

// ---- The ranking

static const Group* groupOf(int32_t level) {
    const Group* found = nullptr;
    // Relies on the rows coming by rising levelFrom: of groups from 1, 30 and 60, level 45 ends at
    // 30. The first row is taken unasked, so a level below it has a group too; null comes from an
    // empty table alone.
    for (const auto& [id, group] : Group::dataMap)
        if (!found || group->levelFrom <= level) found = group;
    return found;
}

// A rival strikes through the whole visit, each a little better or worse than his power says.
static int32_t damageOfRival(const Player& rival) {
    constexpr double damageForPower = 0.28;
    // luck goes from 0 to 40, which makes a factor of 0.8 to 1.2. It hangs on id and season alone,
    // so it doesn't jump during the visit. Power 100000 with luck 20 gives 70000 at half-time:
    // 100000 * 0.28 * 5 / 2.
    const int32_t elapsed = isPresent() ? now() - visit().start : stay, luck = (rival.id * 31 + visit().season * 17) % 41;
    return toInt(powerOf(rival) * damageForPower * fightsAVisit * elapsed / stay * (80 + luck) / 100);
}

static std::vector<std::pair<int32_t, const Player*>> ranking(const World& world, const Group& group) {
    std::vector<std::pair<int32_t, const Player*>> ranked;
    const auto enlist = [&](const Player& p) {
        if (groupOf(p.level()) != &group || !FunctionInterface::isFunctionOpenByLevel(Building::WorldBoss, p.level())) return;
        // Whoever has done no damage isn't ranked. For players hunter sees to it that blows of an
        // earlier visit don't count.
        if (const int32_t damage = rivalWithId(p.id) ? damageOfRival(p) : hunter(p).damage) ranked.emplace_back(damage, &p);
    };
    for (const Player* p : everybodyIn(world)) enlist(*p);
    for (const int32_t id : rivalsOfOtherServers(world)) enlist(*world.player(id));
    // Equal damage leaves them in the order in which they were enlisted, those of this world
    // before the rivals of other servers.
    std::ranges::stable_sort(ranked, std::greater<>(), [](const auto& entry) { return entry.first; });
    return ranked;
}

static BossRankInfo entryOf(const Player& p, int32_t rank, int32_t damage) {
    auto entry = about<BossRankInfo>(p);
    entry.rank = rank;
    entry.fightPoints = powerOf(p);
    entry.damage = damage;
    return entry;
}

// The best so many, and his own place among all.
static std::pair<std::vector<BossRankInfo>, BossRankInfo> ranksFor(const Player& p, const Group* group, size_t most) {
    std::vector<BossRankInfo> best;
    BossRankInfo own;
    int32_t rank = 0;
    // Goes on past the best, since his own place may come later. If he isn't ranked, own stays
    // empty.
    for (const auto& [damage, who] : group ? ranking(p.world, *group) : std::vector<std::pair<int32_t, const Player*>>()) {
        ++rank;
        if (best.size() < most) best.push_back(entryOf(*who, rank, damage));
        if (who == &p) own = entryOf(p, rank, damage);
    }
    return {best, own};
}

static void ranks(Player& p, const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO& ask, Answer& a) {
    const auto [all, own] = ranksFor(p, Group::getById(ask.rankGroupId), SIZE_MAX);
    a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN{.ranks = all, .ownRank = own});
}

static void payRanks(Answer& a) {
    std::set<const Group*> groups;
    for (const Player* p : a.world.accounts())
        if (hunter(*p).damage) groups.insert(groupOf(p->level()));
    for (const Group* group : groups) {
        if (!group) continue;
        int32_t rank = 0;
        for (const auto& [damage, who] : ranking(a.world, *group)) {
            ++rank;
            const auto bracket =
                std::ranges::find_if(group->ranks, [&](const RankRewardInfo& b) { return b.from <= rank && rank <= b.to; });
            // Rivals keep their ranks, so players behind them aren't moved up, but they get no
            // mail.
            if (rivalWithId(who->id) || bracket == group->ranks.end()) continue;
            deliver(*a.world.player(who->id),
                    {.title = "The world boss has left",
                     .content = format("Your blows came to %d: rank %d of your group.", damage, rank),
                     .sender = "The watchtowers",
                     .annexes = annexes(roll(bracket->dropId))},
                    a);
        }
    }
}

// ---- What the game is told

static void tell(const Player& p, Answer& a) {
    const BossHunter his = hunter(p);
    a.to(p).push(STRUCT_NS_ROLE_WORLD_BOSS_RED_INFO_RTN{isPresent(), fightsAVisit - his.fights, his.bestFight, his.giftsTaken});
}

static void info(Player& p, const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO&, Answer& a) {
    constexpr int32_t closed = 2;
    const WorldBossTableData* boss = bossNow();
    if (!boss || !FunctionInterface::isFunctionOpenByLevel(Building::WorldBoss, p.level()))
        return a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN{.result = closed});
    const BossHunter his = hunter(p);
    const Group* group = groupOf(p.level());
    const auto [best, own] = ranksFor(p, group, 3);
    a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN{.bossId = boss->id,
                                                     .bossPresent = isPresent(),
                                                     .bossTime = visit().end,
                                                     .challengeCount = fightsAVisit - his.fights,
                                                     .rankGroupId = group ? group->id : 0,
                                                     .achievementProgress = his.bestFight,
                                                     .takenAchievementIds = his.giftsTaken,
                                                     .topRanks = best,
                                                     .ownRank = own,
                                                     .nextFightTime = his.nextFight});
}

// ---- Fights and gifts

static int32_t bootyFor(const WorldBossTableData& boss, int32_t bestFight) {
    int32_t drop = boss.dropId;
    // The last tier reached in the order of the table wins, so the tiers have to come by rising
    // need. With needs 1000, 5000 and 20000, a best fight of 7000 takes the drop of the second.
    for (const auto& [id, tier] : Gift::dataMap)
        if (tier->kind == 1 && bestFight >= tier->need) drop = tier->dropId;
    return drop;
}

static void strike(Player& p, const STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START&, Answer& a) {
    constexpr int32_t refused = 1;
    constexpr FightRules deadly{.killAt = 5};
    const WorldBossTableData* boss = bossNow();
    const HeroTableData* hero = boss ? HeroTableData::getById(boss->heroId) : nullptr;
    BossHunter his = hunter(p);
    const bool open = FunctionInterface::isFunctionOpenByLevel(Building::WorldBoss, p.level());
    if (!hero || !open || !isPresent() || his.fights >= fightsAVisit || now() < his.nextFight)
        return a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN{.result = refused});

    Side him = sideOf(hero->name, {{hero->id, p.level()}});
    him.power = 9999999;    // his HP would make it a silly number
    PVPFightInfo result = fight(sideOf(p), him, FightType::WorldBoss, newSeed(), deadly);
    // Nothing has been stored yet, so this costs him neither a fight nor the wait.
    if (result.timeline.empty()) return a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN{.result = refused});    // no heroes
    const int32_t damage = toInt(double(damageDealt(result)));
    ++his.fights;
    countOn(his.damage, damage);
    // Raised before the booty is picked, so a record fight is paid by the tier it has just
    // reached.
    his.bestFight = std::max(his.bestFight, damage);
    his.nextFight = now() + coolDown;
    // his is a copy, and this stores it along with the visit's number; until here a refusal
    // changes nothing.
    p.kept<BossHunter>() = his;
    result.booties = asBooties(giveDrop(p, bootyFor(*boss, his.bestFight), a));
    did(p, Deed::WorldBossFight, 1, a);
    tell(p, a);
    a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN{.damage = damage, .fight = result, .nextFightTime = his.nextFight});
}

static void takeGift(Player& p, const STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const Gift* gift = Gift::getById(ask.rewardId);
    const BossHunter& his = std::as_const(p).kept<BossHunter>();
    // Rows of kind 1 are the booty tiers of bootyFor and can't be taken as gifts.
    if (!gift || gift->kind != 0 || his.bestFight < gift->need || has(his.giftsTaken, gift->id))
        return a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN{refused, ask.rewardId});
    p.kept<BossHunter>().giftsTaken.push_back(gift->id);
    a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD_RTN{0, gift->id, giveDrop(p, gift->dropId, a)});
}

static void comesOrGoes(const Period&, const Period& begun, Answer& a) {
    // Now is the time to pay: the season is still that of the visit. When the next one begins,
    // hunter gives zero damage and the ranking would lose the players.
    if (begun.is("away")) payRanks(a);
    for (const Player* p : a.world.online()) {
        tell(*p, a);
        a.to(*p).push(STRUCT_NS_ROLE_WORLD_BOSS_STATE_CHANGE__RTN{});
    }
}

// At midnight the game supposes another count.
static void beginDay(Player& p, Answer& a) { tell(p, a); }

ANSWERS(info, ranks, strike, takeGift)
HOOKS(afterRoleSync(tell), onNewDay(beginDay), onPhase(visits, comesOrGoes))

}    // namespace server

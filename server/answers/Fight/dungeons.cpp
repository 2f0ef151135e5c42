// The daily dungeons: which are open, their challenges, and the results of their battles.
#include "Classes/public/BattleRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/DungeonRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"
#include "protocol/dungeon.h"
#include "server/AsRole.h"
#include "server/Orders.h"
#include "server/battles.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

namespace {

// A type of its own and not a bare map, because kept finds its data by type.
struct DungeonChallenges : std::map<int32_t, int32_t> {};    // bought today, by dungeon

// What noteBegin found when the latest battle began, for counts to use at its end. Without a noted
// battle allowed is false, so nothing is let through on the strength of an earlier day.
struct DungeonBattle {
    int32_t day{};
    bool allowed{};    // when it began
    FIELDS(day, allowed)
};

}    // namespace

KEPT(DungeonBattle, "dungeonBattle")
KEPT(DungeonChallenges, "dungeonChallenges")

// ---- What the game is told

static STRUCT_NCS_ACTIVITY_GET_DA_INFO openToday(const Player& p) {
    // Monday is 0 and Sunday 6 here, so weekdayOf has to count the same way.
    enum { Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };
    const int32_t day = weekdayOf(now());
    const bool training = day == Monday || day == Wednesday || day == Friday || day == Sunday;
    // The second dungeon takes the days that training leaves, and Sunday opens both: Tuesday gives
    // false and true, Wednesday true and false, Sunday true and true. The third follows its event
    // and not the weekday.
    return {training, !training || day == Sunday, eventRuns(p, EventType::DiamondDungeon)};
}

static void tellStars(const Player& p, Answer& a) { a.push(STRUCT_NCS_JIAOFEI_XINGJI{p.kept<DungeonStars>()}); }

static void tellDay(const Player& p, Answer& a) {
    a.push(STRUCT_NS_ROLE_CIYUANZHIMEN_BUY_DATA{p.kept<DungeonChallenges>()});
    a.push(openToday(p));
}

static void tellAll(const Player& p, Answer& a) {
    tellStars(p, a);
    tellDay(p, a);
}

// The event begins after the hooks of the day.
static void tellAtNotice(const Player& p, const Run&, Answer& a) { a.push(openToday(p)); }

static void info(Player& p, const STRUCT_NCS_ACTIVITY_GET_DA_INFO&, Answer& a) { a.reply(openToday(p)); }

// ---- Challenges

static void buy(Player& p, const STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY& ask, Answer& a) {
    const Dungeon* dungeon = dungeonOf(ActivityType{ask.dungeon});
    // The list of prices is also the limit. With prices 20 and 40, the first challenge costs 20,
    // the second 40, and a third can't be bought. An unknown dungeon has an empty list and no
    // event, so it is never open.
    const std::vector<int> prices = dungeon ? CMakeConfigInt::GetValueToInts(dungeon->prices) : std::vector<int>();
    const auto bought = size_t(valueIn(std::as_const(p).kept<DungeonChallenges>(), ask.dungeon));
    const ActivityTableData* event = dungeon ? ActivityTableData::getById(dungeon->event) : nullptr;
    const bool open = event && p.level() >= event->level && openToday(p).*dungeon->open;
    // pay stands last, so nothing is taken while the dungeon is closed or the limit reached, and
    // the count rises only after payment.
    if (open && bought < prices.size() && pay(p, {ingots(prices[bought])}, a)) ++p.kept<DungeonChallenges>()[ask.dungeon];
    // The reply has the same form whether or not he bought; an unchanged count shows that nothing
    // happened.
    a.reply(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN{ask.dungeon, valueIn(p.kept<DungeonChallenges>(), ask.dungeon)});
}

// Both counts, those bought and those used, are reset before the game is told of either.
static void beginDay(Player& p, Answer& a) {
    p.kept<DungeonChallenges>().clear();
    for (const Dungeon& dungeon : dungeons()) p.role().activity.*dungeon.used = 0;
    pushActivityInfo(p, a);
    tellDay(p, a);
}

// ---- Battles

static bool mayFight(const Player& p, const Gate& gate) {
    // The gate must have an entry in the campaign table before this is called, because canAfford
    // reads its stamina without a check.
    const Dungeon* dungeon = dungeonWithGate(gate.campaignId);
    if (!dungeon || !(openToday(p).*dungeon->open) || !canAfford(p, gate)) return false;
    // Keep this, though nothing here names it again: the calls below take no player and work on
    // the role that it sets up.
    const AsRole model = asRole(p);
    const auto all = difficultiesOf(*dungeon);
    return dungeonChallengesLeft(dungeon->type) > 0 &&
           isDifficultyOpen(*dungeon, *std::ranges::find(all, gate.campaignId, &DaQianddaoFight::gate));
}

static void noteBegin(Player& p, const Gate& gate, Answer&) {
    p.kept<DungeonBattle>() = {today(), entryOf(gate) && mayFight(p, gate)};
}

// A battle may outlast the midnight that closes its dungeon.
static bool counts(const Player& p, const Gate& gate) {
    const DungeonBattle& battle = p.kept<DungeonBattle>();
    // On the same day everything is checked afresh. After midnight the verdict from the start
    // stands in for the calendar: training begun on Monday at 23:58 still counts on Tuesday at
    // 00:03, if he can afford it then.
    return battle.day == today() ? mayFight(p, gate) : battle.allowed && canAfford(p, gate);
}

static void useChallenge(Player& p, const Gate& gate, Answer& a) {
    // The campaign must belong to a dungeon, as the pointer is used unchecked; mayFight, now or at
    // the start, has seen to that.
    ++(p.role().activity.*dungeonWithGate(gate.campaignId)->used);
    pushActivityInfo(p, a);
}

static void sweep(Player& p, const STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST& ask, Answer& a) {
    const Gate gate{ask.campaignId, ask.gateIndex};
    STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gateIndex = ask.gateIndex};
    if (!entryOf(gate) || !mayFight(p, gate)) r.result = ResultImpossible;
    else if (!isMastered(p, gate)) r.result = StarsImpossible;
    // Nothing above sets ResultAccepted, so this relies on it being the response's default.
    if (r.result == ResultAccepted) {
        r.stars = 3;
        r.booties = winGate(p, gate, r.stars, a);
        useChallenge(p, gate, a);
    }
    a.reply(r);
}

static void result(Player& p, const STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST& ask, Answer& a) {
    // Sweeps leave before replyOnce, because several in a row may be alike and each has to count.
    if (ask.sweep) {
        sweep(p, ask, a);
        return;
    }
    replyOnce(p, ask, a, [&] {
        const Gate gate{ask.campaignId, ask.gateIndex};
        STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gateIndex = ask.gateIndex};
        r.result = judgeTime(p, gate, ask.stars > 0);
        if (r.result != ResultAccepted || !counts(p, gate)) r.result = ResultImpossible;
        else if (ask.stars > 3) r.result = StarsImpossible;
        // A lost battle is accepted too, but costs neither stamina nor a challenge and leaves the
        // stars alone.
        if (r.result != ResultAccepted || ask.stars == 0) return r;
        r.stars = ask.stars;
        // This must come before the stars are raised below: winGate takes a gate without stars as
        // a first victory and rolls the first drops for it.
        r.booties = winGate(p, gate, ask.stars, a);
        useChallenge(p, gate, a);
        int32_t& best = p.kept<DungeonStars>()[gate.campaignId];
        best = std::max<int32_t>(best, ask.stars);
        tellStars(p, a);
        return r;
    });
}

ANSWERS(info, buy, result)
HOOKS(afterRoleSync(tellAll), onNewDay(beginDay), onBattleBegins(noteBegin), afterNotice(EventType::DiamondDungeon, tellAtNotice))

static void master(Player& p, const Words& w, Answer& a) {
    if (!dungeonWithGate(w.number(0))) throw BadOrder("no dungeon has this campaign");
    // Three stars are what isMastered asks for, so the dungeon can be swept from now on, on days
    // when it is open.
    p.kept<DungeonStars>()[w.number(0)] = 3;
    tellStars(p, a);
}
static const Orders orders{{"master", "CAMPAIGN", master}};

}    // namespace server

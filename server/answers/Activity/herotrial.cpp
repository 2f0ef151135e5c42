// The trials of heroes: gates in their order, and a box that fills from the first victory on.
#include "protocol/herotrial.h"
#include "Classes/public/HeroTrialRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/FightType.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/leftovers.h"

namespace server {

namespace {

struct Trials : std::map<int32_t, HeroShiLianClientData> {};    // by event
using Gate = HeroShiLianGateTableData;

}    // namespace

KEPT(Trials, "heroTrials")

static void tell(const Player& p, Answer& a) { a.push(STRUCT_NS_ACTIVITY_HEROSHILIAN_PUSH_DATA{p.kept<Trials>()}); }

static void begin(Player& p, const Run& run, Answer& a) {
    // Progress and box time from an earlier run of this event go; the records of other events
    // stay.
    p.kept<Trials>().erase(run.event);
    tell(p, a);
}

static bool runs(const Player& p, int32_t event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    // The run is looked up by type, so its event must be compared: another event of the same type
    // may be the one that is open.
    return row && heroTrial::gateCount(event) > 0 && runOf(p, ActivityType{row->type}).event == event;
}

// Whoever was beaten stands beside the next one. Together they are as strong as the gate's row says.
static Side defendersOf(int32_t event, int32_t last) {
    const Gate& gate = *heroTrial::gateAt(event, last);
    std::vector<TableHero> heroes;
    // From the newest gate down to 0, so that its hero leads. Gate 2 brings the heroes of gates 2,
    // 1 and 0, all at the level that the row of gate 2 names.
    for (int32_t i = last; i >= 0; --i)
        heroes.push_back({.heroId = heroTrial::gateAt(event, i)->heroId, .level = gate.secondPower});
    const HeroTableData* leader = HeroTableData::getById(gate.heroId);
    Side side = sideOf(leader ? leader->name : "", heroes);
    // A row's power of 3000 against a computed 2000 gives 1.5, so an attack of 100 becomes 150.
    // The max keeps a side without power from dividing by zero.
    const double factor = double(gate.power) / std::max(side.power, 1);
    for (PVPFightAttr& fighter : side.fighters) {
        fighter.m_attack = toInt(fighter.m_attack * factor);
        fighter.m_armor = toInt(fighter.m_armor * factor);
        // Both are set from the scaled maximum, so a fighter starts unhurt.
        fighter.m_hp = fighter.m_maxHp = toInt64(double(fighter.m_maxHp) * factor);
    }
    side.power = gate.power;
    return side;
}

static void challenge(Player& p, const STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const HeroShiLianClientData before = valueIn(p.kept<Trials>(), ask.activityId);
    const Gate* gate = heroTrial::gateAt(ask.activityId, ask.gate);
    // The rule is given no player and asks the model, so the AsRole object has to live during the
    // call. It also reads *gate, so it may run only after the null check.
    const auto isReady = [&] {
        const AsRole model = asRole(p);
        return heroTrial::isReadyFor(*gate);
    };
    // Gates come strictly in order: after gate 3 only gate 4 is accepted, and a beaten one cannot
    // be fought again.
    if (!gate || !runs(p, ask.activityId) || ask.gate != before.lastGate + 1 || !isReady())
        return a.reply(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN{.result = refused});

    PVPFightInfo result = fight(sideOf(p), defendersOf(ask.activityId, ask.gate), FightType::HeroTrial, newSeed());
    if (result.timeline.empty()) return a.reply(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN{.result = refused});
    // A lost fight changes no progress, yet its course is still sent in the reply.
    if (result.isWin) {
        HeroShiLianClientData& trial = p.kept<Trials>()[ask.activityId];
        trial.lastGate = ask.gate;
        // Later victories leave the time alone, so the box goes on filling while its drop changes
        // to that of the new gate.
        if (!trial.idleBoxTime) trial.idleBoxTime = now();
        giveDrop(p, gate->firstDrop, a);    // the game shows these when he comes back from the fight
        result.booties = asBooties(giveDrop(p, gate->dropId, a));
        did(p, Deed::TrialWon, 1, a);
        tell(p, a);
    }
    a.reply(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN{.activityId = ask.activityId, .gate = ask.gate, .fight = result});
}

static void openBox(Player& p, const STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const HeroShiLianClientData trial = valueIn(p.kept<Trials>(), ask.activityId);
    const Gate* gate = heroTrial::gateAt(ask.activityId, trial.lastGate);
    const bool filled = [&] {
        const AsRole model = asRole(p);
        return heroTrial::getHeroShiLianBoxCanGet(ask.activityId);
    }();
    if (!gate || !filled || !runs(p, ask.activityId))
        return a.reply(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN{.result = refused});
    // The waiting time must be read before it is reset below. The last beaten gate decides which
    // drop is rolled, the time decides its factor.
    const Rewards rewards = giveDrop(p, gate->boxDrop, a, heroTrial::boxFactor(now() - trial.idleBoxTime));
    p.kept<Trials>()[ask.activityId].idleBoxTime = now();
    tell(p, a);
    a.reply(STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN{.rewards = rewards});
}

// A full box that nobody has opened.
static void end(Player& p, const Run& run, Answer& a) {
    const HeroShiLianClientData trial = valueIn(std::as_const(p).kept<Trials>(), run.event);
    const Gate* gate = heroTrial::gateAt(run.event, trial.lastGate);
    // Filling stops with the run. From 1000, with an end at 5000 and this call at 9000, it counts
    // 4000 seconds, not 8000.
    const int32_t filled = std::min(now(), run.end()) - trial.idleBoxTime;
    // A box that filled for less than firstOpening seconds sends nothing.
    if (gate && filled >= heroTrial::firstOpening) deliverRest(p, run, roll(gate->boxDrop, heroTrial::boxFactor(filled)), a);
}

ANSWERS(challenge, openBox)
HOOKS(afterRoleSync(tell), onRunBegins(EventType::HeroTrial1, begin), onRunBegins(EventType::HeroTrial2, begin),
      onRunBegins(EventType::HeroTrial3, begin), onRunBegins(EventType::HeroTrial4, begin), onRunEnds(EventType::HeroTrial1, end),
      onRunEnds(EventType::HeroTrial2, end), onRunEnds(EventType::HeroTrial3, end), onRunEnds(EventType::HeroTrial4, end))

}    // namespace server

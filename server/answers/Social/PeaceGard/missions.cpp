// The missions of sworn brothers: three new ones each day from Monday to Saturday. They do them together, and each claims for
// himself.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/answers/Social/PeaceGard/joining.h"
#include "server/goods.h"
#include "server/leftovers.h"
#include "server/whoIs.h"

namespace server {

using Reply = STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO;

// Days count from 1 for Monday, so 6 is Saturday and Sunday has no missions.
constexpr int missionsADay = 3, lastDay = 6, bestGrade = 3;

namespace {

enum : int32_t {
    Failed = 1,
    TooPoor = 3,
    Unfinished = 13,
    Claimed = 142,
    NoRefreshes = 146,
    NeedsOath = 148,
    AllAtTop = 162,
    OthersDone = 748007
};

// What each kind of PeachGardenActivityTableData counts.
constexpr struct {
    // Must be an id of PeachGardenActivityTableData. drawDay draws from that table and not from
    // this list, so a kind missing here could be drawn and no deed of a player would move it.
    int32_t kind;
    Deed deed;
} counted[] = {{1, Deed::GateWon},
               {2, Deed::EliteGateWon},
               {3, Deed::Levy},
               {4, Deed::ArenaFight},
               {5, Deed::ContestFight},
               {6, Deed::Recruit},
               {7, Deed::EquipStrengthen},
               {8, Deed::TowerClimbFight},
               {9, Deed::DemonGodFight},
               {10, Deed::Buy}};

}    // namespace

static int32_t dayOfWeek() { return weekdayOf(now()) + 1; }
// A kind can come up on several days, so the day belongs to the code: kind 7 on Wednesday is 3007.
// Kinds must stay below 1000 to keep codes apart.
static int32_t codeOf(int32_t day, int32_t kind) { return day * 1000 + kind; }

static int32_t targetOf(const AchievementInfo& mission) {
    const stuActivityInfo* row = RoleAssist::getPeachActivityData(mission.kind, mission.grade);
    // Without a row the target is out of reach, so the mission doesn't get done. Those who look up
    // the row of a finished mission rely on this and don't test it again.
    return row ? row->target : INT32_MAX;
}
static bool isDone(const AchievementInfo& mission) { return mission.progress >= targetOf(mission); }

// ---- The week

static AchievementStatus drawDay(Dice& dice) {
    std::vector<int32_t> kinds;
    for (const auto [id, row] : PeachGardenActivityTableData::dataMap) kinds.push_back(id);
    AchievementStatus drawn;
    while (std::ssize(drawn.missions) < missionsADay && !kinds.empty()) {
        const auto kind = kinds.begin() + dice.below(int(kinds.size()));
        // Grade 1, or 2 with a chance of 25 in 100. Grade 3 comes only from refresh.
        drawn.missions.push_back({.kind = *kind, .grade = 1 + dice.percent(25)});
        // Drawn kinds are taken out, so a day has no kind twice; todays finds a mission by its
        // kind alone.
        kinds.erase(kind);
    }
    return drawn;
}

// The amount that the game shows beside the mission. It counts for the brotherhood's place in the ranking, too.
static void earn(Brotherhood& one, Player& p, const stuActivityInfo& row, Answer& a) {
    // Both levels are read before anything is added, so the amount doesn't depend on itself.
    const int32_t amount = RoleAssist::getAddMingWangbyLv(row.reputation, RoleAssist::getPeachGardenJieYiLv(one.swornValue),
                                                          RoleAssist::getPeachGardenMyJieYiLv(p.value(RV_PRESTIGE)));
    // gained is his own for the week and opens boxes; swornValue is the brotherhood's and isn't
    // reset with the week.
    one.find(p.id)->gained += amount;
    one.swornValue += amount;
    giveReputation(p, amount, a);
}

// Marks the mission as claimed and gives the reputation at once, but only returns the goods: claim
// hands them over, mailRest puts them into a letter.
static Amount take(Brotherhood& one, Player& p, int32_t code, const stuActivityInfo& row, Answer& a) {
    one.find(p.id)->claimed.push_back(code);
    earn(one, p, row, a);
    return items(row.itemId, row.count);
}

// What he could still claim.
static void mailRest(Brotherhood& one, Player& p, Answer& a) {
    Brother& brother = *one.find(p.id);
    Amounts rest;
    for (const auto& [day, all] : one.missions.days)
        for (const AchievementInfo& mission : all.missions)
            if (const int32_t code = codeOf(day, mission.kind); isDone(mission) && !std::ranges::count(brother.claimed, code))
                rest.push_back(take(one, p, code, *RoleAssist::getPeachActivityData(mission.kind, mission.grade), a));
    // Boxes come after the missions, because claiming those raises gained: with 80 and a mission
    // worth 30, a box at 100 opens too.
    for (const auto& [box, row] : PeachGardenRewardTableData::dataMap) {
        if (brother.gained < row->reputation || std::ranges::count(brother.boxes, box)) continue;
        brother.boxes.push_back(box);
        std::ranges::move(amounts(row->rewards), std::back_inserter(rest));
    }
    deliverRest(p, "The brothers' missions", rest, a);
}

// For a week in which he wasn't here nobody is paid.
static void endWeek(Brotherhood& one, Answer& a) {
    if (!one.sworn) return;
    // The loop has its own copy of the brothers, while mailRest changes the stored ones.
    for (const Brother& brother : std::vector(one.brothers)) {
        Player* p = isAccount(brother.roleId) ? a.world.player(brother.roleId) : nullptr;
        // For missions of week 40, somebody last seen in week 39 gets nothing. Lords have no
        // account and are passed over.
        if (p && weekOf(lastSeen(*p)) >= one.missions.week) mailRest(one, *p, a);
    }
    tellBrothers(one, a);    // what they have gained gives their level
}

// As it is today: Monday forgets the last one, and each day has its missions once somebody asks.
static Brotherhood& current(const Brotherhood& own, Answer& a) {
    Brotherhood& one = toChange(own, a);
    MissionWeek& week = one.missions;
    if (week.week != weekOf(now())) {
        // Has to come before the reset, since the rewards are worked out from the old missions and
        // from what each has claimed. It happens when somebody first asks in the new week, not at
        // midnight.
        endWeek(one, a);
        // Also forgets who has left, so rejoinMissions finds nothing from an earlier week.
        week = {.week = weekOf(now())};
        for (Brother& brother : one.brothers) brother.gained = 0, brother.claimed.clear(), brother.boxes.clear();
    }
    if (week.refreshedOn != today()) week.refreshedOn = today(), week.refreshes = 0;
    // Drawn once a day and shared by all brothers; a day on which nobody asks gets none.
    if (const int32_t day = dayOfWeek(); day <= lastDay && !week.days.contains(day)) week.days[day] = drawDay(a.dice);
    return one;
}

static Reply stateFor(const Brotherhood& one, const Player& p) {
    const Brother& own = *one.find(p.id);
    Reply r{.currentDay = dayOfWeek(),
            .reputation = own.gained,
            .refreshesUsed = one.missions.refreshes,
            .claimedBoxes = own.boxes,
            .days = one.missions.days};
    for (auto& [day, all] : r.days)
        for (AchievementInfo& mission : all.missions) {
            // Works on the copy in the reply. The stored progress can pass the target, and the
            // game is shown 20 of 20 instead of 23.
            mission.progress = std::min(mission.progress, targetOf(mission));
            mission.claimed = std::ranges::count(own.claimed, codeOf(day, mission.kind)) > 0;
        }
    return r;
}

// Each brother gets a state of his own, because the claims and boxes in it are his.
static void tellAll(const Brotherhood& one, Answer& a, int32_t except = 0) {
    for (const Brother& brother : one.brothers)
        if (const Player* p = brother.roleId && brother.roleId != except ? a.world.player(brother.roleId) : nullptr)
            a.to(*p).push(MessageId::BrothersMissionsChanged, stateFor(one, *p));
}

static const Brotherhood* swornOf(const Player& p) {
    const Brotherhood* own = brotherhoodOf(p);
    return own && own->sworn ? own : nullptr;
}

static void list(Player& p, const STRUCT_NC_GET_BROTHER_ACTIVITY_INFO&, Answer& a) {
    const Brotherhood* own = swornOf(p);
    if (!own) return a.refuse(Reply{NeedsOath});
    a.reply(stateFor(current(*own, a), p));
}

void tellMissions(const Player& p, Answer& a) {
    const Brotherhood* own = swornOf(p);
    if (own && own->missions.week == weekOf(now())) a.push(MessageId::BrothersMissionsChanged, stateFor(*own, p));
}

// An open page would go on showing yesterday.
static void newDay(Player& p, Answer& a) {
    // Before the message, so that today's missions are drawn and a new week has begun by the time
    // tellMissions looks.
    if (const Brotherhood* own = swornOf(p)) current(*own, a);
    tellMissions(p, a);
}

// ---- Doing them

static bool isLord(const Brother& brother) { return brother.roleId && !isAccount(brother.roleId); }

// Lords claim as soon as it's done, whoever did the last of it.
static void progress(Brotherhood& one, AchievementInfo& mission, int32_t by, Answer& a) {
    // The caller must pass a mission that isn't done yet, or the lords would earn it a second
    // time.
    mission.progress += by;
    if (isDone(mission)) {
        for (const Brother& brother : std::vector(one.brothers))
            if (isLord(brother))
                earn(one, whoIs(a.world, brother.roleId), *RoleAssist::getPeachActivityData(mission.kind, mission.grade), a);
        tellBrothers(one, a);
    }
    tellAll(one, a);
}

// Points into the stored list, so changes through it stay. Null on Sunday, or when this kind
// wasn't drawn today.
static AchievementInfo* todays(Brotherhood& one, int32_t kind) {
    AchievementStatus* day = findIn(one.missions.days, dayOfWeek());
    if (!day) return nullptr;
    const auto found = std::ranges::find(day->missions, kind, &AchievementInfo::kind);
    return found == day->missions.end() ? nullptr : &*found;
}

static void count(Player& p, const Done& done, Answer& a) {
    const auto* row = std::ranges::find(counted, done.deed, [](const auto& r) { return r.deed; });
    // The store is searched only for deeds that count, since this runs after every deed.
    const Brotherhood* own = row != std::end(counted) ? swornOf(p) : nullptr;
    if (!own) return;
    Brotherhood& one = current(*own, a);
    AchievementInfo* mission = todays(one, row->kind);
    if (!mission || isDone(*mission)) return;
    progress(one, *mission, std::max(done.count, 0), a);
}

// ---- Claiming

static void claim(Player& p, const STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT& ask, Answer& a) {
    const Brotherhood* own = swornOf(p);
    if (!own) return a.refuse(Reply{Failed});
    Brotherhood& one = current(*own, a);
    // Any day of the running week will do, so what was finished on Monday can still be claimed on
    // Saturday.
    const AchievementStatus* day = findIn(one.missions.days, ask.day);
    const auto mission =
        day ? std::ranges::find(day->missions, ask.kind, &AchievementInfo::kind) : decltype(day->missions.begin()){};
    // When there is no day, mission is an empty iterator that must not be read; the test of day
    // comes first for that reason.
    const auto* row =
        day && mission != day->missions.end() ? RoleAssist::getPeachActivityData(mission->kind, mission->grade) : nullptr;
    if (!row) return a.refuse(Reply{Failed});
    if (!isDone(*mission)) return a.refuse(Reply{Unfinished});
    const int32_t code = codeOf(ask.day, ask.kind);
    if (std::ranges::count(one.find(p.id)->claimed, code)) return a.refuse(Reply{Claimed});
    give(p, {take(one, p, code, *row, a)}, a);
    a.reply(stateFor(one, p));
    tellBrothers(one, a);
}

static void openBox(Player& p, const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ& ask, Answer& a) {
    using Box = STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES;
    const Brotherhood* own = swornOf(p);
    const PeachGardenRewardTableData* row = PeachGardenRewardTableData::getById(ask.box);
    if (!own || !row) return a.refuse(Box{Failed});
    // current runs before gained is read: in a new week it first mails what was left and sets
    // gained to 0, so last week's reputation opens no box now.
    Brother& brother = *current(*own, a).find(p.id);
    if (brother.gained < row->reputation) return a.refuse(Box{Unfinished});
    if (std::ranges::count(brother.boxes, ask.box)) return a.refuse(Box{Claimed});
    brother.boxes.push_back(ask.box);
    give(p, amounts(row->rewards), a);
    a.reply(Box{0, ask.box});
}

// ---- Leaving and coming back

void leaveMissions(Brotherhood& left, Player& p, Answer& a) {
    // Without the oath there are no missions, and lords have taken their share at once.
    if (!left.sworn || !isAccount(p.id)) return;
    Brotherhood& one = current(left, a);
    mailRest(one, p, a);
    const Brother& brother = *one.find(p.id);
    // Copied after mailRest, so that what went by mail counts as claimed. If he comes back in the
    // same week he can't have it twice.
    one.missions.left[p.id] = {.gained = brother.gained, .claimed = brother.claimed, .boxes = brother.boxes};
}

void rejoinMissions(const Brotherhood& one, Brother& brother) {
    // A record from another week doesn't count, and neither does one of somebody who never left.
    const Brother* before = one.missions.week == weekOf(now()) ? findIn(one.missions.left, brother.roleId) : nullptr;
    if (!before) return;
    brother.gained = before->gained;
    brother.claimed = before->claimed;
    brother.boxes = before->boxes;
}

// ---- Better ones

static void refresh(Player& p, const NC_BROTHERS_REFRESH_ACHIEVEMENT_INFO&, Answer& a) {
    constexpr size_t longestLog = 30;
    const Brotherhood* own = swornOf(p);
    if (!own) return a.refuse(Reply{Failed});
    Brotherhood& one = current(*own, a);
    // The rows are numbered by refresh: after two today, row 3 gives the price of the next. Where
    // the rows end, so do the day's refreshes.
    const PeachRefreshTableData* row = PeachRefreshTableData::getById(one.missions.refreshes + 1);
    if (!row) return a.refuse(Reply{NoRefreshes});
    AchievementStatus* day = findIn(one.missions.days, dayOfWeek());
    const auto isOpen = [](const AchievementInfo& m) { return m.grade < bestGrade && !isDone(m); };
    if (!day || std::ranges::none_of(day->missions, isOpen)) {
        // Tells two cases apart: all missions have the best grade, or those below it are already
        // done.
        const bool atTop = !day || std::ranges::all_of(day->missions, [](const auto& m) { return m.grade >= bestGrade; });
        return a.refuse(Reply{atTop ? AllAtTop : OthersDone});
    }
    if (!pay(p, {ingots(row->price)}, a)) return a.refuse(Reply{TooPoor});

    ++one.missions.refreshes;
    RefreshAchievement record{.time = now(), .name = p.name()};
    // Each open mission rises by one grade with an even chance, so a paid refresh may raise none.
    // Progress stays, while target and reward follow the new grade.
    for (AchievementInfo& mission : day->missions)
        if (isOpen(mission) && a.dice.percent(50)) record.raised.push_back({mission.kind, ++mission.grade});
    record.upgraded = !record.raised.empty();
    one.refreshes.push_back(record);
    // Only the newest thirty are kept; the oldest stands first and goes.
    if (one.refreshes.size() > longestLog) one.refreshes.erase(one.refreshes.begin());
    a.reply(stateFor(one, p));
    tellAll(one, a, p.id);
}

static void listRefreshes(const Player& p, const STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_REQ&, Answer& a) {
    const Brotherhood* own = brotherhoodOf(p);
    a.reply(STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES{own ? own->refreshes : std::vector<RefreshAchievement>()});
}

// ---- Lords do their share

static void lordsHelp(Answer& a) {
    if (dayOfWeek() > lastDay) return;
    for (const auto& [id, own] : std::map(brotherhoodsOf(a.world))) {
        if (!own.sworn || std::ranges::none_of(own.brothers, isAccount, &Brother::roleId) ||
            std::ranges::none_of(own.brothers, isLord))
            continue;
        Brotherhood& one = current(own, a);
        // current has just drawn today's missions, so the list is there. If the dice pick a
        // finished one, nothing happens this time.
        AchievementInfo& mission = a.dice.oneOf(one.missions.days[dayOfWeek()].missions);
        // One step for each brotherhood, however many lords it has.
        if (!isDone(mission)) progress(one, mission, 1, a);
    }
}

ANSWERS(list, claim, openBox, refresh, listRefreshes)
HOOKS(afterRoleSync(tellMissions), onDeed(count), onNewDay(newDay), everyWhileOn(20min, lordsHelp))

}    // namespace server

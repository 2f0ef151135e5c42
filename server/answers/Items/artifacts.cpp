// Divine artifacts: won by their tasks, one equipped for the lord's skill C, and all raised together.
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/Lookup.h"
#include "protocol/role.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/goods.h"
#include "server/tasks.h"

namespace server {

namespace {

struct Artifacts : STRUCT_NCS_ROLE_ROLE_SHENQI_DATA {};

}    // namespace

KEPT(Artifacts, "artifacts")

static constexpr int32_t artifactTasks = 33;    // their group

static const STRUCT_NCS_ROLE_ROLE_SHENQI_DATA& his(const Player& p) { return p.kept<Artifacts>(); }
static bool owns(const Player& p, int32_t id) { return std::ranges::count(his(p).ids, id) > 0; }
static bool ownsAll(const Player& p) { return his(p).ids.size() >= ShenQiTableData::dataMap.size(); }

static void tell(const Player& p, Answer& a) {
    if (!p.account().empty() || !his(p).ids.empty()) a.push(his(p));    // it costs a rival's model a new sum of his power
}

// ---- Winning them

static const ShenQiTableData* artifactOf(const AchievementTableData& task) {
    return firstWhere<ShenQiTableData>([&](const auto& row) { return std::ranges::count(row.tasks, task.id) > 0; });
}

static bool isReached(const Player& p, const AchievementTableData& task) {
    const ShenQiTableData* artifact = artifactOf(task);
    return artifact && (artifact->id == 1 || owns(p, artifact->id - 1));
}

static void grantAfterLastClaim(Player& p, const AchievementTableData& task, Answer& a) {
    const auto isClaimed = [&](int id) {
        const RoleAchievement* record = findIn(std::as_const(p).role().achievements.achievements, uint16_t(id));
        return record && record->taken;
    };
    const ShenQiTableData* artifact = artifactOf(task);
    if (!artifact || owns(p, artifact->id) || !std::ranges::all_of(artifact->tasks, isClaimed)) return;
    p.kept<Artifacts>().ids.push_back(artifact->id);
    a.push(STRUCT_NCS_ROLE_ROLE_SHENQI_ADD{artifact->id});
}

// It brings its skill, until he chooses another. The game has marked it as equipped already, and is put right by the whole state.
static void equip(Player& p, const STRUCT_NCS_ROLE_ROLE_SHENQI_EQUIP& ask, Answer& a) {
    const ShenQiTableData* artifact = owns(p, ask.id) ? ShenQiTableData::getById(ask.id) : nullptr;
    if (!artifact) return a.push(his(p));
    p.kept<Artifacts>().equippedId = ask.id;
    p.value(RV_SKILL_C) = artifact->skillId;
}

// ---- Raising them. A refused step answers the old level.

static void levelUp(Player& p, const STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP&, Answer& a) {
    const ShenQiLevelTableData* step = artifacts::levelStep(his(p).level);
    if (step && ownsAll(p) && pay(p, {silver(step->gold), items(step->itemId, step->itemCount)}, a)) {
        ++p.kept<Artifacts>().level;
        did(p, Deed::ArtifactLevel, 1, a);
    }
    a.reply(STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN{his(p).level});
}

static void refine(Player& p, const STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN&, Answer& a) {
    const ShenQiJingLianTableData* step = artifacts::refineStep(his(p).refineLevel);
    if (step && ownsAll(p) && pay(p, {items(step->itemId, step->itemCount)}, a)) ++p.kept<Artifacts>().refineLevel;
    a.reply(STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN_RTN{his(p).refineLevel});
}

// "artifacts 4": he owns the first four, whatever their tasks say.
static void setOwned(Player& p, const Words& w, Answer& a) {
    Artifacts& own = p.kept<Artifacts>();
    own.ids.clear();
    for (const auto [id, row] : ShenQiTableData::dataMap)
        if (id <= w.number(0)) own.ids.push_back(id);
    if (!owns(p, own.equippedId)) own.equippedId = 0;
    a.push(his(p));
}

ANSWERS(equip, levelUp, refine)
HOOKS(afterRoleSync(tell), taskGroup(artifactTasks, {.claimable = isReached}), onTaskClaimed(grantAfterLastClaim))
static const Orders orders{{"artifacts", "COUNT", setOwned}};

}    // namespace server

// How far the player is in the tutorial, and what its groups use up. What the game reports is only for its next steps: a report
// can arrive without its deed, and a deed without its report. So at each login the deeds tell where he goes on.
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/TutorialRules.h"
#include "protocol/campaign.h"
#include "protocol/role.h"
#include "server/AsRole.h"
#include "server/Deeds.h"
#include "server/goods.h"
#include "server/tasks.h"

namespace server {

namespace {

constexpr int32_t lastGroupOfStepsOnly = 6, lastGroup = 512, withoutLessons = 98, skipped = 99;

struct Provisions {
    int32_t upTo = lastGroupOfStepsOnly;    // the end of this group has been rewarded
    FIELDS(upTo)
};

}    // namespace

KEPT(Provisions, "tutorialProvisions")

// Types of tasks that only the tutorial has.
constexpr int32_t wearEquipment = 43500, openStarBox = 43501, joinGuild = 43502;
constexpr int32_t hearStory = 43503;    // of this group, whose end is its deed
constexpr int32_t trainHero = 43504;    // with scrolls: the lesson is about them

static void reach(Player& p, int32_t group) {
    if (group > std::as_const(p).value(RV_GUIDE)) p.value(RV_GUIDE) = group;
}

// What the groups after these use up, once each. The first ones find it among the spoils of their battles.
static Rewards provide(Player& p, int32_t finished, Answer& a) {
    Amounts goods;
    for (int32_t group = std::clamp(p.kept<Provisions>().upTo, lastGroupOfStepsOnly, lastGroup) + 1; group <= finished; ++group)
        if (const auto* next = GuideFinishTableData::getById(group + 1); next && next->itemId)
            goods.push_back(items(next->itemId, next->count));
    p.kept<Provisions>().upTo = std::max(p.kept<Provisions>().upTo, finished);
    return give(p, goods, a);
}

static void groupFinished(Player& p, const STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST& ask, Answer& a) {
    STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE done;
    if (ask.guide <= lastGroup) reach(p, ask.guide);
    advanceTasks(p, hearStory, 1, a, ask.guide);
    if (ask.guide < skipped) done.booties = asBooties(provide(p, ask.guide, a));
    a.reply(done);
}

// The first groups are only told by their steps.
static void stepFinished(Player& p, const STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP& ask, Answer&) {
    const GuideTableData* step = GuideTableData::getById(ask.step);
    if (!step || step->group > lastGroupOfStepsOnly) return;
    for (const auto& [id, other] : GuideTableData::dataMap)
        if (other->group == step->group && id > step->id) return;
    reach(p, step->group);
}

static void goOnAfterTheLastDeed(Player& p, Answer& a) {
    int32_t finished = std::as_const(p).value(RV_GUIDE);
    if (finished >= withoutLessons) return;
    {
        const AsRole model = asRole(p);
        for (int32_t group = 1; group <= finished; ++group)
            if (GuideFinishTableData::getById(group) && !isTutorialDeedDone(group) && !isTutorialStory(group))
                finished = group - 1;
        while (isTutorialDeedDone(finished + 1)) ++finished;
    }
    p.value(RV_GUIDE) = finished;
    provide(p, finished, a);
}

ANSWERS(groupFinished, stepFinished)
HOOKS(onLogin(goOnAfterTheLastDeed), tasksCount(wearEquipment, Deed::EquipWear), tasksCount(openStarBox, Deed::OpenStarBox),
      tasksCount(joinGuild, Deed::GuildJoin), tasksCount(trainHero, Deed::HeroLevel))

}    // namespace server

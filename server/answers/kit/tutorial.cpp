// How far the player is in the tutorial. It only ever goes forward.
#include "Classes/public/StaticData/GuideTables.h"
#include "protocol/campaign.h"
#include "protocol/role.h"
#include "server/Answers.h"

namespace server {

static void reach(Player& p, int group) {
    if (group > std::as_const(p).value(RV_GUIDE)) p.value(RV_GUIDE) = group;
}

static void groupFinished(Player& p, const STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST& ask, Answer& a) {
    constexpr int lastGroup = 512;
    if (ask.guide <= lastGroup) reach(p, ask.guide);
    a.reply(STRUCT_NCS_ROLE_ROOKIE_STEP_RESPONSE{});
}

// The first groups are only told by their steps.
static void stepFinished(Player& p, const STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP& ask, Answer&) {
    constexpr int lastGroupOfStepsOnly = 6;
    const GuideTableData* step = GuideTableData::getById(ask.step);
    if (!step || step->group > lastGroupOfStepsOnly) return;
    for (const auto& [id, other] : GuideTableData::dataMap)
        if (other->group == step->group && id > step->id) return;
    reach(p, step->group);
}

ANSWERS(groupFinished, stepFinished)

}    // namespace server

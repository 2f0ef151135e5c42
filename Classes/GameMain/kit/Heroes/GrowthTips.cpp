/*
 * Asks the player's role about each way in which a hero can grow; one call fills the three fly
 * flags through its arguments.
 */
#include "Classes/GameMain/kit/Heroes/GrowthTips.h"

#include "Classes/Core/role/Role.h"

GrowthTips growthTips(int64_t uuid) {
    const Role& player = *Role::self();
    GrowthTips can{.level = player.isNewAddEXPTip(uuid),
                   .stars = player.isCanStarUpTip(uuid),
                   .awaken = player.isCanWakeUpTip(uuid),
                   .breakThrough = player.isCanTuPo(uuid)};
    player.isCanFlyUp(uuid, can.flyStar, can.flyClass, can.flySkill);
    return can;
}

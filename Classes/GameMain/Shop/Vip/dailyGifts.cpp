// What the server says about the two daily gifts of a VIP level, whether the mall is open or not.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/mall.h"

// The reply only has the two marks: a gift is his when its mark is new.
static void giftsChanged(const STRUCT_NS_ROLE_VIP_DAY_GIFT_UPDATE& r) {
    ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    if (const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP))) {
        if (r.paidTaken && !info.vipPaidGiftBought) mainScene().enterGiftBagPrompt(drops(vip->welfareDrop));
        if (r.freeTaken && !info.vipFreeGiftTaken) mainScene().enterGiftBagPrompt(drops(vip->freeWelfareDrop));
    }
    info.vipPaidGiftBought = r.paidTaken;
    info.vipFreeGiftTaken = r.freeTaken;
    Role::self()->updateVipDayGift();
    broadcast(activityRecordChanged);
}

static const SceneRows shown{giftsChanged};

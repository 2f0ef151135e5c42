#include "Classes/GameMain/kit/Strengthen/precious.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"

bool isPrecious(const Item& thing) {
    constexpr int bestCommon = 2;
    return thing.itemRow->quality > bestCommon;
}

bool hasGrown(const Item& thing) {
    const ROLE_ITEM_INFO& info = thing.info;
    if (dynamic_cast<const Hero*>(&thing)) return info.exp > 0 || hasGrown(info) || hasLastingGrowth(info);
    if (dynamic_cast<const ShenBing*>(&thing)) return weapons::hasGrown(info);
    if (dynamic_cast<const Equip*>(&thing)) return info.exp > 0;    // promoted: levels and stars come back
    return info.mountRankExp > 0;
}

bool hasGrown(int64_t uuid) {
    const Item* thing = Role::self()->bag.getByUUID(uuid);
    return thing && hasGrown(*thing);
}

constexpr ConsumeTipsType feedPrecious = 20;
static const ConsumeKinds questions{{.kind = feedPrecious, .group = "StrengthenQuestions.shengxingtishi"}};

void confirmUse(bool precious, const Callback<>& use) {
    if (precious) pay({.kind = feedPrecious, .of = RV_LEVEL}, {&mainScene(), [use](GameMainScene*) { use(); }});
    else use();
}

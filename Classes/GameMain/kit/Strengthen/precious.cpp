/*
 * Tells precious things by their quality, from 3 up, and puts a question before their use.
 */
#include "Classes/GameMain/kit/Strengthen/precious.h"

#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/public/Item.h"
#include "Classes/public/StaticData/ItemTables.h"

bool isPrecious(const Item& thing) {
    constexpr int bestCommon = 2;
    return thing.itemRow->quality > bestCommon;
}

constexpr ConsumeTipsType feedPrecious = 20;
static const ConsumeKinds questions{{.kind = feedPrecious, .group = "StrengthenQuestions.shengxingtishi"}};

void confirmUse(bool precious, const Callback<>& use) {
    // The callback is copied into the answer, because the reference may not outlast this call.
    if (precious) pay({.kind = feedPrecious, .of = RV_LEVEL}, {&mainScene(), [use](GameMainScene*) { use(); }});
    else use();
}

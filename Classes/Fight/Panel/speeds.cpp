/*
 * Maps speed steps to time scales, tells which steps are open, and stores the chosen one as its
 * scale.
 */
#include "Classes/Fight/Panel/speeds.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "base/UserDefaults.h"

constexpr float timeScales[speedCount] = {1.4f, Role::pveSpeedFactor, Role::pveSpeedFactor3, Role::pveSpeedFactor4};

float timeScaleOf(int speed) { return timeScales[std::clamp(speed, 0, speedCount - 1)]; }

bool isSpeedOpen(int speed) {
    if (hasLifetimeCard()) return true;
    // Steps 0 and 1 share one unlock, step 2 has its own, and step 3 needs the lifetime card.
    return speed <= 2 && FunctionInterface::isFunctionOpened(speed == 2 ? Building::BattleSpeed2 : Building::BattleSpeed1, false);
}

int rememberedSpeed() {
    const float* found = std::ranges::find(timeScales, userDefaults().getFloat(Role::getPVESpeedKey()));
    // An exact comparison works because rememberSpeed writes values of this very table; anything
    // else gives step 0.
    return found == std::end(timeScales) ? 0 : int(found - timeScales);
}

void rememberSpeed(int speed) { userDefaults().setFloat(Role::getPVESpeedKey(), timeScaleOf(speed)); }

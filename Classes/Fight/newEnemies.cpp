/*
 * Tells which new enemy the current gate introduces and marks it as met in the same call, so
 * asking again gives 0.
 */
#include "Classes/Fight/newEnemies.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/UserDefaults.h"

// The role's id is in the key, so each role on the device meets the enemy for itself.
static std::string keyOf(int enemy) { return format("newenemy_%d_%d", enemy, Role::self()->roleId); }

int meetEnemyOfGate() {
    // Elite gates introduce nobody.
    const CampaignLevel* gate = role<RoleCampaign>().pveElite ? nullptr : FightResources::currentGate();
    if (!gate || gate->newEnemy <= 0 || userDefaults().getBool(keyOf(gate->newEnemy))) return 0;
    userDefaults().setBool(keyOf(gate->newEnemy), true);
    return gate->newEnemy;
}

/*
 * Hands a finished fight to the player's role and starts showing it. The old duel is reset before
 * the new opponent and result are written.
 */
#include "Classes/GameMain/kit/duels.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/scene/GameMainScene.h"

void watchDuel(PVPFightInfo fight, int fightType) {
    fight.fightType = fightType;
    Role::self()->resetPvp();
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = fight.enemyName;
    duel.opponentLevel = fight.enemyLevel;
    duel.opponentFightPoint = fight.enemyPower;
    Role::self()->setPvpResult(fight);
    mainScene().startPvp();
}

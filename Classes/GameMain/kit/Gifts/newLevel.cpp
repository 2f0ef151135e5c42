/*
 * Remembers the level from before a run of rewards in RoleScreens, where 0 means that none is
 * noted, and later compares it with the current level.
 */
#include "Classes/GameMain/kit/Gifts/newLevel.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Sound.h"

void noteLevelBeforeRewards(int level) {
    int& before = role<RoleScreens>().levelBeforeRewards;
    // Only the first note counts: after 5, a call with 6 leaves 5.
    if (before == 0) before = level;
}

bool celebrateNewLevel() {
    int& before = role<RoleScreens>().levelBeforeRewards;    // the notice counts it up
    // Without a rise the note is cleared, so the next rewards start afresh.
    if (before == 0 || Role::self()->GetRoleValue(RV_LEVEL) <= before) {
        before = 0;
        return false;
    }
    role<RoleTutorial>().m_CanGuild = false;    // until the notice closes
    mainScene().enterPlayerLevelUp(false);
    Sound::playSound("Sound/playerlevelup_new.ogg");
    return true;
}

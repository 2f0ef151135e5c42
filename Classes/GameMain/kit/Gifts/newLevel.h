// The rewards of tasks may raise the player's level.
#pragma once

// When he has seen them: opens the level-up notice if they did, and tells whether. Whoever claims them notes
// `RoleScreens::levelBeforeRewards` first.
bool celebrateNewLevel();

// The rewards of tasks may raise the player's level.
#pragma once

// From which level they raise him. What he hasn't read of an earlier rise stays noted.
void noteLevelBeforeRewards(int level);

// When he has seen them: opens the level-up notice if they did, and tells whether.
bool celebrateNewLevel();

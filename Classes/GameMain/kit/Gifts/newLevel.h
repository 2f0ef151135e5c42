// The rewards of tasks may raise the player's level.
#pragma once

// Before a claim. What he hasn't read of earlier levels stays noted.
void noteLevelBeforeRewards();

// When he has seen them: opens the level-up notice if they did, and tells whether.
bool celebrateNewLevel();

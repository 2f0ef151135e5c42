// Where several events lead.
#pragma once

void goCampaigning(bool elite);    // to the newest gate of that mode, or the player reads why he can't yet
void goToArena();

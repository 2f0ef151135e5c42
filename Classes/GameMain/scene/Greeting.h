// What greets the player when he comes to the city: first the banners of events, then one dialog at most.
#pragma once

bool showNextBanner();         // false: none is due, he is too new for them, or he wants none
void switchBanners();          // whether he wants them
void letFirstRechargePop();    // the city may do so once more, when he comes there

// The reminder that he has played for long waits until a battle is over, also when the game is closed meanwhile.
void keepPlayTimeNotice(int kind);
void forgetPlayTimeNotice();

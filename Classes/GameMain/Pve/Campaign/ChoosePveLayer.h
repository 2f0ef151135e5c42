// What its pop-ups need of the campaign's screen.
#pragma once

bool showsEliteChapters();
bool mayFightElite();                         // else he is told what it waits for
void showChapter(int chapter, bool elite);    // at the campaign with which he goes on there
void onClosePveRewardLayer();                 // it goes on with what waited for that pop-up

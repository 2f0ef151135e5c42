// What the world map needs of the campaign's screen.
#pragma once

bool showsEliteChapters();
bool mayFightElite();                         // else he is told what it waits for
void showChapter(int chapter, bool elite);    // at the campaign with which he goes on there

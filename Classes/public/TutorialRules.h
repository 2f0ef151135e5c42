// Which groups of the tutorial a player has behind him, whatever was reported: each has a deed, counted as a task.
#pragma once

bool isTutorialDeedDone(int group);       // false for a group without one
bool isTutorialStory(int group);          // it only speaks: who has heard it has done it
bool hasWhatTutorialUsesUp(int group);    // he may have spent it otherwise

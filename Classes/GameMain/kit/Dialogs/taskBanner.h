// A task that has just been finished slides in as a banner. The main scene looks once a second for one among the watched.
#pragma once

namespace taskBanner {

void initNeedTaskId();      // watches all of the player's tasks that aren't finished, and no other
void addNewTask(int id);    // one more, unless it is finished or of a kind that isn't announced
void clearTask();           // what is finished by now needs no banner: the player sees his tasks
void deleteSelf();          // hides the banner

}    // namespace taskBanner

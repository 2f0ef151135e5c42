// The two bars that tell a player in the city what to do next. The city shows them while they have a task, and fills them: a
// hidden bar would miss the news of its next one.
#pragma once

class TaskBar {
public:
    virtual void setData() = 0;    // anew, from the player's tasks

protected:
    ~TaskBar() = default;
};

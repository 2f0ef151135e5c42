// An entry of the hubs, in their lists and above their panels: its picture, its period and its mark.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/Kinds.h"

class ActivityChooseCCB : public Screen<ActivityChooseCCB> {
public:
    static void describe(Spec&);

    void setActivityType(ActivityChooseCCB_Type);
    void setRedPointIsShow(bool on) { tips->setVisible(on); }
    void updateTips();

private:
    void choose(int row);

    ActivityChooseCCB_Type entry_{-1};
    BIND(Node, biaoqian, tips, waits)
    BIND(Label, activityTime)
};

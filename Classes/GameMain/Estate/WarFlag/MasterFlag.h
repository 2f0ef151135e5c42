// The flag of one stage of the war flag, with its ten balls.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class MasterFlagBall : public Screen<MasterFlagBall> {
public:
    static void describe(Spec& s) { s.timelines("moren"); }
    void setData(bool next);    // the one to be lit next, or a lit one
    void light(const Callback<>& ended);

private:
    Bound<Sprite> next_{*this, "light"}, lit_{*this, "ball"};
};

class MasterFlag : public Screen<MasterFlag> {
public:
    static void describe(Spec& s) { s.file("MasterFlag1"); }
    static MasterFlag* ofStage(int stage);    // null without a layout
    void setData(int lit);
    void playEffect(int ball, const Callback<>& ended);    // behind the last one: all of them

private:
    BoundList<MasterFlagBall> balls_{*this, "Ball1_%d", 1, 10};
    BoundList<Sprite> lines_{*this, "Line1_%d", 1, 9};
    BIND(Node, Flag1)
};

// The banner with the gate's name. The fight begins when it has passed.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class PveGateBeginLayer : public Screen<PveGateBeginLayer> {
public:
    static void describe(Spec& s) { s.timelines(timeline); }
    void setNameAndLv(const std::string& name, int level);
    void setDelegate(const Callback<const std::string&>& passed);
    void setVisible(bool) override;    // showing plays it

private:
    static constexpr const char* timeline = "PveBeginTimeline";
    BIND(Label, lblName, lblLv)
};

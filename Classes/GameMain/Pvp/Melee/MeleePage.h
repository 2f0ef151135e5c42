// The pages of the melee's fighting days. Both show the player's own place, and follow what changes it: a new day, attacks on
// him, and the end.
#pragma once

#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/NodeNameLayer.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/crossmelee.h"

class MeleePage : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.hear(meleeChanged, &MeleePage::follow)
            .hear(dayChanged, &MeleePage::beginDay)
            .hear(pvpReplayLeft, &MeleePage::catchUp)
            .reply(&MeleePage::attacked)
            .reply(&MeleePage::placeCame);
    }
    virtual void setData();

protected:
    virtual void beginDay() { askForPlace(); }
    void askForPlace();
    void leaveForMain();    // the reply opens the main page

private:
    void follow();
    void catchUp();
    bool attacked(const STRUCT_NS_ROLE_CROSS_MELEE_NEW_LOG_RTN&);
    bool placeCame(const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN&);

    int64_t day_ = 0;         // of which he sees the place
    int asksForPlace_ = 0;    // still without an answer
};

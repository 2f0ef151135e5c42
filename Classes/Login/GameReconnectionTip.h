// A request of the login got no answer. The button of this prompt tries again.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class GameReconnectionTip : public Screen<GameReconnectionTip> {
public:
    static void describe(Spec&);
    Callback<> again;    // what the button does, before the prompt goes

private:
    void OKClick();
    BIND(Label, promptStr)
};

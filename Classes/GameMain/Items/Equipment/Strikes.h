// Strengthening, as the equipment's screen and the smith's pop-up both do it: what they show of the next level, what they ask
// before a request, and the tutorial's step on either button.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Touch.h"

class Equip;

struct NextLevel {
    int cap = 0;                 // for the player as he is now
    std::optional<int> value;    // none where the table ends
};
NextLevel nextLevelOf(const Equip&);

void showCostOfStrike(Label& affordable, Label& tooDear, const Equip&);

class Strikes {
public:
    enum Kind { Once, Automatic };
    Strikes(NodeNameLayer& screen, ScreenCore& asker, void (*lacksSilver)())
        : screen_(screen), asker_(asker), lacksSilver_(lacksSilver) {}

    void mark(const std::string& button);    // the tutorial's step ends with the next strike of that button
    void ask(const Equip*, Kind);
    void beginEffect();    // until `end` no other strike is asked for
    void end();
    bool isShowing() const { return showing_; }

private:
    bool mayStrike(const Equip&, Kind) const;

    NodeNameLayer& screen_;    // of which this is a member
    ScreenCore& asker_;        // the same
    void (*const lacksSilver_)();
    Kind asked_ = Once;
    std::optional<Kind> marked_;
    bool showing_ = false;
    stage::TouchLock guided_;
};

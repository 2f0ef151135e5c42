// What an awakening changes: the floor shows it before, and the result after.
#pragma once

#include <string>

struct AwakenedSkill {
    int id = 0;
    std::string icon, name;    // empty without a row
};

// The one thing that the step from a level of awakening is told by, besides the growth.
struct AwakeningNews {
    enum Kind { Nothing, BattleSkill, DuelSkill, Gift } kind = Nothing;
    AwakenedSkill oldSkill, newSkill;
    std::string giftName, giftText;

    bool isSkill() const { return kind == BattleSkill || kind == DuelSkill; }
};
AwakeningNews newsOfStep(int heroId, int from);

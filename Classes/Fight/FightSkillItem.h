// A button for one of the lord's three skills, under a disc that shows how long it still cools. No battle uses it.
#pragma once

#include "stage/Node.h"

class FightEffect;
namespace stage {
class ProgressTimer;
}

enum class FIGHT_SKILL { A, B, C };

class FightSkillItem : public stage::Node {
public:
    static FightSkillItem* create() { return stage::create<FightSkillItem>(); }
    FightSkillItem();
    ~FightSkillItem() override;

    void setType(FIGHT_SKILL);    // and it begins to cool
    void setPercent(float ready);

private:
    Ref<FightEffect> glowEffect_;
    Weak<stage::ProgressTimer> cdBar_;
};

// The lord's skills of three kinds, and the one of each that he takes into battle.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

struct RoleSkill;

class SkillLayer : public Screen<SkillLayer> {
public:
    static void describe(Spec&);
    void refresh();
    void equipSkill(int skillId);    // one of another kind changes nothing

private:
    static constexpr int kinds = 3;

    void scrollUp(int kind);
    void scrollDown(int kind);
    void openSlot(int kind);
    void choose(int skillId);
    void fillList(int kind);

    int shown_[kinds] = {};    // in the slots
    Bound<MenuItemImage> slot_[kinds] = {{*this, "miSkillA"}, {*this, "miSkillB"}, {*this, "miSkillC"}};
    Bound<NewScrollViewV2> list_[kinds] = {{*this, "svA"}, {*this, "svB"}, {*this, "svC"}};
};

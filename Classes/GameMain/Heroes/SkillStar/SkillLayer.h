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

    void loaded() override { every(0.1f, &Self::showArrows); }
    void showArrows();
    void scrollUp(int kind);
    void scrollDown(int kind);
    void openSlot(int kind);
    void choose(int skillId);
    void fillList(int kind);

    int shown_[kinds] = {};    // in the slots
    Bound<MenuItemImage> slot_[kinds] = {{*this, "miSkillA"}, {*this, "miSkillB"}, {*this, "miSkillC"}};
    Bound<MenuItem> up_[kinds] = {{*this, "upA"}, {*this, "upB"}, {*this, "upC"}};
    Bound<MenuItem> down_[kinds] = {{*this, "downA"}, {*this, "downB"}, {*this, "downC"}};
    Bound<NewScrollViewV2> list_[kinds] = {{*this, "svA"}, {*this, "svB"}, {*this, "svC"}};
};

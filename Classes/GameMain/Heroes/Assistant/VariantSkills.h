// The skills that a variant has by its rarity: none, or up to three. 300 x 100.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct HeroTableData;

class VariantSkills : public Screen<VariantSkills> {
public:
    void show(const HeroTableData&);

private:
    BIND(Node, Tip_SkillEmpty)
    BoundList<Node> places_{*this, "NodeSkill%d", 0, 2};
    BoundList<Sprite> icons_{*this, "skillIcon%d", 0, 2};
};

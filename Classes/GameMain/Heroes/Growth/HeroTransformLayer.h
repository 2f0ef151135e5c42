// The older way to awaken a hero: when a stage of his stars is full, items open the next.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

struct ItemCount;

class HeroTransformLayer : public Screen<HeroTransformLayer> {
public:
    static void describe(Spec&);
    void embed();    // only its panel, 600 x 400 on a dark ground
    void setData(int64_t hero);
    void showSucceed() { setData(hero_.uuid); }

private:
    void showNextLevel(const Hero&);
    void showCost(int slot, const ItemCount*);
    void DoTransform();
    void tellOfSkill(int levelsAhead);
    void tellOfCost(int number);
    void goBack();

    HeroRef hero_;
    BIND(Node, NodePage, NodePanel, NodeFigure, NodeNext, Tip_Highest, notice, Transform)
    BIND(Label, old_wakeLv, new_wakeLv, old_zizhi, new_zizhi, nextName)
    BIND(MenuItemImage, pveskill, pvpskill)
    BoundList<Node> cost_{*this, "ItemBg%d", 1, 3};
    BoundList<Sprite> costIcon_{*this, "UseHeroHeadImage%d", 0, 2};
    BoundList<Label> costName_{*this, "UseHeroHeadName%d", 0, 2}, costCount_{*this, "UseHeroHeadNum%d", 0, 2};
};

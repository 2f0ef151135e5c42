// Over a tower that was touched: how far it reaches, how strong it is, and how it fights. It goes by itself.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Tower;

class TowerOperationPanel : public Screen<TowerOperationPanel> {
public:
    static void describe(Spec& s) { s.file("HeroTypeChange"); }

    int slot = 0;
    void setTowerPosition(Point);
    void setAttackRangeValue(float range);
    void setHeroInfo(Tower&);

    void removeLater(float delay, bool force = false);    // only `force` changes a time that is set
    void undoRemove();

    void tearHandler();
    void upLevelHandler();

private:
    void onRemoveSelf(float);

    Weak<Tower> tower_;
    bool removing_ = false;
    BIND(Node, AttackRange, menuBg, nameBg)
    BIND(Label, HeroPower, heroType, HeroDes1, HeroDes2)
};

// The cells in which a list tells what heroes of a special type add to their line-up. Each is 520 wide.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

// The type, and whether the line-up has any of it.
class FightHeroTypeAddCCB1 : public Screen<FightHeroTypeAddCCB1> {
public:
    void setData(int heroType, int count);

private:
    BIND(Sprite, IMGType4, IMGLight, IMGDark)
    BIND(Node, NodeAct, NodeUn)
};

// In which battles the rows below count.
class FightHeroTypeAddCCB2 : public Screen<FightHeroTypeAddCCB2> {
public:
    void setData(bool inDuels);

private:
    BIND(Sprite, pvp, pve)
};

// What so many of them add.
class FightHeroTypeAddCCB3 : public Screen<FightHeroTypeAddCCB3> {
public:
    void setData(int count, bool active, const std::vector<HeroZhenRongBuff>&);

private:
    BIND(Label, Title)
    BoundList<Label> lines{*this, "Attr%d", 1, 3};
};

// One in each line, as far as there are lines.
void showLineUpBonuses(const BoundList<Label>& lines, const std::vector<HeroZhenRongBuff>&, Color);

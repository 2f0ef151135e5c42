// The moving parts of a duel's display.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// A bar of HP that reads green down to two thirds of its length, then yellow, then red.
class PvpBattleBlood : public Screen<PvpBattleBlood> {
public:
    void setFlipX(bool mirrored);    // makes the bars
    void initMaxHp(int maxHp, int hp);
    void moveTo(int hp);

    static float getHpPercent(int hp, int maxHp);    // the share of its length: the last HP take more of it

private:
    void scaleBlood(ProgressTimer&, float share, float threshold);

    int maxHp_ = 1;
    Weak<ProgressTimer> bars_[3];    // each lies on the one before
    BIND(Sprite, spRed, spYellow, spGreen)
    BIND(Node, spBg)
};

class PvpBattleHero : public Screen<PvpBattleHero> {
public:
    void setHeroData(int heroId);
    void setDead(bool);
    void setCurrent(bool);

private:
    BIND(Sprite, spIcon, spBgImage, spPointer, spDefeated)
};

// The heads of one side. Places that it doesn't have are ignored.
class PvpBattleHeroList : public Screen<PvpBattleHeroList> {
public:
    void setHeroes(const std::vector<int>& heroIds);
    void setHeroDead(int place) { heads[place]->setDead(true); }
    void setHeroCurrent(int place);
    Point getHeroPoint(int place) const { return heads[place]->getPosition(); }

private:
    BoundList<PvpBattleHero> heads{*this, "ccbHero%d", 1, 8};
};

// The mark of one bout of a series.
class PvpBattle_PeakCCB : public Screen<PvpBattle_PeakCCB> {
public:
    static void describe(Spec& s) { s.timelines("idle"); }
    void setData(std::optional<bool> won);    // none: undecided
    void reveal(bool won);                    // after its animation

private:
    BIND(Node, NodeING, NodeWin, NodeLose)
};

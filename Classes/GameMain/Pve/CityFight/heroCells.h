// Heroes for hire: one of the eight places of a line-up, and the rows in which they are offered.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/CityFights.h"

// A place, 136 x 96.
class PveNewHeroCostCCB : public Screen<PveNewHeroCostCCB> {
public:
    static void describe(Spec& s) { s.click("buttonClick", &Self::buttonClick, "button"); }
    void setData(const CityMode&, int heroId, const Callback<int>& tapped = {});    // 0: nobody. A tap counts once

private:
    void buttonClick();

    int heroId_ = 0;
    Callback<int> tapped_;
    BIND(Label, CostNum)
    BIND(Sprite, icon, heroPro)
    BIND(Node, heropronode, lblNoHero)
    BIND(MenuItem, button)
};
using HeroPlaces = BoundList<PveNewHeroCostCCB>;

// A hero, 270 x 140.
class PveNewHeroCCB : public Screen<PveNewHeroCCB> {
public:
    static void describe(Spec& s) {
        s.click("shangxiazhenClick", &Self::shangxiazhenClick, {"shangzhen", "xiazhen"})
            .click("wujiangClick", &Self::wujiangClick, "button");
    }
    void setData(const CityMode&, int city, int heroId);
    void showPlace();    // whether he is in the line-up

private:
    void shangxiazhenClick();
    void wujiangClick();

    const CityMode* mode_ = &newCities;
    int city_ = 0, heroId_ = 0;
    BIND(Label, heroname, CostNum, nosalecostnum, salecost)
    BIND(BitmapLabel, zhandouli)
    BIND(Sprite, icon, heroPro)
    BIND(Node, zhengchangcost, onsalecost, pvenewhave, pvenewsale, pvenewsale2, spFight, NodeUp, NodeDown)
    BIND(MenuItem, button, shangzhen, xiazhen)
};

// Two of them side by side.
class PveNewHeroInfoCCB : public Screen<PveNewHeroInfoCCB> {
public:
    void setData(const CityMode&, int city, std::span<const int> heroIds);
    void showPlaces();

private:
    BoundList<PveNewHeroCCB> hero{*this, "hero%d", 1, 2};
};

enum class CityMove { Up = 1, Down = 2 };    // as the server knows it
void askForHero(const CityMode&, int city, CityMove, int place, int heroId);
void askForTactic(const CityMode&, int city, CityMove, int place, int tacticId);

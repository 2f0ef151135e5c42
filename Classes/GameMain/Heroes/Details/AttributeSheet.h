// All values of a hero in two columns. Pages embed it, 520 x 330 on paper: <include file="UI/AttributeSheet"/>.
#pragma once

#include "Classes/GameMain/Heroes/Details/FourLabels.h"

class Hero;
struct HeroTableData;

class AttributeSheet : public Screen<AttributeSheet> {
public:
    // They differ in their formats, and in what growth means.
    void showOnPage(const Hero&);              // his own, as far as he is awakened
    void showInPopUp(const Hero&);             // that of his aptitude
    void showOfTable(const HeroTableData&);    // at his first level

    struct Values {
        double attack{}, armor{}, hp{}, speed{}, penetration{}, tenacity{};
        double critical{}, antiCritical{}, criticalDamage{}, skill{}, hit{}, dodge{};
        double attackSpeed{}, range{}, hurtAdd{}, pveHurt{};    // as a tower
    };

private:
    enum Form { OnPage, InPopUp, OfTable };
    void show(const Values&, Form);
    void showGrowthOfAptitude(int aptitude);

    BIND(Node, NodePVEHurt)
    FourLabels growth_{*this, "lblGrowAttack", "lblGrowDefense", "lblGrowBlood", "lblGrowSpeed"};
};

// All values of a hero in two columns. Pages embed it, 520 x 330 on paper: <include file="UI/AttributeSheet"/>.
#pragma once

#include "Classes/GameMain/Heroes/Details/FourLabels.h"

class Hero;
struct HeroTableData;

class AttributeSheet : public Screen<AttributeSheet> {
public:
    // They differ in their formats.
    void showOnPage(const Hero&);
    void showInPopUp(const Hero&);
    void showOfTable(const HeroTableData&);    // at his first level

    struct Values {
        double attack{}, armor{}, hp{}, speed{}, penetration{}, tenacity{};
        double critical{}, antiCritical{}, criticalDamage{}, skill{}, hit{}, dodge{};
        double attackSpeed{}, range{}, hurtAdd{}, pveHurt{};    // as a tower
    };

private:
    enum Form { OnPage, InPopUp, OfTable };
    void show(const Values&, Form);
    void showGrowthShortly(const std::array<double, 4>&);

    BIND(Node, NodePVEHurt)
    FourLabels growth_{*this, "lblGrowAttack", "lblGrowDefense", "lblGrowBlood", "lblGrowSpeed"};
};

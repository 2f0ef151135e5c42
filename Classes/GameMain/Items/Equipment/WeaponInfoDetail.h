// Panels that each show one side of a piece, 544 wide. Any layout may hold them; so far only the first is held by one.
#pragma once

#include "Classes/GameMain/Items/Equipment/SuitTiers.h"

class WeaponInfoPanel : public NodeNameLayer {
public:
    void setEquipUUID(int64_t);    // one that the player owns
    void setEquipItemId(int);      // a new one

private:
    virtual void show(const Equip*) = 0;    // null: there is no such piece
};

// Its figures, and the ways to promotion, to the forges and to refining.
class WeaponInfoDetail1 : public Screen<WeaponInfoDetail1, WeaponInfoPanel> {
public:
    static void describe(Spec&);
    void showOnlyWays() { NodeFacts->setVisible(false); }    // they are its lowest 60

private:
    void show(const Equip*) override;
    void showFacts(const Equip&);
    void showWays(const Equip&);
    void RedBtn();
    void OrangeBtn();
    void duanzaoBtn();
    void menuCallbackPromote();

    int64_t uuid_ = 0;
    BIND(Node, NodeFacts, NodeFigures, miPromote)
    BIND(MenuItem, duanzao)
    BIND(Sprite, equipBigIcon, spPromotion)
    BIND(Label, equipName, equipLv, pinjieValue, equipAttrName, equipAttrValue, Name_perStrength, Value_perStrength)
    BoundList<Sprite> star_{*this, "star%db", 1, 5};
};

class WeaponInfoDetail2 : public Screen<WeaponInfoDetail2, WeaponInfoPanel> {
    void show(const Equip*) override;

    BIND(Label, words)
};

// Its suit, with the names of the pieces.
class WeaponInfoDetail3 : public Screen<WeaponInfoDetail3, WeaponInfoPanel> {
    void show(const Equip*) override;
    virtual SuitTiers::Style style() const;

    BIND(Label, name)
    BIND(SuitTiers, tiers)
    BoundList<Label> piece_{*this, "piece%d", 1, 4};
};

class WeaponInfoDetail3New : public Screen<WeaponInfoDetail3New, WeaponInfoDetail3> {
    SuitTiers::Style style() const override;
};

// How far it is refined, and what some levels bring besides.
class WeaponInfoDetail4 : public Screen<WeaponInfoDetail4, WeaponInfoPanel> {
    void show(const Equip*) override;

    BIND(Label, Stage, attribute1, attribute2)
    BoundList<Label> level_{*this, "level%d", 1, 4}, gift_{*this, "gift%d", 1, 4};
};

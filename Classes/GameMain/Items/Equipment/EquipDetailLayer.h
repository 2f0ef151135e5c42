// Two older pop-ups around one piece, which no button opens: its details with one strike at a time, and its transformation.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ItemRef.h"

// Only declared, since a pointer to it is all this header needs; code that reads a row has to
// include the table's own header.
struct EquipTransformTableData;
namespace protocol {
// Both replies occur below only as reference parameters, so declarations are enough and the
// protocol header needn't come along with this one.
struct STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE;
struct STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE;
}    // namespace protocol

class EquipDetailLayer : public Screen<EquipDetailLayer, PopLayerInterface> {
public:
    static void describe(Spec&);
    void setEquipInfo(const Equip&);
    void setOperatorState() override;    // with its buttons
    void setCheeckState() override;      // only to look at

private:
    void showJewels(const Equip&);
    void EquipStrongClick();
    void EquipReplaceClick();
    void EquipInsertClick() {}    // the smithy transforms equipment
    void InsertClick();
    void Close();
    void LvUpResult(const protocol::STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE&);

    ItemRef<Equip> equip_;
    BIND(Node, NodeButtons, NodeHoles)
    BIND(Sprite, EquipIcon)
    BIND(Label, EquipName, lblRate, lblCost, lblGold2, lblLv, lblValueType, lblValueBase, lblValueExtra)
    Bound<Sprite> jewel_[4] = {{*this, "AttackImg"}, {*this, "DefindImg"}, {*this, "HpImg"}, {*this, "SpeedImg"}};
};

class EquipTransformLayer : public Screen<EquipTransformLayer, PopLayerInterface> {
public:
    static void describe(Spec&);
    void setEquipInfo(const Equip&);

private:
    void showCosts(const EquipTransformTableData*);
    void start();
    void goToSmith();
    void setTransformResult(const protocol::STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE&);

    ItemRef<Equip> equip_;
    BIND(Sprite, miSrcItem, miDstItem)
    BIND(Label, EquipName, DstEquipName, lblSrcLv, lblSrcBaseValue, lblDstValue, lblReturnGold)
    BoundList<Node> cost_{*this, "cost%d", 1, 4};
    // The names count from 1 and the lists from 0: cost1, costIcon1 and costCount1 share index 0,
    // and the fourth set has index 3. The three ranges have to stay equal for an index to mean the
    // same cost in each.
    BoundList<Sprite> costIcon_{*this, "costIcon%d", 1, 4};
    BoundList<Label> costCount_{*this, "costCount%d", 1, 4};
};

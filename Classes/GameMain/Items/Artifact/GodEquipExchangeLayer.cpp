// Before a battle: which divine artifact gives the lord his third skill.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/Items/Artifact/artifacts.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/StaticData/PlayerTables.h"

static int equipped() { return role<RoleEquipment>().artifact.equippedId; }

class GodEquipExchangeLayerCCB : public Screen<GodEquipExchangeLayerCCB> {
public:
    static void describe(Spec& s) { s.click("TakeONBtnClick", &Self::takeOn, "TakeONBtn"); }

    // Runs again on the same cell after a choice, so it sets all three state nodes anew rather
    // than only the one that applies.
    void setData(const ShenQiTableData& artifact, const Callback<int>& chosen) {
        id_ = artifact.id;
        chosen_ = chosen;
        equipIcon->initWithFile(artifact.icon);
        equipName->setString(artifact.name);
        equipDes->setString(artifact.description);
        NodeUNDO->setVisible(!artifacts::owns(id_));
        // Being equipped is not enough: the artifact's skill must also be the lord's third skill
        // now. An owned artifact that is equipped while another skill stands there keeps its
        // button and can be chosen again.
        const bool inUse = id_ == equipped() && artifact.skillId == Role::self()->skillCId;
        NodeTakeON->setVisible(artifacts::owns(id_) && !inUse);
        NodeING->setVisible(inUse);
    }

private:
    void takeOn() { chosen_(id_); }

    int id_ = 0;
    Callback<int> chosen_;
    BIND(Sprite, equipIcon)
    BIND(Label, equipName, equipDes)
    BIND(Node, NodeUNDO, NodeTakeON, NodeING)
};
SCREEN(GodEquipExchangeLayerCCB)

class GodEquipExchangeLayer : public Screen<GodEquipExchangeLayer> {
public:
    static void describe(Spec& s) { s.modal(-767).click("closeBtnClick", &Self::close, "closeBtn"); }
    void show();

private:
    // The shade lies at -1, behind the cells.
    void loaded() override { addChild(ColorLayer::create(black, 80), -1); }
    void menuCallbackSelectIndex(int artifactId);
    void close() { removeFromParent(); }

    BoundList<GodEquipExchangeLayerCCB> cells_{*this, "equip%d", 1, 4};
};
SCREEN(GodEquipExchangeLayer)

Node* calls::makeArtifactChoice() {
    // An id of 0 means that none is equipped. The first artifact is then taken if the lord owns
    // it, before the list is drawn, so that the list starts from that choice.
    if (equipped() == 0 && artifacts::owns(1)) equipArtifact(1);
    GodEquipExchangeLayer* list = GodEquipExchangeLayer::getOneInstance();
    list->show();
    return list;
}

// Cells are filled in the order of the table, so the table may not hold more artifacts than there
// are cells.
void GodEquipExchangeLayer::show() {
    for (int place = 0; const auto [id, artifact] : ShenQiTableData::dataMap)
        cells_[place++]->setData(*artifact, {this, &Self::menuCallbackSelectIndex});
}

void GodEquipExchangeLayer::menuCallbackSelectIndex(int artifactId) {
    equipArtifact(artifactId);
    // The whole list is drawn again, because the artifact laid aside changes its look as well as
    // the new one.
    show();
}

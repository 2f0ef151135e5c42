#include "Classes/Fight/PveRoleSkillLayer.h"

#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(PveRoleSkillLayer)

void PveRoleSkillLayer::describe(Spec& s) {
    s.click("BtnStartClick", &Self::BtnStartClick, "BtnStart")
        .click("BtnQuitClick", &Self::BtnQuitClick, "BtnQuit")
        .click("buzhenBtnClick", &Self::buzhenBtnClick, "buzhenBtn");
}

constexpr float outside = 250;

static void slide(Node& node, Point way) {
    node.runAction(stage::Ease::create(MoveBy::create(0.5f, way), stage::Ease::ElasticOut, 0.8f));
}

void PveRoleSkillLayer::initData() {
    CirclePoint->setPositionY(-855);
    selectHeroNode->setPositionY(-outside);
    GateInfoNode->setPositionY(GateInfoNode->getPositionY() + outside);
    zhanbanBtnNode->setPositionX(zhanbanBtnNode->getPositionX() + outside);
}

void PveRoleSkillLayer::showGateInfoMenu(const std::string& name, int) {
    lblName->setString(name);
    slide(*GateInfoNode, {0, -outside});
}

void PveRoleSkillLayer::hideGateInfoMenu() { slide(*GateInfoNode, {0, outside}); }

void PveRoleSkillLayer::hideOrShowSelectHeroNode(bool hide) {
    selectHeroNode->stopAllActions();
    selectHeroNode->setPositionY(hide ? 0 : -outside);
    slide(*selectHeroNode, {0, hide ? -outside : outside});
}

void PveRoleSkillLayer::hideBuzhenBtn() {
    slide(*buzhenBtn, {outside, 0});
    NodeEffect_buzhenBtn->setVisible(false);
}

void PveRoleSkillLayer::refuseBook(BookUse why, int book) {
    const ItemTableData* row = ItemTableData::getById(book);
    if (why == BookUse::NoUsesLeft && row) toast("PVE_BOOK_NO_TIMES", row->name);
    if (why == BookUse::NoBook) toast("PVE_BOOK_NO_COUNT");
}

void PveRoleSkillLayer::BtnStartClick() { PveFightScene::running()->startGameCallback(); }
void PveRoleSkillLayer::BtnQuitClick() { PveFightScene::running()->backGameBtnClickHandler(); }
void PveRoleSkillLayer::buzhenBtnClick() { PveFightScene::running()->quickBuildTowers(); }

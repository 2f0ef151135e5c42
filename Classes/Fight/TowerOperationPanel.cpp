/*
 * Shows a touched tower's reach, strength and manner of fighting, and lets the player remove or
 * transform it. The battle scene fills the panel and decides when it goes, by a timer that can be
 * called off or overruled. The tower's badges are hidden when it is set, and come back when the
 * panel goes. The two handlers reach the running battle by the slot's number.
 */
#include "Classes/Fight/TowerOperationPanel.h"

#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Director.h"

SCREEN(TowerOperationPanel, "HeroTypeChange")

// The plate with the words stays on the screen when the tower stands at its edge.
void TowerOperationPanel::setTowerPosition(Point at) {
    const Size size = getContentSize();
    setPosition(at - Point{size.width / 2, size.height / 2});
    const float half = menuBg->getContentSize().width / 2, right = stage::director().getWinSize().width - half;
    // On a screen 960 wide, a plate 200 wide over a tower at x 900 goes to 860. Taking off the
    // panel's own position turns that into a place within the panel.
    menuBg->setPositionX(std::max(std::min(at.x, right), half) - getPositionX());
}

void TowerOperationPanel::setAttackRangeValue(float range) {
    // The range is a radius: for 150, a picture 200 wide is scaled by 1.5.
    if (const float width = AttackRange->getContentSize().width; width > 0) AttackRange->setScale(2 * range / width);
}

void TowerOperationPanel::setHeroInfo(Tower& tower) {
    tower_ = &tower;
    tower.showBadges(false, false);
    const Hero* own = tower.isFixed() ? nullptr : tower.getHero();
    HeroPower->setString("%d", own ? RoleAssist::calculateFightPoint_Hero_PvP(*own) : tower.baseAttack());
    heroType->setString(heroTypeName(tower.heroRow().heroType));
    const HeroJobTableData* job = HeroJobTableData::getById(tower.getHeroId());
    HeroDes1->setString(job ? textOr("TOWER_ATTACK_FORMAT", "%s%s%s", job->career1, job->career2, textOf("ATTACK_LANGUAGE"))
                            : "");
    HeroDes2->setString(job ? job->career3 : "");
}

void TowerOperationPanel::removeLater(float delay, bool force) {
    // Without force the first delay stands, so further calls don't prolong the stay.
    if (std::exchange(removing_, true) && !force) return;
    if (delay > 0) scheduleOnce(&TowerOperationPanel::onRemoveSelf, delay);
    else onRemoveSelf(0);    // also while the field is held
}

void TowerOperationPanel::undoRemove() {
    removing_ = false;
    unschedule(&TowerOperationPanel::onRemoveSelf);
}

void TowerOperationPanel::onRemoveSelf(float) {
    // The tower may have left the field before its panel does.
    if (tower_ && tower_->field()) tower_->showBadges(true, tower_->field()->state() == FightState::Placing);
    removeFromParent();
}

void TowerOperationPanel::tearHandler() {
    PveFightScene* battle = PveFightScene::running();
    if (!battle) return;
    battle->removeTower(slot);
    battle->layOutCards();
    Sound::playSound("Sound/jianzhao.ogg");
}

void TowerOperationPanel::upLevelHandler() {
    if (PveFightScene* battle = PveFightScene::running()) battle->transformTower(slot);
}

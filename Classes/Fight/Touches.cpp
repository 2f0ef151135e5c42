// The player's finger on the battlefield: it drags heroes while he places them, and opens the panels of towers.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/TowerOperationPanel.h"
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Director.h"

constexpr float panelStays = 3;

// Gives the id of the nearest slot whose box holds the point, or 0 when none does, so a real slot
// needs an id above 0. Boxes may overlap, hence the distance.
int PveFightScene::getClickTower(Point point) const {
    int nearest = 0;
    float least = std::numeric_limits<float>::max();
    for (const auto& [id, slot] : slots_) {
        // A slot at (200, 100) takes touches from x 150 to 250 and from y 72.5 to 182.5: evenly to
        // both sides, but further up than down.
        const Rect box{slot.at - Point{50, 27.5f}, {100, 110}};
        const float distance = length(point - slot.at);
        if (!box.contains(point) || distance >= least) continue;
        nearest = id;
        least = distance;
    }
    return nearest;
}

// ================================================================ The towers' panels

static std::vector<Ref<TowerOperationPanel>> panelsIn(const Node& scene) {
    // The Refs stand in a list of their own, because removeLater can take a panel out of the
    // scene's children while the caller is still looping.
    std::vector<Ref<TowerOperationPanel>> panels;
    for (const Ref<Node>& child : scene.getChildren())
        if (child->getTag() == FightTag::towerPanel)
            if (auto* panel = dynamic_cast<TowerOperationPanel*>(child.get())) panels.emplace_back(panel);
    return panels;
}

TowerOperationPanel* PveFightScene::getTowerOperationPanel() const {
    return dynamic_cast<TowerOperationPanel*>(getChildByTag(FightTag::towerPanel));
}

void PveFightScene::hideGreenCircle(float delay, bool undo) {
    for (const Ref<TowerOperationPanel>& panel : panelsIn(*this)) panel->removeLater(delay, undo);
}

void PveFightScene::openTowerPanel(int slot) {
    // If this slot's panel is still open, its pending removal is called off and no second one is
    // laid over it.
    for (const Ref<TowerOperationPanel>& panel : panelsIn(*this))
        if (panel->slot == slot) return panel->undoRemove();
    Tower* tower = getTower(slot);
    if (!tower || !tower->isVisible() || getChildByTag(FightTag::typeBonus)) return;
    TowerOperationPanel* panel = TowerOperationPanel::getOneInstance();
    panel->slot = slot;
    panel->setTowerPosition(tower->getPosition());
    panel->setAttackRangeValue(tower->getAttackRange());
    panel->setHeroInfo(*tower);
    addUI(panel, FightTag::towerPanel);
}

// About three real seconds at each speed.
static float panelStaysInFight() {
    // The speeds are compared exactly, so the time scale has to come from these same constants.
    // Any other value gets panelStays.
    const float speed = stage::director().getTimeScale();
    return speed == Role::pveSpeedFactor    ? 4.5f
           : speed == Role::pveSpeedFactor3 ? 6
           : speed == Role::pveSpeedFactor4 ? 7.5f
                                            : panelStays;
}

// ================================================================ The four phases

bool PveFightScene::ccTouchBegan(stage::Touch& touch) {
    const int slot = getClickTower(convertToNodeSpace(touch.location));
    // In a fight the touch is claimed even if it opens nothing, because its end starts the time
    // after which the panels go.
    if (state_ == FightState::Fighting) {
        if (!panel_->isCastingRoleSkill() && !panel_->isPVEPaused()) openTowerPanel(slot);
        return true;
    }
    // Only one finger places heroes. Others are refused until resetMoveHeroState frees finger_.
    if (state_ != FightState::Placing || finger_) return false;

    // The wheel is asked first, so a card that lies over a slot wins the touch.
    if (const Hero* hero = heroBar().getTouchHeadByPTouch(touch)) {
        drag_ = {.from = Drag::Bar, .hero = hero};
    } else if (const Tower* tower = getTower(slot)) {
        openTowerPanel(slot);
        // A fixed tower shows its panel but can't be dragged. The touch is refused, so no end will
        // follow, and the panel's time has to be set here.
        if (tower->isFixed()) {
            hideGreenCircle(panelStays, false);
            return false;
        }
        drag_ = {.from = Drag::Slot, .hero = tower->getHero(), .slot = slot};
    }
    // The finger is kept even when it hit neither a card nor a tower, since it may turn out to be
    // a tap on an empty slot.
    finger_ = touch.id;
    return true;
}

void PveFightScene::ccTouchMoved(stage::Touch& touch) {
    if (state_ != FightState::Placing || finger_ != touch.id) return;
    const bool onBar = drag_.from == Drag::Bar && !drag_.shadow;
    if (onBar) heroBar().updateCardPositionAndZOrder(touch.location);

    const Point way = touch.location - touch.start, at = convertToNodeSpace(touch.location);
    Hero* hero = drag_.hero.get();
    // Up to 10 units from the start nothing is dragged yet. Once there is a shadow, it follows the
    // finger back to the start as well.
    if (!hero || (!drag_.shadow && length(way) <= 10)) return;
    // A way of (40, 10) turns the wheel, as 10 is less than 12, while (40, 15) pulls the hero out.
    // With the hero cleared, the rest of this touch can only turn the wheel.
    if (onBar && (hero->picked || std::abs(way.y) < 0.3f * std::abs(way.x))) {    // the finger turns the wheel
        drag_.hero = {};
        return;
    }
    moveSelectHeroHead(at);

    constexpr float aboveBar = 100;
    // A hero from the wheel counts as lifted once he is above 100, one from a slot as soon as he
    // has a shadow. The flag stays set for the whole drag, so the steps below run once.
    if (drag_.lifted || (drag_.from == Drag::Bar && at.y <= aboveBar)) return;
    drag_.lifted = true;
    if (drag_.from == Drag::Bar) {
        heroBar().SelectOneHero(hero);
    } else {
        // The tower leaves at once, but drag_.slot still tells dropHero where a swapped hero can
        // go.
        removeTower(drag_.slot);
        hideGreenCircle(0, true);
    }
    panel_->hideOrShowSelectHeroNode(true);
}

void PveFightScene::ccTouchEnded(stage::Touch& touch) {
    if (state_ == FightState::Fighting) return hideGreenCircle(panelStaysInFight(), false);
    if (state_ != FightState::Placing || finger_ != touch.id) return;
    const int slot = getClickTower(convertToNodeSpace(touch.location));
    // This test and dropHero both read drag_, which endDrag empties, so they come before it. The
    // picker opens after it.
    const bool tapsEmptySlot =
        drag_.from == Drag::Nowhere && slot > 0 && !getTower(slot) && isClick(length(touch.location - touch.start));
    if (drag_.lifted) dropHero(slot);
    endDrag();
    if (tapsEmptySlot) buildNewTowerProgress(slot);
}

void PveFightScene::ccTouchCancelled(stage::Touch& touch) {
    // A cancelled drag builds nothing: a hero already lifted from his slot stays free.
    if (state_ == FightState::Placing && finger_ == touch.id) endDrag();
    else hideGreenCircle(panelStays, false);
}

// ================================================================ Dragging

static Node* shadowOf(const Hero& hero, bool asTower) {
    if (asTower) return Tower::create(towerOfHero(hero, 0, 0), {});
    if (!hero.row) return nullptr;
    GameObjAvataSpine* figure = GameObjAvataSpine::create();
    figure->Load(hero.row->figure, true);
    figure->setScale(0.5f);
    return figure;
}

void PveFightScene::moveSelectHeroHead(Point at) {
    if (!drag_.shadow) {
        drag_.shadow = shadowOf(*drag_.hero.get(), drag_.from == Drag::Slot);
        addChild(drag_.shadow.get(), FightZ::ui);
    }
    if (drag_.shadow) drag_.shadow->setPosition(at);
}

// Beside a slot, or on a fixed tower, he goes back to the wheel. So does the one whom he replaces, unless they can swap.
void PveFightScene::dropHero(int slot) {
    const Tower* there = getTower(slot);
    if (slot < 1 || !drag_.hero || (there && there->isFixed())) return;
    // He is read before the build, which takes his tower away.
    Hero* other = there ? there->getHero() : nullptr;
    buildNewTower(drag_.hero.get(), slot, {});
    if (!other) return;
    // When a hero from slot 2 lands on 5, the one from 5 is built on 2, empty since the lift. A
    // hero from the wheel leaves no slot behind, so the replaced one stays free.
    if (drag_.slot > 0) buildNewTower(other, drag_.slot, {});
    hideGreenCircle(0, true);
}

void PveFightScene::endDrag() {
    resetMoveHeroState();
    hideGreenCircle(panelStays, false);
    layOutCards();
}

void PveFightScene::resetMoveHeroState() {
    // The drag is taken out first, so whatever is called below finds drag_ already empty.
    // quickBuildTowers and followNewBag also come here in the middle of a drag.
    const Drag ended = std::exchange(drag_, {});
    finger_.reset();
    heroBar().setFinallyCardsShow();
    // A hero whom dropHero has placed has an assignGroup by now. One without it is given back to
    // the wheel.
    if (Hero* hero = ended.hero.get(); hero && !hero->assignGroup) heroBar().UnSelectOneHero(hero);
    if (ended.shadow) ended.shadow->removeFromParent();
    // This undoes the call with true that ccTouchMoved made at the lift.
    if (ended.lifted && state_ == FightState::Placing) panel_->hideOrShowSelectHeroNode(false);
}

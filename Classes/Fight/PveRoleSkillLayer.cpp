/*
 * Binds the panel's buttons and moves its groups in and out around the fight. initData must come
 * first: it stores the battle and its rules, decides which buttons exist for this player, and
 * parks several groups 250 outside. The later methods slide them by that same distance, relative
 * to where they stand, so each coming needs its matching going. startGame swaps the placing
 * controls for those of the fight, and endGame disables what could still disturb the result.
 */
#include "Classes/Fight/PveRoleSkillLayer.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Fight/Panel/speeds.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/TouchMaskLayer.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "base/UserDefaults.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

SCREEN(PveRoleSkillLayer)

// Layouts may hold effects of the lord's skills under this name.
class PvePlayerSkillEffectLayer : public stage::Layer {
public:
    static PvePlayerSkillEffectLayer* create() { return stage::create<PvePlayerSkillEffectLayer>(); }
};
LAYOUT_CLASS(PvePlayerSkillEffectLayer)

void PveRoleSkillLayer::describe(Spec& s) {
    // The speed buttons are named 1speedclick to 4speedclick, following speedCount. RePlay and
    // ExitGame share wayOutClick and differ only in the PanelRules value handed to it.
    s.click("BtnStartClick", &Self::BtnStartClick, "BtnStart")
        .click("BtnQuitClick", &Self::BtnQuitClick, "BtnQuit")
        .click("buzhenBtnClick", &Self::buzhenBtnClick, "buzhenBtn")
        .click("bingshuBtnClick", &Self::bingshuBtnClick, "bingshuBtn")
        .click("GodEquipBtnClick", &Self::GodEquipBtnClick, "GodEquipBtn")
        .click("TypeAddBtnClick", &Self::TypeAddBtnClick, "TypeAddBtn")
        .click("zhanbaoBtnClick", &Self::zhanbaoBtnClick, "zhanbaoBtn")
        .clickEach("%dspeedclick", 1, speedCount, &Self::speedClick)
        .click("menuCallbackVol", &Self::menuCallbackVol, "miVol")
        .click("PveMenu", &Self::popMenu, "PveMenuBtn")
        .click("BackGame", &Self::backGame)
        .click("RePlay", &Self::wayOutClick, {}, PanelRules::Restart)
        .click("ExitGame", &Self::wayOutClick, {}, PanelRules::Leave)
        .timelines("yici", "henduoci");
}

// ================================================================ How things come and go

constexpr float outside = 250;

static void slide(Node& node, Point way) {
    node.runAction(stage::Ease::create(MoveBy::create(0.5f, way), stage::Ease::ElasticOut, 0.8f));
}

static void slideIn(Node& node, Point way) {
    // Steps back by the way first, so the node ends where it stood: from y 600 with a way of -250
    // it starts at 850 and slides down to 600.
    node.setPosition(node.getPosition() - way);
    node.setVisible(true);
    slide(node, way);
}

// Overshoots to 1.1 and settles at 1 after 0.3 seconds; a different scale from the layout is lost.
void popIn(Node& node) {
    node.setScale(0);
    node.runAction(Sequence::create({ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.1f, 1)}));
}

// ================================================================ Setting up

// Under the pause menu only the button for the sound takes taps.
void PveRoleSkillLayer::loaded() {
    constexpr int menuPriority = -513;
    TouchMaskLayer* mask = TouchMaskLayer::create();
    // -512, one behind the menu's -513, so that the menu's items get a tap first and the mask
    // takes the rest.
    mask->setTouchPriority(menuPriority + 1);
    PveMenuLayer->addChild(mask);
    setMenuChildrenTouchPriority(&*PveMenuLayer, menuPriority);
    if (auto* menu = dynamic_cast<stage::Menu*>(miVol->getParent())) menu->setTouchPriority(menuPriority);
}

void PveRoleSkillLayer::initData(PveFightScene& battle, const PanelRules& rules) {
    // Both are stored before the set-up calls, since setUpButtons reads rules_.
    battle_ = &battle;
    rules_ = rules;
    setUpSkills();
    setUpButtons();
    CirclePoint->setPositionY(-855);
    selectHeroNode->setPositionY(-outside);
    // Relative to the layout, unlike the two lines above: a node at 700 waits at 950 until
    // showGateInfoMenu brings it down by 250. A second initData would push it out further.
    GateInfoNode->setPositionY(GateInfoNode->getPositionY() + outside);
    zhanbanBtnNode->setPositionX(zhanbanBtnNode->getPositionX() + outside);
    nodeFamily->setVisible(rules.forGuild);
    // Guild battles run at their fixed speed from the start, placing included. The scene puts the
    // director back to 1 when it leaves.
    if (rules.forGuild) stage::director().setTimeScale(timeScaleOf(rules.fixedSpeed));
}

// Once on each device.
static void pointOutArtifacts(Node& button) {
    constexpr int shineSpine = 330;
    constexpr const char* seen = "GodEquipBtnShowEffect";
    Node* shine = userDefaults().getBool(seen) ? nullptr : SpineMaker::createSpine(shineSpine);
    // Leaves before the flag is stored, so a shine that couldn't be made is tried again next time.
    if (!shine) return;
    userDefaults().setBool(seen, true);
    shine->setPosition(button.getContentSize().width / 2, button.getContentSize().height / 2);
    button.addChild(shine);
}

void PveRoleSkillLayer::setUpButtons() {
    constexpr int campaignOfWarBooks = 20;
    const auto open = [](BuildingType function) { return FunctionInterface::isFunctionOpened(function, false); };
    // Needs both the rules of this battle and a cleared campaign 20.
    bingshuBtn->setVisible(rules_.warBooks && isCampaignClear(campaignOfWarBooks));
    buzhenBtn->setVisible(open(Building::QuickBuild));
    NodeEffect_buzhenBtn->setVisible(open(Building::QuickBuild));
    NodeAddBtn->setVisible(open(Building::TypeBonuses));
    nodeReport->setVisible(open(Building::BattleReport) && !rules_.forGuild);
    // Full until startGame lets it run down.
    wavesLeft_ = gauge(*zhanbaoCD, Grow::Radial);
    wavesLeft_.set(1, 1);

    menuInUse_ = !rules_.forGuild;
    PveMenuBtn->setVisible(menuInUse_);
    setVolBtnImg();
    GodEquipBtn->setVisible(!role<RoleEquipment>().artifact.ids.empty());
    if (GodEquipBtn->isVisible()) pointOutArtifacts(*GodEquipBtn);
}

// ================================================================ While placing

void PveRoleSkillLayer::showGateInfoMenu(const std::string& name, int level) {
    lblName->setString(name);
    lblLv->setString("%d", role<RoleCampaign>().pveElite ? 1 : level);
    slide(*GateInfoNode, {0, -outside});
}

void PveRoleSkillLayer::hideGateInfoMenu() { slide(*GateInfoNode, {0, outside}); }

void PveRoleSkillLayer::hideOrShowSelectHeroNode(bool hide) {
    // Stops a slide under way and sets the starting point outright, so quick changes don't add up.
    // Showing goes from -250 to 0, hiding from 0 to -250.
    selectHeroNode->stopAllActions();
    selectHeroNode->setPositionY(hide ? 0 : -outside);
    slide(*selectHeroNode, {0, hide ? -outside : outside});
}

void PveRoleSkillLayer::hideBuzhenBtn() {
    slide(*buzhenBtn, {outside, 0});
    // The scene hangs its free-slot hint in this node, so hiding it keeps the hint away even when
    // updateTip turns it on.
    NodeEffect_buzhenBtn->setVisible(false);
}

void PveRoleSkillLayer::hideShenQiBtn() { slide(*GodEquipBtn, {outside, 0}); }

// ================================================================ In the fight

void PveRoleSkillLayer::startGame(int lastWaveSeconds) {
    dealSkills();    // he may have changed his artifact
    slideIn(*nodeTop, {0, -outside});
    slideIn(*nodeSkills, {outside, 0});
    beginSpeed();
    // Empties evenly over the time up to the last wave: with 120 seconds it stands at 50 after 60.
    // The timer can be missing, and then nothing runs.
    if (wavesLeft_.timer()) wavesLeft_.timer()->runAction(stage::ProgressFromTo::create(float(lastWaveSeconds), 100, 0));
    bingshuBtn->setVisible(false);
    nodeBook->setVisible(false);
    lblBuzhen->setVisible(false);
    lblZhandou->setVisible(true);
    nodeDamage->setVisible(true);
}

void PveRoleSkillLayer::endGame() {
    skillC->end();
    dropFinger();
    // The menu, sound and speed buttons stay in view but take no more taps.
    PveMenuBtn->setEnabled(false);
    miVol->setEnabled(false);
    for (const Slot<MenuItem>& button : speedButtons) button->setEnabled(false);    // the result is shown at ease
    zhanbanBtnNode->setVisible(false);
}

void PveRoleSkillLayer::hideHasLayerMenu(bool hide) {
    // Once the menu is out of use, hide = false no longer brings its button back.
    if (menuInUse_) PveMenuBtn->setVisible(!hide);
    zhanbanBtnNode->setVisible(!hide);
}

void PveRoleSkillLayer::withdrawMenus() {
    // Must run while menuInUse_ is still true; the other way round the menu button would be
    // skipped and stay visible.
    hideHasLayerMenu(true);
    menuInUse_ = false;
}

void PveRoleSkillLayer::louguai() { playWarning("yici"); }
void PveRoleSkillLayer::zhugongDying() { playWarning("henduoci"); }

void PveRoleSkillLayer::playWarning(const char* timeline) {
    // A layout without timelines has no player, and the warning is then left out.
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
}

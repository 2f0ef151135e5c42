// The assistants: heroes who stand beside the line-up, lend it a share of their values, and complete its bonds.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/kit/Heroes/HeroAssistantCCB.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Estate.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/TowerClimbRules.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"

// Shows the slots of the assistants above the heroes of the line-up and sends the player's picks
// to the server. fleshUI first lays out the slots and then puts the heroes into them. Two notes in
// RoleHeroes tie the steps together: relationPos, the slot a pick is meant for, and
// assistantsOpenedFrom, the page that leave() goes back to. A pick is drawn only when the reply
// reaches showPlaced.
class HeroAssistantHelpWord : public Screen<HeroAssistantHelpWord> {};
SCREEN(HeroAssistantHelpWord)

class HeroAssistantHelp : public Help<HeroAssistantHelp> {};
SCREEN(HeroAssistantHelp)

class HeroAssistantLayer : public Screen<HeroAssistantLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("backBtnClick", &Self::leave).click("helpClick", &Self::openHelp); }
    void fleshUI();

private:
    void loaded() override { setOperatorState(); }
    void refreshVecHero();
    void leave();
    void openHelp() { mainScene().enterHeroAssistantHelp(); }

    // Bound to the nodes Hero1 to Hero8, so index 0 is Hero1.
    BoundList<HeroAssistantCCB> lineUp_{*this, "Hero%d", 1, 8};
    BIND(NewScrollViewV2, listAssistant)
    BIND(BitmapLabel, lblPower)
};
SCREEN(HeroAssistantLayer)

// ---- Opening

// The tower whose page this is, or none.
static std::optional<int> towerOf(GameMainLayerState page) {
    // 0 is a tower as well, which is why no match is told by an empty optional and not by a
    // number.
    for (int type = 0; type < towers::last; ++type)
        if (page == towers::tower(type).page) return type;
    return {};
}

// After a look at one of them they aren't opened anew.
void GameMainScene::enterHeroAssistantLayer(int anew) {
    if (!serverAllows(Module::Assistant)) return;
    // Noted before the page changes below. Coming back from a hero's page passes 0 and keeps the
    // first note; otherwise leave() would lead to that page instead of, say, the tower.
    if (anew) role<RoleHeroes>().assistantsOpenedFrom = int(pageState());
    if (getFightHeroInfoAssistant()) calls::returnToLineUp();    // beneath the slots, his page would count as the current one
    if (auto* s = pop<HeroAssistantLayer>(1)) {
        s->setVisible(true);
        s->fleshUI();
        setDialogState(*s, Page::Assistant);
        showMenu(true);
    }
}

// After a pick the slots are in front again.
void GameMainScene::refreshHeroAssistantLayer() {
    // The slots aren't redrawn here, as the server hasn't answered yet; showPlaced does it when
    // the result is 0.
    if (shownScreen<HeroAssistantLayer>()) showMenu(true);
    else enterHeroAssistantLayer(0);
}

void GameMainScene::enterHeroAssistantHelp() {
    if (auto* s = pop<HeroAssistantHelp>(2, 98)) s->setVisible(true);
}

// ---- Drawing

void HeroAssistantLayer::fleshUI() {
    Role& player = *Role::self();
    // The list has to be built anew before it is read below, or a hero just placed could be
    // missing.
    player.resetRelationHeroList();
    const auto fill = [](HeroAssistantCCB& cell, const HeroAssistantTableData* slot) { cell.setAssistantOpen(*slot); };
    fillList<HeroAssistantCCB>(*listAssistant, player.getSortHeroAssistantTableData(), fill, {.flow = Flow::Grid, .columns = 4});
    for (const Hero* hero : player.getRelationHeroList()) {
        // Works only after fillList: a hero finds his cell by its tag, which is the number of his
        // slot.
        auto* cell = dynamic_cast<HeroAssistantCCB*>(listAssistant->getNodeContainer()->getChildByTag(hero->info.relationSlot));
        if (!cell) continue;    // he is a guard
        cell->initData(*hero);
        cell->offerForms();
    }
    lblPower->setString("%d", player.getRelationFightPoint());
    refreshVecHero();
}

void HeroAssistantLayer::refreshVecHero() {
    const std::vector<Hero*> heroes = Role::self()->getChosedHeroArray();
    // Goes over the cells, not the heroes, so that cells left over are hidden. With five heroes
    // Hero1 to Hero5 are drawn and Hero6 to Hero8 disappear.
    for (int place = 0; place < lineUp_.size(); ++place) {
        lineUp_[place]->setVisible(size_t(place) < heroes.size());
        if (size_t(place) >= heroes.size()) continue;
        lineUp_[place]->initChosedHeroData(*heroes[size_t(place)]);
        lineUp_[place]->offerForms();
    }
}

// ---- Taps

void HeroAssistantLayer::leave() {
    const GameMainLayerState from{role<RoleHeroes>().assistantsOpenedFrom};
    // Towers are looked up first, then the ladder; from anywhere else the way leads to the
    // line-up.
    if (const auto tower = towerOf(from)) mainScene().enterPvpTowerFightLayer(*tower);
    else if (from == Page::Ladder) mainScene().enterPvpRank();
    else calls::returnToLineUp();
}

void calls::placeBesideLineUp(int64_t hero, bool asGuard) {
    // Without a slot noted nothing is sent, but the page asked for is still shown.
    if (const int slot = role<RoleHeroes>().relationPos; slot > 0)
        mainScene().request(STRUCT_NCS_ROLE_SET_RELATION_REQUEST{hero, slot},
                            {.wait = true, .once = true, .log = "SendData STRUCT_NCS_ROLE_SET_RELATION_REQUEST Error!"});
    if (asGuard) calls::showMansionGuards();
    else mainScene().refreshHeroAssistantLayer();
}

// ---- The reply

static void showPlaced(const STRUCT_NCS_ROLE_SET_RELATION_RESPONSE& r) {
    GameMainScene& scene = mainScene();
    // 0 is success, and 1 to 3 are refusals that share one text. Other results give no message and
    // redraw nothing.
    if (r.result >= 1 && r.result <= 3) toast("NCS_ROLE_SET_RELATION_FAIL");
    if (auto* s = shownScreen<HeroAssistantLayer>(); s && r.result == 0) s->fleshUI();
    // Slots beyond the last assistant's belong to the guards, so the mansion is redrawn only for
    // them, and only while it is the current page.
    if (r.result == 0 && scene.m_nLayerState == Page::Mansion &&
        role<RoleHeroes>().relationPos > HeroAssistantCCB::lastAssistantSlot)
        calls::showMansionGuards();
    scene.popTipsAfterUnlockRelation();
}
static const SceneRows shown{showPlaced};

// Steps of play scripts for the tower-defence battle.
#include "app/play/battle.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Lookup.h"
#include "platform/PlayScript.h"

namespace play {

// Throws when no battle runs, so callers use the result without a check of their own.
PveFightScene& battle() {
    if (!PveFightScene::running()) throw Trouble("no battle runs");
    return *PveFightScene::running();
}

// Looks before it waits, so what is done already costs no time. A limit of 60 seconds means 540
// waits of a ninth of a second, then Trouble.
static void waitUntil(bool (*done)(), int seconds, const char* otherwise) {
    constexpr int looksASecond = 9;
    for (int look = 0; !done(); ++look) {
        if (look == seconds * looksASecond) throw Trouble(otherwise);
        wait(1.f / looksASecond);
    }
}

void enterBattle(int campaign, int gate, bool elite) {
    RoleCampaign& chosen = role<RoleCampaign>();
    chosen.pveCampaignId = campaign;
    // Gates count from 1 in scripts and from 0 here. The choice is stored before gateEntry() is
    // asked, since that takes no gate as an argument.
    chosen.pveGateIndex = gate - 1;
    chosen.pveElite = elite;
    if (!PveFightScene::gateEntry()) throw Trouble("there is no such gate");
    mainScene().startPve();
    awaitBattle();
}

void awaitBattle() {
    // running() is tested first: battle() would throw while the scene is still missing.
    waitUntil([] { return PveFightScene::running() && battle().isOnStage(); }, 60, "the battle doesn't load");
    wait(1.5f);
}

stage::Point slotPoint(int slot) {
    const PveFightScene::TowerSlot* found = findIn(battle().slots(), slot);
    if (!found) throw Trouble("there is no such slot");
    return battle().convertToWorldSpace(found->at);
}

void dragCard(int card, stage::Point to) {
    const Node* picture = battle().panel().CirclePoint->getCard(card - 1);
    if (!picture || !picture->isShown()) throw Trouble("there is no such card");
    // The finger goes down 60 above the card's anchor point. drag takes the way to go, not the
    // target, hence the difference.
    const stage::Point from = picture->convertToWorldSpaceAR({0, 60});
    drag(from, to - from);
    wait(0.6f);
}

void fightToTheEnd() {
    waitUntil([] { return battle().isFightEnded(); }, 300, "the fight doesn't end");
    wait(3.2f);
}

static int whole(const Words& w, size_t i) { return int(w.number(i)); }

static void battleStep(const Words& w) {
    if (w.count() > 2 && w.text(2) != "elite") throw Trouble("a gate is elite, or nothing");
    enterBattle(whole(w, 0), whole(w, 1), w.count() > 2);
}

// The slot is looked up first, so an unknown one throws whatever is asked of it. A slot without a
// tower counts as hero 0: "slot 3 holds 0" checks that it is empty.
static void slotStep(const Words& w) {
    const stage::Point at = slotPoint(whole(w, 0));
    if (w.count() == 1) tap(at);
    else if (w.text(1) == "card") dragCard(whole(w, 2), at);
    else if (w.text(1) == "to") drag(at, slotPoint(whole(w, 2)) - at);
    else if (w.text(1) != "holds") throw Trouble("a slot can't do this");
    else if (const Tower* tower = battle().getTower(whole(w, 0)); (tower ? tower->getHeroId() : 0) != whole(w, 2))
        throw Trouble(format("there stands %d", tower ? tower->getHeroId() : 0));
}

static void fightStep(const Words& w) {
    fightToTheEnd();
    // Without an argument any number of stars will do.
    if (w.count() && battle().stars() != whole(w, 0)) throw Trouble(format("it ends with %d stars", battle().stars()));
}

static const Steps steps{
    {"battle", "CAMPAIGN GATE [elite]", battleStep},
    {"slot", "SLOT (a tap), SLOT card NUMBER, SLOT to SLOT, or SLOT holds HERO", slotStep},
    {"fight", "[STARS]", fightStep},
};

}    // namespace play

// Sweeps: a mastered gate is won again without a battle, and each fight's booty becomes a row of a list.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/campaign.h"

constexpr float betweenFights = 0.5f;

// One fight.
class PveGateQuickFightInfoCCB : public Screen<PveGateQuickFightInfoCCB> {
public:
    void show(int number, const std::vector<FightBooties>&);

private:
    void showItem(int slot, int itemId, int count);

    static constexpr int slots = 5;
    BIND(Label, fightTime, lblPlayerEXP, lblGold)
    BoundList<Node> nodeItem{*this, "nodeItem", slots};
    BoundList<Sprite> icon{*this, "item%d", 1, slots};
    BoundList<Label> name{*this, "item%dName", 1, slots}, count{*this, "item%dNameNum", 1, slots};
};
SCREEN(PveGateQuickFightInfoCCB)

// The last row. A tap on it closes the list.
class PveGateEndCCB : public Screen<PveGateEndCCB> {
public:
    static void describe(Spec& s) { s.click("endClick", &Self::endClick); }
    Callback<> tapped;

private:
    void endClick() { tapped(); }
};
SCREEN(PveGateEndCCB)

class PveGateQuickFightInfo : public Screen<PveGateQuickFightInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::closeFight, "btnclose")
            .click("pve_1_Click", &Self::sweepNormal, "pve_1", 1)
            .click("pve_3_Click", &Self::sweepNormal, "pve_3", 2)
            .click("PveElite_1_Click", &Self::PveElite_1_Click, "PveElite_1")
            .click("PveElite_10_Click", &Self::PveElite_10_Click, "PveElite_10")
            .reply(&Self::fought);
    }
    void runFight(int campaign, int gate, int fights, bool elite);

private:
    void loaded() override { setOperatorState(); }
    void start(int fights);
    void sendFight();
    void watchAnswer();
    void addRow(Node*);
    void endRun();
    void showButtons(bool);
    void canClose() { showButtons(true); }
    void closeFight();
    bool affords(int fights);
    bool hasAttempt();
    void sweepNormal(int fights);
    void PveElite_1_Click();
    void PveElite_10_Click();
    void fought(const STRUCT_NCS_PVE_RESULT_RESPONSE&);

    int campaignId = 0, levelIndex = 0, fightsWanted = 0, fightsDone = 0, levelAtStart = 0;
    bool isElite = false, asking = false, levelledUp = false;
    BIND(NewScrollViewV2, ScrollView_Pve)
    BIND(Node, btnclose, normalButtons, eliteButtons)
    BIND(Label, lblChance)
};
SCREEN(PveGateQuickFightInfo)

void GameMainScene::runPveQuickFight(int campaign, int gate, int times, bool elite, int dungeon) {
    if (dungeon > 0) logError("campaign", "dungeons can't be swept yet");
    else if (auto* s = pop<PveGateQuickFightInfo>(2, 1003)) s->runFight(campaign, gate, times, elite);
}

void PveGateQuickFightInfo::runFight(int campaign, int gate, int fights, bool elite) {
    campaignId = campaign;
    levelIndex = gate;
    isElite = elite;
    setVisible(true);
    start(fights);
}

// ---- A run

void PveGateQuickFightInfo::start(int fights) {
    fightsWanted = fights;
    fightsDone = 0;
    levelAtStart = Role::self()->GetRoleValue(RV_LEVEL);
    ScrollView_Pve->clearItem();
    showButtons(false);
    later(betweenFights, &Self::sendFight);
}

void PveGateQuickFightInfo::sendFight() {
    STRUCT_NCS_PVE_RESULT_REQUEST ask{
        .campaignId = uint16_t(campaignId), .gate = uint8_t(levelIndex), .stars = 3, .elite = isElite, .sweep = true};
    ask.digest = generatePveMd5(ask);
    asking = true;
    request(ask, {.wait = true, .log = "FightInfo SendData NCS_PVE_RESULT Error!"});
    every(betweenFights, &Self::watchAnswer);
}

// A failed send, an unreadable reply, a silent server and a cut line all end the wait without a fight.
void PveGateQuickFightInfo::watchAnswer() {
    if (asking && !mainScene().isWaittingLayerOn()) endRun();
}

void PveGateQuickFightInfo::fought(const STRUCT_NCS_PVE_RESULT_RESPONSE& r) {
    if (!std::exchange(asking, false)) return;
    if (r.result != ResultAccepted && r.booties.empty()) {
        toast("SWEEP_REFUSED");
        endRun();
        return;
    }
    auto* row = PveGateQuickFightInfoCCB::createInstance();
    row->show(++fightsDone, r.booties);
    addRow(row);
    if (fightsDone < fightsWanted) later(betweenFights, &Self::sendFight);
    else endRun();
}

void PveGateQuickFightInfo::endRun() {
    asking = false;
    stop(&Self::watchAnswer);
    auto* end = PveGateEndCCB::createInstance();
    end->tapped = {this, &Self::closeFight};
    addRow(end);
    later(betweenFights, &Self::canClose);
    if (Role::self()->GetRoleValue(RV_LEVEL) <= levelAtStart) return;
    levelledUp = true;
    calls::showLevelUpOver(*this, {this, &Self::closeFight});
}

// ---- How it draws itself

void PveGateQuickFightInfo::addRow(Node* row) {
    NewScrollViewV2& list = *ScrollView_Pve;
    list.addItem(row);
    list.alignItemsVertically(false, 0);
    if (list.getContentSize().height > list.getViewSize().height) list.setContentOffset({0, 0});
}

void PveGateQuickFightInfo::showButtons(bool on) {
    btnclose->setVisible(on);
    normalButtons->setVisible(on && !isElite);
    eliteButtons->setVisible(on && isElite);
    lblChance->setString("%d", eliteFightsLeft(campaignId));
}

void PveGateQuickFightInfoCCB::show(int number, const std::vector<FightBooties>& booties) {
    constexpr int ingotsItem = 20;
    fightTime->setString("%d", number);
    for (const auto& slot : nodeItem) slot->setVisible(false);
    int used = 0;
    for (size_t i = 0; i < std::min(booties.size(), size_t(slots)); ++i) {
        const FightBooties& booty = booties[i];
        const DROP_TYPE kind{booty.kind};
        const int item = kind == DropKind::Ingots ? ingotsItem : kind == DropKind::Item ? booty.itemId : 0;
        if (kind == DropKind::Silver) lblGold->setString("%d", booty.count);
        else if (kind == DropKind::Experience) lblPlayerEXP->setString("%d", booty.count);
        else if (item && ItemTableData::getById(item)) showItem(used++, item, booty.count);
    }
}

void PveGateQuickFightInfoCCB::showItem(int slot, int itemId, int amount) {
    nodeItem[slot]->setVisible(true);
    initItemIconWithID(*icon[slot], itemId);
    name[slot]->setString(ItemTableData::getById(itemId)->name);
    count[slot]->setString("x%d", amount);
}

// ---- What each tap does

void PveGateQuickFightInfo::closeFight() {
    stop(&Self::sendFight);
    dismiss();
    mainScene().onPveQuickFightEnd(0);
    if (std::exchange(levelledUp, false)) mainScene().checkLevelOpenAction();
}

// The stamina tip takes the place of this list.
bool PveGateQuickFightInfo::affords(int fights) {
    const CampaignLevel* gate = gateOf(campaignId, levelIndex, isElite);
    if (gate && Role::self()->GetRoleValue(RV_STAMINA) >= gate->stamina * fights) return true;
    closeFight();
    mainScene().enterPveNeedHp(staminaInMall);
    return false;
}

bool PveGateQuickFightInfo::hasAttempt() {
    if (eliteFightsLeft(campaignId) > 0) return true;
    if (vipForMoreEliteFights() > 0) closeFight();
    tellEliteLimit();
    return false;
}

void PveGateQuickFightInfo::sweepNormal(int fights) {
    if (affords(fights) && (fights == 1 || maySweepSeveral())) start(fights);
}

void PveGateQuickFightInfo::PveElite_1_Click() {
    if (affords(1) && hasAttempt()) start(1);
}

void PveGateQuickFightInfo::PveElite_10_Click() {
    if (hasAttempt() && affords(1)) start(eliteSweepsAffordable(campaignId));
}

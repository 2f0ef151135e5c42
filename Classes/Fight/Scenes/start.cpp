// From the main scene into a battle of the campaign, and into the same one again.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Scenes/DaPveFightScene.h"
#include "Classes/Fight/Scenes/RookiePveFightScene.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"
#include "stage/Director.h"

// Elite and ordinary gates count apart, both by the gate's index. A campaign without a record
// gives 0, which the caller takes as no book.
static int warBookOfGate() {
    const RoleCampaign& gate = role<RoleCampaign>();
    const CampaignInfo* record = findIn(Role::self()->campaigns, uint16_t(gate.pveCampaignId));
    return record ? valueIn(gate.pveElite ? record->eliteCounters : record->counters, gate.pveGateIndex) : 0;
}

stage::Scene* PveFightScene::scene(const std::string& gateFile, int campaignId, int level, const std::string& gateName) {
    // The lesson is asked about first, so it goes before the kind of campaign.
    PveFightScene* battle = RookiePveFightScene::teachesAt(campaignId, level) ? RookiePveFightScene::create()
                            : isDungeonCampaign(campaignId)                   ? DaPveFightScene::create()
                                                                              : create();
    stage::Scene* scene = battle->open(gateFile, campaignId, level, gateName);
    // The formation depends on the battle's campaign id and slots, so the battle is opened first.
    battle->buildSavedFormation();
    if (const int book = warBookOfGate(); book > 0) battle->useBookRsp(book);
    return scene;
}

// In the place of the running scene.
static bool enterGate(float fade) {
    // Both entries are looked up before anything is replaced. On failure the running scene stays,
    // and the caller decides what follows.
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(role<RoleCampaign>().pveCampaignId);
    const CampaignLevel* gate = PveFightScene::gateEntry();
    if (!campaign || !gate) return false;
    stage::director().replace(PveFightScene::scene(campaign->battleFile, campaign->id, gate->id, gate->name), fade);
    return true;
}

void PveFightScene::endForLogOut() {
    if (PveFightScene* battle = running()) battle->dealLoginOut();
}

// Ties this kind of battle to its way in, without a fade, and to its end at log-out. startPve
// names only the kind.
static const Battle campaignBattle{FightKind::Campaign, [] { return enterGate(0); }, PveFightScene::endForLogOut};

void GameMainScene::startPve() {
    constexpr ResourceType pveBattle = 3;
    goToBattle(FightKind::Campaign, ResourceLoaderLayer::scene(pveBattle));
}

void GameMainScene::restartPveGame() {
    constexpr ResourceType fromCampaign = 1;
    // The campaign is read afresh from RoleCampaign. If the gate can't be entered, a loading scene
    // replaces the battle instead.
    if (!enterGate(0.5f)) stage::director().replace(ResourceLoaderLayer::scene(fromCampaign));
}

void calls::winCampaignBattle() {
    // A call before the battle has reached Ended changes nothing.
    if (PveFightScene* battle = PveFightScene::running(); battle && battle->state() == FightState::Ended) battle->fightEnd(true);
}

// What a battle tells the server and hears from it, also over a line that breaks meanwhile.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "platform/Analytics.h"
#include "protocol/MessageId.h"
#include "protocol/gift.h"
#include "protocol/role.h"

// ================================================================ Fight points

int PveFightScene::getRolePVEFightPoint() const { return Role::self()->getFightPoint(); }

// A uuid without a hero gives 0.
int PveFightScene::getHeroPVEFightPoint(int64_t uuid) const {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    return hero ? RoleAssist::calculateFightPoint_Hero_PvE(*hero) : 0;
}

// Towers without a hero are left out, so the map has no entry for an empty uuid.
PveFightScene::Powers PveFightScene::powersOfTowers() const {
    Powers powers;
    for (const auto& [slot, tower] : towers())
        if (tower->getHero()) powers[tower->getHeroUUID()] = tower->baseAttack();
    return powers;
}

PveFightScene::Powers PveFightScene::powersWithReserve() const {
    Powers powers = powersOfTowers();
    // emplace keeps what is there: a hero who stands on the field keeps his tower's baseAttack,
    // and only those in reserve get the calculated points. With 500 from the tower and 450
    // calculated, 500 is sent.
    for (const Hero* hero : Role::self()->getChosedHeroArray())
        powers.emplace(hero->info.uuid, getHeroPVEFightPoint(hero->info.uuid));
    return powers;
}

// ================================================================ Before the fight

void PveFightScene::useBook(int bookItemId) {
    // The book is not queued. After the reconnect the player has to choose it again.
    if (offline_) return showReconnect(true);
    const RoleCampaign& gate = role<RoleCampaign>();
    request(STRUCT_NCS_USE_BOOK_REQUEST{gate.pveElite, gate.pveCampaignId, gate.pveGateIndex, bookItemId},
            {.wait = true, .once = true});
}

void PveFightScene::bookAnswered(const STRUCT_NCS_USE_BOOK_RESPONSE& r) {
    if (BookUse(r.result) != BookUse::Allowed) return WarBooks::refuse(BookUse(r.result), r.itemId);
    toast("PVE_BOOK_USE_SUCCEED");
    useBookRsp(r.itemId);
}

// bookId goes into the battle's log at the end. The record is kept per gate, with elite gates
// apart, so that the choice is known beyond this scene.
void PveFightScene::useBookRsp(int bookItemId) {
    bookId = bookItemId;
    for (const auto& [slot, tower] : towers()) tower->playBookEffect(bookItemId);
    const RoleCampaign& gate = role<RoleCampaign>();
    CampaignInfo& record = Role::self()->campaigns[uint16_t(gate.pveCampaignId)];
    (gate.pveElite ? record.eliteCounters : record.counters)[gate.pveGateIndex] = bookItemId;
}

void PveFightScene::sendFormation(const Formation& team) {
    const RoleCampaign& gate = role<RoleCampaign>();
    if (!offline_) request(STRUCT_NC_PVE_SAVE_TEAM_INFO{uint16_t(gate.pveCampaignId), uint8_t(gate.pveGateIndex), team});
}

// Also called after a reconnect. start_ is told of both outcomes, because sendResultInTime waits
// for the start and onReconnectCallback repeats a lost one.
void PveFightScene::sendStartPve() {
    const RoleCampaign& gate = role<RoleCampaign>();
    const STRUCT_NC_PVE_START start{uint16_t(gate.pveCampaignId), uint8_t(gate.pveGateIndex), gate.pveElite};
    if (!offline_ && request(start)) start_.sent();
    else start_.missed();
}

void PveFightScene::reportLessonStep(int stepId) {
    // Kept in order and sent by onReconnectCallback.
    if (offline_) unsentLessonSteps_.push_back(stepId);
    else request(STRUCT_NC_ROLE_JINGFEN_ROOKIESTEP{stepId});
}

// ================================================================ Counting

void PveFightScene::beginSampling() { schedule(&PveFightScene::onSampling, {.interval = 5}); }

void PveFightScene::onSampling(float) {
    // Sampling ends itself here, so no way of ending the fight has to stop it.
    if (isFightEnded()) return unschedule(&PveFightScene::onSampling);
    log_.sampleSkills();
    std::vector<const Enemy*> living;
    for (const Ref<Enemy>& enemy : enemies())
        if (enemy->isAlive()) living.push_back(enemy.get());
    // One living enemy, drawn at random, stands for all in this sample. With none alive the sample
    // is left out, as there is nothing to draw from.
    if (!living.empty()) log_.sampleWalk(*dice.oneOf(living));
}

void PveFightScene::onEnemyDamage(int damage, int, int npcType) { log_.noteDamage(damage, npcType); }
void PveFightScene::onEnemyDie(Enemy& enemy) { log_.noteKill(enemy); }

// Completes the log's summary with what only the scene and the panel know. Call it once the fight
// is over, or the granary's figure is not yet final.
STRUCT_NC_ROLE_PVE_ROUND_END_CHECK PveFightScene::getSafeLog() const {
    STRUCT_NC_ROLE_PVE_ROUND_END_CHECK check = log_.summary(towers());
    check.granaryFull = grainAtStart();
    check.granaryLeft = grain();
    check.warBook = bookId;
    panel_->reportSkills(check);
    return check;
}

// ================================================================ The result

int PveFightScene::latestWaveMs() const { return toInt(latestWaveTime_ * 1000); }

void PveFightScene::reportResult() {
    const RoleCampaign& gate = role<RoleCampaign>();
    STRUCT_NCS_PVE_RESULT_REQUEST result{.campaignId = uint16_t(gate.pveCampaignId),
                                         .gate = uint8_t(gate.pveGateIndex),
                                         .stars = uint8_t(stars_),
                                         .elite = gate.pveElite,
                                         .team = formation(),
                                         .powers = powersWithReserve(),
                                         .gateLength = latestWaveMs(),
                                         .check = getSafeLog()};
    // Must come last: the digest is made from the whole request, and a field changed after it
    // would no longer match.
    result.digest = generatePveMd5(result);
    submit(result);
}

// Called again after a reconnect. Offline it only opens the visible reconnect, whose success leads
// back here.
void PveFightScene::sendFightResult() {
    logInfo("fight", offline_ ? "fight end offline" : "fight end online");
    if (offline_) showReconnect(true);
    else sendResultInTime();
}

// After a start that came late, the server would take an honest victory for too fast.
bool PveFightScene::isResultTooEarly() const {
    constexpr int clocksDiffer = 2;
    // Only a victory with a late start has to wait. The start's age is reckoned 2 seconds short in
    // case the clocks differ: 60 seconds count as 58.
    return stars_ > 0 && start_.wasLate() && !leavesTimeForWaves(start_.age() - clocksDiffer, latestWaveTime_);
}

// It never goes before its start has arrived: a start that is sent again could then have it paid twice.
void PveFightScene::sendResultInTime(float) {
    constexpr int patience = 10;
    // The call may come from the timer, and in the meantime the line may have broken or the result
    // been settled. Then the polling simply stops.
    if (offline_ || !awaitsResult()) return;
    // A start unanswered for more than 10 seconds is taken as stuck, and the game's connection is
    // given up instead of waiting on.
    if (start_.isUnderWay() && start_.age() > patience) return ClientNetwork::giveUp(SOCKET_GAME);
    if (start_.isUnderWay() || isResultTooEarly()) {
        mainScene().showWaittingLayer(true, false);
        // Asks again every 0.2 seconds until the start has arrived and enough time has passed.
        return scheduleOnce(&PveFightScene::sendResultInTime, 0.2f);
    }
    mainScene().hideWaittingLayer();    // the request's own has a time limit
    sendResult_();
}

bool PveFightScene::onMessage(NetworkMsg& message) {
    switch (message.id) {
        case MessageId::PveEnemiesStronger: strengthened = true; return true;
        case STRUCT_NCS_USE_BOOK_RESPONSE::message_id_:
            // An answer that can't be read is dropped, but still counts as handled.
            if (STRUCT_NCS_USE_BOOK_RESPONSE r; message.read(r)) bookAnswered(r);
            return true;
        case STRUCT_NCS_PVE_RESULT_RESPONSE::message_id_:
            if (STRUCT_NCS_PVE_RESULT_RESPONSE r; message.read(r)) {
                resultCame(r);
            } else {
                toast("PROTOCOL_READ_ERROR", message.id);
                // The server may have accepted the result, so it isn't judged here. The wait goes
                // on with a time limit.
                waitOn();
            }
            return true;
        default: return false;
    }
}

// The wait's end cuts the line, and after the reconnect the result is sent again.
void PveFightScene::waitOn() {
    if (awaitsResult()) mainScene().showWaittingLayer(true, true);
}

void PveFightScene::resultCame(const STRUCT_NCS_PVE_RESULT_RESPONSE& r) {
    // A result can be sent twice and so answered twice. Only an answer still awaited changes the
    // role and opens the screen, while the verdict below is told either way.
    if (awaitsResult()) {
        Role::self()->savePveTeamInfo(formation());    // as the server does: a login may have brought an older one
        Role::self()->pveFightEnd(r.campaignId, r.gate, r.stars, r.elite);
        // The server's stars decide the screen, not the stars_ reckoned here.
        onFightEndServerConfirm(r.stars, r.booties);
    }
    tellVerdict(r.result);
}

void PveFightScene::tellVerdict(int result) {
    if (result == ResultImpossible || result == StarsImpossible) toast("PVE_ERROR_CODE_CHEAT");
    if (result == DigestWrong) toast("PVE_ERROR_CODE_MD5_ERROR");
}

int PveFightScene::bestHero() const {
    const Tower* best = nullptr;
    // Pairs compare their first part first: a tower with a hero and no damage beats one without a
    // hero and 900 damage. Among equals the first tower stays.
    const auto merit = [](const Tower& tower) { return std::pair(tower.getHero() != nullptr, tower.damage().total); };
    for (const auto& [slot, tower] : towers())
        if (!best || merit(*tower) > merit(*best)) best = tower;
    // Without towers the id is 0.
    return best ? best->getHeroId() : 0;
}

static void reportMission(bool won) {
    const RoleCampaign& gate = role<RoleCampaign>();
    const std::string mission =
        format(gate.pveElite ? "Camp%02d_EliteLv%02d" : "Camp%02d_Lv%02d", gate.pveCampaignId, gate.pveGateIndex);
    logInfo("fight", "TalkingData: %s", mission);
    // Begin and outcome are reported together, after the battle, so one that is abandoned leaves
    // no open mission.
    TDCCMission::onBegin(mission);
    if (won) TDCCMission::onCompleted(mission);
    else TDCCMission::onFailed(mission, "Failed");
}

void PveFightScene::onFightEndServerConfirm(int stars, const std::vector<FightBooties>& booties) {
    const bool won = stars > 0;
    const CampaignLevel* gate = gateEntry();
    const BattleResult result{.stars = stars,
                              .bestHero = bestHero(),
                              .booties = booties,
                              .inDungeon = isDungeonCampaign(campaignId_),
                              .powerAsked = strengthened && gate ? gate->fightPoint : 0,
                              .leave = {this, &PveFightScene::onBackGame}};
    showResult(won ? makeVictoryScreen(result) : makeDefeatScreen(result), won);
    reportMission(won);
}

void PveFightScene::showResult(Node* screen, bool fanfare) {
    // From here on a broken line no longer opens a reconnect over the result. reconnectIfPending
    // makes up for it later.
    state_ = FightState::ResultShown;
    mainScene().hideWaittingLayer();
    Sound::stopAllSound();
    Sound::stopMusic();
    calls::removeChatStrip(*this);
    addChild(screen, FightZ::results, FightTag::result);
    Sound::playSound(fanfare ? "Sound/fight_win.ogg" : "Sound/fight_fail.ogg");
}

// ================================================================ A broken line

// Unseen, it tries at once, and the battle goes on.
void PveFightScene::showReconnect(bool visible) {
    offline_ = true;
    ReconnectLayer::ShowReconnectLayer(nullptr, visible)
        ->SetReconnectSucceedCallback({this, &PveFightScene::onReconnectCallback});
}

bool PveFightScene::onSocketClose(SOCKET_TAG) {
    // A reconnect is already at work, and a second one would replace its callback.
    if (ReconnectLayer::isShow()) return false;
    offline_ = true;
    // Must be noted before the reconnect begins, which may later ask whether the start was lost.
    start_.lineBroke();
    if (state_ != FightState::ResultShown) showReconnect(state_ == FightState::Ended);    // else when he has seen it
    return true;
}

void PveFightScene::onReconnectCallback() {
    constexpr int secondsToSpare = 2;
    // Comes first, because the calls below test offline_. They would otherwise send nothing and
    // queue the lesson steps again.
    offline_ = false;
    // Has to precede the result, which waits until its start has arrived.
    if (start_.isLost()) sendStartPve();
    // The list is emptied before the loop, as reportLessonStep may add to it if the line breaks
    // again.
    for (const int step : std::exchange(unsentLessonSteps_, {})) reportLessonStep(step);
    if (!awaitsResult()) return;
    // Reckons the time up to now, since the server's view of the fight's length ends when the
    // result reaches it.
    stopClock();
    // Even with 2 seconds added, a victory may have come too soon for its last wave. It is then
    // shown as a defeat with no booty, and no result is sent. A duration of 58 is judged as 60.
    if (stars_ > 0 && !leavesTimeForWaves(duration_ + secondsToSpare, latestWaveTime_)) onFightEndServerConfirm(0, {});
    else sendFightResult();
}

// A reconnect that stands in this scene would go with it.
void PveFightScene::reconnectIfPending() {
    if (!offline_) return;
    // If another scene already runs, it takes over the reconnect unseen. If this one still runs,
    // the layer is hung into the city's scene, which outlasts it.
    if (running() != this) running()->showReconnect(false);
    else reconnectInCity(*ReconnectLayer::ShowReconnectLayer(GameMainScene::scene()));
}

void PveFightScene::reconnectInCity(ReconnectLayer& layer) { layer.menuCallbackOK(); }

/*
 * Runs a dungeon gate on top of the common battle: it checks the opening day at the start, turns
 * the grain that is left into stars, reports them and takes the server's answer. The stars must be
 * set before reportResult(), which sends them. On the way out it redirects the player to the
 * dungeons, and the main scene's part opens their layer again and shows a level that was gained.
 */
#include "Classes/Fight/Scenes/DaPveFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/DungeonRules.h"
#include "protocol/dungeon.h"

bool DaPveFightScene::init() {
    if (!PveFightScene::init()) return false;
    setTag(FightTag::dungeonScene);
    return true;
}

PanelRules DaPveFightScene::panelRules() { return {.warBooks = false}; }

// Midnight may have closed it while he placed his heroes.
void DaPveFightScene::startGameCallback() {
    // A gate that belongs to no dungeon skips the check and starts. A closed one stays in placing,
    // with a toast.
    const Dungeon* dungeon = dungeonWithGate(campaignId());
    if (dungeon && !isOpenToday(*dungeon)) return toast("DUNGEON_CLOSED");
    PveFightScene::startGameCallback();
}

void DaPveFightScene::fightEnd(bool win) {
    clearField(win);
    stars_ = win ? starsFor(grain(), grainAtStart()) : 0;
    reportResult();
}

void DaPveFightScene::reportResult() {
    const RoleCampaign& gate = role<RoleCampaign>();
    submit(STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST{.dungeon = role<RoleDailyDungeon>().currentDungeon,
                                                  .campaignId = uint16_t(gate.pveCampaignId),
                                                  .gateIndex = uint8_t(gate.pveGateIndex),
                                                  .stars = uint8_t(stars_),
                                                  .fightTime = latestWaveMs(),
                                                  .heroes = formation(),
                                                  .powers = powersOfTowers(),
                                                  .flow = {.sampling = getSafeLog().sampling}});
}

bool DaPveFightScene::onMessage(NetworkMsg& message) {
    STRUCT_NCS_ACTIVITY_PVE_RESULT_RESPONSE r;
    if (message.id != r.message_id_) return PveFightScene::onMessage(message);
    // An answer that can't be read keeps the battle waiting, yet counts as handled, so the base
    // class doesn't see it.
    if (!message.read(r)) {
        waitOn();
        return true;
    }
    // Only an answer that is still awaited ends the battle, so a repeated one can't do it twice.
    // Stars and booty come from the server here, not from stars_.
    if (awaitsResult()) onFightEndServerConfirm(r.stars, r.booties);
    if (r.result != ResultAccepted) toast("PVE_ERROR_CODE_CHEAT");
    return true;
}

void DaPveFightScene::onBackGame(ResourceType kind) {
    // After a win every way leads to the dungeons. After a defeat only the plain way back does;
    // the ways to grow and to the older gates pass unchanged.
    PveFightScene::onBackGame(won_ || kind == backFromCampaign ? backFromDungeon : kind);
}

// ================================================================ The main scene's share

void GameMainScene::exitActivityDaPve() {
    // If the return fails, the notice below stays pending.
    if (!returnFromBattle()) return;
    enterActivityDaLayer();
    // Reading the flag clears it, so the notice comes once for each victory that set it.
    if (std::exchange(role<RoleCampaign>().levelUpNoticePending, false)) {
        enterPlayerLevelUp(false);
        Sound::playSound("Sound/playerlevelup_new.ogg");
    }
    refreshOpenBuilding();
}

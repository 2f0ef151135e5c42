// From the main scene into a duel, and back to the screen from which it began.
#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/FightPVP/PVPFightScene.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/names/Page.h"
#include "stage/Director.h"

// ---- Into it

void GameMainScene::startPvp() {
    const CrashFuncTracer trace("GameMainScene::startPvp");
    // The resource set to load before the duel's scene takes over.
    constexpr ResourceType duel = 4;
    goToBattle(FightKind::Duel, ResourceLoaderLayer::scene(duel));
}

static void replay() {
    role<RolePvp>().pvpResourcesReady = false;    // the next fight waits for its own loading
    stage::director().replace(PVPFightScene::scene());
}

static bool begin() {
    game.startPvpFight = replay;
    // The fight's data may have come before the resources did. Then nothing else will start it, so
    // it is reported as ready here.
    if (role<RolePvp>().pvpFightReceived) Role::self()->pvpResReady();
    return PVPFightScene::running();
}

static void endForLogOut() {
    // A logout may come when no duel is on the screen, and then there is nothing to end.
    if (PVPFightScene* scene = PVPFightScene::running()) scene->dealLoginOut();
}

static const Battle duel{FightKind::Duel, begin, endForLogOut};

// ---- Back

// A pack that a floor of the towers has brought, or 0.
static int towerPackOnOffer() {
    // Only a pack's first condition counts, and its type must lie from 7 to 10: type 8 qualifies,
    // type 11 doesn't.
    constexpr int limitedKind = 1, firstTowerCondition = 7, lastTowerCondition = 10;
    int offered = 0;
    for (const auto& [id, pack] : role<RoleShops>().limitTimeGifts) {
        const LimitTimeGiftTableData* row = LimitTimeGiftTableData::getById(id);
        // Measured by the server's clock, not the device's. A pack that ends this very second is
        // already out.
        if (pack.bought || pack.endTime <= TimeOffSetManager::getServerUTCSecond()) continue;
        if (!row || row->kind != limitedKind || row->conditions.empty()) continue;
        // There is no break, so of several fitting packs the last one in the container's order is
        // offered.
        if (const int type = row->conditions.front().type; type >= firstTowerCondition && type <= lastTowerCondition)
            offered = id;
    }
    return offered;
}

static void reopen(GameMainScene& scene) {
    constexpr int limitedPack = 2;
    // The page is the one from which the duel was started. A page without a case opens nothing
    // more.
    switch (pageState()) {
        case Page::Arena: scene.selectPvp(false); break;
        case Page::GuildBeastChallenge: scene.enterAssociationShengshou_Tiaozhan(); break;
        case Page::DemonGod: scene.enterMonsterLayer(); break;
        case Page::GodKing: scene.enterCrossMonsterLayer(); break;
        case Page::Contest: scene.enterPvpContest(0); break;
        case Page::WorldBoss: scene.requestBossLayerInfo(); break;
        case Page::DemonBoss: scene.enterPetBossMainLayer(GameMainLayerState{-1}); break;
        case Page::HeroStories: calls::refreshHeroStoryFight(); break;
        case Page::RaidMap:
            // Reading the flag also clears it, so one conquered city sounds only once.
            if (std::exchange(role<RoleRaid>().cityJustPassed, false)) Sound::playSound("Sound/firework.ogg");
            break;
        case Page::HeroTrial:
            // Without a trial, an id of 0 or less, the player stays where he is.
            if (const int trial = role<RoleHeroEvents>().heroTrialActivityId; trial > 0) scene.enterHeroShiLian(trial);
            break;
        case Page::Towers:
            if (const int pack = towerPackOnOffer()) {
                // The id has to be in place before the window is asked for, since the call itself
                // names only the kind of pack.
                role<RoleShops>().limitLimitPackId = pack;
                scene.autoShowLimitPack(limitedPack);
            }
            break;
    }
}

void GameMainScene::exitPvp() {
    // If the return doesn't take place, no screen is reopened and nothing is caught up on.
    // Otherwise the old screen comes first, and the catching up follows on top of it.
    if (!returnFromBattle()) return;
    reopen(*this);
    catchUpAfterBattle();
}

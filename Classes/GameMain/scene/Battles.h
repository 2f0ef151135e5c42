// How the main scene makes way for a battle. Each kind of battle has a row beside its scene:
//
//     static const Battle campaign{FightKind::Campaign, beginCampaignBattle, endForLogOut};
//     void GameMainScene::startPve() { goToBattle(FightKind::Campaign, ResourceLoaderLayer::scene(pveBattle)); }
#pragma once

namespace stage {
class Scene;
}

namespace FightKind {
enum : int { Campaign, Duel, Guild, NewCityFight, DailyCityFight };    // GameMainScene::m_nFightKind
}

struct Battle {
    // begin: all is loaded, and its scene takes the place of the loading screen. False, when a row is missing, leads back.
    // endForLogOut: ends what its scene has begun, if that runs, without a question to the server.
    Battle(int kind, bool (*begin)(), void (*endForLogOut)() = nullptr);
};

// Frees the screens that cost most, hides the main scene, and puts the loading screen above it.
void goToBattle(int kind, stage::Scene* loading);

// The last step of a return: asks for what has gone on meanwhile, and tells what had to wait.
void catchUpAfterBattle();

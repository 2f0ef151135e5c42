/*
 * Keeps a table of battle kinds and uses it to start and end them. goToBattle notes the kind and
 * pushes the loading scene; fightResourceLoaded later looks up that kind and begins the battle, or
 * leaves it again if that fails.
 */
#include "Classes/GameMain/scene/Battles.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Machine.h"
#include "stage/Director.h"

using stage::director;

namespace {

struct BattleCalls {
    bool (*begin)() = nullptr;
    void (*endForLogOut)() = nullptr;
};

std::map<int, BattleCalls>& battles() {
    // Built on first use, because Battle objects in other files may register before this file's
    // own statics exist.
    static std::map<int, BattleCalls> all;
    return all;
}

}    // namespace

Battle::Battle(int kind, bool (*begin)(), void (*endForLogOut)()) { battles()[kind] = {begin, endForLogOut}; }

void goToBattle(int kind, stage::Scene* loading) {
    GameMainScene& main = mainScene();
    if (director().next() != GameMainScene::scene())
        return logInfo("scene", "a battle of kind %d doesn't start: another scene is up", kind);
    main.bFighting = true;
    main.m_nFightKind = kind;
    main.clearCanReleaseItemInterface();
    GameMainScene::scene()->setVisible(false);
    director().push(loading);
}

void GameMainScene::fightResourceLoaded() {
    // An unknown kind gets an empty row, whose null begin leads to the way back below.
    const BattleCalls battle = battles()[m_nFightKind];
    if (battle.begin && battle.begin()) return;
    logError("scene", "the battle of kind %d can't begin", m_nFightKind);
    if (m_nFightKind == FightKind::Duel) exitPvp();
    else exitPve();
}

void GameMainScene::endBattleForLogOut() {
    if (const auto end = battles()[m_nFightKind].endForLogOut) end();
}

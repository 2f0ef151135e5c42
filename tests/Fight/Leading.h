// A veteran who leads battles by their panel, on a server that knows him.
#pragma once

#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "app/play/battle.h"
#include "base/UserDefaults.h"
#include "platform/PlayScript.h"
#include "tests/Looks.h"

class Leading : public Looks {
protected:
    static constexpr int soldier = 101;

    explicit Leading(const char* account = "veteran") : Looks(false) {
        enter(account);
        takeFirstSkills();
        userDefaults().remove(Role::getPVESpeedKey());
        for (const auto& [id, npc] : NPCTableData::dataMap)
            userDefaults().remove(format("newenemy_%d_%d", id, Role::self()->roleId));
    }

    // War Drum and Blizzard, whatever the stars have opened for him.
    static void takeFirstSkills() {
        Role& player = *Role::self();
        const auto take = [&](int& id, float& cd, int skill) { id = skill, cd = float(player.GetRoleSkill(skill)->cd); };
        take(player.skillAId, player.skillACd, 11);
        take(player.skillBId, player.skillBCd, 21);
    }

    static PveFightScene& battle() { return play::battle(); }
    static PveRoleSkillLayer& panel() { return battle().panel(); }

    // False when it doesn't come about in so many seconds.
    static bool comes(const std::function<bool()>& about, float seconds) {
        for (const double end = stage::director().now() + seconds; stage::director().now() < end; play::nextFrame())
            if (about()) return true;
        return about();
    }
    static bool reaches(FightState state, float seconds) {
        return comes([state] { return battle().state() == state; }, seconds);
    }
    static bool isBackInTheCity() {
        return comes([] { return mainScene().isOnStage() && !PveFightScene::running(); }, 10);
    }

    // A gate of Julu, with all slots taken.
    static void deploy(int gate = 1) {
        play::enterBattle(2, gate);
        if (shown("NewzhaobaoNewUI")) tap("closezhanbao");
        battle().quickBuildTowers();
    }
    static void start() {
        tap("BtnStart");
        ASSERT_TRUE(reaches(FightState::Fighting, 5));
        play::wait(0.5f);
    }
    // The heroes hold their fire.
    static void startAlone() {
        deploy();
        start();
        for (const auto& [slot, tower] : battle().towers()) tower->ai().removeFromParent(), tower->unscheduleAll();
    }
    // He stands there, and is hard to kill.
    static Ref<Enemy> dummyAt(Point at, int npcId = soldier) {
        const Ref<Enemy> enemy = battle().release({.enemyId = npcId, .pathId = 1, .gateIndex = -1});
        enemy->stopAllActions();
        enemy->setPosition(at);
        enemy->attr.hp = enemy->attr.maxHp = 100'000'000;
        return enemy;
    }
    static int woundsOf(const Enemy& enemy) { return enemy.attr.maxHp - enemy.attr.hp; }
};

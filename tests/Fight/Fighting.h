// A player whose heroes and progress the test decides, so that no sample account changes how his battles go.
//
//     TEST_F(Fighting, ...) {
//         lineUp({archer, mage});
//         play::enterBattle(3, 1);
//         place({{1, archer}, {4, mage}});
//         start();
#pragma once

#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "app/play/battle.h"
#include "base/UserDefaults.h"
#include "protocol/bag.h"
#include "protocol/campaign.h"
#include "tests/Game.h"

class Fighting : public Game {
protected:
    // Plain heroes, of whom a newcomer soon has some. In the bag each has his row's id and a million.
    enum Heroes { archer = 25007, mage = 25011, warrior = 25003, warlock = 25015, secondArcher = 25029, secondMage = 25033 };
    static int64_t uuidOf(int heroId) { return 1'000'000 + heroId; }
    static Hero* hero(int heroId) { return Role::self()->getHeroByUUID(uuidOf(heroId)); }

    // He has won every gate before: none teaches him, lends him heroes, or introduces an enemy.
    Fighting() {
        for (const auto& [id, campaign] : PveCampaignTableData::dataMap) {
            CampaignInfo& record = Role::self()->campaigns[uint16_t(id)];
            for (size_t gate = 0; gate < campaign->gates.size(); ++gate) {
                record.stars[uint8_t(gate)] = 1;
                userDefaults().setBool(format("newenemy_%d_%d", campaign->gates[gate].newEnemy, Role::self()->roleId), true);
            }
            record.eliteStars[0] = 1;
        }
    }

    ~Fighting() override {
        for (; !undo_.empty(); undo_.pop_back()) undo_.back()();
    }

    // A row to write in, which is there for this test. A new one is a copy of `like`.
    template<class T> T& row(int id, int like = 0) {
        T* found = T::getById(id);
        if (!found) T::dataMap.index.insert(id, found = new T{});
        undo_.push_back([found, was = *found] { *found = was; });
        if (like) *found = *T::getById(like);
        found->id = id;
        return *found;
    }

    static void lineUp(const std::vector<int>& heroIds, int level = 30) {
        std::vector<ROLE_ITEM_INFO> bag;
        for (const int id : heroIds)
            bag.push_back(
                {.uuid = uuidOf(id), .itemId = id, .level = uint8_t(level), .count = 1, .fightPos = uint8_t(bag.size() + 1)});
        Role::self()->parseRoleBag(bag);
        Role::self()->recaluateFightPoint();
    }

    static PveFightScene& battle() { return play::battle(); }

    using Towers = std::map<int, int>;    // heroes by slot
    static void place(const Towers& heroes) {
        battle().removeAllTower();
        for (const auto& [slot, heroId] : heroes) battle().buildNewTower(hero(heroId), slot, {});
    }
    static Towers placed() {
        Towers heroes;
        for (const auto& [slot, tower] : battle().towers()) heroes[slot] = tower->getHeroId();
        return heroes;
    }

    // False when it doesn't come about in so many seconds.
    static bool comes(const std::function<bool()>& about, float seconds) {
        for (const double end = stage::director().now() + seconds; stage::director().now() < end; play::nextFrame())
            if (about()) return true;
        return about();
    }
    // Until the banner has passed. From then on a second of the test is one of the field.
    static void start() {
        battle().startGameCallback();
        EXPECT_TRUE(comes([] { return battle().state() == FightState::Fighting; }, 5));
        stage::director().setTimeScale(1);
    }
    static void quit() {
        battle().backGameBtnClickHandler();
        EXPECT_TRUE(comes([] { return mainScene().isOnStage() && !PveFightScene::running(); }, 10));
    }

private:
    std::vector<std::function<void()>> undo_;
};

// The screens in which a battle ends. Duels end in them too, by kit/Results/DuelResult.h.
#pragma once

#include "Classes/GameMain/kit/Results/DuelResult.h"

inline constexpr ResourceType backFromCampaign{1}, backFromDungeon{9}, toOlderGates{30};

struct BattleResult {
    int stars = 0;    // 0: lost
    int bestHero = 0;
    std::vector<protocol::FightBooties> booties;
    bool inDungeon = false;
    int powerAsked = 0;    // 0: the player had enough
    Callback<ResourceType> leave;
};

stage::Node* makeVictoryScreen(const BattleResult&);
stage::Node* makeDefeatScreen(const BattleResult&);

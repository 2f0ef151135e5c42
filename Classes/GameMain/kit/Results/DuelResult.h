// What follows the replay of a duel. Classes/FightPVP/FightTypes.cpp says which screen each fight type ends in; the feature
// that has the screen lists it beside it:
//
//     static Node* makeWin(const DuelResult& result) { auto* s = PvpPeakWin::createInstance(); ...; return s; }
//     static const ResultScreens screens{{ResultScreen::ScoreFightWin, makeWin}};
//
// The replay shows what it gets above all else, and plays the sound.
#pragma once

#include "base/Callback.h"
#include "base/Kind.h"
#include "protocol/fight.h"

namespace stage {
class Node;
}

using ResourceType = Kind<struct ResourceTypeTag>;    // see ResourceLoaderLayer.h
inline constexpr ResourceType backFromDuel{2};        // to the screen from which it began

enum class ResultScreen : uint8_t {
    Victory,            // FightWinLayer
    Defeat,             // FightLoseLayer
    ContestChest,       // ContestPvpFigthWin
    ArenaDefeat,        // ContestPvpFightLose
    GuildBattleEnd,     // AssociationBattleEndLayer
    ScoreFightWin,      // PvpPeakWin
    ScoreFightLose,     // PvpPeakLose
    FinalLadderWin,     // FightWinLayer_peak
    FinalLadderLose,    // FightLoseLayer_peak
    HeroStoryWin,
    SparringWin,     // AssosiationPKWin
    SiegeDefeat,     // Siegelord_FightLoseLayer
    LadderWin,       // PvpRankWin
    LadderLose,      // PvpRankLose
    WorldBossEnd,    // BossWinLayer
};

struct DuelResult {
    PVPFightInfo fight;                  // of a series: the one shown last
    std::vector<PVPFightInfo> series;    // all of its fights; else that one
    int bestHero = 0;                    // who dealt most, in his present form; 0: nobody entered
    int damage = 0;                      // what the enemies of the first fight lost
    Callback<ResourceType> leave;        // acts once

    int wins() const;
};

struct ResultScreens {
    struct Row {
        ResultScreen screen;
        stage::Node* (*make)(const DuelResult&);
    };
    ResultScreens(std::initializer_list<Row>);
    static stage::Node* make(ResultScreen, const DuelResult&);
};

// Of a won raid: those that are presented one by one, before its result.
std::vector<FightBooties> treasuresToShow(const PVPFightInfo&);

// What differs between the modes of a duel's replay.
#pragma once

#include "Classes/GameMain/kit/Results/DuelResult.h"

// What the record tells about the two players, each more than the one before. The rest is taken from the model.
enum class Told : uint8_t { Nothing, Enemy, OwnHeroes, OwnName };

enum class Scenery : uint8_t { Field, Ring, Lair, Tower, Summit, Peak, Abyss };

struct FightTypeRow {
    enum Trait : uint8_t {
        Boss = 1,             // its HP counts in thousands, and the damage is summed up
        Series = 2,           // four bouts, of which three must be won
        FirstMove = 4,        // banners tell who is faster
        Drums = 8,            // the second music
        AlwaysCheers = 16,    // the sound of victory, however it ends
    };
    int32_t type;
    Told told;
    Scenery scenery;
    int traits;
    ResultScreen won, lost;

    bool has(Trait trait) const { return traits & trait; }
    const char* music() const { return has(Drums) ? "Sound/pvp_2.ogg" : "Sound/pvp_1.ogg"; }
};

const FightTypeRow& fightTypeRow(int32_t type);    // an unknown one is a plain duel
const char* pictureOf(Scenery);
bool isBossHero(int heroId);
bool facesRight(int heroId);    // as his skeleton is drawn; most face left

bool isWon(const DuelResult&);
bool isOfOthers(const DuelResult&);    // the player has only watched: for him it is neither victory nor defeat
ResultScreen resultScreenOf(const DuelResult&);

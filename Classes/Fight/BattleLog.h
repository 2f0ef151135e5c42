// What a battle counts and samples while it runs, so that the server can tell whether its result is possible.
#pragma once

#include "Classes/Fight/BattleFigures.h"
#include "protocol/pvestats.h"

class Enemy;
class Tower;

struct BattleLog {
    void noteRelease(const Enemy&);
    void noteDamage(int damage, int npcType);
    void noteKill(const Enemy&);
    void noteEscape(const Enemy&);

    void sampleSkills();    // of the lord
    void sampleWalk(const Enemy&);

    // With few of the samples, evenly apart. What the panel, the granary and the war book add is left at 0.
    protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK summary(const std::map<int, Tower*>& towers) const;

    EnemyTally ordinary, bosses;

private:
    EnemyTally& tallyOf(int npcType);
    void noteEnd(const Enemy&);

    protocol::PveSampling sampling_;
};

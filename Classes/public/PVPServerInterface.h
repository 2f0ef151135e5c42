// Fights two line-ups against each other, as the server does, and tells the fight blow by blow.
#pragma once

#include "protocol/fight.h"

#include <string>
#include <vector>

struct PVPFightAttr;

struct PVPSide {
    std::vector<PVPFightAttr>* fighters;    // when the fight ends they have full HP, and no timed buffs
    int formation = 0;
    float suppressed = 1;    // the other side's factor from RoleAssist::getZhanLiYaZhi
    float damageFactor = 1;
};

struct PVPResult {
    bool won = false;    // by the attackers
    int hpLeft = 0;      // of the winner of the last duel
    std::vector<PvpTimeline> events;
};

struct Pvp2v2Result {
    int won = 0;    // of the four fights
    std::vector<PVPResult> fights;
};

class PVPServerInterface {
public:
    // killAt: the defenders' action of this number, counted anew in each duel, kills. 0: none.
    static PVPResult pvpFight(const PVPSide& attackers, const PVPSide& defenders, int fightKind = 0, int killAt = 0);
    static Pvp2v2Result pvpFight_2vs2(const PVPSide& attackers, const PVPSide& defenders, int fightKind = 0, int killAt = 0);
    static PVPResult pvpBossFight(std::vector<PVPFightAttr>& attackers, std::vector<PVPFightAttr>& bosses, int& damage,
                                  int fightKind = 0, int killAt = 0);
    // Once the beast has taken all the damage it can, from the event rageRound on, it kills with every blow.
    static PVPResult pvpSSFight(const PVPSide& attackers, const PVPSide& beasts, int& rageRound);

    static bool getFormationBuff(int formation, int& kind, int& value);
    static float getCareerHarm(int attackerCareer, int defenderCareer);
    static float maxDamageCalculate(float damage);    // large damage is compressed
    // What a pet's passive skill adds to its hero.
    static void petInfluenceAttrOutPvpFight(const SPetSkill&, PVPFightAttr&);

    // Settings and log are each thread's own, since the game and our server may fight at the same time.
    static void readSettings();    // from the "pvpData" element of config.xml
    static thread_local int RANDHITNUM, LOWESTHARM;
    static thread_local float FIRSTROUNDONETIME, FIRSTROUNDTWOTIME;

    // Takes a line for each fight, in GBK, and with bLog the steps, too.
    static thread_local std::vector<std::string>* strPrintList;
    static thread_local bool bLog;
};

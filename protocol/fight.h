// Fights between players, which the server computes and the client replays.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// A hero on its place in a line-up against computer enemies.
struct PVEHeroInfo { int64_t uuid{}; uint8_t form{}; RECORD FIXED(9) };

struct SPetSkill { int32_t skillId{}, level{}, value1{}; bool locked{true}; RECORD FIXED(13) };

struct PvpFightHeroInfo {
    int32_t heroId{};
    uint8_t level{};
    uint32_t curHp{};           // at the start of the fight
    uint32_t maxHp{};
    int32_t petId{};            // 0 or less: none
    int32_t jueXingLevel{1};    // awakening
    std::vector<SPetSkill> petSkills;
    std::vector<int32_t> flyUpSkills;
    int32_t fightHeroId{};      // whose figure is shown
    float speed{};
    RECORD
};

struct PetSkillTimeLineInfo { uint16_t petSkillId{}; uint8_t effectKind{}; uint16_t value{}; RECORD };

// As above, with room for a larger value. Effects 1 and 2 heal, 3 and 4 hurt, 0 does neither and has no value.
struct PetSkillTimeLineInfoNewClient { uint16_t petSkillId{}; uint8_t effectKind{}; uint32_t value{}; RECORD };

// One blow.
struct PvpTimeline {
    uint8_t flags{};             // bits: 0 our side acts, 1 miss, 2 hero skill, 3 critical, 4 combo, 7 the target dies
    uint8_t kind{};
    uint32_t heal{};             // what the attacker regains
    uint32_t counterDamage{};    // what the attacker takes back
    uint32_t damage{};
    uint8_t delay{};             // in 0.01 s
    uint8_t hasPetSkills{};
    uint16_t attackerPetSkill{}, targetPetSkill{};
    std::vector<PetSkillTimeLineInfoNewClient> attackerPetEffects, targetPetEffects;
    RECORD
};

// "Own" is the side of the player who watches, "enemy" the other one.
struct PVPFightInfo {
    std::vector<PvpFightHeroInfo> enemyHeroes;
    std::vector<int32_t> enemyFlags;
    std::vector<PvpTimeline> timeline;
    std::vector<FightBooties> booties, extraBooties;
    int32_t winnerHpLeft{};       // of the winner's last hero
    bool isWin{};
    int32_t fightType{};          // PVPFightInfo_Type: decides who shows the result and which fields follow
    std::vector<PvpFightHeroInfo> ownHeroes;
    int32_t ownPower{}, enemyLevel{};
    std::string enemyName;
    int32_t enemyPower{};
    std::string ownName;
    int32_t ownLevel{};
    std::vector<int32_t> ownFlags;
    std::map<int32_t, int32_t> typeValues;
    int32_t battleValues[6]{};    // two for the display, then four of the masters
    std::map<int32_t, int32_t> extraValues;
    int32_t crazyFromEvent{};     // from this event on a hero of kind 5 finishes its target
    RECORD
};

}        // namespace protocol

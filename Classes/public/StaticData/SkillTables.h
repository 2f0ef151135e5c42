// Skills of the tower defence, skeletal animations, sounds.
#pragma once

#include "base/Table.h"

struct SkillTableData : Row<SkillTableData> {
    int id{};
    int flyAvatarId{};    // the missile, 0 for none
    std::string unused3, name, icon, description;
    int targetKind{};    // 1 a point, 2 an enemy and those around it, 3 one enemy
    float prepareDelay{};
    int castEffectId{};
    int flyKind{};    // 1 jump, 2 straight, 3 curve, 4 arrow
    float flyTime{};
    int hitEffectId{};
    float hitEffectDelay{};    // below 0 at the hit, else after the cast
    float hitEffectDuration{};
    int hitEffect2Id{}, shakeTimes{}, targetEffectId{};
    float targetEffectDuration{};
    int damageDuration{};
    float radius{};
    int maxTargets{};
    float damageFactor{}, damageInterval{};
    int damageKind{}, onHitBuffId{};
    std::string castSound, hitSound;
    float energyCost{};    // of the role's skills
    std::string bannerAnimation, arrowFile;
    int unused31{};
    void columns(csv::Columns&);
};

struct SpineTableData : Row<SpineTableData> {
    int id{};
    std::string atlas, skeleton;
    float loadScale{}, x{}, y{}, height{};
    float towerScale{}, scale{};
    void columns(csv::Columns&);
};

struct SoundTableData : Row<SoundTableData> {
    std::string file;
    int use{};    // loaded 0 at start, 1 for PVE, 2 for PVP
    void columns(csv::Columns&);
};

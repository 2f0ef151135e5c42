// How the skills of pets change the numbers of one blow. They lie on fighters as buffs; most count only the first of a kind.
#pragma once

struct PVPFightAttr;

struct BlowValues {
    int attack = 0, armor = 0, penetration = 0;
    float dodge = 0, hit = 0, skill = 0, critical = 0;
};

void petInfluenceMeiYing(const PVPFightAttr& owner, BlowValues&);    // when little HP is left
void petInfluenceBaGua(const PVPFightAttr& owner, const PVPFightAttr& other,
                       BlowValues&);                                                      // by who has the larger share of his HP
void petInfluenceAttrInPvpFight(const PVPFightAttr& owner, BlowValues&);                  // dodge, hit, skill, critical
void petInfluenceBaseAttrInPvpFight(const PVPFightAttr& owner, int sign, BlowValues&);    // attack and armor: 1 more, -1 less

bool meiYingActs(const PVPFightAttr& owner);

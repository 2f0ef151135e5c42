// A fighter: the fight values of a hero with all that raises them, and what changes in a fight. A plain value.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/fight.h"

#include <map>
#include <string>
#include <vector>

class Flag;
class Hero;
class Pet;
class ShenBing;
struct HeroTableData;
struct ItemFightAttr;
struct PVPFightAttr;
struct PvpFlyUpSkillTableData;
struct PvpPetSkillTableData;
struct HeroAttrStu;
using SuitProperty = HeroAttrStu;
namespace protocol {
struct MasterShenXiangInfo;
}

// What a timed buff does. "Up" and "down" are shares that the getters add to 1, or points.
enum PVPFightBuff_Type : int {
    BuffHealByAttack = 1,
    BuffAttack,
    BuffArmor,
    BuffSpeed,
    BuffCritical,
    BuffHealByHp,
    BuffHit,
    BuffDodge,
    BuffSkill,
    BuffAttack2,
    BuffArmor2,
    BuffSpeed2,          // from the guild's beasts
    BuffInspired,        // attack, once a fight
    BuffReflect = 15,    // damage goes back to the attacker
    BuffLinkedArmor,     // for whoever is linked to the holder
    BuffLifeSteal,
    BuffSilence,    // no skills
    BuffShield,     // takes damage, until it is used up
    BuffLessHealing,
    BuffHurtByCaster,
    BuffLessAttack,
    BuffLessArmor,
    BuffLessSpeed,
    BuffLessCritical,
    BuffHurtByCasterHp,
    BuffLessHit,
    BuffLessDodge,
    BuffLessSkill,
    BuffPurge,      // removes all good ones
    BuffCleanse,    // removes all bad ones
    BuffLineupAttack,
    BuffLineupHp,
    BuffLineupSkill,
};

struct PVPFightBuff {
    PVPFightBuff_Type kind{};
    float value = 0;
    int moment = 0;    // counted when its owner acts (0), or is acted upon (1)
    int turns = 99999;
    int casterBase = 0, casterMaxHp = 0;

    void update(int moment, PVPFightAttr& owner);
    bool isOver() const;
    RECORD
};

// A pet's skill that lies on a fighter.
struct PVPPetBuff {
    SPetSkill skill;
    PvpPetSkillTableData* row = nullptr;
    int count = 1;    // how often it was laid

    static int getValueByLevel(int base, int level, int growth, int mode);
};

struct PVPFightAttr {
    // ---- The hero.
    int m_heroId = 0, m_showHeroId = 0;    // whose figure is shown; 0 or less: the hero's own
    std::string m_name;
    int m_heroType = 0;    // battle class; 5 is a beast of the guild
    int m_career = 0;      // hero type
    int m_level = 0, m_star = 0, m_jueXingLevel = 1;
    int m_skillId = 0;
    float m_skillRate = 0;    // damage of the skill

    // ---- Its values.
    int64_t m_hp = 0, m_maxHp = 0;
    int m_attack = 0, m_armor = 0;
    float m_speed = 0;
    int m_penetration = 0, m_penetrationResist = 0;
    float m_dodge = 0, m_hit = 0, m_hurtDiscount = 0;
    float m_antiCriticalWeight = 0, m_criticalWeight = 0, m_normalAttackWeight = 0, m_skillWeight = 0;
    float m_criticalDamageFactor = 0;
    float m_extraFightPoint = 0;
    int m_damageBonusPercent = 0, m_dotBase = 0;

    // As level and awakening gave them, before anything else was added.
    float m_baseAttack = 0, m_baseArmor = 0, m_baseMaxHp = 0, m_baseSpeed = 0;
    float m_baseCriticalWeight = 0, m_baseAntiCriticalWeight = 0, m_baseDodge = 0, m_baseHit = 0;
    float m_baseCriticalDamageFactor = 0, m_baseSkillWeight = 0;

    // What war flags added.
    int m_flagAttack = 0, m_flagArmor = 0, m_flagHp = 0;
    float m_flagSpeed = 0;

    std::map<int, int> m_specialAttr;        // special equipment: see addFightFlag
    std::map<int, int> m_specialAddition;    // what follows from it
    std::map<int, float> m_flyUpAttr;        // shares, by buff kind
    std::map<int, int> m_fightFlags;         // flag kind to item id

    // ---- In a fight.
    std::map<int, PVPFightBuff> m_buffs;      // one of a kind
    const PVPFightAttr* m_pLink = nullptr;    // only within a duel
    int m_petId = 0;
    std::vector<SPetSkill> m_petSkills;                   // of its pet
    std::map<int, std::vector<PVPPetBuff>> m_petBuffs;    // lying on it, by buff kind
    std::vector<int> m_flyUpSkills;
    std::map<int, PvpFlyUpSkillTableData*> m_flyUpBuffs;

    int getAttack() const;
    int getArmor() const;
    float getSpeed() const;
    float getCriticalWeight() const;
    float getAntiCriticalWeight() const { return m_antiCriticalWeight; }
    float getCriticalDamageFactor() const { return m_criticalDamageFactor; }
    float getSkillWeight() const;
    float getHitPercent() const;
    float getMissPercent() const;
    float getBuffHitPercent() const;
    float getBuffMissPercent() const;
    float getAttackInterval() const;    // seconds between two actions
    float getDoubleWeight(const PVPFightAttr& other) const;
    float getFlagValue(int flagKind) const;
    bool isAlive() const { return m_hp > 0; }

    void decreaseHp(int64_t amount);        // below 0: heals
    void decreaseHuDun(int64_t& amount);    // the shield takes its part
    int getHitSSMaxHarm() const;            // what a beast can take in one fight
    int calcHitSSHarm(int damage, int dealt) const;
    bool countsInThousands() const;    // a boss whose HP is told in thousands

    float getBuffValue(PVPFightBuff_Type) const;
    bool isBuffExisted(PVPFightBuff_Type kind) const { return m_buffs.count(kind); }
    static bool isBuff(PVPFightBuff_Type);
    static bool isDeBuff(PVPFightBuff_Type);
    void addBuff(int skillId, int attachKind, const PVPFightAttr& other);
    void updateBuff(int moment);
    void clearBuff() { m_buffs.clear(); }
    PVPPetBuff getFirstPetSkillIdByPetBuffType(int kind) const;
    void addPetBuff(PVPFightAttr& opponent, int castMoment, PvpTimeline&);
    void addFlyUpSkillBuff(PVPFightAttr& opponent, int castMoment, PvpTimeline&);

    // ---- Building one.
    void initPVPDataFromHeroTableData(const HeroTableData&, int level, int star, int awakening, const Hero*);
    void setAttackArmorHpSpeedHeroStar(int attack, int armor, int hp, float speed, int star, int penetration,
                                       int penetrationResist);
    void setFightInVal(const int (&thousandths)[8]);    // those above 0 replace: skill rate, dodge, hit, anti-critical, critical,
                                                        // normal attack, skill, critical damage
    bool initSS(int beastKind, int index, int level);
    void initMoshen(int level, int shownLevel, int64_t maxHp, int64_t hp);
    void initCrossMonster(int heroId, int level, int shownLevel, int64_t maxHp, int64_t hp);
    bool initHeroStory(int level, int otherLevel, int64_t maxHp, int64_t hp, float a, float b);
    PvpFightHeroInfo initHeroInfo() const;              // as a replay shows it
    void addLasting(PVPFightBuff_Type, float value);    // a buff for the whole fight, unless it has one of the kind

    void addFightFlagAddition(const Flag*);
    void addFightFlag();    // m_specialAddition from m_specialAttr
    void initDuoBaoBuff(const std::map<int, int>& special) { m_specialAttr = special; }
    void addZhanQiBuff(const std::map<int, int>& special);
    void addTreasureBuff(int buffId);
    void addShenBingBuff(const ShenBing&);
    void shenBingBuffAddFightPoint(const ShenBing&);
    void setHurtDiscountAttr(const ShenBing&);
    void addSuitAddition(const std::vector<SuitProperty>&);
    void addDoubleDutchAddition(PropertyType, int value);    // of books, in tenths of a per cent
    void addZhuangBeiSpecial(PropertyType, int value);       // of equipment, in per cent
    void addItemFightAttr(const ItemFightAttr&);
    void addMasterShenXiangAddition(const std::vector<protocol::MasterShenXiangInfo>&);
    void addTreasureAddition(int treasureId, int level);
    void addShenQiAddtion(int level, int refineLevel);
    void addPetSkill(const Pet&);
    void SetFifthTowerPet(int id);
    void addMoshenGUWU(float value);
    void addSS(const std::map<int, float>& buffs);

    RECORD    // as it stands before a fight: our server keeps line-ups so
};

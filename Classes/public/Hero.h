// A hero card: what it wears and owns, and what follows from it.
#pragma once

#include "Classes/public/Item.h"
#include "Classes/public/Kinds.h"

#include <map>
#include <set>
#include <vector>

struct HeroTableData;
struct LineupBonuses;
struct PVPFightAttr;
struct RelationTableData;
struct HeroAttrStu;
using SuitProperty = HeroAttrStu;

class Hero : public ItemOf<HeroTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Hero"; }

    // ---- Fight values. Attack to HP are those of the whole fighter.
    int getAttack() const override;
    int getArmor() const override;
    int getSpeed() const override;
    int getHp() const override;
    // The hero with all that raises it. Relation heroes add a share, guard heroes only together with them.
    // A grade or fly-up class above 0 takes the place of the hero's own. Whoever rates many heroes shares what is alike.
    PVPFightAttr getPvpFightAttr(bool withRelationHeroes = true, bool withGuardHeroes = true, int grade = 0, int flyUpClass = 0,
                                 LineupBonuses* shared = nullptr) const;
    void addRelationAttr(PVPFightAttr&, bool withRelationHeroes, bool withGuardHeroes, LineupBonuses* shared = nullptr) const;
    void addHeroQianZhiPVPAttr(PVPFightAttr&) const;
    void addHeroTuJianLoveAttr(PVPFightAttr&) const;
    void AddHeroAttr(AttrCode, float value, PVPFightAttr&) const;
    int getHeroFightPointWithoutEquip(bool pvp) const;
    int getHeroFightPointWithEquip_SS(const std::vector<int>& beastExp) const;

    // ---- Variants: the heroes that this card has been, with a soul-forging level each.
    int getMaxQianZhiHeroId() const;    // the rarest of them, 0 when none has a row
    int getQianZhiHeroZhuHunLevel(int heroId) const;
    void setQianZhiHeroZhuHunLevel(int heroId, int level);
    static const std::set<int>& getDifferentQualityHeros(int heroId);    // linked to it by their base hero
    bool canTransform() const;

    // ---- What it gets from others.
    std::vector<RelationTableData*> getRelation() const;         // active relations, by id
    std::vector<SuitProperty> getSuitAddition() const;           // nine, the index is the kind
    static std::set<int> getSuitTypeByHeroType(int heroType);    // of suits that suit him
    static std::map<int, float> getHeadAddAttr();                // by attribute code
    static std::map<int, float> getChengHaoAddAttr();
    static int GetEquipSoulValueByType(SoulAttr);
    static bool isTipsOpened(int slot);    // of the equipment's soul
    static bool isSuperWeaponCollectOpened();
    // Leaves the three as they are when a variant has no job.
    void getPVEAttaributeQianZiAdd(float& a, float& b, float& c) const;
    int getHeroZiZhi() const;    // aptitude
    int getHeroFlyUpTotalAttrPrecent(int flyUpClass) const;

    bool inLineup() const;      // has a place in it
    bool inRelation() const;    // holds an assistant slot

    // Unique ids, 0 for none. The bag keeps them.
    int64_t equips[4] = {};    // by slot
    int64_t treasure = 0, shenBing = 0, pet = 0;
    template<class T> T* worn(int64_t uuid) const;    // what the bag holds under one of them, or null

    bool isHelpHero = false;                // lent for a fight
    bool picked = false;                    // in the hero picker of a battle
    int assignGroup = 0, assignSlot = 0;    // its tower in the running battle

private:
    void addBonuses(const std::vector<HeroAttrStu>&, PVPFightAttr&) const;
    void addOwnBonuses(const std::vector<HeroAttrStu>&, PVPFightAttr&) const;    // without those for the whole line-up
    void addGrowth(PVPFightAttr&, int flyUpClass, LineupBonuses&) const;
    void addHeroFlyUpFixAttr(PVPFightAttr&) const;
    void addAttrPrecent(PVPFightAttr&, int flyUpClass) const;
    void addHeroSkillFixAttr(PVPFightAttr&) const;
    void addFuWenAttr(PVPFightAttr&) const;
    void addHeroTuPoAttr(PVPFightAttr&) const;
    void addTraining(PVPFightAttr&) const;
    void addBooks(PVPFightAttr&) const;
    void addWorn(PVPFightAttr&, const std::vector<SuitProperty>& suits) const;
    void addPet(PVPFightAttr&) const;
    void addPlayersBonuses(PVPFightAttr&) const;
};

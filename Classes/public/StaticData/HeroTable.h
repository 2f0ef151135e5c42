// The heroes: one row for each that can be collected, and for each of his variants.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using HeroJueXingNeedItemInfo = ItemCount;

struct HeroTableData : Row<HeroTableData> {
    int id{};             // also his item
    int battleClass{};    // the tower he builds in PVE battles
    std::string name, towerName;
    int voice{};             // 0 boy, 1 girl, 2 cat
    bool skeletalInPvp{};    // else he is drawn with his avatar
    int avatar{};
    int figure{};    // the skeletal animation in battles
    int secondFigure{};
    int transformLevel{};    // from which he can be reborn
    std::string picture, headIcon, framedIcon, sharePicture;
    int aptitude{};
    float baseAttack{}, baseArmor{}, baseHp{}, baseSpeed{};
    float attackGrowth{}, armorGrowth{}, hpGrowth{}, speedGrowth{};    // for each level
    float criticalWeight{}, antiCriticalWeight{}, skillWeight{}, normalAttackWeight{}, dodge{}, hit{};
    int pvpSkill{};    // may be written 1201.0
    std::array<int, 2> innateSkills{};
    float criticalDamageFactor{};
    int unused34{};
    int pveSkill{};
    float skillCharge{};    // normal attacks before each cast
    int skillRange{};
    bool unused38{};
    bool inHandbook{};
    int makeCost{}, resolveYield{};    // in hero souls
    int tokenItem{};
    std::string unused43;
    std::string showcaseScene;
    int petBossFigure{}, unused46{};
    float harmCap{};    // percent of the HP of a divine beast that one fight can take
    int group{};        // heroes of one group share the discount for deploying
    int weaponKey{};    // the divine weapons bound to him name this
    int penetration{}, penetrationResist{};
    int baseHero{};    // shared by all his variants
    int rarity{};      // 2 to 6
    int variantItem{};
    std::vector<std::string> voiceLines;    // when shown, when touched, with his skill in PVP
    std::string shareText;
    std::string voiceActor;
    int heroType{};
    std::string jobIcon;
    int unused60{};
    int race{};    // 0 people, 1 gods, 2 monsters
    std::string details, portrait;
    int showcaseFigure{};
    std::array<std::vector<HeroJueXingNeedItemInfo>, 5> transformItems;    // by awakening level, from 1
    std::string story, birthday, height, bloodType, starSign, likes, attackSound;
    int unused77{};
    std::vector<int> soulForging;    // a row of HeroZhuHunTableData for each level
    int awakeningFightPoints{}, cardStyle{};
    std::string virtue, towerBadge;
    int tokenCount{};    // of his tokens, when an exploration finds him
    void columns(csv::Columns&);
};

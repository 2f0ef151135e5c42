// How heroes grow: levels, stars, awakening, break-through, soul forging, fly-up, love, and what a line-up adds.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using HeroStarUpItem = ItemCount;
using HeroBeforeTuPoItem = rewardStu;
using HeroTuPoItem = rewardStu;
using ZhuHunNeedItemStu = rewardStu;
using TuPoAttr = HeroAttrStu;
using HeroJueXingAttr = HeroAttrStu;
using HeroZhuHunAttrStu = HeroAttrStu;
using HeroZhenRongBuff = HeroAttrStu;
using ChengWeiAttr = HeroAttrStu;

// Levels and stars cost by rarity, and gods apart: 1 to 5 the rarity, 6 a god of any rarity, 7 rarity 6. 0 is none of these,
// and its values are 0.
int growthClass(int rarity, int heroType);

struct HeroLevelupTableData : Row<HeroLevelupTableData> {
    int id{}, level{};
    std::array<int, 8> exp{};    // to the next level, by growth class
    int tokens{};                // for breaking through, given back for a hero of this level
    void columns(csv::Columns&);
};

// One step of a star. All lists are by growth class, from 2.
struct HeroStarTableData : Row<HeroStarTableData> {
    int id{}, star{}, step{};
    std::array<std::vector<HeroStarUpItem>, 8> costs;
    std::array<int, 8> exp{};                     // at which the row is left; -1: never
    std::array<std::array<int, 4>, 8> bonus{};    // attack, armor, HP, speed
    void columns(csv::Columns&);
};

// Steps before the break-through.
struct HeroBeforeTuPoTableData : Row<HeroBeforeTuPoTableData> {
    int id{}, heroId{}, stage{};
    int awakening{};    // he must be above it
    std::vector<HeroBeforeTuPoItem> materials;
    std::vector<TuPoAttr> attributes;
    void columns(csv::Columns&);
};

// The break-through of a god.
struct HeroTuPoTableData : Row<HeroTuPoTableData> {
    int id{}, result{};
    std::vector<HeroTuPoItem> materials;
    void columns(csv::Columns&);
};

// Heroes that an awakening consumes.
struct JueXingNeedItem {
    int kind{};    // 1 the given hero, 2 any of a rarity
    int awakening{}, count{}, heroId{}, rarity{};
    int heroType{};    // 6: gods only
    void columns(csv::Columns&);
};

// Awakening.
struct HeroJueXingTableData : Row<HeroJueXingTableData> {
    int id{}, heroId{}, level{};
    int attackPercent{}, armorPercent{}, hpPercent{}, speedPercent{};    // of what levels add
    std::vector<JueXingNeedItem> materials;
    int levelNeeded{}, starNeeded{};
    int pvpSkill{}, pveSkill{};    // in place of the hero's, when above 0
    float fightPoint{};
    std::vector<HeroJueXingAttr> attributes;
    std::string giftName, giftText;
    void columns(csv::Columns&);
};

// Soul forging of a variant.
struct HeroZhuHunTableData : Row<HeroZhuHunTableData> {
    int id{}, heroId{}, unused3{};
    std::string name;
    std::vector<ZhuHunNeedItemStu> costs;
    std::vector<HeroZhuHunAttrStu> attributes;
    void columns(csv::Columns&);
};

// How a hero's tower fights.
struct HeroJobTableData : Row<HeroJobTableData> {
    int id{};    // the hero
    int unused2{}, skillId{};
    float speed{}, range{}, damage{};
    std::string name, career4, career1, picture;
    int figure{};    // the animation of towers without a hero
    std::string unused12;
    float speedStep{}, rangeStep{}, damageStep{};    // for each strengthening
    std::string unused16, career3, career2;
    int variantRange{}, variantSpeed{};
    float variantDamage{};
    void columns(csv::Columns&);
};

struct HeroQualityTableData : Row<HeroQualityTableData> {
    int id{}, rarity{}, heroType{}, findPercent{};
    void columns(csv::Columns&);
};

// What a line-up of many heroes of a kind adds.
struct HeroZhenRongBuffTableData : Row<HeroZhenRongBuffTableData> {
    int id{};
    int subject{};    // a hero type, or the rarity when the count is below 1
    int count{};
    std::vector<HeroZhenRongBuff> pvpBonuses, pveBonuses;
    void columns(csv::Columns&);
};

// Places for assistants.
struct HeroAssistantTableData : Row<HeroAssistantTableData> {
    int id{};
    int unlockKind{};    // 1 open, 2 by role level, 3 by campaign, 4 by VIP level
    int unlockValue{};
    void columns(csv::Columns&);
};

struct shenLingBuff {
    int weekday{};    // 7 is Sunday
    int percent{};
    void columns(csv::Columns&);
};

struct HeroRaceTableData : Row<HeroRaceTableData> {
    int id{};
    std::vector<shenLingBuff> dayBonus;
    std::string picture, description;
    void columns(csv::Columns&);
};

// Steps of fly-up training.
struct HeroFlyLvTableData : Row<HeroFlyLvTableData> {
    int id{};
    std::array<int, 4> thresholds{};    // attack, armor, HP, speed
    int bonusKind{};                    // 1 percent of all four, 2 penetration and its resistance
    int bonus{}, secondBonus{};
    void columns(csv::Columns&);
};

struct FlyUpNeedItem {
    int kind{};    // 1 the given hero, 2 any of a rarity, 3 an item
    int count{}, id{}, rarity{};
    void columns(csv::Columns&);
};

// Lights a star of the class: what it costs and adds.
struct FlyUpStarNeedItem {
    int star{}, itemId{}, count{}, kind{}, value{};
    void columns(csv::Columns&);
};

struct HeroFlyUpTableData : Row<HeroFlyUpTableData> {
    int id{}, heroId{};
    std::string unused3;
    int levelNeeded{}, awakeningNeeded{}, flyUpClass{};
    int percent{};    // on all attributes, in this class
    std::vector<FlyUpNeedItem> costs;
    std::vector<FlyUpStarNeedItem> stars;
    void columns(csv::Columns&);
};

struct HeroFlyPracticeAttrTableData : Row<HeroFlyPracticeAttrTableData> {
    int id{};
    std::array<int, 4> unused2{};
    void columns(csv::Columns&);
};

struct HeroFlyPracticeValueTableData : Row<HeroFlyPracticeValueTableData> {
    int id{};
    std::array<int, 23> unused2{};
    void columns(csv::Columns&);
};

struct HeroFlyVIPPracticeValueTableData : Row<HeroFlyVIPPracticeValueTableData> {
    int id{};
    std::array<int, 23> unused2{};
    void columns(csv::Columns&);
};

struct HeroLoveItemTableData : Row<HeroLoveItemTableData> {
    int id{}, heroType{};
    std::vector<int> items, exp;    // side by side
    void columns(csv::Columns&);
};

struct HeroLoveLevelTableData : Row<HeroLoveLevelTableData> {
    int id{};
    int titleStage{}, shownLevel{};
    int exp{};    // to leave the level; -1: never
    std::vector<ChengWeiAttr> attributes;
    int deploySpeed{};
    void columns(csv::Columns&);
};

struct HeroLoveTitleTableData : Row<HeroLoveTitleTableData> {
    int id{};
    std::string unused2;
    int heroId{}, stage{};
    std::string title;
    int dropId{};    // what our server gives with it
    void columns(csv::Columns&);
};

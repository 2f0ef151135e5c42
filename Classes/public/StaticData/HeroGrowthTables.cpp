/*
 * Maps the csv columns of the hero growth tables to the fields of their row types. Each columns()
 * method chains calls on the csv::Columns it receives, and each call pairs a column number,
 * counted from 1, with a field. A fixed array spreads over consecutive columns, while a vector
 * takes one column however many elements it holds. The arrays of level and star data are indexed
 * by the class that growthClass() works out from a hero's rarity and type.
 */
#include "Classes/public/StaticData/HeroGrowthTables.h"

TABLE(HeroLevelupTableData)
void HeroLevelupTableData::columns(csv::Columns& c) {
    c(1, id)(2, level);
    // exp[1] stands apart from the other classes because tokens takes column 4. The loop resumes
    // at column 5 with exp[2] and ends at column 10 with exp[7]. exp[0] has no column and stays 0,
    // which is what class 0 relies on.
    c(3, exp[1])(4, tokens);
    for (int i = 2; i < 8; ++i) c(3 + i, exp[i]);
}

TABLE(HeroStarTableData)
void HeroStarTableData::columns(csv::Columns& c) {
    c(1, id)(2, star)(3, step);
    // Classes 2 to 7 fill columns 4 to 9 here, and their exp fills 10 to 15. Slots 0 and 1 have no
    // columns, so class 1 keeps empty costs and zeros.
    for (int i = 2; i < 8; ++i) c(2 + i, costs[i]);
    for (int i = 2; i < 8; ++i) c(8 + i, exp[i]);
    // Each bonus[i] holds four numbers, hence the step of 4: class 2 fills columns 16 to 19, class
    // 7 fills 36 to 39.
    for (int i = 2; i < 8; ++i) c(8 + 4 * i, bonus[i]);
}

TABLE(HeroBeforeTuPoTableData)
void HeroBeforeTuPoTableData::columns(csv::Columns& c) {
    c(1, id)(2, heroId)(3, stage)(4, awakening)(5, materials)(6, attributes);
}

TABLE(HeroTuPoTableData)
void HeroTuPoTableData::columns(csv::Columns& c) { c(1, id)(2, result)(3, materials); }

// Numbers here count the parts of one list element, not columns of the table: the whole materials
// list sits in column 8 of HeroJueXingTableData.
void JueXingNeedItem::columns(csv::Columns& c) { c(1, kind)(2, awakening)(3, count)(4, heroId)(5, rarity)(6, heroType); }

TABLE(HeroJueXingTableData)
void HeroJueXingTableData::columns(csv::Columns& c) {
    c(1, id)(2, heroId)(3, level)(4, attackPercent)(5, armorPercent)(6, hpPercent)(7, speedPercent)(8, materials);
    c(9, levelNeeded)(10, starNeeded)(11, pvpSkill)(12, pveSkill)(13, fightPoint)(14, attributes)(15, giftName);
    c(16, giftText);
}

TABLE(HeroZhuHunTableData)
void HeroZhuHunTableData::columns(csv::Columns& c) { c(1, id)(2, heroId)(3, unused3)(4, name)(5, costs)(6, attributes); }

TABLE(HeroJobTableData)
void HeroJobTableData::columns(csv::Columns& c) {
    // The careers are not in numeric order: 4 and 1 are columns 8 and 9, 3 and 2 are columns 17
    // and 18. Sorting the fields without their numbers would swap them.
    c(1, id)(2, unused2)(3, skillId)(4, speed)(5, range)(6, damage)(7, name)(8, career4)(9, career1)(10, picture);
    c(11, figure)(12, unused12)(13, speedStep)(14, rangeStep)(15, damageStep)(16, unused16)(17, career3)(18, career2);
    c(19, variantRange)(20, variantSpeed)(21, variantDamage);
}

TABLE(HeroQualityTableData)
void HeroQualityTableData::columns(csv::Columns& c) { c(1, id)(2, rarity)(3, heroType)(4, findPercent); }

TABLE(HeroZhenRongBuffTableData)
void HeroZhenRongBuffTableData::columns(csv::Columns& c) { c(1, id)(2, subject)(3, count)(4, pvpBonuses)(5, pveBonuses); }

TABLE(HeroAssistantTableData)
void HeroAssistantTableData::columns(csv::Columns& c) { c(1, id)(2, unlockKind)(3, unlockValue); }

void shenLingBuff::columns(csv::Columns& c) { c(1, weekday)(2, percent); }

TABLE(HeroRaceTableData)
void HeroRaceTableData::columns(csv::Columns& c) { c(1, id)(2, dayBonus)(3, picture)(4, description); }

// thresholds covers columns 2 to 5, so bonusKind starts at 6.
TABLE(HeroFlyLvTableData)
void HeroFlyLvTableData::columns(csv::Columns& c) { c(1, id)(2, thresholds)(6, bonusKind)(7, bonus)(8, secondBonus); }

void FlyUpNeedItem::columns(csv::Columns& c) { c(1, kind)(2, count)(3, id)(4, rarity); }

void FlyUpStarNeedItem::columns(csv::Columns& c) { c(1, star)(2, itemId)(3, count)(4, kind)(5, value); }

TABLE(HeroFlyUpTableData)
void HeroFlyUpTableData::columns(csv::Columns& c) {
    c(1, id)(2, heroId)(3, unused3)(4, levelNeeded)(5, awakeningNeeded)(6, flyUpClass)(7, percent)(8, costs)(9, stars);
}

TABLE(HeroFlyPracticeAttrTableData)
void HeroFlyPracticeAttrTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroFlyPracticeValueTableData)
void HeroFlyPracticeValueTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroFlyVIPPracticeValueTableData)
void HeroFlyVIPPracticeValueTableData::columns(csv::Columns& c) { c(1, id)(2, unused2); }

TABLE(HeroLoveItemTableData)
void HeroLoveItemTableData::columns(csv::Columns& c) { c(1, id)(2, heroType)(3, items)(4, exp); }

TABLE(HeroLoveLevelTableData)
void HeroLoveLevelTableData::columns(csv::Columns& c) {
    c(1, id)(2, titleStage)(3, shownLevel)(4, exp)(5, attributes)(6, deploySpeed);
}

TABLE(HeroLoveTitleTableData)
void HeroLoveTitleTableData::columns(csv::Columns& c) { c(1, id)(2, unused2)(3, heroId)(4, stage)(5, title)(6, dropId); }

int growthClass(int rarity, int heroType) {
    // Must come before the rarity tests: a god of rarity 6 belongs to class 6, not 7.
    if (heroType == 6) return 6;
    if (rarity == 6) return 7;
    // Rarity 3 gives 3, while 0 or 9 gives 0. The result therefore stays within 0 to 7 and fits
    // the arrays of 8.
    return rarity >= 1 && rarity <= 5 ? rarity : 0;
}

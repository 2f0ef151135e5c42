/*
 * Maps the columns of the hero table, one row per hero or variant, to the fields of HeroTableData.
 * The numbers jump wherever an array takes several columns, so widening an array shifts what
 * follows it.
 */
#include "Classes/public/StaticData/HeroTable.h"

TABLE(HeroTableData)
void HeroTableData::columns(csv::Columns& c) {
    c(1, id)(2, battleClass)(3, name)(4, towerName)(5, voice)(6, skeletalInPvp)(7, avatar)(8, figure)(9, secondFigure);
    c(10, transformLevel)(11, picture)(12, headIcon)(13, framedIcon)(14, sharePicture)(15, aptitude)(16, baseAttack);
    c(17, baseArmor)(18, baseHp)(19, baseSpeed)(20, attackGrowth)(21, armorGrowth)(22, hpGrowth)(23, speedGrowth);
    c(24, criticalWeight)(25, antiCriticalWeight)(26, skillWeight)(27, normalAttackWeight)(28, dodge)(29, hit)(30, pvpSkill);
    // innateSkills takes columns 31 and 32, which is why the next number is 33.
    c(31, innateSkills)(33, criticalDamageFactor)(34, unused34)(35, pveSkill)(36, skillCharge)(37, skillRange)(38, unused38);
    c(39, inHandbook)(40, makeCost)(41, resolveYield)(42, tokenItem)(43, unused43)(44, showcaseScene)(45, petBossFigure);
    c(46, unused46)(47, harmCap)(48, group)(49, weaponKey)(50, penetration)(51, penetrationResist)(52, baseHero)(53, rarity);
    c(54, variantItem)(55, voiceLines)(56, shareText)(57, voiceActor)(58, heroType)(59, jobIcon)(60, unused60)(61, race);
    // transformItems holds five lists, one per column from 65 to 69. Awakening level 1 is index 0
    // at column 65, level 5 is index 4 at column 69.
    c(62, details)(63, portrait)(64, showcaseFigure)(65, transformItems)(70, story)(71, birthday)(72, height)(73, bloodType);
    c(74, starSign)(75, likes)(76, attackSound)(77, unused77)(78, soulForging)(79, awakeningFightPoints)(80, cardStyle);
    c(81, virtue)(82, towerBadge)(83, tokenCount);
}

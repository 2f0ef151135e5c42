/*
 * Binds the columns of three skill tables to their fields, once for each row that the loader
 * reads. The numbers are positions counted from 1; in an offset or a shake they count the parts of
 * one list element, since a list stays within a single column. An array instead takes a column for
 * each entry and so pushes on the numbers after it.
 */
#include "Classes/public/StaticData/PvpSkillTables.h"

void PvpSkillOffset::columns(csv::Columns& c) { c(1, x)(2, y); }

void PvpSkillDelayTime::columns(csv::Columns& c) { c(1, delay)(2, strength); }

TABLE(PvpSkillTableData)
void PvpSkillTableData::columns(csv::Columns& c) {
    c(1, id)(2, animation)(3, icon)(4, name)(5, description)(6, rate)(7, sound)(8, turns)(9, hitFilter)(10, offsets);
    c(11, buffKinds)(12, buffValues)(13, buffMoments)(14, background)(15, backgroundText)(16, maskTime)(17, damageSplit);
    c(18, shakes)(19, rarity)(20, unused20);
}

TABLE(PvpPetSkillTableData)
void PvpPetSkillTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, icon)(4, name)(5, details)(6, description)(7, unused7)(8, quality)(9, moment)(10, unused10);
    // parameters fills columns 16 to 23, so offsets follows at 24.
    c(11, target)(12, kind)(13, duration)(14, durationGrowth)(15, unused15)(16, parameters)(24, offsets)(25, unused25);
    c(26, unused26)(27, unused27)(28, unused28)(29, unused29)(30, petAnimation)(31, buffAnimation);
}

TABLE(PvpFlyUpSkillTableData)
void PvpFlyUpSkillTableData::columns(csv::Columns& c) {
    // order takes columns 7 and 8, so moment is column 9.
    c(1, id)(2, unused2)(3, unused3)(4, icon)(5, name)(6, description)(7, order)(9, moment)(10, unused10)(11, target);
    c(12, kind)(13, duration)(14, unused14)(15, unused15)(16, rate)(17, unused17)(18, unused18)(19, offsets)(20, unused20);
    c(21, unused21)(22, fightPoint)(23, unused23)(24, unused24)(25, unused25)(26, attack)(27, armor)(28, hp)(29, speed);
}

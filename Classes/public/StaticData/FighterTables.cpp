/*
 * Maps table columns to buffs, figures, harm factors, dialogue lines and titles, with ChengHaoAttr
 * as the entry of a title's list of bonuses.
 */
#include "Classes/public/StaticData/FighterTables.h"

void ChengHaoAttr::columns(csv::Columns& c) { c(1, attribute)(2, value); }

TABLE(BuffTableData)
void BuffTableData::columns(csv::Columns& c) {
    c(1, id)(2, unused2)(3, effect)(4, type)(5, level)(6, interval)(7, ticks)(8, speedPercent)(9, stunPercent);
    c(10, dotPercent1)(11, dotPercent3)(12, amount)(13, endEffect)(14, param)(15, threshold);
}

TABLE(AvataTableData)
void AvataTableData::columns(csv::Columns& c) { c(1, id)(2, file)(3, height)(4, anchorX)(5, anchorY)(6, scale); }

TABLE(CareerHarmTableData)
void CareerHarmTableData::columns(csv::Columns& c) {
    // The seven values of unused2 fill columns 2 to 8. The factors after them are not in the order
    // of the hero types: type 0 stands in column 11 and type 2 in 12, so a column cannot be worked
    // out from the type.
    c(1, career)(2, unused2)(9, against1)(10, against3)(11, against0)(12, against2)(13, against6)(14, against12)(15, against13);
}

TABLE(ChatConfigTableData)
void ChatConfigTableData::columns(csv::Columns& c) {
    c(1, id)(2, dialogue)(3, leftSpeaker)(4, leftMirrored)(5, leftX)(6, leftY)(7, leftListens)(8, unused8);
    c(9, leftScale)(10, rightSpeaker)(11, rightMirrored)(12, rightX)(13, rightY)(14, rightListens)(15, unused15);
    c(16, rightScale)(17, bubble)(18, speaker)(19, text)(20, unused20)(21, sound);
}

TABLE(ChengHaoTableData)
void ChengHaoTableData::columns(csv::Columns& c) {
    c(1, id)(2, name)(3, order)(4, validity)(5, validityText)(6, bonuses)(7, condition)(8, animated)(9, picture)(10, animation);
}

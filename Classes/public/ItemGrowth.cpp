// How statues, the lord's war flag, profession books, refined equipment and promoted suits grow.
#include "Classes/public/RoleAssist.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/TableCache.h"
#include "base/Whole.h"

// ================================================================ Statues

static const std::vector<MasterShenXiangTableData*>& statueRows(int statue) {
    // The rows of a statue keep the order of dataMap. The sums below walk them in that order, so
    // the table has to list the levels of a statue upwards.
    static TableCache<std::unordered_map<int, std::vector<MasterShenXiangTableData*>>> rows([](auto& map) {
        for (auto [id, row] : MasterShenXiangTableData::dataMap) map[row->statue].push_back(row);
    });
    // It is static because a reference to it is returned for an unknown statue.
    static const std::vector<MasterShenXiangTableData*> none;
    const auto found = rows->find(statue);
    return found == rows->end() ? none : found->second;
}

int RoleAssist::getMasterShenXiangOpenId(int mansionLevel) {
    const ZhuGongLevelTableData* row = ZhuGongLevelTableData::getById(mansionLevel);
    return row ? row->statue : 0;
}

int RoleAssist::getMasterShenXiangLevelByExp(int statue, int exp) {
    int level = 0;
    int64_t sum = 0;
    for (const MasterShenXiangTableData* row : statueRows(statue)) {
        // A row holds the cost of its own level, not a total. With costs of 100, 200 and 300, an
        // exp of 350 passes the sums 100 and 300 and stops at 600: level 2. The sum has 64 bits so
        // that a long table can't overflow it.
        if ((sum += row->exp) > exp) break;
        level = row->level;
    }
    return level;
}

// Walks the same costs as getMasterShenXiangLevelByExp, but takes them off: 350 with costs of 100,
// 200 and 300 leaves 50 in the level and 250 to the next. Past the last row toNext stays 0 and
// expInLevel holds the surplus.
void RoleAssist::getMasterShenXiangCurLvExpByExp(int statue, int exp, int& expInLevel, int& toNext) {
    toNext = 0;
    exp = std::max(exp, 0);
    for (const MasterShenXiangTableData* row : statueRows(statue)) {
        if (exp < row->exp) {
            toNext = row->exp - exp;
            break;
        }
        exp -= row->exp;
    }
    expInLevel = exp;
}

std::array<float, 4> RoleAssist::getShenXiangAttr(int statue, int level) {
    const auto* row = rowByPair<&MasterShenXiangTableData::statue, &MasterShenXiangTableData::level>(statue, level);
    // Four times -1 means that there is no such row; test for it before adding these up.
    return row ? row->attributes : std::array<float, 4>{-1, -1, -1, -1};
}

std::array<float, 8> RoleAssist::getShenXiangSprcialAdditionAttr(int statue, int exp) {
    std::array<float, 8> bonus{};
    const MasterShenXiangAdditionTableData* row = MasterShenXiangAdditionTableData::getById(statue);
    if (!row || row->specials.empty()) return bonus;
    // Only the first special of a statue has an effect.
    const ShenXiangSpecialAddition& special = row->specials.front();
    // One marked as always skips the test of the level.
    if (!special.always && getMasterShenXiangLevelByExp(statue, exp) < special.level) return bonus;
    // Kinds 0 to 5 keep their value, 6 and 7 are divided by 100, so 500 becomes 5. The cast to
    // unsigned turns a negative kind into a huge one, which the same comparison rejects.
    if (unsigned(special.kind) < 8) bonus[special.kind] = special.kind < 6 ? special.value : special.value / 100;
    return bonus;
}

// ================================================================ The lord's war flag

static constexpr int stageLevels = 10;

// Finds the stage, the finished levels in it and the rest of the exp. With costs of 10, 20 and 30,
// an exp of 35 pays for two levels, leaving level 2 and 5 exp. False means that the whole table is
// paid for, and out is filled then too.
bool RoleAssist::GetCurZhanQiData(int exp, STRUCT_ZHANQI_CURZHANQIDATA& out) {
    int64_t before = 0;
    exp = std::max(exp, 0);
    // Stands if the loop runs out: the last stage at its full level with no rest. An empty table
    // leaves stage 0.
    out = {0, stageLevels, 0};
    for (auto [stage, row] : ZhanQiTableData::dataMap) {
        out.stage = stage;
        for (const ZhanQiLvlVal& level : row->levels) {
            // The level being worked on isn't finished yet, hence level.level - 1 below.
            if (before + level.exp > exp) {
                out = {stage, level.level - 1, int(exp - before)};
                return true;
            }
            before += level.exp;
        }
    }
    return false;
}

std::map<int, int> RoleAssist::GetZhanQiTotlePropVal(int exp) {
    std::map<int, int> values;
    STRUCT_ZHANQI_CURZHANQIDATA now;
    // The result can be ignored, because out also describes a finished flag.
    GetCurZhanQiData(exp, now);
    for (auto [stage, row] : ZhanQiTableData::dataMap) {
        if (stage < 1 || stage > now.stage) continue;
        // Earlier stages count in full, the current one up to its level: at stage 3, level 4, that
        // is ten levels each of stages 1 and 2 and the first four of stage 3.
        const int done = stage == now.stage ? now.level : stageLevels;
        for (int i = 0; i < done && i < int(row->levels.size()); ++i) values[row->levels[i].kind] += row->levels[i].value;
    }
    return values;
}

std::map<int, int> RoleAssist::GetZhanQiBuffVal(int exp) {
    std::map<int, int> values;
    STRUCT_ZHANQI_CURZHANQIDATA now;
    GetCurZhanQiData(exp, now);
    // A stage's buff comes only when the stage is complete: stage 3 at level 4 has those of 1 and
    // 2, at level 10 that of 3 as well.
    const int done = now.level < stageLevels ? now.stage - 1 : now.stage;
    for (auto [stage, row] : ZhanQiTableData::dataMap)
        if (stage >= 1 && stage <= done) values[row->buffKind] += row->buffValue;
    return values;
}

// ================================================================ Profession books

int RoleAssist::getDoubleDutchType(int bookId) {
    const DoubleDutchTableData* row = DoubleDutchTableData::getById(bookId);
    return row ? row->attribute : 0;
}

int RoleAssist::getDoubleDutchLevelUpNeedExp(int level, int color) {
    // Above the colour's cap the price is a fixed large number; a missing row or colour gives 0
    // instead, so 0 doesn't mean a free level.
    if (level > bookLevelCap(color)) return 99999;
    const DoubleDutchLevelExpTableData* row = DoubleDutchLevelExpTableData::getById(level);
    return row && unsigned(color) < row->exp.size() ? row->exp[color] : 0;
}

int RoleAssist::getDoubleDutchSupplyAttr(int bookId, int level) {
    const DoubleDutchTableData* book = DoubleDutchTableData::getById(bookId);
    const DoubleDutchLevelAttributeTableData* row = DoubleDutchLevelAttributeTableData::getById(bookId);
    // Only the cap bounds the index below, so a book's row needs a value for each level up to the
    // cap of its colour.
    if (!book || !row || level < 1 || level > bookLevelCap(book->colour)) return 0;
    return toInt(row->values[level - 1]);
}

// ================================================================ Refined red equipment

int RoleAssist::getHongZhuangJingLianStep(int refineExp) {
    // The row found is the one still being worked towards, so the stage is one less: id 3 means
    // stage 2. This relies on ids that count up by one.
    const ZhuangBeiXiuLianTableData* next = firstAbove(&ZhuangBeiXiuLianTableData::exp, refineExp);
    return next ? next->id - 1 : 0;    // past the last bound it is stage 0 again
}

int RoleAssist::getHongZhuangJingLianMaxJIE() {
    const ZhuangBeiXiuLianTableData* last = ZhuangBeiXiuLianTableData::dataMap.last();
    // Uses the same offset as the stage above; an empty table gives -1.
    return last ? last->id - 1 : -1;
}

int RoleAssist::getHongZhuangJingLianAttrValue(PropertyType kind, int step) {
    const ZhuangBeiXiuLianAttrTableData* row = ZhuangBeiXiuLianAttrTableData::getById(step);
    // A missing step or kind gives -1, not 0, so check before adding it.
    return row && unsigned(kind) < row->values.size() ? row->values[kind] : -1;
}

// ================================================================ Promoted suits

PromotionInfo* RoleAssist::getSuitPromotionByExp(int promotionId, int exp) {
    // The pointer leads into the shared table, so a write through it changes the step for all
    // readers. It is null while no step is reached.
    return getPromotionInfo(promotionId, getPromotionByExp(promotionId, exp));
}

int RoleAssist::getPromotionByExp(int promotionId, int exp, PromotionInfo* step) {
    const SuitPromotionTableData* row = SuitPromotionTableData::getById(promotionId);
    if (!row) return 0;
    // The exp of a step is a total here, not a cost: with 100, 300 and 600, an exp of 350 makes
    // two steps done. Equal exp counts as reached.
    size_t done = 0;
    while (done < row->steps.size() && row->steps[done].exp <= exp) ++done;
    // The caller's step stays untouched when none is done, so it should hold a sensible value
    // beforehand.
    if (step && done) *step = row->steps[done - 1];
    return int(done);
}

PromotionInfo* RoleAssist::getPromotionInfo(int promotionId, int step) {
    SuitPromotionTableData* row = SuitPromotionTableData::getById(promotionId);
    // Steps count from 1. The test for step >= 1 comes first, so the cast never sees a negative
    // number.
    return row && step >= 1 && size_t(step) <= row->steps.size() ? &row->steps[step - 1] : nullptr;
}

/*
 * Reads the handbook's rules from table rows: whom it lists, how far love has grown, and what
 * making or dismissing a hero costs or gives. The results are plain values, and missing rows show
 * in them as null, 0 or false. makePrice does not ask canBeMade, so its caller has to.
 */
#include "Classes/public/HandbookRules.h"

#include "Classes/public/BagRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Whole.h"

#include <algorithm>

namespace handbook {

bool lists(const HeroTableData& hero) { return hero.inHandbook && ItemTableData::getById(hero.id); }

// ---- Love

Love loveAt(int exp) {
    Love love;
    RoleAssist::GetHeroTuJianLoveLevelInfo(exp, love.level, love.expInLevel);
    love.row = HeroLoveLevelTableData::getById(love.level);
    return love;
}

int loveExpAtTop() {
    int64_t sum = 0;
    for (const auto [id, level] : HeroLoveLevelTableData::dataMap) {
        if (level->exp == -1) break;
        sum += level->exp;
    }
    // Summed in 64 bits and capped, as a long table could pass the range of int.
    return int(std::min<int64_t>(sum, INT32_MAX));
}

// ---- Making and dismissing

bool canBeMade(const HeroTableData& hero) {
    const PieceTableData* tokens = PieceTableData::getById(hero.tokenItem);
    return lists(hero) && (!tokens || getFirstDropItemId(tokens->dropId) == hero.id);
}

MakePrice makePrice(const HeroTableData& hero, int tokensHeld) {
    const PieceTableData* tokens = PieceTableData::getById(hero.tokenItem);
    if (!tokens) return {0, hero.makeCost};
    const int needed = std::max(tokens->needed, 1);
    // With a cost of 100, 40 tokens needed and 10 held, 100 * (1 - 0.25) = 75 souls are due.
    return {needed, tokensHeld >= needed ? 0 : toInt(hero.makeCost * (1 - double(tokensHeld) / needed))};
}

Remains remainsOf(const HeroTableData& hero, int level, int starExp) {
    const HeroLevelupTableData* row = HeroLevelupTableData::getById(level);
    // The 60 percent are cut to a whole number before the division: 84 gives 50 and one pearl, 83
    // gives 49 and none.
    return {hero.resolveYield, row ? row->tokens : 0, int(starExp * 60.0 / 100) / 50, row != nullptr};
}

}    // namespace handbook

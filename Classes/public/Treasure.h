// Treasures. One grows by forging (its level), strengthening and refining four slots.
#pragma once

#include "Classes/public/WornItem.h"

#include <array>
#include <string>

struct TreasureLvTableData;
struct TreasureRefineDecompose;
struct TreasureRefineExpProp;
struct TreasureStrengthLvTableData;
struct TreasureTableData;
namespace protocol {
struct TreasureRefineClientData;
}

// Results of the checks and of the server: names/TreasureResults.h.
using TREASURE_STRENGTH_RET = Kind<struct TreasureStrengthRetTag>;
using TREASURE_REFINE_RET = Kind<struct TreasureRefineRetTag>;
using TREASURE_TRANSFORM_RET = Kind<struct TreasureTransformRetTag>;

// Sums of the additions that a refine level unlocks. The whole numbers and the fractions are
// filled differently, see getTreasureAdditionValue.
struct TreasureAddAttr {
    int attack = 0, armor = 0, hp = 0, speed = 0;
    float critical = 0, dodge = 0, hit = 0, skill = 0;
    int penetration = 0, penetrationResist = 0;
};

// A worn item with the growth of a treasure. `row` can be null, and the methods that read it then
// fall back to 0, an empty value, null or -1. Callers that need to tell a missing row from a real
// 0 must look at `row` themselves. The const methods compute from the current `info` at each call,
// so nothing has to be refreshed after a change.
class Treasure : public WornItem<TreasureTableData> {
public:
    using WornItem::WornItem;
    const char* getCCBName() const override { return "BaoWuBagDetail"; }

    ItemFightAttr getAttr() const override;

    int getSpecialId() const;    // of its level class, quality and kind
    // One less than the stored level, so an unforged treasure shows 0.
    int getShowLevel() const;
    std::string getShowName() const;

    // Names without "New" are about forging, those with it about strengthening.
    int getMaxStrengthLevel() const;
    int getMaxNewStrengthLevel() const;
    // For that many levels on top of the present strength, not for reaching a level of that
    // number.
    void getNewStrengthCostData(int levels, int& stones, int& silver) const;
    int getStrengthMinForgingLevel(int strength) const;

    // Refining. The slot is the kind of the material, 0 to 3.
    protocol::TreasureRefineClientData& GetTreasureRefineData(int slot);
    // Null when the treasure has no row for refining, or the level or slot is out of range.
    // Otherwise it points into the table shared by all treasures: don't write through it.
    TreasureRefineExpProp* GetTreasureRefineExpPropByRefineLvlAndPropType(int refineLevel, int slot) const;
    int getRefineGrowLvlNeedExpByRefineLvlAndPropType(int refineLevel, int slot) const;
    // The total at that level, not the gain over the level before.
    int getPropAdditionByRefineLvlAndPropType(int refineLevel, int slot) const;
    std::array<int, 5> getRefineAddition() const;
    // Includes what lies in the unfinished level; 0 for a slot that has no entry yet.
    int64_t getRefineExpSpent(int slot) const;
    int getLimitJinglianLevel_by_currentStrengthLevel() const;
    int getMaxJinglianLevel() const;
    // Tells where `add` would lead and changes nothing in the treasure. `level` and `exp` are
    // written on Done alone, so the caller stores them after testing the result.
    TREASURE_REFINE_RET CheckAddRefineExp(int slot, int add, int& level, int& exp) const;

    // What it is worth as material, or taken apart; -1 without a template.
    TreasureRefineDecompose* GetTreasureRefineDecomposeTmpl() const;
    int GetRefineExp() const;
    int GetDecomposeCostYinBiNum() const;
    // Overwrites both arguments. The strengthening isn't included, DecomposeReturnMaterialGold has
    // it.
    void GetDecomposeStoneAndJingPianCount(int& stones, int& pieces) const;
    std::array<float, 4> GetDecomposePropStoneCount() const;
};

// Table lookups and checks that take a treasure by pointer and keep no state of their own apart
// from cached tables. The checks accept null and answer with a refusal. They don't carry anything
// out.
class TreasureAssist {
public:
    static TREASURE_TRANSFORM_RET checkTreasureBeTransferSource(const Treasure*);
    static TREASURE_TRANSFORM_RET checkTreasureBeTransferTarget(const Treasure*);
    // Includes the checks of source and target, and reports the first reason that applies.
    static TREASURE_TRANSFORM_RET checkTreasureTransfer(const Treasure* from, const Treasure* to);
    static void GetTreasureRefineTransform(Treasure& from, Treasure& to);    // changes both: pass copies to look ahead
    static int checkTreasureDecompose(const Treasure*);
    static TREASURE_REFINE_RET checkTreasureBeRefineMaterial(const Treasure*, const Item* material, int slot);
    // 0 for an item that can't be used for refining, but -1 for a treasure without a template.
    // Test for a positive value.
    static int getRefineExp(const Item* material);
    static TREASURE_REFINE_RET checkTreasureRefine(const Treasure*);
    static TREASURE_STRENGTH_RET checkTreasureStrength(const Treasure*);
    static TREASURE_STRENGTH_RET checkTreasureStrengthNew(const Treasure*);
    // `remaining` is set on Done alone, to the levels left up to the top.
    static TREASURE_STRENGTH_RET IsCanStrengh(const Treasure*, int& remaining, int add);
    static TREASURE_STRENGTH_RET IsCanForging(const Treasure*);
    static int checkTreasureDeifiedTransfer(const Treasure* from, const Treasure* to);

    static std::array<int, 4> GetTreasureTransferReagent(const Treasure* from, const Treasure* to);

    static int getMaxRefineLevel();
    static int getRefineNeedMinStrengthLevel();
    static int getNeedStrengthLevel_By_refineLevel(int refineLevel);
    static int getMaxForgeLvByQuality();
    static TreasureLvTableData* getForgingTableByLv(int level);
    static int getMaxStrengthLvByOnlyData(int specialId);
    static TreasureStrengthLvTableData* getStrengthTableByIdAndLv(int specialId, int strength);
    // The largest int where the table has no such strength, so that no forging level is enough for
    // it.
    static int getStrengthMinForgingLevel(int specialId, int strength);
    static int getMaxForgingLv(int specialId, int strength);
    // All that strengthening has cost so far. A null treasure leaves both arguments as they are.
    static void DecomposeReturnMaterialGold(const Treasure*, int& stones, int& silver);
    // The cost of the next `levels` levels. Nothing is written for null or when `levels` isn't
    // positive, so set both before the call.
    static void CostMaterialGoldSum(const Treasure*, int levels, int& stones, int& silver);
    static int getTreasureBuffValue(int buffId);
    static int getTreasureAdditionValue(int treasureId, int refineLevel, TreasureAddAttr&);    // how many apply
};

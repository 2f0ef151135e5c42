// The page on which a treasure is strengthened, by one level or by up to five.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Treasure/BaoWuYangcheng.h"
#include "Classes/GameMain/Items/Treasure/TreasureColumns.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/TreasureRules.h"
#include "Classes/public/names/MoneyItems.h"
#include "protocol/treasure.h"

// Shows the treasure beside its state one level higher, with the price of that single step, and
// asks for one or several levels. Both buttons end in strengthen, which differs only in the limit
// it is given: levelsToAskFor lowers that limit to what the player can pay for, and the checks
// after it explain why not even one level is possible. The reply reaches the hub, which calls
// playAnimation and then updateUI(false) here. Being at the top is judged by isAtTop throughout,
// for drawing as for tapping.
class BaoWuQiangHuaNewest : public Screen<BaoWuQiangHuaNewest, BaoWuYangcheng> {
public:
    static void describe(Spec& s) {
        s.click("OnStrengthBtnClick", &Self::strengthen, "strength_btn", 1)
            .click("OnStrength5BtnClick", &Self::strengthen, "strength5_btn", mostStrengthLevelsAtOnce)
            .timelines("DefultTimeLine", "moren", "qianghuaMAX");
    }
    void updateUI(bool fresh) override;
    void playAnimation(bool withSound) override;

private:
    void showTop();
    void strengthen(int mostLevels);

    BIND(TreasureFigure, figure)
    BIND(TreasureColumns, columns)
    BIND(CommItemCCB, item1, item2)
    BIND(Label, NameAndLevel, item1Num, item2Num, qianghuacondition_txt)
};
SCREEN(BaoWuQiangHuaNewest)

static bool isAtTop(const Treasure* treasure) { return TreasureAssist::checkTreasureStrengthNew(treasure) == ForgeResult::AtTop; }

// ---- How it draws itself

static void showCost(CommItemCCB& cell, Label& heldText, int itemId, int held, int cost) {
    cell.setData(itemId, cost);
    cell.setNumColor(held >= cost);
    heldText.setString("%d", held);
}

void BaoWuQiangHuaNewest::updateUI(bool fresh) {
    const Treasure* treasure = treasure_.get();
    if (!treasure) return;
    const Role& player = *Role::self();
    const bool atTop = isAtTop(treasure);
    NameAndLevel->setString(treasure->getShowName());
    figure->show(treasure->row);

    // A raised copy serves as the right-hand state of the comparison; at the top it stays equal to
    // the treasure.
    Treasure next = *treasure;
    if (!atTop) ++next.info.treasure.strengthLevel;
    columns->showStrengthening(*treasure, next);

    // At the top there is no next level to price, so strengthCostOf isn't asked and a default cost
    // is shown.
    const StrengthCost cost = atTop ? StrengthCost{} : strengthCostOf(*treasure, 1);
    showCost(*item1, *item1Num, TreasureItem::StrengthStone, player.GetItemCountByItemId(TreasureItem::StrengthStone),
             cost.stones);
    showCost(*item2, *item2Num, silverItem, player.GetRoleValue(RV_SILVER), cost.silver);
    qianghuacondition_txt->setVisible(treasure->info.level < cost.forgeLevel);
    // The number shown is one below the one compared: if the cost demands a forge level of 6, the
    // text says 5. The toast in strengthen subtracts in the same way, and the two must agree.
    qianghuacondition_txt->setString(textOf("TREASURE_STRENGTH_FORGE_LOW", cost.forgeLevel - 1));
    // After a reply the animation is still running, so the change to the top display is left to
    // showTop, 1.5 seconds later.
    if (fresh) play(atTop ? "qianghuaMAX" : "DefultTimeLine");
}

void BaoWuQiangHuaNewest::playAnimation(bool withSound) {
    later(hammering, &Self::showTop);
    play("moren");
    if (withSound) Sound::playSound("Sound/baowu/qianghua.ogg");
}

void BaoWuQiangHuaNewest::showTop() {
    if (isAtTop(treasure_.get())) play("qianghuaMAX");
}

// ---- What each tap does

// As many as he can have, and at least one.
static int levelsToAskFor(const Treasure& treasure, int most) {
    // The cost passed in covers all the levels together, so each candidate number is judged as a
    // whole, on forge level, stones and silver.
    const auto canHave = [&](const StrengthCost& cost) {
        return treasure.info.level >= cost.forgeLevel && holdsItems(TreasureItem::StrengthStone, cost.stones) &&
               holds(RV_SILVER, cost.silver, nullptr);
    };
    // Caps by the levels left: at 38 of 40 with a limit of 5 this gives 2. If 2 can't be had the
    // loop drops to 1 and stops there untested, leaving the caller to name what is lacking. At the
    // top the result would be 0, so callers rule that out first.
    int levels = std::min(most, treasure.getMaxNewStrengthLevel() - treasure.info.treasure.strengthLevel);
    while (levels > 1 && !canHave(strengthCostOf(treasure, levels))) --levels;
    return levels;
}

void BaoWuQiangHuaNewest::strengthen(int mostLevels) {
    const Treasure* treasure = treasure_.get();
    if (!treasure || isAtTop(treasure)) {
        toast(treasure ? "TREASURE_STRENGTH_MAX_LV" : "TREASURE_STRENGTH_FAIL");
        return;
    }
    const int levels = levelsToAskFor(*treasure, mostLevels);
    const StrengthCost cost = strengthCostOf(*treasure, levels);
    // These checks can fail only when a single level was left over, since a larger number has
    // already met all three conditions.
    if (treasure->info.level < cost.forgeLevel) {
        toast("TREASURE_STRENGTH_LOW_FORGE", cost.forgeLevel - 1);
        return;
    }
    if (!holdsItems(TreasureItem::StrengthStone, cost.stones, "TREASURE_STRENGTH_ITEM_LESS") ||
        !holds(RV_SILVER, cost.silver, "TREASURE_STRENGTH_GOLD_LESS"))
        return;
    // Sends how many levels to add, not the level to reach.
    request(STRUCT_NCS_ROLE_TREASURE_STRENGTH_REQUEST{.uuid = treasure_.uuid, .levels = levels},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_STRENGTH Error!"});
}

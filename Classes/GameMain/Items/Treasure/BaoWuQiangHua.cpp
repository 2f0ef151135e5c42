// The page on which a treasure is forged, and the pop-up in which tiger tallies raise the chance.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Treasure/BaoWuYangcheng.h"
#include "Classes/GameMain/Items/Treasure/TreasureColumns.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/TreasureRules.h"

// Shows what the next forging of the treasure costs and yields, and sends the request for it. The
// page draws itself from the reference its base holds; a tap checks state, materials and strength
// in turn, then either sends at once, when success is certain, or opens the pop-up, which sends
// with the chosen number of tallies. Neither waits for the answer: the hub receives it and calls
// playAnimation and then updateUI(false) on the page. The choice to pay for missing crystals with
// ingots lives in makeUp_, which each redraw checks anew.
static int held(int itemId) { return Role::self()->GetItemCountByItemId(itemId); }

// ================================================================ The page

namespace {

// One of the two things that forging costs.
struct CostGroup {
    Bound<Node> group;
    Bound<MenuItemImage> icon;
    Bound<Label> need, owned;
    float x = 0;    // as the layout has it

    void show(int itemId, int needed, bool atTop, float shift) const {
        // At the top level the group stays in view with a blank number; below it, a cost of 0
        // hides the group.
        group->setVisible(atTop || needed > 0);
        // Counts from the stored layout position, not from the present one, so repeated redraws
        // don't push the group further each time.
        group->setPositionX(x + shift);
        dressButtonAsItem(*icon, itemId);
        need->setString(atTop ? " " : format("%d", needed));
        need->setColor(held(itemId) >= needed ? Color{0, 255, 0} : red);
        owned->setString("%d", held(itemId));
    }
};

}    // namespace

class BaoWuQiangHua : public Screen<BaoWuQiangHua, BaoWuYangcheng> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaClick", &Self::qianghuaClick, "qianghuabtn")
            .click("ZhiZuoClick", &Self::ZhiZuoClick)
            .click("StoneIconClick", &Self::tellAbout, "StoneIcon", TreasureItem::ForgeStone)
            .click("CrystalIconClick", &Self::tellAbout, "CrystalIcon", TreasureItem::Crystal)
            .timelines("moren", "qianghua", "shibai", "qianghuaMAX");
    }
    void updateUI(bool fresh) override;
    void playAnimation(bool success) override;

private:
    void loaded() override;
    void showCosts(const Treasure&);
    void showMakeUp(const Treasure&, bool forgeable);
    void showTop();
    void qianghuaClick();
    void ZhiZuoClick();
    void tellAbout(int itemId) { mainScene().enterItemInfo(itemId, 1, 1); }

    bool makeUp_ = false;    // missing crystals, with ingots
    CostGroup stones_{{*this, "CostBg1"}, {*this, "StoneIcon"}, {*this, "NeedStoneNum"}, {*this, "StoneNum"}};
    CostGroup crystals_{{*this, "CostBg2"}, {*this, "CrystalIcon"}, {*this, "NeedCrystalNum"}, {*this, "CrystalNum"}};
    BIND(TreasureFigure, figure)
    BIND(TreasureColumns, columns)
    BIND(Label, NameAndLevel, qianghuaBuff, hufuNum, buzuYuanbaoNum, rate, lack_txt)
    BIND(Node, buzunode, SelectedBuzu, Nodeqianghuabtn, QiangHuaNode, qianghuaMAX, maxLvPrompt, SuccessRate)
    BIND(MenuItem, qianghuabtn)
};
SCREEN(BaoWuQiangHua)

static int missingCrystals(const Treasure& treasure) {
    // One ingot stands for one crystal, so this is also the price of making up. With a cost of 30
    // and 12 held it is 18; with 40 held the difference is -10 and the result 0.
    return std::max(forgeCostOf(treasure).crystals - held(TreasureItem::Crystal), 0);
}

static bool isForgeable(const Treasure* treasure) { return TreasureAssist::checkTreasureStrength(treasure) == ForgeResult::Done; }

void BaoWuQiangHua::loaded() {
    // Must run before the first show, which moves the groups: afterwards the layout's own
    // positions can't be read back.
    for (CostGroup* cost : {&stones_, &crystals_}) cost->x = cost->group->getPositionX();
}

// ---- How it draws itself

void BaoWuQiangHua::updateUI(bool fresh) {
    const Treasure* treasure = treasure_.get();
    if (!treasure || !treasure->row) return;
    if (fresh) makeUp_ = false;
    // Two separate conditions: a treasure may have levels left to forge and still wait for more
    // strength. Only the second brings up lack_txt in place of the chance.
    const bool forgeable = isForgeable(treasure), waits = forgingLacksStrength(*treasure);
    NameAndLevel->setString(treasure->getShowName());
    figure->show(treasure->row);

    // Works on a copy, so the real treasure keeps its level. When it can't be forged, next stays
    // equal to it and the columns compare it with itself.
    Treasure next = *treasure;
    if (forgeable) ++next.info.level;
    columns->showForging(*treasure, next);
    qianghuaBuff->setString("+%d%%", forgeGainOf(*treasure));
    showCosts(*treasure);
    showMakeUp(*treasure, forgeable);

    qianghuabtn->setEnabled(forgeable);
    Nodeqianghuabtn->setVisible(forgeable);
    QiangHuaNode->setVisible(forgeable);
    maxLvPrompt->setVisible(!forgeable);
    qianghuaMAX->setVisible(!forgeable);
    lack_txt->setVisible(forgeable && waits);
    lack_txt->setString(textOf("BAOWU_FORGE_LIMIT", strengthToForgeOn(*treasure)));
    SuccessRate->setVisible(forgeable && !waits);
    rate->setString("%d", forgeChanceOf(*treasure));
    // Skipped on the redraw after a reply, since it would cut off the animation of success or
    // failure.
    if (fresh) play(forgeable ? "moren" : "qianghuaMAX");
}

// A cost that stands alone moves to the middle.
void BaoWuQiangHua::showCosts(const Treasure& treasure) {
    const ForgeCost cost = forgeCostOf(treasure);
    const bool atTop = treasure.info.level >= treasure.getMaxStrengthLevel();
    // Half the distance between the groups. With stones at 100 and crystals at 300 the shift is
    // 100: stones move to 200, crystals by the negative shift also to 200. Whichever is visible
    // stands in the middle, and the other is hidden by its cost of 0.
    const float shift = atTop || (cost.stones > 0 && cost.crystals > 0) ? 0 : (crystals_.x - stones_.x) / 2;
    stones_.show(TreasureItem::ForgeStone, cost.stones, atTop, shift);
    crystals_.show(TreasureItem::Crystal, cost.crystals, atTop, -shift);
    hufuNum->setString("%d", held(TreasureItem::Tally));
}

void BaoWuQiangHua::showMakeUp(const Treasure& treasure, bool forgeable) {
    const int ingots = missingCrystals(treasure);
    // Withdraws the choice as soon as no crystal is missing or the ingots no longer suffice, for
    // example after a forging has used them. It never switches the choice on; only ZhiZuoClick
    // does.
    makeUp_ = makeUp_ && ingots > 0 && holds(RV_YUANBAO, ingots, nullptr);
    buzunode->setVisible(forgeable && ingots > 0);
    SelectedBuzu->setVisible(makeUp_);
    buzuYuanbaoNum->setString("%d", ingots);
}

void BaoWuQiangHua::playAnimation(bool success) {
    play(success ? "qianghua" : "shibai");
    if (!success) return;
    Sound::playSound("Sound/baowu/qianghua.ogg");
    // Waits out the 1.5 seconds of the animation. The redraw behind a reply starts no timeline, so
    // without this call a treasure that has just reached its top would not change to the top
    // display.
    later(hammering, &Self::showTop);
}

void BaoWuQiangHua::showTop() {
    if (!isForgeable(treasure_.get())) play("qianghuaMAX");
}

// ---- What each tap does

void BaoWuQiangHua::qianghuaClick() {
    const Treasure* treasure = treasure_.get();
    if (!treasure) return;
    if (!isForgeable(treasure)) {
        // Asks the same check again, this time for its code, which tells the player the reason.
        promptRetCode(TreasureAssist::checkTreasureStrength(treasure));
        return;
    }
    const ForgeCost cost = forgeCostOf(*treasure);
    if (!holdsItems(TreasureItem::ForgeStone, cost.stones, "TREASURE_FORGE_LESS_STONE")) return;
    // With makeUp_ set the crystals need no check here: showMakeUp has kept it set only while the
    // ingots cover the gap.
    if (!makeUp_ && !holdsItems(TreasureItem::Crystal, cost.crystals, "TREASURE_FORGE_LESS_JINGPIAN")) return;

    // Materials are checked before strength, so a player who lacks both hears of the materials
    // first. At a certain chance tallies could add nothing, so the pop-up is left out and 0 is
    // sent.
    if (forgingLacksStrength(*treasure)) toast("TREASURE_FORGE_LOW_STRENGTH");
    else if (forgeChanceOf(*treasure) == certain) sendForging(treasure_, 0);
    else mainScene().enterBaowuUseHufu(treasure_.uuid, makeUp_);
}

void BaoWuQiangHua::ZhiZuoClick() {
    const Treasure* treasure = treasure_.get();
    // The ingots are asked for only when switching on; switching off is possible at any time.
    if (!treasure || (!makeUp_ && !holds(RV_YUANBAO, missingCrystals(*treasure)))) return;
    makeUp_ = !makeUp_;
    // Has to be false: a fresh redraw would clear the choice just made. If no crystal is missing,
    // showMakeUp takes it back in this call.
    updateUI(false);
}

// ================================================================ The tallies

class BaoWuUseHufu : public Screen<BaoWuUseHufu, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The plus buttons go through more, which can explain a refusal. The minus buttons go
        // straight to change, which stops at 0.
        s.click("cjia1", &Self::more, {}, 1)
            .click("addBuyNumTen", &Self::more, {}, 10)
            .click("cjian1", &Self::change, {}, -1)
            .click("decBuyNumTen", &Self::change, {}, -10)
            .click("ok", &Self::ok)
            .click("close", &Self::dismiss)
            .click("esc", &Self::dismiss);
    }
    void setUUID(TreasureRef);

private:
    void loaded() override { setOperatorState(); }
    void change(int by);
    void more(int by);
    void ok();

    TreasureRef treasure_;
    int tallies_ = 0;
    BIND(Label, hufunum, shiyongshuliang, successRate)
};
SCREEN(BaoWuUseHufu)

// The server makes up for missing crystals unasked.
void GameMainScene::enterBaowuUseHufu(int64_t treasure, bool) {
    if (auto* s = pop<BaoWuUseHufu>(2, 19)) {
        s->setUUID(treasure);
        s->setVisible(true);
    }
}

void BaoWuUseHufu::setUUID(TreasureRef treasure) {
    treasure_ = treasure;
    tallies_ = 0;
    // A step of 0 picks nothing but fills in the labels for the new treasure.
    change(0);
}

void BaoWuUseHufu::change(int by) {
    const Treasure* treasure = treasure_.get();
    const int owned = held(TreasureItem::Tally);
    // Lower bound first, then the upper ones, so the count can't pass what is owned or useful.
    // With 4 chosen, 9 owned and 6 useful, a step of +10 gives min(14, 9, 6) = 6, and a step of
    // -10 gives 0. Without a treasure the count is 0.
    tallies_ = std::min({std::max(tallies_ + by, 0), owned, treasure ? usefulTalliesFor(*treasure) : 0});
    hufunum->setString("%d", owned);
    showCount(*shiyongshuliang, tallies_, {.least = 0});
    successRate->setString("%d", treasure ? forgeChanceOf(*treasure, tallies_) : 0);
}

void BaoWuUseHufu::more(int by) {
    const Treasure* treasure = treasure_.get();
    // Tests for one more tally, not for the full step, so that +10 can still take a smaller rest.
    // With 5 owned and 2 chosen it asks for 3, and change then stops at 5 if that many are useful;
    // the next tap asks for 6 and is refused.
    if (treasure && forgeChanceOf(*treasure, tallies_) == certain) toast("TREASURE_QIANGHUA_SUCCESS_RATE_OVER_100");
    else if (holdsItems(TreasureItem::Tally, tallies_ + 1, "TREASURE_USE_HUFU_NONE")) change(by);
}

void BaoWuUseHufu::ok() {
    // The count needs no further check, as change is the only place that raises it. Zero is a
    // valid choice and forges at the plain chance.
    sendForging(treasure_, tallies_);
    dismiss();
}

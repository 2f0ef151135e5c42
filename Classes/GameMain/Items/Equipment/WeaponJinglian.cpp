// Refining a red piece with four materials. One request fills at most the level at hand.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/EquipPage.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"

namespace {

// One of the materials and how many of it are chosen. The choice exists only on this screen until
// refine() sends it.
struct RefiningSlot {
    RefiningMaterial material;
    int chosen = 0;
    // tap() supplies the next value, so quick taps can add more at a time; endRun() sets it back
    // to 1.
    int step = 1;    // of the next tap
    // Optional because it needs the screen and a callback, which loaded() supplies. It must be
    // filled before add() or endRun() uses it.
    std::optional<RapidTap> taps;

    int owned() const { return Role::self()->GetItemCountByItemId(material.itemId); }
    // Widened before the multiplication, so a large count can't overflow an int.
    int64_t exp() const { return int64_t(chosen) * material.exp; }
};

}    // namespace

// Taps on a material raise its chosen count, and showChoice() previews the outcome. refine() sends
// the counts, and a successful reply leads back to setItemData(), which reads the piece anew and
// clears the choice.
class WeaponJinglian : public Screen<WeaponJinglian, EquipPage> {
public:
    static void describe(Spec& s) {
        s.click("closeBtn_handler", &Self::leave, "closeBtn")
            .click("menuCallbackPromote", &Self::refine, "miPromote")
            .click("menuCallbackCancel", &Self::chooseNothing, "miCancel")
            .clickEach("iconClick%d", 1, refiningMaterials, &Self::add)
            .reply(&Self::refined)
            .timelines("chenggong");
    }
    void setItemData();

private:
    void loaded() override;
    void showChoice();
    int64_t previewedExp() const;    // within the level
    bool isAtTop() const { return level_ >= RoleAssist::getHongZhuangJingLianMaxJIE(); }
    void add(int number);
    void endRun(int slot);
    void chooseNothing();
    void refine();
    void refined(const STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT&);

    std::array<RefiningSlot, refiningMaterials> slots_;
    int level_ = 0;
    int64_t have_ = 0, need_ = 0;    // within that level
    Gauge bar_;
    BIND(Node, AvataWeapon, nodeTopPromotion)
    BIND(Sprite, spItem, expProgressSprite)
    BIND(Label, lblItem, lblStage, lblAttrName, lblAttr, expNum)
    BIND(MenuItem, miCancel, miPromote)
    BoundList<MenuItemImage> button_{*this, "miClick%d", 1, refiningMaterials};
    BoundList<Label> count_{*this, "num%d", 1, refiningMaterials};
    BoundList<Node> spark_{*this, "Spin%d", 1, refiningMaterials};
};
SCREEN(WeaponJinglian)

// ---- How it opens

void GameMainScene::enterRedBtn(int64_t equip) {
    if (!serverAllows(Module::RedForge)) return;
    if (auto* s = EquipPage::open<WeaponJinglian>(equip, Page::RedForge)) s->setItemData();
}

void WeaponJinglian::loaded() {
    bar_ = gauge(*expProgressSprite, Grow::Right);
    for (int i = 0; i < refiningMaterials; ++i) {
        RefiningSlot& slot = slots_[size_t(i)];
        slot.material = refiningMaterial(i);
        // The number is captured by value, since the loop variable is gone when the run ends.
        slot.taps.emplace(*this, Callback<>(this, [i](Self* s) { s->endRun(i); }));
        if (slot.material.itemId) dressButtonAsItem(*button_[i], slot.material.itemId);
    }
}

// ---- How it draws itself

void WeaponJinglian::setItemData() {
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    spItem->initWithFile(equip->row->icon);
    if (equip->row->figure) loopIn(*AvataWeapon, equip->row->figure);
    showNameInQuality(*lblItem, *equip);

    level_ = RoleAssist::getHongZhuangJingLianStep(equip->info.refineExp);
    // Totals are turned into progress within the level. If this level starts at 300, the next at
    // 500 and the piece has 350, then have_ is 50 and need_ is 200.
    const int64_t start = refineExpOfLevel(level_);
    have_ = equip->info.refineExp - start;
    need_ = refineExpOfLevel(level_ + 1) - start;
    lblStage->setString("%d", level_);
    lblAttrName->setString(propertyName(equip->row->slot));
    // The value is that of the level to come, level_ + 1; at the top there is none, hence the
    // dashes.
    lblAttr->setString(isAtTop() ? "--"
                                 : format("+%d", RoleAssist::getHongZhuangJingLianAttrValue(equip->row->slot, level_ + 1)));
    nodeTopPromotion->setVisible(isAtTop());
    // Must be last: it draws the choice from level_, have_ and need_, which are set above.
    chooseNothing();
}

int64_t WeaponJinglian::previewedExp() const {
    int64_t exp = have_;
    for (const RefiningSlot& slot : slots_) exp += slot.exp();
    return exp;
}

void WeaponJinglian::showChoice() {
    for (int i = 0; i < refiningMaterials; ++i)
        count_[i]->setString("%d/%d", slots_[size_t(i)].chosen, slots_[size_t(i)].owned());
    // A count converts to true when it isn't zero, so one chosen material is enough.
    const bool any = std::ranges::any_of(slots_, &RefiningSlot::chosen);
    miCancel->setEnabled(any);
    miPromote->setEnabled(any);
    // At the top the bar is simply full, without regard to need_.
    if (isAtTop()) bar_.set(1, 1);
    else bar_.set(previewedExp(), need_);
    expNum->setString(isAtTop() ? textOf("ZHUANBEI_JL_FULL") : format("%d/%d", previewedExp(), need_));
    (any ? blink : unblink)(*expNum);
    // Stage and attribute blink once the choice would complete the level.
    for (Node* coming : {&*lblStage, &*lblAttrName, &*lblAttr}) (any && previewedExp() >= need_ ? blink : unblink)(*coming);
}

// ---- What each tap does

void WeaponJinglian::add(int number) {
    constexpr int sparks = 980009;
    // The buttons count from 1, the slots from 0.
    RefiningSlot& slot = slots_[size_t(number - 1)];
    // Counts what is already chosen, so taps on different materials together can't go far past the
    // level.
    const int64_t missing = need_ - previewedExp(), each = slot.material.exp;
    const int left = slot.owned() - slot.chosen;
    // A full level refuses before the stock is looked at. The test of each also keeps the division
    // below from dividing by zero.
    if (missing <= 0 || isAtTop() || each <= 0) {
        toast("ZHUANBEI_JL_CANT_ADD");
    } else if (left <= 0) {
        toast("ZHUANBEI_JL_NO_ITEM");
    } else if (const int more = std::min(slot.step, left); more * each >= missing) {
        // Rounds up to what the level needs: with 250 missing and 100 apiece, (250 + 99) / 100
        // gives 3. This branch is entered only if the intended number would reach the goal, so the
        // result can't exceed the stock. The message tells that no more fits.
        slot.chosen += int((missing + each - 1) / each);
        toast("ZHUANBEI_JL_CANT_ADD");
    } else {
        slot.chosen += more;
        // The size of the next tap comes from the rapid tap counter, after this one was added.
        slot.step = slot.taps->tap();
        playOnceIn(*spark_[number - 1], sparks);
    }
    showChoice();
}

// Ends a series of quick taps but keeps what was chosen. The counter calls it through its
// callback, and chooseNothing() calls it for every slot.
void WeaponJinglian::endRun(int slot) {
    slots_[size_t(slot)].step = 1;
    slots_[size_t(slot)].taps->reset();
    spark_[slot]->removeAllChildren();
}

void WeaponJinglian::chooseNothing() {
    for (int i = 0; i < refiningMaterials; ++i) {
        slots_[size_t(i)].chosen = 0;
        endRun(i);
    }
    // Drawn once, after the loop, when all counts are zero.
    showChoice();
}

void WeaponJinglian::refine() {
    STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN ask{equip_.uuid};
    // The request names stacks by uuid, not by item id, so each material is looked up in the bag;
    // one without a stack or with none chosen is left out.
    for (const RefiningSlot& slot : slots_)
        if (const Item* stack = Role::self()->bag.getItemByID(slot.material.itemId); stack && slot.chosen > 0)
            ask.materials[stack->info.uuid] = uint32_t(slot.chosen);
    // The choice isn't cleared here, so it survives a failed reply.
    request(ask, {.wait = true, .once = true});
}

// ---- What the reply does

void WeaponJinglian::refined(const STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT& r) {
    if (r.result != 0) toast("ZHUANGBEI_JINGLIAN_FAIL");
    const Equip* equip = equip_.get();
    if (r.result != 0 || !equip) return;
    // Compares with the level from the last drawing, so it has to run before setItemData()
    // overwrites level_.
    if (RoleAssist::getHongZhuangJingLianStep(equip->info.refineExp) > level_) runTimeline(*this, "chenggong");
    else toast("ZHUANGBEI_JINGLIAN_unUPLV");
    mainScene().RefreshRoleInfoLayer();
    setItemData();
}

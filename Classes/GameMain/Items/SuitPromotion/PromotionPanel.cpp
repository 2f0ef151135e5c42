/*
 * Lets the player pick spare pieces, shows how far they would raise the promotion of one piece,
 * and asks the server to do it. A round begins in show, which empties the choice and stores the
 * step it draws. Taps on materials change the choice and redraw only the outlook, which is always
 * worked out from the piece's present experience plus that of the chosen ones. A successful reply
 * is judged against the stored step: the same step gives a toast, a higher one a celebration. Both
 * ways end in showAnew, which starts the next round and then tells the host.
 */
#include "Classes/GameMain/Items/SuitPromotion/PromotionPanel.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "base/Whole.h"
#include "protocol/equipment.h"

// The cast turns a negative attribute into a huge number, so one comparison turns away values
// beyond either end of the table.
std::string promotedValueName(int attribute) {
    static constexpr const char* keys[] = {"PROMOTION_ATTACK", "PROMOTION_ARMOR", "PROMOTION_HP", "PROMOTION_SPEED"};
    return size_t(attribute) < std::size(keys) ? textOf(keys[attribute]) : "";
}

static int stepAt(const Equip& equip, int64_t exp) {
    return RoleAssist::getPromotionByExp(equip.info.itemId, toInt(double(exp)));
}
// Null where the table has no such step. Asking for the step after the present one is how the
// panel finds out that a piece is at the top.
static const PromotionInfo* rowOfStep(const Equip& equip, int step) {
    return RoleAssist::getPromotionInfo(equip.info.itemId, step);
}

// The least grown first.
static std::vector<int64_t> materialsFor(const Equip& target) {
    // Tuples compare from left to right and false sorts before true: pieces that have not grown
    // come first, then fewer stars, then the lower level. The uuid settles ties, so the order
    // stays the same from one drawing to the next.
    std::vector<std::tuple<bool, int, int, int64_t>> found;
    for (const auto& [uuid, equip] : Role::self()->getAllEquip())
        if (equip != &target && !equip->info.ownerUuid && promotesWith(target.info.itemId, equip->info.itemId))
            found.emplace_back(hasGrown(*equip), starsAt(*equip, equip->info.starExp), equip->info.level, uuid);
    std::ranges::sort(found);
    std::vector<int64_t> uuids;
    for (const auto& [promoted, stars, level, uuid] : found) uuids.push_back(uuid);
    return uuids;
}

// Picks the material with the lowest item id, to be named when the player holds none. The test for
// an empty list must stay, as min needs at least one element.
static const ItemTableData* firstMaterialOf(const Equip& equip) {
    const SuitPromotionTableData* row = SuitPromotionTableData::getById(equip.info.itemId);
    if (!row || row->materials.empty()) return nullptr;
    return ItemTableData::getById(std::ranges::min(row->materials, {}, &PromotionMaterial::itemId).itemId);
}

SCREEN(PromotionPanel)

void PromotionPanel::describe(Spec& s) { s.click("menuCallbackPromote", &Self::promote, "miPromote0").reply(&Self::promoted); }

// No callback here reports that the list was scrolled, so a timer checks the arrows twice a
// second.
void PromotionPanel::loaded() {
    bar_ = gauge(*expProgressSprite, Grow::Right);
    every(0.5f, &Self::updateArrow);
}

// ---- How it draws itself

void PromotionPanel::show(int64_t uuid) {
    equip_ = uuid;
    chosen_.clear();
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    // Stays untouched until the next show, so that promoted can tell whether the reply brought a
    // new step.
    shownStep_ = stepAt(*equip, equip->info.exp);
    const bool top = !rowOfStep(*equip, shownStep_ + 1);
    nodeTopPromotion->setVisible(top);
    nodePreview->setVisible(!top);
    lblAdditionNow->setString("%d", shownStep_);
    for (Sprite* badge : {&*spPromotionL, &*spPromotionTop}) showPromotion(*badge, shownStep_);
    for (Label* name : {&*lblAttrLeft, &*lblAttrRight, &*lblAttrTop}) name->setString(promotedValueName(equip->row->attribute));
    for (Label* value : {&*lblAdditionL, &*lblAdditionTop})
        value->setString("+%d%%", percentOf(rowOfStep(*equip, shownStep_), equip->row->attribute));
    showMaterials(*equip);
    showOutlook();
}

void PromotionPanel::showMaterials(const Equip& equip) {
    const std::vector<int64_t> materials = materialsFor(equip);
    const ItemTableData* wanted = materials.empty() ? firstMaterialOf(equip) : nullptr;
    nodeNoMaterial->setVisible(wanted);
    if (wanted) lblMaterial->setString(wanted->name);

    const auto fill = [this](HorseItemCCB& cell, int64_t uuid) {
        cell.bStrengthMode = false;
        cell.tapped = {this, &Self::choose};
        cell.setUUID(uuid);
    };
    if (across) fillList<HorseItemCCB>(*ItemList, materials, fill, {.flow = Flow::Across});
    else fillRows<HorseItem4CCB_equip>(*ItemList, materials, fill);
    chosen_.limitTo(std::ssize(materials));
    updateArrow();
}

// A chosen uuid that no longer leads to a piece adds nothing.
int64_t PromotionPanel::previewedExp(const Equip& equip) const {
    int64_t exp = equip.info.exp;
    for (const auto& [uuid, count] : chosen_.counts())
        if (const Equip* material = Role::self()->getEquipByUUID(uuid))
            exp += promotionExpFrom(equip.info.itemId, material->info);
    return exp;
}

// Needs a living piece with a table row and does not test for it; show and choose both do so
// before they call.
void PromotionPanel::showOutlook() {
    const Equip& equip = *equip_.get();
    const int64_t exp = previewedExp(equip);
    // The right side looks at least one step ahead, even with nothing chosen. From step 3, a
    // choice that reaches 5 shows 5, and one that stays at 3 shows 4.
    const int reached = stepAt(equip, exp), previewed = std::max(reached, shownStep_ + 1);
    lblAdditionR->setString("+%d%%", percentOf(rowOfStep(equip, previewed), equip.row->attribute));
    showPromotion(*spPromotionR, rowOfStep(equip, previewed) ? previewed : 0);
    // Since a higher step is shown in any case, the blinking is what tells that the choice really
    // reaches one.
    for (Node* part : std::initializer_list<Node*>{&*lblAdditionR, &*lblAttrRight, &*spPromotionR})
        (reached > shownStep_ ? blink : unblink)(*part);

    // Both numbers count from the threshold of the step reached, not from zero. With thresholds
    // 100 and 250 and 180 experience in all, the text reads 80/150. Past the last step there is no
    // goal, hence the dashes.
    const PromotionInfo *from = rowOfStep(equip, reached), *to = rowOfStep(equip, reached + 1);
    const int64_t start = from ? from->exp : 0;
    bar_.set(exp - start, to ? to->exp - start : 0);
    expNum->setString(to ? format("%d/%d", exp - start, to->exp - start) : "-/-");
    lblSelectedNum->setString("%d", chosen_.counts().size());
    lblXingshi->setString("%d", starStonesFor(chosen_.sum(starExpBackFrom)));
    lblYinbi->setString("%d", chosen_.sum(silverBackFrom));
}

// The offset is below 0 once the list has moved away from its left end, and equals the minimum at
// its right end. Each arrow shows while there is more on its side.
void PromotionPanel::updateArrow() {
    const bool scrolls = across && ItemList->getItemCount() > 0;
    const float offset = ItemList->getContentOffset().x;
    spLeft->setVisible(scrolls && offset < 0);
    spRight->setVisible(scrolls && offset > ItemList->minContainerOffset().x);
}

// ---- What each tap does

void PromotionPanel::choose(HorseItemCCB& cell) {
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    // The cell has changed its own mark before this runs, so an unmarked cell means that the piece
    // is taken back. Adding is refused once the choice so far reaches the last step.
    if (!cell.isSelected()) chosen_.remove(cell.uuid(), 1);
    else if (rowOfStep(*equip, stepAt(*equip, previewedExp(*equip)) + 1)) chosen_.add(cell.uuid(), 1);
    else toast("SUIT_PROMOTE_MAX");
    // Sets the mark from the choice, or a refused piece would stay marked.
    cell.setSelected(chosen_.countOf(cell.uuid()) > 0);
    showOutlook();
}

void PromotionPanel::promote() {
    STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST ask{equip_.uuid};
    for (const auto& [uuid, count] : chosen_.counts()) ask.materials.push_back({uuid, count});
    if (ask.materials.empty()) toast("PROMOTE_NO_MATERIAL");
    else confirmUse(chosen_.counts(), *this, ask);
}

// ---- What the reply does

void PromotionPanel::promoted(const STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE& r) {
    constexpr float celebrationTime = 1.2f;
    if (r.result != 0) toast("EQUIP_LVUP_GOLD_UNKNOWN");
    const Equip* equip = equip_.get();
    if (r.result != 0 || !equip) return;
    // Counts on the piece's record holding the new experience by now, while shownStep_ is still
    // that of the last drawing.
    if (stepAt(*equip, equip->info.exp) <= shownStep_) {
        toast("PROMOTION_ADD_EXP");
        showAnew();
        return;
    }
    Sound::playSound("Sound/jinjie.ogg");
    rising();
    // Holds touches back until onShowPromotionUp releases the lock, so nothing can be chosen
    // during the celebration.
    celebration_ = stage::TouchLock(this);
    later(celebrationTime, &Self::onShowPromotionUp);
}

// The pop-up needs shownStep_ as the step before, so it must open ahead of showAnew, which
// overwrites it. The lock is released first, and thus also when the piece is gone.
void PromotionPanel::onShowPromotionUp() {
    celebration_.release();
    if (const Equip* equip = equip_.get())
        mainScene().enterSuitPromoteSucceedLayer(equip->info.itemId, shownStep_, stepAt(*equip, equip->info.exp));
    showAnew();
}

void PromotionPanel::showAnew() {
    show(equip_.uuid);
    changed();
}

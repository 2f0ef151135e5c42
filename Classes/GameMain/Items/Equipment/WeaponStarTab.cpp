/*
 * Feeds stones and spare pieces to one piece of equipment for star experience. Opening the tab
 * drops the former choice and lists what may be fed; each material added or removed then redraws
 * the outlook from the shared selection. The feed button passes through a confirmation to the
 * request, which notes the stars and value held at that moment. The reply compares them with the
 * piece as it now stands, opens a pop-up if a star was gained, and redraws the tab.
 */
#include "Classes/GameMain/Items/Equipment/WeaponStarTab.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/Equipment/stars.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"

SCREEN(WeaponStarTab)

void WeaponStarTab::describe(Spec& s) {
    s.click("qianghuaBtn_handler", &Self::feed, "qianghuaBtn")
        .click("yijianlanlv", &Self::addAll, "addAllBtn")
        .click("GotoBuyBtnClick", &Self::tellOfStones)
        .reply(&Self::fed)
        .hear(roleChanged, &Self::bagChanged);
}

// ---- How it draws itself

void WeaponStarTab::show(int64_t uuid) {
    equip_ = uuid;
    chosen_.clear();
    const Equip* equip = equip_.get();
    // With the piece gone or its table row missing, the choice is already empty but the earlier
    // drawing stays.
    if (!equip || !equip->row) return;
    offers_ = starMaterialsFor(*equip);
    // The selection must know the new offers before the list is shown and materials are added from
    // it.
    chosen_.limitTo(offers_);
    list->show(offers_, OverlayFor::Equipment);
    NodeNULL->setVisible(offers_.empty());
    const bool full = equip->info.starExp >= mostStarExp(*equip);
    starNodeMax->setVisible(full);
    NodeStarBtn->setVisible(!full);
    showOutlook();
}

// Redraws what depends on the choice, without touching the list. It runs after each addition and
// removal, so it must cope with an empty choice, where the outlook equals the present state.
void WeaponStarTab::showOutlook() {
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    const StarOutlook outlook = outlookOf(*equip, chosen_);
    lblyinbi->setString("%d", chosen_.sum(silverBackFrom));
    lblAttrName->setString(mainValueName(equip->row->attribute));
    lblAttrCur->setString("%d", mainValueOf(*equip));
    lblNumStar1->setString("%d", outlook.stars);
    lblAttrNext->setString("%d", outlook.valueAfter);
    lblNumStar2->setString("%d", outlook.starsAfter);
    // With no star gained the arrows are hidden and the coming values do not blink. Going from 2
    // stars to 2 with more experience moves the bar alone.
    const bool rises = outlook.starsAfter != outlook.stars;
    for (Node* arrow : {&*spAttrNext, &*heropreiewarrow1}) arrow->setVisible(rises);
    for (Node* coming : std::initializer_list<Node*>{&*lblAttrNext, &*lblNumStar2, &*star2b}) showBlinking(*coming, rises);

    // At the cap the bar is filled as 1 of 1, whatever the outlook gives for gained and range.
    if (outlook.full) bar_.set(1, 1);
    else bar_.set(outlook.gained, outlook.range);
    expNum->setString(outlook.full ? textOf("MASTER_FLAG_EXP_FULL") : format("%d/%d", outlook.gained, outlook.range));
}

// After a purchase in the mall, for one.
void WeaponStarTab::followBag() {
    // Redraws if the offers differ, because show empties the choice; a role change that leaves the
    // materials alone must not cost the player his selection.
    if (const Equip* equip = equip_.get(); equip && starMaterialsFor(*equip) != offers_) show(equip_.uuid);
}

// ---- What each tap does

int WeaponStarTab::addUUID(int64_t uuid, int count, bool tip) {
    // The number taken can be lower than the count asked for, and the caller needs the real one.
    const int taken = addStarMaterial(equip_.get(), chosen_, {uuid, count}, tip);
    showOutlook();
    return taken;
}

void WeaponStarTab::removeUUID(int64_t uuid, int count) {
    chosen_.remove(uuid, count);
    showOutlook();
}

void WeaponStarTab::addAll() {
    // The test holds for precious pieces of equipment; an item that is not an Equip fails it,
    // however precious.
    list->addAll([](const Item& thing) { return dynamic_cast<const Equip*>(&thing) && isPrecious(thing); });
}

// Runs once the confirmation is through. With nothing to offer it opens the mall instead, and with
// offers but no choice it says so.
void WeaponStarTab::send() {
    constexpr int stonesInMall = 205;
    const Equip* equip = equip_.get();
    if (offers_.empty()) {
        if (const MallTableData* row = MallTableData::getById(stonesInMall)) mainScene().enterMallBuyLayer(row, 1, false);
    } else if (chosen_.empty()) {
        toast("EQUIP_STARUP_NO_MATERIAL");
    } else if (equip && request(STRUCT_NC_ROLE_ITEM_UP_STAR{equip_.uuid, chosen_.counts()}, {.wait = true, .once = true})) {
        // Noted only if the request went out. The reply measures the gain against these two, so
        // they must hold the state before feeding.
        starsAtRequest_ = starsAt(*equip, equip->info.starExp);
        valueAtRequest_ = mainValueOf(*equip);
    }
}

void WeaponStarTab::tellOfStones() {
    constexpr int fromEquipment = 2;
    mainScene().enterPropsGetDetails(returnedStarStone, fromEquipment);
}

// ---- What the reply does

void WeaponStarTab::fed(const STRUCT_NS_ROLE_ITEM_UP_STAR& r) {
    const Equip* equip = equip_.get();
    // tellOfStars answers false for a missing piece, which is what makes the dereferences below
    // valid. From 2 stars to 3 it opens the pop-up with both rows and both values.
    if (tellOfStars(r.result, equip, starsAtRequest_))
        mainScene().enterEquipStarUp(ItemStarTableData::getById(starsAtRequest_), starRowAt(*equip, equip->info.starExp),
                                     valueAtRequest_, mainValueOf(*equip), equip->info.itemId);
    // Done after a refusal as well: the choice is emptied and the offers are read afresh.
    show(equip_.uuid);
    changed();
}

// ---- A new star

class WeaponEffect_StarUp : public Screen<WeaponEffect_StarUp, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::dismiss, "qianghuaBtn").click("menuCallbackClose", &Self::dismiss);
    }
    void setEquip(const EquipTableData&, int oldStars, int newStars, int64_t oldValue, int64_t newValue);

private:
    // Called a moment after setEquip has filled the labels, so the title plays over finished
    // contents.
    void playTitle() { playTitleIn(*NodeSpineTitle, "roleupstar"); }

    BIND(Node, NodeSpineTitle)
    BIND(Sprite, oldImage, newImage)
    BIND(BitmapLabel, lblStarNum1, lblStarNum2)
    BIND(Label, heroattrName, heroAttrValue, heropreviewAttrValue, lblAdd)
};
SCREEN(WeaponEffect_StarUp)

void GameMainScene::enterEquipStarUp(const ItemStarTableData* oldStar, const ItemStarTableData* newStar, int oldValue,
                                     int newValue, int itemId) {
    const EquipTableData* equip = EquipTableData::getById(itemId);
    // An item id without a table row opens no pop-up.
    if (auto* s = equip ? pop<WeaponEffect_StarUp>(2, 18) : nullptr) {
        // A missing star row counts as 0 stars, as for a piece that had none before.
        s->setEquip(*equip, oldStar ? oldStar->id : 0, newStar ? newStar->id : 0, oldValue, newValue);
        s->setVisible(true);
    }
}

void WeaponEffect_StarUp::setEquip(const EquipTableData& equip, int oldStars, int newStars, int64_t oldValue, int64_t newValue) {
    // Both pictures show the same item; the star numbers beside them tell old from new.
    initItemIconWithID(*oldImage, equip.id);
    initItemIconWithID(*newImage, equip.id);
    lblStarNum1->setString("%d", oldStars);
    lblStarNum2->setString("%d", newStars);
    heroattrName->setString(mainValueName(equip.attribute));
    heroAttrValue->setString("%d", oldValue);
    heropreviewAttrValue->setString("%d", newValue);
    // The gain alone: from 120 to 150 it reads 30.
    lblAdd->setString("%d", newValue - oldValue);
    later(0.15f, &Self::playTitle);
}

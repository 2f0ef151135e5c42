// The page on which a piece is promoted, and the pop-up that celebrates a new step.
#include "Classes/GameMain/Items/EquipPage.h"
#include "Classes/GameMain/Items/SuitPromotion/PromotionPanel.h"
#include "Classes/GameMain/Items/SuitPromotion/SuitLights.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "stage/Timeline.h"

// Hosts the panel and draws the piece beside it. The panel does the choosing and the sending; this
// page hears from it through two callbacks, one to play the animation and one to redraw the piece
// once its experience has changed.
class zhuangbeijinjie : public Screen<zhuangbeijinjie, EquipPage> {
public:
    static void describe(Spec& s) { s.click("closeBtn_handler", &Self::leave, "closeBtn").timelines("jinjie"); }
    void setData();

private:
    void loaded() override;
    void showPiece();
    void celebrate();

    SuitLights lights_{{*this, "frontEffect"}, {*this, "backEffect"}};
    BIND(PromotionPanel, panel)
    BIND(Sprite, spItem, spPromotion)
    BIND(Label, lblItem)
};
SCREEN(zhuangbeijinjie)

void GameMainScene::enterSuitPromotionLayer(int64_t equip) {
    if (auto* s = EquipPage::open<zhuangbeijinjie>(equip, Page::SuitPromotion)) s->setData();
}

void zhuangbeijinjie::loaded() {
    panel->across = true;
    panel->rising = {this, &Self::celebrate};
    panel->changed = {this, &Self::showPiece};
    // The lights may run before a colour is known: they start with every node hidden, and
    // showPiece picks the colour later.
    lights_.play();
}

void zhuangbeijinjie::setData() {
    showPiece();
    panel->show(equip_.uuid);
}

// Runs when the page opens and again after each promotion, as the badge follows the piece's
// experience. A piece that is gone leaves the last drawing in place.
void zhuangbeijinjie::showPiece() {
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    lights_.show(lightOfSuit(equip->row->suit));
    spItem->initWithFile(equip->row->icon);
    showNameInQuality(*lblItem, *equip);
    showPromotion(*spPromotion, RoleAssist::getPromotionByExp(equip->info.itemId, equip->info.exp));
}

// Called by the panel when a new step is reached, while its touch lock holds and before the pop-up
// opens.
void zhuangbeijinjie::celebrate() {
    if (auto* player = stage::timelineOf(this)) player->run("jinjie");
}

// ---- The new step

namespace {

// One half of the pop-up. Both halves draw the same piece and differ only in their nodes and in
// the step they are given.
struct PromotedSide {
    Bound<Sprite> icon, badge;
    Bound<Label> bonus;

    void show(const EquipTableData& equip, int step) const {
        // Null for a step without a row; the attribute's name is then left out of the bonus text.
        const PromotionInfo* row = RoleAssist::getPromotionInfo(equip.id, step);
        initItemIconWithID(*icon, equip.id);
        bonus->setString("%s+%d%%", row ? promotedValueName(equip.attribute) : "", percentOf(row, equip.attribute));
        showPromotion(*badge, step);
    }
};

}    // namespace

class jinjiechenggong : public Screen<jinjiechenggong, PopLayerInterface> {
public:
    // Both buttons do the same, as there is nothing to confirm: the promotion has already
    // happened.
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::dismiss).click("menuCallbackClose", &Self::dismiss); }

    PromotedSide before{{*this, "spIconL"}, {*this, "spPromotionL"}, {*this, "lblAttrL"}};
    PromotedSide after{{*this, "spIconR"}, {*this, "spPromotionR"}, {*this, "lblAttrR"}};

private:
    void loaded() override { setOperatorState(); }
};
SCREEN(jinjiechenggong)

void GameMainScene::enterSuitPromoteSucceedLayer(int itemId, int levelBefore, int levelAfter) {
    // An id missing from either table gives null here, and then no pop-up is opened at all. The
    // halves can therefore take the row by reference.
    const EquipTableData* equip = ItemTableData::getById(itemId) ? EquipTableData::getById(itemId) : nullptr;
    if (auto* s = equip ? pop<jinjiechenggong>(2, 108) : nullptr) {
        s->before.show(*equip, levelBefore);
        s->after.show(*equip, levelAfter);
        s->setVisible(true);
    }
}

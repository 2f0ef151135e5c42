// The smith's pop-up, which only strengthens. It also tells the chance, and shows a failure.
#include "Classes/GameMain/Items/Equipment/Strikes.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"

// One strike runs from a tap through Strikes to the server, and the reply comes back to struck.
// That plays a success or a failure, and completedAni then redraws the card and ends the strike.
// Single and automatic strikes share this path and differ in the kind passed with the tap.
class WeaponStrengthen : public Screen<WeaponStrengthen, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackStr", &Self::strike, "qianghuabtn", Strikes::Once)
            .click("menuCallbackAutoStr", &Self::strike, "zidongqianghuabtn", Strikes::Automatic)
            .click("menuCallbackClose", &Self::menuCallbackClose, "close")
            .reply(&Self::lvUpResult)
            .reply(&Self::autoLvUpResult)
            .timelines("chenggong", "shibai");
    }
    void setEquipInfo(const Equip&);
    void markButton(const std::string& name) override { strikes_.mark(name); }

private:
    // The kind comes as the plain number given in describe and is turned back into the enum here.
    void strike(int kind) { strikes_.ask(equip_.get(), Strikes::Kind(kind)); }
    void menuCallbackClose();
    void lvUpResult(const STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE& r) { struck(r.result); }
    void autoLvUpResult(const STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP& r) { struck(r.result); }
    void struck(int result);
    void play(bool success);
    void completedAni();

    // Looked up again at each use, since the piece may be gone by the time a reply or an effect
    // arrives; get then gives null.
    ItemRef<Equip> equip_;
    // Handles asking for a strike and tracks its effect; the callback is what the player reads
    // when gold is short.
    Strikes strikes_{*this, *this, [] { toast("EQUIP_LVUP_GOLD_NOT_ENOUGH"); }};
    BIND(Sprite, spEquipIcon, spPromotion)
    BIND(Label, lblEquipName, lblAttrName, lblCurLv, lblMaxLv, lblAttrCur, lblAttrNext, lblRate, lblCost, lblCost2)
    BoundList<Sprite> star_{*this, "star%db", 1, 5};
};
SCREEN(WeaponStrengthen)

// ---- How it opens

void GameMainScene::enterEquipDetail(Equip* equip, bool lock) { enterWeaponStrengthen(equip, lock); }

void GameMainScene::enterWeaponStrengthen(Equip* equip, bool lock) {
    // The gate comes first, so a closed module is dealt with even when there is no piece.
    if (!serverAllows(Module::Strengthening) || !equip) return;
    const int layer = m_nLayerState == Page::ItemPicker ? 3 : 1;    // above the list of pieces to wear
    if (auto* s = pop<WeaponStrengthen>(layer, 25)) {
        s->setEquipInfo(*equip);
        if (lock) s->setOperatorState();
        else s->setCheeckState();
        s->setVisible(true);
    }
}

// ---- How it draws itself

void WeaponStrengthen::setEquipInfo(const Equip& equip) {
    // Kept before the row is tested, so the pop-up refers to the new piece even if it cannot be
    // drawn.
    equip_ = &equip;
    if (!equip.row) return;
    spEquipIcon->initWithFile(equip.row->icon);
    showNameInQuality(*lblEquipName, equip);
    showStars(star_, starsOfEquip(equip));
    showPromotionOf(*spPromotion, equip);
    lblCurLv->setString("%d", equip.info.level);
    lblAttrName->setString(mainValueName(equip.row->attribute));
    lblAttrCur->setString("%d", mainValueOf(equip));

    const EquipLvTableData* level = equip.getCurrentEquipLvData();
    // Without a row for the present level there is no chance to tell, and the label is hidden.
    lblRate->setVisible(level);
    if (level) lblRate->setString("%d%%", level->successRate);
    showCostOfStrike(*lblCost, *lblCost2, equip);

    // A piece with no next value hides both the cap and the coming value. The 0 put in below for a
    // missing value therefore lands in a hidden label.
    const NextLevel next = nextLevelOf(equip);
    lblMaxLv->setVisible(next.value.has_value());
    lblAttrNext->setVisible(next.value.has_value());
    lblMaxLv->setString("/ %d", next.cap);
    lblAttrNext->setString("-> %d", next.value.value_or(0));
    // Must follow the setting of the texts, because the place depends on the width of the label to
    // the left: "9" growing to "10" pushes the cap further right.
    placeBehind(*lblMaxLv, *lblCurLv);
    placeBehind(*lblAttrNext, *lblAttrCur);
}

// ---- What each tap does

void WeaponStrengthen::menuCallbackClose() {
    // Closing is refused while a strike is showing, so completedAni still finds its screen.
    if (strikes_.isShowing()) return;
    dismiss();
    // The page beneath may show the old level of this piece, so it is refreshed on the way out.
    refreshPageBelow(equip_.get());
}

// ---- What each reply does

void WeaponStrengthen::struck(int result) {
    // A failed strike is a regular outcome with its own timeline, not an error. Result 0 plays the
    // success and 1 the failure; from 2 on no effect runs, so the strike must be ended here.
    constexpr int failed = 1;
    if (result <= failed) play(result == 0);
    else strikes_.end();
}

void WeaponStrengthen::play(bool success) {
    if (success) Sound::playSound("Sound/qianghua.ogg");
    // Opens the effect that completedAni closes. The timeline has to reach its end, as the strike
    // is not ended anywhere else on this path.
    strikes_.beginEffect();
    runTimeline(*this, success ? "chenggong" : "shibai", {this, &Self::completedAni});
}

void WeaponStrengthen::completedAni() {
    // The card keeps its old figures until the effect is over, so the new level does not give the
    // outcome away.
    if (const Equip* equip = equip_.get()) setEquipInfo(*equip);
    strikes_.end();
}

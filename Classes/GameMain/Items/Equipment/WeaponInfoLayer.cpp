// The screen of one piece of equipment: what it is, its suit, and the tabs on which it grows. One that the player doesn't own
// shows as a preview.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/Strikes.h"
#include "Classes/GameMain/Items/Equipment/WeaponInfoDetail.h"
#include "Classes/GameMain/Items/Equipment/WeaponStarTab.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/SuitPromotion/PromotionPanel.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/ItemInfo.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"

// An owned piece comes in through showOwned() and is redrawn by refreshHeader() and showTab(); the
// tabs and the strikes call back into refreshHeader() when something has changed. A preview comes
// in through showPreview(), which draws once from a sample and leaves equip_ empty.
class WeaponInfoLayer : public Screen<WeaponInfoLayer, PopLayerInterface> {
public:
    // The values double as the numbers handed to chooseTab() by the clicks and to the tab menu, so
    // their order has to match the menu's.
    enum Tab { Levels, Stars, Promotion };

    static void describe(Spec& s) {
        s.file("WeaponInfoNew")
            .click("StongButtonClick", &Self::chooseTab, "StongButton", Levels)
            .click("sxBtnClick", &Self::chooseTab, "sxBtn", Stars)
            .click("menuCallbackPromote", &Self::chooseTab, "miPromote", Promotion)
            .click("menuCallbackStr", &Self::strike, "qianghuabtn", Strikes::Once)
            .click("menuCallbackAutoStr", &Self::strike, "zidongqianghuabtn", Strikes::Automatic)
            .click("closeBtnClick", &Self::closeBtnClick, "closeBtn")
            .click("ChangeButtonClick", &Self::change, "ChangeButton")
            .click("offBtnClick", &Self::takeOff, "offBtn")
            .click("GoToComposeBtnClick", &Self::compose, "GoToComposeBtn")
            .reply(&Self::lvUpResult)
            .reply(&Self::autoLvUpResult)
            .timelines("jinjie");
    }
    void showOwned(int64_t uuid);
    void showPreview(int itemId);
    void markButton(const std::string& name) override { strikes_.mark(name); }

private:
    void loaded() override;
    bool ccTouchBegan(stage::Touch&) override { return isShown(); }    // only over the result of a battle
    void showHeader(const Equip&);
    void showSuit(const Equip&);
    void refreshHeader();
    void showTab(Tab);
    void showLevels(const Equip&);
    void celebratePromotion() { runTimeline(*this, "jinjie"); }

    void chooseTab(int);
    // The piece is looked up at the tap, so the strike works on its present state.
    void strike(int kind) { strikes_.ask(equip_.get(), Strikes::Kind(kind)); }
    void closeBtnClick();
    void change();
    void takeOff();
    void compose();
    // A single strike and an automatic run answer with different messages but share the same
    // handling.
    void lvUpResult(const STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE& r) { struck(r.result); }
    void autoLvUpResult(const STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP& r) { struck(r.result); }
    void struck(int result);
    void hammerRests();

    // Empty in a preview. get() is asked anew in each method that needs the piece, as replies may
    // have changed it or taken it away.
    ItemRef<Equip> equip_;
    // The tab really on show, which can differ from the one last tapped if that was refused.
    Tab tab_ = Levels;
    Strikes strikes_{*this, *this, [] { mainScene().enterCommGoldTip(); }};

    BIND(Node, LockNode, unlockNode, zhuangbei, WeaponHeroTips, ChangeButton, offBtn, GoToComposeBtn)
    BIND(MenuItemImage, Icon)
    BIND(Star, xingxing)
    BIND(Sprite, spPromotion, spPicture, spAnvilPiece)
    BIND(Label, WeaponName, WeaponHero, words, pinjieValue, suitWords, starUpLimit)
    BIND(Node, suit, suitnew, suitNULL)
    BIND(SuitTiers, tiers)
    BIND(WeaponInfoDetail1, ways)

    BIND(MenuBiaoQian, tabs)
    BIND(Node, NodeLockStar, NodeValues, qhNode, starNodeNot, gmNodeNot, spAttrNext, costOfStrike, IMGHammer, NodeHammer)
    BIND(Label, lblCurLv, lblMaxLv, lblAttrName, lblAttrCur, lblAttrNext, lblCost, lblCost2)
    BIND(WeaponStarTab, sxNode)
    BIND(PromotionPanel, gmNode)
};
SCREEN(WeaponInfoLayer, "WeaponInfoNew")

// ---- How it opens

static bool isEquipment(int itemId) { return EquipTableData::getById(itemId) && ItemTableData::getById(itemId); }

void GameMainScene::enterWeaponInfoLayer(int64_t uuid) {
    const Equip* equip = Role::self()->getEquipByUUID(uuid);
    // A piece that is gone, or has no table row, opens nothing.
    if (auto* s = equip && equip->row ? pop<WeaponInfoLayer>(1, 23) : nullptr) {
        s->showOwned(uuid);
        s->setVisible(true);
        // Only the screen of an owned piece records itself as the current page; the previews
        // don't.
        setDialogState(*s, Page::EquipInfo);
    }
}

void GameMainScene::enterWeaponInfoLayerByItemId(int itemId) {
    if (auto* s = isEquipment(itemId) ? pop<WeaponInfoLayer>(overOthers, 24) : nullptr) {
        s->showPreview(itemId);
        s->setVisible(true);
    }
}

// Shows the preview on top of a given node. False means that the item isn't equipment and nothing
// was shown.
bool calls::showEquipmentInfoOver(Node& result, int itemId) {
    if (!isEquipment(itemId)) return false;
    auto* s = WeaponInfoLayer::createInstance();
    s->showPreview(itemId);
    showOver(result, *s);
    return true;
}

void WeaponInfoLayer::loaded() {
    setOperatorState();
    // The header of this screen already shows the facts, so the embedded panel is cut down to its
    // buttons.
    ways->showOnlyWays();
    starUpLimit->setString(CMakeConfigInt::GetValueToString("equip_star_up_limit"));
    // Stars and promotion alter figures in the header, which lies outside their tabs, so both
    // report back here.
    sxNode->changed = {this, &Self::refreshHeader};
    gmNode->changed = {this, &Self::refreshHeader};
    gmNode->rising = {this, &Self::celebratePromotion};
}

// ---- How it draws itself

static int starsOpenAt() { return FunctionInterface::getFunctionOpenLevel(Building::EquipStars); }

void WeaponInfoLayer::showOwned(int64_t uuid) {
    // Comes first, since refreshHeader() and showTab() read the piece from it.
    equip_ = uuid;
    LockNode->setVisible(false);
    unlockNode->setVisible(true);
    // The lock on the stars is drawn by the same level that chooseTab() checks, but without a
    // message key.
    NodeLockStar->setVisible(!levelFrom(starsOpenAt(), nullptr));
    refreshHeader();
    // Goes past chooseTab(), which does nothing for the tab already in tab_, and that starts as
    // Levels.
    showTab(Levels);
}

void WeaponInfoLayer::showPreview(int itemId) {
    const Equip sample = sampleOf(itemId);
    // With no reference, refreshHeader() and showTab() return at once and can't draw over the
    // preview.
    equip_ = {};
    LockNode->setVisible(true);
    unlockNode->setVisible(false);
    showHeader(sample);
    spPicture->initWithFile(sample.row->icon);
    showLevels(sample);
    // showTab() sets this for an owned piece, but it returns early in a preview.
    NodeValues->setVisible(true);
    // Has to follow showLevels(), which writes the bare number into the same label.
    lblCurLv->setString(levelText(sample.info.level));
    // Also after showLevels(), which would show these again for a sample that can still grow.
    for (Node* growth : std::initializer_list<Node*>{&*lblMaxLv, &*spAttrNext, &*lblAttrNext}) growth->setVisible(false);
}

void WeaponInfoLayer::refreshHeader() {
    const Equip* equip = equip_.get();
    // A callback can arrive after the piece is gone; the old header then stays.
    if (!equip || !equip->row) return;
    showHeader(*equip);
    ways->setEquipUUID(equip_.uuid);
    // A worn piece can be changed or taken off; a loose one offers composing in their place.
    const bool worn = equip->info.ownerUuid != 0;
    ChangeButton->setVisible(worn);
    offBtn->setVisible(worn);
    GoToComposeBtn->setVisible(!worn);
}

void WeaponInfoLayer::showHeader(const Equip& equip) {
    dressButtonAsItem(*Icon, equip.info.itemId);
    xingxing->show(starsOfEquip(equip));
    showPromotionOf(*spPromotion, equip);
    zhuangbei->setVisible(equip.info.ownerUuid != 0);
    WeaponName->setString(equip.itemRow->name);
    words->setString(equip.itemRow->description);
    pinjieValue->setString("%d", equip.row->equipGrade);
    // The mark zhuangbei goes by the owner's id alone, but name and tips need the hero to be
    // found, so they are hidden if the lookup gives null.
    const Hero* wearer = Role::self()->getHeroByUUID(equip.info.ownerUuid);
    WeaponHero->setString(wearer ? wearer->itemRow->name : "");
    WeaponHero->setVisible(wearer);
    WeaponHeroTips->setVisible(wearer);
    showSuit(equip);
}

void WeaponInfoLayer::showSuit(const Equip& equip) {
    const int id = equip.row->suit;
    const SuitTableData* row = id ? SuitTableData::getById(id) : nullptr;
    // Zero means no suit. Ids below firstNewSuit use the old frame; firstNewSuit itself and those
    // above use the new one.
    suitNULL->setVisible(id == 0);
    suit->setVisible(id != 0 && id < firstNewSuit);
    suitnew->setVisible(id >= firstNewSuit);
    // Tested apart from the id, since an id may have no row in the table.
    suitWords->setVisible(row);
    if (row) suitWords->setString(row->secondName);
    // Kinds 6 to 8 are stored as fractions: 0.15 of kind 7 shows as 15. The others pass unchanged.
    const auto shown = [](int kind, float value) { return kind >= 6 && kind <= 8 ? value * 100 : value; };
    tiers->show(row, suitSlotsOf(equip), {.isNew = id >= firstNewSuit, .namedKinds = 9, .shown = shown});
}

void WeaponInfoLayer::showTab(Tab tab) {
    const Equip* equip = equip_.get();
    if (!equip || !equip->row) return;
    // Set after the test above, so tab_ doesn't name a tab that wasn't drawn.
    tab_ = tab;
    tabs->defaultSelect(tab, false);
    // A piece that takes no stars, or has no promotion, can still open that tab but gets a notice
    // there in place of the controls.
    const bool takesStars = mostStarExp(*equip) > 0, promotes = SuitPromotionTableData::getById(equip->info.itemId);
    NodeValues->setVisible(tab == Levels);
    qhNode->setVisible(tab == Levels);
    sxNode->setVisible(tab == Stars && takesStars);
    starNodeNot->setVisible(tab == Stars && !takesStars);
    gmNode->setVisible(tab == Promotion && promotes);
    gmNodeNot->setVisible(tab == Promotion && !promotes);
    // Visibility was settled just above, so it serves as the test, and just the open tab is
    // filled.
    if (qhNode->isVisible()) showLevels(*equip);
    if (sxNode->isVisible()) sxNode->show(equip_.uuid);
    if (gmNode->isVisible()) gmNode->show(equip_.uuid);
}

// Fills the strengthening figures for the tab, for a preview and after a strike. It needs nothing
// but the piece handed in, which is why a sample will do.
void WeaponInfoLayer::showLevels(const Equip& equip) {
    spAnvilPiece->initWithFile(equip.row->icon);
    lblCurLv->setString("%d", equip.info.level);
    lblAttrName->setString("%s:", mainValueName(equip.row->attribute));
    lblAttrCur->setString("%d", mainValueOf(equip));
    showCostOfStrike(*lblCost, *lblCost2, equip);

    const NextLevel next = nextLevelOf(equip);
    // Growth shows if a next value exists and the level is under the cap: at 19 of 20 it appears,
    // at 20 of 20 it goes, along with the cost.
    for (Node* growth : std::initializer_list<Node*>{&*lblMaxLv, &*spAttrNext, &*lblAttrNext, &*costOfStrike})
        growth->setVisible(next.value && equip.info.level < next.cap);
    lblMaxLv->setString("/ %d", next.cap);
    // The zero is a mere filler, as the label is hidden when there is no next value.
    lblAttrNext->setString("%d", next.value.value_or(0));
    // Placed after the texts are set, because the widths depend on them. The arrow goes behind the
    // current value before the next value goes behind the arrow.
    placeBehind(*lblMaxLv, *lblCurLv);
    placeBehind(*spAttrNext, *lblAttrCur);
    placeBehind(*lblAttrNext, *spAttrNext);
}

// ---- What each tap does

void WeaponInfoLayer::chooseTab(int tab) {
    // The level is asked first, and the server's switch only if the level suffices. The other two
    // tabs are open to everyone.
    const bool refused = tab == Stars && !(levelFrom(starsOpenAt(), "PVE_NEW_HERO_LEVEL") && serverAllows(Module::EquipStars));
    if (!refused && tab != tab_) showTab(Tab(tab));
    // Puts the highlight on the tab really on show, which undoes the tap's choice after a refusal.
    tabs->defaultSelect(tab_, false);
}

void WeaponInfoLayer::closeBtnClick() {
    // The piece leaves the role's list of new ones on closing. change() and takeOff() close
    // through here as well, so it happens for them too.
    Role::self()->deleteNewEquipUUIDByUUID(equip_.uuid);
    dismiss();
    if (mainScene().m_nLayerState == Page::HeroInfo) calls::returnToLineUp();
}

void WeaponInfoLayer::change() {
    closeBtnClick();
    // Passes on the wearer and the slot, so that the choice is made for the very place this piece
    // fills.
    if (const Equip* equip = equip_.get()) mainScene().selectEquip(equip->info.ownerUuid, equip->row->slot);
}

void WeaponInfoLayer::takeOff() {
    closeBtnClick();
    if (const Equip* equip = equip_.get()) mainScene().NCCancelEquip(equip_.uuid, equip->info.ownerUuid);
}

void WeaponInfoLayer::compose() {
    constexpr int equipmentTab = 0, composing = 1;
    if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, equipmentTab, composing);
}

// ---- What the replies do

void WeaponInfoLayer::struck(int result) {
    // A success plays the hammer first and redraws later; anything else redraws at once. Both ways
    // end in hammerRests().
    constexpr int hammer = 503, failed = 1;
    if (result != 0) {
        // Code 1 has a message here; other codes that aren't 0 redraw without one.
        if (result == failed) toast("EQUIP_LVUP_FAILD");
        hammerRests();    // a failed strike has cost silver, too
        return;
    }
    Sound::playSound("Sound/qianghua.ogg");
    // Paired with end() in hammerRests().
    strikes_.beginEffect();
    IMGHammer->setVisible(false);
    // loopIn() may give null. The false makes the blow play once instead of looping.
    if (stage::SkeletonNode* effect = loopIn(*NodeHammer, hammer, "")) effect->setAnimation(0, "uiqianghua", false);
    // The old figures stay up for 0.8 seconds, so the new ones appear after the blow and not
    // during it.
    later(0.8f, &Self::hammerRests);
}

void WeaponInfoLayer::hammerRests() {
    // Clears the effect before the still hammer comes back, so the two don't overlap.
    NodeHammer->removeAllChildren();
    IMGHammer->setVisible(true);
    refreshHeader();
    // refreshHeader() leaves the figures at the anvil alone, so they are redrawn here, after a
    // fresh lookup, as the piece may have gone during the delay.
    if (const Equip* equip = equip_.get(); equip && equip->row) showLevels(*equip);
    strikes_.end();
}

// The two forges. Each turns a piece with five stars into a better one, for two materials.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/EquipPage.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/SuitPromotion/SuitLights.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"

// What both pages embed: the anvil, the piece before and after, and what it takes.
class ForgePanel : public Screen<ForgePanel> {
public:
    // Click entries tie a handler name to a method and a node; "moren" is the timeline show()
    // runs, "after" the one showResult() runs.
    static void describe(Spec& s) {
        s.click("FrogeBtn", &Self::forge, "Froge").click("okBtn", &Self::accept).timelines("moren", "after");
    }
    void show(const Equip&, int fire);
    void showResult(const Callback<>& shown);
    // Looks the recipe up by itemId_ at each call. Null means that the piece has none, so the
    // methods here test it before they read a field.
    const DuanZaoTableData* row() const { return forgingOf(itemId_); }

    // The page that embeds the panel sets both. wanted runs once forge() has found enough
    // materials, accepted when okBtn is tapped, so the panel itself sends no request.
    Callback<> wanted, accepted;
    BIND(Node, spina)
    BIND(Label, ForgeCondition)

private:
    void forge();
    void accept() { accepted(); }

    // showResult() still finds the recipe by this id after the reply, whatever id the piece has by
    // then.
    int itemId_ = 0;    // before the forging
    BIND(Node, Froge, exit, NodeNeeds)
    BIND(Sprite, EquipIcon, OldEquipIcon, NewEquipIcon, Promotion, stuffA, stuffB)
    BIND(Label, EquipName, StuffANum, StuffBNum, lblMoneyBack)
    BIND(Label, EXBasicAttribute, EXBasicStatic, EXLevelStatic, AfterBasicStatic, AfterLevelStatic)
};
SCREEN(ForgePanel)

void ForgePanel::show(const Equip& equip, int fire) {
    // Stored ahead of the early return below, so that row() answers for this piece and not for one
    // shown before.
    itemId_ = equip.info.itemId;
    runTimeline(*this, "moren");
    // The button and the condition exclude each other: a piece with forgingStars or more gets the
    // button, one with fewer gets the text.
    const bool ready = starsOfEquip(equip) >= forgingStars;
    Froge->setVisible(ready);
    ForgeCondition->setVisible(!ready);
    NodeNeeds->setVisible(true);
    exit->setVisible(false);
    // A piece without a recipe, or without its table row, stops here, because everything below
    // reads from one or the other.
    if (!row() || !equip.row) return;

    loopIn(*spina, fire);
    OldEquipIcon->initWithFile(row()->oldPicture);
    initItemIconWithID(*EquipIcon, itemId_);
    EquipName->setString(equip.itemRow->name);
    showPromotionOf(*Promotion, equip);
    initItemIconWithID(*stuffA, row()->material1);
    initItemIconWithID(*stuffB, row()->material2);
    // Shows what the player holds against what the recipe takes.
    setCount(*StuffANum, Role::self()->GetItemCountByItemId(row()->material1), row()->count1);
    setCount(*StuffBNum, Role::self()->GetItemCountByItemId(row()->material2), row()->count2);
    lblMoneyBack->setString("%d", getMoneyBylv(equip.getEquipStrengthId(), equip.info.level));

    const EquipTableData& result = *EquipTableData::getById(row()->result);
    // The text key carries the attribute's number: attribute 3 reads "BASE_VALUE_3".
    EXBasicAttribute->setString(textOf(format("BASE_VALUE_%d", result.attribute)));
    // Both sides show base values straight from the table, so levels and stars gained by the
    // present piece don't blur the comparison.
    EXBasicStatic->setString("%d", equip.row->baseValue);
    EXLevelStatic->setString("%d", equip.row->equipGrade);
    AfterBasicStatic->setString("%d", result.baseValue);
    AfterLevelStatic->setString("%d", result.equipGrade);
}

// Tests the recipe first, since the material checks read it. A piece without a recipe therefore
// gets the same message as one short of materials.
void ForgePanel::forge() {
    if (row() && holdsItems(row()->material1, row()->count1) && holdsItems(row()->material2, row()->count2)) wanted();
    else toast("PROMOTE_NO_DUANZAOCAILIAO");
}

// Swaps the needs for the exit and hands the callback on to the "after" timeline. It also turns
// spina on, which the first forge hides until now and the red forge doesn't.
void ForgePanel::showResult(const Callback<>& shown) {
    Sound::playSound("Sound/weaponforge.ogg");
    NodeNeeds->setVisible(false);
    exit->setVisible(true);
    spina->setVisible(true);
    if (row()) NewEquipIcon->initWithFile(EquipTableData::getById(row()->result)->icon);
    runTimeline(*this, "after", shown);
}

// Turns a reply code into a message and tells whether it means success. The two forges count
// success differently, 8 and 0, hence the parameter. Both lie outside the 1 to 7 that have
// messages, so a success shows no refusal, and a code such as 9 fails without one.
static bool wasForged(int result, int success) {
    static constexpr const char* refusals[] = {"HERO_JOBUP_ERROR_LEVEL", "PROMOTE_NO_ZHUANGBEI", "PROMOTE_ZHUANGBEI",
                                               "PROMOTE_NO_5XING",       "PROMOTE_NO_JINZHUANG", "PROMOTE_NO_DUANZAOCAILIAO",
                                               "PROMOTE_DELETE_SHIBAI"};
    // Codes start at 1 and the array at 0: code 4 picks refusals[3], "PROMOTE_NO_5XING".
    if (result >= 1 && result <= std::ssize(refusals)) toast(refusals[result - 1]);
    return result == success;
}

// ---- The first forge

struct WeaponForgeHelp : Help<WeaponForgeHelp> {};
SCREEN(WeaponForgeHelp)

class WeaponForgeLayer : public Screen<WeaponForgeLayer, EquipPage> {
public:
    static void describe(Spec& s) {
        s.click("ReturnButtonClick", &Self::leave, "ReturnButton").click("helpClick", &Self::help).reply(&Self::forged);
    }
    void setItemData(bool ofBestQuality);

private:
    void help() { mainScene().enterWeaponForgeHelp(); }
    // Sends just the piece's uuid; forged() gets the verdict as a code.
    void forge() { request(STRUCT_NS_ROLE_STAR_DUANZAO{equip_.uuid}, {.once = true}); }
    void forged(const STRUCT_NC_DUANZAO_RESULT&);

    BIND(ForgePanel, panel)
    BIND(Label, NewEquipIconName)
};
SCREEN(WeaponForgeLayer)

void GameMainScene::enterDuanZaoBen(int64_t equip, WeaponPowerUpType type) {
    if (auto* s = EquipPage::open<WeaponForgeLayer>(equip, Page::Forging)) s->setItemData(type == 1);
}

void GameMainScene::enterWeaponForgeHelp() {
    if (auto* s = pop<WeaponForgeHelp>(1)) s->setVisible(true);
}

void WeaponForgeLayer::setItemData(bool ofBestQuality) {
    constexpr int fire = 100001;
    // Has to come before the next line and the text of the condition, as it starts the effect in
    // spina and decides whether the condition is visible.
    panel->show(*equip_.get(), fire);
    panel->spina->setVisible(false);
    panel->wanted = {this, &Self::forge};
    // Changes the wording alone. show() has already set the visibility by stars, so a piece with
    // enough of them still doesn't display it.
    if (ofBestQuality) panel->ForgeCondition->setString(textOf("WEAPON_FORGE_DUANZAO_LIMIT"));
    // Without a recipe the name is cleared, so none is left from another piece.
    NewEquipIconName->setString(panel->row() ? ItemTableData::getById(panel->row()->result)->name : "");
}

// The reply names the wearer.
void WeaponForgeLayer::forged(const STRUCT_NC_DUANZAO_RESULT& r) {
    constexpr int success = 8;
    if (!wasForged(r.result, success)) return;
    // The wearer is copied out of the reply because the tap on okBtn comes later, when r may be
    // gone. It is set before the result is shown, so that the tap finds it.
    panel->accepted = {this, [wearer = r.equipUuid](Self* s) { s->leaveFor(wearer); }};
    // An empty callback: nothing follows the timeline here, whereas the red forge plays its
    // lights.
    panel->showResult({});
}

// ---- The red forge

struct WeaponForgeRedHelp : Help<WeaponForgeRedHelp> {};
SCREEN(WeaponForgeRedHelp)

class WeaponForgeRedLayer : public Screen<WeaponForgeRedLayer, EquipPage> {
public:
    static void describe(Spec& s) {
        s.click("ReturnButtonClick", &Self::leave, "ReturnButton").click("helpClick", &Self::help).reply(&Self::forged);
    }
    void setItemData();

private:
    void help() { mainScene().enterWeaponForgeRedHelp(); }
    void forge() { request(STRUCT_NCS_ROLE_STAR_ZHUZAO{equip_.uuid}, {.once = true}); }
    void forged(const STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT&);
    // Reaches the timeline through showResult(); the lights it plays were picked in forged().
    void finishAfter() { lights_.play(); }

    // They go through three steps: none in setItemData(), those of the new piece's suit in
    // forged(), then played in finishAfter().
    SuitLights lights_{{*this, "frontEffect"}, {*this, "backeffect"}};
    BIND(ForgePanel, panel)
    BIND(Sprite, NewEquipIconName)
};
SCREEN(WeaponForgeRedLayer)

void GameMainScene::enterOrangeBtn(int64_t equip) {
    // The server's switch for the module is asked before any page is opened.
    if (!serverAllows(Module::RedForge)) return;
    if (auto* s = EquipPage::open<WeaponForgeRedLayer>(equip, Page::OrangeForge)) s->setItemData();
}

void GameMainScene::enterWeaponForgeRedHelp() {
    if (auto* s = pop<WeaponForgeRedHelp>(1)) s->setVisible(true);
}

void WeaponForgeRedLayer::setItemData() {
    constexpr int fire = 980010;
    lights_.show(SuitLight::None);
    panel->show(*equip_.get(), fire);
    panel->wanted = {this, &Self::forge};
    // The order matters: the picture is loaded only if there is a recipe to name it, and the
    // sprite stays hidden when there is none or loading fails.
    NewEquipIconName->setVisible(panel->row() && NewEquipIconName->initWithFile(panel->row()->picture));
}

void WeaponForgeRedLayer::forged(const STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT& r) {
    // Here 0 is success, not 8 as in the first forge.
    if (!wasForged(r.result, 0)) return;
    // The suit is that of the result, not of the piece given up. The lights must be chosen before
    // showResult(), whose callback plays them.
    if (panel->row()) lights_.show(lightOfSuit(EquipTableData::getById(panel->row()->result)->suit));
    panel->accepted = {this, [wearer = r.equipUuid](Self* s) { s->leaveFor(wearer); }};
    panel->showResult({this, &Self::finishAfter});
}

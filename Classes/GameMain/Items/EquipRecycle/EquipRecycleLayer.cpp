// The smithy. Its tab for equipment has boxes, and a furnace that makes one better piece of four; the other is for divine
// weapons.
#include "Classes/GameMain/Items/EquipRecycle/EquipRecycleLayer.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/Items/DivineWeapon/EquipRecycleLayer_SW.h"
#include "Classes/GameMain/Items/EquipRecycle/composing.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/equipment.h"
#include "stage/SecondTap.h"

// The furnace's state is the four uuids in slots_. They are filled by PutINClick or, one at a
// time, by the pop-up through putIntoFurnace; refreshSlots then redraws all that depends on them.
// ComposeClick sends them, and composed empties the furnace once the server has agreed. Pieces are
// looked up by uuid at each use, so one that has left the bag counts as an empty place.
class EquipRecycleLayer : public Screen<EquipRecycleLayer> {
public:
    static void describe(Spec& s) {
        s.click("Tab_equipClick", &Self::choose, "Tab_equip", int(Equipment))
            .click("Tab_SWClick", &Self::choose, "Tab_SW", int(Weapons))
            .click("makeBtn", &Self::choosePanel, "make", int(Boxes))
            .click("recycleLayerBtnClick", &Self::choosePanel, "recycleLayerBtn", int(Furnace))
            .clickEach("AddEquip%dClick", 1, slotCount, &Self::pick)
            .click("PutINClick", &Self::PutINClick, "PutIN")
            .click("ComposeClick", &Self::ComposeClick, "Compose")
            .click("ClearClick", &Self::ClearClick, "Clear")
            .click("PreviewClick", &Self::PreviewClick, "Preview")
            .click("ComposeAllClick", &Self::ComposeAllClick, "ComposeAll")
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .hear(roleChanged, &Self::refreshTips)
            .hear(tipsChanged, &Self::refreshTips)
            .reply(&Self::composed);
    }
    void show(int tab, int panel);
    void refreshAddEquip(int slot, int64_t uuid);

private:
    static constexpr int slotCount = 4;
    enum Tab : int { Equipment, Weapons };
    enum Panel : int { Boxes, Furnace };
    // One place of the furnace. A uuid of 0 means that nothing was put in.
    struct Slot {
        Bound<Sprite> icon;
        Bound<Node> addMark;
        Bound<Label> level;
        Bound<Star> stars;
        int64_t uuid = 0;
        void show();
    };

    void loaded() override;
    void showLock();
    void refreshTips();
    void refreshSlots();
    void choose(int tab);
    void choosePanel(int panel);
    void pick(int number);
    void PutINClick();
    void ComposeClick();
    void ClearClick();
    void PreviewClick() { mainScene().enterEquipCompoundShowLayer(); }
    void ComposeAllClick() { mainScene().enterEquipBatchCompound(); }
    void backBtnClick() { mainScene().enterMainPage(); }
    void composed(const STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN&);
    int classInSlots() const;
    bool empty();

    int tab_ = Equipment, panel_ = Boxes;
    // The initialisers follow the order of Slot's members: icon, mark, level, stars. Their number
    // has to match slotCount.
    Slot slots_[slotCount]{{{*this, "Icon_Equip1"}, {*this, "MarkAdd1"}, {*this, "lv1"}, {*this, "Star1"}},
                           {{*this, "Icon_Equip2"}, {*this, "MarkAdd2"}, {*this, "lv2"}, {*this, "Star2"}},
                           {{*this, "Icon_Equip3"}, {*this, "MarkAdd3"}, {*this, "lv3"}, {*this, "Star3"}},
                           {{*this, "Icon_Equip4"}, {*this, "MarkAdd4"}, {*this, "lv4"}, {*this, "Star4"}}};
    BIND(MenuBiaoQian, tabs, panels)
    BIND(MenuItem, Tab_SW)
    BIND(Node, actionNode, NodeSW, NodeBox, NodeMake, BoxCCB, PutIN, Compose, putInGlow, ShowGirl)
    BIND(Node, tipsRecycle, tipsMake, tips_equipLayer, tips_SWLayer, IMGSmith_Bubble, IMGTen_Bubble)
    BIND(Node, Node_SWLock, lvlock_node, daylock_node)
    BIND(Label, lblCostGold, lblOpenLv_sw, lblOpenday_sw)
    BIND(EquipRecycleLayer_SW, SWccb)
    BIND(CommNPCBubble, NpcWords)
};
SCREEN(EquipRecycleLayer)

void GameMainScene::enterEquipRecycle(bool slideIn, int tab, int panel) {
    if (auto* s = page<EquipRecycleLayer>()) {
        setCurrentLayerState(Page::EquipRecycle);
        showBar(true);
        if (slideIn) runEnterActionByBlackLayer();
        s->setVisible(true);
        s->show(tab, panel);
    }
}

EquipRecycleLayer* GameMainScene::getEquipRecycleLayer() { return live<EquipRecycleLayer>(); }

void putIntoFurnace(int slot, int64_t uuid) {
    // Without a live smithy the choice is dropped.
    if (auto* s = mainScene().getEquipRecycleLayer()) s->refreshAddEquip(slot, uuid);
}

void EquipRecycleLayer::loaded() {
    constexpr int smith = 11, itsWords = 3, glow = 232;
    loopIn(*ShowGirl, smith);
    loopIn(*putInGlow, glow);
    NpcWords->setBubbleData(itsWords);
    bob(*IMGSmith_Bubble);
    bob(*IMGTen_Bubble);
}

// ================================================================ Tabs

void EquipRecycleLayer::show(int tab, int panel) {
    // Has to come first, since the next line reads whether Tab_SW was enabled by it.
    showLock();
    // A caller may ask for the weapons while they are still locked; he then lands on the equipment
    // tab.
    const bool weapons = tab == Weapons && Tab_SW->isEnabled();
    // choose goes to the boxes of its tab first, and the wanted panel is opened after that. For
    // equipment this passes through choosePanel(Boxes), so the smithy opens with an empty furnace
    // even when the furnace panel is asked for.
    choose(weapons ? Weapons : Equipment);
    if (weapons) SWccb->show(panel);
    else choosePanel(panel);
}

// What is missing: the days since the server opened, or else the level.
void EquipRecycleLayer::showLock() {
    const bool open = FunctionInterface::isFunctionOpened(Building::DivineWeapons, false);
    const OpenCondition needs = FunctionInterface::getOpenCampGateByBuildingType(Building::DivineWeapons);
    // In an online zone the days don't count, so only the level can be shown as missing there.
    const bool oldEnough = FunctionInterface::getOpenServerDays() >= needs.openServerDays || isOnlineZone();
    Node_SWLock->setVisible(!open);
    Tab_SW->setEnabled(open);
    lvlock_node->setVisible(oldEnough);
    daylock_node->setVisible(!oldEnough);
    lblOpenLv_sw->setString("%d", needs.level);
    // The condition counts days gone by, the label the day itself: with openServerDays at 6 the
    // check passes when getOpenServerDays gives 6, and the label says 7.
    lblOpenday_sw->setString("%d", needs.openServerDays + 1);
}

void EquipRecycleLayer::choose(int tab) {
    tab_ = tab;
    tabs->defaultSelect(tab, false);
    actionNode->setVisible(tab == Equipment);
    NodeSW->setVisible(tab == Weapons);
    if (tab == Equipment) choosePanel(Boxes);
    else SWccb->show(EquipRecycleLayer_SW::Boxes);
    refreshTips();
}

void EquipRecycleLayer::choosePanel(int panel) {
    // The panel comes in as a plain number from outside, so whatever isn't Furnace becomes Boxes.
    panel_ = panel == Furnace ? Furnace : Boxes;
    panels->defaultSelect(panel_, false);
    NodeBox->setVisible(panel_ == Boxes);
    NodeMake->setVisible(panel_ == Furnace);
    if (panel_ == Boxes) {
        // Stores the stamp of the current box discount under the player's key as soon as the boxes
        // are opened, before refreshTips works out the marks below.
        userDefaults().setInt(Role::getKaiXiangZiKey(), role<RoleRechargeEvents>().boxDiscountInfo.stamp);
        Role::self()->updateChengzhangjihua();
        calls::refreshBoxPage(*BoxCCB);
        // Going to the boxes takes the pieces out of the furnace; its answer, whether there were
        // some, doesn't matter here.
        empty();
    }
    refreshSlots();
    // Comes last because the marks depend on the panel_ set above.
    refreshTips();
}

// What waits where he isn't looking.
void EquipRecycleLayer::refreshTips() {
    const Role& player = *Role::self();
    // isCanCompoundEquip gives a class, and a negative number if there is none to compose, so 0
    // must pass as a class here.
    const bool composes = player.isCanCompoundEquip() >= 0, boxWaits = markOf(HubEntry::Boxes) == HubMark::Waits;
    tipsRecycle->setVisible(panel_ == Boxes && composes);
    IMGSmith_Bubble->setVisible(panel_ == Boxes && composes);
    tipsMake->setVisible(panel_ == Furnace && boxWaits);
    // On the weapons tab neither equipment panel is in sight, so one mark stands for both: a class
    // ready to compose or a box that waits.
    tips_equipLayer->setVisible(tab_ == Weapons && (composes || boxWaits));
    // A locked weapons tab gets no mark, even if a gift or enough weapon pieces are there.
    tips_SWLayer->setVisible(tab_ == Equipment && FunctionInterface::isFunctionOpened(Building::DivineWeapons, false) &&
                             (mall::weaponCardGiftWaits() || !player.getCanCompoundPiece(ItemType::WeaponPiece).empty()));
    IMGTen_Bubble->setVisible(tab_ == Equipment && weaponBox::isShenBingBoxTen());
}

// ================================================================ The furnace

void EquipRecycleLayer::Slot::show() {
    const Equip* piece = Role::self()->getEquipByUUID(uuid);
    addMark->setVisible(!piece);
    // The icon is shown only if there is a piece and initItemIconWithID succeeds for it; the &&
    // also keeps a missing piece from being read.
    icon->setVisible(piece && initItemIconWithID(*icon, piece->info.itemId));
    level->setVisible(piece);
    stars->show(piece ? starsOfEquip(*piece) : 0);
    if (piece) level->setString("+%d", piece->info.level);
}

// 0 until a piece lies in the furnace.
int EquipRecycleLayer::classInSlots() const {
    // The first piece found speaks for all four, because toMelt and the pop-up both keep to a
    // single class.
    for (const Slot& slot : slots_)
        if (const Equip* piece = Role::self()->getEquipByUUID(slot.uuid)) return piece->getEquipStrengthId();
    return 0;
}

void EquipRecycleLayer::refreshSlots() {
    for (Slot& slot : slots_) slot.show();
    // Full means that all four uuids still lead to a piece, not merely that they are set.
    const bool full = std::ranges::all_of(slots_, [](const Slot& slot) { return Role::self()->getEquipByUUID(slot.uuid); });
    // The price needs a class, and is asked for only when the furnace is full; until then the
    // label shows 0.
    const EquipQualityTableData* row = full ? EquipQualityTableData::getById(classInSlots()) : nullptr;
    Compose->setVisible(full);
    PutIN->setVisible(!full);
    // The glow invites him to fill the furnace, so it needs both a free place and a class with
    // enough pieces.
    putInGlow->setVisible(!full && Role::self()->isCanCompoundEquip() >= 0);
    lblCostGold->setString("%d", row ? row->composeCost : 0);
}

void EquipRecycleLayer::refreshAddEquip(int slot, int64_t uuid) {
    // slot comes from outside and is used as an index, so a number beyond the four places is
    // ignored.
    if (slot < 0 || slot >= slotCount) return;
    slots_[slot].uuid = uuid;
    refreshSlots();
}

bool EquipRecycleLayer::empty() {
    bool held = false;
    // The exchange stands left of the || on purpose: the other way round, the first filled place
    // would end the evaluation and the later ones would keep their uuids.
    for (Slot& slot : slots_) held = std::exchange(slot.uuid, 0) != 0 || held;
    refreshSlots();
    return held;
}

void EquipRecycleLayer::pick(int number) {
    std::vector<int64_t> uuids;
    for (const Slot& slot : slots_) uuids.push_back(slot.uuid);
    // The buttons count from 1 and the places from 0: AddEquip3 opens the choice for slot 2. All
    // uuids go along, so that the pop-up can keep to their class and leave out what is already in.
    mainScene().enterEquipCompoundSelect(uuids, number - 1);
}

void EquipRecycleLayer::PutINClick() {
    const int strengthClass = Role::self()->isCanCompoundEquip();
    if (strengthClass < 0) return toast("EQUIP_NO_CAN_COMOUND");
    // Starts at place 0 and replaces what was put in by hand. toMelt gives at most slotCount
    // pieces, which keeps the index inside slots_.
    for (int slot = 0; const int64_t uuid : toMelt(strengthClass, slotCount)) slots_[slot++].uuid = uuid;
    refreshSlots();
    stage::skipSecondTap();    // "Compose" comes up there
}

void EquipRecycleLayer::ClearClick() { toast(empty() ? "EQUIP_CLEAR_SUCCESS" : "EQUIP_NO"); }

void EquipRecycleLayer::ComposeClick() {
    std::vector<int64_t> pieces;
    // Checks the pieces once more, as one may have left the bag since the button was shown; with
    // fewer than four nothing is sent.
    for (const Slot& slot : slots_)
        if (Role::self()->getEquipByUUID(slot.uuid)) pieces.push_back(slot.uuid);
    if (pieces.size() == slotCount) composeEquipment(classInSlots(), pieces);
}

void EquipRecycleLayer::composed(const STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN& r) {
    // After a refusal the pieces stay in, so he can try again.
    if (r.result != 0) return;
    mainScene().enterGiftBagPrompt(r.rewards, 1);
    // Replies to the batch pop-up arrive here as well, so its success shows the rewards and
    // empties the furnace too, whose pieces may have been among those melted. The broadcast then
    // lets the pop-up rebuild its rows.
    empty();
    broadcast(equipmentComposed);
    refreshTips();
}

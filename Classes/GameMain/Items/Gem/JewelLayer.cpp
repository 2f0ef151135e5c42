// Jewels: set into a piece of equipment and taken out again, four made into a better one, and found in graves.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Gem/ChooseWeaponLayer.h"
#include "Classes/GameMain/Items/Gem/graves.h"
#include "Classes/GameMain/kit/Items/ItemIconClickCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/JewelRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/gem.h"

// Copies the data of the jewels that no piece owns, so the result does not point into the bag.
// Both the insert and the combine panel fill their lists from it.
static std::vector<ROLE_ITEM_INFO> freeJewels() {
    std::vector<ROLE_ITEM_INFO> jewels;
    for (const auto& [uuid, jewel] : Role::self()->getAllJewel())
        if (!jewel->info.ownerUuid) jewels.push_back(jewel->info);
    return jewels;
}

class JewelInsert : public Screen<JewelInsert> {
public:
    // The numbers 0 to 3 are the places in socket_ and in the jewels of the piece, and they follow
    // the kinds of jewels: attack, armour, HP, speed.
    static void describe(Spec& s) {
        s.click("AttckIconClick", &Self::takeOut, "AttckIcon", 0)
            .click("DefindIconClick", &Self::takeOut, "DefindIcon", 1)
            .click("HpIconClick", &Self::takeOut, "HpIcon", 2)
            .click("SpeedIconClick", &Self::takeOut, "SpeedIcon", 3)
            .click("EquipIconClick", &Self::openChooser, "EquipIcon");
    }
    bool closeChooser();
    void work(int64_t equip);    // on this piece; 0: on none yet
    void refresh();
    Callback<bool> covered;    // by the chooser

private:
    static constexpr int sockets = 4;

    void loaded() override;
    void showJewel(const Jewel&, int line);
    void set(const ROLE_ITEM_INFO& jewel);
    void takeOut(int socket);
    void openChooser();

    int64_t equip_ = 0;
    // The parent holds the chooser as its child; this only remembers it, so that it is made once
    // and then shown and hidden.
    Weak<ChooseWeaponLayer> chooser_;
    struct Socket {
        Bound<Sprite> jewel;
        Bound<Node> tips;    // the line that tells what it gives
        Bound<Label> value;
        Bound<MenuItem> button;
    };
    Socket socket_[sockets] = {{{*this, "AttckSprite"}, {*this, "AttckTips"}, {*this, "AttackInfo"}, {*this, "AttckIcon"}},
                               {{*this, "DefindSprite"}, {*this, "DefindTips"}, {*this, "DefindInfo"}, {*this, "DefindIcon"}},
                               {{*this, "HpSprite"}, {*this, "HpTips"}, {*this, "HpInfo"}, {*this, "HpIcon"}},
                               {{*this, "SpeedSprite"}, {*this, "SpeedTips"}, {*this, "SpeedInfo"}, {*this, "SpeedIcon"}}};
    // The heights of the four lines as the layout has them, from the top socket on. showJewel
    // moves the labels between them.
    float lines_[sockets] = {};
    BIND(Sprite, EquipSprite)
    BIND(Label, EquipName)
    BIND(Node, plate, noEquip)
    BIND(ItemIconClickCCB, ItemIconList)
};
SCREEN(JewelInsert)

class JewelCom : public Screen<JewelCom> {
public:
    static void describe(Spec& s) {
        s.click("comBtnHandler", &Self::combine, "comBtn").clickEach("jewel%dMenuItemHandler", 1, 4, &Self::nothing);
    }
    void refresh();

private:
    static constexpr int needed = jewels::forABetterOne;

    void loaded() override {
        ItemIconList->setHandler({this, &Self::pick});
        for (const auto& jewel : jewel_) jewel->setEnabled(false);    // they only show what is combined
    }
    void pick(const ROLE_ITEM_INFO&);
    void showPicked();
    void combine();
    void nothing(int) {}

    // Its count is not the number in the bag but what pick took out of the list for combining.
    ROLE_ITEM_INFO picked_;
    BIND(MenuItem, comBtn)
    BoundList<MenuItemImage> jewel_{*this, "jewel%dMenuItem", 1, needed};
    BIND(Sprite, previewSprite)
    BIND(Label, originalName, originalAttr, previewAttr)
    BIND(ItemIconClickCCB, ItemIconList)
};
SCREEN(JewelCom)

class JewelLayer : public Screen<JewelLayer> {
public:
    enum Panel { Insert, Combine, Graves };
    enum Way { City, Wearer, Bag = 3 };

    static void describe(Spec& s) {
        s.click("InsertButtonClick", &Self::switchTo, "InsertButton", Insert)
            .click("ComButtonClick", &Self::switchTo, "ComButton", Combine)
            .click("daobaoBtnHandler", &Self::switchTo, "daobaoBtn", Graves)
            .click("ReturnButtonClick", &Self::leave, "ReturnButton")
            .hear(roleChanged, &Self::refresh);
    }
    void open(int panel, int64_t equip);
    void setReturn(Way way, int64_t hero) { back_ = way, hero_ = hero; }

private:
    void loaded() override { jewelInsert->covered = {this, &Self::cover}; }
    void cover(bool on) {    // what lies below takes no taps
        tabs->setVisible(!on);
        jewelInsert->setVisible(!on);
    }
    void switchTo(int panel);
    void refresh();
    void leave();

    int panel_ = Insert;
    Way back_ = City;
    int64_t hero_ = 0;
    BIND(MenuBiaoQian, tabs)
    BIND(JewelInsert, jewelInsert)
    BIND(JewelCom, jewelCom)
    BIND(JewelDaobao, daobaoLayer)
};
SCREEN(JewelLayer)

// ---- How it opens

void GameMainScene::selectJewel(int panel, int64_t uuid) {
    constexpr GameMainLayerState jewels{6};
    // Read before the state is set below, to tell a first opening from a call while the jewel page
    // is already open. In the latter case the way back stays as it was.
    const GameMainLayerState from = m_nLayerState;
    const Equip* equip = Role::self()->getEquipByUUID(uuid);
    const int64_t wearer = equip ? equip->info.ownerUuid : 0;
    if (auto* s = page<JewelLayer>()) {
        // A worn piece leads back to its hero. A piece nobody wears, or an opening from the bag,
        // leads back to the bag, and anything else to the city.
        if (from != jewels)
            s->setReturn(wearer ? JewelLayer::Wearer : equip || from == Page::Bag ? JewelLayer::Bag : JewelLayer::City, wearer);
        s->setVisible(true);
        s->open(panel, uuid);
        setCurrentLayerState(jewels);
        showBar(true);
        showMenu(true);
    }
}

void JewelLayer::open(int panel, int64_t equip) {
    switchTo(panel);
    if (panel != Insert) return;
    // Only now, because switchTo has just put the panel on no piece. The refresh after it draws
    // the piece given here.
    jewelInsert->work(equip);
    refresh();
}

void JewelLayer::switchTo(int panel) {
    panel_ = panel;
    // Forgets the piece and closes an open chooser. Closing it calls cover(false), which makes the
    // insert panel visible whatever the tab, so this has to come before the lines that set which
    // panel is seen.
    jewelInsert->work(0);
    tabs->defaultSelect(panel, false);
    jewelInsert->setVisible(panel == Insert);
    jewelCom->setVisible(panel == Combine);
    daobaoLayer->setVisible(panel == Graves);
    refresh();
}

void JewelLayer::refresh() {
    // Only the panel in view is drawn again. The others catch up when switchTo brings them up,
    // since it ends with a refresh.
    if (panel_ == Insert) jewelInsert->refresh();
    if (panel_ == Combine) jewelCom->refresh();
    if (panel_ == Graves) daobaoLayer->refresh();
}

void JewelLayer::leave() {
    constexpr int equipmentTab = 1;
    // With the chooser open, the first tap on return only closes it; the page is left with the
    // next one.
    if (jewelInsert->closeChooser()) return;
    if (back_ == Bag) mainScene().selectBag(equipmentTab, true);
    else if (back_ == Wearer) mainScene().enterFightHeroInfo(hero_, 0);
    else mainScene().enterMainPage();
}

// ---- Setting them

void JewelInsert::loaded() {
    ItemIconList->setHandler({this, &Self::set});
    // Has to be read before any jewel is shown, because showJewel changes these positions.
    for (int i = 0; i < sockets; ++i) lines_[i] = socket_[i].tips->getPositionY();
}

void JewelInsert::work(int64_t equip) {
    equip_ = equip;
    closeChooser();
}

void JewelInsert::refresh() {
    ItemIconList->setData(freeJewels());
    const Equip* equip = Role::self()->getEquipByUUID(equip_);
    EquipSprite->setVisible(equip);
    EquipName->setVisible(equip);
    plate->setVisible(equip);
    noEquip->setVisible(!equip);
    // Everything is hidden first, and showJewel then brings back the parts of those jewels that
    // are set. Without this the jewels of the previous piece would stay in sight.
    for (Socket& socket : socket_)
        for (Node* node : std::initializer_list<Node*>{&*socket.jewel, &*socket.tips, &*socket.value}) node->setVisible(false);
    // A button goes by the place in the piece's jewels, the same index that takeOut reads.
    for (int i = 0; i < sockets; ++i) socket_[i].button->setEnabled(equip && equip->jewels[i]);
    if (!equip) return;
    initItemIconWithID(*EquipSprite, equip->info.itemId);
    EquipName->setString(equip->itemRow->name);
    EquipName->setColor(getItemColorByQuality(equip->itemRow->quality));
    int line = 0;
    for (const int64_t uuid : equip->jewels)
        if (const Jewel* jewel = Role::self()->bag.find<Jewel>(uuid)) showJewel(*jewel, line++);
}

void JewelInsert::showJewel(const Jewel& jewel, int line) {
    // The cast turns a negative kind into a huge number, so one comparison keeps the index within
    // socket_.
    if (!jewel.row || size_t(jewel.row->kind) >= size_t(sockets)) return;
    // The kind picks the picture and labels, while line only sets how high the text stands.
    Socket& socket = socket_[jewel.row->kind];
    initItemIconWithID(*socket.jewel, jewel.info.itemId);
    socket.value->setString("%d", jewel.row->value);
    for (Node* node : std::initializer_list<Node*>{&*socket.jewel, &*socket.tips, &*socket.value}) node->setVisible(true);
    socket.tips->setPositionY(lines_[line]);
    socket.value->setPositionY(lines_[line]);
}

void JewelInsert::set(const ROLE_ITEM_INFO& jewel) {
    const Equip* equip = Role::self()->getEquipByUUID(equip_);
    if (!equip) return openChooser();    // a jewel needs a piece first
    // A piece without a table row is refused like one that takes no jewels.
    if (equip->row && equip->row->jewelKind == jewels::takesJewels) mainScene().NCSelectJewel(equip_, jewel.uuid);
    else toast("JEWEL_NOT_IN_THIS");
}

void JewelInsert::takeOut(int socket) {
    const Equip* equip = Role::self()->getEquipByUUID(equip_);
    // What is sent is the uuid of the jewel, not of the piece or the socket.
    if (equip && equip->jewels[socket]) mainScene().NCCancleJewel(equip->jewels[socket]);
}

bool JewelInsert::closeChooser() {    // false: none is open
    // After its first use the chooser stays around hidden, so being there does not yet mean being
    // open.
    if (!chooser_ || !chooser_->isVisible()) return false;
    chooser_->setVisible(false);
    covered(false);
    return true;
}

void JewelInsert::openChooser() {
    constexpr int aboveThePage = 10;
    if (!chooser_) {
        chooser_ = ChooseWeaponLayer::createInstance();
        // Added beside this panel and not into it: cover hides the panel while the chooser is
        // open, and a child would vanish with it.
        getParent()->addChild(chooser_.get(), aboveThePage);
    }
    chooser_->setVisible(true);
    covered(true);
    // Once a piece is chosen, work stores it and closes the chooser, which uncovers the page;
    // refresh then draws the piece.
    chooser_->resetData({this, [](Self* panel, int64_t equip) {
                             panel->work(equip);
                             panel->refresh();
                         }});
}

// ---- Making a better one

void JewelCom::refresh() {
    // The pick is emptied before the list is filled with all free jewels. Otherwise pick would add
    // the old one to a list that already contains it.
    const int64_t last = std::exchange(picked_, {}).uuid;
    const std::vector<ROLE_ITEM_INFO> jewels = freeJewels();
    ItemIconList->setData(jewels);
    // The same jewel is picked again if it is still free, so a change of the role does not lose
    // the player's choice. If it is gone, the panel is drawn empty.
    const auto again = std::ranges::find(jewels, last, &ROLE_ITEM_INFO::uuid);
    if (again != jewels.end()) pick(*again);
    else showPicked();
}

void JewelCom::pick(const ROLE_ITEM_INFO& jewel) {
    // The former pick goes back before the new one is taken out. In the other order, tapping the
    // same jewel twice would count only what was left in the list.
    ItemIconList->addData(picked_);
    picked_ = jewel;
    picked_.count = ItemIconList->removeData(jewel, needed);    // what was picked before counts again
    showPicked();
}

static std::string attributeOf(const JewelTableData& jewel) {
    static constexpr const char* keys[] = {"PROPERTY_ATTACK", "PROPERTY_ARMOR", "PROPERTY_HP", "PROPERTY_SPEED"};
    // A kind without a key gives an empty text; the cast catches negative ones as well.
    return size_t(jewel.kind) < std::size(keys) ? format("%s %d", textOf(keys[jewel.kind]), jewel.value) : std::string();
}

void JewelCom::showPicked() {
    const auto* row = JewelTableData::getById(picked_.itemId);
    // Null when nothing is picked and also when the jewel has no better one. Both cases hide the
    // labels and pictures and keep the button off.
    const auto* next = row ? JewelTableData::getById(row->next) : nullptr;
    const bool enough = next && picked_.count >= needed;
    comBtn->setEnabled(enough);
    previewSprite->setVisible(enough);
    for (Label* label : {&*originalName, &*originalAttr, &*previewAttr}) label->setVisible(next);
    for (int i = 0; i < needed; ++i) {
        // With three picked, places 0 to 2 show the jewel, the fourth stays hidden and the button
        // is off.
        jewel_[i]->setVisible(next && i < picked_.count);
        // Each button gets a sprite of its own, since a node can have only one parent.
        Sprite* icon = Sprite::create();
        // A visible button implies next, and next implies row, so row is not null here.
        if (jewel_[i]->isVisible() && initItemIconWithID(*icon, row->id)) jewel_[i]->setNormalImage(icon);
    }
    if (!next) return;
    originalName->setString(ItemTableData::getById(row->id)->name);
    originalAttr->setString(attributeOf(*row));
    previewAttr->setString(attributeOf(*next));
    initItemIconWithID(*previewSprite, next->id);
}

// Nothing answers but the changed jewels.
void JewelCom::combine() {
    // Off at once, so a second tap cannot send the request again. The refresh that follows the
    // changed jewels decides through showPicked whether it comes back on.
    comBtn->setEnabled(false);
    if (picked_.uuid && picked_.count >= needed) request(STRUCT_NC_ROLE_JEWEL_COM{picked_.uuid});
}

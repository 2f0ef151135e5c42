// Flags that fighting heroes carry into duels: a carousel of the eight places, and a preview of what three of a kind would
// become. The items are those that the stable calls mounts.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/ItemIconClickCCB.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/mount.h"
#include "stage/Touch.h"

// Shows the flags a player owns on two pages and sends what he decides about them to the server.
// PVPFlag shows one page at a time and refreshes the one it shows. The heroes' page pairs a hero
// with a flag through an equal fightPos, from 1 to 8, and front_ names the place that the list and
// the flag button act on. The composing page keeps its choice in chosen_, taken out of the list
// while it is previewed. Both pages fill their lists from freeFlags, where a fightPos of 0 means
// that nobody carries the flag.
static std::vector<ROLE_ITEM_INFO> freeFlags() {
    std::vector<ROLE_ITEM_INFO> flags;
    for (const auto& [uuid, flag] : Role::self()->getAllFlag())
        if (!flag->info.fightPos) flags.push_back(flag->info);
    return flags;
}

// Gives null when no flag is carried at this place. Place must start from 1, since 0 would match
// the first free flag.
static const Flag* flagAt(int place) {
    for (const auto& [uuid, flag] : Role::self()->getAllFlag())
        if (flag->info.fightPos == place) return flag;
    return nullptr;
}

class PVPFlagShangzhenItem : public Screen<PVPFlagShangzhenItem> {
public:
    static void describe(Spec& s) { s.file("FlagWorkCCB").click("flagHeadHandler", &Self::flagHeadHandler, "flagHead"); }
    void setData(const Hero*, const Flag*);
    void setOpEnabled(bool);

private:
    void flagHeadHandler();

    // Stays 0 unless both a hero and a flag are here, and 0 makes a tap on the flag do nothing.
    int64_t flagUuid_ = 0;
    BIND(Sprite, heroHead)
    BIND(Node, gray)
    BIND(Label, heroName, flagName)
    BIND(MenuItemImage, flagHead)
};
SCREEN(PVPFlagShangzhenItem, "FlagWorkCCB")

// How one of the eight places looks. They turn around the heroes.
struct UIComponentAttr {
    Point at;
    float scale;
    int z;
};

class PVPFlagShangzhen : public Screen<PVPFlagShangzhen> {
public:
    static void describe(Spec& s) {
        // The last argument reaches turn as by: -1 from the left button, 1 from the right.
        s.file("FlagWork")
            .click("leftTurnHandler", &Self::turn, "leftTrun", -1)
            .click("rightTurnHandler", &Self::turn, "rightTrun", 1);
    }
    void refresh();

private:
    static constexpr int places = 8;
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, 0, false); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void turn(int by);
    void onTurnComplete() { turning_ = false; }
    void flagUp(const ROLE_ITEM_INFO&);

    // Counted from 1 like fightPos, while items is indexed from 0, so the front item is
    // items[front_ - 1]. A refresh keeps it.
    int front_ = 1;
    bool turning_ = false;
    BIND(ItemIconClickCCB, ItemIconList)
    BIND(MenuItemImage, leftTrun, rightTrun)
    BIND(Node, scrollRect, hint, none)
    BoundList<PVPFlagShangzhenItem> items{*this, "item%d", 1, places};
};
SCREEN(PVPFlagShangzhen, "FlagWork")

class PVPFlagCom : public Screen<PVPFlagCom> {
public:
    static void describe(Spec& s) { s.file("FlagCom").click("comBtnHandler", &Self::comBtnHandler, "comBtn"); }
    void refresh();

private:
    void loaded() override { ItemIconList->setHandler({this, &Self::choose}); }
    void choose(const ROLE_ITEM_INFO&);
    void showPreview();
    void comBtnHandler() { mainScene().enterHorseStrengthLayer(chosen_.uuid); }    // there one eats the others

    ROLE_ITEM_INFO chosen_;
    BIND(ItemIconClickCCB, ItemIconList)
    BIND(MenuItem, comBtn)
    BIND(Node, flagPreview)
    BIND(Label, originalName, originalAttrName, originalAttrValue, previewAttrName, previewAttrValue)
    BoundList<Sprite> flags{*this, "flag%d", 1, 3};
};
SCREEN(PVPFlagCom, "FlagCom")

class PVPFlag : public Screen<PVPFlag, PopLayerInterface> {
public:
    enum Page { Heroes, Compose };

    static void describe(Spec& s) {
        s.file("FlagLayer")
            .click("chuzhanBtnClick", &Self::switchTo, "chuzhanBtn", Heroes)
            .click("comButtonClick", &Self::switchTo, "comButton", Compose)
            .click("ReturnButtonClick", &Self::dismiss, "ReturnButton")
            .hear(roleChanged, &Self::refreshHeroes);
    }
    void switchTo(int page);

private:
    void refreshHeroes() {
        // A hidden heroes' page can skip this, because switchTo refreshes it when it is shown. The
        // composing page is left alone; its refresh would drop the choice.
        if (flagWork->isVisible()) flagWork->refresh();
    }

    BIND(PVPFlagShangzhen, flagWork)
    BIND(PVPFlagCom, flagCom)
};
SCREEN(PVPFlag, "FlagLayer")

void GameMainScene::enterPvpFlagUI(int page) {
    if (auto* s = pop<PVPFlag>(1)) {
        s->setVisible(true);
        s->switchTo(page);
    }
}

void PVPFlag::switchTo(int page) {
    flagWork->setVisible(page == Heroes);
    flagCom->setVisible(page == Compose);
    if (page == Heroes) flagWork->refresh();
    else flagCom->refresh();
}

// ---- The heroes

void PVPFlagShangzhen::loaded() {
    // Place 1 starts in front with 10 and place 5 at the back with 6, and the two sides mirror
    // each other. Later turn hands these values round.
    constexpr int z[places] = {10, 9, 8, 7, 6, 7, 8, 9};
    setTouchEnabled(true);
    ItemIconList->setHandler({this, &Self::flagUp});
    for (int i = 0; i < places; ++i) items[i]->setZOrder(z[i]);
}

void PVPFlagShangzhen::refresh() {
    // Emptied first, so that a place whose hero has left doesn't keep his picture. The loop below
    // fills just the places that have a hero, and his fightPos must be 1 to 8 for the index to
    // hold.
    for (const auto& item : items) item->setData(nullptr, nullptr);
    for (const Hero* hero : Role::self()->getChosedHeroArray()) {
        const int place = hero->info.fightPos;
        items[place - 1]->setData(hero, flagAt(place));
    }
    const std::vector<ROLE_ITEM_INFO> flags = freeFlags();
    ItemIconList->setData(flags);
    hint->setVisible(!flags.empty());
    none->setVisible(flags.empty());
    for (int i = 0; i < places; ++i) items[i]->setOpEnabled(i + 1 == front_);
}

void PVPFlagShangzhenItem::setData(const Hero* hero, const Flag* flag) {
    // A flag at a place without a hero isn't drawn.
    const bool carries = hero && flag;
    heroHead->setVisible(hero);
    heroName->setVisible(hero);
    flagHead->setVisible(carries);
    flagName->setVisible(carries);
    flagUuid_ = carries ? flag->info.uuid : 0;
    if (hero) {
        initItemIconWithID(*heroHead, hero->info.itemId, {.awakening = 1});
        heroName->setString(hero->row ? hero->row->name : "");
    }
    if (!carries) return;
    dressButtonAsItem(*flagHead, flag->info.itemId);
    if (const ItemTableData* item = ItemTableData::getById(flag->info.itemId)) flagName->setString(item->name);
}

void PVPFlagShangzhenItem::setOpEnabled(bool on) {
    flagHead->setEnabled(on);
    gray->setVisible(!on);
}

// Each takes the look of its neighbour.
void PVPFlagShangzhen::turn(int by) {
    constexpr float time = 0.2f;
    // Sets the flag and reads its old value in one step, so a second turn within the 0.2 seconds
    // is dropped. Otherwise looks would be read from items still moving, and the places would
    // drift.
    if (std::exchange(turning_, true)) return;
    // Adding places keeps the remainder from going negative: from 1 by -1 it is (0 - 1 + 8) % 8 +
    // 1 = 8, and from 8 by 1 it is 16 % 8 + 1 = 1.
    front_ = (front_ - 1 + by + places) % places + 1;
    // The looks are copied before an item changes, because setZOrder below would overwrite a depth
    // that the next item still has to take.
    std::vector<UIComponentAttr> looks;
    for (const auto& item : items) looks.push_back({item->getPosition(), item->getScaleX(), item->getZOrder()});
    for (int i = 0; i < places; ++i) {
        // By 1, items[1] takes the look of items[0] and items[0] that of items[7], so the item of
        // the new front_ lands where the old front stood.
        const UIComponentAttr& look = looks[size_t((i - by + places) % places)];
        items[i]->setOpEnabled(i + 1 == front_);
        items[i]->setZOrder(look.z);
        items[i]->runAction(Spawn::create({MoveTo::create(time, look.at), ScaleTo::create(time, look.scale)}));
    }
    runAction(Sequence::create({DelayTime::create(time), CallFunc::create(this, &Self::onTurnComplete)}));
}

bool PVPFlagShangzhen::ccTouchBegan(stage::Touch& touch) {
    const Size size = scrollRect->getContentSize();
    return isShown() && Rect{{}, size}.contains(scrollRect->convertToNodeSpace(touch.location));
}

void PVPFlagShangzhen::ccTouchEnded(stage::Touch& touch) {
    constexpr int swipe = 10;
    const Point way = touch.location - touch.start;
    // The cast drops the fraction, so a length of 10.9 is no swipe yet and 11 is one. Moving to
    // the right turns by -1, like the left button.
    if (int(std::hypot(way.x, way.y)) > swipe) turn(way.x > 0 ? -1 : 1);
}

void PVPFlagShangzhen::flagUp(const ROLE_ITEM_INFO& flag) {
    // The flag goes to the place in front. Nothing is redrawn here; that happens when PVPFlag
    // hears roleChanged.
    request(STRUCT_NCS_ROLE_FLAG_UP_REQUEST{flag.uuid, uint8_t(front_)}, {.log = "SendData NCS_ROLE_FLAG_UP Error!"});
}

void PVPFlagShangzhenItem::flagHeadHandler() {
    if (flagUuid_) request(STRUCT_NCS_ROLE_FLAG_DOWN_REQUEST{flagUuid_}, {.log = "SendData NCS_ROLE_FLAG_DOWN Error!"});
}

// ---- Composing

void PVPFlagCom::refresh() {
    chosen_ = {};
    ItemIconList->setData(freeFlags());
    showPreview();
}

// Up to three leave the list; those chosen before return to it.
void PVPFlagCom::choose(const ROLE_ITEM_INFO& flag) {
    constexpr int needed = 3;
    // The old choice goes back before the new one is taken out, so the three are drawn from the
    // whole list. A uuid of 0 means that nothing was chosen before.
    const ROLE_ITEM_INFO before = std::exchange(chosen_, flag);
    if (before.uuid) ItemIconList->addData(before);
    chosen_.count = ItemIconList->removeData(flag, needed);
    showPreview();
}

void PVPFlagCom::showPreview() {
    // Next is null when the item has no row or its row leads to no other. Then the icons stay
    // hidden, the texts empty and the button off.
    const FlagTableData* row = FlagTableData::getById(chosen_.itemId);
    const FlagTableData* next = row ? FlagTableData::getById(row->next) : nullptr;
    // With two of a kind, two icons and the original's name and value show, but the button and the
    // preview stay off until there are three.
    const bool enough = next && chosen_.count >= flags.size();
    for (int i = 0; i < flags.size(); ++i) {
        flags[i]->setVisible(next && i < chosen_.count);
        if (flags[i]->isVisible()) flags[i]->initWithFile(row->icon);
    }
    comBtn->setEnabled(enough);
    // Typed as Node* because the three pointers have different classes, from which a bare braced
    // list couldn't deduce one type.
    for (Node* part : std::initializer_list<Node*>{&*flagPreview, &*previewAttrName, &*previewAttrValue})
        part->setVisible(enough);
    const auto nameOf = [](const FlagTableData* flag) {
        const ItemTableData* item = flag ? ItemTableData::getById(flag->id) : nullptr;
        return item ? item->name : "";
    };
    for (Label* name : {&*originalName, &*originalAttrName}) name->setString(next ? nameOf(row) : "");
    previewAttrName->setString(nameOf(next));
    originalAttrValue->setString(next ? mainAttributeOf(row).value : "");
    previewAttrValue->setString(next ? mainAttributeOf(next).value : "");
}

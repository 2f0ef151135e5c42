// The rows for things that come in stacks: gifts, pieces, materials and jewels. And which row shows which item.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagHero.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/BaoWuBagDetail.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Items/gifts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/gift.h"
#include "protocol/mount.h"
#include "stage/Timeline.h"

namespace {

// What all four keep of their stack.
class StackCell : public ItemCCB {
protected:
    // The ids are stored before anything is drawn, so the buttons act on the stack that was shown
    // last. No pointer to the item is kept, and a handler that needs more than the ids has to look
    // the stack up again and cope with one that is gone.
    void show(const Item& item, MenuItemImage& icon, Label& name) {
        uuid_ = item.info.uuid;
        itemId_ = item.info.itemId;
        dressButtonAsItem(icon, itemId_);
        showNameInQuality(name, item);
    }
    void tellAboutIt() { mainScene().enterItemInfo(itemId_, 1, 1); }

    // Names this very stack, for lookups in the bag and for requests. Stays 0 until show has run.
    int64_t uuid_ = 0;
    // The key into the static tables. It can still be used when the stack itself is no longer in
    // the bag.
    int itemId_ = 0;
};

// The animation is optional: an effect without a timeline, or without one of that name, is merely
// shown or hidden.
void glow(Node& effect, bool on) {
    effect.setVisible(on);
    if (auto* player = stage::timelineOf(&effect); player && player->has("Default Timeline")) player->run("Default Timeline");
}

}    // namespace

// ---- A gift. The layouts of runes and variant items have this class too, and stay as they are.

class BagGift : public Screen<BagGift, StackCell> {
public:
    static void describe(Spec& s) {
        s.click("GiftIcon", &Self::tellAboutIt, "Icon").click("OpenButton", &Self::OpenButton, "Open");
    }
    void setInfo(Item*) override;
    void enableGuide() override;

private:
    void OpenButton();
    void openTheLast(int itemType);

    BIND(MenuItemImage, Icon)
    BIND(Label, GiftName, GiftLv, Num, desc)
    BIND(Node, kaiqidengji, compoundEffect)
};
SCREEN(BagGift, "BagGift", "FuWen", "QianZhi")

void BagGift::setInfo(Item* item) {
    // An item that isn't a gift leaves the layout as it was read. On a fresh row both ids then
    // stay 0.
    const auto* gift = dynamic_cast<const GiftBag*>(item);
    if (!gift) return;
    show(*gift, *Icon, *GiftName);
    desc->setString(gift->itemRow->description);
    Num->setString(countText(gift->info.count));

    // Only the plain type is measured against a level here. With a gift of level 30 and a player
    // of level 20 both labels appear and GiftLv reads 30. The nullptr stands where
    // passesGiftChecks gives the key of a message.
    const bool plain = gift->itemRow->type == ItemType::GiftBag;
    const bool tooEarly = plain && gift->row && !levelFrom(gift->row->level, nullptr);
    kaiqidengji->setVisible(tooEarly);
    GiftLv->setVisible(tooEarly);
    if (tooEarly) GiftLv->setString("%d", gift->row->level);
    // Types other than the plain one glow at all times. A plain one needs a row and one piece of
    // its key item. The level has no part in this, so a gift can glow while it still shows the
    // level it waits for.
    glow(*compoundEffect, !plain || (gift->row && holdsItems(gift->row->keyItem, 1)));
}

// The lesson about experience points at one of the gifts that give it.
void BagGift::enableGuide() {
    constexpr int wine = 13, secondMark = 10;
    // Without a running step nothing is marked. A step of kind 10 is passed on only by a row whose
    // stack is still in the bag and whose item is number 13 or a training item; steps of other
    // kinds go to the base class from any gift.
    const GuideTableData* step = calls::runningGuideStep();
    if (!step) return;
    const bool givesExperience = Role::self()->bag.getByUUID(uuid_) && (itemId_ == wine || isTrainingItem(itemId_));
    if (step->kind != secondMark || givesExperience) NodeNameLayer::enableGuide();
}

void BagGift::OpenButton() {
    // The order of the cases matters. Boxes and keys of the smith skip the gift checks altogether.
    // passesGiftChecks may itself have opened another screen, so its false must end the matter.
    // After that a stack of 5 goes to enterBagUse, and a single gift is opened at once.
    const GiftBag* gift = Role::self()->bag.find<GiftBag>(uuid_);
    if (!gift) return;
    if (isSmithsBoxOrKey(itemId_)) openAtSmithy();
    else if (!passesGiftChecks(*gift)) return;
    else if (gift->info.count > 1) mainScene().enterBagUse(uuid_);
    else openTheLast(gift->itemRow->type);
}

// The type decides what is opened or sent; one that matches none of the three lines only gets the
// sound. The sound is played right after sending, without waiting for an answer.
void BagGift::openTheLast(int type) {
    if (type == ItemType::ChoiceBox) mainScene().enterBagBoxChoose(uuid_, 1);
    if (type == ItemType::MountItem)
        request(STRUCT_NC_ROLE_USE_ITEM_HORSE{uuid_},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_USE_ITEM_HORSE Error!"});
    if (type == ItemType::GiftBag) request(STRUCT_NC_ROLE_OPEN_GIFTBAG{uuid_}, {.wait = true, .once = true});
    playOpeningSound(itemId_);
}

// ---- Pieces

class BagPiece : public Screen<BagPiece, StackCell> {
public:
    static void describe(Spec& s) {
        s.click("iconHandler", &Self::tellAboutIt, "icon").click("openHandler", &Self::openHandler, "open");
    }
    void setInfo(Item*) override;

private:
    void openHandler();

    BIND(MenuItemImage, icon)
    BIND(MenuItem, open)
    BIND(Label, name, num, desc)
    BIND(Node, zhaomuLabel, hechengLabel, compoundEffect)
};
SCREEN(BagPiece)

void BagPiece::setInfo(Item* item) {
    const auto* piece = dynamic_cast<const ItemPiece*>(item);
    if (!piece) return;
    show(*piece, *icon, *name);
    desc->setString(piece->itemRow->description);
    // Owned against needed, as in "12/30". A piece without a row of its own shows 0 as the need.
    // Whether the button works is decided by isEnough and not by these two numbers.
    num->setString("%d/%d", piece->info.count, piece->row ? piece->row->needed : 0);
    // The two captions share one condition and its opposite, so exactly one of them is visible:
    // the first for pieces of heroes, the second for all others.
    zhaomuLabel->setVisible(piece->itemRow->type == ItemType::HeroPiece);
    hechengLabel->setVisible(piece->itemRow->type != ItemType::HeroPiece);
    open->setEnabled(piece->isEnough());
    glow(*compoundEffect, piece->isEnough());
}

void BagPiece::openHandler() {
    using namespace ItemType;
    // Only these four types are counted before sending, and only when both table rows exist. Other
    // pieces go straight to the request. With 12 owned and 30 needed the player reads the 30 and
    // nothing is sent.
    static constexpr int counted[] = {EquipmentPiece, HeroPiece, TreasurePiece, MaterialPiece};
    const ItemTableData* item = ItemTableData::getById(itemId_);
    if (const PieceTableData* row = PieceTableData::getById(itemId_); row && item && std::ranges::count(counted, item->type)) {
        const Item* owned = Role::self()->bag.getByUUID(uuid_);
        if (owned && owned->info.count < row->needed) {
            toast("COMPOUND_NOT_ENOUGH", row->needed);
            return;
        }
        // Pieces of heroes are put together without this sound. It comes after the count, so a
        // refused attempt stays silent.
        if (item->type != HeroPiece) Sound::playSound("Sound/piecebuild.ogg");
    }
    request(STRUCT_NC_ROLE_PIECE_COMPOUND{uuid_}, {.once = true, .log = "SendData NCS_ROLE_PIECE_COMPOUND Error!"});
}

// ---- A material

class BagStuff : public Screen<BagStuff, StackCell> {
public:
    static void describe(Spec& s) {
        s.click("StuffIcon", &Self::tellAboutIt, "Icon")
            .click("StuffTips", &Self::tellAboutIt)
            .click("saleClick", &Self::saleClick, "sale");
    }
    void setInfo(Item*) override;

private:
    void saleClick() { mainScene().enterBagSailLayer(uuid_, 0); }

    BIND(MenuItemImage, Icon)
    BIND(Label, StuffName, StuffNum, desc)
    BIND(Node, sale, saleTXT)
};
SCREEN(BagStuff)

void BagStuff::setInfo(Item* item) {
    // There is no cast, unlike in the other three: name, count, description and price are all
    // found in the base class, so any item can be shown here.
    if (!item) return;
    show(*item, *Icon, *StuffName);
    StuffNum->setString(countText(item->info.count));
    desc->setString(item->itemRow->description);
    // A price of 0 means that it can't be sold. The caption is a node of its own and has to be
    // hidden together with the button.
    sale->setVisible(item->itemRow->sellPrice > 0);
    saleTXT->setVisible(item->itemRow->sellPrice > 0);
}

// ---- A jewel

class BagStone : public Screen<BagStone, StackCell> {
public:
    static void describe(Spec& s) { s.click("StoneIcon", &Self::tellAboutIt, "Icon").click("ComButton", &Self::ComButton); }
    void setInfo(Item*) override;

private:
    void ComButton() { mainScene().selectJewel(1, 0); }

    BIND(MenuItemImage, Icon)
    BIND(Label, StoneName, WeaponProperty, StoneValue, StoneNum)
};
SCREEN(BagStone)

void BagStone::setInfo(Item* item) {
    // Indexed by the kind in the jewel's row, from 0 for attack to 3 for speed. The order has to
    // follow the table's numbers.
    static constexpr const char* names[] = {"PROPERTY_ATTACK", "PROPERTY_ARMOR", "PROPERTY_HP", "PROPERTY_SPEED"};
    const auto* jewel = dynamic_cast<const Jewel*>(item);
    if (!jewel) return;
    show(*jewel, *Icon, *StoneName);
    const JewelTableData* row = jewel->row;
    // As size_t a negative kind becomes a huge number, so the one comparison catches -1 as well as
    // 4. Both leave the name empty, as does a missing row, which also shows 0 as the value.
    WeaponProperty->setString(row && size_t(row->kind) < std::size(names) ? textOf(names[row->kind]) : "");
    StoneValue->setString("%d", row ? row->value : 0);
    StoneNum->setString("%d", jewel->info.count);
}

// ---- The row for an item

template<class... Kinds> static bool isOneOf(const Item& item) { return (dynamic_cast<const Kinds*>(&item) || ...); }

// The first test that fits decides, and a dynamic_cast also fits derived classes. A kind derived
// from another one must therefore be tested before its base.
static ItemCCB* emptyRowFor(const Item& item) {
    if (isOneOf<Hero>(item)) {
        BagHero* cell = BagHero::createInstance();
        // The state is chosen here, before getCCBLayer fills the row through setInfo. The same
        // holds for the weapon's state below.
        cell->setItemState();
        return cell;
    }
    if (isOneOf<Equip>(item)) {
        BagWeapon* cell = BagWeapon::createInstance();
        cell->setState(BagWeapon::Plain);
        return cell;
    }
    if (isOneOf<Jewel>(item)) return BagStone::createInstance();
    if (isOneOf<Material>(item)) return BagStuff::createInstance();
    if (isOneOf<GiftBag>(item)) return BagGift::createInstance();
    if (isOneOf<ItemPiece>(item)) return BagPiece::createInstance();
    if (isOneOf<Treasure, PropStone, ShenBing>(item)) return BaoWuBagDetail::createInstance();
    // Whatever gets this far has failed the test for GiftBag. BagGift, the class of these layouts,
    // therefore returns from setInfo at once and leaves them unchanged. The item names its own
    // layout, and one whose root isn't an ItemCCB gives null.
    if (!isOneOf<FuWen, QianZhi>(item)) return nullptr;
    return dynamic_cast<ItemCCB*>(
        stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(format("UI/%s", item.getCCBName())));
}

// Null for an item of a kind that has no row, so callers have to check before they add it to
// anything.
Node* Item::getCCBLayer() {
    ItemCCB* cell = emptyRowFor(*this);
    if (cell) cell->setInfo(this);
    return cell;
}

// The pop-ups that describe one item: any item, one with its count, and an owned piece with what can be done with it.
#include "Classes/GameMain/kit/Items/ItemInfo.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/Page.h"
#include "protocol/ascension.h"
#include "protocol/gift.h"
#include "protocol/strongesttreasure.h"

static constexpr int infoMark = 7;

namespace {

// The common part of the three pop-ups below. Its bindings expect ItemIcon, ItemName and ItemInfo
// in each of their layouts.
template<class S> class ItemPopUp : public Screen<S, PopLayerInterface> {
public:
    // The base class depends on S, so a bare dismiss() would not be looked up in it.
    void close() { this->dismiss(); }

protected:
    // Icon, name and description; they are empty for an item without a row.
    const ItemTableData* showItem(int id) {
        // Kept even if there is no row: the buttons look the item up again by this id and cope
        // with finding nothing.
        itemId_ = id;
        const ItemTableData* row = ItemTableData::getById(id);
        // The icon is hidden too when the row exists but its picture can't be set.
        ItemIcon->setVisible(row && initItemIconWithID(*ItemIcon, id));
        ItemName->setString(row ? row->name : "");
        ItemInfo->setString(row ? row->description : "");
        return row;
    }

    int itemId_ = 0;
    BIND(Sprite, ItemIcon)
    BIND(Label, ItemName, ItemInfo)
};

}    // namespace

// ---- Any item

class BagItemInfo : public ItemPopUp<BagItemInfo> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::close).click("closeBtnClick", &Self::close).click("detailBtn", &Self::previewHero);
    }
    void setData(int itemId, int count);
    // Must be set before setData, which reads it to decide about the way to the hero.
    bool overBattle = false;

private:
    bool ccTouchBegan(stage::Touch&) override { return isShown(); }    // only over a battle
    void previewHero();

    BIND(Node, Node_query, Node_heroPiece)
};
SCREEN(BagItemInfo)

// Equipment and treasures have pop-ups of their own.
static void openInfo(int itemId, int count, int layer, int mark) {
    GameMainScene& scene = mainScene();
    if (const ItemTableData* item = ItemTableData::getById(itemId); item && item->type == ItemType::Equipment) {
        scene.enterWeaponInfoLayerByItemId(itemId);
    } else if (const TreasureTableData* row = TreasureTableData::getById(itemId)) {
        // Only the kind of treasure is known here, not an owned piece, so its values come straight
        // from the table, at level 1.
        scene.enterBaoWuCheck({.treasureId = row->id,
                               .level = 1,
                               .attack = row->attack,
                               .armor = row->armor,
                               .hp = row->hp,
                               .speed = row->speed,
                               .buffId = -1});
    } else if (auto* s = scene.pop<BagItemInfo>(layer, mark)) {
        s->setData(itemId, count);
        s->setVisible(true);
    }
}

void GameMainScene::enterItemInfo(int itemId, int count, int layer) {
    // Only layers 1 and 3 are taken as given; others, such as 0 or 2, become overOthers.
    openInfo(itemId, count, layer == 1 || layer == 3 ? layer : overOthers, infoMark);
}

// Leads to the same choice of pop-up as enterItemInfo, but with a mark of its own and a count of
// 1, which adds no number to the name.
void GameMainScene::enterItemInfoSecondPop(int itemId) { openInfo(itemId, 1, overOthers, 1006); }

// Hangs a pop-up directly on another node instead of opening it through the scene. The pop-up must
// not have a parent yet, and it gets its own backdrop, drawn behind its content.
void showOver(Node& result, PopLayerInterface& info) {
    constexpr int tag = 9102, z = 2000000, aboveAllDialogs = -768;
    info.addChild(backdrop(), -1);
    info.setTouchEnabled(true);
    PopNodeLayer::setSonTouchPriority(&info, aboveAllDialogs);
    // The tag lets a new description replace the one before, so that at most one hangs on the
    // node.
    result.removeChildByTag(tag);
    result.addChild(&info, z, tag);
    info.setVisible(true);
}

void showItemInfoOver(Node& result, int itemId, int count) {
    auto* info = BagItemInfo::createInstance();
    // Before setData, or a hero piece would offer the way to its hero's page in the middle of a
    // battle.
    info->overBattle = true;
    info->setData(itemId, count);
    showOver(result, *info);
}

void BagItemInfo::setData(int itemId, int count) {
    constexpr int firstPieceOfOneHero = 10000;
    const ItemTableData* item = showItem(itemId);
    // Only a count of exactly 1 leaves the bare name; 30 adds x30, and 0 adds x0.
    if (item && count != 1) ItemName->setString("%s x%d", item->name, count);
    // Just one of the two button groups is visible. Hero pieces with an id below 10000 get the
    // plain one, like any other item, and so does an id without a row.
    const bool leadsToHero = !overBattle && item && item->type == ItemType::HeroPiece && itemId >= firstPieceOfOneHero;
    Node_heroPiece->setVisible(leadsToHero);
    Node_query->setVisible(!leadsToHero);
}

// The piece doesn't name its hero. It is found through the drop that composing yields, whose first
// reward gives the hero's id. If there is no such reward, the pop-up stays open and nothing
// happens.
void BagItemInfo::previewHero() {
    const PieceTableData* piece = PieceTableData::getById(itemId_);
    const std::vector<RewardItem> made = piece ? drops(piece->dropId, 1) : std::vector<RewardItem>();
    if (made.empty() || made.front().id <= 0) return;
    dismiss();
    mainScene().enterFightHeroInfoLayer(made.front().id, 2);
}

// ---- With its count

class BagStuffInfo : public ItemPopUp<BagStuffInfo> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::close, "closeBtn"); }
    // Here the count has a label of its own, so it is written even when it is 1, and the name
    // stays bare.
    void setData(int itemId, int count) {
        showItem(itemId);
        itemNum->setString("%d", count);
    }

private:
    BIND(Label, itemNum)
};
SCREEN(BagStuffInfo)

void GameMainScene::enterItemInfoPropNewPop(int itemId, int count) {
    if (auto* s = pop<BagStuffInfo>(1, infoMark)) {
        s->setData(itemId, count);
        s->setVisible(true);
    }
}

// ---- An owned piece, variant item or rune

class BagItemOtherInfo : public ItemPopUp<BagItemOtherInfo> {
public:
    // Chooses which of three button groups showUIInfo makes visible; any other value shows none.
    enum Buttons { OfPiece, OfVariant, OfVariantPiece };
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::close, "closeBtn").click("UseBtnClick", &Self::use);
        s.click("OKClick", &Self::compose, "okOneBtn").click("OK2Click", &Self::compose, "okTwoBtn");
        // Both buttons lead to the selling page.
        s.click("saleBtn", &Self::sell).click("detailBtn", &Self::sell);
    }
    void showUIInfo(const Item&, int buttons);

private:
    void compose();
    void use();
    void sell();

    int64_t uuid_ = 0;
    BIND(Label, itemNum)
    BIND(Node, Node_Piece, Node_HeroQZ1, Node_HeroQZ2)
    BIND(MenuItem, okOneBtn, okTwoBtn, sellPiece)
};
SCREEN(BagItemOtherInfo)

void GameMainScene::enterItemInfoNewPop(Item* item, int buttonState) {
    // For a null item no pop-up is even made.
    if (auto* s = item ? pop<BagItemOtherInfo>(1, infoMark) : nullptr) {
        s->showUIInfo(*item, buttonState);
        s->setVisible(true);
        setDialogState(*s, Page::ItemInfo);
    }
}

void BagItemOtherInfo::showUIInfo(const Item& item, int buttons) {
    // The uuid stands for this one stack in the bag, while itemId_ stands for its kind. Composing
    // and selling send the uuid, using sends the kind.
    uuid_ = item.info.uuid;
    const auto* piece = dynamic_cast<const ItemPiece*>(&item);
    // Stays 0 for what isn't a piece, or for a piece without a row, and then the compose buttons
    // below are enabled at any count. A piece with 12 of 30 shows 12/30 with both disabled; at 30
    // they come on.
    const int needed = piece && piece->row ? piece->row->needed : 0;
    if (piece) itemNum->setString("%d/%d", item.info.count, needed);
    else itemNum->setString("%d", item.info.count);
    okOneBtn->setEnabled(item.info.count >= needed);
    okTwoBtn->setEnabled(item.info.count >= needed);

    // A price of 0 means that it can't be sold.
    sellPiece->setEnabled(item.itemRow->sellPrice > 0);

    // Without a row in the item table all three groups stay hidden, whatever was asked for.
    const bool known = showItem(item.info.itemId);
    Node_Piece->setVisible(known && buttons == OfPiece);
    Node_HeroQZ1->setVisible(known && buttons == OfVariant);
    Node_HeroQZ2->setVisible(known && buttons == OfVariantPiece);
}

// A rune only leads to its compose page, and nothing is sent. Other things are composed by a
// request for the stack, after a check of the count for the types listed here.
void BagItemOtherInfo::compose() {
    static constexpr int counted[] = {6, 7, 8, 10, 25, 29, 32};    // the types of pieces, but for those of pets
    const ItemTableData* item = ItemTableData::getById(itemId_);
    if (!item) return;
    if (item->type == ItemType::Rune) {
        dismiss();
        mainScene().enterBagLayer_RuneCompose();
        return;
    }
    // Types outside the list skip both the check and the sound, and go straight to the request.
    if (const PieceTableData* piece = PieceTableData::getById(itemId_); piece && std::ranges::count(counted, item->type)) {
        // Counted anew from the bag, since the stack may have changed while the pop-up was open.
        // If it is too small, the pop-up stays open under the message.
        if (const Item* owned = Role::self()->bag.getByUUID(uuid_); owned && owned->info.count < piece->needed) {
            toast("COMPOUND_NOT_ENOUGH", piece->needed);
            return;
        }
        if (item->type != ItemType::HeroPiece) Sound::playSound("Sound/piecebuild.ogg");
    }
    request(STRUCT_NC_ROLE_PIECE_COMPOUND{uuid_}, {.log = "SendData NCS_ROLE_PIECE_COMPOUND Error!"});
    dismiss();
}

void BagItemOtherInfo::use() {
    // The item doesn't name its hero, so the hero table is searched for the row that has it as
    // variantItem, and then the player's own hero of that row is looked up.
    const HeroTableData* variant = firstWhere(&HeroTableData::variantItem, itemId_);
    const Hero* hero = variant ? Role::self()->getHeroByUUID(Role::self()->getUUIDbyStaticId(variant->id)) : nullptr;
    // A hero is found only through a variant, so variant->id is never read from null here. An item
    // that no hero lists passes both tests and is sent like a usable one. The pop-up closes in all
    // three cases.
    if (hero && hero->IsHaveGetQianZhiByHeroId(variant->id)) toast("QIANZHI_HAS_SUCCESS");
    else if (variant && !hero) toast("QIANZHI_NOT_HAVE_HERO");
    else request(STRUCT_NCS_USE_QIANZHI_ITEM{itemId_}, {.wait = true, .log = "SendData NCS_ROLE_USE_QIANZHI_ITEM Error!"});
    dismiss();
}

void BagItemOtherInfo::sell() {
    dismiss();
    // Nothing is sold yet: this opens the selling page for the stack.
    mainScene().enterBagSailLayer(uuid_, 1);
}

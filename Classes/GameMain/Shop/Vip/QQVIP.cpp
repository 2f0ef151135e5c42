// What the members of two platforms get. Both pop-ups only tell of it: nothing is sold here.
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Machine.h"

namespace {

constexpr int placesInRow = 4;

// A gift and the places that show it. The text and the icon with the same index belong together.
struct GiftRow {
    int giftId;
    BoundList<Label> texts;
    BoundList<MenuItemImage> icons;
};

}    // namespace

class QQVipccb : public Screen<QQVipccb> {
private:
    void loaded() override;

    GiftRow rows_[4]{{225, {*this, "lblVipRookie", placesInRow}, {*this, "miVipRookie", placesInRow}},
                     {226, {*this, "lblSVip", placesInRow}, {*this, "miSVipRookie", placesInRow}},
                     {227, {*this, "lblVipPay", placesInRow}, {*this, "miVipPay", placesInRow}},
                     {228, {*this, "lblSVipPay", placesInRow}, {*this, "miSVipPay", placesInRow}}};
};
SCREEN(QQVipccb)

class QQVIP : public Help<QQVIP> {};
SCREEN(QQVIP)

class TX_tequan : public Help<TX_tequan> {};
SCREEN(TX_tequan)

void GameMainScene::enterQQVipLayer() {
    if (auto* s = pop<QQVIP>(2, 1034)) s->setVisible(true);
}

void GameMainScene::enterGameCenterVip() {
    if (auto* s = pop<TX_tequan>(2)) s->setVisible(true);
}

// Silver is written in units of ten thousand, cut down to a whole number: 50000 gives 5, and 9999
// gives 0. Experience takes its name from a text and other gifts from their item row; both are
// followed by the full count.
static std::string wordsFor(const RewardItem& gift, const ItemTableData& item) {
    if (gift.kind == DropKind::Silver) return textOf("QQ_VIP_MONEY", gift.count / 10000);
    return format("%s x%d", gift.kind == DropKind::Experience ? textOf("ROLE_VALUE_EXP") : item.name, gift.count);
}

static void showDropItem(const GiftRow& row) {
    int place = 0;
    for (const RewardItem& gift : mall::contentsOf(row.giftId)) {
        // Another kind is passed over without a log entry and takes up no place.
        if (gift.kind != DropKind::Experience && gift.kind != DropKind::Silver && gift.kind != DropKind::Item) continue;
        const ItemTableData* item = itemOf(gift);
        // Logged before the test for a full row, so a missing item row is reported even for a gift
        // that wouldn't fit.
        if (!item) logError("vip", "gift %d holds item %d, which has no row", row.giftId, gift.id);
        // A skipped gift leaves place as it is, so no gap opens between those that show.
        if (!item || place == placesInRow) continue;
        dressButtonAsItem(*row.icons[place], item->id);
        row.texts[place]->setString(wordsFor(gift, *item));
        // Place moves on in its last use, because the icon and the text need the same index.
        row.texts[place++]->setColor(getItemColorByQuality(item->quality));
    }
    // With two gifts shown, place stands at 2, and the places 2 and 3 are hidden.
    for (; place < placesInRow; ++place) {
        row.icons[place]->setVisible(false);
        row.texts[place]->setVisible(false);
    }
}

void QQVipccb::loaded() {
    for (const GiftRow& row : rows_) showDropItem(row);
}

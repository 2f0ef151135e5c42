/*
 * Pages through a list of bag things and reports the one tapped. things_ holds the whole list and
 * the cells only copy the current page of it; update brings page number, arrows and cells into
 * line with it. One handler is handed to all the cells and stays with them as they are refilled.
 */
#include "Classes/GameMain/kit/Items/ItemIconClickCCB.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "base/CountOn.h"

SCREEN(ItemIconCCB)
SCREEN(ItemIconClickCCB)

void ItemIconCCB::setData(const ROLE_ITEM_INFO& thing) {
    thing_ = thing;
    setVisible(true);
    Sprite* icon = Sprite::create();
    if (initItemIconWithID(*icon, thing.itemId)) ItemIcon->setNormalImage(icon);
    ItemCount->setString("%d", thing.count);
}

void ItemIconCCB::clear() {
    // A uuid of 0 marks the cell as empty, and tapped goes by that.
    thing_.uuid = 0;
    setVisible(false);
}

void ItemIconCCB::tapped() {
    if (thing_.uuid) handler_(ROLE_ITEM_INFO(thing_));    // a copy, since the handler may fill this cell anew
}

void ItemIconClickCCB::setHandler(const ItemIconHandler& handler) {
    for (const auto& cell : cells_) cell->setHandler(handler);
}

void ItemIconClickCCB::setData(std::vector<ROLE_ITEM_INFO> things) {
    things_ = std::move(things);
    update();
}

void ItemIconClickCCB::addData(const ROLE_ITEM_INFO& thing) {
    // A thing without uuid, item or count is ignored, as the list merges by uuid and drops what
    // has run out.
    if (!thing.uuid || !thing.itemId || !thing.count) return;
    const auto listed = std::ranges::find(things_, thing.uuid, &ROLE_ITEM_INFO::uuid);
    if (listed == things_.end()) {
        things_.push_back(thing);
        return;
    }
    countOn(listed->count, thing.count);
    update();
}

int ItemIconClickCCB::removeData(const ROLE_ITEM_INFO& thing, int most) {
    const auto listed = std::ranges::find(things_, thing.uuid, &ROLE_ITEM_INFO::uuid);
    if (listed == things_.end()) return 0;
    // With 5 listed, a `most` of 8 takes 5 and drops the entry; a `most` of 3 takes 3 and leaves
    // 2. The caller gets the number really taken.
    const int taken = std::min(listed->count, most);
    listed->count -= taken;
    if (!listed->count) things_.erase(listed);
    update();
    return taken;
}

void ItemIconClickCCB::update() {
    // Pages count from 0: 15 things give 14 / 15 = 0, 16 give 1, and an empty list gives 0 as
    // well.
    const int count = int(things_.size()), lastPage = std::max(count - 1, 0) / perPage;
    // Removing the last thing of the last page leads back to the page before; turn also relies on
    // this to stay in range.
    page_ = std::clamp(page_, 0, lastPage);
    PageData->setString("%d/%d", page_, lastPage);
    PageUp->setEnabled(page_ > 0);
    PageDown->setEnabled(page_ < lastPage);
    for (int i = 0; i < perPage; ++i) {
        const int index = page_ * perPage + i;
        if (index < count) cells_[i]->setData(things_[size_t(index)]);
        else cells_[i]->clear();
    }
}

void ItemIconClickCCB::turn(int by) {
    page_ += by;
    update();
}

/*
 * Keeps two parallel lists, the needs of a step and the things chosen for each, and draws both
 * into the slots. setNeeds replaces the two together and fills in the obvious things. A tap goes
 * through pick to the dialog, whose answer replaces the choice of that slot and redraws them all.
 * Stack needs go another way: their filling is read from the bag whenever it is asked for, and
 * counted() adds it to the chosen things.
 */
#include "Classes/GameMain/kit/Strengthen/MaterialSlots.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(MaterialSlots)

void MaterialSlots::setNeeds(ITEM_SELECT_TYPE type, std::vector<MaterialNeed> needs) {
    type_ = type;
    needs_ = std::move(needs);
    chosen_.assign(needs_.size(), {});
    // Slots are filled in order, and freeFor leaves out what earlier ones took. If two slots both
    // name A, B and C as obvious and need 2 and 1, the first gets A and B, the second C.
    for (size_t slot = 0; slot < std::min(needs_.size(), size_t(slots)); ++slot)
        for (const int64_t uuid : freeFor(slot, needs_[slot].obvious))
            if (!hasGrown(uuid) && std::ssize(chosen_[slot]) < needs_[slot].count) chosen_[slot].push_back(uuid);
    refresh();
}

int MaterialSlots::filling(size_t slot) const {
    const MaterialNeed& need = needs_[slot];
    if (!need.isStack) return int(chosen_[slot].size());
    const Item* stack = Role::self()->bag.getItemByID(need.itemId);
    // Capped at the need, so a stack of 50 for a need of 20 reads 20/20; without a stack it is 0.
    return stack ? std::max(std::min(stack->info.count, need.count), 0) : 0;
}

bool MaterialSlots::isFilled() const {
    // A need beyond the last slot can't be shown or filled, so it makes the answer false. With no
    // needs at all the answer is true.
    for (size_t slot = 0; slot < needs_.size(); ++slot)
        if (slot >= slots || filling(slot) < needs_[slot].count) return false;
    return true;
}

Uuids MaterialSlots::chosen() const {
    Uuids all;
    for (const Uuids& slot : chosen_) all.insert(all.end(), slot.begin(), slot.end());
    return all;
}

Uuids MaterialSlots::chosen(size_t slot) const { return slot < chosen_.size() ? chosen_[slot] : Uuids(); }

std::map<int64_t, int32_t> MaterialSlots::counted(size_t slot) const {
    std::map<int64_t, int32_t> counts;
    for (const int64_t uuid : chosen(slot)) ++counts[uuid];
    // A filling above 0 means that the bag has the stack, so the pointer below isn't null.
    if (slot < needs_.size() && needs_[slot].isStack && filling(slot) > 0)
        counts[Role::self()->bag.getItemByID(needs_[slot].itemId)->info.uuid] = filling(slot);
    return counts;
}

std::map<int64_t, int32_t> MaterialSlots::counted() const {
    std::map<int64_t, int32_t> counts;
    // Counts are added up because two stack slots for the same item share one unique id.
    for (size_t slot = 0; slot < needs_.size(); ++slot)
        for (const auto& [uuid, count] : counted(slot)) counts[uuid] += count;
    return counts;
}

void MaterialSlots::refresh() {
    for (int slot = 0; slot < slots; ++slot) {
        const MaterialNeed* need = slot < std::ssize(needs_) ? &needs_[size_t(slot)] : nullptr;
        const bool shown = need && initItemIconWithID(*icon_[slot], need->itemId, {.awakening = need->awakening});
        button_[slot]->setVisible(shown);
        if (!shown) continue;
        const int have = filling(size_t(slot));
        count_[slot]->setString("%d/%d", have, need->count);
        name_[slot]->setString(ItemTableData::getById(need->itemId)->name);
        setGreyWithChildren(*icon_[slot], have < need->count);
        // A stack slot that lacks pieces turns grey but doesn't blink, since a tap on it chooses
        // nothing.
        showBlinking(*sign_[slot], have < need->count && !need->isStack);
    }
}

Uuids MaterialSlots::freeFor(size_t slot, Uuids uuids) const {
    // The slot's own choice stays in the list, so the picker can offer it again.
    for (size_t other = 0; other < chosen_.size(); ++other)
        if (other != slot) std::erase_if(uuids, [&](int64_t uuid) { return std::ranges::count(chosen_[other], uuid); });
    return uuids;
}

void MaterialSlots::pick(int number) {
    // Slots are numbered from 1 on the layout and from 0 here. A 0 would wrap to a huge value,
    // which the next check turns away.
    const size_t slot = size_t(number - 1);
    if (slot >= needs_.size()) return;
    if (needs_[slot].isStack) {
        stackTapped(needs_[slot].itemId);
        return;
    }
    const auto take = [slot](MaterialSlots* self, const Uuids& picked) {
        // The needs may have been replaced by the time the answer comes, so the slot is checked
        // again.
        if (slot >= self->chosen_.size()) return;
        self->chosen_[slot] = picked;
        self->refresh();
    };
    pickMaterial({type_, freeFor(slot, needs_[slot].candidates), chosen_[slot], needs_[slot].count}, {this, take});
}

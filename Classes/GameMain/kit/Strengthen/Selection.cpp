/*
 * Holds the chosen pieces as counts by unique id and looks the things themselves up in the bag
 * when a sum is needed. Screens set the limit with limitTo, then add and remove pieces; addUseful
 * works out a fitting count first and goes through add as well.
 */
#include "Classes/GameMain/kit/Strengthen/Selection.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

std::vector<Stack> stacksOf(int firstItemId, int lastItemId) {
    std::vector<Stack> stacks;
    for (int itemId = firstItemId; itemId <= lastItemId; ++itemId)
        for (const Item* stack : Role::self()->bag.itemsOf(itemId))
            if (stack->info.count > 0) stacks.push_back({stack->info.uuid, stack->info.count});
    return stacks;
}

int Selection::countOf(int64_t uuid) const { return valueIn(counts_, uuid); }

bool Selection::hasRoomFor(int64_t uuid) const {
    constexpr size_t mostThings = 300;
    // With 300 things chosen, more of one of them still passes, but a new one makes 301 and is
    // refused.
    return counts_.size() + !counts_.contains(uuid) <= mostThings;
}

int64_t Selection::sum(int64_t (*ofOnePiece)(const Item&)) const {
    int64_t total = 0;
    for (const auto& [uuid, count] : counts_)
        if (const Item* thing = Role::self()->bag.getByUUID(uuid)) countOn(total, product(count, ofOnePiece(*thing)));
    return total;
}

bool Selection::holdsPrecious() const {
    // Every precious piece counts 1, so a sum above 0 means there is at least one.
    return sum([](const Item& thing) -> int64_t { return isPrecious(thing); }) > 0;
}

bool Selection::add(int64_t uuid, int count) {
    if (count < 1 || count + std::ssize(counts_) > limit_) return false;
    countOn(counts_[uuid], count);
    return true;
}

void Selection::remove(int64_t uuid, int count) {
    // An entry that falls to 0 or below is erased, which keeps empty() and the counts true.
    if (const auto entry = counts_.find(uuid); entry != counts_.end() && (entry->second -= count) <= 0) counts_.erase(entry);
}

void Selection::limitTo(const std::vector<Stack>& offers) {
    limit_ = 0;
    for (const Stack& offer : offers) limit_ += offer.count;
}

int Selection::addUseful(Stack wanted, int64_t missing, int64_t each, const char* full) {
    if (missing <= 0 && full) toast(full);
    if (missing <= 0 || each <= 0) return 0;
    // Rounded up, so the last piece may overshoot: 250 missing at 100 each gives 349 / 100 = 3
    // pieces, or fewer if the stack is smaller.
    const int count = int(std::min<int64_t>(wanted.count, (missing + each - 1) / each));
    return add(wanted.uuid, count) ? count : 0;
}

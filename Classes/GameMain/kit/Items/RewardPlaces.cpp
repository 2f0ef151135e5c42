/*
 * Binds five lists of widgets once, when the page is built. Each show() joins them into slots by
 * index and leaves the filling to showRewards().
 */
#include "Classes/GameMain/kit/Items/RewardPlaces.h"

#include "protocol/reward.h"

// A name without a "%" is not numbered: for 1 to 3 it is bound as a list of three that share it. A
// null name takes the numbered form, as strchr must not get null.
template<class T> static BoundList<T> bound(ScreenCore& page, const char* name, int from, int to) {
    if (name && !strchr(name, '%')) return BoundList<T>(page, name, to - from + 1);
    return BoundList<T>(page, name, from, to);
}

RewardPlaces::RewardPlaces(ScreenCore& page, int from, int to, const Names& names)
    : holders_(bound<Node>(page, names.holder, from, to)), icons_(bound<Sprite>(page, names.icon, from, to)),
      counts_(bound<Label>(page, names.count, from, to)), names_(bound<Label>(page, names.name, from, to)),
      buttons_(bound<MenuItem>(page, names.button, from, to)) {}

// The five lists are built from the same range, so the number of icons serves for all of them.
void RewardPlaces::show(const std::vector<RewardItem>& rewards, const Slots& look) const {
    std::vector<RewardSlot> slots;
    for (int i = 0; i < icons_.size(); ++i)
        slots.push_back({.holder = holders_[i].get(),
                         .icon = icons_[i].get(),
                         .count = counts_[i].get(),
                         .name = names_[i].get(),
                         .button = buttons_[i].get()});
    showRewards(slots, rewards, look);
}

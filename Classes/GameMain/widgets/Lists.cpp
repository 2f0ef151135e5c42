/*
 * Works out which entries a page shows, and puts the rewards of a drop into the places a layout
 * has for them. Pages keeps only a page number and gets the number of entries with each question,
 * so it clamps anew each time. showRewards looks up the items, logs those without a place, then
 * shows or hides each slot before filling it.
 */
#include "Classes/GameMain/widgets/Lists.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/reward.h"

// ---- Pages

int Pages::count(size_t entries) const { return RoleAssist::getMaxPageNum(int(entries), perPage); }

void Pages::open(Node& list, int page) {
    page_ = page;
    startListsAnew(list);
}

bool Pages::turn(Node& list, int by, size_t entries) {
    // The list may have shrunk since the page was opened, so the step starts from the last page
    // that exists. With 25 entries, 10 to a page and page_ still 4, last is 2, and a step of -1
    // opens page 1. The clamp needs count() to be at least one, or its bounds would cross.
    const int last = count(entries) - 1, page = std::clamp(std::min(page_, last) + by, 0, last);
    if (page == page_) return false;
    open(list, page);
    return true;
}

size_t Pages::first(size_t entries) const {
    // A page number past the end reads as the last page, without changing page_: for 25 entries
    // and page_ 4 this gives 20, end() gives 25 and text() "3/3".
    return std::min(size_t(std::clamp(page_, 0, count(entries) - 1) * perPage), entries);
}
size_t Pages::end(size_t entries) const { return std::min(first(entries) + size_t(perPage), entries); }
std::string Pages::text(size_t entries) const {
    return entries ? format("%d/%d", first(entries) / size_t(perPage) + 1, count(entries)) : empty;
}

// ---- Rewards

void tellOfHiddenRewards(size_t rewards, size_t places, const Node* place) {
    if (rewards <= places) return;
    const Node::Origin* origin = place ? place->getOrigin() : nullptr;
    logError("rewards", "%s: %s has places for %d of %d rewards", origin ? origin->file : "a page", origin ? origin->name : "it",
             places, rewards);
}

std::vector<RewardItem> drops(int dropId, size_t n) {
    std::vector<RewardItem> all;
    RoleAssist::getRewardItemFromDropId(all, dropId);
    // The default n is the largest size_t, so without a limit nothing is cut or logged.
    if (all.size() <= n) return all;
    logError("rewards", "drop %d: only %d of its %d rewards are shown", dropId, n, all.size());
    all.resize(n);
    return all;
}

bool checkDropItemByDropID(const std::vector<int>& dropIds) {
    const auto isItem = [](const RewardItem& reward) { return reward.kind == DropKind::Item; };
    return std::ranges::any_of(dropIds, [&](int id) { return std::ranges::any_of(drops(id), isItem); });
}

static void show(const RewardSlot& slot, bool on) {
    // The holder hides its children with it, so the parts keep their own visibility.
    if (slot.holder) return slot.holder->setVisible(on);
    for (Node* part : {static_cast<Node*>(slot.icon), static_cast<Node*>(slot.count), static_cast<Node*>(slot.name),
                       static_cast<Node*>(slot.button)})
        if (part) part->setVisible(on);
}

static void fill(const RewardSlot& slot, const RewardItem& reward, const ItemTableData& item, const Slots& style) {
    if (slot.icon) initItemIconWithID(*slot.icon, item.id);
    if (slot.name) slot.name->setString(item.name);
    if (slot.count) {
        slot.count->setString(style.count, reward.count);
        // With countFrom 2, a single thing shows no number, but two show theirs.
        slot.count->setVisible(reward.count >= style.countFrom);
    }
    if (slot.button && style.infoLayer)
        slot.button->setTarget({slot.button, [id = item.id, layer = style.infoLayer](MenuItem*) { game.showItem(id, layer); }});
}

void showRewards(std::span<const RewardSlot> slots, const std::vector<RewardItem>& rewards, const Slots& style) {
    std::vector<std::pair<const RewardItem*, const ItemTableData*>> known;
    // Rewards without an item drop out before the counting, so they neither take a place nor stand
    // in the log as hidden.
    for (const RewardItem& reward : rewards)
        if (const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id))
            known.emplace_back(&reward, item);
    tellOfHiddenRewards(known.size(), slots.size(), slots.empty() ? nullptr : slots.front().icon);
    known.resize(std::min(known.size(), slots.size()));

    const size_t spare = slots.size() - known.size();
    // Two rewards in five slots leave 3 spare: Left starts at slot 0, Right at 3, Middle at 3 / 2
    // = 1.
    const size_t first = style.from == From::Left ? 0 : style.from == From::Right ? spare : spare / 2;
    for (size_t i = 0; i < slots.size(); ++i) {
        const bool used = i >= first && i < first + known.size();
        // This must come before fill(), which may hide the count again when it is below countFrom.
        show(slots[i], used);
        if (used) fill(slots[i], *known[i - first].first, *known[i - first].second, style);
    }
}

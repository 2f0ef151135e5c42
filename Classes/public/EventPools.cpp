/*
 * Collects the contents of two prize draws from static tables and hands them back through output
 * parameters. For the lucky wheel, both public methods go through luckyData, which joins the
 * prizes of a period with the settings of the model and the boxes and tasks of matching events.
 * The treasure search mostly reads its places through wheelOf, sorted by position, so that the
 * last entry is the highest place and a search meets the lowest place first. Nothing is kept
 * between calls.
 */
#include "Classes/public/EventPools.h"

#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/lovegod.h"
#include "protocol/luckywheel.h"

// ================================================================ The lucky wheel

static bool luckyData(int period, STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN& data) {
    for (auto [id, row] : LuckyTurnTableItemTableData::dataMap)
        if (row->period == period) data.items.push_back({uint8_t(row->type), row->itemId, row->count, row->mark});
    // A period without prizes counts as unknown, and both callers then leave their outputs
    // untouched.
    if (data.items.empty()) return false;
    if (const auto* model = LuckyTurnTableModelTableData::getById(1)) {
        data.rareAfter = model->allowance;
        data.keyItemId = model->keyItem;
    }
    // Every lucky roll event whose prize is this period adds its boxes and tasks, so several such
    // rows are joined.
    for (auto [id, event] : ActivityTableData::dataMap) {
        if (event->type != EventType::LuckyRoll || event->prize != period) continue;
        for (const ActivityGift& gift : event->gifts) data.boxes.push_back({gift.id, gift.count});
        data.achievements.insert(data.achievements.end(), event->tasks.begin(), event->tasks.end());
    }
    return true;
}

void ActivityStaticTableAssist::getLuckyTurnTableDataByTime(int period, STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN& out) {
    // The data is built in a local object and moved out only on success, so the caller never sees
    // a half-filled one.
    if (STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN data; luckyData(period, data)) out = std::move(data);
}

void ActivityStaticTableAssist::getLuckyTurnTableGiftBox(int period, std::map<int, int>& boxes) {
    STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN data;
    if (!luckyData(period, data)) return;
    boxes.clear();
    // The key is the threshold and the value the drop. Of two boxes with one threshold the later
    // one stays.
    for (const LuckyProReward& box : data.boxes) boxes[box.threshold] = box.dropId;
}

// ================================================================ The treasure search

// The places of a wheel, by position. Of two rows for one place the first counts.
using Wheel = std::map<int, DiscoverTreasureItemTableData*>;
static Wheel wheelOf(int model, int wheel) {
    Wheel places;
    for (auto [id, row] : DiscoverTreasureItemTableData::dataMap)
        if (row->model == model && row->wheel == wheel) places.try_emplace(row->position, row);
    return places;
}

void ActivityStaticTableAssist::getMaxDiscoverTreasureLattice(int model, int wheel, int& place) {
    if (const Wheel places = wheelOf(model, wheel); !places.empty()) place = places.rbegin()->first;
}

DiscoverTreasureItemTableData* ActivityStaticTableAssist::getItemTable(int model, int wheel, int place) {
    return firstWhere<DiscoverTreasureItemTableData>(
        [&](const auto& row) { return row.model == model && row.wheel == wheel && row.position == place; });
}

void ActivityStaticTableAssist::getUltimateReward(int model, int wheel, int& itemId, int& count) {
    for (const auto& [place, row] : wheelOf(model, wheel)) {
        // A rare value of 0 marks the ultimate reward. If several places have it, the lowest
        // position is taken.
        if (row->rare != 0) continue;
        itemId = row->itemId;
        count = row->count;
        return;
    }
}

void ActivityStaticTableAssist::getRareTypeByItemId(int model, int wheel, int itemId, int& rare) {
    const Wheel places = wheelOf(model, wheel);
    const auto found = std::ranges::find_if(places, [&](const auto& place) { return place.second->itemId == itemId; });
    if (found != places.end()) rare = found->second->rare;
}

void ActivityStaticTableAssist::caculOverPlusRare(const std::map<int, int>& total, const std::map<int, int>& used,
                                                  std::map<int, int>& left) {
    // Only kinds listed in total are written, and entries already in left are not removed. More
    // used than there were gives 0, never a negative count.
    for (const auto& [kind, count] : total) {
        const auto taken = used.find(kind);
        left[kind] = taken == used.end() ? count : std::max(count - taken->second, 0);
    }
}

void ActivityStaticTableAssist::PreviewRewardPool(int model, int wheel, const std::map<int, int>& opened,
                                                  std::vector<reward_item_info>& pool) {
    std::map<std::pair<int, int>, int> total, used;    // how many places hold an item in this count
    for (auto [id, row] : DiscoverTreasureItemTableData::dataMap)
        if (row->model == model && row->wheel == wheel) ++total[{row->itemId, row->count}];
    // Only the place, the mapped value, matters here; the key is not used. Places without a row
    // are skipped.
    for (const auto& [lattice, place] : opened)
        if (const auto* row = getItemTable(model, wheel, place)) ++used[{row->itemId, row->count}];
    for (const auto& [prize, places] : total) {
        // The pool is added to, not emptied, so a caller that reuses one must clear it first.
        reward_item_info& info = pool.emplace_back();
        info.itemId = prize.first;
        info.count = prize.second;
        info.total = places;
        // Three places with the same item and count, one of them opened, leave 2. For a prize not
        // opened yet, used[prize] creates a 0.
        info.left = places - used[prize];
        // The kind is looked up by item alone, so entries of one item in different counts share
        // the kind of its lowest place.
        getRareTypeByItemId(model, wheel, info.itemId, info.rareKind);
    }
}

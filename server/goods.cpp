#include "server/goods.h"

#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"
#include "protocol/role.h"

#include <algorithm>

namespace server {

static void giveItem(Player& p, int32_t itemId, int32_t count, Answer& a) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    const bool single = row && row->bagPlace == 1;    // each piece takes a place of its own
    const auto same = std::ranges::find_if(p.items, [&](const auto& i) { return i.second.itemId == itemId; });
    if (!single && same != p.items.end()) {
        same->second.count = toInt(double(same->second.count) + count);
        return a.push(STRUCT_NS_ROLE_ITEM_UPDATE{{same->second}});
    }
    for (int i = 0; i < (single ? count : 1); ++i) {
        ROLE_ITEM_INFO item;
        item.uuid = p.newUuid();
        item.itemId = itemId;
        item.count = single ? 1 : count;
        p.items[item.uuid] = item;
        a.push(STRUCT_NS_ROLE_ITEM_ADD{item});
    }
}

void give(Player& p, const RewardItem& reward, Answer& a) {
    constexpr int item = 5;
    static const std::map<int, int> valueOfKind = {{2, 2}, {3, 8}, {6, 3}, {11, 42}, {13, 57}, {14, 59}, {19, 85}};
    if (reward.kind == item) return giveItem(p, reward.id, reward.count, a);
    const auto value = valueOfKind.find(reward.kind);
    if (value == valueOfKind.end()) return logError("server", "rewards of kind %d aren't kept yet", reward.kind);
    int32_t& owned = p.value(value->second);
    owned = toInt(double(owned) + reward.count);
    a.push(STRUCT_NS_ROLE_VALUE{uint8_t(value->second), owned});
}

}    // namespace server

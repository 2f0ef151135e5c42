/*
 * Fits a stored order of defenders to the heroes who are in the line-up now, and puts a side's
 * fighters into such an order. Orders and line-ups are lists of hero uuids, and sideInOrder
 * expects the fighters of sideOf in line-up order. An order that doesn't match the line-up falls
 * back to the line-up's own.
 */
#include "server/defence.h"

#include "server/Player.h"
#include "server/heroes.h"

#include <algorithm>

namespace server {

std::vector<int64_t> defenceOf(const Player& p, std::vector<int64_t> order) {
    const std::vector<int64_t> lineUp = lineUpOf(p);
    std::vector<int64_t> newcomers;
    std::ranges::copy_if(lineUp, std::back_inserter(newcomers), [&](int64_t uuid) { return !std::ranges::count(order, uuid); });
    // An empty order, from somebody who has set none, ends here too.
    if (order.size() != lineUp.size()) return lineUp;
    auto next = newcomers.begin();
    // Newcomers take the places of those who left: order 1, 2, 3 with line-up 1, 3, 4 becomes 1,
    // 4, 3.
    for (int64_t& uuid : order)
        if (!std::ranges::count(lineUp, uuid) && next != newcomers.end()) uuid = *next++;
    return order;
}

std::vector<int32_t> newcomersTo(const Player& p, const std::vector<int64_t>& known) {
    std::vector<int32_t> heroes;
    // With nothing known yet, nobody counts as new.
    for (const int64_t uuid : lineUpOf(p))
        if (!known.empty() && !std::ranges::count(known, uuid)) heroes.push_back(p.item(uuid)->itemId);
    return heroes;
}

Side sideInOrder(const Player& p, const std::vector<int64_t>& order) {
    Side side = sideOf(p);
    const std::vector<int64_t> lineUp = lineUpOf(p);
    if (!std::ranges::is_permutation(order, lineUp) || side.fighters.size() != lineUp.size()) return side;
    // Copied because the loop overwrites the fighters it picks from.
    const std::vector<PVPFightAttr> fighters = side.fighters;
    for (size_t i = 0; i < order.size(); ++i)
        side.fighters[i] = fighters[size_t(std::ranges::find(lineUp, order[i]) - lineUp.begin())];
    return side;
}

}    // namespace server

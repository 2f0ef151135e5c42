// The titles that a player holds. Nothing grants one yet; many rivals wear one.
#include "Classes/public/StaticData/FighterTables.h"
#include "protocol/profile.h"
#include "server/Rivals.h"

namespace server {

namespace {
struct Titles {
    std::vector<RoleHeadFrameInfo> held;
    FIELDS(held)
};
KEPT(Titles, "titles")
}    // namespace

static void tell(const Player& p, Answer& a) {
    if (const auto& held = p.kept<Titles>().held; !held.empty()) a.push(STRUCT_NCS_ROLE_GET_TITLE_DATA{.titles = held});
}

static void outfit(Player& p, const Rival& rival, Dice& dice) {
    const auto& titles = ChengHaoTableData::dataMap;
    if (titles.empty() || !dice.percent(20 + rival.upTo(80))) return;
    p.kept<Titles>().held = {{.frameId = std::next(titles.begin(), dice.below(int(titles.size())))->first, .inUse = 1}};
}

HOOKS(afterRoleSync(tell), onRivalMade(outfit))

}    // namespace server

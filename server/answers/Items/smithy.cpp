// The smith's furnace: of four pieces of equipment it makes one of the next class.
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "protocol/equipment.h"
#include "server/goods.h"

namespace server {

// Melts sets of equipment of one class into random pieces of the next class. compose measures all
// the pieces by the class of the first, pays them together with the silver, and gives the results
// along with the silver and star stones that the old pieces return. classOf judges both the pieces
// handed in and, through piecesOf, the possible results; what isn't equipment has class 0.
static int32_t classOf(const ROLE_ITEM_INFO& thing) {
    return EquipTableData::getById(thing.itemId) ? Equip(thing, nullptr).getEquipStrengthId() : 0;
}

static std::vector<int32_t> piecesOf(int32_t strengthClass) {
    std::vector<int32_t> pieces;
    for (const auto& [id, row] : EquipTableData::dataMap)
        if (ItemTableData::getById(id) && classOf({.itemId = id}) == strengthClass) pieces.push_back(id);
    return pieces;
}

static void compose(Player& p, const STRUCT_NCS_ROLE_EQUIP_HECHENG& ask, Answer& a) {
    const STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN refusal{1};
    const ROLE_ITEM_INFO* first = ask.equipUuids.empty() ? nullptr : p.item(ask.equipUuids.front());
    const int32_t from = first ? classOf(*first) : 0;
    const EquipQualityTableData* row = EquipQualityTableData::getById(from);
    const EquipQualityTableData* next = nextClassOf(from);
    if (!row || !row->composable || !next || ask.equipUuids.size() % piecesForOne || p.level() < next->unlockLevel ||
        !FunctionInterface::isFunctionOpenByLevel(Building::Smith, p.level()))
        return a.refuse(refusal);

    // With four pieces for one, 8 make 2; a number such as 9 has been refused above.
    const size_t made = ask.equipUuids.size() / piecesForOne;
    const std::vector<int32_t> possible = piecesOf(next->id);
    Amounts costs{silver(int64_t(made) * row->composeCost)};
    // Both sums run over all the pieces, so any rounding in starStonesFor meets the total and not
    // each piece.
    int64_t silverBack = 0, starExpBack = 0;
    for (const int64_t uuid : ask.equipUuids) {
        const ROLE_ITEM_INFO* thing = p.item(uuid);
        if (!thing || classOf(*thing) != from) return a.refuse(refusal);
        silverBack += silverBackFrom(Equip(*thing, nullptr));
        starExpBack += starExpBackFrom(Equip(*thing, nullptr));
        costs.push_back(piece(uuid));
    }
    // The test for possible results stands before the payment, or the pieces would be spent with
    // nothing to draw from.
    if (possible.empty() || !pay(p, costs, a)) return a.refuse(refusal);

    Amounts results;
    for (size_t i = 0; i < made; ++i) results.push_back(inBag(a.dice.oneOf(possible), 1));
    results.insert(results.end(), {silver(silverBack), items(returnedStarStone, starStonesFor(starExpBack))});
    a.reply(STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN{.rewards = give(p, results, a)});
}

ANSWERS(compose)

}    // namespace server

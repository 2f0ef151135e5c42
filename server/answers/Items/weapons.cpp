// Divine weapons: who carries them, how they grow, and what they give back.
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "protocol/shenbing.h"
#include "server/Deeds.h"
#include "server/heroes.h"

namespace server {

using Uuids = std::vector<int64_t>;

// As it is now: it doesn't follow later changes.
static std::optional<ShenBing> weaponOf(const Player& p, int64_t uuid) {
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    if (!thing || !ShenBingTableData::getById(thing->itemId)) return {};
    return std::optional<ShenBing>(std::in_place, *thing, nullptr);
}

static bool isOpen(const Player& p, BuildingType function) {
    return FunctionInterface::isFunctionOpenByLevel(function, p.level());
}

// ================================================================ Wearing

static void takeUp(Player& p, const STRUCT_NCS_ROLE_SHENBING_UP_REQUEST& ask, Answer& a) {
    // giveToHero stands last because it makes the change; the tests before it must have passed.
    const bool done =
        weaponOf(p, ask.shenBingUuid) && isOpen(p, Building::DivineWeapons) && giveToHero(p, ask.heroUuid, ask.shenBingUuid);
    if (done) a.reply(STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE{0, ask.heroUuid, ask.shenBingUuid});
    else a.refuse(STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE{1, ask.heroUuid, ask.shenBingUuid});
}

static void putDown(Player& p, const STRUCT_NCS_ROLE_SHENBING_DOWN_REQUEST& ask, Answer& a) {
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    // Hero 0 is refused by itself, because a weapon nobody carries also has owner 0 and would
    // otherwise match.
    if (!weapon || !ask.heroUuid || weapon->info.ownerUuid != ask.heroUuid)
        return a.refuse(STRUCT_NCS_ROLE_SHENBING_DOWN_RESPONSE{1, ask.heroUuid, ask.shenBingUuid});
    p.change(ask.shenBingUuid)->ownerUuid = 0;
    a.reply(STRUCT_NCS_ROLE_SHENBING_DOWN_RESPONSE{0, ask.heroUuid, ask.shenBingUuid});
}

// ================================================================ Growing

static Amounts amountsOf(const std::map<int, int>& counts) {
    Amounts all;
    for (const auto& [item, count] : counts) all.push_back(inBag(item, count));
    return all;
}

// Uses up exactly the weapons that are needed. The grown one remembers them and what they had eaten; what was spent on them
// comes back.
static bool feed(Player& p, int64_t grown, const Uuids& materials, const weapons::Need& need, std::map<int, int>& back,
                 Answer& a) {
    // The number must match exactly. A surplus is refused and not eaten, and an empty list passes
    // where the need is for none.
    if (std::ssize(materials) != need.count) return false;
    std::map<int32_t, int32_t> eaten;
    for (const int64_t uuid : materials) {
        // Looked up in each turn, after the previous weapon was paid, so a uuid listed twice is no
        // longer found the second time.
        const auto material = weaponOf(p, uuid);
        if (!material || uuid == grown || !weapons::isWanted(material->info.itemId, need)) return false;
        ShenBingUtils::GetShenBingChongShengReturnItem(*material, back);
        // What the material had eaten moves over along with the material itself: one A that has
        // eaten two B adds one A and two B. beReborn gives the weapons back from this flat count.
        for (const auto& [id, count] : material->info.fedWeapons) eaten[id] += count;
        ++eaten[material->info.itemId];
        if (!pay(p, {piece(uuid)}, a)) return false;
    }
    // Written once all the materials have passed, so the grown weapon's memory isn't touched by a
    // list that fails halfway.
    for (const auto& [id, count] : eaten) p.change(grown)->fedWeapons[id] += count;
    return true;
}

// Asked after the materials are paid, so the places they leave count as free. With nothing to
// return, even an overfull bag is no obstacle.
static bool hasRoomFor(const Player& p, const std::map<int, int>& items) { return items.empty() || p.items().size() <= bagLimit; }

static void grew(Player& p, const ShenBing& weapon, Answer& a) { did(p, Deed::WeaponGrow, 1, a, weapon.info.itemId); }

static void lightStar(Player& p, const STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST& ask, Answer& a) {
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    const ShenBingStarAttr* star = weapon && isOpen(p, Building::DivineWeapons) ? weapons::nextStarOf(*weapon) : nullptr;
    if (!star || !pay(p, {inBag(weapons::starIron, star->count)}, a))
        return a.refuse(STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE{ask.shenBingUuid, 1});
    // Stars are a plain count here; raiseStage asks for starsOfStage of them and sets them back to
    // 0.
    ++p.change(ask.shenBingUuid)->starExp;
    grew(p, *weapon, a);
    a.reply(STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE{ask.shenBingUuid, 0});
}

static void raiseStage(Player& p, const STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST& ask, Answer& a) {
    // The number for a full bag differs between the replies: 9 here and in awaken, 10 in forge and
    // 4 in beReborn.
    constexpr int32_t bagIsFull = 9;
    using Reply = STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE;
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    // The next stage only has to exist; the price and the materials come from the row of the
    // present one.
    const ShenBingJieTableData* row =
        weapon && isOpen(p, Building::DivineWeapons) && weapons::nextStageOf(*weapon) ? weapons::stageOf(*weapon) : nullptr;
    std::map<int, int> back;
    if (!row || weapon->info.starExp < weapons::starsOfStage || !pay(p, {inBag(row->itemId, row->itemCount)}, a) ||
        !feed(p, ask.shenBingUuid, ask.materials, weapons::needOf(*row), back, a))
        return a.refuse(Reply{ask.shenBingUuid, 1});
    // Item and materials have been paid by now, so this refusal, like those after a failed feed,
    // relies on refuse to take the payments back.
    if (!hasRoomFor(p, back)) return a.refuse(Reply{ask.shenBingUuid, bagIsFull});
    ROLE_ITEM_INFO& grown = *p.change(ask.shenBingUuid);
    ++grown.level;
    grown.starExp = 0;
    grew(p, *weapon, a);
    a.reply(Reply{ask.shenBingUuid, 0, give(p, amountsOf(back), a)});
}

static void awaken(Player& p, const STRUCT_NCS_ROLE_SHENBING_JUEXING& ask, Answer& a) {
    constexpr int32_t bagIsFull = 9;
    using Reply = STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE;
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    const ShenBingJueXingTableData* row = weapon && isOpen(p, Building::DivineWeapons) && weapons::awakeningOf(*weapon, 1)
                                              ? weapons::awakeningOf(*weapon)
                                              : nullptr;
    const Uuids* slots[] = {&ask.materials1, &ask.materials2};
    // The request has two lists, so a row with more materials is refused; otherwise the rest would
    // go unpaid.
    if (!row || row->materials.size() > std::size(slots)) return a.refuse(Reply{ask.shenBingUuid, 1});
    std::map<int, int> back;
    for (size_t i = 0; i < std::size(slots); ++i) {
        // A list the row has no use for gets a default Need and still goes through feed, so
        // surplus weapons aren't silently ignored.
        const weapons::Need need = i < row->materials.size() ? weapons::needOf(row->materials[i]) : weapons::Need();
        if (!feed(p, ask.shenBingUuid, *slots[i], need, back, a)) return a.refuse(Reply{ask.shenBingUuid, 1});
    }
    if (!hasRoomFor(p, back)) return a.refuse(Reply{ask.shenBingUuid, bagIsFull});
    ++p.change(ask.shenBingUuid)->jueXingLevel;
    grew(p, *weapon, a);
    a.reply(Reply{ask.shenBingUuid, 0, give(p, amountsOf(back), a)});
}

static void inscribe(Player& p, const STRUCT_NCS_ROLE_SHENBING_INSCRIPTION& ask, Answer& a) {
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    const LightInscriptionCost* next =
        weapon && isOpen(p, Building::WeaponForging) ? weapons::nextInscriptionOf(*weapon) : nullptr;
    if (!next || !pay(p, {inBag(next->itemId, next->count)}, a))
        return a.refuse(STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN{ask.shenBingUuid, 1});
    // Raises the count within the present forging stage. Once no inscription is left, forge can
    // open the next stage.
    ++p.change(ask.shenBingUuid)->forgingStar;
    grew(p, *weapon, a);
    a.reply(STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN{ask.shenBingUuid, 0});
}

// A slot is paid with weapons, each once, or with one stack.
static bool payForging(Player& p, const ShenBing& weapon, const ForgingShenBingCost& cost, const std::map<int64_t, int32_t>& slot,
                       std::map<int, int>& back, Answer& a) {
    constexpr int ofItems = 3;
    Uuids uuids;
    for (const auto& [uuid, count] : slot) {
        const ROLE_ITEM_INFO* thing = p.item(uuid);
        if (!thing) return false;
        // Decided in the first turn: an item cost wants exactly one stack, with the right item and
        // the exact count.
        if (cost.kind == ofItems)
            return slot.size() == 1 && thing->itemId == cost.id && count == cost.count && pay(p, {piece(uuid, count)}, a);
        if (count != 1) return false;
        uuids.push_back(uuid);
    }
    // An empty slot skips the loop, so an item cost is ruled out here once more; without that test
    // it would reach feed as if weapons were due. For weapons, feed checks the number.
    return cost.kind != ofItems && feed(p, weapon.info.uuid, uuids, weapons::needOf(cost), back, a);
}

static void forge(Player& p, const STRUCT_NCS_ROLE_SHENBING_FORGING& ask, Answer& a) {
    constexpr int32_t bagIsFull = 10;
    using Reply = STRUCT_NCS_ROLE_SHENBING_FORGING_RTN;
    const auto refuse = [&](int32_t why) { a.refuse(Reply{.shenBingUuid = ask.shenBingUuid, .result = why}); };
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    const ShenBingForgingTableData* row =
        weapon && isOpen(p, Building::WeaponForging) ? weapons::nextForgingOf(*weapon) : nullptr;
    const std::map<int64_t, int32_t>* slots[] = {&ask.materials1, &ask.materials2, &ask.materials3};
    // The inscriptions of the present stage must be finished first, and the weapon must be
    // awakened far enough.
    if (!row || weapons::nextInscriptionOf(*weapon) || weapon->info.jueXingLevel < row->awakeningNeeded ||
        row->costs.size() > std::size(slots))
        return refuse(1);
    std::map<int, int> back;
    // Slots with a cost must pay it, and those beyond must be empty: with two costs, anything in
    // the third slot refuses the request.
    for (size_t i = 0; i < std::size(slots); ++i)
        if (i < row->costs.size() ? !payForging(p, *weapon, row->costs[i], *slots[i], back, a) : !slots[i]->empty())
            return refuse(1);
    if (!hasRoomFor(p, back)) return refuse(bagIsFull);
    ROLE_ITEM_INFO& grown = *p.change(ask.shenBingUuid);
    ++grown.forgingStage;
    // The new stage starts without inscriptions, so inscribe has work again.
    grown.forgingStar = 0;
    grew(p, *weapon, a);
    a.reply(Reply{ask.shenBingUuid, give(p, amountsOf(back), a), 0});
}

// ================================================================ Back to the beginning

static void beReborn(Player& p, const STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_REQUEST& ask, Answer& a) {
    constexpr int32_t bagIsFull = 4;
    using Reply = STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_RESPONSE;
    const auto weapon = weaponOf(p, ask.shenBingUuid);
    if (!weapon || !weapons::canBeReborn(weapon->info) || !pay(p, {ingots(weapon->row->rebirthPrice)}, a))
        return a.refuse(Reply{ask.shenBingUuid, 1});
    std::map<int, int> back;
    ShenBingUtils::GetShenBingChongShengReturnItem(*weapon, back);
    size_t places = 0;
    for (const auto& [id, count] : weapon->info.fedWeapons) {
        back[id] += count;
        // Eaten weapons are counted by the piece, as each needs its own place: three of one kind
        // and two of another take 5. The bag may end exactly at bagLimit.
        places += size_t(count);
    }
    if (p.items().size() + places > bagLimit) return a.refuse(Reply{ask.shenBingUuid, bagIsFull});

    ROLE_ITEM_INFO& young = *p.change(ask.shenBingUuid);
    // A new item of the same id supplies the starting level and awakening, which needn't be 0. The
    // weapon keeps its uuid and its owner.
    const ROLE_ITEM_INFO fresh = newItem(young.itemId);
    young.level = fresh.level;
    young.jueXingLevel = fresh.jueXingLevel;
    young.starExp = young.forgingStar = young.forgingStage = 0;
    // Without this the next rebirth would hand out the same eaten weapons again.
    young.fedWeapons.clear();
    a.reply(Reply{ask.shenBingUuid, 0, give(p, amountsOf(back), a)});
}

static void takeApart(Player& p, const STRUCT_NCS_ROLE_SHENBING_FENJIE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_SHENBING_FENJIE_RESPONSE;
    std::map<int, int> back;
    Amounts given;
    for (const int64_t uuid : ask.shenBingUuids) {
        const auto weapon = weaponOf(p, uuid);
        // One uuid that isn't a weapon refuses the whole list. Nothing has been paid yet, since
        // the pieces are gathered first and paid together below.
        if (!weapon) return a.refuse(Reply{1});
        ShenBingUtils::GetShenBingFenJieReturnItem(*weapon, back);
        given.push_back(piece(uuid));
    }
    if (given.empty() || !pay(p, given, a)) return a.refuse(Reply{1});
    a.reply(Reply{0, give(p, amountsOf(back), a)});
}

ANSWERS(takeUp, putDown, lightStar, raiseStage, awaken, inscribe, forge, beReborn, takeApart)

}    // namespace server

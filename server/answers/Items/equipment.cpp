// Equipment: putting it on, and all the ways in which a piece grows or becomes another.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/names/Building.h"
#include "base/Whole.h"
#include "protocol/equipment.h"

namespace server {

// As it is now: it doesn't follow later changes.
static std::optional<Equip> equipOf(const Player& p, int64_t uuid) {
    // Empty both for an unknown uuid and for a thing that has no row of equipment, so callers need
    // only this one test before they use the uuid.
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    if (!thing || !EquipTableData::getById(thing->itemId)) return {};
    return std::optional<Equip>(std::in_place, *thing, nullptr);
}

// ---- Wearing. Neither has a reply.

static void putOn(Player& p, const STRUCT_NC_ROLE_ITEM_EQUIP& ask, Answer& a) {
    // giveToHero runs only for a real piece of equipment, and the deed counts only when it has
    // succeeded.
    if (!equipOf(p, ask.uuid) || !giveToHero(p, ask.heroUuid, ask.uuid)) return;
    did(p, Deed::EquipWear, 1, a);
    showNewSouls(p, a);
}

static void takeOff(Player& p, const STRUCT_NC_ROLE_CANCEL_EQUIP_REQUEST& ask, Answer&) {
    if (!equipOf(p, ask.uuid)) return;
    // An owner of 0 means that nobody wears it. Souls are worked out after this, since they depend
    // on who wears what.
    p.change(ask.uuid)->ownerUuid = 0;
    refreshSouls(p);
}

// ---- Levels

int32_t strengthen(Player& p, int64_t uuid, int32_t strikes, Answer& a) {
    // Gives the number of levels gained, not of strikes made. Each turn looks up the next step
    // anew, because its price and chance change with the level. An unknown uuid gives 0.
    int32_t gained = 0;
    for (; strikes > 0 && p.item(uuid); --strikes) {
        const EquipLvTableData* step = nextStrengthening(*p.item(uuid), p.level());
        // This ends a run of INT32_MAX strikes: either there is no further step for his level or
        // the silver runs out. What was gained before stays.
        if (!step || !pay(p, {silver(step->money)}, a)) break;
        // The silver is already paid, so a failed strike costs as much as a good one. With three
        // strikes of which the second fails, he pays three times and gains 2. A rate of 100 or
        // more rolls no dice.
        if (step->successRate < 100 && !a.dice.percent(step->successRate)) continue;
        ++p.change(uuid)->level;
        ++gained;
    }
    // The deed counts levels, so a run in which each strike failed counts for nothing.
    if (gained) did(p, Deed::EquipStrengthen, gained, a, p.item(uuid)->itemId);
    return gained;
}

// Finds the reason for a refusal before it strikes. The order of the tests decides which reason he
// is told when several hold.
static uint8_t strike(Player& p, int64_t uuid, int32_t strikes, Answer& a) {
    enum : uint8_t { Raised, Failed, TooPoor, AtTop, PlayerTooLow, Unknown };
    const std::optional<Equip> equip = equipOf(p, uuid);
    const EquipLvTableData* step = equip ? equip->getCurrentEquipLvData() : nullptr;
    if (!step) return Unknown;
    // A rate of 0 marks the row of the highest level. It must be tested before nextStrengthening,
    // or the top would be reported as a player level that is too low.
    if (step->successRate == 0) return AtTop;
    if (!FunctionInterface::isFunctionOpenByLevel(Building::Strengthening, p.level()) ||
        !nextStrengthening(equip->info, p.level()))
        return PlayerTooLow;
    // strengthen gives 0 for want of silver as well as for failed rolls. With the silver tested
    // here, a 0 below can be reported as Failed.
    if (!canPay(p, {silver(step->money)})) return TooPoor;
    return strengthen(p, uuid, strikes, a) > 0 ? Raised : Failed;
}

static void strikeOnce(Player& p, const STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST& ask, Answer& a) {
    const uint8_t result = strike(p, ask.equipUuid, 1, a);
    // Result 0 is Raised, and only then is the piece known to exist and its level read. Other
    // results send level 0.
    a.reply(STRUCT_NCS_ROLE_EQUIP_LV_UP_RESPONSE{ask.equipUuid, result, result == 0 ? p.item(ask.equipUuid)->level : 0});
}

static void strikeOn(Player& p, const STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP& ask, Answer& a) {
    // INT32_MAX sets no limit of its own: strengthen goes on until no step is left or he can't
    // pay.
    a.reply(STRUCT_NS_ROLE_EQUIP_AUTO_LV_UP{ask.equipUuid, strike(p, ask.equipUuid, INT32_MAX, a)});
}

// ---- Stars

static void feedStars(Player& p, const STRUCT_NC_ROLE_ITEM_UP_STAR& ask, Answer& a) {
    enum : uint8_t { Fed, Full, NotFound };
    const auto refuse = [&](uint8_t why) { a.refuse(STRUCT_NS_ROLE_ITEM_UP_STAR{why}); };
    const std::optional<Equip> equip = equipOf(p, ask.uuid);
    if (!equip) return refuse(NotFound);
    if (equip->info.starExp >= mostStarExp(*equip)) return refuse(Full);

    // Costs are only gathered in the loop and paid together after it, so a bad material is found
    // before any of them is taken.
    Amounts costs;
    // The sum is kept as a double, so that large counts of stones can't overflow it before it is
    // cut to the highest value.
    double exp = equip->info.starExp;
    int64_t silverBack = 0;
    for (const auto& [uuid, count] : ask.materials) {
        // The piece can't be fed to itself, and a count below 1 would lower the price or the
        // experience.
        if (!p.item(uuid) || uuid == ask.uuid || count < 1) return refuse(NotFound);
        const Equip material(*p.item(uuid), nullptr);    // a stone has no row of equipment, and returns nothing
        // Pieces with a row of suit promotion are refused as food for stars, even when they would
        // give experience.
        if (starExpFrom(material) <= 0 || SuitPromotionTableData::getById(material.info.itemId)) return refuse(NotFound);
        costs.push_back(piece(uuid, count));
        exp += double(count) * double(starExpFrom(material));
        silverBack += silverBackFrom(material);
    }
    if (costs.empty() || !pay(p, costs, a)) return refuse(NotFound);

    // Experience above the highest is lost: with 90 of 100 and materials worth 30, the piece ends
    // at 100. equip is the copy from before, but the cap depends on the kind of piece, which
    // feeding leaves alone.
    p.change(ask.uuid)->starExp = std::min(toInt(exp), mostStarExp(*equip));
    give(p, {silver(silverBack)}, a);
    did(p, Deed::EquipStar, 1, a, equip->info.itemId);
    a.reply(STRUCT_NS_ROLE_ITEM_UP_STAR{Fed});
}

// ---- Promotion

static void promote(Player& p, const STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST& ask, Answer& a) {
    const STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE refusal{1};
    const std::optional<Equip> equip = equipOf(p, ask.equipUuid);
    if (!equip) return a.refuse(refusal);
    const int32_t itemId = equip->info.itemId;
    // There must be a promotion after the present one. If his experience stands for promotion 2,
    // the table must know promotion 3, otherwise nothing is taken.
    if (!RoleAssist::getPromotionInfo(itemId, RoleAssist::getPromotionByExp(itemId, equip->info.exp) + 1))
        return a.refuse(refusal);

    Amounts costs;
    int64_t exp = equip->info.exp, silverBack = 0, starExpBack = 0;
    for (const auto& [uuid, count] : ask.materials) {
        const std::optional<Equip> material = equipOf(p, uuid);
        // Each material is a single piece of equipment that fits this item, and never the piece
        // that is being promoted.
        if (!material || uuid == ask.equipUuid || count != 1 || !promotesWith(itemId, material->info.itemId))
            return a.refuse(refusal);
        costs.push_back(piece(uuid));
        // What was put into a material isn't lost: its worth goes into the promotion, its silver
        // and star experience are gathered to be returned.
        exp += promotionExpFrom(itemId, material->info);
        silverBack += silverBackFrom(*material);
        starExpBack += starExpBackFrom(*material);
    }
    if (costs.empty() || !pay(p, costs, a)) return a.refuse(refusal);

    p.change(ask.equipUuid)->exp = toInt(double(exp));
    // The star experience of all materials is turned into stones as one sum, not piece by piece.
    // The same number goes into the gift and into the reply.
    const int64_t stones = starStonesFor(starExpBack);
    give(p, {silver(silverBack), items(returnedStarStone, stones)}, a);
    refreshSouls(p);
    a.reply(STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE{0, toInt(double(silverBack)), toInt(double(stones))});
}

// ---- Forging and transforming

// Its class asks for other experience for the same stars.
static void become(Player& p, const Equip& before, int32_t itemId, int64_t silverBack, Answer& a) {
    // Turns the piece into another item under the same uuid, so that its wearer and whatever else
    // names it still find it. The caller has taken the price and tells how much silver comes back.
    // before must be a copy, since its old values are still needed once the live thing has
    // changed.
    ROLE_ITEM_INFO& thing = *p.change(before.info.uuid);
    thing.itemId = itemId;
    thing.level = 1;
    // Built only after the new item and level are in place, because the star experience below is
    // worked out by the new item's rules.
    const Equip after(thing, nullptr);
    // The stars are carried over, not the experience. If 5 stars took 500 before and take 800 now,
    // the piece gets 800, or the new highest value if that is less.
    thing.starExp = std::min(expOfStar(after, starsAt(before, before.info.starExp)), mostStarExp(after));
    give(p, {silver(silverBack)}, a);
    refreshSouls(p);
}

namespace {
// Both forging answers send the failures with these very numbers, so a new reason belongs at the
// end: one put in between would shift the codes after it.
enum Forged : int32_t { Success, PlayerTooLow, NoSuchPiece, NotForgeable, TooFewStars, WrongQuality, NoMaterials };
}

// Shared by both kinds of forging, which differ in the lowest quality they accept. The tests come
// first, then the payment, and the piece changes last.
static Forged forge(Player& p, int64_t uuid, int lowestQuality, Answer& a) {
    if (p.level() < forgingLevel) return PlayerTooLow;
    const std::optional<Equip> equip = equipOf(p, uuid);
    if (!equip) return NoSuchPiece;
    const DuanZaoTableData* row = forgingOf(equip->info.itemId);
    if (!row) return NotForgeable;
    if (starsAt(*equip, equip->info.starExp) < forgingStars) return TooFewStars;
    // Both bounds are inclusive. A lowest quality of 0 admits pieces up to the best forgeable one,
    // while bestForgeableQuality as the lowest admits that quality alone.
    if (equip->itemRow->quality < lowestQuality || equip->itemRow->quality > bestForgeableQuality) return WrongQuality;
    if (!pay(p, {items(row->material1, row->count1), items(row->material2, row->count2)}, a)) return NoMaterials;
    // The level falls to 1, so the silver for the old level comes back. It is worked out from the
    // copy, which still has that level.
    become(p, *equip, row->result, getMoneyBylv(equip->getEquipStrengthId(), equip->info.level), a);
    did(p, Deed::EquipForge, 1, a, row->result);
    return Success;
}

static void forgeFirst(Player& p, const STRUCT_NS_ROLE_STAR_DUANZAO& ask, Answer& a) {
    // This reply tells success by 8, while Forged has 0 for it. Failures go out unchanged.
    constexpr int32_t success = 8;
    if (const Forged result = forge(p, ask.equipUuid, 0, a); result != Success) a.refuse(STRUCT_NC_DUANZAO_RESULT{result});
    else a.reply(STRUCT_NC_DUANZAO_RESULT{success, p.item(ask.equipUuid)->ownerUuid});
}

static void forgeRed(Player& p, const STRUCT_NCS_ROLE_STAR_ZHUZAO& ask, Answer& a) {
    // The lowest accepted quality equals the highest, so only pieces of exactly that quality pass.
    if (const Forged result = forge(p, ask.equipUuid, bestForgeableQuality, a); result != Success)
        a.refuse(STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT{result});
    else a.reply(STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT{Success, p.item(ask.equipUuid)->ownerUuid});
}

static void transform(Player& p, const STRUCT_NCS_ROLE_EQUIP_TRANSFORM_REQUEST& ask, Answer& a) {
    enum : uint8_t { Transformed, TooFew, Cannot };
    const auto refuse = [&](uint8_t why) { a.refuse(STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE{ask.equipUuid, why}); };
    const std::optional<Equip> equip = equipOf(p, ask.equipUuid);
    const EquipTransformTableData* row = equip ? EquipTransformTableData::getById(equip->info.itemId) : nullptr;
    // The result needs a row of equipment of its own, since become reads its rules for the stars.
    if (!row || !EquipTableData::getById(row->result)) return refuse(Cannot);
    // The costs name items, not uuids, so the payment might take the very piece that is to be
    // transformed. That is why it is looked up again before become changes it.
    if (!pay(p, amounts(row->costs), a) || !p.item(ask.equipUuid)) return refuse(TooFew);
    become(p, *equip, row->result, silverBackFrom(*equip), a);
    a.reply(STRUCT_NCS_ROLE_EQUIP_TRANSFORM_RESPONSE{ask.equipUuid, Transformed, row->result});
}

// ---- Refining

static int32_t refineExpFrom(const ROLE_ITEM_INFO* material) {
    // Gives 0 for a missing thing and for one that isn't among the refining materials, so that
    // callers can pass on what they looked up without a test.
    for (int slot = 0; material && slot < refiningMaterials; ++slot)
        if (const RefiningMaterial known = refiningMaterial(slot); known.itemId == material->itemId) return known.exp;
    return 0;
}

static void refine(Player& p, const STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN& ask, Answer& a) {
    const STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT refusal{1};
    const std::optional<Equip> equip = equipOf(p, ask.equipUuid);
    // The experience of the highest refining level is the cap: a piece that has reached it is
    // refused, and one that would pass it is cut to it below.
    const int32_t most = refineExpOfLevel(RoleAssist::getHongZhuangJingLianMaxJIE());
    if (!equip || !canBeRefined(*equip) || p.level() < forgingLevel || equip->info.refineExp >= most) return a.refuse(refusal);

    Amounts costs;
    double exp = equip->info.refineExp;
    for (const auto& [uuid, count] : ask.materials) {
        if (count < 1 || refineExpFrom(p.item(uuid)) <= 0) return a.refuse(refusal);
        costs.push_back(piece(uuid, count));
        // For example, 100 so far and three materials worth 50 each make 250.
        exp += double(count) * refineExpFrom(p.item(uuid));
    }
    if (costs.empty() || !pay(p, costs, a)) return a.refuse(refusal);
    p.change(ask.equipUuid)->refineExp = std::min(toInt(exp), most);
    did(p, Deed::EquipRefine, 1, a, equip->info.itemId);
    a.reply(STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT{0});
}

// ---- Making a piece of a suit

static void make(Player& p, const STRUCT_NCS_ROLE_SUIT_MAKE_REQUEST& ask, Answer& a) {
    const STRUCT_NCS_ROLE_SUIT_MAKE_RESPONSE refusal{1, false};
    const EquipTableData* row = EquipTableData::getById(ask.itemId);
    if (!row || !row->makeItem) return a.refuse(refusal);
    // Some recipes use up an earlier piece. He names one by uuid, so that its silver can be
    // returned, and equipOf copies it before the payment takes it.
    if (row->returnItem) {
        const std::optional<Equip> spent = equipOf(p, ask.equipUuid);
        // The named piece counts as one of returnCount, and the others come from the bag. With a
        // returnCount of 3, he gives the named piece and two more; with 1 or 0, no more than the
        // named one.
        if (!spent || spent->info.itemId != row->returnItem || !pay(p, {piece(ask.equipUuid)}, a) ||
            !pay(p, {inBag(row->returnItem, std::max(row->returnCount - 1, 0))}, a))
            return a.refuse(refusal);
        give(p, {silver(silverBackFrom(*spent))}, a);
    }
    if (!pay(p, {items(row->makeItem, row->makeCount), items(makingStone, row->stoneCount)}, a)) return a.refuse(refusal);
    give(p, {items(row->id, 1)}, a);
    a.reply(STRUCT_NCS_ROLE_SUIT_MAKE_RESPONSE{0, true});
}

ANSWERS(putOn, takeOff, strikeOnce, strikeOn, feedStars, promote, forgeFirst, forgeRed, transform, refine, make)

}    // namespace server

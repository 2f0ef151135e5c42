// Who stands in the line-up, and the three taps that equip him.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/equipment.h"
#include "protocol/hero.h"
#include "server/AsRole.h"

namespace server {

// Puts heroes into the numbered places of the line-up and moves equipment, treasures, weapons and
// pets between them. No list of either is stored: a hero stands in the line-up while his fightPos
// is not zero, and a thing belongs to the hero whose uuid is in its ownerUuid. lineUpOf and
// thingsOf gather both anew from the player's items, so a change to those two fields is enough.
// giveToHero does the handing over for a swap and for the one-tap equip.
static constexpr int32_t refused = 1;

// Null for a uuid that the player doesn't hold as well as for a thing that is no hero, so one test
// covers both.
const ROLE_ITEM_INFO* heroOf(const Player& p, int64_t uuid) {
    const ROLE_ITEM_INFO* thing = p.item(uuid);
    return thing && HeroTableData::getById(thing->itemId) ? thing : nullptr;
}

// Positions run from 1 without gaps, because enlist and placeHero add at most one behind the last
// and a newcomer takes over the place of the one who leaves. So the hero at position n is found at
// index n - 1.
std::vector<int64_t> lineUpOf(const Player& p) {
    std::vector<int64_t> heroes;
    for (const auto& [uuid, thing] : p.items())
        if (thing.fightPos && heroOf(p, uuid)) heroes.push_back(uuid);
    std::ranges::stable_sort(heroes, {}, [&](int64_t uuid) { return p.item(uuid)->fightPos; });
    return heroes;
}

// ---- What heroes have

// The slots of equipment come first.
enum Place : int { Nowhere = -1, TreasurePlace = 4, WeaponPlace, PetPlace };

// For equipment the slot number is itself the place, which is why the other places are numbered
// from 4 on.
static int placeOf(const ROLE_ITEM_INFO& thing) {
    if (const EquipTableData* equip = EquipTableData::getById(thing.itemId)) return equip->slot;
    const ItemTableData* row = ItemTableData::getById(thing.itemId);
    if (row && row->type == ItemType::Treasure) return TreasurePlace;
    if (row && row->type == ItemType::Pet) return PetPlace;
    return row && row->type == ItemType::DivineWeapon ? WeaponPlace : Nowhere;
}

// One uuid for each filled place, sorted by place. The result is a copy, so callers can change
// owners while they walk through it.
static std::map<int, int64_t> thingsOf(const Player& p, int64_t hero) {
    std::map<int, int64_t> byPlace;
    for (const auto& [uuid, thing] : p.items())
        if (thing.ownerUuid == hero && placeOf(thing) != Nowhere) byPlace[placeOf(thing)] = uuid;
    return byPlace;
}

std::vector<int64_t> equipmentOf(const Player& p, int64_t hero) {
    std::vector<int64_t> pieces;
    if (!heroOf(p, hero)) return pieces;
    for (const auto& [place, uuid] : thingsOf(p, hero))
        if (place < TreasurePlace) pieces.push_back(uuid);
    return pieces;
}

// The former thing in that place becomes free and doesn't go to anyone else. A thing that another
// hero wears simply changes hands, since ownerUuid is the one record of it. All refusals come
// before the first change.
bool giveToHero(Player& p, int64_t heroUuid, int64_t uuid) {
    const ROLE_ITEM_INFO *hero = heroOf(p, heroUuid), *thing = p.item(uuid);
    const int place = thing ? placeOf(*thing) : Nowhere;
    if (!hero || place == Nowhere) return false;
    if (place == WeaponPlace && !ShenBingUtils::isHeroQualified(hero->itemId, thing->itemId)) return false;
    // This must come before the new owner is set: if he already wears this very thing, it is freed
    // here and given back to him by the next step.
    if (const auto had = thingsOf(p, heroUuid); had.contains(place)) p.change(had.at(place))->ownerUuid = 0;
    p.change(uuid)->ownerUuid = heroUuid;
    return true;
}

// ---- Answers

// The last ones open with victories, which the rule finds in the model.
static int openPlaces(const Player& p) {
    // The rule is not handed the model, but it needs it alive until the return value is worked
    // out.
    const AsRole model = asRole(p);
    return RoleAssist::getHeroCountOpenByPlayerLevel(p.level());
}

// Looks for another hero of the same man who has a place in the line-up or in a relation slot. The
// one who is leaving doesn't count, as his place is about to be free.
bool servesAlready(const Player& p, const ROLE_ITEM_INFO& hero, int64_t leaving) {
    return std::ranges::any_of(p.items(), [&](const auto& entry) {
        const auto& [uuid, other] = entry;
        return uuid != hero.uuid && uuid != leaving && (other.fightPos || other.relationSlot) &&
               isSameMan(other.itemId, hero.itemId);
    });
}

// Adds him behind the last: with 3 places taken he gets position 4, provided that at least 4 are
// open. Otherwise nothing happens and nobody is told.
void enlist(Player& p, int64_t uuid) {
    const ROLE_ITEM_INFO* hero = heroOf(p, uuid);
    const size_t taken = lineUpOf(p).size();
    if (!hero || hero->fightPos || servesAlready(p, *hero) || int(taken) >= openPlaces(p)) return;
    p.change(uuid)->fightPos = uint8_t(taken + 1);
}

static void placeHero(Player& p, const STRUCT_NC_ROLE_HERO_USE& ask, Answer& a) {
    const std::vector<int64_t> lineUp = lineUpOf(p);
    const int taken = int(lineUp.size());
    // One place behind the last may be filled if it is open, and a taken place may be swapped in
    // any case. With 3 taken and 5 open this is 4, with 5 taken and 5 open it is 5.
    const int last = std::max(taken, std::min(taken + 1, openPlaces(p)));
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    if (!hero || hero->fightPos || ask.position < 1 || ask.position > last) return a.refuse(STRUCT_NC_ROLE_HERO_USE_RTN{refused});
    const int64_t leaving = ask.position <= taken ? lineUp[ask.position - 1] : 0;
    if (servesAlready(p, *hero, leaving)) return a.refuse(STRUCT_NC_ROLE_HERO_USE_RTN{refused});

    ROLE_ITEM_INFO& coming = *p.change(ask.heroUuid);
    // He gives up his relation slot, so that he isn't in service twice.
    coming.relationSlot = 0;
    // The exchange sets the leaver's position to 0 and hands the old one to the newcomer in the
    // same step.
    coming.fightPos = leaving ? std::exchange(p.change(leaving)->fightPos, 0) : ask.position;
    if (leaving) {
        // What the newcomer wore in the same places becomes free. In places that the leaver had
        // empty he keeps his own things.
        for (const auto& [place, thing] : thingsOf(p, leaving))
            if (!giveToHero(p, ask.heroUuid, thing)) p.change(thing)->ownerUuid = 0;    // a weapon that is bound to others
        passRunes(p, leaving, ask.heroUuid);
        passFlySkills(p, leaving, ask.heroUuid);
    }
    refreshSouls(p);
    a.reply(STRUCT_NC_ROLE_HERO_USE_RTN{0, ask.heroUuid});
}

// The reply comes first: the items that follow it lead back to the hero.
static void equipBest(Player& p, const STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST& ask, Answer& a) {
    const STRUCT_NCS_ROLE_QUICK_EQUIP_RESPONSE refusal{ask.heroUuid};
    if (!FunctionInterface::isFunctionOpenByLevel(Building::OneTapEquipment, p.level())) return a.refuse(refusal);
    std::vector<int64_t> things = ask.equips;
    // A uuid of 0 means that no treasure was asked for. Otherwise it passes the same tests as the
    // equipment.
    if (ask.treasureUuid) things.push_back(ask.treasureUuid);
    for (const int64_t uuid : things) {
        const bool free = p.item(uuid) && isFree(*p.item(uuid));
        if (!free || !giveToHero(p, ask.heroUuid, uuid)) return a.refuse(refusal);
    }
    showNewSouls(p, a);
    did(p, Deed::EquipWear, 1, a);
    a.replyFirst(STRUCT_NCS_ROLE_QUICK_EQUIP_RESPONSE{.heroUuid = ask.heroUuid, .equips = ask.equips});
}

static void strengthenAll(Player& p, const STRUCT_NC_ROLE_EQUIP_QUICK_STRENGTH& ask, Answer& a) {
    STRUCT_NS_ROLE_EQUIP_QUICK_STRENGTH done;
    // The pieces are tried in the order of their slots. An unknown hero has an empty list and so
    // ends as refused, like one for whom no piece could be strengthened.
    for (const int64_t uuid : equipmentOf(p, ask.heroUuid))
        if (strengthen(p, uuid, INT32_MAX, a)) done.equipUuids.push_back(uuid);
    done.result = done.equipUuids.empty() ? refused : 0;
    a.reply(done);
}

static void takeAllOff(Player& p, const STRUCT_NC_ROLE_CANCEL_ALL_EQUIP& ask, Answer& a) {
    // equipmentOf gives an empty list for an unknown hero and for a bare one alike. This test
    // keeps them apart, so a bare hero gets a success.
    if (!heroOf(p, ask.heroUuid)) return a.refuse(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP_RTN{ask.heroUuid, refused});
    // Treasure, weapon and pet stay with him, as equipmentOf stops before those places.
    for (const int64_t uuid : equipmentOf(p, ask.heroUuid)) p.change(uuid)->ownerUuid = 0;
    refreshSouls(p);
    a.reply(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP_RTN{ask.heroUuid, 0});
}

ANSWERS(placeHero, equipBest, strengthenAll, takeAllOff)

}    // namespace server

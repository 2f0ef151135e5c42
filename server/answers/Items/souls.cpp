// The soul of equipment: its levels follow from what is worn, and each kind counts once the player has opened it.
#include "server/heroes.h"

#include "Classes/public/EquipSoul.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/equipment.h"

namespace server {

namespace {

struct Souls {
    STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI opened;
    std::map<int32_t, int32_t> secondLevels;    // by kind; those of the first part are role values
    FIELDS(opened, secondLevels)
};

}    // namespace

KEPT(Souls, "equipSouls")

static STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT soulsOf(const Player& p) {
    RoleItemsAttr worn;
    for (const auto& [uuid, thing] : p.items())
        if (thing.ownerUuid && EquipTableData::getById(thing.itemId)) worn.addItem(thing);
    STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT all;
    for (int kind = 0; kind < soulKinds; ++kind) all.souls[soulEntryOf(kind)] = soulOf(worn, kind);
    return all;
}

// It answers whether a level has risen.
static bool refresh(Player& p, const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT& all) {
    bool risen = false;
    for (int kind = 0; kind < soulKinds; ++kind) {
        const STRCUT_EQUIPMENTSOUL_INFO& soul = all.souls[soulEntryOf(kind)];
        risen |= std::exchange(p.value(ROLE_ATTR_VALUES{RV_WEAPON_SOUL + kind}), soul.levelA) < soul.levelA;
        risen |= std::exchange(p.kept<Souls>().secondLevels[kind], soul.levelB) < soul.levelB;
    }
    return risen;
}

void refreshSouls(Player& p) { refresh(p, soulsOf(p)); }

// Only there does he open a kind, which may have grown before he had the level.
void showNewSouls(Player& p, Answer& a) {
    const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT all = soulsOf(p);
    bool isNew = refresh(p, all);
    for (int entry = 0; entry < soulKinds; ++entry) isNew |= all.souls[entry].levelA > 0 && !p.kept<Souls>().opened.open[entry];
    if (isNew && p.level() >= soulFromLevel) a.push(all);
}

static void open(Player& p, const STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS& ask, Answer& a) {
    STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS reply{ask.kind, 1};
    if (ask.kind < 0 || ask.kind >= soulKinds || p.level() < soulFromLevel) return a.refuse(reply);
    STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI& opened = p.kept<Souls>().opened;
    opened.open[soulEntryOf(ask.kind)] = true;
    reply.result = 0;
    std::ranges::copy(opened.open, reply.open);
    a.reply(reply);
}

static void count(Player& p, Answer&) { refreshSouls(p); }
static void tell(const Player& p, Answer& a) { a.push(p.kept<Souls>().opened); }

ANSWERS(open)
HOOKS(onLogin(count), afterRoleSync(tell))

}    // namespace server

// Whatever has an owner stands in a slot of that owner, or nobody can take it off again; and no slot holds anything else.
// OnServer.h and Game.h ask for it after each test.
#pragma once

#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "base/Lookup.h"
#include "server/Server.h"
#include "server/World.h"
#include "server/books.h"

namespace server {

// Finds slots and owners that disagree in what one player owns, and gives a line of text for each
// fault, or an empty string. It first notes in holders which uuid stands in whose slot, then
// compares that with the ownerUuid of the items, in both directions. A jewel 9 in equip 5 gives
// holders[9] = 5, so item 9 must name 5 as its owner. The second function gathers these texts over
// a whole server.
inline std::string outOfPlace(const Player& p) {
    std::vector<ROLE_ITEM_INFO> things;
    for (const auto& [uuid, thing] : p.items()) things.push_back(thing);
    RoleItemsAttr bag;
    bag.parseRoleBag(things);

    std::map<int64_t, int64_t> holders;
    std::string faults;
    const auto note = [&](int64_t holder, const auto& slots) {
        for (const int64_t held : slots)
            if (held && !holders.emplace(held, holder).second) faults += format("%d stands in two slots\n", held);
    };
    for (const auto& [uuid, hero] : bag.heroes) {
        note(uuid, hero->equips);
        note(uuid, std::array{hero->treasure, hero->shenBing, hero->pet});
        note(uuid, hero->info.runes);
        note(uuid, hero->info.flyUp.skills);
    }
    for (const auto& [uuid, equip] : bag.equips) {
        note(uuid, equip->jewels);
        note(uuid, equip->info.gemHoles.gems);
    }
    // Books hang on no hero: the id of the hole is what a book must name as its owner.
    for (const auto& [profession, group] : p.kept<BookStock>().groups)
        for (const auto& [id, hole] : group.holes)
            if (hole.filled) note(id, std::array{hole.bookUuid});

    for (const ROLE_ITEM_INFO& thing : things)
        if (const int64_t holder = valueIn(holders, thing.uuid); thing.ownerUuid != holder)
            faults += format("item %d (%d) belongs to %d, and stands in a slot of %d\n", thing.itemId, thing.uuid,
                             thing.ownerUuid, holder);
    // The loop above sees existing items only, so a slot that still names a deleted one shows up
    // here.
    for (const auto& [held, holder] : holders)
        if (!p.item(held)) faults += format("a slot of %d holds %d, which is gone\n", holder, held);
    return faults.empty() ? "" : p.name() + ":\n" + faults;
}

inline std::string outOfPlace(Server& server) {
    std::string faults;
    server.happen([&](Answer& a) {
        for (const World* zone : a.worlds.inhabited())
            for (const Player* p : zone->accounts()) faults += outOfPlace(*p);
    });
    return faults;
}

}    // namespace server

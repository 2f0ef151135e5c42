// Who stands where when the battle begins: members take their places, and officers move them.
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/answers/Guild/SiegeBattle/siege.h"

namespace server {

namespace {

// Keeps two records in step: the troops of each Siege, with stronghold and place, and the signedUp
// list of each city. During SignUp a member picks a free place for himself; during LineUp an
// officer moves members, also between two battles of the guild. Both check the request against the
// siege as it stands now, write the troop anew, and then tell the place left and the place taken
// through tellPlace.
enum Refusal : int32_t { PlaceTaken = 747001, MemberGone = 747002, NotSignedUp = 747007 };

}    // namespace

// Role 0 describes an empty place, and its roleInfo stays at the default.
static CityFightRolePlaceData placeRecord(int32_t roleId, int32_t cityId, int32_t atlasId, int32_t place, const World& world) {
    CityFightRolePlaceData record{.roleId = roleId, .cityId = cityId, .atlasId = atlasId, .placeIndex = place};
    if (roleId) record.roleInfo = troopRecord(roleId, world);
    return record;
}

// Places count from 0: a capacity of 10 allows 0 to 9. The stronghold must also belong to the side
// that asks.
static bool isPlace(const Siege& siege, bool defender, int32_t atlasId, int32_t place) {
    return ground::isOf(defender, atlasId) && place >= 0 && place < siege.capacityOf(atlasId);
}
// The position in membersAt is the place. Past its end nobody stands, which gives 0; a negative
// place turns huge in the cast and gives 0 as well.
static int32_t whoIsAt(const Siege& siege, int32_t atlasId, int32_t place) {
    const std::vector<int32_t> members = siege.membersAt(atlasId);
    return size_t(place) < members.size() ? members[size_t(place)] : 0;
}

// ---- His own

static void choose(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE;
    const Guild* guild = guildOf(p);
    const WarCity* city = findIn(warCities(a.world), ask.cityId);
    if (!guild) return a.refuse(Reply{citywar::NoGuild});
    if (warClock(a.world).phase != citywar::SignUp || !siegeOf(ask.cityId, a.world)) return a.refuse(Reply{citywar::NotNow});
    if (!city || !std::ranges::count(city->signedUp, p.id)) return a.refuse(Reply{NotSignedUp});
    Siege& siege = siegeToChange(ask.cityId, a);
    const bool defender = defends(*guild, ask.cityId, a.world);
    if (!isPlace(siege, defender, ask.atlasId, ask.placeIndex)) return a.refuse(Reply{citywar::NotNow});
    // His own present place counts as taken too.
    if (whoIsAt(siege, ask.atlasId, ask.placeIndex)) return a.refuse(Reply{PlaceTaken});

    // Copied before the next line overwrites it, because the place he leaves has to be told. If he
    // had none, before.at is 0 and an empty record goes out instead.
    const Troop before = valueIn(siege.troops, p.id);
    siege.troops[p.id] = {.defends = defender, .at = ask.atlasId, .place = ask.placeIndex};
    const CityFightRolePlaceData left =
        before.at ? placeRecord(0, ask.cityId, before.at, before.place, a.world) : CityFightRolePlaceData();
    tellPlace(ask.cityId, left, placeRecord(p.id, ask.cityId, ask.atlasId, ask.placeIndex, a.world), a);
    a.reply(Reply{});
}

// ---- Those of others

static bool stands(const CityFightRolePlaceData& at, const Guild& guild, const World& world) {
    // The member must still stand exactly where the officer saw him, and be of the officer's
    // guild.
    const Siege* siege = siegeOf(at.cityId, world);
    return siege && at.roleId && guild.members.contains(at.roleId) && siege->troops.contains(at.roleId) &&
           whoIsAt(*siege, at.atlasId, at.placeIndex) == at.roleId;
}

// Writes the troop, then makes this city the one where he is signed up. It leaves troops in other
// sieges alone, so move has to erase those first. The loop runs over a copy because cityToChange
// alters the cities meanwhile.
static void put(int32_t roleId, const CityFightRolePlaceData& to, bool defender, Answer& a) {
    siegeToChange(to.cityId, a).troops[roleId] = {.defends = defender, .at = to.atlasId, .place = to.placeIndex};
    for (const auto& [id, city] : std::map(warCities(a.world))) {
        const bool signedUp = std::ranges::count(city.signedUp, roleId);
        if (signedUp && id != to.cityId) std::erase(cityToChange(id, a).signedUp, roleId);
        if (!signedUp && id == to.cityId) cityToChange(id, a).signedUp.push_back(roleId);
    }
}

// Onto a taken place the two change with each other.
static void move(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE;
    const Guild* guild = guildRunBy(p);
    const Siege* field = siegeOf(ask.to.cityId, a.world);
    if (!guild) return a.refuse(Reply{citywar::NoOfficer});
    if (warClock(a.world).phase != citywar::LineUp || !field || !takesPart(*guild, ask.to.cityId, a.world))
        return a.refuse(Reply{citywar::NotNow});
    if (!stands(ask.from, *guild, a.world)) return a.refuse(Reply{MemberGone});
    // The guild may attack one city and defend another, so each of the two members takes the side
    // that belongs to his new place.
    const bool defender = defends(*guild, ask.to.cityId, a.world), defendedBefore = defends(*guild, ask.from.cityId, a.world);
    if (!isPlace(*field, defender, ask.to.atlasId, ask.to.placeIndex)) return a.refuse(Reply{PlaceTaken});
    const int32_t other = whoIsAt(*field, ask.to.atlasId, ask.to.placeIndex);
    // ask.to.roleId is whom the officer saw there, 0 for nobody. Somebody else there now gives
    // PlaceTaken, an unexpectedly empty place MemberGone.
    if (other != ask.to.roleId) return a.refuse(Reply{other ? PlaceTaken : MemberGone});
    if (other == ask.from.roleId) return a.reply(Reply{});

    // Between two cities the old entries must go, or a member would stand in both sieges. Within
    // one city put overwrites the same key.
    if (ask.from.cityId != ask.to.cityId) siegeToChange(ask.from.cityId, a).troops.erase(ask.from.roleId);
    if (other && ask.from.cityId != ask.to.cityId) siegeToChange(ask.to.cityId, a).troops.erase(other);
    put(ask.from.roleId, ask.to, defender, a);
    if (other) put(other, ask.from, defendedBefore, a);
    const auto now = [&](int32_t roleId, const CityFightRolePlaceData& at) {
        return placeRecord(roleId, at.cityId, at.atlasId, at.placeIndex, a.world);
    };
    // other may be 0 here, and then the place left is shown as empty.
    tellPlace(ask.to.cityId, now(other, ask.from), now(ask.from.roleId, ask.to), a);
    a.reply(Reply{});
}

// ---- His line-up

// He fights as his heroes stand when a round begins: there is nothing to keep until then.
static void upload(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE;
    const int32_t phase = warClock(a.world).phase;
    if (!siegeWith(p.id, a.world) || (phase != citywar::SignUp && phase != citywar::LineUp))
        return a.refuse(Reply{citywar::NotNow});
    a.reply(Reply{});
}

ANSWERS(choose, move, upload)

}    // namespace server

// The camp of a guild, and the members whom it can make governors.
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/about.h"

#include "Classes/public/CityFightAssist.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "server/Profile.h"
#include "server/masters.h"

namespace server {

// Gives 0 when the master has no row in the table.
int32_t figureOf(const Player& p) {
    const auto* master = MasterTableData::getById(masterOf(p));
    return master ? master->figure : 0;
}

// The rank isn't stored. It follows from the rank experience in the member's stock, so adding to
// that stock is enough to promote him. Callers here allow for a null result.
const CityFightTitleLvTableData* militaryRankOf(const Player& p) {
    return CityFightAssist::getFamilyerTitleDataByExp(stockOf(p, citywar::RankExperience));
}

static void enter(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    const WarClock clock = warClock(a.world);
    // The leader need not be found as a player; the animation is then 0.
    const Player* leader = a.world.player(guild->leader());
    a.reply(Reply{.phase = clock.phase,
                  .secondsLeft = clock.secondsLeft(),
                  .animationId = leader ? figureOf(*leader) : 0,
                  .roleDetails = warDetailsOf(p)});
}

// ---- The generals

static STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE generalRecord(const Player& p, const GuildMember& member) {
    const auto* rank = militaryRankOf(p);
    // The general part of the record is filled from the player, and what concerns guild and war is
    // set on top of it.
    auto general = about<STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE>(p);
    general.post = member.post;
    general.contribution = member.activity.today();
    general.totalContribution = member.contribution;
    // Here -1 means that he governs no city. The loop below replaces it if he does.
    general.garrisonCityId = -1;
    general.warTitleId = rank ? rank->id : 0;
    for (const Ranklist_Hero_Details& hero : profileOf(p).heroes) general.value1.push_back(hero.heroId);
    // Cities know their governors but members don't know their cities, so the whole map is
    // searched.
    for (const auto& [id, city] : warCities(p.world))
        if (city.governor == p.id) general.garrisonCityId = id;
    return general;
}

static void listGenerals(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST&, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{.result = citywar::NoGuild});
    Reply reply;
    // Members for whom the world has no player are left out of the list.
    for (const auto& [id, member] : guild->members)
        if (const Player* general = a.world.player(id)) reply.members.push_back(generalRecord(*general, member));
    a.reply(reply);
}

// Whoever governs another city leaves it without a governor.
static void changeGovernor(Player& p, const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE;
    const Guild* guild = guildRunBy(p);
    const WarCity* city = findIn(warCities(a.world), ask.cityId);
    if (!guild) return a.refuse(Reply{citywar::NoOfficer});
    // The city must belong to the officer's own guild, and the new governor must be one of its
    // members.
    if (!city || city->holder != guild->id || !guild->members.contains(ask.roleId)) return a.refuse(Reply{citywar::NotNow});
    // The loop walks a copy of the map while appoint changes the real one. Governor 0 leaves a
    // city without one.
    for (const auto& [id, other] : std::map(warCities(a.world)))
        if (other.governor == ask.roleId && id != ask.cityId) appoint(id, 0, a);
    // This comes after his other cities were cleared, so that he doesn't hold two at once and
    // clients hear of the changes in that order.
    appoint(ask.cityId, ask.roleId, a);
    a.reply(Reply{});
}

ANSWERS(enter, listGenerals, changeGovernor)

}    // namespace server

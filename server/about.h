// A player in a record of a message, which gets what it has room for: many tell who somebody is.
//
//     auto entry = about<CSFriendRoleBase>(p);
//     entry.online = seemsOnline(p);
#pragma once

#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/masters.h"

namespace server {

template<class Record> Record about(const Player& p) {
    const Profile who = profileOf(p);
    Record r{};
    if constexpr (requires { r.roleId; }) r.roleId = p.id;
    if constexpr (requires { r.name; }) r.name = who.name;
    if constexpr (requires { r.level; }) r.level = decltype(r.level)(who.level);
    if constexpr (requires { r.power; }) r.power = who.power;
    if constexpr (requires { r.fightPower; }) r.fightPower = who.power;
    if constexpr (requires { r.headId; }) r.headId = who.headId;
    if constexpr (requires { r.headFrameId; }) r.headFrameId = who.headFrameId;
    if constexpr (requires { r.titleId; }) r.titleId = who.titleId;
    if constexpr (requires { r.figureId; }) r.figureId = masterOf(p);
    if constexpr (requires { r.guildName; }) r.guildName = who.guildName;
    if constexpr (requires { r.serverId; }) r.serverId = serverOf(p);
    if constexpr (requires { r.zoneId; }) r.zoneId = serverOf(p);
    if constexpr (requires { r.serverName; }) r.serverName = serverNameOf(p);
    if constexpr (requires { r.heroIds; })
        for (const Ranklist_Hero_Details& hero : who.heroes) r.heroIds.push_back(hero.heroId);
    return r;
}

}    // namespace server

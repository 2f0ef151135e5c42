// A step of play scripts that starts a friendly duel with a member of the guild, whose list has been shown:
//
//     spar "Wei Yan"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "platform/PlayScript.h"
#include "protocol/guildfight.h"

#include <algorithm>

using namespace play;

static void spar(const Words& w) {
    const auto& members = role<RoleGuild>().guildMembers;
    const auto partner = std::ranges::find(members, w.text(0), &CSFamilyerData::name);
    if (partner == members.end()) throw Trouble("the game knows no such member");
    mainScene().request(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_REQUEST{partner->roleId}, {.wait = true});
    wait(rest);
}

static const Steps steps{{"spar", "NAME", spar}};

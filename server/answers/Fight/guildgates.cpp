// A battle of the guild's campaign. Nothing is shared yet: each one meets all its enemies unhurt, and pays nothing.
#include "Classes/public/BattleRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "protocol/guildcampaign.h"
#include "server/Answers.h"

namespace server {

static void start(Player& p, const STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT& ask, Answer&) {
    if (!FamilyCampaignTableData::getById(ask.campaignId)) return;
    RoleFamilyPveTeamInfo& team = p.role().guildPveTeams[ask.campaignId] = {};
    for (const auto& [slot, hero] : ask.heroes)
        if (p.item(hero.uuid)) team.heroes[slot] = {hero.uuid, hero.form};
}

// The health that the enemies lack; a boss's counts twice.
static int64_t damageOf(const std::vector<SCFamilyFightEnemyInfo>& enemies) {
    constexpr int boss = 3;
    int64_t damage = 0;
    for (const SCFamilyFightEnemyInfo& enemy : enemies)
        if (const NPCTableData* npc = NPCTableData::getById(enemy.npcId))
            damage +=
                int64_t(npc->hp - std::clamp(enemy.health, 0, npc->hp)) * (RoleAssist::getNpcTypeById(npc->id) == boss ? 2 : 1);
    return damage;
}

static void result(Player&, const STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE;
    if (ask.digest != generateFamilyPveMd5(ask)) return a.refuse(Reply{DigestWrong});
    if (!FamilyPveTableData::getById(ask.gateId)) return a.refuse(Reply{ResultImpossible});
    a.reply(Reply{ResultAccepted, damageOf(ask.enemies)});
}

static void leave(Player&, const STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE&, Answer&) {}

// The game asks on its way back from the battle.
static void summary(Player&, const STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE{ask.campaignId});
}

ANSWERS(start, result, leave, summary)

}    // namespace server

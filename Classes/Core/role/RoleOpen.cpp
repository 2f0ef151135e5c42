// What is open to the player.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "protocol/campaign.h"

// Replaces the whole set: a module that the new list leaves out is open again.
void Role::setForbidProtocols(const std::vector<int>& modules) { forbidProtocols = {modules.begin(), modules.end()}; }

// The server spares players whose tutorial still needs the module.
bool Role::clientModuleOpen(ClientModule module) const {
    // With RV_GUIDE at 4, the row of group 5 decides. A forbidden module stays open only if that
    // row exists and its gate has been passed in a campaign on record. At 0 nothing is closed.
    const int finished = GetRoleValue(RV_GUIDE);
    if (!forbidProtocols.contains(module) || finished == 0) return true;
    const GuideTableData* next = firstWhere(&GuideTableData::group, finished + 1);
    return next && campaigns.contains(uint16_t(next->campaignId)) && isPassTheGampaignGate(next->campaignId, next->gate, false);
}

bool Role::isFunctionOpened(BuildingType feature, bool showTip, bool checkGuild) {
    const OpenCondition needs = FunctionInterface::getOpenCampGateByBuildingType(feature);
    if (!FunctionInterface::isReached(needs, showTip)) return false;
    // The guild is asked last, so a player short of both conditions hears only of the first.
    if (!checkGuild || needs.guildLevel < 1) return true;

    const CSFamilyCommon& guild = role<RoleGuild>().guild.common;
    const FamilyTableData* level = RoleAssist::getFamilyDataByExp(guild.exp);
    if (guild.guildId && level && level->id >= needs.guildLevel) return true;
    // Without a guild he is told to find one, else which level it needs.
    if (showTip) game.refuse(guild.guildId ? "ASSOCIATION_OPEN_LEVEL_ERR" : "CHAT_NO_FAMILY", needs.guildLevel);
    return false;
}

// How far guilds are in their campaigns. The enemies of a gate keep their wounds from one fight to the next.
#pragma once

#include "protocol/guildcampaign.h"
#include "server/guilds.h"

#include <span>

struct FamilyCampaignTableData;
struct FamilyPveTableData;

namespace server {

struct Blows {
    int64_t damage{};
    int32_t last{};    // when; of equals the earlier one comes first
    FIELDS(damage, last)
};

struct CampaignRun {
    int32_t started{};                 // 0: nobody has fought there yet
    int32_t gate{};                    // so many have fallen
    std::vector<int32_t> health;       // of the enemies at the next one, in the order of their waves; none: all unhurt
    std::map<int32_t, Blows> blows;    // by role id

    int32_t wonAt{}, wonIn{}, winner{};    // the first time that all gates fell: who struck last. A reset keeps these

    int32_t fighter{}, lockedUntil{};    // who has the field to himself
    bool begun{};                        // he has placed his heroes, and the fight counts
    FIELDS(started, gate, health, blows, wonAt, wonIn, winner, fighter, lockedUntil, begun)

    bool isFinished(const FamilyCampaignTableData&) const;
    std::span<const int> passed(const FamilyCampaignTableData&) const;    // the fallen gates, as far as the table has them
    bool isFoughtFor() const;                                             // somebody is there now
};

using Enemies = std::vector<SCFamilyFightEnemyInfo>;
const Enemies& enemiesAt(int32_t gateId);    // unhurt, as the waves of its battle file tell

CampaignRun runOf(const Guild&, int32_t campaignId, const World&);
CampaignRun& runToChange(const Guild&, int32_t campaignId, Answer&);
void beginAnew(const Guild&, const FamilyCampaignTableData&, const std::string& officer, Answer&);    // the funds pay for it
std::vector<int32_t> healthOf(const CampaignRun&, int32_t gateId);                                    // at the next gate

const Guild* guildOrRefusal(const Player&, Answer&);    // who has none any more hears so, whatever he asks
bool isOpen(const Guild&, const FamilyCampaignTableData&, const World&);
bool mayEnter(const Player&, const FamilyCampaignTableData&);    // what the campaign asks of the member himself

// The member leaves the enemies of the next gate with this health. What comes back is the damage; a boss's counts twice.
int64_t strike(const Guild&, const FamilyCampaignTableData&, int32_t roleId, const std::vector<int32_t>& health, Answer&);

void storeBooty(const Guild&, int32_t dropId, Answer&);

}    // namespace server

// What members see of the guild's campaigns: the list, one from inside, and its ranks. Officers begin one anew.
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/about.h"
#include "server/answers/Guild/FamilyPve/runs.h"

namespace server {

// ---- The list

static int32_t progressOf(const CampaignRun& run, const FamilyCampaignTableData& campaign) {
    // Progress in ten-thousandths, by health and not by gates. With three gates of 1000 health
    // each, the first fallen and 400 left at the second, 1400 of 3000 remain, which gives 5333.
    constexpr int32_t whole = 10000;
    // Also keeps the lookup of the present gate below within range, since a finished run has none.
    if (run.isFinished(campaign)) return whole;
    double all = 0, left = 0;
    for (size_t i = 0; i < campaign.gates.size(); ++i) {
        double gate = 0;
        for (const SCFamilyFightEnemyInfo& enemy : enemiesAt(campaign.gates[i])) gate += enemy.health;
        all += gate;
        // Gates behind the present one are untouched and count in full. The present one is added
        // after the loop with what is left of it, and fallen ones add nothing.
        if (std::cmp_greater(i, run.gate)) left += gate;
    }
    for (const int32_t health : healthOf(run, campaign.gates.at(size_t(run.gate)))) left += health;
    // Held at 9999 at most, so that an unfinished campaign never looks complete. Without any
    // enemies in the tables the progress is 0 and nothing is divided by zero.
    return all > 0 ? std::min(int32_t((all - left) / all * whole), whole - 1) : 0;
}

static STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE campaignsOf(const Guild& guild, const World& world) {
    enum : int32_t { Open, Locked, Finished };
    // Must be as long as the bonusTime in fall, which decides the reward, or members would see a
    // wrong countdown.
    constexpr Seconds bonusTime = Days(7);
    STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE list;
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap) {
        const CampaignRun run = runOf(guild, id, world);
        FamilyPveSummary& summary = list.campaigns[id];
        summary.progress = progressOf(run, *campaign);
        // Finished is asked first, because a finished campaign is usually open as well.
        summary.state = run.isFinished(*campaign) ? Finished : isOpen(guild, *campaign, world) ? Open : Locked;
        // A campaign not yet started shows the full seven days; one started two days ago shows
        // five, or 432000 seconds. When the time is over it stays at 0.
        const int32_t end = (run.started ? run.started : now()) + int32_t(bonusTime.count());
        if (summary.state == Open) summary.bonusSeconds = std::max(end - now(), 0);
    }
    return list;
}

static void list(const Player& p, const STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST&, Answer& a) {
    if (const Guild* guild = guildOrRefusal(p, a)) a.reply(campaignsOf(*guild, a.world));
}

static void reset(const Player& p, const STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_REQUEST& ask, Answer& a) {
    enum : int32_t { Done, NoOfficer, TooPoor, Fighting, Unknown };
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    // Each refusal carries the funds and the list as they are.
    const auto refuse = [&](int32_t why) {
        a.refuse(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE{why, guild->funds, campaignsOf(*guild, a.world)});
    };
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(ask.campaignId);
    if (!guildRunBy(p)) return refuse(NoOfficer);
    // The campaign needn't be finished: officers may also begin a half-won one anew.
    if (!campaign || !isOpen(*guild, *campaign, a.world)) return refuse(Unknown);
    // beginAnew overwrites the whole run, the fighter included, and would take a fight away from
    // whoever is in it.
    if (runOf(*guild, ask.campaignId, a.world).isFoughtFor()) return refuse(Fighting);
    if (guild->funds < campaign->resetCost) return refuse(TooPoor);

    beginAnew(*guild, *campaign, p.name(), a);
    a.reply(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE{Done, guild->funds, campaignsOf(*guild, a.world)});
}

// ---- One campaign

static FamilyCampSummary summaryOf(const CampaignRun& run, const FamilyCampaignTableData& campaign, const World& world) {
    // Each gate shows its full health from the tables, and beside it the enemies still alive with
    // what they have left.
    FamilyCampSummary summary;
    for (size_t i = 0; i < campaign.gates.size(); ++i) {
        FamilyGateSummary& gate = summary.gates.emplace_back();
        gate.gateId = campaign.gates[i];
        const Enemies& enemies = enemiesAt(gate.gateId);
        for (const SCFamilyFightEnemyInfo& enemy : enemies) gate.health += enemy.health;
        // Fallen gates keep an empty list of enemies.
        if (std::cmp_less(i, run.gate)) continue;
        // The run's health belongs to its present gate. Later gates get an empty run and so full
        // health; with the real one, a later gate of equally many enemies would show the wounds of
        // this one, as healthOf compares only the sizes.
        const std::vector<int32_t> health = healthOf(std::cmp_equal(i, run.gate) ? run : CampaignRun(), gate.gateId);
        // Both lists have the same length and order, which healthOf sees to.
        for (size_t k = 0; k < enemies.size(); ++k)
            if (health[k] > 0) gate.enemies.push_back({enemies[k].npcId, health[k]});
    }
    // A lock that has run out counts as no fight, even if its fighter is still noted. The same
    // goes for a fighter whom the world doesn't know.
    const Player* fighter = run.isFoughtFor() ? world.player(run.fighter) : nullptr;
    summary.fighting = fighter;
    if (!fighter) return summary;
    summary.name = fighter->name();
    // Includes the seconds for loading that start adds to the gate's time.
    summary.secondsLeft = run.lockedUntil - now();
    return summary;
}

// For the request and for its repetition, whose replies are alike.
template<class Reply, class Request> static void show(const Player& p, const Request& ask, Answer& a) {
    constexpr int32_t closed = 1;
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(ask.campaignId);
    // An unknown campaign, one closed to the guild and one closed to this player all get the same
    // result.
    if (!campaign || !isOpen(*guild, *campaign, a.world) || !mayEnter(p, *campaign))
        return a.refuse(Reply{.campaignId = ask.campaignId, .result = closed});
    a.reply(Reply{ask.campaignId, 0, summaryOf(runOf(*guild, ask.campaignId, a.world), *campaign, a.world)});
}
static void enter(const Player& p, const STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST& ask, Answer& a) {
    show<STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE>(p, ask, a);
}
static void lookAgain(const Player& p, const STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_REQUEST& ask, Answer& a) {
    show<STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_RESPONSE>(p, ask, a);
}

// ---- Ranks

static FamilyCampDamage entryOf(int32_t roleId, const Blows& blows, const Guild& guild, const World& world) {
    // A role that the world doesn't know still gets its entry, with its id and damage and the post
    // of a plain member.
    const Player* member = world.player(roleId);
    FamilyCampDamage entry = member ? about<FamilyCampDamage>(*member) : FamilyCampDamage{.roleId = roleId};
    entry.damage = blows.damage;
    // The time of the last blow.
    entry.order = blows.last;
    entry.post = member ? guild.postOf(*member) : GuildPost::Member;
    return entry;
}

static FamilyDamageServerRank serverRank(int32_t campaignId, const World& world) {
    constexpr size_t listed = 30;
    // The blows are copied, since runOf hands out a copy of the run that lasts only for its own
    // loop. The guild is pointed to, in the world's own list.
    struct Place {
        int32_t roleId;
        Blows blows;
        const Guild* guild;
    };
    std::vector<Place> places;
    for (const auto& [id, guild] : guildsOf(world))
        for (const auto& [roleId, blows] : runOf(guild, campaignId, world).blows) places.push_back({roleId, blows, &guild});
    // Most damage first. Among equals the order of collection stays, by guild and then by role id.
    std::ranges::stable_sort(places, std::ranges::greater(), [](const Place& place) { return place.blows.damage; });
    // Cut before the entries are built, so that at most 30 players are looked up.
    places.resize(std::min(places.size(), listed));
    FamilyDamageServerRank rank;
    for (const Place& place : places)
        rank.members[place.roleId] = {entryOf(place.roleId, place.blows, *place.guild, world), place.guild->name};
    return rank;
}

// Keyed by their place: the game shows the first one.
static std::map<int32_t, FamilyPveFinishRank> finishers(int32_t campaignId, const World& world) {
    constexpr size_t listed = 3;
    std::vector<std::pair<CampaignRun, const Guild*>> won;
    // wonAt outlives a new beginning, so a guild keeps its place here while it fights the campaign
    // again.
    for (const auto& [id, guild] : guildsOf(world))
        if (const CampaignRun run = runOf(guild, campaignId, world); run.wonAt) won.emplace_back(run, &guild);
    // The earliest win comes first.
    std::ranges::stable_sort(won, {}, [](const auto& entry) { return entry.first.wonAt; });
    won.resize(std::min(won.size(), listed));
    std::map<int32_t, FamilyPveFinishRank> places;
    for (const auto& [run, guild] : won) {
        const Player* leader = world.player(guild->leader());
        // The winner is whoever felled the last gate when the guild first won. He goes in without
        // blows, as these places show no damage.
        const FamilyCampDamage best = entryOf(run.winner, {}, *guild, world);
        // The key is worked out before the new place is added, so the first guild gets 1 and the
        // third 3.
        places[int32_t(places.size()) + 1] = {.guildName = guild->name,
                                              .flagWord = guild->flagWord,
                                              .leaderName = leader ? leader->name() : "",
                                              .seconds = run.wonIn,
                                              .name = best.name,
                                              .level = best.level,
                                              .time = run.wonAt,
                                              .headId = best.headId,
                                              .heroIds = best.heroIds,
                                              .power = best.power,
                                              .post = best.post,
                                              .bestGuildName = guild->name,
                                              .headFrameId = best.headFrameId,
                                              .titleId = best.titleId};
    }
    return places;
}

static void rank(const Player& p, const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_REQUEST& ask, Answer& a) {
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    // Of the own guild everybody who has struck is listed, without the limit of the server's rank.
    // An unknown campaign has an empty run and gives empty lists.
    STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE ranking{.campaignId = ask.campaignId};
    for (const auto& [roleId, blows] : runOf(*guild, ask.campaignId, a.world).blows)
        ranking.members[roleId] = entryOf(roleId, blows, *guild, a.world);
    ranking.servers = serverRank(ask.campaignId, a.world);
    ranking.finished = finishers(ask.campaignId, a.world);
    a.reply(ranking);
}

// ---- Its red dot

static void showNews(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) {
    // Without a guild the flag is set to false. Otherwise it is on while some campaign is open and
    // unfinished, whether or not this player may enter it or has fights left.
    const Guild* guild = guildOf(p);
    data.flags[GuildNews::Campaign] =
        guild && std::ranges::any_of(FamilyCampaignTableData::dataMap, [&](const auto& row) {
            return isOpen(*guild, *row.second, p.world) && !runOf(*guild, row.first, p.world).isFinished(*row.second);
        });
}

ANSWERS(list, reset, enter, lookAgain, rank)
HOOKS(completesGuildData(showNews))

}    // namespace server

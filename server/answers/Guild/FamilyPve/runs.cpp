/*
 * Keeps how far each guild has come in each campaign and applies all damage to it, from players
 * and lords alike. Reading goes through runOf, which hands out a copy and works out a past for
 * older guilds; changing goes through runToChange, which stores that run first. A blow passes
 * through strike, and when it leaves nobody alive, fall stores the booty, moves on to the next
 * gate and pays the guild after the last one. A run's health belongs to its present gate alone, so
 * it has to be cleared whenever the gate changes.
 */
#include "server/answers/Guild/FamilyPve/runs.h"

#include "Classes/public/EventRules.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Holds only runs that something has changed; runOf works out the others at each call.
struct GuildCampaigns : std::map<int64_t, std::map<int32_t, CampaignRun>> {};    // by guild and campaign

}    // namespace

KEPT(GuildCampaigns, "guildcampaigns")

// ---- Enemies

static Enemies readEnemies(int32_t gateId) {
    // An unknown gate gives an empty list, and waves whose enemy has no row are left out. The
    // file's seconds become milliseconds: 1.5 is stored as 1500.
    const FamilyPveTableData* gate = FamilyPveTableData::getById(gateId);
    const GateFile file = gate ? GateFile::read(gate->battleFile) : GateFile();
    Enemies enemies;
    if (const auto* waves = gate ? file.releases(gateId) : nullptr)
        for (const GateFile::Release& wave : *waves)
            if (const NPCTableData* npc = NPCTableData::getById(wave.enemyId))
                enemies.push_back({npc->id, toInt(wave.time * 1000), wave.pathId, npc->hp});
    return enemies;
}

const Enemies& enemiesAt(int32_t gateId) {
    // Callers hold references to these lists, which stay valid in a map while other gates are
    // added.
    static std::map<int32_t, Enemies> known;    // the files don't change while the server runs
    const auto found = known.find(gateId);
    return found != known.end() ? found->second : known.emplace(gateId, readEnemies(gateId)).first->second;
}

// Bosses count double in damage, though not in health: one brought from 1000 to 400 gives 1200.
static int64_t weightOf(int32_t npcId) {
    constexpr int boss = 3;
    return RoleAssist::getNpcTypeById(npcId) == boss ? 2 : 1;
}

static int64_t damageOfGate(int32_t gateId) {
    int64_t damage = 0;
    for (const SCFamilyFightEnemyInfo& enemy : enemiesAt(gateId)) damage += enemy.health * weightOf(enemy.npcId);
    return damage;
}

// ---- Runs

bool CampaignRun::isFinished(const FamilyCampaignTableData& campaign) const { return gate >= std::ssize(campaign.gates); }
// The gate is both the index of the present gate and the number of fallen ones. It is held between
// 0 and the number of gates, as first mustn't reach past the end.
std::span<const int> CampaignRun::passed(const FamilyCampaignTableData& campaign) const {
    return std::span(campaign.gates).first(std::min(size_t(std::max(gate, 0)), campaign.gates.size()));
}
// A lock ends by itself with its time, even if the fighter is never cleared.
bool CampaignRun::isFoughtFor() const { return fighter && now() < lockedUntil; }

// What a guild with which the zone began has done in its years: all of the easier campaigns, and a part of the next.
static CampaignRun firstRun(const Guild& guild, const FamilyCampaignTableData& campaign, const World& world) {
    constexpr int32_t hour = 3600, finishedBy = 2, gatesOfTheNext = 2;
    // One level above the campaign's own gives two gates, two or more give all. Guilds founded
    // after the zone opened start with nothing. No dice are thrown, so the same guild gets the
    // same past at each call until the run is stored.
    const int32_t ahead = guild.level().id - campaign.guildLevel;
    if (guild.founded > zoneOpened(world) || ahead < 1) return {};
    CampaignRun run{.started = guild.founded + campaign.id * 24 * hour,
                    .gate = ahead >= finishedBy ? int32_t(campaign.gates.size()) : gatesOfTheNext};
    int64_t damage = 0;
    for (const int gateId : run.passed(campaign)) damage += damageOfGate(gateId);
    int32_t rank = 0;
    for (const auto& [roleId, member] : guild.members)
        if (isLord(roleId)) run.blows[roleId] = {damage / (++rank * 2 + 4 + roleId % 7), run.started + rank * hour};
    if (ahead < finishedBy || run.blows.empty()) return run;
    // Stronger guilds were quicker: level 10 and guild id 5 give 2 * 9 hours and 50 minutes, or
    // 67800 seconds.
    run.wonIn = std::max(12 - guild.level().id, 1) * 9 * hour + int32_t(guild.id % 9) * 600;
    run.wonAt = run.started + run.wonIn;
    run.winner = run.blows.begin()->first;
    return run;
}

CampaignRun runOf(const Guild& guild, int32_t campaignId, const World& world) {
    // A stored run goes before the made-up past, also after a new beginning.
    const auto* runs = findIn(world.kept<GuildCampaigns>(), guild.id);
    if (const CampaignRun* run = runs ? findIn(*runs, campaignId) : nullptr) return *run;
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(campaignId);
    return campaign ? firstRun(guild, *campaign, world) : CampaignRun();
}

CampaignRun& runToChange(const Guild& guild, int32_t campaignId, Answer& a) {
    // try_emplace leaves a stored run untouched; otherwise what runOf works out becomes the stored
    // one.
    return a.world.kept<GuildCampaigns>()[guild.id].try_emplace(campaignId, runOf(guild, campaignId, a.world)).first->second;
}

std::vector<int32_t> healthOf(const CampaignRun& run, int32_t gateId) {
    const Enemies& enemies = enemiesAt(gateId);
    // An empty list means unhurt. Only sizes are compared, so the run's own health must be asked
    // for with its present gate.
    if (run.health.size() == enemies.size()) return run.health;
    std::vector<int32_t> unhurt;
    for (const SCFamilyFightEnemyInfo& enemy : enemies) unhurt.push_back(enemy.health);
    return unhurt;
}

const Guild* guildOrRefusal(const Player& p, Answer& a) {
    const Guild* guild = guildOf(p);
    // The player is told here, so callers only return.
    if (!guild) a.push(STRUCT_NS_FAMILY_PVE_NO_FAMILY{});
    return guild;
}

bool isOpen(const Guild& guild, const FamilyCampaignTableData& campaign, const World& world) {
    const FamilyCampaignTableData* before = FamilyCampaignTableData::getById(campaign.id - 1);
    // The campaign before must have been won once. A new beginning keeps wonAt, so it doesn't
    // close the later ones again.
    return guild.level().id >= campaign.guildLevel && (!before || runOf(guild, before->id, world).wonAt);
}

bool mayEnter(const Player& p, const FamilyCampaignTableData& campaign) {
    // isCampaignClear takes no player and answers for the role set up here, so this must live
    // until the return.
    const AsRole model = asRole(p);
    return campaign.campaignId == 0 || isCampaignClear(campaign.campaignId);
}

// ---- Blows

static void fall(CampaignRun& run, const Guild& guild, const FamilyCampaignTableData& campaign, int32_t roleId, Answer& a) {
    constexpr Seconds bonusTime = Days(7);
    // Comes before the gate is counted up: both the lookup and a store made at this moment rely on
    // the old number.
    if (const auto* gate = FamilyPveTableData::getById(campaign.gates.at(size_t(run.gate)))) storeBooty(guild, gate->dropId, a);
    ++run.gate;
    // A next gate with equally many enemies would otherwise begin with all of them dead.
    run.health.clear();
    if (!run.isFinished(campaign)) return;
    const int32_t needed = now() - run.started;
    // Only the first win is noted, while the funds below are paid for each one.
    if (!run.wonAt) {
        run.wonAt = now();
        run.wonIn = needed;
        run.winner = roleId;
    }
    Guild& changed = toChange(guild, a);
    // Measured from the start of this run: 604799 seconds still earn the bonus, 604800 the plain
    // reward.
    countOn(changed.funds, needed < bonusTime.count() ? campaign.bonusReward : campaign.reward);
    tellMembers(changed, a);
}

int64_t strike(const Guild& guild, const FamilyCampaignTableData& campaign, int32_t roleId, const std::vector<int32_t>& health,
               Answer& a) {
    CampaignRun& run = runToChange(guild, campaign.id, a);
    const int32_t gateId = campaign.gates.at(size_t(run.gate));
    const Enemies& enemies = enemiesAt(gateId);
    // A copy from before the run's health is overwritten; the damage is the difference.
    const std::vector<int32_t> before = healthOf(run, gateId);
    int64_t damage = 0;
    for (size_t i = 0; i < enemies.size(); ++i) damage += int64_t(before[i] - health.at(i)) * weightOf(enemies[i].npcId);
    // Lords strike without a granted start, so their first blow may set the bonus time going.
    if (!run.started) run.started = now();
    Blows& blows = run.blows[roleId];
    blows.damage += damage;
    blows.last = now();
    // Set before fall, which clears it again.
    run.health = health;
    if (std::ranges::count(health, 0) == std::ssize(health)) fall(run, guild, campaign, roleId, a);
    return damage;
}

// Twice on each day that he comes, where no player fights. The last gate is left to the players.
static void lordStrikes(int32_t lordId, const Guild& guild, Answer& a) {
    constexpr int64_t percentOfADay = 6;
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap) {
        const CampaignRun run = runOf(guild, id, a.world);
        // Goes on to the next campaign, whereas an open one at its last gate ends the visit.
        if (run.isFinished(*campaign) || run.isFoughtFor() || !isOpen(guild, *campaign, a.world)) continue;
        if (run.gate + 1 >= std::ssize(campaign->gates)) return;
        const int32_t gateId = campaign->gates.at(size_t(run.gate));
        std::vector<int32_t> health = healthOf(run, gateId);
        // Of a gate worth 10000, a visit takes 600. Spent from the front, it turns enemies of 500
        // and 800 health into 0 and 700.
        int64_t force = damageOfGate(gateId) * percentOfADay / 100;
        for (int32_t& enemy : health) {
            const int32_t lost = int32_t(std::min<int64_t>(enemy, force));
            enemy -= lost;
            force -= lost;
        }
        strike(guild, *campaign, lordId, health, a);
        // One campaign a visit.
        return;
    }
}

void beginAnew(const Guild& guild, const FamilyCampaignTableData& campaign, const std::string& officer, Answer& a) {
    // Callers check beforehand that the funds cover the cost.
    Guild& changed = toChange(guild, a);
    changed.funds -= campaign.resetCost;
    changed.note(GuildEvent::ResetCampaign, {officer, campaign.name});
    CampaignRun& run = runToChange(changed, campaign.id, a);
    // Only the first win survives. Blows, health, gate and lock start from nothing, and with
    // started at 0 the next fight opens a new bonus time.
    run = {.wonAt = run.wonAt, .wonIn = run.wonIn, .winner = run.winner};
    tellMembers(changed, a);
}

// A lord in office lets no campaign rest that has been won: each midnight and, if he leads, for whoever joins.
static void leadAnew(const Guild& guild, Answer& a) {
    // Without a lord in office nothing happens. Each finished campaign is paid for separately, as
    // far as the funds go.
    const int32_t officer = lordInOffice(guild);
    if (!officer) return;
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap)
        if (runOf(guild, id, a.world).isFinished(*campaign) && guild.funds >= campaign->resetCost)
            beginAnew(guild, *campaign, whoIs(a.world, officer).name(), a);
}
static void beginDay(Answer& a) {
    for (const auto& [id, guild] : guildsOf(a.world)) leadAnew(guild, a);
}
static void joined(Player&, const Guild& guild, Answer& a) {
    if (isLord(guild.leader())) leadAnew(guild, a);
}

static void left(Player& p, const Guild& guild, Answer& a) {
    GuildCampaigns& all = a.world.kept<GuildCampaigns>();
    // The leaver is still counted, so with him the last member goes and the runs with him.
    if (guild.members.size() == 1) return void(all.erase(guild.id));
    // His lock is lifted at once for the others. His blows stay in the ranks.
    for (auto& [id, run] : all[guild.id])
        if (run.fighter == p.id) run.fighter = 0;
}

HOOKS(onZoneNewDay(beginDay), onLordVisits(lordStrikes), onGuildJoined(joined), onGuildLeft(left))

}    // namespace server

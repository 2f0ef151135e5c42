// Fights of the guild's campaign. One member at a time has a campaign to himself, for as long as the gate's time.
#include "Classes/public/BattleRules.h"
#include "Classes/public/GuildCampaign.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/answers/Guild/FamilyPve/runs.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/battles.h"

namespace server {

constexpr int32_t secondsToLoad = 15;    // before the game's own clock begins

// Without a row for his VIP level a player has no fights, and start then refuses him.
static int32_t fightsADay(const Player& p) {
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    return vip ? vip->guildBattles : 0;
}

// The enemies who still live, as the fighter gets them and gives them back. Where others have fallen, they move up.
static Enemies livingAt(const CampaignRun& run, int32_t gateId) {
    // The first survivor comes at the time of the very first enemy, each later one after his
    // distance from the survivor before him, 14 seconds at most. With times 1000, 5000 and 30000
    // and the second fallen, the third comes at 1000 + 14000 = 15000.
    constexpr int32_t longestPause = 14000;    // in the battle files
    const Enemies& all = enemiesAt(gateId);
    const std::vector<int32_t> health = healthOf(run, gateId);
    Enemies living;
    int32_t before = 0;
    for (size_t i = 0; i < health.size(); ++i) {
        if (health[i] <= 0) continue;
        const int32_t time = living.empty() ? all[0].time : living.back().time + std::min(all[i].time - before, longestPause);
        // Moves on only for the living, so distances are measured between survivors.
        before = all[i].time;
        living.push_back({all[i].npcId, time, all[i].pathId, health[i]});
    }
    return living;
}

// ---- The start

static void start(Player& p, const STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_REQUEST& ask, Answer& a) {
    enum : int32_t { Granted, NoFightLeft, Cleared, SomebodyFights, Closed };
    using Reply = STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE;
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(ask.campaignId);
    if (!campaign || !isOpen(*guild, *campaign, a.world) || !mayEnter(p, *campaign)) return a.refuse(Reply{Closed});
    // A copy from before the lock. Nothing is stored for a request that is refused.
    const CampaignRun run = runOf(*guild, ask.campaignId, a.world);
    if (run.isFinished(*campaign)) return a.refuse(Reply{Cleared});
    // His own lock doesn't stop him: after a broken start he may ask again.
    if (run.isFoughtFor() && run.fighter != p.id) {
        const Player* other = a.world.player(run.fighter);
        return a.refuse(Reply{.result = SomebodyFights, .name = other ? other->name() : ""});
    }
    // Only compared here; begin counts the fight.
    if (guilds::FightsToday(p.value(RV_GUILD_FIGHTS)).used >= fightsADay(p)) return a.refuse(Reply{NoFightLeft});

    // Within range, because finished runs were refused above.
    const int32_t gateId = campaign->gates.at(size_t(run.gate));
    const FamilyPveTableData* gate = FamilyPveTableData::getById(gateId);
    CampaignRun& locked = runToChange(*guild, ask.campaignId, a);
    locked.fighter = p.id;
    // A gate of 180 seconds is locked for 195. Afterwards the campaign is free again, even if no
    // result ever comes.
    locked.lockedUntil = now() + (gate ? gate->timeLimit : 0) + secondsToLoad;
    // Lets begin count this fight, also when the run was begun before.
    locked.begun = false;
    // The seven days of the bonus run from the first fight granted.
    if (!locked.started) locked.started = now();
    a.reply(Reply{.result = Granted, .gateId = gateId, .enemies = livingAt(run, gateId)});
}

// The run that he has to himself, or null.
static CampaignRun* ownRun(const Player& p, int32_t campaignId, Answer& a) {
    // Asks the copy first, so the run is taken for change only if it is his. It doesn't look at
    // the time: the lock may have run out, which judge tests itself.
    const Guild* guild = guildOf(p);
    return guild && runOf(*guild, campaignId, a.world).fighter == p.id ? &runToChange(*guild, campaignId, a) : nullptr;
}

// His heroes stand. After a broken line the game says so again.
static void begin(Player& p, const STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT& ask, Answer& a) {
    if (!FamilyCampaignTableData::getById(ask.campaignId)) return;
    // The team is remembered even if he has no run of his own. Heroes whom he doesn't own are left
    // out.
    RoleFamilyPveTeamInfo& team = p.role().guildPveTeams[ask.campaignId] = {};
    for (const auto& [slot, hero] : ask.heroes)
        if (p.item(hero.uuid)) team.heroes[slot] = {hero.uuid, hero.form};
    CampaignRun* run = ownRun(p, ask.campaignId, a);
    // The exchange notes the beginning and tells whether it was noted before, so a repeated
    // message doesn't cost a second fight.
    if (!run || std::exchange(run->begun, true)) return;
    guilds::FightsToday today(p.value(RV_GUILD_FIGHTS));
    ++today.used;
    p.value(RV_GUILD_FIGHTS) = today.value();
    p.kept<LastResult>() = {};    // the next result may be just like it
}

// ---- The end

// What the fight has left of all enemies; nothing when these aren't those who were given out, or one has gained health.
static std::vector<int32_t> healthAfter(const CampaignRun& run, int32_t gateId, const Enemies& told) {
    // Can be worked out again instead of being stored, because nothing changes the health while
    // the lock lasts: lords pass by and a reset is refused.
    const Enemies given = livingAt(run, gateId);
    if (told.size() != given.size()) return {};
    std::vector<int32_t> health = healthOf(run, gateId);
    auto next = health.begin();
    for (size_t i = 0; i < told.size(); ++i) {
        const SCFamilyFightEnemyInfo &before = given[i], &left = told[i];
        const bool same = before.npcId == left.npcId && before.time == left.time && before.pathId == left.pathId;
        if (!same || left.health < 0 || left.health > before.health) return {};
        // The told list has only the living, so each entry goes to the next one alive in the full
        // list. From 0, 500, 0, 300 and the told 200 and 0 comes 0, 200, 0, 0.
        next = std::ranges::find_if(next, health.end(), [](int32_t living) { return living > 0; });
        *next++ = left.health;
    }
    return health;
}

static STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE judge(Player& p, const STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST& ask,
                                                         Answer& a) {
    const FamilyCampaignTableData* campaign = FamilyCampaignTableData::getById(ask.campaignId);
    CampaignRun* run = campaign ? ownRun(p, ask.campaignId, a) : nullptr;
    // Both are read before the fighter is cleared, since isFoughtFor needs him.
    const bool inTime = run && run->isFoughtFor(), begun = run && run->begun;
    // The campaign is free for others whatever the verdict, and the fight stays counted.
    if (run) run->fighter = 0;
    if (ask.digest != generateFamilyPveMd5(ask)) return {DigestWrong};
    if (!campaign) return {ResultImpossible};
    if (!guildOf(p)) return {GuildLost};
    if (!inTime) return {GuildTimeOver};    // and somebody else may fight there by now
    // Whether it is finished comes first, as a finished run has no present gate to look up.
    if (!begun || run->isFinished(*campaign) || campaign->gates.at(size_t(run->gate)) != ask.gateId) return {ResultImpossible};
    const std::vector<int32_t> health = healthAfter(*run, ask.gateId, ask.enemies);
    if (health.empty()) return {ResultImpossible};
    const int64_t damage = strike(*guildOf(p), *campaign, p.id, health, a);
    // The same coins for each accepted fight, however small the damage.
    give(p, {guildCoins(guilds::coinsForAFight)}, a);
    did(p, Deed::GuildCampaignFight, 1, a);
    return {ResultAccepted, damage};
}

static void result(Player& p, const STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST& ask, Answer& a) {
    // Judging frees the run, so a second judgement of the same request would say that the time is
    // over. Hence replyOnce.
    replyOnce(p, ask, a, [&] { return judge(p, ask, a); });
}

// He has left the battle, or never came back to it.
static void leave(Player& p, const STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE& ask, Answer& a) {
    // While he still fights, the lock stays as it is.
    if (ask.fighting) return;
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap)
        if (CampaignRun* run = ownRun(p, id, a)) run->fighter = 0;
}

static void askWhetherHeFights(Player& p, Answer& a) {
    // One question is enough for all campaigns, as leave frees every run of his.
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap)
        if (ownRun(p, id, a)) return a.push(STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_REQUEST{});
}

// ---- More fights

static void buyFight(Player& p, const STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_REQUEST&, Answer& a) {
    enum : int32_t { Done, NotNow = -1, TooPoor = -2 };
    using Reply = STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_RESPONSE;
    guilds::FightsToday today(p.value(RV_GUILD_FIGHTS));
    if (!guildOrRefusal(p, a)) return;
    // One a day, and only after a fight: buying takes one off the used ones, which would fall
    // below 0 otherwise.
    if (today.bought || !today.used || p.value(RV_VIP) < guilds::vipForMoreFights) return a.refuse(Reply{NotNow});
    // Paid last, so no refusal costs anything. With two fights a day and both used, used goes back
    // to 1 and start grants one more.
    if (!pay(p, {ingots(guilds::priceOfMoreFights)}, a)) return a.refuse(Reply{TooPoor});
    --today.used;
    ++today.bought;
    p.value(RV_GUILD_FIGHTS) = today.value();
    a.reply(Reply{Done});
}

// One value holds both the used and the bought fights, so this clears both.
static void newDay(Player& p, Answer&) { p.value(RV_GUILD_FIGHTS) = 0; }

ANSWERS(start, begin, result, leave, buyFight)
HOOKS(afterLogin(askWhetherHeFights), onNewDay(newDay))

}    // namespace server

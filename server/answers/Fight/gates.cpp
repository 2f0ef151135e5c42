// Battles at the gates of the campaign: their start, their result, and what a victory pays.
#include "server/Deeds.h"
#include "server/battles.h"

#include "Classes/public/BattleRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/brotherhoods.h"
#include "server/doubling.h"
#include "server/heroes.h"

namespace server {

namespace {

// The one battle under way. start overwrites it, and judgeTime empties it.
struct BattleStart {
    STRUCT_NC_PVE_START gate;
    int32_t time{};    // 0: none is under way
    FIELDS(gate, time)
};

}    // namespace

KEPT(BattleStart, "battleStart")

// ---- Gates

const CampaignLevel* entryOf(const Gate& gate) {
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(gate.campaignId);
    if (!campaign) return nullptr;
    const std::vector<CampaignLevel>& gates = gate.elite ? campaign->eliteGates : campaign->gates;
    // The cast turns a negative index into a huge number, so one comparison catches both ends. The
    // pointer leads into the table itself; null means that there is no such gate.
    return size_t(gate.index) < gates.size() ? &gates[size_t(gate.index)] : nullptr;
}

// The campaign must exist: callers check the gate with entryOf or isOpen first.
static GateFile fileOf(const Gate& gate) { return GateFile::read(PveCampaignTableData::getById(gate.campaignId)->battleFile); }

bool isOpen(const Player& p, const Gate& gate) {
    if (!entryOf(gate) || isDungeonCampaign(gate.campaignId)) return false;
    const AsRole model = asRole(p);
    // Within a campaign each list is won in order, normal and elite apart: index 2 needs index 1
    // of the same kind.
    if (gate.index > 0 && !model->isPassTheGampaignGate(gate.campaignId, gate.index - 1, gate.elite)) return false;
    // Elite gates ask for the whole campaign of their own number, while normal ones ask for the
    // level and the campaign before. Campaign 1 has none before it.
    if (gate.elite) return isCampaignClear(gate.campaignId);
    return p.level() >= PveCampaignTableData::getById(gate.campaignId)->level &&
           (gate.campaignId == 1 || isCampaignClear(gate.campaignId - 1));
}

static CampaignInfo recordOf(const Player& p, const Gate& gate) { return valueIn(p.role().campaigns, uint16_t(gate.campaignId)); }

// Tells whether he has the stamina and, at an elite gate, an attempt left today; the number of
// attempts grows out of his VIP value. It takes nothing, as winGate does that. The gate must
// exist, since its entry is read unchecked.
bool canAfford(const Player& p, const Gate& gate) {
    const int32_t attempts = RoleAssist::getJingyingChuangguanNum(p.value(RV_VIP));
    if (gate.elite && valueIn(recordOf(p, gate).eliteFights, uint8_t(gate.index)) >= attempts) return false;
    return p.value(RV_STAMINA) >= entryOf(gate)->stamina;
}

// Dungeons keep their stars apart from the campaign's records, so both places are asked here and
// callers needn't know the difference.
static int32_t starsOf(const Player& p, const Gate& gate) {
    if (isDungeonCampaign(gate.campaignId)) return valueIn(p.kept<DungeonStars>(), gate.campaignId);
    const CampaignInfo record = recordOf(p, gate);
    return valueIn(gate.elite ? record.eliteStars : record.stars, uint8_t(gate.index));
}

bool isMastered(const Player& p, const Gate& gate) { return starsOf(p, gate) >= 3; }

// ---- What a victory pays

static void tellEliteFights(const Player& p, Answer& a) {
    STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO today;
    // Only campaigns with elite fights get an entry. After returnEliteAttempts the message is
    // therefore empty, which stands for no fights at all.
    for (const auto& [id, record] : p.role().campaigns)
        for (const auto& [index, fights] : record.eliteFights) today.campaigns[id].counts[index] = fights;
    a.push(today);
}

static void trainLineUp(Player& p, int32_t exp, Answer& a) {
    int32_t gained = 0;
    for (const auto& [uuid, thing] : p.items()) {
        // Things without a place in the line-up are passed over, and so are those that aren't
        // heroes.
        const HeroTableData* row = thing.fightPos ? HeroTableData::getById(thing.itemId) : nullptr;
        if (!row) continue;
        const int32_t most = mostExpAt(p.level(), *row);
        if (thing.exp >= most) continue;
        ROLE_ITEM_INFO& hero = *p.change(uuid);
        // The hero stops at the limit for the player's level: with 950 of 1000, a gain of 120 adds
        // only 50.
        hero.exp += std::min(exp, most - hero.exp);
        const int32_t level = RoleAssist::getLevelByExp(hero.exp, row->rarity, row->heroType);
        // exchange stores the new level and hands back the old one, so a hero who goes from 7 to 9
        // adds 2. The deed below counts levels over the whole line-up, not heroes.
        gained += level - std::exchange(hero.level, uint8_t(level));
    }
    if (gained > 0) did(p, Deed::BattleTrain, gained, a);
}

static Amounts dropsOf(const CampaignLevel& entry, bool first) {
    // On a first victory the first drop takes the place of the usual one and isn't added to it. A
    // gate without a first drop falls back on the usual one, and the second drop is decided in the
    // same way by itself.
    Amounts drops = roll(first && entry.firstDrop > 0 ? entry.firstDrop : entry.dropId);
    const Amounts more = roll(first && entry.firstSecondDrop > 0 ? entry.firstSecondDrop : entry.secondDrop);
    drops.insert(drops.end(), more.begin(), more.end());
    return drops;
}

// In a dungeon a month card adds a fifth. It stays a thing of its own, as the victory screen marks what the card brought.
static Amounts withShareOfCard(const Player& p, const Amounts& goods) {
    constexpr int64_t share = 5;
    const AsRole model = asRole(p);
    if (!hasMonthCard()) return goods;
    Amounts all;
    for (const Amount& good : goods) {
        all.push_back(good);
        // The division rounds down: 23 brings 4 more, and 4 would bring 0, so amounts below five
        // get no row for the card.
        if (good.count >= share) all.emplace_back(good.kind, good.id, good.count / share);
    }
    return all;
}

// The victory screen has one row for each currency.
static std::vector<FightBooties> summed(const std::vector<FightBooties>& booties) {
    std::vector<FightBooties> sums;
    for (const FightBooties& booty : booties) {
        // Kind and item must both match: 100 and 40 of one currency become a single row of 140,
        // which stays where the first one stood.
        const auto same =
            std::ranges::find_if(sums, [&](const auto& b) { return b.kind == booty.kind && b.itemId == booty.itemId; });
        if (same == sums.end()) sums.push_back(booty);
        else same->count += booty.count;
    }
    return sums;
}

static void keepStars(Player& p, const Gate& gate, int32_t stars) {
    CampaignInfo& record = p.role().campaigns[uint16_t(gate.campaignId)];
    (gate.elite ? record.eliteCounters : record.counters).erase(gate.index);    // its war book
    uint8_t& best = (gate.elite ? record.eliteStars : record.stars)[uint8_t(gate.index)];
    // Stars only rise, so a poorer victory later doesn't spoil a better one.
    best = std::max(best, uint8_t(stars));
}

// Takes the price of a victory and pays its goods, for fought battles and sweeps alike. It judges
// nothing: the caller must have checked that the gate exists, is open and can be afforded. The
// order of the steps matters, as the notes below say.
std::vector<FightBooties> winGate(Player& p, const Gate& gate, int32_t stars, Answer& a) {
    constexpr int32_t expForStamina = 10;
    const CampaignLevel& entry = *entryOf(gate);
    // Stamina goes first; if it can't be paid, nothing else has changed and the booty is empty.
    if (!pay(p, {points(RV_STAMINA, entry.stamina)}, a)) return {};
    if (gate.elite) {
        ++p.role().campaigns[uint16_t(gate.campaignId)].eliteFights[uint8_t(gate.index)];
        tellEliteFights(p, a);
    }

    const bool inDungeon = isDungeonCampaign(gate.campaignId);
    const int32_t earned = entry.stamina * expForStamina, exp = inDungeon ? earned : withReturnBonus(p, earned);
    // Read before keepStars, which would hide a first victory from dropsOf and a gain from
    // onStarsChanged.
    const int32_t before = starsOf(p, gate);
    if (!inDungeon) {    // dungeons.cpp keeps those
        keepStars(p, gate, stars);
        if (stars > before) onStarsChanged.run(p, a);
    }
    Amounts goods = dropsOf(entry, before == 0);
    // Doubling comes before the card and the hooks. In a dungeon 10 of a thing become 20, and the
    // card then adds 4; what the hooks add in the campaign isn't doubled here.
    if (paysDouble(p, inDungeon ? Doubled::Dungeons : Doubled::Campaign))
        for (Amount& good : goods) good.count *= 2;
    if (inDungeon) goods = withShareOfCard(p, goods);
    else onGateDrops.run(p, gate, goods);
    // Experience joins after the doubling and the card's share, so neither touches it. It stands
    // first in the list.
    goods.insert(goods.begin(), experience(withBrothersBonus(p, exp)));
    const Rewards rewards = give(p, goods, a);
    for (const auto& reward : rewards) enlist(p, reward.uuid);    // who joins on the battlefield fights on
    // Dungeon rows aren't summed, as that would melt the card's share into the rest.
    std::vector<FightBooties> booties = inDungeon ? asBooties(rewards) : summed(asBooties(rewards));
    // Heroes train after enlist, so one who has just got a place in the line-up gains too. They
    // get exp without the brothers' bonus, and the row below shows that amount, whatever their
    // limits let them keep.
    trainLineUp(p, exp, a);
    booties.push_back({.kind = uint8_t(int(DropKind::HeroExperience)), .count = exp});

    if (inDungeon) did(p, Deed::DungeonWon, 1, a, gate.campaignId);
    else
        did(p, gate.elite ? Deed::EliteGateWon : Deed::GateWon, 1, a,
            RoleAssist::encodePveCamGate(gate.campaignId, gate.index, gate.elite));
    return booties;
}

// ---- Judging

int32_t judgeTime(Player& p, const Gate& gate, bool won) {
    // The start is taken away whatever the verdict, so one start serves for one result, and a
    // second finds no time and is impossible. dungeons.cpp relies on this as well.
    const BattleStart start = std::exchange(p.kept<BattleStart>(), {});
    const bool same = start.gate.campaignId == gate.campaignId && start.gate.gate == gate.index && start.gate.elite == gate.elite;
    if (!start.time || !same || !entryOf(gate)) return ResultImpossible;
    // A defeat pays nothing, so its duration doesn't matter.
    if (!won) return ResultAccepted;
    const GateFile file = fileOf(gate);
    const std::vector<GateFile::Release>* waves = file.releases(entryOf(gate)->id);
    // A victory must have lasted long enough for the last wave to appear. A gate whose waves
    // aren't in the file can't be won.
    return waves && leavesTimeForWaves(now() - start.time, lastReleaseTime(*waves)) ? ResultAccepted : ResultImpossible;
}

static bool starsFit(const Gate& gate, const STRUCT_NCS_PVE_RESULT_REQUEST& ask) {
    const int32_t full = fileOf(gate).barn.value_or(GateFile::Barn()).grain, left = ask.check.granaryLeft;
    // At least 1 grain must be left, at most the full barn, and the stars must be just those which
    // that remainder earns, neither more nor fewer.
    return left >= 1 && left <= full && ask.stars == starsAtGate(gate.campaignId, gate.elite, left, full);
}

static int32_t judge(Player& p, const Gate& gate, const STRUCT_NCS_PVE_RESULT_REQUEST& ask) {
    // The digest is checked before judgeTime, so a message with a wrong one doesn't use up the
    // start.
    if (ask.digest != generatePveMd5(ask)) return DigestWrong;
    if (judgeTime(p, gate, ask.stars > 0) != ResultAccepted || !isOpen(p, gate) || !canAfford(p, gate)) return ResultImpossible;
    return ask.stars == 0 || starsFit(gate, ask) ? ResultAccepted : StarsImpossible;
}

// ---- Answers

static void start(Player& p, const STRUCT_NC_PVE_START& ask, Answer& a) {
    // Nothing is checked yet: a start at a closed gate is noted too, and judge turns its result
    // down.
    p.kept<BattleStart>() = {ask, now()};
    p.kept<LastResult>() = {};    // the next result may be just like it
    onBattleBegins.run(p, {ask.campaignId, ask.gate, bool(ask.elite)}, a);
}

// Lent heroes aren't his.
static void saveTeam(Player& p, const STRUCT_NC_PVE_SAVE_TEAM_INFO& ask, Answer&) {
    // Without this the line below would create a record for a campaign that doesn't exist.
    if (!PveCampaignTableData::getById(ask.campaignId)) return;
    auto& team = p.role().campaigns[ask.campaignId].team = ask.team;
    std::erase_if(team, [&p](const auto& place) {
        const ROLE_ITEM_INFO* thing = p.item(place.second.uuid);
        return !thing || !HeroTableData::getById(thing->itemId);
    });
}

static int32_t judgeSweep(const Player& p, const Gate& gate, const STRUCT_NCS_PVE_RESULT_REQUEST& ask) {
    if (ask.digest != generatePveMd5(ask)) return DigestWrong;
    if (!isOpen(p, gate) || !canAfford(p, gate)) return ResultImpossible;
    return isMastered(p, gate) ? ResultAccepted : StarsImpossible;
}

// It needs no start, and each counts, though all of a run are alike.
static void sweep(Player& p, const STRUCT_NCS_PVE_RESULT_REQUEST& ask, Answer& a) {
    // There is no judgeTime here, so a battle under way keeps its start.
    const Gate gate{ask.campaignId, ask.gate, ask.elite};
    STRUCT_NCS_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gate = ask.gate, .elite = ask.elite};
    r.result = judgeSweep(p, gate, ask);
    if (r.result == ResultAccepted) {
        r.stars = 3;
        r.booties = winGate(p, gate, r.stars, a);
    }
    a.reply(r);
}

static void result(Player& p, const STRUCT_NCS_PVE_RESULT_REQUEST& ask, Answer& a) {
    if (ask.sweep) {
        sweep(p, ask, a);
        return;
    }
    saveTeam(p, {ask.campaignId, ask.gate, ask.team}, a);    // the battle may have begun without a line
    replyOnce(p, ask, a, [&] {
        const Gate gate{ask.campaignId, ask.gate, ask.elite};
        STRUCT_NCS_PVE_RESULT_RESPONSE r{.campaignId = ask.campaignId, .gate = ask.gate, .elite = ask.elite};
        r.result = judge(p, gate, ask);
        if (r.result != ResultAccepted || ask.stars == 0) return r;
        r.stars = ask.stars;
        r.booties = winGate(p, gate, ask.stars, a);
        return r;
    });
}

static void returnEliteAttempts(Player& p, Answer& a) {
    const auto& campaigns = std::as_const(p).role().campaigns;
    // If nobody fought at an elite gate, nothing is changed or sent.
    if (std::ranges::all_of(campaigns, [](const auto& entry) { return entry.second.eliteFights.empty(); })) return;
    for (auto& [id, record] : p.role().campaigns) record.eliteFights.clear();
    tellEliteFights(p, a);
}

// All gates up to this one count as won.
static void winUpTo(Player& p, const Words& w, Answer& a) {
    // The order counts gates from 1, the tables from 0.
    const Gate last{w.number(0), w.number(1) - 1};
    if (!entryOf(last)) throw BadOrder("there is no such gate");
    // For "2 3" it takes all gates of campaign 1 and then indexes 0 to 2 of campaign 2. A number
    // without a campaign has no entry and is passed over.
    for (Gate gate{1, 0}; gate.campaignId <= last.campaignId; gate = {gate.campaignId + 1, 0})
        for (; entryOf(gate) && (gate.campaignId < last.campaignId || gate.index <= last.index); ++gate.index)
            keepStars(p, gate, 3);
    // Once after the loop, when all stars are in place.
    onStarsChanged.run(p, a);
    a.push(STRUCT_NS_PVE_SYNC{p.role().campaigns});
}

// This gate alone counts as never won.
static void forgetVictory(Player& p, const Words& w, Answer& a) {
    const Gate gate{w.number(0), w.number(1) - 1};
    if (!entryOf(gate)) throw BadOrder("there is no such gate");
    // Gates after this one keep their stars. The next victory here counts as the first again and
    // rolls the first drops.
    p.role().campaigns[uint16_t(gate.campaignId)].stars.erase(uint8_t(gate.index));
    onStarsChanged.run(p, a);
    a.push(STRUCT_NS_PVE_SYNC{p.role().campaigns});
}
static const Orders orders{{"won", "CAMPAIGN GATE", winUpTo}, {"unwon", "CAMPAIGN GATE", forgetVictory}};

ANSWERS(start, saveTeam, result)
HOOKS(onNewDay(returnEliteAttempts))

}    // namespace server

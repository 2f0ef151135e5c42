// The store of a guild, which its campaigns fill. Members queue for each thing, and the first gets a piece every hour.
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/about.h"
#include "server/answers/Guild/FamilyPve/runs.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/mail.h"

namespace server {

namespace {

// The front of the queue is served first. A role waits in one queue at most, because apply and
// lordQueues take him out of all the others first. A shelf can stand with a count of 0: joining
// the queue for something that hasn't dropped yet creates it.
struct Shelf {
    int32_t count{};
    std::vector<int32_t> queue;    // role ids
    FIELDS(count, queue)
};

// Times here are in seconds of now(). The log runs from oldest to newest.
struct BootyStore {
    std::map<int32_t, Shelf> shelves;    // by item
    std::vector<BOOTY_LOG_CLIENT> log;
    int32_t lastGift{};                       // by an officer
    std::map<int32_t, int32_t> lastServed;    // when each member got something
    FIELDS(shelves, log, lastGift, lastServed)
};
// By guild id. It is a type of its own because kept finds its data by type.
struct GuildStores : std::map<int64_t, BootyStore> {};

// Serves three ends that must agree: the timer of serveAll, the wait after being served, and the
// countdown shown to members.
constexpr Seconds round = 1h;

}    // namespace

KEPT(GuildStores, "guildbooty")

static void fill(BootyStore& store, int32_t dropId) {
    // What the roll yields besides items finds no shelf and is dropped.
    for (const Amount& amount : roll(dropId))
        if (amount.kind == DropKind::Item) store.shelves[int32_t(amount.id)].count += int32_t(amount.count);
}

// From the campaigns that the guild had won before anybody looked.
static BootyStore firstStore(const Guild& guild, const World& world) {
    // Each gate passed so far is rolled once. A gate that is just falling isn't among them yet,
    // since fall stores its booty before it moves the run on: when the third gate falls, this
    // rolls the first two and storeBooty then adds the third.
    BootyStore store;
    for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap)
        for (const int gateId : runOf(guild, id, world).passed(*campaign))
            if (const FamilyPveTableData* gate = FamilyPveTableData::getById(gateId)) fill(store, gate->dropId);
    return store;
}

// The store is made at the first need and kept from then on, so the rolls for earlier gates happen
// once. References into the map stay valid while other guilds are added.
static BootyStore& storeOf(const Guild& guild, Answer& a) {
    GuildStores& stores = a.world.kept<GuildStores>();
    const auto found = stores.find(guild.id);
    return found != stores.end() ? found->second : stores.emplace(guild.id, firstStore(guild, a.world)).first->second;
}

// Must be called before the run's gate is counted up, or a store made here would roll that gate
// twice.
void storeBooty(const Guild& guild, int32_t dropId, Answer& a) { fill(storeOf(guild, a), dropId); }

// ---- Giving

static void serve(BootyStore& store, int32_t itemId, int32_t roleId, const std::string& officer, Answer& a) {
    // Callers check beforehand that a piece is there. The role id comes by value, because serveAll
    // passes the front of the very queue from which it is erased here.
    constexpr size_t longestLog = 60;
    Shelf& shelf = store.shelves[itemId];
    --shelf.count;
    std::erase(shelf.queue, roleId);
    store.lastServed[roleId] = now();
    Player* member = a.world.player(roleId);
    // For a role that the world doesn't know, the piece is spent and the queue moves on, but there
    // is neither a log entry nor mail.
    if (!member) return;
    if (store.log.size() >= longestLog) store.log.erase(store.log.begin());
    store.log.push_back({.itemId = itemId, .time = now(), .hasText = !officer.empty(), .text = officer, .name = member->name()});
    // Lords use up a piece and appear in the log like the others, but get no mail.
    if (!isLord(roleId))
        deliverGoods(*member, "Booty of the guild", "You waited for it, and here it is.", {items(itemId, 1)}, a, "Your guild");
}

// Looks through the const world first and takes a store for change only where somebody waits for
// something in stock. Each shelf gives one piece a round: with three pieces and two waiting, the
// second member gets his an hour later.
static void serveAll(Answer& a) {
    const auto isWaitedFor = [](const auto& shelf) { return shelf.second.count > 0 && !shelf.second.queue.empty(); };
    for (const auto& [guildId, known] : std::as_const(a.world).kept<GuildStores>()) {
        if (std::ranges::none_of(known.shelves, isWaitedFor)) continue;
        BootyStore& store = a.world.kept<GuildStores>().at(guildId);
        // serve looks up a shelf that exists already, so the map doesn't grow under this loop.
        for (const auto& entry : store.shelves)
            if (isWaitedFor(entry)) serve(store, entry.first, entry.second.queue.front(), "", a);
    }
}

// ---- Answers

static std::map<int32_t, FamilyFightBootyQueueClient> queuesOf(const BootyStore& store, const World& world) {
    std::map<int32_t, FamilyFightBootyQueueClient> queues;
    for (const auto& [itemId, shelf] : store.shelves) {
        FamilyFightBootyQueueClient& queue = queues[itemId];
        queue.count = shelf.count;
        // Time to the next full round of the clock: 1000 seconds after one it says 2600, and
        // exactly on one 3600, never 0.
        queue.secondsLeft = int32_t(round.count()) - now() % int32_t(round.count());
        // Roles that the world doesn't know are left out of the reply, but keep their place.
        for (const int32_t roleId : shelf.queue)
            if (const Player* member = world.player(roleId)) queue.applicants.push_back(about<FamilyFightBootyRole>(*member));
    }
    return queues;
}

static void look(const Player& p, const STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST& ask, Answer& a) {
    // The campaign id is only echoed. The queues are those of the whole store.
    if (const Guild* guild = guildOrRefusal(p, a))
        a.reply(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE{ask.campaignId, queuesOf(storeOf(*guild, a), a.world)});
}

// Asks the tables and not the store, so members may queue for what some gate can drop before their
// guild has any.
static bool isBooty(int32_t itemId) {
    const auto isIt = [&](const DROPITEM& drop) { return drop.type == DropKind::Item && drop.id == itemId; };
    return firstWhere<FamilyPveTableData>([&](const FamilyPveTableData& gate) {
        const DropTableData* drop = DropTableData::getById(gate.dropId);
        return drop && std::ranges::any_of(drop->groups, [&](const auto& group) { return std::ranges::any_of(group, isIt); });
    });
}

// Leaves lastServed alone, so changing queues doesn't shorten the wait.
static void leaveQueues(BootyStore& store, int32_t roleId) {
    for (auto& [itemId, shelf] : store.shelves) std::erase(shelf.queue, roleId);
}

static void apply(const Player& p, const STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST& ask, Answer& a) {
    enum : int32_t { Done, JustServed, NotForHim };
    using Reply = STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE;
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    // An item without a row in this table has no level to reach.
    const auto* condition = firstWhere(&FamilyBootyLevelTableData::itemId, ask.itemId);
    if (!isBooty(ask.itemId) || (condition && p.level() < condition->level)) return a.refuse(Reply{NotForHim});
    BootyStore& store = storeOf(*guild, a);
    // Whoever was served at 12:10 can queue again from 13:10.
    if (valueIn(store.lastServed, p.id) + int32_t(round.count()) > now()) return a.refuse(Reply{JustServed});
    // Asking again for the same item therefore puts him at the end of its queue.
    leaveQueues(store, p.id);
    store.shelves[ask.itemId].queue.push_back(p.id);
    a.reply(Reply{Done, queuesOf(store, a.world)});
}

static void giveSooner(const Player& p, const STRUCT_NCS_FAMILY_MASTER_BOOTY_REQUEST& ask, Answer& a) {
    enum : int32_t { Done, NoOfficer, NotThere, TooSoon };
    constexpr Seconds betweenGifts = 10min;
    using Reply = STRUCT_NCS_FAMILY_MASTER_BOOTY_RESPONSE;
    const Guild* guild = guildOrRefusal(p, a);
    if (!guild) return;
    BootyStore& store = storeOf(*guild, a);
    // A copy, for the checks alone; serve changes the shelf itself.
    const Shelf shelf = valueIn(store.shelves, ask.itemId);
    const auto refuse = [&](int32_t why) { a.refuse(Reply{why, queuesOf(store, a.world)}); };
    if (!guildRunBy(p)) return refuse(NoOfficer);
    if (shelf.count <= 0 || !std::ranges::count(shelf.queue, ask.roleId)) return refuse(NotThere);
    // The ten minutes hold for the guild, whichever officer gave last.
    if (store.lastGift + int32_t(betweenGifts.count()) > now()) return refuse(TooSoon);
    store.lastGift = now();
    // The receiver's hour of waiting begins as after a regular round. The officer's name marks the
    // log entry as his gift.
    serve(store, ask.itemId, ask.roleId, p.name(), a);
    a.reply(Reply{Done, queuesOf(store, a.world)});
}

static void readLog(const Player& p, const STRUCT_NCS_FAMILY_GET_BOOTY_LOG_REQUEST&, Answer& a) {
    if (const Guild* guild = guildOrRefusal(p, a)) a.reply(STRUCT_NCS_FAMILY_GET_BOOTY_LOG_RESPONSE{storeOf(*guild, a).log});
}

// ---- The rest of the guild

static void lordQueues(int32_t lordId, const Guild& guild, Answer& a) {
    constexpr size_t longestQueue = 3;
    // Guilds without accounts are passed over before the dice are thrown.
    if (accountsIn(guild, a.world).empty() || !a.dice.percent(30)) return;
    BootyStore& store = storeOf(guild, a);
    // The draw below needs at least one shelf.
    if (store.shelves.empty()) return;
    auto shelf = std::next(store.shelves.begin(), a.dice.below(int(store.shelves.size())));
    if (shelf->second.queue.size() >= longestQueue) return;
    // Only after the length check, so that a lord who finds the drawn queue full keeps his old
    // place.
    leaveQueues(store, lordId);
    shelf->second.queue.push_back(lordId);
}

static void left(Player& p, const Guild& guild, Answer& a) {
    // The leaver still counts among the members here, so 1 means that nobody stays and the store
    // goes too.
    if (guild.members.size() == 1) a.world.kept<GuildStores>().erase(guild.id);
    else leaveQueues(storeOf(guild, a), p.id);
}

ANSWERS(look, apply, giveSooner, readLog)
HOOKS(everyAlsoWhileOff(round, serveAll), onLordVisits(lordQueues), onGuildLeft(left))

}    // namespace server

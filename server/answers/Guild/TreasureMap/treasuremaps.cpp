// Members of a guild who dig for treasures together. Whoever publishes a map takes no seat of the party that he looks for.
#include "Classes/public/TreasureMaps.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "protocol/treasuremap.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/mail.h"

namespace server {

namespace {

// The number comes with the request, and join refuses any other. It is stored with the digger, so
// that giveUp knows in which currency to pay him back.
enum Payment : int32_t { ByCoins, ByIngots };

// What he paid is kept here, so a refund doesn't depend on the table. For a lord both numbers stay
// 0, and giveUp passes him over.
struct Digger {
    int32_t roleId{}, payment{}, price{};
    FIELDS(roleId, payment, price)
};

// A party is open until its diggers fill the seats, and from then on it waits for its players to
// claim. The publisher isn't among the diggers, so every check on membership has to look at both.
struct Hunt {
    int32_t id{}, publisher{}, kind{}, mapItemId{}, time{};
    std::vector<Digger> diggers;
    std::vector<int32_t> claimed;    // by these accounts
    FIELDS(id, publisher, kind, mapItemId, time, diggers, claimed)

    bool isFull() const { return std::ssize(diggers) == maps::seatsOf(kind); }
    bool has(int32_t roleId) const { return publisher == roleId || std::ranges::count(diggers, roleId, &Digger::roleId); }
    // Three things must hold: the party is full, he belongs to it, and he hasn't claimed yet. Both
    // claim and sendShares ask this, so a share that has been claimed isn't mailed as well.
    bool waitsFor(int32_t roleId) const { return isFull() && has(roleId) && !std::ranges::count(claimed, roleId); }
    // Lords don't claim, so they are left out here. Otherwise a full party with one lord in it
    // would stay on the board until clearOldHunts.
    bool waitsForPlayers() const {
        const auto lacks = [&](int32_t roleId) { return !isLord(roleId) && waitsFor(roleId); };
        return lacks(publisher) || std::ranges::any_of(diggers, lacks, &Digger::roleId);
    }
};

struct Hunts {
    // Counts for all guilds together, so an id is unique among them. timeIsUp relies on that, as
    // its alarm carries the id and no guild.
    int32_t last{};    // id
    std::map<int64_t, std::vector<Hunt>> byGuild;
    FIELDS(last, byGuild)
};

// Kept for each player, the oldest entry first. remember holds it to 50 entries.
struct HuntHistory {
    std::vector<TreasurMapHistroyItems> hunts;
    FIELDS(hunts)
};

// Sets the alarm and the countdown that members see, and tells passHour which parties are too
// large to fill with one lord an hour.
constexpr Seconds timeToJoin = 8h;

// The numbers count on from the first, so PartyFull is 738002 and NoGuild 738006. A new value in
// between would shift those after it; NoIngots stands apart with 3.
enum : int32_t { NoParty = 738001, PartyFull, InParty, NoGuildCoins, NoTreasure, NoGuild, NoIngots = 3 };

}    // namespace

KEPT(Hunts, "treasurehunts")
KEPT(HuntHistory, "treasurehistory")

static void timeIsUp(int64_t huntId, Answer&);
static const Alarm end{"treasurehunt", timeIsUp};

static Hunt& publish(const Guild& guild, Hunt hunt, Answer& a) {
    Hunts& all = a.world.kept<Hunts>();
    hunt.id = ++all.last;
    // Counts from the hunt's own time and not from now: a party dated 25 minutes back ends 25
    // minutes sooner.
    end.set(a.world, hunt.id, hunt.time + int32_t(timeToJoin.count()));
    // The reference points into the guild's list and holds until the next party is published
    // there, which may move the list.
    return all.byGuild[guild.id].emplace_back(std::move(hunt));
}

static const std::vector<Hunt>& huntsOf(const Guild& guild, const World& world) {
    // One empty list for all guilds without an entry, so a reference can be returned and reading
    // adds nothing to the map.
    static const std::vector<Hunt> none;
    const auto* hunts = findIn(world.kept<Hunts>().byGuild, guild.id);
    return hunts ? *hunts : none;
}

// Finds a party in his present guild only. After he leaves, its id gives null here, even if he has
// a seat in it.
static const Hunt* huntWith(const Player& p, int32_t id) {
    const Guild* guild = guildOf(p);
    if (!guild) return nullptr;
    const std::vector<Hunt>& hunts = huntsOf(*guild, p.world);
    const auto found = std::ranges::find(hunts, id, &Hunt::id);
    return found == hunts.end() ? nullptr : &*found;
}

static Hunt& toChange(const Hunt& hunt, const Player& p, Answer& a) {
    // The hunt must come from huntWith for the same player. The result of the search isn't
    // checked, so a hunt of another guild would be undefined behaviour.
    return *std::ranges::find(a.world.kept<Hunts>().byGuild[guildOf(p)->id], hunt.id, &Hunt::id);
}

// ---- What members see

static TreamsureMapItems entryOf(const Hunt& hunt, const Player& viewer) {
    const Player* publisher = viewer.world.player(hunt.publisher);
    // `closed` is about the viewer: he has claimed his share, whatever the others did. The seconds
    // left stop at 0; a party published 1500 seconds ago shows 28800 - 1500 = 27300.
    TreamsureMapItems entry{.mapId = hunt.id,
                            .publisher = publisher ? publisher->name() : "",
                            .kind = hunt.kind,
                            .closed = std::ranges::count(hunt.claimed, viewer.id) > 0,
                            .publisherId = hunt.publisher,
                            .time = hunt.time,
                            .secondsLeft = std::max(hunt.time + int32_t(timeToJoin.count()) - now(), 0),
                            .mapItemId = hunt.mapItemId,
                            .headId = publisher ? publisher->value(RV_HEAD) : 0};
    // The publisher isn't among these names, as he has his own field.
    for (const Digger& digger : hunt.diggers)
        if (const Player* member = viewer.world.player(digger.roleId)) entry.members.push_back(member->name());
    return entry;
}

static bool treasureWaitsFor(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild && std::ranges::any_of(huntsOf(*guild, p.world), [&](const Hunt& hunt) { return hunt.waitsFor(p.id); });
}

// The role sync tells the same.
static void tellWhetherOneWaits(Player& p, bool waits, Answer& a, bool announce = false) {
    // Changed together with the push, so that a later role sync and this message agree.
    p.role().treasureMap.ended = waits;
    a.to(p).push(NS_ROLE_TREASUREMAP_FINISH_RESPONSE{waits, announce});
}

static void remember(Player& p, const Hunt& hunt, bool complete) {
    constexpr size_t longest = 50;
    std::vector<TreasurMapHistroyItems>& hunts = p.kept<HuntHistory>().hunts;
    // The oldest entry goes before the new one comes, so the list stays at 50.
    if (hunts.size() >= longest) hunts.erase(hunts.begin());
    const auto digger = std::ranges::find(hunt.diggers, p.id, &Digger::roleId);
    // The publisher isn't a digger, so his entry shows payment 0 and price 0.
    const Digger own = digger == hunt.diggers.end() ? Digger() : *digger;
    hunts.push_back({hunt.publisher != p.id, complete, own.payment, own.price, now(), hunt.mapItemId, hunt.kind});
}

// ---- How a hunt ends

static void tellComplete(const Hunt& hunt, Answer& a) {
    // Who is offline isn't told here; greet works it out again when he logs in.
    for (Player* member : a.world.online())
        if (hunt.has(member->id) && huntWith(*member, hunt.id))    // he may have left the guild
            tellWhetherOneWaits(*member, true, a, true);
}

static void giveUp(const Hunt& hunt, Answer& a) {
    const auto sendBack = [&](int32_t roleId, const Amount& price) {
        // Lords paid nothing and get nothing back.
        Player* member = isLord(roleId) ? nullptr : a.world.player(roleId);
        if (!member) return;
        remember(*member, hunt, false);
        deliverGoods(*member, "Too few companions", "The party for a treasure was too small. You get back what you gave.",
                     {price}, a, "Your guild");
    };
    // The publisher gets his map back and the diggers what they paid, each in his own currency.
    sendBack(hunt.publisher, items(hunt.mapItemId, 1));
    for (const Digger& digger : hunt.diggers)
        sendBack(digger.roleId, digger.payment == ByCoins ? guildCoins(digger.price) : ingots(digger.price));
}

static void timeIsUp(int64_t huntId, Answer& a) {
    for (auto& [guildId, hunts] : a.world.kept<Hunts>().byGuild) {
        const auto hunt = std::ranges::find(hunts, int32_t(huntId), &Hunt::id);
        // The alarm isn't taken back when a party fills, so a full one is passed over here and its
        // treasure stays. If the party is gone already, nothing happens.
        if (hunt == hunts.end() || hunt->isFull()) continue;
        // A copy, as the erase destroys the party while giveUp still needs its diggers. Returning
        // at once also ends the walk over the list that has just changed.
        const Hunt ended = *hunt;
        hunts.erase(hunt);
        return giveUp(ended, a);
    }
}

static Amount shareOf(const Hunt& hunt, int32_t roleId) {
    const TreasureMapTableData* map = TreasureMapTableData::getById(hunt.mapItemId);
    // If the table has no such map, the share is nothing at all, but the callers still get an
    // Amount.
    if (!map) return items(0, 0);
    return items(map->itemId, hunt.publisher == roleId ? maps::publisherCount(*map, hunt.kind) : map->joinerCount);
}

// By mail, to all who haven't claimed them.
static void sendShares(const Hunt& hunt, Answer& a) {
    // Goes through all accounts, online or not, and doesn't ask for the guild: who has left it
    // since still gets his share by mail.
    for (Player* p : a.world.accounts()) {
        if (!hunt.waitsFor(p->id)) continue;
        remember(*p, hunt, true);
        deliverGoods(*p, "Your treasure", "It has waited for you long enough.", {shareOf(hunt, p->id)}, a, "Your guild");
    }
}

static void clearOldHunts(Answer& a) {
    // Counted from the time of publishing, not from when the party filled. One that fills after 7
    // hours is kept for 65 more, and then until the next new day.
    constexpr Seconds kept = Days(3);
    for (auto& [guildId, hunts] : a.world.kept<Hunts>().byGuild)
        std::erase_if(hunts, [&](const Hunt& hunt) {
            // Open parties aren't touched here, however old; their alarm ends them. The test runs
            // once for each hunt, so sending the mail from within it sends it once.
            const bool old = hunt.isFull() && hunt.time + kept.count() <= now();
            if (old) sendShares(hunt, a);
            return old;
        });
    // The shares just mailed no longer wait, so the marks of those online are worked out anew.
    for (Player* p : a.world.online()) tellWhetherOneWaits(*p, treasureWaitsFor(*p), a);
}

// ---- The rest of the guild

static int32_t drawMap(Dice& dice) {
    std::vector<int32_t> all;
    for (const auto& [id, map] : TreasureMapTableData::dataMap) all.push_back(id);
    // The lower of two draws favours the front of the list. With 4 maps the first comes up in 7 of
    // 16 cases and the last in 1 of 16. An empty table gives 0.
    return all.empty() ? 0 : all[size_t(std::min(dice.below(int(all.size())), dice.below(int(all.size()))))];
}

static std::vector<int32_t> lordsOf(const Guild& guild) {
    std::vector<int32_t> lords;
    for (const auto& [roleId, member] : guild.members)
        if (isLord(roleId)) lords.push_back(roleId);
    return lords;
}

// Adds a lord who isn't in this party yet, be it as publisher or digger. False means that the
// party is full or no such lord is left, and then nothing has changed.
static bool lordJoins(const Guild& guild, Hunt& hunt, Dice& dice) {
    std::vector<int32_t> free = lordsOf(guild);
    std::erase_if(free, [&](int32_t lord) { return hunt.has(lord); });
    if (free.empty() || hunt.isFull()) return false;
    hunt.diggers.push_back({dice.oneOf(free)});
    return true;
}

// A dozen look for companions, or one of each lord where there are fewer.
static int32_t partiesWanted(const Guild& guild) { return std::min(12, int32_t(lordsOf(guild).size())); }
static int32_t openParties(const Guild& guild, const World& world) {
    return int32_t(std::ranges::count(huntsOf(guild, world), false, &Hunt::isFull));
}

// Until somebody looks, the guild has no board. One seat is left in the first of these parties, and more in the others.
static void fillBoard(const Guild& guild, Answer& a) {
    constexpr int32_t few = 3, minutesApart = 25;
    if (openParties(guild, a.world) >= few) return;
    const std::vector<int32_t> lords = lordsOf(guild);
    // Has dice of its own, seeded from the guild and the last id, so the board follows from these
    // two and leaves the answer's dice alone.
    Dice dice(uint64_t(guild.id + a.world.kept<Hunts>().last));
    // partiesWanted is at most the number of lords, so the index below stays within the list and
    // each party gets another publisher. The first is dated 25 minutes back and a twelfth 300,
    // which still leaves it 180 of its 480 minutes.
    for (int32_t i = 0; i < partiesWanted(guild); ++i) {
        Hunt& hunt = publish(guild,
                             {.publisher = lords[size_t(i)],
                              .kind = i % int32_t(maps::seats.size()),
                              .mapItemId = drawMap(dice),
                              .time = now() - (i + 1) * minutesApart * 60},
                             a);
        // With 5 seats, `most` is 4: the first party gets up to 4 lords and the others 0 to 3,
        // which leaves these at least two seats. Fewer join if the guild runs out of lords.
        const int most = maps::seatsOf(hunt.kind) - 1;
        for (int joined = i == 0 ? most : dice.below(most); joined > 0; --joined) lordJoins(guild, hunt, dice);
    }
}

static void announce(const Guild& guild, const Hunt& hunt, Answer& a) {
    for (const Player* member : accountsIn(guild, a.world))
        if (member->id != hunt.publisher) a.to(*member).push(MessageId::TreasureMapAnnounced, None{});
}

static void lordPublishes(const Guild& guild, Answer& a) {
    const std::vector<int32_t> lords = lordsOf(guild);
    // Has to stand before the draw, as there is nobody to choose from in an empty list.
    if (lords.empty()) return;
    const Hunt hunt{.publisher = a.dice.oneOf(lords),
                    .kind = a.dice.below(int(maps::seats.size())),
                    .mapItemId = drawMap(a.dice),
                    .time = now()};
    announce(guild, publish(guild, hunt, a), a);
}

static void passHour(Answer& a) {
    for (auto& [guildId, hunts] : a.world.kept<Hunts>().byGuild) {
        const Guild* guild = findIn(guildsOf(a.world), guildId);
        // The entry of a guild that isn't found is left as it is.
        if (!guild) continue;
        for (Hunt& hunt : hunts) {
            // This result speaks for the second try as well: if no lord could join now, none can
            // join right after.
            const bool joined = lordJoins(*guild, hunt, a.dice);
            // One an hour would never fill a party that has more seats than hours.
            if (maps::seatsOf(hunt.kind) > timeToJoin / 1h && a.dice.percent(50)) lordJoins(*guild, hunt, a.dice);
            // Asks for `joined` too, so that a party which was full before isn't announced again
            // every hour.
            if (joined && hunt.isFull()) tellComplete(hunt, a);
        }
        // Full parties go once no player has a share to claim. This comes after the loop over the
        // hunts and before new ones are published, since both change the same list.
        std::erase_if(hunts, [](const Hunt& hunt) { return hunt.isFull() && !hunt.waitsForPlayers(); });
        while (openParties(*guild, a.world) < partiesWanted(*guild)) lordPublishes(*guild, a);
    }
}

// ---- Answers

static void open(const Player& p, const NCS_ROLE_TREASUREMAP_OPEN_REQUEST&, Answer& a) {
    using Reply = NCS_ROLE_TREASUREMAP_OPEN_RESPONSE;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{NoGuild});
    // Comes before the list is read, so that the first look already shows parties.
    fillBoard(*guild, a);
    Reply reply;
    for (const Hunt& hunt : huntsOf(*guild, a.world)) reply.maps.push_back(entryOf(hunt, p));
    a.reply(reply);
}

static void look(const Player& p, const NSC_ROLE_TREASUREMAP_REFRESH_JOB_REQUEST& ask, Answer& a) {
    using Reply = NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE;
    const Hunt* hunt = huntWith(p, ask.mapId);
    if (!hunt) return a.refuse(Reply{NoParty});
    // A full party can be seen by its own members alone, who still need it to claim.
    if (hunt->isFull() && !hunt->has(p.id)) return a.refuse(Reply{PartyFull});
    a.reply(Reply{0, entryOf(*hunt, p)});
}

static void publishOwn(Player& p, const NCS_ROLE_TREASUREMAP_PUBLISH_REQUEST& ask, Answer& a) {
    using Reply = NCS_ROLE_TREASUREMAP_PUBLISH_RESPONSE;
    constexpr int32_t noMap = -1;
    const Guild* guild = guildOf(p);
    const ROLE_ITEM_INFO* thing = p.item(ask.uuid);
    const int32_t itemId = thing ? thing->itemId : 0;
    if (!guild) return a.refuse(Reply{NoGuild});
    // Paying comes last in this chain, so the map item is taken only when the item is a treasure
    // map and the kind has seats.
    if (!TreasureMapTableData::getById(itemId) || maps::seatsOf(ask.kind) == 0 || !pay(p, {piece(ask.uuid)}, a))
        return a.refuse(Reply{noMap});
    announce(*guild, publish(*guild, {.publisher = p.id, .kind = ask.kind, .mapItemId = itemId, .time = now()}, a), a);
    a.reply(Reply{});
}

// The price is the table's, whatever the request says.
static void join(Player& p, const NCS_ROLE_TREASUREMAP_JOIN_REQUEST& ask, Answer& a) {
    using Reply = NCS_ROLE_TREASUREMAP_JOIN_RESPONSE;
    const auto refuse = [&](int32_t why) { a.refuse(Reply{.result = why}); };
    const Hunt* hunt = huntWith(p, ask.mapId);
    const TreasureMapTableData* map = hunt ? TreasureMapTableData::getById(hunt->mapItemId) : nullptr;
    // Also covers a party that isn't in his guild, as huntWith finds none then.
    if (!map || (ask.payment != ByCoins && ask.payment != ByIngots)) return refuse(NoParty);
    if (hunt->has(p.id)) return refuse(InParty);
    if (hunt->isFull()) return refuse(PartyFull);
    const bool coins = ask.payment == ByCoins;
    const int32_t price = coins ? map->coinPrice : map->ingotPrice;
    // Comes after the checks for membership and free seats, so a refused player has paid nothing.
    if (!pay(p, {coins ? guildCoins(price) : ingots(price)}, a)) return refuse(coins ? NoGuildCoins : NoIngots);

    Hunt& joined = toChange(*hunt, p, a);
    // Keeps the price that he paid, which giveUp returns if the party doesn't fill.
    joined.diggers.push_back({p.id, ask.payment, price});
    did(p, Deed::TreasureMapJoin, 1, a);
    a.reply(Reply{.map = entryOf(joined, p)});
    // The last seat makes the treasure ready for everybody at once, the joiner included, and he
    // hears of it after his reply.
    if (joined.isFull()) tellComplete(joined, a);
}

static void claim(Player& p, const NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST& ask, Answer& a) {
    using Reply = NSC_ROLE_TREASUREMAP_GET_REWARDS_RESPONSE;
    const Hunt* hunt = huntWith(p, ask.mapId);
    if (!hunt || !hunt->waitsFor(p.id)) return a.refuse(Reply{.result = NoTreasure});
    // Marked before the goods are given, so that a second request finds no treasure. `hunt` points
    // to the same entry and sees the mark too.
    toChange(*hunt, p, a).claimed.push_back(p.id);
    const Amount share = shareOf(*hunt, p.id);
    const Rewards rewards = give(p, {share}, a);
    remember(p, *hunt, true);
    // Another party may still owe him a share, so the mark is worked out anew and not simply
    // cleared.
    tellWhetherOneWaits(p, treasureWaitsFor(p), a);
    a.reply(
        Reply{.itemId = int32_t(share.id), .count = int32_t(share.count), .uuid = rewards.empty() ? 0 : rewards.front().uuid});
}

static void readHistory(const Player& p, const NCS_ROLE_TREASUREMAP_HISTORY_RESQUEST&, Answer& a) {
    a.reply(NCS_ROLE_TREASUREMAP_HISTORY_RESPONSE{p.kept<HuntHistory>().hunts});
}

// The role sync tells what the man in the street knows.
static void greet(Player& p, Answer& a) {
    const Guild* guild = guildOf(p);
    // Compares with the time of publishing. Parties that fillBoard dates back count as new only if
    // he was last seen before that time.
    const auto isNew = [&](const Hunt& hunt) { return hunt.time > lastSeen(p); };
    p.role().treasureMap = {.state = guild && std::ranges::any_of(huntsOf(*guild, a.world), isNew), .ended = treasureWaitsFor(p)};
}

// What he has dug for there waits until he comes back, or goes to him by mail.
static void joined(Player& p, const Guild&, Answer& a) { tellWhetherOneWaits(p, treasureWaitsFor(p), a); }

// With its last member a guild ends, and what is still due goes out.
static void left(Player& p, const Guild& guild, Answer& a) {
    tellWhetherOneWaits(p, false, a);
    // The member who leaves is still counted, so 1 means that he is the last.
    if (guild.members.size() > 1) return;
    for (const Hunt& hunt : huntsOf(guild, a.world)) {
        // Full parties pay out their shares and open ones return what was paid, as when their time
        // is up.
        if (hunt.isFull()) sendShares(hunt, a);
        else giveUp(hunt, a);
    }
    // Comes after the loop, which reads this very list. Alarms that are still set find no hunt
    // later and do nothing.
    a.world.kept<Hunts>().byGuild.erase(guild.id);
}

ANSWERS(open, look, publishOwn, join, claim, readHistory)
HOOKS(onLogin(greet), onZoneNewDay(clearOldHunts), everyAlsoWhileOff(1h, passHour), onGuildJoined(joined), onGuildLeft(left))

}    // namespace server

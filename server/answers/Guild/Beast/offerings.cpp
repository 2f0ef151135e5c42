// Offerings to the beasts of a guild. Their prestige is the guild's, and so are their stars; the boxes of the day are the
// member's.
#include "server/answers/Guild/Beast/offerings.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Building.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/guildfight.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/goods.h"

namespace server {

namespace {

// Takes members' offerings to three beasts and turns each into prestige for the guild's beast and
// progress towards the member's own boxes. offer() makes all its checks, takes the price, counts
// the offering and hands the gain to raise(), which stores the prestige and tells the online
// members when a star is reached. stateFor() builds the page from both records, so changes must be
// stored before tell() is called. The member's record is emptied each day, while the prestige
// stays until the last member leaves. Visiting lords add prestige too, through the same raise().
constexpr int32_t beasts = 3, boxes = 4, freeOfferings = 5;
constexpr Seconds betweenFreeOnes = 10min;

// A guild has no entry until raise() writes one. Read it through beastPrestigeOf(), which works
// out the numbers for that case.
struct BeastPrestige : std::map<int64_t, std::vector<int32_t>> {};    // by guild: of each beast

struct Offerings {
    // The first two are counts, the third is the time of the last free offering.
    int32_t free{}, paid{}, lastFree{};    // today
    int32_t boxExp{}, boxesTaken{};        // the last has a bit for each box
    FIELDS(free, paid, lastFree, boxExp, boxesTaken)
};

}    // namespace

KEPT(BeastPrestige, "beastprestige")
KEPT(Offerings, "beastofferings")

// The guilds with which a zone begins have made offerings for years.
std::vector<int32_t> beastPrestigeOf(const Guild& guild, const World& world) {
    if (const auto* kept = findIn(world.kept<BeastPrestige>(), guild.id)) return *kept;
    // A guild founded after the zone opened starts from 0. For an older one, 600 exp gives 40, 30
    // and 20. The list must have one number for each beast, as others index it by type.
    const int32_t past = guild.founded > zoneOpened(world) ? 0 : guild.level().exp;
    return {past / 15, past / 20, past / 30};
}

static int32_t paidOfferings(const Player& p) {
    // Without a row for his VIP value he has no paid offerings.
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    return vip ? vip->beastFeedings : 0;
}

static int32_t secondsToFree(const Offerings& today) {
    return std::max(today.lastFree + int32_t(betweenFreeOnes.count()) - now(), 0);
}

static STRUCT_NS_FAMILY_SS_ASK_DATA stateFor(const Player& p) {
    STRUCT_NS_FAMILY_SS_ASK_DATA state;
    const Guild* guild = guildOf(p);
    // Outside a guild the state keeps its defaults.
    if (!guild) return state;
    const Offerings& today = p.kept<Offerings>();
    for (const int32_t prestige : beastPrestigeOf(*guild, p.world)) state.beasts.push_back({prestige});
    state.boxExp = today.boxExp;
    state.boxesTaken = today.boxesTaken;
    state.silverLeft = freeOfferings - today.free;
    state.freeSeconds = secondsToFree(today);
    // The limit follows his VIP value, so it is kept from going negative should he have paid for
    // more than it allows.
    state.goldLeft = std::max(paidOfferings(p) - today.paid, 0);
    return state;
}

static void tell(const Player& p, Answer& a) { a.to(p).push(stateFor(p)); }

// A new star strengthens all members.
static void raise(const Guild& guild, int32_t type, int32_t by, Answer& a) {
    // Works on a copy and stores the whole list, which also fixes the starting numbers of a guild
    // that had no entry.
    std::vector<int32_t> prestige = beastPrestigeOf(guild, a.world);
    int32_t& raised = prestige.at(size_t(type));
    // Taken before the count, because raised changes in place. A star is new when the prestige
    // leads to another row than before.
    const SSStarTableData* before = RoleAssist::getSSStarData(raised);
    countOn(raised, by);
    const bool newStar = RoleAssist::getSSStarData(raised) != before;
    // Must come before the members are told, since their state is read from here.
    a.world.kept<BeastPrestige>()[guild.id] = prestige;
    if (!newStar) return;
    for (const Player* member : accountsIn(guild, a.world))
        if (a.world.isOnline(*member)) tell(*member, a);
}

// The boxes of the day can still be filled by offerings to another beast, as long as one grows.
static bool bringsNothing(const Guild& guild, int32_t type, const Player& p) {
    const auto hasAllStars = [](int32_t prestige) {
        // The largest possible prestige leads to the last row, so whoever shares that row can gain
        // no more stars.
        return RoleAssist::getSSStarData(prestige) == RoleAssist::getSSStarData(INT32_MAX);
    };
    const std::vector<int32_t> prestige = beastPrestigeOf(guild, p.world);
    // Row 4 is the last box of the first beast, and openBox() takes the marks for all beasts from
    // those first four rows.
    const SSBoxTableData* last = SSBoxTableData::getById(boxes);
    // While one beast can still grow, paying for a grown one is refused, since the other fills the
    // boxes as well. When all are grown, any will do until the last box is reached.
    const bool fillsBoxes = std::ranges::all_of(prestige, hasAllStars) && last && p.kept<Offerings>().boxExp < last->need;
    return hasAllStars(prestige.at(size_t(type))) && !fillsBoxes;
}

// ---- Answers

static void look(const Player& p, const STRUCT_NC_FAMILY_SS_ASK_DATA&, Answer& a) { a.reply(stateFor(p)); }

// For its red dot.
static void tellFreeAgain(int64_t roleId, Answer& a) {
    if (const Player* p = a.world.player(int32_t(roleId))) tellGuild(*p, a);
}
static const Alarm nextFree{"freeOffering", tellFreeAgain};

static void count(const Player& p, const STRUCT_NC_FAMILY_SS_ASK_FEED& ask, Answer& a) {
    const Offerings& today = p.kept<Offerings>();
    a.reply(STRUCT_NS_FAMILY_SS_ASK_FEED{.type = ask.type, .silverUsed = today.free, .goldUsed = today.paid});
}

static void offer(Player& p, const STRUCT_NC_FAMILY_SS_FEED& ask, Answer& a) {
    enum : int32_t { NoBeast = -1, NoGuild = -2, Closed = -3, NoneLeft = -5, TooSoon = -6, TooPoor = -7, Grown = -8 };
    enum : int32_t { Paid, Free };
    constexpr int chanceOfDouble = 20;
    using Reply = STRUCT_NS_FAMILY_SS_FEED;
    const Guild* guild = guildOf(p);
    Offerings& today = p.kept<Offerings>();
    const bool free = ask.kind == Free;
    const auto refuse = [&](int32_t why) { a.refuse(Reply{ask.type, why}); };
    if (!guild) return refuse(NoGuild);
    // Kinds other than 0 and 1 are refused here, so below this line whatever isn't free is paid.
    if (ask.type < 0 || ask.type >= beasts || (!free && ask.kind != Paid)) return refuse(NoBeast);
    if (!guild->hasOpened(Building::GuildBeastPrayer)) return refuse(Closed);
    if (free ? today.free >= freeOfferings : today.paid >= paidOfferings(p)) return refuse(NoneLeft);
    if (free && secondsToFree(today) > 0) return refuse(TooSoon);
    // Only paid offerings are stopped; a free one to a grown beast goes through.
    if (!free && bringsNothing(*guild, ask.type, p)) return refuse(Grown);
    // The price depends on how many he has paid for today: after two, the third takes row 3.
    const SSFeedTableData* price = free ? nullptr : SSFeedTableData::getById(today.paid + 1);
    // The last check, because it takes the ingots. A missing price row is answered in the same way
    // as too few ingots.
    if (!free && (!price || !pay(p, {ingots(price->cost)}, a))) return refuse(TooPoor);

    ++(free ? today.free : today.paid);
    if (free) {
        today.lastFree = now();
        // Rings when the wait is over, so that he hears of it without asking.
        nextFree.set(a.world, p.id, now() + int32_t(betweenFreeOnes.count()));
    }
    const bool twice = a.dice.percent(chanceOfDouble);
    // A free offering gives 10 or 20, a paid one 20 or 40. The same gain goes to his boxes and to
    // the beast.
    const int32_t gain = (free ? 10 : 20) * (twice ? 2 : 1);
    today.boxExp += gain;
    raise(*guild, ask.type, gain, a);
    did(p, Deed::GuildBeastOffer, 1, a);
    tellGuild(p, a);    // for its red dot
    tell(p, a);         // before the reply: it would end the beast's answer
    a.reply(Reply{ask.type, 0, twice, gain, gain});
}

static void openBox(Player& p, const STRUCT_NC_FAMILY_SS_TAKE_BOX& ask, Answer& a) {
    enum : int32_t { NoBox = -1, NoGuild = -2, TooSoon = -4, Taken = -5 };
    using Reply = STRUCT_NS_FAMILY_SS_TAKE_BOX;
    Offerings& today = p.kept<Offerings>();
    if (!guildOf(p)) return a.refuse(Reply{0, NoGuild});
    if (ask.box < 0 || ask.box >= beasts * boxes) return a.refuse(Reply{0, NoBox});
    // Boxes are numbered through all beasts, four to each. Box 6 is place 2 of beast 1: its drops
    // come from row 7, but the progress it needs from row 3.
    const int32_t place = ask.box % boxes;
    const SSBoxTableData *box = SSBoxTableData::getById(ask.box + 1), *mark = SSBoxTableData::getById(place + 1);
    if (!box || !mark || box->drops.empty()) return a.refuse(Reply{0, NoBox});
    if (today.boxExp < mark->need) return a.refuse(Reply{0, TooSoon});
    // The bit belongs to the place and not to the beast, so after box 2 he can't take 6 or 10 on
    // the same day.
    if (today.boxesTaken >> place & 1) return a.refuse(Reply{0, Taken});
    today.boxesTaken |= 1 << place;
    // Ten levels share a drop: level 37 takes index 3, and levels beyond the list take its last.
    // The list was found not to be empty above; otherwise size() - 1 would wrap.
    const size_t band = std::min(size_t(std::max(p.level(), 0) / 10), box->drops.size() - 1);
    const Rewards rewards = giveDrop(p, box->drops[band], a);
    tell(p, a);
    a.reply(Reply{0, 0, rewards});
}

// ---- What others hear

static void showNews(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) {
    const Offerings& today = p.kept<Offerings>();
    data.flags[GuildNews::BeastPrayer] = today.free < freeOfferings && secondsToFree(today) == 0;
}

static void newDay(Player& p, Answer& a) {
    // This clears the time of the last free offering too, so yesterday's wait doesn't reach into
    // the new day.
    p.kept<Offerings>() = {};
    tell(p, a);
}

static void lordOffers(int32_t, const Guild& guild, Answer& a) {
    // Worth as much as a free offering that isn't doubled, but it fills nobody's boxes.
    if (guild.hasOpened(Building::GuildBeastPrayer)) raise(guild, a.dice.below(beasts), 10, a);
}

static void joined(Player& p, const Guild&, Answer& a) { tell(p, a); }

static void left(Player& p, const Guild& guild, Answer& a) {
    // An empty state takes the guild's beasts off his page.
    a.to(p).push(STRUCT_NS_FAMILY_SS_ASK_DATA{});
    // A list of one means that the last member is going, so nobody is left to use the prestige.
    if (guild.members.size() == 1) a.world.kept<BeastPrestige>().erase(guild.id);
}

ANSWERS(look, count, offer, openBox)
HOOKS(afterRoleSync(tell), completesGuildData(showNews), onNewDay(newDay), onLordVisits(lordOffers), onGuildJoined(joined),
      onGuildLeft(left))

}    // namespace server

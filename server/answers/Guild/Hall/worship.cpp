// Members worship each other: it pays guild coins, and leaves silver for the other.
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/Whole.h"
#include "server/Deeds.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/answers/Guild/Hall/lords.h"
#include "server/whoIs.h"

namespace server {

namespace {

struct Worship {
    // What he has given, while the next two are what he has got from others.
    int32_t doneToday{};
    int32_t received{}, silver{};    // since he last collected
    FIELDS(doneToday, received, silver)
};

}    // namespace

KEPT(Worship, "guildworship")

constexpr int32_t noGuild = -1;

// Half of what it costs in silver, and three times that for ingots.
static void leaveSilver(Player& worshipped, const FansTableData& price, bool withSilver, Answer& a) {
    // Lords never collect, so nothing is kept for them.
    if (isLord(worshipped.id)) return;
    Worship& his = worshipped.kept<Worship>();
    ++his.received;
    // At a price of 1000 silver he gets 500, or 1500 if it was done for ingots. The sum is worked
    // out with fractions and made whole again.
    his.silver = toInt(his.silver + price.silver * (withSilver ? 0.5 : 1.5));
    if (a.world.isOnline(worshipped)) tellGuild(worshipped, a);
}

static void worship(Player& p, const STRUCT_NC_FAMILY_FANS& ask, Answer& a) {
    enum : int32_t { NoMember = -3, NoneLeft = -5, TooLow = -6, NoPrice = -7, NoSilver = -8, NoIngots = -9, NoVip = -10 };
    using Reply = STRUCT_NS_FAMILY_FANS;
    const Guild* guild = guildOf(p);
    if (!guild) return a.refuse(Reply{noGuild});
    const std::vector<CSFamilyerData> members = membersOf(*guild, a.world);
    const auto other = std::ranges::find(members, ask.roleId, &CSFamilyerData::roleId);
    const VipTableData* vip = VipTableData::getById(p.value(RV_VIP));
    // The price goes by the level of the one who worships, and so does the silver that the other
    // gets.
    const FansTableData* price = FansTableData::getById(p.level());
    if (other == members.end()) return a.refuse(Reply{NoMember});
    // A missing VIP entry is refused here, which lets the test for ingots further down read vip
    // without a check.
    if (!vip || p.kept<Worship>().doneToday >= vip->guildPrayers) return a.refuse(Reply{NoneLeft});
    if (!guilds::Worshipable(members, p.id, p.level())(*other)) return a.refuse(Reply{TooLow});
    if (!price) return a.refuse(Reply{NoPrice});
    if (!ask.silver && vip->id < guilds::vipForIngotWorship) return a.refuse(Reply{NoVip});
    // Paying comes after all other tests, so a refusal costs nothing.
    if (!pay(p, {ask.silver ? silver(price->silver) : ingots(price->gold)}, a))
        return a.refuse(Reply{ask.silver ? NoSilver : NoIngots});

    ++p.kept<Worship>().doneToday;
    give(p, {guildCoins(guilds::worshipCoins(ask.silver))}, a);
    leaveSilver(whoIs(a.world, ask.roleId), *price, ask.silver, a);
    did(p, Deed::GuildWorship, 1, a);
    a.reply(Reply{});
}

static void askGifts(const Player& p, const STRUCT_NC_FAMILY_ASK_FANS_DATA&, Answer& a) {
    const Worship& own = p.kept<Worship>();
    a.reply(STRUCT_NS_FAMILY_ASK_FANS_DATA{own.doneToday, own.received, own.silver});
}

static void collect(Player& p, const STRUCT_NC_FAMILI_GET_FANS&, Answer& a) {
    constexpr int32_t nothingWaits = -3;
    using Reply = STRUCT_NS_FAMILI_GET_FANS;
    Worship& own = p.kept<Worship>();
    if (!guildOf(p)) return a.refuse(Reply{noGuild});
    if (own.silver <= 0) return a.refuse(Reply{nothingWaits});
    a.push(STRUCT_NS_FAMILY_ASK_FANS_DATA{own.doneToday, own.received, own.silver});    // more may have come while he read
    // This count also holds off lordWorships, so collecting brings the lords back to a player whom
    // they had given up.
    own.received = 0;
    // The silver is set to 0 in the same step that hands it over, so it can't be collected twice.
    give(p, {silver(std::exchange(own.silver, 0))}, a);
    a.reply(Reply{});
}

// Now and then a lord worships one of the players, but not for ever one who never collects.
static void lordWorships(int32_t lordId, const Guild& guild, Answer& a) {
    // On average one visit in five gets past the dice. At 50 worships not yet collected, those by
    // other members included, lords leave a player alone.
    constexpr int chance = 20, patience = 50;
    const std::vector<Player*> players = accountsIn(guild, a.world);
    if (players.empty() || !a.dice.percent(chance)) return;
    Player& player = *a.dice.oneOf(players);
    if (std::as_const(player).kept<Worship>().received >= patience) return;
    const int level = whoIs(a.world, lordId).level();
    const FansTableData* price = FansTableData::getById(level);
    // The lord picks the leader, or a player of at least his own level; otherwise this visit
    // brings nothing. He pays nothing himself, and the silver goes by his level.
    if (price && (guildLedBy(player) || player.level() >= level)) leaveSilver(player, *price, true, a);
}

static void tell(const Player& p, STRUCT_NS_FAMILY_ASK_FAMILY_DATA& data) {
    data.prayers = p.kept<Worship>().doneToday;
    data.flags[GuildNews::Worship] = p.kept<Worship>().silver > 0;
}

// Silver that waits and its count outlast the day, until he collects.
static void newDay(Player& p, Answer&) { p.kept<Worship>().doneToday = 0; }

ANSWERS(worship, askGifts, collect)
HOOKS(completesGuildData(tell), onNewDay(newDay), onLordVisits(lordWorships))

}    // namespace server

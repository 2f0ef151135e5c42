// Who has won most in the city fights: the running season, the ones before, and what a season's end pays.
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/answers/Pve/cityfights.h"
#include "server/guilds.h"
#include "server/mail.h"
#include "server/masters.h"
#include "server/rankings.h"

namespace server {

namespace {

// Ranks players and rivals by the stars and seconds of their cities, shows those ranks and pays
// for them when a season ends. Totals are worked out anew on each call, from the kept cities for a
// player and by formula for a rival. They are then sorted and turned into rows for a reply or for
// the history. Pages of the running season come straight from that sorting, past seasons from a
// history kept on the world. Only endCitySeason writes the history; the replies read a copy made
// by historyOf.
struct Total {
    int32_t roleId{}, stars{}, seconds{};
};

// Both lists grow together, one entry each per ended season, so the same index means the same
// season in both. An entry holds at most the best twenty.
struct CityHistory {
    std::vector<std::vector<NewPVERoleRank>> newSeasons;    // the oldest first
    std::vector<std::vector<FightPVERoleRank>> dailySeasons;
    FIELDS(newSeasons, dailySeasons)
};

}    // namespace

KEPT(CityHistory, "cityHistory")

// ---- Totals

template<class Cities> static Total sumOf(int32_t roleId, const Cities& cities) {
    // A city without stars adds no time either, so a lost attempt can't worsen a total.
    Total total{roleId};
    for (const auto& [id, city] : cities)
        if (city.stars > 0) {
            total.stars += city.stars;
            total.seconds += city.bestSeconds;
        }
    return total;
}

// As many cities as can be taken by then, and each the better the stronger he is. Another season goes a little otherwise.
static Total ofRival(int32_t roleId, int32_t season, int32_t cities) {
    const Rival rival = *rivalWithId(roleId);
    // Fixed by role and season, so a rival shows the same result on each call. Role 10 in season 3
    // gives (70 + 39) % 17 = 7.
    const int32_t luck = (roleId * 7 + season * 13) % 17;
    const int32_t won = std::max(rival.upTo(cities), 1);
    // With 4 cities won, luck 7, and upTo giving 2 of 5 and 20 of 40, he has 4 * 7 - 3 = 25 stars
    // in 4 * 170 + 7 = 687 seconds.
    return {roleId, won * (5 + rival.upTo(5)) - luck % 4, won * (190 - rival.upTo(40)) + luck};
}

static std::vector<int32_t> rivalsInCities(const World& world) {
    constexpr size_t count = 25;
    const std::vector<int32_t> all = rivalsOf(world);
    std::vector<int32_t> chosen;
    // Takes rivals at even steps through the whole list: of 100 it picks places 0, 4, 8 and so on
    // up to 96. From 25 rivals up, no place is picked twice.
    for (size_t i = 0; i < count && !all.empty(); ++i) chosen.push_back(all[i * all.size() / count]);
    return chosen;
}

// The best first: more stars, or the same in less time.
static std::vector<Total> ranked(const World& world, const CityMode& mode, const Period& period) {
    std::vector<Total> totals;
    for (const Player* p : world.accounts())
        totals.push_back(mode.daily ? sumOf(p->id, p->kept<DailyCities>().state.cities)
                                    : sumOf(p->id, p->kept<NewCities>().state.gates));
    // Players without a star have no rank at all. This comes before the rivals are added, so it
    // sifts only players.
    std::erase_if(totals, [](const Total& t) { return t.stars == 0; });
    // For the daily fight the phase number is the count of open cities. The other fight opens two
    // more per phase: phase 2 gives 2, phase 6 gives 10.
    const int32_t cities = mode.daily ? period.number : 2 * period.number - 2;
    for (const int32_t id : rivalsInCities(world)) totals.push_back(ofRival(id, period.season, cities));
    // Stars are negated so that an ascending sort puts more of them first: 30 stars in 900
    // seconds, then 30 in 950, then 28 in 100. On a full tie the earlier entry stays ahead, so a
    // player stands before a rival.
    std::ranges::stable_sort(totals, {}, [](const Total& t) { return std::pair(-t.stars, t.seconds); });
    return totals;
}

template<class Row> static Row asRow(const World& world, const Total& total) {
    // The role must be known to the world, as the result of player is used without a check.
    auto row = about<Row>(*world.player(total.roleId));
    row.stars = total.stars;
    row.seconds = total.seconds;
    return row;
}

template<class Row> static std::vector<Row> asRows(const World& world, std::span<const Total> totals) {
    std::vector<Row> rows;
    for (const Total& total : totals) rows.push_back(asRow<Row>(world, total));
    return rows;
}

// ---- The running season

template<class Reply, class Row>
static void showPage(const Player& p, const CityMode& mode, int32_t page, int32_t kind, Answer& a) {
    Reply reply{.kind = kind, .page = page};
    // Kinds other than 0 get their kind and page back with no ranks.
    if (kind != 0) return a.reply(reply);
    const std::vector<Total> all = ranked(a.world, mode, citySeasons.at(now()));
    const RankPage ten = tenOf(all.size(), page);
    reply.lastPage = ten.last;
    reply.page = ten.number;
    reply.players = asRows<Row>(a.world, std::span(all).subspan(ten.begin, ten.end - ten.begin));
    // Searched in the whole list, not in the ten shown, so a player sees his own rank on whichever
    // page he opens.
    const auto own = std::ranges::find(all, p.id, &Total::roleId);
    // Stays -1 for a player without a rank, while a ranked one has his real time.
    reply.ownSeconds = -1;
    if (own != all.end()) {
        reply.ownRank = int32_t(own - all.begin()) + 1;
        reply.ownStars = own->stars;
        reply.ownSeconds = own->seconds;
    }
    a.reply(reply);
}

static void newRanks(const Player& p, const STRUCT_NC_ASK_NEW_PVE_RANKLIST& ask, Answer& a) {
    showPage<STRUCT_NS_ASK_NEW_PVE_RANKLIST, NewPVERoleRank>(p, newCities, ask.page, ask.kind, a);
}
static void dailyRanks(const Player& p, const STRUCT_NC_ASK_FIGHT_PVE_RANKLIST& ask, Answer& a) {
    showPage<STRUCT_NS_ASK_FIGHT_PVE_RANKLIST, FightPVERoleRank>(p, dailyCities, ask.page, ask.kind, a);
}

// ---- Past seasons

constexpr size_t kept = 20;    // places

// Before the first one ended here, the rivals had played two.
static CityHistory historyOf(const World& world, int32_t runningSeason) {
    // A copy: the seasons made up below are not stored until endCitySeason writes them back with
    // the first real one. With season 5 running, they are 3 and 4.
    CityHistory history = world.kept<CityHistory>();
    if (!history.newSeasons.empty()) return history;
    for (int32_t season = runningSeason - 2; season < runningSeason; ++season) {
        for (const CityMode& mode : {newCities, dailyCities}) {
            std::vector<Total> totals;
            // 6 and 10 are what ranked works out for phase 6, so these seasons look like ones
            // played to that phase.
            for (const int32_t id : rivalsInCities(world)) totals.push_back(ofRival(id, season, mode.daily ? 6 : 10));
            std::ranges::stable_sort(totals, {}, [](const Total& t) { return std::pair(-t.stars, t.seconds); });
            totals.resize(std::min(totals.size(), kept));
            if (mode.daily) history.dailySeasons.push_back(asRows<FightPVERoleRank>(world, totals));
            else history.newSeasons.push_back(asRows<NewPVERoleRank>(world, totals));
        }
    }
    return history;
}

template<class Reply, class Seasons> static void showSeason(const Seasons& seasons, int32_t kind, int32_t season, Answer& a) {
    // The number is a place in the list counted from 1, not the season's number in the calendar.
    // With three seasons kept, 0 or less asks for the latest, 3, and 4 is answered with 0 and no
    // players.
    Reply reply{.kind = kind, .season = season > 0 ? season : int32_t(seasons.size())};
    if (size_t(reply.season) > seasons.size()) reply.season = 0;
    if (kind == 0 && reply.season > 0) reply.players = seasons[size_t(reply.season) - 1];
    a.reply(reply);
}

static int32_t runningSeason() { return citySeasons.at(now()).season; }
static void newHistory(const Player&, const STRUCT_NC_ASK_NEW_PVE_HISTORY& ask, Answer& a) {
    showSeason<STRUCT_NS_ASK_NEW_PVE_HISTORY>(historyOf(a.world, runningSeason()).newSeasons, ask.kind, ask.season, a);
}
static void dailyHistory(const Player&, const STRUCT_NC_ASK_FIGHT_PVE_HISTORY& ask, Answer& a) {
    showSeason<STRUCT_NS_ASK_FIGHT_PVE_HISTORY>(historyOf(a.world, runningSeason()).dailySeasons, ask.kind, ask.season, a);
}
static void openHistory(const Player&, const STRUCT_NC_NEW_PVE_OPENUI& ask, Answer& a) {
    a.reply(STRUCT_NS_NEW_PVE_OPENUI{0, ask.kind});
}

// ---- The end of a season

static void pay(const World& world, int32_t roleId, int32_t dropId, const char* title, int32_t rank, Answer& a) {
    // No drop for the rank, or a role with an empty account, means no mail. Callers can therefore
    // pass the whole ranking, rivals included.
    Player* p = dropId ? world.player(roleId) : nullptr;
    if (!p || p->account().empty()) return;
    deliverGoods(*p, title, format("The season is over. Rank %d earns this.", rank), roll(dropId), a, "The city fight");
}

// Guilds by what their members have won together.
static void payGuilds(const std::vector<Total>& players, Answer& a) {
    std::vector<std::pair<int32_t, const Guild*>> guilds;
    for (const auto& [id, guild] : guildsOf(a.world)) {
        int32_t stars = 0;
        // Looks through all the totals, not just the kept twenty, so a low-ranked member still
        // helps his guild.
        for (const Total& t : players) stars += guild.members.contains(t.roleId) ? t.stars : 0;
        // A guild without stars takes up no rank.
        if (stars > 0) guilds.emplace_back(stars, &guild);
    }
    std::ranges::stable_sort(guilds, std::greater(), &std::pair<int32_t, const Guild*>::first);
    for (int32_t rank = 1; rank <= int32_t(guilds.size()); ++rank)
        for (const Player* member : accountsIn(*guilds[size_t(rank) - 1].second, a.world))
            pay(a.world, member->id, dropOfRank<NewPveFamilyRankRewardTableData>(rank), "Your guild in the city fight", rank, a);
}

// Each call adds a season to the history and sends the mails, so it must run once per season.
void endCitySeason(int32_t season, Answer& a) {
    // The last moment before the next season starts, so that ranked sees the final phase and its
    // number of cities, even if the clock has already moved on.
    const Period last = citySeasons.at(citySeasons.startOf(season + 1) - 1);
    CityHistory history = historyOf(a.world, season);
    for (const CityMode& mode : {newCities, dailyCities}) {
        const std::vector<Total> all = ranked(a.world, mode, last);
        // Only these go into the history; the loop below pays by the whole list.
        const std::span<const Total> best = std::span(all).first(std::min(all.size(), kept));
        if (mode.daily) history.dailySeasons.push_back(asRows<FightPVERoleRank>(a.world, best));
        else history.newSeasons.push_back(asRows<NewPVERoleRank>(a.world, best));
        int32_t rank = 0;
        for (const Total& t : all) {
            // Places are simply counted, so two with equal results still get different ranks.
            ++rank;
            if (mode.daily)
                pay(a.world, t.roleId, dropOfRank<FightPveRoleRankRewardTableData>(rank), "The daily city fight", rank, a);
            else pay(a.world, t.roleId, dropOfRank<NewPveRoleRankRewardTableData>(rank), "The city fight", rank, a);
        }
        // Guilds are paid once per season, for the fight that isn't daily.
        if (!mode.daily) payGuilds(all, a);
    }
    // Stored after both fights have added their entry, which keeps the two lists equally long.
    a.world.kept<CityHistory>() = std::move(history);
}

ANSWERS(newRanks, dailyRanks, newHistory, dailyHistory, openHistory)

}    // namespace server

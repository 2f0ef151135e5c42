// The leaderboards: who plays in the zone, and its rivals.
#include "Classes/public/RoleAssist.h"
#include "protocol/ranklist.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/answers/Social/flowers.h"
#include "server/guilds.h"
#include "server/mail.h"
#include "server/masters.h"
#include "server/titles.h"

namespace server {

// These numbers are the kinds of list that the game asks for. ByFlowers has to stay the last:
// board() takes anything above it for unknown.
enum : uint8_t { ByPower, Others, ByHero, ByStars, ByFlowers };

static Ranklist_Hero_Details bestHero(const Profile& lord) {
    // The empty case is needed because the maximum of an empty range is undefined.
    return lord.heroes.empty() ? Ranklist_Hero_Details{} : std::ranges::max(lord.heroes, {}, &Ranklist_Hero_Details::power);
}

static int32_t furthestGate(const Player& p) {
    int32_t code = 0;
    // Later campaigns overwrite earlier ones, so the last one with stars remains: gate 7 of
    // campaign 12 gives 1207. Without any stars it is 0.
    for (const auto& [campaign, played] : p.role().campaigns)
        if (campaign < 1000 && !played.stars.empty()) code = campaign * 100 + played.stars.rbegin()->first;
    return code;
}

static int32_t scoreOf(const Player& p, uint8_t board) {
    // ByPower and Others have no case of their own and go by power.
    switch (board) {
        case ByHero: return bestHero(profileOf(p)).power;
        case ByStars: return profileOf(p).stars;
        case ByFlowers: return p.kept<Flowers>().received;
        default: return powerOf(p);
    }
}

// The best first. Who has no hero or no flower isn't on that board.
static std::vector<const Player*> ranked(const World& world, uint8_t board) {
    // A multimap, because many can have the same score; a map would drop all but one of them.
    // Equal scores keep the order in which they were put in.
    std::multimap<int32_t, const Player*, std::greater<>> byScore;
    for (const Player* p : everybodyIn(world))
        if (const int32_t score = scoreOf(*p, board); score > 0 || (board != ByHero && board != ByFlowers))
            byScore.emplace(score, p);
    std::vector<const Player*> players;
    for (const auto& [score, p] : byScore) players.push_back(p);
    return players;
}

static STRUCT_ZHUGONG_RANKINFO asLord(const Player& p, int32_t rank) {
    auto lord = about<STRUCT_ZHUGONG_RANKINFO>(p);
    // One entry serves the boards of power and of stars, so the rank goes into both fields.
    lord.powerRank = lord.starRank = rank;
    lord.pveStars = profileOf(p).stars;
    lord.gateCode = furthestGate(p);
    return lord;
}

static STRUCT_HERO_RANKINFO asHero(const Player& p, int32_t rank) {
    const Ranklist_Hero_Details hero = bestHero(profileOf(p));
    return {.heroId = hero.heroId,
            .rank = rank,
            .roleId = p.id,
            .name = p.name(),
            .heroLevel = uint8_t(hero.level),
            .power = hero.power,
            .level = uint8_t(p.level()),
            .heroStar = hero.jueXingLevel};
}

static STRUCT_FLOWER_RANKINFO asLoved(const Player& p, int32_t rank) {
    auto lord = about<STRUCT_FLOWER_RANKINFO>(p);
    lord.rank = rank;
    lord.flowerCount = p.kept<Flowers>().received;
    return lord;
}

// The zone isn't ranked before somebody wants to see it.
static void crownTheStrongest(Player& p, int32_t rank, Answer& a) {
    // Ranks count from 0, so this is the first place. Any other rank takes the title from whoever
    // is asking.
    rank == 0 ? earn(p, Title::PillarOfTheRealm, a) : lose(p, Title::PillarOfTheRealm, a);
}

static void board(Player& p, const STRUCT_NC_RANKLIST_REQUEST& ask, Answer& a) {
    constexpr int perPage = 10, fewest = 3;    // the game shows no page with fewer places: a shorter last one begins earlier
    STRUCT_NS_RANKLIST_RESPONSE r{.listKind = ask.listKind, .page = ask.page};
    // An unknown kind gets its own request back with empty lists.
    if (ask.listKind > ByFlowers) return a.reply(r);

    const std::vector<const Player*> players = ranked(a.world, ask.listKind);
    const int count = int(players.size());
    const auto own = std::ranges::find(players, &p);
    // Somebody without a hero or a flower isn't on that board, and then the rank is -1 for flowers
    // and 9999 for the others.
    r.myRank = own != players.end() ? int32_t(own - players.begin()) : ask.listKind == ByFlowers ? -1 : 9999;
    if (ask.listKind == ByPower) crownTheStrongest(p, r.myRank, a);
    // Pages count from 0: 10 players end on page 0, 11 on page 1. Capped at 255, since it is sent
    // in one byte.
    r.lastPage = uint8_t(std::min(std::max(0, count - 1) / perPage, UINT8_MAX));
    const int end = std::min(count, (ask.page + 1) * perPage);
    // Of 21 players, page 2 ends at 21 and would begin at 20; it begins at 18 instead, to show
    // three. With fewer than three players it begins at 0. A page past the last begins where it
    // ends, and so is empty.
    const int first = ask.page > r.lastPage ? end : std::max(0, std::min(ask.page * perPage, end - fewest));
    // Fills the page and returns the asking player's own entry, which he gets even when he stands
    // on another page or on none.
    const auto fill = [&](auto& list, auto entry) {
        for (int i = first; i < end; ++i) list.push_back(entry(*players[size_t(i)], i));
        return entry(p, r.myRank);
    };
    switch (ask.listKind) {
        case ByPower: r.powerSelf = fill(r.powerList, asLord); break;
        case Others: fill(r.otherList, asLord); break;
        case ByHero: r.heroSelf = fill(r.heroList, asHero); break;
        case ByStars: r.starSelf = fill(r.starList, asLord); break;
        case ByFlowers: r.flowerSelf = fill(r.flowerList, asLoved); break;
    }
    a.reply(r);
}

static void details(const Player&, const STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST& ask, Answer& a) {
    const Player* other = a.world.player(ask.roleId);
    // An empty reply when there is no such player; the one below begins with true to tell them
    // apart.
    if (!other) return a.reply(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE{});
    a.reply(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE{true, profileOf(*other)});
}

// ---- What the board of flowers pays each week. The crowns last as long.

static void crownTheMostLoved(const std::vector<const Player*>& loved, Answer& a) {
    static constexpr Title crowns[] = {Title::PeonyCrown, Title::OrchidCrown};
    for (size_t place = 0; place < std::size(crowns); ++place)
        for (Player* p : a.world.accounts()) {
            if (place < loved.size() && p == loved[place]) earn(*p, crowns[place], a);
            else lose(*p, crowns[place], a);
        }
}

static void payTheMostLoved(Answer& a) {
    constexpr size_t paid = 3;
    // Ranked once, so that crowns, ingots and the guild's coins all go by the same order.
    const std::vector<const Player*> loved = ranked(a.world, ByFlowers);
    crownTheMostLoved(loved, a);
    // There can be fewer than three. The place counts from 0 for the reward and from 1 in the
    // letter.
    for (size_t place = 0; place < std::min(paid, loved.size()); ++place)
        deliverGoods(*a.world.player(loved[place]->id), "Flowers from everywhere",
                     format("Nobody is forgotten who is loved so: rank %d.", place + 1),
                     {ingots(RoleAssist::getFlowerRankReward(int(place)))}, a);
    // Only the guild of the very first is paid. If the board is empty or he has no guild, nothing
    // more is sent.
    const Guild* guild = loved.empty() ? nullptr : guildOf(*loved.front());
    if (!guild) return;
    for (Player* member : accountsIn(*guild, a.world))
        deliverGoods(*member, "Flowers for your guild", format("%s has more of them than anybody else.", loved.front()->name()),
                     {guildCoins(RoleAssist::getFamilyFlowerRankReward(0))}, a);
}

static void outfit(Player& p, const Rival& rival, Dice& dice) {
    // The others keep 0 and so don't appear on the board of flowers. The least is 1, so whoever
    // gets some does appear, and a stronger rival can have more.
    if (dice.percent(40)) p.kept<Flowers>().received = dice.between(1, 10 + rival.upTo(2000));
}

ANSWERS(board, details)
HOOKS(onRivalMade(outfit), onZoneNewWeek(payTheMostLoved))

}    // namespace server

// What a member's prestige in the guild war brings: titles, and rewards that he takes once a season.
#include "Classes/public/StaticData/GuildTables.h"
#include "server/Orders.h"
#include "server/answers/Guild/War/season.h"
#include "server/leftovers.h"

namespace server {

namespace {

// The prestige is a threshold: with 2600, offers 1 to 3 are open and the one at 4500 is not.
struct Offer {
    int32_t id, prestige, drop;
};
// The ids are what gets noted as taken and what the game sends back, so they must stay unique, and
// a new number would separate an offer from the notes about it.
constexpr Offer offers[] = {{1, 500, 746101},  {2, 1200, 746102},  {3, 2500, 746103},  {4, 4500, 746104},
                            {5, 7000, 746105}, {6, 10000, 746106}, {7, 14000, 746107}, {8, 19000, 746108}};

}    // namespace

static bool isTaken(const Player& p, int32_t offer) { return std::ranges::count(prestigeTakenBy(p), offer); }

// False during the truce, when sendRest has seen to what was left. Otherwise one offer that he has
// reached and not taken is enough.
bool prestigeWaits(const Player& p) {
    const auto waits = [&](const Offer& offer) { return offer.prestige <= prestigeOf(p) && !isTaken(p, offer.id); };
    return !isTruce() && std::ranges::any_of(offers, waits);
}

static std::string titleFor(int32_t prestige) {
    std::string title;
    for (const auto& [id, row] : FamilyWarShengWangChengHaoTableData::dataMap) {
        // Stops at the first row beyond his prestige, so the table has to be in rising order. With
        // rows at 100 and 300, a prestige of 250 gets the title of the first; below 100 it stays
        // empty.
        if (row->reputation > prestige) break;
        title = row->title;
    }
    return title;
}

static std::vector<RewardItem> contentsOf(int32_t drop) {
    std::vector<RewardItem> rewards;
    for (const Amount& amount : roll(drop))
        rewards.push_back({.kind = uint8_t(dropKindOf(amount)), .id = int32_t(amount.id), .count = int32_t(amount.count)});
    return rewards;
}

static STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA offersFor(const Player& p) {
    STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA list{.prestige = prestigeOf(p), .title = titleFor(prestigeOf(p))};
    // Offers he can't reach yet are listed, too. Both maps use the offer's id as key, so the game
    // can match them.
    for (const Offer& offer : offers) {
        list.offers[offer.id] = {offer.id, offer.prestige, contentsOf(offer.drop)};
        list.exchanged[offer.id] = isTaken(p, offer.id);
    }
    return list;
}

static void look(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE_DATA&, Answer& a) { a.reply(offersFor(p)); }

static void take(Player& p, const STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE& ask, Answer& a) {
    enum : int32_t { Unknown = -1, TooLittle = -2, TakenBefore = -4 };
    using Reply = STRUCT_NS_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE;
    const auto offer = std::ranges::find(offers, ask.id, &Offer::id);
    // Must come first: the checks below read the offer that was found.
    if (offer == std::end(offers)) return a.refuse(Reply{ask.id, Unknown});
    if (prestigeOf(p) < offer->prestige) return a.refuse(Reply{ask.id, TooLittle});
    if (isTaken(p, ask.id)) return a.refuse(Reply{ask.id, TakenBefore});
    // Noted before the reward is given, and the list pushed at the end already shows it as taken.
    notePrestigeTaken(p, ask.id);
    a.reply(Reply{ask.id, 0, giveDrop(p, offer->drop, a)});
    a.push(offersFor(p));
}

// What they haven't taken when the fights of a season are over: from then on the game offers nothing for its prestige.
static void sendRest(const Period&, const Period& begun, Answer& a) {
    if (!begun.is("truce")) return;
    // Covers all accounts, including those who are offline when the truce begins.
    for (Player* p : a.world.accounts()) {
        Amounts rest;
        for (const Offer& offer : offers) {
            if (offer.prestige > prestigeOf(*p) || isTaken(*p, offer.id)) continue;
            // Each offer is noted as it is collected, so a second run finds it taken and doesn't
            // send it again.
            notePrestigeTaken(*p, offer.id);
            std::ranges::move(roll(offer.drop), std::back_inserter(rest));
        }
        // One delivery holds all his open offers: with a prestige of 1300 and offer 1 taken, that
        // is just offer 2.
        deliverRest(*p, "Rewards of the guild war", rest, a);
    }
}

static void gain(Player& p, const Words& w, Answer& a) { addPrestige(p, w.number(0), a); }

ANSWERS(look, take)
HOOKS(onPhase(guildSeason, sendRest))
static const Orders orders{{"warprestige", "N", gain}};

}    // namespace server

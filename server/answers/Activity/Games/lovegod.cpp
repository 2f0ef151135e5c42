// The love god's boards of 36 covered cards. What a card holds is drawn from what is left when it is turned over.
#include "protocol/lovegod.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "server/events.h"
#include "server/goods.h"
#include "server/tasks.h"

namespace server {

namespace {

// The cards he opened point to contents by position. The contents themselves are looked up in the
// table each time, so a card's prize is not stored.
struct LoveBoard {
    int32_t wheel = 1;                    // as the game calls a board
    std::map<int32_t, int32_t> opened;    // the place of its content, by card
    // Stays -1 until the final prize is found and another board follows. From 0 upwards it is also
    // the leave to go on.
    int32_t leadsOn = -1;                 // the card under which the final prize was
    FIELDS(wheel, opened, leadsOn)
};

using Content = DiscoverTreasureItemTableData;
// The finalPrize is a value of the content's rare field, not a card or an item.
constexpr int32_t cards = 36, finalPrize = 0, refused = 1, tasksOfLove = 18;

}    // namespace

KEPT(LoveBoard, "loveBoard")

static std::vector<const Content*> contentsOf(const Player& p, int32_t wheel) {
    std::vector<const Content*> contents;
    // Without a row for the running event the list is empty. The handlers that build on it then
    // find no prize and refuse, with no check of their own.
    const ActivityTableData* event = ActivityTableData::getById(runOf(p, EventType::LoveGod).event);
    for (const auto& [id, content] : Content::dataMap)
        if (event && content->model == event->prize && content->wheel == wheel) contents.push_back(content);
    return contents;
}

static std::vector<const Content*> leftOn(const Player& p) {
    const LoveBoard& board = p.kept<LoveBoard>();
    std::vector<const Content*> contents = contentsOf(p, board.wheel);
    // A content is gone once its position is among the opened ones. Positions must therefore
    // differ within a board, or one find would remove two contents.
    std::erase_if(contents, [&](const Content* content) {
        return std::ranges::any_of(board.opened, [&](const auto& card) { return card.second == content->position; });
    });
    return contents;
}

// Null also serves as the answer to whether a board exists: asking for wheel + 1 tells if there is
// another.
static const Content* finalOf(const Player& p, int32_t wheel) {
    for (const Content* content : contentsOf(p, wheel))
        if (content->rare == finalPrize) return content;
    return nullptr;
}

// A board that he has begun goes on, unless its best prize was the last of all.
static void begin(Player& p, const Run&, Answer&) {
    const int32_t wheel = std::as_const(p).kept<LoveBoard>().wheel;
    // When this board has no final prize, finalOf gives null, which is never among the contents
    // left, so nothing waits. The board then starts over at 1 unless a next one exists.
    const bool bestWaits = std::ranges::count(leftOn(p), finalOf(p, wheel)) > 0;
    if (!bestWaits && !finalOf(p, wheel + 1)) p.kept<LoveBoard>() = {};
}

static void tellBoard(Player& p, const STRUCT_NC_UPDATE_DISCOVER_TREASURE&, Answer& a) {
    const LoveBoard& board = std::as_const(p).kept<LoveBoard>();
    const Content* prize = finalOf(p, board.wheel);
    if (!prize) return a.refuse(STRUCT_NS_UPDATE_DISCOVER_TREASURE{.result = refused});
    a.reply(STRUCT_NS_UPDATE_DISCOVER_TREASURE{.wheel = board.wheel,
                                               .finalItemId = prize->itemId,
                                               .finalCount = prize->count,
                                               .nextWheelLattice = board.leadsOn,
                                               .opened = board.opened,
                                               .result = 0});
}

// ---- Cards

static bool payForCard(Player& p, Answer& a) {
    // Every card costs the same, what the first row says. An empty table means that no card can be
    // bought, not that cards are free.
    const auto& searches = DiscoverTreasureModelTableData::dataMap;
    return !searches.empty() && pay(p, {items((*searches.begin()).second->itemId, (*searches.begin()).second->count)}, a);
}

// The search goes on to the final prize, or as long as he can pay.
static void discover(Player& p, const STRUCT_NC_ROLE_DISCOVER_TREASURE& ask, Answer& a) {
    using Reply = STRUCT_NS_ROLE_DISCOVER_TREASURE;
    LoveBoard& board = p.kept<LoveBoard>();
    // A single search finds one card at most. A number outside 0 to 35, or a card already open,
    // leaves this empty and ends in the refusal below.
    std::vector<int32_t> covered;
    for (int32_t card = 0; card < cards; ++card)
        if (!board.opened.contains(card) && (ask.autoFind || card == ask.lattice)) covered.push_back(card);

    Reply reply{.result = 0};
    for (const int32_t card : covered) {
        // Built anew for each card, since the one before has taken a content away. The emptiness
        // is checked before the payment, so he never pays for nothing.
        std::vector<const Content*> left = leftOn(p);
        if (left.empty() || !payForCard(p, a)) break;
        // All that is left has the same chance: with ten contents left, the final prize comes one
        // time in ten.
        const Content* found = a.dice.oneOf(left);
        board.opened[card] = reply.opened[card] = found->position;
        reply.rewards.push_back({found->itemId, found->rare, found->count});
        give(p, {items(found->itemId, found->count)}, a);
        if (found->rare != finalPrize) continue;
        // On the last board leadsOn stays as it was, so goOn will refuse.
        if (finalOf(p, board.wheel + 1)) board.leadsOn = reply.nextWheelLattice = card;
        break;
    }
    // Stopping early is no failure. If he can pay for three cards of an automatic search, the
    // reply holds those three.
    if (reply.opened.empty()) a.refuse(Reply{.result = refused});
    else a.reply(reply);
}

static void goOn(Player& p, const STRUCT_NC_NEXT_WHEEL&, Answer& a) {
    LoveBoard& board = p.kept<LoveBoard>();
    if (!eventRuns(p, EventType::LoveGod) || board.leadsOn < 0) return a.refuse(STRUCT_NS_NEXT_WHEEL{.result = refused});
    // Only the wheel is carried over. The opened cards and leadsOn fall back to their defaults, so
    // asking twice cannot skip a board.
    board = {.wheel = board.wheel + 1};
    a.reply(STRUCT_NS_NEXT_WHEEL{board.wheel, 0});
}

// Equal prizes are one, with their number.
static void preview(Player& p, const STRUCT_NC_PERVIEW_REWARD&, Answer& a) {
    const int32_t wheel = std::as_const(p).kept<LoveBoard>().wheel;
    const std::vector<const Content*> left = leftOn(p);
    STRUCT_NS_PERVIEW_REWARD reply{.finalItemId = 0, .result = 0};
    // Goes through the whole board and not just what is left, so that prizes already found stay
    // listed. Three equal contents with one opened show a total of 3 and 2 left.
    for (const Content* content : contentsOf(p, wheel)) {
        auto same = std::ranges::find_if(reply.prizes, [&](const reward_item_info& prize) {
            return prize.itemId == content->itemId && prize.count == content->count && prize.rareKind == content->rare;
        });
        // Inserting may move the list's storage, so the iterator is taken anew from insert.
        if (same == reply.prizes.end()) same = reply.prizes.insert(same, {content->itemId, content->rare, 0, 0, content->count});
        ++same->total;
        same->left += std::ranges::count(left, content) > 0;
    }
    // The final prize has the lowest kind and comes first. Equal kinds keep the order in which
    // they were found.
    std::ranges::stable_sort(reply.prizes, {}, &reward_item_info::rareKind);
    // This is the final prize of the next board, not of this one, and it stays 0 when none
    // follows.
    if (const Content* next = finalOf(p, wheel + 1)) reply.finalItemId = next->itemId, reply.finalCount = next->count;
    a.reply(reply);
}

ANSWERS(tellBoard, discover, goOn, preview)
HOOKS(onRunBegins(EventType::LoveGod, begin), taskGroup(tasksOfLove, {.events = {EventType::LoveGod}}))

}    // namespace server

// The secret path: searches, the two boxes, and the merchant whom a search can meet.
#include "protocol/secretpath.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/TaskType.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Orders.h"
#include "server/goods.h"
#include "server/tasks.h"

namespace server {

namespace {

// Lets a player search the secret path a limited number of times a day and keeps what comes of it.
// A search draws an event by weight, charges for it, adds points and a log entry and gives the
// find at once; one event also brings the merchant, whose offers buy then sells. Points open the
// boxes in takeBox, and taking both starts points and boxes afresh. Replies and pushes are built
// by stateOf and shopOf from the same kept Path, so handlers change it first and report it
// afterwards.
struct Path {
    int32_t points{}, searchesToday{};
    std::map<int32_t, bool> boxes;    // those taken
    // A moment on the clock of now(), not a duration. The offers stay stored beyond it, and shopOf
    // hides them once it has passed.
    int32_t merchantLeaves{};
    std::vector<CSDuoBaoShopData> offers;
    std::vector<CSDuoBaoLogData> log;    // the oldest first
    FIELDS(points, searchesToday, boxes, merchantLeaves, offers, log)
};

constexpr int32_t searchesADay = 12, refused = 1;

}    // namespace

KEPT(Path, "secretPath")

static bool isMerchantHere(const Path& path) { return now() < path.merchantLeaves; }

// The client gets what is left, not what is used: 5 searches made are told as 12 - 5 = 7, and a
// merchant who left 300 seconds ago as 0 instead of -300. The fields for a find keep their
// defaults; search fills them in.
static STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA stateOf(const Path& path) {
    return {path.points, searchesADay - path.searchesToday, std::max(path.merchantLeaves - now(), 0), path.boxes};
}

static STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK shopOf(const Path& path) {
    return {isMerchantHere(path) ? path.offers : std::vector<CSDuoBaoShopData>()};
}

static void tellState(const Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_ASK_DATA&, Answer& a) {
    a.reply(stateOf(p.kept<Path>()));
}
static void tellShop(const Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_ASK&, Answer& a) { a.reply(shopOf(p.kept<Path>())); }

static void tellLog(const Player& p, const STURCT_NC_ROLE_BAOWU_MIDAO_LOG_ASK&, Answer& a) {
    a.reply(STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK{p.kept<Path>().log});
}

static void renewSearches(Player& p, Answer& a) {
    if (std::as_const(p).kept<Path>().searchesToday == 0) return;
    p.kept<Path>().searchesToday = 0;
    a.push(stateOf(p.kept<Path>()));
}

// ---- The merchant

// His offers are pushed. The flag that opens his shop by itself stays off: the result of the search would replace it at once.
static void meetMerchant(Player& p, Answer& a) {
    // Repeated entries are weights: in an even draw 10 comes up four times in ten, 8 three times,
    // 5 twice and 1 once.
    static constexpr int32_t discounts[] = {10, 10, 10, 10, 8, 8, 8, 5, 5, 1};
    std::vector<int32_t> goods;
    for (const auto [id, row] : TreasureMiDaoShopTableData::dataMap) goods.push_back(id);
    Path& path = p.kept<Path>();
    path.merchantLeaves = now() + int32_t(Seconds(1h).count());
    path.offers.clear();
    // Each chosen id leaves the list, so no ware is offered twice, and a table shorter than
    // SecretPath::offers just gives fewer offers.
    while (!goods.empty() && std::ssize(path.offers) < SecretPath::offers) {
        const auto chosen = goods.begin() + a.dice.below(int(goods.size()));
        path.offers.push_back({*chosen, a.dice.oneOf(discounts)});
        goods.erase(chosen);
    }
    a.push(shopOf(path));
}

static void buy(Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_BUY& ask, Answer& a) {
    Path& path = p.kept<Path>();
    if (!isMerchantHere(path)) return a.refuse(STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY{.result = SecretPath::merchantGone});
    // A negative slot turns into a huge size_t, so the one comparison refuses it along with those
    // past the end.
    CSDuoBaoShopData* offer = size_t(ask.slot) < path.offers.size() ? &path.offers[size_t(ask.slot)] : nullptr;
    const auto* row = offer && !offer->bought ? TreasureMiDaoShopTableData::getById(offer->id) : nullptr;
    // Payment stands last, so a bought offer, an unknown slot or a bag over its limit is refused
    // before anything is charged.
    if (!row || p.items().size() > bagLimit || !pay(p, {ingots(SecretPath::offerPrice(row->price, offer->discount))}, a))
        return a.refuse(STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY{.result = refused});
    offer->bought = true;
    const Rewards bought = give(p, {items(row->itemId, row->count)}, a);
    a.reply(STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY{.shop = shopOf(path), .reward = bought.empty() ? RewardItem{} : bought.front()});
}

// ---- Searching

static const TreasureMiDaoTableData* drawEvent(Dice& dice) {
    int weights = 0;
    for (const auto [id, row] : TreasureMiDaoTableData::dataMap) weights += row->weight;
    // The lot falls through the rows until one takes it below zero. With weights 5, 3 and 2 a lot
    // of 6 leaves 1 after the first row and -2 after the second, so the second is met. A row
    // without finds gives null, since search has to draw one of them.
    int lot = dice.below(weights);
    for (const auto [id, row] : TreasureMiDaoTableData::dataMap)
        if ((lot -= row->weight) < 0) return row->finds.empty() ? nullptr : row;
    return nullptr;
}

static bool maySearch(const Player& p) {
    const Path& path = p.kept<Path>();
    return FunctionInterface::isFunctionOpenByLevel(Building::TreasureRaid, p.level()) && path.searchesToday < searchesADay &&
           path.points < SecretPath::mostPoints && p.items().size() <= bagLimit;
}

static void search(Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO&, Answer& a) {
    constexpr size_t longestLog = 50;
    Path& path = p.kept<Path>();
    const TreasureMiDaoTableData* met = drawEvent(a.dice);
    const int price = SecretPath::isSearchFree(searchesADay - path.searchesToday) ? 0 : SecretPath::searchPrice;
    if (!met || !maySearch(p) || !pay(p, {ingots(price)}, a)) return a.refuse(STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO{refused});

    // Drawn once and kept, because the log, the gift and the reply must name the same find.
    const ItemCount found = a.dice.oneOf(met->finds);
    ++path.searchesToday;
    path.points = std::min(path.points + a.dice.between(1, 2), SecretPath::mostPoints);
    if (path.log.size() >= longestLog) path.log.erase(path.log.begin());
    path.log.push_back({found.itemId, found.count, met->event, now()});
    // This comes before stateOf below, so that the reply already shows the merchant's new hour.
    if (met->event == SecretPath::Merchant) meetMerchant(p, a);
    give(p, {found}, a);
    did(p, Deed::SecretPathSearch, 1, a);

    STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA state = stateOf(path);
    state.event = met->event;
    state.itemId = found.itemId;
    state.count = found.count;
    a.reply(STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO{.state = state});
}

// The search has given everything already.
static void takeFind(const Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN&, Answer& a) {
    a.reply(STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN{.state = stateOf(p.kept<Path>())});
}

static void takeBox(Player& p, const STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX& ask, Answer& a) {
    Path& path = p.kept<Path>();
    const TreasureMiDaoBoxTableData* box = TreasureMiDaoBoxTableData::getById(ask.box);
    // A box's id is also the number of points it asks for.
    if (!box || path.points < box->id || path.boxes.contains(box->id) || p.items().size() > bagLimit)
        return a.refuse(STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX{.result = refused});
    path.boxes[box->id] = true;
    // The second box ends the round. The reset stands before stateOf, so the reply shows no points
    // and no boxes taken, and both can be earned again.
    if (path.boxes.contains(SecretPath::silverBox) && path.boxes.contains(SecretPath::goldBox)) {
        path.boxes.clear();
        path.points = 0;
    }
    const Rewards rewards = give(p, {items(box->itemId, box->count)}, a);
    a.reply(STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX{.rewards = rewards, .state = stateOf(path)});
}

// ---- Orders

static void setPoints(Player& p, const Words& w, Answer& a) {
    p.kept<Path>().points = std::clamp(w.number(0), 0, SecretPath::mostPoints);
    a.push(stateOf(p.kept<Path>()));
}

static void callMerchant(Player& p, const Words&, Answer& a) {
    meetMerchant(p, a);
    // meetMerchant pushes the shop alone. After a search the reply brings the state; here it needs
    // a push of its own.
    a.push(stateOf(p.kept<Path>()));
}

static const Orders orders{{"pathpoints", "N", setPoints}, {"pathmerchant", "", callMerchant}};

ANSWERS(tellState, tellShop, tellLog, buy, search, takeFind, takeBox)

HOOKS(onNewDay(renewSearches), tasksCount(TaskType::SecretPathSearches, Deed::SecretPathSearch))

}    // namespace server

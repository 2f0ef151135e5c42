// One party in detail: the treasure, the seats, and the ways to join. There is a board for each number of seats.
#include "Classes/GameMain/Guild/TreasureMap/parties.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TreasureMaps.h"

// Ties the question that the board asks to the entry in questions that draws it; both must use the
// same kind.
constexpr ConsumeTipsType joinParty = 59;
constexpr ROLE_ATTR_VALUES byCoins = RV_VIP, byIngots = RV_YUANBAO;    // the first only tells the question that it isn't ingots

// Everything that the boards for 3, 5 and 10 seats have in common. A tap on a price checks the
// purse, pay puts the question, join sends the request, and joined draws the board anew from the
// party in the reply.
class PartyBoard : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("JTBBtn", &PartyBoard::JTBBtn)
            .click("GoldBtn", &PartyBoard::GoldBtn)
            .click("GetRewardBtn", &PartyBoard::GetRewardBtn)
            .click("close", &PartyBoard::close)
            .reply(&PartyBoard::joined)
            .hear(treasureTaken, &PartyBoard::hideReward);
    }
    void show(const Party&);

protected:
    // Both lists count from 1 up to the number of seats: with 3 seats and "three%d" the nodes are
    // Player1 to Player3 and three1 to three3.
    PartyBoard(int seats, const char* markers) : players{*this, "Player%d", 1, seats}, marks{*this, markers, 1, seats} {}

private:
    void JTBBtn();
    void GoldBtn();
    // The server's code for the payment is 0 for guild coins and 1 for ingots; priceOf uses the
    // same two.
    void joinForCoins() { join(0); }
    void joinForIngots() { join(1); }
    void join(int payment);
    void GetRewardBtn();
    void close();
    void joined(const NCS_ROLE_TREASUREMAP_JOIN_RESPONSE&);
    void hideReward() { NodeGetReward->setVisible(false); }
    int priceOf(int payment) const;
    Pay question(ROLE_ATTR_VALUES, int price) const;

    // A copy of the party as last shown; the requests take the map's id from it.
    Party party_;
    // Set once the list behind this window no longer fits, so that close asks for a new one.
    bool listIsOld_ = false;
    BoundList<Label> players;
    BoundList<Node> marks;
    // In the order of MapInfo::grade, from 0 to 2.
    Bound<Node> grades[3]{{*this, "spWhite"}, {*this, "spBlue"}, {*this, "spGold"}};
    BIND(Node, NodeCost, NodeGetReward, lblTaskING)
    BIND(Label, lblMapName, lblPlayer, lblReward, lblGoldnum, lblJTBnum)
    BIND(Sprite, spItem, spPlayer)
};

template<int seats> struct BoardOf : PartyBoard {
    // The markers are named differently on each board. Any number other than 3 or 5 gets those of
    // the board for ten.
    BoardOf() : PartyBoard(seats, seats == 3 ? "three%d" : seats == 5 ? "Five%d" : "ten%d") {}
};

struct TreasureMap_Map3 : Screen<TreasureMap_Map3, BoardOf<3>> {};
SCREEN(TreasureMap_Map3)

struct TreasureMap_Map5 : Screen<TreasureMap_Map5, BoardOf<5>> {};
SCREEN(TreasureMap_Map5)

struct TreasureMap_Map : Screen<TreasureMap_Map, BoardOf<10>> {};
SCREEN(TreasureMap_Map)

// An empty board that no screen shows.
struct TreasureMap_MapDetail : Screen<TreasureMap_MapDetail> {};
SCREEN(TreasureMap_MapDetail)

void GameMainScene::enterTreasureMapinfo(const Party& party) {
    // While this is false, a countdown that ends on the board behind doesn't fetch a new list. The
    // board sets it again when it next shows one.
    setTreasureMapTaskLayerOpen(false);
    PartyBoard* board = nullptr;
    // Kinds 0, 1 and 2 have 3, 5 and 10 seats. Any other kind opens nothing, and board stays null.
    if (party.kind == 0) board = showLocked<TreasureMap_Map3>(1, 1071);
    if (party.kind == 1) board = showLocked<TreasureMap_Map5>(1, 1072);
    if (party.kind == 2) board = showLocked<TreasureMap_Map>(1, 1070);
    if (board) board->show(party);
}

// ---- How it draws itself

void PartyBoard::show(const Party& party) {
    party_ = party;
    const MapInfo info(party.mapItemId);
    // Without the map's rows there is neither name nor price to show, so the rest stays untouched.
    if (!info) return;
    // A grade outside 0 to 2 leaves all three hidden.
    for (int i = 0; i < int(std::size(grades)); ++i) grades[i]->setVisible(i == info.grade);
    lblMapName->setString(info.item->name);
    lblPlayer->setString(party.publisher);
    showHeadById(*spPlayer, party.headId, 0);
    initItemIconWithID(*spItem, info.map->itemId);
    if (const ItemTableData* treasure = ItemTableData::getById(info.map->itemId)) {
        // The number depends on who looks: the publisher sees his own share, anybody else that of
        // a joiner.
        lblReward->setString("%s x%d", treasure->name, info.treasuresFor(party));
        lblReward->setColor(getItemColorByQuality(treasure->quality));
    }
    for (int i = 0; i < players.size(); ++i) {
        // Members fill the seats from the front. With 2 members on a board of 5, seats 0 and 1 get
        // names and marks, and the other three the question marks.
        const bool taken = i < std::ssize(party.members);
        players[i]->setString(taken ? party.members[size_t(i)] : " ? ? ? ");
        marks[i]->setVisible(taken);
    }
    // Exactly one of the three nodes below shows: the reward if the party is full, else the
    // waiting text for those who are in and the prices for those who aren't.
    const bool full = isFull(party), in = isIn(party);
    lblJTBnum->setString("%d", info.map->coinPrice);
    lblGoldnum->setString("%d", info.map->ingotPrice);
    lblTaskING->setVisible(in && !full);
    NodeCost->setVisible(!in && !full);
    NodeGetReward->setVisible(full);
    // A full party belongs in another list than an open one, or in none, so the board behind has
    // to be fetched again.
    if (full) listIsOld_ = true;
}

static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    group.label("Map_lblitem").setString(question.data.text);
    group.label("Map_money").setString("%d", question.data.number);
    // Anything that isn't ingots shows the icon of the guild coins, which is why byCoins needs no
    // exact value.
    group.at("Map_spJTB").setVisible(question.of != byIngots);
    group.at("Map_spGold").setVisible(question.of == byIngots);
}
static const ConsumeKinds questions{{.kind = joinParty, .group = "TreasureMapQuestions.NodeTreasureMap", .fill = fillQuestion}};

// ---- What each tap does

int PartyBoard::priceOf(int payment) const {
    const MapInfo info(party_.mapItemId);
    // A map missing from the tables costs 0 here; otherwise every payment but 0 means ingots.
    return !info ? 0 : payment == 0 ? info.map->coinPrice : info.map->ingotPrice;
}

Pay PartyBoard::question(ROLE_ATTR_VALUES purse, int price) const {
    Pay ask{.kind = joinParty, .of = purse, .data = price};
    // Takes the text that show put into the label, so show must have run before.
    ask.data.text = lblReward->getString();
    return ask;
}

void PartyBoard::JTBBtn() {
    const int price = priceOf(0);
    // Exactly the price is enough. A purse that is too small ends here, before any question is
    // asked.
    if (role<RoleGuild>().guildCoins < price) return toast("ASSOCIATION_TREASUREMAP_JUNTUANBI_NOT_ENOUGH");
    pay(question(byCoins, price), {this, &PartyBoard::joinForCoins});
}

void PartyBoard::GoldBtn() {
    const int price = priceOf(1);
    if (Role::self()->GetRoleValue(RV_YUANBAO) < price) return toast("TREASUREMAP_NO_YUANBAO");
    pay(question(byIngots, price), {this, &PartyBoard::joinForIngots});
}

void PartyBoard::join(int payment) {
    // The price goes along with the kind of payment, read anew from the table.
    request(NCS_ROLE_TREASUREMAP_JOIN_REQUEST{party_.mapId, payment, priceOf(payment)}, {.wait = true, .once = true});
}

void PartyBoard::GetRewardBtn() { request(NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST{party_.mapId}, {.wait = true, .once = true}); }

void PartyBoard::close() {
    dismiss();
    // Only when something has changed; a mere look at a party costs no request.
    if (listIsOld_) request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}, {.wait = true});
}

// ---- What each reply does

void PartyBoard::joined(const NCS_ROLE_TREASUREMAP_JOIN_RESPONSE& r) {
    if (!passed(r.result)) {
        // A refusal suggests that the party isn't as shown. The prices go away, so he can't try
        // again here, and closing fetches the list.
        listIsOld_ = true;
        NodeCost->setVisible(false);
        return;
    }
    // An open party is passed on, so that the board behind can update its cell. For a full one
    // show sets listIsOld_ instead, and the whole list comes anew on closing.
    if (!isFull(r.map)) broadcast(partyJoined, r.map);
    show(r.map);
}

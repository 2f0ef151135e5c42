// The board on which members of the guild look for companions to dig up a treasure.
#include "Classes/GameMain/Guild/TreasureMap/parties.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TreasureMaps.h"
#include "protocol/MessageId.h"

// One party.
class TreasureMap_taskCCB : public Screen<TreasureMap_taskCCB> {
public:
    // EnterBtn does different things for a full party and an open one; IconButton only shows what
    // the treasure is.
    static void describe(Spec& s) {
        s.click("EnterBtn", &Self::EnterBtn).click("IconButtonClick", &Self::IconButtonClick, "IconButton");
    }
    void setData(const Party&, int64_t end);    // a server second
    // Changes the members alone; prices, treasure and countdown stay.
    void setChange(const std::vector<std::string>& members);
    int mapId() const { return party_.mapId; }

private:
    void loaded() override;
    void showMembers();
    void timeIsUp();
    void EnterBtn();
    void IconButtonClick();

    Party party_;
    // Made in loaded from spProgress, so it can't be used before that.
    Gauge seats_;
    // Both arrays are indexed by MapInfo::grade.
    Bound<Node> grounds[3]{{*this, "spBG_bad"}, {*this, "spBG_good"}, {*this, "spBG_perfect"}};
    Bound<Node> bands[3]{{*this, "band_bad"}, {*this, "band_good"}, {*this, "band_perfect"}};
    BIND(MenuItem, IconButton)
    BIND(Sprite, spItemIcon, spProgress)
    BIND(Node, NodeAfter, NodeCost, NodeEX, lblDetail, lblEnter, lblReward, lblSee, spMY)
    BIND(Label, pvpplayername, lblGoldnum, lblJTBnum, lblNum, lblProgress, lblTime)
};
SCREEN(TreasureMap_taskCCB)

class TreasureMap_taskLayer : public Screen<TreasureMap_taskLayer> {
public:
    static void describe(Spec& s) {
        // The three orders pass their PartyOrder as the argument. Messages from other windows come
        // in through hear: a changed party is patched in place, a changed purse redraws the purse,
        // and a newly published map fetches the whole list.
        s.click("DefultRank", &Self::order, "spDefult", NewestFirst)
            .click("surplusTime", &Self::order, {}, OldestFirst)
            .click("surplusPeople", &Self::order, {}, FewestSeatsFirst)
            .click("MYClick", &Self::MYClick)
            .click("PageUpClick", &Self::turn, {}, -1)
            .click("PageDownClick", &Self::turn, {}, 1)
            .click("menuCallbackMap", &Self::menuCallbackMap)
            .click("logclick", &Self::logclick)
            .click("helpClick", &Self::helpClick)
            .click("closeClick", &Self::closeClick, "close")
            .hear(partyJoined, &Self::partyChanged)
            .hear(partyAsked, &Self::partyChanged)
            .hear(guildYuanbaoChanged, &Self::showPurse)
            .hear(guildNewsChanged, &Self::showPurse)
            .hear(mapPublished, &Self::ask);
    }
    void show(const std::vector<Party>&);

private:
    // Opening the board settles the announcement that the static handler announced has noted.
    void loaded() override { role<RoleTreasureMap>().announced = false; }
    void sortLists();
    void showPage();
    void showPurse();
    void ask() { request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}, {.wait = true}); }

    void order(int);
    void turn(int by);
    void MYClick();
    void menuCallbackMap() { mainScene().enterTreasureMap(); }
    void logclick() { mainScene().enterTreasureMapLog(); }
    void helpClick() { mainScene().enterTreasureMapHelp(); }
    void closeClick() { mainScene().enterMainPage(); }
    void partyChanged(const Party&);

    // The list as the server sent it, apart from patched members. lists_ is derived from it and
    // must be rebuilt by sortLists after every change.
    std::vector<Party> all_;
    PartyLists lists_;
    PartyOrder order_ = NewestFirst;
    int64_t arrived_ = 0;    // the server second of the last list
    // onlyOwn_ also serves as the index into pages_.
    bool onlyOwn_ = false, firstShow_ = true;
    Pages pages_[2];    // of all, and of his own
    BIND(Node, NodeTips, noneOfHis, SelectedZhaoMu)
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, list)
    Purse purse_{*this};
    BIND(Label, lblJuntuanbi, Page)
    BIND(MenuItem, PageUp, PageDown)
};
SCREEN(TreasureMap_taskLayer)

void GameMainScene::enterTreasureMapTask(const std::vector<Party>& parties) {
    if (auto* s = shownScreen<TreasureMap_taskLayer>()) return s->show(parties);    // under whatever dialog is open
    // With no board to be had, the list is dropped.
    if (auto* s = page<TreasureMap_taskLayer>()) {
        showBar(false);    // the board has a strip of its own in that place
        s->setVisible(true);
        s->show(parties);
    }
}

// timeIsUp reads this flag before it asks for a new list.
void GameMainScene::setTreasureMapTaskLayerOpen(bool open) { role<RoleTreasureMap>().boardOpen = open; }

// ---- How it draws itself

void TreasureMap_taskLayer::show(const std::vector<Party>& parties) {
    all_ = parties;
    // Taken together with the list, because each party's secondsLeft counts from this moment.
    arrived_ = int64_t(TimeOffSetManager::getServerUTCSecond());
    mainScene().setTreasureMapTaskLayerOpen(true);
    // The full list tells for certain whether a treasure waits, so it overrides what finished last
    // noted.
    role<RoleTreasureMap>().treasureWaits = treasureWaits(all_);
    showPurse();
    // Later lists leave the tab alone, since the player may have chosen another order by then.
    if (std::exchange(firstShow_, false)) biaoqian->defaultSelect(NewestFirst, false);
    sortLists();
    showPage();
}

// Full ones stand in the order in which they came, unless the newest are wanted first.
void TreasureMap_taskLayer::sortLists() {
    // Starts from all_ each time, so an earlier order leaves no trace.
    lists_ = listed(all_);
    if (order_ == NewestFirst) sortBy(order_, lists_.joinedFull);
    sortBy(order_, lists_.open);
    sortBy(order_, lists_.ownOpen);
}

void TreasureMap_taskLayer::showPage() {
    const std::vector<Party> shown = lists_.shown(onlyOwn_);
    // All parties and his own have separate pages, so each view remembers where it was.
    const Pages& pages = pages_[onlyOwn_];
    SelectedZhaoMu->setVisible(onlyOwn_);
    // An empty list has two different hints, one for each view.
    NodeTips->setVisible(shown.empty() && !onlyOwn_);
    noneOfHis->setVisible(shown.empty() && onlyOwn_);
    Page->setString(pages.text(shown.size()));
    showArrows(pages, shown.size(), *PageUp, *PageDown);
    list->clearItem();
    // Only the parties of this page get a cell. The end is a fixed moment: a list that arrived at
    // second 1000 with 90 left ends at 1090, however often the page is drawn before that.
    for (size_t i = pages.first(shown.size()); i < pages.end(shown.size()); ++i)
        addCell<TreasureMap_taskCCB>(*list).setData(shown[i], arrived_ + shown[i].secondsLeft);
    list->align({});
}

void TreasureMap_taskLayer::showPurse() {
    purse_.show();
    // The guild coins have a label of their own beside the purse.
    lblJuntuanbi->setString("%d", role<RoleGuild>().guildCoins);
}

// Everything that depends on the party starts hidden. A cell whose map is unknown stays that way
// and shows little more than the publisher's name.
void TreasureMap_taskCCB::loaded() {
    seats_ = gauge(*spProgress, Grow::Right);
    for (const auto* nodes : {&grounds, &bands})
        for (const Bound<Node>& node : *nodes) node->setVisible(false);
    for (Node* node : {&*lblReward, &*lblDetail, &*lblSee, &*spMY, &*NodeAfter}) node->setVisible(false);
}

void TreasureMap_taskCCB::setData(const Party& party, int64_t end) {
    party_ = party;
    pvpplayername->setString(party.publisher);
    const MapInfo info(party.mapItemId);
    // A kind without seats must stop here: with 0 seats and no members freeSeats would be 0, and
    // the party would count as full.
    if (!info || maps::seatsOf(party.kind) == 0) return;
    // A map whose quality has no grade gets neither ground nor band, and a negative index is kept
    // out of the arrays.
    if (info.grade >= 0) {
        grounds[info.grade]->setVisible(true);
        bands[info.grade]->setVisible(true);
    }
    lblJTBnum->setString("%d", info.map->coinPrice);
    lblGoldnum->setString("%d", info.map->ingotPrice);
    initItemIconWithID(*spItemIcon, info.map->itemId);
    lblNum->setString("%d", info.treasuresFor(party));
    showMembers();
    // A party without time left shows zero at once and starts no countdown, so it doesn't call
    // timeIsUp.
    if (party.secondsLeft > 0) countdown(*lblTime, end, clockText, {this, &Self::timeIsUp});
    else lblTime->setString(clockText(0));
}

void TreasureMap_taskCCB::showMembers() {
    // These two answers decide nearly every node below. For a member of a party with 3 of 5 seats
    // taken, lblEnter, lblSee and NodeEX show, while NodeCost, lblDetail, lblReward and NodeAfter
    // are hidden.
    const bool in = isIn(party_), full = isFull(party_);
    const int seats = maps::seatsOf(party_.kind);
    spMY->setVisible(isPublisher(party_));
    lblProgress->setString("%d/%d", party_.members.size(), seats);
    seats_.set(int64_t(party_.members.size()), seats);
    lblEnter->setVisible(in);
    NodeCost->setVisible(!in);
    lblSee->setVisible(in && !full);
    lblDetail->setVisible(!in && !full);
    NodeEX->setVisible(!full);
    lblReward->setVisible(full);
    NodeAfter->setVisible(full);
}

void TreasureMap_taskCCB::setChange(const std::vector<std::string>& members) {
    party_.members = members;
    showMembers();
}

// ---- What each tap does

// Each also asks for the newest list.
void TreasureMap_taskLayer::order(int by) {
    // Draws at once from the list at hand, so the tap has an effect without waiting; the reply to
    // ask then draws it again with fresh data.
    order_ = PartyOrder(by);
    sortLists();
    showPage();
    ask();
}

void TreasureMap_taskLayer::turn(int by) {
    // If the page can't turn, nothing is drawn and nothing asked. The number of parties is that of
    // the view now open.
    if (!pages_[onlyOwn_].turn(*list, by, lists_.shown(onlyOwn_).size())) return;
    showPage();
    ask();
}

void TreasureMap_taskLayer::MYClick() {
    // Flipped first, so that the next line opens the page of the view he is going to and not of
    // the one he leaves.
    onlyOwn_ = !onlyOwn_;
    pages_[onlyOwn_].open(*list);
    showPage();
    ask();
}

void TreasureMap_taskCCB::EnterBtn() {
    // A full party needs no dialog: its treasure is collected right away. For an open one the
    // server is asked for its present state, and the reply opens the dialog.
    if (isFull(party_)) request(NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST{party_.mapId}, {.wait = true, .once = true});
    else request(NSC_ROLE_TREASUREMAP_REFRESH_JOB_REQUEST{party_.mapId}, {.wait = true});
}

void TreasureMap_taskCCB::IconButtonClick() {
    if (const MapInfo info(party_.mapItemId); info) mainScene().enterItemInfo(info.map->itemId, 1, 1);
}

void TreasureMap_taskCCB::timeIsUp() {
    // Several cells may run out while the board isn't in front, so the flag is checked. The
    // request goes without wait, because the player didn't ask for it.
    if (role<RoleTreasureMap>().boardOpen) request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{});
}

// ---- What the server says

void TreasureMap_taskLayer::partyChanged(const Party& changed) {
    // The change goes into all_, so that it is still there when the lists are built again.
    for (Party& party : all_)
        if (party.mapId == changed.mapId) party.members = changed.members;
    sortLists();
    // Cells on the page are changed where they stand and the page isn't rebuilt. A party that he
    // has just joined thus keeps its place until the next showPage, though lists_ already counts
    // it among his own. Children that aren't party cells are passed over.
    for (const auto& node : list->getNodeContainer()->getChildren())
        if (auto* cell = dynamic_cast<TreasureMap_taskCCB*>(node.get()); cell && cell->mapId() == changed.mapId)
            cell->setChange(changed.members);
}

static void announced(const None&) { role<RoleTreasureMap>().announced = true; }
static void finished(const NS_ROLE_TREASUREMAP_FINISH_RESPONSE& r) { role<RoleTreasureMap>().treasureWaits = r.state != 0; }
// announced takes no content, so its message has to be named here. finished takes the same message
// as showFinished below: one keeps the state, the other speaks to the player.
static const ModelRows stored{{announced, MessageId::TreasureMapAnnounced}, finished};

static void showParties(const NCS_ROLE_TREASUREMAP_OPEN_RESPONSE& r) {
    // Serves the first opening and every later refresh alike; enterTreasureMapTask tells them
    // apart.
    if (passed(r.result)) mainScene().enterTreasureMapTask(r.maps);
}

static void showParty(const NSC_ROLE_TREASUREMAP_REFRESH_JOB_RESPONE& r) {
    if (!passed(r.result)) return;
    // The dialog opens with the fresh party, and the board behind then gets the same members
    // through the broadcast.
    mainScene().enterTreasureMapinfo(r.map);
    broadcast(partyAsked, r.map);
}

static void showTreasure(const NSC_ROLE_TREASUREMAP_GET_REWARDS_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterRewardItemInfo(r.itemId, r.count, false, r.uuid);
    // Asked for after a refusal as well, and the broadcast goes out too, so an open dialog hides
    // its reward either way.
    mainScene().request(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}, {.wait = true});
    broadcast(treasureTaken);
}

static void showFinished(const NS_ROLE_TREASUREMAP_FINISH_RESPONSE& r) {
    // Without announce the message only changes the stored state.
    if (r.announce) toast("TREASUREMAP_END");
}
static const SceneRows shown{showParties, showParty, showTreasure, showFinished};

// Who has climbed highest, ten to a page, and the player's own place.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTowerClimb.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "protocol/MessageId.h"
#include "protocol/towerrank.h"

// The first three have rows of their own.
class TowerPvpRankInfoCCB1 : public Screen<TowerPvpRankInfoCCB1> {
public:
    // The row classes below inherit this, so all four kinds are filled in the same way.
    void setData(int floor, const std::string& name) {
        lblLv->setString("%d", floor);
        lblName->setString(name);
    }

private:
    BIND(Label, lblLv, lblName)
};
SCREEN(TowerPvpRankInfoCCB1)
class TowerPvpRankInfoCCB2 : public Screen<TowerPvpRankInfoCCB2, TowerPvpRankInfoCCB1> {};
SCREEN(TowerPvpRankInfoCCB2)
class TowerPvpRankInfoCCB3 : public Screen<TowerPvpRankInfoCCB3, TowerPvpRankInfoCCB1> {};
SCREEN(TowerPvpRankInfoCCB3)
class TowerPvpRankInfoCCB : public Screen<TowerPvpRankInfoCCB, TowerPvpRankInfoCCB1> {
public:
    // Public because addPlace writes the number from outside; the rows of the first three have no
    // such label.
    BIND(Label, lblRank)
};
SCREEN(TowerPvpRankInfoCCB)

class TowerPvpRankCCB : public Screen<TowerPvpRankCCB, PopLayerInterface> {
public:
    static void describe(Spec&);
    void setType(int tower);
    void setRankResult(const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE&);

private:
    void loaded() override;
    void addPlace(int place);
    void turn(int by);
    // Brings the other reply type into the shape that setRankResult takes. An own rank of 0 counts
    // there as not placed.
    void newRanks(const STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_RESPONSE& r) { setRankResult({0, r.players, 0}); }

    STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE ranks_;
    // The Ref keeps the pager alive when clearItem empties the list, since setRankResult puts the
    // same one back after the rows.
    Ref<TopItemPage> pager_;
    BIND(NewScrollViewV2, list)
    BIND(Label, lblRank_me, lblName_me, lblLv_me)
    BIND(Node, plainTitle)
    Bound<Node> titles_[towers::last] = {
        {*this, "RankBg"}, {*this, "RankBgNew"}, {*this, "RankBgMonster"}, {*this, "tongtianTower"}};
};
SCREEN(TowerPvpRankCCB)

void TowerPvpRankCCB::describe(Spec& s) {
    s.click("OKClick", &Self::dismiss);
    // One message type comes under four ids, so the handler is registered for each of them.
    for (const uint32_t id : {MessageId::Tower2Ranks, MessageId::Tower3Ranks, MessageId::Tower4Ranks, MessageId::Tower5Ranks})
        s.reply(&Self::newRanks, id);
}

static void closedMeanwhile(const STRUCT_NCS_ROLE_GET_NEW_TOWER_RANK_RESPONSE&) {}
// The same four ids as in describe, tied to a handler that does nothing, for replies that come
// once the screen is closed.
static const SceneRows unseen{{closedMeanwhile, MessageId::Tower2Ranks},
                              {closedMeanwhile, MessageId::Tower3Ranks},
                              {closedMeanwhile, MessageId::Tower4Ranks},
                              {closedMeanwhile, MessageId::Tower5Ranks}};

void GameMainScene::enterPvpTowerRankCCB(int tower, const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE& reply) {
    if (auto* s = pop<TowerPvpRankCCB>(1)) {
        s->setType(tower);
        s->setRankResult(reply);
        s->setVisible(true);
    }
}

void TowerPvpRankCCB::loaded() {
    setOperatorState();
    // The pager must exist before setRankResult runs, which uses it without a check.
    pager_ = TopItemPage::createOneInstance({this, &Self::turn});
}

void TowerPvpRankCCB::setType(int tower) {
    // Exactly one title shows: that of the tower, or plainTitle for the last tower, which has none
    // in the array.
    for (int i = 0; i < towers::last; ++i) titles_[i]->setVisible(i == tower);
    plainTitle->setVisible(tower >= towers::last);
}

// The page is that on which it was left.
void TowerPvpRankCCB::setRankResult(const STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE& r) {
    constexpr int perPage = 10, lastRankShown = 100;
    ranks_ = r;
    const int page = role<RoleTowerClimb>().rankPage, places = int(r.players.size());
    list->clearItem();
    // Pages and places count from 0. With 25 players, page 2 adds places 20 to 24, the end being
    // cut to the number of players.
    for (int place = page * perPage; place < std::min((page + 1) * perPage, places); ++place) addPlace(place);
    // Rounds up, so 25 players make (25 + 9) / 10 = 3 pages, and an empty list still counts as
    // one. The pager is told the page counted from 1.
    pager_->setPageInfo(page + 1, std::max((places + perPage - 1) / perPage, 1));
    list->addItem(pager_.get());
    list->alignItemsVertically(0);

    // Ranks 1 to 100 are shown as they are; anything else is passed to rankText as 0.
    const bool placed = r.ownRank >= 1 && r.ownRank <= lastRankShown;
    lblRank_me->setString(rankText(placed ? r.ownRank : 0));
    lblName_me->setString(Role::self()->name);
    if (r.tower >= 0 && r.tower < towers::last) lblLv_me->setString("%d", climbOf(r.tower).best);
}

void TowerPvpRankCCB::addPlace(int place) {
    const TOWER_RANK_ITEM_C& player = ranks_.players[size_t(place)];
    // A template, because each row is a class of its own and addCell returns its exact type.
    const auto add = [&]<class Row>(Row& row) { row.setData(player.floor, player.name); };
    // The place runs through the whole list, not the page, so these rows appear on the first page
    // alone.
    switch (place) {
        case 0: return add(addCell<TowerPvpRankInfoCCB1>(*list));
        case 1: return add(addCell<TowerPvpRankInfoCCB2>(*list));
        case 2: return add(addCell<TowerPvpRankInfoCCB3>(*list));
    }
    auto& row = addCell<TowerPvpRankInfoCCB>(*list);
    add(row);
    row.lblRank->setString("%d", place + 1);
}

void TowerPvpRankCCB::turn(int by) {
    // Turning back from the first page stays there. The page is kept in RoleTowerClimb and so
    // outlives this screen.
    role<RoleTowerClimb>().rankPage = std::max(role<RoleTowerClimb>().rankPage + by, 0);
    // A copy goes in because setRankResult assigns to ranks_ and goes on reading its argument. No
    // new request is made: the page is cut from the list already held.
    setRankResult(STRUCT_NCS_ROLE_GET_TOWER_RANK_RESPONSE(ranks_));
}

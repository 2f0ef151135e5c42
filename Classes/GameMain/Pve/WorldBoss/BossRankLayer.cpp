// Who has hurt the world boss most, by groups of levels, and what each place earns when he leaves.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/Pve/WorldBoss/worldboss.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/EventTables.h"
#include "base/CountOn.h"

class BossRankListCCB : public Screen<BossRankListCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClick", &Self::menuCallbackClick, "clickBtn"); }
    void showByLevel(const WorldBossRankRewardTableData&);
    void choose(int groupId);

    // Must be set before the cell can be tapped; initLayerShow does so right after showByLevel has
    // stored the id that a tap passes on.
    Callback<int> chosen;

private:
    void menuCallbackClick() { chosen(id_); }

    int id_ = 0;
    BIND(MenuItem, clickBtn)
    BIND(Label, lblNum, lblNum1)    // chosen, and not
};
SCREEN(BossRankListCCB)

// A player, or what a band of ranks earns.
template<class Base> class BossRankRow : public Base {
public:
    void showRankByData(const RankedPlayer& p, int ownRank) {
        this->showPlayer(p);
        this->showRanks(p.rank, p.rank);
        // The own row is found by rank alone. An unranked player has rank 0 and so marks no row,
        // as places count from 1.
        this->selfNode->setVisible(ownRank == p.rank);
        lblSev->setString(p.server);
    }
    void showRewardByData(const RankRewardInfo& band, int ownRank) {
        this->showPart(*this->NodeGift);
        this->showRanks(band.from, band.to, "~");
        // Both ends count, so an own rank of 20 marks the band 11 to 20.
        this->selfNode->setVisible(band.from <= ownRank && ownRank <= band.to);
        showInCells(BotItem, drops(band.dropId));
    }

private:
    BIND(Label, lblSev)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
class BossRank1 : public Screen<BossRank1, BossRankRow<MedalRow>> {};
class BossRank2 : public Screen<BossRank2, BossRankRow<NumberRow>> {};
SCREEN(BossRank1)
SCREEN(BossRank2)

class BossRankLayer : public Screen<BossRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("togetherClick", &Self::showTab, "togetherBtn", Ranking)
            .click("logClick", &Self::showTab, "logBtn", Rewards)
            .click("jumpToMyPageClick", &Self::jumpToMyPageClick)
            .click("closeClick", &Self::close)
            .reply(&Self::arrived);
    }
    void initLayerShow(int groupId);

private:
    enum Tab { Ranking, Rewards };

    void loaded() override { setOperatorState(); }
    void chooseGroup(int groupId);
    void showTab(int);
    void updateList();
    void updateTime();
    void refreshRankList(int soughtRank = 0);
    void showRewards(const WorldBossRankRewardTableData&);
    void turn(int by);
    void jumpToMyPageClick();
    void close() { dismiss(); }
    void arrived(const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN&);

    // The group stays at this value if the screen is opened with an id the table does not know,
    // because chooseGroup is then not called.
    int selectedGroupId = 1, shownTab = Ranking;
    Pages pages;
    // The last reply that passed. Both tabs draw from it: the ranking its rows, the rewards its
    // own rank.
    STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN rankReply;
    // Held so that chooseGroup can tell every cell which group is now chosen. It is emptied
    // together with listTab, or cells of an earlier opening would stay in it.
    std::vector<Ref<BossRankListCCB>> groupCells;
    BIND(NewScrollViewV2, listTab, list)
    BIND(Label, NullTip, lblTime, playerRank, playerLevelLabel, myName, lblSev, lblPower, myDamage, lblGiftRank)
    BIND(MenuBiaoQian, tabs)
    BIND(Node, NodeRank, node1, node2, NodeTitle, NodeGift, toOwnPage)
    BIND(Sprite, myPic)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
SCREEN(BossRankLayer)

void GameMainScene::openBossRankLayer(int group) {
    if (auto* s = pop<BossRankLayer>(1)) {
        s->initLayerShow(group);
        s->setVisible(true);
    }
}

void BossRankLayer::initLayerShow(int groupId) {
    listTab->clearItem();
    groupCells.clear();
    for (const auto& [id, row] : WorldBossRankRewardTableData::dataMap) {
        BossRankListCCB& cell = addCell<BossRankListCCB>(*listTab);
        cell.showByLevel(*row);
        cell.chosen = {this, &Self::chooseGroup};
        groupCells.emplace_back(&cell);
    }
    listTab->alignItemsVertically(0);
    tabs->defaultSelect(shownTab, false);
    // Called once by hand because the repeating call only sets the text after its first second.
    updateTime();
    every(1, &Self::updateTime);
    updateList();
    // Only a group found in the table is chosen and asked for; with any other id no request goes
    // out.
    if (WorldBossRankRewardTableData::getById(groupId)) chooseGroup(groupId);
}

// ---- How it draws itself

static RankedPlayer rankedBy(const BossRankInfo& r) {
    RankedPlayer p = rankedPlayer(r, r.rank, r.fightPoints, r.damage);
    // rankedPlayer is not given the server's name, so it is added here for the list rows and the
    // own line alike.
    p.server = r.serverName;
    return p;
}

void BossRankListCCB::showByLevel(const WorldBossRankRewardTableData& row) {
    id_ = row.id;
    // A group of a single level gets a text with one number instead of a range from a level to
    // itself.
    const std::string levels = row.levelFrom == row.levelTo ? textOf("LEVELBAIFENZHID", row.levelFrom)
                                                            : textOf("WORLD_BOSS_RANK_LEVEL", row.levelFrom, row.levelTo);
    for (const auto* label : {&lblNum, &lblNum1}) (*label)->setString(levels);
}

void BossRankListCCB::choose(int groupId) {
    // The chosen cell is disabled, so tapping it cannot ask for the same group again.
    clickBtn->setEnabled(id_ != groupId);
    lblNum->setVisible(id_ == groupId);
    lblNum1->setVisible(id_ != groupId);
}

// He may come or go meanwhile.
void BossRankLayer::updateTime() {
    const auto& boss = role<RoleBosses>().worldBoss;
    // A time already past gives 0 and not a negative rest, so 100 seconds late still reads as
    // zero. The upper limit keeps the value within int for the cast below, and the subtraction is
    // done in 64 bits.
    const int64_t rest = std::clamp<int64_t>(int64_t(boss.bossTime) - TimeOffSetManager::getServerUTCSecond(), 0, INT32_MAX);
    lblTime->setString(hoursText(boss.bossPresent ? "WORLD_BOSS_REWARD_EMAIL" : "WORLD_BOSS_REWARD_EMAIL_NEXT", int(rest)));
}

static const RankRewardInfo* bracketOf(const WorldBossRankRewardTableData& group, int rank) {
    const auto found = std::ranges::find_if(group.ranks, [&](const auto& b) { return b.from <= rank && rank <= b.to; });
    // Null means no prize: either the rank is 0 or no band holds it. Otherwise the pointer leads
    // into the group's own table row, so the group must outlive its use.
    return rank > 0 && found != group.ranks.end() ? &*found : nullptr;
}

void BossRankLayer::updateList() {
    const WorldBossRankRewardTableData* group = WorldBossRankRewardTableData::getById(selectedGroupId);
    const RankedPlayer own = rankedBy(rankReply.ownRank);
    // Without a group both halves are hidden, and the return below leaves the rest untouched.
    NodeRank->setVisible(group && shownTab == Ranking);
    NodeGift->setVisible(group && shownTab == Rewards);
    toOwnPage->setVisible(shownTab == Ranking);
    if (!group) return;
    if (shownTab == Rewards) return showRewards(*group);

    // Rank 0 means not ranked and swaps node1 for node2; the labels are filled either way.
    node1->setVisible(own.rank > 0);
    node2->setVisible(own.rank == 0);
    playerRank->setString("%d", own.rank);
    showHeadById(*myPic, own.headId, own.headFrameId);
    showTitleById(*NodeTitle, own.titleId);
    playerLevelLabel->setString("%d", own.level);
    myName->setString(own.name);
    lblSev->setString(own.server);
    lblPower->setString("%d", own.power);
    myDamage->setString("%d", own.damage);
    refreshRankList();
}

void BossRankLayer::refreshRankList(int soughtRank) {
    const std::vector<BossRankInfo>& ranks = rankReply.ranks;
    list->clearItem();
    NullTip->setVisible(ranks.empty());
    list->setVisible(!ranks.empty());
    if (ranks.empty()) return;
    // The index runs through the whole ranking and not the page, so the entry at index 10 is laid
    // out as rank 11 on whichever page it falls.
    for (size_t i = pages.first(ranks.size()); i < pages.end(ranks.size()); ++i)
        addRanked<BossRank1, BossRank2>(*list, int(i) + 1, [&](auto& row) {
            row.showRankByData(rankedBy(ranks[i]), rankReply.ownRank.rank);
            // soughtRank is 0 on an ordinary redraw, which matches no row since places start at 1.
            // Only jumpToMyPageClick passes a real rank.
            if (int(i) + 1 == soughtRank) list->showItem(row);
        });
    addPageBar(*list, pages, ranks.size(), {this, &Self::turn});
    list->alignItemsVertically(0);
}

void BossRankLayer::showRewards(const WorldBossRankRewardTableData& group) {
    const int rank = rankReply.ownRank.rank;
    const RankRewardInfo* own = bracketOf(group, rank);
    lblGiftRank->setString(rankText(rank));
    // A player outside all bands gets an empty list, so the cells are still set and do not keep
    // the prize of another group.
    showInCells(BotItem, own ? drops(own->dropId) : std::vector<RewardItem>());
    // refreshRankList may have hidden the list and shown the notice for an empty ranking; both are
    // undone here because the prizes exist without any ranks.
    NullTip->setVisible(false);
    list->setVisible(true);
    list->clearItem();
    for (size_t i = 0; i < group.ranks.size(); ++i)
        addRanked<BossRank1, BossRank2>(*list, int(i) + 1, [&](auto& row) { row.showRewardByData(group.ranks[i], rank); });
    list->alignItemsVertically(0);
}

// ---- What each tap does

void BossRankLayer::chooseGroup(int groupId) {
    // The cells change at once, but the new ranking is drawn only when arrived() gets the reply.
    // The pages are opened anew because the old page belonged to the other group.
    selectedGroupId = groupId;
    for (const Ref<BossRankListCCB>& cell : groupCells) cell->choose(groupId);
    pages.open(*list);
    request(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO{0, groupId}, {.wait = true});
}

// No request is needed, as both tabs draw from the reply already held.
void BossRankLayer::showTab(int tab) {
    shownTab = tab;
    pages.open(*list);
    updateList();
}

void BossRankLayer::turn(int by) {
    // The rows are rebuilt only if the page really changed.
    if (pages.turn(*list, by, rankReply.ranks.size())) refreshRankList();
}

void BossRankLayer::jumpToMyPageClick() {
    // Ranks count from 1 and pages from 0: with 10 to a page, rank 10 gives 9 / 10 = 0 and rank 11
    // gives 10 / 10 = 1.
    const int rank = rankReply.ownRank.rank, own = minus(rank, 1) / pages.perPage;
    // A rank can lie beyond the rows that were sent; then there is no page to open, and the player
    // is told so just as if unranked.
    if (rank < 1 || own >= pages.count(rankReply.ranks.size())) return toast("RANK_NONE_YET");
    pages.open(*list, own);
    refreshRankList(rank);
}

// ---- What the reply does

void BossRankLayer::arrived(const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN& r) {
    // After a failed reply the earlier ranking stays both stored and on screen.
    if (!passed(r.result, {{1, "NOT_CONNECTED_CENTER_SERVER"}, otherwise("OPERATION_FAILED")})) return;
    rankReply = r;
    updateList();
}

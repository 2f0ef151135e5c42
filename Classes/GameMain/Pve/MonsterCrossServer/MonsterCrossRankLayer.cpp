// Who has hurt the god-king most, today and in all, and what the ranks of the day earn.
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/zoneName.h"
#include "protocol/godking.h"

using Person = CROSS_SHENWANG_DAMAGE_RANKINFO;
using Guild = CROSS_SHENWANG_DAMAGE_ARMY_RANKINFO;

namespace {

// A row shows a player, a guild, or what a band of ranks earns.
template<class Base> class ThreeFacedRow : public Base {
public:
    void setPersonRankData(const Person& p) {
        NodeRankAssociation->setVisible(false);
        // The damage is passed as 0 because its text comes from damageText. That text is written
        // after showPlayer, so it is the one that stays.
        this->showPlayer(rankedPlayer(p, p.rank, p.fightPower, 0));
        this->showRanks(p.rank, p.rank);
        this->lblDamage->setString(bosses::damageText(p.damage));
        lblSev->setString(zoneName(p.serverId));
        this->selfNode->setVisible(p.roleId == Role::self()->roleId && p.serverId == Servers::ownZone());
    }
    void setFamilyRankData(const Guild& g, int64_t ownGuild) {
        this->showPart(*NodeRankAssociation);
        this->showRanks(g.rank, g.rank);
        NodeRankAssociation->setVisible(true);
        pvpassociationname->setString(g.guildName);
        lblSev_asscociation->setString(zoneName(g.serverId));
        lblDamage_association->setString(bosses::damageText(g.damage));
        // An own guild id of 0 or less marks no row, so a player without a guild never matches by
        // accident. The server is compared as well as the id.
        this->selfNode->setVisible(ownGuild > 0 && g.guildId == ownGuild && g.serverId == Servers::ownZone());
    }
    void setRewardData(const RankBand& band, int ownRank) {
        this->showPart(*this->NodeGift);
        this->showRanks(band.from, band.to);
        NodeRankAssociation->setVisible(false);
        showInCells(BotItem, band.rewards);
        // Both ends of the band count: an own rank of 10 marks the band 4 to 10. Rank 0, which
        // means unranked, lies below a band that starts at 1.
        this->selfNode->setVisible(band.from <= ownRank && ownRank <= band.to);
    }

private:
    BIND(Node, NodeRankAssociation)
    BIND(Label, lblSev, lblSev_asscociation, lblDamage_association, pvpassociationname)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};

}    // namespace

// The two row classes offer the same setter names over different layouts, which lets one generic
// lambda in addRow fill either of them.
class MonsterCrossRank1 : public Screen<MonsterCrossRank1, ThreeFacedRow<MedalRow>> {};
SCREEN(MonsterCrossRank1)

class MonsterCrossRank2 : public Screen<MonsterCrossRank2, ThreeFacedRow<NumberRow>> {
public:
    // This hides the base method and does not override it, as nothing here is virtual. It is
    // reached because addRow's lambdas take the row by its own type; a call through the base would
    // leave playerRank1 unset.
    void setFamilyRankData(const Guild& g, int64_t ownGuild) {
        ThreeFacedRow::setFamilyRankData(g, ownGuild);
        playerRank1->setString("%d", g.rank);
    }

private:
    BIND(Label, playerRank1)
};
SCREEN(MonsterCrossRank2)

class MonsterCrossRankLayer : public Screen<MonsterCrossRankLayer, PopLayerInterface> {
public:
    // Two handlers serve the five tabs. The enum value at the end of each line is the argument
    // that choosePage or chooseList receives.
    static void describe(Spec& s) {
        s.click("closeClick", &Self::close)
            .click("togetherClick", &Self::choosePage, "togetherBtn", Ranks)
            .click("logClick", &Self::choosePage, "LogBtn", Rewards)
            .click("OnTagTodayClick", &Self::chooseList, "tag_today", Today)
            .click("OnTagAssociationClick", &Self::chooseList, "tag_association", OfGuilds)
            .click("OnTagTotalClick", &Self::chooseList, "tag_total", Total);
    }
    void setData(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE&);

private:
    enum PageTab { Ranks, Rewards };
    enum ListTab { Today, OfGuilds, Total };

    void loaded() override { setOperatorState(); }
    void refreshUI();
    void showRanks();
    void showOwnPerson(const Person&);
    void showOwnGuild();
    void showRewards();
    void choosePage(int page);
    void chooseList(int list);
    void close() { dismiss(); }

    // A full copy of the reply the screen was opened with. No tab asks the server again, so the
    // figures stay as they were until the next setData.
    STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE info_;
    int topTab_ = Ranks, leftTab_ = Today;
    BIND(NewScrollViewV2, list, list_total)
    BIND(MenuItem, togetherBtn, LogBtn, tag_today, tag_association, tag_total)
    BIND(Node, NodeRank, NodeGift, NullTip, common_node, total_node, NullTip_total, title_total_node, NodeTitle)
    BoundList<Node> node{*this, "node%d", 1, 3};
    // The labels are easily confused: lblSev, myName, myDamage and playerRank1 belong to the
    // player's own line, while playerRank and the labels with "association" in their names belong
    // to the guild's.
    BIND(Label, reward_tip, playerLevelLabel, lblPower, lblSev, lblSev_association, myName, myAssociationName, myDamage)
    BIND(Label, myDamage_association, playerRank, playerRank1, lblGiftRank, grouprank_txt, outofrank_txt)
    BIND(Node, private_node, public_node)
    BIND(Sprite, myPic)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
SCREEN(MonsterCrossRankLayer)

void GameMainScene::enterCrossMonsterRankLayer(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE& reply) {
    if (auto* s = pop<MonsterCrossRankLayer>(1)) {
        s->setData(reply);
        s->setVisible(true);
    }
}

void MonsterCrossRankLayer::setData(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE& info) {
    info_ = info;
    // Both tabs go back to their start, so each opening begins with today's ranks.
    topTab_ = Ranks, leftTab_ = Today;
    refreshUI();
}

// ---- How it draws itself

void MonsterCrossRankLayer::refreshUI() {
    constexpr int titleOfTheWeek = 900602;
    // The whole screen is worked out anew from topTab_, leftTab_ and info_, so a handler need only
    // change a tab and call this.
    const bool ranks = topTab_ == Ranks, total = leftTab_ == Total;
    reward_tip->setString(textOf(total ? "CROSS_SHENWANG_REWARD_TIP2" : "CROSS_SHENWANG_REWARD_TIP1"));
    // The chosen tab is disabled, which keeps it from being tapped again; the same holds for the
    // two page buttons.
    tag_today->setEnabled(leftTab_ != Today);
    tag_association->setEnabled(leftTab_ != OfGuilds);
    tag_total->setEnabled(!total);
    togetherBtn->setEnabled(!ranks);
    LogBtn->setEnabled(ranks);
    LogBtn->setVisible(!total);
    NodeRank->setVisible(ranks);
    NodeGift->setVisible(!ranks);
    common_node->setVisible(!total);
    total_node->setVisible(total);
    title_total_node->setVisible(total);
    if (total) showTitleById(*title_total_node, titleOfTheWeek);
    // The notice belongs to the ranks page and tests the list on show: todayRanks for Today,
    // guildRanks for OfGuilds. Total has a notice of its own.
    NullTip->setVisible(ranks && !total && (leftTab_ == Today ? info_.todayRanks.empty() : info_.guildRanks.empty()));
    NullTip_total->setVisible(total && info_.totalRanks.empty());
    // Both lists are emptied though only one is filled next, or the other would keep its rows from
    // the tab before.
    list->clearItem();
    list_total->clearItem();
    if (ranks) showRanks();
    else showRewards();
}

// The fill function is a template parameter because it must accept both row classes; the rank is
// handed on for the choice between them.
template<class F> static void addRow(NewScrollViewV2& view, int rank, F fill) {
    addRanked<MonsterCrossRank1, MonsterCrossRank2>(view, rank, fill);
}

void MonsterCrossRankLayer::showRanks() {
    NewScrollViewV2& view = leftTab_ == Total ? *list_total : *list;
    // All three own lines are hidden first, since showOwnPerson and showOwnGuild only ever turn
    // one on.
    for (const auto& own : node) own->setVisible(false);
    if (leftTab_ == OfGuilds) {
        showOwnGuild();
        // The position in the list, counted from 1, goes to addRow for the layout, while the
        // number on the row comes from the guild's own rank field.
        for (size_t i = 0; i < info_.guildRanks.size(); ++i)
            addRow(view, int(i) + 1, [&](auto& row) { row.setFamilyRankData(info_.guildRanks[i], info_.myGuild.guildId); });
    } else {
        const std::vector<Person>& ranked = leftTab_ == Today ? info_.todayRanks : info_.totalRanks;
        showOwnPerson(leftTab_ == Today ? info_.myToday : info_.myTotal);
        for (size_t i = 0; i < ranked.size(); ++i) addRow(view, int(i) + 1, [&](auto& row) { row.setPersonRankData(ranked[i]); });
    }
    view.alignItemsVertically(0);
}

// Indexes into node, whose names count from 1: OfPerson is node1, Unranked node2 and OfGuild
// node3. Players and guilds share the unranked line.
enum OwnLine { OfPerson, Unranked, OfGuild };

void MonsterCrossRankLayer::showOwnPerson(const Person& own) {
    node[own.rank ? OfPerson : Unranked]->setVisible(true);
    playerRank1->setString("%d", own.rank);
    playerLevelLabel->setString("%d", own.level);
    lblPower->setString("%d", own.fightPower);
    lblSev->setString(zoneName(own.serverId));
    myName->setString(own.name);
    myDamage->setString(bosses::damageText(own.damage));
    showHeadById(*myPic, own.headId, own.headFrameId);
    showTitleById(*NodeTitle, own.titleId);
}

void MonsterCrossRankLayer::showOwnGuild() {
    const Guild& own = info_.myGuild;
    node[own.rank ? OfGuild : Unranked]->setVisible(true);
    playerRank->setString("%d", own.rank);
    lblSev_association->setString(zoneName(own.serverId));
    myAssociationName->setString(own.guildName);
    myDamage_association->setString(bosses::damageText(own.damage));
}

void MonsterCrossRankLayer::showRewards() {
    // The code below treats whatever is not Today as the guild list. Total does not come here,
    // because chooseList returns it to Ranks and refreshUI hides LogBtn.
    const int rank = info_.myToday.rank, guildRank = info_.myGuild.rank;
    lblGiftRank->setString(rankText(rank));
    private_node->setVisible(leftTab_ == Today);
    public_node->setVisible(leftTab_ == OfGuilds);
    grouprank_txt->setString("%d", guildRank);
    grouprank_txt->setVisible(guildRank != 0);
    outofrank_txt->setVisible(guildRank == 0);
    // One rank serves both for the prize shown as one's own and for the band marked in the list,
    // so the two agree.
    const int earning = leftTab_ == Today ? rank : guildRank;
    const std::vector<RankBand> bands =
        leftTab_ == Today ? rankBands<CrossShenWangRewardTableData>() : rankBands<CrossShenWangFamilyRewardTableData>();
    showInCells(BotItem, rewardsOfRank(bands, earning));
    // A band has no single rank, so its last one goes to addRow: the band 4 to 10 is laid out as
    // rank 10.
    for (const RankBand& band : bands) addRow(*list, band.to, [&](auto& row) { row.setRewardData(band, earning); });
    list->alignItemsVertically(0);
}

// ---- What each tap does

void MonsterCrossRankLayer::choosePage(int page) {
    topTab_ = page;
    startListsAnew(*list);
    refreshUI();
}

// The week's ranking earns no gifts, but the throne.
void MonsterCrossRankLayer::chooseList(int chosen) {
    leftTab_ = chosen;
    // The page left behind is not remembered: going from the rewards to Total and then to Today
    // ends on the ranks.
    if (chosen == Total) topTab_ = Ranks;
    startListsAnew(*list);
    refreshUI();
}

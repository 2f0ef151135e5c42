// The palace of the god-kings: who has held the throne, and what each time pays.
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/zoneName.h"
#include "protocol/godking.h"

using Entry = CROSS_SHENWANG_GET_MOSHENDIAN_DATA;

// One cell serves both lists: setRankData fills it for a place below the podium, setRewardData for
// a prize tier. Each setter also hides the other half of the cell, so a cell shows the right half
// whatever it held before.
class MonsterCrossPalaceCCB : public Screen<MonsterCrossPalaceCCB> {
public:
    void setRankData(const Entry&);
    void setRewardData(int tier);

private:
    BIND(Node, reward_node, godking_node, selfNode, NodeTitle)
    BIND(Label, condition_txt, pvprank, name, namejuntuan, level, lingzhuCount, chenghaoCount)
    BIND(Sprite, playericon)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 4};
};
SCREEN(MonsterCrossPalaceCCB)

class MonsterCrossPalaceLayer : public Screen<MonsterCrossPalaceLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::close)
            .click("OnGodKingTagClick", &Self::showPalace, "godking_tag")
            .click("OnRewardTagClick", &Self::showReward)
            .reply(&Self::arrived);
    }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void showPalace();
    void showReward();
    void showPage(bool rewards);
    void setPalaceData();
    void showPlace(int place, const Entry&);
    void close() { dismiss(); }
    void arrived(const STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE&);

    // False from show() until a reply comes. It is kept apart from hallEntries_ because an empty
    // hall is also a valid answer and must not lead to another request.
    bool hallLoaded_ = false;
    // Kept in the order the server sent. Nothing here sorts it, so the first three entries take
    // the podium whatever their rank field says.
    std::vector<Entry> hallEntries_;
    // Bound by hand because the node is called "not", which C++ reserves as an operator and so
    // cannot be a member's name.
    Bound<Node> empty_{*this, "not"};
    BIND(MenuBiaoQian, tabs)
    BIND(Node, rank_node, reward_node, first, second, third)
    BIND(NewScrollViewV2, List, RewardList)
    BoundList<Label> serverName{*this, "serverName%d", 1, 3}, playerName{*this, "playerplayerName%d", 1, 3},
        lingzhuCount{*this, "lingzhuCount%d", 1, 3}, chenghaoCount{*this, "chenghaoCount%d", 1, 3};
    BoundList<Node> selfNode{*this, "selfNode%d", 1, 3}, NodeKing{*this, "NodeKing%d", 1, 3}, NodeQ{*this, "NodeQ%d", 1, 3},
        NodeTitle{*this, "NodeTitle%d", 1, 3};
};
SCREEN(MonsterCrossPalaceLayer)

void GameMainScene::enterCrossMonsterPalace() {
    if (auto* s = pop<MonsterCrossPalaceLayer>(1)) {
        s->setVisible(true);
        s->show();
    }
}

// The flag is cleared before the tab is selected, so that the next showPalace asks the server
// again instead of drawing the entries of an earlier visit.
void MonsterCrossPalaceLayer::show() {
    hallLoaded_ = false;
    tabs->defaultSelect(0, true);
}

// ---- How it draws itself

static bool isOwn(const Entry& entry) { return entry.serverId == Servers::ownZone() && entry.roleId == Role::self()->roleId; }

// The visibility of rank_node is also what arrived() reads to learn which page is open, so it must
// change here along with the rest.
void MonsterCrossPalaceLayer::showPage(bool rewards) {
    rank_node->setVisible(!rewards);
    List->setVisible(!rewards);
    reward_node->setVisible(rewards);
    RewardList->setVisible(rewards);
}

void MonsterCrossPalaceLayer::showPalace() {
    showPage(false);
    if (hallLoaded_) return setPalaceData();
    // Until the reply comes nobody knows whether the hall is empty, so neither the podium nor the
    // notice may show.
    for (const auto* node : {&first, &second, &third, &empty_}) (*node)->setVisible(false);
    request(STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST{},
            {.wait = true, .log = "SendData NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA Error!"});
}

void MonsterCrossPalaceLayer::setPalaceData() {
    int place = 0;
    // With two entries the tests are 0 < 2, 1 < 2 and 2 < 2, so the third place is hidden.
    for (const auto* node : {&first, &second, &third}) (*node)->setVisible(place++ < std::ssize(hallEntries_));
    empty_->setVisible(hallEntries_.empty());
    List->clearItem();
    for (int i = 0; i < std::ssize(hallEntries_); ++i) {
        // Of five entries, indexes 0 to 2 go to the fixed podium nodes, and 3 and 4 each get a new
        // cell in the list.
        if (i < 3) showPlace(i, hallEntries_[size_t(i)]);
        else addCell<MonsterCrossPalaceCCB>(*List).setRankData(hallEntries_[size_t(i)]);
    }
    List->alignItemsVertically(0);
}

void MonsterCrossPalaceLayer::showPlace(int place, const Entry& entry) {
    serverName[place]->setString(zoneName(entry.serverId));
    // Both the server and the role id must match, since a role id alone does not tell players of
    // different servers apart here.
    selfNode[place]->setVisible(isOwn(entry));
    playerName[place]->setString(entry.name);
    lingzhuCount[place]->setString(textOf("MonsterCrossPalaceCCB_COUNT", entry.kingCount));
    chenghaoCount[place]->setString(textOf("MonsterCrossPalaceCCB_CHENGHAO_COUNT", entry.titleCount));
    // The podium nodes stay while their contents are drawn anew on each return to the page, so the
    // earlier figure is removed first. Either holder may be null.
    for (Node* holder : {NodeQ[place].get(), NodeKing[place].get()})
        if (holder) holder->removeAllChildren();
    showRoleSpineByHeadId(NodeQ[place].get(), NodeKing[place].get(), entry.headId);
    showTitleById(*NodeTitle[place], entry.titleId);
}

// This page does not wait for hallLoaded_, so it can be opened while the reply is still on its
// way.
void MonsterCrossPalaceLayer::showReward() {
    static constexpr int tiers[] = {1, 2, 3, 4, 5};
    showPage(true);
    fillList<MonsterCrossPalaceCCB>(*RewardList, tiers, &MonsterCrossPalaceCCB::setRewardData);
}

void MonsterCrossPalaceCCB::setRankData(const Entry& entry) {
    reward_node->setVisible(false);
    godking_node->setVisible(true);
    selfNode->setVisible(isOwn(entry));
    pvprank->setString("%d", entry.rank);
    name->setString(entry.name);
    namejuntuan->setString(zoneName(entry.serverId));
    showHeadById(*playericon, entry.headId, entry.headFrameId);
    showTitleById(*NodeTitle, entry.titleId);
    level->setString("%d", entry.level);
    lingzhuCount->setString("%d", entry.kingCount);
    chenghaoCount->setString("%d", entry.titleCount);
}

void MonsterCrossPalaceCCB::setRewardData(int tier) {
    // The drop ids run on in step with the tiers, which count from 1: tier 1 gives 2351 and tier 5
    // gives 2355.
    constexpr int firstDrop = 2351;
    reward_node->setVisible(true);
    godking_node->setVisible(false);
    selfNode->setVisible(false);
    condition_txt->setString("%d", tier);
    showInCells(item, drops(firstDrop + tier - 1));
}

void MonsterCrossPalaceLayer::arrived(const STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE& r) {
    hallLoaded_ = true;
    hallEntries_ = r.entries;
    // If the rewards are open when the reply comes, the entries are only kept, and showPalace
    // draws them when the player goes back.
    if (rank_node->isVisible()) setPalaceData();
}

// Who has hurt a hero of the stories most, page by page, and what each place earns.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/kit/Results/HeroStoryRank1.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/StaticData/HeroStoryTables.h"

// Lists who did the most damage to one hero, a page at a time, and on a second tab what each band
// of ranks earns. setData fixes the hero and asks for page 0; arrived takes in the replies for
// that hero, stores page, limits and own result, and draws. The current page thus changes with a
// reply and not with a tap. Both tabs fill the same list, so each clears it first. The row class
// here serves the places below the first three.
class HeroStoryRank2 : public Screen<HeroStoryRank2, NumberRow> {
public:
    void setRankData(const RankedPlayer&);
    void setShowSelf(bool own) { selfNode->setVisible(own); }
    void setRewardData(int fromRank, int toRank, int dropId);

private:
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
SCREEN(HeroStoryRank2)

class HeroStoryRankLayer : public Screen<HeroStoryRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::closeClick, "close")
            .click("togetherClick", &Self::showRanking, "togetherBtn")
            .click("logClick", &Self::showGift, "logBtn")
            .reply(&Self::arrived);
    }
    void setData(int bossId);

private:
    void loaded() override { setOperatorState(); }
    void closeClick() { dismiss(); }
    void jumpToPage(int page);
    // Relative to the page of the last reply. A step past either end is dropped by jumpToPage.
    void turn(int by) { jumpToPage(page + by); }
    void showRanking();
    void showGift();
    void showOwn();
    void showPage(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE&);
    bool arrived(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE&);

    // lastPage holds a provisional 9 until a reply brings the real one; it must not be negative,
    // or the first request for page 0 would be refused.
    int id = 0, page = 0, lastPage = 9, ownRank = 0, ownDamage = 0;    // pages from 0
    BIND(NewScrollViewV2, list)
    BIND(MenuBiaoQian, tabs)
    BIND(Node, NodeRank, NodeGift, nodeMyRank, NodeTitle, NullTip)
    BIND(Label, playerRank, lblGiftRank, playerLevelLabel, playerFightPoint, lblPower, myName)
    BIND(Sprite, myPic)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 2, 4};
};
SCREEN(HeroStoryRankLayer)

void GameMainScene::OpenHeroStoryRank(int bossId) {
    if (auto* s = pop<HeroStoryRankLayer>(1, 1059)) {
        s->setData(bossId);
        s->setVisible(true);
    }
}

void HeroStoryRankLayer::setData(int bossId) {
    id = bossId;
    // The own row belongs to the former hero, so it is reset and hidden until arrived has figures
    // for this one.
    ownRank = 0;
    nodeMyRank->setVisible(false);
    tabs->defaultSelect(0, false);
    showRanking();
}

// ---- What each tap does

void HeroStoryRankLayer::showRanking() {
    // This node's visibility also records which tab is up: arrived draws a page only while it
    // shows.
    NodeRank->setVisible(true);
    NodeGift->setVisible(false);
    NullTip->setVisible(false);
    // Coming back to this tab starts at the first page again. The rows themselves are replaced
    // when the reply comes.
    jumpToPage(0);
}

void HeroStoryRankLayer::jumpToPage(int to) {
    // The hero's id goes along and comes back in the reply, where arrived compares it. From page 0
    // a step of -1 asks for -1 and sends nothing.
    if (to >= 0 && to <= lastPage) request(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST{id, to}, {.wait = true});
}

// ---- How it draws itself

// The first three have a row of their own.
void HeroStoryRankLayer::showGift() {
    NodeRank->setVisible(false);
    NodeGift->setVisible(true);
    NullTip->setVisible(false);
    list->clearItem();
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    // Bounds and drops are read by the same index, so lists of unequal length show no bands at
    // all.
    if (!boss || boss->rankBounds.size() != boss->rankDrops.size()) return;
    int previous = 0;
    for (size_t band = 0; band < boss->rankBounds.size(); ++band) {
        // A band begins one after the bound of the band before. With bounds 1, 2, 3, 10, 50 the
        // fourth band shows 4 to 10 and the fifth 11 to 50. The first three bands are taken as the
        // single ranks 1, 2 and 3, whatever their bounds say.
        if (band < 3) addCell<HeroStoryRank1>(*list).setRewardData(int(band) + 1, boss->rankDrops[band]);
        else addCell<HeroStoryRank2>(*list).setRewardData(previous + 1, boss->rankBounds[band], boss->rankDrops[band]);
        // Kept up for the first three as well, since the fourth band starts from the third bound.
        previous = boss->rankBounds[band];
    }
    list->alignItemsVertically(0);
}

void HeroStoryRankLayer::showOwn() {
    const Role& player = *Role::self();
    nodeMyRank->setVisible(true);
    // Each tab has its own label for the player's rank, so both are set whichever tab is up.
    for (const auto* rank : {&playerRank, &lblGiftRank}) (*rank)->setString(rankText(ownRank));
    playerLevelLabel->setString("%d", player.GetRoleValue(RV_LEVEL));
    playerFightPoint->setString("%d", ownDamage);
    lblPower->setString("%d", player.getFightPoint());
    showHeadById(*myPic, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    myName->setString(player.name);
    showTitleById(*NodeTitle, player.getUsedTitle());
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    const int band = stories::bandOf(id, ownRank);
    // Guards the index below: there may be no such boss, no band for this rank, or fewer drops
    // than bands.
    const bool paid = boss && band >= 0 && band < std::ssize(boss->rankDrops);
    // Without a reward the cells get an empty list and aren't skipped, or they would keep what an
    // earlier reply drew.
    showInCells(BotItem, paid ? drops(boss->rankDrops[size_t(band)]) : std::vector<RewardItem>());
}

void HeroStoryRankLayer::showPage(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE& r) {
    const int places = CMakeConfigInt::GetValueToInt("herostory_rank_max_num", 100),
              pages = CMakeConfigInt::GetValueToInt("herostory_rank_max_page", 10);
    list->clearItem();
    NullTip->setVisible(r.players.empty());
    // The reply's rows carry their rank only by position, so it is counted from the page. With the
    // defaults 100 / 10 = 10 to a page, page 2 starts at 20 and its first row is 21. The divisor
    // is held at 1 or more, and 64 bits keep the product from overflowing.
    int64_t rank = int64_t(page) * (places / std::max(pages, 1));
    for (const HeroStoryRoleRank& player : r.players) {
        const RankedPlayer entry = rankedPlayer(player, int(++rank), player.power, player.damage);
        // The lambda takes either row type, as the first places use another class than the rest;
        // both must offer setRankData and setShowSelf.
        addRanked<HeroStoryRank1, HeroStoryRank2>(*list, entry.rank, [&](auto& row) {
            row.setRankData(entry);
            row.setShowSelf(ownRank == entry.rank);
        });
    }
    // Pages count from 0 inside and from 1 on the bar.
    addPageBar(*list, page + 1, lastPage + 1, {this, &Self::turn});
    list->alignItemsVertically(0);
}

void HeroStoryRank2::setRankData(const RankedPlayer& p) {
    showPlayer(p);
    // A single place is a range that starts and ends at the same rank.
    showRanks(p.rank, p.rank);
}

void HeroStoryRank2::setRewardData(int fromRank, int toRank, int dropId) {
    showPart(*NodeGift);
    showRanks(fromRank, toRank);
    showInCells(BotItem, drops(dropId));
}

// ---- What the reply does

bool HeroStoryRankLayer::arrived(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE& r) {
    if (r.result != 0 || r.bossId != id) return false;    // the page behind tells why
    // The upper limit leaves room for the + 1 that the page bar and turn add, and the lower one
    // keeps the starting rank from going negative.
    page = std::clamp(r.page, 0, INT32_MAX - 1);
    lastPage = std::clamp(r.lastPage, 0, INT32_MAX - 1);
    ownRank = r.ownRank;
    ownDamage = r.ownDamage;
    // Drawn on either tab, and after ownRank and ownDamage are stored, because it reads them from
    // the members.
    showOwn();
    // A reply may come after the player went to the rewards, and drawing it then would wipe their
    // rows from the shared list.
    if (NodeRank->isVisible()) showPage(r);
    return false;
}

// How a series on the final ladder has ended: after its replay, or at once when the player skips his fights.
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/finalladder.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"

// The length of a series. Both the score and the question of who has won are derived from it.
constexpr int bouts = 4;

// What isn't won counts for the rival: 3 wins give "3:1".
static std::string scoreText(int wins) { return format("%d:%d", wins, bouts - wins); }

namespace {

// What a fight has brought, in a row around the middle of the window.
struct SpoilRow {
    // The lists run in parallel: the same index in each belongs to one slot, so they must be
    // equally long.
    BoundList<Node> slots;
    BoundList<Sprite> icons;
    BoundList<Label> names, counts;

    void show(const std::vector<RewardItem>& spoils) const {
        constexpr float middle = 320;
        // The spacing comes from the layout's first two slots, so at least two are needed. It is
        // measured before they are moved, and as the move keeps the spacing, show can run again.
        const float step = slots[1]->getPositionX() - slots[0]->getPositionX();
        std::vector<RewardSlot> nodes;
        for (int i = 0; i < slots.size(); ++i)
            nodes.push_back({.holder = slots[i].get(), .icon = icons[i].get(), .count = counts[i].get(), .name = names[i].get()});
        // The slots are filled first and moved afterwards; all of them are passed, even if there
        // are fewer spoils.
        showRewards(nodes, spoils, {.infoLayer = 0});
        // Centres as many slots as there are spoils. With a step of 100, three stand at 220, 320
        // and 420, two at 270 and 370. The size becomes a float before 1 is taken off, since an
        // unsigned 0 would wrap round. Slots beyond the spoils continue to the right.
        for (int i = 0; i < slots.size(); ++i)
            slots[i]->setPositionX(middle + step * (float(i) - (float(spoils.size()) - 1) / 2));
    }
};

}    // namespace

// ---- After the replay

class FightWinLayer_peak : public Screen<FightWinLayer_peak> {
public:
    static void describe(Spec& s) {
        // The slots are numbered from 1 here, which explain has to allow for.
        s.click("menuCallbackOk", &Self::menuCallbackOk).clickEach("imgItem0%dClick", 1, 5, &Self::explain);
    }
    void setData(const DuelResult&, bool won);

private:
    void explain(int slot);
    // The callback is taken out of the member before it runs, so it stays valid even if leaving
    // destroys this window.
    void menuCallbackOk() { std::exchange(leave_, {})(backFromDuel); }

    Callback<ResourceType> leave_;
    std::vector<RewardItem> spoils_;
    BIND(BestHero, bestHero)
    BIND(Label, score_txt, hero1_name, hero1_server, hero2_name, hero2_server)
    BIND(Sprite, head1, head2)
    SpoilRow row{
        {*this, "nodeItem%d", 1, 5}, {*this, "imgItem0%dBg", 1, 5}, {*this, "ItemName%d", 0, 4}, {*this, "ItemNum%d", 0, 4}};
};
SCREEN(FightWinLayer_peak)

class FightLoseLayer_peak : public Screen<FightLoseLayer_peak, FightWinLayer_peak> {};
// Shares all its code with the won window; only the layout and the flag passed to setData differ.
SCREEN(FightLoseLayer_peak)

template<class Result, bool won> static Node* makeResult(const DuelResult& result) {
    // The outcome is a template argument, so that each window gets a plain function for the table
    // below.
    auto* s = Result::createInstance();
    s->setData(result, won);
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::FinalLadderWin, makeResult<FightWinLayer_peak, true>},
                                   {ResultScreen::FinalLadderLose, makeResult<FightLoseLayer_peak, false>}};

void FightWinLayer_peak::setData(const DuelResult& result, bool won) {
    leave_ = result.leave;
    score_txt->setString(scoreText(result.wins()));
    bestHero->setUIData(result.bestHero);

    const Role& player = *Role::self();
    showHeadById(*head1, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    hero1_name->setString(player.name);
    crossServer::showZone(*hero1_server, Servers::ownZone());
    // The rival is read from the role's data, not from the result, so finalTarget must still be
    // the one he fought.
    const CrossFinalEnemyInfo& rival = role<RoleLadders>().finalTarget;
    showHeadById(*head2, rival.player.headId, rival.player.headFrameId);
    hero2_name->setString(rival.player.name);
    crossServer::showZone(*hero2_server, rival.zoneId);

    // When the fight doesn't pay, the spoils stay empty, and a tap on a slot then explains
    // nothing.
    if (role<RoleLadders>().finalFightPays) spoils_ = finalLadder::spoils(won);
    row.show(spoils_);
}

void FightWinLayer_peak::explain(int slot) {
    // Slots count from 1, spoils from 0. With three spoils, slot 3 reads index 2, and slots 4 and
    // 5 end here.
    if (size_t(slot) > spoils_.size()) return;
    if (const ItemTableData* item = itemOf(spoils_[size_t(slot) - 1])) showBootyInfo(*this, item->id);
}

// ---- Without a replay, which he can still ask for

class PvpTopQuick : public Screen<PvpTopQuick, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OkButtonClick", &Self::OkButtonClick).click("reviewClick", &Self::reviewClick); }
    void setData(int wins, int rankChange);

private:
    void OkButtonClick() { dismiss(); }
    // Closes this window before the replay of the same series starts.
    void reviewClick() {
        dismiss();
        mainScene().startPvp();
    }

    BIND(Node, win, lose)
    BIND(Label, score_txt, lblRank, rankchange_txt, rankup_txt, rankNoChange_txt)
    SpoilRow row{
        {*this, "item%d_node", 1, 4}, {*this, "item%d", 1, 4}, {*this, "itemname_txt%d", 1, 4}, {*this, "itemnum_txt%d", 1, 4}};
};
SCREEN(PvpTopQuick)

void GameMainScene::enterPvpTopQuickFight(int wins, int, int rankChange) {
    enterPvpPeakFight();
    if (auto* s = pop<PvpTopQuick>(1)) {
        s->setData(wins, rankChange);
        s->setVisible(true);
    }
}

void PvpTopQuick::setData(int wins, int rankChange) {
    // More than half must be won: 3:1 is a victory, but 2:2 is shown as lost.
    const bool won = wins > bouts / 2, rises = rankChange > 0;
    win->setVisible(won);
    lose->setVisible(!won);
    score_txt->setString(scoreText(wins));
    lblRank->setString("%d", rankChange);
    // The labels about the rise appear only for a positive change. Zero and a negative value both
    // show the text for no change.
    for (const auto* label : {&lblRank, &rankchange_txt, &rankup_txt}) (*label)->setVisible(rises);
    rankNoChange_txt->setVisible(!rises);

    row.show(finalLadder::spoils(won));
}

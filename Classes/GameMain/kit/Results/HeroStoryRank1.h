// The first three of a hero's story. In the melee between servers all places have it, and so have the rewards for scores.
#pragma once

#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"

namespace protocol {
struct CrossMeleeRoleRankInfo;
}

class HeroStoryRank1 : public Screen<HeroStoryRank1, MedalRow> {
public:
    static void describe(Spec& s) { s.click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn"); }
    void setRankData(const RankedPlayer&);
    void setRewardData(int rank, int dropId);
    void setShowSelf(bool own) { selfNode->setVisible(own); }

    void setRandomRankData(int rank, const protocol::CrossMeleeRoleRankInfo&);
    void setRandomRewardData(int fromRank, int toRank, const std::vector<RewardItem>&);
    void setRandomScoreData(int score, int dropId);

private:
    void showRewards(const std::vector<RewardItem>&);
    void showRank(int rank, const std::string& text);    // as a medal, or else in words
    void OnGetBtnClick();

    int score_ = 0;
    BIND(Label, rank_txt)
    BIND(Node, NodeDamage, pvpRandom_node)
    BIND(Label, serverName, rate_txt, score_txt)
    BoundList<CommItemCCB> BotItem{*this, "BotItem%d", 1, 4};
    BIND(Node, getReward_node)
    BoundList<CommItemCCB> getItem{*this, "getItem%d", 1, 2};
    BoundList<Node> getTag{*this, "getTag%d", 1, 2};
    BIND(MenuItemImage, get_btn)
};

/*
 * Fills one row of a ranking in one of several forms: a player, the rewards of a place or band, or
 * the prize for a score. Each setter here shows the nodes of its form and calls showRank(), which
 * chooses between medal and text. Only the score form has a button, and a claim is checked against
 * the player's own score before a request goes out.
 */
#include "Classes/GameMain/kit/Results/HeroStoryRank1.h"

#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/widgets/ClosedButton.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/zoneName.h"

SCREEN(HeroStoryRank1)

// ---- A hero's story

void HeroStoryRank1::showRank(int rank, const std::string& text) {
    showMedal(rank);
    rank_txt->setVisible(rank < 1 || rank > 3);
    rank_txt->setString(text);
}

void HeroStoryRank1::setRankData(const RankedPlayer& p) {
    showPlayer(p);
    NodeDamage->setVisible(true);
    showRank(p.rank, "");
    getReward_node->setVisible(false);
    pvpRandom_node->setVisible(false);
}

void HeroStoryRank1::showRewards(const std::vector<RewardItem>& rewards) {
    showPart(*NodeGift);
    getReward_node->setVisible(false);
    pvpRandom_node->setVisible(false);
    showInCells(BotItem, rewards);
}

void HeroStoryRank1::setRewardData(int rank, int dropId) {
    showRewards(drops(dropId));
    showRank(rank, "");
}

// ---- The melee

void HeroStoryRank1::setRandomRankData(int rank, const CrossMeleeRoleRankInfo& info) {
    setRankData(rankedPlayer(info, rank, 0, 0));
    // Overrides what setRankData() has just set: it left the text empty and the damage visible.
    showRank(rank, format("%d", rank));
    NodeDamage->setVisible(false);
    pvpRandom_node->setVisible(true);
    serverName->setString(zoneName(info.zoneId));
    rate_txt->setString("%d%%", melee::winRate(info.wins, info.fights));
    score_txt->setString("%d", info.score);
}

void HeroStoryRank1::setRandomRewardData(int fromRank, int toRank, const std::vector<RewardItem>& rewards) {
    showRewards(rewards);
    // A band from 2 to 2 gets a medal; one from 4 to 10 passes 0, so that no medal shows and the
    // text reads "4-10".
    showRank(fromRank == toRank ? fromRank : 0, bandText(fromRank, toRank));
}

void HeroStoryRank1::setRandomScoreData(int score, int dropId) {
    score_ = score;
    // This node is neither NodeRank nor NodeGift, so showPart() hides both.
    showPart(*getReward_node);
    showRank(0, format("%d", score));
    pvpRandom_node->setVisible(false);
    getReward_node->setVisible(true);
    const melee::Reward reward = melee::rewardState(score);
    showAsClosed(*get_btn, reward == melee::Reward::Ahead);
    // A score still ahead looks closed but stays enabled, so that a tap can tell the player what
    // is missing.
    get_btn->setEnabled(reward != melee::Reward::Taken);
    showInCells(getItem, drops(dropId));
    for (int i = 0; i < getTag.size(); ++i) getTag[i]->setVisible(getItem[i]->isVisible() && reward == melee::Reward::Taken);
}

void HeroStoryRank1::OnGetBtnClick() {
    if (score_ == 0) return;
    if (role<RoleMelee>().entry.ownScore < score_) return toast("CROSS_MELEE_SCORE_LESS");
    request(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD{score_}, {.wait = true, .once = true});
}

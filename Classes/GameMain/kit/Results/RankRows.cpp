#include "Classes/GameMain/kit/Results/RankRows.h"

#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/StaticData/PlayerTables.h"

SCREEN(HeroStoryRank1)

RankRow::RankRow(Name head, Name title, Name level, Name name, Name power, Name damage)
    : lblDamage(*this, damage), head_(*this, head), title_(*this, title), level_(*this, level), name_(*this, name),
      power_(*this, power) {}

void RankRow::showPart(const Node& part) {
    for (const auto* each : {&NodeRank, &NodeGift}) (*each)->setVisible(each->get() == &part);
    selfNode->setVisible(false);
}

void RankRow::showPlayer(const RankedPlayer& p) {
    showPart(*NodeRank);
    showHeadById(*head_, p.headId, p.headFrameId);
    showTitleById(*title_, p.titleId);
    level_->setString("%d", p.level);
    name_->setString(p.name);
    power_->setString("%d", p.power);
    lblDamage->setString("%d", p.damage);
}

void MedalRow::showMedal(int rank) {
    int medal = 1;
    for (const auto* each : {&first, &second, &third}) (*each)->setVisible(rank == medal++);
}

void NumberRow::showRanks(int from, int to, const char* dash) {
    playerRank->setString("%d", from);
    lblGiftRank->setString(bandText(from, to, dash));
}

std::string rankText(int rank) { return rank > 0 ? std::to_string(rank) : textOf("TOP_LAYER_RANK_OUT"); }

std::string bandText(int from, int to, const char* dash) {
    if (from == to) return std::to_string(from);
    return to == openEnd ? textOf("HEROSTORY_MAX_REWARD", from - 1) : format("%d%s%d", from, dash, to);
}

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

void HeroStoryRank1::setRewardData(int rank, int dropId) {
    showPart(*NodeGift);
    showRank(rank, "");
    getReward_node->setVisible(false);
    pvpRandom_node->setVisible(false);
    showInCells(BotItem, drops(dropId));
}

// ---- The melee

void HeroStoryRank1::setRandomRankData(int rank, const CrossMeleeRoleRankInfo& info) {
    setRankData(rankedPlayer(info, rank, 0, 0));
    showRank(rank, format("%d", rank));
    NodeDamage->setVisible(false);
    pvpRandom_node->setVisible(true);
    if (const auto* zone = ZoneNameTableData::getById(info.zoneId)) serverName->setString(zone->name);
    rate_txt->setString("%d%%", melee::winRate(info.wins, info.fights));
    score_txt->setString("%d", info.score);
}

void HeroStoryRank1::setRandomRewardData(int fromRank, int toRank, int dropId) {
    setRewardData(0, dropId);
    showRank(fromRank == toRank ? fromRank : 0, bandText(fromRank, toRank));
}

void HeroStoryRank1::setRandomScoreData(int score, int dropId) {
    score_ = score;
    showPart(*getReward_node);
    showRank(0, format("%d", score));
    pvpRandom_node->setVisible(false);
    getReward_node->setVisible(true);
    const melee::Reward reward = melee::rewardState(score);
    for (Node* picture : {get_btn->getNormalImage(), get_btn->getSelectedImage()})
        if (auto* sprite = dynamic_cast<Sprite*>(picture)) sprite->setGrey(reward == melee::Reward::Ahead);
    get_btn->setEnabled(reward != melee::Reward::Taken);
    showInCells(getItem, drops(dropId));
    for (int i = 0; i < getTag.size(); ++i) getTag[i]->setVisible(getItem[i]->isVisible() && reward == melee::Reward::Taken);
}

void HeroStoryRank1::OnGetBtnClick() {
    if (score_ == 0) return;
    if (role<RoleMelee>().entry.ownScore < score_) return toast("CROSS_MELEE_SCORE_LESS");
    request(STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD{score_}, {.wait = true, .once = true});
}

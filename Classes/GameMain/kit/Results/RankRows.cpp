/*
 * Fills what ranking rows have in common, with showPlayer() switching to the player form through
 * showPart() before it writes the labels, and words single ranks and bands.
 */
#include "Classes/GameMain/kit/Results/RankRows.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"

RankRow::RankRow(Name head, Name title, Name level, Name name, Name power, Name damage)
    : lblDamage(*this, damage), head_(*this, head), title_(*this, title), level_(*this, level), name_(*this, name),
      power_(*this, power) {}

void RankRow::showPart(const Node& part) {
    // Compared by address: a part that is neither of the two hides both.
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

void NumberRow::showRanks(int from, int to, const char* dash) {
    playerRank->setString("%d", from);
    lblGiftRank->setString(bandText(from, to, dash));
}

std::string rankText(int rank, const char* none) { return rank > 0 ? std::to_string(rank) : textOf(none); }

std::string bandText(int from, int to, const char* dash) {
    if (from == to) return std::to_string(from);
    // For a band from 11 to openEnd the text gets 10, the last rank before the band.
    return to == openEnd ? textOf("HEROSTORY_MAX_REWARD", from - 1) : format("%d%s%d", from, dash, to);
}

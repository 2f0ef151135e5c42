/*
 * Draws a boss's HP as four stacked gauges that take turns by colour, and fills the lines of his
 * damage rankings. BossBars::make builds the gauges from the bound sprites and has to run before
 * show is called from outside, as show sets those gauges. The ranking lines take a BossLine, whose
 * ofGuild picks the damage text and, in the list, the set of labels.
 */
#include "Classes/GameMain/Pve/DemonGod/BossBars.h"

#include "Classes/GameMain/Pve/DemonGod/bosses.h"

SCREEN(MonsterRankInfo)

BossBars::BossBars(ScreenCore& s)
    : yellow_(s, "spHuangse"), green_(s, "spProgress"), orange_(s, "spJuse"), red_(s, "spHongse"), left_(s, "HPLeft") {}

void BossBars::make() {
    int i = 0;
    for (const auto* picture : {&yellow_, &green_, &orange_, &red_}) gauges_[i++] = gauge(**picture, Grow::Right);
    show({1, 1, 100, 100});
}

void BossBars::show(const BossHp& hp) {
    const int64_t lost = int64_t(hp.allBars) - hp.bars, colours = std::size(gauges_);
    // With 10 bars in all and 7 left, 3 are lost: red (3) is current and yellow (0) is next. The
    // second modulo keeps the index within 0 to 3 when more bars are left than allBars says: -1
    // gives 3.
    const int64_t current = (lost % colours + colours) % colours, next = (current + 1) % colours;
    for (int64_t i = 0; i < colours; ++i) {
        const bool beneath = i == next && hp.bars > 1;
        gauges_[i].set(beneath ? 999 : hp.inBar, beneath ? 1000 : hp.ofBar);
        if (ProgressTimer* bar = gauges_[i].timer()) {
            bar->setVisible(i == current || beneath);
            bar->setZOrder(i == current);
        }
    }
    left_->setString("x%d", hp.bars);
    left_->setVisible(hp.bars > 0);
    left_->setZOrder(10);
}

// ---- Ranks

static void fill(std::initializer_list<Label*> labels, const BossLine& line) {    // rank, name, damage, share
    static constexpr Color own{74, 146, 60}, other{70, 44, 26};
    const std::string damage = line.ofGuild ? bosses::guildDamageText(line.damage) : bosses::damageText(line.damage);
    const std::string texts[] = {format("%d", line.rank), line.name, damage, bosses::shareText(line.share)};
    const std::string* text = texts;
    for (Label* label : labels) {
        label->setString(*text++);
        // The rank, first of the labels, keeps the common colour even on the player's own line.
        label->setColor(line.own && label != *labels.begin() ? own : other);
    }
}

void MonsterRankInfo::setData(const BossLine& line) {
    NodeRank->setVisible(!line.ofGuild);
    NodeAssosiation->setVisible(line.ofGuild);
    if (line.ofGuild)
        return fill({&*RankNum_Assosiation, &*Juntuanname_Assosiation, &*atkNum_Assosiation, &*atkNumPer_Assosiation}, line);
    fill({&*RankNum, &*playername, &*atkNum, &*atkNumPer}, line);
    Juntuanname->setString(line.guild);
    // fill doesn't get this label, so it takes the colour that fill has just given to the name.
    Juntuanname->setColor(playername->getColor());
}

OwnBossLine::OwnBossLine(ScreenCore& s)
    : damage_(s, "lblMyDemage"), share_(s, "myDamagePercent"), rank_(s, "paiming"), none_(s, "zanwu") {}

void OwnBossLine::show(const BossLine& line, const std::string& share) {
    damage_->setString(line.ofGuild ? bosses::guildDamageText(line.damage) : bosses::damageText(line.damage));
    share_->setString(share);
    rank_->setString("%d", line.rank);
    rank_->setVisible(line.rank != 0);
    none_->setVisible(line.rank == 0);
}

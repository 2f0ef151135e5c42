/*
 * Writes a ranking line into one of two sets of labels, a player's or a guild's, and separately
 * into the player's own line below the list. Texts go to labels by position, so the callers of
 * fill() must keep its order.
 */
#include "Classes/GameMain/Pve/Bosses/BossLines.h"

#include "Classes/GameMain/Pve/Bosses/bosses.h"

SCREEN(MonsterRankInfo)

static void fill(std::initializer_list<Label*> labels, const BossLine& line) {    // rank, name, damage, share
    static constexpr Color own{74, 146, 60}, other{70, 44, 26};
    const std::string damage = line.ofGuild ? bosses::guildDamageText(line.damage) : bosses::damageText(line.damage);
    const std::string texts[] = {format("%d", line.rank), line.name, damage, bosses::shareText(line.share)};
    const std::string* text = texts;
    for (Label* label : labels) {
        label->setString(*text++);
        // The first label, the rank, keeps the ordinary colour even on the player's own line.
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
    // fill() doesn't reach this label, so it copies the colour that fill() has just given the
    // name.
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

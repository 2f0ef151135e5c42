// A boss's HP: many bars, of which each has the next of four colours. The next one shows beneath the one that is being lost.
// And the lines of his rankings.
#pragma once

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

struct BossHp {
    int inBar = 0, ofBar = 0, bars = 0, allBars = 0;    // bars: left, with the current one
};

class BossBars {
public:
    explicit BossBars(ScreenCore&);
    void make();    // once the layout is there
    void show(const BossHp&);

private:
    Bound<Sprite> yellow_, green_, orange_, red_;
    Bound<Label> left_;
    Gauge gauges_[4];
};

struct BossLine {
    int rank = 0;    // 0: none
    std::string name, guild;
    int64_t damage = 0;
    int share = 0;
    bool own = false, ofGuild = false;    // ofGuild: the name is the guild's
};

class MonsterRankInfo : public Screen<MonsterRankInfo> {
public:
    void setData(const BossLine&);

private:
    BIND(Node, NodeRank, NodeAssosiation)
    BIND(Label, RankNum, playername, Juntuanname, atkNum, atkNumPer)
    BIND(Label, RankNum_Assosiation, Juntuanname_Assosiation, atkNum_Assosiation, atkNumPer_Assosiation)
};

// The player's own line, below the list.
class OwnBossLine {
public:
    explicit OwnBossLine(ScreenCore&);
    void show(const BossLine&, const std::string& share);

private:
    Bound<Label> damage_, share_, rank_;
    Bound<Node> none_;
};

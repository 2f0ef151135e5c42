// The lines of a boss's rankings, of players and of guilds.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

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

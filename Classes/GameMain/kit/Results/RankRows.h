// The rows of rankings by damage: the player who holds a place, or what the place earns.
#pragma once

#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"

struct RankedPlayer {
    int rank = 0;    // 0: none
    int headId = 0, headFrameId = 0, titleId = 0, level = 0, power = 0, damage = 0;
    std::string name, server;
};

// Who he is, from the record of any ranking.
template<class Record> RankedPlayer rankedPlayer(const Record& r, int rank, int power, int damage) {
    return {rank, r.headId, r.headFrameId, r.titleId, r.level, power, damage, r.name, ""};
}

std::string rankText(int rank, const char* none = "TOP_LAYER_RANK_OUT");    // 0 or less: he has none
inline constexpr int openEnd = 999999;                                      // the upper rank of a last band without an end
std::string bandText(int from, int to, const char* dash = "-");             // "4-10", or "4"

class RankRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&) {}
    void showPlayer(const RankedPlayer&);

protected:
    using Name = const char*;
    RankRow(Name head, Name title, Name level, Name name, Name power, Name damage);
    void showPart(const Node& part);    // one of its forms, and no rim

    BIND(Node, NodeRank, NodeGift, selfNode)
    Bound<Label> lblDamage;

private:
    Bound<Sprite> head_;
    Bound<Node> title_;
    Bound<Label> level_, name_, power_;
};

// For the first three, who have medals. Null stands for a text that a ranking lacks, such as its damage. Both rows show a place,
// or a band of them, by showRanks(), so that a template on them serves a ranking for both.
class MedalRow : public RankRow {
protected:
    explicit MedalRow(Name damage = "lblDamage", Name power = "pvpfightpoint")
        : RankRow("pvpplayericon", "NodeTitle", "pvpplayerlv", "pvpplayername", power, damage) {}
    void showMedal(int rank) { medals_.show(rank); }
    void showRanks(int from, int, const char* = "") { showMedal(from); }

    Medals medals_{*this};
};

// For all others.
class NumberRow : public RankRow {
protected:
    explicit NumberRow(Name damage = "lblDamage", Name power = "lblPower")
        : RankRow("playerplayerIcon", "NodeTitle1", "playerplayerLevel", "playerplayerName", power, damage) {}
    void showRanks(int from, int to, const char* dash = "-");

    BIND(Label, playerRank, lblGiftRank)
};

// A row at the end of a list. The first three ranks have a cell of their own, with medals.
template<class First, class Other, class F> void addRanked(NewScrollViewV2& list, int rank, F fill) {
    constexpr int withMedals = 3;
    if (rank <= withMedals) fill(addCell<First>(list));
    else fill(addCell<Other>(list));
}

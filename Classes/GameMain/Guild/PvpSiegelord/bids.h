// Guilds that want a city.
#pragma once

#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/citywar.h"

// One of them, with its bid.
class BidRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&) {}
    void show(int rank, const CFamilyCityFightApplyFamilyInfo&);

protected:
    void fill(int rank, const std::string& guild, int value);

private:
    BIND(Label, Name, rankLabel, rewardItemNum)
};

// A row of the lists of bids, and of the guilds' ranking. 300 x 48.
class Siegelord_Bigmap_CityInfoCCB2 : public Screen<Siegelord_Bigmap_CityInfoCCB2, BidRow> {
public:
    void show(int rank, const CFamilyCityFightApplyFamilyInfo& bid) {
        rongyu->setVisible(true);
        BidRow::show(rank, bid);
    }
    void setData(int rank, const CityFightFamilyRank&);

private:
    BIND(Node, rongyu, jinfen)
};

// The first three of the ranking: 536 x 110.
class Siegelord_Bigmap_CityInfoCCB1 : public Screen<Siegelord_Bigmap_CityInfoCCB1> {
public:
    void setData(int place, const CityFightFamilyRank&);

private:
    Medals medals_{*this};
    BIND(Node, jinfen, rongyu)
    BIND(Label, ATKNum, name)
    BIND(GuildFlag, flag)
};

// The bids for a city, as the player's guild sees them.
struct BidList {
    std::vector<CFamilyCityFightApplyFamilyInfo> bids;    // the highest first
    int rank = 0, own = 0;                                // of his guild; 0: it has none

    BidList() = default;
    explicit BidList(const std::vector<CFamilyCityFightApplyFamilyInfo>&);
    int highest() const { return bids.empty() ? 0 : bids.front().bid; }
};
void showBids(class NewScrollViewV2&, const BidList&);

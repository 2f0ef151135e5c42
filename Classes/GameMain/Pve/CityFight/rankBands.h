// Which ranks earn what, band by band: "1", "2", "4 - 10".
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"

// Two rewards, 548 x 112.
class PveNewGeRenRankInfo : public Screen<PveNewGeRenRankInfo> {
public:
    static void describe(Spec& s) {
        s.click("menuReward1", &Self::showReward, "Reward1Icon", 0).click("menuReward2", &Self::showReward, "Reward2Icon", 1);
    }
    void setData(int firstRank, int lastRank, int dropId, bool ofGuilds);    // theirs show no counts

private:
    void showReward(int which);

    int itemIds_[2] = {};
    bool ofGuilds_ = false;
    BIND(Label, PveNewGeRenRank)
    BoundList<Sprite> rewardbg{*this, "rewardbg%d", 1, 2};
    BoundList<Label> lblNum{*this, "lblNum%d", 1, 2};
    BoundList<MenuItem> icon{*this, "Reward%dIcon", 1, 2};
};

// Of a table whose ids are the last ranks of its bands.
template<class Table> void listBands(NewScrollViewV2& list, bool ofGuilds) {
    list.clearItem();
    int first = 1;
    for (const auto& [last, row] : Table::dataMap) {
        addCell<PveNewGeRenRankInfo>(list).setData(first, last, row->dropId, ofGuilds);
        first = last + 1;
    }
    list.align({});
}

// A lord of any server: in the ranking of the score fights, or in the standings of a past season.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

namespace protocol {
struct PVPCSHistory;
struct PVPCSScoreRank;
}    // namespace protocol

class PvpPeakRank2 : public Screen<PvpPeakRank2> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDetail", &Self::menuCallbackDetail); }
    void setData(int rank, const protocol::PVPCSScoreRank&, bool scores);
    void setData(int rank, const protocol::PVPCSHistory&);

private:
    void show(int rank, bool own, bool ranking);
    void menuCallbackDetail();    // of the past nothing more is known

    int zoneId_ = 0, roleId_ = 0;
    BIND(BitmapLabel, lblRank, lblFightPoint)
    BIND(Label, lblPlayer1, lblServer1, lblScore, lblLevel, lblPlayer2, lblServer2, lblFamilyName)
    BIND(Node, nodeRank, nodeHistory, selfNode, other, lblScoreTxt)
    BIND(Sprite, playerplayerIcon)
};

// The player's record on the ladder, and his last fights.
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "protocol/crossladder.h"

// A row for one past fight. PvpRankLog fills one for each entry of the record's log through
// fillList.
class PvpRankLogCCB : public Screen<PvpRankLogCCB> {
public:
    void setData(const TianTiZhanBao& fight) {
        // The sign of the score decides the outcome, so a fight that changed nothing counts as
        // lost: 12 shows Win, while 0 and -8 show Lose.
        Win->setVisible(fight.score > 0);
        Lose->setVisible(fight.score <= 0);
        lblRank->setString("%d", fight.score);
        name->setString(fight.name);
        lblServer->setString(fight.serverName);
        level->setString("%d", fight.level);
        ladder::showHead(*playerheadimage, fight.headId);
        ladder::showDivisionById(*spRank, fight.tier);
    }

private:
    BIND(Node, Win, Lose)
    BIND(Label, lblRank, lblServer, level)
    BIND(Sprite, playerheadimage, spRank)
    Bound<Label> name{*this, "Name"};
};
SCREEN(PvpRankLogCCB)

class PvpRankLog : public Screen<PvpRankLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick); }
    void setData(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN&);

private:
    void loaded() override { setOperatorState(); }
    void OKClick() { dismiss(); }

    BIND(Sprite, spRank)
    BIND(Label, lblRank, lblScore, lblTimes, lblWin)
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpRankLog)

void GameMainScene::enterRankLog(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN& record) {
    // Without a screen from pop the record is simply dropped.
    if (auto* s = pop<PvpRankLog>(1, 6)) {
        s->setVisible(true);
        s->setData(record);
    }
}

void PvpRankLog::setData(const STRUCT_NCS_CROSS_TIANTI_ASK_ROLEDATA_RTN& record) {
    ladder::showDivision(&*spRank, nullptr, record.score);
    // The score gives the division's id and the table its name. If the table has no such row, the
    // label keeps the text it had.
    if (const auto* division = TianTiDuanWeiTableData::getById(RoleAssist::getTianTiDuanWei(record.score)))
        lblRank->setString(division->name);
    lblScore->setString("%d", record.score);
    lblTimes->setString("%d", record.fights);
    // Widened to 64 bits before the multiplication, which could overflow 32 bits. The division
    // cuts off the fraction, so 7 wins in 9 fights show 77%, and no fights at all show 0% instead
    // of dividing by zero.
    lblWin->setString("%d%%", record.fights > 0 ? int64_t{record.wins} * 100 / record.fights : 0);
    // A reversed copy puts the last entry of the log at the top of the list, and the record itself
    // stays as it came.
    fillList<PvpRankLogCCB>(*list, std::vector(record.log.rbegin(), record.log.rend()), &PvpRankLogCCB::setData);
}

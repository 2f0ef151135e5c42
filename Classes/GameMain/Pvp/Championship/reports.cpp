// A fight of the championship: its line among those of a qualifying stage, and both pairs before its replay.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleRecordCCB.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/PlayerTables.h"

using namespace championship;

// ---- Its line

SCREEN(PvpTopBattleRecordCCB)

void PvpTopBattleRecordCCB::show(int number, std::initializer_list<const Bound<Node>*> parts) {
    // Of the six nodes, those in parts are shown and the others hidden, so nothing stays from an
    // earlier state of the line. They are told apart by address, so parts must point to members of
    // this same cell.
    round->setString("%d", number);
    for (const auto* each : {&NodePlayer, &NodeScore, &NodeWin, &NodeLose, &NodeING, &NodeEmpty})
        (*each)->setVisible(std::ranges::count(parts, each) > 0);
}

void PvpTopBattleRecordCCB::setReport(int number, const CrossZhengBaChangFightInfoClient& r) {
    enum Outcome { Bye, Won, Lost };
    fightId_ = r.fightId;
    // The line may still be counting down from setFightingState.
    stopCountdown(*lblTime);
    // Written for each outcome, but seen only where NodeScore is among the parts. A bye earns the
    // points of a win.
    lblScore->setString("%d", r.outcome == Lost ? pointsForLoss : pointsForWin);
    if (r.outcome == Bye) return show(number, {&NodeScore, &NodeEmpty});
    // An outcome beyond these three leaves just the number on the line.
    if (r.outcome != Won && r.outcome != Lost) return show(number, {});
    show(number, {&NodePlayer, &NodeScore, r.outcome == Won ? &NodeWin : &NodeLose});
    if (const auto* zone = ZoneNameTableData::getById(r.zoneId)) playerName->setString("%s[%s]", r.name, zone->name);
}

void PvpTopBattleRecordCCB::setFightingState(int number, int seconds) {
    show(number, {&NodeING});
    // The end is set on the server's clock: with 30 seconds to go it is now + 30. The label shows
    // the bare seconds that are left.
    countdown(*lblTime, TimeOffSetManager::getServerUTCSecond() + seconds, [](int rest) { return std::to_string(rest); });
}

void PvpTopBattleRecordCCB::replay() { askForReplay(fightId_); }

// ---- Both pairs

class PvpTopBattle_replay : public Screen<PvpTopBattle_replay, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::closeBtnClick).click("replayBtnClick", &Self::replayBtnClick, "replayBtn");
    }
    void setData(const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE&);

private:
    // One of the two pairs. Both sides have the same nodes, under names with A or B, so a single
    // show serves them.
    struct Side {
        Bound<Label> name;
        Bound<BitmapLabel> power;
        Bound<Sprite> head;
        Bound<Node> title;
        BoundList<PVPHeroContrastListItem> heroes;
        void show(const CrossZhengBaFightBriefInfoClient&) const;
    };

    void loaded() override { setOperatorState(); }
    void closeBtnClick() { dismiss(); }
    void replayBtnClick();

    // A copy, because the reply comes by reference and the replay button is tapped later.
    PVPFightInfo fight_;
    Side left{{*this, "NameA"}, {*this, "PowerA"}, {*this, "playerIconA"}, {*this, "NodeTitleA"}, {*this, "A_hero%d", 1, 2}};
    Side right{{*this, "NameB"}, {*this, "PowerB"}, {*this, "playerIconB"}, {*this, "NodeTitleB"}, {*this, "B_hero%d", 1, 2}};
};
SCREEN(PvpTopBattle_replay)

void GameMainScene::enterPvpTopBattleReplayLayer(const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE& reply) {
    if (auto* s = pop<PvpTopBattle_replay>(1)) {
        s->setData(reply);
        s->setVisible(true);
    }
}

void PvpTopBattle_replay::setData(const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE& r) {
    fight_ = r.fight;
    left.show(r.first);
    right.show(r.second);
}

void PvpTopBattle_replay::Side::show(const CrossZhengBaFightBriefInfoClient& lord) const {
    showPlayer(*name, lord.zoneId, lord.name);
    power->setString("%d", lord.power);
    showHeadById(*head, lord.headId, lord.headFrameId);
    showTitleById(*title, lord.titleId);
    // A pair may have fewer heroes than there are slots, and the spare slots are hidden. Slots
    // count from 0 here, but the item is told its position from 1.
    for (int i = 0; i < heroes.size(); ++i) {
        const bool present = size_t(i) < lord.heroes.size();
        heroes[i]->setVisible(present);
        if (present) heroes[i]->setData(lord.heroes[size_t(i)], i + 1);
    }
}

void PvpTopBattle_replay::replayBtnClick() {
    // The reset has to come before the result is stored, or it would follow the very fight that
    // startPvp is to play. The pop-up goes last, since fight_ belongs to it.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(fight_);
    mainScene().startPvp();
    dismiss();
}

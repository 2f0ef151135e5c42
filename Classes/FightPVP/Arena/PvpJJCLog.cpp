// The player's last fights in the arena, the newest first, under a title for each day.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

// Builds the fight log as one list with two kinds of row: a title with month and day, and a fight
// with its outcome, numbers, name and time. The popup takes the items from RoleArena and hands
// them to fillDatedList together with both row classes. It is filled before it becomes visible,
// and again whenever pvpLogChanged is heard while it is open.
class PvpJJCLogCCBtitle : public Screen<PvpJJCLogCCBtitle> {
public:
    void show(int time) {
        timeyue->setString(dateText("%d", time, DateFrom::Month));
        timeri->setString(dateText("%d", time, DateFrom::Day));
    }

private:
    BIND(Label, timeyue, timeri)
};
SCREEN(PvpJJCLogCCBtitle)

class PvpJJCLogCCB : public Screen<PvpJJCLogCCB> {
public:
    void setData(const PvpLogItemClient& line) {
        // The order of the nodes gives them the kinds 1 to 4. Kind 3 shows lose1 and hides the
        // rest; a kind outside 1 to 4 hides all four.
        for (int kind = 1; Node * outcome : {&*win2, &*win1, &*lose1, &*lose2}) outcome->setVisible(kind++ == line.kind);
        // The up and the down labels get the same two numbers, whatever the outcome. Index 0 is
        // the label whose name ends in 1.
        for (const BoundList<Label>* numbers : {&upNum, &downNum}) {
            (*numbers)[0]->setString("%d", line.number1);
            (*numbers)[1]->setString("%d", line.number2);
        }
        // The one name in the entry goes into the winner's and the loser's labels alike, so no
        // outcome needs a case of its own.
        for (const BoundList<Label>* names : {&beaten, &victor})
            for (const Slot<Label>& name : *names) name->setString(line.name);
        time->setString(dateText(textOf("PVPJJC_TIME"), line.time, DateFrom::Hour));
    }

private:
    BIND(Node, win1, win2, lose1, lose2)
    BIND(Label, time)
    BoundList<Label> beaten{*this, "playerNameWin%d", 1, 2}, victor{*this, "playerNameLose%d", 1, 2};
    BoundList<Label> upNum{*this, "upNum%d", 1, 2}, downNum{*this, "downNum%d", 1, 2};
};
SCREEN(PvpJJCLogCCB)

class PvpJJCLog : public Screen<PvpJJCLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).hear(pvpLogChanged, &Self::setData); }
    void setData();

private:
    void loaded() override { setOperatorState(); }
    void OKClick() { dismiss(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(PvpJJCLog)

void GameMainScene::enterJJCLog() {
    if (auto* s = pop<PvpJJCLog>(1, 6)) {
        s->setData();
        s->setVisible(true);
    }
}

void PvpJJCLog::setData() {
    // Takes the whole stored log each time, so the first fill and a later change need no separate
    // code.
    fillDatedList<PvpJJCLogCCB, PvpJJCLogCCBtitle>(*list, role<RoleArena>().pvpLog.items, &PvpJJCLogCCB::setData);
}

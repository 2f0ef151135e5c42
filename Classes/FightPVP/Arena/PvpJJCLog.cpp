// The player's last fights in the arena, the newest first, under a title for each day.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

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
        for (int kind = 1; Node * outcome : {&*win2, &*win1, &*lose1, &*lose2}) outcome->setVisible(kind++ == line.kind);
        for (const BoundList<Label>* numbers : {&upNum, &downNum}) {
            (*numbers)[0]->setString("%d", line.number1);
            (*numbers)[1]->setString("%d", line.number2);
        }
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
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).hear(pvpLogChanged, &Self::lineAdded); }
    void setData(bool keepPosition);

private:
    void loaded() override { setOperatorState(); }
    void OKClick() { dismiss(); }
    void lineAdded() { setData(true); }

    BIND(NewScrollViewV2, list)
};
SCREEN(PvpJJCLog)

void GameMainScene::enterJJCLog() {
    if (auto* s = pop<PvpJJCLog>(1, 6)) {
        s->setData(false);
        s->setVisible(true);
    }
}

void PvpJJCLog::setData(bool keepPosition) {
    list->clearItem();
    std::string lastDay;
    const std::vector<PvpLogItemClient>& log = role<RoleArena>().pvpLog.items;
    for (auto line = log.rbegin(); line != log.rend(); ++line) {
        if (const std::string day = dateText("%d.%d.%d", line->time); day != std::exchange(lastDay, day)) {
            auto* title = PvpJJCLogCCBtitle::createInstance();
            title->show(line->time);
            list->addItem(title);
        }
        auto* row = PvpJJCLogCCB::createInstance();
        row->setData(*line);
        list->addItem(row);
    }
    list->align({.keepPos = keepPosition});
}

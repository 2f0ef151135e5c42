// The player's last fights on the final ladder, as attacker and as defender. Each can be seen again.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/finalladder.h"

// Lists the player's fights and lets him replay them. enterPvpTopLog opens the popup and hands it
// the log, from which it makes one row per fight, the end of the list first. A row fills its
// labels, lets the kind of fight and its two numbers choose the wording and the background, and
// keeps only the replay's id for its button.
class PvpTopLogCCB : public Screen<PvpTopLogCCB> {
public:
    static void describe(Spec& s) { s.click("ReplayBtnClick", &Self::ReplayBtnClick); }
    void setData(const CrossFinalLog&);

private:
    // Compared with the kind in the log, so the values 1 to 4 and their order must stay as they
    // are.
    enum Kind { AttackWon = 1, AttackLost, DefenceWon, DefenceLost };

    void ReplayBtnClick();
    void showWords(const char* name);    // one of the six ways to say how it went, each in two lines

    int replay_ = 0;
    BIND(Label, time, lblTime, upNum1, upNum2, downNum1, downNum2)
    BoundList<Label> FWQ{*this, "FWQ%d", 1, 6}, player{*this, "player%d", 1, 6};
    BIND(NodeContainer, win1, win2, win3, win1_1, win2_1, win3_1, lose1, lose2, lose3, lose1_1, lose2_1, lose3_1)
    BIND(Node, bg_win, bg_lose)
};
SCREEN(PvpTopLogCCB)

class PvpTopLog : public Screen<PvpTopLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick); }
    void setData(const std::list<CrossFinalLog>&);

private:
    void loaded() override { setOperatorState(); }
    void OKClick() { dismiss(); }

    BIND(NewScrollViewV2, list)
    BIND(Node, empty_tip)
};
SCREEN(PvpTopLog)

void GameMainScene::enterPvpTopLog(const std::list<CrossFinalLog>& log) {
    if (auto* s = pop<PvpTopLog>(1)) {
        s->setVisible(true);
        s->setData(log);
    }
}

void PvpTopLog::setData(const std::list<CrossFinalLog>& log) {
    empty_tip->setVisible(log.empty());
    // A reversed copy: entries a, b, c become the rows c, b, a.
    fillList<PvpTopLogCCB>(*list, std::vector(log.rbegin(), log.rend()), &PvpTopLogCCB::setData);
}

void PvpTopLogCCB::showWords(const char* name) {
    // Each way stands here twice, once for each of its two lines. A name that matches none hides
    // them all.
    const std::pair<const char*, const Bound<NodeContainer>*> lines[] = {
        {"win1", &win1},   {"win1", &win1_1},   {"win2", &win2},   {"win2", &win2_1},   {"win3", &win3},   {"win3", &win3_1},
        {"lose1", &lose1}, {"lose1", &lose1_1}, {"lose2", &lose2}, {"lose2", &lose2_1}, {"lose3", &lose3}, {"lose3", &lose3_1}};
    for (const auto& [way, line] : lines) {
        (*line)->setVisible(std::string_view(way) == name);
        // Only what is seen is laid out, and setData fills the labels before it comes here.
        if ((*line)->isVisible()) (*line)->alignItemsHorizontally();
    }
}

void PvpTopLogCCB::setData(const CrossFinalLog& log) {
    replay_ = log.replayId;
    // Both copies get the same number, and likewise all six names and servers below, so it doesn't
    // matter which wording is chosen later.
    for (const auto* number : {&upNum1, &downNum1}) (*number)->setString("%d", log.number1);
    for (const auto* number : {&upNum2, &downNum2}) (*number)->setString("%d", log.number2);
    for (const auto& label : player) label->setString(log.name);
    for (const auto& label : FWQ) label->setString(log.serverName);
    time->setString(dateText("%02d:%02d", log.time, DateFrom::Hour));
    lblTime->setString(dateText("%d/%d", log.time, DateFrom::Month));

    // Two equal numbers mean that nothing moved. AttackWon with 12 and 9 gives "win2", with 9 and
    // 9 "win3"; DefenceLost gives "lose1" or "lose2" in the same way. The other two kinds don't
    // look at the numbers.
    const bool moved = log.number1 != log.number2, lost = log.kind == AttackLost || log.kind == DefenceLost;
    showWords(log.kind == AttackWon     ? (moved ? "win2" : "win3")
              : log.kind == AttackLost  ? "lose3"
              : log.kind == DefenceWon  ? "win1"
              : log.kind == DefenceLost ? (moved ? "lose1" : "lose2")
                                        : "");
    bg_win->setVisible(!lost);
    bg_lose->setVisible(lost);
}

void PvpTopLogCCB::ReplayBtnClick() {
    // Without a positive id there is nothing to ask for, and the tap does nothing.
    if (replay_ > 0) mainScene().request(STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA{.replayId = replay_}, {.wait = true});
}

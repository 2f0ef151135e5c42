// Who has attacked the player, the newest first. He can take revenge, and buy back what he was robbed of.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/GameMain/Pvp/PvpContest/contest.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/ContestRules.h"

static std::string dayOf(const ROLE_REVENGE_REPORT& report) { return dateText("%d/%d", report.time, DateFrom::Month); }

// An attack that the player has beaten off.
class ContestPvpReportCCB1 : public Screen<ContestPvpReportCCB1> {
public:
    // Fills the row from a report once; nothing is kept, since this row has no button that would
    // need the report later.
    void setInfo(const ROLE_REVENGE_REPORT& report) {
        lblTime->setString(dayOf(report));
        lblPlayerName->setString(report.name);
        lblNum->setString("%d", report.money);
    }

private:
    BIND(Label, lblTime, lblPlayerName, lblNum)
};
SCREEN(ContestPvpReportCCB1)

// A lost one. In form A money was taken, too.
class ContestPvpReportCCB : public Screen<ContestPvpReportCCB> {
public:
    // PkBtnClick and PkBtn1Click are the same action on the two forms of the card. Only one form
    // is visible at a time, so both names lead to revenge().
    static void describe(Spec& s) {
        s.click("PkBtnClick", &Self::revenge).click("PkBtn1Click", &Self::revenge).click("BuyBtnClick", &Self::BuyBtnClick);
    }
    void setInfo(const ROLE_REVENGE_REPORT&);

private:
    void revenge() { contest::takeRevenge(report_); }
    void BuyBtnClick();

    // A copy, because the taps come long after setInfo, and by then the list it was drawn from may
    // have been replaced by a new reply.
    ROLE_REVENGE_REPORT report_;
    BIND(Node, NodeRevengeA, NodeRevengeB, NodeBtnPK, NodeBtnPK1, NodeBtnBuy)
    BIND(Label, lblTime, lblPlayerName, lblNum, lblTime1, lblPlayerName1)
};
SCREEN(ContestPvpReportCCB)

class ContestPvpReport : public Screen<ContestPvpReport, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose); }
    void setReportInfo(const std::vector<ROLE_REVENGE_REPORT>&);

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackClose() { dismiss(); }

    BIND(NewScrollViewV2, svReport)
    BIND(Node, empty_tip)
};
SCREEN(ContestPvpReport)

class ContestPvpBack : public Screen<ContestPvpBack, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).click("CancelClick", &Self::CancelClick); }
    // Shows what was taken and what it costs to get it back. It has to run before OKClick, which
    // sends the role id and time kept here.
    void setData(const ROLE_REVENGE_REPORT&);

private:
    void loaded() override { setOperatorState(); }
    void OKClick();
    void CancelClick() { dismiss(); }

    ROLE_REVENGE_REPORT report_;
    BIND(Label, lblNum, lblPrice)
};
SCREEN(ContestPvpBack)

void GameMainScene::enterContestReport(const std::vector<ROLE_REVENGE_REPORT>& reports) {
    if (auto* s = pop<ContestPvpReport>(1, 29)) {
        s->setVisible(true);
        s->setReportInfo(reports);
    }
}

void GameMainScene::enterContestPvpBack(const ROLE_REVENGE_REPORT& report) {
    if (auto* s = pop<ContestPvpBack>(2)) {
        s->setVisible(true);
        s->setData(report);
    }
}

// ---- How they draw themselves

void ContestPvpReport::setReportInfo(const std::vector<ROLE_REVENGE_REPORT>& reports) {
    empty_tip->setVisible(reports.empty());
    svReport->clearItem();
    // Walks the list from its end, so the order on screen is the reverse of the stored one:
    // reports stored as 1, 2, 3 appear as 3, 2, 1. The stored list itself is left as it is.
    for (auto report = reports.rbegin(); report != reports.rend(); ++report) {
        // A beaten off attack gets the plain row without buttons. Each other kind gets the card
        // with revenge, which then picks its own form.
        if (report->kind == contest::BeatenOff) addCell<ContestPvpReportCCB1>(*svReport).setInfo(*report);
        else addCell<ContestPvpReportCCB>(*svReport).setInfo(*report);
    }
    svReport->align({});
}

void ContestPvpReportCCB::setInfo(const ROLE_REVENGE_REPORT& report) {
    report_ = report;
    // The forms exclude each other: B is for Lost, A for the rest. As beaten off attacks have gone
    // to the other row class, a report that reaches A through the list is one with money taken.
    NodeRevengeA->setVisible(report.kind != contest::Lost);
    NodeRevengeB->setVisible(report.kind == contest::Lost);
    // The labels of both forms are filled whichever is visible, which spares a second case here.
    for (const auto& time : {&*lblTime, &*lblTime1}) time->setString(dayOf(report));
    for (const auto& name : {&*lblPlayerName, &*lblPlayerName1}) name->setString(report.name);
    // Revenge can be taken once for a report, so its button goes from both forms as soon as the
    // report is marked as revenged.
    for (Node* button : {&*NodeBtnPK, &*NodeBtnPK1}) button->setVisible(!report.revenged);
    NodeBtnBuy->setVisible(!report.boughtBack);
    lblNum->setString("%d", report.money);
}

void ContestPvpBack::setData(const ROLE_REVENGE_REPORT& report) {
    // Only a robbery has a ransom. For another kind the window keeps its report and labels
    // untouched.
    if (report.kind != contest::Robbed) return;
    report_ = report;
    lblNum->setString("%d", report.money);
    lblPrice->setString("%d", contest::ransomOf(report.money));
}

// ---- What each tap does

void ContestPvpReportCCB::BuyBtnClick() {
    // The ransom is checked before the window opens, so a player who can't pay isn't asked to
    // confirm. The window works out its price with the same ransomOf, so both agree.
    if (holds(RV_YUANBAO, contest::ransomOf(report_.money))) mainScene().enterContestPvpBack(report_);
}

void ContestPvpBack::OKClick() {
    // The role id and the time together name the robbery. The window closes without waiting for
    // the answer; boughtBack changes the list when it comes.
    request(STRUCT_NCS_ROLE_RESOURCE_SHUHUI{report_.roleId, report_.time}, {.wait = true, .once = true});
    dismiss();
}

// ---- What the server says: the list comes anew after each change

static void showReports(const STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE& r) {
    // Draws from the message itself and not from the stored list, so it doesn't matter whether the
    // handler that stores the reports has run yet.
    if (auto* s = shownScreen<ContestPvpReport>()) s->setReportInfo(r.reports);
}

static void boughtBack(const STRUCT_NCS_ROLE_RESOURCE_SHUHUI_RTN& r) {
    auto& reports = role<RoleContest>().revengeList.reports;
    // Taken by reference, as the mark must land in the stored list. The time is compared as well
    // as the role id, because the same opponent may have robbed the player more than once.
    for (ROLE_REVENGE_REPORT& report : reports)
        if (report.kind == contest::Robbed && report.roleId == r.roleId && report.time == r.time) report.boughtBack = true;
    // Redraws the whole list from the stored reports; the marked one now hides its buy button.
    // When the screen is closed, the mark alone is enough, for the next drawing reads it.
    if (auto* s = shownScreen<ContestPvpReport>()) s->setReportInfo(reports);
}

static const SceneRows shown{showReports, boughtBack};

// Who has drawn the missions anew, and which became better.
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"
#include "protocol/brotherhood.h"

// Each part of a line begins where the one before ends.
static void inARow(const std::vector<Node*>& parts) {
    // Added after each part's width: a part at 10 that is 40 wide puts the next one at 53.
    constexpr float gap = 3;
    // The first part stays where the layout has it and the others line up behind it, each reading
    // the position just given to its neighbour, so the order of the vector is the order on screen.
    // With no part or a single one nothing moves.
    for (size_t i = 1; i < parts.size(); ++i)
        parts[i]->setPositionX(parts[i - 1]->getPositionX() + parts[i - 1]->getContentSize().width + gap);
}

// A day.
class PeachGarden_ReflashRecordCCB5 : public Screen<PeachGarden_ReflashRecordCCB5, AssociationLogInfoTime> {};
SCREEN(PeachGarden_ReflashRecordCCB5)

// A refresh that has raised missions, which follow; and one that hasn't.
class PeachGarden_ReflashRecordCCB : public Screen<PeachGarden_ReflashRecordCCB> {
public:
    void setData(const RefreshAchievement& refresh) {
        time->setString(dateText("%02d:%02d", refresh.time, DateFrom::Hour));
        playerNameWin1->setString(refresh.name);
        // Must follow setString, because the width of the name decides where P1 begins.
        inARow({&*playerNameWin1, &*P1});
    }

private:
    BIND(Label, playerNameWin1, time, P1)
};
SCREEN(PeachGarden_ReflashRecordCCB)

class PeachGarden_ReflashRecordCCB2 : public Screen<PeachGarden_ReflashRecordCCB2, PeachGarden_ReflashRecordCCB> {};
// Takes setData and its labels from PeachGarden_ReflashRecordCCB, so a label renamed there has to
// be found in this layout as well.
SCREEN(PeachGarden_ReflashRecordCCB2)

class PeachGarden_ReflashRecordCCB3 : public Screen<PeachGarden_ReflashRecordCCB3> {
public:
    void setAchievement(const AchievementUp&);

private:
    BIND(Label, Pinzhi, TaskName, P1, P2)
};
SCREEN(PeachGarden_ReflashRecordCCB3)

void PeachGarden_ReflashRecordCCB3::setAchievement(const AchievementUp& raised) {
    // Grades count from 1 and this array from 0, so grade 2 reads the entry for blue.
    static constexpr const char* grades[] = {"PEACHGARDEN_ACHIEVEMENT_GREEN", "PEACHGARDEN_ACHIEVEMENT_BLUE",
                                             "PEACHGARDEN_ACHIEVEMENT_VIO"};
    const Color color = getItemColorByQuality(raised.grade);
    // A kind without a row, or a row without grades, leaves the task's label as the layout has it.
    // The test for empty comes before front(), which needs an element.
    if (const auto* row = PeachGardenActivityTableData::getById(raised.kind); row && !row->grades.empty()) {
        TaskName->setString(row->grades.front().name);
        TaskName->setColor(color);
    }
    // Only 1 to 3 have a text. Any other grade would index outside the array, so the label then
    // keeps its text and colour.
    if (raised.grade >= 1 && size_t(raised.grade) <= std::size(grades)) {
        Pinzhi->setString(textOf(grades[raised.grade - 1]));
        Pinzhi->setColor(color);
    }
    // Last, once both texts are set, since their widths move the parts behind them.
    inARow({&*P1, &*TaskName, &*P2, &*Pinzhi});
}

class PeachGarden_ReflashRecord : public Screen<PeachGarden_ReflashRecord, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss); }
    void setList(const std::vector<RefreshAchievement>&);

private:
    BIND(NewScrollViewV2, list)
};
SCREEN(PeachGarden_ReflashRecord)

void GameMainScene::enterPeachGardenReflashRecord(const STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES& reply) {
    // showLocked may give no screen, and the records are then not shown.
    if (auto* s = showLocked<PeachGarden_ReflashRecord>(1)) s->setList(reply.refreshes);
}

static void showRecords(const STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_RES& r) {
    mainScene().enterPeachGardenReflashRecord(r);
}
static const SceneRows shown{showRecords};

// The newest first.
void PeachGarden_ReflashRecord::setList(const std::vector<RefreshAchievement>& refreshes) {
    // The time of the refresh shown just above. It is empty before the first one, which therefore
    // gets a heading without a comparison.
    std::optional<int64_t> above;
    list->clearItem();
    for (auto at = refreshes.rbegin(); at != refreshes.rend(); ++at) {
        // Compares neighbours only, so refreshes of one day must lie together. Tuesday 20:00,
        // Tuesday 09:00 and Monday 22:00 give two headings, one before the first and one before
        // the third.
        if (!above || RoleAssist::getSpanDays(*above, at->time) != 0)
            addCell<PeachGarden_ReflashRecordCCB5>(*list).show(at->time);
        // Set for every refresh, with or without a heading, so the next one is measured against
        // its direct neighbour.
        above = at->time;
        // Both cells take the same data. The flag chooses the layout, while the rows below depend
        // on raised alone.
        if (at->upgraded) addCell<PeachGarden_ReflashRecordCCB>(*list).setData(*at);
        else addCell<PeachGarden_ReflashRecordCCB2>(*list).setData(*at);
        for (const AchievementUp& raised : at->raised) addCell<PeachGarden_ReflashRecordCCB3>(*list).setAchievement(raised);
    }
    list->align({});
}

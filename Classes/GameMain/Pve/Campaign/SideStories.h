// The side stories of one chapter: a figure on the map for each, and the course of the one that is told. A story is a row of
// events, talks and duels, and its reward comes after the last.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/campaign.h"

#include <deque>

struct PveBranchTableData;

class SideStories : public Screen<SideStories> {
public:
    static void describe(Spec&);
    void setChapter(int chapter) { chapter_ = chapter; }    // without one there are none
    void refresh();                                         // asks the server first, when it has to

private:
    void updateBranchChapter();
    void addMarker(const PveBranchTableData&, int place);
    void branchChapterBtn(int branch);
    void enterEvent();
    void finishCallBack();
    void duelLeft();

    void arrived(const STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT&);
    void rewarded(const STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES&);
    void progressNoted(const STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH_RES&) {}
    void choiceNoted(const STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE_RES&) {}
    bool onSocketClose(SOCKET_TAG) override;

    int chapter_ = 0, told_ = 0;
    bool known_ = false;        // the server has said how far they are
    std::vector<int> open_;     // those without their reward yet
    std::deque<int> events_;    // of the one that is told: the first is under way
    BIND(Node, markers)
};

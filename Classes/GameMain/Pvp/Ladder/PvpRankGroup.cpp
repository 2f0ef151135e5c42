// The servers that play together on the ladder, two to a row; and the ladder's rules.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/rankfight.h"

// Shows two separate dialogs, one for the ladder's rules and one for a group of servers. For the
// group, enterPvpRankGroup hands the reply to setData, which writes the heading and rebuilds the
// list, and then makes the dialog visible. A PvpRankGroupCCB is one row of that list.
struct PvpRankHelp : Help<PvpRankHelp> {};
SCREEN(PvpRankHelp)

class PvpRankGroupCCB : public Screen<PvpRankGroupCCB> {
public:
    void show(const std::string& left, const std::string& right) {
        lblServer1->setString(left);
        lblServer2->setString(right);
    }

private:
    BIND(Label, lblServer1, lblServer2)
};
SCREEN(PvpRankGroupCCB)

class PvpRankGroup : public Screen<PvpRankGroup, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose); }
    void setData(const STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE&);

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackClose() { dismiss(); }

    BIND(Label, lblGroupName)
    BIND(NewScrollViewV2, svServer)
};
SCREEN(PvpRankGroup)

void GameMainScene::enterPvpRankHelp() {
    if (auto* s = pop<PvpRankHelp>(1, -1)) s->setVisible(true);
}

void GameMainScene::enterPvpRankGroup(const STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE& group) {
    if (auto* s = pop<PvpRankGroup>(1, -1)) {
        s->setData(group);
        s->setVisible(true);
    }
}

void PvpRankGroup::setData(const STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE& group) {
    const std::vector<std::string>& names = group.serverNames;
    lblGroupName->setString(group.name);
    svServer->clearItem();
    // Steps by two: five names give the rows 0 and 1, 2 and 3, and then 4 beside an empty label. A
    // group without names adds no row.
    for (size_t i = 0; i < names.size(); i += 2)
        addCell<PvpRankGroupCCB>(*svServer).show(names[i], i + 1 < names.size() ? names[i + 1] : "");
    // Comes after the loop, because the rows have to be there to be laid out.
    svServer->align({});
}

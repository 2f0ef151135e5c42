// The servers that play together, two to a row: on the ladder, and in the other modes across servers.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/finalladder.h"
#include "protocol/rankfight.h"

// The content of both kinds of row. The two types below add nothing but their own names, by which
// each gets its own layout.
class ServerPair : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&) {}
    void show(const std::string& left, const std::string& right) {
        lblServer1->setString(left);
        lblServer2->setString(right);
    }

private:
    BIND(Label, lblServer1, lblServer2)
};
struct PvpRankGroupCCB : Screen<PvpRankGroupCCB, ServerPair> {};
SCREEN(PvpRankGroupCCB)
struct PvpPeakGroupCCB : Screen<PvpPeakGroupCCB, ServerPair> {};
SCREEN(PvpPeakGroupCCB)

class ServerGroup : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &ServerGroup::menuCallbackClose); }
    // The caller names the row type that belongs to its window. Five servers give three rows, the
    // last with an empty right side; an empty list leaves only the group's name.
    template<class Pair> void show(const std::string& group, const std::vector<std::string>& servers) {
        lblGroupName->setString(group);
        // Without this, a window shown again would add its rows to those of the previous group.
        svServer->clearItem();
        for (size_t i = 0; i < servers.size(); i += 2)
            addCell<Pair>(*svServer).show(servers[i], i + 1 < servers.size() ? servers[i + 1] : "");
        // Comes after the loop, because the places can only be worked out once all rows are in.
        svServer->align({});
        setVisible(true);
    }

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackClose() { dismiss(); }

    BIND(Label, lblGroupName)
    BIND(NewScrollViewV2, svServer)
};
struct PvpRankGroup : Screen<PvpRankGroup, ServerGroup> {};
SCREEN(PvpRankGroup)
struct PvpPeakGroup : Screen<PvpPeakGroup, ServerGroup> {};
SCREEN(PvpPeakGroup)

void GameMainScene::enterPvpRankGroup(const STRUCT_NCS_ROLE_CROSS_RANK_SERVER_GROUP_RESPONSE& group) {
    // The window is opened only when the answer is there, so it never stands empty while waiting.
    // If pop gives no window, the group is dropped.
    if (auto* s = pop<PvpRankGroup>(1)) s->show<PvpRankGroupCCB>(group.name, group.serverNames);
}

void GameMainScene::enterPvpPeakGroup(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_GROUP_RESPONSE& group) {
    if (auto* s = pop<PvpPeakGroup>(1, 118)) s->show<PvpPeakGroupCCB>(group.groupName, group.serverNames);
}

// Past champions, an edition on each page: the best four of the players, or the winning team.
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/kit/Results/Seasons.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

using namespace tournament;

class LT_RankCCB : public Screen<LT_RankCCB> {
public:
    void setData(const LeiTaiHistory& champion) {
        lblPlayerName->setString(champion.name);
        taketime->setString(champion.time);
        // Without a row for the head the former picture stays, so a reused line may keep the face
        // of another page.
        if (const RoleHeadTableData* head = RoleHeadTableData::getById(champion.headId)) spHead->initWithFile(head->picture);
    }

private:
    BIND(Label, lblPlayerName, taketime)
    BIND(Sprite, spHead)
};
SCREEN(LT_RankCCB)

class LT_Rank : public Screen<LT_Rank> {
public:
    // Both arrows share turn and both tabs share chooseStage; the last value tells them apart. The
    // tabs bind no button of their own, hence the empty name.
    static void describe(Spec& s) {
        s.click("btn4", &Self::chooseStage, {}, FourSeas)
            .click("btn8", &Self::chooseStage, {}, EightWilds)
            .click("menuCallbackPrev", &Self::turn, "miPrev", -1)
            .click("menuCallbackNext", &Self::turn, "miNext", 1)
            .click("menuCallbackClose", &Self::menuCallbackClose);
    }
    void setData(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE&);

private:
    void showPlayers(const std::vector<LeiTaiHistory>&);
    void showTeam(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE&);
    void chooseStage(int stage);
    // Only asks for the neighbour of the edition on show: from 5, the left arrow asks for 4. The
    // page itself turns when the reply reaches setData.
    void turn(int by) { askForHistory(Stage(stage_), editions.shown + by); }
    // The main layer ignores the state passed here and reads it again from the role.
    void menuCallbackClose() { mainScene().enterLT_mainLayer(role<RoleTournament>().leiTaiState); }

    // No stage until the first reply. It changes in setData and not on a tap, so it names the
    // stage really on show.
    int stage_ = -1;
    Seasons editions{{*this, "lblSession"}, {*this, "miPrev"}, {*this, "miNext"}};
    BIND(MenuBiaoQian, biaoqian)
    BIND(Node, lbl4, lbl8, node4, node8, lblEmpty)
    BIND(Label, lblServer, lblTeam)
    BoundList<LT_RankCCB> ccbRank{*this, "ccbRank%d", 1, 4};
    // Shown and hidden together with ccbRank. Nodes count from 1 and champions from 0, so the
    // first champion goes to ccbRank1 with spRank1.
    BoundList<Node> spRank{*this, "spRank%d", 1, 4};
    Bound<Node> figures[4] = {{*this, "nodeCaptain"}, {*this, "nodePlayer1"}, {*this, "nodePlayer2"}, {*this, "nodePlayer3"}};
    Bound<Label> names[4] = {{*this, "lblCaptain"}, {*this, "lblPlayer1"}, {*this, "lblPlayer2"}, {*this, "lblPlayer3"}};
};
SCREEN(LT_Rank)

void GameMainScene::enterLeiTaiRank(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE& reply) {
    // Each reply comes through here, for the first page as for later ones, so a page that is up is
    // filled again instead of being opened twice.
    LT_Rank* s = shownScreen<LT_Rank>();
    if (!s) s = page<LT_Rank>();
    if (!s) return;
    s->setVisible(true);
    s->setData(reply);
}

// ---- How it draws itself

void LT_Rank::setData(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE& r) {
    // The reply counts brackets from 1 and Stage from 0, so bracket 2 becomes stage 1. Any other
    // number leaves the page as it is.
    if (r.bracket < 1 || r.bracket > 2) return;
    const int stage = r.bracket - 1;
    // Stores the new stage and compares the old one in a single step. As stage_ starts at -1, the
    // first reply resets newest too, while turning pages within a stage keeps it. The reset must
    // come before show.
    if (std::exchange(stage_, stage) != stage) editions.newest = 0;    // each stage opens with its own
    editions.show(r.edition);
    for (Node* node : {&*node4, &*lbl4}) node->setVisible(stage == FourSeas);
    for (Node* node : {&*node8, &*lbl8}) node->setVisible(stage == EightWilds);
    biaoqian->defaultSelect(stage, false);
    // One stage fills champions, the other members, so only when both are empty is there nothing
    // to show.
    lblEmpty->setVisible(r.champions.empty() && r.members.empty());
    // Both are drawn whatever the stage: the list that came empty clears what an earlier reply
    // left there.
    showPlayers(r.champions);
    showTeam(r);
}

void LT_Rank::showPlayers(const std::vector<LeiTaiHistory>& champions) {
    for (int i = 0; i < ccbRank.size(); ++i) {
        const bool filled = size_t(i) < champions.size();
        ccbRank[i]->setVisible(filled);
        spRank[i]->setVisible(filled);
        if (filled) ccbRank[i]->setData(champions[size_t(i)]);
    }
}

void LT_Rank::showTeam(const STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE& r) {
    lblServer->setString(r.serverName);
    lblTeam->setString(r.teamName);
    for (size_t i = 0; i < std::size(figures); ++i) {
        const bool filled = i < r.members.size();
        // Clears the old figure even for a filled place, because addFigure adds a child and each
        // page has its own team.
        figures[i]->removeAllChildren();
        figures[i]->setVisible(filled);
        names[i]->setVisible(filled);
        names[i]->setString(filled ? r.members[i].name : "");
        // A member whose figure id has no row still shows his name, only without a figure.
        const MasterTableData* master = filled ? MasterTableData::getById(r.members[i].figureId) : nullptr;
        if (master) addFigure(*figures[i], master->figure);
    }
}

// ---- What each tap does

void LT_Rank::chooseStage(int stage) {
    // A tap on the tab already on show sends nothing. stage_ moves only with the reply, so a
    // second tap before that asks again.
    if (stage_ != stage) askForHistory(Stage(stage), 0);
}

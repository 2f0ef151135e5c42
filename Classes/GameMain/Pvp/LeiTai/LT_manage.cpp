// The player's team: in which order its four members fight, and who of them fights the decider. Before its first fight the team
// can take another name.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/heads.h"
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"

using namespace tournament;

// Two taps make a new order, which is sent but not drawn. The reply brings the members back, and
// setData replaces everything shown. A new name arrives separately, through the broadcast of the
// rename dialog.
class LT_manage : public Screen<LT_manage, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("renameClick", &Self::renameClick, "rename")
            .click("arrayClick", &Self::arrayClick)
            .reply(&Self::reordered)
            .hear(tournamentTeamRenamed, &Self::takeName)
            .hear(tournamentChanged, &Self::showRename);
    }
    void setData(bool renamed, const std::string& name, const std::vector<CrossLeiTaiTeamMemberInfoClient>&);

private:
    void showRename();
    void choose(int place);
    void markChoice();
    void reorder(int from, int to);
    void menuCallbackClose() { dismiss(); }
    void renameClick() { mainScene().enterLeiTaiTeamRename(); }
    void arrayClick() { askForTeam(role<RoleTournament>().leiTaiMyTeamId); }
    void reordered(const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE&);
    void takeName(const std::string&);

    std::vector<CrossLeiTaiTeamMemberInfoClient> members_;    // as confirmed: in their order, then who fights the decider
    bool renamed_ = false;
    TwoPicks picks_;
    // One head more than the team has members: the last one repeats whoever fights the decider.
    // The indices match those of members_.
    Bound<LT_head1> heads[teamSize + 1] = {
        {*this, "player1"}, {*this, "player2"}, {*this, "player3"}, {*this, "player4"}, {*this, "playerFinal"}};
    BIND(Label, lblTeamName)
    BIND(MenuItem, rename)
};
SCREEN(LT_manage)

void GameMainScene::enterLeiTaiTeamManager(bool renamed, const std::string& name,
                                           const std::vector<CrossLeiTaiTeamMemberInfoClient>& members) {
    if (auto* s = pop<LT_manage>(1)) {
        s->setVisible(true);
        s->setOperatorState();
        s->setData(renamed, name, members);
    }
}

// ---- How it draws itself

void LT_manage::setData(bool renamed, const std::string& name, const std::vector<CrossLeiTaiTeamMemberInfoClient>& members) {
    // A list that is too short is dropped before anything is stored, so the heads and members_
    // stay in step. Four members without the fifth entry, for example, change nothing.
    if (members.size() < std::size(heads)) return;
    members_ = members;
    renamed_ = renamed;
    for (size_t i = 0; i < std::size(heads); ++i) {
        heads[i]->setData(members_[i].headId, members_[i].level, members_[i].name, members_[i].power);
        // The index is passed back to choose as the place, so it must be the position in members_.
        heads[i]->setTapped({this, &Self::choose}, int(i));
    }
    lblTeamName->setString(name);
    showRename();
}

void LT_manage::showRename() {
    const RoleTournament& now = role<RoleTournament>();
    // All three must hold: no earlier rename, the state of the Eight Wilds bets, and round 1.
    // tournamentChanged calls this again, so the button is disabled once the state moves on.
    rename->setEnabled(!renamed_ && now.leiTaiState == EightWildsBets && now.leiTaiRound == 1);
}

void LT_manage::takeName(const std::string& name) {
    lblTeamName->setString(name);
    // Remembered here because reordered hands renamed_ back to setData, which would otherwise
    // enable the button again.
    renamed_ = true;
    showRename();
}

// ---- Two taps: members change places, or one of them becomes the last

void LT_manage::choose(int place) {
    // The decider's place can only be the target. As a first tap it is ignored, so reorder never
    // gets it as from.
    if (place == decider && !picks_.first()) return;
    if (const std::optional<int> other = picks_.tap(place)) {
        // Cleared before the request goes out, so that markChoice removes the effects and the next
        // tap starts a new pair.
        picks_.clear();
        reorder(*other, place);
    }
    markChoice();
}

void LT_manage::markChoice() {
    for (int i = 0; i < int(std::size(heads)); ++i) {
        // The effects mark where the second tap may go. With place 1 picked, head 1 stays plain,
        // the other members light up and the decider flashes. Without a pick all are plain.
        if (!picks_.first() || picks_.first() == i) heads[i]->hideEffect();
        else if (i == decider) heads[i]->showFlashEffect();
        else heads[i]->showLightEffect();
    }
}

// A refusal changes nothing, so that the next change starts from what is shown.
void LT_manage::reorder(int from, int to) {
    std::vector<int32_t> order;
    for (const CrossLeiTaiTeamMemberInfoClient& member : members_) order.push_back(member.roleId);
    // Copied, not swapped, since the member also keeps his own place. From 11, 12, 13, 14 and
    // decider 12, moving place 0 to the decider gives 11, 12, 13, 14, 11. Swapping places 0 and 2
    // gives 13, 12, 11, 14, and the decider remains 12.
    if (to == decider) order[decider] = order[size_t(from)];
    else std::swap(order[size_t(from)], order[size_t(to)]);
    request(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_REQUEST{Role::self()->roleId, order}, {.wait = true, .once = true});
}

void LT_manage::reordered(const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_MEMBER_POS_RESPONSE& r) {
    // The reply is used for the members only, so the name and the flag are taken from what is
    // shown.
    if (r.result == 0) setData(renamed_, lblTeamName->getString(), r.members);
}

// ================================================================ Its name

class LT_rename : public Screen<LT_rename, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtn", &Self::closeBtn)
            .click("CancelButtonClick", &Self::closeBtn, "CancelButton")
            .click("OkButtonClick", &Self::OkButtonClick, "OKButton")
            .reply(&Self::renamed);
    }

private:
    void loaded() override;
    void closeBtn() { dismiss(); }
    void OkButtonClick();
    void renamed(const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE&);

    Ref<NewEditBox> input_;
    BIND(Node, shurukuang)
    BIND(Label, lblName)
};
SCREEN(LT_rename)

void GameMainScene::enterLeiTaiTeamRename() {
    if (auto* s = pop<LT_rename>(2)) s->setVisible(true);
}

void LT_rename::loaded() {
    setOperatorState();
    input_ = NewEditBox::inside(*shurukuang, {111, 58, 2});
    // The label lends its text as the placeholder and is then removed. The text has to be read
    // first, and lblName isn't to be used afterwards.
    input_->setPlaceHolder(lblName->getString());
    lblName->removeFromParent();
}

void LT_rename::OkButtonClick() {
    const std::string name = input_->getString();
    if (name.empty()) return toast("LEITAI_TEAM_NULL_NAME");
    // Measured in characters, as a Chinese one takes three bytes in UTF-8 and size() would count
    // too many. The first check that fails shows its toast, and nothing is sent.
    if (getUTF8Length(name) > longestTeamName) return toast("LEITAI_TEAM_LENGTH_NAME");
    if (!StringManager::checkStringByKey(name)) return toast("ROLE_NAME_BAD_TEXT");
    request(STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_REQUEST{Role::self()->roleId, name}, {.wait = true, .once = true});
}

void LT_rename::renamed(const STRUCT_NCS_ROLE_LEITAI_CHANGE_TEAM_NAME_RESPONSE& r) {
    // A refusal leaves the dialog open with the text still in it.
    if (!passed(r.result, {otherwise("ROLE_NAME_BAD_TEXT")})) return;
    dismiss();
    // The name comes from the reply, not from the input. LT_manage puts it on its label, and
    // LT_quarter redraws.
    broadcast(tournamentTeamRenamed, r.teamName);
}

// The brotherhood in detail: its level, and for each brother what the player may do about him.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

using namespace brothers;

// Draws the three places of a brotherhood with the buttons that the viewer may use on each, all
// from the shared info. refresh redraws everything when the brotherhood changes, while a timer
// runs showTimes every second for the countdowns alone. Taps send requests or open a question and
// leave the drawn rows as they are; the next refresh shows the outcome. Layout numbers count from
// 1 and members from 0, so handlers convert between them.
class PeachGarden_MoreInfo : public Screen<PeachGarden_MoreInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::dismiss, "Close")
            .clickEach("Out%dBtn", 1, 3, &Self::leave)
            .clickEach("quxiao%d", 1, 3, &Self::stay)
            .clickEach("kick%dBtn", 2, 3, &Self::propose)
            .clickEach("quickout%dBtn", 1, 2, &Self::removeAtOnce)
            .clickEach("kickCansel%dBtn", 2, 3, &Self::cancelVote)
            .clickEach("Agree%dBtn", 2, 3, &Self::agree)
            .clickEach("Refuse%dBtn", 2, 3, &Self::refuse)
            .clickEach("Send%dBtn", 2, 3, &Self::invite)
            .click("Out4Btn", &Self::rename, "gaimingBtn")
            .hear(brothersRedrawn, &Self::refresh)
            .hear(brothersRenamed, &Self::showTitle)
            .hear(brothersRenameTermsChanged, &Self::tellRename);
    }
    void refresh();

private:
    void loaded() override;
    void showLevel();
    void showTitle() { TitleName->setString(info().name); }
    void showRow(int);
    void showTimes();

    void leave(int row);
    void stay(int);
    void propose(int row);
    // Takes the number without subtracting 1: quickout1Btn belongs to the second place, which is
    // members[1]. The other handlers get the row number instead.
    void removeAtOnce(int number) { askToRemove(info().members[number].roleId); }
    void cancelVote(int row);
    void agree(int row) { vote(row, true); }
    void refuse(int row) { vote(row, false); }
    void vote(int row, bool agrees);
    void invite(int) { chooseFriend(); }
    void rename() { mainScene().getPeachGardenInfo(); }
    void tellRename();

    Gauge progress_;
    BIND(Label, TitleName, mingwang, renshuNum, renshuNum2, NowEffect, NowEffect1, money_progress)
    BIND(Sprite, Progress)
    BIND(Node, gaimingBtn, gaimingText)

    // By place; those that the leader's row lacks begin with the second.
    BoundList<Label> names_{*this, "PlayerName%d", 1, 3}, levels_{*this, "Pdengji%d", 1, 3},
        reputations_{*this, "mingwang%d", 1, 3};
    BoundList<Sprite> heads_{*this, "Icon%d", 1, 3};
    BoundList<Node> nobody_{*this, "Headnobody%d", 1, 3}, medals_{*this, "MingIcon%d", 1, 3}, badges_{*this, "badge%d", 1, 3},
        leave_{*this, "P%dBtn1", 1, 3}, stay_{*this, "JialquitBtn%d", 1, 3};
    // The names follow no common pattern, so they are listed one by one.
    Bound<Node> leaving_[3] = {{*this, "Jiale1"}, {*this, "JialeBtn2"}, {*this, "JialeBtn3"}};
    // Index 0 is the second place in all of these, also in atOnce_, whose layout numbers start at
    // 1. Code that has a row index uses row - 1.
    BoundList<Node> remove_{*this, "P%dBtn2", 2, 3}, vote_{*this, "P%dBtn3", 2, 3}, cancelVote_{*this, "P%dBtn4", 2, 3},
        decide_{*this, "P%dBtn5", 2, 3}, invite_{*this, "P%dBtn6", 2, 3}, atOnce_{*this, "better%d", 1, 2},
        inviteLater_{*this, "houkeyaoqing%d", 2, 3};
    BoundList<Label> voteTimes_{*this, "KickTime%d", 2, 3}, inviteTimes_{*this, "SendTime%d", 2, 3};
};
SCREEN(PeachGarden_MoreInfo)

void GameMainScene::enterPeachGradenMoreInfo() {
    if (auto* s = showLocked<PeachGarden_MoreInfo>(1)) s->refresh();
}

// ---- Drawing

void PeachGarden_MoreInfo::loaded() {
    progress_ = gauge(*Progress, Grow::Right);
    every(1, &Self::showTimes);
}

void PeachGarden_MoreInfo::refresh() {
    // A negative place means that the player is no longer among the members, so there is nothing
    // left to show him.
    if (place() < 0) return dismiss();
    showTitle();
    showLevel();
    for (const auto* part : {&gaimingBtn, &gaimingText}) (*part)->setVisible(isLeader());
    for (int row = 0; row < names_.size(); ++row) showRow(row);
    // Comes after the rows because it reads the visibility of invite_, which showRow has just set.
    showTimes();
}

void PeachGarden_MoreInfo::showLevel() {
    mingwang->setString("%d", info().swornValue);
    const PeachGardenLvTableData *now = level(), *next = after(now);
    // Without a row for the present level, the sworn value is all that gets drawn.
    if (!now) return;
    showName(*renshuNum, now->name, now->quality);
    showName(*renshuNum2, next->name, next->quality);
    NowEffect->setString(textOf("PEACHGARDEN_JINGYANJIACHENG", now->expBonus));
    NowEffect1->setString(textOf("PEACHGARDEN_JINGYANJIACHENG", next->expBonus));
    money_progress->setString("%d/%d", info().swornValue, now->exp);
    // The bar and the text above share their numbers: 300 sworn with 400 needed reads 300/400 and
    // fills three quarters.
    progress_.set(info().swornValue, now->exp);
}

// Who looks decides what stands beside whom: everybody may leave and think again, the leader invites and removes, and the third
// one votes.
void PeachGarden_MoreInfo::showRow(int row) {
    const Member& member = info().members[row];
    // A role id of 0 marks a vacant place. The leave mark counts only if somebody is there.
    const bool there = member.roleId != 0, own = row == place(), leaving = there && member.leaveMark > 0;
    const auto* head = there ? RoleHeadTableData::getById(member.headId) : nullptr;
    names_[row]->setString(member.playerName);
    levels_[row]->setString("%d", member.level);
    reputations_[row]->setString("%d", member.reputation);
    for (Node* part : {static_cast<Node*>(&*reputations_[row]), &*medals_[row], &*badges_[row]}) part->setVisible(there);
    // Loading the picture is part of the test, so the head is hidden when the place is vacant, the
    // head id is unknown or the file fails to load.
    heads_[row]->setVisible(head && heads_[row]->initWithFile(head->picture));
    nobody_[row]->setVisible(!there);
    // His own row offers either leaving or staying, depending on the mark. Another brother who is
    // leaving shows the mark without a button.
    leave_[row]->setVisible(own && !leaving);
    leaving_[row]->setVisible(leaving);
    stay_[row]->setVisible(own && leaving);
    // The first place is the leader's and has none of the widgets below; going on would make the
    // index -1.
    if (row == 0) return;

    const int at = row - 1;
    const bool underVote = there && secondsLeft(member.kickCountdown) > 0,
               lost = row == 1 ? info().quickKick2 : info().quickKick3;
    // A member who is under vote or already leaving cannot be removed again. For the rest, lost
    // decides between the two ways: removal at once if set, a proposal if not, so the two buttons
    // exclude each other.
    const bool removable = there && isLeader() && !underVote && !leaving;
    vote_[at]->setVisible(underVote);
    cancelVote_[at]->setVisible(isLeader());
    // Meant for the one who neither leads nor stands in this row, which with three places is the
    // third brother.
    decide_[at]->setVisible(!isLeader() && !own);
    remove_[at]->setVisible(removable && !lost);
    atOnce_[at]->setVisible(removable && lost);
    invite_[at]->setVisible(!there && isLeader());
}

void PeachGarden_MoreInfo::showTimes() {
    // One cooldown serves all vacant places, so both rows show the same time.
    const int wait = secondsLeft(info().inviteCooldown);
    for (int at = 0; at < voteTimes_.size(); ++at) {
        voteTimes_[at]->setString(clockText(secondsLeft(info().members[at + 1].kickCountdown)));
        inviteTimes_[at]->setString(clockText(wait));
        // A row without an invite button gets no waiting time, even while the cooldown runs.
        const bool waits = wait > 0 && invite_[at]->isVisible();
        inviteLater_[at]->setVisible(waits);
        inviteTimes_[at]->setVisible(waits);
    }
}

// ---- Taps. Rows count from 1.

void PeachGarden_MoreInfo::leave(int row) {
    // While a vote about him is running he cannot leave, and the toast tells him so. Otherwise the
    // question is opened with Details as its source.
    if (secondsLeft(info().members[row - 1].kickCountdown) > 0) toast("PEACHGARDEN_TIRENNOOUT");
    else askToLeave(RoleBrotherhood::Details);
}

void PeachGarden_MoreInfo::stay(int) {
    // The source is noted only if the request went out, so a failed one leaves the earlier note in
    // place.
    if (request(STRUCT_NC_BROTHERS_CANCEL_QUIT{info().brothersId}, {.wait = true, .once = true}))
        role<RoleBrotherhood>().quitSource = RoleBrotherhood::Details;
}

void PeachGarden_MoreInfo::propose(int row) {
    constexpr int needsThree = 129;
    // The proposal needs both other places filled, since the third brother is the one who votes.
    // removeAtOnce goes without this test.
    if (!info().members[1].roleId || !info().members[2].roleId) return toastError(needsThree);
    role<RoleBrotherhood>().quitSource = RoleBrotherhood::Details;
    askToRemove(info().members[row - 1].roleId);
}

void PeachGarden_MoreInfo::cancelVote(int row) {
    // This message takes the member first and the brotherhood second; the one in vote takes them
    // the other way round.
    request(STRUCT_NC_BROTHERS_CANCEL_KICK{info().members[row - 1].roleId, info().brothersId}, {.wait = true, .once = true});
}

void PeachGarden_MoreInfo::vote(int row, bool agrees) {
    request(STRUCT_NC_BROTHERS_KICK_OK_NO{info().brothersId, info().members[row - 1].roleId, agrees},
            {.wait = true, .once = true});
}

void PeachGarden_MoreInfo::tellRename() {
    // Speaks up only while the cooldown is above 0; at 0 this screen does nothing.
    if (const int wait = role<RoleBrotherhood>().rename.cooldown; wait > 0) tellRenamePause(wait);
}

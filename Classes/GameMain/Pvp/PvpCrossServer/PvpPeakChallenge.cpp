// Before a score fight against another server, or a friendly duel in the guild: the player's heroes below his opponent's. He may
// drag them into another order, which the line-up keeps.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "base/UserDefaults.h"
#include "protocol/crossscore.h"
#include "protocol/guildfight.h"

// Draws both line-ups and starts the fight. A score fight is followed through to its reply in
// fought(); a friendly duel is only asked for, and the window closes at once.
class PvpPeakChallenge : public Screen<PvpPeakChallenge, HeroBoard> {
public:
    static void describe(Spec& s) {
        HeroBoard::describe(s);
        s.click("menuCallbackFight", &Self::menuCallbackFight)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackSkipFight", &Self::menuCallbackSkipFight)
            .reply(&Self::fought);
    }
    // The mode is either sparring or the number of attempts left, so 0 is a valid value and means
    // that none remain.
    void setData(const PVP_LIST_INFO& target, int serverId, const Callback<int, int, bool>& done, int mode);

private:
    static constexpr int sparring = -1;    // as a mode. Others are the attempts that are left

    // Draws only the player's half, so that a new order of his heroes doesn't need the opponent's
    // data again.
    void updateSelf() override;
    void menuCallbackFight();
    void menuCallbackClose() { dismiss(); }
    void menuCallbackSkipFight();
    void fought(const STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE&);

    PVP_LIST_INFO target_;
    int serverId_ = 0, mode_ = 0;
    // Gets the opponent's role id, his server and whether the player won. It is called only after
    // a fight that was accepted.
    Callback<int, int, bool> done_;
    BoundList<PVPHeroContrastListItem> theirs{*this, "difang%d", 1, 8};
    BIND(Label, mylevel, myfightpoint, myheronum, targetlevel, targetfightpoint, targetheronum)
    BIND(Node, spSkipFight, NodeSkip, relation1_node, relation2_node)
};
SCREEN(PvpPeakChallenge)

void GameMainScene::enterPvpPeakChallenge(const PVP_LIST_INFO& target, int serverId, const Callback<int, int, bool>& done,
                                          int mode) {
    if (auto* s = pop<PvpPeakChallenge>(1, 121)) {
        s->setData(target, serverId, done, mode);
        s->setVisible(true);
    }
}

// ---- Whether he wants to see his fights

static std::string skipKey() { return format("skipscorefight_%d", int(AccountData::s_iRoleID)); }
// The key contains the role id, so each role on the device keeps its own choice.
static bool skipsFights() { return userDefaults().getBool(skipKey()); }

// ---- How it draws itself

void PvpPeakChallenge::setData(const PVP_LIST_INFO& target, int serverId, const Callback<int, int, bool>& done, int mode) {
    target_ = target;
    serverId_ = serverId;
    done_ = done;
    mode_ = mode;
    updateSelf();
    PVPHeroContrastItem{theirs, &*targetlevel, &*targetfightpoint, &*targetheronum}.setData(target);
    showTypeChart(*relation1_node, *relation2_node);
    // A friendly duel offers no skipping, as the choice is only looked at in fought(), where score
    // fights end.
    NodeSkip->setVisible(mode != sparring);
    spSkipFight->setVisible(skipsFights());
}

void PvpPeakChallenge::updateSelf() {
    // Reads the line-up from the role at each call and so shows the order that is stored there
    // now.
    PVPHeroContrastItem{own, &*mylevel, &*myfightpoint, &*myheronum}.setData(Role::self()->getPvpListInfo(false));
}

// ---- What each tap does

void PvpPeakChallenge::menuCallbackSkipFight() {
    // Turns the stored value round; the mark is then set from what has been stored, so the two
    // agree.
    userDefaults().setBool(skipKey(), !skipsFights());
    spSkipFight->setVisible(skipsFights());
}

void PvpPeakChallenge::menuCallbackFight() {
    if (mode_ == sparring) {
        // Asked through the main scene, because this window is dismissed on the next line and
        // doesn't handle the answer.
        mainScene().request(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_REQUEST{target_.roleId}, {.wait = true, .once = true});
        dismiss();
        return;
    }
    // Sparring is -1 and has been dealt with above, so what is below 1 here means no attempts.
    if (mode_ < 1) return toast("CONTEST_CHANCE_NOT_ENOUGH");
    // Asked by this window itself, which stays open to receive the reply in fought().
    request(STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_REQUEST{serverId_, target_.roleId}, {.wait = true, .once = true});
    RolePvp& duel = role<RolePvp>();
    // Noted now, while the target is at hand, so that the names are in place before a reply can
    // start the replay.
    duel.opponentName = target_.name;
    duel.opponentLevel = target_.level;
    duel.opponentFightPoint = target_.power;
}

// ---- What the reply does

void PvpPeakChallenge::fought(const STRUCT_NCS_ROLE_PVPCS_START_SCORE_FIGHT_RESPONSE& r) {
    constexpr int over = 1;
    // The score fights have closed in the meantime, so he is led out. Other failures only show a
    // text and leave the window open for another try.
    if (r.result == over) return crossServer::leaveClosedScoreFights();
    if (r.result != 0) return toast("OPERATION_FAILED");
    dismiss();
    done_(target_.roleId, serverId_, r.fight.isWin);
    // The reset comes before the new result is stored, and both come before either screen below is
    // opened.
    Role::self()->resetPvp();
    Role::self()->setPvpCrossSvrResult(r.fight, r.score, r.merit);
    // With skipping on he sees the result at once, otherwise the replay. The stored choice is read
    // here, so a change made while waiting still counts.
    if (skipsFights()) mainScene().enterPvpPeakQuickFight(r.fight.isWin, r.score, r.merit);
    else mainScene().startPvp();
    // Announced for a victory only, after the result has been stored and the next screen has been
    // called.
    if (r.fight.isWin) push(scoreFightWon);
}

// The rewards for friends invited on the social platform, and the notice of a present. The server is asked nothing: the platform
// knows nobody to invite.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"

class FriendSend : public Help<FriendSend> {};
SCREEN(FriendSend)

class FriendInvitation : public Screen<FriendInvitation, PopLayerInterface> {
public:
    static constexpr int rewards = 6;
    // The invite button passes 0 and the numbered buttons share its handler, which ignores the
    // argument: every one of these taps ends in the same toast.
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close)
            .click("menuCallbackInvite", &Self::tellThatNobodyCame, {}, 0)
            .clickEach("menuCallbackBonus%d", 1, rewards, &Self::tellThatNobodyCame)
            .reply(&Self::answered);
    }
    void refreshStatus();

private:
    void loaded() override;
    void close() { dismiss(); }
    void tellThatNobodyCame(int) { toast("FRIEND_INVITATION_NOBODY"); }
    void answered(const STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE&);

    BoundList<MenuItemImage> miReward{*this, "miReward%d", 1, rewards};
    BoundList<Node> spDone{*this, "spDone%d", 1, rewards}, lightJin{*this, "lightJin%d", 1, rewards};
};
SCREEN(FriendInvitation)

void GameMainScene::enterFriendsBonus() {
    // loaded() does not set the marks of rewards already taken, so whoever opens the screen has to
    // call refreshStatus() as well.
    if (auto* s = showLocked<FriendInvitation>(1, 88)) s->refreshStatus();
}

void GameMainScene::enterSendFriendsPresent() { showLocked<FriendSend>(1, 87); }

void FriendInvitation::loaded() {
    for (int i = 0; i < rewards; ++i) lightJin[i]->setVisible(false);
}

void FriendInvitation::refreshStatus() {
    for (int i = 0; i < rewards; ++i) {
        // Rewards are numbered from 1 in the stored set and in the node names, but from 0 in the
        // lists: i = 0 looks up reward 1 and sets spDone1 and miReward1.
        const bool taken = role<RoleFriends>().friendInvitations.contains(i + 1);
        spDone[i]->setVisible(taken);
        miReward[i]->setEnabled(!taken);
    }
}

// ---- What the reply does

constexpr int granted = 0, takenBefore = 1, refused = 2;

static void bonusTaken(const STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE& r) {
    // A reward taken before is stored too, so that the player's data catches up with the server's.
    // A refusal stores nothing.
    if (r.result == granted || r.result == takenBefore) role<RoleFriends>().friendInvitations.insert(r.bonusIndex);
}
static const ModelRows stored{bonusTaken};

void FriendInvitation::answered(const STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE& r) {
    mainScene().hideWaittingLayer();
    if (passed(r.result, {{takenBefore, "ACTIVITY_CHONGZHIHUIKUI_TAKED"}, {refused, "PVE_BONUS_FAIL"}, otherwise(nullptr)}))
        toast("PVE_BONUS_SUCCEED");
    // Redrawn after a failure as well, because takenBefore also adds a reward to the set that
    // refreshStatus() reads.
    refreshStatus();
}

// What an officer does with one member: appoint, dismiss, expel, or hand the guild over to him.
#include "Classes/GameMain/Guild/Hall/MemberHead.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"

constexpr ConsumeTipsType expelMember{87};    // its data is his role id

// Shows one member and sends the changes of post. Appointing an elite and expelling first compare
// ranks here, whereas the strategist buttons rely on show() enabling them for the leader alone.
class AssociationManageMemberDetails : public Screen<AssociationManageMemberDetails, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss)
            .click("strategistBtn", &Self::appoint, "junshiBtn", GuildPost::Strategist)
            .click("UNstrategistBtn", &Self::appoint, "UNjunshiBtn", GuildPost::Member)
            .click("eliteBtn", &Self::appointIfBelow, "jingyingBtn", GuildPost::Elite)
            .click("UNeliteBtn", &Self::appointIfBelow, "UNjingyingBtn", GuildPost::Member)
            .click("dismissBtn", &Self::expel, "tichu")
            .click("changeleaderBtn", &Self::handOver, "changeLeader");
    }
    void show(const CSFamilyerData&);

private:
    bool outranksHim() const;
    void appoint(int post) { mainScene().NCEditFamilyJob(member_.roleId, post); }
    void appointIfBelow(int post);
    void expel();
    // Sends nothing yet: it opens a second dialog that asks, and the request goes out from
    // confirmBtn there.
    void handOver() { mainScene().enterAssociationManageMemberDetailsMessage(member_.roleId); }

    // A copy, because the taps come long after show() has returned and its reference may be gone
    // by then.
    CSFamilyerData member_;
    BIND(MemberHead, member)
    BIND(Label, ATKnumber, liveness)
    BIND(MenuItem, changeLeader, tichu, junshiBtn, UNjunshiBtn, jingyingBtn, UNjingyingBtn)
};
SCREEN(AssociationManageMemberDetails, "AssociationMangeMemberDetiails")

class AssociationManageMemberDetailsMessage : public Screen<AssociationManageMemberDetailsMessage, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss).click("cancelBtn", &Self::dismiss, "cancel");
        s.click("confirmBtn", &Self::confirmBtn, "confirm");
    }
    // Whom confirmBtn makes leader. It is filled in right after the dialog opens, by
    // enterAssociationManageMemberDetailsMessage.
    int heirId = 0;

private:
    void confirmBtn() {
        dismiss();
        // Handing over is an ordinary change of post, with Leader as the new one, so its reply
        // arrives in showAppointed like the others.
        mainScene().NCEditFamilyJob(heirId, GuildPost::Leader);
    }
};
SCREEN(AssociationManageMemberDetailsMessage)

void GameMainScene::enterAssociationManageMemberDetails(const CSFamilyerData& member) {
    if (auto* s = showLocked<AssociationManageMemberDetails>(2, 1011)) s->show(member);
}

void GameMainScene::enterAssociationManageMemberDetailsMessage(int roleId) {
    if (auto* s = showLocked<AssociationManageMemberDetailsMessage>(2, 1010)) s->heirId = roleId;
}

// ---- How it draws itself

void AssociationManageMemberDetails::show(const CSFamilyerData& shown) {
    member_ = shown;
    if (!member->show(shown)) return;
    ATKnumber->setString("%d", shown.power);
    liveness->setString("%d", shown.contribution);

    // Nobody may act on himself, so every button below needs another member. Those for the
    // strategist and for handing over also need the player to be the leader.
    const bool another = !isPlayer(shown), leadsHim = another && ownPost() == GuildPost::Leader;
    for (MenuItem* button : {&*changeLeader, &*junshiBtn, &*UNjunshiBtn}) button->setEnabled(leadsHim);
    for (MenuItem* button : {&*tichu, &*jingyingBtn, &*UNjingyingBtn}) button->setEnabled(another);
    // The two buttons of a pair share one place and just one is visible. The UN button must be set
    // first, because the next line reads its visibility. For a plain member the appointing button
    // stays visible, greyed out if the player may not use it.
    UNjunshiBtn->setVisible(leadsHim && shown.post == GuildPost::Strategist);
    junshiBtn->setVisible(!UNjunshiBtn->isVisible());
    // Unlike the strategist's pair this one does not ask for the leader; whether the player's rank
    // suffices is tested at the tap, in outranksHim.
    UNjingyingBtn->setVisible(another && shown.post == GuildPost::Elite);
    jingyingBtn->setVisible(!UNjingyingBtn->isVisible());
}

// ---- What each tap does

bool AssociationManageMemberDetails::outranksHim() const {
    // A smaller number is a higher post. Equal posts are refused as well, so an elite cannot expel
    // an elite. The toast is given here, and callers simply do nothing on false.
    if (ownPost() >= member_.post) toast("FAMILY_JOB_ERR");
    return ownPost() < member_.post;
}

void AssociationManageMemberDetails::appointIfBelow(int post) {
    if (outranksHim()) appoint(post);
}

void AssociationManageMemberDetails::expel() {
    // Goes through the confirm dialog for expelMember; the role id travels along as data and comes
    // back in ok below.
    if (outranksHim()) pay({.kind = expelMember, .data = member_.roleId});
}

// Ties the kind to its question and to what follows a yes. The id is taken from the data asked
// with and not from the details dialog, so it does not matter whether that is still open.
static const ConsumeKinds questions{{.kind = expelMember,
                                     .group = "GuildHallQuestions.NodeBangThrow",
                                     .ok = [](const Pay& asked) { mainScene().NCEditFamilyRemove(int(asked.data.number)); }}};

// ---- What each reply does

static void showDone() {
    // The details still show the old post, or a member who is gone, so they are closed rather than
    // redrawn.
    closeIfShown<AssociationManageMemberDetails>();
    toast("FAMILY_OPERATOR_SUCCEED");
}

// Takes the request along with the reply, because the member and post that were asked for are read
// from there.
static void showAppointed(const STRUCT_NS_FAMILY_EDIT_JOB& r, const STRUCT_NC_FAMILY_EDIT_JOB& asked) {
    if (!passed(r.result, {{-5, "FAMILY_NOT_FAMILYER"},
                           {-8, -1, "FAMILY_JOB_ERR"},
                           {-10, -9, "FAMILY_JOB_FULL"},
                           otherwise("FAMILY_DATA_ERR")}))
        return;
    showDone();
    // Only a completed handing over gets here with Leader as the post. The player has given up his
    // own post by it, so the guild's main page is entered anew.
    if (asked.roleId != 0 && asked.post == GuildPost::Leader) mainScene().enterAssociationLayer();
}

// Needs no request, as the outcome is the same whoever was expelled.
static void showExpelled(const STRUCT_NS_FAMILY_EDIT_REMOVE& r) {
    if (passed(r.result, {{-5, "FAMILY_NOT_FAMILYER"},
                          {-7, -1, "FAMILY_JOB_ERR"},
                          {-8, "FAMILY_CITYFIHGT_DOING_NOREMOVE"},
                          otherwise("FAMILY_DATA_ERR")}))
        showDone();
}
static const SceneRows shown{showAppointed, showExpelled};

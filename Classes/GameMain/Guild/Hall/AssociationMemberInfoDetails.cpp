// One member with his line-up, and the two questions before the player leaves his guild.
#include "Classes/GameMain/Guild/Hall/MemberHead.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroTable.h"

class AssociationMemberInfoDetails : public Screen<AssociationMemberInfoDetails, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::dismiss, "close")
            .click("menuCallbackChat", &Self::menuCallbackChat)
            .click("AddBtnClick", &Self::AddBtnClick)
            .click("quitBtnClick", &Self::quitBtnClick, "quitBtn");
    }
    // viewOnly takes away leaving and adding a friend; chatting stays possible.
    void show(const CSFamilyerData&, bool viewOnly);

private:
    void menuCallbackChat();
    void AddBtnClick();
    void quitBtnClick() { calls::askToLeaveGuild(member_.post); }

    CSFamilyerData member_;
    BIND(MemberHead, member)
    BIND(Label, playerFightpoint)
    BIND(Node, quitBtn, nodeAdd, nodeChat)
    BoundList<Node> places{*this, "node%d", 1, 8};
    BoundList<Sprite> icons{*this, "heroicon%d", 1, 8};
    BoundList<Label> names{*this, "heroname%d", 1, 8};
};
SCREEN(AssociationMemberInfoDetails)

template<class S> class LeaveQuestion : public Screen<S, PopLayerInterface> {
protected:
    // Shared by both questions, which differ in their layout and button names but send the same
    // request. The this-> is needed because the base class depends on S.
    void confirm() {
        this->dismiss();
        mainScene().NCQuitFamily();
    }
};

struct AssociationOutTip : LeaveQuestion<AssociationOutTip> {
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss).click("cancelBtn", &Self::dismiss, "cancel");
        s.click("confirmBtn", &Self::confirm, "confirm");
    }
};
SCREEN(AssociationOutTip)

// For a leader who is the last member.
struct AssociationMessageTip : LeaveQuestion<AssociationMessageTip> {
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss).click("quxiao", &Self::dismiss).click("queding", &Self::confirm);
    }
};
SCREEN(AssociationMessageTip)

void GameMainScene::enterAssociationMemberInfoDetails(const CSFamilyerData& member, bool viewOnly) {
    using Details = AssociationMemberInfoDetails;
    // The same dialog under two pairs of numbers: one for looking only, one for a tap in the
    // member list.
    if (auto* s = viewOnly ? showLocked<Details>(2, 1040) : showLocked<Details>(1, 59)) s->show(member, viewOnly);
}

void GameMainScene::enterAssociationMemberInfoDetailsSecond(const CSFamilyerData& member) {
    if (auto* s = showLocked<AssociationMemberInfoDetails>(2, 1017)) s->show(member, false);
}

void GameMainScene::enterAssociationOutTip() { showLocked<AssociationOutTip>(1, 54); }
void GameMainScene::enterAssociationMessageTip() { showLocked<AssociationMessageTip>(2, 1018); }

// ---- How it draws itself

void AssociationMemberInfoDetails::show(const CSFamilyerData& shown, bool viewOnly) {
    // Before member_ is set, so if the head cannot be shown the taps do not get a member whom the
    // dialog never displayed.
    if (!member->show(shown)) return;
    member_ = shown;
    playerFightpoint->setString("%d", shown.power);
    // Leaving is offered on the player's own entry alone; chat and adding a friend below are for
    // others.
    quitBtn->setVisible(!viewOnly && isPlayer(shown));
    const bool known = shown.roleId != 0;    // else he is only told about
    nodeChat->setVisible(!isPlayer(shown) && known);
    nodeAdd->setVisible(!viewOnly && !isPlayer(shown) && known);
    for (int i = 0; i < places.size(); ++i) {
        // The line-up may be shorter than the places. With three heroes, indexes 3 to 7 get a null
        // pointer and their places are hidden, as is a place whose hero is not in the table. The
        // signed size keeps the comparison with i free of sign trouble.
        const HeroTableData* hero = i < std::ssize(shown.heroIds) ? HeroTableData::getById(shown.heroIds[size_t(i)]) : nullptr;
        places[i]->setVisible(hero);
        // Icon and name keep their old content here, which does not show because their place is
        // hidden.
        if (!hero) continue;
        initItemIconWithID(*icons[i], hero->id);
        names[i]->setString(hero->name);
    }
}

// ---- What each tap does

void AssociationMemberInfoDetails::menuCallbackChat() {
    dismiss();
    mainScene().openPrivateChat(member_.roleId, member_.name);
}

void AssociationMemberInfoDetails::AddBtnClick() {
    dismiss();
    mainScene().NCAddFriend(member_.roleId);
}

void calls::askToLeaveGuild(int post) {
    // Three cases: whoever is not the leader gets the plain question; a leader who is alone gets
    // the one for the last member; a leader with others is refused, since he has to hand the guild
    // over first.
    if (post != GuildPost::Leader) mainScene().enterAssociationOutTip();
    else if (ownGuild().memberCount <= 1) mainScene().enterAssociationMessageTip();
    else toast("FAMILY_HUIZHANG_BUNENG_TUICHU");
}

// ---- What each reply does

static void left(const STRUCT_NS_FAMILY_QUIT_FAMILY& r) {
    // Cleared whatever the result, because the request has been answered; after a refusal the
    // player has not left, and a later loss of the guild must not pass for his choice.
    role<RoleGuild>().leavesByChoice = false;
    // Only on success, as a player who stays in the guild keeps his waiting treasure.
    if (r.result == 0) role<RoleTreasureMap>().treasureWaits = false;
}
static const ModelRows stored{left};

static void showLeft(const STRUCT_NS_FAMILY_QUIT_FAMILY& r) {
    // The leader is refused here with the same text as in askToLeaveGuild, for the case that his
    // post or the number of members changed after the question was opened.
    if (passed(r.result, {{-2, -1, "FAMILY_NOT_FAMILYER"},
                          {-3, "FAMILY_HUIZHANG_BUNENG_TUICHU"},
                          {-4, "FAMILY_CITYFIHGT_DOING_NOQUIT"},
                          otherwise("FAMILY_DATA_ERR")}))
        toast("FAMILY_OPERATOR_SUCCEED");
}
static const SceneRows shown{showLeft};

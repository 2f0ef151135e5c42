/*
 * Draws the guild's members page by page and passes taps on a row to the dialogs and requests for
 * that member. A reply with the list is first put into RoleGuild; the page then draws from there
 * and not from the reply, so storing has to come before drawing. Each redraw sorts a copy, works
 * out who may be worshipped and fills rows for the current page alone. A turned page, a new day
 * and a successful worship lead to the same redraw.
 */
#include "Classes/GameMain/Guild/Hall/AssociationMember.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/Hall/MemberHead.h"
#include "Classes/GameMain/Guild/Hall/hall.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/guildfight.h"

class AssociationMemberInfo : public Screen<AssociationMemberInfo> {
public:
    static void describe(Spec& s) {
        s.click("memberprayBtn", &Self::memberprayBtn, "memberpray").click("PKClick", &Self::PKClick, "miPK");
        s.click("quitBtnClick", &Self::quitBtnClick);
    }
    void show(const CSFamilyerData&, bool mayWorship);

private:
    void showDetails() { mainScene().enterAssociationMemberInfoDetails(member_, false); }
    void memberprayBtn() { mainScene().enterAssociationMemberPray(member_); }
    // Asks for the opponent's data first; no fight is started here.
    void PKClick() { request(STRUCT_NCS_FAMILY_FAMILYER_QIECUO_GET_TARGET_DATA_REQUEST{member_.roleId}, {.wait = true}); }
    void quitBtnClick() { calls::askToLeaveGuild(member_.post); }

    CSFamilyerData member_;
    BIND(MemberHead, member)
    BIND(Label, ATKnumber)
    BIND(MenuItem, memberpray, miPK)
    BIND(Node, selfNode, NULLtip)
};
SCREEN(AssociationMemberInfo)

SCREEN(AssociationMember)

void AssociationMember::describe(Spec& s) {
    s.click("PageUpClick", &Self::turn, {}, -1).click("PageDownClick", &Self::turn, {}, 1);
    s.reply(&Self::listed).reply(&Self::worshipped).hear(dayChanged, &Self::refresh);
}

// ---- How it draws itself

void AssociationMember::refresh() {
    const std::vector<CSFamilyerData> all = sortedByPost(role<RoleGuild>().guildMembers);
    // Built from the whole list and not from the page, so the answer for a member does not depend
    // on who else is in view.
    const guilds::Worshipable mayWorship(all, Role::self()->roleId, Role::self()->GetRoleValue(RV_LEVEL));
    // The slice of the current page. With ten to a page and 23 members, the third page starts at
    // 20 and ends at 23, which gives three rows.
    const size_t first = pages_.first(all.size());
    fillList<AssociationMemberInfo>(
        *scrollview, std::span(all).subspan(first, pages_.end(all.size()) - first),
        [&](AssociationMemberInfo& row, const CSFamilyerData& member) { row.show(member, mayWorship(member)); });
    Page->setString(pages_.text(all.size()));
    showArrows(pages_, all.size(), *PageUp, *PageDown);
}

void AssociationMemberInfo::show(const CSFamilyerData& shown, bool mayWorship) {
    member_ = shown;
    if (!member->show(shown)) return;
    member->onTap({this, &Self::showDetails});
    ATKnumber->setString("%d", shown.power);
    miPK->setVisible(!isPlayer(shown));
    selfNode->setVisible(isPlayer(shown));
    memberpray->setVisible(mayWorship);
    // For another member either the worship button or this tip is visible; the player's own row
    // has no tip.
    NULLtip->setVisible(!mayWorship && !isPlayer(shown));
    // The day's worships are counted against the limit of the player's VIP level. With a limit of
    // 3, the button is still enabled after 2 and greyed out after 3.
    if (const VipTableData* vip = ownVip()) memberpray->setEnabled(role<RoleGuild>().worshipsDone < vip->guildPrayers);
}

// ---- What each tap does

void AssociationMember::turn(int by) {
    // Redraws only if the page really changed, so a tap at either end costs nothing.
    if (pages_.turn(*scrollview, by, role<RoleGuild>().guildMembers.size())) refresh();
}

// ---- What each reply does. Both go on to the dialogs above the hall.

static void membersCame(const STRUCT_NS_FAMILY_ASK_FAMILYER_LIST& r) { role<RoleGuild>().guildMembers = r.members; }
static const ModelRows stored{membersCame};

bool AssociationMember::listed(const STRUCT_NS_FAMILY_ASK_FAMILYER_LIST&) {
    // Back to the first page even while hidden, as the old page may not exist in the new list. The
    // drawing itself waits until the page is shown.
    pages_.open(*scrollview);
    if (isShown()) refresh();
    return false;
}

bool AssociationMember::worshipped(const STRUCT_NS_FAMILY_FANS& r) {
    // The number of worships done has changed, which can grey out the button in all rows and not
    // just in one.
    if (r.result == 0) refresh();
    return false;
}

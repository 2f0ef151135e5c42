// The officers' menu, and its two lists: of applicants and of members.
#include "Classes/GameMain/Guild/Hall/MemberHead.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/names/Building.h"

// The menu's buttons call methods of the main scene, and two of them ask the server for people.
// The replies open the applicants or the members as a list, provided that the menu or that list is
// still shown. Both lists are one template that differs in its row type. Decisions on applicants
// go out with the role id kept in the row, and their reply just brings a message. The stored
// applicants also set the count behind the menu's dot.
class AssociationManage : public Screen<AssociationManage, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::dismiss, "Close")
            .click("applyBtn", &Self::by<&GameMainScene::NCAskApplyList>, "apply")
            .click("manageBtn", &Self::by<&GameMainScene::NCGetFamilyerList>, "manage")
            .click("setBtn", &Self::by<&GameMainScene::enterAssociationManageSet>, "set")
            .click("changeNameBtn", &Self::by<&GameMainScene::enterAssociaitonChangeName>, "changeName")
            .click("changeFlagBtn", &Self::by<&GameMainScene::enterAssociationChangeName00>, "changeFlag")
            .click("mailBtn", &Self::write<&GameMainScene::enterAssociationMail>)
            .click("publishNoticeBtn", &Self::write<&GameMainScene::enterAssociationNotice>, "publishNotice")
            .dot("applytips", [] { return ownGuild().applicantCount > 0; });
    }
    // Renaming is for the leader, so other officers find this button disabled.
    void show() { changeName->setEnabled(ownPost() == GuildPost::Leader); }

private:
    // The method to call is a template argument, so one handler serves many buttons. It fits scene
    // methods that take no arguments and return nothing.
    template<void (GameMainScene::*open)()> void by() { (mainScene().*open)(); }
    // For the entries that send texts to the guild: the same call, but only if GuildMessages is
    // open to the player.
    template<void (GameMainScene::*open)()> void write() {
        if (functionOpen(Building::GuildMessages)) by<open>();
    }

    BIND(MenuItem, changeName)
};
SCREEN(AssociationManage)

class AssociationManageApplyInfo : public Screen<AssociationManageApplyInfo> {
public:
    // Both buttons share decide(); true and false arrive there as 1 and 0.
    static void describe(Spec& s) { s.click("agreeBtn", &Self::decide, {}, true).click("refuseBtn", &Self::decide, {}, false); }
    void show(const CSFamilyerData& applicant) {
        roleId_ = applicant.roleId;
        if (member->show(applicant)) ATKnumber->setString("%d", applicant.power);
    }

private:
    void decide(int accept) { mainScene().NCEditFamilyApply(roleId_, accept); }

    int roleId_ = 0;
    BIND(MemberHead, member)
    BIND(Label, ATKnumber)
};
SCREEN(AssociationManageApplyInfo)

class AssociationManageMemberInfo : public Screen<AssociationManageMemberInfo> {
public:
    void show(const CSFamilyerData&);

private:
    void showDetails() { mainScene().enterAssociationManageMemberDetails(member_); }

    // A copy, because the list handed to the rows is a local of enterAssociationManageMember() and
    // is gone when the player taps.
    CSFamilyerData member_;
    BIND(MemberHead, member)
    BIND(Label, Time, livenessNumber, sevenDayNumber)
};
SCREEN(AssociationManageMemberInfo)

// All people in one list, through which the arrows lead by as many as it shows.
template<class S, class Row> class Roster : public Screen<S, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &S::dismiss).click("PageUpClick", &Roster::turn, {}, -1).click("PageDownClick", &Roster::turn, {}, 1);
    }
    void show(const std::vector<CSFamilyerData>& people) {
        fillList<Row>(*scrollview, people, &Row::show);
        nobody->setVisible(people.empty());
    }

private:
    // Runs on each frame, as the list can also be moved by finger without the arrows hearing of
    // it. "this->" is needed because the base class depends on a template parameter.
    void loaded() override { this->every(0, &Roster::showArrows); }
    void showArrows() {
        // The offset is at its minimum at the top and 0 at the bottom. With 1280 of rows in a view
        // of 640 it runs from -640 to 0: at -640 only the down arrow works, at 0 only the up
        // arrow. Rows that don't fill the view leave both disabled.
        const float place = scrollview->getContentOffset().y;
        const bool any = scrollview->getItemCount() > 0;
        PageUp->setEnabled(any && place > scrollview->minContainerOffset().y);
        PageDown->setEnabled(any && place < 0);
    }
    void turn(int by) {
        // Five rows of 128 make a step of 640. To see earlier rows the content has to move down,
        // hence Down for the up arrow.
        constexpr float rowsInView = 5 * 128;
        scrollview->setOffsetByType(by < 0 ? NewScrollView::Down : NewScrollView::Up, rowsInView);
    }

    BIND(NewScrollViewV2, scrollview)
    BIND(Node, nobody)
    BIND(MenuItem, PageUp, PageDown)
};

struct AssociationManageApply : Roster<AssociationManageApply, AssociationManageApplyInfo> {};
SCREEN(AssociationManageApply)

struct AssociationManageMember : Roster<AssociationManageMember, AssociationManageMemberInfo> {};
SCREEN(AssociationManageMember)

void GameMainScene::enterAssociationManage() {
    if (auto* s = showLocked<AssociationManage>(1, 52)) s->show();
}

void GameMainScene::enterAssociationManageApply() {
    if (auto* s = showLocked<AssociationManageApply>(2, 53)) s->show(sortedByPost(role<RoleGuild>().guildApplicants));
}

void GameMainScene::enterAssociationManageMember() {
    // Sorted as a copy, so the stored members keep their order for other screens.
    std::vector<CSFamilyerData> members = role<RoleGuild>().guildMembers;
    // Tuples are compared from the left, greatest first: who is online stands before who isn't,
    // then level counts, then power. A member of level 30 who is online comes before an absent one
    // of level 60.
    std::ranges::stable_sort(members, std::greater(),
                             [](const CSFamilyerData& m) { return std::tuple(m.offlineSeconds == 0, m.level, m.power); });
    if (auto* s = showLocked<AssociationManageMember>(2, 55)) s->show(members);
}

// ---- How they draw themselves

static std::string absenceText(int seconds) {
    constexpr int hour = 3600, day = 86400;
    if (seconds <= 0) return textOf("FAMILY_ZAIXIAN");
    // Hours below one day, days from there on, with a begun unit counted whole: 100 seconds give 1
    // hour, 5400 give 2 hours, and 86400 give 1 + 1 = 2 days.
    const bool days = seconds >= day;
    return format("%s%d%s", textOf("FAMILY_LIXIAN"), seconds / (days ? day : hour) + 1,
                  textOf(days ? "FAMILY_TIAN" : "FAMILY_XIAOSHI"));
}

void AssociationManageMemberInfo::show(const CSFamilyerData& shown) {
    member_ = shown;
    // If the head can't show the member, the row gets no tap handler and its labels stay as they
    // were.
    if (!member->show(shown)) return;
    member->onTap({this, &Self::showDetails});
    livenessNumber->setString("%d", shown.contribution);
    sevenDayNumber->setString("%d", shown.weekActivity);
    Time->setString(absenceText(shown.offlineSeconds));
}

// ---- What each reply does

static void applicantsCame(const STRUCT_NS_FAMILY_ASK_APPLY_LIST& r) {
    role<RoleGuild>().guildApplicants = r.applicants;
    // Brings the count in line with the list just received; the dot on the menu hangs on it.
    ownGuild().applicantCount = int(r.applicants.size());
}
static const ModelRows stored{applicantsCame};

static void showApplicants(const STRUCT_NS_FAMILY_ASK_APPLY_LIST&) {
    // With the menu shown this opens the list, with the list shown it fills it anew. An answer
    // that comes after both are closed is dropped.
    if (shownScreen<AssociationManage>() || shownScreen<AssociationManageApply>()) mainScene().enterAssociationManageApply();
}

static void showMembers(const STRUCT_NS_FAMILY_ASK_FAMILYER_LIST&) {
    // The members tab of the hall sends the same request, so without this test the popup would
    // open there too.
    if (shownScreen<AssociationManage>() || shownScreen<AssociationManageMember>()) mainScene().enterAssociationManageMember();
}

static void showDecided(const STRUCT_NS_FAMILY_EDIT_APPLY& r) {
    // The first row covers -2 and -1, and -6 leads to the same text. The list isn't redrawn here,
    // whatever the result.
    if (passed(r.result, {{-2, -1, "FAMILY_JOB_ERR"},
                          {-4, "FAMILY_HAD_FAMILY"},
                          {-5, "FAMILY_NOT_APPLY"},
                          {-6, "FAMILY_JOB_ERR"},
                          {-7, "FAMILY_JOIN_PEOPLE_MAX"},
                          otherwise("FAMILY_DATA_ERR")}))
        toast("FAMILY_OPERATOR_SUCCEED");
}
static const SceneRows shown{showApplicants, showMembers, showDecided};

// Gifts for the number of days with a login: each step has a free pack, and one for whoever has bought the privilege.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/Activity/rowOnTop.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/RewardPlaces.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// Lists the steps of the login event, each with a free pack and a privileged one, and sends the
// claims for them. Rows and helpers read the role's stored login days through `state()` and keep
// no copy, so a change there shows once the page is drawn again. `loginDaysChanged` does that by
// running `show`, which sorts the steps, fills the list and scrolls to the first step with
// something to take. The reply to a claim merely shows the rewards; it redraws nothing itself.
constexpr CHONGZHI_TYPE loginPrivilege{30};

static const STRUCT_NCS_NCS_ROLE_ROLE_ACTIVITYLOGIN_DAYS& state() { return role<RoleLoginEvents>().loginDays; }
static bool hasFree(int days) { return std::ranges::count(state().freeTaken, days) > 0; }
static bool hasPrivileged(int days) { return std::ranges::count(state().privilegeTaken, days) > 0; }
static bool hasAll(int days) { return hasFree(days) && hasPrivileged(days); }
// With 5 days reached and the free pack of step 3 taken, step 3 waits if the privilege is bought
// and its second pack is still there, and does not wait without the privilege. Step 7 does not
// wait in either case.
static bool waits(int days) { return days <= state().days && (!hasFree(days) || (state().privilege && !hasPrivileged(days))); }

// ================================================================ A step

class Activity_TotalDayMoney_CCB : public Screen<Activity_TotalDayMoney_CCB> {
public:
    static void describe(Spec& s) { s.click("TakeButtonClick", &Self::TakeButtonClick, "TakeButton"); }
    void setData(const TotalCostRewards&);

private:
    static constexpr int things = 2;
    // Both tracks have the same set of widgets under different names, so one `showPack` can draw
    // either.
    struct Pack {
        RewardPlaces gifts;
        BoundList<Node> got;
    };
    static void showPack(const Pack&, int drop, bool taken);
    void TakeButtonClick();

    int days_ = 0;
    Pack free_{{*this, 1, things, {.holder = "nodeA%d", .icon = "ItemIconA%d", .count = "NumA%d", .button = "ItemA%d"}},
               {*this, "NodeGotA%d", 1, things}};
    Pack privileged_{{*this, 1, things, {.holder = "nodeB%d", .icon = "ItemIconB%d", .count = "NumB%d", .button = "ItemB%d"}},
                     {*this, "NodeGotB%d", 1, things}};
    BoundList<Node> lock{*this, "NodeB%dLock", 1, things};
    BIND(Label, lblDayth)
    BIND(Node, NodeGot, takebtnnode, lblBtn, lblBtnMore)
    BIND(MenuItem, TakeButton)
};
SCREEN(Activity_TotalDayMoney_CCB)

void Activity_TotalDayMoney_CCB::setData(const TotalCostRewards& step) {
    days_ = step.days;
    lblDayth->setString("%d", step.days);
    showPack(free_, step.drop, hasFree(days_));
    showPack(privileged_, step.cardDrop, hasPrivileged(days_));
    // The locks depend on the privilege alone, not on the days reached.
    for (const auto& each : lock) each->setVisible(!state().privilege);

    // `more` picks the label of the button. Without the privilege it turns true once the free pack
    // of a reached step is taken, when buying is what is left to do; with the privilege it is true
    // even for steps not yet reached.
    const bool reached = state().days >= days_, more = state().privilege || (reached && hasFree(days_));
    NodeGot->setVisible(hasAll(days_));
    takebtnnode->setVisible(!hasAll(days_));
    // Stays enabled after the free pack is taken without the privilege, so that the tap can tell
    // the player to buy it.
    TakeButton->setEnabled(reached);
    lblBtn->setVisible(!more);
    lblBtnMore->setVisible(more);
}

void Activity_TotalDayMoney_CCB::showPack(const Pack& pack, int drop, bool taken) {
    pack.gifts.show(drops(drop, things), {.infoLayer = 1});
    // All marks of a pack follow one flag, because a pack is taken as a whole.
    for (const auto& mark : pack.got) mark->setVisible(taken);
}

// The server gives whichever of the two packs is due.
void Activity_TotalDayMoney_CCB::TakeButtonClick() {
    if (!activityOpen(EventType::TotalLogin)) return;
    // Here the free pack is gone and the other is locked, so a request could bring nothing. In
    // other cases the number of days is enough for the server to choose the pack.
    if (hasFree(days_) && !state().privilege) toast("PLEASE_BUY_PRIVILEGE");
    else request(STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT{days_}, {.wait = true, .once = true});
}

// ================================================================ All of them

class Activity_TotalDayMoney : public Screen<Activity_TotalDayMoney>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("UPStepClick", &Self::UPStepClick, "UPStep").hear(loginDaysChanged, &Self::show).reply(&Self::taken);
    }

private:
    void open(ActivityChooseCCB_Type) override { show(); }
    void show();
    void UPStepClick() { doBuy(loginPrivilege); }
    void taken(const STRUCT_NCS_ROLE_ROLE_ACTIVITYLOGIN_GETGIFT_RTN& r) { mainScene().enterGiftBagPrompt(r.rewards); }

    BIND(Node, NodeEffectSpine, NodeAct)
    BIND(MenuItem, UPStep)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_TotalDayMoney)

static const HubPanels panels{{HubEntry::TotalLogin, newPanel<Activity_TotalDayMoney>}};

// Steps of which all is taken stand at the end.
void Activity_TotalDayMoney::show() {
    // The privilege is drawn before the event is looked up, so these three are right even when no
    // event is open and the list is left as it was.
    NodeEffectSpine->setVisible(!state().privilege);
    UPStep->setEnabled(!state().privilege);
    NodeAct->setVisible(state().privilege);

    const ActivityTableData* event =
        ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::TotalLogin));
    if (!event) return;
    // A copy, since the sort below must not touch the table's own row.
    std::vector<TotalCostRewards> steps = event->totals;
    // The pair puts false before true, then fewer days first. Of steps 1, 2 and 3 with step 1
    // wholly taken, the order becomes 2, 3, 1.
    std::ranges::stable_sort(steps, {}, [](const TotalCostRewards& step) { return std::pair(hasAll(step.days), step.days); });
    fillList<Activity_TotalDayMoney_CCB>(*list, steps, &Activity_TotalDayMoney_CCB::setData);
    const auto first = std::ranges::find_if(steps, [](const TotalCostRewards& step) { return waits(step.days); });
    // Rows are counted from 1 here, and the place is looked up in the sorted steps, as the list
    // shows them. If the second step is the first that waits, 1 + 1 = 2; if none waits, the list
    // starts at row 1.
    rowOnTop(*list, first == steps.end() ? 1 : int(first - steps.begin()) + 1);
}

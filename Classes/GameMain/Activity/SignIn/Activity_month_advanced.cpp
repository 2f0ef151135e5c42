// The offer that follows some days of the sign-in: its advanced track, with what a whole period of that brings.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/SignIn/signIn.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/SignInRules.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/UserDefaults.h"

// Shows the gift of a signed day and, on some days, follows it with an offer of the advanced
// track. The reply to a sign-in reaches `showSigned`, which lets the cells of the calendar mark
// themselves, shows the rewards and, if `invitesOffer` agrees, gives the prompt a callback that
// opens the offer. The offer fills itself from `calendarRows` and notes its visit under a key of
// the role; `invitesOffer` reads that key, so the offer comes at most once a day. The help page is
// opened separately.
struct Activity_MonthHelp : Help<Activity_MonthHelp> {};
SCREEN(Activity_MonthHelp)

void GameMainScene::openMonthHelp() {
    if (auto* s = pop<Activity_MonthHelp>(1)) s->setVisible(true);
}

class Activity_month_advanced : public Screen<Activity_month_advanced, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::closeBtnClick, "closeBtn").click("rechargeBtn", &Self::buy); }
    void show();

private:
    void closeBtnClick() { dismiss(); }
    void buy() {
        // Without a month card `buyTrack` returns false, and the offer stays open behind the hint.
        if (buyTrack(signIn::Advanced)) dismiss();
    }

    BoundList<CommItemCCB> item{*this, "item%d", 1, daysInRow};
};
SCREEN(Activity_month_advanced)

static std::string lastOfferKey() { return format("month_advanced_%d", AccountData::s_iRoleID); }

void GameMainScene::enterActivity_month_advanced() {
    if (auto* s = showLocked<Activity_month_advanced>(1)) s->show();
}
void GameMainScene::enterSignTipCallBack() { enterActivity_month_advanced(); }

// The track repeats its first five days six times.
void Activity_month_advanced::show() {
    constexpr int repeats = 6;
    const std::vector<DayRow> rows = calendarRows();
    // Takes the first row only if it is full; an empty or shorter calendar gives no days, and the
    // loop fills nothing.
    const DayRow days = rows.empty() || rows.front().size() != daysInRow ? DayRow() : rows.front();
    for (size_t i = 0; i < days.size(); ++i) {
        // A gift of 20 is shown as 20 * 6 = 120. A day without a known item leaves its cell as it
        // is.
        const std::vector<RewardItem> gift = drops(days[i]->drops[signIn::Advanced - 1], 1);
        if (const ItemTableData* thing = gift.empty() ? nullptr : itemOf(gift.front()))
            item[int(i)]->setData(thing->id, gift.front().count * repeats);
    }
    // Noted when the offer is shown, so closing it without buying counts as well.
    noteVisit(lastOfferKey());
}

// ---- Behind the gift of a day

static bool invitesOffer(const STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT& r) {
    static constexpr int days[] = {1, 5, 10, 15, 20, 25, 30};
    const RoleSignInInfo& state = role<RoleLoginEvents>().signIn;
    // It is the signed day that counts, not today's: day 5 signed late on day 7 still invites. A
    // second such day signed on the same date does not, because the span since the last offer is
    // then 0 days.
    return r.kind == signIn::Normal && std::ranges::count(days, r.day) > 0 && hasMonthCard() && !state.advancedOpen &&
           !state.extremeOpen &&
           RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), userDefaults().getInt(lastOfferKey())) > 0;
}

static void showSigned(const STRUCT_NS_AVTIVITY_ROLE_SIGNIN_RESULT& r) {
    if (r.result != 0) return;
    // Sent for each successful sign-in, before the prompt and whether or not an offer follows.
    broadcast(daySigned);
    mainScene().enterGiftBagPrompt(r.rewards);
    if (invitesOffer(r)) mainScene().setGiftBagCallBack({&mainScene(), &GameMainScene::enterSignTipCallBack});
}
static const SceneRows shown{showSigned};

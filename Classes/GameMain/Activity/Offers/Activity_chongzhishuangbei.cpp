// The three offers that give twice the ingots for one recharge.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/HubEntry.h"

// All dates that the event still touches, today among them.
static int daysLeft(ActivityType type) {
    const ActivityCommonInfo::Notice event = Role::self()->activities.getActivityInfo(type);
    // Widened before the addition, so a late start plus a long run cannot overflow 32 bits.
    const int64_t end = int64_t(event.beginTime) + event.lengthSeconds;
    // The last day counts as one: an event that ends today gives 0 + 1 = 1, one that ends in two
    // days gives 3, and one that ended five days ago is held at 0.
    return std::max(RoleAssist::getSpanDays(end, TimeOffSetManager::getServerUTCSecond()) + 1, 0);
}

// One class serves three hub entries. open picks the offer by the entry, and redraw shows whether
// it can still be bought and for how many days.
class Activity_chongzhishuangbei : public Screen<Activity_chongzhishuangbei>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("rechargeBtnClick", &Self::rechargeBtnClick, "rechargeBtn"); }

private:
    void open(ActivityChooseCCB_Type entry) override {
        // The distance from the first entry is the index, so the three entries must follow one
        // another in the order of doubleOffers.
        const int which = entry - HubEntry::RechargeDouble;
        offer_ = doubleOffers[which];
        sanshi->setVisible(which == 0);
        wushi->setVisible(which == 1);
        yibai->setVisible(which == 2);
        redraw();
    }

    void redraw() override {
        yigoumai->setVisible(!getCanBuy());
        goumai->setVisible(getCanBuy());
        rechargeBtn->setEnabled(getCanBuy());
        shengyutianshu->setString("%d", daysLeft(offer_.event));
    }

    // buyable points to a member of the activity record, so each offer reads its own flag, and
    // reads it afresh on each call.
    bool getCanBuy() const { return role<RoleEvents>().activityBlock.*offer_.buyable; }
    void rechargeBtnClick() {
        // The record may have changed since the button was last enabled, so the flag is read again
        // before buying.
        if (getCanBuy()) doBuy(offer_.kind);
    }

    // Starts with a real offer, so that getCanBuy has a valid member pointer even before open.
    DoubleOffer offer_ = doubleOffers[0];
    BIND(Node, goumai, yigoumai, sanshi, wushi, yibai)
    BIND(MenuItem, rechargeBtn)
    BIND(Label, shengyutianshu)
};
SCREEN(Activity_chongzhishuangbei)

static const HubPanels panels{{HubEntry::RechargeDouble, newPanel<Activity_chongzhishuangbei>},
                              {HubEntry::RechargeDouble50, newPanel<Activity_chongzhishuangbei>},
                              {HubEntry::RechargeDouble100, newPanel<Activity_chongzhishuangbei>}};

// Pages that hear activityRecordChanged, such as the super month card, redraw from the stored
// record; the reply's own fields are not read here.
static void showRun(const STRUCT_NCS_ACTIVITY_GET_XIANSHISHUANGBEI_INFO_RESULT&) { broadcast(activityRecordChanged); }
static const SceneRows shown{showRun};

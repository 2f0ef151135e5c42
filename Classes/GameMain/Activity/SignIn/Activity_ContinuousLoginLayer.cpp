// A pack for each day with a login, one after the other while the event runs.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Gifts/Activity_ContinuousItem.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/logingifts.h"

namespace {
// Lists the login packs of the event and lets the player claim the one that is due. The server's
// opening reply reaches `opened`, which turns refusals into toasts or brings the page up in the
// hub and hands it the reply. The page keeps a copy in `event_`, and `fill` builds the rows from
// it, with `stateOf` working out how each pack stands. A tap on a row sends its day; the reply to
// that updates the copy, and the rows are built again.
enum class PackState : uint8_t { NotDue, Waits, Taken };
}

class Activity_ContinuousLoginCCB : public Screen<Activity_ContinuousLoginCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackGet", &Self::menuCallbackGet, "miGet"); }
    void setData(const activity_login_reward_tabledata& pack, PackState);

private:
    void menuCallbackGet() {
        // Without room in the bag nothing is sent. The claim names `day_`, so a row must have been
        // through `setData` before its button means anything.
        if (bagRoom(1)) request(STRUCT_NC_ACTIVITY_GET_LOGIN_REWARD{day_}, {.wait = true, .once = true});
    }

    int day_ = 0;
    BoundList<Activity_ContinuousItem> gift{*this, "gift7-%d", 0, 3};
    BIND(Label, lblDay)
    BIND(Node, compoundEffect, lblGet, spAlready)
    BIND(MenuItem, miGet)
};
SCREEN(Activity_ContinuousLoginCCB)

class Activity_ContinuousLoginLayer : public Screen<Activity_ContinuousLoginLayer>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::taken).hear(dayChanged, &Self::askAnew); }
    void show(const STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI&);

private:
    PackState stateOf(int day) const;
    void fill();
    void taken(const STRUCT_NS_ACTIVITY_GET_LOGIN_REWARD&);
    void askAnew() { calls::reopenHubEntry(); }    // the next pack is due

    STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI event_;
    BIND(NewScrollViewV2, GiftView)
    BIND(Label, lblTime)
};
SCREEN(Activity_ContinuousLoginLayer)

static void opened(const STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI& r) {
    constexpr int tooLow = -2;
    // Tested ahead of the other refusals because its text needs the level from the reply; further
    // down it would fall under `otherwise`.
    if (r.result == tooLow) return toast("PVP_BUTTON_OPEN_BY_LEVEL", r.level);
    if (!passed(r.result, {{-1, "ACTIVITY_CLOSED"}, otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    if (auto* page = showInHub<Activity_ContinuousLoginLayer>(HubEntry::ContinuousLogin)) page->show(r);
}
static const SceneRows shown{opened};

// ---- How it draws itself

void Activity_ContinuousLoginLayer::show(const STRUCT_NS_ACTIVITY_OPEN_LOGINREWARD_UI& event) {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::ContinuousLogin);
    // Leaves before the copy is made, so a closed event changes neither `event_` nor the rows.
    if (!run.open) return;
    event_ = event;
    lblTime->setString(periodTextToTheHour(run));
    fill();
}

PackState Activity_ContinuousLoginLayer::stateOf(int day) const {
    // With days 1 and 2 taken and nothing yet today, 2 + 1 = 3: day 3 waits and day 4 is not due.
    // Once day 3 is taken, 3 + 0 = 3, and day 4 still has to wait for tomorrow. The sum relies on
    // packs being taken in order from day 1.
    const int due = int(event_.takenDays.size()) + (event_.takenToday ? 0 : 1);
    if (day > due) return PackState::NotDue;
    return event_.takenDays.contains(day) ? PackState::Taken : PackState::Waits;
}

void Activity_ContinuousLoginLayer::fill() {
    fillList<Activity_ContinuousLoginCCB>(*GiftView, event_.packs, [this](Activity_ContinuousLoginCCB& row, const auto& pack) {
        row.setData(pack.second, stateOf(pack.second.day));
    });
}

void Activity_ContinuousLoginCCB::setData(const activity_login_reward_tabledata& pack, PackState state) {
    day_ = pack.day;
    lblDay->setString("%d", pack.day);
    showGifts(gift, pack.rewards);
    compoundEffect->setVisible(state == PackState::Waits);
    spAlready->setVisible(state == PackState::Taken);
    // A pack that is not due keeps its label and button too, but the button is disabled below.
    lblGet->setVisible(state != PackState::Taken);
    miGet->setVisible(state != PackState::Taken);
    miGet->setEnabled(state == PackState::Waits);
}

void Activity_ContinuousLoginLayer::taken(const STRUCT_NS_ACTIVITY_GET_LOGIN_REWARD& r) {
    if (!passed(r.result, {{-1, "ACTIVITY_CLOSED"}, otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    // Both fields must change before `fill`: with the new days but the old flag, `stateOf` would
    // count one too many and offer tomorrow's pack at once.
    event_.takenToday = true;
    event_.takenDays = r.takenDays;
    fill();
}

// The game's birthday: four packs that are paid for and then taken, and the screen that leads to the events of the day.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BirthdayRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"

// ================================================================ The packs

struct Activity_BirthdayGiftHelp : Help<Activity_BirthdayGiftHelp> {
    // This pop-up clears m_bPopAction in its constructor, so the value holds before anything is
    // loaded or shown.
    Activity_BirthdayGiftHelp() { m_bPopAction = false; }
};
SCREEN(Activity_BirthdayGiftHelp)

void GameMainScene::enterBirthHelp() {
    // pop() can come back with nothing, and then there is no help to show.
    if (auto* s = pop<Activity_BirthdayGiftHelp>(1)) s->setVisible(true);
}

// One pack's cell. It keeps its own copy of the pack's state from the last successful setData(),
// and a tap on the button or the head acts on that copy and not on the role's list.
class Activity_BirthdayGiftCCB : public Screen<Activity_BirthdayGiftCCB> {
public:
    static void describe(Spec& s) {
        s.click("BuyBtnClick", &Self::BuyBtnClick, "BuyBtn").click("HeadClick", &Self::HeadClick, "Head");
    }
    void setData(int pack);

private:
    void BuyBtnClick();
    void HeadClick() {
        if (pack_.itemId > 0) mainScene().enterItemInfo(pack_.itemId, 1, 1);
    }

    // Counted from 0, while setData() is given the pack counted from 1.
    int index_ = 0;
    sCZLiBao pack_;
    BIND(Label, Money, Name)
    BIND(Node, chongzhi, lingqu, get)
    BIND(Sprite, itemsp)
    BIND(MenuItem, BuyBtn, Head)
};
SCREEN(Activity_BirthdayGiftCCB)

class Activity_BirthdayGift : public Screen<Activity_BirthdayGift>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("helpBtnClick", &Self::helpBtnClick, "helpBtn")
            .hear(birthdayPacksChanged, &Self::setData)
            .hear(birthdayPackTaken, &Self::showTaken);
    }

private:
    void open(ActivityChooseCCB_Type) override { setData(); }
    void setData();
    // The broadcast is heard here without the item, so the item comes from birthdayItemTaken,
    // which the cell's BuyBtnClick() fills before it sends the request.
    void showTaken() { mainScene().enterRewardItemInfo(role<RoleGameEvents>().birthdayItemTaken, 1); }
    void helpBtnClick() { mainScene().enterBirthHelp(); }

    BoundList<Activity_BirthdayGiftCCB> Gift{*this, "Gift%d", 1, birthday::packs};
    BIND(Label, lblTime)
};
SCREEN(Activity_BirthdayGift)

static const HubPanels panels{{HubEntry::BirthdayGift, newPanel<Activity_BirthdayGift>}};

void Activity_BirthdayGift::setData() {
    // Cells count from 0 and packs from 1: Gift[0] shows pack 1, whose state stands at place 0 of
    // the role's list.
    for (int i = 0; i < Gift.size(); ++i) Gift[i]->setData(i + 1);
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::BirthdayGift);
    // While the event is closed the label keeps its former text.
    if (run.open) lblTime->setString(periodTextWithYears(run.beginTime, run.lengthSeconds));
}

void Activity_BirthdayGiftCCB::setData(int pack) {
    const std::vector<sCZLiBao>& packs = role<RoleGameEvents>().birthdayGiftList;
    const ChongZhiLiBaoTableData* row = ChongZhiLiBaoTableData::getById(pack);
    index_ = pack - 1;
    // The role's list may hold fewer entries than there are cells, for instance before it has been
    // filled. Pack 3 has index_ 2 and needs at least three entries; with fewer, the cell stays as
    // it was and pack_ is not touched.
    if (!row || index_ >= std::ssize(packs)) return;
    const sCZLiBao& state = packs[size_t(index_)];
    // The tier chooses the price among the row's gifts, so a tier outside them ends here, before
    // pack_ is replaced and the price is read.
    if (state.tier < 0 || state.tier >= std::ssize(row->gifts)) return;
    pack_ = state;
    Money->setString("%d", row->gifts[size_t(pack_.tier)].price);
    // An item that is not in the table leaves the old icon and name, but the price above and the
    // buttons below are still brought up to date.
    if (const ItemTableData* item = ItemTableData::getById(pack_.itemId)) {
        initItemIconWithID(*itemsp, item->id);
        Name->setString(item->name);
        Name->setColor(getItemColorByItemId(item->id));
    }
    // Just one of the three nodes shows: chongzhi before payment, lingqu once it is paid but not
    // taken, get when both are done. A pack that is bought and not claimed gives hidden, shown,
    // hidden.
    chongzhi->setVisible(!pack_.bought);
    lingqu->setVisible(pack_.bought && !pack_.claimed);
    get->setVisible(pack_.bought && pack_.claimed);
    // The same button pays first and takes later, so it goes away only when both are done.
    BuyBtn->setVisible(!pack_.bought || !pack_.claimed);
}

// What a tap means depends on the last drawn state: a bought pack is asked for from the server,
// any other is paid for.
void Activity_BirthdayGiftCCB::BuyBtnClick() {
    if (pack_.bought) {
        // Noted before the request, because showTaken() reads it once the pack is reported as
        // taken.
        role<RoleGameEvents>().birthdayItemTaken = pack_.itemId;
        mainScene().getBirthGift(index_);
    } else if (pack_.tier >= 0 && pack_.tier < birthday::packs) {
        // The product to pay for follows from the tier, not from the pack's place, which only the
        // request above uses.
        doBuy(birthday::rechargeOf(pack_.tier));
    }
}

// ================================================================ The anniversary

namespace {
// The event that must be running, and the hub entry that is then opened. They are kept apart
// because they need not match by name, as the last row shows.
struct BirthdayEvent {
    ActivityType runs;
    ActivityChooseCCB_Type entry;
};
}    // namespace
// The order matters: BirthdayLayer::describe() passes 0, 1 and 2 as places in this array. A row
// that is moved or put in between sends the taps elsewhere unless those numbers change too.
static constexpr BirthdayEvent birthdayEvents[] = {{EventType::Balloons, HubEntry::Balloons},
                                                   {EventType::Fund, HubEntry::Fund},
                                                   {EventType::ContinuousLogin, HubEntry::BirthdayGift}};

class BirthdayLayer : public Screen<BirthdayLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("Activity_choukaClick", &Self::leadTo, {}, 0)
            .click("Activity_jijinClick", &Self::leadTo, {}, 1)
            .click("Activity_gratitudeClick", &Self::leadTo, {}, 2);
    }

private:
    void loaded() override;
    void menuCallbackClose() { mainScene().enterMainPage(); }
    void leadTo(int event);

    BIND(Label, BirthdayTime)
};
SCREEN(BirthdayLayer)

void GameMainScene::openZhouNianQing() { showLocked<BirthdayLayer>(1, 133); }

// By itself, but not again within half a day.
bool GameMainScene::enterZhouNianQing() {
    // 12 * 60 * 60 seconds, the same unit as the server time below.
    constexpr int halfADay = 43200;
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    // The order of the three tests counts. The seen mark is set only when the event is open, but
    // it is set even if the half day then refuses: last shown at 100000 and now 130000 gives
    // 30000, less than 43200, and later calls stop at the mark until it is cleared.
    if (!Role::self()->activities.checkActivityOpenByType(EventType::Anniversary) ||
        std::exchange(role<RoleScreens>().seen.anniversary, true) ||
        now - userDefaults().getInt(Role::getBirthdayLayerOpenTime()) < halfADay)
        return false;
    userDefaults().setInt(Role::getBirthdayLayerOpenTime(), int(now));
    openZhouNianQing();
    return true;
}

void BirthdayLayer::loaded() {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::Anniversary);
    if (run.open) BirthdayTime->setString(periodTextWithDash(run.beginTime, run.lengthSeconds));
}

void BirthdayLayer::leadTo(int event) {
    const BirthdayEvent& to = birthdayEvents[event];
    // Nothing is opened for an event that is not running; the text key goes along for the refusal.
    if (!activityOpen(to.runs, "MOSHEN_TIAOZHAN_NOT_OK")) return;
    // The layer is entered before the choice is broadcast, so that the hub is there to hear it.
    mainScene().enterActivityLayer();
    broadcast(hubEntryChosen, int(to.entry));
}

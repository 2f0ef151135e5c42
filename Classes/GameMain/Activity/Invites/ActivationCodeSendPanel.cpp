// Invitations. One page shows either what the player earns by his code, or what he gets for entering somebody else's.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/Activity/Invites/ActivationCode.h"
#include "Classes/GameMain/kit/Gifts/Activity_ContinuousItem.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"

namespace {
// These are the values of `task.state` as the server sends them, so their numbers must not change.
enum TierState : int { NotReached, Claimable, Claimed };
}

// ================================================================ Rows

class ActivationCodeSendTitle : public Screen<ActivationCodeSendTitle> {
public:
    void show(const char* key) { title->setString(textOf(key)); }

private:
    BIND(Label, title)
};
SCREEN(ActivationCodeSendTitle)

// A tier: so many invited players have reached a level.
class ActivationCodeSendItem : public Screen<ActivationCodeSendItem> {
public:
    static void describe(Spec& s) { s.click("getBtn", &Self::getBtn, "get").click("iconBtn", &Self::iconBtn, "icon"); }
    void show(int tier, const activity_herosinvite_reward&);

private:
    void getBtn();
    void iconBtn() {
        // An id of 0 means that the tier has no item to show, and a press on the icon does
        // nothing.
        if (itemId_ != 0) mainScene().enterItemInfo(itemId_, 1, 1);
    }

    int tier_ = 0, itemId_ = 0;
    // Set from the counts in `show`, whereas the button itself is enabled by the state from the
    // server.
    bool reached_ = false;
    BIND(Sprite, Progress)
    BIND(Label, condition, prog, num)
    BIND(Node, GetReward, taken)
    BIND(MenuItem, get)
    BIND(MenuItemImage, icon)
};
SCREEN(ActivationCodeSendItem)

class ActivationCodeAcceptItem : public Screen<ActivationCodeAcceptItem> {
public:
    void show(int number, const std::vector<RewardItem>& rewards) {
        pvpplayername->setString(textOf("CODE_GIFT_INFO", number));
        showGifts(gift_, rewards);
    }

private:
    BIND(Label, pvpplayername)
    BoundList<Activity_ContinuousItem> gift_{*this, "gift%d", 1, 5};
};
SCREEN(ActivationCodeAcceptItem)

void ActivationCodeSendItem::show(int tier, const activity_herosinvite_reward& data) {
    const HerosInvitedRwardTableData* row = HerosInvitedRwardTableData::getById(tier);
    // Without a table row there is no description; the cell then stays as it was loaded, with its
    // tier and item still 0.
    if (!row) return;
    const int progress = data.task.progress, target = data.targetCount, state = data.task.state;
    tier_ = tier;
    reached_ = progress >= target;
    condition->setString(format(row->description, target, data.conditionValue));
    // Only the first reward is shown. An empty list or an unknown item gives null, which keeps the
    // icon as it is and the id at 0.
    const ItemTableData* item = data.rewards.empty() ? nullptr : itemOf(data.rewards.front());
    itemId_ = item ? item->id : 0;
    if (item) dressButtonAsItem(*icon, itemId_);
    num->setString(data.rewards.empty() ? "" : std::to_string(data.rewards.front().count));
    get->setEnabled(state == TierState::Claimable);
    GetReward->setVisible(state != TierState::Claimed);
    taken->setVisible(state == TierState::Claimed);
    // The bar stops at full while the text keeps the true count: 7 of 5 draws 5 out of 5 and reads
    // "7/5".
    gauge(*Progress, Grow::Right).set(std::min(progress, target), target);
    prog->setString("%d/%d", progress, target);
}

// The page reads the answer, and asks for all tiers again.
void ActivationCodeSendItem::getBtn() {
    // The answer does not come to this cell but to `claimed` on the page, which then rebuilds the
    // list and this cell with it.
    if (reached_) request(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_REWARD{tier_}, {.wait = true, .once = true});
    else toast("CODE_TASK_NOT_ENOUGH");
}

// ================================================================ The page

class ActivationCodeSendPanel : public Screen<ActivationCodeSendPanel>, public HubPanel {
public:
    // The replies drive the page: `tiersCame` and `entryCame` each draw one of its two forms,
    // `guestCame` and `claimed` lead to a new request for the tiers.
    static void describe(Spec& s) {
        s.click("menuCallbackHelp", &Self::menuCallbackHelp)
            .reply(&Self::tiersCame)
            .reply(&Self::entryCame)
            .reply(&Self::guestCame)
            .reply(&Self::claimed);
    }

private:
    void open(ActivityChooseCCB_Type) override;
    void menuCallbackHelp() { mainScene().enterActivitionCodeHelp(entersCode_); }
    void askTiers() { request(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{}, {.wait = true}); }
    void tiersCame(const STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI&);
    void entryCame(const STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI&);
    void guestCame(const STRUCT_NS_ACTIVITY_HEROSINVITE_INFO&) {
        // New figures for the tiers have come, so the page is asked for again, without the wait
        // that `askTiers` sets. The other form does not show tiers and ignores it.
        if (!entersCode_) request(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{});
    }
    void claimed(const STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD&);

    // Which of the two hub entries opened the page. It picks the period, the request and the help
    // text.
    bool entersCode_ = false;
    BIND(NewScrollViewV2, GiftView)
    BIND(Label, lblTime)
    BIND(Node, AceeptOrder, SendOrder)
};
SCREEN(ActivationCodeSendPanel)

static const HubPanels panels{{HubEntry::InviteCode, newPanel<ActivationCodeSendPanel>},
                              {HubEntry::EnterInviteCode, newPanel<ActivationCodeSendPanel>}};

void ActivationCodeSendPanel::open(ActivityChooseCCB_Type entry) {
    entersCode_ = entry == HubEntry::EnterInviteCode;
    // Both forms stay hidden until the answer arrives; its handler shows the right one, and a
    // refused request shows neither.
    AceeptOrder->setVisible(false);
    SendOrder->setVisible(false);
    const ActivityCommonInfo::Notice run =
        Role::self()->activities.getActivityInfo(entersCode_ ? EventType::EnterInviteCode : EventType::InviteCode);
    // The period is written only while the activity is open.
    if (run.open) lblTime->setString(periodTextToTheHour(run));
    if (entersCode_) request(STRUCT_NC_ACTIVITY_OPEN_HEROSREPLY_UI{}, {.wait = true});
    else askTiers();
}

static bool opened(int result) {
    // Any refusal tells the player why and takes him back to the list of the hub, so callers need
    // only return.
    if (accepted(result, {{-1, 26}, {-2, 35}, {-3, 26}, {-4, 26}}, 0)) return true;
    calls::showHubList();
    return false;
}

// What can be claimed stands first, and what has been last.
void ActivationCodeSendPanel::tiersCame(const STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI& r) {
    if (!opened(r.result)) return;
    SendOrder->setVisible(true);
    // The same page can be answered several times, after a claim or when new figures come. Without
    // clearing, the rows would pile up.
    GiftView->clearItem();
    addCell<ActivationCodeSendTitle>(*GiftView).show("AVTIVATION_CODE_INVITE_TITLE");
    addCell<ActivationCodeSendTopInfo>(*GiftView).showOwn(r.ownCode, r.useCount);
    // One pass for each state gives the order, and within a state the order of the map stays. If
    // tiers 1, 2 and 3 are NotReached, Claimable and Claimed, the rows read 2, 1, 3. The rows come
    // from the role and not from `r`, so `statesCame` must have stored the new states before this
    // runs.
    for (const int state : {TierState::Claimable, TierState::NotReached, TierState::Claimed})
        for (const auto& [tier, data] : role<RoleLoginEvents>().inviteRewards)
            if (data.task.state == state) addCell<ActivationCodeSendItem>(*GiftView).show(tier, data);
    // Done once, after the last cell is added, so that the layout covers all of them.
    GiftView->align({});
}

void ActivationCodeSendPanel::entryCame(const STRUCT_NS_ACTIVITY_OPEN_HEROSREPLY_UI& r) {
    if (!opened(r.result)) return;
    AceeptOrder->setVisible(true);
    GiftView->clearItem();
    addCell<ActivationCodeSendTitle>(*GiftView).show("AVTIVATION_CODE_REPLAY_TITLE");
    // The braces fill an Inviter in the order of its fields: zone, server, name.
    addCell<ActivationCodeSendTopInfo>(*GiftView).showEntry(r.usedCode, {r.inviterZone, r.serverName, r.roleName});
    for (const auto& [number, gift] : role<RoleLoginEvents>().inviteReplyRewards)
        addCell<ActivationCodeAcceptItem>(*GiftView).show(number, gift.rewards);
    GiftView->align({});
}

void ActivationCodeSendPanel::claimed(const STRUCT_NS_ACTIVITY_GET_HEROSINVITE_REWARD& r) {
    // After a refusal nothing is asked again, and the list stays as it is.
    if (!accepted(r.result, {{-1, 36}, {-4, 33}}, 32)) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    // The reply brings the gifts; the new state of the tier comes only with this request, which
    // moves its row to the end.
    askTiers();
}

bool accepted(int result, std::initializer_list<InviteRefusal> refusals, int otherwise) {
    if (result == 0) return true;
    // Looks the result up among the refusals of the caller. In `claimed`, -4 finds text 33, while
    // an unlisted -9 falls back to 32.
    const auto* known = std::ranges::find(refusals, result, &InviteRefusal::result);
    toastError(known == refusals.end() ? otherwise : known->text);
    return false;
}

// ================================================================ What the server says

static void invitationsCame(const STRUCT_NS_ACTIVITY_HEROSINVITE_INFO& r) {
    RoleLoginEvents& events = role<RoleLoginEvents>();
    events.inviteFlag = r.redDot;
    // The whole map is replaced, so a tier that is no longer sent disappears. This message brings
    // goals and rewards; later answers renew only the tasks.
    events.inviteRewards = {r.tiers.begin(), r.tiers.end()};
    Role::self()->updateChengzhangjihua();
}
static void giftsCame(const STRUCT_NS_ACTIVITY_HEROSREPLY_INFO& r) {
    RoleLoginEvents& events = role<RoleLoginEvents>();
    events.inviteReplyFlag = r.redDot;
    // Replaced as a whole too; `entryCame` draws its rows from here.
    events.inviteReplyRewards = {r.tiers.begin(), r.tiers.end()};
    Role::self()->updateChengzhangjihua();
}
static void statesCame(const STRUCT_NS_ACTIVITY_OPEN_HEROSINVITE_UI& r) {
    // A refused answer must not wipe the states already stored.
    if (r.result != 0) return;
    RoleLoginEvents& events = role<RoleLoginEvents>();
    // Worked out afresh from the tasks: it is cleared first, and one claimable tier is enough to
    // set it again.
    events.inviteFlag = false;
    for (const auto& [tier, task] : r.tasks) {
        events.inviteFlag |= task.state == TierState::Claimable;
        // Only tiers already known are updated. An unknown one is not added, since the answer has
        // no goal or rewards for it.
        if (auto* known = findIn(events.inviteRewards, tier)) known->task = task;
    }
    // Follows the flag both ways, so the mark goes out once the last claimable tier has been
    // taken.
    Role::self()->setActivityNotification(HubEntry::InviteCode, events.inviteFlag);
}
// Ties the three handlers to their messages for as long as the program runs, so the role is kept
// up to date even when the page is not open.
static const ModelRows stored{invitationsCame, giftsCame, statesCame};

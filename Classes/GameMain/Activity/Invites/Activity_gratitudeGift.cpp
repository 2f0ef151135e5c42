// The gift for a player who was away. He gets it once he has shared his history.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/GiftPreview.h"
#include "Classes/GameMain/Activity/Invites/gratitude.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Share/ShareLayer.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// Shows a returned player his days away, his title and his gift, lets him claim it after sharing,
// and makes the card that he shares. The comic, the gift page and the card read the same
// history(), so a change made there counts for all of them. Each server message has two handlers:
// one stores it in the role's data, the other updates what is on the screen. A claim is marked as
// done only by the server's reply, not by the tap.
class Activity_gratitudeGift : public Screen<Activity_gratitudeGift>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("BuyBtn", &Self::BuyBtn, "buy")
            .click("menuCallbackShare", &Self::menuCallbackShare, "share")
            .click("lookbackClick", &Self::lookbackClick, "lookback");
    }
    // Public because redraw() calls it from outside when a message arrives while the page is open.
    void ShowLingQuBtn();

private:
    void open(ActivityChooseCCB_Type) override { SetData(); }
    void SetData();
    void BuyBtn();
    void menuCallbackShare() { mainScene().enterOldPlayerShareUI(); }
    void lookbackClick() { mainScene().enterOldPlayerBackUI(); }

    History history_{*this, History::Digits};
    BIND(Label, time)
    BIND(NewScrollViewV2, giftItems)
    BIND(MenuItem, buy)
    BIND(Node, lingqu, yilingqu)
};
SCREEN(Activity_gratitudeGift)

// ---- How it opens. Whoever hasn't seen the comic yet sees it first.

static Node* firstPage(ActivityChooseCCB_Type entry) {
    if (history().comicSeen) return newPanel<Activity_gratitudeGift>(entry);
    mainScene().enterOldPlayerBackUI();
    // The hub gets no panel, since the comic has been opened in its place.
    return nullptr;
}
static const HubPanels panels{{HubEntry::OldFriends, firstPage, historyTold.id}};

void showGratitudeGift() { showInHub<Activity_gratitudeGift>(HubEntry::OldFriends); }

// ---- How it draws itself

void Activity_gratitudeGift::SetData() {
    history_.fill();
    // The period comes with the info message and the rest from history(), so the page needs both
    // to be complete.
    const STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO& info = role<RoleLoginEvents>().returnPlayerInfo;
    time->setString(periodTextWithYears(info.beginTime, info.lengthSeconds));
    const OldPlayerBackTableData* tier = OldPlayerBackTableData::getById(history().tierId);
    // A tier without a row gives an empty list of previews.
    showGiftPreviews(*giftItems, tier ? drops(tier->dropId) : std::vector<RewardItem>());
    ShowLingQuBtn();
}

void Activity_gratitudeGift::ShowLingQuBtn() {
    lingqu->setVisible(!history().claimed);
    yilingqu->setVisible(history().claimed);
    // Sharing is not looked at here. A player who has not shared yet can press the button, and
    // BuyBtn() then tells him what to do first.
    buy->setEnabled(!history().claimed);
}

// ---- The gift. Its drop has the id of the tier.

void Activity_gratitudeGift::BuyBtn() {
    const int tier = history().tierId;
    const DropTableData* drop = DropTableData::getById(tier);
    // The checks go from top to bottom and the first that fails ends the tap with its own message.
    // The test for the drop has to stay above bagRoom(), which reads a field of it.
    if (!history().shared) return toast("MASTER_FLAG_SHARE");
    if (!orClosed(isNoticedOpen(EventType::OldFriends))) return;
    if (history().claimed) return toast("MASTER_FLAG_HASREWARD");
    if (!drop) return toast("MASTER_FLAG_DROPSERROR");
    // Nothing is marked as taken here. If the bag has no room, no request goes out and the player
    // can try again.
    if (bagRoom(drop->bagCells)) request(STRUCT_NC_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD{tier}, {.wait = true, .once = true});
}

// ================================================================ The card to share

class Activity_gratitudeShareCCB : public Screen<Activity_gratitudeShareCCB> {
public:
    void SetData() { history_.fill(); }

private:
    // The card binds both groups of labels, so one fill() writes the single digits as well as the
    // deeds.
    History history_{*this, History::Digits | History::Deeds};
};
SCREEN(Activity_gratitudeShareCCB)

static void tellServer(GameMainScene* scene) { scene->request(STRUCT_NC_ACTIVITY_OLDPLAYERBACK_NOTIFY_SHARE{}); }

// And then back to the gift.
void GameMainScene::enterOldPlayerShareUI() {
    auto* card = Activity_gratitudeShareCCB::createInstance();
    card->SetData();
    // The first callback reports the sharing to the server, the second returns to the gift.
    // Neither sets history().shared; it changes when infoCame() or historyCame() brings a new
    // value.
    shareCard(*card, {&mainScene(), &tellServer}, {&mainScene(), [](GameMainScene*) { showGratitudeGift(); }});
}

// ================================================================ What the server says

static void infoCame(const STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO& r) {
    // The whole message is kept for the period. The four fields below are copied as well, because
    // the pages and firstPage() read them from history().
    role<RoleLoginEvents>().returnPlayerInfo = r;
    history().claimed = r.claimed;
    history().shared = r.shared;
    history().tierId = r.tierId;
    history().comicSeen = r.comicSeen;
    Role::self()->setActivityNotification(HubEntry::OldFriends, !r.claimed);
}
// Replaces everything, including the four fields that infoCame() copied, so the later of the two
// messages wins.
static void historyCame(const STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI& r) { history() = r; }
static void claimed(const STRUCT_NS_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD& r) {
    // A refusal leaves both the claim flag and the notification as they were.
    if (r.result != 0) return;
    history().claimed = true;
    Role::self()->setActivityNotification(HubEntry::OldFriends, false);
}
static const ModelRows stored{infoCame, historyCame, claimed};

static void redraw() {
    // Brings only the claim state up to date. Digits, period and previews stay as SetData() drew
    // them.
    if (auto* page = shownInHub<Activity_gratitudeGift>()) page->ShowLingQuBtn();
}
static void showInfo(const STRUCT_NS_ACTIVITY_OLDPLAYERBACK_INFO&) { redraw(); }
static void showHistory(const STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI&) { broadcast(historyTold); }
static void showClaimed(const STRUCT_NS_ACTIVITY_TAKE_OLDPLAYERBACK_REWARD& r) {
    if (r.result != 0) return;
    // Shows the rewards that the reply names, not those of the drop table.
    mainScene().enterGiftBagPrompt(r.rewards);
    redraw();
}
static const SceneRows shown{showInfo, showHistory, showClaimed};

// The two hubs of events. Each shows either its list of entries, or one entry above its panel.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/ActivityChooseCCB.h"
#include "Classes/GameMain/Activity/hubEntries.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"
#include "stage/SecondTap.h"

// Base of both hubs. entry_ is the state that counts: empty while the list shows, set while an
// entry is open. A tap in the list goes through entryChosen, showEntry and runOpener, which hands
// hub::open a function that builds the panel and puts it into nodeCCB by showPanel.
class EventHub : public Screen<EventHub> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick)
            .hear(hubEntryChosen, &Self::entryChosen)
            .hear(roleValueChanged, &Self::valueChanged)
            .hear(activityRecordChanged, &Self::redraw)
            .hear(eventChanged, &Self::noticed);
    }

    void show(GameMainLayerState);
    bool shows(int entry) const { return entry_ && *entry_ == entry; }
    // showPanel empties nodeCCB before it adds a panel, so the first child is the only one.
    Node* panel() const { return nodeCCB->getChildrenCount() ? nodeCCB->getChildren().front().get() : nullptr; }
    void showPanel(ActivityChooseCCB_Type, Node& panel);
    void showList();
    void runOpener();
    void updateRedpoint();

protected:
    hub::Hubs kind_ = hub::Main;

private:
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;
    hub::Opening openingBy(const HubPanelRow*);
    void showEntry(ActivityChooseCCB_Type);
    void fillEntries();
    void recount();
    void redraw();

    void backBtnClick();
    void entryChosen(int entry);
    void valueChanged();
    void noticed(const STRUCT_NS_ACTIVITY_REFRESH&);

    std::optional<ActivityChooseCCB_Type> entry_;    // none while the list is shown
    BIND(Node, actionNode, NodeList, NodeInfo, nodeCCB)
    BIND(NewScrollViewV2, svMenu)
    BIND(Label, lblNothing)
    BIND(ActivityChooseCCB, NodeActivityType)
};
SCREEN(EventHub)

class ActivityLayer : public Screen<ActivityLayer, EventHub> {};
SCREEN(ActivityLayer)

class ActivityLayer_Limit : public Screen<ActivityLayer_Limit, EventHub> {
public:
    // Set in the constructor, since show already reads kind_ through fillEntries.
    ActivityLayer_Limit() { kind_ = hub::Limited; }
};
SCREEN(ActivityLayer_Limit)

// ---- How they open

void GameMainScene::enterActivityLayer() {
    if (auto* s = mainScene().page<ActivityLayer>()) s->show(Page::EventHub);
}

void GameMainScene::enterActivityLayer_limit() {
    if (auto* s = mainScene().page<ActivityLayer_Limit>()) s->show(Page::LimitedEventHub);
}

void GameMainScene::enterGubiShop() {
    if (activityOpen(EventType::CoinShop)) openHubAt(HubEntry::OldMerchant);
}

// From the page of an event to its panel, where he gets what it takes; to the list when the event has ended meanwhile.
static void backToPanel(ActivityChooseCCB_Type entry, ActivityType event) {
    if (Role::self()->activities.checkActivityOpenByType(event)) openHubAt(entry);
    else mainScene().enterActivityLayer();
}
void GameMainScene::enterActivityLayerFindTreasure() { backToPanel(HubEntry::TreasureHunt, EventType::TreasureHunt); }
void GameMainScene::enterActivity_HeroDivineLayerBack() { backToPanel(HubEntry::Divination, EventType::Divination); }

// From the arena, to which several panels lead.
void GameMainScene::enterActivity_EnterAllMalesBack() { enterActivityLayer(); }

void EventHub::show(GameMainLayerState state) {
    // Leaves entry_ alone: a hub that comes back with an entry open keeps its panel, and only the
    // list under it is filled again.
    fillEntries();
    setVisible(true);
    mainScene().showBar(true);
    mainScene().setCurrentLayerState(state);
    mainScene().runEnterAction(actionNode.get(), true);
}

// ---- The list

// One of their panels may cover them.
void EventHub::fillEntries() {
    // keepPos holds the scroll position, as notices refill the list while the player may be
    // reading it.
    fillList<ActivityChooseCCB>(*svMenu, hub::listedIn(kind_), &ActivityChooseCCB::setActivityType, {.keepPos = true});
    lblNothing->setVisible(svMenu->getItemCount() == 0);
    updateRedpoint();
}

void EventHub::updateRedpoint() {
    for (const auto& child : svMenu->getNodeContainer()->getChildren())
        if (auto* cell = dynamic_cast<ActivityChooseCCB*>(child.get())) cell->updateTips();
}

void EventHub::recount() {
    Role::self()->updateChengzhangjihua();
    updateRedpoint();
}

void EventHub::showList() {
    // entry_ and the panel go together, so that shows and panel agree with what is on screen.
    entry_.reset();
    nodeCCB->removeAllChildren();
    NodeList->setVisible(true);
    NodeInfo->setVisible(false);
    Role::self()->updateChengzhangjihua();
    fillEntries();
}

// ---- One entry

void EventHub::showEntry(ActivityChooseCCB_Type entry) {
    // Must come before runOpener, which takes its entry from here.
    entry_ = entry;
    NodeList->setVisible(false);
    NodeInfo->setVisible(true);
    NodeActivityType->setActivityType(entry);
    NodeActivityType->setRedPointIsShow(false);
}

void EventHub::showPanel(ActivityChooseCCB_Type entry, Node& panel) {
    showEntry(entry);
    nodeCCB->removeAllChildren();
    nodeCCB->addChild(&panel);
    // The panel is in the tree before open draws it. One that is not a HubPanel is simply shown.
    if (auto* own = dynamic_cast<HubPanel*>(&panel)) own->open(entry);
}

hub::Opening EventHub::openingBy(const HubPanelRow* row) {
    // The panel is made when the function is called, not here. A null row is logged, and a null
    // panel leaves the hub as it is.
    return {kind_, *this, [this, row] {
                if (!row) return logError("scene", "an entry of the hub has no panel");
                if (Node* made = row->panel(row->entry)) showPanel(row->entry, *made);
            }};
}

void EventHub::runOpener() {
    const hub::Entry* opener = entry_ ? hub::openerOf(*entry_, kind_) : nullptr;
    if (!opener) return;
    const auto rows = HubPanels::all();
    // Searched by the opener's entry, not by entry_, since the opener decides whose panel is
    // built. If none is found, openingBy gets a null row.
    const auto row = std::ranges::find_if(rows, [&](const HubPanelRow& r) { return r.entry == opener->entry; });
    hub::open(*opener, openingBy(row == rows.end() ? nullptr : &*row));
    recount();
}

void EventHub::redraw() {
    // The Ref keeps the panel alive even if its redraw has it taken out of nodeCCB.
    const Ref<Node> shown = panel();
    if (auto* own = dynamic_cast<HubPanel*>(shown.get())) own->redraw();
    updateRedpoint();
}

// ---- Taps and messages

// Who came to the main hub's panel from another screen goes back there.
void EventHub::backBtnClick() {
    // From the list the way leads to the main page. From a panel it leads to the list, unless the
    // main hub has a returnTarget; the limited hub does not look at it.
    if (!entry_ || (kind_ == hub::Main && role<RoleScreens>().returnTarget > 0)) mainScene().enterMainPage();
    else showList();
}

// The header is an entry, too: whatever is chosen above a panel leads to the list.
void EventHub::entryChosen(int entry) {
    if (entry_) {
        showList();
        // Back on the list the old way home is void; left set, it would make the back button of
        // the next panel go to the main page.
        role<RoleScreens>().returnTarget = 0;
        return;
    }
    stage::skipSecondTap();    // the panel's buttons lie where the list was
    showEntry(ActivityChooseCCB_Type{entry});
    runOpener();
}

void EventHub::valueChanged() {
    Role::self()->updateChengzhangjihua();
    redraw();
}

void EventHub::noticed(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    fillEntries();
    const hub::Entry* opener = entry_ && kind_ == hub::Limited ? hub::openerOf(*entry_, kind_) : nullptr;
    // rebuiltBy 0 means that notices do not rebuild this entry. Otherwise own is the id of the
    // open activity, and only a notice about that very activity runs the opener again.
    const int own = opener && opener->rebuiltBy != 0 ? Role::self()->activities.getOpenActivityIdByType(opener->rebuiltBy) : 0;
    if (own > 0 && own == event.activityId) runOpener();
    redraw();
}

void EventHub::onLocalMessage(LOCAL_MESSAGE id, const void* payload) {
    // The base class gets each message first; the loop then adds the rows whose openedBy is this
    // message.
    ScreenCore::onLocalMessage(id, payload);
    for (const HubPanelRow& row : HubPanels::all())
        if (const hub::Entry* opener = row.openedBy == id ? hub::openerOf(row.entry, kind_) : nullptr)
            hub::goOn(*opener, openingBy(&row));
}

// ---- What features ask of the hub that is up

static EventHub* shownHub() {
    // A live page may still be hidden, so both tests are needed. The main hub is asked first.
    for (EventHub* each : {static_cast<EventHub*>(mainScene().live<ActivityLayer>()),
                           static_cast<EventHub*>(mainScene().live<ActivityLayer_Limit>())})
        if (each && each->isVisible()) return each;
    return nullptr;
}

bool calls::isHubUp() { return shownHub(); }
bool calls::hubShows(int entry) { return shownHub() && shownHub()->shows(entry); }
Node* calls::hubPanel() { return shownHub() ? shownHub()->panel() : nullptr; }
void calls::showHubPanel(int entry, Node& panel) {
    if (EventHub* up = shownHub()) up->showPanel(ActivityChooseCCB_Type{entry}, panel);
}
// Does nothing while the list is shown, because runOpener needs an entry.
void calls::reopenHubEntry() {
    if (EventHub* up = shownHub()) up->runOpener();
}
void calls::showHubList() {
    if (EventHub* up = shownHub()) up->showList();
}

void GameMainScene::showHappyPointRedPoint() {
    // Noted in the role even with no hub up; the cells need a new look only when one is visible.
    Role::self()->setActivityNotification(HubEntry::HappyPoints, true);
    if (EventHub* up = shownHub()) up->updateRedpoint();
}

/*
 * Puts a chapter's unrewarded side stories on the map and leads the player through the events of
 * the one tapped. The server's records come first: until they have arrived, a refresh or a tap
 * only asks for them. A tap queues the events still to be told. Each one finished is noted in the
 * role's records and sent to the server, and after the last the reward is asked for. The reward's
 * reply takes the story off the map and brings on those that waited for it.
 */
#include "Classes/GameMain/Pve/Campaign/SideStories.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/Lookup.h"
#include "stage/Skeleton.h"

SCREEN(SideStories)

void SideStories::describe(Spec& s) {
    s.reply(&Self::arrived)
        .reply(&Self::rewarded)
        .reply(&Self::progressNoted)
        .reply(&Self::choiceNoted)
        .hear(branchFightLeft, &Self::duelLeft)
        .listens();
}

static RoleGuanqiaBranchData recordOf(int branch) { return valueIn(role<RoleCampaign>().branchChapters, branch); }

// A story without a predecessor has before at 0 or less. Otherwise the earlier story must have its
// reward, not just its last event behind it.
static bool isReached(const PveBranchTableData& row) {
    return isCampaignClear(row.campaignId) && (row.before <= 0 || recordOf(row.before).rewarded);
}

// Those after the one that was finished last. If that is the story's last, the reward is still due, and it is told again.
static std::deque<int> eventsLeft(const PveBranchTableData& row) {
    // With events 11, 12, 13 and 12 finished last, only 13 is left. With 13 finished last it is 13
    // again, and with an eventId not in the row it is all three. So a row that has events never
    // gives an empty queue, which enterEvent counts on.
    auto next = std::ranges::find(row.events, recordOf(row.id).eventId);
    if (next == row.events.end()) next = row.events.begin();
    else if (next + 1 != row.events.end()) ++next;
    return {next, row.events.end()};
}

// ---- How it draws itself

void SideStories::refresh() {
    // Once the records are known this only adds missing markers. Without a chapter and without
    // records it does nothing.
    if (known_) updateBranchChapter();
    else if (chapter_)
        request(STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA{},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_GUANQIA_BRANCH_DATA Error!"});
}

// It ends at the first story that is on the map already.
void SideStories::updateBranchChapter() {
    for (int place = 0; place < int(open_.size()); ++place) {
        const PveBranchTableData* row = PveBranchTableData::getById(open_[size_t(place)]);
        // A story not reached yet is passed over, not the end of the search, since one further on
        // may depend on something else.
        if (!row || !isReached(*row)) continue;
        if (markers->getChildByTag(row->id)) return;
        addMarker(*row, place + 1);
    }
}

void SideStories::addMarker(const PveBranchTableData& row, int place) {
    constexpr int beforeCities = 1;    // and after the view that scrolls
    constexpr float markRoom = 50;
    Node* marker = Node::create();
    marker->setPosition(row.x, row.y);
    // The story's id is the tag by which updateBranchChapter finds the marker again and rewarded
    // removes it.
    markers->addChild(marker, 0, row.id);

    // This size holds when there is no figure. The mark then sits at height 120 and the button is
    // 80 by 150.
    Size size{80, 100};
    if (auto* figure = SpineMaker::createSpine(row.markerAnimation)) {
        // Scale and pose are set before the box is read, because the mark's height and the
        // button's area are both taken from it.
        figure->setScale(row.scale);
        figure->applyNow();
        size = figure->boundingBox().size;
        marker->addChild(figure);
    }
    if (Sprite* mark = Sprite::create("UI/Campaign/storyMark.png")) {
        mark->setPosition(0, size.height + 20);
        marker->addChild(mark);
    }

    MenuItem* button = MenuItem::create();
    button->setContentSize({size.width, size.height + markRoom});
    // Anchored at the middle of its lower edge, the button rises from the marker's own position
    // and takes in the mark above the figure.
    button->setAnchorPoint({0.5f, 0});
    // Only the id is captured, and branchChapterBtn looks up the row and the record afresh at each
    // tap.
    button->setTarget({this, [branch = row.id](Self* s) { s->branchChapterBtn(branch); }});
    const std::string name = format("branchIconBtn%d", place);
    m_MapNode[name] = button;
    button->setOrigin(std::make_shared<Origin>(Origin{.name = name, .selector = "branchChapterBtn"}));
    auto* menu = MenuSwallow::create();
    menu->addChild(button);
    menu->setPosition(0, 0);
    menu->setTouchPriority(beforeCities);
    marker->addChild(menu);
}

// ---- The course of a story

void SideStories::branchChapterBtn(int branch) {
    const PveBranchTableData* row = PveBranchTableData::getById(branch);
    if (!row || row->events.empty() || recordOf(branch).rewarded) return;
    // After a lost connection the tap only fetches the records. The story begins with a later tap,
    // once they are here.
    if (!known_) {
        refresh();
        return;
    }
    told_ = branch;
    events_ = eventsLeft(*row);
    // A duel still pending from before must not count for the story that begins now.
    role<RoleCampaign>().branchDuelPending = false;
    enterEvent();
}

// Needs a queue that isn't empty. The event stays at its front until finishCallBack takes it off:
// a talk calls that itself when it ends, a duel by way of duelLeft. An event with no row or of
// another type opens nothing.
void SideStories::enterEvent() {
    constexpr int talk = 0, duel = 3;
    const PveBranchEventTableData* event = PveBranchEventTableData::getById(events_.front());
    if (event && event->type == talk) mainScene().enterPveTalkPopLayer(told_, event->id, {this, &Self::finishCallBack});
    else if (event && event->type == duel) mainScene().enterPvpDetail1Layer(event->id);
}

void SideStories::duelLeft() {
    RoleCampaign& campaign = role<RoleCampaign>();
    // The flag is taken down as it is read, so one duel is dealt with once, and the message does
    // nothing when no duel of a story is pending.
    if (!std::exchange(campaign.branchDuelPending, false)) return;
    mainScene().exitPvpDetail1Layer();
    // After a defeat the event isn't recorded, so the next tap on the story offers the same duel
    // again.
    if (campaign.branchDuelWon) finishCallBack();
}

void SideStories::finishCallBack() {
    // onSocketClose may have emptied the queue while a talk or duel was still open. Its end then
    // counts for nothing.
    if (events_.empty()) return;
    const int event = events_.front();
    events_.pop_front();
    // The record is written without waiting for the reply, so a story broken off here goes on
    // after this event when it is next tapped.
    RoleGuanqiaBranchData& record = role<RoleCampaign>().branchChapters[told_];
    record.branchId = told_;
    record.eventId = event;
    request(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH{told_, event},
            {.wait = true, .log = "SendData NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH Error!"});
    if (!events_.empty()) enterEvent();
    else
        request(STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS{told_},
                {.wait = true, .log = "SendData NCS_ROLE_GUANQIA_BRANCH_GET_REWARDS Error!"});
}

// What was sent last may be lost: the server knows where a story goes on.
bool SideStories::onSocketClose(SOCKET_TAG) {
    // With this false, the next refresh or tap asks the server again, and its answer replaces the
    // records, even those finishCallBack wrote ahead.
    known_ = false;
    events_.clear();
    return false;
}

// ---- What each reply does

static void storiesCame(const STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT& r) { role<RoleCampaign>().branchChapters = r.branches; }
static void rewardCame(const STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES& r) {
    if (r.result == 0) role<RoleCampaign>().branchChapters[r.branchId].rewarded = true;
}
// arrived and rewarded read the role's records rather than the whole reply, so these two have to
// store it before them.
static const ModelRows stored{storiesCame, rewardCame};

void SideStories::arrived(const STRUCT_NCS_ROLE_GUANQIA_BRANCH_DATA_RESULT&) {
    const PveChapterTableData* chapter = PveChapterTableData::getById(chapter_);
    if (!chapter) return;
    known_ = true;
    open_ = chapter->branches;
    std::erase_if(open_, [](int branch) { return recordOf(branch).rewarded; });
    // Old markers must go first, or updateBranchChapter would stop at the first of them.
    markers->removeAllChildren();
    updateBranchChapter();
}

void SideStories::rewarded(const STRUCT_NSC_GUANQIA_BRANCH_GET_REWARD_RES& r) {
    const PveBranchTableData* row = PveBranchTableData::getById(r.branchId);
    // On a failed result the story keeps its marker, and a tap tells its last event again, which
    // asks for the reward once more.
    if (r.result != 0 || !row) return;
    mainScene().enterGiftBagPrompt(drops(recordOf(row->id).choice ? row->secondReward : row->firstReward));
    if (isShown()) mainScene().setGiftBagCallBack({this, [](Self*) { mainScene().enterPveLayer(false); }});
    // Story and marker both go before the map is gone through again. Stories whose before is this
    // one can now be reached and get their markers.
    std::erase(open_, row->id);
    markers->removeChildByTag(row->id);
    updateBranchChapter();
}

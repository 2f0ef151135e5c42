// The love god: boards of 36 covered cards, and tabs with his packs, his tasks and his gifts for money spent.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Games/Activity_LoveGodListCCB.h"
#include "Classes/GameMain/Activity/Games/LoveGodCard.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/TaskType.h"
#include "base/CountOn.h"
#include "protocol/gift.h"
#include "stage/SecondTap.h"

using Card = Activity_LoveGodCCB;
using Content = DiscoverTreasureItemTableData;
// The board is six by six. A card's place, from 0 to 35, is its index in cards_ and also the key
// in the board's opened map.
constexpr int cards = 36;

// The one copy of the board, by reference: the handlers below write it, and the page draws from it
// and keeps no copy.
static STRUCT_NS_UPDATE_DISCOVER_TREASURE& board() { return role<RoleDrawEvents>().loveBoard; }
static int openEvent() { return Role::self()->activities.getOpenActivityIdByType(EventType::LoveGod); }

// ================================================================ The model

static void boardCame(const STRUCT_NS_UPDATE_DISCOVER_TREASURE& r) {
    // A refused request keeps the board that is already there.
    if (r.result == 0) board() = r;
}
static void cardsOpened(const STRUCT_NS_ROLE_DISCOVER_TREASURE& r) {
    if (r.result != 0) return;
    // Each entry maps a card's place to the position of the content found under it. Places that
    // are already known keep their entry, since insert does not overwrite.
    board().opened.insert(r.opened.begin(), r.opened.end());
    // A negative value means that this reply has no such card, so an earlier one must not be lost.
    if (r.nextWheelLattice >= 0) board().nextWheelLattice = r.nextWheelLattice;
}
static void freePackTaken(const STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN& r) {
    // This reply has no result that is checked; an empty list of rewards counts as a refusal, and
    // the pack stays untaken.
    if (!r.rewards.empty()) role<RoleDrawEvents>().loveTreasure.freeTaken.push_back(r.packId);
}
static void packBought(const STRUCT_NCS_ACTIVITY_LOVEMIBAO_RECHARGE_RTN& r) {
    countOn(role<RoleDrawEvents>().loveTreasure.purchases[r.packId]);
}
static void giftTaken(const STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN& r) {
    if (r.result == 0) role<RoleDrawEvents>().loveFeedback.taken.push_back(r.stepId);
}
// The page's own handlers for these messages redraw from the model and not from the reply, so
// these must have run before them.
static const ModelRows stored{boardCame, cardsOpened, freePackTaken, packBought, giftTaken};

// The contents belong to the event's prize model and to the current wheel. Without an open event
// the list is empty, which search and shuffle treat as nothing left to find.
static std::vector<const Content*> contentsOfBoard() {
    std::vector<const Content*> contents;
    const ActivityTableData* event = ActivityTableData::getById(openEvent());
    for (const auto& [id, content] : Content::dataMap)
        if (event && content->model == event->prize && content->wheel == board().wheel) contents.push_back(content);
    return contents;
}

// What still lies under the cards.
static std::vector<const Content*> remainingContents() {
    std::vector<const Content*> contents = contentsOfBoard();
    // Matched by position, not by place: if the card at place 7 brought position 20, it is content
    // 20 that goes, whatever its place on the board.
    std::erase_if(contents, [](const Content* content) {
        return std::ranges::any_of(board().opened, [&](const auto& card) { return card.second == content->position; });
    });
    return contents;
}

static Card::Face faceOf(const Content& content) { return {Card::Open, content.itemId, content.count}; }

// ================================================================ The page

class Activity_LoveGod : public Screen<Activity_LoveGod> {
public:
    // The order is shared with the tab names, the chosen colours, the red dots and the title
    // pictures, so a new tab has to be added to each of them. The last value is the number of tabs
    // and also means that none is chosen yet.
    enum LOVE_TYPE { Find, Treasure, Delegate, Feedback, tabs };

    static void describe(Spec& s) {
        s.click("OnTagFindClick", &Self::choose, "tag_find", Find)
            .click("OnTagTreasureClick", &Self::choose, "tag_treasure", Treasure)
            .click("OnTagDelegateClick", &Self::choose, "tag_delegate", Delegate)
            .click("OnTagFeedbackClick", &Self::choose, "tag_feedback", Feedback)
            .click("OnAutoFindClick", &Self::search, "autofind_btn")
            .click("OnShuffleBtnClick", &Self::shuffle, "shuffle_btn")
            .click("OnRewardPreviewBtnClick", &Self::openPreview, "rewardpreview_btn")
            .click("GiftIcon", &Self::explainGift, "Icon")
            .click("backBtnClick", &Self::leave, "backBtn")
            .reply(&Self::boardCame)
            .reply(&Self::found)
            .reply(&Self::wentOn)
            .reply(&Self::freePackTaken)
            .reply(&Self::packBought)
            .reply(&Self::packsRenewed)
            .reply(&Self::giftTaken)
            .reply(&Self::taskClaimed)
            .hear(roleValueChanged, &Self::refreshFindNum)
            .hear(eventChanged, &Self::eventHappened);
    }
    void initShowLayer();

private:
    void loaded() override;
    void choose(int tab);
    void showLayerByType();
    void setFindGiftUI();
    void refreshFindNum();
    void showList();

    void search();
    void openPreview() { mainScene().enterActivity_LoveGod_preview(); }
    void explainGift();
    void leave() { mainScene().enterMainPage(); }

    // The shuffle is only a show: the cards turn over, gather in the middle, and are dealt out again.
    void shuffle();
    void gather();
    void deal();
    void dealt();
    void endShuffle();
    Card& flyingCard(Point from, Point to, float delay);
    Point middle() const;

    void boardCame(const STRUCT_NS_UPDATE_DISCOVER_TREASURE&);
    void found(const STRUCT_NS_ROLE_DISCOVER_TREASURE&);
    void showFound(const STRUCT_NS_ROLE_DISCOVER_TREASURE&);
    void wentOn(const STRUCT_NS_NEXT_WHEEL&);
    void freePackTaken(const STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN&);
    void packBought(const STRUCT_NCS_ACTIVITY_LOVEMIBAO_RECHARGE_RTN&) { showLayerByType(); }
    bool packsRenewed(const STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA&);
    void giftTaken(const STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN&);
    bool taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void eventHappened(const STRUCT_NS_ACTIVITY_REFRESH&);

    int tab_ = tabs;
    // The index is the card's place. The grid owns the cards, so each use has to check that the
    // card still exists.
    std::vector<Weak<Card>> cards_;
    std::set<int> turning_;    // those whose contents are being shown
    // Held from shuffle until endShuffle, so that no tap can open a card while the copies fly.
    stage::TouchLock lock_;
    BIND(Node, find_node, other_node, shuffle_node, shuffle_spine)
    BIND(ScrollView, find_scrollview)
    BIND(NewScrollViewV2, other_scrollview)
    BIND(MenuBiaoQian, tags)
    BIND(Sprite, finalgift_img, HeroProIcon, title_other)
    BIND(Label, turns_txt, finalitemnum_txt, itemhave_txt, itemneed_txt, lblTime)
    BIND(Label, find_txt, treasure_txt, delegate_txt, feedback_txt)
    BIND(Node, find_tips, treasure_tips, delegate_tips, feedback_tips)
};
SCREEN(Activity_LoveGod)

void GameMainScene::enterActivity_LoveGod() {
    // The page is prepared before it is uncovered, so that remains of an earlier visit are not
    // seen.
    if (auto* s = page<Activity_LoveGod>()) {
        s->initShowLayer();
        uncover(*s, Page::LoveGod);
    }
}

void Activity_LoveGod::loaded() {
    constexpr int columns = 6;
    Node* grid = Node::create();
    Size size;
    for (int i = 0; i < cards; ++i) {
        auto* card = Card::createInstance();
        size = card->getContentSize();
        card->setLattice(i);
        // Places run from the top left, but y grows upwards, so the row is counted from the end:
        // place 0 gives 35 / 6 = 5, the top row, and place 35 gives column 5 in row 0. The
        // division must be done in whole numbers, before the cast.
        card->setPosition(float(i % columns) * size.width, float((cards - 1 - i) / columns) * size.height);
        grid->addChild(card);
        cards_.emplace_back(card);
    }
    grid->setContentSize({columns * size.width, float(cards / columns) * size.height});
    find_scrollview->setContainer(grid);
}

// Clears what an earlier visit left, writes the period and the tab names, and asks for the board.
// The Find tab is selected only when boardCame gets a good reply.
void Activity_LoveGod::initShowLayer() {
    endShuffle();    // which the player had to leave
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(EventType::LoveGod);
    lblTime->setString(run.open ? periodText(run) : "");
    if (const auto* words = ActivityGodStringTableData::getById(run.activityId)) {
        size_t tab = 0;
        for (const auto* name : {&find_txt, &treasure_txt, &delegate_txt, &feedback_txt}) (*name)->setString(words->tabs[tab++]);
    }
    request(STRUCT_NC_UPDATE_DISCOVER_TREASURE{}, {.wait = true});
}

void Activity_LoveGod::boardCame(const STRUCT_NS_UPDATE_DISCOVER_TREASURE& r) {
    // A find whose page was left before showFound ran is still listed here. Without the clearing
    // its card would never be redrawn, and search and shuffle would go on refusing.
    turning_.clear();
    if (r.result == 0) tags->defaultSelect(Find, true);
    stage::skipSecondTap();    // a covered card lies where he came from
}

// ---- The tabs

void Activity_LoveGod::choose(int tab) {
    // Must be set first, as showLayerByType reads it for the colour and the content.
    tab_ = tab;
    find_node->setVisible(tab == Find);
    other_node->setVisible(tab != Find);
    showLayerByType();
}

// The common redraw after a change of tab and after most replies: red dots, colours of the names,
// then the content of the current tab. Before the first choice only the dots and colours are set.
void Activity_LoveGod::showLayerByType() {
    constexpr Color plain{254, 255, 255}, chosen[] = {{255, 226, 109}, {126, 250, 163}, {255, 196, 170}, {159, 255, 238}};
    bool waits[tabs];
    Role::self()->isActLoveGodRedPoint(waits[Find], waits[Treasure], waits[Delegate], waits[Feedback]);
    int tab = 0;
    for (const auto* dot : {&find_tips, &treasure_tips, &delegate_tips, &feedback_tips}) (*dot)->setVisible(waits[tab++]);
    tab = 0;
    for (const auto* name : {&find_txt, &treasure_txt, &delegate_txt, &feedback_txt}) {
        (*name)->setColor(tab == tab_ ? chosen[tab] : plain);
        ++tab;
    }
    if (tab_ == Find) setFindGiftUI();
    else if (tab_ < tabs) showList();
}

void Activity_LoveGod::showList() {
    const int event = openEvent();
    // The pictures leave out Find, so Treasure takes index 0 and Feedback 2. The caller has to
    // keep Find away from here, as the index would be negative before the cast.
    if (const auto* words = ActivityGodStringTableData::getById(event))
        title_other->initWithFile(words->titlePictures[size_t(tab_ - Treasure)]);
    const ActivityTableData* row = ActivityTableData::getById(event);
    using Row = Activity_LoveGodListCCB;
    if (tab_ == Treasure) {
        std::vector<const ActivityLoveMiBaoTableData*> packs;
        for (const auto& [id, pack] : ActivityLoveMiBaoTableData::dataMap)
            if (pack->activity == event) packs.push_back(pack);
        // Sold-out packs go to the end and the others keep their order: packs with 2, 0 and 1
        // purchases left come out as first, third, second.
        std::ranges::stable_sort(packs, {}, [](const auto* pack) { return purchasesLeft(*pack) == 0; });
        fillList<Row>(*other_scrollview, packs, &Row::setTreasureData);
    }
    if (tab_ == Delegate) {
        constexpr int tasksOfLove = 18;
        const std::vector<int> tasks = row ? row->tasks : std::vector<int>();
        fillList<Row>(*other_scrollview, nextGoals(tasks, tasksOfLove, {TaskType::TavernGifts, TaskType::LeadsNowhere}),
                      &Row::setDelegateID);
    }
    if (tab_ == Feedback) {
        const STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO& gifts = role<RoleDrawEvents>().loveFeedback;
        fillList<Row>(*other_scrollview, gifts.table.steps, &Row::setFeedbackData);
        // Looks for the first gift not yet taken, whether or not it has been reached, and scrolls
        // to its row. With the first two of five taken, the index is 2, the third row.
        const auto open = std::ranges::find_if(
            gifts.table.steps, [&](const chongZhiHuiKui& gift) { return !std::ranges::count(gifts.taken, gift.stepId); });
        // With all gifts taken there is no row to scroll to, and the index below would lie past
        // the last child.
        if (open == gifts.table.steps.end()) return;
        // Relies on fillList having made one child for each step, in the same order.
        other_scrollview->showItem(
            *other_scrollview->getNodeContainer()->getChildren()[size_t(open - gifts.table.steps.begin())]);
    }
}

// ---- The cards

void Activity_LoveGod::setFindGiftUI() {
    turns_txt->setString("%d", board().wheel);
    const int gift = board().finalItemId;
    if (gift > 0) initItemIconWithID(*finalgift_img, gift);
    finalitemnum_txt->setString("%d", board().finalCount);
    // The gift may be a hero: an id found in the hero table also gets the profession icon, which
    // is hidden for plain items.
    const bool isHero = HeroTableData::getById(gift);
    HeroProIcon->setVisible(isHero);
    if (isHero) getHeroNToURByItemId(*HeroProIcon, gift, {.anchor = {0, 0.5f}});
    for (int i = 0; i < cards; ++i) {
        Card* card = cards_[size_t(i)].get();
        // A card that is turning keeps its face; otherwise a redraw in those seconds would cover
        // or empty it before the player has seen the content.
        if (!card || turning_.contains(i)) continue;
        const bool opened = board().opened.contains(i);
        // With places 4 and 9 opened and 9 leading on, 4 is bare, 9 leads on and the others are
        // covered. A leading place that is not opened yet stays covered, so it is not given away.
        card->setData({!opened ? Card::Covered : i == board().nextWheelLattice ? Card::LeadsOn : Card::Bare});
    }
    refreshFindNum();
}

// Runs with each redraw of the board and whenever a role value changes, so the count in hand stays
// current while the page is open.
void Activity_LoveGod::refreshFindNum() {
    for (const auto& [id, search] : DiscoverTreasureModelTableData::dataMap) {
        itemhave_txt->setString("%d", Role::self()->GetItemCountByItemId(search->itemId));
        itemneed_txt->setString("%d", search->count);
    }
}

void Activity_LoveGod::explainGift() {
    const int gift = board().finalItemId;
    if (HeroTableData::getById(gift)) mainScene().enterPaintLayer(gift, false, false);
    else mainScene().enterItemInfo(gift, board().finalCount, 1);
}

// Names no card; the reply tells which places were opened. The checks come in order: nothing may
// be turning, the price must be payable, and something must be left under the cards.
void Activity_LoveGod::search() {
    constexpr int anyCard = -1;
    if (!turning_.empty() || !canPayForCard()) return;    // the best prize may be among those that turn
    if (remainingContents().empty()) return toast("LOVE_GOD_NO_FIND");
    request(STRUCT_NC_ROLE_DISCOVER_TREASURE{anyCard, true}, {.wait = true, .once = true});
}

// An empty list opens no window, so callers need not check for a refusal that brings nothing.
static void prompt(const std::vector<RewardItem>& rewards) {
    if (!rewards.empty()) mainScene().enterGiftBagPrompt(rewards);
}

static std::vector<RewardItem> rewardsOf(const STRUCT_NS_ROLE_DISCOVER_TREASURE& r) {
    std::vector<RewardItem> rewards;
    // The kind is derived from the item's id. The reply's own kind is another value, which
    // showFound compares with the limit for rare prizes.
    for (const reward_item_info_ex& each : r.rewards)
        rewards.push_back(
            {.kind = uint8_t(RoleAssist::getDropTypeByItemId(each.itemId)), .id = each.itemId, .count = each.count});
    return rewards;
}

// Whoever leaves while the card turns over sees his find, too.
void Activity_LoveGod::found(const STRUCT_NS_ROLE_DISCOVER_TREASURE& r) {
    if (r.result != 0) return;
    const std::vector<const Content*> contents = contentsOfBoard();
    for (const auto& [place, position] : r.opened) {
        const auto content = std::ranges::find(contents, position, &Content::position);
        // The place comes from the server, so it is checked before it is used as an index.
        Card* card = place >= 0 && place < cards ? cards_[size_t(place)].get() : nullptr;
        if (!card || content == contents.end()) continue;
        // From here until showFound the card is left out of redraws, and neither a search nor a
        // shuffle can start.
        turning_.insert(place);
        card->playAnimFanPai(faceOf(**content));
    }
    // The reply is copied because the reference ends with this call, and the page is held weakly
    // because it may be gone after 1.6 seconds. The action runs on the scene, so leaving the page
    // does not stop it.
    const auto show = [page = Weak<Activity_LoveGod>(this), r](GameMainScene*) {
        if (page && page->isShown()) page->showFound(r);
        else showWhenFree(2, [rewards = rewardsOf(r)] { prompt(rewards); });
    };
    mainScene().runAction(Sequence::create({DelayTime::create(1.6f), CallFunc::create(&mainScene(), show)}));
}

// A plain prize flies from its card, others pop up.
void Activity_LoveGod::showFound(const STRUCT_NS_ROLE_DISCOVER_TREASURE& r) {
    constexpr int rare = 2;
    const std::vector<RewardItem> rewards = rewardsOf(r);
    Point from;
    for (const auto& [place, position] : r.opened) {
        turning_.erase(place);
        if (const Node* card = place >= 0 && place < cards ? cards_[size_t(place)].get() : nullptr)
            from = card->convertToWorldSpace({card->getContentSize().width / 2, card->getContentSize().height / 2});
    }
    // One prize of kind 3 or more flies; kind 2 or less, or several prizes together, open the
    // window. The size is tested first, so the first reward is read only if there is one.
    if (rewards.size() == 1 && r.rewards[0].kind > rare) mainScene().flyAnimation_RewardItem(rewards[0], from);
    else prompt(rewards);
    showLayerByType();
}

// Changes nothing itself: the new wheel's board is asked for, and boardCame shows it.
void Activity_LoveGod::wentOn(const STRUCT_NS_NEXT_WHEEL& r) {
    if (r.result == 0) request(STRUCT_NC_UPDATE_DISCOVER_TREASURE{}, {.wait = true});
}

// ---- The shuffle

Point Activity_LoveGod::middle() const {
    const Size view = find_scrollview->getViewSize();
    return shuffle_node->convertToNodeSpace(find_scrollview->convertToWorldSpace({view.width / 2, view.height / 2}));
}

// With a random content for each covered card.
void Activity_LoveGod::shuffle() {
    std::vector<const Content*> contents = remainingContents();
    if (contents.empty()) return toast("LOVE_GOD_NO_CARD");
    if (!turning_.empty()) return;
    bool shows = false;
    // Only covered cards take part. Each content drawn is erased from the local list, so none is
    // shown twice; the pairing is random and tells nothing about what a card will bring.
    for (const auto& each : cards_) {
        Card* card = each.get();
        if (!card || card->state() != Card::Covered || contents.empty()) continue;
        const auto at = contents.begin() + FunctionInterface::getRand(int(contents.size()));
        card->playAnimFanPai(faceOf(**at));
        contents.erase(at);
        shows = true;
    }
    // Without a turned card there would be nothing to gather, so the lock is not taken.
    if (!shows) return;
    lock_ = stage::TouchLock(this);
    later(2, &Self::gather);
}

// Makes a covered copy in shuffle_node, which owns it until deal or endShuffle clears the node.
// The real card does not move.
Card& Activity_LoveGod::flyingCard(Point from, Point to, float delay) {
    auto* card = Card::createInstance();
    card->setData({Card::Covered});
    card->setPosition(from);
    card->runAction(Sequence::create({DelayTime::create(delay), MoveTo::create(0.5f, to)}));
    shuffle_node->addChild(card);
    return *card;
}

void Activity_LoveGod::gather() {
    constexpr int whirl = 16;
    float delay = 0.1f;
    for (const auto& each : cards_) {
        Card* card = each.get();
        // Open cards are those that shuffle has turned; the ones opened earlier are bare or lead
        // on, and stay where they are.
        if (!card || card->state() != Card::Open) continue;
        const Size size = card->getContentSize();
        // The real card is emptied as its copy takes over, so the player does not see both.
        card->setData({Card::Bare});
        // A position is a card's lower left corner, hence half a card less than the middle. Each
        // copy starts 0.01 seconds after the one before: the first at 0.11, a 36th at 0.46.
        flyingCard(shuffle_node->convertToNodeSpace(card->convertToWorldSpace({})),
                   middle() - Point{size.width / 2, size.height / 2}, delay += 0.01f);
    }
    shuffle_spine->setPosition(middle());
    playOnceIn(*shuffle_spine, whirl, {this, &Self::deal});
}

// The gathered copies are removed first, then new ones fly from the middle to each place that is
// not opened. The loop counts places because the opened map is keyed by them.
void Activity_LoveGod::deal() {
    shuffle_node->removeAllChildren();
    float delay = 0.1f;
    for (int i = 0; i < cards; ++i) {
        Card* card = cards_[size_t(i)].get();
        if (!card || board().opened.contains(i)) continue;
        const Size size = card->getContentSize();
        flyingCard(middle() - Point{size.width / 2, size.height / 2},
                   shuffle_node->convertToNodeSpace(card->convertToWorldSpace({})), delay += 0.01f);
    }
    // The last copy starts at delay and flies for 0.5 seconds, so 0.1 is left over. With 36 cards
    // that is 0.46 + 0.6 = 1.06 seconds.
    later(delay + 0.6f, &Self::dealt);
}

// The copies go and the real cards are covered again in one step, so the board does not appear
// empty in between.
void Activity_LoveGod::dealt() {
    endShuffle();
    setFindGiftUI();
}

// Ends a shuffle at any stage, and is also called when none is running. The timers must be
// stopped, or gather or dealt would run on a board that has since been opened anew. Here the touch
// lock is given back.
void Activity_LoveGod::endShuffle() {
    stop(&Self::gather);
    stop(&Self::dealt);
    shuffle_spine->removeAllChildren();
    shuffle_node->removeAllChildren();
    lock_.release();
}

// ---- What the other tabs bring

void Activity_LoveGod::freePackTaken(const STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE_RTN& r) {
    // A refusal has no rewards and so opens no window; the redraw then changes nothing.
    prompt(r.rewards);
    showLayerByType();
}

// Those that are sold by day, at midnight.
bool Activity_LoveGod::packsRenewed(const STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA&) {
    if (tab_ == Treasure) showLayerByType();
    return false;
}

void Activity_LoveGod::giftTaken(const STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT_RTN& r) {
    if (r.result != 0) return;
    prompt(r.rewards);
    showLayerByType();
}

bool Activity_LoveGod::taskClaimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // Claims made on other pages bring the same message, so a hidden page leaves it alone. True is
    // returned only when the rewards were shown here.
    if (!r.success || !isVisible()) return false;
    prompt(rewardsOfTask(r.achievementId));
    showLayerByType();
    return true;
}

// Leaves only when an event of this type closes. Other events, and ids that the table lacks, are
// ignored.
void Activity_LoveGod::eventHappened(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    const ActivityTableData* row = ActivityTableData::getById(event.activityId);
    if (!event.open && row && row->type == EventType::LoveGod) leave();
}

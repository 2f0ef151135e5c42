/*
 * Turns finger movement into a position of the content, which setContentOffsetNew holds to the
 * limits. A touch runs through begin, drag and finish, which follow one finger by its id; the base
 * view may then coast in myUpdate, while NewScrollViewAuto moves to an item and reports its index.
 * For lists, align lays out the cells and chooses between the old place and the top by anew_ and
 * seenAt_. A place asked for by showItem waits for align if cells were added since the last one.
 */
#include "Classes/GameMain/widgets/NewScrollView.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Director.h"

using stage::Touch;

LAYOUT_CLASS(NewScrollView)
LAYOUT_CLASS(NewScrollViewV2)
LAYOUT_CLASS(NewScrollViewV3)
LAYOUT_CLASS(NewScrollViewAuto)

// ---- Where the content stands

void NewScrollView::setContentOffsetNew(Point p) {
    if (!container_) return;
    const Size view = getViewSize(), content = container_->getContentSize();
    const float lowX = view.width - content.width, lowY = view.height - content.height;
    // Content 300 wide in a view of 200 may go down to -100. If it is narrower than the view, lowX
    // is positive, and the upper limit, applied last, wins.
    p.x = std::min(std::max(p.x, lowX), m_fMaxOffsetX);
    // For content shorter than the view, the limit applied last decides: a view of 400 and content
    // of 100 give a lowY of 300, so y becomes 300 with top alignment, and m_fMaxOffsetY without.
    p.y = m_bTopAlign ? std::max(std::min(p.y, m_fMaxOffsetY), lowY) : std::min(std::max(p.y, lowY), m_fMaxOffsetY);
    container_->setPosition(p);
}

void NewScrollView::setOffsetByType(NewScrollViewMoveType type, float way) {
    if (!container_) return;
    // Indexed by the move type, so the entries must keep the order of the enum: Left, Right, Down,
    // Up.
    const Point shift[] = {{-way, 0}, {way, 0}, {0, -way}, {0, way}};
    setContentOffsetNew(container_->getPosition() + shift[type]);
}

void NewScrollView::setDirection(Direction direction) {
    ScrollView::setDirection(direction);
    if (direction == Vertical && container_) container_->setPositionY(getViewSize().height - container_->getContentSize().height);
}

// ---- Under the finger

bool NewScrollView::begin(const Touch& touch) {
    if (!viewRect().contains(touch.location)) return false;
    m_nFinger = touch.id;
    m_tStartTime = stage::director().now();
    touchPoint_ = touch.location;
    scrollDistance_ = {};
    touchMoved_ = false;
    return true;
}

bool NewScrollView::drag(const Touch& touch) {
    if (!isShown() || touch.id != m_nFinger) return false;
    const Point way = touch.location - touchPoint_;
    // touchPoint_ stays put until the limit is passed, so a slow drag adds up. Once it has passed,
    // even the smallest move counts.
    if (!touchMoved_ && isClick(direction_ == Horizontal ? way.x : direction_ == Vertical ? way.y : length(way))) return false;
    // Follows the finger outside the view too, where the content stands still, so that it doesn't
    // jump when the finger returns.
    touchPoint_ = touch.location;
    touchMoved_ = dragging_ = true;
    if (container_ && viewRect().contains(touch.location)) {
        scrollDistance_ = {direction_ == Vertical ? 0 : way.x, direction_ == Horizontal ? 0 : way.y};
        setContentOffsetNew(container_->getPosition() + scrollDistance_);
    }
    return true;
}

bool NewScrollView::finish(const Touch& touch) {
    if (touch.id != m_nFinger) return false;
    touchMoved_ = dragging_ = false;
    return isShown();
}

float NewScrollView::wayOf(const Touch& touch) {
    // Start minus end: a finger going from x 300 to 220 gives 80, which means Left with a way of
    // 80.
    const Point back = touch.start - touch.location;
    if (direction_ == Both) return 0;
    if (direction_ == Horizontal) m_eMoveType = back.x > 0.01f ? Left : Right;
    else m_eMoveType = back.y > 0.01f ? Down : Up;
    return std::abs(direction_ == Horizontal ? back.x : back.y);
}

bool NewScrollView::ccTouchBegan(Touch& touch) {
    if (!isShown()) return false;
    // At this speed the next myUpdate unschedules itself. The small slowing is also where the next
    // coasting starts from.
    m_fSpeed = m_fDecel = 0.01f;    // stops what is coasting
    if (!begin(touch)) return false;
    broadcast(scrollTouched);
    return true;
}

void NewScrollView::ccTouchMoved(Touch& touch) {
    if (drag(touch)) broadcast(scrollDragged);
}

void NewScrollView::ccTouchEnded(Touch& touch) {
    if (!finish(touch)) return;
    const float way = wayOf(touch), factor = direction_ == Vertical ? 1.2f : 1.5f;
    if (!m_bInertia) return;
    // At least 1, as it is a divisor below.
    const float elapsed = std::max(float(stage::director().now() - m_tStartTime) * 1000, 1.f);    // milliseconds
    // Vertically, a way of 100 counts as 120: in 80 milliseconds it coasts with a base speed of
    // 150 * 120 / 80 = 225, in 200 milliseconds it doesn't coast.
    if (way <= 10 || way * factor <= elapsed) return;
    m_fSpeed = 2;
    m_fBaseSpeed = std::min((direction_ == Vertical ? 150 : 200) * way * factor / elapsed, 600.f);
    schedule(&NewScrollView::myUpdate);
}

void NewScrollView::ccTouchCancelled(Touch&) { touchMoved_ = dragging_ = false; }

// Coasting: slows down more with every frame.
void NewScrollView::myUpdate(float dt) {
    constexpr float growth = 0.05f;
    if (m_fSpeed <= 0.01f) return unschedule(&NewScrollView::myUpdate);
    // With a speed of 2 and a base of 225, a frame of 1/60 second moves the content by 7.5.
    setOffsetByType(m_eMoveType, m_fSpeed * m_fBaseSpeed * dt);
    m_fSpeed -= m_fDecel * dt;
    // Added per frame, not per second: at 60 frames a second a speed of 2 is used up after about
    // 70 frames.
    m_fDecel += growth;
    if (m_fSpeed < 0.01f) m_fSpeed = 0;
}

// ---- Lists

NodeContainer* NewScrollViewV2::getNodeContainer() {
    if (auto* container = dynamic_cast<NodeContainer*>(getContainer())) return container;
    NodeContainer* container = NodeContainer::create();
    setContainer(container);
    return container;
}

void NewScrollViewV2::addItem(Node* item) {
    getNodeContainer()->addChild(item);
    aligned_ = false;
}
void NewScrollViewV2::clearItem() { getNodeContainer()->removeAllChildren(); }
int NewScrollViewV2::getItemCount() { return getNodeContainer()->getChildrenCount(); }

// What its layout has put beside the rows is a <none>, and says that there are none.
static void tellIfEmpty(NewScrollViewV2& list) {
    for (const Ref<Node>& child : list.getChildren()) {
        if (child.get() == list.getContainer()) continue;
        child->setVisible(list.getItemCount() == 0);
        child->setPosition(list.getViewSize().width / 2, list.getViewSize().height / 2);
    }
}

void NewScrollViewV2::visit(stage::Canvas& canvas) {
    // A hidden list keeps its old time, which is how isBeforeThePlayer notices that it was away.
    if (isVisible()) seenAt_ = stage::director().now();
    NewScrollView::visit(canvas);
}

// Also when its page hides for a moment, to be filled, and while a battle stands above it.
bool NewScrollViewV2::isBeforeThePlayer() const {
    constexpr double rounding = 1e-3;
    // A list that isn't on the stage counts as before him. Otherwise, with a frame of 0.016
    // seconds, the last visible visit may be 0.017 seconds old.
    return !isOnStage() || stage::director().now() - seenAt_ <= double(stage::director().deltaTime()) + rounding;
}

// Whoever scrolls what he has wants to stay there: no other list has come.
void NewScrollViewV2::ccTouchMoved(Touch& touch) {
    NewScrollView::ccTouchMoved(touch);
    if (touchMoved_ && container_ && container_->getChildrenCount() > 0) anew_ = false;
}

bool NewScrollViewV2::startAnewIn(Node& node) {
    auto* list = dynamic_cast<NewScrollViewV2*>(&node);
    if (list) list->anew_ = true;
    bool any = list;
    // Goes on after a find and below it, so that every list under the node is marked.
    for (const auto& child : node.getChildren()) any |= startAnewIn(*child);
    return any;
}

// The page or dialog in which it lies. Those around that have other lists.
static const Node* wholeScreen(const Node& node) {
    const Node* outermost = nullptr;
    // No break: the last match on the way up is the outermost one.
    for (const Node* around = &node; around; around = around->getParent())
        if (dynamic_cast<const ScreenCore*>(around)) outermost = around;
    return outermost;
}

void startListsAnew(Node& from) {
    const Node* last = wholeScreen(from);
    for (Node* around = &from; around; around = around->getParent()) {
        const auto* list = dynamic_cast<const NewScrollViewV2*>(around->getParent());
        const bool isContent = list && list->getContainer() == around;    // the lists of its other cells aren't nearer
        // Climbs until a level holds at least one list, and marks all lists of that level. Without
        // a screen around, last is null and the climb ends at the root.
        if ((!isContent && NewScrollViewV2::startAnewIn(*around)) || around == last) return;
    }
}

void NewScrollViewV2::align(const Rows& rows) {
    NodeContainer& content = *getNodeContainer();
    tellIfEmpty(*this);
    // The exchange comes first, so each align uses up the mark even when keepPos is set; a list's
    // first align starts at the top.
    const bool keepPos = !std::exchange(anew_, false) && (rows.keepPos || isBeforeThePlayer());
    seenAt_ = stage::director().now();    // whoever opens it now may choose a place, and fill it once more
    if (rows.flow == Flow::Down || rows.flow == Flow::Grid) {
        stack(rows, keepPos);
    } else {
        if (rows.flow == Flow::Across) content.alignItemsHorizontallyWithPadding(rows.gap);
        setDirection(rows.flow == Flow::Across ? Horizontal : Both);
        if (content.getContentSize().width < getViewSize().width)
            content.setContentSize({getViewSize().width, content.getContentSize().height});
        setContentOffsetNew(content.getPosition());    // a shorter list may have ended before the view
    }
    NodeNameLayer::setMenuChildrenTouchPriority(&content, getTouchPriority() + 2);    // the view hears of a drag first
    rest();
    aligned_ = true;
    showSought();
}

void NewScrollViewV2::stack(const Rows& rows, bool keepPos) {
    NodeContainer& content = *getNodeContainer();
    const float x = content.getPositionX();
    // Must be taken before the cells are laid out again, which changes the height.
    const int oldTop = int(content.getPositionY() + content.getContentSize().height);
    if (rows.flow == Flow::Grid) content.alignItemsGrid(rows.gap, rows.columns, rows.columnGap);
    else content.alignItemsVerticallyWithPadding(rows.gap);
    setDirection(Vertical);
    const float height = content.getContentSize().height, atTop = getViewSize().height - height;
    if (!keepPos) return content.setPosition(x, atTop);
    // The old upper edge stays, or the end shows when the list doesn't reach up to it any more.
    const int top = int(height);
    // In a view of 400, an old upper edge at 500 and a new height of 1200 give 500 - 1200 = -700,
    // so the edge is at 500 again. A height of 450 no longer reaches it and gives 0, the end of
    // the list; a height of 300 stands at the top, at 100.
    content.setPosition(0, atTop >= 0 ? atTop : std::max(oldTop < top ? float(oldTop - top) : 0, atTop));
}

void NewScrollViewV2::showItem(const Node& item) {
    sought_ = &item;
    if (aligned_) showSought();
}

void NewScrollViewV2::showSought() {
    // Taken out of the field, so a later align doesn't jump there again. The reference is weak: an
    // item destroyed in the meantime is simply not sought.
    const Weak<const Node> item = std::exchange(sought_, {});
    if (!item) return;
    // Coasting would carry the list away from the item.
    rest();
    scrollContainerToTop();    // where it stays for the first items
    scrollNodeContainerToPos(int(item->getPositionY() + item->getContentSize().height / 2));
}

void NewScrollViewV2::scrollNodeContainerToPos(int pos) {
    const Node& content = *getContainer();
    const int half = int(getViewSize().height) / 2;
    // With a view of 400 and content of 1000, a pos of 600 gives y = 200 - 600 = -400, which puts
    // it at 200, the middle. A pos of 900 is only 100 below the upper edge, so nothing moves.
    if (int(content.getContentSize().height) - pos >= half)
        setContentOffsetNew({content.getPositionX(), float(half - pos)});    // a short list stays at the top
}

void NewScrollViewV2::scrollContainerToTop() {
    getContainer()->setPositionY(getViewSize().height - getContainer()->getContentSize().height);
}
void NewScrollViewV2::scrollContainerToBottom() { getContainer()->setPositionY(0); }

// ---- Cells that nobody can see

void NewScrollViewV3::ClipItems() {
    const Rect view = viewRect();
    const auto items = getContainer()->getChildren();
    for (const auto& item : items) {
        const Rect place{item->convertToWorldSpace({}), item->getContentSize()};
        // Visibility belongs to this method: a cell in the view that someone else has hidden is
        // shown again.
        if (const bool seen = place.intersects(view); seen != item->isVisible()) item->setVisible(seen);
    }
}

void NewScrollViewV3::visit(stage::Canvas& canvas) {
    // Before drawing and on each visit, because scrolling moves the cells in and out of the view.
    ClipItems();
    NewScrollViewV2::visit(canvas);
}

// ---- One of the items in the middle

bool NewScrollViewAuto::ccTouchBegan(Touch& touch) {
    if (!isShown() || !begin(touch)) return false;
    // Tells ccTouchEnded later which item was in the middle before the drag.
    m_tStartOffset = getContentOffset();
    return true;
}

void NewScrollViewAuto::ccTouchMoved(Touch& touch) { drag(touch); }

int NewScrollViewAuto::nearest(Point offset, int handicapped, float handicap) const {
    int best = 0;
    float least = 1000000;
    for (int i = 0; i < int(m_vecItems.size()); ++i) {
        const Point at = m_vecItems[size_t(i)]->getPosition() + offset;
        float away = direction_ == Horizontal ? std::abs(getViewSize().width / 2 - at.x)
                     : direction_ == Vertical ? std::abs(getViewSize().height / 2 - at.y)
                                              : 0;
        if (i == handicapped) away += handicap;
        // Of equally distant items the first wins. In direction Both all distances are 0, so
        // without a handicap the answer is 0.
        if (away < least) best = i, least = away;
    }
    return best;
}

void NewScrollViewAuto::ccTouchEnded(Touch& touch) {
    if (!finish(touch)) return;
    // The items are held weakly; destroyed ones must go before the sort and the distances read
    // positions.
    std::erase_if(m_vecItems, [](const auto& item) { return !item; });
    if (m_vecItems.empty()) return;
    const auto place = [this](const Weak<Node>& item) {
        return direction_ == Horizontal ? item->getPositionX() : item->getPositionY();
    };
    // Sorts the member itself, so the index given to the callback counts by rising position, not
    // by the order of adding.
    if (direction_ != Both) std::ranges::stable_sort(m_vecItems, {}, place);

    const int count = int(m_vecItems.size());
    const float gap = count > 1 ? (place(m_vecItems.back()) - place(m_vecItems.front())) / float(count - 1) : 0;
    const int start = nearest(m_tStartOffset, -1, 0);
    // With items 100 apart the handicap is 40: after a drag of d, the start item counts as d + 40
    // and its neighbour as 100 - d, so more than 30 is enough to change.
    int chosen =
        nearest(getContentOffset(), start, direction_ == Both ? 0 : 2 * gap / 5);    // it is easier to leave than to return
    const bool flick = stage::director().now() - m_tStartTime < 0.15 && wayOf(touch) > 10;
    // A flick matters only when the drag alone hasn't left the start item; the clamp keeps it at
    // the first or last one.
    if (chosen == start && flick) chosen = std::clamp(chosen + (m_eMoveType == Left || m_eMoveType == Up ? 1 : -1), 0, count - 1);

    const Point item = m_vecItems[size_t(chosen)]->getPosition(), offset = getContentOffset();
    const Size view = getViewSize();
    // In a view 400 wide, an item at x 700 is centred by an offset of 200 - 700 = -500.
    if (direction_ != Both)
        runAction(NewScrollViewMoveTo::create(0.1f, direction_ == Horizontal ? Point{view.width / 2 - item.x, offset.y}
                                                                             : Point{offset.x, view.height / 2 - item.y}));
    // A copy, so that the callback may replace chosen_ or destroy this view while it runs. It is
    // called after a mere tap too, with the item that was already chosen.
    const Callback<int> call = chosen_;
    call(chosen);
}

/*
 * Marks buttons and decides which touches reach them. A GuideRing measures its button in world
 * coordinates again and again and keeps the area that counts as a hit. GuideMarkLayerV2 holds such
 * rings, passes on a tap that begins and ends in one of them, and answers other taps with a ripple
 * and a darker ground. GuideMarkLayer draws nothing and measures its nodes anew at each touch,
 * since they may move or vanish during a battle.
 */
#include "Classes/GameMain/kit/Guide/GuideMark.h"

#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

// A rectangle of a node in the world. A mirrored one keeps a positive size.
static Rect inWorld(const Node& node, const Rect& own) {
    // Two opposite corners are enough for a node that is scaled or mirrored but not turned. If
    // they land at x 200 and 120, the result starts at 120 and is 80 wide.
    const Point a = node.convertToWorldSpace(own.origin);
    const Point b = node.convertToWorldSpace(own.origin + Point{own.size.width, own.size.height});
    return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::abs(a.x - b.x), std::abs(a.y - b.y)}};
}

// ---- The ring

static Sprite* circle() {
    Sprite* ring = Sprite::create();
    stage::Animation* turn =
        AnimationCacheMgr::getAnimationCache("newHandUI/Fresh_circle.plist")->animationByName("Fresh_circle");
    // Without frames the sprite stays empty, but the mark still works, because the hit area is
    // measured on the button and not on the ring.
    if (!turn || turn->getFrames().empty()) return ring;
    // The first frame gives the sprite its size, by which GuideRing::init finds the captions that
    // the ring crosses.
    ring->initWithFrame(turn->getFrames().front().picture.get());
    ring->runAction(RepeatForever::create(stage::Animate::create(turn)));
    return ring;
}

Node* pointingHand() {
    constexpr int effect = 9025;
    Node* hand = Node::create();
    // The offset lies inside the node, so turnFromEdge mirrors it too: -50 then shows as 50 on the
    // other side.
    hand->addChild(FightEffect::endless(effect, {-50, 10}));
    return hand;
}

void turnFromEdge(Node& hand, float x) {
    constexpr float reach = 120;
    hand.setScaleX(x < reach ? -1 : 1);
}

// Captions that the circle crosses.
void GuideRing::showWordsOf(const Node& part, const Rect& circle) {
    if (!part.isVisible()) return;
    const bool crossed = inWorld(part, {{}, part.getContentSize()}).intersects(circle);
    if (Node* copy = crossed ? copyOfLabel(&part) : nullptr) {
        // The copy comes with a world position but becomes a child of the ring, so the ring's
        // place is taken off: a caption at (300, 200) under a ring at (280, 190) gets (20, 10).
        copy->setPosition(copy->getPosition() - getPosition());
        addChild(copy);
    }
    // Children are looked at even when the part itself isn't crossed, as they may reach beyond it.
    // Those of a hidden part are left out.
    for (const auto& child : part.getChildren()) showWordsOf(*child, circle);
}

bool GuideRing::init(Node& button, const Style& style) {
    button_ = &button;
    share_ = style.share;
    Node* hint = style.layout ? stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(style.layout) : nullptr;
    Node* shown = hint ? hint : circle();
    shown->setOrigin(std::make_shared<Origin>(Origin{.name = "guideRing"}));    // scripts and tests tap it by this name
    addChild(shown);
    if (!hint && style.hand) {
        hand_ = pointingHand();
        addChild(hand_.get());
    }
    // Must come before showWordsOf, which needs the ring's position both to find the crossed
    // captions and to place their copies.
    follow();
    if (!hint) showWordsOf(button, inWorld(*shown, {{}, shown->getContentSize()}));
    schedule(&GuideRing::follow);
    return true;
}

void GuideRing::follow(float) {
    // Once the button is gone or taken off its parent, the last place and area stay as they are.
    if (!button_ || !button_->getParent()) return;
    constexpr Rect aroundAPoint{{-40, -40}, {80, 80}};
    const Size size = button_->getContentSize();
    // A node without a size gets a square of 80 around its own origin, or nothing could hit it.
    const Rect whole = inWorld(*button_, size.width > 0 && size.height > 0 ? Rect{{}, size} : aroundAPoint);
    const Point half{whole.size.width / 2, whole.size.height / 2}, middle = whole.origin + half;
    // With a share of 0.5, a button 100 wide that starts at x 200 has its middle at 250, and its
    // area runs from 225 to 275.
    area_ = {middle - half * share_, {whole.size.width * share_, whole.size.height * share_}};
    setPosition(middle);
    if (hand_) turnFromEdge(*hand_, middle.x);
}

Node* copyOfLabel(const Node* label) {
    Node* copy = nullptr;
    // A null label fails both casts, so callers may pass one and get null back.
    if (const auto* text = dynamic_cast<const Label*>(label)) {
        copy = Label::create(text->getString(), {text->getFontName(), text->getFontSize(), text->getDimensions(),
                                                 text->getHorizontalAlignment(), text->getVerticalAlignment()});
    } else if (const auto* digits = dynamic_cast<const BitmapLabel*>(label)) {
        copy = BitmapLabel::create(digits->getString(), digits->getFntFile());
    }
    if (!copy) return nullptr;
    copy->setColor(label->getColor());
    copy->setScale(label->getScale());
    // The world position of a label's zero point is its lower left corner, so the copy is anchored
    // there, whatever anchor the label has.
    copy->setAnchorPoint({0, 0});
    copy->setPosition(label->convertToWorldSpace({}));
    return copy;
}

// ---- The mark

static constexpr int restingDim = 80;

GuideMarkLayerV2* GuideMarkLayerV2::create(Node* parent, bool withMask) {
    auto* layer = stage::create<GuideMarkLayerV2>();
    // The tag is how GuideManager::dropOverlays finds the mark. It searches only the main scene's
    // scene, so a mark given to another parent isn't dropped by it.
    if (withMask) layer->dim(restingDim);
    (parent ? parent : GameMainScene::scene())->addChild(layer, 0, Mark);
    return layer;
}

void GuideMarkLayerV2::addMarkButton(const GuideTableData* step, Node* button, const Node* label) {
    if (!button) {
        logError("guide", "there is no button to mark");
        // A missing button ends the layer only when no other button is marked yet.
        if (rings_.empty()) finish();
        return;
    }
    if (Node* copy = copyOfLabel(label)) addChild(copy);
    rings_.emplace_back(GuideRing::create(*button, {.hand = step && step->hand}));
    addChild(rings_.back().get());
    role<RoleTasks>().taskHintState = 1;
}

void GuideMarkLayerV2::RemoveAfterDelay(int milliseconds) {
    if (milliseconds < 0) return;
    runAction(
        Sequence::create({DelayTime::create(float(milliseconds) / 1000), CallFunc::create(this, &GuideMarkLayerV2::finish)}));
}

void GuideMarkLayerV2::ccTouchEnded(stage::Touch& touch) {
    for (const auto& ring : rings_) {
        // The finger must come down and go up in the same ring, so sliding in from outside is no
        // tap.
        if (!ring->holds(touch.location) || !ring->holds(touch.start)) continue;
        // Set before the callback, which may bring the next mark, and addMarkButton sets the state
        // to 1 again.
        role<RoleTasks>().taskHintState = 0;
        callBackAndPassTap(touch);
        return;
    }
    for (const auto& ring : rings_)
        if (!ring->holds(touch.location)) showMiss(*ring);
}

void GuideMarkLayerV2::showMiss(const GuideRing& ring) {
    constexpr int ripple = 7;
    if (stage::SkeletonNode* effect = SpineMaker::createSpine(ripple, SpineMaker::Idle::Once)) {
        effect->setPosition(ring.getPosition());
        effect->setCompletion({effect, [](stage::SkeletonNode* n) { n->removeFromParent(); }});
        addChild(effect);
    }
    if (!dimming()) return;
    // Quick misses don't pile up: the running fade stops, and the new one ends at the resting
    // value wherever the old one was.
    dimming()->stopAllActions();
    dimming()->runAction(Sequence::create({FadeTo::create(0.3f, 210), FadeTo::create(0.5f, restingDim)}));
}

void pointAt(Node& button, const Callback<>& tapped) {
    GuideMarkLayerV2* mark = GuideMarkLayerV2::create(nullptr, true);
    mark->setCallBackFunc(tapped);
    mark->addMarkButton(nullptr, &button);
    mark->belongTo(button);
}

// ---- In the first battle

GuideMarkLayer* GuideMarkLayer::create(bool tapMode, bool passThrough) {
    auto* layer = stage::create<GuideMarkLayer>();
    layer->tapMode_ = tapMode;
    layer->passThrough_ = passThrough;
    if (stage::Scene* scene = stage::director().running()) scene->addChild(layer);
    return layer;
}

void GuideMarkLayer::addMarkButton(Node* node) { marked_.emplace_back(node); }
void GuideMarkLayer::addTarget(Node* node) { targets_.emplace_back(node); }

static Rect areaOf(const Node& node) {
    constexpr float margin = 30;
    for (const auto& child : node.getChildren()) {
        // Only a node without a width is measured by its skeleton. One that has a width is taken
        // by its own size.
        if (node.getContentSize().width > 0 || !dynamic_cast<const stage::SkeletonNode*>(child.get())) continue;
        const Rect figure = child->boundingBox();
        return inWorld(node, {figure.origin - Point{margin, margin}, {figure.size.width + margin, figure.size.height + margin}});
    }
    return inWorld(node, {{}, node.getContentSize()});
}

static const Node* oneAt(Point world, const std::vector<Weak<Node>>& nodes) {
    // Where areas overlap, the node added first wins. Nodes that no longer exist are skipped.
    for (const auto& node : nodes)
        if (node && areaOf(*node).contains(world)) return node.get();
    return nullptr;
}

bool GuideMarkLayer::ccTouchBegan(stage::Touch& touch) {
    if (hit_) return false;
    // Decided for each touch: with passThrough, one that comes down on a marked node also goes on
    // to that node, and other touches stop here.
    stage::touches().setSwallows(this, !passThrough_ || !oneAt(touch.location, marked_));
    return true;
}

void GuideMarkLayer::ccTouchEnded(stage::Touch& touch) {
    // Keeps the layer alive to the end of this method, though the tap or the callback may remove
    // it.
    const Ref<Node> self(this);
    const Node* hit = oneAt(touch.location, marked_);
    // A drag let go over neither a marked node nor a target is cancelled, so that what was dragged
    // doesn't take this for a proper end.
    if (!hit && passThrough_ && !oneAt(touch.location, targets_)) stage::touches().cancelled(touch.id);
    if (!hit || (!passThrough_ && oneAt(touch.start, marked_) != hit)) return;
    if (!passThrough_) {
        // Set before the tap is sent, because that tap is offered to this layer too, and
        // ccTouchBegan must refuse it for the button to get it. It is never reset, so without
        // passThrough the layer takes one hit only.
        hit_ = true;
        stage::touches().tap(touch.id, touch.location);
    }
    if (tapMode_) leaveSoon();
    triggerCallBack();
}

/*
 * Shows the player's stars against the number the next gift needs, and animates the stars on their
 * way there. showPveStar is the way in: it hides or redraws the corner and then either lets new
 * stars catch up or has the corner announced, after which flyIn opens it. Both flights go through
 * launch, which shares the stars out by city. A timer sends them off, and each landing counts
 * underWay_ down until the flight is over. While flight_ is set no other flight begins, and settle
 * breaks one off at any moment.
 */
#include "Classes/GameMain/Pve/Campaign/StarCorner.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/Pve/Campaign/prompts.h"
#include "Classes/GameMain/Pve/Campaign/starGifts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/Building.h"
#include "base/CountOn.h"
#include "stage/Particles.h"
#include "stage/Skeleton.h"

SCREEN(StarCorner)

void StarCorner::describe(Spec& s) {
    s.click("StarBoxClick", &Self::StarBoxClick, "StarBox").hear(starBoxAnnounced, &Self::announced);
}

void StarCorner::StarBoxClick() { mainScene().enterPveStarBoxInfo(false, 0); }

// The effect removes itself after the length of its idle animation, so callers keep no hold of it.
static void sparkle(Node& parent, Point at, float scale) {
    constexpr int burst = 226;
    auto* effect = SpineMaker::createSpine(burst, SpineMaker::Idle::Once);
    if (!effect) return;
    effect->setPosition(at);
    effect->setScale(scale);
    effect->runAction(Sequence::create({DelayTime::create(effect->getDuration("idle")), stage::RemoveSelf::create()}));
    parent.addChild(effect, 3);
}

// ---- How it draws itself

// It is hidden while its feature is closed. So one that is still hidden when that opens is announced, and then gathers its stars.
void StarCorner::showPveStar(bool mayAnnounce) {
    const StarGift gift = nextStarGift();
    if (!gift.row || !functionOpen(Building::StarBoxes, nullptr)) {
        NodeStarBox->setVisible(false);
        return;
    }
    // The numbers are redrawn even during a flight. Only what would start something new is held
    // back below.
    showGift();
    if (flight_ != Flight::None || !isShown() || isCornerGuided()) return;
    // On the first showing, or while the box is hidden, the stars the player already has count as
    // shown. With 42 stars nothing flies. When the total later becomes 45, catchUp finds 3
    // missing.
    if (counted_ == 0 || !NodeStarBox->isVisible()) counted_ = totalStars();
    if (NodeStarBox->isVisible()) catchUp();
    else if (mayAnnounce) mainScene().enterPveStarBoxInfo(true, gift.itemId);
}

// Needs a gift with a row, which showPveStar has checked.
void StarCorner::showGift() {
    constexpr int ring = 308;
    constexpr Color missing{255, 109, 109}, enough{0, 255, 0};
    const StarGift gift = nextStarGift();
    // The row's id is the number of stars the gift needs. For a gift already taken both labels
    // show it in the same colour. During a catch-up the left one shows counted_, so that it climbs
    // with each landing and doesn't run ahead to the total.
    StarNum1->setString("%d", gift.taken ? gift.row->id : flight_ == Flight::CatchUp ? counted_ : totalStars());
    StarNum2->setString("%d", gift.row->id);
    StarNum1->setColor(gift.taken ? StarNum2->getColor() : gift.ready ? enough : missing);
    if (gift.itemId) initItemIconWithID(*spRewardIcon, gift.itemId);
    // Cleared each time, or the glows of repeated calls would pile up.
    NodeBoxEffect->removeAllChildren();
    if (auto* glow = gift.ready ? SpineMaker::createSpine(ring, SpineMaker::Idle::None) : nullptr) {
        glow->setAnimation(0, "uitongyongquan", true);
        NodeBoxEffect->addChild(glow);
    }
}

// ---- Stars that fly

void StarCorner::flyIn() {
    constexpr int greatStar = 225;
    // This runs a moment after the announcement, and by then the box may be showing or a flight
    // begun.
    if (NodeStarBox->isVisible() || flight_ != Flight::None) return;
    const bool elite = map_ && map_->isElite();
    const GatePlace newest = newestGate(elite);
    std::vector<int> stars;
    // Only cities before the newest campaign send stars. With campaigns 11, 12, 13 and the newest
    // at 12, those of 11 fly and the other two give 0.
    for (const int campaign : campaignsOf(newest.chapter))
        stars.push_back(campaign < newest.campaign ? starsIn(campaign, elite) : 0);
    // With no stars to send, or no map to send them from, the box simply appears.
    if (!launch(Flight::Opening, std::move(stars))) {
        NodeStarBox->setVisible(true);
        return;
    }
    // The last opening shrank this node to 0.
    gathering->setScale(1);
    if (auto* star = SpineMaker::createSpine(greatStar, SpineMaker::Idle::None)) {
        star->setAnimation(0, "star", false);
        star->addAnimation(0, "idle", true);
        star->setScale(0.6f);
        gathering->addChild(star);
    }
}

// The new stars are taken to be the last ones of the newest chapter. Those that it doesn't have count at once.
void StarCorner::catchUp() {
    int missing = totalStars() - counted_;
    if (missing <= 0) return;
    const bool elite = map_ && map_->isElite();
    const std::vector<int> campaigns = campaignsOf(newestGate(elite).chapter);
    std::vector<int> stars(campaigns.size());
    // Goes from the last city back. With 9, 6, 2, 0 stars in the cities and 5 missing, the shares
    // are 0, 3, 2, 0.
    for (size_t city = stars.size(); city-- > 0;) {
        stars[city] = std::min(starsIn(campaigns[city], elite), missing);
        missing -= stars[city];
    }
    // What is left of missing found no city. With 20 missing and 17 in the chapter, 3 are added
    // here and 17 fly.
    counted_ += missing;
    if (!launch(Flight::CatchUp, std::move(stars))) counted_ = totalStars();
    // Drawn again because flight_ may now be CatchUp, which turns the left number from the total
    // back to counted_.
    showGift();
}

bool StarCorner::launch(Flight kind, std::vector<int> starsByCity) {
    waiting_ = std::move(starsByCity);
    underWay_ = 0;
    // The whole sum is known before the first star leaves, so a landing can't be taken for the
    // last while others still wait in their cities.
    for (const int stars : waiting_) underWay_ += stars;
    if (!underWay_ || !map_) return false;
    flight_ = kind;
    every(0.1f, &Self::flyStarOneByOne);
    return true;
}

void StarCorner::flyStarOneByOne() {
    // Each tick sends one star from every city that has some left: shares of 2 and 3 take three
    // ticks, with 2, 2 and 1 stars.
    for (int city = 0; city < int(waiting_.size()); ++city)
        if (int& left = waiting_[size_t(city)]; left > 0) {
            --left;
            flyStar(map_ ? sky->convertToNodeSpace(map_->bannerInWorld(city)) + Point{60, 80} : target());
        }
    // This ends only the sending. The flight lasts until the stars in the air have landed.
    if (std::ranges::all_of(waiting_, [](int left) { return left == 0; })) stop(&Self::flyStarOneByOne);
}

Point StarCorner::target() const {
    // The stars are children of sky, so the box's place is carried over into sky's coordinates.
    const Point box = sky->convertToNodeSpace(NodeBoxEffect->convertToWorldSpace({0, 0}));
    return flight_ == Flight::CatchUp ? box + Point{-35, -30} : box;
}

void StarCorner::flyStar(Point from) {
    Sprite* star = Sprite::create("UI/Campaign/star.png");
    if (!star) {
        // A star without a picture counts as landed, or underWay_ would never reach 0 and the
        // flight would never end.
        flyStarOver();
        return;
    }
    star->setPosition(from);
    if (auto* tail = stage::ParticleSystem::create("Skill/pve/xingxingwei.plist")) {
        tail->setPosition(star->getContentSize().width / 2, star->getContentSize().height / 2);
        star->addChild(tail, -1);
    }
    sky->addChild(star, 2);
    sparkle(*sky, from, 0.3f);

    const Point to = target(), rise{0, 150};
    // The distance is at least 1 because it is divided by below. The curve swings out by a fifth
    // of it, to either side at random.
    const float way = std::max(length(to - from), 1.f), aside = (FunctionInterface::getRand(2) ? -0.2f : 0.2f) * way;
    const auto curveTo = [&](Point end) {
        // The points are absolute and start from from + rise, because the move upwards has been
        // made by then.
        return stage::BezierTo::create(1, {from + rise + Point{aside, 0.2f * way}, from + rise + Point{aside, 0.4f * way}, end});
    };
    std::vector<stage::FiniteTimeAction*> steps{DelayTime::create(0.3f), ScaleTo::create(0.02f, 1.1f)};
    if (flight_ == Flight::Opening)
        steps.insert(steps.end(), {stage::Ease::create(MoveBy::create(0.3f, rise), stage::Ease::Out, 2),
                                   curveTo(to + (from - to) * (90 / way)), MoveTo::create(0.2f, to)});
    else steps.insert(steps.end(), {MoveBy::create(0.1f, rise), curveTo(to)});
    steps.insert(steps.end(),
                 {CallFunc::create(this, &Self::flyStarOver), DelayTime::create(0.02f), stage::RemoveSelf::create()});
    star->runAction(Sequence::create(steps));
}

void StarCorner::flyStarOver() {
    const bool last = --underWay_ <= 0;
    if (flight_ == Flight::Opening) {
        sparkle(*sky, target(), 0.5f);
        // flight_ stays Opening until open runs, so showPveStar can't begin a catch-up while the
        // gathering star shrinks.
        if (last) gathering->runAction(Sequence::create({ScaleTo::create(0.2f, 0), CallFunc::create(this, &Self::open)}));
        return;
    }
    // Landings can follow faster than the pulse lasts. The old one is cut off, and as both scales
    // are absolute the star still ends at 1.
    spStar->stopAllActions();
    spStar->runAction(Sequence::create({ScaleTo::create(0.1f, 1.5f), ScaleTo::create(0.2f, 1)}));
    sparkle(*NodeStarEffect, {0, 0}, 0.3f);
    counted_ = std::min(plus(counted_, 1), totalStars());
    if (!nextStarGift().taken) StarNum1->setString("%d", counted_);
    if (last) flight_ = Flight::None;
}

void StarCorner::open() {
    gathering->removeAllChildren();
    sparkle(*sky, target(), 1);
    flight_ = Flight::None;
    NodeStarBox->setVisible(true);
    NodeStarBox->setScale(0);
    NodeStarBox->runAction(ScaleTo::create(0.2f, 1));
}

void StarCorner::settle() {
    // The timer goes first, so that no new star sets off after the clearing.
    stop(&Self::flyStarOneByOne);
    for (Node* holder : {&*sky, &*gathering, &*NodeStarEffect}) holder->removeAllChildren();
    for (Node* moved : {&*gathering, &*spStar, &*NodeStarBox}) {
        moved->stopAllActions();
        // Actions cut off halfway leave odd scales behind, so each node is put back to full size.
        moved->setScale(1);
    }
    // An opening broken off no longer reaches open, so the box is shown here. After a broken
    // catch-up counted_ lacks the stars that didn't land, and the next showPveStar sends them
    // again.
    if (std::exchange(flight_, Flight::None) == Flight::Opening) NodeStarBox->setVisible(true);
}

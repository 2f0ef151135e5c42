/*
 * Draws the ground of a siege with its strongholds, the player's markers and road, the marching
 * troops, and whatever opens over a stronghold. A call of enter has to come first: it empties the
 * map, sets up ground_ for the city and makes the strongholds. After that refresh fills them from
 * the siege's state and redraws markers and road, while march rebuilds the troops from the moves
 * and the seconds left. Positions on the map come from ground_, so land, spots and roads must be
 * mirrored alike for a defender.
 */
#include "Classes/GameMain/Guild/SiegeBattle/SiegeMap.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "stage/ScrollView.h"

using citywar::Phase;

// The land lies at the default depth below all of these. The player's own troop shares Above with
// the markers, and panels open one higher still.
enum Depth { OnRoads = 1, Standing = 10, Marching = 150, Above = 200 };

// ---- A stronghold

SCREEN(SiegeStronghold)

void SiegeStronghold::loaded() {
    constexpr int fightMark = 960007;
    addFigure(*fight, fightMark);
    bob(*hand);
}

static bool linesUp(int phase) { return phase == Phase::SignUp || phase == Phase::LineUp; }

void SiegeStronghold::show(const SiegeState& siege, const CFamilyCityFightCityAtlasInfo& a) {
    atlasId_ = a.atlasId;
    const auto* building = strongholds::buildingOf(a);
    const bool own = strongholds::isOwn(a.sideFlag, siege.city.side);
    Sprite* image = Sprite::create(!building ? "UI/Siege/free.png" : own ? building->ownSidePicture : building->otherSidePicture);
    // Buildings turn with the land when the player defends; the picture of a free stronghold is
    // never mirrored.
    if (image) image->setFlipX(siege.defends() && building);
    picture->setNormalImage(image);
    name->setString(strongholds::nameOf(atlasId_));
    name->setColor(sideColor(own));
    // The hand points out where the player may send his troops, and only while orders are taken.
    hand->setVisible(siege.city.phase == Phase::Orders && siege.mayMoveTo(atlasId_));
    fight->setVisible(std::ranges::count(siege.city.fightAtlasIds, atlasId_));
    // How full a stronghold is matters while troops sign up and line up, and is shown for the
    // player's own ground only.
    status->setVisible(linesUp(siege.city.phase) && strongholds::isOwnGround(atlasId_, siege.city.side));
    status->show(strongholds::membersIn(a), strongholds::capacityOf(a));
}

// ---- The ground

void SiegeMap::enter(const SiegeState& siege, const Callback<int>& tapped) {
    // Clearing comes before the checks, so a city without a row or picture leaves an empty map,
    // not the one before.
    removeAllChildren();
    strongholds_.clear();
    const auto* row = CityFightCityTableData::getById(siege.city.cityId);
    Sprite* land = row ? Sprite::create(row->background) : nullptr;
    if (!land) return;
    const Size size = land->getContentSize();
    setContentSize(size);
    land->setFlipX(siege.defends());
    land->setPosition(size.width / 2, size.height / 2);
    addChild(land);

    ground_ = SiegeGround(siege.isGreat(), size, siege.defends());
    for (const CFamilyCityFightCityAtlasInfo& a : siege.city.atlases) {
        const Point* spot = ground_.spotOf(a.atlasId);
        // An atlas without a spot gets no stronghold. The loop in refresh has to skip the same
        // ones, or its index would run off by one.
        if (!spot) continue;
        SiegeStronghold* stronghold = SiegeStronghold::createInstance();
        // Centres it on the spot: with a width of 100 and a spot at 300 it is placed at 250.
        stronghold->setPosition(spot->x - stronghold->getContentSize().width / 2, spot->y - 24);
        stronghold->tapped = tapped;
        addChild(stronghold, Standing);
        strongholds_.emplace_back(stronghold);
    }
}

// Gives null for an id that has no stronghold on this map, and callers must check.
SiegeStronghold* SiegeMap::stronghold(int atlasId) const {
    for (const auto& each : strongholds_)
        if (each && each->atlasId() == atlasId) return each.get();
    return nullptr;
}

void SiegeMap::refresh(const SiegeState& siege) {
    // The index moves on only for atlases with a spot: if the second of three has none, the third
    // takes strongholds_[1]. This needs the atlases in the same order as when enter ran.
    for (size_t i = 0; const CFamilyCityFightCityAtlasInfo& a : siege.city.atlases)
        if (ground_.spotOf(a.atlasId) && i < strongholds_.size())
            if (auto* stronghold = strongholds_[i++].get()) stronghold->show(siege, a);
    placeMarkers(siege);
    drawRoad(siege);
}

// ---- Where the player stands, and where he goes

static Sprite* marker(Node& map, const char* file) {
    Sprite* picture = Sprite::create(file);
    // A missing picture gives an empty sprite, so callers never get null.
    if (!picture) picture = Sprite::create();
    picture->setAnchorPoint({0.5f, 0});
    map.addChild(picture, Above);
    return picture;
}

void SiegeMap::placeMarkers(const SiegeState& siege) {
    const bool inBattle = citywar::isBattle(siege.city.phase);
    // The markers are made at the first refresh in battle and then reused. The clock is a child of
    // self_, so it moves and hides with it.
    if (inBattle && !self_) {
        self_ = marker(*this, Role::self()->GetRoleValue(RV_SEX) ? "UI/Icon/CitySiegelord/Siegelord_playericon2.png"
                                                                 : "UI/Icon/CitySiegelord/Siegelord_playericon.png");
        target_ = marker(*this, "UI/Icon/CitySiegelord/Siegelord_duiyou.png");
        clock_ = Siegelord_Fight_Time::createInstance();
        clock_->setPosition((self_->getContentSize().width - clock_->getContentSize().width) / 2,
                            self_->getContentSize().height - 6);
        self_->addChild(clock_.get());
    }
    if (!self_ || !target_) return;
    const Point aside{34, 30};    // so that the stronghold stays in view
    // Either may be null when the atlas has no spot on this ground; that marker is then hidden and
    // not moved.
    const Point *here = ground_.spotOf(siege.city.atlasId), *there = ground_.spotOf(siege.goal());
    self_->setVisible(inBattle && here);
    target_->setVisible(inBattle && siege.marches() && there);
    if (here) self_->setPosition(*here + aside);
    if (there) target_->setPosition(*there + aside);
    if (clock_) clock_->setVisible(siege.city.phase == Phase::Orders);
}

void SiegeMap::tellTime(int secondsLeft) {
    if (clock_) clock_->show(secondsLeft);
}

static void removeAll(std::vector<Weak<Sprite>>& sprites) {
    // The vector is emptied before the sprites go, and each Ref keeps its sprite alive until its
    // removal is done.
    for (const auto& each : std::exchange(sprites, {}))
        if (const Ref<Sprite> sprite = each.get()) sprite->removeFromParent();
}

void SiegeMap::drawRoad(const SiegeState& siege) {
    // The old road goes first, so that it also vanishes when the player no longer marches.
    removeAll(steps_);
    if (!citywar::isBattle(siege.city.phase) || !siege.marches()) return;
    for (const Point p : ground_.road(siege.city.atlasId, siege.city.moveTargetId)) {
        Sprite* step = Sprite::create("UI/Siege/step.png");
        if (!step) return;
        step->setPosition(p);
        addChild(step, OnRoads);
        steps_.emplace_back(step);
    }
}

// ---- Troops

namespace {

// Troops stand at the start, in the middle or at the goal, and walk between.
struct Leg {
    size_t from = 0, to = 0;    // points of the road
    // Needs at least one point, as last would wrap around at 0. With 9 points the first march runs
    // from 0 to 4, road fights stand at 4, and the second march runs from 4 to 8.
    static Leg of(int phase, size_t points) {
        const size_t middle = points / 2, last = points - 1;
        switch (phase) {
            case Phase::FirstMarch: return {0, middle};
            case Phase::RoadFights: return {middle, middle};
            case Phase::SecondMarch: return {middle, last};
            default: return {last, last};
        }
    }
};

struct Look {
    char view;
    bool mirrored;
    static Look along(Point way) {
        // A way counts as steep when its height is over one and a half times its width: (10, 20)
        // gives '6', as 20 > 15, while (-10, 12) gives '0', mirrored.
        if (std::abs(way.y) > 1.5f * std::abs(way.x)) return {way.y > 0 ? '6' : '2', false};
        return {'0', way.x < 0};
    }
};

}    // namespace

static Sprite* makeTroop(bool own, Look look) {
    AnimationCacheLocal* frames = AnimationCacheMgr::getAnimationCache(own ? "Avatar/siegeown.plist" : "Avatar/siegeother.plist");
    stage::Animation* walk = frames->animationByName(format("%s_walk_%c", own ? "siegeown" : "siegeother", look.view));
    Sprite* troop = Sprite::create();
    // Without an animation the troop is an empty sprite, not null, so march can still place and
    // count it.
    if (!walk || walk->getFrames().empty()) return troop;
    troop->initWithFrame(walk->getFrames().front().picture.get());
    troop->setFlipX(look.mirrored);
    troop->runAction(stage::Animate::create(walk));
    return troop;
}

// Whoever comes late finds them on their way.
static void walk(Sprite& troop, std::vector<Point> road, Point aside, Leg leg, int seconds) {
    // The road came by value, so the shift moves this troop only.
    for (Point& p : road) p = p + aside;
    const float rest = std::clamp(float(seconds) / siege::marchSeconds, 0.f, 1.f);
    // The part of the march still ahead, rounded down to whole points, is counted back from the
    // goal. On a leg from 0 to 4 with half the time left, the troop starts at point 2.
    const size_t start = leg.to - size_t(float(leg.to - leg.from) * rest);
    troop.setPosition(road[start]);
    // Nothing is left to walk, and the division below would be by zero.
    if (start == leg.to) return;
    // The time left is shared evenly among the remaining steps: 30 seconds for 2 steps give 15
    // each, so that all troops arrive as the phase ends.
    const float each = float(seconds) / float(leg.to - start);
    std::vector<stage::FiniteTimeAction*> steps;
    for (size_t i = start + 1; i <= leg.to; ++i) steps.push_back(MoveTo::create(each, road[i]));
    troop.runAction(Sequence::create(steps));
}

void SiegeMap::march(const SiegeState& siege, int secondsLeft) {
    removeAll(troops_);
    const int phase = siege.city.phase;
    // In phases outside the marches and sieges the old troops are removed and none are made.
    if (phase < Phase::FirstMarch || phase > Phase::Sieges) return;
    // Several moves may share the player's start and goal, but only the first is drawn as his. If
    // he doesn't march, the flag starts out true and none is.
    bool ownIsDrawn = !siege.marches();
    for (const CityFightAtlasMoveInfo& move : siege.city.moves) {
        const std::vector<Point> road = ground_.road(move.fromAtlasId, move.toAtlasId);
        // Leg::of and the ends of the road need at least one point.
        if (road.empty()) continue;
        const bool own = !ownIsDrawn && move.fromAtlasId == siege.city.atlasId && move.toAtlasId == siege.city.moveTargetId;
        ownIsDrawn |= own;
        const Leg leg = Leg::of(phase, road.size());
        // A standing troop has no leg to look along, so it faces the way of its whole road.
        const Point way = leg.from == leg.to ? road.back() - road.front() : road[leg.to] - road[leg.from];
        Sprite* troop = makeTroop(own, Look::along(way));
        addChild(troop, own ? Above : Marching);
        const int n = int(troops_.size());
        // The shifts run over five columns and three rows, so they repeat only after 15 troops:
        // number 0 gets (-16, -7), number 7 gets (0, 0).
        walk(*troop, road, {float(n % 5 - 2) * 8, float(n % 3 - 1) * 7}, leg, secondsLeft);    // so that all can be seen
        troops_.emplace_back(troop);
    }
}

// ---- What opens over a stronghold

Point SiegeMap::inView(Point at, Size size) const {
    const auto* window = dynamic_cast<const stage::ScrollView*>(getParent());
    const Size view = window ? window->getViewSize() : getContentSize();
    // In a scroll view the map itself is moved, so the visible corner is its position negated; a
    // map at -100 shows from 100 on.
    const Point corner = window ? Point{} - getPosition() : Point{};
    // The inner max keeps the upper bound from falling below the lower one, which clamp requires.
    // A panel wider than the view then sticks to the left edge.
    return {std::clamp(at.x, corner.x, std::max(corner.x + view.width - size.width, corner.x)),
            std::clamp(at.y, corner.y, std::max(corner.y + view.height - size.height, corner.y))};
}

void SiegeMap::showPanel(const CFamilyCityFightCityAtlasInfo& a, bool canMove) {
    // Works as a switch: a tap while a panel is open only closes it, whichever stronghold was
    // tapped.
    if (const Ref<Siegelord_Fight_MoreInfo> open = panel_.get()) return open->removeFromParent();
    const SiegeStronghold* stronghold = this->stronghold(a.atlasId);
    if (!stronghold) return;
    panel_ = Siegelord_Fight_MoreInfo::createInstance();
    const Size size = panel_->getContentSize(), own = stronghold->getContentSize();
    const Point foot = stronghold->getPosition() + Point{own.width / 2, 0};
    // The panel overlaps the top of its stronghold by 20, unless inView has to push it back into
    // sight.
    panel_->setPosition(inView({foot.x - size.width / 2, foot.y + own.height - 20}, size));
    panel_->show(a, canMove);
    addChild(panel_.get(), Above + 1);
}

void SiegeMap::openPicker(Node* picker, int atlasId) {
    // At most one picker is open. The old one is closed even if the new one then finds no
    // stronghold and isn't added.
    closePicker();
    const SiegeStronghold* stronghold = this->stronghold(atlasId);
    if (!stronghold) return;
    const Size size = picker->getContentSize(), own = stronghold->getContentSize();
    const Point middle = stronghold->getPosition() + Point{own.width / 2, own.height / 2};
    picker->setPosition(inView({middle.x - size.width / 2, middle.y - size.height / 2}, size));
    addChild(picker, Above + 1);
    picker_ = picker;
}

void SiegeMap::closePicker() {
    // Does nothing when no picker is open, so openPicker can call it every time.
    if (const Ref<Node> open = picker_.get()) open->removeFromParent();
}

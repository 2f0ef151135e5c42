/*
 * Lays out a campaign's land with its cities and road, and moves the rider along it. A map is
 * built either by initWithXml or by adoptBackground followed by finishLayout; both end in layRoad,
 * which joins all paths into one row of points and gives each city its index there. Rides, stones
 * and placing work on those indices. One state, Idle, Riding or Celebrating, decides what may
 * start, and an arrival is reported through onArrived.
 */
#include "Classes/GameMain/Pve/Campaign/RoadMap.h"

#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/GateFile.h"
#include "base/XmlReader.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

#include <tinyxml2.h>

constexpr int rideTag = 3472, aboveAll = 100;
constexpr int afterScrolling = 2;    // the priority of touches: the view hears them first

// ---- The land

namespace {

struct CityPicture {
    std::string name, list;    // a file, or a frame of that list

    Sprite* create() const {
        if (list.empty()) return Sprite::create(name);
        // The list has to be loaded first, or the frame can't be found by its name.
        stage::frames().addFile(list);
        return Sprite::createWithFrame(name);
    }
};

}    // namespace

static std::vector<CityPicture> cityPictures() {
    XmlReader reader("config/chapter/CityConfig.xml");
    std::vector<CityPicture> pictures;
    for (const auto* city : childrenOf(reader.getRootElement(), "City")) {
        const char *name = city->Attribute("normalCity"), *list = city->Attribute("plist");
        // A city without a picture still gets an entry, because towers refer to pictures by their
        // position in this list.
        pictures.push_back({name ? name : "", list ? list : ""});
    }
    return pictures;
}

void RoadMap::initWithXml(const std::string& name) {
    XmlReader reader(name);
    const tinyxml2::XMLElement* root = reader.getRootElement();
    const GateFile file = GateFile::parse(root);
    if (!file.background) logError("map", "pBackgroundElt null");
    if (!file.slots) logError("map", "pTowerInfoElt null");
    backgroundFile_ = file.background.value_or("");
    // Must come before the towers and the road: it sets the content size, whose height turns the
    // file's coordinates over.
    setBGShow(true);

    auto* menu = Menu::create();
    menu->setPosition(0, 0);
    menu->setTouchPriority(afterScrolling);
    addChild(menu, 1);
    const std::vector<CityPicture> pictures = cityPictures();
    for (const auto* tower : childrenOf(root ? root->FirstChildElement("TowerInfo") : nullptr, "Tower")) {
        const auto view = size_t(tower->IntAttribute("view"));
        // A view outside the list falls back to the first picture. A negative one does too, as it
        // becomes a huge number in size_t.
        Sprite* image = pictures.empty() ? nullptr : pictures[view < pictures.size() ? view : 0].create();
        // Cities start grey and get their colour from colorCity, once the rider arrives or is
        // placed there or beyond.
        if (image) image->setGrey(true);
        MenuItemImage* button = MenuItemImage::create(image);
        button->setPosition(pointOf(*tower).x, getContentSize().height - pointOf(*tower).y);
        menu->addChild(button);
        addCity(*button);
    }
    layRoad(file);
}

void RoadMap::adoptBackground(Sprite& picture) { background_ = &picture; }

void RoadMap::finishLayout(const std::string& roadFile) {
    // Without an adopted background there is no size to lay the road in, so nothing is done.
    if (!background_) return;
    const Size size = background_->getContentSize();
    setContentSize(size);
    background_->setPosition(size.width / 2, size.height / 2);
    setMenuChildrenTouchPriority(this, afterScrolling);
    layRoad(GateFile::read(roadFile));
}

void RoadMap::addCity(MenuItemImage& button) {
    // The index is taken before the button joins the list and the name after it, so the first city
    // reports 0 but is called menuCity1.
    button.setTarget({this, [city = cityCount()](RoadMap* map) { map->onCityTapped(city); }});
    cities_.push_back({&button});

    const std::string name = format("menuCity%d", cityCount());
    m_MapNode[name] = &button;
    button.setOrigin(std::make_shared<Origin>(Origin{.name = name, .selector = "menuCallbackCity"}));
}

// Files count from the top.
void RoadMap::layRoad(const GateFile& file) {
    if (!file.paths) logError("map", "pPathInfoElt null");
    else
        for (const auto& [id, path] : *file.paths) {
            if (id < 1 || id > cityCount()) {
                logError("map", "Uknown path id=%d, city count=%d", id, cityCount());
                continue;
            }
            // A city stands at the first point of its path. If path 1 has 5 points and path 2 has
            // 3, the cities get 0 and 5.
            cities_[size_t(id - 1)].point = int(road_.size());
            for (const Point p : path) road_.push_back({p.x, getContentSize().height - p.y});
        }
    // The last city may have no path of its own and then stands at the end of the road, at 7 in
    // that example. With an empty road this gives -1, which pointOfCity refuses.
    if (!cities_.empty() && cities_.back().point < 0) cities_.back().point = int(road_.size()) - 1;
    // One flag for each point of the road, so it can't be sized before the road is complete.
    marked_.assign(road_.size(), false);

    loadRider();
    if (!road_.empty()) rider_->setPosition(road_.front());
    addChild(rider_.get(), 4);
}

void RoadMap::setBGShow(bool on) {
    // An adopted background has no file to load it from again, so it is neither removed nor
    // replaced here.
    if (backgroundFile_.empty()) return;
    if (!on && background_) std::exchange(background_, nullptr)->removeFromParent();
    if (!on || background_) return;
    Sprite* picture = Sprite::create(backgroundFile_);
    if (!picture) return;
    picture->setAnchorPoint({0, 0});
    setContentSize(picture->getContentSize());
    addChild(picture, -1);
    background_ = picture;
}

MenuItemImage* RoadMap::cityButton(int city) const {
    // A negative city becomes a huge size_t, so this one comparison refuses both ends.
    return size_t(city) < cities_.size() ? cities_[size_t(city)].button.get() : nullptr;
}

void RoadMap::colorCity(int city) {
    const MenuItemImage* button = cityButton(city);
    if (auto* image = button ? dynamic_cast<Sprite*>(button->getNormalImage()) : nullptr) image->setGrey(false);
}

// ---- The rider

void RoadMap::loadRider() {
    const int32_t sex = AccountData::s_iSex;
    const int figure = sex == 1 ? GameObjAvataSpine::lady : GameObjAvataSpine::lord;
    // The figure is loaded again just when it differs from the last one. A ride under way is first
    // brought to its goal.
    if (std::exchange(figure_, figure) == figure) return;
    halt();
    rider_->Load(figure, true);
    rider_->setScale(0.62f);
}

int RoadMap::pointOfCity(int city) const {
    // The cast also refuses a point of -1, a city that no path has reached.
    if (cityButton(city) && size_t(cities_[size_t(city)].point) < road_.size()) return cities_[size_t(city)].point;
    logError("map", "cityIndex invalid index=%d", city);
    return -1;
}

void RoadMap::rest() {
    // Has to look at the state before it is overwritten, since the hoofbeats of a ride loop until
    // they are stopped.
    if (state_ == State::Riding) Sound::stopAllSound();
    state_ = State::Idle;
    rider_->play(AnimateType::Idle, {.times = AnimPlay::endless, .stopAll = false});
    showCompanion(true);
}

void RoadMap::placeAt(int city) {
    const int point = pointOfCity(city);
    if (point < 0) return;
    rider_->stopActionByTag(rideTag);
    point_ = point;
    rider_->setPosition(road_[size_t(point)]);
    // Marks every point up to the city without laying stones: at point 5, six flags are set.
    // walkShowPath then lays stones just beyond them.
    std::fill_n(marked_.begin(), point + 1, true);
    for (int passed = 0; passed <= city; ++passed) colorCity(passed);
    // A celebration isn't cut short; ShowWin calls rest itself when it is over.
    if (state_ != State::Celebrating) rest();
}

void RoadMap::halt() {
    // Jumps to the goal of the ride without calling onArrived.
    if (state_ == State::Riding) placeAt(goal_);
}

void RoadMap::walk(int city) { ride(city, 0, 400); }

void RoadMap::walkShowPath(int city) {
    constexpr float betweenStones = 0.2f;
    const int target = pointOfCity(city);
    if (target < 0) return;
    float delay = 0;
    // Covers both ends and works in either direction. Each new stone appears 0.2 seconds after the
    // one before, so four of them show at 0, 0.2, 0.4 and 0.6, and the rider sets off at 0.8.
    for (int point = std::min(point_, target); point <= std::max(point_, target); ++point) {
        Sprite* stone = marked_[size_t(point)] ? nullptr : Sprite::create("UI/Campaign/milestone.png");
        if (!stone) continue;
        marked_[size_t(point)] = true;
        stone->setPosition(road_[size_t(point)]);
        stone->setVisible(false);
        stone->runAction(Sequence::create({DelayTime::create(delay), stage::Show::create()}));
        addChild(stone, 0, point);
        delay += betweenStones;
    }
    ride(city, delay, 160);
}

void RoadMap::ride(int city, float delay, float speed) {
    const int target = pointOfCity(city);
    if (target < 0 || state_ == State::Celebrating) return;
    // Already there and at rest: the arrival is reported at once, with no animation.
    if (target == point_ && state_ == State::Idle) {
        onArrived(city);
        return;
    }

    std::vector<stage::FiniteTimeAction*> steps;
    Point from = rider_->getPosition();
    // Runs at least once. A rider on his way may have point_ equal to the target and yet stand
    // between two points, so he has to be led back to it. Otherwise a ride from 3 to 5 goes to 4,
    // then 5.
    for (int point = point_; steps.empty() || point != target;) {
        point += (target > point) - (target < point);
        const Point to = road_[size_t(point)];
        // Takes the upright scale with the sign of the way: 0.62 to the right and -0.62 to the
        // left. A step straight up or down gives the positive one.
        const float facing = std::copysign(rider_->getScaleY(), to.x - from.x);
        steps.push_back(CallFunc::create(this, [facing](RoadMap* map) { map->rider_->setScaleX(facing); }));
        // Time is distance over speed, so the pace is even however the points are spaced: 200 at
        // speed 400 takes half a second.
        steps.push_back(MoveTo::create(length(to - from) / speed, to));
        // Written as each point is reached, so a new ride that interrupts this one starts from the
        // last point passed.
        steps.push_back(CallFunc::create(this, [point](RoadMap* map) { map->point_ = point; }));
        from = to;
    }
    steps.push_back(CallFunc::create(this, &RoadMap::onArriveCity));
    if (delay > 0) steps.insert(steps.begin(), DelayTime::create(delay));

    goal_ = city;
    state_ = State::Riding;
    showCompanion(false);
    // Ends the former ride, whose remaining steps would otherwise move the rider as well.
    rider_->stopActionByTag(rideTag);
    rider_->play(AnimateType::Walk, {.times = AnimPlay::endless});
    rider_->runAction(Sequence::create(steps)->setTag(rideTag));
    Sound::stopAllSound();
    Sound::playSound("Sound/qima.ogg", true);
}

void RoadMap::onArriveCity() {
    // Comes before onArrived, so that its listener finds the map idle and may start the next ride.
    rest();
    colorCity(goal_);
    onArrived(goal_);
}

// ---- The view

void RoadMap::center(NewScrollView& view, Point onMap, float seconds) {
    constexpr int followTag = 2241;
    // Moves no further than needed. With -400 as the centred offset, -380 is close enough and
    // stays, while -300 becomes -370. The result is then kept between the least offset and 0, so
    // the view doesn't show past the edges.
    const auto nearer = [](float now, float centered, float least) {
        constexpr float deadZone = 30;
        return std::min(std::max(std::clamp(now, centered - deadZone, centered + deadZone), least), 0.f);
    };
    const Size size = view.getViewSize();
    const Point now = view.getContentOffset(), least = view.minContainerOffset();
    const Point offset{nearer(now.x, size.width / 2 - onMap.x, least.x), nearer(now.y, size.height / 2 - onMap.y, least.y)};
    // Stopped in both cases, or an older move would carry on and undo the new offset.
    stopActionByTag(followTag);
    if (seconds > 0) runAction(MoveTo::create(seconds, offset)->setTag(followTag));
    else view.setContentOffset(offset);
}

void RoadMap::followRider(NewScrollView& view) {
    // The player can't drag the view while the rider rides or celebrates. Meant to be called
    // repeatedly: during a ride each call replaces the last short move with one to the rider's
    // present place.
    view.setTouchEnabled(state_ == State::Idle);
    if (state_ == State::Riding) center(view, getHeroPosition(), 0.2f);
}

// ---- A city is won

void RoadMap::ShowWin(const Callback<>& done) {
    // A second call during a celebration is dropped, and its done isn't called.
    if (state_ == State::Celebrating) return;
    // Must come before the change of state, because halt acts on Riding alone, and the banner
    // needs the rider's final place.
    halt();
    state_ = State::Celebrating;
    rider_->play(AnimateType::Win, {.times = AnimPlay::endless});
    constexpr float bannerIsGone = 1.6f;
    celebrate(getHeroPosition(), "UI/Campaign/won.png", bannerIsGone, {this, [done](RoadMap* map) {
                                                                           // ride and ShowWin refuse to start while
                                                                           // celebrating, so the state is reset before done,
                                                                           // which may call either.
                                                                           map->rest();
                                                                           done();
                                                                       }});
}

void RoadMap::celebrate(Point at, const char* picture, float fireworksAfter, const Callback<>& done) {
    if (Sprite* banner = Sprite::create(picture)) {
        // Far enough to hide the banner beyond the edge: a window 1000 wide and a banner of 400
        // give 1200. It slides in from the right, waits a second and leaves to the left, 1.6
        // seconds in all, the delay that ShowWin passes for the fireworks.
        const float away = stage::director().getWinSize().width + banner->getContentSize().width / 2;
        banner->setPosition(at + Point{away, -40});
        addChild(banner, aboveAll);
        banner->runAction(Sequence::create({MoveBy::create(0.3f, {-away, 0}), DelayTime::create(1),
                                            MoveBy::create(0.3f, {-away, 0}), stage::RemoveSelf::create()}));
    }
    const auto fireworks = [at](RoadMap* map) {
        constexpr int rockets = 727001;
        Sound::playSound("Sound/firework.ogg");
        if (Node* show = SpineMaker::createSpine(rockets, SpineMaker::Idle::Once)) {
            show->setPosition(at + Point{0, 100});
            map->addChild(show, aboveAll);
            show->runAction(Sequence::create({DelayTime::create(2), stage::RemoveSelf::create()}));
        }
    };
    // Runs even when the banner can't be loaded, so done still comes. After ShowWin that is 1.6 +
    // 2.16 = 3.76 seconds, a little after the fireworks, which are removed after 2 seconds.
    runAction(Sequence::create({DelayTime::create(fireworksAfter), CallFunc::create(this, fireworks), DelayTime::create(2.16f),
                                CallFunc::create(this, [done](RoadMap*) { done(); })}));
}

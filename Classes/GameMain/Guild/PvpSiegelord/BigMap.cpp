// The map of the war for cities: a painted land with every city and its holder's flag, the war's clock, and the ways to all
// else. A strip with the player's own cities slides over it.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"
#include "stage/Skeleton.h"

// The tables count y downwards from the top of the land, the stage upwards from the bottom. Hence
// land.height - y wherever a city is placed or sought.
constexpr Size land{2400, 1600};
constexpr Point cityMiddle{120, 130};    // in a city's layout

// ---- The strip

// A city that the player's guild holds, or its camp.
class Siegelord_Defense_InfoCCB1 : public Screen<Siegelord_Defense_InfoCCB1> {
public:
    static void describe(Spec& s) { s.click("iconcallback", &Self::iconcallback, "spPlayerIcon"); }
    void show(int cityId);    // 0: the camp

private:
    void iconcallback();

    // 0 stands for the camp, and iconcallback() tells the two cases apart by it.
    int city_ = 0;
    BIND(MenuItemImage, spPlayerIcon)
    BIND(Label, CityName, chengwei, lblPlayerLv)
    BIND(Node, Lv)
};
SCREEN(Siegelord_Defense_InfoCCB1)

class Siegelord_BIgMap_ScrollView : public Screen<Siegelord_BIgMap_ScrollView> {
public:
    void show(const std::map<int, std::string>& cities);

private:
    void loaded() override {    // its ground keeps touches from the map, and is asked after the list
        constexpr int afterLists = 2;
        setMenuChildrenTouchPriority(this, afterLists);
    }
    BIND(NewScrollViewV2, Map2)
};
SCREEN(Siegelord_BIgMap_ScrollView)

// ---- The map

// Who holds a city, over its icon.
class Siegelord_Defense_InfoCCB3 : public Screen<Siegelord_Defense_InfoCCB3> {
public:
    void show(const CFamilyCityFightCityInfo&, const CityFightCityTableData&);

private:
    BIND(Label, CityName, CityName2)
    BIND(GuildFlag, flag)
};
SCREEN(Siegelord_Defense_InfoCCB3)

class SiegeMapCity : public Screen<SiegeMapCity> {
public:
    static void describe(Spec& s) { s.click("menuCallbackCity", &Self::enter, "city"); }
    void show(const CFamilyCityFightCityInfo&, const CityFightCityTableData&);
    // Changes only the banner of a city that already stands. show() would add another sign to the
    // target, so it is called once for each cell.
    void showHolder(const CFamilyCityFightCityInfo& info, const CityFightCityTableData& row) { banner->show(info, row); }
    void mark();    // the guild's target

private:
    void enter();

    // The table id of the city, sent when it is tapped and compared with the declared target in
    // mark().
    int id_ = 0;
    BIND(MenuItemImage, city)
    BIND(Siegelord_Defense_InfoCCB3, banner)
    BIND(Node, target)
};
SCREEN(SiegeMapCity)

// Bandits roam the land: so long they can be beaten.
class Siegelord_BIgMap_TopTime2 : public Screen<Siegelord_BIgMap_TopTime2> {
public:
    static void describe(Spec& s) { s.click("liukongClick", &Self::liukongClick, "liukongBtn"); }
    void show(int seconds);

private:
    // Stays hidden until show() gives it a time.
    void loaded() override { setVisible(false); }
    void hide() { setVisible(false); }
    void liukongClick();

    BIND(Label, timeTwo)
};
SCREEN(Siegelord_BIgMap_TopTime2)

class Siegelord_BIgMap_TopTime : public Screen<Siegelord_BIgMap_TopTime, CoveringPage<Covers::BarAndMenu>> {
public:
    // Besides its buttons the map follows broadcasts: a city picked in the strip is scrolled to, a
    // new phase or declaration redraws the marks, and a change of governor has the cities fetched
    // again.
    static void describe(Spec& s) {
        s.click("infoClick", &Self::infoClick, "info")
            .click("timeinfoClick", &Self::timeinfoClick)
            .click("leaveClick", &Self::leaveClick, "leave")
            .click("CityClick", &Self::CityClick, "CityBtn")
            .click("ShopClick", &Self::ShopClick, "ShopBtn")
            .click("RankListClick", &Self::RankListClick, "RankListBtn")
            .click("gaishuClick", &Self::gaishuClick)
            .click("RankClick", &Self::RankClick, "RankBtn")
            .click("MissionClick", &Self::MissionClick, "MissionBtn")
            .click("zhengduoClick", &Self::zhengduoClick, "zhengduo")
            .hear(warCitySought, &Self::scrollTo)
            .hear(warClockChanged, &Self::showPhase)
            .hear(declaredByPlayer, &Self::markTarget)
            .hear(declaredByAnother, &Self::markTarget)
            .hear(warGovernorChanged, &Self::followGovernors)
            .reply(&Self::citiesCame)
            .dot("TipGQHD", isTaskDone)
            .dot("TipRank", [] { return war().cityFightTitleAwardTip; });
    }
    void initData(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE&);
    void showHolders(const std::vector<CFamilyCityFightCityInfo>&);
    // Tells whether a reply with cities has been drawn. After an empty one it stays false, and the
    // next reply builds the map anew.
    bool isBuilt() const { return !cities_.empty(); }
    void addStrip(const std::map<int, std::string>& cities, float y);
    void hideStrip();
    void showBandits(int seconds) { bandits->show(seconds); }

private:
    void showPhase();
    void markTarget();
    void scrollTo(int city) { moveView(city, true); }
    // False, and nothing moves, when the city does not stand on the map; showFirst() then tries
    // its next choice.
    bool moveView(int city, bool slowly);
    void showFirst();
    void followGovernors();
    // Keeps what request() returns, so that citiesCame() claims a reply only when this call has
    // asked for one.
    void askForCities() { renews_ = request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true}); }
    bool citiesCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE&);

    void infoClick();
    void timeinfoClick() { mainScene().enterSiegelordTimeHelp(); }
    void leaveClick();
    void CityClick();
    void ShopClick();
    void RankListClick();
    void gaishuClick();
    void RankClick();
    void MissionClick();
    void zhengduoClick();

    // As the server last told them; gaishuClick() hands them on.
    std::vector<CFamilyCityFightCityInfo> cities_;
    // Sorted by city id, which is why showFirst() gets the lowest id as its own city.
    std::map<int, std::string> ownCities_;    // with their small pictures
    // The cells belong to the ground they stand on. These references do not keep them alive, so
    // each is checked before its cell is called.
    std::map<int, Weak<SiegeMapCity>> onMap_;
    Weak<Siegelord_BIgMap_ScrollView> strip_;
    bool renews_ = false;    // the cities were asked for without a tap
    PhaseSigns signs_{*this};
    BIND(NewScrollViewV2, Map)
    BIND(Node, zhengduo)
    BIND(Siegelord_BIgMap_TopTime2, bandits)
};
SCREEN(Siegelord_BIgMap_TopTime)

bool isSiegeMapShown() {
    const auto* map = mainScene().live<Siegelord_BIgMap_TopTime>();
    // The page can live on while hidden, so its existence alone is not enough.
    return map && map->isVisible();
}

void GameMainScene::enterSiegelordInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& reply) {
    if (auto* s = page<Siegelord_BIgMap_TopTime>()) {
        // The land is built by the first reply; later ones only change the holders, so the view
        // stays where the player left it.
        if (s->isBuilt()) s->showHolders(reply.cities);
        else s->initData(reply);
        s->setVisible(true);
        setCurrentLayerState(Page::SiegeMap);
    }
}

void GameMainScene::enterSiegelordScrollView(const std::map<int, std::string>& cities, float y) {
    if (auto* map = shownScreen<Siegelord_BIgMap_TopTime>()) map->addStrip(cities, y);
}

void GameMainScene::enterSiegelordLiuKou(int seconds) {
    if (auto* map = shownScreen<Siegelord_BIgMap_TopTime>()) map->showBandits(seconds);
}

// ---- How it draws itself

static void paintLand(Node& ground) {
    constexpr int columns = 5, tiles = 10;
    for (int i = 0; i < tiles; ++i) {
        Sprite* tile = Sprite::create(format("UI/SiegeloardMaps/SiegelordBigMap%d.pvr.ccz", i + 1));
        // A tile without a picture leaves a gap. The others keep their places, because those
        // follow from the index.
        if (!tile) continue;
        const Size size = tile->getContentSize();
        tile->setAnchorPoint({0, 0});
        // Five tiles to a row, placed by their lower left corners: i = 7 is column 2 of the lower
        // row. The upper row starts at 800, half the land's height, and the lower one a tile's
        // height beneath.
        tile->setPosition(float(i % columns) * size.width, land.height / 2 - float(i / columns) * size.height);
        ground.addChild(tile);
    }
}

void Siegelord_BIgMap_TopTime::initData(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& reply) {
    cities_ = reply.cities;
    ownCities_.clear();
    onMap_.clear();
    Node* ground = Node::create();
    ground->setContentSize(land);
    paintLand(*ground);
    for (const CFamilyCityFightCityInfo& city : cities_) {
        const auto* row = CityFightCityTableData::getById(city.cityId);
        // A city without a row has no place or picture, so it is left out of onMap_ too and cannot
        // be scrolled to.
        if (!row) continue;
        if (city.ownerState == citywar::OwnGuild) ownCities_[row->id] = row->picture;
        SiegeMapCity* cell = SiegeMapCity::createInstance();
        cell->show(city, *row);
        // Puts the middle of the layout on the city's point: a row with x 500 and y 400 gives a
        // cell at 380 and 1600 - 400 - 130 = 1070.
        cell->setPosition(float(row->x) - cityMiddle.x, land.height - float(row->y) - cityMiddle.y);
        ground->addChild(cell, row->y);    // what stands further south is nearer
        onMap_[row->id] = cell;
    }
    Map->setContainer(ground);
    setMenuChildrenTouchPriority(ground, Map->getTouchPriority() + 2);    // whatever lies over the land is asked first
    Map->setDirection(ScrollView::Both);
    // From here on the cells, the own cities and the container must all be in place: the marks go
    // through onMap_, and showFirst() chooses from both maps and moves the container.
    markTarget();
    showPhase();
    showFirst();
}

// A city that falls has another holder a moment later.
void Siegelord_BIgMap_TopTime::followGovernors() {
    constexpr float moment = 0.5f;
    later(moment, &Self::askForCities);
}

bool Siegelord_BIgMap_TopTime::citiesCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& r) {
    // The flag is cleared whatever the result, so one request claims at most one reply. False
    // tells that this reply was not used here.
    if (!std::exchange(renews_, false) || r.result != 0) return false;
    showHolders(r.cities);
    return true;
}

void Siegelord_BIgMap_TopTime::showHolders(const std::vector<CFamilyCityFightCityInfo>& cities) {
    cities_ = cities;
    // Rebuilt from nothing, so that a city the guild has lost drops out.
    ownCities_.clear();
    for (const CFamilyCityFightCityInfo& city : cities_) {
        const auto* row = CityFightCityTableData::getById(city.cityId);
        const auto cell = onMap_.find(city.cityId);
        // Only cities that initData() has placed are updated; one that is new in this reply gets
        // no cell.
        if (!row || cell == onMap_.end() || !cell->second) continue;
        if (city.ownerState == citywar::OwnGuild) ownCities_[row->id] = row->picture;
        cell->second->showHolder(city, *row);
    }
}

void Siegelord_BIgMap_TopTime::showPhase() {
    signs_.show(false);
    // The button to the military office is there only while the war has a phase.
    zhengduo->setVisible(war().cityFightPhase != citywar::NoWar);
    // The mark depends on the phase as well as on the declared city, so a new phase redraws it.
    markTarget();
}

void Siegelord_BIgMap_TopTime::markTarget() {
    for (const auto& [id, cell] : onMap_)
        if (cell) cell->mark();
}

bool Siegelord_BIgMap_TopTime::moveView(int city, bool slowly) {
    // An id that is not on the map, such as 0 for no city, ends here.
    const auto* row = onMap_.contains(city) ? CityFightCityTableData::getById(city) : nullptr;
    if (!row) return false;
    const Size view = Map->getViewSize();
    // The offset is the negated corner of the view, held so that no edge of the land comes into
    // sight. With a view 1000 wide and a city at x 2200, the corner would be 1700; it is held at
    // 1400, so the offset is -1400. If the view is larger than the land, max() keeps the upper
    // bound at 0, as std::clamp needs bounds in order.
    const auto held = [](float at, float room) { return -std::clamp(at, 0.f, std::max(room, 0.f)); };
    const Point offset{held(float(row->x) - view.width / 2, land.width - view.width),
                       held(land.height - float(row->y) - view.height / 2, land.height - view.height)};
    if (slowly) Map->runAction(NewScrollViewMoveTo::create(0.4f, offset));
    else Map->setContentOffset(offset);
    return true;
}

// The city that matters most to the player just now.
void Siegelord_BIgMap_TopTime::showFirst() {
    const RoleCityWar& now = war();
    const int own = ownCities_.empty() ? 0 : ownCities_.begin()->first;
    // The first of these that stands on the map wins: with 0, 0, 12 and own city 5, the view opens
    // on 12. It jumps there, as there is no earlier place to slide from.
    for (const int city : {now.siegeCityId, now.cityFightSignedCityId, now.cityFightDeclaredCityId, own})
        if (moveView(city, false)) return;
    // With none of them the middle of the land is shown: a view 1000 wide gets the offset (1000 -
    // 2400) / 2 = -700.
    const Size view = Map->getViewSize();
    Map->setContentOffset({(view.width - land.width) / 2, (view.height - land.height) / 2});
}

void SiegeMapCity::show(const CFamilyCityFightCityInfo& info, const CityFightCityTableData& row) {
    id_ = row.id;
    // Without a picture the button keeps the image it has.
    if (Sprite* icon = Sprite::create(row.icon)) city->setNormalImage(icon);
    banner->show(info, row);
    constexpr int crossedSwords = 960009;
    // The sign is added once, and mark() then only shows or hides the node that holds it.
    if (Node* sign = SpineMaker::createSpine(crossedSwords)) target->addChild(sign);
}

void SiegeMapCity::mark() {
    // The declared city may still be set when the war is not running, so the phase is checked too.
    target->setVisible(citywar::isRunning(war().cityFightPhase) && id_ == war().cityFightDeclaredCityId);
}

void Siegelord_Defense_InfoCCB3::show(const CFamilyCityFightCityInfo& info, const CityFightCityTableData& row) {
    flag->show(info.flagWord, info.guildExp);
    // Must follow show(), which makes the level visible again whenever it finds one.
    flag->hideLevel();
    CityName->setString(info.guildName);
    CityName2->setString(titleOf(row));
}

void Siegelord_BIgMap_TopTime2::show(int seconds) {
    setVisible(true);
    // The end is a moment of the server's clock, so the count does not depend on the clock of the
    // device. When it is reached, the sign hides itself.
    countdown(*timeTwo, TimeOffSetManager::getServerUTCSecond() + seconds, clockText, {this, &Self::hide});
}

// ---- The strip

void Siegelord_BIgMap_TopTime::addStrip(const std::map<int, std::string>& cities, float y) {
    // An open strip goes first, so that two never lie over each other.
    hideStrip();
    auto* strip = Siegelord_BIgMap_ScrollView::createInstance();
    strip->setPositionY(y);
    addChild(strip, 10);
    strip->show(cities);
    strip_ = strip;
}

void Siegelord_BIgMap_TopTime::hideStrip() {
    // Once removed, the strip is gone unless something else holds it, and strip_ is then empty;
    // CityClick() takes that as closed.
    if (strip_) strip_->removeFromParent();
}

void Siegelord_BIgMap_ScrollView::show(const std::map<int, std::string>& cities) {
    std::vector<std::pair<int, int>> order;    // the greatest first
    // The level is negated so that plain sorting puts the highest first, and equal levels go by
    // id. Cities 4, 7 and 9 with levels 1, 3 and 3 come out as 7, 9, 4. A city without a row is
    // left out.
    for (const auto& [id, picture] : cities)
        if (const auto* row = CityFightCityTableData::getById(id)) order.emplace_back(-row->level, id);
    std::ranges::sort(order);
    // The camp leads the strip, so even a guild without a city has one cell.
    std::vector<int> cells{0};
    for (const auto& [level, id] : order) cells.push_back(id);
    fillList<Siegelord_Defense_InfoCCB1>(*Map2, cells, &Siegelord_Defense_InfoCCB1::show, {.flow = Flow::Across});
}

void Siegelord_Defense_InfoCCB1::show(int cityId) {
    static constexpr const char* levels[] = {"SIEGELORD_CITY_LV_NAME_1_1", "SIEGELORD_CITY_LV_NAME_2_1",
                                             "SIEGELORD_CITY_LV_NAME_3_1"};
    city_ = cityId;
    // The camp's 0 is expected to find no row; a missing row is what draws a cell as the camp.
    const auto* row = CityFightCityTableData::getById(cityId);
    // Level and rank make sense for a city only. The casts give the list one common type.
    for (Node* node : {&*Lv, static_cast<Node*>(&*lblPlayerLv), static_cast<Node*>(&*chengwei)}) node->setVisible(row);
    CityName->setString(row ? row->name : textOf("SIEGELORD_CITY_JUNTUANDAYING"));
    if (Sprite* picture = Sprite::create(row ? row->picture : "UI/city/bigCamp-a.png")) spPlayerIcon->setNormalImage(picture);
    if (!row) return;
    lblPlayerLv->setString("%d", row->level);
    // A level of 0 wraps round to a huge index, so one comparison bars levels too low and too
    // high. Level 3 takes the last text; level 4 leaves the label as it was.
    if (const size_t level = size_t(row->level) - 1; level < std::size(levels)) chengwei->setString(textOf(levels[level]));
}

void Siegelord_Defense_InfoCCB1::iconcallback() {
    // A city moves the map beneath through the broadcast, which scrollTo() hears; the camp is
    // entered by a request to the server.
    if (city_) return broadcast(warCitySought, city_);
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{}, {.wait = true});
}

// ---- What each tap does

void SiegeMapCity::enter() {
    if (!warRuns()) return;
    if (auto* map = shownScreen<Siegelord_BIgMap_TopTime>()) map->hideStrip();
    // RankListClick() sends the same kind of request without a city; the id tells the replies of
    // the two apart.
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{id_}, {.wait = true, .id = MessageId::CityWarCity});
}

void Siegelord_BIgMap_TopTime2::liukongClick() {
    // The sign goes at the first tap, even if time is left.
    hide();
    mainScene().enterSiegelordLiuKouAnimation();
}

void Siegelord_BIgMap_TopTime::infoClick() {
    constexpr int wholeWar = 1;
    hideStrip();
    mainScene().enterSiegelordHelp(wholeWar);
}

void Siegelord_BIgMap_TopTime::leaveClick() {
    // Forgotten on leaving, as showFirst() would otherwise prefer this city when the map is next
    // built.
    war().siegeCityId = 0;
    mainScene().enterMainPage(false, true);
    mainScene().enterContestPvpChooseLayerRequest();
}

void Siegelord_BIgMap_TopTime::CityClick() {
    // The same button opens and closes the strip.
    if (strip_) hideStrip();
    else mainScene().enterSiegelordScrollView(ownCities_, 0);
}

void Siegelord_BIgMap_TopTime::ShopClick() {
    hideStrip();
    mainScene().enterSiegelordShop();
}

void Siegelord_BIgMap_TopTime::RankListClick() {
    hideStrip();
    // No city is named here, and the id marks the reply as one for the ranks.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{}, {.wait = true, .id = MessageId::CityWarRanks});
}

void Siegelord_BIgMap_TopTime::gaishuClick() {
    if (!warRuns()) return;
    hideStrip();
    mainScene().enterSiegelord_Bigmap_ChengchiInfo(cities_);
}

void Siegelord_BIgMap_TopTime::RankClick() {
    if (!warRuns()) return;
    hideStrip();
    mainScene().enterSiegelordJunxian();
}

void Siegelord_BIgMap_TopTime::MissionClick() {
    // The war is checked before the strip is hidden, so a refused tap leaves the strip open. The
    // other buttons with this check keep the same order.
    if (!warRuns()) return;
    hideStrip();
    mainScene().enterSiegelordTask(war().cityFightTasks);
}

// The military office opens over the camp.
void Siegelord_BIgMap_TopTime::zhengduoClick() {
    if (!warRuns()) return;
    hideStrip();
    // The camp is asked for first, since the office is to lie over it; the two requests must keep
    // this order.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{}, {.wait = true});
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST{}, {.wait = true});
}

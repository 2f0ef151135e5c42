// The campaign's screen: the map of one chapter, in normal or elite mode. Battles start here, and end here.
#include "Classes/GameMain/Pve/Campaign/ChoosePveLayer.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/Pve/Campaign/ChapterCCB.h"
#include "Classes/GameMain/Pve/Campaign/Corners.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/StarCorner.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/Pve/Campaign/prompts.h"
#include "Classes/GameMain/kit/Dialogs/Clouds.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"

// Holds at most one map, for one chapter and one mode. setMode drops it and setChapter loads it
// again, so a change of mode calls them in that order. A tap on a city either opens its panel or
// makes the rider walk there, and the panel then opens on arrival. startFightCallback notes in
// winCheck_ whether the gate was still without stars; after the battle, Refresh uses that note
// once to celebrate a won city and lead on to the next.
class ChoosePveLayer : public Screen<ChoosePveLayer> {
public:
    static void describe(Spec& s) {
        s.file("PveGateLayer")
            .click("menuCallbackNormalLv", &Self::menuCallbackNormalLv)
            .click("menuCallbackEliteLv", &Self::menuCallbackEliteLv, "jingyingguan")
            .click("worldMapSelector", &Self::worldMapSelector)
            .reply(&Self::reset)
            .hear(chapterTipsChanged, &Self::refreshMap)
            .hear(roleComplete, &Self::Refresh)
            .hear(shareClosed, &Self::goOnSharing)
            .hear(friendsRankSeen, &Self::resume);
    }
    void show(bool elite);
    void setVisible(bool) override;
    void enableGuide() override;
    void onEnterTransitionDidFinish() override;

    bool isElite() const { return elite_; }
    void SetChapter(int chapter, bool elite);
    void enterPveLv(bool elite);
    void EnterLv(int campaign, int gate, bool elite);
    void showCityMenuPveAfter();
    void showCityMenuCondition();
    void enterShowCity() { showCityMenu(reachedCity_); }
    void startFightCallback(int campaign, int gate);
    void showPveStar() { starCorner->showPveStar(prompt_ == Prompt::None); }
    void showIdleData(bool withWeekCard) { idleCorner->showIdleData(withWeekCard); }
    void goOnSharing();

private:
    void loaded() override;
    void setMode(bool elite);
    void setChapter(int campaign);
    void reset(const STRUCT_NS_PVE_SYNC&);
    void tryRefresh();
    bool share();
    void resume();
    void Refresh();
    void refreshMap();
    void centerOn(Point onMap, float seconds);
    void updateHero();
    bool hasJustWonCity() const { return winCheck_ && isClear(campaign_, elite_); }
    void onWinCityCallback();
    void showNewCity(int campaign);
    void beginChapter(int campaign);
    void menuCallbackNormalLv();
    void menuCallbackEliteLv();
    void worldMapSelector();
    void selectCityCallback(int city);
    void arriveCityCallback(int city);
    void showCityMenu(int city);
    void endHunt();

    enum class Prompt { None, Other, Offer } prompt_{};    // what has popped up in this visit
    bool elite_ = false;
    bool winCheck_ = false;    // the last battle was for a gate without stars
    // campaign_ is the one last shown or fought, which hasJustWonCity tests. reachedCity_ is where
    // the rider last arrived or what SetChapter chose, and enterShowCity opens it.
    int campaign_ = 0, reachedCity_ = 0;
    int huntedIn_ = 0;    // the campaign to which a hunt for an item leads
    // m_Content is given the map as its container. This pointer is empty after setMode and
    // whenever no map could be loaded, so it is tested before use.
    Weak<ChapterCCB> map_;
    BIND(NewScrollView, m_Content)
    BIND(MenuBiaoQian, modeTabs)
    BIND(Label, lblChTitle)
    BIND(Node, SpineNode)
    BIND(StarCorner, starCorner)
    BIND(IdleCorner, idleCorner)
    BIND(ArtifactCorner, artifactCorner)
    BIND(FindCorner, findCorner)
};
SCREEN(ChoosePveLayer)

// ---- How it opens

static ChoosePveLayer* chapterMap() { return mainScene().live<ChoosePveLayer>(); }
// Null while the screen is hidden, so the calls that go through it do nothing then. Starting a
// battle, the stars and the idle corner go through chapterMap instead and also reach a hidden
// screen.
static ChoosePveLayer* shownChapterMap() { return chapterMap() && chapterMap()->isVisible() ? chapterMap() : nullptr; }

void GameMainScene::enterPveLayer(bool elite) {
    if (auto* s = page<ChoosePveLayer>()) {
        setCurrentLayerState(Page::Campaign);
        showBar(true);
        s->show(elite);
        runEnterActionByBlackLayer();
        checkTaskCompleteState();
    }
}

void GameMainScene::showCityMenuPveAfter() {
    if (auto* s = shownChapterMap()) s->showCityMenuPveAfter();
}
void GameMainScene::showCityMenuCondition() {
    if (auto* s = shownChapterMap()) s->showCityMenuCondition();
}
void GameMainScene::enterPveByCamp(int campaignId, int gateIndex) {
    if (auto* s = chapterMap()) s->startFightCallback(campaignId, gateIndex);
}
void GameMainScene::showPveStar() {
    if (auto* s = chapterMap()) s->showPveStar();
}
void calls::showIdleCorner(bool withWeekCard) {
    if (auto* s = chapterMap()) s->showIdleData(withWeekCard);
}
void calls::showNewestGate(bool elite) {
    if (auto* s = shownChapterMap()) s->enterPveLv(elite);
}
void calls::showNewestCity() { mainScene().showCityMenuCondition(); }
void calls::showReachedCity() {
    if (auto* s = shownChapterMap()) s->enterShowCity();
}
void calls::enterCampaignGate(int campaign, int gate, bool elite) {
    if (auto* s = shownChapterMap()) s->EnterLv(campaign, gate, elite);
}
void calls::enableChapterGuide() {
    if (auto* s = shownChapterMap()) s->enableGuide();
}
Node* calls::chapterMapButton(const std::string& name) {
    int first = 1;
    return chapterMap() ? NodeNameLayer::getNodeByName(chapterMap(), name, first) : nullptr;
}

bool showsEliteChapters() { return chapterMap() && chapterMap()->isElite(); }
bool mayFightElite() {
    return FunctionInterface::isReached(FunctionInterface::getOpenCampGateByBuildingType(Building::EliteCampaign), true);
}
void showChapter(int chapter, bool elite) {
    if (auto* s = shownChapterMap()) s->SetChapter(chapter, elite);
}

void onClosePveRewardLayer() {
    if (auto* s = shownChapterMap()) s->goOnSharing();
}

// The guide must be allowed again before enableChapterGuide can go on with it. A feature opened by
// the new level comes first and ends the call; the recharge offer comes last, and not while a
// guide is showing.
void calls::closePlayerLeverUPUI() {
    role<RoleCampaign>().levelUpNoticePending = false;
    role<RoleTutorial>().m_CanGuild = true;
    if (mainScene().checkLevelOpenAction()) return;
    enableChapterGuide();
    if (!NodeNameLayer::isGuideLayerVisible(chapterMap())) offerFirstRecharge();
}

void ChoosePveLayer::loaded() {
    constexpr int eliteRim = 307;
    addFigure(*SpineNode, eliteRim);
    setMode(false);
    every(0.2f, &Self::updateHero);
}

// A refused switch to elite leaves the mode as it was. A map kept from the last visit is shown
// again; a new one is loaded at the newest gate just when there is none.
void ChoosePveLayer::show(bool elite) {
    if (elite) menuCallbackEliteLv();
    if (!map_) setChapter(newestGate(elite_).campaign);
    if (map_) playChapterMusic(map_->chapter());
    // The tests run from left to right and stop at the first that holds, so no offer is made on
    // top of a level-up, a guide or a share. prompt_ must be settled before setVisible, because
    // that can run tryRefresh, which adds the month card offer if prompt_ is None.
    if (openPlayerLeverUPUI() || isGuideLayerVisible(this) || isShareAsked()) prompt_ = Prompt::Other;
    else prompt_ = offerFirstRecharge() || offerSevenDays() ? Prompt::Offer : Prompt::None;
    setVisible(true);
    artifactCorner->initShenQi();
    findCorner->refresh();
}

// Off the stage the refresh is left to onEnterTransitionDidFinish. The clean-up at the end runs
// just when a visible screen is hidden, so hiding it twice doesn't repeat it.
void ChoosePveLayer::setVisible(bool on) {
    const bool was = isVisible();
    Screen::setVisible(on);
    if (map_) map_->setBGShow(on);
    if (on && isOnStage()) tryRefresh();
    if (on || !was) return;
    starCorner->settle();
    if (map_) map_->halt();
    endHunt();
}

// Sweeps are plain ones again.
void ChoosePveLayer::endHunt() {
    huntedIn_ = 0;
    role<RoleScreens>().farmedItem = role<RoleScreens>().farmedTributeItem = 0;
}

// A city that is being celebrated takes no tap.
void ChoosePveLayer::enableGuide() {
    if (!hasJustWonCity() && !(map_ && map_->state() == RoadMap::State::Celebrating)) Screen::enableGuide();
}

// After a battle it is opened before its scene is back.
void ChoosePveLayer::onEnterTransitionDidFinish() {
    Screen::onEnterTransitionDidFinish();
    if (!isVisible()) return;
    if (map_) playChapterMusic(map_->chapter());
    // The exchange clears the flag as it reads it, so the tips come once for a levelled hero.
    if (std::exchange(role<RoleCampaign>().heroLevelledUp, false)) mainScene().popTipsAfterUnlockRelation();
    tryRefresh();
    enableGuide();
}

// When share has put up a pop-up, Refresh waits: closing the pop-up leads to goOnSharing or
// resume, and winCheck_ stays set until then. The broadcast comes back to this screen too, as
// refreshMap.
void ChoosePveLayer::tryRefresh() {
    if (prompt_ == Prompt::None && offerSuperMonthCard()) prompt_ = Prompt::Offer;
    if (!share()) Refresh();
    broadcast(chapterTipsChanged);
}

// The second share is tried just when the first has nothing to show, so one call doesn't open
// both. Chapter 0 stands for no map.
bool ChoosePveLayer::share() { return shareChapterClear(map_ ? map_->chapter() : 0) || shareFriendsRank(); }

void ChoosePveLayer::goOnSharing() {
    if (!share()) resume();
}

void ChoosePveLayer::resume() {
    role<RoleTutorial>().m_CanGuild = true;
    enableGuide();
    Refresh();
}

// The server has replaced all progress.
void ChoosePveLayer::reset(const STRUCT_NS_PVE_SYNC&) {
    winCheck_ = false;
    setMode(elite_);
    if (!isVisible()) return;
    setChapter(newestGate(elite_).campaign);
    Refresh();
}

// When campaignToShow gives 0, mode and map stay as they are. Otherwise the city is noted as
// reached without a walk, so that showReachedCity can open it afterwards.
void ChoosePveLayer::SetChapter(int chapter, bool elite) {
    const int campaign = campaignToShow(chapter, elite);
    if (!campaign) return;
    setMode(elite);
    setChapter(campaign);
    reachedCity_ = cityOf(campaign);
}

void ChoosePveLayer::enterPveLv(bool elite) {
    setMode(elite);
    setChapter(newestGate(elite).campaign);
}

void ChoosePveLayer::EnterLv(int campaign, int gate, bool elite) {
    // Campaign 5 in normal mode needs campaign 4 clear. In elite mode it needs campaign 4 clear in
    // elite and campaign 5 itself clear in normal. Campaign 1 needs nothing before it.
    const bool reached = campaign <= 1 || (isClear(campaign - 1, elite) && (!elite || isCampaignClear(campaign)));
    if (cityOf(campaign) < 0 || !reached) return;
    winCheck_ = false;    // a lost battle may have led here
    setMode(elite);
    setChapter(campaign);
    // Set before showCityMenu, which ends the hunt when the campaign it opens isn't this one.
    // While it is set, Refresh doesn't choose the newest gate in the panel, so the gate chosen
    // below stays.
    huntedIn_ = campaign;
    showCityMenu(cityOf(campaign));
    if (!elite) chooseGateInPanel(gate);
}

// A panel would take the place of an offer, and hide the celebration of a city.
void ChoosePveLayer::showCityMenuPveAfter() {
    if (!isGuidePass() || elite_ || !map_ || prompt_ == Prompt::Offer) return;
    if (hasJustWonCity() || map_->state() == RoadMap::State::Celebrating) return;
    if (map_->chapter() == newestGate(false).chapter) showCityMenu(cityOf(campaign_));
}

// Puts the rider at the newest normal city at once and opens no panel. placeAt is needed although
// setChapter has run, because setChapter places the rider just on a freshly loaded map.
void ChoosePveLayer::showCityMenuCondition() {
    if (!isGuidePass() || elite_ || isCornerGuided() || role<RoleGuides>().m_bIsJingYingGuide) return;
    setChapter(newestGate(false).campaign);
    if (!map_) return;
    map_->placeAt(cityOf(campaign_));
    map_->markNewCity(-1);
    centerOn(map_->getHeroPosition(), 0);
}

// ---- How it draws itself

// Drops the map, which is made for one mode.
void ChoosePveLayer::setMode(bool elite) {
    elite_ = elite;
    if (elite) calls::forgetOpening(Building::EliteCampaign);
    if (map_) map_->halt();
    map_ = nullptr;
    m_Content->setContainer(Node::create());
    SpineNode->setVisible(elite);
    modeTabs->defaultSelect(elite, false);
}

// Takes a campaign and finds its chapter in the table. A map of the same chapter is kept with the
// rider where he stands; a mode change can't be missed by this, since setMode has dropped the old
// map. A campaign without a city changes nothing, and a map that can't be loaded leaves the
// present one up.
void ChoosePveLayer::setChapter(int campaign) {
    const CrashFuncTracer trace("ChoosePveLayer::setChapter");
    const int city = cityOf(campaign);
    if (city < 0) return;
    campaign_ = campaign;
    const int chapter = PveCampaignTableData::getById(campaign)->chapterId;
    if (!map_ || map_->chapter() != chapter) {
        ChapterCCB* map = ChapterCCB::loadChapterMap(chapter, elite_);
        if (!map) return;
        if (map_) map_->halt();
        map_ = map;
        starCorner->setMap(map);
        map->onCityTapped = {this, &Self::selectCityCallback};
        map->onArrived = {this, &Self::arriveCityCallback};
        m_Content->setContainer(map);
        // The rider is placed first, because the view is centred on his position.
        map->placeAt(city);
        centerOn(map->getHeroPosition(), 0);
    }
    refreshMap();
}

void ChoosePveLayer::refreshMap() {
    if (!map_) return;
    lblChTitle->setString(PveChapterTableData::getById(map_->chapter())->name);
    map_->refresh();
}

void ChoosePveLayer::Refresh() {
    const CrashFuncTracer trace("ChoosePveLayer::Refresh");
    // Read before winCheck_ is cleared, so a win is celebrated once, however many refreshes
    // follow. The map is refreshed before ShowWin starts.
    const bool won = hasJustWonCity();
    winCheck_ = false;
    refreshMap();
    if (!huntedIn_) chooseNewestGateInPanel();
    showPveStar();
    showIdleData(false);
    if (!won || !map_) return;
    Sound::playSound("Sound/nextchengchi.ogg");
    map_->ShowWin({this, &Self::onWinCityCallback});
}

// Runs when the celebration is over. If the newest gate is still in campaign_, there is nowhere to
// lead on to. Within the same chapter, or in elite mode, the new city is shown directly. A new
// normal chapter is announced: the map is swapped while the clouds cover it, and the panel opens
// as they part.
void ChoosePveLayer::onWinCityCallback() {
    const GatePlace next = newestGate(elite_);
    if (next.campaign == campaign_ || !map_) return;
    const bool sameMap = next.chapter == map_->chapter();
    if (!sameMap && !isVisible()) setMode(elite_);    // the next visit loads it: its music isn't for another screen
    else if (sameMap || elite_) showNewCity(next.campaign);
    else
        announceChapter(next.chapter, {this, [next](Self* s) { s->showNewCity(next.campaign); }},
                        {this, [next](Self* s) { s->beginChapter(next.campaign); }});
}

// Within the same chapter the rider stays behind and the new city is just marked, with the view
// gliding there in half a second. On a new map, setChapter has already put him at the city.
void ChoosePveLayer::showNewCity(int campaign) {
    constexpr int besideTheFirst = 2;    // so the map needn't move
    setChapter(campaign);
    if (!map_) return;
    map_->markNewCity(cityOf(campaign));
    const Node* city = map_->cityButton(map_->newCity());
    if (city && campaign != besideTheFirst) centerOn(city->getPosition(), 0.5f);
    enableGuide();
}

void ChoosePveLayer::beginChapter(int campaign) {
    showCityMenu(cityOf(campaign));
    // While RV_GUIDE is above 0 the guide is left alone here; otherwise it is allowed again and
    // continues over the panel just opened.
    if (Role::self()->GetRoleValue(RV_GUIDE) > 0) return;
    role<RoleTutorial>().m_CanGuild = true;
    enableGuide();
}

// Needs a map: callers test map_ first or have just set it.
void ChoosePveLayer::centerOn(Point onMap, float seconds) { map_->center(*m_Content, onMap, seconds); }

void ChoosePveLayer::updateHero() {
    if (map_) map_->followRider(*m_Content);
}

// ---- What each tap does

void ChoosePveLayer::menuCallbackNormalLv() {
    Sound::stopAllSound();
    // A tap on the mode already shown keeps the map and its position.
    if (elite_) enterPveLv(false);
}

void ChoosePveLayer::menuCallbackEliteLv() {
    Sound::stopAllSound();
    if (mayFightElite() && !elite_) enterPveLv(true);
    // Puts the tabs back on the mode really shown, since the tap may have been refused.
    modeTabs->defaultSelect(elite_, false);
}

void ChoosePveLayer::worldMapSelector() {
    if (!map_ || map_->state() == RoadMap::State::Celebrating) return;
    map_->halt();
    // The chapter is copied now, because the map may be gone when the clouds have closed. By then
    // the screen may be hidden too, and the world map isn't opened.
    passClouds({this, [chapter = map_->chapter()](Self* s) {
                    if (s->isVisible()) mainScene().enterPveWorldMap(chapter);
                }});
}

// Closed cities get a message that depends on whether the normal campaign is what's lacking. A
// city already cleared opens its panel at once, unless it is the newest one; to that, or to one
// not yet cleared, the rider walks, and arriveCityCallback goes on from there.
void ChoosePveLayer::selectCityCallback(int city) {
    if (!map_ || map_->state() == RoadMap::State::Celebrating) return;
    const int campaign = map_->campaignAt(city);
    if (!isCityOpen(campaign, elite_)) {
        toast(elite_ && !isCampaignClear(campaign) ? "PVE_CITY_NORMAL_NOT_CLEAR" : "PVE_CITY_NOT_OPEN");
        return;
    }
    if (!levelFrom(PveCampaignTableData::getById(campaign)->level)) return;
    if (isCampaignClear(campaign) && campaign != newestGate(elite_).campaign) {
        map_->halt();
        showCityMenu(city);
        return;
    }
    if (map_->newCity() == city) map_->markNewCity(-1);
    map_->walk(city);
}

void ChoosePveLayer::arriveCityCallback(int city) {
    reachedCity_ = city;
    const GuideTableData* step = !elite_ && isGuideLayerVisible(this) ? GuideManager::getInstance()->getRuningData() : nullptr;
    // Cities count from 0 and their names from 1, so city 0 is "menuCity1". If the guide waits for
    // this very city, the guide goes on in place of the panel.
    if (step && step->target == format("menuCity%d", city + 1)) {
        role<RoleTutorial>().m_bEnterCityPlot = true;
        enableGuide();
    } else {
        showCityMenu(city);
    }
}

void ChoosePveLayer::showCityMenu(int city) {
    // Without a map the campaign is 0. Opening any campaign but the hunted one ends the hunt, so
    // its item no longer counts for sweeps.
    const int campaign = map_ ? map_->campaignAt(city) : 0;
    if (!isVisible() || !isCityOpen(campaign, elite_)) return;
    campaign_ = campaign;
    if (campaign != huntedIn_) endHunt();
    if (elite_) mainScene().enterPveElite(campaign);
    else mainScene().enterPveNormal(campaign);
}

// Checks the table rows first, as the later tests read them. Stamina comes last because a shortage
// opens a pop-up, which would be pointless for a gate that can't be fought anyway.
static bool mayStart(int campaign, int gate, bool elite) {
    if (!PveCampaignTableData::getById(campaign)) {
        logError("campaign", "camp not found,can not start ,m_iCampaign=%d", campaign);
        return false;
    }
    if (!gateOf(campaign, gate, elite)) {
        logError("campaign", "invalid iLvIndex=%d", gate);
        return false;
    }
    if (elite && eliteFightsLeft(campaign) <= 0) {
        tellEliteLimit();
        return false;
    }
    // Gate 2 of campaign 4 needs campaign 3 clear and a star at gate 1; gate 0 needs just the
    // campaign before. Elite fights skip this test.
    const bool reached = (campaign <= 1 || isCampaignClear(campaign - 1)) && (gate == 0 || starsOf(campaign, gate - 1, false));
    return (elite || reached) && hasStamina(gateOf(campaign, gate, elite)->stamina);
}

void ChoosePveLayer::startFightCallback(int campaign, int gate) {
    const CrashFuncTracer trace("ChoosePveLayer::startFightCallback");
    if (mainScene().bFighting || !mayStart(campaign, gate, elite_)) return;
    // Must be read before the battle, which may bring the first stars. setChapter then makes this
    // campaign_, the one hasJustWonCity tests on return.
    winCheck_ = starsOf(campaign, gate, elite_) == 0;
    setChapter(campaign);
    startBattleAt(campaign, gate, elite_);
}

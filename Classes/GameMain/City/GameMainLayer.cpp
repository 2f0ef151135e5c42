/*
 * Runs the city page: it builds the scrolling ground with its buildings, sends taps on the buttons
 * above it to their screens, and points at buttons for the tutorial. An opening building goes from
 * playOpenSpine() through the animation's callback to endOpening() and locateButton(), with
 * openingButton_ and guideKey_ carrying its data across these steps. Touches are locked while the
 * animation plays. The GameMainScene functions at the end let other screens ask something of the
 * city; they look up the live page when they run.
 */
#include "Classes/GameMain/City/GameMainLayer.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/City/TaskBars.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/NS_Library/Scene.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/timehero.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

SCREEN(GameMainLayer)

// Buttons that only lead to a screen.
using Opener = void (GameMainScene::*)();
// A row's index is registered with its selector in describe() and comes back as the argument of
// enter(), so rows can be added or reordered without touching either.
static constexpr std::pair<const char*, Opener> plain[] = {
    {"firstRechargeClick", &GameMainScene::enterFirstRechargeLayer},
    {"sumRechargeClick", &GameMainScene::enterSumRechargeLayer},
    {"SalePackClick", &GameMainScene::enterSalePackClickLayer},
    {"MissionClick", &GameMainScene::enterActicityMissionMain},
    {"HolidayClick", &GameMainScene::enterActivityHoliday},
    {"FreeVIPBtnClick", &GameMainScene::enterAct_freeVIP},
    {"PvpTopBattleClick", &GameMainScene::enterPvpTopBattleLayerReq},
    {"menuCallbackPveNew", &GameMainScene::OpenNewPveCityFight},
    {"gemstoneBagSelector", &GameMainScene::enterGemMainBag},
    {"menuCallbackGoldPalace", &GameMainScene::OpenGoldPalace},
    {"guoqingClick", &GameMainScene::enterNationalDay},
};

// One handler may serve several selectors. Both cards end in monthCardClick(), and greatGift()
// tells its two buttons apart by the event type registered with them.
void GameMainLayer::describe(Spec& s) {
    s.file("MainMenu")
        .click("huodongClick", &Self::huodongClick, "huodongBtn")
        .click("LimitActBtnClick", &Self::LimitActBtnClick, "LimitActBtn")
        .click("clubVipClick", &Self::clubVipClick, "clubVip")
        .click("foundationClick", &Self::foundationClick)
        .click("ClubSSRClick", &Self::ClubSSRClick, "ClubSSR")
        .click("mallClick", &Self::mallClick)
        .click("mailClick", &Self::mailClick, "miMail")
        .click("renwuClick", &Self::renwuClick, "jiangliBtn")
        .click("MainRechargeClick", &Self::MainRechargeClick, "MainRecharge")
        .click("monthCardClick", &Self::monthCardClick, "monthCard")
        .click("foreverCardClick", &Self::monthCardClick, "foreverCard")
        .click("Vip7Click", &Self::VipClick, "Vip7")
        .click("7daysClick", &Self::daysClick, "7days")
        .click("OnHeroDevelopBtnClick", &Self::greatGift, "herodevelop_btn", EventType::HeroDevelopment)
        .click("OnWeaponDevelopBtnClick", &Self::greatGift, "weapondevelop_btn", EventType::WeaponDevelopment)
        .hear(::eventChanged, &Self::eventChanged)
        .hear(tasksChanged, &Self::fillTaskBars)
        .hear(onlineVipChanged, &Self::timeUpdate);
    // "A" gives the selector "VipAClick", and so on to "VipHClick". They share one handler, which
    // tells the buttons apart by their tags.
    for (const char* level : {"A", "B", "C", "D", "E", "F", "G", "H"})
        s.click(format("Vip%sClick", level).c_str(), &Self::VipClick);
    for (int i = 0; i < int(std::size(plain)); ++i) s.click(plain[i].first, &Self::enter, {}, i);
    for (const char* idle : {"Huodong1BtnHandler", "Huodong2BtnHandler", "mingjiangClick", "menuBrotherComeBtn"})
        s.click(idle, &Self::none);    // hidden buttons, which do nothing
}

// ---- The city under the buttons

constexpr float cityWidth = 1272;
constexpr float cityStart = -291;    // no name of a building lies under the buttons on the right

void GameMainLayer::loaded() {
    // Negative orders keep the background and the scrolling city below children of order 0, with
    // the background lowest.
    backImg->setZOrder(-2);
    moveScroll->setZOrder(-1);
    insertClassName(&*Main_Task, "MainUI_task");
    buildCity();
    addEvents();

    // Without the spine, openSpine_ and backdrop_ stay empty, and playOpenSpine() skips the
    // animation but still ends the opening.
    if (stage::SkeletonNode* spine = SpineMaker::createSpine(413, SpineMaker::Idle::None)) {
        const Size window = stage::director().getWinSize();
        spine->setPosition(window.width / 2, window.height / 2);
        spine->setVisible(false);
        spine->setCompletion({this, &GameMainLayer::openSpineCallBack});
        addChild(spine, 100);
        openSpine_ = spine;
        // Starts fully transparent, one order below the spine at 100, so that it darkens the page
        // but not the animation.
        ColorLayer* backdrop = ColorLayer::create(black, 0);
        addChild(backdrop, 99);
        backdrop_ = backdrop;
    }
    // Called once by hand, so that the gift's button is right before the timer first ticks.
    timeUpdate();
    every(1, &Self::timeUpdate);
}

void GameMainLayer::buildCity() {
    logInfo("city", "GameMainLayer::initLoader()");
    auto* ground = stage::ParallaxNode::create();
    moveScroll->setContainer(ground);
    moveScroll->setTouchPriority(-256);
    // The callback uses ground by reference, so it has to run before buildCity() returns. Its
    // share becomes the horizontal parallax ratio of the buildings, while the vertical one stays
    // 1.
    NS::addSceneLayers(*ground, "MainMoveNode/Main", [&](float share) {
        buildings_ = MainMoveButton::createInstance();
        ground->addChild(buildings_.get(), 1, {share, 1}, {});
    });
    // The content is as high as the view itself, which leaves the city to scroll sideways.
    ground->setContentSize({cityWidth, moveScroll->getViewSize().height});
    setMoveScroll();
}

void GameMainLayer::setMoveScroll() {
    if (Node* ground = moveScroll->getContainer()) ground->setPositionX(cityStart);
}

// The offset is the wanted place in the view minus the node's own place on the ground. A building
// at 500 that shall appear at 320 gives 320 - 500 = -180. The vertical offset stays as it is.
void GameMainLayer::setMoveScrollPos(const Node& there, float x) {
    moveScroll->setContentOffsetNew({x - there.getPositionX(), moveScroll->getContentOffset().y});
}

void GameMainLayer::refreshOpenBuilding() {
    if (buildings_) buildings_->refreshBtnOpen();
    refreshDots();
}

// The bars are bound as plain nodes, so the cast finds out whether one is a TaskBar; a node of
// another type is passed over.
void GameMainLayer::fillTaskBars() {
    for (Node* bar : {&*Main_Task, &*Main_TaskStep})
        if (auto* tasks = dynamic_cast<TaskBar*>(bar)) tasks->setData();
}

// The bars are screens of their own and need their own call. One that is hidden is skipped, so the
// guide isn't started on something the player can't see.
void GameMainLayer::enableGuide() {
    Screen::enableGuide();
    for (Node* bar : {&*Main_Task, &*Main_TaskStep})
        if (auto* screen = dynamic_cast<NodeNameLayer*>(bar); screen && screen->isVisible()) screen->enableGuide();
}

// The task bars are filled before enableGuide(), because that asks whether they are visible.
void GameMainLayer::Show() {
    if (buildings_) buildings_->setVisible(true);
    MainOtherbtn->show();
    fillTaskBars();
    enableGuide();
    mainScene().showPlayTimeNotice(getParent());
}

void GameMainLayer::reveal() {
    setVisible(true);    // the task bars follow, as far as they have a task
}

// ---- The gift for being online so long

void GameMainLayer::timeUpdate() {
    // Seconds until the gift is due, by the server's time. A gift due at 1000 leaves 60 at 940, so
    // the countdown shows; from 1000 on the value is 0 or less and the tip takes its place.
    const int left = int(onlineGiftTime() - TimeOffSetManager::getServerUTCSecond());
    NodeFreeVIP->setVisible(role<RoleShops>().onlineVipTime && !role<RoleShops>().onlineVip.taken && isGuidePass());
    Tip_freeVIP->setVisible(left <= 0);
    lblFreeVIP->setVisible(left > 0);
    if (left > 0) lblFreeVIP->setString(minutesText(left));
}

// ---- Where the buttons lead

void GameMainLayer::enter(int which) { (mainScene().*plain[which].second)(); }
void GameMainLayer::greatGift(int event) { mainScene().enterActivity_GreatGift(ActivityType{event}); }
void GameMainLayer::renwuClick() { mainScene().enterTaskLayer(true, 0); }
void GameMainLayer::mallClick() { mainScene().enterRewardLayer(Page::Mailbox); }
void GameMainLayer::mailClick() {
    if (buildingOpen(Building::Mail)) mainScene().enterRewardLayer(Page::Mailbox);
}

void GameMainLayer::huodongClick() {
    if (functionOpen(Building::Events)) mainScene().enterActivityLayer();
}
void GameMainLayer::LimitActBtnClick() {
    if (functionOpen(Building::Events)) mainScene().enterActivityLayer_limit();
}

void GameMainLayer::clubVipClick() { openHubAt(HubEntry::SuperMonthCard); }
// Here the event decides whether the way is open, not a building as with the mall.
void GameMainLayer::foundationClick() {
    if (activityOpen(EventType::RechargeGrowthPlan, "FAMILY_BUILDING_UNOPEN")) openHubAt(HubEntry::GrowthPlan);
}

void GameMainLayer::MainRechargeClick() { visitMall(MallTab::Sale); }
void GameMainLayer::monthCardClick() {
    if (functionOpen(Building::Mall)) openMall(MallTab::Cards);
}
// Nine selectors end here, so the tag is the one thing that tells the levels apart, and the layout
// has to set it on each of these buttons. The mall is entered first, then turned to the level.
void GameMainLayer::VipClick(MenuItem* button) {
    if (!functionOpen(Building::Mall)) return;
    mainScene().enterShangchengLayer();
    mainScene().showMallVip(button->getTag());    // the level that it advertises
}

void GameMainLayer::daysClick() {
    constexpr int opened = 4;
    mainScene().enter7DayLayer();
    // The record is sent as 1 only while it is still negative. Once it holds 0 or more, further
    // taps just open the screen.
    if (Role::self()->getRoleRecordData(opened) < 0) request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{opened, 1});
}

// Opens no screen itself: it asks for the activity's data and leaves clubFlag set.
void GameMainLayer::ClubSSRClick() {
    request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{role<RoleHeroEvents>().timeHeroActivityId},
            {.wait = true, .id = MessageId::TimeHero});
    role<RoleScreens>().clubFlag = true;
}

// Reacts to a single activity id, and only while the SevenStars event is open. The request has the
// same structure as the one in ClubSSRClick() but leaves the activity's id at its default and goes
// with another message id.
void GameMainLayer::eventChanged(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    constexpr int wishes = 230;
    if (event.activityId == wishes && Role::self()->activities.checkActivityOpenByType(EventType::SevenStars))
        request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}, {.wait = true, .id = MessageId::SevenStars});
}

// ---- A building opens with the player's level

void GameMainLayer::playOpenSpine(const BuildingOpenTableData& row) {
    // Both values are kept because the animation ends in a later call. The animation's name has a
    // second use: locateButton() and pointOnCampaignMap() look it up among the places on the
    // campaign map.
    openingButton_ = row.button;
    guideKey_ = row.animation;
    // With no name, no spine or no such animation, the completion that releases the touch lock
    // would not come. The opening therefore ends at once, before any lock is taken, and the button
    // can still be pointed at.
    if (guideKey_.empty() || !openSpine_ || !openSpine_->hasAnimation(guideKey_)) return endOpening();

    opening_ = stage::TouchLock(this);
    // A fade left from an earlier opening would fight with the new one over the opacity. The new
    // one lasts 0.2 + 2.2 + 0.4 = 2.8 seconds.
    backdrop_->stopAllActions();
    backdrop_->runAction(Sequence::create({FadeTo::create(0.2f, 200), DelayTime::create(2.2f), FadeTo::create(0.4f, 0)}));
    openSpine_->setVisible(true);
    openSpine_->setToSetupPose();
    // Played once and not looped, since its completion is what ends the opening.
    openSpine_->setAnimation(0, guideKey_, false);
    // The backdrop has 99 and the spine 100, so the text at 101 lies over both.
    constexpr int aboveBackdrop = 101;
    StringManager::PopString(textOf("BUILDING_OPENS", row.name), this, openSpine_->getPosition() - Point{0, 180},
                             {.stay = 1.6f, .z = aboveBackdrop});
}

// The lock goes last: the mark for the new building is set up while touches are still held back,
// so no tap slips in between.
void GameMainLayer::openSpineCallBack() {
    openSpine_->setVisible(false);
    endOpening();
    opening_.release();
}

// The tutorial goes on; unless it has something else to show, the new building is pointed at.
void GameMainLayer::endOpening() {
    RoleTutorial& tutorial = role<RoleTutorial>();
    tutorial.m_CanGuild = true;
    calls::cameToTheCity();
    enableGuide();
    // The flag is read only after cameToTheCity() and enableGuide() have run, so a change they
    // make to it counts.
    if (tutorial.m_BEnableGuide) locateButton(openingButton_);
}

static Node* named(Node* root, const std::string& name) {
    int first = 1;
    return NodeNameLayer::getNodeByName(root, name, first);
}

namespace {

// What has opened behind a button that leads to several things: that screen goes on pointing while the mark is set.
struct Behind {
    // In challenges this is the button name given to bringButton(); in onCampaignMap it is the
    // animation name kept in guideKey_.
    const char* name;
    bool RoleGuides::* mark;
    const char* button = nullptr;    // there
};
// These four lie behind one button of the city. "HeroStory", for example, sets
// m_bIsYingXiongLieZhuanGuide and brings up SelectMixBtn instead of a button of its own.
constexpr Behind challenges[] = {{"LeiTai", &RoleGuides::m_bIsLeiTaiGuide},
                                 {"HeroStory", &RoleGuides::m_bIsYingXiongLieZhuanGuide},
                                 {"BaoWuBtn", &RoleGuides::m_bIsBaowuGuide},
                                 {"BOSSBtn", &RoleGuides::m_bIsBossBtnGuide}};
constexpr Behind onCampaignMap[] = {{"shenqi", &RoleGuides::m_bIsShenqiGuide, "GodEquipBtn"},
                                    {"jingyingguanka", &RoleGuides::m_bIsJingYingGuide, "jingyingguan"},
                                    {"tansuo", &RoleGuides::m_bIsFindGuide, "FindBtn"},
                                    {"chuangguan", &RoleGuides::m_bIsGuajiGuide, "box_btn"}};

}    // namespace

// Brings it into view. Null when there is none of this name.
Node* GameMainLayer::bringButton(const std::string& name) {
    // These two are searched for in the whole scene, not just on this page, and the city isn't
    // scrolled for them.
    if (name == "SelectGodEquipBtn" || name == "StartPveBtn") return named(&mainScene(), name);
    for (const Behind& challenge : challenges) {
        if (name != challenge.name) continue;
        role<RoleGuides>().*challenge.mark = true;
        return named(&mainScene(), "SelectMixBtn");
    }
    if (name == "MJL") {
        role<RoleGuides>().m_bIsHeroLoveGuide = true;
        // The menu has to be showing, because locateButton() refuses to point at a button that
        // isn't shown.
        MainOtherbtn->show();
    }
    // Scrolls only for a name found among the buildings. The second search covers the whole page,
    // so buttons lying over the city are found too and leave the scroll where it is.
    if (const Node* building = named(buildings_.get(), name)) setMoveScrollPos(*building);
    return named(this, name);
}

void GameMainLayer::locateButton(const std::string& name) {
    Node* button = bringButton(name);
    const bool leadsToMap = name == "StartPveBtn";
    // Each mark is written, not just the matching one, which clears those of an earlier opening.
    // With guideKey_ "tansuo", m_bIsFindGuide becomes true and the other three false.
    if (leadsToMap)
        for (const Behind& place : onCampaignMap) role<RoleGuides>().*place.mark = guideKey_ == place.name;
    if (!button || !button->isShown()) return;    // a mark that can't be tapped would lock the game
    // The mark calls back before its button has opened the map.
    const auto later = [](GameMainLayer* city) { city->runAction(CallFunc::create(city, &GameMainLayer::pointOnCampaignMap)); };
    pointAt(*button, leadsToMap ? Callback<>(this, later) : Callback<>());
}

void GameMainLayer::pointOnCampaignMap() {
    // No match leaves button null, so place is dereferenced further down only when it points at a
    // row.
    const auto place = std::ranges::find(onCampaignMap, guideKey_, &Behind::name);
    Node* button = place != std::end(onCampaignMap) ? calls::chapterMapButton(place->button) : nullptr;
    if (!button || !button->isShown()) return;
    // The mark is dropped when the player follows the pointer; until then it stays set. The lambda
    // copies the member pointer and so doesn't depend on this call's locals.
    pointAt(*button, {this, [mark = place->mark](GameMainLayer*) { role<RoleGuides>().*mark = false; }});
}

// The tutorial shows a building: quickly, or on a slow walk through the city.
void GameMainLayer::markButton(const std::string& name) {
    NodeNameLayer::markButton(name);
    // A duration of 0 means a jump. With fromStart the city first goes back to offset 0, so
    // HorseBtn is reached on a walk of 8 from the beginning, while LeiTaiBtn is reached in 0.5
    // from wherever the city stands.
    const struct {
        const char* name;
        float duration;
        bool fromStart;
    } walks[] = {{"LeiTaiBtn", 0.5f, false}, {"RecruitBtn", 0.5f, true}, {"HeroLevelUpBtn", 2, true}, {"CollectBtn", 4, true},
                 {"HorseBtn", 8, true},      {"SkillStarBtn", 0, false}, {"JewelBtn", 0, false}};
    const auto walk = std::ranges::find_if(walks, [&](const auto& w) { return w.name == name; });
    const Node* building = named(buildings_.get(), name);
    // A name without a walk, or one that isn't a building, gets just what the base class did
    // above.
    if (walk == std::end(walks) || !building) return;

    // Centres the building: in a window 640 wide, one at 500 needs the offset 320 - 500 = -180.
    const Point there{stage::director().getWinSize().width / 2 - building->getPositionX(), -building->getPositionY()};
    if (walk->fromStart) moveScroll->setContentOffset({});
    // Ends a walk still under way, which would otherwise pull the city elsewhere.
    moveScroll->stopAllActions();
    if (walk->duration == 0) moveScroll->setContentOffsetNew(there);
    else
        moveScroll->runAction(Sequence::create(
            {GuideActionBegin::create(), NewScrollViewMoveTo::create(walk->duration, there), GuideActionEnd::create(true)}));
}

// ---- What others ask of the city

static GameMainLayer* city() { return mainScene().live<GameMainLayer>(); }

static void walkTo(const std::string& building, float x) {
    GameMainLayer* page = city();
    if (const Node* there = named(page, building)) page->setMoveScrollPos(*there, x);
}
void GameMainScene::showJiuBaCenter() { walkTo("RecruitBtn", GameMainLayer::middle); }
void GameMainScene::runToZhuGongFu() { walkTo("ZhugongBtn", 240); }
void GameMainScene::runToPeachGarden() { walkTo("PeachGardenBtn", 240); }

void GameMainScene::showCityPage() {
    if (GameMainLayer* page = city()) page->Show();
}
// Never below another page: its buildings would take the taps that are meant for that.
void calls::revealCity() {
    // Compares siblings under the same parent, so a hidden page doesn't count, nor does the city
    // itself.
    const auto isAnotherPage = [](const auto& page) { return page.get() != city() && page->isVisible(); };
    GameMainLayer* page = city();
    if (!page || std::ranges::any_of(page->getParent()->getChildren(), isAnotherPage)) return;
    page->reveal();
    // Reached only when the city was really revealed; otherwise the current page stays as it was.
    mainScene().setCurrentLayerState(Page::City);
}
void GameMainScene::setMoveScroll() {
    if (GameMainLayer* page = city()) page->setMoveScroll();
}
void GameMainScene::refreshCityTips() {
    // The page is looked up inside the callback, not captured, since it may be gone or hidden by
    // the time the messages are through.
    MessagePump::GetInstance()->afterMessages([] {
        if (GameMainLayer* page = city(); page && page->isVisible()) page->refreshDots();
    });
}
void GameMainScene::setLimitPackState(int, bool, int) { refreshCityTips(); }    // the buttons follow the player's packs
void GameMainScene::refreshOpenBuilding() {
    if (GameMainLayer* page = city()) page->refreshOpenBuilding();
}
// Without a live city the opening is dropped here; the row isn't kept for later.
void GameMainScene::playOpenSpine(const BuildingOpenTableData& row) {
    if (GameMainLayer* page = city()) page->playOpenSpine(row);
}
void GameMainScene::locateButton(const std::string& name) {
    if (GameMainLayer* page = city()) page->locateButton(name);
}

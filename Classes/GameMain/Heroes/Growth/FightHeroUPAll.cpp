/*
 * Runs the screen on which one hero at a time is raised, with the current hero and the chosen
 * floor as the state that all drawing reads. Opening fills the strip and goes through SetHeroInfo
 * to showFloor, which shows one panel and ends in updateCommonLayer for header, strip, tabs and
 * tips. A floor reports growth back through grown, which redraws the common parts but leaves the
 * floor itself alone. Rebirth and breakthrough begin in pop-ups, while the replies to a rebirth
 * and to the UR change arrive here and select the hero anew before their results are shown.
 */
#include "Classes/GameMain/Heroes/Growth/FightHeroUPAll.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Heroes/GrowthTips.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/messages/kit.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AscensionRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"

// Decides only whether the button is there; steps, awakening and cost are checked on the
// breakthrough screen.
static bool canBreakThrough(const HeroTableData& hero) { return hero.rarity == 5 && hero.heroType == HeroClass::God; }

SCREEN(FightHeroUPAll)

void FightHeroUPAll::describe(Spec& s) {
    s.click("CloseClick", &Self::leave)
        .click("buttonTab_LvUPClick", &Self::chooseFloor, "buttonTab_LvUP", Levels)
        .click("buttonTab_starClick", &Self::chooseFloor, "buttonTab_star", Stars)
        .click("buttonTab_wakeUpClick", &Self::chooseFloor, "buttonTab_wakeUp", Awakening)
        .click("buttonTab_flyClick", &Self::chooseFloor, "buttonTab_fly", FlyUp)
        .click("pagePreClick", &Self::turnPage, "pagePre", -1)
        .click("pageNextClick", &Self::turnPage, "pageNext", 1)
        .click("Btn_potentialClick", &Self::openPotential, "Btn_potential")
        .click("Btn_breakClick", &Self::breakThrough, "Btn_break")
        .click("Btn_reburnClick", &Self::askForRebirth)
        .reply(&Self::reborn)
        .reply(&Self::brokeThrough)
        .hear(heroAwakened, &Self::playAwakening);
}

// ---- Opening

FightHeroUPAll* GameMainScene::getFightHeroUPAll() { return live<FightHeroUPAll>(); }

void GameMainScene::enterFightHeroUPAll(int64_t hero) {
    if (!Role::self()->getHeroByUUID(hero)) return;
    // Has to be read before page, which brings the screen up. The black transition plays only when
    // the screen wasn't already showing.
    const bool wasUp = getFightHeroUPAll() && getFightHeroUPAll()->isVisible();
    if (auto* s = page<FightHeroUPAll>()) {
        if (!wasUp) runEnterActionByBlackLayer();
        s->open(hero);
        s->setVisible(true);
        showBar(false);
        setCurrentLayerState(Page::HeroUpAll);
    }
}

void calls::refreshHeroUpgrade() {
    // A hidden screen is left alone, since open fills and draws everything anyway.
    if (FightHeroUPAll* s = mainScene().getFightHeroUPAll(); s && s->isVisible()) s->refresh();
}

void calls::openHeroStars() {
    if (auto* s = shownScreen<FightHeroUPAll>()) s->chooseFloor(FightHeroUPAll::Stars);
}
void calls::openHeroAwakening() {
    if (auto* s = shownScreen<FightHeroUPAll>()) s->chooseFloor(FightHeroUPAll::Awakening);
}

void FightHeroUPAll::loaded() {
    // Touches are passed on, so that watching for swipes doesn't take them from the controls.
    setTouchSwallow(false);
    setTouchEnabled(true);
    for (const auto* bubble : {&HeroWakeBubble, &HeroFlyBubble, &breakspine_node}) bob(**bubble);
    for (const Tab& tab : tabs_)
        if (auto* floor = dynamic_cast<GrowthFloor*>(tab.panel.get())) {
            floor->grown = {this, &Self::grown};
            floor->rises = {this, &Self::playLevelUp};
        }
}

void FightHeroUPAll::open(int64_t uuid) {
    hero_ = uuid;
    // The strip comes first, because the drawing after it marks the hero there and asks for his
    // neighbours.
    fillStrip();
    SetHeroInfo(uuid);
}

// ---- Drawing

const Hero* FightHeroUPAll::hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }

void FightHeroUPAll::fillStrip() {
    constexpr size_t longest = 50;
    std::vector<Hero*> heroes = Role::self()->getSortHeroVector();
    // Cuts the list to 50. The min keeps resize from lengthening a shorter list with null
    // pointers.
    heroes.resize(std::min(heroes.size(), longest));
    HeroList->fill(HERO_UP_CCB_TYPE::Upgrade, {heroes.begin(), heroes.end()}, {this, &Self::SetHeroInfo});
}

// An unknown uuid returns before hero_ is touched, so the present hero stays. turnPage passes on
// what the strip gives it and leans on this check.
void FightHeroUPAll::SetHeroInfo(int64_t uuid) {
    if (!Role::self()->getHeroByUUID(uuid)) return;
    hero_ = uuid;
    if (!hero()) return;
    header_.showFigure(hero()->row->figure, hero()->row->rarity);
    updateTopPlayerInfo();
    showFloor();
}

void FightHeroUPAll::refresh() {
    fillStrip();
    showFloor();
}

// Unlike refresh it doesn't call showFloor, so the floor that reported the growth isn't set up
// again.
void FightHeroUPAll::grown() {
    broadcast(heroGrown, hero_.uuid);
    if (floor_ != Levels) fillStrip();    // heroes may be gone, or stand in another order
    updateCommonLayer();
}

void FightHeroUPAll::updateTopPlayerInfo() { top->refresh(); }

void FightHeroUPAll::showFloor() {
    if (!hero()) return;
    // Paging may reach a hero who can't fly up or doesn't meet the conditions yet, so the screen
    // falls back to Levels. The locks of Stars and Awakening hang on the player's level, not on
    // the hero, and need no such check.
    if (floor_ == FlyUp && (!canFlyUp(*hero()->row) || !whyLocked(FlyUp).empty())) floor_ = Levels;
    for (int i = 0; i < floors; ++i) tabs_[i].panel->setVisible(i == floor_);
    if (auto* floor = dynamic_cast<GrowthFloor*>(tabs_[floor_].panel.get())) floor->setShowByUUID(hero_.uuid);
    updateCommonLayer();
}

void FightHeroUPAll::updateCommonLayer() {
    if (!hero()) return;
    header_.show(*hero(), {});
    HeroList->choose(hero_.uuid);
    // The strip's answer counts as false when there is no hero on that side, and the arrow
    // disappears.
    pagePre->setVisible(HeroList->neighbour(-1));
    pageNext->setVisible(HeroList->neighbour(1));
    showTabs();
    broadcast(growthTipsChanged);

    const GrowthTips can = growthTips(hero_.uuid);
    LvUpTip->setVisible(can.level);
    starTip->setVisible(can.stars);
    HeroWakeBubble->setVisible(can.awaken);
    // One tip covers both star and skill; the class change has its own bubble.
    flyTip->setVisible(can.flyStar || can.flySkill);
    HeroFlyBubble->setVisible(can.flyClass);
    Btn_potential->setVisible(hero()->itemRow->quality >= ascension::quality);
    Btn_break->setVisible(canBreakThrough(*hero()->row));
    breakspine_node->setVisible(can.breakThrough);
}

// What marks a tab stands inside it, and goes with it.
void FightHeroUPAll::showTabs() {
    // Needs a hero, which the callers check. A hero who can never fly up loses the whole tab,
    // while one who can't yet keeps it, grey and locked.
    tabs_[FlyUp].button->setVisible(canFlyUp(*hero()->row));
    for (int i = 0; i < floors; ++i) {
        const Tab& tab = tabs_[i];
        const bool locked = !whyLocked(i).empty();
        if (i == floor_) tab.button->selected();
        else tab.button->unselected();
        tab.button->setColor(locked ? Color{130, 130, 130} : white);
        tab.lock->setVisible(locked);
    }
}

// Gives the reason as text for the player. For FlyUp it reads hero() unchecked, so there has to be
// one.
std::string FightHeroUPAll::whyLocked(int floor) const {
    if (floor == Stars || floor == Awakening) {
        const int level = FunctionInterface::getFunctionOpenLevel(floor == Stars ? Building::HeroStars : Building::Awakening);
        if (Role::self()->GetRoleValue(RV_LEVEL) < level) return textOf("PVE_NEW_HERO_LEVEL", level);
    }
    if (floor == FlyUp) {
        const ROLE_ITEM_INFO& info = hero()->info;
        // Filled in by the call below; a limit left at 0 shuts out nobody.
        int level = 0, awakening = 0;
        HeroFlyUpAssist::limitHeroFlyUpCondition(info.itemId, 1, level, awakening);
        if (info.level < level) return textOf("TRANSFORM_NEED_LEVEL", level);
        // The text names the level to be exceeded, as on the breakthrough screen: if awakening 6
        // is needed, it says 5.
        if (info.jueXingLevel < awakening) return textOf("FLYUP_NEED_LEVEL", awakening - 1);
    }
    return {};
}

// ---- Taps

bool FightHeroUPAll::ccTouchBegan(stage::Touch& touch) { return swiping_ = isShown() && slipBg->isUnder(touch.location); }

void FightHeroUPAll::ccTouchMoved(stage::Touch& touch) {
    const int by = swipedBy(touch.location - touch.start);
    // The exchange stands last, so the flag is used up only by a movement that really counts as a
    // swipe. One touch thus turns one page, however far it goes on.
    if (!by || !isShown() || !std::exchange(swiping_, false)) return;
    turnPage(by);
    Sound::playSound("Sound/btnOver.ogg");
}

void FightHeroUPAll::turnPage(int by) { SetHeroInfo(HeroList->neighbour(by)); }

void FightHeroUPAll::chooseFloor(int floor) {
    if (!hero()) return;
    if (const std::string why = whyLocked(floor); !why.empty()) {
        StringManager::PopString(why);
        // floor_ hasn't changed, so this puts the highlight back on the tab that is still open.
        showTabs();
        return;
    }
    floor_ = floor;
    showFloor();
    if (floor == Awakening) enableGuide();
}

void FightHeroUPAll::leave() {
    constexpr int heroTab = 0;
    GameMainScene& scene = mainScene();
    // Returns to where the hero belongs: his place in the lineup, the assistants, or else the hero
    // tab of the bag. An assistant's page opens on top of the hero page, so that one is entered
    // first.
    if (hero() && hero()->inLineup()) {
        scene.enterFightHeroInfo(hero_.uuid, 0);
    } else if (hero() && hero()->inRelation()) {
        scene.enterFightHeroInfo(0);
        scene.enterHeroAssistantLayer(0);
    } else {
        scene.selectBag(heroTab, true);
    }
}

void FightHeroUPAll::openPotential() {
    if (hero() && levelFrom(ascension::playerLevel, "HERO_FLY_LV_90")) mainScene().enterHeroFlyQinali(hero_.uuid);
}

void FightHeroUPAll::breakThrough() {
    if (!functionOpen(Building::Breakthrough) || !hero()) return;
    // Taken now, since by the time of the reply the hero will already be in his UR form and his
    // old rates gone.
    const std::array<float, 4> rates = ratesOf(*hero());
    ratesBeforeBreak_.assign(rates.begin(), rates.end());
    mainScene().enterFightHeroBreak(hero_.uuid);
}

void FightHeroUPAll::askForRebirth() {
    // Must equal OfHero in FightHeroInfo_Reburn.cpp, whose enum is local to that file.
    constexpr int ofHero = 0;
    if (!hero()) return;
    if (canBeReborn(hero()->info)) mainScene().enterFightHeroInfo_Reburn(hero_.uuid, ofHero);
    else toast("HERO_CAN_NOT_REBURN");
}

// ---- Replies

void FightHeroUPAll::reborn(const STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN& r) {
    if (r.result != 0) {
        toast("HERO_REBURN_FAILED");
        return;
    }
    // A reborn hero is shown on Levels even if showFloor would have let FlyUp stand.
    if (floor_ == FlyUp) floor_ = Levels;
    // Rebirth can change the order of heroes, so the strip is rebuilt before the hero is marked in
    // it.
    fillStrip();
    SetHeroInfo(r.heroUuid);
    mainScene().enterGiftBagPrompt(r.rewards);
}

void FightHeroUPAll::brokeThrough(const STRUCT_NCS_ROLE_HERO_TUPO_UR_RTN& r) {
    if (r.result != 0) {
        toast("HERO_TUPO_SHIBAI");
        return;
    }
    broadcast(heroGrown, r.heroUuid);
    SetHeroInfo(r.heroUuid);
    // hero_ was set from the reply just above; the old rates are those saved when the breakthrough
    // was opened.
    mainScene().enterFightHeroEffect_Break(hero_.uuid, ratesBeforeBreak_);
}

void FightHeroUPAll::playLevelUp() {
    constexpr int levelUp = 317;
    playOnceIn(*NodeSpine_LevelUp, levelUp);
}

void FightHeroUPAll::playAwakening() {
    constexpr int awakening = 304;
    constexpr float longest = 5;
    // Blocks touches while the effect plays. showAwakened lifts the lock at its end, and 5 seconds
    // is the limit should that call not come.
    awakeningLock_ = stage::TouchLock(this, longest);
    playOnceIn(*NodeSpine_WakeUp, awakening, {this, &Self::showAwakened});
}

void FightHeroUPAll::showAwakened() {
    // Released before the test, so the lock is lifted even if the screen has been left meanwhile.
    awakeningLock_.release();
    if (!isShown()) return;
    Sound::playSound("Sound/itemlevelup.ogg");
    mainScene().enterHeroWakeUp(hero_.uuid);
}

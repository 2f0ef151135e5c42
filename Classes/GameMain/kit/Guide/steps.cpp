// How a step of the tutorial begins: every screen asks when it is shown.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/names/StepKind.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/scrolling.h"

static constexpr std::string_view bottomMenu = "MenuButtonLayer", battleSkills = "PveRoleSkillLayer", taskBar = "MainUI_task";

// A campaign below 1 means that the step sets no such condition, so it counts as passed and the
// role isn't asked.
static bool hasPassed(int campaign, int gate) {
    return campaign < 1 || Role::self()->isPassTheGampaignGate(campaign, gate, false);
}

// The running step, once the player has come far enough for it.
static const GuideTableData* dueStep() {
    // Null covers two cases alike: no step is running, or the running one is still out of reach.
    // The level is inclusive, so a step of level 10 is due from level 10 on.
    const GuideTableData* step = GuideManager::getInstance()->getRuningData();
    const bool due = step && Role::self()->GetRoleValue(RV_LEVEL) >= step->level && hasPassed(step->campaignId, step->gate);
    return due ? step : nullptr;
}

static void finish(const GuideTableData& step) { GuideManager::getInstance()->finishAGuide(step.goOn); }

// ---- Steps with an overlay

// No other step begins until this is called.
static Callback<> holdUntilEnd(const GuideTableData& step) {
    GuideManager::getInstance()->dropOverlays();    // a ring on a new building would keep the taps from this one
    // This flag is what makes `enableGuide` turn away the screens that are shown in the meantime.
    role<RoleTutorial>().m_BEnableGuide = false;
    // `goOn` is copied now, so the callback doesn't need the row when the overlay ends.
    return {GuideManager::getInstance(), [next = step.goOn](GuideManager* manager) { manager->finishAGuide(next); }};
}

// On the main scene, or on the battle that the step belongs to.
static void place(GuideCallBack* overlay, const GuideTableData& step) {
    constexpr int aboveTheBattle = 1000000;
    const bool inBattle = step.screen == battleSkills;
    Node* scene = inBattle ? stage::director().next() : GameMainScene::scene();
    if (overlay->getParent() == scene) return;
    // Taking the overlay from its parent may give up the last reference to it, so one is held here
    // until the new parent has it.
    const Ref<Node> alive(overlay);
    const int tag = overlay->getTag();
    if (overlay->getParent()) overlay->removeFromParent(false);
    scene->addChild(overlay, inBattle ? aboveTheBattle : 0, tag);
}

// The step begins again when its button has gone, such as with a list that is made anew.
static void placeMark(GuideCallBack* mark, const GuideTableData& step, Node& button) {
    // `holdUntilEnd` has switched the guide off. Unless it is switched on again first, the screen
    // that `resumeTutorial` finds would be turned away and the step would never come back.
    const auto beginAgain = [](GuideManager*) {
        role<RoleTutorial>().m_BEnableGuide = true;
        calls::resumeTutorial();
    };
    place(mark, step);
    mark->belongTo(button, {GuideManager::getInstance(), beginAgain});
}

static Node* nodeOf(Node& screen, const std::string& name, int occurrence) {
    return name.empty() ? nullptr : NodeNameLayer::getNodeByName(&screen, name, occurrence);
}

static bool isMountCell(const Node* node) {
    const auto* cell = dynamic_cast<const ScreenCore*>(node);
    return cell && cell->classOfScreen().name == std::string_view("HorseItemCCB");
}

// Null: there is nothing to tap.
static Node* buttonOf(Node& screen, const GuideTableData& step) {
    // A missing button passes safely through the cast in `isMountCell` and comes out as null at
    // the end.
    Node* button = nodeOf(screen, step.target, step.occurrence);
    if (!button) logError("guide", "step %d: %s has no %s", step.id, step.screen, step.target);
    // In a mount cell the icon is what gets tapped. A hidden cell counts as nothing to tap, though
    // the cell itself was found.
    if (isMountCell(button)) return button->isVisible() ? nodeOf(*button, "icon", 1) : nullptr;
    // Here the named node only holds the button, so its first child is marked. As long as it has
    // no children, the node itself is taken.
    const bool holdsIt = step.kind == StepKind::MarkDialogue && step.screen == "FightHeroInfoLayer" && step.target == "AttackImg";
    return button && holdsIt && button->getChildrenCount() ? button->getChildren().front().get() : button;
}

static void markNow(Node& screen, const GuideTableData& step) {
    Node* button = buttonOf(screen, step);
    if (!button) {
        // A step without its button is finished instead of held, since no tap could ever end it.
        finish(step);
        return;
    }
    constexpr float roomForTheHand = 60;
    stage::scrollIntoView(*button, roomForTheHand);
    // This drops the overlays that stand, so it has to come before the new one is placed.
    const Callback<> end = holdUntilEnd(step);
    const Node* label = nodeOf(screen, step.label, step.occurrence);
    if (step.kind == StepKind::MarkDialogue) {
        GuideMarkPlotLayer* dialogue = GuideMarkPlotLayer::create(step, *button, label);
        dialogue->setCallBackFunc(end);
        placeMark(dialogue, step, *button);
        return;
    }
    GuideMarkLayerV2* mark = GuideMarkLayerV2::create(nullptr, true);
    mark->setCallBackFunc(end);
    mark->addMarkButton(&step, button, label);
    placeMark(mark, step, *button);
}

// Many screens are shown first and filled then, some of them by the server: until then the button is looked for again.
static void guideByMark(Node& screen, const GuideTableData& step, int looks = 0) {
    // Look 0 is followed by a pause of 0, looks 1 to 29 by one of 100 each, which makes 2900 in
    // all. Look 30 goes to `markNow` whether the target is there or not, and that finishes the
    // step if it isn't.
    constexpr int mostLooks = 30, pauseBetween = 100;
    if (nodeOf(screen, step.target, step.occurrence) || looks == mostLooks) {
        markNow(screen, step);
        return;
    }
    // The screen may be gone and the tutorial may have moved on by the end of the pause. So the
    // screen is held weakly, and of the step only the id is kept, to be compared with the row that
    // runs then.
    const auto lookAgain = [screen = Weak<Node>(&screen), id = step.id, looks](GuideManager* manager) {
        // This comes before the checks, because the guide must be on again even if the search ends
        // here.
        role<RoleTutorial>().m_BEnableGuide = true;
        const GuideTableData* running = manager->getRuningData();
        if (screen && running && running->id == id) guideByMark(*screen, *running, looks + 1);
    };
    // Without this, a screen shown during the pause could begin the same step a second time.
    role<RoleTutorial>().m_BEnableGuide = false;
    GuideMarkLayerV2* pause = GuideMarkLayerV2::create(nullptr, false);
    pause->setCallBackFunc({GuideManager::getInstance(), lookAgain});
    pause->RemoveAfterDelay(looks ? pauseBetween : 0);
}

static void guideByPlot(Node& screen, const GuideTableData& step) {
    const Callback<> end = holdUntilEnd(step);
    GuidePlot* dialogue =
        GuidePlot::create(step.plotId, {.animateIn = step.entrance, .sound = step.sound, .hideSkip = step.hideSkip});
    dialogue->setSkipMode(GuidePlot::Tutorial);
    // Only the first two steps on this screen get a picture behind the dialogue. If the file can't
    // be loaded, the dialogue is shown without it.
    const bool opensTheStory = step.screen == "ChoosePveLayer" && (step.id == 1 || step.id == 2);
    if (Sprite* scenery = opensTheStory ? Sprite::create("newHandUI/guideOpen_bg1.pvr.ccz") : nullptr) {
        // Scaled to the full width, with the height in proportion: a picture 320 wide on a window
        // of 640 is doubled.
        scenery->setScale(stage::director().getWinSize().width / scenery->getContentSize().width);
        scenery->setAnchorPoint({0, 0});
        dialogue->addChild(scenery, -1);
    }
    dialogue->setCallBackFunc(end);
    dialogue->setTag(GuideCallBack::Dialogue);
    place(dialogue, step);
    dialogue->standOver(screen);
}

static void guideDelay(const GuideTableData& step) {
    const Callback<> end = holdUntilEnd(step);
    GuideMarkLayerV2* pause = GuideMarkLayerV2::create(nullptr, false);
    pause->setCallBackFunc(end);
    pause->RemoveAfterDelay(step.delay);
}

static void guideByBranchPlot(const GuideTableData& step) {
    const Callback<> end = holdUntilEnd(step);
    GuideBranchStoryLayer::create(step)->setCallBackFunc(end);
}

static void guideShowHero(Node& screen, const GuideTableData& step) {
    GuideShowHeroLayer* hero = GuideShowHeroLayer::create(step.heroId);
    // The hero's layer exists already but isn't placed yet when the old overlays are dropped.
    hero->setCallBackFunc(holdUntilEnd(step));
    hero->setTag(GuideCallBack::Dialogue);
    place(hero, step);
    hero->standOver(screen);
}

// ---- Steps that act

// What they open shows screens, which must not begin the same step again.
static void actThenFinish(const GuideTableData& step, void (*act)(const GuideTableData&)) {
    // `end` is made before the act and called after it, so the guide is off for as long as the act
    // runs. `act` is a plain function pointer: a lambda passed for it can't capture and must take
    // what it needs from the step.
    const Callback<> end = holdUntilEnd(step);
    act(step);
    end();
}

// Those that only the step's own screen begins. False for any other.
static bool actOnOwnScreen(NodeNameLayer& screen, const GuideTableData& step) {
    switch (step.kind) {
        case StepKind::AwaitGate:
            // If the gate isn't passed and the group can be begun again, the screen asks once more
            // at once, because the running step may now be another one. If it can't, nothing
            // happens, but the answer is still true, so that `act` is not tried.
            if (hasPassed(step.enterCampaign, step.enterGate)) finish(step);
            else if (GuideManager::getInstance()->beginGroupAgain()) screen.enableGuide();    // the battle was lost, or left
            return true;
        case StepKind::SevenDays:
            // Finished first, so that the layer opened next meets the following step and not this
            // one.
            finish(step);
            mainScene().enter7DayLayer();
            return true;
        case StepKind::WinBattle: actThenFinish(step, [](const GuideTableData&) { calls::winCampaignBattle(); }); return true;
        default: return false;
    }
}

static void act(NodeNameLayer& shown, Node& target, const GuideTableData& step) {
    // A reference, so that the exchange under `EnterCity` clears the flag in the role itself.
    bool& entersCity = role<RoleTutorial>().m_bEnterCityPlot;
    switch (step.kind) {
        case StepKind::Mark:
        case StepKind::SecondMark:
        case StepKind::MarkDialogue: guideByMark(target, step); break;
        case StepKind::Dialogue: guideByPlot(target, step); break;
        case StepKind::Delay: guideDelay(step); break;
        case StepKind::BranchStory: guideByBranchPlot(step); break;
        case StepKind::ShowHero: guideShowHero(target, step); break;
        // This goes to the screen that asked, not to the target, which may be the bottom menu
        // instead.
        case StepKind::ScreensOwnMark: shown.markButton(step.target); break;
        case StepKind::EnterGate:
            actThenFinish(step, [](const GuideTableData& s) { mainScene().enterPveByCamp(s.enterCampaign, s.enterGate); });
            break;
        case StepKind::CityDialogue:
            // The flag is only read here. It stays set for an `EnterCity` step, which clears it
            // and so acts once for each time that it was set.
            if (entersCity) guideByPlot(target, step);
            break;
        case StepKind::EnterCity:
            if (!std::exchange(entersCity, false)) break;
            finish(step);
            calls::showReachedCity();
            break;
    }
}

// ---- The trigger

static NodeNameLayer* bottomMenuLayer() {
    // Only the direct children of the main scene are looked at, whether visible or not, unlike in
    // `shownScreen`.
    for (const auto& child : mainScene().getChildren())
        if (NodeNameLayer::classNameOf(child.get()) == bottomMenu) return dynamic_cast<NodeNameLayer*>(child.get());
    return nullptr;
}

static bool fightsBeyond(const GuideTableData& step) {
    // Pairs compare the campaign first and the gate only when the campaigns are equal: (2, 1) is
    // beyond (1, 5), but (1, 5) is not beyond itself.
    const RoleCampaign& now = role<RoleCampaign>();
    return std::pair(now.pveCampaignId, now.pveGateIndex) > std::pair(step.campaignId, step.gate);
}

static NodeNameLayer* shownScreen(Node& root, const std::string& name) {
    // A hidden node rules out everything below it, so a screen counts as shown only if all nodes
    // from the root down to it are visible.
    if (name.empty() || !root.isVisible()) return nullptr;
    if (NodeNameLayer::classNameOf(&root) == name) return dynamic_cast<NodeNameLayer*>(&root);
    for (const auto& child : root.getChildren())
        if (NodeNameLayer* found = shownScreen(*child, name)) return found;
    return nullptr;
}

// Decides what the running step does with the screen that asks. The finish screen ends the step;
// the step's own screen acts on it; and a step on the bottom menu can be begun by other screens
// too, with the menu as its target. The order of the checks matters, since each one that applies
// ends the search.
void NodeNameLayer::enableGuide() {
    const RoleTutorial& tutorial = role<RoleTutorial>();
    // A lambda, because the flags are read again after `passIfNeedless`, which may have changed
    // what holds.
    const auto mayBegin = [&] { return tutorial.m_BEnableGuide && tutorial.m_CanGuild; };
    GuideManager& manager = *GuideManager::getInstance();
    if (mayBegin() && !manager.passIfNeedless()) return;
    const GuideTableData* step = mayBegin() ? dueStep() : nullptr;
    // The name stays empty without a step, so the return below also guarantees that `step` isn't
    // null from there on.
    const std::string name = step ? classNameOf(this) : "";
    if (name.empty()) return;

    // Tested before the step's own screen: where both are the same, the step is finished without
    // acting.
    if (name == step->finishScreen) {
        manager.setRunningNode(this);
        manager.finishAGuide(true);
        return;
    }
    // If the finish screen of a menu step is already in view, it is asked in place of this one and
    // can take the branch above. An empty finish screen finds nothing.
    if (NodeNameLayer* there = step->screen == bottomMenu ? shownScreen(mainScene(), step->finishScreen) : nullptr) {
        there->enableGuide();    // nobody is shown the way to where he is
        return;
    }
    NodeNameLayer* target = name == step->screen ? this : nullptr;
    if (target) {
        manager.setRunningNode(target);
        if (actOnOwnScreen(*this, *step)) return;
    }
    // If the menu can't be found the target is null, and the last condition keeps `act` from being
    // called.
    if (step->screen == bottomMenu && tutorial.g_GameState == 0 && name != taskBar) {
        target = bottomMenuLayer();
        manager.setRunningNode(target);
    }
    // A battle step waits until the fight is past the gate that it names; being at that gate is
    // not enough.
    if (target && calls::isInFront(*target) && (step->screen != battleSkills || fightsBeyond(*step))) act(*this, *target, *step);
}

bool calls::tutorialLeads() { return dueStep() != nullptr; }

void calls::leaveTutorialStep() { GuideManager::getInstance()->dropOverlays(); }

// Once the dialog has popped out.
void calls::resumeTutorial() {
    constexpr int resumeTag = 9005;
    constexpr float untilClosed = 0.35f;
    if (!dueStep()) return;
    const auto resume = [](GameMainScene* scene) {
        // Read again, because the step may have been finished or replaced during the delay.
        const GuideTableData* step = dueStep();
        if (!step) return;
        // The finish screen comes first, as in `enableGuide`, and only the first screen found is
        // asked.
        for (const std::string& name : {step->finishScreen, step->screen})
            if (NodeNameLayer* screen = shownScreen(*scene, name)) return screen->enableGuide();
    };
    // Several calls in quick succession thus lead to one resumption, counted from the last of
    // them.
    mainScene().stopActionByTag(resumeTag);
    mainScene().runAction(
        Sequence::create({DelayTime::create(untilClosed), CallFunc::create(&mainScene(), resume)})->setTag(resumeTag));
}

// Each group leads on from here. So one whose next screen the player has left begins again, unless it waits for a battle.
void calls::cameToTheCity() {
    static constexpr std::string_view inTheCity[] = {bottomMenu, taskBar, "GameMainLayer"};
    const GuideTableData* step = role<RoleTutorial>().m_CanGuild ? dueStep() : nullptr;    // or once a building has opened
    const auto isHere = [](const std::string& screen) { return std::ranges::count(inTheCity, screen) > 0; };
    // One end in the city is enough: a step that begins elsewhere but finishes at the bottom menu
    // is left as it is.
    if (step && step->screen != battleSkills && !isHere(step->screen) && !isHere(step->finishScreen))
        GuideManager::getInstance()->beginGroupAgain();
}

bool NodeNameLayer::isGuideLayerVisible(const Node* screen) {
    const GuideTableData* step = dueStep();
    if (!step) return false;
    // The test for an empty name keeps a nameless screen from matching a step that names no
    // screen.
    if (const std::string name = classNameOf(screen); !name.empty() && name == step->screen) return true;
    // In the city the answer doesn't depend on the screen passed in, as long as the step begins or
    // ends at the bottom menu.
    return mainScene().m_nLayerState == Page::City && (step->screen == bottomMenu || step->finishScreen == bottomMenu);
}

// The menu at the bottom: eight ways through the game, and signs above them that tell where something can be done.
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/City/Menu/menu.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/ExplorationRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "stage/Skeleton.h"

// Each refresh works out the signs anew from the role's data and the page that is open, so nothing
// has to be remembered between two refreshes. Taps go through the gates again before they open a
// page, since a sign may be older than the state it was drawn from.
class MenuButtonLayer : public Screen<MenuButtonLayer> {
public:
    static void describe(Spec& s) {
        s.file("MenuButton")
            .click("MainPage", &Self::enterMainPage, "MainPageBtn")
            .click("StartPve", &Self::startPve, "StartPveBtn")
            .click("StartPvp", &Self::startPvp, "StartPvpBtn")
            .click("SelectShop", &Self::SelectMall, "SelectShopBtn")
            .click("SelectHero", &Self::selectHero, "SelectHeroBtn")
            .click("SelectBag", &Self::selectBag, "SelectBagBtn")
            .click("SelectMix", &Self::SelectMix, "SelectMixBtn")
            .click("SelectGodEquip", &Self::SelectGodEquip, "SelectGodEquipBtn")
            .click("NewHeroBtnClick", &Self::NewHeroBtnClick, "NewHeroBtn")
            .click("NewEquipBtnClick", &Self::NewEquipBtnClick, "NewEquipBtn")
            .click("SelectHeroIMGC", &Self::explain, "closedHeroes", Building::Heroes)
            .click("SelectBagIMGC", &Self::explain, "closedBag", Building::Bag)
            .click("StartPveIMGC", &Self::explain, "closedCampaign", Building::Campaign)
            .click("StartPvpIMGC", &Self::explain, "closedContest", Building::Contest)
            .click("SelectMallIMGC", &Self::explain, "closedMall", Building::Mall);
    }
    // The order matters for the last step: the two update methods show each bubble by its own
    // condition, and only then can leaveOneBubble pick one among them. A new bubble must be set in
    // one of the update methods and also be listed in bubbles.
    void refresh() {
        refreshOpenBuilding();
        updateTipVisible();
        updateTipMain();
        leaveOneBubble();
    }

private:
    void loaded() override;
    void refreshOpenBuilding();
    void updateTipVisible();
    void updateTipMain();
    void leaveOneBubble();

    void enterMainPage();
    void startPve();
    void startPvp();
    void SelectMall();
    void selectHero();
    void selectBag();
    void SelectMix();
    void SelectGodEquip();
    void NewHeroBtnClick();
    void NewEquipBtnClick();
    // The building comes from the number bound to the picture in describe(). The answer of
    // buildingOpen is dropped, because the tap is only there for what the gate tells the player.
    void explain(int place) { buildingOpen(BuildingType{place}); }    // a picture in the place of a closed button

    BIND(MenuItemImage, MainPageBtn, StartPveBtn, StartPvpBtn, SelectShopBtn, SelectHeroBtn, SelectBagBtn, SelectGodEquipBtn,
         SelectMixBtn, NewHeroBtn, NewEquipBtn)
    BIND(MenuItem, closedCampaign, closedContest, closedTrials, closedHeroes, closedBag, closedArtifacts, closedMall)
    BIND(Node, IMGBubble, IMGMonster_Bubble, IMGBag_Bubble, IMGHero_Bubble, IMGHero_Bubble_break, IMGHero_Bubble_fly,
         IMGHero_Bubble_SWstep, IMGHero_Bubble_SWstar, IMGMainTask_Bubble, GodEquipBubble, FindBubble_can, FindBubble_gift)
    // What can be taken comes first, then what doesn't wait for ever.
    const Bound<Node>* const bubbles[12] = {
        &IMGMainTask_Bubble,    &FindBubble_gift,      &GodEquipBubble,     &IMGBubble,
        &IMGMonster_Bubble,     &IMGHero_Bubble,       &IMGHero_Bubble_fly, &IMGHero_Bubble_SWstep,
        &IMGHero_Bubble_SWstar, &IMGHero_Bubble_break, &IMGBag_Bubble,      &FindBubble_can};
    BIND(Node, Tip, TipMain, BagTip, ArtifactTip, duizhanTip, MixTip, NodeNew_hero, NodeNewTip_hero, NodeUPTip_hero,
         NodeNew_equip)
};
SCREEN(MenuButtonLayer)

void GameMainScene::refreshMenuTips() {
    // The menu is looked up inside the callback, not before it. If it has gone by then, the
    // refresh is skipped and no stale pointer is used.
    MessagePump::GetInstance()->afterMessages([] {
        if (auto* menu = mainScene().live<MenuButtonLayer>()) menu->refresh();
    });
}
void GameMainScene::updateUIWithItem() { refreshMenuTips(); }

void MenuButtonLayer::loaded() {
    constexpr int priority = -255, ofShortcuts = -129;
    // Child layers get -255 first, then the parents of the two shortcuts get -129. If such a
    // parent is a direct child too, the second loop has the last word, so the loops must keep this
    // order.
    for (const auto& child : getChildren())
        if (auto* menu = dynamic_cast<stage::Layer*>(child.get())) menu->setTouchPriority(priority);
    for (const auto* shortcut : {&NewHeroBtn, &NewEquipBtn})
        if (auto* menu = dynamic_cast<stage::Layer*>((*shortcut)->getParent())) menu->setTouchPriority(ofShortcuts);

    for (const auto* bubble : bubbles) bob(**bubble);
    TipMain->setVisible(false);

    // The skeleton may be missing, and then the sign simply has no banner. As a child of
    // duizhanTip it appears and vanishes with it, so updateTipMain needn't know of it.
    if (stage::SkeletonNode* banner = SpineMaker::createSpine(311, SpineMaker::Idle::None)) {
        banner->setAnimation(0, "uizhengzhan", true);
        duizhanTip->addChild(banner);
    }
}

// ---- The signs

void MenuButtonLayer::refreshOpenBuilding() {
    // Exactly one of the pair is visible, so the closed picture takes the place of the button and
    // never lies over it.
    const auto show = [](bool open, MenuItem& button, MenuItem& closed) {
        button.setVisible(open);
        closed.setVisible(!open);
    };
    // Two different gates are in use, and the taps below follow the same split: SelectMix and
    // SelectGodEquip ask functionOpen, while campaign, contest, heroes and bag ask buildingOpen.
    // Change both sides together, or a button will be shown that its tap refuses.
    const auto building = [](BuildingType type) { return FunctionInterface::isBuildingOpen(type, false); };
    const auto function = [](BuildingType type) { return FunctionInterface::isFunctionOpened(type, false); };
    show(building(Building::Campaign), *StartPveBtn, *closedCampaign);
    show(building(Building::Contest), *StartPvpBtn, *closedContest);
    show(function(Building::ChallengeHub), *SelectMixBtn, *closedTrials);
    show(building(Building::Heroes), *SelectHeroBtn, *closedHeroes);
    show(building(Building::Bag), *SelectBagBtn, *closedBag);
    show(function(Building::Artifacts), *SelectGodEquipBtn, *closedArtifacts);
    show(building(Building::Mall), *SelectShopBtn, *closedMall);
}

// A place is free, and so is somebody for it: here, or in the tavern for the tokens that the player has.
static bool canFillPlace() {
    using namespace recruiting;
    // Looks at the price of a single call of this kind; nothing missing means that the player can
    // pay for it now.
    const auto calls = [](int kind) { return priceOf(kind, 1).missing() == 0; };
    return Role::self()->isAddHeroBtnTip() || (Role::hasEmptyHeroPos() && (calls(Green) || calls(Blue) || calls(Purple)));
}

// Heroes and the task that leads the player.
void MenuButtonLayer::updateTipVisible() {
    Role& player = *Role::self();
    const GameMainLayerState page = mainScene().m_nLayerState;
    const OpenCondition heroes = FunctionInterface::getOpenCampGateByBuildingType(Building::Heroes);
    // Compares the player's progress with the campaign and gate that open the heroes. On the hero
    // page itself the dot and the five bubbles below stay dark, as he is already there.
    const bool open = player.isPassTheGampaignGate(heroes.campaign, heroes.gate, false) && page != Page::HeroInfo;
    Tip->setVisible(open && player.isHeroRedPoint());

    // Nothing reads place afterwards; only the returned number counts.
    int place = -1;
    const int does = open && page != Page::HeroUpAll ? player.getBubbleStateByHeroUUID(place) : 0;
    const Bound<Node>* steps[] = {&IMGHero_Bubble, &IMGHero_Bubble_fly, &IMGHero_Bubble_SWstep, &IMGHero_Bubble_SWstar,
                                  &IMGHero_Bubble_break};
    // The number picks a bubble by its position, counted from one: 3 lights steps[2], which is
    // IMGHero_Bubble_SWstep, and 0 lights none. The order of steps is therefore tied to what
    // getBubbleStateByHeroUUID returns and has nothing to do with the order of bubbles.
    for (int i = 0; i < int(std::size(steps)); ++i) (*steps[i])->setVisible(does == i + 1);

    // Advice is given on the city and campaign pages alone, once isGuidePass() holds and the level
    // has reached the configured one. Without it all the shortcuts below are hidden.
    const bool advises = (page == Page::City || page == Page::Campaign) && isGuidePass() &&
                         player.GetRoleValue(RV_LEVEL) >= CMakeConfigInt::GetValueToInt("tips_open_lv");
    // An empty place goes before a better hero. If both apply, the shortcut shows with
    // NodeNewTip_hero only; NodeUPTip_hero needs a better hero and no place to fill.
    const bool empty = advises && canFillPlace(), better = advises && player.canSetHeroByNewHero();
    NodeNew_hero->setVisible(empty || better);
    NodeNewTip_hero->setVisible(empty);
    NodeUPTip_hero->setVisible(better && !empty);
    NodeNew_equip->setVisible(advises && !empty && !better && player.canSetEquipByNewEquip() >= 0);    // heroes first

    // A negative id means that there is no task to show. The city page hides this bubble even when
    // the task is finished.
    const int task = getTaskId(4);
    IMGMainTask_Bubble->setVisible(page != Page::City && task >= 0 && player.isAchievementFinished(task) &&
                                   player.GetRoleValue(RV_GUIDE) > 3);
}

// All others.
void MenuButtonLayer::updateTipMain() {
    const Role& player = *Role::self();
    const GameMainLayerState page = mainScene().m_nLayerState;
    const int level = player.GetRoleValue(RV_LEVEL);

    // Pieces light the dot and the bubble, a gift only the dot. On the bag page both are out.
    const bool pieces = page != Page::Bag && hasEnoughPieces(player.bag, {7, 6, 10, 29, 25});
    BagTip->setVisible(pieces || (page != Page::Bag && player.hasAvaliabeGift()));
    IMGBag_Bubble->setVisible(pieces);
    MixTip->setVisible(page != Page::Hub && FunctionInterface::isFunctionOpened(Building::ChallengeHub, false) && hubWaits());
    // Both ends of the level range count: with 6 stamina the sign shows at levels 3 and 20, but
    // not at 2 or 21.
    duizhanTip->setVisible(page != Page::Campaign && player.GetRoleValue(RV_STAMINA) >= 6 && level >= 3 && level <= 20);

    const int artifact = artifacts::next();
    // An id past the end of the table goes on: with 8 rows, 9 gets through here and
    // canMakeArtifact then turns it down. An id within that size but without a row ends the
    // method, so the signs below this line depend on it and those above don't.
    if (artifact <= int(ShenQiTableData::dataMap.size()) && !ShenQiTableData::getById(artifact)) return;
    GodEquipBubble->setVisible(canMakeArtifact(artifact));
    ArtifactTip->setVisible(page != Page::Artifacts && FunctionInterface::isFunctionOpened(Building::Artifacts, false) &&
                            artifacts::taskWaits());

    IMGBubble->setVisible(page != Page::City && page != Page::Recruitment && canRecruitTen());
    IMGMonster_Bubble->setVisible(page != Page::City && page != Page::DemonGod &&
                                  FunctionInterface::isFunctionOpened(Building::DemonGod, false) && canFightDemonGod());

    // On the campaign page the rules aren't asked and 0 puts out both bubbles. Otherwise 2 stands
    // for the gift and 1 for the other bubble, so the two can't show together.
    const int exploration = page == Page::Campaign ? 0 : exploration::ChechFindChooseRedTip();
    FindBubble_gift->setVisible(exploration == 2);
    FindBubble_can->setVisible(exploration == 1);
}

// Several at once would tell him nothing. The next one comes when he has followed the first, or has gone to its page.
void MenuButtonLayer::leaveOneBubble() {
    // Walks the list in its order of rank and hides whatever follows the first visible bubble. If
    // GodEquipBubble and IMGBag_Bubble are both lit, the bag's goes out. Hidden ones can't return
    // by themselves, which is why the update methods must set them again before each pass. Red
    // dots aren't in the list and stay as they are.
    bool told = false;
    for (const auto* bubble : bubbles) {
        (*bubble)->setVisible((*bubble)->isVisible() && !told);
        told = told || (*bubble)->isVisible();
    }
}

// ---- Where the buttons lead. Nearly every tap forgets the way back that an earlier screen has left.

static void forgetWayBack() { role<RoleScreens>().returnTarget = 0; }

void MenuButtonLayer::enterMainPage() {
    // Comes before the ladder check, so the way back is forgotten even when the tap is then
    // refused.
    forgetWayBack();
    if (!ladderIdle()) return;
    mainScene().enterMainPage();
    const int task = getTaskId(4);
    // A finished task goes before the tavern: showJiuBaCenter follows only if ten can be recruited
    // and no leading task is waiting to be collected.
    const bool finished = task >= 1 && Role::self()->isAchievementFinished(task);
    if (canRecruitTen() && !finished) mainScene().showJiuBaCenter();
}

void MenuButtonLayer::startPve() {
    // Leaves before forgetWayBack, so a tap on the page that is already open keeps the way back.
    if (mainScene().m_nLayerState == Page::Campaign) return;
    forgetWayBack();
    if (!ladderIdle() || !buildingOpen(Building::Campaign)) return;
    mainScene().enterPveLayer(false);
    mainScene().showCityMenuCondition();
}

void MenuButtonLayer::startPvp() {
    if (mainScene().m_nLayerState == Page::Contest) return;
    forgetWayBack();
    role<RoleContest>().cameFromHub = false;    // the contest keeps it while he is in the market
    if (ladderIdle() && buildingOpen(Building::Contest)) mainScene().enterPvpContest(0);
}

// The menu neither checks the ladder nor forgets the way back here; the whole tap is handed to
// visitMall.
void MenuButtonLayer::SelectMall() { visitMall(MallTab::Sale); }

void MenuButtonLayer::selectHero() {
    forgetWayBack();
    if (ladderIdle() && buildingOpen(Building::Heroes)) mainScene().selectHero();
}

void MenuButtonLayer::selectBag() {
    forgetWayBack();
    if (ladderIdle() && buildingOpen(Building::Bag)) mainScene().selectBag(0, false);
}

void MenuButtonLayer::SelectMix() {
    forgetWayBack();
    if (functionOpen(Building::ChallengeHub) && ladderIdle()) mainScene().enterContestPvpChooseLayer();
}

void MenuButtonLayer::SelectGodEquip() {
    forgetWayBack();
    if (!functionOpen(Building::Artifacts) || !ladderIdle()) return;
    const int next = artifacts::next();
    // Asked before the table, because a player who owns them all may have no next row. If neither
    // branch applies, the tap opens nothing.
    if (artifacts::ownsAll()) mainScene().enterGodEquipUPLayer();
    else if (ShenQiTableData::getById(next)) mainScene().enterGodEquipLayer(next);
}

void MenuButtonLayer::NewHeroBtnClick() {
    // An empty place goes through selectHero() with its gates, a better hero straight to the
    // hero's screen. Both are asked again at the tap, in the same order as the sign, and if
    // neither holds any longer nothing opens.
    if (Role::hasEmptyHeroPos()) selectHero();
    else if (Role::self()->canSetHeroByNewHero()) mainScene().enterFightHeroInfo(role<RoleHeroes>().newHeroButtonValues, 0);
}

// A negative answer means that no equipment fits any more, perhaps because things changed after
// the sign was drawn. It becomes 0, so the call still gets a usable place.
void MenuButtonLayer::NewEquipBtnClick() { mainScene().enterFightHeroInfo(std::max(0, Role::self()->canSetEquipByNewEquip())); }

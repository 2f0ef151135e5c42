/*
 * Makes the buildings of the city work: a table ties each tap to a gate and to the screen or
 * request behind it. describe() registers the rows by index, and enter() runs the one that was
 * tapped; the demon god and the dungeons have handlers of their own because their conditions don't
 * fit the table. The refresh methods set the look apart from that, greying pictures and showing
 * bubbles and tips. Greying doesn't disable a button, so the gates are asked again at the tap.
 */
#include "Classes/GameMain/City/MainMoveButton.h"
#include "Classes/Core/role/StoredMarks.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/divination.h"

// The gates of the divination and of the transfer, which stay hidden among the buildings.
class MainHeroDivine : public Screen<MainHeroDivine> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnter", &Self::menuCallbackEnter); }

private:
    void menuCallbackEnter() {
        // Opens no screen itself; past the level gate it just sends the request.
        if (levelFrom(75, "BUGUA_GET_INTEM_SHUANGBEI")) mainScene().request(STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA{}, {.wait = true});
    }
};
SCREEN(MainHeroDivine)

class MainTransDoor : public Screen<MainTransDoor> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnter", &Self::menuCallbackEnter); }

private:
    void menuCallbackEnter() {}
};
SCREEN(MainTransDoor)

SCREEN(MainMoveButton, "MainMenubuildingCCB")

// ---- What the buildings open

namespace {

using Scene = GameMainScene&;

struct Entrance {
    // A null button means that describe() registers the selector without naming an item.
    const char *selector, *button;
    bool (*mayEnter)(BuildingType);    // null: everybody may
    // Goes to mayEnter and also to calls::forgetOpening(). Rows without a gate carry
    // Building::None.
    BuildingType type;
    // A plain function pointer, so the lambdas in the table can't capture anything and get the
    // scene as their argument.
    void (*open)(Scene);
};

// The closed season ends it with a message before anything is changed. Otherwise the enter type is
// reset first and the summary requested; no screen is opened here.
void openPeak(Scene s) {
    if (role<RoleLadders>().scoreFightClosed) return toast("PVPCS_CLOSE");
    role<RoleLadders>().peakEnterType = 0;
    s.request(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST{}, {.wait = true});
}

// The level is checked here because the table row has no gate. refreshBtnOpen() greys the button
// by the same constant, so picture and tap agree.
void openPeachGarden(Scene s) {
    if (levelFrom(brotherhood::lowestLevel)) s.selectPeachGradenLayer();
}

// A short name for the table. Rows with it ask functionOpen, the others with a gate ask
// buildingOpen.
constexpr bool (*days)(BuildingType) = functionOpen;

// Where a lambda holds two expressions joined by a comma, the left one runs first: the arena notes
// the visit before its screen is entered, and the handbook's type is set before its screen reads
// it.
const Entrance buildings[] = {
    {"RecruitBtnHandler", "RecruitBtn", buildingOpen, Building::Recruitment, [](Scene s) { s.enterZhaoxianLayer(2); }},
    {"HeroLevelUpBtnHandler", "HeroLevelUpBtn", buildingOpen, Building::DrillGround, [](Scene s) { s.selectTowerStrength(); }},
    {"SkillStarBtnHandler", "SkillStarBtn", buildingOpen, Building::StarTerrace, [](Scene s) { s.enterSkillStarLayer(); }},
    {"LeiTaiBtnHandler", "LeiTaiBtn", buildingOpen, Building::TowerClimb, [](Scene s) { s.enterPvpTowerFightLayer(0); }},
    {"HorseBtnHandler", "HorseBtn", buildingOpen, Building::Guild, [](Scene s) { s.enterAssociationLayer(); }},
    {"JewelBtnHandler", "JewelBtn", buildingOpen, Building::Jeweller, [](Scene s) { s.selectJewel(2, 0); }},
    {"arenaClick", "arena", buildingOpen, Building::Arena, [](Scene s) { noteVisit(Role::getPvpJJCKey()), s.selectPvp(true); }},
    {"LeiTaiClick", nullptr, buildingOpen, Building::Contest, [](Scene s) { s.enterPvpContest(1); }},
    {"MJLClick", nullptr, buildingOpen, Building::Handbook,
     [](Scene s) { role<RoleHandbook>().handbookType = 0, s.enterFarmousHeroLayer(); }},
    {"friendClick", nullptr, buildingOpen, Building::Friends, [](Scene s) { s.enterFriends(0); }},
    {"ShenJiangClick", "ShenJiangBtn", buildingOpen, Building::GuessingGame, [](Scene s) { s.sendCaiQuanMessage(); }},
    {"PvpRankBtnClick", "PvpRankBtn", buildingOpen, Building::Ladder, [](Scene s) { s.enterPvpRank(); }},
    {"chaoGongClick", "chaoGong", days, Building::Tribute, [](Scene s) { s.enterPayTributeLayer(); }},
    {"smithClick", "smith", days, Building::Smith,
     [](Scene s) {
         // The second argument is worked out at the tap. While the divine weapons are closed it is
         // false and the boxes' mark isn't asked for; once they are open, it is true unless that
         // mark is New.
         s.enterEquipRecycle(
             true, FunctionInterface::isFunctionOpened(Building::DivineWeapons, false) && markOf(HubEntry::Boxes) != HubMark::New,
             0);
     }},
    {"BaoWuBtnClick", nullptr, days, Building::TreasureRaid, [](Scene s) { s.enterPvpCityChooseLayer(); }},
    {"HeroStoryClick", nullptr, days, Building::DivineWeapons,
     [](Scene s) { noteVisit(Role::getHeroStoryKey()), s.enterHeroStory(); }},
    {"TOPBattleBtnClick", nullptr, days, Building::Championship, [](Scene s) { s.enterPvpTopBattleLayerReq(); }},
    {"TOPPvpBtnClick", "TOPPvpBtn", days, Building::Peak, openPeak},
    {"PetBtnHandler", "PetBtn", nullptr, Building::None, [](Scene s) { s.enterPetMainPanel(0); }},
    {"ZhugongBtnHandler", "ZhugongBtn", nullptr, Building::None, [](Scene s) { s.enterMasterhouseLayer(0); }},
    {"PeachGardenBtnHandler", "PeachGardenBtn", nullptr, Building::None, openPeachGarden},
    {"rankClick", "rank", nullptr, Building::None, [](Scene s) { s.enterRankList(0); }},
    {"storeClick", "store", nullptr, Building::None, [](Scene s) { s.enterShopLayer(0); }},
    {"MysteryShopClick", "MysteryShop", nullptr, Building::None, [](Scene s) { s.NCAskActivityMallLastTime(); }},
    {"CollectBtnHandler", "CollectBtn", days, Building::Levy, [](Scene s) { s.enterCollectLayer(true); }},
};

}    // namespace

void MainMoveButton::describe(Spec& s) {
    s.file("MainMenubuildingCCB");
    for (int i = 0; i < int(std::size(buildings)); ++i) {
        const Entrance& b = buildings[i];
        // The index i is what enter() gets back, so it must keep meaning the same row of
        // buildings.
        s.click(b.selector, &Self::enter, b.button ? Spec::Items(b.button) : Spec::Items(), i);
    }
    s.click("MSClick", &Self::MSClick, "MS").click("thiefClick", &Self::thiefClick, "thief");
}

// The order matters: a refused tap returns before forgetOpening(), so the opening is forgotten
// only when the player really gets in.
void MainMoveButton::enter(int number) {
    const Entrance& b = buildings[number];
    if (b.mayEnter && !b.mayEnter(b.type)) return;
    calls::forgetOpening(b.type);
    b.open(mainScene());
}

void MainMoveButton::MSClick() {
    // A negative opening time is raised to 0 and so counts as long past.
    const int64_t open = std::max(0, role<RoleBosses>().demonGodStatus.openTime), now = TimeOffSetManager::getServerUTCSecond();
    if (const int days = RoleAssist::getSpanDays(open, now); days > 0) toast("MOSHEN_WILL_OPEN_IN_DAYS", days);
    // The gate is asked only once the opening time has been reached.
    if (open <= now && functionOpen(Building::DemonGod)) mainScene().enterMonsterLayer();
}

// Whatever is missing, the player reads of the level.
void MainMoveButton::thiefClick() {
    // Asked with false, unlike a gate from the table, because the message follows below with the
    // level from the building's row. Without such a row the tap does nothing.
    if (FunctionInterface::isFunctionOpened(Building::Dungeons, false)) return mainScene().enterActivityDaLayer();
    if (const auto* row = BuildingOpenTableData::getById(Building::Dungeons)) toast("PVP_BUTTON_OPEN_BY_LEVEL", row->level);
}

// ---- How they look

void MainMoveButton::loaded() {
    for (const auto* hidden : {&miHeroDivine, &miTransDoor, &MysteryShop}) (*hidden)->setVisible(false);
    for (const auto* bubble : {&IMGBubble, &IMGSmith_Bubble, &IMGCanSupport, &IMGCanPK, &SWIMGBubble}) bob(**bubble);
}

// Changes just the normal picture, and only if that is a Sprite; the button keeps taking taps.
static void showOpen(const MenuItemImage& button, bool open) {
    if (auto* picture = dynamic_cast<Sprite*>(button.getNormalImage())) picture->setGrey(!open);
}

void MainMoveButton::refreshBtnOpen() {
    const std::pair<BuildingType, const Bound<MenuItemImage>*> closable[] = {
        {Building::Levy, &CollectBtn},
        {Building::Tribute, &chaoGong},
        {Building::Smith, &smith},
        {Building::DemonGod, &MS},
        {Building::TowerClimb, &LeiTaiBtn},
        {Building::Recruitment, &RecruitBtn},
        {Building::Guild, &HorseBtn},
        {Building::GuessingGame, &ShenJiangBtn},
        {Building::Ladder, &PvpRankBtn},
        {Building::Arena, &arena},
        {Building::Dungeons, &thief},
        {Building::Peak, &TOPPvpBtn},
        {Building::Jeweller, &JewelBtn},
        {Building::StarTerrace, &SkillStarBtn},
        {Building::DrillGround, &HeroLevelUpBtn},
    };
    // The list holds pointers to the bound members, hence the double dereference.
    for (const auto& [type, button] : closable) showOpen(**button, FunctionInterface::isBuildingOpen(type, false));
    // Pets and the peach garden go by the player's level instead of a building type, so they stand
    // outside the list.
    const int level = Role::self()->GetRoleValue(RV_LEVEL);
    showOpen(*PetBtn, level >= CMakeConfigInt::GetValueToInt("CONFIG_PET_OPEN_LV", 0));
    showOpen(*PeachGardenBtn, level >= brotherhood::lowestLevel);
    ClubBubble->setVisible(canRecruitTen());
}

void MainMoveButton::refreshSmithCanComound() {
    // This bubble doesn't depend on whether the smith is open, unlike the rest below.
    SWIMGBubble->setVisible(weaponBox::isShenBingBoxTen());
    const Role& player = *Role::self();
    const bool open = FunctionInterface::isFunctionOpened(Building::Smith, false);
    // True when the smith is open and there is something to make: either isCanCompoundEquip()
    // gives 0 or more, or the divine weapons are open and the bag holds enough pieces.
    const bool makes =
        open && (player.isCanCompoundEquip() >= 0 || (FunctionInterface::isFunctionOpened(Building::DivineWeapons, false) &&
                                                      hasEnoughPieces(player.bag, {ItemType::WeaponPiece})));
    IMGSmith_Bubble->setVisible(makes);
    // A closed smith counts as having no mark. With the checks on open around it, that keeps both
    // tips hidden until the building opens.
    const HubMark boxes = open ? markOf(HubEntry::Boxes) : HubMark::None;
    const bool waits = makes || boxes == HubMark::Waits || (open && mall::weaponCardGiftWaits());
    // The first tip shows for any mark, the second only when something waits. With boxes at New,
    // nothing to make and no gift, Tip_smith is visible and Tip_smithWaits is not.
    Tip_smith->setVisible(waits || boxes != HubMark::None);
    Tip_smithWaits->setVisible(waits);
}

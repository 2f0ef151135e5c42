/*
 * Leads the player from a mission to the page where it is done. The mission's row gives a
 * destination number, the table jumps maps that number to a feature and a function, and
 * goToMission opens the page if the feature is open. A new destination needs only a new row or a
 * number added to one.
 */
#include "Classes/GameMain/Social/PeaceGard/jumps.h"

#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

namespace {

using Scene = GameMainScene&;

// Depends on a running activity and not on a building, so it tests this itself and its row in the
// table has no feature. The layer is entered before the broadcast, so that it is there to take the
// choice.
void openLuckyRun(Scene scene) {
    if (!activityOpen(EventType::LuckyRun)) return;
    scene.enterActivityLayer();
    broadcast(hubEntryChosen, int(HubEntry::LuckyRun));
}

// Each number stands in one row only, so the order of the rows doesn't matter. Building::None
// means that no feature has to be open. The lambdas capture nothing, which lets them be stored as
// plain function pointers.
const struct {
    std::vector<int> destinations;
    BuildingType feature;
    void (*open)(Scene);
} jumps[] = {
    {{2, 4, 13, 15}, Building::Campaign, [](Scene s) { s.enterPveLayer(false); }},
    {{3, 6, 21, 22}, Building::None, [](Scene s) { s.enterMallRecharge(true); }},
    {{5, 12, 14}, Building::Recruitment, [](Scene s) { s.enterZhaoxianLayer(2); }},
    {{7, 30, 35, 41}, Building::Levy, [](Scene s) { s.enterCollectLayer(true); }},
    {{8}, Building::Heroes, [](Scene s) { s.selectHero(); }},
    {{9, 11, 29}, Building::Bag, [](Scene s) { s.selectBag(0, false); }},
    {{16, 17}, Building::EliteCampaign, [](Scene s) { s.enterPveLayer(true); }},
    {{18, 19}, Building::DrillGround, [](Scene s) { s.selectTowerStrength(); }},
    {{20}, Building::Contest, [](Scene s) { s.enterPvpContest(1); }},
    {{23}, Building::Arena, [](Scene s) { s.selectPvp(true); }},
    {{24, 25, 26, 27, 39, 40}, Building::Guild, [](Scene s) { s.enterAssociationLayer(); }},
    {{28, 36, 38}, Building::Events, [](Scene s) { s.enterActivityLayer(); }},
    {{31}, Building::Friends, [](Scene s) { s.enterFriends(0); }},
    {{32}, Building::Tribute, [](Scene s) { s.enterPayTributeLayer(); }},
    {{33}, Building::TowerClimb, [](Scene s) { s.enterPvpTowerFightLayer(0); }},
    {{34}, Building::None, [](Scene s) { s.enterActivityDaLayer(); }},
    {{37}, Building::Mall, [](Scene) { openMall(MallTab::Props); }},
    {{43}, Building::None, [](Scene s) { s.enterPvpCityChooseLayer(); }},
    {{44}, Building::None, [](Scene s) { s.enterMonsterLayer(); }},
    {{46}, Building::None, openLuckyRun},
    {{47}, Building::None, [](Scene s) { s.enterHeroStory(); }},
};

}    // namespace

// Takes the id of a mission, not a destination. A mission whose row has jump 17, for example,
// matches the row of EliteCampaign and opens enterPveLayer(true).
void brothers::goToMission(int kind) {
    constexpr int unknownPlace = 78;
    const PeachGardenActivityTableData* row = PeachGardenActivityTableData::getById(kind);
    // Must come before the loop, which reads row->jump.
    if (!row) return toastError(unknownPlace);
    // The number is compared first, so isFunctionOpened is asked only about the feature that
    // belongs to this mission. If no row fits, or the feature is closed, the loop ends and no page
    // opens.
    for (const auto& jump : jumps)
        if (std::ranges::count(jump.destinations, row->jump) &&
            (jump.feature == Building::None || FunctionInterface::isFunctionOpened(jump.feature, true)))
            return jump.open(mainScene());
}

// The lists of materials for a piece's stars, when there is much to choose from.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/Hero.h"
#include "app/play/OwnServer.h"
#include "platform/Driver.h"
#include "server/Server.h"
#include "server/goods.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Gives the player 300 spare swords and 9,999 of each star stone, then times how long the two
// screens take that list them as material. Both are opened for the piece in the first slot of the
// line-up's second hero, whose id this function returns. openingOf does the timing for both and
// afterwards checks that the list is really long.
int64_t swordAmongMuchMaterial() {
    constexpr int ironSword = 10001;
    enterCity();
    OwnServer::get()->happen([](server::Player& p, server::Answer&) {
        server::addItems(p, server::newItem(ironSword), 300);
        for (int stone = firstStarStone; stone <= lastStarStone; ++stone) server::addItems(p, server::newItem(stone), 9999);
    });
    // Time for the gifts to reach the client, which builds the lists from what it knows.
    play::wait(1);
    return Role::self()->getHeroByUUID(Role::self()->lineup.at(1).uuid)->equips[0];
}

// The first time, when no layout has been read yet.
double openingOf(const char* list, const std::function<void()>& open) {
    // The time is taken before the half second of waiting and the check of the length, at least
    // 305 / 5 = 61 cells high, so neither counts.
    const double took = opening(open);
    play::wait(0.5f);
    const float length = dynamic_cast<stage::ScrollView&>(play::find(list)).getContentSize().height;
    if (length < 305 / 5 * itemLvUp5CCB::size.height) throw play::Trouble("the list is too short");
    return took;
}

double openTab() {
    mainScene().enterWeaponInfoLayer(swordAmongMuchMaterial());
    // The piece's page settles first: the figure is for the tab alone.
    play::wait(1);
    auto& tab = dynamic_cast<stage::MenuItem&>(play::find("sxBtn"));
    return openingOf("WeaponStarTab.list", [&] { tab.activate(); });
}

double openPage() {
    const int64_t sword = swordAmongMuchMaterial();
    return openingOf("CostNode", [=] { mainScene().enterEquipStarUpLayer(sword); });
}

const Bench rows[] = {
    {"the star tab with 300 spare pieces", 50, openTab},
    {"the shared screen with them", 50, openPage},
};

}    // namespace

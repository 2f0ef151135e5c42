// Refining a treasure with 5,000 stones, each of which has a cell.
#include "Classes/public/Treasure.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/RoleItemsAttr.h"
#include "app/play/OwnServer.h"
#include "platform/Driver.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "tools/programs/bench/Bench.h"

namespace {

void step() { stage::director().step(1.f / 45); }

// The longest of the frame that opens the page for the first time, from the treasure's pop-up, and of those that scroll from
// its first stone to its last.
double refine() {
    constexpr int grownTreasure = 12001, jumps = 200;
    enterCity();
    if (const std::string trouble = OwnServer::get()->order("give 123 5000"); !trouble.empty()) throw play::Trouble(trouble);
    play::wait(1);
    const int64_t treasure = Role::self()->bag.itemsOf(grownTreasure).at(0)->info.uuid;
    mainScene().selectBaowuBag();
    mainScene().enterBaowuInfo(treasure, 1);
    play::wait(1);
    auto& button = dynamic_cast<stage::MenuItem&>(play::find("jinglian_bnt1"));
    double longest = milliseconds(1, [&] {
        button.activate();
        step();
    });

    auto& list = dynamic_cast<stage::ScrollView&>(play::find("BaoWuJingLian.list"));
    const float top = list.getContentOffset().y;
    if (list.getContentSize().height < 1000 * play::find("HorseItemCCB").getContentSize().height)
        throw play::Trouble("the stones aren't listed");
    for (int jump = 1; jump <= jumps; ++jump) {
        list.setContentOffset({0, top * float(jumps - jump) / jumps});
        longest = std::max(longest, milliseconds(1, step));
    }
    return longest;
}

const Bench row{"refining with 5,000 stones, longest frame", 20, refine};

}    // namespace

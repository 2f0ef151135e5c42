// The bag when it is full.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "base/Format.h"
#include "platform/Driver.h"
#include "stage/Menu.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Measures what a press costs when the bag holds 900 things. changeTab and turnPage open such a
// bag and hand their buttons to slowest, which goes through them in rounds; press times the
// activation alone.
void openFullBag() {
    enterCity();
    fillUpBag(900);
    mainScene().selectBag(0, false);
    play::wait(1);
}

std::string shownPage() {
    return play::shownText("BagLayer.Page") + (play::shown("BagCellCCB") ? play::picture("BagCellCCB.ItemIcon") : "");
}

double press(const char* button) {
    auto& item = dynamic_cast<stage::MenuItem&>(play::find(button));
    const std::string before = shownPage();
    const double took = milliseconds(1, [&] { item.activate(); });
    play::wait(0.1f);
    // A press without effect would give a fine but meaningless time.
    if (shownPage() == before) throw play::Trouble(format("%s changes nothing", button));
    return took;
}

// Of these buttons, pressed in turn, the slowest.
double slowest(const std::vector<const char*>& buttons) {
    std::vector<double> best(buttons.size(), 1e9);
    // Rounds, not five presses in a row: a tab that is already open would change nothing, and
    // press would throw. Each button keeps its fastest time, so one hiccup doesn't count.
    for (int round = 0; round < 5; ++round)
        for (size_t i = 0; i < buttons.size(); ++i) best[i] = std::min(best[i], press(buttons[i]));
    return std::ranges::max(best);
}

double changeTab() {
    openFullBag();
    return slowest({"BagWeaponBtn", "BagStuffBtn", "BagBaoBtn", "BagPieceBtn", "BagRuneBtn", "BagHeroBtn"});
}

double turnPage() {
    openFullBag();
    return slowest({"PageDown", "PageUp"});
}

const Bench rows[] = {
    {"a tab of a bag with 900 things", 2, changeTab},
    {"a page of its heroes", 2, turnPage},
};

}    // namespace

// Days on which a mode pays double: what is doubled, and the way there.
#include "Classes/GameMain/Activity/ways.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HubEntry.h"

namespace {

// Lists the modes that pay double for the hub entry that was opened. One table ties an entry to an
// event row, to a place in that row's texts and to a function that leads to the mode. The panel
// goes through the table and stacks a cell for each match, and the cell keeps the function for its
// button. Some of these functions ask first whether the building or function is open.
void goHarvesting() { mainScene().enterCollectLayer(true); }

void goToContest() {
    if (buildingOpen(Building::Contest)) mainScene().enterPvpContest(1);
}

void goToDungeons() {
    if (functionOpen(Building::Dungeons)) mainScene().enterActivityDaLayer();
}

// What an entry of the hub lists, from below.
struct DoubledMode {
    ActivityChooseCCB_Type entry;
    int event;    // its row has the words
    size_t words;
    void (*go)();
};
constexpr DoubledMode modes[] = {
    {HubEntry::DoubleCampaign, 151, 0, [] { goCampaigning(false); }},
    {HubEntry::DoubleCampaign, 151, 1, [] { goCampaigning(true); }},
    {HubEntry::DoubleArena, 351, 0, goToArena},
    {HubEntry::DoubleArena, 351, 1, goToContest},
    {HubEntry::DoubleThieves, 352, 0, goToDungeons},
    {HubEntry::DoubleMoneyTree, 150, 0, goHarvesting},
};

}    // namespace

class Activity_DoubleCCB : public Screen<Activity_DoubleCCB> {
public:
    static void describe(Spec& s) { s.click("goBtnClick", &Self::goBtnClick, "goBtn"); }
    void setData(const DoubledMode&);

private:
    void goBtnClick() { go_(); }

    // Starts as an empty function, so that a tap before setData() does nothing instead of calling
    // a null pointer.
    void (*go_)() = [] {};
    BIND(Label, title, des)
};
SCREEN(Activity_DoubleCCB)

class Activity_Double : public Screen<Activity_Double>, public HubPanel {
    void open(ActivityChooseCCB_Type) override;

    BIND(Node, scrollview, hint)    // the hint is for the entry that names no mode
};
SCREEN(Activity_Double)

static const HubPanels panels{{HubEntry::DoubleCampaign, newPanel<Activity_Double>},
                              {HubEntry::DoubleArena, newPanel<Activity_Double>},
                              {HubEntry::DoubleThieves, newPanel<Activity_Double>},
                              {HubEntry::DoubleMoneyTree, newPanel<Activity_Double>},
                              {HubEntry::DoubleRewards, newPanel<Activity_Double>}};

void Activity_Double::open(ActivityChooseCCB_Type entry) {
    constexpr float cellHeight = 160;
    float y = 0;
    for (const DoubledMode& mode : modes) {
        if (mode.entry != entry) continue;
        auto* cell = Activity_DoubleCCB::createInstance();
        cell->setData(mode);
        cell->setPosition(0, y);
        scrollview->addChild(cell);
        y += cellHeight;
    }
    // y has moved only if a cell was added. DoubleArena has two rows, which leave it at 320 and
    // hide the hint; DoubleRewards has none, so it stays 0 and the hint shows.
    hint->setVisible(y == 0);
}

void Activity_DoubleCCB::setData(const DoubledMode& mode) {
    // Set before the check below, so the button leads to its mode even when the event has no row
    // or too few texts and the labels are left alone.
    go_ = mode.go;
    const ActivityTableData* event = ActivityTableData::getById(mode.event);
    if (!event || mode.words >= event->doubleTips.size()) return;
    title->setString(event->doubleTips[mode.words].tip);
    des->setString(event->doubleTips[mode.words].description);
}

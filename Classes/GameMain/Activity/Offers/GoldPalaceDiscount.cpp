// The days on which the gold palace asks less, and the way there.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/HubEntry.h"

// Fills a hub panel with the period, description and picture of the gold palace event each time it
// is opened, and leads from its one button to the palace itself.
class PrpfessionalBook_GoldPalace_Discount : public Screen<PrpfessionalBook_GoldPalace_Discount>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("menuCallbackGoto", &Self::menuCallbackGoto); }

private:
    void open(ActivityChooseCCB_Type) override {
        const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfoById(EventId::GoldPalace);
        // The period comes from the player's activities and the description from the static table,
        // both under the same event id.
        lblTime->setString(periodTextToTheHour(run));
        // Without a table row the description keeps its former text, while the period and the
        // picture are set all the same.
        if (const ActivityTableData* row = ActivityTableData::getById(EventId::GoldPalace))
            lblActivity->setString(row->description);
        spActivityBG->initWithFile("UI/Icon/Double/double_GoldPalace.png");
    }

    void menuCallbackGoto() { mainScene().OpenGoldPalace(); }

    BIND(Label, lblActivity, lblTime)
    BIND(Sprite, spActivityBG)
};
SCREEN(PrpfessionalBook_GoldPalace_Discount)

static const HubPanels panels{{HubEntry::GoldPalace, newPanel<PrpfessionalBook_GoldPalace_Discount>}};

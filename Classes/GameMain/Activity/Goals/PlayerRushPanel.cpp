// All players rush for levels: the hub's panel tells until when, and leads to the campaign.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// Shows the period of the level rush in the hub and leads to the campaign at a tap on its button.
// The hub makes the panel through the table entry for PlayerRush, and open then fills the label.
class PlayerRushPanel : public Screen<PlayerRushPanel>, public HubPanel {
public:
    static void describe(Spec& s) { s.click("ok", &Self::ok, "okbtn"); }

private:
    void open(ActivityChooseCCB_Type) override;
    void ok() { mainScene().enterPveLayer(false); }

    BIND(Label, daojishi)
};
SCREEN(PlayerRushPanel)
static const HubPanels panels{{HubEntry::PlayerRush, newPanel<PlayerRushPanel>}};

void PlayerRushPanel::open(ActivityChooseCCB_Type) {
    constexpr int rush = 232;
    const ActivityCommonInfo& events = Role::self()->activities;
    // With no such event open the label is left untouched. The check goes by type, while the
    // period below is that of one fixed event id.
    if (!events.checkActivityOpenByType(EventType::PlayerRush)) return;
    const ActivityCommonInfo::Notice run = events.getActivityInfoById(rush);
    daojishi->setString(periodTextToTheHour(run));
}

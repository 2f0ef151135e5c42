/*
 * Fills in the banner and plays its timeline whenever it is shown, so the delegate should be in
 * place before setVisible(true).
 */
#include "Classes/Fight/PveGateBeginLayer.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "stage/Timeline.h"

SCREEN(PveGateBeginLayer)

void PveGateBeginLayer::setNameAndLv(const std::string& name, int level) {
    lblName->setString(name);
    // Elite gates show 1 whatever level is passed.
    lblLv->setString("%d", role<RoleCampaign>().pveElite ? 1 : level);
}

// Without its layout it has a player without timelines, which still reports an end.
void PveGateBeginLayer::setDelegate(const Callback<const std::string&>& passed) {
    if (!stage::timelineOf(this))
        setUserObject(make<stage::TimelinePlayer>(this, std::make_shared<std::vector<stage::Timeline>>()).get());
    stage::timelineOf(this)->setDelegate(passed);
}

void PveGateBeginLayer::setVisible(bool on) {
    Screen::setVisible(on);
    // Hiding gets a null player here and so plays nothing.
    if (stage::TimelinePlayer* player = on ? stage::timelineOf(this) : nullptr) player->run(timeline);
}

// On Friday afternoon: how long it is until the final ladder opens at midnight.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Machine.h"

// Counts down to the coming local midnight and goes to the main page when the time is up or the
// player taps back. On any day but Friday, and before noon, the label stays at zeros and no
// countdown starts.
class PvpPeakPreLayer : public Screen<PvpPeakPreLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::menuCallbackBack).click("OnHelpBtnClick", &Self::OnHelpBtnClick);
    }
    void refresh();

private:
    void menuCallbackBack() { mainScene().enterMainPage(); }
    void OnHelpBtnClick() { mainScene().enterPvpPeakHelp(); }

    BIND(Label, lblTime)
};
SCREEN(PvpPeakPreLayer)

void GameMainScene::enterPvpPeakPreLayer() {
    // Cleared before the page is fetched, so the visit counts even if page() returns null.
    role<RoleScreens>().firstVisit.peak = false;
    if (auto* s = page<PvpPeakPreLayer>()) {
        s->setVisible(true);
        s->refresh();
    }
}

void PvpPeakPreLayer::refresh() {
    constexpr int day = 86400, friday = 5, noon = 12;
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    std::tm time{};
    machine->local(now, time);
    lblTime->setString("00:00:00");
    if (time.tm_wday != friday || time.tm_hour < noon) return;
    // Takes the time of day off a full day. At 13:30:10, 48610 seconds have passed, so midnight is
    // now + 37790.
    const int64_t midnight = now + day - time.tm_hour * 3600 - time.tm_min * 60 - time.tm_sec;
    countdown(*lblTime, midnight, clockText, {this, &Self::menuCallbackBack});
}

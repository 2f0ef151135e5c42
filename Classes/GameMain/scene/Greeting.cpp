#include "Classes/GameMain/scene/Greeting.h"

#include "Classes/Core/role/Banners.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/Interface.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/names/Page.h"

bool showNextBanner() {
    auto* city = dynamic_cast<NodeNameLayer*>(mainScene().ui->at(Piece::City));
    const int level = Role::self()->GetRoleValue(RV_LEVEL);
    if (role<RoleEvents>().bannersOff != 0 || !city || !city->isGuidePass() ||
        level < CMakeConfigInt::GetValueToInt("actBigBannerLayerLevel"))
        return false;
    const int banner = Role::self()->getNextActBigBannerState();
    if (banner == noBanner) return false;
    if (mainScene().m_nLayerState == Page::City) {    // it stands behind them, though he isn't there yet
        city->setVisible(true);
        mainScene().showBar(true);
    }
    mainScene().enterActBigBannerLayer(ActBigBannerState{banner});
    return true;
}

void letFirstRechargePop() { mainScene().ui->firstRechargeMayPop = true; }

#include "Classes/GameMain/scene/Greeting.h"

#include "Classes/Core/role/Banners.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/Interface.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "protocol/role.h"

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

void switchBanners() {
    int& off = role<RoleEvents>().bannersOff;
    if (off != 0 && off != 1) return;
    off = !off;
    mainScene().request(STRUCT_NCS_ROLE_ROLE_ACTIVITY_ADVERTISING{off});
}

// ---- The reminder of a long play

static std::string waitsKey() { return format("ENTHRALLMENT%d", Role::self()->roleId); }
static std::string kindKey() { return format("ENTHRALLMENT_TYPE%d", Role::self()->roleId); }

void keepPlayTimeNotice(int kind) {
    userDefaults().setInt(waitsKey(), 1);
    userDefaults().setInt(kindKey(), kind);
}

void forgetPlayTimeNotice() {
    userDefaults().setInt(waitsKey(), 0);
    userDefaults().setInt(kindKey(), -1);
}

void GameMainScene::showPlayTimeNotice(Node* over) {
    constexpr int lastOfPlayTime = 2, unknown = 0;
    const int notice = userDefaults().getInt(kindKey());
    if (notice <= 0 || userDefaults().getInt(waitsKey()) != 1) return;
    // The dialog's other kinds don't clear what is stored, and would come back with every sight of the city.
    enterCommonConsumeTips1(notice <= lastOfPlayTime ? notice : unknown, over, "");
}

// ---- The offer of the first recharge

void letFirstRechargePop() { mainScene().ui->firstRechargeMayPop = true; }

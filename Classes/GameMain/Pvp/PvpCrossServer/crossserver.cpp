/*
 * Fetches the summary behind the hub of the cross-server modes and opens the hub with it.
 * askForHub leaves the wanted entrance in RoleLadders, and showHub reads it there when the answer
 * comes, so a later request replaces the entrance of an earlier one. Answers are handled twice:
 * the rows in stored keep the data, those in shown turn to the screens. The rest are small helpers
 * for settings, offers, times and zone names.
 */
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

namespace crossServer {

void askForHub(Entrance entrance) {
    role<RoleLadders>().peakEnterType = entrance;
    mainScene().request(STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_REQUEST{}, {.wait = true});
}

void leaveClosedScoreFights() {
    toast("PVPCS_SCORE_CLOSED");
    askForHub();
}

static std::string skipKey() { return format("skipmelee_%d", Role::self()->roleId); }
bool skipsMelee() { return userDefaults().getBool(skipKey()); }
void setSkipsMelee(bool skip) { userDefaults().setBool(skipKey(), skip); }

static void noteHub(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE& r) {
    if (!r.success) return;
    role<RoleLadders>().hub = r;
    // Kept beside the summary so that times in it can be counted on from the moment it arrived.
    role<RoleLadders>().hubTime = TimeOffSetManager::getServerUTCSecond();
}
static void noteConnection(const STRUCT_NCS_ROLE_PVPCS_STATUS_RESPONSE& r) { role<RoleLadders>().scoreFightClosed = r.state; }
static const ModelRows stored{noteHub, noteConnection};

static void showHub(const STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE& r) {
    if (!r.success) return toast("PVPCS_BUSY");
    userDefaults().setBool(Role::getPvpcsScoreKey(), true);
    mainScene().enterPvpPeakLayer(role<RoleLadders>().peakEnterType);
}
static void tellConnection(const STRUCT_NCS_ROLE_PVPCS_STATUS_RESPONSE&) { broadcast(championshipChanged); }
static const SceneRows shown{showHub, tellConnection};

int exchangesLeft(const PvpCrossSvrExchangeTableData& offer) {
    const int64_t left = int64_t{offer.limit} - valueIn(role<RoleLadders>().exchanges, offer.id);
    // Seven exchanges of an offer limited to 5 leave 0, not -2. The upper bound is kept from
    // falling below 0, since clamp needs ordered bounds.
    return int(std::clamp<int64_t>(left, 0, std::max(offer.limit, 0)));
}

std::string timeLeft(int64_t seconds) {
    // Rounds up to whole minutes: 61 seconds show as 2 minutes, and 90000 seconds are 1500
    // minutes, or 1 day, 1 hour and 0 minutes.
    const int64_t minutes = (std::max<int64_t>(seconds, 0) + 59) / 60;
    return textOf("family_pve_date_1", minutes / 1440, minutes / 60 % 24, minutes % 60);
}

void showZone(Label& label, int zoneId, const char* form) {
    if (const ZoneNameTableData* zone = ZoneNameTableData::getById(zoneId)) label.setString(format(form, zone->name));
}

}    // namespace crossServer

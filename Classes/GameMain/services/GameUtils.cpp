/*
 * Asks the phone for facts about the device and passes them on to the login message and to a web
 * service. It also keeps the player's head and level in the user defaults, under keys made from
 * zone and account. The device report is repeated on later calls until its reply sets a flag
 * there.
 */
#include "Classes/GameMain/services/GameUtils.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/services/ServiceAnswer.h"
#include "Classes/public/AccountData.h"
#include "base/Cells.h"
#include "base/Machine.h"
#include "base/Url.h"
#include "base/UserDefaults.h"
#include "platform/Phone.h"
#include "protocol/login.h"
#include "stage/Http.h"

// ---- The phone

std::string GameUtils::getMetaData(const std::string& key) { return phone().call(gameClient::getMetaData, {key}); }
std::string GameUtils::getDeviceID() { return getMetaData("getimei"); }
std::string GameUtils::getChannelID() { return getMetaData("TDGA_CHANNEL_ID"); }
int GameUtils::getClientVersion() { return csv::toInt(phone().call(gameClient::getClinetVersion)); }
void GameUtils::setResExtracting(bool on) { phone().call(gameClient::setResExtracting, {on ? "1" : "0"}); }
void GameUtils::PlayVideo(const std::string& file) { phone().call(gameClient::PlayVideo, {file}); }
void GameUtils::StopVideo() { phone().call(gameClient::StopVideo); }

// ---- Login

void GameUtils::setLoginReadyProtocol(STRUCT_NC_ROLE_LOGIN_READY& ready) {
    ready.deviceModel = getMetaData("jixing");
    ready.carrier = getMetaData("yunyingshang");
    ready.networkMode = getMetaData("wangluomoshi");
    ready.imei = getMetaData("getimei");
    ready.imsi = getMetaData("getimsi");
}

// The account name ends the key, so accounts on one phone don't overwrite each other: slot "1" of
// "bob" gives "ZONEID_1_bob".
std::string GameUtils::getRecentSvrKey(const std::string& slot) { return "ZONEID_" + slot + "_" + AccountData::getAccountName(); }
std::string GameUtils::getHeadLevelSvrKey(const std::string& zone) {
    return "HEADLEVELID_" + zone + "_" + AccountData::getAccountName();
}

// Without a chosen server or with head 0 nothing is written, and the earlier entry stays. Head 12
// at level 30 is stored as "12_30".
void GameUtils::exitGameSave() {
    const ServerInfo* server = Servers::getCurrentServer();
    const int head = Role::self()->GetRoleValue(RV_HEAD);
    if (!server || head == 0) return;
    userDefaults().setText(getHeadLevelSvrKey(std::to_string(server->zone)),
                           format("%d_%d", head, Role::self()->GetRoleValue(RV_LEVEL)));
}

// ---- The device report

static const char* const reported = "REPORT_DEVICE";

namespace {

class DeviceReportObj : public Counted {
public:
    void onDeviceReportRsp(const stage::HttpReply& reply) {
        // The body is parsed only if the request itself succeeded; ret 0 in it means accepted.
        const bool accepted = reply.success && ServiceAnswer(reply.body).ret() == 0;
        logInfo("login", "onDeviceReportRsp : %d %s", reply.status, accepted ? "accepted" : "not accepted");
        // Set on acceptance alone, so that a failed or refused report is sent again at the next
        // call.
        if (accepted) userDefaults().setBool(reported, true);
    }
};

}    // namespace

void GameUtils::reportDeviceActivated() {
    // Created once and never deleted: the reply may come long after this function has returned,
    // and needs its listener then.
    static DeviceReportObj& listener = *new DeviceReportObj;
    const std::string service = getMetaData("DEVICE_REPORT_URL");
    if (service.empty() || userDefaults().getBool(reported)) return;
    logInfo("login", "reportDeviceActivated: /advertise.php");
    stage::http().setReadTimeout(20);
    // The id is escaped so that a character such as & in it can't begin another parameter.
    stage::http().send({.url = service + "/advertise.php?deviceid=" + urlencode(getDeviceID()) + "&platform=ANDROID"},
                       {&listener, &DeviceReportObj::onDeviceReportRsp});
}

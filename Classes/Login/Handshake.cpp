/*
 * Keeps the account and the role in static state, and builds the requests and reports that depend
 * on them. What noteAccount() stores in tovuSDK is read by validateRequest(), so the firm's login
 * has to come before the request. The server chosen at the time of the call supplies the zone.
 */
#include "Classes/Login/Handshake.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"
#include "platform/Analytics.h"
#include "platform/tovuSDK.h"

void noteAccount(const char* userId, const char* data) {
    tovuSDK::s_UserID = userId;
    tovuSDK::s_Data = data;
    AccountData::setAccountName(userId);
    AccountData::s_bAccountValidate = true;
}

STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST validateRequest() {
    const ServerInfo* server = Servers::getCurrentServer();
    // Without a chosen server the request carries zone 0.
    return {.userId = tovuSDK::s_UserID,
            .loginData = tovuSDK::s_Data,
            .zoneId = server ? server->zone : 0,
            .deviceId = GameUtils::getDeviceID(),
            .channelId = GameUtils::getChannelID(),
            .serverGroupId = tovuSDK::getKpid(),
            .value1 = 1,
            .clientVersion = GameUtils::getClientVersion()};
}

void playRole(int32_t id, const std::string& name, bool female, int level, bool isNew) {
    AccountData::s_iRoleID = id;
    AccountData::s_strRoleName = name;
    AccountData::s_iSex = female;

    logInfo("login", "TalkingData roleName=%s", name);
    if (TDCCAccount* account = TDCCAccount::current) {
        account->setAccountName(name);
        account->setGender(female ? 2 : 1);
    }
    const ServerInfo* server = Servers::getCurrentServer();
    const std::string now = std::to_string(TimeOffSetManager::getServerUTCSecond());
    // The creation time and the last field are filled for a new role alone; for a known one they
    // go out empty.
    tovuSDK::recordUserRole(isNew ? 3 : 2,
                            {server ? std::to_string(server->zone) : "", server ? server->prename : "", std::to_string(id), name,
                             std::to_string(level), isNew ? now : "", now, isNew ? "0" : ""});
}

STRUCT_NC_ROLE_LOGIN_READY loginReady() {
    STRUCT_NC_ROLE_LOGIN_READY ready;
    GameUtils::setLoginReadyProtocol(ready);
    return ready;
}

std::string freezeText(const STRUCT_NS_LOGIN_FREEZED_INFO& freeze) {
    constexpr int forEver = 3650, minute = 60, hour = 60 * minute, day = 24 * hour;
    if (freeze.days >= forEver) return textOf("LOGIN_ACCOUNT_FREEZED_FOREVER");
    // A start that lies ahead of the server's clock counts as now, so the time left can't exceed
    // the days given.
    const int64_t gone = std::max<int64_t>(TimeOffSetManager::getServerUTCSecond() - freeze.startTime, 0);
    const int64_t left = std::max<int64_t>(int64_t(freeze.days) * day - gone, 0);
    // Three days with 100,000 seconds gone leave 159,200, which reads as 1 day, 20 hours and 13
    // minutes.
    return textOf("LOGIN_ACCOUNT_FREEZED", left / day, left % day / hour, left % hour / minute);
}

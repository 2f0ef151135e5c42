// The phone that the game runs on, what a login tells about it, and the ways out of the game.
#pragma once

#include <string>

namespace protocol {
struct STRUCT_NC_ROLE_LOGIN_READY;
}

class GameUtils {
public:
    // ---- The phone
    static std::string getMetaData(const std::string& key);    // empty: it doesn't know
    static std::string getDeviceID();
    static std::string getChannelID();    // who distributed the game
    static int getClientVersion();
    static void setResExtracting(bool);                // downloaded resources are being unpacked
    static void PlayVideo(const std::string& file);    // over the game
    static void StopVideo();
    static bool isTest() { return false; }
    static bool isShareEnable() { return true; }

    // ---- Login
    static void setLoginReadyProtocol(protocol::STRUCT_NC_ROLE_LOGIN_READY&);    // fills in the device
    static std::string getRecentSvrKey(const std::string& slot);                 // where the account's servers are remembered,
    static std::string getHeadLevelSvrKey(const std::string& zone);              // and its head and level on one of them
    static void exitGameSave();                                                  // remembers head and level on the chosen server
    static void reportDeviceActivated();                                         // until the service has heard of this device

    // ---- Log-out: to the login scene, with nothing left of the account. Whatever belongs to an account is kept as
    // role<...>(), which this empties. The main scene stays below the login scene when it was there.
    static void ZhuXiao(bool switchAccount);    // true: the distribution firm logs its account out, too
    static void ReLogin();
};

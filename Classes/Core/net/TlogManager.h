// Reports about the device: that it opened the game, and that it logged in. Nothing sends them today.
#pragma once

#include <functional>
#include <string>

class TlogManager {
public:
    static void DeviceRun();
    static void DeviceLogin();

    // The addresses hold the device's id, so they are never logged.
    static std::string getTlogDeviceRegisterUrl();
    static std::string getTLogDeviceLoginUrl();
    static std::string getYunYingShang();    // the telecom operator
    static std::string getWangLuoMoShi();    // the network mode
    static char tolower_char(char);

    static std::string s_host;                                                  // a setting: "https://..."
    static std::function<std::string(const std::string& key)> s_getMetaData;    // what the phone tells; set by its bridge
};

/*
 * Builds the addresses of two device reports and sends them by HTTP. What the phone tells comes
 * through s_getMetaData, and s_host must be set before an address is built.
 */
#include "Classes/Core/net/TlogManager.h"

#include "base/Format.h"
#include "base/Md5.h"
#include "stage/Http.h"

#include <algorithm>
#include <cctype>

std::string TlogManager::s_host;
std::function<std::string(const std::string& key)> TlogManager::s_getMetaData;

// Without a bridge a value is empty, not an error.
static std::string metaData(const std::string& key) { return TlogManager::s_getMetaData ? TlogManager::s_getMetaData(key) : ""; }

std::string TlogManager::getYunYingShang() { return metaData("yunyingshang"); }
std::string TlogManager::getWangLuoMoShi() { return metaData("wangluomoshi"); }
// The cast is needed: std::tolower is undefined for negative values other than EOF, and a plain
// char can hold such values.
char TlogManager::tolower_char(char c) { return char(std::tolower(static_cast<unsigned char>(c))); }

static std::string deviceDigest() {
    // Lower case first, so that AB12 and ab12 give the same digest.
    std::string id = metaData("getimei");
    std::ranges::transform(id, id.begin(), TlogManager::tolower_char);
    return md5Of(id);
}

static std::string reportUrl(const char* page) {
    // The arguments fill the placeholders in order, so a new field needs its value at the same
    // place in the list.
    return TlogManager::s_host + "/DataAnalysis/" + page +
           format(
               "?dtEventTime=%s&ClientVersion=%s&SystemSoftware=%s&SystemHardware=%s&TelecomOper=%s&Network=%s&ScreenWidth=%d"
               "&ScreenHight=%d&Density=%f&RegChannel=%d&CpuHardware=%s&Memory=%d&GLRender=%s&GLVersion=%s&DeviceId=%s&Ip=%s",
               "", "", "", "", TlogManager::getYunYingShang(), TlogManager::getWangLuoMoShi(), 0, 0, 0., 0, "", 0, "", "",
               deviceDigest(), "");
}

std::string TlogManager::getTlogDeviceRegisterUrl() { return reportUrl("DeviceOpen.php"); }
std::string TlogManager::getTLogDeviceLoginUrl() { return reportUrl("DeviceLogin.php"); }

static void send(const std::string& url) {
    stage::http().setReadTimeout(15);
    stage::http().send({.url = url});
}

void TlogManager::DeviceRun() { send(getTlogDeviceRegisterUrl()); }
void TlogManager::DeviceLogin() { send(getTLogDeviceLoginUrl()); }

/*
 * Reads the list of game servers from the service's JSON, and answers which server to offer, which
 * were entered lately, and whether one may be entered. The servers themselves lie in
 * Servers::s_vecInfo, and most functions here speak of them by their index in it. What the device
 * remembers are zones instead, since an index changes with the list; recentlyEntered turns them
 * back into indexes.
 */
#include "Classes/Login/ServerList.h"

#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/services/ServiceAnswer.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/Cells.h"
#include "base/Files.h"
#include "base/UserDefaults.h"

#include <cjson/cJSON.h>

// ---- The service

// Every value is a text. An entry that lacks one can't be entered safely.
static bool readServer(const cJSON* entry, ServerInfo& s) {
    bool whole = true;
    const auto text = [&](const char* key) {
        const char* value = cJSON_GetStringValue(cJSON_GetObjectItemCaseSensitive(entry, key));
        // One missing key, or a value that is a JSON number instead of a text, spoils the entry.
        // An empty text passes.
        whole &= value != nullptr;
        return std::string(value ? value : "");
    };
    const auto number = [&](const char* key) { return csv::toInt(text(key)); };
    s = {.prename = text("prename"),
         .name = text("name"),
         .ip = text("ip"),
         .newzoneid = text("newzoneid"),
         .zone = number("zone"),
         .status = number("status"),
         .is_stop = number("is_stop") != 0,
         .online_num = number("online_num"),
         .max_online = number("max_online")};
    // The notice is optional and doesn't count for `whole`.
    if (const char* notice = cJSON_GetStringValue(cJSON_GetObjectItemCaseSensitive(entry, "notice"))) s.notice = notice;
    return whole;
}

std::optional<std::vector<ServerInfo>> readServerList(const std::string& reply) {
    const ServiceAnswer answer(reply);
    if (!answer) return {};
    std::vector<ServerInfo> servers;
    if (answer.ret() != 0) return servers;
    const cJSON* entry = nullptr;
    cJSON_ArrayForEach(entry, answer["servers"]) {
        if (ServerInfo s; readServer(entry, s)) servers.push_back(std::move(s));
    }
    return servers;
}

void refreshLoads(const std::string& reply) {
    // value_or returns the vector by value, so it lives as long as the loop. An unreadable reply
    // changes nothing.
    for (const ServerInfo& now : readServerList(reply).value_or(std::vector<ServerInfo>())) {
        const int index = Servers::getServerIndexByZone(std::to_string(now.zone));
        if (index < 0) continue;
        ServerInfo& server = Servers::s_vecInfo[size_t(index)];
        // Only these four follow the new reply; name, address and status stay as first listed.
        server.is_stop = now.is_stop;
        server.notice = now.notice;
        server.online_num = now.online_num;
        server.max_online = now.max_online;
    }
}

// ---- Which one

int recommendedServer() {
    const auto better = [](const ServerInfo& a, const ServerInfo& b) {
        // A higher status comes first, then fewer players: status 3 with 900 online beats status 2
        // with 10. On a tie the earlier entry wins. An empty list gives 0, which is no valid index
        // then.
        return a.status != b.status ? a.status > b.status : a.online_num < b.online_num;
    };
    return int(std::ranges::min_element(Servers::s_vecInfo, better) - Servers::s_vecInfo.begin());
}

int usualServer() {
    const std::vector<int> entered = recentlyEntered();
    return entered.empty() ? Servers::s_iRecommendIndex : entered.front();
}

// ---- What the account entered

static constexpr int slots = 20;
static std::string slotKey(int slot) { return GameUtils::getRecentSvrKey(std::to_string(slot)); }

std::vector<std::string> recentServers() {
    std::vector<std::string> zones;
    for (int slot = 0; slot < slots; ++slot)
        if (std::string zone = userDefaults().getText(slotKey(slot)); !zone.empty()) zones.push_back(std::move(zone));
    return zones;
}

void rememberServer(int zone) {
    std::vector<std::string> zones = recentServers();
    // A zone entered again moves to the end instead of being listed twice. With 20 kept and a new
    // one, the oldest in slot 0 drops out and the others move down by one. The count never
    // shrinks, so rewriting from slot 0 leaves no old slot behind.
    std::erase(zones, std::to_string(zone));
    zones.push_back(std::to_string(zone));
    if (zones.size() > slots) zones.erase(zones.begin());
    for (size_t i = 0; i < zones.size(); ++i) userDefaults().setText(slotKey(int(i)), zones[i]);
}

std::vector<int> recentlyEntered() {
    std::vector<int> servers;
    // Inserting at the front turns the stored order round. Zones that are no longer listed are
    // skipped.
    for (const std::string& zone : recentServers())
        if (const int index = Servers::getServerIndexByZone(zone); index >= 0) servers.insert(servers.begin(), index);
    return servers;
}

std::vector<int> serversOfBlock(int block) {
    // With 45 servers block 0 is 25 to 44, block 1 is 5 to 24 and block 2 is 0 to 4. Past that
    // `end` is not positive and the block is empty.
    const int count = int(Servers::s_vecInfo.size()), end = count - block * serversInBlock;
    std::vector<int> servers;
    for (int i = std::max(end - serversInBlock, 0); i < end; ++i) servers.push_back(i);
    return servers;
}

// ---- The way there

uint16_t portOf(const ServerInfo& server) {
    constexpr int firstPort = 8100, merged = 5000;    // the numbers of merged servers go on from there
    const int64_t zone = csv::toInt(server.newzoneid);
    // Zone 12 gives 8112, zone 5003 gives 8103.
    return uint16_t(firstPort + (zone >= merged ? zone - merged : zone));
}

// ---- Maintenance

bool isUnderMaintenance(const ServerInfo& server) { return server.is_stop && !files::exists("wrux.test"); }

bool mayEnter(const ServerInfo& server) {
    // A listed device may enter, though isUnderMaintenance still says true for it.
    return !isUnderMaintenance(server) || firstWhere<BaiMingDanTableData>(&BaiMingDanTableData::device, GameUtils::getDeviceID());
}

std::string closedBecause(const ServerInfo& server) {
    // Maintenance goes before a full server. At 500 of 500 players the server counts as full.
    if (!mayEnter(server)) return server.notice.empty() ? textOf("SERVER_MAINTENANCE") : server.notice;
    return server.online_num >= server.max_online ? textOf("GAME_CONNECT_SERVER_FULL") : "";
}

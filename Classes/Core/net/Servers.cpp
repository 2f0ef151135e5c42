/*
 * Keeps the server list and the index of the chosen entry, which counts only while it lies within
 * the list.
 */
#include "Classes/Core/net/Servers.h"

#include "base/Cells.h"
#include "base/Sandbox.h"

#include <algorithm>

std::vector<ServerInfo> Servers::s_vecInfo;
int Servers::s_iCurrentIndex = 0;
int Servers::s_iRecommendIndex = 0;

int Servers::getServerIndexByZone(const std::string& zone) {
    const auto at = std::ranges::find(s_vecInfo, csv::toInt(zone), &ServerInfo::zone);
    return at == s_vecInfo.end() ? -1 : int(at - s_vecInfo.begin());
}

void Servers::clear() {
    s_vecInfo.clear();
    s_iCurrentIndex = s_iRecommendIndex = 0;
}

ServerInfo* Servers::getCurrentServer() {
    if (Sandbox::active()) return nullptr;    // the list is the game's
    // Points into the vector, so it holds only until the list changes. After clear() index 0 meets
    // an empty list and gives null.
    return s_iCurrentIndex >= 0 && size_t(s_iCurrentIndex) < s_vecInfo.size() ? &s_vecInfo[size_t(s_iCurrentIndex)] : nullptr;
}

int Servers::ownZone() {
    const ServerInfo* server = getCurrentServer();
    return server ? server->zone : 0;
}

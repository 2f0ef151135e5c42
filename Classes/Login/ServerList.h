// What a login knows about the game servers: a service lists them, and the device remembers which ones an account entered.
#pragma once

#include "Classes/Core/net/Servers.h"

#include <optional>

// The service's answer. Nothing when it is no JSON; no servers when the service refused.
std::optional<std::vector<ServerInfo>> readServerList(const std::string& reply);
void refreshLoads(const std::string& reply);    // of the listed servers; others are left out

int recommendedServer();    // of those in the best state the emptiest one
int usualServer();          // the last one that the account entered and that is still listed, else the recommended one

// By their indexes, as the list shows them.
constexpr int serversInBlock = 20;
std::vector<int> serversOfBlock(int block);    // the first block holds the oldest ones, which the service names last
std::vector<int> recentlyEntered();            // the last one first

std::vector<std::string> recentServers();    // their zones, the last one entered at the end
void rememberServer(int zone);

uint16_t portOf(const ServerInfo&);

// Testers don't see that a server is under maintenance, or may enter it all the same.
bool isUnderMaintenance(const ServerInfo&);
bool mayEnter(const ServerInfo&);
std::string closedBecause(const ServerInfo&);    // for the player; empty: he may enter

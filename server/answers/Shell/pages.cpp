// The pages that the game asks for before it has a line.
#include "server/Web.h"

#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/zoneName.h"
#include "base/Files.h"
#include "base/Format.h"

#include <sstream>

namespace server {

// Each zone is a world of its own on this one server: see login.cpp.
static Page servers(const Query& ask) {
    constexpr int firstPort = 8100, merged = 5000;    // the game takes off the latter from numbers that reach it
    const int zone = ask.gamePort - firstPort, number = zone < merged ? zone : zone + merged;

    std::string list;
    std::istringstream lines(files::read("server/servers.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        int id, state, players, room, stopped;
        if (!(std::istringstream(line) >> id >> state >> players >> room >> stopped)) continue;
        stopped |= !ask.canSave;
        const char* notice = ask.canSave ? "" : "This server can't save now: perhaps its disk is full.";
        list += format(
            R"(%s{"prename":"S%d","name":"%s","ip":"127.0.0.1","newzoneid":"%d","zone":"%d","status":"%d","is_stop":"%d","online_num":"%d","max_online":"%d","notice":"%s"})",
            list.empty() ? "" : ",", id, zoneName(id), number, id, state, stopped, players, room, notice);
    }
    return {R"({"ret":0,"servers":[)" + list + "]}"};
}

static Page update(const Query&) { return {"NoData"}; }

// A device has opened the game for the first time.
static Page deviceOpened(const Query& ask) {
    const auto device = ask.values.find("deviceid");
    const bool known = device != ask.values.end() && !device->second.empty();
    return {format(R"({"ret":%d})", known ? 0 : 1)};
}

PAGE("/servers", servers)
PAGE("/update", update)
PAGE("/advertise.php", deviceOpened)

}    // namespace server

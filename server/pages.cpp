// The pages that the game asks for before it has a line.
#include "server/Web.h"

#include "base/Format.h"

namespace server {

static Page servers(const Query& ask) {
    // The game adds 3100 to a number from 5000 on, and finds the port.
    const int zone = ask.gamePort - 3100;
    return {format(R"({"ret":0,"servers":[{"prename":"S1","name":"Luoyang","ip":"127.0.0.1","newzoneid":"%d","zone":"1",)"
                   R"("status":"3","is_stop":"0","online_num":"1","max_online":"1000"}]})", zone)};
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

}        // namespace server

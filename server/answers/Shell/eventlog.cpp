// What the game reports for statistics. Only the log keeps it.
#include "base/Machine.h"
#include "protocol/analytics.h"
#include "server/Answers.h"

namespace server {

static void note(const Player& p, const STRUCT_NC_ROLE_CLIENT_TLOG_REQUEST& report, Answer&) {
    std::string values;
    for (const std::string& value : report.values) values += ' ' + value;
    logInfo("server", "player %d reports %s:%s", p.id, report.event, values);
}

ANSWERS(note)

}    // namespace server

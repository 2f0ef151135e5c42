// What the server itself says in a zone: as a banner to all who are online, and as a system message in the world's chat.
#pragma once

#include "server/Answers.h"

namespace server {

void announce(Answer&, int32_t announcementId, const std::vector<std::string>& parts);    // a row of PublicTableData
void announceRecruit(const Player&, int32_t heroId, Answer&);                             // only a rare one

}    // namespace server

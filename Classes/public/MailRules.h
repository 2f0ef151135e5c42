// What the annexes of mails are, for the game and for our server.
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>

namespace protocol {
struct MailAnnexClient;
}

int32_t itemOfAnnex(const protocol::MailAnnexClient&);    // a currency's is the item that stands for it
int32_t annexKindOf(DROP_TYPE currency);                  // 0: no mail holds it but as an item

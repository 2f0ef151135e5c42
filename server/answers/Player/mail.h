#pragma once

#include "protocol/mail.h"
#include "server/Answers.h"

namespace server {

void deliver(Player&, ROLE_MAIL_INFO, Answer&);    // a new mail, sent now unless it says otherwise

}    // namespace server

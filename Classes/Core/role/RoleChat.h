// What is unread, and which channel is shown.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "protocol/chat.h"

struct RoleChat {
    STRUCT_NCS_ROLE_CHATUnRead_RESPONSE chatUnread;
    int chatChannel = 0;
};

// What the server says about the player himself.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleBag.h"
#include "Classes/Core/role/RoleScreens.h"
#include "protocol/MessageId.h"
#include "protocol/eventstate.h"
#include "protocol/profile.h"
#include "protocol/role.h"

// Stores what the server sends about head frames, titles, records and food in the structs of the
// features concerned. Frames and titles also note the server's second of their arrival.
static void framesCame(const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA& r) {
    role<RoleAppearance>().headFrames = r.frames;
    role<RoleAppearance>().framesCameAt = TimeOffSetManager::getServerUTCSecond();
    role<RoleAppearance>().unlockedHeads = r.headIds;
}
static void titlesCame(const STRUCT_NCS_ROLE_GET_TITLE_DATA& r) {
    role<RoleAppearance>().titles = r.titles;
    role<RoleAppearance>().titlesCameAt = TimeOffSetManager::getServerUTCSecond();
    Role::self()->recaluateFightPoint();    // they raise it
}
static void recordCame(const STRUCT_NCS_ROLE_ROLE_RECORD_DATA& r) {
    // Since emplace leaves a known key alone, the first value stays: after kind 7 came with 1, a
    // later 3 is ignored.
    role<RoleScreens>().roleRecords.emplace(r.kind, r.value);    // whoever changes a known one writes it himself
}
// Replaces the whole struct by position, so its first two members must stay in this order.
static void foodCounted(const STRUCT_ASK_CLIENT_ROUBAO_JITUI_COUNT& r) { role<RoleBag>() = {r.buns, r.chickenLegs}; }

static const ModelRows stored{
    {framesCame, MessageId::HeadFrames},
    titlesCame,
    recordCame,
    foodCounted,
};

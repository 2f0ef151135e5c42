// Titles and head frames.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/public/GameHooks.h"
#include "protocol/account.h"
#include "protocol/role.h"

// A miss is no error here: the caller gets a default-built record, so it has to recognise that by
// the fields it reads. The result is a copy, and changing it leaves the list as it was.
template<class F> static RoleHeadFrameInfo firstOf(const std::vector<RoleHeadFrameInfo>& list, F holds) {
    const auto found = std::ranges::find_if(list, holds);
    return found == list.end() ? RoleHeadFrameInfo() : *found;
}
static int used(const std::vector<RoleHeadFrameInfo>& list) {
    return firstOf(list, [](auto& entry) { return entry.inUse != 0; }).frameId;
}
// Only a found entry has isNew 1, so the mark itself tells a hit from the default record, and a
// miss gives -1.
static int firstNew(const std::vector<RoleHeadFrameInfo>& list) {
    const RoleHeadFrameInfo found = firstOf(list, [](auto& entry) { return entry.isNew == 1; });
    return found.isNew ? found.frameId : -1;
}

int Role::getUsedTitle() const { return used(role<RoleAppearance>().titles); }
int Role::getUsedHeadFrame() const { return used(role<RoleAppearance>().headFrames); }
int Role::isTopHeadRedPoint() const { return firstNew(role<RoleAppearance>().titles); }
int Role::isTopHeadFrameRedPoint() const { return firstNew(role<RoleAppearance>().headFrames); }
RoleHeadFrameInfo Role::getTitleData(int id) const {
    return firstOf(role<RoleAppearance>().titles, [&](auto& entry) { return entry.frameId == id; });
}
RoleHeadFrameInfo Role::getFrameData(int id) const {
    return firstOf(role<RoleAppearance>().headFrames, [&](auto& entry) { return entry.frameId == id; });
}

// The server keeps the marks, too. Id -1 stands for all titles.
static void tellSeen(int id) {
    // The local marks are already cleared at this point, so a failed send is only logged and the
    // listeners are still told.
    const STRUCT_NCS_ROLE_ROLE_READ_NEW_TITLE seen{id};
    if (!ClientNetwork::SendData(SOCKET_GAME, seen.message_id_, seen))
        logError("model", "SendData NCS_ROLE_ROLE_READ_NEW_TITLE Error!");
    broadcast(roleValueChanged, std::nullopt);
    game.titlesSeen();
}

// Goes through the whole list, so duplicates of the id are cleared together. Without a mark to
// clear, nothing is sent or broadcast. Head frames keep theirs.
void Role::deleteHeadRedPointByStaticId(int id) {
    bool cleared = false;
    for (RoleHeadFrameInfo& title : role<RoleAppearance>().titles) {
        if (title.frameId != id || title.isNew != 1) continue;
        title.isNew = 0;
        cleared = true;
    }
    if (cleared) tellSeen(id);
}

// With no new title firstNew gives -1, and the call ends before it sends anything.
void Role::deleteAllHeadRedPoint() {
    if (isTopHeadRedPoint() <= 0) return;
    for (RoleHeadFrameInfo& title : role<RoleAppearance>().titles) title.isNew = 0;
    tellSeen(-1);
}

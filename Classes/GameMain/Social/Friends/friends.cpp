// Who the player's friends are, and what the server says about them.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/Social/Friends/FriendLayer.h"
#include "Classes/GameMain/kit/Friends/visits.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"

// A reference to the stored lists, so the functions below change the player's data itself.
static STRUCT_NS_FRIEND_GET_FRIENDS& lists() { return role<RoleFriends>().friends; }

// Does nothing unless the friends page is shown. Otherwise the open tab asks again for its own
// contents.
void calls::refreshFriends() {
    if (FriendLayer* screen = shownScreen<FriendLayer>()) screen->updateLayerAfterVisit();
}

// ---- What is stored

static void listed(const STRUCT_NS_FRIEND_GET_FRIENDS& r) { lists() = r; }
static void found(const STRUCT_NS_FRIEND_FIND_FRIEND& r) { role<RoleFriends>().friendSearch = r; }

static void added(const STRUCT_NS_FRIEND_ADD_FRIEDN& r) {
    if (r.result != 0) return;
    lists().friends.push_back(r.friendAdded);
    // The ids are kept beside the records and must change with them, since showRemoved() compares
    // the two sizes.
    lists().friendIds.push_back(r.friendAdded.roleId);
    lists().recommended = r.recommended;
}

static void removed(const STRUCT_NS_FRIEND_DEL_FRIEND& r) {
    if (r.result != 0) return;
    auto& friends = lists().friends;
    // The record may be missing although the id is known, and erasing end() is not allowed.
    if (const auto one = std::ranges::find(friends, r.roleId, &CSFriendRoleBase::roleId); one != friends.end())
        friends.erase(one);
    std::erase(lists().friendIds, r.roleId);
    lists().recommended = r.recommended;
}

// These only store. The functions in the second table read what is written here, so the storing
// has to come first.
static const ModelRows stored{listed, found, added, removed};

// ---- What is shown

// Who has left the page meanwhile, as by a reconnect, stays where he is.
static void showListed(const STRUCT_NS_FRIEND_GET_FRIENDS&) {
    const bool isUp = shownScreen<FriendLayer>();
    // A page that is up is refilled without sliding in. If none is up but the scene's state is
    // still Friends, one is opened and slides in.
    if (isUp || mainScene().m_nLayerState == Page::Friends) mainScene().enterFriendsOldPos(!isUp);
}
static void showFound(const STRUCT_NS_FRIEND_FIND_FRIEND&) { mainScene().enterFriendAdd(); }

static void showAdded(const STRUCT_NS_FRIEND_ADD_FRIEDN& r) {
    if (!passed(r.result, {{-1, "FRIEND_ADD_FRIEND_FAIL"},
                           {-2, "FRIEND_ADD_FRIEND_NO_SELF"},
                           {-3, "FRIEND_ADD_FRIEND_TWICE"},
                           {-4, "FRIEND_ADD_FRIEND_NUM_EXCEED"},
                           otherwise(nullptr)}))
        return;
    toast("FRIEND_ADD_FRIEND_SUCCESS");
    // In the log of visits a stranger is befriended in order to visit him.
    if (auto* screen = shownScreen<FriendLayer>(); screen && screen->currentTab() == FriendLayer::VisitLog) {
        screen->updateLayerAfterVisit();
        visitFarm(r.friendAdded.roleId);
    } else if (mainScene().m_nLayerState == Page::Friends) {
        // The new friend is already in the stored list, so the page is redrawn without asking the
        // server.
        mainScene().enterFriendsOldPos(false);
    } else if (mainScene().m_nLayerState == Page::FriendWorkers) {
        mainScene().NCAskFriendWork();
    }
}

static void showRemoved(const STRUCT_NS_FRIEND_DEL_FRIEND& r) {
    if (!passed(r.result, {{-2, -1, "FRIEND_DEL_FRIEND_FAIL"}, {-3, "FRIEND_DEL_FRIEND_WORKING"}, otherwise(nullptr)})) return;
    toast("FRIEND_DEL_FRIEND_SUCCESS");
    // Fewer records than ids means that the full list has not been loaded. With 11 ids and 11
    // records the page is drawn from what is stored; with 11 ids and no records enterFriends()
    // asks the server first. Both sizes are taken after the removal.
    const bool listIsHere = lists().friends.size() >= lists().friendIds.size();
    if (listIsHere) mainScene().enterFriendsOldPos(false);
    else mainScene().enterFriends(0);
}

static const SceneRows shown{showListed, showFound, showAdded, showRemoved};

// What the server says about cards, gifts of the VIP levels and packs that are on sale for a while.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/keep.h"
#include "protocol/offer.h"

// Mirrors the online VIP gift, the timed packs and the two cards in RoleShops. Changes to the
// online gift are broadcast after they are stored, so that listeners read the new state; a refused
// claim neither changes nor broadcasts anything.
static void onlineVipCame(const STRUCT_NS_ROLE_ONLINEVIP_DATA& r) {
    role<RoleShops>().onlineVip = r;
    role<RoleShops>().onlineVipTime = int(TimeOffSetManager::getServerUTCSecond());
    broadcast(onlineVipChanged);
}
static void onlineVipTaken(const STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT_RTN& r) {
    if (r.result != 0) return;
    role<RoleShops>().onlineVip.taken = true;
    broadcast(onlineVipChanged);
}

static void timedPacksCame(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_INFO& r) { role<RoleShops>().limitTimeGifts = r.packs; }
static void timedPackAdded(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_ADDNEW& r) {
    // Adds one pack beside the others, or overwrites the one with the same id, whereas
    // timedPacksCame replaces them all.
    role<RoleShops>().limitTimeGifts[r.pack.id] = r.pack;
}

static const ModelRows stored{
    onlineVipCame, onlineVipTaken, timedPacksCame, timedPackAdded, keep<&RoleShops::monthCard>, keep<&RoleShops::lifeCard>,
};

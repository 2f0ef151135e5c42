// What the server says about the divine artifacts, and their help.
#include "Classes/GameMain/Items/Artifact/artifacts.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/public/ArtifactRules.h"
#include "protocol/role.h"

class GodEquipHelp : public Help<GodEquipHelp> {};
SCREEN(GodEquipHelp)

void GameMainScene::enterGodEquipHelp() { showLocked<GodEquipHelp>(1); }

std::string artifactPoster(int id) { return format("newHandUI/godEquip/godEquip%d.pvr.ccz", id); }

// Stores the choice in the role right after sending it, without waiting for an answer. The id is
// in place before initShenQiEquipID is called; the other way round, that call would run while the
// old id still stood there.
void equipArtifact(int id) {
    mainScene().request(STRUCT_NCS_ROLE_ROLE_SHENQI_EQUIP{id});
    role<RoleEquipment>().artifact.equippedId = id;
    Role::self()->initShenQiEquipID();
}

// An id already owned isn't added again, so a repeated message leaves no duplicate. An equippedId
// of 0 means that nothing is worn: then the new artifact is put on at once, which also sends a
// request.
static void won(const STRUCT_NCS_ROLE_ROLE_SHENQI_ADD& r) {
    RoleEquipment& own = role<RoleEquipment>();
    if (!artifacts::owns(r.id)) own.artifact.ids.push_back(r.id);
    if (own.artifact.equippedId == 0) equipArtifact(r.id);
    // Artifact 1 raises no flag, while artifact 2 does.
    if (r.id != 1) own.artifactUnlockWaits = true;
}

// The answer carries the level itself, not a step, so it replaces the old one, and does so before
// the fight points are reckoned again.
static void levelled(const STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN& r) {
    role<RoleEquipment>().artifact.level = r.level;
    Role::self()->recaluateFightPoint();
}

static void refined(const STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN_RTN& r) {
    role<RoleEquipment>().artifact.refineLevel = r.refineLevel;
    Role::self()->recaluateFightPoint();
}

static const ModelRows stored{won, levelled, refined};

static void showPower(const STRUCT_NCS_ROLE_ROLE_SHENQI_DATA&) { mainScene().RefreshRoleInfoLayer(); }
static const SceneRows shown{showPower};

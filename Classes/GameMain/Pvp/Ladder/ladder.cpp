/*
 * Turns ids and scores of the cross-server ladder into pictures, and ties its messages to the
 * screen or to the role's data. Asking for a listed player's heroes only sends a request; the
 * reply comes back through a registered handler, which opens the heroes or shows a toast. The
 * season's rank and state take the same route into the role, where other screens can read them.
 */
#include "Classes/GameMain/Pvp/Ladder/ladder.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TowerTables.h"
#include "protocol/MessageId.h"
#include "protocol/crossscore.h"
#include "protocol/rankfight.h"

namespace ladder {

// The score is first turned into a division id; both pictures then come from that one row, so
// shield and ribbon cannot disagree.
void showDivision(Sprite* shield, Sprite* ribbon, int score) {
    const auto* division = TianTiDuanWeiTableData::getById(RoleAssist::getTianTiDuanWei(score));
    if (division && shield) shield->initWithFile(division->picture);
    if (division && ribbon) ribbon->initWithFile(division->secondPicture);
}

void showDivisionById(Sprite& shield, int id) {
    if (const auto* division = TianTiDuanWeiTableData::getById(id)) shield.initWithFile(division->picture);
}

void showHead(Sprite& head, int headId) {
    if (const auto* row = RoleHeadTableData::getById(headId)) head.initWithFile(row->picture);
}

// Both ids must match: the same role id under another zone counts as someone else.
bool isOwn(int zoneId, int roleId) { return zoneId == Servers::ownZone() && roleId == AccountData::s_iRoleID; }

std::string ownServer() {
    const ServerInfo* server = Servers::getCurrentServer();
    return server ? server->name : "";
}

// Below a battle the main scene's actions rest.
void showOnceBack(const std::function<void()>& show) {
    // The lambda holds its own copy of show, since the caller's reference may be gone by the time
    // the action runs.
    mainScene().runAction(CallFunc::create(&mainScene(), [show](GameMainScene*) { show(); }));
}

// ---- Whoever stands in a list can be looked at

void askForHeroes(int zoneId, int roleId) {
    // Only the pair 0, 0 is dropped; zone 0 with role 7 is still asked for.
    if (zoneId || roleId)
        mainScene().request(STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST{.zoneId = zoneId, .roleId = roleId},
                            {.wait = true, .id = MessageId::CrossPlayerHeroes});
}

static void showHeroes(const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE& r) {
    if (r.success) mainScene().enterOtherHeroInfo(r.details, 0);
    else toast("PVP_RANK_NO_DATA");
}
// Has to carry the same message id that askForHeroes names in its request.
static const SceneRows shown{{showHeroes, MessageId::CrossPlayerHeroes}};

// ---- The season's rank, which the rewards go by

static void noteRank(const STRUCT_NS_ROLE_CROSS_RANK_SCORE_AND_RANK& r) { Role::self()->setRankScoreAndRank(r); }
static void noteState(const STRUCT_NCS_ROLE_CROSS_RANK_STATUS_RESPONSE& r) { role<RolePvp>().pvpRankState = r.state; }
static const ModelRows stored{noteRank, noteState};

}    // namespace ladder

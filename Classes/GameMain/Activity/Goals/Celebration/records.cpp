// What the server says about the celebration at any time. A screen that is open draws itself anew by the same replies.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/CelebrationRules.h"
#include "protocol/MessageId.h"

// Nothing is taken without rewards: so our server refuses.
static KaiFuQingDianData& recordOf(int day) { return role<RoleEvents>().openCelebration[day]; }

static void freeTaken(const STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN& r, const STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT& asked) {
    if (!r.rewards.empty()) recordOf(asked.day).freeTaken = true;
}
static void tierPaid(const STRUCT_NCS_ROLE_QINGDIAN_CHARGE_GIFT_RTN& r) { celebration::countTier(recordOf(r.day), r.gift); }
static void packBought(const STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN& r) {
    if (!r.rewards.empty()) recordOf(r.day).packs.push_back(r.pack);
}
static void finalTaken(const STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN& r) {
    if (!r.rewards.empty()) role<RoleEvents>().openCelebrationList.push_back(r.gift);
}
static const ModelRows stored{freeTaken, tierPaid, packBought, finalTaken};

static void open(const STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN&) { mainScene().enterKaiFuQingDianInfoUI(0); }
static const SceneRows shown{{open, MessageId::Celebration}};

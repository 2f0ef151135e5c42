// What shows when features answer whose own screens don't take the message.
#include "Classes/GameMain/scene/GameMainScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "protocol/MessageId.h"
#include "protocol/eventstate.h"
#include "protocol/herotrial.h"
#include "protocol/profile.h"

// Registers free functions that react to answers about head frames, titles, events and the trial
// of heroes. They work on the shared role and main scene and keep no state of their own.
static void showFrames(const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA&) { mainScene().RefreshRoleInfoLayer(); }
static void showTitles(const STRUCT_NCS_ROLE_GET_TITLE_DATA&) { mainScene().RefreshRoleInfoLayer(); }

static void showEvent(const STRUCT_NS_ACTIVITY_REFRESH& r) { broadcast(eventChanged, r); }

// ---- The trial of heroes

static void showTrialFight(const STRUCT_NCS_ACTIVITY_HEROSHILIAN_GATE_FIGHT_RTN& r) {
    // A refused fight leaves the stored result of the last one untouched.
    if (r.result != 0) return;
    // Only a win notes activity and gate; after a defeat the earlier values stay.
    if (r.fight.isWin) {
        role<RoleHeroEvents>().heroTrialActivityId = r.activityId;
        role<RoleHeroEvents>().heroTrialGate = r.gate;
    }
    // Old results go before the new one is set. startPvp takes no argument, so the result must
    // stand in the role first.
    Role::self()->resetPvp();
    Role::self()->setPvpResult(r.fight);
    mainScene().startPvp();
}
static void showTrialBox(const STRUCT_NCS_ACTIVITY_HEROSHILIAN_GET_BOX_REWARD_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
}

// The constructor runs at program start and takes the rows in.
static const SceneRows shown{{showFrames, MessageId::HeadFrames}, showTitles, showEvent, showTrialFight, showTrialBox};

// The gifts for the first seven days on which a player comes. Each is a task; the first that he can take has the light. There is
// no other button, so a tap outside closes it, too.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/TaskRules.h"
#include "base/CountOn.h"
#include "protocol/gift.h"

class DayLoginLayer : public Screen<DayLoginLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.file("7DayLoginLayer").click("lingqu", &Self::lingqu).reply(&Self::claimed); }
    void show();

private:
    void lingqu() { mainScene().NCTakeAchievement(claimable_); }
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    static constexpr int days = 7, firstTask = 10001;
    int claimable_ = 0;    // a task; 0: none
    BoundList<Sprite> gaoliang{*this, "gaoliang%d", 1, days}, lingquMark{*this, "lingqu%d", 1, days},
        yilingqu{*this, "yilingqu%d", 1, days};
    BIND(Node, nodeGameCenter)
};
SCREEN(DayLoginLayer, "7DayLoginLayer")

void GameMainScene::enter7DayLogin() {
    if (auto* s = pop<DayLoginLayer>(1, 36)) {
        s->show();
        s->setVisible(true);
    }
}

static bool canBeTaken(int task) {
    const RoleAchievement* day = achievementRecord(task);
    if (!day) logError("login", "there is no record of login day %d", task);
    return day && day->progress && !day->taken;
}

void DayLoginLayer::show() {
    claimable_ = 0;
    for (int task = firstTask; task < firstTask + days && !claimable_; ++task)
        if (canBeTaken(task)) claimable_ = task;
    const int today = claimable_ ? claimable_ - firstTask : -1;
    for (int day = 0; day < days; ++day) {
        gaoliang[day]->setVisible(day == today);
        lingquMark[day]->setVisible(day < today);
        yilingqu[day]->setVisible(day < today);
    }
    nodeGameCenter->setVisible(false);
}

// Then the player goes on to where a login leads.
bool DayLoginLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    if (!r.success || !isVisible()) return false;
    const std::vector<RewardItem> rewards = rewardsOfTask(r.achievementId);
    if (const int day = minus(r.achievementId, firstTask); !rewards.empty() && day >= 0 && day < days)
        mainScene().flyAnimation_RewardItem(rewards.front(), gaoliang[day]->convertToWorldSpaceAR({}));
    role<RoleTutorial>().m_CanGuild = true;
    if (showNextBanner()) return true;
    if (Role::self()->GetRoleValue(RV_GUIDE) > 0) {
        mainScene().enterMainPage();
    } else {
        dismiss();
        mainScene().enterPveLayer(false);
    }
    return true;
}

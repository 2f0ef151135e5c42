// The goals of the event that offers a hero for a limited time. Each raises a score, and the score opens three boxes.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Activity/Goals/StandardLayerCCB.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/kit/Gifts/StepBox.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/EventType.h"
#include "protocol/gift.h"
#include "protocol/timehero.h"

// Shows the goals of the running hero event, a bar for the score and the boxes it opens. Server
// messages first go into the role's stored progress, which then broadcasts heroGoalsChanged; the
// layer draws from that store and keeps no score itself. A new score redraws everything, an opened
// box just the boxes. The prompts with the rewards come from separate handlers.
class StandardLayer : public Screen<StandardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick).hear(heroGoalsChanged, &Self::changed).reply(&Self::claimed);
    }
    void show();

private:
    void loaded() override;
    void refreshBox();
    void changed(bool all) { all ? show() : refreshBox(); }
    void backBtnClick();
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    Gauge bar_;
    BIND(NewScrollViewV2, List)
    BIND(Sprite, cdProgressSprite)
    BIND(Label, score_txt)
    BoundList<PvpJJCStepBox> StepBox{*this, "StepBox%d", 1, 3};
};
SCREEN(StandardLayer)

static const ActivityTableData* runningEvent() {
    // Looked up anew at each call and null when no such event is open, which show and refreshBox
    // both allow for.
    return ActivityTableData::getById(Role::self()->activities.getOpenActivityIdByType(EventType::TimeHero));
}
// Returns a reference into the role's data, so the handlers below write through it and the layer
// reads the same record.
static STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN& progress() { return role<RoleHeroEvents>().timeHeroProgress; }

void GameMainScene::enterStandardLayer() {
    if (auto* s = pop<StandardLayer>(1)) {
        s->show();
        s->setVisible(true);
    }
}

void StandardLayer::loaded() {
    setOperatorState();
    bar_ = gauge(*cdProgressSprite, Grow::Right);
}

// ---- How it draws itself

void StandardLayer::show() {
    constexpr int goalsOfTheHero = 12;
    const ActivityTableData* event = runningEvent();
    if (!event) return;
    const auto fill = [](StandardLayerCCB& cell, int goal) { cell.showByAchiId(StandardCCBType::Goals, goal); };
    fillList<StandardLayerCCB>(*List, nextGoals(event->tasks, goalsOfTheHero), fill);
    // A gift's id serves as the score its box needs, so the last gift sets the full length of the
    // bar. Without gifts the target is 0.
    const int target = event->gifts.empty() ? 0 : event->gifts.back().id;
    bar_.set(progress().progress, target);
    score_txt->setString("%d/%d", progress().progress, target);
    refreshBox();
}

void StandardLayer::refreshBox() {
    const ActivityTableData* event = runningEvent();
    // Stops at the shorter of the two, the boxes in the layout or the gifts in the table, and does
    // not start without an event.
    for (int i = 0; event && i < std::min(StepBox.size(), int(event->gifts.size())); ++i) {
        const ActivityGift& box = event->gifts[size_t(i)];
        // A box counts as claimed when its index, from 0, is among the stored boxes. The gift's
        // count is passed as the drop id, not as an amount.
        StepBox[i]->setData({.type = StepBoxType::TimeHero,
                             .index = i,
                             .reached = progress().progress,
                             .needed = box.id,
                             .dropId = box.count,
                             .claimed = std::ranges::count(progress().boxes, i) > 0});
    }
}

void StandardLayer::backBtnClick() {
    // Announced before the layer closes, so listeners can react to its leaving.
    push(heroGoalsLeft);
    dismiss();
}

// ---- What the server says. The list changes with the new score, which comes before this.

bool StandardLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // A hidden layer does not take the response, so no prompt opens for a claim made elsewhere.
    if (!r.success || !isVisible()) return false;
    mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    return true;
}

static void progressed(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_PROGRESS_RTN& r) {
    // Stored before the broadcast, because listeners read the score from the store and not from
    // the message.
    progress() = r;
    broadcast(heroGoalsChanged, true);
}
static void boxOpened(const STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN& r) {
    if (r.result != 0) return;
    // The reply names just the one box, so it is added to the stored ones. The score has not
    // moved, hence the broadcast with false, which redraws the boxes alone.
    progress().boxes.push_back(r.box);
    broadcast(heroGoalsChanged, false);
}
static const ModelRows stored{progressed, boxOpened};

// The same reply is also heard by boxOpened: that one keeps the state, this one shows the rewards,
// and both pass over a result other than 0.
static void showBox(const STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
}
static const SceneRows shown{showBox};

/*
 * Fills one row of a list with a pack, a task or a gift for money recharged, and acts on its
 * buttons. After loading, the optional parts are hidden; one of the three setters then stores the
 * id of what is shown and turns on the parts it needs. BuyClick later tells from the stored ids
 * which request to send. What has been taken or bought is read from the role's data, so a change
 * shows only when the setter runs again.
 */
#include "Classes/GameMain/Activity/Games/Activity_LoveGodListCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Goals/eventTasks.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/TaskType.h"
#include "base/Lookup.h"

SCREEN(Activity_LoveGodListCCB)

int purchasesLeft(const ActivityLoveMiBaoTableData& pack) {
    const STRUCT_NS_ACTIVITY_LOVEMIBAO_DATA& had = role<RoleDrawEvents>().loveTreasure;
    return purchasesLeft(pack, had.freeTaken, had.purchases);
}

void Activity_LoveGodListCCB::loaded() {
    // The setters only turn parts on, so what one kind of row does not use has to be hidden
    // beforehand.
    for (Node* part : std::initializer_list<Node*>{&*Buy, &*Go, &*treasure_node, &*progress_txt, &*got_img})
        part->setVisible(false);
}

void Activity_LoveGodListCCB::setTreasureData(const ActivityLoveMiBaoTableData* pack) {
    pack_ = pack->id;
    Buy->setVisible(true);
    treasure_node->setVisible(true);
    showPack(*pack, purchasesLeft(*pack));
}

void Activity_LoveGodListCCB::setDelegateID(int task) {
    task_ = task;
    const AchievementTableData* row = AchievementTableData::getById(task);
    // An unknown task leaves the buttons hidden.
    if (!row) return;
    const TaskProgress progress = progressOf(task);
    // Logging in on more days has no page to lead to, so such a task shows neither button until it
    // is complete.
    const bool leads = !progress.isComplete && row->type != TaskType::LoginDays && row->type != TaskType::LeadsNowhere;
    Buy->setVisible(progress.isComplete);
    Go->setVisible(leads);
    lblPrice->setString(textOf("SIEGELORD_CITY_TASK_LINGQU"));
    lblName->setString(row->title);
    progress_txt->setVisible(true);
    progress_txt->setString("%d/%d", progress.done, progress.target);
    showThings(rewardsOfTask(task), "%d");
}

void Activity_LoveGodListCCB::setFeedbackData(const chongZhiHuiKui& gift) {
    const STRUCT_NS_ACTIVITY_LOVEHUIKUI_INFO& gifts = role<RoleDrawEvents>().loveFeedback;
    gift_ = gift.stepId;
    // Counts only what was recharged since the event began. With a start of 1000 and a total of
    // 1600 it is 600: a gift at 500 is reached and reads 500/500, one at 800 reads 600/800 and
    // asks for 200 more.
    const int64_t recharged = int64_t{Role::self()->GetRoleValue(RV_RECHARGED)} - gifts.startTotal;
    const bool reached = recharged >= gift.amount, taken = std::ranges::count(gifts.taken, gift.stepId) > 0;
    Buy->setVisible(!taken);
    Buy->setEnabled(reached);
    got_img->setVisible(taken);
    lblPrice->setString(textOf("SIEGELORD_CITY_TASK_LINGQU"));
    lblName->setString(reached ? textOf("ACTIVITY_RECHARGE_CAN_GET")
                               : textOf("ACTIVITY_KAIFUFANLI_NEED_RMB", gift.amount - recharged));
    progress_txt->setVisible(true);
    progress_txt->setString("%d/%d", std::min<int64_t>(recharged, gift.amount), gift.amount);
    showThings(gift.rewards, "%d");
}

void Activity_LoveGodListCCB::BuyClick() {
    constexpr Ask claim{.wait = true, .once = true};
    // The setters fill one id each, so the first that fits decides. A gift is told by -1 and not
    // by 0, so step 0 can be claimed too.
    if (const auto* pack = ActivityLoveMiBaoTableData::getById(pack_)) {
        if (pack->kind == Free) request(STRUCT_NCS_ACTIVITY_LOVEMIBAO_GETFREE{pack_}, claim);
        else doBuy(CHONGZHI_TYPE{pack->recharge}, pack->price);
    } else if (task_ > 0) {
        mainScene().NCTakeAchievement(task_);
    } else if (gift_ != -1) {
        request(STRUCT_NCS_ACTIVITY_LOVEHUIKUI_GETGIFT{gift_}, claim);
    }
}

void Activity_LoveGodListCCB::go() {
    if (task_ >= 1) Role::self()->taskJumpLayer(task_);
}

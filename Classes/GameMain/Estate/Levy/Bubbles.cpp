/*
 * Fills the two kinds of bubble and turns a tap into a request that carries the bubble's index, so
 * that the page can find the bubble again when the reply comes.
 */
#include "Classes/GameMain/Estate/Levy/Bubbles.h"

#include "Classes/Core/role/RoleLevy.h"
#include "Classes/public/names/DropKind.h"

SCREEN(CollectBubble)
SCREEN(CollectBubble_other)

void CollectBubble::setCollectBubbleData(int held, int index) {
    amount = held;
    bubbleIndex = index;
    lblFamerName->setString("%d", amount);
}

void CollectBubble::CollectBtnClick() {
    request(STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG{amount, bubbleIndex}, {.wait = true, .once = true});
}

void CollectBubble_other::setCollectBubbleData(const CSFriendVisitRewardData& reward, int index) {
    left = reward;
    bubbleIndex = index;
    IMGdiamond->setVisible(left.rewardKind == int(DropKind::Ingots));
    IMGgold->setVisible(left.rewardKind == int(DropKind::Silver));
    lblFamerName->setString("%d", left.count);
    lblFriendName->setString(left.name);
}

void CollectBubble_other::CollectBtnClick() {
    // The flag is read and lowered in one step; further taps on visitors' bubbles are dropped
    // until it is raised again.
    if (!std::exchange(role<RoleLevy>().visitBubbleFree, false)) return;
    request(STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD{left.entryId, bubbleIndex}, {.wait = true});
}

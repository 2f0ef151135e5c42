/*
 * Fills the rows of the flower log and the visit log, and handles the button on each. A row holds
 * one LogWording for each way its entry can read; setData() hides them all and then shows the one
 * that fits. It also keeps the other player's role id, from which the button later works.
 */
#include "Classes/GameMain/Social/Friends/LogRows.h"

#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Friends/visits.h"
#include "Classes/GameMain/widgets/DatedList.h"

SCREEN(FriendLogInfo)
SCREEN(FriendLogInfo_visit)

constexpr ConsumeTipsType befriendToVisit = 94;
static const ConsumeKinds questions{{.kind = befriendToVisit, .group = "FriendQuestions.friendVisitAddTip"}};

void LogWording::show(int32_t when, const std::string& who, int32_t howMany) {
    whole->setVisible(true);
    time->setString(getDateLabel(when));
    name->setString(who);
    count->setString("%d", howMany);
    // Comes last, since the new texts change how wide the labels are.
    words->alignItemsHorizontallyWithPadding(1);
}

// ---- Flowers

void FriendLogInfo::setData(const FLOWER_LOG_ITEM& entry, bool ownLog) {
    otherRoleId = entry.roleId;
    for (LogWording* wording : {&given, &received, &receivedByOther}) wording->whole->setVisible(false);
    if (entry.kind == FLOWER_LOG_ITEM::Given) given.show(entry.time, entry.name, entry.count);
    // An entry of neither kind leaves all three wordings hidden.
    if (entry.kind == FLOWER_LOG_ITEM::Received) (ownLog ? received : receivedByOther).show(entry.time, entry.name, entry.count);
}

void FriendLogInfo::flowerBackBtn() {
    if (otherRoleId > 0) mainScene().selectRoleFlower(otherRoleId);
}

// ---- Visits

void FriendLogInfo_visit::setData(const CSVisitLog& entry) {
    otherRoleId = entry.roleId;
    for (LogWording* wording : {&went, &came}) wording->whole->setVisible(false);
    (entry.kind ? went : came).show(entry.time, entry.name);
}

// The main scene hears the answer: the log may be filled anew while the question stands.
void FriendLogInfo_visit::homeBackBtn() {
    if (role<RoleFriends>().isFriend(otherRoleId)) return visitFarm(otherRoleId);
    // The id is copied into the answer, so it still means the entry that was tapped even if
    // setData() has given the row another one. Once the friend is added, showAdded() goes on to
    // the visit if the log of visits is still open.
    const auto befriend = [roleId = otherRoleId](GameMainScene* scene, bool) {
        if (roleId > 0) scene->NCAddFriend(roleId);
    };
    pay({.kind = befriendToVisit, .of = {}, .layer = 1}, {&mainScene(), befriend});
}

/*
 * Fills the two kinds of ranking row from one list item: a shared base shows the player and keeps
 * the item for a later tap, and each row then adds its own way of showing the rank.
 */
#include "Classes/GameMain/Social/Flowers/FlowerRankRows.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"

SCREEN(FriendFlowerRankInfo1)
SCREEN(FriendFlowerRankInfo2)

void FlowerRankRow::showPlayer(const STRUCT_FLOWER_RANKLIST_ITEM& item) {
    item_ = item;
    selfNode->setVisible(item.roleId == Role::self()->roleId);
    showHeadById(*Icon, item.headId, item.headFrameId);
    pvpplayername->setString(item.name);
    pvpplayerlv->setString("%d", item.level);
    FlowerNum->setString("%d", item.flowerCount);
    RewardNum->setString("%d", item.rewardNum);
}

// Ranks count from 0, so exactly one of the three medals shows for ranks 0 to 2.
void FriendFlowerRankInfo1::setData(const STRUCT_FLOWER_RANKLIST_ITEM& item) {
    showPlayer(item);
    first->setVisible(item.rank == 0);
    second->setVisible(item.rank == 1);
    third->setVisible(item.rank == 2);
    boxNode->setVisible(item.rank == 0);
    wenzi->setVisible(item.rank != 0);
}

void FriendFlowerRankInfo2::setData(const STRUCT_FLOWER_RANKLIST_ITEM& item) {
    showPlayer(item);
    // Reads what showPlayer() has just set, so it must come after it.
    otherNode->setVisible(!selfNode->isVisible());
    // Widened before adding 1, so that the largest rank can't overflow.
    pvprank->setString("%d", int64_t(item.rank) + 1);
}

void FlowerRankRow::click() { mainScene().enterFriendHeadMessage(item_.roleId, item_.name, true); }

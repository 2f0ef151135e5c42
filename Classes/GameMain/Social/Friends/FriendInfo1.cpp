/*
 * Fills one player's row on the friends page and turns its taps into calls on the main scene.
 * show() copies the player's record into the labels and keeps his role id, and each of the four
 * tap handlers works from that id alone, so a row has to be filled before its buttons mean
 * anything. One layout serves friends and others: asFriend decides which of two nodes is visible.
 */
#include "Classes/GameMain/Social/Friends/FriendInfo1.h"

#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/Social/Friends/friends.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/playerdetails.h"

SCREEN(FriendInfo1)

void FriendInfo1::describe(Spec& s) {
    s.click("playericonBtn", &Self::playericonBtn, "Icon")
        .click("visitBtn", &Self::visitBtn)
        .click("songhuaBtn", &Self::songhuaBtn)
        .click("addClick", &Self::addClick);
}

void FriendInfo1::show(const CSFriendRoleBase& player, bool asFriend) {
    roleId_ = player.roleId;
    // A headId without a row in the table leaves the icon with the picture it already had.
    if (const RoleHeadTableData* head = RoleHeadTableData::getById(player.headId))
        Icon->setNormalImage(Sprite::create(head->picture));
    addHeadFrameToHead(*Icon, player.headFrameId);
    showTitleById(*NodeTitle, player.titleId);
    PlayerLv->setString("%d", player.level);
    PlayerName->setString(player.name);
    ATKnumber->setString("%d", player.power);
    FriendNode->setVisible(asFriend);
    CommendNode->setVisible(!asFriend);
    zaixian->setVisible(player.online);
    lixian->setVisible(!player.online);
    lblVisiting->setVisible(player.visiting);
    lblsent->setVisible(role<RoleFriends>().flowerInfo.sentToday.contains(roleId_));
}

void FriendInfo1::playericonBtn() {
    // An id of 0 stands for nobody, so no details are asked for.
    if (roleId_ != 0) mainScene().request(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{roleId_}, {.wait = true});
}

void FriendInfo1::visitBtn() { visitFarm(roleId_); }
void FriendInfo1::songhuaBtn() { mainScene().selectRoleFlower(roleId_); }
void FriendInfo1::addClick() { mainScene().NCAddFriend(roleId_); }

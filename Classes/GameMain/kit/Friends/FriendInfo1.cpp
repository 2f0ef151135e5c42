/*
 * Fills a row from the data of one player and keeps only his id, with which the buttons later ask
 * for his details, a visit, flowers or friendship. The same row serves friends and recommended
 * players; asFriend decides which of two groups of controls is seen. show() has to run before the
 * buttons are of use, since they have no other source for the id.
 */
#include "Classes/GameMain/kit/Friends/FriendInfo1.h"

#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/kit/Friends/visits.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "protocol/playerdetails.h"

SCREEN(FriendInfo1)

class FriendInfo01 : public Screen<FriendInfo01> {};
// The heading above the recommended players. It has no code of its own, as nothing in it changes.
SCREEN(FriendInfo01)

void addRecommendations(NewScrollViewV2& list, const std::vector<CSFriendRoleBase>& players) {
    if (!players.empty()) addCell<FriendInfo01>(list);
    for (const CSFriendRoleBase& player : players) addCell<FriendInfo1>(list).show(player, false);
}

void FriendInfo1::describe(Spec& s) {
    s.click("playericonBtn", &Self::playericonBtn, "Icon")
        .click("visitBtn", &Self::visitBtn)
        .click("songhuaBtn", &Self::songhuaBtn)
        .click("addClick", &Self::addClick);
}

void FriendInfo1::show(const CSFriendRoleBase& player, bool asFriend) {
    // Stored first, because the flower mark at the end of this method is looked up by it.
    roleId_ = player.roleId;
    showHeadOnButton(*Icon, player.headId, player.headFrameId);
    showTitleById(*NodeTitle, player.titleId);
    PlayerLv->setString("%d", player.level);
    PlayerName->setString(player.name);
    ATKnumber->setString("%d", player.power);
    // Exactly one of the two is visible, so a row that is filled again for the other purpose
    // doesn't keep its old buttons.
    FriendNode->setVisible(asFriend);
    CommendNode->setVisible(!asFriend);
    zaixian->setVisible(player.online);
    lixian->setVisible(!player.online);
    lblVisiting->setVisible(player.visiting);
    lblsent->setVisible(role<RoleFriends>().flowerInfo.sentToday.contains(roleId_));
}

void FriendInfo1::playericonBtn() {
    // The id is 0 until show() has run, and then there is nobody to ask about.
    if (roleId_ != 0) mainScene().request(STRUCT_NCS_ROLE_ROLE_DETAILS_REQUEST{roleId_}, {.wait = true});
}

void FriendInfo1::visitBtn() { visitFarm(roleId_); }
void FriendInfo1::songhuaBtn() { mainScene().selectRoleFlower(roleId_); }
void FriendInfo1::addClick() { mainScene().NCAddFriend(roleId_); }

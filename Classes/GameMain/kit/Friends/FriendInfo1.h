// A friend as a row of a list, or a player who is recommended as one.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

namespace protocol {
struct CSFriendRoleBase;
}

class FriendInfo1 : public Screen<FriendInfo1> {
public:
    static void describe(Spec&);
    void show(const protocol::CSFriendRoleBase&, bool asFriend);

private:
    void playericonBtn();
    void visitBtn();
    void songhuaBtn();
    void addClick();

    int32_t roleId_ = 0;
    BIND(MenuItemImage, Icon)
    BIND(Label, PlayerLv, PlayerName, ATKnumber, lblVisiting, lblsent)
    BIND(Sprite, zaixian, lixian)
    BIND(Node, NodeTitle, FriendNode, CommendNode)
};

// At the end of a list: a heading, and whom the player could befriend. Nothing without any.
void addRecommendations(NewScrollViewV2&, const std::vector<protocol::CSFriendRoleBase>&);

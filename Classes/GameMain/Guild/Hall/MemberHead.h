// A member of a guild: his head with the level, and beside it name, post and title. 340 x 110, with a free line at its foot.
//
//     <include name="member" file="UI/MemberHead" at="8 8"/>
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/guild.h"

class MemberHead : public Screen<MemberHead> {
public:
    static void describe(Spec& s) { s.click("playericonBtn", &Self::tap, "Icon"); }
    bool show(const CSFamilyerData&);    // false, and nothing changes, when his head has no row
    void onTap(const Callback<>& tapped);

private:
    void tap() { tapped_(); }

    Callback<> tapped_;
    BIND(MenuItem, Icon)
    BIND(Sprite, playerIcon)
    BIND(Label, PlayerName, PlayerLv)
    BIND(Node, NodeTitle, juntuanzhang, junshi, jingying)
};

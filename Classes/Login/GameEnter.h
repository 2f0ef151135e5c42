// The login scene's face: the logo, the chosen server, and the buttons that lead on.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class GameEnterCCB;

class GameEnter : public Screen<GameEnter> {
public:
    static void describe(Spec&);
    void initData(bool validated);    // whether the account may enter, or has to log in first
    void setMenuEnable(bool);
    void setServer(int index);    // any other number only shows the current one

private:
    void loaded() override;
    void EnterClick();
    void AccountClick();
    void SelectAreaClick();
    void LogoutButton();
    void qita();
    void youke();

    Ref<GameEnterCCB> servers_;
    Weak<Node> otherWays_, asGuest_;
    BIND(MenuItemImage, Enter, Login, LogOut, miServer)
    BIND(Sprite, Full, out, mark_full, vorn_LOGO)
    BIND(Label, SelectArea)
    BIND(Node, NodeSpine)
};

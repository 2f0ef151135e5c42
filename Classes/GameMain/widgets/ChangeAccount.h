// Asks whether the player wants to leave his account for another one.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class ChangeAccount : public Screen<ChangeAccount> {
public:
    static void describe(Spec&);
    // There is one at a time: a second call moves it and takes the new callback, which gets the argument.
    static void Show(const Callback<int>& confirmed, int argument, Node* parent);

private:
    void OkButtonClick();
    void Close();

    Callback<int> confirmed_;
    int argument_ = 0;
    BIND(MenuItemImage, CancelButton, OKButton)
};

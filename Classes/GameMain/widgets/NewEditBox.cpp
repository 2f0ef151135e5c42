#include "Classes/GameMain/widgets/NewEditBox.h"

#include "Classes/GameMain/widgets/Menus.h"

void NewEditBox::ccTouchEnded(stage::Touch& touch) {
    if (isClick(length(touch.location - touch.start))) EditBox::ccTouchEnded(touch);
    else ccTouchCancelled(touch);
}

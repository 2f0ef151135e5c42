/*
 * Lets the player pick one of six difficulties and hands the choice to the callback given to
 * setShowType, which therefore has to run before a pick.
 */
#include "Classes/GameMain/Pve/Dungeons/ActivityDaLvCCB1.h"

#include "Classes/GameMain/Pve/Dungeons/ActivityDaLvCCB.h"
#include "Classes/GameMain/widgets/Menus.h"

SCREEN(ActivityDaLvCCB1)

void ActivityDaLvCCB1::setShowType(int type, int difficulty, const Callback<int>& picked) {
    picked_ = picked;
    for (const auto* node : {&EntrustName_1357, &EntrustPic_1357}) (*node)->setVisible(type == 1);
    for (const auto* node : {&EntrustName_2467, &EntrustPic_2467}) (*node)->setVisible(type == 2);
    copyName(lblHardLv, difficulty, *EntrustHardLv);
    // The menu counts from 0, the difficulties from 1.
    menuList->defaultSelect(difficulty - 1, false);
}

void ActivityDaLvCCB1::choose(int difficulty) {
    copyName(lblHardLv, difficulty, *EntrustHardLv);
    // Closed before the callback runs, so the list is already hidden whatever that does.
    HardLvPickNode->setVisible(false);
    picked_(difficulty);
}

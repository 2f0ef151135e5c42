/*
 * Gives a button a head as its normal picture and hangs the frame on that head, so that a later
 * head replaces both; without a picture nothing changes.
 */
#include "Classes/GameMain/widgets/HeadButton.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "stage/Menu.h"
#include "stage/Sprite.h"

void showHeadOnButton(stage::MenuItemImage& button, int headId, int frameItemId) {
    const RoleHeadTableData* row = RoleHeadTableData::getById(headId);
    stage::Sprite* head = row ? stage::Sprite::create(row->picture) : nullptr;
    if (!head) return;
    button.setNormalImage(head);
    addHeadFrameToHead(*head, frameItemId);
}

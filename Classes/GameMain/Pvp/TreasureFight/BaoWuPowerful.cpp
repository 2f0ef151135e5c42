/*
 * Asks the server for its strongest treasure and shows it with its owner. setData keeps the reply
 * in best_, from which the two taps take the player or the treasure to open; an id of zero makes a
 * tap do nothing.
 */
#include "Classes/GameMain/Pvp/TreasureFight/BaoWuPowerful.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"

SCREEN(BaoWuPowerful)

// The answer fills it.
void GameMainScene::enterBaoWuPowerful() {
    auto* s = showLocked<BaoWuPowerful>(1, 113);
    if (!s) return;
    // An empty reply clears what an earlier opening has left, until the new one arrives.
    s->setData({});
    NCAskBestBaoWu();
}

void BaoWuPowerful::setData(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE& r) {
    best_ = r.found ? r.treasure : ZuiQiangBaoWuClinetInfo();
    kaiqi->setVisible(r.found);
    weikaiqi->setVisible(!r.found);
    PlayName->setString(best_.name);
    juntuan->setString(best_.guildName);
    const TreasureTableData* treasure = TreasureTableData::getById(best_.treasureId);
    const ItemTableData* item = ItemTableData::getById(best_.treasureId);
    baowu->show(treasure);
    baowuName->setString("");
    if (!treasure || !item) return;
    // Level 1 is the plain treasure, so level 4 reads +3 and anything below 2 has no number.
    baowuName->setString(best_.level < 2 ? item->name : format("%s+%d", item->name, best_.level - 1));
    baowuName->setColor(getItemColorByQuality(item->quality));
}

void BaoWuPowerful::headClick() {
    if (best_.roleId == Role::self()->roleId) toast("DUOBAO_OWN_TREASURE");
    else if (best_.roleId) mainScene().enterFriendHeadMessage(best_.roleId, best_.name, true);
}

void BaoWuPowerful::baowuBigIconClick() {
    if (best_.treasureId) mainScene().enterBaoWuCheck(best_);
}

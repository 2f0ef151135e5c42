/*
 * Fills the cells of the workers' screen from the data handed to them: a worker's state, a
 * friend's farm, an entry of the log. What a cell shows stays until its next setData or setBusy.
 * The farm cell also keeps the owner's roleId, because both of its buttons send it to the server,
 * so setData has to run before a tap. The replies aren't read here.
 */
#include "Classes/GameMain/Estate/Levy/FarmCells.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/MessageId.h"

SCREEN(DagongFarmer)
SCREEN(CollectDaGongCCB)
SCREEN(CollectDaGongLogCCB)

void DagongFarmer::setBusy(bool away) {
    busy->setVisible(away);
    idle->setVisible(!away);
}

// ---- A farm

void CollectDaGongCCB::setData(const Farm& farm) {
    roleId = farm.owner.roleId;
    // The built-in farm has no player's head, so its picture comes from the config; without an
    // entry there the button keeps the image it has.
    if (roleId != levy::builtInFarm) showHeadOnButton(*Icon, farm.owner.headId, farm.owner.headFrameId);
    else if (const std::string head = CMakeConfigInt::GetValueToString("workerNpc_headId"); !head.empty())
        Icon->setNormalImage(Sprite::create(head));
    showTitleById(*NodeTitle, farm.owner.titleId);
    PlayerLv->setString("%d", farm.owner.level);
    PlayerName->setString(farm.owner.name);
    lblPlaceNum->setString("%d", farm.owner.freePlaces);
    // One label is for the time of work and one for its end, so both get the same pay, which goes
    // by the level of the farm's owner.
    for (const auto* pay : {&lblyinbi, &lblyinbiEnd})
        (*pay)->setString("%d", RoleAssist::getZhongTianSliverByLevel(farm.owner.level));
    showWorker(farm);
    showFind(farm.worker.dropItemId, farm.worker.dropCount);
}

void CollectDaGongCCB::showWorker(const Farm& farm) {
    // Hours are rounded up once at least 41 seconds of them are left: 7241 seconds give 10800 /
    // 3600 = 3, but 7240 give 10799 / 3600 = 2.
    constexpr int hour = 3600, roundsUp = hour - 41;
    const int64_t past = int64_t(TimeOffSetManager::getServerUTCSecond()) - farm.worker.startTime;
    // Finished begins only after workSeconds have passed, so at exactly that second the countdown
    // is 0 and silverNode still shows.
    const bool there = farm.worker.startTime != 0, finished = there && farm.sortClass() == Farm::Finished;
    lblCountdown->setString("%d", (std::max<int64_t>(levy::workSeconds - past, 0) + roundsUp) / hour);
    placeNode->setVisible(!there);
    silverNode->setVisible(there && !finished);
    NodeFarmEnd->setVisible(finished);
    NodeFarm->setVisible(!there && farm.owner.freePlaces > 0);
    lblNoPlace->setVisible(!there && farm.owner.freePlaces < 1);
}

void CollectDaGongCCB::showFind(int itemId, int count) {
    for (const auto* icon : {&dropIcon, &dropIcon_end}) {
        (*icon)->setVisible(itemId > 0);
        if (itemId > 0) initItemIconWithID(**icon, itemId);
    }
    for (const auto* number : {&dropNum, &dropNum_end}) {
        (*number)->setVisible(itemId > 0);
        (*number)->setString("%d", count);
    }
}

void CollectDaGongCCB::miFarmClick() { request(STRUCT_NC_FRIEND_USE_WORKER{roleId}, {.wait = true, .once = true}); }
void CollectDaGongCCB::miFarmEndClick() {
    request(STURCT_NC_FRIEND_TAKE_WORK_GIFT{roleId}, {.wait = true, .once = true, .id = MessageId::WorkGift});
}

// ---- The log

static void showGift(Label& label, const WorkLogProtocol& entry) {
    // Gold goes first: an entry with both gold and diamonds names only the gold.
    if (entry.gold > 0) label.setString(textOf("COLLECT_LOG_GOLD", entry.gold));
    else if (entry.diamonds > 0) label.setString(textOf("COLLECT_LOG_DIAMONDS", entry.diamonds));
}

void CollectDaGongLogCCB::setData(const WorkLogProtocol& entry) {
    dagong->setVisible(entry.kind);
    dizu->setVisible(!entry.kind);
    (entry.kind ? time1 : time2)->setString(getDateLabel(entry.time));
    (entry.kind ? FriendName1 : FriendName2)->setString(entry.name);
    showGift(entry.kind ? *giftName1 : *giftName2, entry);
    // Without an item, or with one that the table doesn't know, find is null and both labels for
    // it are hidden.
    const ItemTableData* find = entry.itemId > 0 ? ItemTableData::getById(entry.itemId) : nullptr;
    interval1->setVisible(find);
    yinbi1->setVisible(find);
    if (find) yinbi1->setString("%s x%d", find->name, entry.itemCount);
    // Comes last, since the rows are laid out by the widths of labels whose texts have just
    // changed.
    for (const auto* line : {&NodeLabelBack, &NodeLabelGift, &NodeLabelCome}) (*line)->alignItemsHorizontallyWithPadding(1);
}

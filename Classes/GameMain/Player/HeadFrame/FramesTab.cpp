// The tab of head frames.
#include "Classes/GameMain/Player/HeadFrame/PlayerChangeHeadPic.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/GameMain/Player/HeadFrame/heads.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/account.h"

SCREEN(PlayerChangeBgPicCCB)

// ---- How it draws itself

void PlayerChangeBgPicCCB::setData(int frameId, const Callback<int>& tapped) {
    frameId_ = frameId;
    tapped_ = tapped;
    addHeadFrameToHead(*SpineBgPic, frameId);
    refresh();
}

// Reads the record anew, so a cell can be brought up to date without being rebuilt. A frameId of 0
// in the record means the player doesn't own the frame.
void PlayerChangeBgPicCCB::refresh() {
    const RoleHeadFrameInfo owned = Role::self()->getFrameData(frameId_);
    NodeLock->setVisible(owned.frameId == 0);
    NodeUsing->setVisible(owned.inUse != 0);
}

void PlayerChangeHeadPic::setHeadFrameData() {
    // The kept cells belong to the old list, so they are dropped along with it before new ones are
    // added.
    bgCells.clear();
    Bglist->clearItem();
    for (const int frame : headFrameItems()) {
        PlayerChangeBgPicCCB& cell = addCell<PlayerChangeBgPicCCB>(*Bglist);
        cell.setData(frame, {this, &Self::setSelectHeadFramePic});
        bgCells.emplace_back(&cell);
    }
    // Placed once, after all cells are in.
    Bglist->align({.flow = Flow::Grid, .gap = 20, .columns = 5});
    // The frame in use is chosen to begin with; this also fills the preview.
    setSelectHeadFramePic(Role::self()->getUsedHeadFrame());
}

void PlayerChangeHeadPic::setSelectHeadFramePic(int frameId) {
    // Remembered for UseBtn_1Click, which sends it.
    selectedFrame = frameId;
    for (const auto& cell : bgCells)
        if (cell) cell->setSelectShow(cell->frame() == frameId);
    if (const auto* head = RoleHeadTableData::getById(Role::self()->GetRoleValue(RV_HEAD)))
        HeadPic_1->initWithFile(head->picture);
    // At most one of the three signs below shows. For frame 7, owned and in use, it is
    // NodeUsing_1; owned but not in use, NodeUse_1; not owned, NodeLocked_1. Frame 0 counts as no
    // frame and is neither locked nor worn.
    const bool owned = Role::self()->getFrameData(frameId).frameId > 0,
               worn = frameId && frameId == Role::self()->getUsedHeadFrame();
    NodeLocked_1->setVisible(frameId && !owned);
    NodeUse_1->setVisible(owned && !worn);
    NodeUsing_1->setVisible(worn);
    const ItemTableData* item = ItemTableData::getById(frameId);
    // Without an item, as when no frame is in use, the preview's frame and text stay as they were.
    if (!item) return;
    addHeadFrameToHead(*SpineBgPic_1, frameId);
    lblUnlockDes->setString(item->description);
}

// ---- What each tap does

void PlayerChangeHeadPic::BgBtnClick() {
    NodeLook->setVisible(false);
    NodeBg->setVisible(true);
    setHeadFrameData();
    // The marks are cleared here at once, without waiting for an answer, so a second visit sends
    // nothing unless something new came.
    if (Role::self()->isTopHeadFrameRedPoint() > 0) {
        request(STRUCT_NCS_ROLE_READ_NEW_HEADFRAME{-1});
        // By reference, so the change lands in the role's own state.
        for (RoleHeadFrameInfo& frame : role<RoleAppearance>().headFrames) frame.isNew = 0;
    }
    NodeNewBg->setVisible(false);
    // Comes after the marks are cleared, so that the role's info is drawn without them.
    mainScene().RefreshRoleInfoLayer();
}

// Nothing changes on the page until frameChanged gets the reply.
void PlayerChangeHeadPic::UseBtn_1Click() { request(STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA{selectedFrame}, {.wait = true}); }

// ---- What each reply does

void PlayerChangeHeadPic::frameChanged(const STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET& r) {
    // Each cell is refreshed, as the old frame loses its sign and the new one gains it.
    for (const auto& cell : bgCells)
        if (cell) cell->refresh();
    // No cells means the tab hasn't been filled, so there is no selection to move.
    if (!bgCells.empty()) setSelectHeadFramePic(r.frameId);
    mainScene().RefreshRoleInfoLayer();
}

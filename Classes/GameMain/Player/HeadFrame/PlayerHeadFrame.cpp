// All head frames as rows, with how long each lasts. No button leads here: the tab of frames took its place.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/GameMain/Player/HeadFrame/heads.h"
#include "Classes/GameMain/Player/daysLeft.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "protocol/profile.h"

// One frame with its name, condition and countdown. Choosing it only sends a request; the mark
// moves when the reply makes the list build its rows anew.
class PlayerHeadFrameCCB : public Screen<PlayerHeadFrameCCB> {
public:
    static void describe(Spec& s) { s.click("ZhaoMuClick", &Self::ZhaoMuClick, "choose"); }
    void setData(int frameId);

private:
    void showTime();
    void ZhaoMuClick() { request(STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA{frameId_}, {.wait = true}); }

    int frameId_ = 0;
    // The moment at which the frame runs out, in seconds on the same clock as framesCameAt. It
    // stays 0 for a row without a countdown.
    int64_t end = 0;
    BIND(Sprite, HeadFrame, Nouse, SelectedZhaoMu)
    BIND(Label, HeadFrameCondition, HeadFrameName, Time, Day)
    BIND(NodeContainer, RemainTime)
    BIND(MenuItemImage, choose)
    BIND(Node, GET)
};
SCREEN(PlayerHeadFrameCCB)

class PlayerHeadFrame : public Screen<PlayerHeadFrame, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The first reply is bound by message id, which has to be the one given with the request
        // in enterChangeHeadFrame().
        s.click("menuCallbackClose", &Self::dismiss).reply(&Self::framesCame, MessageId::HeadFrames).reply(&Self::frameChanged);
    }

private:
    void loaded() override { setOperatorState(); }
    void setData();
    bool framesCame(const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA&);
    bool frameChanged(const STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET&);

    BIND(NewScrollViewV2, list)
};
SCREEN(PlayerHeadFrame)

void GameMainScene::enterChangeHeadFrame() {
    if (auto* s = pop<PlayerHeadFrame>(2, 1041)) {
        // The rows are made only when a reply arrives, so the list stays empty until this one is
        // answered. It is sent only if there is a dialog to show the result.
        request(STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA{}, {.wait = true, .id = MessageId::HeadFrames});
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PlayerHeadFrame::setData() { fillList<PlayerHeadFrameCCB>(*list, headFrameItems(), &PlayerHeadFrameCCB::setData); }

// Fills a row from two sources: the item table for what the frame is, and the role for whether the
// player has it. An unknown item leaves the row blank.
void PlayerHeadFrameCCB::setData(int frameId) {
    const ItemTableData* item = ItemTableData::getById(frameId);
    if (!item) return;
    frameId_ = frameId;
    const RoleHeadFrameInfo owned = Role::self()->getFrameData(frameId);
    initItemIconWithID(*HeadFrame, frameId);
    HeadFrameName->setString(item->name);
    HeadFrameCondition->setString(item->description);
    SelectedZhaoMu->setVisible(owned.inUse != 0);
    // A frameId of 0 in the role's data means that the player doesn't have the frame, so Nouse
    // shows only then, and choose and GET only otherwise.
    Nouse->setVisible(!owned.frameId);
    choose->setVisible(owned.frameId);
    GET->setVisible(owned.frameId);
    RemainTime->setVisible(owned.secondsLeft > 0);
    if (owned.secondsLeft <= 0) return;
    // secondsLeft counts from the arrival of the data, not from now. Data that came at 1000 with
    // 90000 left gives 91000, and a row rebuilt ten minutes later still gets 91000; adding to the
    // present time would grant those minutes again.
    end = role<RoleAppearance>().framesCameAt + owned.secondsLeft;
    // Drawn once directly, so that the row doesn't wait for the timer.
    showTime();
    every(1, &Self::showTime);
}

void PlayerHeadFrameCCB::showTime() { showDaysLeft(end, *Day, *Time, *RemainTime); }

// ---- What each reply does

bool PlayerHeadFrame::framesCame(const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA&) {
    setData();
    return false;    // others show them, too
}
bool PlayerHeadFrame::frameChanged(const STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET&) {
    // All rows are rebuilt, since the mark leaves one and goes to another. They read inUse, which
    // frameWorn() in heads.cpp sets from this same reply.
    setData();
    mainScene().RefreshRoleInfoLayer();
    return false;
}

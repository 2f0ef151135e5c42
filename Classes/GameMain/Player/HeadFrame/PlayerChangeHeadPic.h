// How others see the player: the tab of head pictures, and that of the frames around them.
#pragma once

#include "Classes/GameMain/Player/Title/PlayerChangeTitle_tip.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

namespace protocol {
// Declarations are enough here, because the handlers take the replies by reference; the full types
// are needed only where the handlers are defined.
struct STRUCT_NCS_ROLE_CHANGE_HEAD;
struct STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET;
struct STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE;
}    // namespace protocol

// One head in the grid. It keeps just the id and whom to tell of a tap; locked, worn or ready to
// unlock is worked out anew on each refresh().
class PlayerChangeHeadPicCCB : public Screen<PlayerChangeHeadPicCCB> {
public:
    static void describe(Spec& s) { s.click("SelectBtn1Click", &Self::SelectBtn1Click, "SelectBtn1"); }
    void setHeadData(int headId, const Callback<int>& tapped);
    void refresh();
    void setHeadSelect(bool on) {
        NodeSelect1->setVisible(on);
        // The picked cell takes no further taps, so the same head isn't selected and drawn twice.
        SelectBtn1->setEnabled(!on);
    }
    int head() const { return headId_; }

private:
    // Relies on setHeadData() having set both the id and the callback.
    void SelectBtn1Click() { tapped_(headId_); }

    int headId_ = 0;
    Callback<int> tapped_;
    BIND(Sprite, HeadPic1)
    BIND(Node, NodeLock, NodeSelect1, NodeUsing, NodeCanUnlock)
    BIND(MenuItemImage, SelectBtn1)
};

// The same kind of cell for a frame. It has no node for a frame that could be unlocked, so its
// marks are locked, selected and in use.
class PlayerChangeBgPicCCB : public Screen<PlayerChangeBgPicCCB> {
public:
    static void describe(Spec& s) { s.click("SelectBtn1Click", &Self::SelectBtn1Click, "SelectBtn1"); }
    void setData(int frameId, const Callback<int>& tapped);
    void refresh();
    // Selected and tappable exclude each other, as in the cell for heads.
    void setSelectShow(bool on) {
        NodeSelect1->setVisible(on);
        SelectBtn1->setEnabled(!on);
    }
    int frame() const { return frameId_; }

private:
    void SelectBtn1Click() { tapped_(frameId_); }

    int frameId_ = 0;
    Callback<int> tapped_;
    BIND(Node, NodeLock, NodeSelect1, NodeUsing, SpineBgPic)
    BIND(MenuItemImage, SelectBtn1)
};

// Both tabs live in this one class, each with its own selection, cells and nodes, so handling one
// leaves the other's choice alone. A tap on a cell comes back through its callback and moves the
// selection; wearing or unlocking waits for the server's reply, which then refreshes the cells.
class PlayerChangeHeadPic : public Screen<PlayerChangeHeadPic, PopLayerInterface> {
public:
    static void describe(Spec&);
    void show();

private:
    void loaded() override;
    void placeFilters();

    // ---- Heads
    void LookBtnClick();
    void showAll();
    void showPlain();
    // Takes 2 to 6, the values that describe() binds to the tabs.
    void showRarity(int);
    void showHeads(const std::vector<int>& ids);
    void setSelectPic(int headId);
    void showBonus(int headId);
    void updatePower();
    // Called by a timer 1.3 seconds after an unlock, to take the effect away again.
    void clearCelebration() { NodeSpine->removeAllChildren(); }
    void MoreInfoClick() { PowerTip->setVisible(true); }
    void UnlockBtnClick();
    void UseBtnClick();
    void headChanged(const protocol::STRUCT_NCS_ROLE_CHANGE_HEAD&);
    void headUnlocked(const protocol::STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE&);

    // ---- Frames
    void BgBtnClick();
    void setHeadFrameData();
    void setSelectHeadFramePic(int frameId);
    void UseBtn_1Click();
    void frameChanged(const protocol::STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET&);

    // 0 stands for no choice; the head buttons act only on an id above 0.
    int selectedHead = 0, selectedFrame = 0;
    // Weak, because the cells belong to the list and go when it is cleared. Test each handle
    // before using it.
    std::vector<Weak<PlayerChangeHeadPicCCB>> headCells;
    std::vector<Weak<PlayerChangeBgPicCCB>> bgCells;

    BIND(MenuBiaoQian, tabs, filters)
    BIND(MenuItemImage, BgBtn, MoreInfo, UnlockBtn, UseBtn, UseBtn_1)
    BIND(MenuItemImage, typeALL, type0, type2, type3, type4, type5, type6)
    BIND(NewScrollViewV2, list, Bglist)
    BIND(PlayerChangeTitle_tip, PowerTip)
    BIND(Sprite, HeadPic, HeadPic_1)
    BIND(Label, lblPower, lblCount, TitleAttr, TitleAttr1, lblAttr1, lblUnlockDes)
    BIND(Node, NodeLook, NodeBg, SpineBgPic, NodeQ, NodeKing, NodeAttr, NodeUnlock, NodeUse, NodeUsing)
    BIND(Node, SpineBgPic_1, NodeUse_1, NodeUsing_1, NodeLocked_1, NodeSpine, NodeNewBg)
};

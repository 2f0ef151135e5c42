// The dialog as a whole, and its tab of head pictures.
#include "Classes/GameMain/Player/HeadFrame/PlayerChangeHeadPic.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Player/HeadFrame/heads.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/account.h"
#include "protocol/profile.h"

SCREEN(PlayerChangeHeadPicCCB)
SCREEN(PlayerChangeHeadPic)

static int wornHead() { return Role::self()->GetRoleValue(RV_HEAD); }

// Ties the node names of the layout to the methods below. A tap that changes something on the
// server ends in a request, and the matching reply handler redraws the dialog when the answer
// comes.
void PlayerChangeHeadPic::describe(Spec& s) {
    s.click("menuCallbackClose", &Self::dismiss)
        .click("LookBtnClick", &Self::LookBtnClick, "LookBtn")
        .click("BgBtnClick", &Self::BgBtnClick, "BgBtn")
        .click("typeALLBtn", &Self::showAll, "typeALL")
        .click("type0Btn", &Self::showPlain, "type0")
        .click("MoreInfoClick", &Self::MoreInfoClick, "MoreInfo")
        .click("UnlockBtnClick", &Self::UnlockBtnClick, "UnlockBtn")
        .click("UseBtnClick", &Self::UseBtnClick, "UseBtn")
        .click("UseBtn_1Click", &Self::UseBtn_1Click, "UseBtn_1")
        .reply(&Self::headChanged)
        .reply(&Self::headUnlocked)
        .reply(&Self::frameChanged);
    // The five rarity tabs share one handler, with the rarity handed over as its argument: a tap
    // on type4 calls showRarity(4). Another rarity needs a wider range here and a place in
    // placeFilters().
    for (int rarity = 2; rarity <= 6; ++rarity)
        s.click(format("type%dBtn", rarity).c_str(), &Self::showRarity, format("type%d", rarity).c_str(), rarity);
}

// It stands over the city, from wherever it is opened.
void GameMainScene::enterChangeHeadImage() {
    // The hero node is hidden and the city revealed even if pop() then gives no dialog.
    setHeroNodeHide();
    calls::revealCity();
    if (auto* s = pop<PlayerChangeHeadPic>(1, 1071)) {
        s->setVisible(true);
        s->show();
    }
}

void PlayerChangeHeadPic::loaded() {
    setOperatorState();
    bob(*NodeNewBg);
}

void PlayerChangeHeadPic::show() {
    // Has to run on each opening, since whether type6 shows depends on flags of the role that can
    // differ from the last time.
    placeFilters();
    tabs->defaultSelect(0, true);
    updatePower();
    NodeNewBg->setVisible(Role::self()->isTopHeadFrameRedPoint() > 0);
}

// One more tab makes all of them narrower.
void PlayerChangeHeadPic::placeFilters() {
    const RoleHeroes& heroes = role<RoleHeroes>();
    const bool ur = heroes.isUrLightHeroOpen || heroes.isUrDarkHeroOpen;
    // With typeALL at x = 100 and type6 hidden, type2 to type5 stand at 185, 270, 355 and 440, and
    // type0 at 525. With type6 shown the step is 78, and they stand at 178, 256, 334 and 412,
    // type6 at 490 and type0 at 568. The null entry takes no step, so no gap is left for a hidden
    // type6.
    const float first = typeALL->getPositionX(), step = ur ? 78 : 85;
    type6->setVisible(ur);
    float at = first;
    for (MenuItemImage* tab : {type2.get(), type3.get(), type4.get(), type5.get(), ur ? type6.get() : nullptr, type0.get()})
        if (tab) tab->setPositionX(at += step);
}

// ---- How the heads are drawn

void PlayerChangeHeadPicCCB::setHeadData(int headId, const Callback<int>& tapped) {
    headId_ = headId;
    tapped_ = tapped;
    refresh();
}

// Reads the player's state afresh, so that the reply handlers can call it on cells already in the
// list. The selection mark is not touched here; that is up to setHeadSelect(). An id without a
// table row leaves the cell as it was.
void PlayerChangeHeadPicCCB::refresh() {
    const RoleHeadTableData* row = RoleHeadTableData::getById(headId_);
    if (!row) return;
    // The head being worn never counts as one to unlock, and one that can be unlocked shows
    // NodeCanUnlock in place of the lock.
    const bool worn = headId_ == wornHead(), canUnlock = headIsCanUnlock(headId_) && !worn;
    HeadPic1->initWithFile(row->picture);
    NodeLock->setVisible(!headIsUnlocked(headId_) && !canUnlock);
    NodeUsing->setVisible(worn);
    NodeCanUnlock->setVisible(canUnlock);
}

// headsOf() looks at the rarity only for heroHeads, so the second argument here and in showPlain()
// has no effect.
void PlayerChangeHeadPic::showAll() { showHeads(headsOf(allHeads, allHeads)); }
void PlayerChangeHeadPic::showPlain() { showHeads(headsOf(plainHeads, 0)); }
void PlayerChangeHeadPic::showRarity(int rarity) { showHeads(headsOf(heroHeads, rarity)); }

// Rebuilds the grid for one tab. The old handles are dropped together with the old cells, so that
// headCells matches what the list holds.
void PlayerChangeHeadPic::showHeads(const std::vector<int>& ids) {
    headCells.clear();
    list->clearItem();
    for (const int id : ids) {
        PlayerChangeHeadPicCCB& cell = addCell<PlayerChangeHeadPicCCB>(*list);
        // A tap goes from the cell through this callback to setSelectPic(), with the id of the
        // cell.
        cell.setHeadData(id, {this, &Self::setSelectPic});
        headCells.emplace_back(&cell);
    }
    list->align({.flow = Flow::Grid, .gap = 20, .columns = 5});
    // Except for plain heads, headsOf() puts the worn head first, so it is the one picked if the
    // tab contains it. An empty tab keeps the earlier selection and its preview.
    if (!ids.empty()) setSelectPic(ids.front());
}

// Taps, tab changes and replies all come through here, which keeps the mark in the grid, the
// buttons and the preview on the same head.
void PlayerChangeHeadPic::setSelectPic(int headId) {
    selectedHead = headId;
    for (const auto& cell : headCells)
        if (cell) cell->setHeadSelect(cell->head() == headId);
    const bool worn = headId == wornHead();
    // The unlock and use buttons can't both show, as headIsCanUnlock() is false for any head
    // already unlocked.
    NodeUnlock->setVisible(headIsCanUnlock(headId));
    NodeUse->setVisible(headIsUnlocked(headId) && !worn);
    NodeUsing->setVisible(worn);
    const RoleHeadTableData* row = RoleHeadTableData::getById(headId);
    // By now the mark and the buttons have changed; only the picture, the figure and the bonus
    // stay as they were.
    if (!row) return;
    HeadPic->initWithFile(row->picture);
    showRoleSpineByHeadId(&*NodeQ, &*NodeKing, headId);
    showBonus(headId);
}

// Uses the table row without a test, so call it only for an id that has one, as setSelectPic()
// does. Just the first bonus is shown.
void PlayerChangeHeadPic::showBonus(int headId) {
    const auto& bonuses = RoleHeadTableData::getById(headId)->unlockAttrs;
    NodeAttr->setVisible(!bonuses.empty());
    if (bonuses.empty()) return;
    lblAttr1->setString("%d", int(bonuses.front().value));
    // The name of the bonus comes from a text key built with its kind: kind 5 reads
    // TITLE_ATTR_NAME_TYPE_5.
    TitleAttr1->setString(textOf(format("TITLE_ATTR_NAME_TYPE_%d", bonuses.front().kind)));
    TitleAttr->setVisible(!headIsUnlocked(headId));
}

// Depends on the unlocked heads, not on the one worn, so it runs on opening and after an unlock
// but not after a change of head.
void PlayerChangeHeadPic::updatePower() {
    lblPower->setString("%d", powerOfHeads());
    lblCount->setString("%d/%d", role<RoleAppearance>().unlockedHeads.size(), RoleHeadTableData::dataMap.size());
    PowerTip->setHeadTipData();
}

// ---- What each tap does

void PlayerChangeHeadPic::LookBtnClick() {
    NodeLook->setVisible(true);
    NodeBg->setVisible(false);
    filters->defaultSelect(0, true);
    // Emptied first, or each visit to this tab would leave one more frame on top of the last.
    SpineBgPic->removeAllChildren();
    addHeadFrameToHead(*SpineBgPic, Role::self()->getUsedHeadFrame());
}

void PlayerChangeHeadPic::UnlockBtnClick() {
    // 0 means that nothing has been picked yet. The request itself is sent from the dialog opened
    // here, yet its answer comes back to headUnlocked() below.
    if (selectedHead > 0) mainScene().enterPlayerChangeHeadTip(selectedHead);
    else toast("HEADIMAGE_NOTGET");
}

void PlayerChangeHeadPic::UseBtnClick() {
    // Nothing changes on screen until headChanged() gets the answer.
    if (selectedHead > 0) request(STRUCT_NCS_ROLE_CHANGE_HEAD{selectedHead});
    else toast("HEADIMAGE_NOTGET");
}

// ---- What each reply does

void PlayerChangeHeadPic::headChanged(const STRUCT_NCS_ROLE_CHANGE_HEAD& r) {
    if (r.headId <= 0) return;
    // Every cell is redrawn because two of them change: the head taken off and the one put on.
    // They keep their places until a tab is chosen again.
    for (const auto& cell : headCells)
        if (cell) cell->refresh();
    setSelectPic(r.headId);
    toast("CHANGEHEADPIC_SUCCEED");
    mainScene().RefreshRoleInfoLayer();
    GameUtils::exitGameSave();    // the list of servers shows it
}

void PlayerChangeHeadPic::headUnlocked(const STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE& r) {
    if (r.result != 0) return;
    playTitleIn(*NodeSpine, "unlock");
    later(1.3f, &Self::clearCelebration);
    // The cells read unlockedHeads, to which heads.cpp adds the id on this same reply. Drawn
    // before that, the head would still look locked.
    for (const auto& cell : headCells)
        if (cell) cell->refresh();
    setSelectPic(r.headId);
    updatePower();
    mainScene().RefreshRoleInfoLayer();
}

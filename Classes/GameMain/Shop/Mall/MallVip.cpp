/*
 * Draws the mall page of one VIP level and answers its taps. The level on show is kept in level_,
 * which showLevel sets once it has found a row. Opening the page, the two arrows and the cells of
 * the level list all lead there, and it redraws everything that depends on the level. The boxes
 * are also redrawn alone when the mall changes, while the end of a payment reopens the page at the
 * player's own level.
 */
#include "Classes/GameMain/Shop/Mall/MallVip.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Shop/Mall/MallOffer.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/VipTables.h"

class MallVIPCellCCB : public Screen<MallVIPCellCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClick", &Self::menuCallbackClick, "Btn"); }
    void setShowByLevel(const VipTableData&, int selectedLevel);

    Callback<int> chosen;

private:
    void menuCallbackClick() { chosen(level_); }

    int level_ = 0;
    BIND(MenuItem, Btn)
    BIND(Label, PicVip, lbl)
};
SCREEN(MallVIPCellCCB)

SCREEN(MallVip)

void MallVip::describe(Spec& s) {
    // The last argument reaches turn, which adds it to level_. From level 3 the two arrows ask for
    // 2 and 4.
    s.click("PreTequan", &Self::turn, {}, -1)
        .click("NextTequan", &Self::turn, {}, 1)
        .clickEach("ItemPic%dClick", 1, 4, &Self::explain)
        .click("freeBoxClick", &Self::freeBoxClick, "freeBox")
        .click("BuyBoxBtnClick", &Self::BuyBoxBtnClick, "BuyBoxBtn")
        .click("rechargeBtnClick", &Self::rechargeBtnClick)
        .hear(mallChanged, &Self::showBoxes)
        .hear(paymentEnded, &Self::open);
}

constexpr size_t freeOne = 0, pricedOne = 1;    // of a level's boxes

static int ownLevel() { return Role::self()->GetRoleValue(RV_VIP); }

// ================================================================ How it draws itself

void MallVip::loaded() {
    progress_ = gauge(*Bar, Grow::Right);
    // The page keeps its own reference, because showLevel gives this panel a new level each time.
    privileges_ = VIPtequanLable::createInstance();
    QuanbuTequan->setContainer(privileges_.get());
}

void MallVip::open() {
    showProgress();
    showLevel(ownLevel());
}

void MallVip::showProgress() {
    // The guard comes first because INT_MAX + 1 would overflow a signed int. Where no row follows,
    // the gauge gives way to NodeTop and the rest is skipped.
    const VipTableData* next = ownLevel() < INT_MAX ? VipTableData::getById(ownLevel() + 1) : nullptr;
    NodeBar->setVisible(next);
    NodeTop->setVisible(!next);
    if (!next) return;
    const int paid = Role::self()->GetRoleValue(RV_VIP_RECHARGED);
    lblMoney->setString(textOf("ALL_VIP_EXP", Role::self()->getNeedRMBToNextVipLevel()));
    nextLv->setString(next->caption);
    lblprogress->setString("%d/%d", paid, next->recharge);
    progress_.set(paid, next->recharge);
}

void MallVip::showLevel(int level) {
    const VipTableData* row = VipTableData::getById(level);
    // Returning before level_ is touched leaves the page whole at the level it already showed.
    if (!row) return;
    level_ = level;
    // An arrow works only if the neighbouring level has a row, so turn is not offered a step off
    // either end of the table.
    lowerLevel->setEnabled(VipTableData::getById(level - 1));
    higherLevel->setEnabled(VipTableData::getById(level + 1));
    PicVIPLv->initWithFile(row->levelPicture);
    PlayerVip->initWithFile(row->titlePicture);
    VipGiftTitle_des->initWithFile(vipTitlePicture(level));
    VipGiftTitle_box->initWithFile(vipTitlePicture(level));
    privileges_->setLv(level);
    // Otherwise the scroll position left from the previous level would open this one part-way
    // down.
    QuanbuTequan->toTop();
    // Needs the new level_, since the list disables the cell of that level and scrolls to it.
    showList();
    showBoxes();
}

// By as little as it takes.
static void bringIntoView(NewScrollViewV2& list, const Node& cell) {
    const float bottom = cell.getPositionY(), top = bottom + cell.getContentSize().height;
    // In a view 300 high, a cell from 400 to 480 with the list at 0 gives min(max(0, -400), 300 -
    // 480) = -180, which puts its top at the upper edge. A cell already in full view leaves y
    // unchanged. If a cell were taller than the view, the outer min would favour its top.
    const float y = list.getContainer()->getPositionY();
    list.setContentOffsetNew({0, std::min(std::max(y, -bottom), list.getViewSize().height - top)});
}

void MallVip::showList() {
    VIPLvList->clearItem();
    const Node* shown = nullptr;
    for (const auto [level, row] : VipTableData::dataMap) {
        // A level can stay out of the list until the player has reached the level in shownFrom.
        if (row->shownFrom > ownLevel()) continue;
        auto* cell = MallVIPCellCCB::createInstance();
        cell->setShowByLevel(*row, level_);
        cell->chosen = {this, &Self::showLevel};
        VIPLvList->addItem(cell);
        if (level == level_) shown = cell;
    }
    // The cells have to be laid out before bringIntoView, which reads their positions.
    VIPLvList->align({});
    // Stays null when the level on show is one that the list leaves out; then nothing scrolls.
    if (shown) bringIntoView(*VIPLvList, *shown);
}

void MallVIPCellCCB::setShowByLevel(const VipTableData& row, int selectedLevel) {
    level_ = row.id;
    PicVip->setString(row.caption);
    lbl->setString(row.secondCaption);
    // The cell of the level on show cannot be tapped again.
    Btn->setEnabled(row.id != selectedLevel);
}

const MallTableData* MallVip::box(size_t place) const {
    // The boxes are looked up afresh for the present level_, and a place past the end gives null,
    // so callers test the result.
    const std::vector<const MallTableData*> boxes = mall::boxesOf(level_);
    return place < boxes.size() ? boxes[place] : nullptr;
}

void MallVip::showBoxes() {
    const auto isTaken = [](const MallTableData* row) { return mall::getBuyCountPerDay(row->itemId) > 0; };
    // One purchase today is enough to hide the free box.
    freeBox->setVisible(box(freeOne) && !isTaken(box(freeOne)));
    freeBox_effect->setVisible(level_ <= ownLevel());

    const MallTableData* row = box(pricedOne);
    NodeVIPBox->setVisible(row);
    // The contents and prices below keep their old values, unseen under the hidden node.
    if (!row) return;
    contents_.show(row->itemId);
    PackPrice2->setString("%d", mall::nextPrice(*row));
    PackPrice_old->setString("%d", row->formerPrice);
    markGot2->setVisible(isTaken(row));
    BuyBoxBtn->setEnabled(!isTaken(row));
}

// ================================================================ Taps

void MallVip::explain(int number) {
    constexpr int asInTheHandbook = 3;
    // The taps are numbered 1 to 4 but the contents count from 0.
    const int item = contents_.itemAt(number - 1);
    if (HeroTableData::getById(item)) mainScene().enterFarmousHeroDetail(item, asInTheHandbook);
    else mainScene().enterItemInfoSecondPop(item);
}

void MallVip::freeBoxClick() { mainScene().enterMallBuyGiftLayer(box(freeOne), level_); }

void MallVip::BuyBoxBtnClick() {
    const MallTableData* row = box(pricedOne);
    // The tests run from left to right and stop at the first that fails: a box must exist, then
    // the VIP level must do, then the present price must be held. Just one is ordered.
    if (row && vipFrom(row->vipLevel, "VIP_NUT_ENOUGH") && holds(RV_YUANBAO, mall::nextPrice(*row))) MallOffer(row).order(1);
}

void MallVip::rechargeBtnClick() { mainScene().enterMallRecharge(true); }

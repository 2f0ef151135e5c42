// The titles: which there are, how each is earned, how long it lasts, and which one the player wears.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/GameMain/Player/Title/PlayerChangeTitle_tip.h"
#include "Classes/GameMain/Player/Title/titles.h"
#include "Classes/GameMain/Player/daysLeft.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "protocol/profile.h"

// One title in the grid. It draws itself from the player's record of that title and reports a tap
// to the dialog, which decides what is selected and tells each cell through setSelectState().
class PlayerChangeTitleCCB : public Screen<PlayerChangeTitleCCB> {
public:
    static void describe(Spec& s) { s.click("SelectBtnClick", &Self::SelectBtnClick); }
    void setData(int titleId, const Callback<int>& tapped);
    void refresh();
    void setSelectState(bool on) {
        NodeSelect->setVisible(on);
        // The selected cell takes no taps, so it can't be chosen twice in a row.
        allowTaps(*this, !on);
    }
    int title() const { return titleId_; }

private:
    void SelectBtnClick();

    int titleId_ = 0;
    Callback<int> tapped_;
    // `using` is a keyword of C++, so the member can't have the node's name, as BIND would want.
    Bound<Node> worn{*this, "using"};
    BIND(Node, TitlePicture, Nouse, NodeCD, NodeNew, NodeSelect)
};
SCREEN(PlayerChangeTitleCCB)

class PlayerChangeTitle : public Screen<PlayerChangeTitle, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("SelectBtnClick", &Self::SelectBtnClick)
            .click("MoreInfoClick", &Self::MoreInfoClick)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::titlesCame);
    }

private:
    void loaded() override;
    void build();
    void showTitle(int titleId);
    void showTimeLeft(const ChengHaoTableData&);
    void showBonuses(const ChengHaoTableData&);
    void updateSecond();

    void SelectBtnClick();
    void MoreInfoClick() { PowerTip->setVisible(true); }
    void menuCallbackClose();
    bool titlesCame(const STRUCT_NCS_ROLE_GET_TITLE_DATA&);

    // 0 until the grid is built, and SelectBtnClick() sends nothing for it.
    int selected = 0;
    int64_t end = 0;    // of the selected one
    // Weak, as the scroll view holds the cells; each use checks that the cell still exists.
    std::vector<Weak<PlayerChangeTitleCCB>> cells;

    BIND(NewScrollViewV2, list)
    BIND(Label, TitleCondition, Time, Time_2, lblPower, lblCount)
    struct Bonus {
        Bound<Label> name, value;
    };
    // Room for two bonuses; a title's further ones aren't shown.
    Bonus bonuses[2] = {{{*this, "TitleAttr1"}, {*this, "lblAttr1"}}, {{*this, "TitleAttr2"}, {*this, "lblAttr2"}}};
    BIND(NodeContainer, leftTime)
    Bound<Node> worn{*this, "using"};
    BIND(Node, Day, NodeQ1, NodeKing1, NodeTitle1, NotGet, NodeSelect)
    BIND(PlayerChangeTitle_tip, PowerTip)
};
SCREEN(PlayerChangeTitle)

void GameMainScene::enterChangeTitleFrame() {
    if (auto* s = pop<PlayerChangeTitle>(2, 1040)) {
        // The request for head frames goes out under the id for titles, so the id must be given
        // here.
        request(STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA{}, {.wait = true, .id = MessageId::Titles});
        s->setVisible(true);
    }
}

void PlayerChangeTitle::loaded() {
    setOperatorState();
    showRoleSpineByHeadId(&*NodeQ1, &*NodeKing1, Role::self()->GetRoleValue(RV_HEAD));
    // Nothing is known of the titles before the reply, so no mark may show yet.
    for (Node* node : {&*NotGet, &*worn, &*NodeSelect}) node->setVisible(false);
}

// ---- How it draws itself

void PlayerChangeTitleCCB::setData(int titleId, const Callback<int>& tapped) {
    titleId_ = titleId;
    tapped_ = tapped;
    setSelectState(false);
    refresh();
}

void PlayerChangeTitleCCB::refresh() {
    // A frameId of 0 stands for a title that the player doesn't own; the marks below rest on that.
    const RoleHeadFrameInfo owned = Role::self()->getTitleData(titleId_);
    showTitleById(*TitlePicture, titleId_);
    Nouse->setVisible(!owned.frameId);
    worn->setVisible(owned.inUse != 0);
    // A title that is worn isn't marked as new, even if its record still says so.
    NodeNew->setVisible(!owned.inUse && owned.isNew == 1);
    NodeCD->setVisible(owned.frameId && owned.secondsLeft > 0);
}

// Runs while there are no cells yet, and fills `cells` in the order of the grid.
void PlayerChangeTitle::build() {
    const std::vector<int> ids = titlesInOrder();
    list->clearItem();
    for (const int id : ids) {
        PlayerChangeTitleCCB& cell = addCell<PlayerChangeTitleCCB>(*list);
        cell.setData(id, {this, &Self::showTitle});
        cells.emplace_back(&cell);
    }
    list->align({.flow = Flow::Grid, .columns = 2});
    if (!ids.empty()) showTitle(ids.front());
    // Owned titles out of all in the table.
    lblCount->setString("%d/%d", role<RoleAppearance>().titles.size(), ChengHaoTableData::dataMap.size());
    PowerTip->updateAttr(*lblPower);
}

// Marks the cell first, then fills the details. Without a row for the id, the details stay as they
// were.
void PlayerChangeTitle::showTitle(int titleId) {
    selected = titleId;
    for (const auto& cell : cells)
        if (cell) cell->setSelectState(cell->title() == titleId);
    const ChengHaoTableData* row = ChengHaoTableData::getById(titleId);
    if (!row) return;
    TitleCondition->setString(row->condition);
    showTitleById(*NodeTitle1, titleId);
    showTimeLeft(*row);
    showBonuses(*row);
    const RoleHeadFrameInfo owned = Role::self()->getTitleData(titleId);
    NotGet->setVisible(!owned.frameId);
    worn->setVisible(owned.inUse != 0);
    NodeSelect->setVisible(owned.frameId && !owned.inUse);
}

// Three cases for an owned title: a validity above 0 counts down, one below 0 shows the table's
// text, and 0 shows neither. A title not owned shows no time at all.
void PlayerChangeTitle::showTimeLeft(const ChengHaoTableData& title) {
    const RoleHeadFrameInfo owned = Role::self()->getTitleData(title.id);
    // The timer of the title shown before must end, even if this one needs none.
    stop(&Self::updateSecond);
    leftTime->setVisible(owned.frameId && title.validity > 0);
    Time->setVisible(owned.frameId && title.validity < 0);
    Time->setString(title.validityText);
    if (!leftTime->isVisible()) return;
    // Counted from when the titles came, not from the tap. With 3600 seconds left on arrival and a
    // tap 100 seconds later, 3500 remain.
    end = role<RoleAppearance>().titlesCameAt + owned.secondsLeft;
    // Drawn at once, or the old text would stand until the first tick.
    updateSecond();
    every(1, &Self::updateSecond);
}

void PlayerChangeTitle::updateSecond() { showDaysLeft(end, *Day, *Time_2, *leftTime); }

// Both forms are rounded down: a whole value of 12.7 reads 12, and a share of 0.125 reads 12%.
static std::string valueText(const ChengHaoAttr& bonus) {
    constexpr int whole[] = {1, 2, 3, 4, 5, 6, 10, 11};    // the others are shares
    const bool isWhole = std::ranges::count(whole, bonus.attribute) > 0;
    return isWhole ? format("%d", int(std::floor(bonus.value))) : format("%d%%", int(std::floor(bonus.value * 100)));
}

void PlayerChangeTitle::showBonuses(const ChengHaoTableData& title) {
    for (size_t i = 0; i < std::size(bonuses); ++i) {
        // Unused places are hidden, or they would keep the bonus of the title shown before.
        const bool has = i < title.bonuses.size();
        bonuses[i].name->setVisible(has);
        bonuses[i].value->setVisible(has);
        if (!has) continue;
        bonuses[i].name->setString(textOf(format("TITLE_ATTR_NAME_TYPE_%d", title.bonuses[i].attribute)));
        bonuses[i].value->setString(valueText(title.bonuses[i]));
    }
}

// ---- What each tap does

void PlayerChangeTitleCCB::SelectBtnClick() {
    // The visible mark tells whether there is a red dot to clear, so it is read before it is
    // hidden.
    if (NodeNew->isVisible()) Role::self()->deleteHeadRedPointByStaticId(titleId_);
    NodeNew->setVisible(false);
    tapped_(titleId_);
}

void PlayerChangeTitle::SelectBtnClick() {
    if (selected > 0) request(STRUCT_NCS_ROLE_CHANGE_TITLE_DATA{selected}, {.wait = true});
}

void PlayerChangeTitle::menuCallbackClose() {
    // Closing clears the dots of titles he didn't tap, too.
    Role::self()->deleteAllHeadRedPoint();
    dismiss();
}

// ---- What the reply does: the order, the count and the sums stay as they were when the dialog opened.

bool PlayerChangeTitle::titlesCame(const STRUCT_NCS_ROLE_GET_TITLE_DATA&) {
    // The first reply builds; later ones redraw the cells in place, so the list isn't filled
    // twice.
    if (cells.empty()) build();
    for (const auto& cell : cells)
        if (cell) cell->refresh();
    // Renews the details of the selected title, as its state may have changed with the reply.
    showTitle(selected);
    return false;    // others show them, too
}

// ---- The mark of where a title comes from. No screen places it.

class PlayerChangeTitleClassify : public Screen<PlayerChangeTitleClassify> {
public:
    void setData(int kind);

private:
    BIND(Node, monster, Contest, Flower, PvpPeak, avtivity, pvprank, Club)
};
SCREEN(PlayerChangeTitleClassify)

void PlayerChangeTitleClassify::setData(int kind) {
    // Kinds count from 0 in the order of this list: 2 shows Flower. A number outside 0 to 6 hides
    // them all.
    int next = 0;
    for (Node* mark : {&*monster, &*Contest, &*Flower, &*PvpPeak, &*avtivity, &*pvprank, &*Club})
        mark->setVisible(next++ == kind);
}

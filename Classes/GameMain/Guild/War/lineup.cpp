// Who fights tonight: lists of the vanguard, the generals and the commander, and the dialogs in which an officer moves members.
#include "Classes/GameMain/Guild/Hall/MemberHead.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

using guildwar::Fighter;

// ---- Rows

class LineupRow : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("assignBtn", &LineupRow::assignBtn, "assign"); }
    void setData(int kind, int position, const Fighter&);

private:
    // Hands on what setData stored, so the dialog opens for the place this row was last filled
    // with.
    void assignBtn() { enterPlacement(kind_, position_, place_); }

    int kind_ = 0, position_ = 0;
    // A copy, because a new reply replaces the stored lineup while the row may still be on screen.
    Fighter place_;
    BIND(MemberHead, member)
    BIND(BitmapLabel, ATKnumber)
    BIND(MenuItem, assign)
};

// Adds nothing to LineupRow, but SCREEN and addCell need a type of its own.
struct AssociationWarMemberInfo : Screen<AssociationWarMemberInfo, LineupRow> {};
SCREEN(AssociationWarMemberInfo)

class AssociationWarLeaderInfo : public Screen<AssociationWarLeaderInfo, LineupRow> {
public:
    void showPlace(int kind, int position, const Fighter&);

private:
    BIND(Node, nobody, anybody)
    BoundList<Node> type{*this, "type0%d", 0, 3};    // commander; front, middle and rear general
};
SCREEN(AssociationWarLeaderInfo)

void LineupRow::setData(int kind, int position, const Fighter& fighter) {
    kind_ = kind;
    position_ = position;
    place_ = fighter;
    member->show(memberOf(fighter));
    ATKnumber->setString("%d", fighter.power);
    // Moving needs both somebody in the place and an officer at the screen; for others the button
    // stays disabled.
    assign->setEnabled(fighter.roleId > 0 && runsWar());
}

void AssociationWarLeaderInfo::showPlace(int kind, int position, const Fighter& fighter) {
    setData(kind, position, fighter);
    // The commander has mark 0 and the generals follow, so the general at position 2 gets mark 3,
    // the rear one.
    const int mark = kind == guildwar::Commander ? 0 : position + 1;
    for (int i = 0; i < type.size(); ++i) type[i]->setVisible(i == mark);
    nobody->setVisible(fighter.roleId <= 0);
    anybody->setVisible(fighter.roleId > 0);
}

// ---- The lists

class AssociationWarLayer : public Screen<AssociationWarLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::guanbi)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .hear(warLineupChanged, &Self::setUi);
    }

private:
    void setUi();
    void setPageData();
    void showLeaders(int kind, int places);
    void turn(int by);
    void guanbi();

    // No kind has come yet. The -1 makes the first setUi count as a change, so the pages are
    // opened.
    int kind_ = -1;
    Pages pages_{10, "0/0"};
    BIND(Node, Name, NameMember, NameLeader, wordLeader, wordMengjiang, pageTurn)
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(AssociationWarLayer)

void enterWarLineup() { showLocked<AssociationWarLayer>(1, 130); }

// Redraws the whole layer from the stored lineup each time warLineupChanged is heard. The kind in
// that lineup, not the caller, decides which titles and which list appear.
void AssociationWarLayer::setUi() {
    const int kind = warState().lineup.lineupKind;
    const bool vanguard = kind == guildwar::Vanguard, generals = kind == guildwar::Generals,
               commander = kind == guildwar::Commander;
    for (Node* title : {&*Name, &*pageTurn}) title->setVisible(vanguard);
    for (Node* title : {&*NameMember, &*wordMengjiang}) title->setVisible(generals);
    for (Node* title : {&*NameLeader, &*wordLeader}) title->setVisible(commander);
    // The pages are opened only when the kind differs from the one last shown, so a refresh of the
    // same list does not open them anew.
    if (std::exchange(kind_, kind) != kind) pages_.open(*scrollview);
    // Cleared here for every kind, so that one which is none of the three leaves an empty list and
    // not the rows of the one before.
    scrollview->clearItem();
    if (vanguard) setPageData();
    else if (generals) showLeaders(kind, guildwar::generals);
    else if (commander) showLeaders(kind, 1);
}

void AssociationWarLayer::setPageData() {
    const std::vector<Fighter>& places = warState().lineup.places;
    // Needed although setUi has just cleared the list, because turn calls this method alone.
    scrollview->clearItem();
    // i counts through the whole vanguard, not through the page. The row hands it on as the
    // position in the war, so it must not start at 0 on later pages.
    for (size_t i = pages_.first(places.size()); i < pages_.end(places.size()); ++i)
        addCell<AssociationWarMemberInfo>(*scrollview).setData(guildwar::Vanguard, int(i), places[i]);
    scrollview->align({});
    Page->setString(pages_.text(places.size()));
    showArrows(pages_, places.size(), *PageUp, *PageDown);
}

// Where nobody has a place yet, all of them are shown as free.
void AssociationWarLayer::showLeaders(int kind, int places) {
    // A copy, so that the free places filled in below do not get into the stored lineup.
    std::vector<Fighter> leaders = warState().lineup.places;
    if (leaders.empty()) leaders.assign(size_t(places), {.roleId = guildwar::nobody});
    for (int position = 0; const Fighter& leader : leaders)
        addCell<AssociationWarLeaderInfo>(*scrollview).showPlace(kind, position++, leader);
    scrollview->align({});
}

void AssociationWarLayer::turn(int by) {
    // Only a turn that really changes the page redraws the rows.
    if (pages_.turn(*scrollview, by, warState().lineup.places.size())) setPageData();
}

void AssociationWarLayer::guanbi() {
    // The main data is asked for again on leaving. The main scene makes the request and showWar
    // takes the reply, so neither needs this layer to stay open.
    askForWar();
    dismiss();
}

// ---- Moving one member

namespace {

// One row for each button that moves a member. The index of a row is the argument of moveTo, and
// AssociationWarMessage::setData walks the rows side by side with its buttons, so both must keep
// the same order.
constexpr struct Target {
    const char *selector, *button;
    int kind, position;
} targets[] = {{"MoveToXianFengBtn", "MoveToXianFeng", guildwar::Vanguard, 0},
               {"MoveToQianClick", "MoveToQian", guildwar::Generals, 0},
               {"MoveToZhongClick", "MoveToZhong", guildwar::Generals, 1},
               {"MoveToHouClick", "MoveToHou", guildwar::Generals, 2},
               {"MoveToTongShuaiClick", "MoveToTongShuai", guildwar::Commander, 0}};

}    // namespace

class AssociationWarMessage : public Screen<AssociationWarMessage, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // Binds every button to the same method and passes it the index of its row, counted up by
        // i.
        for (int i = 0; const Target& target : targets) s.click(target.selector, &Self::moveTo, target.button, i++);
        s.click("closeBtnClick", &Self::close, "closeBtn")
            .click("ChangXianFengClick", &Self::ChangXianFengClick, "ChangXianFeng");
    }
    void setData(int kind, int position, const Fighter&);

private:
    void moveTo(int target);
    void ChangXianFengClick();
    void close() { dismiss(); }

    int kind_ = 0, position_ = 0;
    BIND(MemberHead, member)
    BIND(BitmapLabel, ATKnumber)
    BIND(MenuItem, ChangXianFeng)
    BIND(MenuItem, MoveToXianFeng, MoveToQian, MoveToZhong, MoveToHou, MoveToTongShuai)    // as the targets
};
SCREEN(AssociationWarMessage)

void enterPlacement(int kind, int position, const Fighter& fighter) {
    if (auto* s = showLocked<AssociationWarMessage>(2, 1042)) s->setData(kind, position, fighter);
}

void AssociationWarMessage::setData(int kind, int position, const Fighter& fighter) {
    kind_ = kind;
    position_ = position;
    member->show(memberOf(fighter));
    ATKnumber->setString("%d", fighter.power);
    // Only members of the vanguard can change places in the swap dialog.
    ChangXianFeng->setEnabled(kind == guildwar::Vanguard);
    // The pointer moves on with each button, so this list must match targets in order and length.
    // A button out of place would be enabled by the rule of another.
    for (const Target* target = targets;
         MenuItem * button : {&*MoveToXianFeng, &*MoveToQian, &*MoveToZhong, &*MoveToHou, &*MoveToTongShuai}) {
        // A button is off when it leads to where the member already stands. For the middle
        // general, position 1, only MoveToZhong is off. For a vanguard member MoveToXianFeng is
        // off at any position, since the position counts only among generals.
        button->setEnabled(target->kind != kind || (kind == guildwar::Generals && target->position != position));
        ++target;
    }
}

// Looks up who holds a place in the lineup stored now. The store holds one kind at a time, so
// asking for another kind gives nobody, as does a position past the end. The cast makes a negative
// position huge, so the same test catches it.
static int memberAt(int kind, int position) {
    const auto& lineup = warState().lineup;
    return lineup.lineupKind == kind && size_t(position) < lineup.places.size() ? lineup.places[size_t(position)].roleId
                                                                                : guildwar::nobody;
}

// Sends both ends of the move: the member with his place, and the target with whoever holds it.
// From front to rear general that is the holder of position 0 and the holder of position 2, who
// trade places. From vanguard to commander the second id is nobody, because the commander is not
// in the stored lineup.
void AssociationWarMessage::moveTo(int chosen) {
    const Target& target = targets[chosen];
    const bool amongGenerals = kind_ == guildwar::Generals && target.kind == kind_;
    const int other = amongGenerals ? memberAt(target.kind, target.position) : guildwar::nobody;
    request(
        STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST{{memberAt(kind_, position_), kind_, position_}, {other, target.kind, target.position}},
        {.wait = true});
    dismiss();
}

// This dialog closes before the next one opens, so the two never lie on top of each other.
void AssociationWarMessage::ChangXianFengClick() {
    dismiss();
    enterVanguardSwap();
}

// ---- The order of the vanguard

class AssociationWarChangeLayer;

// One cell of the swap grid. It knows only its position and passes a tap to the layer on screen,
// which keeps the picks.
class AssociationWarChangeInfo : public Screen<AssociationWarChangeInfo> {
public:
    static void describe(Spec& s) {
        s.click("buttonClick", &Self::buttonClick, "button").timelines("moren", "xuanze", "daixuan");
    }
    void setData(int position, const Fighter&);

private:
    void buttonClick();

    // Counted from 0 as in the lineup; the label shows one more.
    int position_ = 0;
    BIND(Label, lblDropName, Number)
    BIND(BitmapLabel, ATKnumber)
    BIND(Sprite, icon)
    BIND(MenuItem, button)
};
SCREEN(AssociationWarChangeInfo)

class AssociationWarChangeLayer : public Screen<AssociationWarChangeLayer, PopLayerInterface> {
public:
    // A new lineup rebuilds the grid, so a swap appears once the changed lineup has come.
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::close).hear(warLineupChanged, &Self::setData); }
    void setData();
    void choose(int position);

private:
    void dressCells();
    void close() { dismiss(); }

    TwoPicks picks_;
    // Weak, because these are only for dressing the cells and must not keep them alive after the
    // list drops them. The index is the position in the vanguard.
    std::vector<Weak<AssociationWarChangeInfo>> cells_;
    BIND(NewScrollViewV2, list)
};
SCREEN(AssociationWarChangeLayer)

void enterVanguardSwap() {
    if (auto* s = showLocked<AssociationWarChangeLayer>(2, 1043)) s->setData();
}

// Builds the grid anew. The picks are dropped along with the cells, since a picked position may
// now hold somebody else. If the stored lineup is not the vanguard's, the grid stays empty.
void AssociationWarChangeLayer::setData() {
    constexpr int columns = 4;
    picks_.clear();
    cells_.clear();
    list->clearItem();
    if (warState().lineup.lineupKind == guildwar::Vanguard)
        for (int position = 0; const Fighter& fighter : warState().lineup.places) {
            auto& cell = addCell<AssociationWarChangeInfo>(*list);
            cell.setData(position++, fighter);
            cells_.emplace_back(&cell);
        }
    list->align({.flow = Flow::Grid, .columns = columns});
    dressCells();
}

void AssociationWarChangeLayer::dressCells() {
    for (int position = 0; const auto& cell : cells_) {
        // A cell that is gone is passed over but still counted, or all later cells would be
        // dressed for the wrong position.
        if (cell) picks_.dress(*cell, position);
        ++position;
    }
}

// The first tap gives no earlier pick and only changes how the cells look. The second gives the
// first position back, and the swap is sent: tapping 2 and then 5 sends the holders of both with
// their places.
void AssociationWarChangeLayer::choose(int position) {
    const std::optional<int> first = picks_.tap(position);
    if (!first) return dressCells();
    const int kind = guildwar::Vanguard;
    request(
        STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST{{memberAt(kind, *first), kind, *first}, {memberAt(kind, position), kind, position}},
        {.wait = true});
}

void AssociationWarChangeInfo::setData(int position, const Fighter& fighter) {
    position_ = position;
    lblDropName->setString(fighter.name);
    Number->setString("%d", position + 1);
    ATKnumber->setString("%d", fighter.power);
    showHeadById(*icon, fighter.headId, 0);
}

void AssociationWarChangeInfo::buttonClick() {
    // The layer is looked up at the tap; if it is no longer shown, the tap does nothing.
    if (auto* grid = shownScreen<AssociationWarChangeLayer>()) grid->choose(position_);
}

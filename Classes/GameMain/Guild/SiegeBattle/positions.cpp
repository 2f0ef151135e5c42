// An officer swaps two places of one stronghold.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"

using Member = CFamilyCityFightCityAtlasRoleInfo;

// One place in the list. It knows only its number and reports a tap with it; what the tap means is
// decided by the layer, which sees both picks.
class Siegelord_Player_PositonSetCCD : public Screen<Siegelord_Player_PositonSetCCD> {
public:
    static void describe(Spec& s) {
        s.click("buttonClick", &Self::buttonClick, "button").timelines("moren", "xuanze", "daixuan");
    }
    void show(const Member&, int place);
    int place() const { return place_; }

    Callback<int> tapped;

private:
    void buttonClick() { tapped(place_); }

    int place_ = 0;
    BIND(Label, Number, ATKnumber, lblDropName)
    BIND(Sprite, icon)
};
SCREEN(Siegelord_Player_PositonSetCCD)

class Siegelord_Player_PositionSetCCB : public Screen<Siegelord_Player_PositionSetCCB> {
public:
    BoundList<Siegelord_Player_PositonSetCCD> items{*this, "item%d", 1, 4};
};
SCREEN(Siegelord_Player_PositionSetCCB)

class Siegelord_Player_PositionSet : public Screen<Siegelord_Player_PositionSet, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close).reply(&Self::swapped).hear(siegePlacesChanged, &Self::refresh);
    }
    void show(const std::vector<Member>&);

private:
    void loaded() override { setTouchEnabled(true); }
    // Registers ahead of the cells and without swallowing, so that the layer sees a touch first
    // and the cells still get it.
    void registerWithTouchDispatcher() override { stage::touches().add(this, -1000, false); }
    bool ccTouchBegan(stage::Touch&) override;
    void refresh();
    void highlight();
    void tap(int place);
    void close();
    void swapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE&);

    std::vector<Member> members_;
    // Weak, because the list owns the cells and drops them in clearItem(). Code that walks them
    // checks for null.
    std::vector<Weak<Siegelord_Player_PositonSetCCD>> cells_;
    // Remembers the first tapped place until a second one completes the pair.
    TwoPicks picks_;
    BIND(NewScrollViewV2, list)
};
SCREEN(Siegelord_Player_PositionSet)

void GameMainScene::enterSiegelordPlayerPositionSet(const std::vector<Member>& places) {
    if (auto* s = showLocked<Siegelord_Player_PositionSet>(1, 1113)) s->show(places);
}

// ---- How it draws itself

void Siegelord_Player_PositionSet::show(const std::vector<Member>& members) {
    members_ = members;
    // A first pick outlives a redraw as long as its place still exists. With 7 places the last
    // index is 6, so a pick of 7 is dropped before anything reads members_ with it.
    if (picks_.first() && *picks_.first() >= std::ssize(members_)) picks_.clear();
    cells_.clear();
    list->clearItem();
    // The step is missing here on purpose: the inner loop raises place for each cell it fills. In
    // rows of four, 6 places make two rows, the second with places 4 and 5 and two hidden cells.
    for (int place = 0; place < std::ssize(members_);) {
        auto& row = addCell<Siegelord_Player_PositionSetCCB>(*list);
        for (const auto& cell : row.items) {
            cell->setVisible(place < std::ssize(members_));
            // Spare cells at the end of the last row get no callback and stay out of cells_, so
            // they can't be tapped and count as empty ground in ccTouchBegan().
            if (!cell->isVisible()) continue;
            cell->show(members_[size_t(place)], place);
            cell->tapped = {this, &Self::tap};
            cells_.emplace_back(cell.get());
            ++place;
        }
    }
    list->align({});
    // The cells are new, so a pick that was kept has to be drawn on them again.
    highlight();
}

void Siegelord_Player_PositionSet::refresh() {
    const SiegeState* siege = openSiege();
    if (const auto* now = siege ? siege->at(role<RoleSiege>().viewedAtlasId) : nullptr) show(now->roleList);
}

void Siegelord_Player_PositionSet::highlight() {
    for (const auto& cell : cells_)
        if (cell) picks_.dress(*cell, cell->place());
}

void Siegelord_Player_PositonSetCCD::show(const Member& member, int place) {
    place_ = place;
    // Places count from 0 inside and from 1 on the screen: place 0 reads "1".
    Number->setString("%d", place + 1);
    ATKnumber->setString("%d", member.roleId ? member.power : 0);
    lblDropName->setString(member.roleId ? member.name : "");
    icon->setVisible(member.roleId);
    if (member.roleId) showHeadById(*icon, member.headId, 0);
}

// ---- What each tap does

void Siegelord_Player_PositionSet::tap(int place) {
    const bool empty = members_[size_t(place)].roleId == 0;
    // The first pick must be a member, since an empty place has nobody to move. It returns before
    // picks_.tap(), so nothing is remembered. As the second pick an empty place is welcome.
    if (empty && !picks_.first()) return toast("SIEGELORD_CITY_HUANWEI");
    // Gives a value only when this tap completes a pair, and then it is the place tapped first.
    // After a lone first tap only the highlight changes.
    if (const std::optional<int> from = picks_.tap(place)) {
        RoleSiege& mine = role<RoleSiege>();
        // askToMove() is told only the target, so the member, his stronghold and his slot must be
        // stored before the call. Tapping place 2 and then 5 stores slot 2 and asks for place 5;
        // the roleId found at 5 makes it a swap, and 0 a plain move.
        mine.pickedRole = members_[size_t(*from)];
        mine.pickedAtlasId = mine.viewedAtlasId;
        mine.pickedSlot = *from;
        askToMove(war().siegeCityId, mine.viewedAtlasId, place, members_[size_t(place)].roleId);
    }
    highlight();
}

// Comes before the cells: a touch beside all of them lets go.
bool Siegelord_Player_PositionSet::ccTouchBegan(stage::Touch& touch) {
    // A cell that is gone counts as not touched. Returning false afterwards leaves the touch to
    // whatever lies below.
    if (std::ranges::none_of(cells_, [&](const auto& cell) { return cell && cell->isUnder(touch.location); })) {
        picks_.clear();
        highlight();
    }
    return false;
}

void Siegelord_Player_PositionSet::close() {
    dismiss();
    returnToStronghold();
}

// ---- What each reply does

void Siegelord_Player_PositionSet::swapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE& r) {
    // The picks are let go after a refusal as well, so the next tap starts a new pair. The new
    // order is drawn by refresh(), when siegePlacesChanged is heard.
    picks_.clear();
    highlight();
    if (passed(r.result)) toastError(memberMoved);
}

// The notice of a new level: its gifts, and what opens now or next. A tap anywhere closes it. Whoever has risen by several levels
// at once reads one after the other.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SettingTables.h"

// One showing tells of one level. show takes that level from levelBeforeRewards and leaves there
// what the next showing needs; the callback given to show then looks at the same value to decide
// whether to open the notice again or to go on.
class PlayerLevelUp : public Screen<PlayerLevelUp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("Close", &Self::close, "closeBtn"); }
    void show(const Callback<>& closed);

private:
    // A place for one building that is still to come. Of now and later exactly one is visible in a
    // filled place, depending on whether the building opens at the level being told.
    struct Opening {
        Bound<Node> group, later, now;
        Bound<Label> name, level;
    };
    void loaded() override;
    void setLevel(int oldLevel, int newLevel);
    void close();

    Callback<> closed_;
    BIND(Label, HeroOldLv, HeroNewLv, others)
    BIND(BitmapLabel, newLv)
    BIND(Node, PlayerSpine, allOpen)
    BIND(MenuItem, closeBtn)
    BoundList<Label> gifts{*this, "Gift%dNum", 1, 3};
    Opening openings[2] = {{{*this, "NodeCurrent"},
                            {*this, "NodeTodo"},
                            {*this, "lblCurrentUnlock"},
                            {*this, "CurrentUnlock"},
                            {*this, "NextUnlockLv"}},
                           {{*this, "NodeNext"},
                            {*this, "NodeTodo_2"},
                            {*this, "lblCurrentUnlock_2"},
                            {*this, "NextUnlock"},
                            {*this, "NextUnlockLv_2"}}};
};
SCREEN(PlayerLevelUp)

// In the city, where a building may open. During the tutorial the city shows in any case.
static void goOn(PlayerLevelUp* notice) {
    // show has already set levelBeforeRewards to 0 if this was the last level to tell, so the flag
    // is true only when no further level waits.
    role<RoleTutorial>().m_CanGuild = role<RoleScreens>().levelBeforeRewards == 0;
    dismiss(*notice);
    // If a celebration takes over, neither the city nor the menu is brought up from here.
    if (celebrateNewLevel()) return;
    if (!mainScene().checkLevelOpenAction() && notice->isGuidePass()) return;
    calls::revealCity();
    mainScene().showMenu(true);
}

static void goOnAfterBattle(PlayerLevelUp* notice) {
    dismiss(*notice);
    // Above 0 means that show has left levels untold. The notice is then opened again with
    // fromBattle still true, so that the chain ends here once more and not in goOn.
    if (role<RoleScreens>().levelBeforeRewards > 0) mainScene().enterPlayerLevelUp(true);
    else calls::closePlayerLeverUPUI();
}

void GameMainScene::enterPlayerLevelUp(bool fromBattle) {
    if (auto* s = pop<PlayerLevelUp>(2))
        s->show({s, [=](PlayerLevelUp* notice) { fromBattle ? goOnAfterBattle(notice) : goOn(notice); }});
}

// For a dialog that needs the notice on top of itself. This one is created directly and not
// through pop, so its callback takes it out of its parent instead of dismissing it.
void calls::showLevelUpOver(Node& dialog, const Callback<>& closed) {
    PlayerLevelUp* notice = PlayerLevelUp::createInstance();
    notice->addChild(backdrop(), -1);
    dialog.addChild(notice);
    notice->show({notice, [closed](PlayerLevelUp* shown) {
                      // The parent must be fetched before the notice is removed, as afterwards it
                      // has none. Further levels get a fresh notice on the same dialog, and closed
                      // runs once, after the last of them.
                      Node& dialog = *shown->getParent();
                      shown->removeFromParent();
                      if (role<RoleScreens>().levelBeforeRewards > 0) showLevelUpOver(dialog, closed);
                      else closed();
                  }});
}

void PlayerLevelUp::loaded() {
    role<RoleScreens>().returnTarget = 0;    // the way to the city must not lead anywhere else
    setOperatorState();
}

void PlayerLevelUp::show(const Callback<>& closed) {
    constexpr int aboveTheTutorial = -771;
    setMenuChildrenTouchPriority(this, aboveTheTutorial);
    taskBanner::deleteSelf();
    closed_ = closed;
    // close disables the button, so a notice that is shown again needs it enabled here.
    closeBtn->setEnabled(true);
    const int level = Role::self()->GetRoleValue(RV_LEVEL);
    int& before = role<RoleScreens>().levelBeforeRewards;
    // With 5 stored and the player at level 8, the first showing tells 6 and stores 6, the second
    // tells 7 and stores 7, the third tells 8 and stores 0. With 0 stored, the current level is
    // told at once. std::min keeps a stored value that has already reached the level from telling
    // one too high.
    const int told = before > 0 ? std::min(before + 1, level) : level;
    before = told < level ? told : 0;
    calls::noteOpenings(told);
    setLevel(told - 1, told);
    setVisible(true);
}

// What opens at this level or later, the earliest first. What has no name opens in some other way, too.
static std::vector<const BuildingOpenTableData*> openingFrom(int level) {
    const int days = FunctionInterface::getOpenServerDays();
    std::vector<const BuildingOpenTableData*> rows;
    // Left out are the rows of level 1, those below the given level, and those whose server age in
    // days hasn't been reached yet.
    for (const auto [id, row] : BuildingOpenTableData::dataMap)
        if (row->level > 1 && row->level >= level && row->openServerDays <= days && !row->name.empty()) rows.push_back(row);
    // Rows of the same level keep the order of dataMap, which decides which of them get the places
    // in the notice.
    std::ranges::stable_sort(rows, {}, &BuildingOpenTableData::level);
    return rows;
}

// Those that have no place of their own.
static std::string othersOpening(const std::vector<const BuildingOpenTableData*>& coming, int level, size_t shown) {
    std::string names;
    // The list is sorted by level, so the first row of a higher level ends the search. With two
    // places and rows of the levels 10, 10, 10 and 12, a player who reaches 10 finds the third row
    // named here, and the fourth stops the loop.
    for (size_t i = shown; i < coming.size() && coming[i]->level == level; ++i)
        names += (names.empty() ? "" : ", ") + coming[i]->name;
    return names.empty() ? "" : textOf("LEVEL_OPENS_TOO", names);
}

void PlayerLevelUp::setLevel(int oldLevel, int newLevel) {
    // The gifts belong to the level that was completed, so the row is that of the old level.
    // Without such a row each gift reads "+ 0".
    const PlayerLvTableData* passed = PlayerLvTableData::getById(oldLevel);
    for (int i = 0; i < gifts.size(); ++i) gifts[i]->setString("+ %d", passed ? passed->gifts[size_t(i)] : 0);
    HeroOldLv->setString(textOr("LEVEL_FORMAT", "%d级", oldLevel));
    HeroNewLv->setString(textOr("LEVEL_FORMAT", "%d级", newLevel));
    newLv->setString("%d", newLevel);

    const std::vector<const BuildingOpenTableData*> coming = openingFrom(newLevel);
    allOpen->setVisible(coming.empty());
    for (size_t i = 0; i < std::size(openings); ++i) {
        const Opening& slot = openings[i];
        slot.group->setVisible(i < coming.size());
        if (i >= coming.size()) continue;
        slot.name->setString(coming[i]->name);
        slot.level->setString("%d", coming[i]->level);
        slot.now->setVisible(coming[i]->level == newLevel);
        slot.later->setVisible(coming[i]->level != newLevel);
    }
    others->setString(othersOpening(coming, newLevel, std::size(openings)));

    constexpr int woman = 12, man = 13;
    // The same notice can be filled more than once; without this the figures would pile up.
    PlayerSpine->removeAllChildren();
    addFigure(*PlayerSpine, AccountData::s_iSex == 1 ? woman : man);
}

void PlayerLevelUp::close() {
    // The callback may remove the notice from its parent, as the one of showLevelUpOver does. This
    // reference keeps it alive until the method has returned.
    const Ref<Node> alive(this);
    // The callback is used up by one tap, so a second tap must not get through before show has set
    // a new one.
    closeBtn->setEnabled(false);
    // closed_ is emptied before the call, not after it: the callback may lead back to show, and
    // the callback stored there has to stay.
    std::exchange(closed_, {})();
}

// A notice that a part of the equipment's soul has risen or fallen. Several show one after another.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipSoul.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/equipment.h"

// Shows one change at a time. GameMainScene::showWeaponSoulWords creates the notice and fills it
// through setData, play starts after the delay, and removeSelf runs at the end of the timeline and
// brings up what has waited.
class WeaponSoulWords : public Screen<WeaponSoulWords> {
public:
    static void describe(Spec& s) { s.timelines("zengjia"); }
    void setData(int title, int oldLevel, int newLevel, float delay);

    // Changes that arrived while this notice was on screen, in order of arrival.
    std::vector<STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE> waiting;

private:
    void play(float);
    void removeSelf();

    BIND(Node, up, down, lblNouse, lblDownTxt, LVTXT)
    BIND(Label, weapon, lv, weaponDown, lvDown)
};
SCREEN(WeaponSoulWords)

static Weak<WeaponSoulWords>& shownWords() {
    // Allocated once and not freed, so no destructor runs for it when the program exits.
    static auto& words = *new Weak<WeaponSoulWords>;
    return words;
}

int GameMainScene::GetBagOverGoldQualityNum() {
    constexpr int gold = 16;
    // The comparison is strict: grade 16 does not count, grade 17 does. A piece without a table
    // row is left out.
    const auto isFiner = [](const auto& entry) { return entry.second->row && entry.second->row->equipGrade > gold; };
    return int(std::ranges::count_if(Role::self()->getAllEquip(), isFiner));
}

void GameMainScene::setWeaponSoulWords(WeaponSoulWords* words) { shownWords() = words; }

void GameMainScene::showWeaponSoulWords(const STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE& change) {
    if (Role::self()->GetRoleValue(RV_LEVEL) < soulFromLevel || GetBagOverGoldQualityNum() == 0) return;
    if (change.oldLevel == 0 && change.newLevel == 0) return;
    // The parent is tested too, since a notice already taken off the scene would not play again
    // and its queue would be lost.
    if (shownWords() && shownWords()->getParent()) return shownWords()->waiting.push_back(change);
    WeaponSoulWords* words = WeaponSoulWords::getOneInstance();
    setWeaponSoulWords(words);
    addChild(words, checkAnimationLayer()->getZOrder());
    // Positions count from 0 but the titles from 1, so position 0 reads SHENZHUANG_TITLE_1.
    words->setData(change.position + 1, change.oldLevel, change.newLevel, 0.1f);
}

void WeaponSoulWords::setData(int title, int oldLevel, int newLevel, float delay) {
    // An equal level is drawn as a rise.
    const bool fell = newLevel < oldLevel;
    (fell ? weaponDown : weapon)->setString(textOf(format("SHENZHUANG_TITLE_%d", title)));
    (fell ? lvDown : lv)->setString("%d", newLevel);
    up->setVisible(!fell);
    down->setVisible(fell);
    lblNouse->setVisible(newLevel == 0);
    for (Node* level : std::initializer_list<Node*>{&*lblDownTxt, &*LVTXT, &*lvDown}) level->setVisible(newLevel != 0);
    scheduleOnce(&WeaponSoulWords::play, delay);
}

void WeaponSoulWords::play(float) { runTimeline(*this, "zengjia", {this, &WeaponSoulWords::removeSelf}); }

void WeaponSoulWords::removeSelf() {
    // The notice must leave its parent before the replay, or showWeaponSoulWords would queue the
    // changes on it again.
    removeFromParent();
    mainScene().setWeaponSoulWords(nullptr);
    // The list is moved out before the loop, so nothing queued meanwhile alters what is walked.
    // With three waiting, the first opens a new notice and the other two queue on that one.
    for (const STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE& change : std::exchange(waiting, {})) mainScene().showWeaponSoulWords(change);
}

// A skill of a divine weapon, and the quality that unlocks it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/rolestate.h"

// Its two buttons both just close it. What it tells depends only on the weapon's id and the skill
// type, so the quality a particular weapon has reached plays no part.
class CommSkillInfoLayer : public Screen<CommSkillInfoLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::close).click("BtnUseClick", &Self::close); }
    void setData(int weaponId, int type);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }

    BIND(Node, NodeLocked, NodeUnlock)
    BIND(Label, lblLockBefore, needQuilty)
};
SCREEN(CommSkillInfoLayer)

void GameMainScene::enterSuperWeaponSkillLayer(const ShenBingInfoClient& weapon, int type) {
    if (auto* s = pop<CommSkillInfoLayer>(1)) {
        s->setData(weapon.id, type);
        s->setVisible(true);
    }
}

void CommSkillInfoLayer::setData(int weaponId, int type) {
    constexpr int ofGold = 3, ofRed = 4;
    // Only types 3 and 4 have a quality to tell about, and only if the weapon has a row in both
    // tables. Type 2, or an id missing from either table, shows NodeUnlock instead.
    const bool locked =
        (type == ofGold || type == ofRed) && ShenBingTableData::getById(weaponId) && ItemTableData::getById(weaponId);
    NodeLocked->setVisible(locked);
    NodeUnlock->setVisible(!locked);
    // Past this point the type is one of the two, so each choice below needs to test only for
    // ofGold.
    if (!locked) return;
    lblLockBefore->setString(textOf(type == ofGold ? "SUPER_WEAPON_SKILL_TOP_GOD" : "SUPER_WEAPON_SKILL_TOP_RED"));
    needQuilty->setString(textOf(type == ofGold ? "SUPER_WEAPON_GOD" : "SUPER_WEAPON_RED"));
}

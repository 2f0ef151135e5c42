/*
 * Turns the experience of a war flag into a stage and level, names its bonuses, and deals the
 * flags of earned stages round a row of sprites.
 */
#include "Classes/GameMain/Estate/WarFlag/flags.h"

#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"

STRUCT_ZHANQI_CURZHANQIDATA warflag::position() {
    STRUCT_ZHANQI_CURZHANQIDATA now{};
    RoleAssist::GetCurZhanQiData(role<RoleMansion>().warFlag.exp, now);
    return now;
}

std::string warflag::nameOfBonus(int kind) {
    // The order is not the same in both halves: 2 is HP and 3 speed, but 6 is speed and 7 HP.
    static constexpr const char* names[] = {"BAGWEAPON_ATTACK", "BAGWEAPON_ARMOR", "BAGWEAPON_HP",    "BAGWEAPON_SPEED",
                                            "BAGWEAPON_ATTACK", "BAGWEAPON_ARMOR", "BAGWEAPON_SPEED", "BAGWEAPON_HP"};
    return kind >= 0 && size_t(kind) < std::size(names) ? textOf(names[kind]) : std::string();
}

void warflag::showEarned(int exp, const std::vector<Sprite*>& sprites) {
    STRUCT_ZHANQI_CURZHANQIDATA now{};
    RoleAssist::GetCurZhanQiData(exp, now);
    // A stage still at level 0 isn't earned yet: stage 7 at level 0 gives 6.
    const int earned = now.stage - (now.level == 0);
    std::vector<int> stageAt(sprites.size());
    // Later stages overwrite earlier ones: 6 earned on four sprites leave 5, 6, 3, 4. The test for
    // empty prevents a modulo by zero.
    for (int i = 0; i < earned && !sprites.empty(); ++i) stageAt[size_t(i) % sprites.size()] = i + 1;
    for (size_t i = 0; i < sprites.size(); ++i) {
        const ZhanQiTableData* row = ZhanQiTableData::getById(stageAt[i]);
        sprites[i]->setVisible(row && sprites[i]->initWithFile(row->picture));
    }
}

// The same on its own, for whoever shows another player's flags.
class MasterFlagPVP : public Screen<MasterFlagPVP> {
public:
    void setData(int exp) { warflag::showEarned(exp, {&*flags_[0], &*flags_[1], &*flags_[2], &*flags_[3]}); }

private:
    BoundList<Sprite> flags_{*this, "Flag%d", 1, 4};
};
SCREEN(MasterFlagPVP)

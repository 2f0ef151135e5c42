/*
 * Puts the attributes of mounts into words, finds a mount's rider and opens its pop-up. Main and
 * extra attributes share one table, which holds the name and a format for each use. The functions
 * that take a table row or a rank only fetch type and value and pass them on.
 */
#include "Classes/GameMain/kit/Items/mounts.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/MountRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"

namespace {

constexpr const char *number = "+%d", *percent = "+%d%%", *times = "x%.2f";    // of his own chance

// By type, from 1 on.
constexpr struct MountAttribute {
    const char* key;
    const char* asMain;
    const char* asExtra;    // null: it can't be one
    // What a main value is multiplied by before it is printed: 0.25 becomes "+25%". Speed has 1,
    // so 12 stays "+12".
    float mainUnit = 100;
} attributes[] = {
    {"PROPERTY_MAXHP", percent, number},
    {"PROPERTY_ATTACK", percent, number},
    {"PROPERTY_HIT", percent, times},
    {"PROPERTY_MISS", percent, times},
    {"PROPERTY_SKILL_WEIGHT", number, times},
    {"PROPERTY_CRITICAL_FACTOR", percent, nullptr},
    {"PROPERTY_SKILL_FACTOR", percent, nullptr},
    {"PROPERTY_CRITICAL_WEIGHT", percent, times},
    {"PROPERTY_SPEED", number, number, 1},
    {"PROPERTY_ARMOR", percent, number},
};

const MountAttribute* attributeOf(int type) {
    // Type 1 is the first entry and 10 the last; 0 and 11 give null.
    return type >= 1 && type <= std::ssize(attributes) ? &attributes[type - 1] : nullptr;
}

}    // namespace

FlagTip getFlagTip(int type, float value) {
    const MountAttribute* attribute = attributeOf(type);
    if (!attribute) return {};
    return {textOf(attribute->key), format(attribute->asMain, toInt(value * attribute->mainUnit))};
}

FlagTip getExtraFlagTip(int type, float value) {
    const MountAttribute* attribute = attributeOf(type);
    if (!attribute || !attribute->asExtra) return {};
    // This compares pointers, not text, so the table has to use the constant times itself and not
    // a literal of the same content. A value of 15 gives "x1.15" with it and "+15" with number.
    return {textOf(attribute->key),
            attribute->asExtra == times ? format(times, 1 + value / 100) : format(attribute->asExtra, toInt(value))};
}

FlagTip mainAttributeOf(const FlagTableData* row) { return row ? getFlagTip(row->type, row->value) : FlagTip{}; }

FlagTip extraAttributeAt(int type, int rank) {
    const FuShuXingTableData* row = FuShuXingTableData::getById(type);
    // A negative rank becomes huge as size_t and fails here too. The name is still returned then,
    // without a value.
    if (row && size_t(rank) < row->values.size()) return getExtraFlagTip(type, float(row->values[size_t(rank)]));
    return {getExtraFlagTip(type, 0).name};
}

// Position 0 means that nobody rides it.
Hero* riderOf(const Flag& mount) { return mount.info.fightPos ? Role::self()->getHeroByPos(mount.info.fightPos) : nullptr; }

void showMountInfo(const Flag& mount) {
    if (hasRanks(mount)) mainScene().enterHorseInfoNewLayer(mount.info.uuid);
    else mainScene().enterHorseInfoLayer(mount.info.uuid);
}

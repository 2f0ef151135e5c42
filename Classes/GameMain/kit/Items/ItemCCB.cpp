/*
 * Gives the cells of the bag a common look: names in the colour of their quality, and the same
 * wording for levels and counts.
 */
#include "Classes/GameMain/kit/Items/ItemCCB.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"

void showNameInQuality(Label& label, const Item& item) {
    label.setString(item.itemRow->name);
    label.setColor(getItemColorByQuality(item.itemRow->quality));
}

std::string levelText(int level) { return textOr("LEVEL_FORMAT", "%d级", level); }
std::string countText(int count) { return format("%s %d", textOf("CHINESE_STRING_SHULIANG"), count); }

// Takes any item: what isn't an Equip has 0 stars, so callers need not test the kind first.
int starsOfEquip(const Item& item) {
    const auto* equip = dynamic_cast<const Equip*>(&item);
    return equip ? starsAt(*equip, item.info.starExp) : 0;
}

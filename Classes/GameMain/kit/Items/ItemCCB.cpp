#include "Classes/GameMain/kit/Items/ItemCCB.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

void showNameInQuality(Label& label, const Item& item) {
    label.setString(item.itemRow->name);
    label.setColor(getItemColorByQuality(item.itemRow->quality));
}

std::string levelText(int level) { return textOr("LEVEL_FORMAT", "%d级", level); }
std::string countText(int count) { return format("%s %d", textOf("CHINESE_STRING_SHULIANG"), count); }

int starsOfEquip(const Item& item) {
    const auto* equip = dynamic_cast<const Equip*>(&item);
    if (!equip || !equip->row) return 0;
    const ItemStarTableData* star = RoleAssist::getItemStarData(item.info.starExp, item.itemRow->quality, equip->row->equipGrade);
    return star ? std::max(star->id, 0) : 0;
}

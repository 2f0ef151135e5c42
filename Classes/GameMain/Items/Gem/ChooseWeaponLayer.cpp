#include "Classes/GameMain/Items/Gem/ChooseWeaponLayer.h"

#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/BagLists.h"

SCREEN(ChooseWeaponLayer)

void ChooseWeaponLayer::resetData(const Callback<int64_t>& picked) {
    fillList<BagWeapon>(*Scroll, bagLists::getWeapon(), [&](BagWeapon& cell, Item* equip) {
        cell.picked = picked;
        cell.setInfo(equip);
        cell.setState(BagWeapon::ForJewels);
    });
}

#include "Classes/GameMain/Items/EquipPage.h"

#include "Classes/public/Equip.h"
#include "Classes/public/names/Page.h"

// The pop-up that led here has closed by now, and has given the state back to the page below it.
void EquipPage::begin(int64_t equip, GameMainLayerState state) {
    equip_ = equip;
    openedOn_ = mainScene().m_nLayerState;
    setVisible(true);
    mainScene().setCurrentLayerState(state);
    mainScene().showBar(false);
}

void EquipPage::leave() { leaveFor(equip_ ? equip_.get()->info.ownerUuid : 0); }

void EquipPage::leaveFor(int64_t wearer) {
    constexpr int equipmentTab = 1;
    if (openedOn_ == Page::Bag) mainScene().selectBag(equipmentTab, true);
    else if (openedOn_ == Page::HeroInfo && wearer) mainScene().enterFightHeroInfo(wearer, 0);
    else mainScene().enterFightHeroInfo(0);
}

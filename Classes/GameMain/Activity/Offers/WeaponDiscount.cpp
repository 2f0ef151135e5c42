// The smith asks less for his divine boxes: this only says so, and leads to him.
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HubEntry.h"

class Activity_WeaponDiscountCCB : public Screen<Activity_WeaponDiscountCCB> {
public:
    static void describe(Spec& s) { s.click("OnGoBtnClick", &Self::OnGoBtnClick, "go_btn"); }

private:
    void OnGoBtnClick() {
        if (functionOpen(Building::DivineWeapons)) mainScene().enterEquipRecycle(true, 1, 0);
    }

    BIND(MenuItem, go_btn)
};
SCREEN(Activity_WeaponDiscountCCB)

static const HubPanels panels{{HubEntry::WeaponDiscount, newPanel<Activity_WeaponDiscountCCB>}};

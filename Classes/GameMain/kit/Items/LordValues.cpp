// The player's level, power and purse, in the place of his bar: <include file="UI/LordValues" at="0 1078" z="1"/>.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/widgets/Screen.h"

class LordValues : public Screen<LordValues> {
public:
    static void describe(Spec&);

private:
    void loaded() override { refresh(); }
    void refresh();

    Purse purse_{*this};
    BIND(Label, zhugongdengji)
};
SCREEN(LordValues)

void LordValues::describe(Spec& s) { s.hear(roleChanged, &Self::refresh).hear(roleValueChanged, &Self::refresh); }

void LordValues::refresh() {
    zhugongdengji->setString(levelText(Role::self()->GetRoleValue(RV_LEVEL)));
    purse_.show();
}

// The bar of the guild's screens: the player's power, silver, guild coins and ingots. <include file="UI/Juntuanbi"/> is 620 x 48.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Screen.h"

class Juntuanbi : public Screen<Juntuanbi> {
public:
    static void describe(Spec& s) { s.hear(roleValueChanged, &Self::updateRoleInfo).hear(guildChanged, &Self::updateRoleInfo); }

private:
    void loaded() override { updateRoleInfo(); }
    void updateRoleInfo() {
        purse_.show();
        lblJuntuanbi->setString("%d", role<RoleGuild>().guildCoins);
    }

    Purse purse_{*this};
    BIND(Label, lblJuntuanbi)
};
SCREEN(Juntuanbi)

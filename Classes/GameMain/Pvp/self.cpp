/*
 * Copies the player's current name, level, head, title and zone into widgets. Nothing is
 * remembered, so a change shows only after another call.
 */
#include "Classes/GameMain/Pvp/self.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"

void OwnEntry::show() const {
    const Role& player = *Role::self();
    name->setString(player.name);
    level->setString("%d", player.GetRoleValue(RV_LEVEL));
    showHeadById(*head, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    showTitleById(*title, player.getUsedTitle());
    // Without a row for the zone the label keeps the text it had.
    if (const auto* zone = ZoneNameTableData::getById(Servers::ownZone())) server->setString("[%s]", zone->name);
}

void showOwnFigure(Node& holder, OwnFigure figure) {
    constexpr int woman = 12, man = 13;
    // Cleared first, so that repeated calls don't pile figures up; an unknown head leaves the
    // holder empty.
    holder.removeAllChildren();
    const RoleHeadTableData* head = RoleHeadTableData::getById(Role::self()->GetRoleValue(RV_HEAD));
    if (!head) return;
    // A head that is no hero's gets one of the two stock figures.
    if (!head->isHeroHead) addFigure(holder, head->figureKind ? woman : man);
    else if (const HeroTableData* hero = HeroTableData::getById(head->id))
        addFigure(holder, figure == OwnFigure::Posing ? hero->showcaseFigure : hero->figure);
}

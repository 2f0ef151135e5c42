/*
 * Fills the popup with one player's power, head, level and name, then goes through the eight hero
 * places and hides those without a hero.
 */
#include "Classes/FightPVP/Arena/PvpJJCzr.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"

SCREEN(PvpJJCzr)

void PvpJJCzr::setData(const PVP_LIST_INFO& player) {
    playerFightpoint->setString("%d", player.power);
    showHeadById(*playerIcon, player.headId, player.headFrameId);
    playerLevel->setString(textOr("LEVEL_FORMAT", "%d级", player.level));
    playerName->setString(player.name);
    for (int i = 0; i < places.size(); ++i) {
        const HeroTableData* hero =
            size_t(i) < player.heroes.size() ? HeroTableData::getById(player.heroes[size_t(i)].heroId) : nullptr;
        // Null stands for a place past the end of the line-up, or a hero that the lookup didn't
        // give. With five heroes, places 6 to 8 are hidden.
        places[i]->setVisible(hero);
        if (!hero) continue;
        names[i]->setString(hero->name);
        initItemIconWithID(*icons[i], hero->id, {.awakening = 1});
    }
}

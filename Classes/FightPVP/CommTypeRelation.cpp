#include "Classes/FightPVP/CommTypeRelation.h"

#include "Classes/Core/role/RoleHeroes.h"

SCREEN(CommTypeRelation)

void showTypeChart(Node& small, Node& large) {
    const bool rarestOpen = role<RoleHeroes>().heroTypeFilterA || role<RoleHeroes>().heroTypeFilterB;
    small.setVisible(!rarestOpen);
    large.setVisible(rarestOpen);
}

void CommTypeRelation::loaded() {
    setOperatorState();
    showTypeChart(*relation1_node, *relation2_node);
}

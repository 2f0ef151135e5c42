/*
 * Shows one beast of a layout at a time and looks up its star and bonus in the tables. A type out
 * of range indexes nothing: show then hides all three, and starOf returns null.
 */
#include "Classes/GameMain/Guild/Beast/beasts.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"

void OneOfBeasts::show(int type) {
    for (int i = 0; i < beastTypes; ++i) nodes[i]->setVisible(i == type);
}

void OneOfBeasts::addFigures() {
    for (int i = 0; i < beastTypes; ++i) addFigure(*nodes[i], beastKinds[i].figure);
}

const SSStarTableData* starOf(int type) {
    const std::vector<int> exp = Role::self()->getSSExp();
    return unsigned(type) < exp.size() ? RoleAssist::getSSStarData(exp[size_t(type)]) : nullptr;
}

double bonusOf(const SSTableData& beast, const SSStarTableData& star) {
    // As unsigned, a negative kind becomes huge and fails the same test as one past the end.
    const float factor = unsigned(beast.buffKind) < star.factors.size() ? star.factors[size_t(beast.buffKind)] : 0;
    // The factor multiplies, so 1.25 is a bonus of 25 per cent.
    return (double(factor) - 1) * 100;
}

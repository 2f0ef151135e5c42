/*
 * Shows a packed formation with its percentage and the class it works against, and lets the player
 * step through his own formations. Both ways of filling it first ask showFrame whether there is a
 * formation to show, and go on to the figures only then. A change is just a request: its reply
 * broadcasts formationChanged, and each instance that isn't held then reads the role's values
 * again.
 */
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FormationRules.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "protocol/role.h"

SCREEN(ZhenFaChange)

void ZhenFaChange::describe(Spec& s) {
    s.click("changeBtn", &Self::change, "miChange")
        .click("moveBtn", &Self::openAssistants, "miMove")
        .hear(formationChanged, &Self::follow);
}

// At most one of the three nodes is visible: the label below formationLevel, the formation if the
// table knows it, or the open mark if the caller wants it. The level is the player's own, even for
// somebody else's formation.
bool ZhenFaChange::showFrame(int packed, bool showOpenMark) {
    const bool open = Role::self()->GetRoleValue(RV_LEVEL) >= formationLevel;
    const bool chosen = open && FormationTableData::getById(formationIdOf(packed));
    lblFormationNotOpen->setVisible(!open);
    ZRopen->setVisible(open && !chosen && showOpenMark);
    nodeFormationL->setVisible(chosen);
    return chosen;
}

void ZhenFaChange::showFavoured(int battleClass) {
    // The position in this array is the battle class, so 0 is the archer and 3 the warrior. Any
    // other number hides all four pictures and leaves the text empty.
    const std::pair<const char*, Node&> classes[] = {{"HERO_TYPE_ARCHER_NAME", *zhenfaGongL},
                                                     {"HERO_TYPE_MAGICIAN_NAME", *zhenfaFaL},
                                                     {"HERO_TYPE_WARLOCK_NAME", *zhenfaJunL},
                                                     {"HERO_TYPE_WARRIOR_NAME", *zhenfaPaoL}};
    lbl_zhiye->setString("");
    for (int i = 0; i < int(std::size(classes)); ++i) {
        classes[i].second.setVisible(i == battleClass);
        if (i == battleClass) lbl_zhiye->setString(textOf("FORMATION_AGAINST", textOf(classes[i].first)));
    }
}

void ZhenFaChange::refreshData() {
    const int packed = packedFormationOf(*Role::self());
    if (!showFrame(packed, true)) return;
    int favoured = 0, percent = 0;
    if (PVPServerInterface::getFormationBuff(packed, favoured, percent)) lblDamage->setString("%d%%", percent);
    showFavoured(FormationTableData::getById(formationIdOf(packed))->favouredType);
}

void ZhenFaChange::refreshDataWithFormation(int packed, bool showOpenMark) {
    if (Role::self()->GetRoleValue(RV_LEVEL) >= formationLevel)
        for (Node* own : {&*miChoose, &*miChange, &*lblChange, &*miMove, &*lblMove}) own->setVisible(false);
    if (!showFrame(packed, showOpenMark)) return;
    int favoured = 0, percent = 0;
    PVPServerInterface::getFormationBuff(packed, favoured, percent);
    lblDamage->setString("%d%%", percent);
    showFavoured(favoured);
}

void ZhenFaChange::refreshLeiTaiZhenFa() { refreshDataWithFormation(role<RoleTournament>().leiTaiMyFormation, false); }

void ZhenFaChange::follow() {
    if (!held) refreshData();
}

void ZhenFaChange::change() {
    const int now = Role::self()->GetRoleValue(RV_FORMATION);
    // The last formation is followed by 1, and so is 0, when none is set.
    request(STRUCT_NCS_ROLE_SET_FORMATION_REQUEST{now >= formations ? 1 : now + 1}, {.wait = true, .once = true});
}

void ZhenFaChange::openAssistants() { mainScene().enterHeroAssistantLayer(1); }

static void showFormationSet(const STRUCT_NCS_ROLE_SET_FORMATION_RESPONSE& r) {
    mainScene().hideWaittingLayer();
    if (!r.success) toast("NCS_ROLE_SET_FORMATION_FAIL");
    // Sent after a refusal too, so the panels show the role's value either way.
    broadcast(formationChanged);
}
static const SceneRows shown{showFormationSet};

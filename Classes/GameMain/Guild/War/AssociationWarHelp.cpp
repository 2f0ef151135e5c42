// What the guild war is, and what a player of this level earns in it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"

// The text inside the help page, a cell of its own so that it can scroll.
class AssociationWarHelpWords : public Screen<AssociationWarHelpWords> {
public:
    void show();

private:
    BIND(Label, rolelevel, xianfengbaoming, xianfengjisha, xianfengshengcun, mengjiangwin, mengjianglose, tongshuaiwin,
         tongshuailose)
};
SCREEN(AssociationWarHelpWords)

class AssociationWarHelp : public Screen<AssociationWarHelp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi); }
    void show();

private:
    void guanbi() { dismiss(); }

    BIND(NewScrollViewV2, battleHelp)
};
SCREEN(AssociationWarHelp)

void enterWarHelp() {
    if (auto* s = showLocked<AssociationWarHelp>(1, 132)) s->show();
}

void AssociationWarHelp::show() {
    // Without this, opening the page again would add the text a second time.
    battleHelp->clearItem();
    // The text is filled in before the view is aligned.
    addCell<AssociationWarHelpWords>(*battleHelp).show();
    battleHelp->align({});
}

void AssociationWarHelpWords::show() {
    using namespace guildwar;
    // Read once on opening, so the page doesn't follow a level gained while it is open.
    const int level = Role::self()->GetRoleValue(RV_LEVEL);
    rolelevel->setString("%d", level);
    // prestige works out each amount from the level and one reason, so this page holds no numbers
    // of its own. A changed rule shows here by itself, but a new reason needs its own label and
    // line.
    xianfengbaoming->setString("%d", prestige(level, forSigningUp));
    xianfengjisha->setString("%d", prestige(level, forKill));
    xianfengshengcun->setString("%d", prestige(level, forSurviving));
    mengjiangwin->setString("%d", prestige(level, forGeneralsWin));
    mengjianglose->setString("%d", prestige(level, forGeneralsDefeat));
    tongshuaiwin->setString("%d", prestige(level, forCommandersWin));
    tongshuailose->setString("%d", prestige(level, forCommandersDefeat));
}

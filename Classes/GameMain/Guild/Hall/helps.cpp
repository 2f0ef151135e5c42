// The helps of the hall and the stage, of donations and of sciences.
#include "Classes/GameMain/Guild/Hall/hall.h"

class AssociationHelp : public Help<AssociationHelp> {
public:
    // Public, because enterAssociationHelp() chooses between them from outside.
    BIND(Node, MainHelp, LoginHelp)
};
SCREEN(AssociationHelp)

struct AssociationDonateHelp : Help<AssociationDonateHelp> {};
SCREEN(AssociationDonateHelp)

struct AssociationScienceHelp : Help<AssociationScienceHelp> {};
SCREEN(AssociationScienceHelp)

void GameMainScene::enterAssociationHelp() {
    if (auto* s = showLocked<AssociationHelp>(2, 1012)) {
        // One sheet serves two places: over the stage only LoginHelp is seen, otherwise only
        // MainHelp. Both lines ask the same question, so the two are not seen together.
        s->MainHelp->setVisible(!isStageShown());
        s->LoginHelp->setVisible(isStageShown());
    }
}

void GameMainScene::enterAssociationDonateHelp() { showLocked<AssociationDonateHelp>(1); }
void GameMainScene::enterAssociationScienceHelp() { showLocked<AssociationScienceHelp>(1); }

// The notices that cover a fight while the server fights it for the player, and the help pages.
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "stage/Skeleton.h"

namespace {

// The boss is a template argument, so each one gets a notice class of its own, which can be shown
// and closed by type.
template<const bosses::Kind& kind> class AutoNotice : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("commonBtn", &AutoNotice::commonBtn, "common"); }

private:
    // Compares addresses at compile time. The hunt's notice differs in the pose of its figure and
    // in the name of the node that holds it.
    static constexpr bool isHunt = &kind == &bosses::demonBoss;

    void loaded() override {
        setOperatorState();
        stage::SkeletonNode* figure = SpineMaker::createSpine(kind.figure);
        // Without a figure the notice stays usable, as its button does not depend on one.
        if (!figure) return;
        figure->setAnimation(0, isHunt ? "attack" : "idle", true);
        holder_->addChild(figure);
    }
    // The button leaves for the main page and does not uncover the fight below.
    void commonBtn() {
        dismiss();
        mainScene().enterMainPage();
    }

    // The name has to match the node in the layout of the particular notice.
    Bound<Node> holder_{*this, isHunt ? "Animation" : "NodeSpine_monster"};
};

}    // namespace

class MonsterAutoTextLayer : public Screen<MonsterAutoTextLayer, AutoNotice<bosses::demonGod>> {};
SCREEN(MonsterAutoTextLayer)

class MonsterCrossAutoTextLayer : public Screen<MonsterCrossAutoTextLayer, AutoNotice<bosses::godKing>> {};
SCREEN(MonsterCrossAutoTextLayer)

class PetBoss_AutoFight : public Screen<PetBoss_AutoFight, AutoNotice<bosses::demonBoss>> {};
SCREEN(PetBoss_AutoFight)

void GameMainScene::enterMonsterAutoInfo() { showLocked<MonsterAutoTextLayer>(1, 96); }
void GameMainScene::enterCrossMonsterAutoText() { showLocked<MonsterCrossAutoTextLayer>(1); }
void GameMainScene::enterPetBossAutoFight() { showLocked<PetBoss_AutoFight>(1); }

// Tries all three, so a caller such as SeatPage::phaseBegan() need not know which notice is up.
void bosses::closeNotices() {
    closeIfShown<MonsterAutoTextLayer>();
    closeIfShown<MonsterCrossAutoTextLayer>();
    closeIfShown<PetBoss_AutoFight>();
}

// ---- Help

class MonsterHelp : public Help<MonsterHelp> {};
SCREEN(MonsterHelp)
class MonsterCrossHelp : public Help<MonsterCrossHelp> {};
SCREEN(MonsterCrossHelp)
class PetBoss_Help : public Help<PetBoss_Help> {};
SCREEN(PetBoss_Help)

void GameMainScene::enterMonsterHelp() { showLocked<MonsterHelp>(1, 91); }
void GameMainScene::enterCrossMonsterHelp() { showLocked<MonsterCrossHelp>(1); }
void GameMainScene::enterPetBossHelp() { showLocked<PetBoss_Help>(1); }

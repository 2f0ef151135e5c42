// The battle's panel. So far it has what placing needs: the card wheel, quick build, start and quit.
#pragma once

#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/widgets/Screen.h"

enum class BookUse;
namespace protocol {
struct STRUCT_NC_ROLE_PVE_ROUND_END_CHECK;
}

class PveRoleSkillLayer : public Screen<PveRoleSkillLayer> {
public:
    static void describe(Spec&);
    void initData();

    // ---- While placing
    void showGateInfoMenu(const std::string& name, int level);
    void hideGateInfoMenu();
    void hideOrShowSelectHeroNode(bool hide);
    void hideBuzhenBtn();
    void hideShenQiBtn() {}
    static void refuseBook(BookUse, int book);
    void newEnemyShow(int npcId) {}

    // ---- In the fight
    void startGame(int lastWaveSeconds) {}
    void endGame() {}
    void hideHasLayerMenu(bool hide) {}
    void louguai() {}
    void zhugongDying() {}
    void FightDropEnergy(Point at, int amount, int npcType) {}
    void calcDamage(int hpChange) {}
    void reportSkills(protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK&) const {}
    bool isCastingRoleSkill() const { return false; }
    bool isPVEPaused() const { return false; }

    BIND(FightHeroInfoPoint, CirclePoint)
    BIND(Node, zhanbanBtnNode, NodeEffect_BtnStart, NodeEffect_buzhenBtn)
    BIND(MenuItem, zhanbaoBtn, TypeAddBtn, buzhenBtn)

private:
    void BtnStartClick();
    void BtnQuitClick();
    void buzhenBtnClick();

    BIND(Node, GateInfoNode, selectHeroNode)
    BIND(Label, lblName)
};

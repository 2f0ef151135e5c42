// The player's line-up, in which he swaps two heroes by dragging one onto the other: alone, or beside an opponent's.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/FightPVP.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"

class LineUpBoard : public HeroBoard {
public:
    static void describe(Spec& s) {
        HeroBoard::describe(s);
        // The close tap is bound to a virtual method, so on FightHeroSet it runs the override
        // there, while PVPHeroContrast, which has none, just dismisses.
        s.click("menuCallbackClose", &LineUpBoard::menuCallbackClose).click("quanbuwujiang", &LineUpBoard::quanbuwujiang);
    }

private:
    virtual void menuCallbackClose() { dismiss(); }
    void quanbuwujiang() {
        if (functionOpen(Building::Handbook)) mainScene().enterFarmousHeroLayer();
    }
};

// The own side alone, for the line-up screen.
class FightHeroSet : public Screen<FightHeroSet, LineUpBoard> {
public:
    // Reads the role's data anew on each call. No labels are handed over here, unlike on the
    // contrast screen.
    void updateSelf() override { PVPHeroContrastItem{own}.setData(Role::self()->getPvpListInfo(false)); }

private:
    void menuCallbackClose() override;
};
SCREEN(FightHeroSet)

class PVPHeroContrast : public Screen<PVPHeroContrast, LineUpBoard> {
public:
    static void describe(Spec& s) {
        // Without this call the taps that LineUpBoard binds would be missing on this screen.
        LineUpBoard::describe(s);
        s.file("PvpHeroContrast").click("gongfengBtnClick", &Self::gongfengBtnClick);
    }
    void setData(const PVP_LIST_INFO& opponent, bool mayChallenge);

private:
    void updateSelf() override;
    void gongfengBtnClick();

    int32_t opponentId_ = 0;
    bool mayChallenge_ = false;
    BoundList<PVPHeroContrastListItem> theirs{*this, "difang%d", 1, 8};
    BIND(Label, mylevel, myfightpoint, myheronum, targetlevel, targetfightpoint, targetheronum)
    BIND(Node, relation1_node, relation2_node)
};
SCREEN(PVPHeroContrast, "PvpHeroContrast")

void GameMainScene::enterPvpContrast(const PVP_LIST_INFO& opponent, bool, bool heroSet, bool guildFight) {
    constexpr int mark = 2;
    // The line-up screen wins over the contrast: with heroSet, neither the opponent nor guildFight
    // is looked at.
    if (heroSet) {
        if (auto* s = pop<FightHeroSet>(1, mark)) {
            s->setVisible(true);
            s->updateSelf();
        }
    } else if (auto* s = pop<PVPHeroContrast>(1, mark)) {
        s->setVisible(true);
        // In a guild fight mayChallenge is false, so the screen still compares both sides but its
        // challenge tap does nothing.
        s->setData(opponent, !guildFight);
        showIntroductionOnce("PVPHeroContrastIntrPic", "newHandUI/instruction/intrPic_leitai2.png");
    }
}

// ---- How it draws itself

void PVPHeroContrast::setData(const PVP_LIST_INFO& opponent, bool mayChallenge) {
    // Of the opponent's record only the id is kept, for the later tap; his side is therefore drawn
    // here and not in updateSelf().
    opponentId_ = opponent.roleId;
    mayChallenge_ = mayChallenge;
    updateSelf();
    PVPHeroContrastItem{theirs, &*targetlevel, &*targetfightpoint, &*targetheronum}.setData(opponent);
    showTypeChart(*relation1_node, *relation2_node);
}

// Redraws the own half alone, so it can run again after a swap while the opponent's half stays as
// setData() left it.
void PVPHeroContrast::updateSelf() {
    PVPHeroContrastItem{own, &*mylevel, &*myfightpoint, &*myheronum}.setData(Role::self()->getPvpListInfo(false));
}

// ---- What each tap does

void FightHeroSet::menuCallbackClose() {
    // What follows the dismissal touches no member of this screen; keep it so.
    dismiss();
    calls::refreshLineUp();
}

void PVPHeroContrast::gongfengBtnClick() {
    if (mayChallenge_) broadcast(arenaOpponentChosen, opponentId_);
}

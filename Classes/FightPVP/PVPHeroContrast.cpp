// The player's line-up, in which he swaps two heroes by dragging one onto the other: alone, or beside an opponent's.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/FightPVP.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"

// The own side alone, for the line-up screen.
class FightHeroSet : public Screen<FightHeroSet, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::menuCallbackClose).click("quanbuwujiang", &Self::quanbuwujiang).reply(&Self::swapped);
    }
    virtual void updateSelf() { PVPHeroContrastItem{own}.setData(Role::self()->getPvpListInfo(false)); }

protected:
    virtual void menuCallbackClose();
    BoundList<PVPHeroContrastListItem> own{*this, "jifang%d", 1, 8};

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, -768, false); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override { endDrag(); }
    const PVPHeroContrastListItem* cellAt(Point world) const;
    void endDrag();
    void quanbuwujiang();
    void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) { updateSelf(); }

    int draggedPlace_ = 0;
    Weak<Sprite> dragged_;
};
SCREEN(FightHeroSet)

class PVPHeroContrast : public Screen<PVPHeroContrast, FightHeroSet> {
public:
    static void describe(Spec& s) {
        FightHeroSet::describe(s);
        s.file("PvpHeroContrast").click("gongfengBtnClick", &Self::gongfengBtnClick);
    }
    void setData(const PVP_LIST_INFO& opponent, bool mayChallenge);

private:
    void updateSelf() override;
    void menuCallbackClose() override { dismiss(); }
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
    if (heroSet) {
        if (auto* s = pop<FightHeroSet>(1, mark)) {
            s->setVisible(true);
            s->updateSelf();
        }
    } else if (auto* s = pop<PVPHeroContrast>(1, mark)) {
        s->setVisible(true);
        s->setData(opponent, !guildFight);
        showIntroductionOnce("PVPHeroContrastIntrPic", "newHandUI/instruction/intrPic_leitai2.png");
    }
}

void FightHeroSet::loaded() {
    setOperatorState();
    setTouchEnabled(true);
}

// ---- How it draws itself

void PVPHeroContrast::setData(const PVP_LIST_INFO& opponent, bool mayChallenge) {
    opponentId_ = opponent.roleId;
    mayChallenge_ = mayChallenge;
    updateSelf();
    PVPHeroContrastItem{theirs, &*targetlevel, &*targetfightpoint, &*targetheronum}.setData(opponent);
    showTypeChart(*relation1_node, *relation2_node);
}

void PVPHeroContrast::updateSelf() {
    PVPHeroContrastItem{own, &*mylevel, &*myfightpoint, &*myheronum}.setData(Role::self()->getPvpListInfo(false));
}

static Sprite* makeDragPicture(int heroId) {
    Sprite* picture = Sprite::create();
    initItemIconWithID(*picture, heroId, {.awakening = 1});
    if (Sprite* job = Sprite::create(HeroJobManager::getHeroJobIcon(heroId))) {
        job->setPosition(17, 74);
        job->setScale(0.7f);
        picture->addChild(job, 1);
    }
    showRarityEffect(*picture, heroId);
    return picture;
}

// ---- What each touch does

const PVPHeroContrastListItem* FightHeroSet::cellAt(Point world) const {
    for (const Slot<PVPHeroContrastListItem>& cell : own)
        if (cell->isVisible() && cell->index() > 0 && cell->isUnder(world)) return cell.get();
    return nullptr;
}

bool FightHeroSet::ccTouchBegan(stage::Touch& touch) {
    const PVPHeroContrastListItem* cell = isShown() && !dragged_ ? cellAt(touch.location) : nullptr;
    if (!cell) return false;
    draggedPlace_ = cell->index();
    dragged_ = makeDragPicture(cell->heroId());
    addChild(dragged_.get());
    ccTouchMoved(touch);
    return true;
}

void FightHeroSet::ccTouchMoved(stage::Touch& touch) {
    if (dragged_) dragged_->setPosition(convertToNodeSpace(touch.location));
}

void FightHeroSet::ccTouchEnded(stage::Touch& touch) {
    if (const PVPHeroContrastListItem* cell = cellAt(touch.location); cell && cell->index() != draggedPlace_)
        request(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{uint8_t(draggedPlace_), uint8_t(cell->index())},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_HERO_SWAP_FIGHTPOS Error!"});
    endDrag();
}

void FightHeroSet::endDrag() {
    if (const Ref<Sprite> picture = std::exchange(dragged_, {}).get()) picture->removeFromParent();
}

void FightHeroSet::menuCallbackClose() {
    mainScene().m_nLayerState = Page::HeroInfo;
    dismiss();
    calls::refreshLineUp();
}

void FightHeroSet::quanbuwujiang() {
    if (functionOpen(Building::Handbook)) mainScene().enterFarmousHeroLayer();
}

void PVPHeroContrast::gongfengBtnClick() {
    if (mayChallenge_) broadcast(arenaOpponentChosen, opponentId_);
}

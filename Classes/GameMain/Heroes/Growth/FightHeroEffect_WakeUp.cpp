// The result of an awakening: the hero's growth before and after, and on a second page his new skill or gift.
#include "Classes/GameMain/Heroes/Growth/awakening.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/BeforeAndAfter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"

// The growth page comes first. If there is news, a tap leads on to the skill or gift page and the
// closing button appears only there; if there is none, the button is there from the start.
class FightHeroEffect_WakeUp : public Screen<FightHeroEffect_WakeUp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss, "qianghuaBtn"); }
    void setDataByHeroUUID(int64_t uuid);

private:
    void loaded() override { setOperatorState(); }
    void showHero(const Hero&);
    void showPage(const Node& page);
    void playTitle() { playTitleIn(*NodeSpineTitle, "rolewakeup"); }
    void acceptTaps() { takesTaps_ = true; }
    void touchLayer() override;
    void onClose() override;
    void resumeTutorial();

    AwakeningNews::Kind news_ = AwakeningNews::Nothing;    // that he hasn't seen yet
    // Taps count only once takesTaps_ is set. holdsTutorial_ is true while this screen keeps the
    // tutorial switched off and still owes turning it on again.
    bool takesTaps_ = false, holdsTutorial_ = false;
    BIND(Node, NodeSpineTitle, NodeSkill, NodeGift, NodeBtn, NodeTapOn)
    BIND(BeforeAndAfter, NodeAttr)
    BIND(Sprite, skill_old, skill_new)
    BIND(Label, old_skillName, new_skillName, lblGift_Name, lblGift_Attr)
};
SCREEN(FightHeroEffect_WakeUp)

void GameMainScene::enterHeroWakeUp(int64_t hero) {
    if (auto* s = pop<FightHeroEffect_WakeUp>(1)) {
        s->setDataByHeroUUID(hero);
        s->setVisible(true);
    }
}

void FightHeroEffect_WakeUp::setDataByHeroUUID(int64_t uuid) {
    // Holds the tutorial back until the first accepted tap or the closing, whichever comes first;
    // both go through resumeTutorial.
    role<RoleTutorial>().m_CanGuild = false;
    holdsTutorial_ = true;
    takesTaps_ = false;
    news_ = AwakeningNews::Nothing;
    // Has to run before showPage, which picks button or tap hint by news_. A hero who isn't found
    // leaves no news, so the button shows.
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid); hero && hero->row) showHero(*hero);
    showPage(*NodeAttr);
    later(0.15f, &Self::playTitle);
    // One second after the title starts, so that an early tap can't skip the first page.
    later(1.15f, &Self::acceptTaps);
}

void FightHeroEffect_WakeUp::showHero(const Hero& hero) {
    // The hero already has his new level: at level 4 the page compares 3 with 4 and asks for the
    // news of the step from 3.
    const int id = hero.info.itemId, level = hero.info.jueXingLevel;
    NodeAttr->showHero({id, level - 1}, {id, level});
    NodeAttr->showGrowth(growthOf(*hero.row, level - 1), growthOf(*hero.row, level));

    const AwakeningNews news = newsOfStep(id, level - 1);
    // A skill counts as news only if both the old and the new one exist, since its page shows the
    // two side by side. A gift needs no such pair.
    if (!news.isSkill() || (news.oldSkill.id > 0 && news.newSkill.id > 0)) news_ = news.kind;
    if (!news.oldSkill.icon.empty()) skill_old->initWithFile(news.oldSkill.icon);
    if (!news.newSkill.icon.empty()) skill_new->initWithFile(news.newSkill.icon);
    old_skillName->setString(news.oldSkill.name);
    new_skillName->setString(news.newSkill.name);
    lblGift_Name->setString(news.giftName);
    lblGift_Attr->setString(news.giftText);
}

void FightHeroEffect_WakeUp::showPage(const Node& page) {
    // Pages are told apart by address, so the argument must be one of these three nodes, or none
    // is shown.
    for (Node* each : {static_cast<Node*>(&*NodeAttr), &*NodeSkill, &*NodeGift}) each->setVisible(each == &page);
    NodeBtn->setVisible(news_ == AwakeningNews::Nothing);
    NodeTapOn->setVisible(news_ != AwakeningNews::Nothing);
}

void FightHeroEffect_WakeUp::touchLayer() {
    if (!takesTaps_) return;
    resumeTutorial();
    // news_ is emptied before showPage reads it, which is what swaps the tap hint for the button
    // on the second page. Later taps find nothing and change no page.
    if (const auto news = std::exchange(news_, AwakeningNews::Nothing); news != AwakeningNews::Nothing)
        showPage(news == AwakeningNews::Gift ? *NodeGift : *NodeSkill);
}

void FightHeroEffect_WakeUp::onClose() {
    resumeTutorial();
    calls::refreshHeroUpgrade();
}

void FightHeroEffect_WakeUp::resumeTutorial() {
    // Called from both tap and closing; the exchange lets only the first call after each opening
    // switch the tutorial on.
    if (!std::exchange(holdsTutorial_, false)) return;
    role<RoleTutorial>().m_CanGuild = true;
    enableGuide();
}

// A hero with his figure, voice, rarity and five skills.
#include "Classes/GameMain/kit/Gifts/HeroShowcase.h"

#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "stage/Skeleton.h"

namespace {

// An id of 0 or below, or one without a row in this table, yields an empty string. skillIcons
// passes it on, and showHero takes it as a slot to hide.
template<class Table> std::string iconOf(int skillId) {
    const Table* skill = skillId > 0 ? Table::getById(skillId) : nullptr;
    return skill ? skill->icon : "";
}

// Of his tower, his own in battles, and three in duels. Empty for one that he lacks.
std::array<std::string, 5> skillIcons(const HeroTableData& hero) {
    // A hero without a job row gets skill id 0 for the first slot, so only that icon stays empty
    // and the other four are still looked up.
    const HeroJobTableData* job = HeroJobTableData::getById(hero.id);
    return {iconOf<SkillTableData>(job ? job->skillId : 0), iconOf<SkillTableData>(hero.pveSkill),
            iconOf<PvpSkillTableData>(hero.pvpSkill), iconOf<PvpSkillTableData>(hero.innateSkills[0]),
            iconOf<PvpSkillTableData>(hero.innateSkills[1])};
}

// The holder is emptied before anything is made, so repeated calls don't stack figures, and an id
// of 0 simply clears it. The result is null when there is no figure, so callers test it before
// they set an animation.
stage::SkeletonNode* replaceFigure(Node& holder, int spineId) {
    holder.removeAllChildren();
    stage::SkeletonNode* figure = spineId > 0 ? SpineMaker::createSpine(spineId) : nullptr;
    if (figure) holder.addChild(figure);
    return figure;
}

void playTitle(Node& holder, const std::string& name) {
    constexpr int rays = 318;
    stage::SkeletonNode* title = replaceFigure(holder, rays);
    if (!title) return;
    // The entrance plays once, and the loop with the same name plus a 1 is queued behind it:
    // "getltem" runs into "getltem1". The mix blends the two over 0.02 seconds.
    title->setMix(name, name + '1', 0.02f);
    title->setAnimation(0, name, false);
    title->addAnimation(0, name + '1', true);
}

void playMeetingTitle(Node* holder) { playTitle(*holder, "heroappears"); }

// The delay runs as an action of the holder itself, so stopAllActions on the holder cancels a
// title that hasn't come up yet. RecruitSetPainting::show relies on this.
void playSoon(void (*title)(Node*), Node& holder) {
    holder.runAction(Sequence::create({DelayTime::create(0.3f), CallFunc::create(&holder, title)}));
}

// What both forms show.
template<class S, class Base> class Showcase : public Screen<S, Base> {
public:
    static void describe(Spec& s) { s.clickEach("Skill%dClick", 1, 5, &Showcase::skillDetails); }

protected:
    void showHero(const HeroTableData& hero) {
        // Later taps read this id: the skill details, the share button and the tutorial check in
        // touchLayer.
        heroId_ = hero.id;
        modelName->setString(hero.name);
        virtueDes->setString(hero.virtue);
        mark_type->initWithFile(format("UI/heroTypeIcon/L_heroType_%d.png", hero.heroType));
        // A showcaseFigure of 0 means that he has no special one, and his ordinary figure stands
        // in.
        replaceFigure(*HeroSpineNode, hero.showcaseFigure > 0 ? hero.showcaseFigure : hero.figure);
        const auto icons = skillIcons(hero);
        for (int i = 0; i < skillIcons_.size(); ++i) {
            // The empty path is tested first, so no load is tried for it. A picture that fails to
            // load also hides the button, so a visible button always has its icon.
            const bool has = !icons[size_t(i)].empty() && skillIcons_[i]->initWithFile(icons[size_t(i)]);
            skillIcons_[i]->setVisible(has);
            skillButtons_[i]->setVisible(has);
        }
        // voice_ holds a single handle, so the previous hero's voice must stop before the new one
        // overwrites it.
        stopVoice();
        if (!hero.voiceLines.empty()) voice_ = Sound::playSound(hero.voiceLines.front());
    }
    void stopVoice() {
        // Zero means that nothing is to be stopped. The handle is zeroed as it is read, so a
        // second call, as from touchLayer and then onClose, does nothing.
        if (voice_) Sound::stopSound(std::exchange(voice_, 0));
    }

    int heroId_ = 0;

private:
    void skillDetails(int slot) {
        // Slots follow the order of skillIcons, but the tip numbers the kinds differently. Slot 1,
        // the tower's skill, asks for kind 3; slot 4, the first innate skill, asks for kind 2.
        // Reordering the icons means reordering this table.
        static constexpr int kindOfSlot[] = {3, 0, 1, 2, 4};
        calls::showHeroSkillTip(*this, heroId_, kindOfSlot[slot - 1]);
    }

    unsigned voice_ = 0;
    BIND(Label, modelName, virtueDes)
    BIND(Sprite, mark_type)
    BIND(Node, HeroSpineNode)
    BoundList<Sprite> skillIcons_{*this, "SkillIcon%d", 1, 5};
    BoundList<MenuItem> skillButtons_{*this, "Skill%d", 1, 5};
};

}    // namespace

void playGainTitle(Node* holder) { playTitle(*holder, "getltem"); }

// ---- The pop-up

class RecruitSetPainting : public Showcase<RecruitSetPainting, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        Showcase::describe(s);
        s.click("Btn_shareClick", &Self::share, "Btn_share");
    }
    void showLayer(const HeroTableData&, const Callback<>& closed, bool first);
    void showLayerByHeroID(const HeroTableData&, bool showDropPlace, bool playsTitle);

private:
    void show(const HeroTableData&);
    void share() { calls::shareHero(heroId_); }
    void touchLayer() override;
    void onClose() override { stopVoice(); }

    // Set by showLayer only; touchLayer takes it out and calls it.
    Callback<> closed_;
    bool byHeroId_ = false;
    BIND(Sprite, modelQuality)
    BIND(Label, lblDropChapName)
    BIND(Node, Btn_share, NodeSpineQZIcon, NodeEffectSpine, NodeSpine_SSSR, NodeFirst)
};
SCREEN(RecruitSetPainting)

void GameMainScene::enterSetPaintLayer(int itemId, const Callback<>& done, bool first) {
    const HeroTableData* hero = HeroTableData::getById(itemId);
    // Without a hero row, pop isn't even tried. In that case, as when pop gives no layer, done
    // runs at once, so the caller's sequence doesn't wait for a tap that can't come.
    if (auto* s = hero ? pop<RecruitSetPainting>(2) : nullptr) s->showLayer(*hero, done, first);
    else done();    // a draw goes on
}

void GameMainScene::enterPaintLayer(int heroId, bool showDropPlace, bool playTitle) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (auto* s = hero ? pop<RecruitSetPainting>(2) : nullptr) s->showLayerByHeroID(*hero, showDropPlace, playTitle);
}

// The part common to both ways of opening. It also resets what an earlier showing left behind, so
// callers must set their own parts after it, not before.
void RecruitSetPainting::show(const HeroTableData& hero) {
    constexpr int rarityMark = 325, aura = 309, secondHighest = 5;
    showHero(hero);
    getHeroNToURByItemId(*modelQuality, hero.id, {.large = true, .anchor = {0, 0.5f}});
    // Rarity 4 gets neither mark nor aura, since id 0 just clears the holders. Rarity 5 gets the
    // aura and "typemark_sssr", and 6 the aura and "typemark_ur".
    const bool top = hero.rarity >= secondHighest;
    if (stage::SkeletonNode* mark = replaceFigure(*NodeSpineQZIcon, top ? rarityMark : 0))
        mark->setAnimation(0, hero.rarity == secondHighest ? "typemark_sssr" : "typemark_ur", true);
    replaceFigure(*NodeSpine_SSSR, top ? aura : 0);
    // Stopping the actions cancels a title still waiting in playSoon; removing the children takes
    // away one that is already playing.
    NodeEffectSpine->stopAllActions();
    NodeEffectSpine->removeAllChildren();
    for (Node* part : {&*Btn_share, &*NodeFirst, static_cast<Node*>(&*lblDropChapName)}) part->setVisible(false);
    closed_ = {};
    setVisible(true);
}

void RecruitSetPainting::showLayer(const HeroTableData& hero, const Callback<>& closed, bool first) {
    // This must come first: show clears closed_ and hides the parts that are switched on below.
    show(hero);
    closed_ = closed;
    byHeroId_ = false;
    NodeFirst->setVisible(first);
    Btn_share->setVisible(hero.rarity > 1 && role<RoleScreens>().shareFlag);
    playSoon(playGainTitle, *NodeEffectSpine);
}

void RecruitSetPainting::showLayerByHeroID(const HeroTableData& hero, bool showDropPlace, bool playsTitle) {
    show(hero);
    byHeroId_ = true;
    lblDropChapName->setString(hero.details);
    lblDropChapName->setVisible(showDropPlace);
    if (playsTitle) playSoon(playGainTitle, *NodeEffectSpine);
}

void RecruitSetPainting::touchLayer() {
    constexpr int madeInTheTutorial = 3030301;
    if (byHeroId_ && heroId_ == madeInTheTutorial) calls::enableHandbookGuide();
    PopLayerInterface::touchLayer();
    stopVoice();
    // The member is emptied before the call, because the call may come back through showLayer and
    // store a new callback, which clearing afterwards would wipe out.
    std::exchange(closed_, {})();    // last: it may show the next hero
}

// ---- The plain form

class RecruitSetPainting_PVE : public Showcase<RecruitSetPainting_PVE, NodeNameLayer> {
public:
    void showLayerByHeroID(const HeroTableData& hero) {
        // Starting from nothing, it overshoots to 1.1 in 0.2 seconds and settles at full size in
        // another 0.1.
        setScale(0);
        runAction(Sequence::create({ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.1f, 1)}));
        showHero(hero);
        playSoon(playMeetingTitle, *NodeSpineTitle);
    }

private:
    // This form is embedded and has no closing tap, so the voice is stopped when the node leaves
    // the stage.
    void onExit() override {
        stopVoice();
        Showcase::onExit();
    }

    BIND(Node, NodeSpineTitle)
};
SCREEN(RecruitSetPainting_PVE)

Node* plainShowcase(int heroId, int touchPriority) {
    auto* showcase = RecruitSetPainting_PVE::createInstance();
    NodeNameLayer::setMenuChildrenTouchPriority(showcase, touchPriority);
    // An id without a hero row still returns the node, but without a figure, a voice or a title.
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) showcase->showLayerByHeroID(*hero);
    return showcase;
}

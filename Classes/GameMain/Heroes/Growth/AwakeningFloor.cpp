// The floor on which a hero is awakened: both levels side by side, what he must have reached, and the heroes that it consumes.
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Growth/awakening.h"
#include "Classes/GameMain/kit/Strengthen/MaterialSlots.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "protocol/hero.h"

namespace {

// One of the two levels.
struct AwakeningSide {
    // AwakeningSide is initialised by position, so the names given to now_ and next_ below must
    // follow this order.
    Bound<Label> level, attack, armor, hp, speed, skillName;
    Bound<MenuItemImage> skill;

    void show(const HeroTableData& hero, int awakening, const AwakenedSkill& own) {
        // The label counts one lower than the stored level: a stored 3 reads as 2.
        level->setString("%d", awakening - 1);
        const std::array<double, 4> growth = growthOf(hero, awakening);
        // The labels are listed in the order of the growth figures: attack, armor, hp, speed.
        // Changing one order without the other would mix up the values.
        for (size_t i = 0; const auto* label : {&attack, &armor, &hp, &speed}) (*label)->setString("%.1f", growth[i++]);
        // A skill without an icon, or whose picture can't be created, hides the button; its old
        // image is then left alone. The name is written either way.
        Sprite* icon = own.icon.empty() ? nullptr : Sprite::create(own.icon);
        if (icon) skill->setNormalImage(icon);
        skill->setVisible(icon);
        skillName->setString(own.name);
    }
};

bool isAtTop(const Hero& hero) { return hero.info.jueXingLevel >= Role::self()->getHeroMaxJXLvByHeroId(hero.info.itemId); }

// What the step from his present level needs.
const HeroJueXingTableData* nextStepOf(const Hero& hero) {
    // The row of a level holds what it takes to leave that level: a hero at 2 reads row 2 to reach
    // 3. The result may be null, which callers check.
    return RoleAssist::getJueXingPData(hero.info.itemId, hero.info.jueXingLevel);
}

std::vector<MaterialNeed> needsOf(const Hero& hero, const HeroJueXingTableData& step) {
    const std::vector<Hero*> spare = Role::self()->getSortHeroForUseWake();
    std::vector<MaterialNeed> needs;
    for (const JueXingNeedItem& row : step.materials) {
        // The reference points into the vector and is good only until the next emplace_back, so it
        // is used within this round alone.
        MaterialNeed& need =
            needs.emplace_back(MaterialNeed{.itemId = row.heroId, .awakening = row.awakening, .count = row.count});
        for (const Hero* other : spare) {
            // The hero himself is left out, as he can't be consumed for his own awakening. Rows
            // are matched one by one, so the same spare hero may be a candidate for several of
            // them.
            if (other == &hero || !fitsAwakening(other->info, row)) continue;
            need.candidates.push_back(other->info.uuid);
            // Obvious are only copies of the same hero at exactly the awakening asked for. Others
            // that fit remain candidates for the player to choose.
            if (row.kind == AwakeningNeed::SameHero && other->info.jueXingLevel == row.awakening)
                need.obvious.push_back(other->info.uuid);
        }
    }
    return needs;
}

}    // namespace

class FightHeroInfo_wakeCCB : public Screen<FightHeroInfo_wakeCCB>, public GrowthFloor {
public:
    static void describe(Spec& s) {
        // The last argument is how many levels ahead the skill belongs: 0 for the present side, 1
        // for the next.
        s.click("skill1_C", &Self::tellOfSkill, "skill1", 0)
            .click("skill2_C", &Self::tellOfSkill, "skill2", 1)
            .click("DoTransform", &Self::awaken, "Transform");
    }
    void setShowByUUID(int64_t uuid) override;

private:
    void showCondition(const HeroJueXingTableData&);
    void tellOfSkill(int levelsAhead);
    void awaken();

    AwakeningSide now_{{*this, "old_wakeLv"},    {*this, "old_attackGrow"}, {*this, "old_defenseGrow"}, {*this, "old_HPGrow"},
                       {*this, "old_speedGrow"}, {*this, "old_skillName"},  {*this, "skill1"}};
    AwakeningSide next_{{*this, "new_wakeLv"},    {*this, "new_attackGrow"}, {*this, "new_defenseGrow"}, {*this, "new_HPGrow"},
                        {*this, "new_speedGrow"}, {*this, "new_skillName"},  {*this, "skill2"}};
    BIND(Node, NodeNext, NodeSkill, NodeGift, Tip_Highest)
    BIND(Label, lblCondition, lblGift_Name, lblGift_Attr)
    BIND(MaterialSlots, NodeItem_wakeup)
};
SCREEN(FightHeroInfo_wakeCCB)

void FightHeroInfo_wakeCCB::setShowByUUID(int64_t uuid) {
    hero_ = uuid;
    if (!hero()) return;
    const int level = hero()->info.jueXingLevel;
    const HeroJueXingTableData* step = nextStepOf(*hero());
    // Tells what the step from this level to the next changes, so its old skill belongs to now_
    // and its new one to next_.
    const AwakeningNews news = newsOfStep(hero()->info.itemId, level);
    now_.show(*hero()->row, level, news.oldSkill);
    NodeNext->setVisible(!isAtTop(*hero()));
    Tip_Highest->setVisible(isAtTop(*hero()));
    // At the top there is no next level, and all that follows describes one.
    if (isAtTop(*hero())) return;

    next_.show(*hero()->row, level + 1, news.newSkill);
    NodeSkill->setVisible(news.isSkill());
    NodeGift->setVisible(news.kind == AwakeningNews::Gift);
    lblGift_Name->setString(news.giftName);
    lblGift_Attr->setString(news.giftText);
    lblCondition->setVisible(step);
    if (step) showCondition(*step);
    // Without a row the slots get an empty list, so that they don't keep the needs of a hero shown
    // before.
    NodeItem_wakeup->setNeeds(PickFor::Awakening, step ? needsOf(*hero(), *step) : std::vector<MaterialNeed>());
}

void FightHeroInfo_wakeCCB::showCondition(const HeroJueXingTableData& step) {
    constexpr Color met{255, 154, 28}, missed{205, 72, 31};
    const ROLE_ITEM_INFO& info = hero()->info;
    // The label tells one condition. The level goes first, and the star is looked at only when no
    // level is asked; awaken() checks both. With neither, the text is empty. A hero of level 59
    // sees a need of 60 in the colour for missed.
    if (step.levelNeeded) {
        lblCondition->setString(textOf("HERO_MAIN_LEVEL", step.levelNeeded));
        lblCondition->setColor(info.level >= step.levelNeeded ? met : missed);
    } else {
        lblCondition->setString(step.starNeeded ? textOf("HERO_MAIN_STAR_LEVEL", step.starNeeded) : "");
        lblCondition->setColor(starsOfRow(info.heroStar) >= step.starNeeded ? met : missed);
    }
}

void FightHeroInfo_wakeCCB::tellOfSkill(int levelsAhead) {
    if (!hero()) return;
    const int level = hero()->info.jueXingLevel;
    const AwakeningNews news = newsOfStep(hero()->info.itemId, level);
    // An id of 0 or less means that this side has no skill, and the tap does nothing. For a hero
    // at 2, the right button tells of the skill at level 3.
    if (const int skill = (levelsAhead ? news.newSkill : news.oldSkill).id; skill > 0)
        mainScene().enterHeroTransformSkill(skill, level + levelsAhead, hero(), news.kind == AwakeningNews::BattleSkill, true);
}

void FightHeroInfo_wakeCCB::awaken() {
    if (!hero()) return;
    const ROLE_ITEM_INFO& info = hero()->info;
    const HeroJueXingTableData* step = nextStepOf(*hero());
    // The order matters: the branches after the check of step read through it, so that check must
    // stay ahead of them. The level and star come before the materials, so the player first hears
    // what he can't solve by filling slots. Only when nothing is lacking are the chosen heroes put
    // to him for confirmation, with the message that names the hero and what he consumes.
    if (isAtTop(*hero())) toast("HERO_REBORN_FULL");
    else if (!step) toast("PVP_RANK_PHB_NOdata");
    else if (info.level < step->levelNeeded) toast("HERO_MAIN_LEVEL_TIP", step->levelNeeded);
    else if (starsOfRow(info.heroStar) < step->starNeeded) toast("HERO_MAIN_STAR_LEVEL_TIP", step->starNeeded);
    else if (step->materials.size() > MaterialSlots::slots) toast("FAMILY_DATA_ERR");
    else if (!NodeItem_wakeup->isFilled()) toast("SHENQIITEM_NOHAVE");
    else confirmUse(NodeItem_wakeup->chosen(), *this, STRUCT_NC_ROLE_HERO_REBORN{hero_.uuid, NodeItem_wakeup->chosen()});
}

// A hero whom the gate lends introduces himself, with his skills.
#include "Classes/Core/role/Role.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "stage/Skeleton.h"

// A modal card that makeHelpHeroInfo creates and setData fills once. Closing it asks the running
// battle for the next lent hero, so several introduce themselves one after another.
class PveHelperInfo : public Screen<PveHelperInfo> {
public:
    static void describe(Spec& s) {
        s.modal(-767)
            .click("menuCallbackClose", &Self::menuCallbackClose, "close")
            .clickEach("Skill%dClick", 1, 5, &Self::skillDetails);
    }
    void setData(int heroId, bool speaks);

private:
    void loaded() override;
    void showRarity(const HeroTableData&);
    template<class Row> void showSkill(int button, int skillId);
    void skillDetails(int button);
    void menuCallbackClose();

    int heroId_ = 0;
    // 0 while no line has been played, so closing has nothing to stop.
    unsigned voice_ = 0;
    BIND(Node, HeroSpineNode, NodeSpineQZIcon)
    BIND(Label, modelName, virtueDes)
    BIND(Sprite, modelQuality, mark_type)
    BoundList<MenuItem> skills{*this, "Skill%d", 1, 5};
    BoundList<Sprite> skillIcons{*this, "SkillIcon%d", 1, 5};
};
SCREEN(PveHelperInfo)

Node* calls::makeHelpHeroInfo(int heroId, bool inLesson) {
    PveHelperInfo* card = PveHelperInfo::getOneInstance();
    // He speaks in a lesson, and elsewhere once the first gate of campaign 1 has been passed.
    card->setData(heroId, inLesson || Role::self()->isPassTheGampaignGate(1, 0, false));
    return card;
}

// The lessons dim the field themselves.
void PveHelperInfo::loaded() {
    // Order -1 puts the dimming behind the card's own contents.
    if (Role::self()->isPassTheGampaignGate(2, 0, false)) addChild(ColorLayer::create(black, 80), -1);
}

void PveHelperInfo::setData(int heroId, bool speaks) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    // An unknown id leaves the card as its layout made it, with heroId_ still 0.
    if (!row) return;
    heroId_ = heroId;
    modelName->setString(row->name);
    virtueDes->setString(row->virtue);
    addFigure(*HeroSpineNode, row->showcaseFigure);
    mark_type->initWithFile(format("UI/heroTypeIcon/L_heroType_%d.png", row->heroType));
    showRarity(*row);
    if (speaks && !row->voiceLines.empty()) voice_ = Sound::playSound(row->voiceLines.front());

    const HeroJobTableData* job = HeroJobTableData::getById(heroId);
    // A hero without a job row passes skill id 0; showSkill hides a button whose id finds no row.
    showSkill<SkillTableData>(1, job ? job->skillId : 0);
    showSkill<SkillTableData>(2, row->pveSkill);
    showSkill<PvpSkillTableData>(3, row->pvpSkill);
    showSkill<PvpSkillTableData>(4, row->innateSkills[0]);
    showSkill<PvpSkillTableData>(5, row->innateSkills[1]);
}

void PveHelperInfo::showRarity(const HeroTableData& row) {
    constexpr int markSpine = 325, secondHighest = 5, highest = 6;
    const Hero* hero = Role::self()->getHeroByUUID(row.id);
    getHeroNToURByItemId(*modelQuality, row.id,
                         {.awakening = hero ? hero->info.jueXingLevel : 0, .large = true, .anchor = {0, 0.5f}});
    // Only the two highest rarities carry an animated mark: 6 plays typemark_ur, 5 plays
    // typemark_sssr.
    if (row.rarity != secondHighest && row.rarity != highest) return;
    stage::SkeletonNode* mark = SpineMaker::createSpine(markSpine, SpineMaker::Idle::None);
    if (mark) mark->setAnimation(0, row.rarity == highest ? "typemark_ur" : "typemark_sssr", true);
    NodeSpineQZIcon->addChild(mark);
}

// Row is the table to search, as the first two skills and the last three come from different ones.
// Buttons count from 1 and the bound lists from 0, so button 3 uses entry 2.
template<class Row> void PveHelperInfo::showSkill(int button, int skillId) {
    const Row* skill = Row::getById(skillId);
    skills[button - 1]->setVisible(skill);
    if (skill) skillIcons[button - 1]->initWithFile(skill->icon);
}

void PveHelperInfo::skillDetails(int button) {
    // Indexed by button - 1: button 1 asks for kind 3, button 2 for kind 0.
    constexpr int kinds[] = {3, 0, 1, 2, 4};    // as the tip counts them
    calls::showHeroSkillTip(*this, heroId_, kinds[button - 1]);
}

void PveHelperInfo::menuCallbackClose() {
    if (voice_) Sound::stopSound(voice_);
    removeFromParent();
    // The card may be gone after removeFromParent, so from here on no member is touched. With
    // chainsHelpHeroes off, the next hero has to be called for elsewhere.
    if (PveFightScene* battle = PveFightScene::running(); battle && battle->chainsHelpHeroes) battle->initHelpHeroInfo();
}

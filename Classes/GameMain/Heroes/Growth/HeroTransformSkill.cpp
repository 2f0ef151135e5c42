// The tip that tells what a skill of a hero does.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"

namespace {

// What the tip can be about. Callers of showHeroSkillTip() pass these as plain ints, so their
// order must stay. setID() uses just the first two.
enum SkillKind { OfBattles, OfDuels, FirstTalent, OfHisJob, SecondTalent };

// "%d" is the level of his awakening and "%%" a percent sign. All else stands as it is.
std::string atLevel(std::string_view text, int awakening) {
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        // At the last character the pair is a single one, so a lone "%" at the end is copied as it
        // is. For awakening 3, "+%d%%" becomes "+3%": "%d" is replaced by the number, while "%%"
        // copies its first sign and skips the second.
        const std::string_view pair = text.substr(i, 2);
        if (pair == "%d") filled += std::to_string(awakening);
        else filled += text[i];
        if (pair == "%d" || pair == "%%") ++i;
    }
    return filled;
}

}    // namespace

// One tip with two ways in. setID() serves a hero with a level, who may be one the player owns,
// and setData() serves a row of the hero table with a kind of skill. Both set the type icon and
// end in showBattleSkill() or showDuelSkill(), which write the same two labels.
class HeroTransformSkill : public Screen<HeroTransformSkill, PopLayerInterface> {
public:
    void setData(const HeroTableData&, int kind);
    void setID(int skillId, int level, const Hero*, bool plain);

private:
    void setShowTypeIcon(int kind);
    void showBattleSkill(int id);
    void showDuelSkill(int id, int awakening);
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override { removeFromParent(); }

    BIND(Label, pvpskillname, pvpskilldetail)
    BIND(Node, spPve, spPvp, spComm, spTF)
};
SCREEN(HeroTransformSkill)

// ---- How it opens

void GameMainScene::enterHeroTransformSkill(int skillId, int level, Hero* hero, bool plain, bool firstLayer) {
    if (auto* s = pop<HeroTransformSkill>(firstLayer ? 1 : 2, 43)) {
        s->setID(skillId, level, hero, plain);
        s->setVisible(true);
    }
}

// There it takes all touches itself, and any tap closes it.
void calls::showHeroSkillTip(Node& over, int heroId, int kind) {
    constexpr int tag = 100000, z = 1000;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    // Tested before the tip is created, so an unknown hero also leaves an older tip in place.
    if (!hero) return;
    auto* tip = HeroTransformSkill::createInstance();
    tip->setData(*hero, kind);
    tip->addChild(backdrop(), -1);
    tip->setTouchEnabled(true);
    // The tag marks the tip among the children of its host. Removing by tag first keeps it to one
    // tip per host, so a second call replaces the first.
    over.removeChildByTag(tag);
    over.addChild(tip, z, tag);
    tip->setVisible(true);
}

void HeroTransformSkill::registerWithTouchDispatcher() {
    constexpr int aboveAllDialogs = -769;
    stage::touches().add(this, aboveAllDialogs, true);
}

// ---- How it draws itself

void HeroTransformSkill::setData(const HeroTableData& hero, int kind) {
    setShowTypeIcon(kind);
    // The job row can be missing. The skill id then falls to 0, and the labels are empty if the
    // table has no such row.
    const HeroJobTableData* job = HeroJobManager::getHeroJobData(hero.id);
    switch (kind) {
        case OfBattles: showBattleSkill(hero.pveSkill); break;
        // A row of the table has no awakening of its own, so duel skills and talents are told as
        // at level 1.
        case OfDuels: showDuelSkill(hero.pvpSkill, 1); break;
        case FirstTalent: showDuelSkill(hero.innateSkills[0], 1); break;
        case SecondTalent: showDuelSkill(hero.innateSkills[1], 1); break;
        case OfHisJob: showBattleSkill(job ? job->skillId : 0); break;
    }
}

void HeroTransformSkill::setID(int skillId, int level, const Hero* hero, bool plain) {
    setShowTypeIcon(plain ? OfBattles : OfDuels);
    // The awakening row is looked up with the level passed in, not the hero's own, which lets a
    // caller preview a level he hasn't reached.
    const HeroJueXingTableData* awakened = hero ? RoleAssist::getJueXingPData(hero->info.itemId, level) : nullptr;
    // A battle skill is shown under the id given. A duel skill gives way to the one in the
    // awakening row if that is above 0: with skillId 40 and a row naming 52, the tip tells of 52.
    // Without a hero the text is filled in for level 1, whatever level was passed.
    if (plain) showBattleSkill(skillId);
    else showDuelSkill(awakened && awakened->pvpSkill > 0 ? awakened->pvpSkill : skillId, hero ? level : 1);
}

void HeroTransformSkill::setShowTypeIcon(int kind) {
    spPve->setVisible(kind == OfBattles);
    spPvp->setVisible(kind == OfDuels);
    spComm->setVisible(kind == OfHisJob);
    // Both talents share one icon. A kind outside the enum hides all four icons, and setData()
    // then leaves the labels alone.
    spTF->setVisible(kind == FirstTalent || kind == SecondTalent);
}

// Battle texts are set unchanged, without atLevel(), so a "%d" in them would be shown as written.
// An unknown id clears both labels, so no text of another skill remains.
void HeroTransformSkill::showBattleSkill(int id) {
    const SkillTableData* skill = SkillTableData::getById(id);
    pvpskillname->setString(skill ? skill->name : "");
    pvpskilldetail->setString(skill ? skill->description : "");
}

void HeroTransformSkill::showDuelSkill(int id, int awakening) {
    const PvpSkillTableData* skill = PvpSkillTableData::getById(id);
    pvpskillname->setString(skill ? atLevel(skill->name, awakening) : "");
    pvpskilldetail->setString(skill ? atLevel(skill->description, awakening) : "");
}

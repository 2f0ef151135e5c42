/*
 * Fills four pages about a hero: his aptitude and growth, a hero the player owns, a hero of the
 * table, and his skills. An owned hero is found through Role by his uuid, a hero of the table by
 * his id; on the aptitude and skill pages both ways end in one private show method. The two larger
 * pages contain the aptitude page and pass their own id on to it. The skill page remembers the
 * hero and his awakening, because a later tap on a button looks the skill up again.
 */
#include "Classes/GameMain/Heroes/Details/HeroPages.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"

SCREEN(FightHeroTip_ZZ)
SCREEN(FightHeroDetail1, "FightHeroDetail1", "HeroDetail1")
SCREEN(FightHeroDetail2, "FightHeroDetail2", "HeroDetail2")
SCREEN(FightHeroDetail3, "FightHeroDetail3", "HeroDetail3")

// ---- Aptitude

void FightHeroTip_ZZ::setDataByUUID(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // The growth depends on his awakening level, so it is read from the hero as he is now, not
    // from the table alone.
    if (hero && hero->row) show(hero->getHeroZiZhi(), growthOf(*hero->row, hero->info.jueXingLevel));
}

void FightHeroTip_ZZ::setDataById(int heroId) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    if (!row) return;
    // The aptitude is summed over the variants that share this base hero, while the growth below
    // is that of the given row alone. Variants of 12 and 15 show 27.
    int sum = 0;
    for (const int variant : Role::self()->getSameHeroStaticIdByBeforeQianZhiHeroId(row->baseHero))
        sum += HeroTableData::getById(variant)->aptitude;
    show(sum, growthOf(*row, unawakened));
}

void FightHeroTip_ZZ::show(int aptitude, const std::array<double, 4>& growth) {
    lblZZ->setString("%d", aptitude);
    growth_.show("%.1f", growth);
}

// ---- One of the player's heroes

std::pair<int64_t, int64_t> expWithinLevel(const Hero& hero) {
    if (!hero.row) return {};
    // The highest level has no next one to measure against, so it counts as full, which also keeps
    // a caller that divides the two from dividing by zero.
    if (hero.info.level >= topHeroLevel()) return {1, 1};
    const auto begin = [&](int level) -> int64_t {
        return RoleAssist::getBeginExpByLevel(level, hero.row->rarity, hero.row->heroType);
    };
    // The hero's exp is a running total over his levels, so the start of the present level is
    // taken off. With 180 exp, a level that begins at 100 and a next one at 250, the result is 80
    // of 150.
    return {hero.info.exp - begin(hero.info.level), begin(hero.info.level + 1) - begin(hero.info.level)};
}

std::string expText(int level, int64_t gained, int64_t needed) {
    // At the highest level the two numbers are ignored, so the {1, 1} of expWithinLevel never
    // appears as text.
    return level < topHeroLevel() ? format("%d/%d", gained, needed) : textOf("ACTIVITY_MISSION_MAX");
}

void FightHeroDetail1::describe(Spec& s) {
    // Both buttons share turnTo; the last argument is the side to show, true for the back with
    // NodeAttr.
    s.click("MoreInfoBtnClick", &Self::turnTo, {}, true)
        .click("backBtnClick", &Self::turnTo, {}, false)
        .click("HeroStoryClick", &Self::openStory, "HeroStory")
        .click("HeroShowPicClick", &Self::openPainting);
}

void FightHeroDetail1::setData(int64_t uuid, bool storyShown) {
    // Kept for the buttons: openStory and openPainting run later and have only this to tell whose
    // page it is.
    hero_ = uuid;
    const Hero* hero = hero_.get();
    if (!hero || !hero->row) return;
    header_.show(*hero, {});
    header_.showFigure(hero->row->figure, hero->row->rarity);
    lblLv->setString(textOr("LEVEL_FORMAT", "%d级", hero->info.level));
    const auto [exp, needed] = expWithinLevel(*hero);
    lblEXP->setString(expText(hero->info.level, exp, needed));

    // These are the values he fights with in duels, computed from the hero as he is, unlike
    // FightHeroDetail2, which shows the table's base values.
    const PVPFightAttr fighter = hero->getPvpFightAttr();
    heroattack->setString("%d", fighter.getAttack());
    herodefand->setString("%d", fighter.getArmor());
    herohp->setString("%d", fighter.m_hp);
    herospeed->setString("%.1f", fighter.getSpeed());
    showProfile(*hero->row);
    Tip_ZZBtn->setDataByUUID(uuid);
    sheet->showOnPage(*hero);
    HeroStory->setVisible(storyShown);
}

void FightHeroDetail1::showProfile(const HeroTableData& row) {
    static constexpr const char* races[] = {"HERO_RaceCY_PEOPLE", "HERO_RaceCY_GOD", "HERO_RaceCY_MONSTER"};
    // The cast turns a negative race into a huge number, so one comparison catches both ends, and
    // a race without a name leaves the label empty.
    heropro->setString(size_t(row.race) < std::size(races) ? textOf(races[row.race]) : "");
    birthday->setString(row.birthday);
    height->setString(row.height);
    blood->setString(row.bloodType);
    sign->setString(row.starSign);
    like->setString(row.likes);
}

void FightHeroDetail1::turnTo(int back) {
    NodeNormal->setVisible(!back);
    NodeAttr->setVisible(back);
}

void FightHeroDetail1::openStory() {
    if (hero_) mainScene().enterHeroInfoStory(hero_.uuid);
}

void FightHeroDetail1::openPainting() {
    // The hero is looked up again at the tap, so nothing opens if he has left the bag since the
    // page was filled.
    if (const Hero* hero = hero_.get()) mainScene().enterPaintLayer(hero->info.itemId, false, false);
}

// ---- A hero of the table

void FightHeroDetail2::setStaticData(int heroId) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    if (!row) return;
    // The table describes him before any awakening, hence the fixed level here. The figures below
    // are his base values, in the order in which values_ names its labels.
    portrait_.show(heroId, unawakened);
    portrait_.showFigure(row->figure, row->rarity);
    values_.show("%.1f", std::array{row->baseAttack, row->baseArmor, row->baseHp, row->baseSpeed});
    lbltype->setString(heroTypeName(row->heroType));
    Tip_ZZBtn->setDataById(heroId);
}

// ---- Skills

namespace {

std::optional<ShownSkill> battleSkill(int id) {
    const SkillTableData* row = SkillTableData::getById(id);
    if (!row) return {};
    return ShownSkill{row->icon, row->name, row->description};
}

// Its texts may tell its rank.
std::optional<ShownSkill> duelSkill(int id, int rank) {
    const PvpSkillTableData* row = PvpSkillTableData::getById(id);
    if (!row) return {};
    return ShownSkill{row->icon, format(row->name, rank), format(row->description, rank)};
}

}    // namespace

std::optional<ShownSkill> heroSkill(int heroId, int type, int awakening) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const HeroJobTableData* job = HeroJobTableData::getById(heroId);
    // Without awakening there is no row to ask. The pointer may stay null, and the skills below
    // then come from the hero's own row.
    const HeroJueXingTableData* awake = awakening > 0 ? RoleAssist::getJueXingPData(heroId, awakening) : nullptr;
    // Rank 1 is the lowest that the texts tell, so a hero whom the player doesn't own (awakening
    // 0) reads like one at awakening 1.
    const int rank = std::max(awakening, 1);
    if (!hero) return {};
    switch (type) {
        // An awakening row replaces a skill only where it names one above 0. At awakening 3 with
        // no pvpSkill in that row, a hero keeps the duel skill of his own row, but its text is
        // formatted with rank 3.
        case FightHeroDetail3::InBattles: return battleSkill(awake && awake->pveSkill > 0 ? awake->pveSkill : hero->pveSkill);
        case FightHeroDetail3::InDuels: return duelSkill(awake && awake->pvpSkill > 0 ? awake->pvpSkill : hero->pvpSkill, rank);
        case FightHeroDetail3::FirstInnate: return duelSkill(hero->innateSkills[0], rank);
        case FightHeroDetail3::SecondInnate: return duelSkill(hero->innateSkills[1], rank);
        case FightHeroDetail3::OfJob: return job ? battleSkill(job->skillId) : std::nullopt;
        default: return {};
    }
}

void FightHeroDetail3::describe(Spec& s) {
    for (int type = 0; type < skills; ++type)
        s.click(format("skill%dbtnClick", type + 1).c_str(), &Self::setDataByType, {}, type);
}

void FightHeroDetail3::setData(int64_t uuid) {
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid)) show(hero->info.itemId, hero->info.jueXingLevel);
}

void FightHeroDetail3::setDataLocked(int heroId) { show(heroId, 0); }

void FightHeroDetail3::show(int heroId, int awakening) {
    // Both must be stored before setDataByType is called below, as it reads them to find the
    // skill.
    heroId_ = heroId;
    awakening_ = awakening;
    for (int type = 0; type < skills; ++type) {
        const std::optional<ShownSkill> first = heroSkill(heroId, type, 0);    // the icon stays when he is awakened
        button_[type]->setVisible(first.has_value());
        if (first) icon_[type]->initWithFile(first->icon);
    }
    setDataByType(OfJob);
}

void FightHeroDetail3::setDataByType(int type) {
    for (int i = 0; i < chosen_.size(); ++i) chosen_[i]->setVisible(i == type);
    showChoice(button_, type);
    // There are four marks for five skills, so the second innate skill (4) lights the mark of the
    // first (2). The others use their own number.
    for (int i = 0; i < typeMark_.size(); ++i) typeMark_[i]->setVisible(i == (type == SecondInnate ? FirstInnate : type));
    const std::optional<ShownSkill> skill = heroSkill(heroId_, type, awakening_);
    if (!skill) return;
    skillname->setString(skill->name);
    skilldetail->setString(skill->description);
}

/*
 * Works out the numbers a tower starts with, from the hero's job row and his fight points. The
 * three public functions share one path: jobOf gives speed, range and attack factor, and towerOf
 * turns them into a TowerValues. Each then adds what its kind of battle knows: gains and the
 * weekday for a hero of the bag, levels for a substitute, weather for a city fight. No state is
 * kept between calls.
 */
#include "Classes/Fight/Field/TowerValues.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/TowerRules.h"
#include "base/Machine.h"
#include "base/Whole.h"

namespace {
struct Job {
    float speed = 0, range = 0, attackFactor = 1;
};
}    // namespace

// Without a row the tower gets speed 0, range 0 and a factor of 1, which leaves the attack at the
// fight points. The row's damage is a share on top: 0.2 gives a factor of 1.2. A level of 7 adds
// two steps, a level of 5 none.
static Job jobOf(int heroId, const JobLevels& levels = {}) {
    const HeroJobTableData* row = HeroJobTableData::getById(heroId);
    if (!row) return {};
    return {.speed = row->speed + float(levels.speed % 5) * row->speedStep,
            .range = row->range + float(levels.range % 5) * row->rangeStep,
            .attackFactor = row->damage + 1 + float(levels.attack % 5) * row->damageStep};
}

static TowerValues towerOf(int heroId, int fightPoints, int form, const Job& job) {
    const HeroJobTableData* row = HeroJobTableData::getById(heroId);
    return {.heroId = heroId,
            .form = form,
            .baseAttack = fightPoints,
            .attack = toInt(float(fightPoints) * job.attackFactor),
            .range = job.range,
            .attackCd = getCDIntervalSecond(job.speed),
            .heightSpineId = row ? row->figure : 0};
}

// Some dungeons favour another class on each day of the week.
static float weekdayFactor(int battleClass) {
    const int campaign = role<RoleCampaign>().pveCampaignId;
    const HeroRaceTableData* race = battleClass <= 3 ? HeroRaceTableData::getById(battleClass) : nullptr;
    std::tm today{};
    if (campaign < 1020 || campaign > 1025 || !race || !machine->local(TimeOffSetManager::getServerUTCSecond(), today)) return 1;
    float factor = 1;
    for (const shenLingBuff& bonus : race->dayBonus)
        if (bonus.weekday % 7 == today.tm_wday) factor = float(factor + bonus.percent / 100.0);
    return factor;
}

TowerValues towerOfHero(const Hero& hero, int fightPoints, int form) {
    const int heroId = hero.info.itemId, battleClass = hero.row ? hero.row->battleClass : 0;
    Job job = jobOf(heroId);
    if (hero.isHelpHero) addTowerGains(battleClass, job.speed, job.range, job.attackFactor);
    else hero.getPVEAttaributeQianZiAdd(job.speed, job.range, job.attackFactor);

    TowerValues values = towerOf(heroId, fightPoints, form, job);
    values.heroUuid = hero.info.uuid;
    values.lent = hero.isHelpHero;
    values.awakening = hero.info.jueXingLevel;
    // The weekday raises the attack alone; baseAttack keeps the plain fight points.
    if (const float factor = weekdayFactor(battleClass); factor != 1) values.attack = toInt(float(values.attack) * factor);
    // Replaces the figure that towerOf took from the job row.
    values.heightSpineId = heroId;
    values.strengthLevel = Role::self()->getTowerStrengthLevel(battleClass);
    return values;
}

TowerValues towerOfSubstitute(int heroId, int fightPoints, int form, int strengthLevel, const JobLevels& levels) {
    TowerValues values = towerOf(heroId, fightPoints, form, jobOf(heroId, levels));
    values.strengthLevel = strengthLevel;
    return values;
}

TowerValues towerOfCityFight(int heroId, int fightPoints, int form, int weatherId) {
    TowerValues values = towerOfSubstitute(heroId, fightPoints, form, 3, {});
    const FightPveTianQiTableData* weather = FightPveTianQiTableData::getById(weatherId);
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const BuffTableData* buff = weather ? BuffTableData::getById(weather->heroBuff) : nullptr;
    // An empty list of classes means that the weather touches all of them.
    if (!hero || !buff || !(weather->heroTypes.empty() || std::ranges::count(weather->heroTypes, hero->battleClass)))
        return values;
    // A range buff is worked into the range at once, so 300 with a param of 1.2 becomes 360. For
    // attack speed just the id is passed on, and other types change nothing.
    if (BuffType(buff->type) == BuffType::Range) values.range *= buff->param;
    if (BuffType(buff->type) == BuffType::AttackSpeed) values.buffId = buff->id;
    return values;
}

/*
 * Writes the attributes of a hero, or of a bare table row, into the labels of the sheet. Each of
 * the three entrances gathers the numbers with valuesOf, which lets addTowerValues add those of
 * the tower, and passes them to show() with its form. show() walks the table of lines, where each
 * label has its value and one format per form. Growth is drawn apart from this, after the values.
 */
#include "Classes/GameMain/Heroes/Details/AttributeSheet.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroValues.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"

SCREEN(AttributeSheet)

namespace {

using Values = AttributeSheet::Values;

struct Format {
    std::string_view text;
    float times = 1;

    std::string of(double value) const {
        // A text that doesn't begin with a percent sign is shown as it stands, whatever the value;
        // the dash for an unknown one works this way.
        if (!text.starts_with('%')) return std::string(text);
        if (times != 1) value = float(value) * times;    // shares are kept in single precision: 0.95 must give 95
        // %d needs an integer, so the double is converted first. This covers %d%% too, as only the
        // beginning is compared.
        return text.starts_with("%d") ? format(text, toInt64(value)) : format(text, value);
    }
};

constexpr Format whole{"%d"}, tenths{"%.1f"}, percent{"%.1f%%"}, finePercent{"%.2f%%"}, unknown{"-"};
constexpr Format share{"%.1f%%", 100}, fineShare{"%.2f%%", 100}, wholeShare{"%d%%", 100};

// show() indexes formats by the form, so their order must be that of Form. A hit of 0.95 reads
// 95.00% on the page, 95.0% in the pop-up and 95% of the table.
constexpr struct {
    const char* label;
    double Values::* value;
    Format formats[3];    // on the page, in the pop-up, of the table
} lines[] = {
    {"lblAttack", &Values::attack, {whole, whole, whole}},
    {"lblDefense", &Values::armor, {whole, whole, whole}},
    {"lblBlood", &Values::hp, {whole, whole, whole}},
    {"lblSpeed", &Values::speed, {tenths, tenths, whole}},
    {"lblBreak", &Values::penetration, {whole, whole, whole}},
    {"lblTenacity", &Values::tenacity, {whole, whole, whole}},
    {"lblViolentAttack", &Values::critical, {finePercent, percent, {"%d%%"}}},
    {"antiCriticalWeight", &Values::antiCritical, {percent, percent, {"%d%%"}}},
    {"criticalAddition", &Values::criticalDamage, {share, share, wholeShare}},
    {"lblSkillPer", &Values::skill, {finePercent, percent, {"%d%%"}}},
    {"lblHit", &Values::hit, {fineShare, share, wholeShare}},
    {"lblDodge", &Values::dodge, {fineShare, share, wholeShare}},
    {"lblAttackSpeed", &Values::attackSpeed, {whole, whole, whole}},
    {"lblAttackRange", &Values::range, {whole, whole, whole}},
    {"lblHurtAdd", &Values::hurtAdd, {share, share, share}},
    {"lblPVEHurt", &Values::pveHurt, {{"%.0f"}, unknown, unknown}},
};

// What he does as a tower. One whom the player hasn't got does what his job says.
void addTowerValues(Values& values, int heroId) {
    QZGotValue tower;
    // The call may change heroId to that of another variant. It is a copy here, so the caller's id
    // stays. With neither the hero nor a job row the defaults remain.
    if (Role::self()->getUUIDbyStaticId(heroId)) Role::self()->setHeroValueByStasicId(heroId, tower);
    else if (const HeroJobTableData* job = HeroJobTableData::getById(heroId))
        tower = {.range = toInt(job->range), .attackSpeed = toInt(job->speed), .hurtAdd = job->damage};
    // Only these four are taken over, so attack, armor and the rest keep what valuesOf has set.
    values.attackSpeed = tower.attackSpeed;
    values.range = tower.range;
    values.hurtAdd = tower.hurtAdd;
    values.pveHurt = tower.pveHurt;
}

// The numbers are those he fights other players with, not the bare ones of his row.
Values valuesOf(const Hero& hero) {
    const PVPFightAttr fighter = hero.getPvpFightAttr();
    Values values{.attack = double(fighter.getAttack()),
                  .armor = double(fighter.getArmor()),
                  .hp = double(fighter.m_hp),
                  .speed = fighter.getSpeed(),
                  .penetration = double(fighter.m_penetration),
                  .tenacity = double(fighter.m_penetrationResist),
                  .critical = fighter.getCriticalWeight(),
                  .antiCritical = fighter.getAntiCriticalWeight(),
                  .criticalDamage = fighter.getCriticalDamageFactor(),
                  .skill = fighter.getSkillWeight(),
                  .hit = fighter.getHitPercent(),
                  .dodge = fighter.getMissPercent()};
    // Has to follow the initialiser above, which leaves the fields of the tower unset.
    addTowerValues(values, hero.info.itemId);
    return values;
}

// Takes the base values as they stand in the row, so no level or star of a card counts.
Values valuesOf(const HeroTableData& row) {
    Values values{.attack = row.baseAttack,
                  .armor = row.baseArmor,
                  .hp = row.baseHp,
                  .speed = row.baseSpeed,
                  .penetration = double(row.penetration),
                  .tenacity = double(row.penetrationResist),
                  .critical = row.criticalWeight,
                  .antiCritical = row.antiCriticalWeight,
                  .criticalDamage = row.criticalDamageFactor,
                  .skill = row.skillWeight,
                  .hit = row.hit,
                  .dodge = row.dodge};
    addTowerValues(values, row.id);
    return values;
}

// 12.5, but 12 for 12.04.
std::string withTenthsIfAny(double value) {
    // Rounds first and cuts afterwards, so 12.96 becomes 13.0 and then 13.
    const std::string text = format("%.1f", value);
    return text.ends_with(".0") ? text.substr(0, text.size() - 2) : text;
}

}    // namespace

void AttributeSheet::showOnPage(const Hero& hero) {
    show(valuesOf(hero), OnPage);
    // Growth is worked out from the table row and the awakening level; without a row its labels
    // are left alone.
    if (hero.row) growth_.show("%.1f", growthOf(*hero.row, hero.info.jueXingLevel));
}

void AttributeSheet::showInPopUp(const Hero& hero) {
    show(valuesOf(hero), InPopUp);
    if (hero.row) showGrowthShortly(growthOf(*hero.row, hero.info.jueXingLevel));
}

void AttributeSheet::showOfTable(const HeroTableData& row) {
    show(valuesOf(row), OfTable);
    // There is no card to take an awakening level from, so the growth is that of an unawakened
    // hero.
    showGrowthShortly(growthOf(row, unawakened));
}

void AttributeSheet::show(const Values& values, Form form) {
    for (const auto& line : lines) {
        // Labels are looked up by name in the layout. One that is missing, or isn't a label, is
        // logged, and the others are still drawn.
        auto* label = dynamic_cast<Label*>(valueIn(m_MapNode, line.label).get());
        if (label) label->setString(line.formats[form].of(values.*line.value));
        else logError("layout", "the sheet of attributes lacks %s", line.label);
    }
    // The other two forms have only a dash for this value, so its node is hidden there.
    NodePVEHurt->setVisible(form == OnPage);
}

void AttributeSheet::showGrowthShortly(const std::array<double, 4>& growth) {
    // The numbers are turned into text beforehand, since a common number format would show the .0
    // that is to be dropped.
    growth_.show("%s", std::array{withTenthsIfAny(growth[0]), withTenthsIfAny(growth[1]), withTenthsIfAny(growth[2]),
                                  withTenthsIfAny(growth[3])});
}

/*
 * Shows the icons of a variant's skills, as many as its rarity allows.
 */
#include "Classes/GameMain/Heroes/Assistant/VariantSkills.h"

#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"

SCREEN(VariantSkills)

template<class Table> static std::string iconOf(int skill) {
    // A skill without a row gives an empty path, which hides its place.
    const Table* row = Table::getById(skill);
    return row ? row->icon : "";
}

void VariantSkills::show(const HeroTableData& variant) {
    const std::string icons[] = {iconOf<SkillTableData>(variant.pveSkill), iconOf<PvpSkillTableData>(variant.pvpSkill),
                                 iconOf<PvpSkillTableData>(variant.innateSkills[0])};
    Tip_SkillEmpty->setVisible(variant.rarity == 1);
    // Place i needs a rarity above i + 1: at rarity 3 the first two can show.
    for (int i = 0; i < places_.size(); ++i)
        places_[i]->setVisible(variant.rarity > i + 1 && !icons[i].empty() && icons_[i]->initWithFile(icons[i]));
}

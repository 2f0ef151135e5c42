/*
 * Turns an engine's table row into a short list of texts and percentages, and writes such a list
 * into pairs of labels, hiding the pairs left over.
 */
#include "Classes/GameMain/Guild/PvpSiegelord/bonuses.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "stage/Label.h"

void showBonuses(std::span<const BonusLine> lines, const std::vector<WarBonus>& bonuses, const char* form) {
    constexpr float gap = 8;
    for (size_t i = 0; i < lines.size(); ++i) {
        const auto [text, value] = lines[i];
        const bool some = i < bonuses.size();
        text->setVisible(some);
        value->setVisible(some);
        if (!some) continue;
        text->setString(bonuses[i].text);
        value->setString(format(form, bonuses[i].percent));
        // Placed after setString, because the width depends on the new text.
        value->setPositionX(text->getPositionX() + text->getContentSize().width + gap);
    }
}

std::vector<WarBonus> bonusesOf(const CityFightMachineTableData& engine) {
    static constexpr const char* attributes[] = {"SIEGELORD_GONGCHENGQI_PROPERTY_ATTACK", "SIEGELORD_GONGCHENGQI_PROPERTY_ARMOR",
                                                 "SIEGELORD_GONGCHENGQI_PROPERTY_HP", "SIEGELORD_GONGCHENGQI_PROPERTY_SPEED"};
    std::vector<WarBonus> bonuses;
    // A negative kind turns into a huge unsigned number and is skipped like any unknown one. Two
    // at most are taken, which leaves the third line of a card to the building bonus.
    for (const MachineToRoleAttrBuff& buff : engine.roleAttrBuffs)
        if (unsigned(buff.kind) < std::size(attributes) && bonuses.size() < 2)
            bonuses.push_back({textOf(attributes[buff.kind]), buff.percent});
    if (!engine.buildingDamageBuffs.empty()) bonuses.push_back({engine.specialText, engine.buildingDamageBuffs.front().percent});
    return bonuses;
}

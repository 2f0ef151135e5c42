/*
 * Draws one skill slot: a learned skill with its icon, name and level, or else a text about when
 * the slot opens. setData keeps the skill and its set, and a tap passes exactly these on to the
 * skill's own pop-up.
 */
#include "Classes/GameMain/Heroes/Pet/PetSkillSlots.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"

SCREEN(Pet_MainPanel_SkillCCD)

static std::string openingText(const PetTableData& row, int set, int index) {
    const PetTableData* form = pets::formOf(row, set);
    // A set below the pet's present form gets no text, so an empty youth slot of an adult stays
    // blank. So does an index beyond the form's slot levels.
    if (!form || set < row.type || size_t(index) >= form->slotLevels.size()) return "";
    return textOf(set == pets::Youth ? "PET_SILL_UNOPEN1" : "PET_SILL_UNOPEN2", form->slotLevels[size_t(index)]);
}

void Pet_MainPanel_SkillCCD::setData(const PetTableData& kind, const Pet* pet, int set, int index, bool readOnly) {
    // A set above the pet's form counts as empty, so the adult slots of a youth show when they
    // open.
    const auto skills = pet && set <= kind.type ? pets::skillsOf(pet->info, set) : std::span<const SPetSkill>();
    // Overwritten even for an empty slot, so that no skill of the pet shown before remains in the
    // cell.
    skill_ = size_t(index) < skills.size() ? skills[size_t(index)] : SPetSkill{};
    set_ = set;
    pvpskillicon->setEnabled(skill_.skillId > 0 && !readOnly);

    const PvpPetSkillTableData* row = PvpPetSkillTableData::getById(skill_.skillId);
    for (Node* node : std::initializer_list<Node*>{&*picture, &*pvpskillname, &*pvpskillnameU}) node->setVisible(row);
    Lock->setVisible(row && skill_.locked && !readOnly);
    pvpskilldetail->setVisible(!row);
    if (!row) return pvpskilldetail->setString(openingText(kind, set, index));
    picture->initWithFile(row->icon);
    pvpskillnameU->setString(row->name);
    pvpskillname->setString("+%d", skill_.level);
}

void Pet_MainPanel_SkillCCD::explain() { mainScene().enterPet_SkillInfo(skill_, set_); }

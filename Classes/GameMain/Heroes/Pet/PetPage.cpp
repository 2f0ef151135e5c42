/*
 * Holds what the pages of the pets share. The pages keep only the id of the selected pet and look
 * up its table row and the owned pet at each call, so they never hold a stale pointer to either.
 * The free functions turn levels, forms and item counts into texts in one way for all of them.
 */
#include "Classes/GameMain/Heroes/Pet/PetPage.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Whole.h"

const PetTableData* PetPage::row() const { return PetTableData::getById(petId_); }
const Pet* PetPage::pet() const { return pets::owned(petId_); }

void PetAttributes::show(const PetTableData& row, int level) {
    for (int i = 0; i < pets::attributes; ++i) labels[i]->setString("%d", toInt(pets::attribute(row, i, level)));
}

void showPetLevel(Label& text, int level) {
    text.setString("+%d", level);
    text.setVisible(level != 0);
}

void showHeldAndNeeded(Label& held, Label& needed, int itemId, int count) {
    const int own = Role::self()->GetItemCountByItemId(itemId);
    held.setString("%d", own);
    // Holding exactly the needed number is enough: 5 of 5 is green, 4 of 5 is red.
    held.setColor(own < count ? Color{255, 0, 0} : Color{0, 255, 0});
    needed.setString("/%d", count);
}

std::string petStageText(int form, int level) { return textOf(form == pets::Youth ? "PET_LV_UP1" : "PET_LV_UP2", level); }

int piecesToSummon(const PetTableData& row) {
    const PieceTableData* piece = PieceTableData::getById(row.pieceItem);
    return piece ? piece->needed : 0;
}

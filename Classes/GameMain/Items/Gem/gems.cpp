/*
 * Finds gems in the role's bag and turns their table rows into names, numbers and pictures for the
 * screens. A gem is reached by its uuid, or through a piece of equipment and the number of a hole,
 * which is the choice GemAssist keeps between screens. Lists and counts take in only gems that no
 * piece owns.
 */
#include "Classes/GameMain/Items/Gem/gems.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"

ROLE_STATE(GemAssist)

Gem* gemOf(int64_t uuid) { return Role::self()->bag.find<Gem>(uuid); }

Gem* gemIn(const Equip& equip, int hole) {
    const std::vector<int64_t>& holes = equip.info.gemHoles.gems;
    // A hole has to be open by the quality of the piece and also present in the list of uuids,
    // which may be shorter than the number of open holes.
    return hole >= 0 && hole < equip.getEquipHoleCountByQuality() && size_t(hole) < holes.size() ? gemOf(holes[size_t(hole)])
                                                                                                 : nullptr;
}

Gem* GemAssist::getGemByEquipAndHolepos() const {
    const Equip* piece = Role::self()->getEquipByUUID(equip);
    return piece ? gemIn(*piece, hole) : nullptr;
}

static bool isFree(const Gem& gem) { return gem.info.ownerUuid <= 0; }

int getGemCountByTemplate(const GemTableData& like) {
    // Adds up the sizes of the stacks, not their number: stacks of 3 and 4 give 7.
    int64_t count = 0;
    for (const auto& [uuid, gem] : Role::self()->bag.gems)
        if (const GemTableData* row = isFree(*gem) ? gem->row : nullptr;
            row && row->level == like.level && row->kind == like.kind && row->series == like.series)
            count += gem->info.count;
    return toInt(double(count));
}

std::vector<Gem*> freeGems() {
    std::vector<Gem*> gems;
    for (const auto& [uuid, gem] : Role::self()->bag.gems)
        if (gem->row && isFree(*gem)) gems.push_back(gem);
    // Negating the level puts the highest first; equal levels go by ascending item id, and full
    // ties keep the order of the bag.
    std::ranges::stable_sort(gems, {}, [](const Gem* gem) { return std::pair{-gem->row->level, gem->info.itemId}; });
    return gems;
}

// ---- Words and pictures

std::string gemKindName(int kind) { return kind == gems::anySpecial ? textOf("PROPERTY_SPECIAL") : propertyName(kind); }

std::string gemValueText(const GemTableData& gem) {
    // Kinds 4 to 7 are shares: a value of 5 reads "5%" there and "5" for the other kinds below
    // anySpecial.
    const bool isShare = gem.kind >= 4 && gem.kind <= 7;
    return gem.kind < gems::anySpecial ? format(isShare ? "%d%%" : "%d", toInt(gem.value)) : std::string();
}

void showGemName(Label& label, const GemTableData& gem) {
    label.setString(gem.name);
    label.setColor(getItemColorByItemId(gem.id, 1));
}

void GemFace::show(const GemTableData& gem) {
    initItemIconWithID(*icon_, gem.id);
    showGemName(*name_, gem);
    attribute_->setString(gem.kind < gems::anySpecial ? gemKindName(gem.kind) : std::string());
    value_->setString(gemValueText(gem));
}

/*
 * Finds the slots that count towards a piece's suit and shows what two, three and four pieces
 * give. The four flags from suitSlotsOf go into show, which counts them and lights the tiers
 * reached, while a Style carries the differences between callers. The unlit colours are taken from
 * the labels once at loading, since show overwrites them later.
 */
#include "Classes/GameMain/Items/Equipment/SuitTiers.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "base/Whole.h"

SuitSlots suitSlotsOf(const Equip& equip) {
    SuitSlots filled{};
    const Hero* wearer = Role::self()->getHeroByUUID(equip.info.ownerUuid);
    for (size_t slot = 0; equip.row && slot < filled.size(); ++slot) {
        const Equip* worn = wearer ? Role::self()->getEquipByUUID(wearer->equips[slot]) : nullptr;
        // The piece's own slot counts even when nobody wears it. Two more of the suit in its
        // wearer's other slots make three.
        filled[slot] = size_t(equip.row->slot) == slot || (worn && worn->row && worn->row->suit == equip.row->suit);
    }
    return filled;
}

static std::string bonusText(const SuitProperty& bonus, const SuitTiers::Style& style) {
    static constexpr const char* keys[] = {"WEAPON_DETAILS_3_ATTACK", "WEAPON_DETAILS_3_ARMOR", "WEAPON_DETAILS_3_HP",
                                           "WEAPON_DETAILS_3_SPEED",  "SUIT_BUFF_BAOJI",        "SUIT_BUFF_JINENG",
                                           "SUIT_BUFF_SHANBI",        "SUIT_BUFF_MINGZHONG",    "SUIT_BUFF_baojiDamageFactor"};
    // As size_t a negative kind becomes huge, so it goes unnamed like those past the limit.
    // Without a name, 12 reads just " +12%".
    const bool named = size_t(bonus.kind) < std::min(size_t(style.namedKinds), std::size(keys));
    return format("%s +%d%%", named ? textOf(keys[bonus.kind]) : "",
                  toInt(style.shown ? style.shown(bonus.kind, bonus.value) : bonus.value));
}

SCREEN(SuitTiers)

void SuitTiers::loaded() {
    dimTitle_ = title_[0]->getColor();
    dimBonus_ = bonuses_[0][0]->getColor();
}

void SuitTiers::show(const SuitTableData* suit, const SuitSlots& slots, const Style& style) {
    constexpr int threePieces = 1, roomOfOldPanel = 2;
    setVisible(suit);
    const int pieces = int(std::ranges::count(slots, true));
    for (int tier = 0; suit && tier < title_.size(); ++tier) {
        const std::vector<SuitProperty>& given = suit->bonuses[size_t(tier)];
        const int room = tier == threePieces && !style.isNew ? roomOfOldPanel : bonuses_[tier].size();
        // Tier 0 is for two pieces. Three pieces light tiers 0 and 1, or with onlyExactCount tier
        // 1 alone.
        const bool lit = style.onlyExactCount ? pieces == tier + 2 : pieces >= tier + 2;
        title_[tier]->setVisible(style.onlyExactCount || !given.empty());
        title_[tier]->setColor(lit ? litTier : dimTitle_);
        for (int i = 0; i < bonuses_[tier].size(); ++i) {
            Label& line = *bonuses_[tier][i];
            line.setVisible(i < room && i < std::ssize(given));
            line.setColor(lit ? litTier : dimBonus_);
            // Visible lines are those with an entry, so this never reads past the end of the
            // bonuses.
            if (line.isVisible()) line.setString(bonusText(given[size_t(i)], style));
        }
    }
}

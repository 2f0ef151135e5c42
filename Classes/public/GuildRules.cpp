/*
 * Holds the guild's checks of names and flags, the choice of members that can be worshipped, the
 * pay for a stage and the look-up of sciences. Worshipable is built once from the whole member
 * list and then asked about single members.
 */
#include "Classes/public/GuildRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Utf8.h"
#include "base/Whole.h"

#include <algorithm>

using protocol::CSFamilyerData;

namespace guilds {

bool isFlagWord(std::string_view word) {
    // Takes the first character off the local view, so an empty rest means that there was exactly
    // one. Blanks and control characters are rejected.
    const char32_t first = takeCharacter(word);
    return first > ' ' && first != brokenCharacter && word.empty();
}

bool isShortName(std::string_view name) {
    // A Chinese character counts 3, so seven of them just fit.
    constexpr int longest = 21, chineseCharacter = 3;
    return renaming::widthOf(name, chineseCharacter) <= longest;
}

// Sets levelBelow_ only if the leader alone has the highest level and the player's level equals
// it. Nobody else would then reach the player's level, so the next lower one is admitted: with
// levels 50, 48, 48 and 45, both members at 48.
Worshipable::Worshipable(const std::vector<CSFamilyerData>& members, int ownId, int ownLevel)
    : ownId_(ownId), ownLevel_(ownLevel) {
    const auto top = std::ranges::max_element(members, {}, &CSFamilyerData::level);
    // An empty list gives end(), which must be ruled out before top is read.
    if (top == members.end() || top->post != GuildPost::Leader || top->level != ownLevel) return;
    if (std::ranges::count(members, top->level, &CSFamilyerData::level) > 1) return;
    for (const CSFamilyerData& member : members)
        if (member.level < top->level) levelBelow_ = std::max(levelBelow_, member.level);
}

bool Worshipable::operator()(const CSFamilyerData& member) const {
    if (member.roleId == ownId_) return false;
    return member.post == GuildPost::Leader || member.level >= ownLevel_ || member.level == levelBelow_;
}

StagePay stagePay(int highestPower, int ownPower) {
    // The mean of both powers, added as floats so that the sum can't overflow an int. Powers of
    // 100000 and 50000 give 75000, thus 1500 silver and 16 exp.
    const float base = (float(highestPower) + float(ownPower)) * 0.5f;
    return {.coins = 100, .silver = toInt(base / 50), .exp = toInt(base / 5000 + 1)};
}

// Null if either the level has no row or its row lacks this kind. The result points into the
// table.
const FamilyKeJiAttr* scienceAt(int kind, int level) {
    const FamilyKeJiTableData* row = FamilyKeJiTableData::getById(level);
    if (!row) return nullptr;
    const auto science = std::ranges::find(row->sciences, kind, &FamilyKeJiAttr::kind);
    return science == row->sciences.end() ? nullptr : &*science;
}

int scienceCap(int guildExp) {
    // A guild below the first threshold has level 0 and is counted as level 1, or its cap would be
    // 0.
    return std::max(RoleAssist::getFamilyLevelByExp(guildExp), 1) * CMakeConfigInt::GetValueToInt("juntuan_keji_level_factor", 1);
}

int levelForSciences() { return CMakeConfigInt::GetValueToInt("juntuan_keji_open_level", 1); }

}    // namespace guilds

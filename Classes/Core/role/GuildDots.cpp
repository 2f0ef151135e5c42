/*
 * Decides from the stored guild state whether something in the guild waits for the player, and
 * changes nothing in it. The questions start from role<RoleGuild>(), whose news flags the server
 * fills, and narrow them by guild level, by job or by what was already seen. The summoning
 * questions build on each other, from one way to one beast to all beasts, and the war question
 * rests on mayGoToWar().
 */
#include "Classes/Core/role/GuildDots.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RoleKeys.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Building.h"

#include <algorithm>

namespace guilds {

static const RoleGuild& own() { return role<RoleGuild>(); }

bool hasOpened(int levelNeeded) { return RoleAssist::getFamilyLevelByExp(own().guild.common.exp) >= levelNeeded; }
bool hasOpened(BuildingType place) { return hasOpened(FunctionInterface::getOpenCampGateByBuildingType(place).guildLevel); }
bool mayGoToWar() { return own().secondsToWar <= 0 && hasOpened(levelForWar); }

bool worshipWaits() { return own().news[GuildNews::Worship]; }
bool stageWaits() { return own().news[GuildNews::Stage]; }
bool campaignWaits() { return own().news[GuildNews::Campaign] && !own().campaignNewsSeen; }
// An ordinary member gets no dot, however many applicants there are.
bool applicantsWait() { return own().guild.common.applicantCount > 0 && isOfficer(own().guildJob); }

bool donationWaits() {
    // A box is ready when the guild's activity has reached its mark and its id is not yet in the
    // list of taken ones.
    const auto isReady = [](const FamilyHuoYueRewardTableData& box) {
        return own().guild.common.activity >= box.activity && !std::ranges::count(own().boxesTaken, box.id);
    };
    return own().donationToday == noDonation || firstWhere<FamilyHuoYueRewardTableData>(isReady);
}

bool beastPrayerWaits() {
    const auto isReady = [](const SSBoxTableData& box) {
        constexpr int boxes = 4;
        const auto& beasts = role<RoleGuildBeast>().guildBeast;
        // The taken boxes are bits, with box 1 in bit 0: a value of 5, binary 101, means that
        // boxes 1 and 3 are taken and box 2 is not. The id is checked first, which keeps the shift
        // between 0 and 3.
        return box.id >= 1 && box.id <= boxes && beasts.boxExp >= box.need && !(beasts.boxesTaken >> (box.id - 1) & 1);
    };
    return hasOpened(Building::GuildBeastPrayer) && (own().news[GuildNews::BeastPrayer] || firstWhere<SSBoxTableData>(isReady));
}

bool canSummon(int beast, int way) {
    const Role& player = *Role::self();
    // Scrolls, ingots and tries are checked against the same row, so half of one price and half of
    // another don't add up.
    return firstWhere<SSZhaohuanxiaohaoTableData>([&](const SSZhaohuanxiaohaoTableData& cost) {
        return cost.kind == beast && cost.way == way &&
               RoleAssist::getItemCountByItemId(cost.scrollItem, player.bag) >= cost.scrollCount &&
               player.GetRoleValue(RV_YUANBAO) >= cost.gold &&
               player.getCurrentSSZhaohuanTimes(beast, way) < RoleAssist::getSSCallTimesLimit(beast, way);
    });
}

bool canSummon(int beast) {
    return std::ranges::any_of(std::array{0, 1, 2, 3}, [=](int way) { return canSummon(beast, way); });
}

bool summonWaits() {
    // At worst this searches the prices twelve times, three beasts in four ways, so the cheap
    // checks stand first.
    return !own().summonsSeen && hasOpened(Building::GuildBeastChallenge) &&
           std::ranges::any_of(std::array{0, 1, 2}, [](int beast) { return canSummon(beast); });
}

bool warWaits() {
    const bool* news = own().news;
    // The daily war news counts only while its key is new today; the other two flags count as long
    // as they are set.
    return FunctionInterface::isFunctionOpened(Building::GuildWar, false) && mayGoToWar() &&
           (news[GuildNews::War] || news[GuildNews::WarRewards] ||
            (news[GuildNews::WarOnceADay] && isNewToday(RoleKeys::getAssociationWarMainBtnKey)));
}

}    // namespace guilds

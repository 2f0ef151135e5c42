/*
 * Prices what can be bought back and turns it into gifts. Counts holds units by index, and kindAt
 * leads from there to the kind, which is the id of the table row; addGifts takes the kind itself.
 * What a unit contains may depend on the player's VIP level, strongest hero or best dungeon level
 * at the time of the call.
 */
#include "Classes/public/BuyBackRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "base/Whole.h"

namespace buyBack {

bool anyLeft(const Counts& counts) {
    return std::ranges::any_of(counts, [](const auto& entry) { return entry.second > 0; });
}

int64_t priceOfAll(const Counts& counts) {
    int64_t sum = 0;
    for (const auto& [index, units] : counts)
        if (const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kindAt(index)); row && units > 0)
            sum += int64_t{row->price} * units;
    // The fifth is taken off the whole sum, so rounding happens once: three units at 33 make 99
    // and cost 79, while unit by unit they would cost 78.
    return sum * 80 / 100;
}

static int strongestHeroPower() {
    int most = 0;
    // Without heroes this stays 0, and addGifts then falls back on its smallest amount.
    for (const Hero* hero : Role::self()->getAllHeroArray())
        most = std::max(most, RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    return most;
}

// Of its six levels, the last with stars; 0 for none.
static int bestDungeonLevel(int firstCampaign) {
    // Runs downwards, from 1005 to 1000 for the first dungeon, so the highest level with an entry
    // is found first.
    for (int campaign = firstCampaign + 5; campaign >= firstCampaign; --campaign)
        if (role<RoleDailyDungeon>().dailyEventLevels.contains(campaign)) return campaign;
    return 0;
}

static std::vector<DROPITEM> entriesOf(const DropTableData& drop) {
    std::vector<DROPITEM> entries;
    for (const std::vector<DROPITEM>& group : drop.groups) entries.insert(entries.end(), group.begin(), group.end());
    return entries;
}

static std::vector<DROPITEM> dropsOfDungeon(int firstCampaign) {
    const PveCampaignTableData* level = PveCampaignTableData::getById(bestDungeonLevel(firstCampaign));
    // The drop of the first gate stands for the whole level. A missing level, gate or drop gives
    // an empty list.
    const DropTableData* drop = level && !level->gates.empty() ? DropTableData::getById(level->gates.front().dropId) : nullptr;
    return drop ? entriesOf(*drop) : std::vector<DROPITEM>();
}

// Appends to gifts and leaves what is there. False means that the row of the kind, or the VIP
// drop, is missing, and then nothing was added. True doesn't promise a gift: a dungeon without a
// recorded level adds none.
bool addGifts(std::vector<giftData>& gifts, int kind, int units) {
    const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kind);
    if (!row) return false;
    // Counts are given for one unit, and this is the place where they are multiplied.
    const auto add = [&](int dropKind, int id, int count) { gifts.push_back({dropKind, id, product(count, units)}); };
    if (kind < VipGift) {
        for (const int item : row->items) add(DropKind::Item, item, row->amount);
    } else if (kind == VipGift) {
        const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
        const DropTableData* drop = vip ? DropTableData::getById(vip->buyBackItem) : nullptr;
        if (!drop) return false;
        for (const DROPITEM& entry : entriesOf(*drop)) add(entry.type, entry.id, entry.count);
    } else if (kind == GuildRewards) {
        constexpr int guildCoin = 150, trainingCanon = 802;
        add(DropKind::Item, guildCoin, 60);
        // One canon for each 800 points of power, and at least one: 8000 points give 10 a unit,
        // 500 give 1.
        add(DropKind::Item, trainingCanon, std::max(toInt(strongestHeroPower() * 0.00125), 1));
    } else if (kind == ExpDungeon || kind == CoinDungeon) {
        for (const DROPITEM& drop : dropsOfDungeon(kind == ExpDungeon ? 1000 : 1010))
            if (drop.type == int(DropKind::Item)) add(DropKind::Item, drop.id, drop.count);    // silver may stand beside them
    }
    return true;
}

}    // namespace buyBack

/*
 * Works out what a bought-back reward consists of and shows it once the purchase has gone through.
 * Each kind draws on its own source: a list in its table row, the drop of the VIP level, the power
 * of the strongest hero, or the best dungeon the player has reached. addBuyBackGifts() brings
 * these together as gifts, and PlayGetGoodsEffct() turns them into the prompt, for one kind or for
 * all that were left.
 */
#include "Classes/GameMain/Player/Reward/buyBack.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Whole.h"
#include "protocol/exchange.h"

// 0 without heroes.
int strongestHeroPower() {
    int most = 0;
    for (const Hero* hero : Role::self()->getAllHeroArray())
        most = std::max(most, RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    return most;
}

int bestDungeonLevel(int firstCampaign) {
    // Goes from the top down, so the first hit is the best: for 1000 it tries 1005 to 1000.
    for (int campaign = firstCampaign + 5; campaign >= firstCampaign; --campaign)
        if (role<RoleDailyDungeon>().dailyEventLevels.contains(campaign)) return campaign;
    return 0;
}

static std::vector<DROPITEM> entriesOf(const DropTableData& drop) {
    std::vector<DROPITEM> entries;
    for (const std::vector<DROPITEM>& group : drop.groups) entries.insert(entries.end(), group.begin(), group.end());
    return entries;
}

// Takes the drop of the level's first gate. If the level, its gates or the drop is missing, the
// result is empty, not an error.
static std::vector<DROPITEM> dropsOfDungeon(int firstCampaign) {
    const PveCampaignTableData* level = PveCampaignTableData::getById(bestDungeonLevel(firstCampaign));
    const DropTableData* drop = level && !level->gates.empty() ? DropTableData::getById(level->gates.front().dropId) : nullptr;
    return drop ? entriesOf(*drop) : std::vector<DROPITEM>();
}

// Appends to what is there already. Each return of false comes before the first add, so a failing
// call leaves the list as it got it. A dungeon without drops still counts as success and adds
// nothing.
bool addBuyBackGifts(std::vector<giftData>& gifts, int kind, int times) {
    const GetGoodsBackTableData* row = GetGoodsBackTableData::getById(kind);
    if (!row) return false;
    // Multiplied as double, so a large count can't overflow int before toInt() sees it.
    const auto add = [&](int dropKind, int id, int count) { gifts.push_back({dropKind, id, toInt(double(count) * times)}); };
    if (kind < VipGift) {
        for (const int item : row->items) add(DropKind::Item, item, row->amount);
    } else if (kind == VipGift) {
        const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
        const DropTableData* drop = vip ? DropTableData::getById(vip->buyBackItem) : nullptr;
        if (!drop) return false;
        for (const DROPITEM& entry : entriesOf(*drop)) add(entry.type, entry.id, entry.count);
    } else if (kind == ByHeroPower) {
        constexpr int fixedItem = 150, itemByPower = 802;
        add(DropKind::Item, fixedItem, 60);
        // One for every 800 points of power: 80000 gives 100, which `add` then multiplies by the
        // times.
        add(DropKind::Item, itemByPower, toInt(strongestHeroPower() * 0.00125));
    } else if (kind == ExpDungeon || kind == CoinDungeon) {
        const std::vector<DROPITEM> drops = dropsOfDungeon(kind == ExpDungeon ? 1000 : 1010);
        if (!drops.empty()) add(DropKind::Item, drops.front().id, drops.front().count);
    }
    return true;
}

// Before the model has the counts that are left: they tell what "all" was.
void GameMainScene::PlayGetGoodsEffct(const STRUCT_NC_ROLE_GETGOODS_RESULE& bought) {
    std::vector<giftData> gifts;
    if (bought.all) {
        // The index counts from 0 and kinds from 1, so index 4 is VipGift. Kinds with nothing left
        // are passed over; one missing row cancels the whole prompt.
        for (const auto& [index, times] : role<RoleShops>().buyBack.counts)
            if (times != 0 && !addBuyBackGifts(gifts, toInt(double(index) + 1), times)) return;
    } else if (!addBuyBackGifts(gifts, bought.kind, bought.count)) {
        return;
    }
    std::vector<RewardItem> rewards;
    for (const giftData& gift : gifts) RoleAssist::getRewardItemFromGiftData(gift, rewards.emplace_back());
    enterGiftBagPrompt(rewards);
}

/*
 * Keeps an item's record and its table row in step. The constructor and update both end in
 * complete(), which fills in and bounds what arrived, so that readers can index runes and skills
 * and count on from levels. A changed id passes through resetStaticData first, which swaps the row
 * and tells the bag.
 */
#include "Classes/public/Item.h"

#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/ItemType.h"

Item::Item(const ROLE_ITEM_INFO& info, RoleItemsAttr* bag) : info(info), itemRow(ItemTableData::getById(info.itemId)), bag(bag) {
    complete();
}

Item::~Item() = default;

void Item::complete() {
    auto& [ids, levels] = info.qianZhi;
    // An item belongs to its own list of forms; its level 0 is appended along with the id.
    if (!IsHaveGetQianZhiByHeroId(info.itemId)) {
        ids.push_back(info.itemId);
        levels.push_back(0);
    }
    if (itemRow && itemRow->type == ItemType::Hero) {
        if (info.runes.size() < 5) info.runes.resize(5);
        if (info.flyUp.skills.size() < 4) info.flyUp.skills.resize(4);
    }
    constexpr int beyondAllTables = 1000, mostExp = INT32_MAX / 2;    // screens count on from them, both ways
    // This level starts at 1, the others below at 0.
    info.jueXingLevel = std::clamp(info.jueXingLevel, 1, beyondAllTables);
    for (int32_t* step : {&info.heroStar, &info.tuPoLevel, &info.flyUp.flyUpClass, &info.flyUp.star, &info.forgingStage,
                          &info.forgingStar, &info.treasure.strengthLevel})
        *step = std::clamp(*step, 0, beyondAllTables);
    for (int32_t& level : levels) level = std::clamp(level, 0, beyondAllTables);
    for (int32_t* exp : {&info.exp, &info.starExp, &info.mountRankExp}) *exp = std::clamp(*exp, 0, mostExp);
    for (auto& [level, exp] : info.treasure.refines) {
        level = std::clamp(level, 0, beyondAllTables);
        exp = std::clamp(exp, 0, mostExp);
    }
    info.count = std::max(info.count, 0);
}

void Item::update(const ROLE_ITEM_INFO& newer) {
    // This must come before the record is replaced: resetStaticData reads the old id from info to
    // report it to the bag. Being virtual, it also lets a subclass change its own row.
    if (newer.itemId != info.itemId) resetStaticData(newer.itemId);
    info = newer;
    complete();
}

void Item::resetStaticData(int id) {
    const int oldId = info.itemId;
    itemRow = ItemTableData::getById(id);
    info.itemId = id;
    info.qianZhi.ids = {id};
    // The bag hears of it last, when the item already carries its new id and row.
    if (bag) bag->idChanged(*this, oldId);
}

bool Item::IsHaveGetQianZhiByHeroId(int heroId) const {
    return std::ranges::find(info.qianZhi.ids, heroId) != info.qianZhi.ids.end();
}

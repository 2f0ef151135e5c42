// What a login costs the player model, and a fight on the device.
#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TableCache.h"
#include "base/Buffer.h"
#include "protocol/bag.h"
#include "protocol/rolesync.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Our data package is small: more rows of the tables that rules walk, as many as a game of some years has.
template<class T> void fillUp(size_t count) {
    std::vector<T*> own;
    // The package's rows are gathered before the first insertion, so that copies are made of these
    // alone and the loop below doesn't walk a table that it changes.
    for (auto [id, row] : T::dataMap) own.push_back(row);
    // Stops once the table has so many rows, so a second call adds nothing. The copies take the
    // own rows in turn and differ from them just in the id: with three own rows, id 100000000
    // leaves the remainder 1 and copies own[1]. The table needs at least one row to copy.
    for (int id = 100000000; T::dataMap.size() < count; ++id) {
        T* row = new T(*own[size_t(id) % own.size()]);
        row->id = id;
        T::dataMap.index.insert(id, row);
    }
}

// Every item of the package in turn. Eight heroes are placed and eighteen help; all of these wear what there is.
std::vector<ROLE_ITEM_INFO> bagOf(int count) {
    std::vector<const ItemTableData*> kinds;
    std::vector<ROLE_ITEM_INFO> bag;
    // Ids from 100000000 on belong to the copies that fillUp makes; the bag is built from the
    // package's rows alone.
    for (auto [id, row] : ItemTableData::dataMap)
        if (id < 100000000) kinds.push_back(row);
    int heroes = 0;
    std::map<int, int> worn;    // by item: how many have an owner
    for (int i = 0; i < count; ++i) {
        const ItemTableData& kind = *kinds[size_t(i) % kinds.size()];
        ROLE_ITEM_INFO info{
            .uuid = i + 1, .itemId = kind.id, .level = 60, .count = kind.type == 0 ? 1 : 5, .exp = 500, .starExp = 40};
        if (kind.type == 0) {
            const int n = ++heroes;
            // Heroes 1 to 8 get that place in the line-up, and heroes 9 to 26 the helping slots 1
            // to 18. From the 27th on they have neither, and so wear nothing.
            info.fightPos = uint8_t(n <= 8 ? n : 0);
            info.relationSlot = n > 8 && n <= 26 ? n - 8 : 0;
            info.jueXingLevel = 3;
        }
        bag.push_back(info);
    }
    // Gathered in a second pass, when the bag is complete, since a piece may come before the hero
    // who is to wear it.
    std::vector<int64_t> owners;
    for (const ROLE_ITEM_INFO& info : bag)
        if (info.fightPos || info.relationSlot) owners.push_back(info.uuid);
    for (ROLE_ITEM_INFO& info : bag) {
        // The first copy of an item goes to the first owner, the second to the second, and so on,
        // so nobody wears the same item twice. With 26 owners, the 27th copy stays spare.
        const int type = ItemTableData::getById(info.itemId)->type, n = worn[info.itemId]++;
        if ((type == 1 || type == 12 || type == 17 || type == 22) && n < int(owners.size())) info.ownerUuid = owners[size_t(n)];
    }
    return bag;
}

template<class R> csv::Buffer packed(const R& record) {
    csv::Buffer buffer(1 << 20);
    record.write(buffer);
    // Back to the start, where unpacked begins to read.
    buffer.pos = 0;
    return buffer;
}

template<class R> R unpacked(const csv::Buffer& body) {
    // Reads from a copy, as reading moves the position: the packed message stays at its start and
    // serves for the next run too.
    csv::Buffer buffer(body);
    R record;
    if (!record.read(buffer)) throw std::runtime_error("the bench wrote a message that can't be read");
    return record;
}

// All that screens ask, once, and for every hero of the line-up what his own page asks.
int redDots(Role& player) {
    // These two are called for the work they do; the others are added up. login drops the sum,
    // since just the time matters.
    player.updateChengzhangjihua();
    player.setDailyShouCiChongZhiTips();
    bool flags[6] = {};
    int on = player.isCanGetAchiReward() + player.isCanSupportCrossShenWang() + player.isCanSupportMonster() +
             player.getSignRedPoint() + player.canOpenBox() + player.hasMailNotify() + player.canZhaoxianWithoutSpeedJinbi() +
             player.has7DayLoginToTake() + player.hasContinusLoginToTakeGift() +
             player.isActLoveGodRedPoint(flags[0], flags[1], flags[2], flags[3]) + player.isActLuckyRollRedPoint() +
             player.isStandardLayerRedPoint();
    for (int kind = 1; kind <= 4; ++kind) on += player.getRedPointByType(kind);
    on += player.isAddHeroBtnTip() + player.isHelpHeroTip() + player.canSetHeroByNewHero() + player.isHeroRedPoint() +
          player.getHeroTupoIndex() + player.getHeroWakeIndex() + player.getHeroFlyIndex() + player.canSetEquipByNewEquip() +
          player.isCanCompoundEquip() + player.getSuperWeaponStarIndex() + player.getSuperWeaponJieIndex();
    for (const HeroRef& hero : player.lineup) {
        const int64_t uuid = hero.uuid;
        on += player.isHeroCardRedPoint(uuid) + player.isHeroUpALLRedPoint(uuid) + player.canSetHeroUpByUUID(uuid) +
              player.isTipCollectQZ(uuid) + player.isYijianzhuangbeiTip(uuid) + player.isYijianqianghuaTip(uuid) +
              player.isNewEquipTip(uuid) + player.isShenBingTip(uuid);
        for (int slot = 0; slot < 5; ++slot) on += player.isFuWenByIndex(uuid, slot);
    }
    return on;
}

double login() {
    loadStaticData();
    fillUpTables();
    STRUCT_NS_ROLE_SELF_SYNC sync;
    sync.base.values = {{RV_LEVEL, 90}, {RV_SILVER, 100000000}, {RV_YUANBAO, 100000}, {RV_VIP, 8}};
    // Packed before the timing starts: a login costs the client the reading of these messages, not
    // the writing.
    const csv::Buffer bag = packed(STRUCT_NS_ROLE_SELF_SYNC_ITEM{bagOf(2000)}), role = packed(sync);
    Role& player = *Role::self();
    return milliseconds(20, [&] {
        // Emptied in every run, or the later ones would find the caches that the first has filled.
        TableCaches::empty();    // as after the start
        player.parseRoleBag(unpacked<STRUCT_NS_ROLE_SELF_SYNC_ITEM>(bag).items);
        player.initByProtocol(unpacked<STRUCT_NS_ROLE_SELF_SYNC>(role));
        redDots(player);
    });
}

double fight() {
    loadStaticData();
    fillUpTables();
    Role& player = *Role::self();
    // After fillUpTables, so that the fight points are worked out with tables of full size.
    fillUpBag(2000);
    std::vector<PVPFightAttr> ours;
    // Worked out beforehand, so the figure is for the fight alone. The other side is a copy of
    // ours, which makes the two equally strong.
    for (const HeroRef& hero : player.lineup) ours.push_back(hero.get()->getPvpFightAttr());
    std::vector<PVPFightAttr> theirs = ours;
    return milliseconds(50, [&] { PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs}, 1); });
}

const Bench loginBench{"role sync, 2,000 items, all fight points and red dots", 8, login};
const Bench fightBench{"a fight of two full line-ups", 0.06, fight};

}    // namespace

// The tables must be loaded already, as fillUp copies their rows. The caches are emptied last, so
// that nothing worked out from the smaller tables is kept.
void fillUpTables() {
    fillUp<AchievementTableData>(4000);
    fillUp<EquipSoulTableData>(500);
    fillUp<HeroJueXingTableData>(5000);
    fillUp<HeroTableData>(800);
    fillUp<ItemTableData>(10000);
    fillUp<RelationTableData>(3000);
    TableCaches::empty();
}

// Hands the bag straight to the player, with no message in between.
void fillUpBag(int things) { Role::self()->parseRoleBag(bagOf(things)); }

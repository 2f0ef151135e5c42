// What the server says about the player: all at once after the login, then piece by piece. It is only stored here; the
// main scene hears the same messages afterwards, and shows them.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildRank.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Equip.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/ItemType.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "protocol/account.h"
#include "protocol/event.h"
#include "protocol/login.h"
#include "protocol/rolesync.h"

// ================================================================ The role sync

// Each opening of the daily city fight is announced once.
static void noteCityFights() {
    const RoleCityFight& fights = role<RoleCityFight>();
    UserDefaults& stored = userDefaults();
    // The start time tells one opening from the next, and -1 stands for closed.
    const int opened = fights.fightPve.open ? fights.fightPve.startTime : -1;
    // During one opening the stored time matches, so a second login leaves both values alone. A
    // new start time, or a closed fight, resets them.
    if (!fights.fightPve.open || stored.getInt(Role::getFightPveOpenTimeKey()) != opened) {
        stored.setInt(Role::getFightPveOpenTimeKey(), opened);
        stored.setInt(Role::getFightPveOpenKey(), -1);
    }
    // New for as long as the fight is open and its tip hasn't been noted on this device.
    markEntry(HubEntry::DailyCities, fights.fightPve.open && !stored.getBool(Role::getFightPveTipsKey()));
    markEntry(HubEntry::NewCities, fights.newPve.open && !stored.getBool(Role::getNewPveTipsKey()));
}

// Each list is replaced as a whole, so nothing stays from before the sync.
static void takeLists(const STRUCT_NS_ROLE_SELF_SYNC& sync) {
    role<RoleEvents>().roleStartTime = sync.base.createTime;
    role<RoleTasks>().achievements = sync.achievements.achievements;
    role<RoleTasks>().boxAchievements = sync.boxAchievements;
    role<RoleRecruit>().recruit = sync.recruit;
    role<RoleShops>().boughtToday = {sync.mall.bought.begin(), sync.mall.bought.end()};
    role<RoleShops>().packsBought = sync.mall.ups;
    role<RoleShops>().packsOffered = sync.mall.downs;
    role<RoleCampaign>().towers = sync.towers;
    role<RoleTreasureMap>().treasureWaits = sync.treasureMap.ended;
    role<RoleTreasureMap>().announced = sync.treasureMap.state;
    role<RoleEquipment>().shenBingInfos = sync.shenBings;
}

// Has to come before the last count of the fight point in initByProtocol, which needs the guild's
// sciences from here.
static void takeMoreLists(const STRUCT_NS_ROLE_SELF_SYNC& sync) {
    role<RoleGuild>().leavesByChoice = role<RoleGuild>().steppingOnStage = false;    // their replies went with the old line
    role<RoleLadders>().idle = true;                                                 // and so did the search for a match
    role<RoleCampaign>().juniorWarBooks = sync.juniorWarBooks;
    role<RoleCampaign>().seniorWarBooks = sync.seniorWarBooks;
    role<RoleFriends>().friendInvitations = {sync.friendInvitations.begin(), sync.friendInvitations.end()};
    role<RoleScreens>().roleRecords = sync.records;
    role<RoleContest>().contestList = sync.contestList;
    role<RoleGuild>().guildSciences = sync.guildSciences;
}

// The lord learns by stars of skill, and chooses one for each slot.
static void takeSkills(Role& player) {
    // The number of stars opens that many entries of the row, from the first on: three stars open
    // the skills of entries 0, 1 and 2. Entries without a skill are skipped, and stars beyond the
    // end of the row open nothing more.
    for (const auto& [id, stars] : player.bag.skillStars) {
        const PveSkillStarTableData* row = PveSkillStarTableData::getById(id);
        for (size_t i = 0; row && i < std::min<size_t>(stars, row->stars.size()); ++i)
            if (row->stars[i].skillId > 0) player.OpenRoleSkill(row->stars[i].skillId);
    }
    // Works only after the loop above, since a skill that isn't open is refused. In that case the
    // id and the cooldown stay as they were.
    const auto choose = [&](ROLE_ATTR_VALUES slot, int& id, float& cd) {
        const RoleSkill* skill = player.GetRoleSkill(player.GetRoleValue(slot));
        if (skill && skill->open) id = skill->id, cd = float(skill->cd);
    };
    choose(RV_SKILL_A, player.skillAId, player.skillACd);
    choose(RV_SKILL_B, player.skillBId, player.skillBCd);
    if (const int id = player.GetRoleValue(RV_SKILL_C); id > 0) player.setSkillC(id);
}

// Stores the whole sync in an order that matters: values before whatever reads them, skill stars
// before the skills, and the fight point once more at the end. The heroes come in a message of
// their own, so parseRoleBag rebuilds the two lists as well.
void Role::initByProtocol(const STRUCT_NS_ROLE_SELF_SYNC& sync) {
    // First of all, because the chosen skills and the mark for the first recharge are read from
    // these values further down.
    for (const auto& [index, value] : sync.base.values) SetRoleValue(ROLE_ATTR_VALUES{index}, value);
    role<RoleShops>().heroShop = sync.qianZhiExchange;
    noteCityFights();
    takeLists(sync);
    campaigns = sync.campaigns;
    resetClosedHeroList();
    recaluateFightPoint();

    // Only cleared here; the sync's own block of events goes elsewhere, through setActivityData.
    activities.infos.clear();
    // Has to be in the bag before takeSkills, which opens the skills by these stars.
    bag.skillStars = sync.skillStars;
    role<RoleContest>().contestExchange = sync.contestExchange;
    setPVPLog(sync.pvpLog);
    setActivityData(sync.activity);
    role<RoleGuild>().guildPveTeams = sync.guildPveTeams;
    role<RoleScreens>().roleTexts = sync.texts;
    takeSkills(*this);
    pvpRank = sync.pvpRank;
    // Name and id are taken from the account, not from the sync.
    name = AccountData::s_strRoleName;
    roleId = AccountData::s_iRoleID;
    mails.clear();    // answers about them may have got lost with the last line
    // Of two mails with the same id the first one stays.
    for (const ROLE_MAIL_INFO& mail : sync.mails) mails.try_emplace(mail.id, mail);

    game.roleKnown(false);
    // Waits while nothing has been recharged and the key on this device isn't set.
    setActivityNotification(HubEntry::FirstRecharge,
                            !userDefaults().getBool(getShouChongKey()) && GetRoleValue(RV_RECHARGED) == 0);
    takeMoreLists(sync);

    // Skill stars, relations and the guild's sciences count, too, and have come only now.
    resetClosedHeroList();
    resetRelationHeroList();
    recaluateFightPoint();
}

// ================================================================ The bag

void Role::parseRoleBag(const std::vector<ROLE_ITEM_INFO>& items) {
    bag.parseRoleBag(items);
    // Lineup and assistants are drawn from the bag's records, so both are rebuilt as soon as these
    // are replaced. The fight point isn't counted here.
    resetClosedHeroList();
    resetRelationHeroList();
}

bool Role::addItem(const ROLE_ITEM_INFO& info) {
    // Remembers the uuid of new equipment. An item without a row goes into the bag all the same,
    // but isn't noted.
    if (const ItemTableData* row = ItemTableData::getById(info.itemId); row && row->type == ItemType::Equipment)
        role<RoleEquipment>().newEquipUuids.push_back(info.uuid);
    return bag.addItem(info);
}

bool Role::updateItem(const std::vector<ROLE_ITEM_INFO>& items) {
    // The bag's answer is handed on for the caller to decide on a new count of the fight point.
    // The lists are rebuilt in any case, since a record may bring a hero's new place.
    const bool shown = bag.updateItem(items);
    resetClosedHeroList();
    resetRelationHeroList();
    return shown;
}

bool Role::deleteItem(int64_t uuid, int count) { return bag.deleteItem(uuid, count); }

// ================================================================ Events and their red dots

void Role::setDailyData(const STRUCT_NCS_ROLE_DAILY_DATA_UPDATE_UPDATE_DATA& data) {
    broadcast(dailyDataChanged);
    updateChengzhangjihua();
}

// Replaces the whole block, at the login and with every later update, so the message has to be
// complete: no old field survives.
void Role::setActivityData(const ROLE_ACTIVITY_INFO& info) {
    role<RoleEvents>().activityBlock = info;
    updateChengzhangjihua();
}

// Waits outranks New when both are asked for, and with neither the mark is cleared. The former
// mark plays no part.
void markEntry(ActivityChooseCCB_Type entry, bool isNew, bool waits) {
    role<RoleEvents>().notifications[entry] = waits ? HubMark::Waits : isNew ? HubMark::New : HubMark::None;
}
HubMark markOf(ActivityChooseCCB_Type entry) { return valueIn(role<RoleEvents>().notifications, entry); }

// Knows only Waits and None, so switching an entry off also removes a mark that said New.
void Role::setActivityNotification(ActivityChooseCCB_Type entry, bool on) { markEntry(entry, false, on); }
// New and Waits both count here; whoever has to tell them apart asks markOf.
bool Role::hasActivityNotification(ActivityChooseCCB_Type entry) const { return markOf(entry) != HubMark::None; }

void Role::updateVipDayGift() {
    const ROLE_ACTIVITY_INFO& info = role<RoleEvents>().activityBlock;
    // Zero days between now and the stored moment is today. A stored moment that lies ahead of the
    // server's time counts as seen, too.
    const bool seenToday =
        RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond(), userDefaults().getInt(vipDayGiftKey())) <= 0;
    // The free gift keeps the dot on until it is taken. After that the paid one lights it once a
    // day: with that gift not bought, the dot goes out when seen and is back the next day.
    setActivityNotification(HubEntry::VipDayGift, !info.vipFreeGiftTaken || (!seenToday && !info.vipPaidGiftBought));
}

// ================================================================ Small stores

int Role::getValueByGiftType(DROP_TYPE type, int itemId) const {
    // The item id matters only for items, which are counted in the bag; the others are values of
    // the player. A kind that isn't listed gives 0, as if he had none.
    switch (int(type)) {
        case DropKind::Silver: return GetRoleValue(RV_SILVER);
        case DropKind::GongXun: return GetRoleValue(RV_GONGXUN);
        case DropKind::Item: return GetItemCountByItemId(itemId);
        case DropKind::Ingots: return GetRoleValue(RV_YUANBAO);
        case DropKind::HeroSouls: return GetRoleValue(RV_HERO_SOULS);
        case DropKind::Merit: return GetRoleValue(RV_MERIT);
        case DropKind::PeakCoins: return GetRoleValue(RV_PEAK_COINS);
        default: return 0;
    }
}

int Role::getRoleRecordData(int kind) const {
    const auto& records = role<RoleScreens>().roleRecords;
    // -1 means that there is no record, so it can be told from a stored 0.
    return valueIn(records, kind, -1);
}

// A god and the form of the highest rank that he can take share one level: the love of whichever has more.
void Role::setHandbookLove(int heroId, int exp) {
    std::map<int, int>& love = role<RoleHandbook>().handbookLove;
    // Stored before exp is raised below: the record keeps this hero's own love, and the other
    // form's larger amount goes only into the level. With 300 of his own and 500 on the other
    // form, 300 is stored and the level is that of 500.
    love[heroId] = exp;
    for (const int form : {RoleAssist::getSSSRGodHeroIdByURGodHeroId(heroId), RoleAssist::getURGodHeroIdBySSSRGodHeroId(heroId)})
        exp = std::max(exp, valueIn(love, form));
    int level = 0, expInLevel = 0;
    RoleAssist::GetHeroTuJianLoveLevelInfo(exp, level, expInLevel);
    // A level without a row is not passed on, and the bag keeps the one it has.
    if (HeroLoveLevelTableData::getById(level)) bag.setTuJianLoveLevel(heroId, level);
}

// ================================================================ What arrives

static void synced(const STRUCT_NS_ROLE_SELF_SYNC& sync) {
    Role& player = *Role::self();
    // Has to be first: the sex, the relations and the types of the lineup below are read from what
    // it has just stored.
    player.initByProtocol(sync);
    AccountData::s_iSex = player.GetRoleValue(RV_SEX);
    role<RoleDrawEvents>().mysteryMerchantFlag = role<RoleDrawEvents>().walkShopFlags[0] = false;    // pushes follow
    role<RoleMansion>().masters.clear();
    role<RoleCityWar>().cityFightResources = {{citywar::RankExperience, 0}};    // a push tells it
    // What is active already is no news.
    role<RoleHeroes>().relationUnlockSeen = player.getChosedHeroRelation();
    player.getZhengrongAdd(role<RoleHeroes>().lineupTypes, role<RoleHeroes>().lineupCounts);
}

static void bagSynced(const STRUCT_NS_ROLE_SELF_SYNC_ITEM& r) {
    role<RoleHeroes>().promptsFightPoint = false;    // each login begins so, and brings the power piece by piece
    Role::self()->parseRoleBag(r.items);
}

// Puts the item into the bag and reports the gain of heroes, equipment and gift bags. The row may
// be null for an id that the table doesn't have, so callers check it.
static const ItemTableData* added(const ROLE_ITEM_INFO& info) {
    Role::self()->addItem(info);
    const ItemTableData* row = ItemTableData::getById(info.itemId);
    if (row && (row->type == ItemType::Hero || row->type == ItemType::Equipment))
        game.itemGained(row->type, row->quality, info.count);
    // A gift bag reports its item id where heroes and equipment report their quality.
    if (row && row->type == ItemType::GiftBag) game.itemGained(row->type, info.itemId, info.count);
    return row;
}
static void itemAdded(const STRUCT_NS_ROLE_ITEM_ADD& r) {
    if (const ItemTableData* row = added(r.item); row && row->type == ItemType::Rune) role<RoleEquipment>().runeButtonDot = true;
}
static void itemsAdded(const STRUCT_NS_ROLE_ITEM_ADD_EXT& r) {
    for (const ROLE_ITEM_INFO& info : r.items) added(info);
}

// A piece that is used up lets go of its jewels. The server tells of them only afterwards.
static void freeJewelsOf(int64_t uuid) {
    // Collected first and updated afterwards, because updateItem works on the bag whose jewels are
    // being walked here.
    std::vector<ROLE_ITEM_INFO> freed;
    // emplace_back returns the new copy, so the owner is cleared there and not on the jewel in the
    // bag.
    for (const auto& [id, jewel] : Role::self()->bag.jewels)
        if (jewel->info.ownerUuid == uuid) freed.emplace_back(jewel->info).ownerUuid = 0;
    if (!freed.empty()) Role::self()->updateItem(freed);
}

static bool isFitted(const Item& item) {
    // An owner's uuid above 0 means that the piece sits in something; 0 means that it lies loose
    // in the bag.
    const int type = item.itemRow->type;
    return (type == ItemType::Jewel || type == ItemType::Gem || type == ItemType::Rune) && item.info.ownerUuid > 0;
}

// For each uuid the piece first leaves its holder, then lets go of its own jewels, and only then
// is deleted. Uuids that aren't in the bag are skipped, and the rest of the list still goes
// through.
static void itemsDeleted(const STRUCT_NS_ROLE_ITEM_DEL& r) {
    for (const int64_t uuid : r.uuids) {
        Item* item = Role::self()->bag.getByUUID(uuid);
        if (!item) continue;
        if (isFitted(*item)) {    // it leaves what holds it
            // The owner is cleared on a copy. The bag's own record changes only through
            // updateItem, just as if the server had sent the update.
            ROLE_ITEM_INFO freed = item->info;
            freed.ownerUuid = 0;
            Role::self()->updateItem({freed});
        }
        // Jewels name their owner by uuid, so without this they would go on naming one that has
        // left the bag.
        freeJewelsOf(uuid);
        Role::self()->deleteItem(uuid, 0);
    }
}
static void itemsUpdated(const STRUCT_NS_ROLE_ITEM_UPDATE& r) {
    // The only caller that heeds the answer of updateItem; the two above, for freed pieces, start
    // no new count.
    if (Role::self()->updateItem(r.items)) Role::self()->recaluateFightPoint();
}

static void valueChanged(const STRUCT_NS_ROLE_VALUE& r) {
    Role& player = *Role::self();
    const ROLE_ATTR_VALUES index{r.kind};
    // Noted before the new value overwrites it. There is one such field for all kinds, so it
    // belongs to the latest change only.
    player.valueBefore = player.GetRoleValue(index);
    player.SetRoleValue(index, r.value);
    if (index == RV_SEX) AccountData::s_iSex = r.value;
    // Of the values that come one by one, only prestige has the fight point counted anew here.
    if (index == RV_PRESTIGE) player.recaluateFightPoint();
    if (index == RV_RECHARGED || index == RV_LEVEL) player.updateChengzhangjihua();
}

static void renamed(const STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE& r) {
    // Any result but 0 is a refusal, and the old name stays both here and in the account.
    if (r.result != 0) return;
    AccountData::s_strRoleName = Role::self()->name = r.name;
    // Set here by the server's clock, so that the time of the change is known before the next
    // block of events arrives.
    role<RoleEvents>().activityBlock.nameChangeTime = int(TimeOffSetManager::getServerUTCSecond());
}

static void eliteFightsCounted(const STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO& r) {
    auto& campaigns = Role::self()->campaigns;
    // All counts are cleared first, since the message replaces them together: a campaign that it
    // leaves out stands at no fights. Other parts of the records stay.
    for (auto& [id, record] : campaigns) record.eliteFights.clear();
    // Writes through operator[], so a campaign that isn't on record yet gets a record.
    for (const auto& [id, gates] : r.campaigns)
        for (const auto& [gate, count] : gates.counts) campaigns[uint16_t(id)].eliteFights[uint8_t(gate)] = count;
}

static void timeProofed(const STRUCT_NCS_ROLE_PFOOF_TIME_RESULT& r) { TimeOffSetManager::ProofTime(r.time); }
static void dailyDataCame(const STRUCT_NCS_ROLE_DAILY_DATA_UPDATE_UPDATE_DATA& r) { Role::self()->setDailyData(r); }
static void modulesForbidden(const STRUCT_NS_GAME_PROTOCOL_FORBID_INFO& r) { Role::self()->setForbidProtocols(r.modules); }
static void fightLogged(const STRUCT_NS_ROLE_PVP_LOG& r) { Role::self()->addPVPLog(r.item); }
// Replaces all campaigns, including the elite counts that eliteFightsCounted has put into them.
static void campaignsCame(const STRUCT_NS_PVE_SYNC& r) { Role::self()->campaigns = r.campaigns; }
// There is one tower for each hero type; the others stay as they are.
static void towerCame(const STRUCT_NS_ROLE_TOWER_UPDATE& r) { role<RoleCampaign>().towers.towers[r.tower.heroType] = r.tower; }
static void warBooksCounted(const STRUCT_NS_PVE_BOOK_TIMES_UPDATE& r) {
    role<RoleCampaign>().juniorWarBooks = r.juniorWarBooks;
    role<RoleCampaign>().seniorWarBooks = r.seniorWarBooks;
}
static void activityCame(const STRUCT_NS_ROLE_ACTIVITY_UPDATE& r) { Role::self()->setActivityData(r.activity); }
static void mealsOpened(const STRUCT_NS_ROLE_ACTIVITY_REMIND_CHIBAOZI& r) {
    // The buns wait while at least one meal is open; with 0 the mark goes out.
    Role::self()->setActivityNotification(HubEntry::Buns, r.meals > 0);
}

// The rows name no messages, so a handler's parameter type is all that ties it to its own. The
// handlers are static and used nowhere else: one that isn't listed here would never run.
static const ModelRows stored{synced,       bagSynced,     itemAdded,          itemsAdded,      itemsDeleted,  itemsUpdated,
                              valueChanged, renamed,       eliteFightsCounted, timeProofed,     dailyDataCame, modulesForbidden,
                              fightLogged,  campaignsCame, towerCame,          warBooksCounted, activityCame,  mealsOpened};

// The fighter that a hero makes, with all that raises it. The order of the steps counts: shares raise what is there already,
// and sums are made whole on the way.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBooks.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/RolePets.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/Equip.h"
#include "Classes/public/GemRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/HeroClass.h"
#include "base/CountOn.h"
#include "base/Whole.h"

// Whole numbers are added exactly, fractions in single precision.
static void add(int& member, int value) { countOn(member, value); }
// Members of 64 bits, such as the highest HP, need their own overload, since an int64_t cannot
// bind to int&.
static void add(int64_t& member, int value) { countOn(member, value); }
static void add(float& member, int value) { member += value; }
// Without this template a float value for a whole member would be turned into int first and lose
// its fraction before the sum.
template<class M> static void add(M& member, float value) { addFraction(member, value); }

// Attack, armor, HP and speed, in the order in which most tables have them.
template<class V> static void addFour(PVPFightAttr& fighter, V attack, V armor, V hp, V speed) {
    add(fighter.m_attack, attack);
    add(fighter.m_armor, armor);
    add(fighter.m_maxHp, hp);
    add(fighter.m_speed, speed);
}

// By what gems, training and collections name; the first four are the same as above.
template<class V> static void addProperty(PVPFightAttr& fighter, PropertyType kind, V value) {
    // Kinds without a field here, such as 4 to 7, go to addZhuangBeiSpecial as whole numbers, so a
    // fraction in them is not kept.
    switch (kind) {
        case 0: add(fighter.m_attack, value); break;
        case 1: add(fighter.m_armor, value); break;
        case 2: add(fighter.m_maxHp, value); break;
        case 3: add(fighter.m_speed, value); break;
        case 8: add(fighter.m_penetration, value); break;
        case 9: add(fighter.m_penetrationResist, value); break;
        default: fighter.addZhuangBeiSpecial(kind, toInt(value));
    }
}
// Kinds outside 0 to 3 are dropped here instead of reaching the specials. The unsigned test
// catches negative ones as well.
template<class V> static void addOneOfFour(PVPFightAttr& fighter, int which, V value) {
    if (unsigned(which) < 4) addProperty(fighter, which, value);
}

// ================================================================ Bonuses by code

void Hero::AddHeroAttr(AttrCode code, float value, PVPFightAttr& fighter) const {
    // The value is a percentage of the base, not of what has been reached: attack 1200 with base
    // 1000 and value 10 gives 1200 + 100 = 1300. So several shares do not compound.
    const auto share = [value](auto member, float base) { return double(member) + double(value * base) * 0.01; };
    // Code 27 is for type (27 - 18) / 4 = 2 and, with 9 % 4 = 1, raises armor. A hero of another
    // type, or one without a row, gets nothing.
    if (code >= 18 && code <= 33) {    // four codes for each hero type from 0 to 3
        if (row && row->heroType == (code - 18) / 4) addOneOfFour(fighter, (code - 18) % 4, value);
        return;
    }
    // Codes without a case add nothing and raise no error. Among them are 10 to 12, which
    // getPVEAttaributeQianZiAdd reads from the same soul-forging rows.
    switch (code) {
        case 1:
        case 2:
        case 3:
        case 4: addOneOfFour(fighter, code - 1, value); break;
        case 5: fighter.m_criticalWeight += value; break;
        case 6: fighter.m_antiCriticalWeight += value; break;
        case 7: fighter.m_dodge += value; break;
        case 8: fighter.m_hit += value; break;
        case 9: fighter.m_criticalDamageFactor += value; break;
        case 13: fighter.m_attack = toInt(share(fighter.m_attack, fighter.m_baseAttack)); break;
        case 14: fighter.m_armor = toInt(share(fighter.m_armor, fighter.m_baseArmor)); break;
        case 15: fighter.m_maxHp = toInt64(share(fighter.m_maxHp, fighter.m_baseMaxHp)); break;
        case 16: fighter.m_speed = float(share(fighter.m_speed, fighter.m_baseSpeed)); break;
        case 17: fighter.m_skillWeight += value; break;
        // For the single hero these act like 1 to 4; whether they may count is decided before, by
        // forWholeLineup.
        case 34:
        case 35:
        case 36:
        case 37: addOneOfFour(fighter, code - 34, value); break;
    }
}

// The steps for a hero's own awakening and fly-up leave these codes out; addBonuses lets them
// through.
static bool forWholeLineup(int code) { return code >= 34 && code <= 37; }

void Hero::addBonuses(const std::vector<HeroAttrStu>& bonuses, PVPFightAttr& fighter) const {
    for (auto [code, value] : bonuses) AddHeroAttr(code, value, fighter);
}

void Hero::addOwnBonuses(const std::vector<HeroAttrStu>& bonuses, PVPFightAttr& fighter) const {
    for (auto [code, value] : bonuses)
        if (!forWholeLineup(code)) AddHeroAttr(code, value, fighter);
}

static void addMap(const Hero& hero, const std::map<int, float>& bonuses, PVPFightAttr& fighter) {
    for (auto [code, value] : bonuses) hero.AddHeroAttr(code, value, fighter);
}

// ================================================================ The whole

PVPFightAttr Hero::getPvpFightAttr(bool withRelationHeroes, bool withGuardHeroes, int grade, int flyUpClass,
                                   LineupBonuses* shared) const {
    // If the caller shares nothing, this one serves the call and the helpers that are rated within
    // it.
    LineupBonuses own;
    LineupBonuses& lineup = shared ? *shared : own;
    PVPFightAttr fighter;
    // The rarest variant gives the base values, the card's own row only if no variant has one.
    // With neither, an empty fighter goes back.
    const HeroTableData* best = HeroTableData::getById(getMaxQianZhiHeroId());
    if (!best) best = row;
    if (!best) return fighter;
    if (flyUpClass <= 0) flyUpClass = info.flyUp.flyUpClass;

    // At most four slots are passed on, and as item ids; their values follow in
    // addHeroSkillFixAttr.
    for (size_t slot = 0; slot < std::min<size_t>(info.flyUp.skills.size(), 4); ++slot)
        if (const FlyUpSkill* skill = worn<FlyUpSkill>(info.flyUp.skills[slot]))
            fighter.m_flyUpSkills.push_back(skill->info.itemId);
    fighter.initPVPDataFromHeroTableData(*best, info.level, grade > 0 ? grade : info.heroStar, info.jueXingLevel, this);
    // Growth comes before gear, books and helpers, so the percentages of fly-up and sciences do
    // not raise those.
    addGrowth(fighter, flyUpClass, lineup);
    // Computed once for two uses: here straight on the fighter, and in addWorn among the worn
    // items' values.
    const std::vector<SuitProperty> suits = getSuitAddition();
    fighter.addSuitAddition(suits);
    addFuWenAttr(fighter);
    if (inLineup()) {
        addMap(*this, LineupBonuses::once(lineup.titles, getChengHaoAddAttr), fighter);
        addMap(*this, LineupBonuses::once(lineup.heads, getHeadAddAttr), fighter);
        if (bag) addMap(*this, LineupBonuses::once(lineup.handbook, [this] { return bag->getTuJianAllHeroAttr(); }), fighter);
    }
    addHeroTuPoAttr(fighter);
    const auto& artifact = role<RoleEquipment>().artifact;
    fighter.addShenQiAddtion(artifact.level, artifact.refineLevel);
    addTraining(fighter);
    addWorn(fighter, suits);
    if (bag) {
        for (auto [id, stars] : bag->skillStars) {
            const PveSkillStarTableData* skill = PveSkillStarTableData::getById(id);
            // The table numbers the four values from 1, hence the - 1. Every star up to the number
            // reached adds its own value, and stars beyond the row's list are ignored.
            for (int i = 0; skill && i < std::min(int(stars), int(skill->stars.size())); ++i)
                addOneOfFour(fighter, skill->stars[i].attribute - 1, skill->stars[i].value);
        }
        addBooks(fighter);
    }
    if (inLineup()) {
        const auto& souls = LineupBonuses::once(lineup.souls, [] {
            std::array<int, 5> values{};
            for (int kind = 1; kind < 5; ++kind) values[kind] = GetEquipSoulValueByType(kind);
            return values;
        });
        // Kind 1 is armor and 2 is attack, while addFour wants attack first, hence the swapped
        // indexes. Index 0 stays unused.
        addFour(fighter, souls[2], souls[1], souls[3], souls[4]);
    }
    addRelationAttr(fighter, withRelationHeroes, withGuardHeroes, &lineup);
    addPlayersBonuses(fighter);
    // Comes last, when nothing more raises m_maxHp, so that the fighter begins with full HP.
    fighter.m_hp = fighter.m_maxHp;
    return fighter;
}

// ================================================================ What the hero has grown

void Hero::addHeroQianZhiPVPAttr(PVPFightAttr& fighter) const {
    // Each variant counts, with every step up to its level: level 3 of five steps adds steps 0, 1
    // and 2.
    for (int id : info.qianZhi.ids) {
        const HeroTableData* variant = HeroTableData::getById(id);
        const int forged = variant ? std::min(getQianZhiHeroZhuHunLevel(id), int(variant->soulForging.size())) : 0;
        for (int i = 0; i < forged; ++i)
            if (const auto* step = HeroZhuHunTableData::getById(variant->soulForging[i])) addBonuses(step->attributes, fighter);
    }
}

void Hero::addHeroTuJianLoveAttr(PVPFightAttr& fighter) const {
    if (!bag) return;
    // The best love among the card's hero and his variants counts, not their sum: levels 2 and 5
    // give the row of level 5 alone.
    int love = bag->getTuJianLoveLevel(info.itemId);
    for (const int form : info.qianZhi.ids) love = std::max(love, bag->getTuJianLoveLevel(form));
    if (const auto* level = HeroLoveLevelTableData::getById(love)) addBonuses(level->attributes, fighter);
}

void Hero::addGrowth(PVPFightAttr& fighter, int flyUpClass, LineupBonuses& lineup) const {
    if (const auto* awakening = RoleAssist::getJueXingPData(info.itemId, info.jueXingLevel))
        addOwnBonuses(awakening->attributes, fighter);
    addHeroTuJianLoveAttr(fighter);
    addHeroFlyUpFixAttr(fighter);
    if (inLineup() && bag)
        addMap(*this, LineupBonuses::once(lineup.placedHeroes, [this] { return bag->getAllShangZhenHeroAttr(); }), fighter);
    // Raises what the fixed bonuses above have added, too; the skills' fixed values come after it
    // and get no such share.
    addAttrPrecent(fighter, flyUpClass);
    addHeroSkillFixAttr(fighter);
}

// Below the top class its stars are those of the next; at the top they count only when all are lit, which the server tells as 0.
void Hero::addHeroFlyUpFixAttr(PVPFightAttr& fighter) const {
    const int heroId = row ? row->id : 0, reached = HeroFlyUpAssist::isMaxClassLevel(heroId, info.flyUp.flyUpClass);
    // Copies, as the class may be moved to the next one and GetMaxStarLevel fills in the star.
    // Below the top, class 3 with 2 stars is looked up as class 4 with 2 stars.
    int flyUpClass = info.flyUp.flyUpClass, star = info.flyUp.star;
    if (reached == 0) ++flyUpClass;
    else if (reached != 1 || star != 0 || !HeroFlyUpAssist::GetMaxStarLevel(heroId, flyUpClass, star) || star < 1) return;
    for (auto [code, value] : HeroFlyUpAssist::caculHeroFlyUpFixAttr(heroId, flyUpClass, star))
        if (!forWholeLineup(code)) AddHeroAttr(code, value, fighter);
}

int Hero::getHeroFlyUpTotalAttrPrecent(int flyUpClass) const {
    int percent = 0;
    if (row) HeroFlyUpAssist::caculHeroFlyUpTotalAttrPrecent(row->id, flyUpClass, percent);
    return percent;
}

// Of the fly-up class, and of the guild's sciences.
void Hero::addAttrPrecent(PVPFightAttr& fighter, int flyUpClass) const {
    const float all = getHeroFlyUpTotalAttrPrecent(flyUpClass);
    // Index 0 is unused, since the codes start at 1. The fly-up percentage is the same for attack,
    // armor, HP and speed; codes 5 to 8 begin at 0.
    float sums[9] = {0, all, all, all, all};    // by attribute code
    if (inLineup()) {
        for (auto [code, level] : role<RoleGuild>().guildSciences) {
            const FamilyKeJiTableData* row = FamilyKeJiTableData::getById(level);
            // The code comes from the guild's data and indexes sums, so anything outside 1 to 8
            // has to be kept out.
            if (!row || code < 1 || code > 8) continue;
            const auto science = std::ranges::find(row->sciences, int(code), &FamilyKeJiAttr::kind);
            if (science != row->sciences.end()) sums[code] += science->value;
        }
    }
    // Shares of what stands there now, unlike the codes 13 to 16: attack 2000 at 15 percent gains
    // 300.
    addFraction(fighter.m_attack, fighter.m_attack * sums[1] * 0.01f);
    addFraction(fighter.m_armor, fighter.m_armor * sums[2] * 0.01f);
    addFraction(fighter.m_maxHp, fighter.m_maxHp * sums[3] * 0.01f);
    fighter.m_speed += fighter.m_speed * sums[4] * 0.01f;
    fighter.m_dodge += sums[7];
    fighter.m_hit += sums[8];
    fighter.m_antiCriticalWeight += sums[6];
    fighter.m_criticalWeight += sums[5];
}

void Hero::addHeroSkillFixAttr(PVPFightAttr& fighter) const {
    for (int64_t uuid : info.flyUp.skills) {
        const FlyUpSkill* skill = worn<FlyUpSkill>(uuid);
        if (!skill || !skill->row) continue;
        const float values[] = {float(skill->row->attack), float(skill->row->armor), float(skill->row->hp),
                                float(skill->row->speed)};
        // The code for AddHeroAttr is i + 1: 1 attack, 2 armor, 3 HP, 4 speed. Values of 0 or
        // below are skipped.
        for (int i = 0; i < 4; ++i)
            if (values[i] > 0) AddHeroAttr(i + 1, values[i], fighter);
        fighter.m_extraFightPoint += std::max(skill->row->fightPoint, 0);
    }
}

void Hero::addFuWenAttr(PVPFightAttr& fighter) const {
    // A worn rune is known by its item id, the table by its rows' ids, hence this index. If two
    // rows name one item, the first stays.
    static TableCache<std::map<int, const FuWenTableData*>> byWornItem([](auto& map) {
        for (auto [id, row] : FuWenTableData::dataMap) map.try_emplace(row->wornItem, row);
    });
    for (int64_t uuid : info.runes) {
        const FuWen* rune = worn<FuWen>(uuid);
        // With no rune found the iterator is end(), so one test below covers both an empty place
        // and an item without a row.
        const auto found = rune ? byWornItem->find(rune->info.itemId) : byWornItem->end();
        if (found != byWornItem->end()) AddHeroAttr(found->second->kind, found->second->value, fighter);
    }
}

void Hero::addHeroTuPoAttr(PVPFightAttr& fighter) const {
    const bool god = row && row->rarity == 6 && row->heroType == HeroClass::God;
    // A god of rarity 6 takes his step from the rows of another hero, whose id RoleAssist gives;
    // all others use their own.
    const int heroId = god ? RoleAssist::getSSSRGodHeroIdByURGodHeroId(info.itemId) : info.itemId;
    if (const auto* step = RoleAssist::getHeroBeforeTuPoData(heroId, info.tuPoLevel)) addBonuses(step->attributes, fighter);
}

void Hero::addTraining(PVPFightAttr& fighter) const {
    const auto& trained = role<RoleHeroes>().flyUpSpecials;
    const auto found = trained.find(info.uuid);
    if (found == trained.end()) return;
    const Sitem_special& values = found->second;
    const Flyhero_AddData add = RoleAssist::getHeroFlyTotalData(values.attack, values.armor, values.hp, values.speed);
    // Training counts speed in hundredths of the fighter's unit.
    addFour(fighter, add.attack, add.armor, add.hp, add.speed / 100);
    countOn(fighter.m_penetration, add.penetration);
    countOn(fighter.m_penetrationResist, add.penetrationResist);
}

// Those in the holes of his profession, whether he is in the line-up or not.
void Hero::addBooks(PVPFightAttr& fighter) const {
    if (!row) return;
    const auto sums = HoleAssist::GetHoleAttrToHero(role<RoleBooks>(), row->heroType, bag->allBooks);
    for (int kind = 0; kind < std::ssize(sums); ++kind) {
        // Only kinds 0 to 3 land in the four values, while addDoubleDutchAddition is told of every
        // kind, those four included.
        addOneOfFour(fighter, kind, sums[kind]);
        fighter.addDoubleDutchAddition(kind, sums[kind]);
    }
}

// ================================================================ What the hero wears

// Refining red equipment adds to its slot, and something special with every step.
static void addRefining(const Equip& equip, ItemFightAttr& items, PVPFightAttr& fighter) {
    // Equipment without a row gets slot -1; the test below then returns before specials is indexed
    // with it.
    const int slot = equip.row ? equip.row->slot : -1, step = RoleAssist::getHongZhuangJingLianStep(equip.info.refineExp);
    items.addItemJianLianAttr(slot, std::max(RoleAssist::getHongZhuangJingLianAttrValue(slot, step), 0));    // -1: no such row
    if (unsigned(slot) > 3) return;
    // Steps count from 0 and add up: at step 2 the rows 0, 1 and 2 all give their special. With a
    // step below 0 nothing is added.
    for (int i = 0; i <= step; ++i) {
        const auto* row = ZhuangBeiXiuLianAttrTableData::getById(i);
        if (row) addProperty(fighter, row->specials[slot][0], row->specials[slot][1]);
    }
}

void Hero::addWorn(PVPFightAttr& fighter, const std::vector<SuitProperty>& suits) const {
    // Equipment, treasure and weapon are summed here and reach the fighter together at the end.
    // Gems, refining specials and the pet go to him at once.
    ItemFightAttr items;
    for (int64_t uuid : equips) {
        const Equip* equip = worn<Equip>(uuid);
        if (!equip) continue;
        for (int64_t gemId : equip->info.gemHoles.gems)
            if (const Gem* gem = worn<Gem>(gemId); gem && gem->row) addProperty(fighter, gem->row->kind, gem->row->value);
        items.addItemAttr(equip->getAttr());
        addRefining(*equip, items, fighter);
    }
    for (const SuitProperty& bonus : suits) items.addSuitAddition(bonus);
    if (const Treasure* mine = worn<Treasure>(treasure)) {
        items.addItemAttr(mine->getAttr());
        fighter.addTreasureAddition(mine->info.itemId, mine->info.level);
    }
    addPet(fighter);
    if (const ShenBing* weapon = worn<ShenBing>(shenBing)) {
        items.addItemAttr(weapon->getAttr());
        fighter.shenBingBuffAddFightPoint(*weapon);
        fighter.setHurtDiscountAttr(*weapon);
    }
    fighter.addItemFightAttr(items);
}

void Hero::addPet(PVPFightAttr& fighter) const {
    const Pet* mine = worn<Pet>(pet);
    if (!mine || !mine->row) return;
    // Indexes 0 to 5 are attack, armor, HP, speed, penetration and its resistance, each at the
    // pet's level.
    const auto grown = [mine](int i) { return pets::attribute(*mine->row, i, mine->info.level); };
    addFour(fighter, grown(0), grown(1), grown(2), grown(3));
    addFraction(fighter.m_penetration, grown(4));
    addFraction(fighter.m_penetrationResist, grown(5));
    for (const SPetSkill& skill : mine->info.petSkills.skills) PVPServerInterface::petInfluenceAttrOutPvpFight(skill, fighter);
}

// ================================================================ What other heroes add

static LineupBonuses::Helpers sumOf(const RoleItemsAttr& bag, int firstSlot, int lastSlot, LineupBonuses& lineup) {
    LineupBonuses::Helpers sum;
    for (const auto& [uuid, hero] : bag.heroes) {
        if (hero->info.relationSlot < firstSlot || hero->info.relationSlot > lastSlot) continue;
        // This call does not go deeper: a helper holds a slot above 0, so his addRelationAttr
        // returns at once. Letting helpers have helpers would make it endless.
        const PVPFightAttr helper = hero->getPvpFightAttr(true, true, 0, 0, &lineup);
        sum.attack += helper.getAttack();
        sum.armor += helper.getArmor();
        sum.hp += int(helper.m_maxHp);
        addFraction(sum.speed, helper.getSpeed());
    }
    return sum;
}

static void addShare(const LineupBonuses::Helpers& sum, float share, PVPFightAttr& fighter) {
    addFour(fighter, sum.attack * share, sum.armor * share, sum.hp * share, sum.speed * share);
    // One point more for each sum above 0: an attack sum of 5000 with share 0.08 brings 400 and
    // then 1.
    addFour<int>(fighter, sum.attack > 0, sum.armor > 0, sum.hp > 0, sum.speed > 0);
}

void Hero::addRelationAttr(PVPFightAttr& fighter, bool withRelationHeroes, bool withGuardHeroes, LineupBonuses* shared) const {
    if (!inLineup() || inRelation()) return;
    for (const RelationTableData* relation : getRelation()) addBonuses(relation->bonuses, fighter);
    // The relations' own bonuses are in by now; without withRelationHeroes only the helpers'
    // shares are left out.
    if (!withRelationHeroes || !bag) return;
    LineupBonuses own;
    LineupBonuses& lineup = shared ? *shared : own;
    // Slots 1 to 14 hold relation heroes, who give 8 percent of their sum, slots 15 to 18 guards,
    // who give 10.
    addShare(LineupBonuses::once(lineup.relations, [&] { return sumOf(*bag, 1, 14, lineup); }), 0.08f, fighter);
    if (withGuardHeroes) addShare(LineupBonuses::once(lineup.guards, [&] { return sumOf(*bag, 15, 18, lineup); }), 0.1f, fighter);
}

// ================================================================ What the player has reached

static void addBrotherhood(PVPFightAttr& fighter) {
    const Role& player = *Role::self();
    const auto& members = role<RoleBrotherhood>().brothers.members;
    // The bonus needs a role id other than 0 that stands among the members.
    if (!player.roleId || !std::ranges::count(members, player.roleId, &BrothersInfo::Member::roleId)) return;
    const int level = RoleAssist::getPeachGardenMyJieYiLv(player.GetRoleValue(RV_PRESTIGE));
    if (const auto* row = PeachGardenMyLvTableData::getById(level))
        addFour(fighter, row->attack, row->armor, row->hp, row->speed);
}

static void addStatues(PVPFightAttr& fighter) {
    for (const MasterShenXiangInfo& statue : role<RoleMansion>().statues) {
        if (!statue.open) continue;
        // Each open statue adds its own four values, read by the level that its experience has
        // reached.
        const auto values =
            RoleAssist::getShenXiangAttr(statue.id, RoleAssist::getMasterShenXiangLevelByExp(statue.id, statue.exp));
        if (values[0] != -1) addFour(fighter, values[0], values[1], values[2], values[3]);    // -1: no such row
    }
}

static void addPetCollection(PVPFightAttr& fighter) {
    for (auto [id, state] : role<RolePets>().petCollection) {
        const PetCollectTableData* row = state == 1 || state == 2 ? PetCollectTableData::getById(id) : nullptr;
        if (!row) continue;
        // State 2 takes the second bonus in place of the first, not on top of it.
        const std::vector<int>& bonus = state == 1 ? row->firstBonus : row->secondBonus;
        // The list holds kind and value. Kinds 4 to 7 are passed over here, where addProperty
        // would send them to the specials.
        if (bonus.size() >= 2 && (bonus[0] < 4 || bonus[0] > 7)) addProperty(fighter, bonus[0], bonus[1]);
    }
}

static void addCityWarRank(PVPFightAttr& fighter) {
    const auto& resources = role<RoleCityWar>().cityFightResources;
    const auto exp = resources.find(citywar::RankExperience);
    // Without an entry the experience counts as 0, which may still have a rank.
    const auto* rank = CityFightAssist::getFamilyerTitleDataByExp(exp == resources.end() ? 0 : exp->second);
    if (!rank) return;
    // The six are told apart by position alone, so a change of their order in the row has to be
    // followed here.
    const auto& [attack, armor, hp, speed, penetration, penetrationResist] = rank->attributes;
    addFour(fighter, attack, armor, hp, speed);
    addFraction(fighter.m_penetration, penetration);
    addFraction(fighter.m_penetrationResist, penetrationResist);
}

static void addGemMaster(const RoleItemsAttr& bag, PVPFightAttr& fighter) {
    if (const GemMasterTableData* master = gems::masterAt(bag.GetAllGemLevel()))
        for (auto [kind, value] : master->attributes) addOneOfFour(fighter, kind, value);
}

void Hero::addPlayersBonuses(PVPFightAttr& fighter) const {
    const RoleMansion& mansion = role<RoleMansion>();
    if (inLineup())
        for (auto [kind, value] : RoleAssist::GetZhanQiTotlePropVal(mansion.warFlag.exp)) addOneOfFour(fighter, kind, value);
    // The one bonus here that a helper outside the line-up gets as well, so it also flows into the
    // share that he gives.
    if (inLineup() || inRelation()) addBrotherhood(fighter);
    if (!inLineup()) return;
    if (const auto* level = mansion.level >= 1 ? ZhuGongLevelTableData::getById(mansion.level) : nullptr)
        addFour(fighter, level->attack, level->armor, level->hp, level->speed);
    addStatues(fighter);
    fighter.addMasterShenXiangAddition(mansion.statues);
    addPetCollection(fighter);
    addCityWarRank(fighter);
    if (bag) addGemMaster(*bag, fighter);
}

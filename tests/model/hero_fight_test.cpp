// What a hero is worth in a fight, source by source.
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleBooks.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/RolePets.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"

#include <functional>

namespace {

// Attack, armor, HP, speed.
using Four = std::array<float, 4>;
Four fourOf(const PVPFightAttr& f) { return {float(f.m_attack), float(f.m_armor), float(f.m_maxHp), f.m_speed}; }

// Hero 1001 at level 10 has 201, 101, 2001 and 26, each with 1 for having no star.
struct HeroFight : Model {
    HeroFight() { begin(); }
    // Sources calls this again before each case. Tables and role are reached through statics, so
    // the rows and items of one source would otherwise count in the next. The row of hero 1001 has
    // to be written after the clearing.
    void begin() {
        Role::delSelf();
        for (TableInfo* table : TableInfo::all()) table->clear();
        row<HeroTableData>(1001) = {.id = 1001,
                                    .baseAttack = 100,
                                    .baseArmor = 50,
                                    .baseHp = 1000,
                                    .baseSpeed = 20,
                                    .attackGrowth = 10,
                                    .armorGrowth = 5,
                                    .hpGrowth = 100,
                                    .speedGrowth = 0.5,
                                    .rarity = 4,
                                    .heroType = 2};
    }
    Hero& hero(uint8_t place = 1) { return add<Hero>({.itemId = 1001, .level = 10, .fightPos = place}); }
};

}    // namespace

TEST_F(HeroFight, StartsWithLevelAwakeningAndStar) {
    const HeroTableData& hero = row<HeroTableData>(1001);
    row<HeroJueXingTableData>(1) = {
        .id = 1, .heroId = 1001, .level = 2, .attackPercent = 55, .speedPercent = 10, .pvpSkill = 33, .fightPoint = 70};
    // The row is his star and index 4 agrees with his rarity.
    row<HeroStarTableData>(5).bonus[4] = {7, 8, 9, 10};
    PVPFightAttr plain, grown;
    plain.initPVPDataFromHeroTableData(hero, 10, 0, 1, nullptr);
    EXPECT_EQ(fourOf(plain), (Four{201, 101, 2001, 26}));
    // The base leaves out the star's 1, so codes that add a percentage work on 200 rather than
    // 201.
    EXPECT_EQ(plain.m_baseAttack, 200);
    grown.initPVPDataFromHeroTableData(hero, 10, 5, 2, nullptr);
    // Speed is 20 + 5 x 1.1 + 10 = 35.5. Armor and HP have no percentage here and gain just the
    // star's 8 and 9.
    EXPECT_EQ(fourOf(grown), (Four{262, 108, 2009, 35.5}));    // 100 + 155 + 7: only what levels add is raised
    EXPECT_EQ(grown.m_skillId, 33);
    EXPECT_EQ(grown.m_extraFightPoint, 70);
}

// Of 10, or of 10 percent of what level and awakening gave him.
TEST_F(HeroFight, EachCodeChangesItsOwnValue) {
    // The last enumerator counts the others and sizes the array, so a new value has to go before
    // it, and into valuesOf at the same place.
    enum Value { Attack, Armor, Hp, Speed, Critical, AntiCritical, Dodge, Hit, CriticalDamage, Skill, values };
    const auto valuesOf = [](const PVPFightAttr& f) {
        return std::array<float, values>{float(f.m_attack),        float(f.m_armor),       float(f.m_maxHp), f.m_speed,
                                         f.m_criticalWeight,       f.m_antiCriticalWeight, f.m_dodge,        f.m_hit,
                                         f.m_criticalDamageFactor, f.m_skillWeight};
    };
    // Codes 13 to 16 take their percentage from the base: 10 percent of 200 is 20, of 500 is 50. A
    // code that isn't listed has to leave all ten values alone.
    const std::map<int, std::pair<Value, float>> changes = {
        {1, {Attack, 10}},       {2, {Armor, 10}},  {3, {Hp, 10}},     {4, {Speed, 10}},          {5, {Critical, 10}},
        {6, {AntiCritical, 10}}, {7, {Dodge, 10}},  {8, {Hit, 10}},    {9, {CriticalDamage, 10}}, {13, {Attack, 20}},
        {14, {Armor, 30}},       {15, {Hp, 40}},    {16, {Speed, 50}}, {17, {Skill, 10}},         {26, {Attack, 10}},
        {27, {Armor, 10}},       {28, {Hp, 10}},    {29, {Speed, 10}},    // for his type, which is 2
        {34, {Attack, 10}},      {35, {Armor, 10}}, {36, {Hp, 10}},    {37, {Speed, 10}}};
    // He needs a place in the line-up, or 34 to 37 would add nothing.
    const Hero& he = hero();
    for (int code = 0; code <= 40; ++code) {
        PVPFightAttr f;
        // Four different bases let a percentage taken from the wrong one show up in the result.
        f.m_baseAttack = 200;
        f.m_baseArmor = 300;
        f.m_baseMaxHp = 400;
        f.m_baseSpeed = 500;
        auto expected = valuesOf(f);
        if (const auto change = changes.find(code); change != changes.end())
            expected[change->second.first] += change->second.second;
        he.AddHeroAttr(code, 10, f);
        EXPECT_EQ(valuesOf(f), expected) << code;
    }
}

// What each source adds to a hero in the line-up, and to one outside.
TEST_F(HeroFight, Sources) {
    const Four none{};
    struct Source {
        const char* name;
        Four placed, free;
        std::function<void(Hero&)> set;
    };
    // The pointer is there to let T be deduced and is null in each call. The item learns its owner
    // here, and the id returned goes into the hero's own slot, so both sides name each other.
    const auto wear = [this]<class T>(Hero& hero, T*, ROLE_ITEM_INFO info) {
        info.ownerUuid = hero.info.uuid;
        return add<T>(info).info.uuid;
    };
    const Source sources[] = {
        {"equipment, its suit, its gem and its refining",
         {66, 0, 0, 4},
         {66, 0, 0, 4},
         [&](Hero& hero) {
             row<EquipTableData>(200) = {.id = 200, .baseValue = 20, .suit = 3};
             row<EquipTableData>(201) = {.id = 201, .slot = 1, .baseValue = 20, .suit = 3};
             // Two pieces of suit 3 reach the first bonus, 50 percent on attack, but not the 900.
             // It raises what the equipment gives and not the hero's own 201.
             row<SuitTableData>(3).bonuses = {{{{0, 50}}, {{0, 900}}, {}}};
             // The 2.9 is cut to 2 and isn't raised by the suit: 64.5 + 2 = 66.5 ends as 66, where
             // 2.9 would have made it 67.
             row<GemTableData>(240) = {.id = 240, .kind = 0, .value = 2.9};
             row<ZhuangBeiXiuLianTableData>(1).exp = 10;
             row<ZhuangBeiXiuLianTableData>(2).exp = 20;
             // An experience of 10 reaches row 1 and falls short of the 20 for row 2. The piece in
             // slot 0 takes the 3, and of the specials the first counts: 4 more speed, without the
             // 90.
             row<ZhuangBeiXiuLianAttrTableData>(1) = {.id = 1, .values = {3, 9, 9, 9}, .specials = {{{3, 4}, {3, 90}}}};
             row<ZhuangBeiXiuLianAttrTableData>(0).specials[0] = {8, 5};
             const int64_t gem = add<Gem>({.itemId = 240}).info.uuid;
             hero.equips[0] = wear(hero, (Equip*)nullptr, {.itemId = 200, .refineExp = 10, .gemHoles = {{gem}}});
             hero.equips[1] = wear(hero, (Equip*)nullptr, {.itemId = 201});
         }},    // (20 + 20 + 3) x 1.5 is 64.5, and 2 from the gem
        {"treasure",
         {30, 0, 0, 5},
         {30, 0, 0, 5},
         [&](Hero& hero) {
             row<TreasureTableData>(500) = {.id = 500, .attack = 30};
             // Level 1 brings the first addition, 5.5 speed cut to 5. The second waits for level
             // 2, and the third is reached but negative, so attack stays at 30.
             row<TreasureAdditionTableData>(500).additions = {{1, 3, 5.5}, {2, 0, 1000}, {1, 0, -9}};
             hero.treasure = wear(hero, (Treasure*)nullptr, {.itemId = 500, .level = 1});
         }},
        {"divine weapon",
         {30, 0, 0, 0},
         {30, 0, 0, 0},
         [&](Hero& hero) {
             row<ShenBingTableData>(400) = {.id = 400, .attack = 30};
             hero.shenBing = wear(hero, (ShenBing*)nullptr, {.itemId = 400, .level = 1});
         }},
        {"pet",
         {12, 0, 0, 2.5},
         {12, 0, 0, 2.5},
         [&](Hero& hero) {
             // Growth is counted for all 3 levels: 2.25 + 3 x 3.3 = 12.15 is cut to 12, while
             // speed keeps its fraction, 0.5 + 3 x 0.6666667 = 2.5.
             row<PetTableData>(600) = {.id = 600, .base = {2.25, 0, 0, 0.5}, .growth = {3.3, 0, 0, 0.6666667}};
             row<PvpPetSkillTableData>(1) = {
                 .id = 1, .kind = 23, .parameters = {0, 0, 500, 100, 9}};    // 800 thousandths are nothing whole
             hero.pet = wear(hero, (Pet*)nullptr, {.itemId = 600, .level = 3, .petSkills = {{{.skillId = 1, .level = 3}}}});
         }},
        {"rune",
         {0, 20, 0, 0},
         {0, 20, 0, 0},
         [&](Hero& hero) {
             // The rune is found by its worn item, 701, not by the row's 700. Kind 14 works like
             // code 14: 20 percent of 100 armor.
             row<FuWenTableData>(700) = {
                 .id = 700, .kind = 14, .value = 20, .wornItem = 701};    // percent of what the level gave
             hero.info.runes = {wear(hero, (FuWen*)nullptr, {.itemId = 701})};
         }},
        {"fly-up",
         {566, 10, 100, 1.3f},
         {41, 10, 100, 1.3f},
         [&](Hero& hero) {
             // Being at class 1 means that the first class is complete: both its stars count, and
             // star 1 is the one lit in the second class. That makes 10 + 20 = 30 and leaves out
             // the 40.
             row<HeroFlyUpTableData>(1) = {
                 .id = 1, .heroId = 1001, .flyUpClass = 1, .percent = 5, .stars = {{1, 0, 0, 1, 10}, {2, 0, 0, 34, 500}}};
             row<HeroFlyUpTableData>(2) = {
                 .id = 2, .heroId = 1001, .flyUpClass = 2, .stars = {{1, 0, 0, 1, 20}, {2, 0, 0, 1, 40}}};
             // The 5 armor joins before the percentage: (101 + 5) x 1.05 = 111.3, a gain of 10.
             // The negative HP is dropped: 2001 x 1.05 = 2101.05 gains 100, where 1998 would gain
             // 96.
             row<PvpFlyUpSkillTableData>(800) = {.id = 800, .fightPoint = 5, .armor = 5, .hp = -3};
             hero.info.flyUp = {.star = 1, .flyUpClass = 1, .skills = {wear(hero, (FlyUpSkill*)nullptr, {.itemId = 800})}};
         }},    // (201 + 30) x 1.05 is 242.55; code 34 is for the line-up: (201 + 30 + 500) x 1.05
        {"awakening and break-through",
         {1010, 5, 0, 0},
         {10, 5, 0, 0},
         [&](Hero& hero) {
             // This row is in force though no awakening level is set here. Code 34 gives its 1000
             // to the placed hero alone.
             row<HeroJueXingTableData>(1) = {.id = 1, .heroId = 1001, .level = 1, .attributes = {{1, 10}, {34, 1000}}};
             // Of the two codes at stage 2, 27 is for his type, while 19 leaves the four values of
             // a type 2 hero as they were.
             row<HeroBeforeTuPoTableData>(1) = {.id = 1, .heroId = 1001, .stage = 2, .attributes = {{27, 5}, {19, 500}}};
             hero.info.tuPoLevel = 2;
         }},
        {"training",
         {11, 0, 0, 2},
         {11, 0, 0, 2},
         [](Hero& hero) { role<RoleHeroes>().flyUpSpecials[hero.info.uuid] = {.attack = 11, .speed = 299}; }},
        {"artifact",
         {6, 0, 0, 0},
         {6, 0, 0, 0},
         [](Hero&) {
             row<ShenQiLevelTableData>(3).attack = 5;
             row<ShenQiJingLianTableData>(2).attack = 1.3f;
             role<RoleEquipment>().artifact.level = 3;
             role<RoleEquipment>().artifact.refineLevel = 2;
         }},
        {"skill stars",
         {10, 0, 0, 0},
         {10, 0, 0, 0},
         [&](Hero&) {
             // Two stars are lit, so the first two entries add up, 4 + 6, and the third stays out.
             row<PveSkillStarTableData>(4).stars = {{1, 4}, {1, 6}, {1, 100}};
             player.bag.skillStars[4] = 2;
         }},
        {"title and head",
         {15, 0, 0, 0},
         none,
         [](Hero&) {
             row<ChengHaoTableData>(7).bonuses = {{1, 5}};
             row<RoleHeadTableData>(8).unlockAttrs = {{1, 10}};
             // Title and head are both held twice, yet each counts once: 5 + 10 = 15.
             role<RoleAppearance>().titles = {{.frameId = 7}, {.frameId = 7}};
             role<RoleAppearance>().unlockedHeads = {8, 8};
         }},
        {"science",
         {20, 0, 0, 0},
         none,
         [](Hero&) {
             // Science 1 stands at 3, which picks this row and in it the first entry for 1; the
             // later 99 is passed over. The 10 is a percentage: 10 percent of 200 is 20.
             row<FamilyKeJiTableData>(3).sciences = {{2, 50}, {1, 10}, {1, 99}};
             role<RoleGuild>().guildSciences = {{1, 3}};
         }},
        {"war flag, mansion and statue",
         {41, 2, 0, 0},
         none,
         [](Hero&) {
             // The flag's experience of 10 is used up by level 1, so level 2 with its 500 isn't
             // reached. With 10 from the mansion and 1.9 from the statue, attack gains 41.
             row<ZhanQiTableData>(1).levels = {{1, 10, 0, 30}, {2, 10, 0, 500}};
             row<ZhuGongLevelTableData>(2).attack = 10;
             row<MasterShenXiangTableData>(1) = {.id = 1, .statue = 5, .level = 1, .exp = 3, .attributes = {1.9f, 2, 0, 0}};
             RoleMansion& mansion = role<RoleMansion>();
             mansion.warFlag.exp = 10;
             mansion.level = 2;
             // Statue 5 counts once, from the entry whose flag is true, or armor would gain 4
             // instead of 2. Statue 6 has no row and adds nothing.
             mansion.statues = {{5, true, 3}, {5, false, 3}, {6, true, 3}};
         }},
        {"brotherhood",
         {0, 0, 70, 0},
         none,
         [&](Hero&) {
             for (int level : {0, 1}) row<PeachGardenMyLvTableData>(level).hp = 70;
             role<RoleBrotherhood>().brothers.members[2].roleId = player.roleId = 12;
         }},
        {"pets collected",
         {6, 0, 0, 0},
         none,
         [](Hero&) {
             row<PetCollectTableData>(1) = {.id = 1, .firstBonus = {0, 6}, .secondBonus = {0, 60}};
             // Entry 1 is at its first stage and brings 6 without the 60; entry 2 has no row and
             // is passed over.
             role<RolePets>().petCollection = {{1, 1}, {2, 2}};
         }},
        {"city war",
         {0, 0, 0, 7},
         none,
         [](Hero&) {
             row<CityFightTitleLvTableData>(2) = {.id = 2, .experience = 50, .attributes = {0, 0, 0, 7}};
             // Just what row 2 asks for: reaching the experience exactly is enough.
             role<RoleCityWar>().cityFightResources[107] = 50;
         }},
        {"gem master",
         {3, 0, 0, 0},
         none,
         [](Hero&) {
             row<GemMasterTableData>(0).attributes = {{0, 3}};
             row<GemMasterTableData>(1) = {.id = 1, .need = 10, .attributes = {{0, 500}}};
         }},
    };
    for (const Source& source : sources) {
        SCOPED_TRACE(source.name);
        for (int place : {1, 0}) {
            // This has to come before hero() and the setup, as it clears the rows they write and
            // rely on.
            begin();
            Hero& one = hero(uint8_t(place));
            source.set(one);
            Four more = fourOf(one.getPvpFightAttr());
            for (int i = 0; i < 4; ++i) more[i] -= Four{201, 101, 2001, 26}[i];
            const Four& expected = place ? source.placed : source.free;
            // Speed isn't cut to a whole number, so the difference of two floats needs a
            // tolerance.
            for (int i = 0; i < 4; ++i) EXPECT_NEAR(more[i], expected[i], 1e-4) << "value " << i << ", place " << place;
        }
    }
}

// Assistants add 8 percent of what they are worth themselves, guards 10, each 1 more.
TEST_F(HeroFight, HelpersAddAShare) {
    Hero &first = hero(1), &second = hero(2);
    // The relation slot tells helpers apart: 3 makes an assistant, 15 a guard.
    Hero& assistant = add<Hero>({.itemId = 1001, .level = 10, .relationSlot = 3});
    Hero& guard = add<Hero>({.itemId = 1001, .level = 20, .relationSlot = 15});
    // One partner present is enough: 1002 is missing, but 1001 is there. Row 2 asks for one level
    // more than he has, and row 3 finds no partner, so attack gains 100 and not 5000.
    row<RelationTableData>(1) = {.id = 1, .heroId = 1001, .partners = {1002, 1001}, .bonuses = {{1, 100}}, .level = 10};
    row<RelationTableData>(2) = {.id = 2, .heroId = 1001, .partners = {1001}, .bonuses = {{1, 5000}}, .level = 11};
    row<RelationTableData>(3) = {.id = 3, .heroId = 1001, .partners = {1002}, .bonuses = {{1, 5000}}, .level = 1};
    // The second flag alone brings no guards: without assistants there is just his 201 and the
    // relation's 100.
    EXPECT_EQ(fourOf(first.getPvpFightAttr(false, true)), (Four{301, 101, 2001, 26}));
    EXPECT_EQ(fourOf(first.getPvpFightAttr(true, false)), (Four{318, 110, 2162, 29.08f}));    // 201 x 0.08 = 16.08
    // The guard comes on top of the uncut sum: 301 + 16.08 + 1 = 318.08, then 30.1 + 1 more makes
    // 349.18.
    EXPECT_EQ(fourOf(first.getPvpFightAttr(true, true)), (Four{349, 126, 2463, 33.18f}));     // 301, 151, 3001, 31
    // The relation's 100 doesn't reach the assistant, so it can't raise the share either.
    EXPECT_EQ(fourOf(assistant.getPvpFightAttr()), (Four{201, 101, 2001, 26}));
    EXPECT_TRUE(guard.getRelation().empty());

    // The line-up is worth what its heroes are, though the total asks each assistant only once.
    const int total = RoleAssist::calculateFightPoint(player.bag, true, true);
    EXPECT_EQ(total, RoleAssist::calculateFightPoint_Hero_PvP(first) + RoleAssist::calculateFightPoint_Hero_PvP(second));
    // Attack counts 2, armor 6, speed 4 and HP 0.4, cut to whole numbers for each hero: 2 x 793 +
    // 985 = 2571, twice.
    EXPECT_EQ(total, 2 * (2 * (349 + 3 * 126 + 2 * 33) + 985));    // 2463 x 0.4 = 985.2
}

TEST_F(HeroFight, BooksTeachTheirOwnProfession) {
    // A hole at level 0 allows a book level of 3, so the books at 9 count as 3 and read values[2].
    row<HoleLevelTableData>(1).maxLevels = {3};
    protocol::HoleDBBlob& shelf = role<RoleBooks>();
    for (const int profession : {1, 2}) {
        for (int kind = 0; kind < 8; ++kind) {
            const int id = 900 + 10 * profession + kind, hole = 1 + 6 * profession + kind;
            row<DoubleDutchTableData>(id) = {.id = id, .attribute = kind, .colour = 5};
            // The hero is of type 2. Books of the other profession are worth a hundred times as
            // much, so even one of them would stand out.
            row<DoubleDutchLevelAttributeTableData>(id).values[2] = float((kind + 1) * (profession == 2 ? 10 : 1000));
            shelf.groups[profession].holes[hole] = {hole, 0, true, true, add<DoubleDutch>({.itemId = id, .level = 9}).info.uuid};
        }
    }
    const PVPFightAttr fighter = hero(0).getPvpFightAttr();
    EXPECT_EQ(fourOf(fighter), (Four{211, 121, 2031, 66}));
    // Books count in thousandths: kind 4 has 50, which is 5 percent, and kind 5 has 60, which is
    // 0.06 as a share.
    EXPECT_FLOAT_EQ(fighter.m_criticalWeight, 5);    // in per cent, as skill; the other two are shares
    EXPECT_FLOAT_EQ(fighter.m_dodge, 0.06f);
    EXPECT_FLOAT_EQ(fighter.m_hit, 0.07f);
    EXPECT_FLOAT_EQ(fighter.m_skillWeight, 8);
}

// His better form gives him strength, but doesn't show.
TEST_F(HeroFight, CountsForTheLineupAsWhatHeLooksLike) {
    // This form differs from 1001 in rarity and shares its type 0. The bonus below still arrives,
    // as the line-up counts the shown 1001.
    row<HeroTableData>(1005) = {.id = 1005, .rarity = 5, .heroType = 0};
    row<HeroZhenRongBuffTableData>(1) = {.id = 1, .subject = 4, .pveBonuses = {{6, 0.25f}}};
    for (int type = 0; type < 4; ++type) {
        const int id = 1001 + type;
        row<HeroJobTableData>(id), row<HeroTableData>(id) = {.id = id, .rarity = 4, .heroType = type};
        add<Hero>({.itemId = id, .fightPos = uint8_t(1 + type), .qianZhi = {{id}, {0}}});
    }
    row<HeroJobTableData>(1005);
    Hero& first = *player.bag.heroes.begin()->second;
    first.info.qianZhi = {{1001, 1005}, {0, 0}};
    float speed = 0, range = 0, damage = 0;
    first.getPVEAttaributeQianZiAdd(speed, range, damage);
    // The bonus comes back as a factor, 1 + 0.25, though damage goes in as 0.
    EXPECT_EQ(damage, 1.25f);
}

TEST_F(HeroFight, VariantsAndRelations) {
    row<HeroTableData>(1002) = {.id = 1002, .aptitude = 7, .baseAttack = 1000, .rarity = 5, .soulForging = {1, 2}};
    row<HeroTableData>(1003) = {.id = 1003, .aptitude = 5, .rarity = 5};
    row<HeroZhuHunTableData>(1).attributes = {{1, 10}};
    row<HeroZhuHunTableData>(2).attributes = {{1, 100}};
    Hero& one = hero(0);
    one.info.qianZhi = {{1001, 1003, 1002, 4711}, {0}};
    // 1003 and 1002 are equally rare, and the one listed first wins; the order is turned round
    // below to make it 1002. 4711 has no row and is passed over.
    EXPECT_EQ(one.getMaxQianZhiHeroId(), 1003);
    one.info.qianZhi = {{1001, 1002, 1003, 4711}, {0}};
    // The list of levels is shorter than that of the forms and grows, with zeros, up to the place
    // of 1002.
    one.setQianZhiHeroZhuHunLevel(1002, 1);
    EXPECT_EQ(one.info.qianZhi.levels, (std::vector<int>{0, 1}));
    EXPECT_EQ(one.getHeroZiZhi(), 12);
    const PVPFightAttr fighter = one.getPvpFightAttr();    // fights as the rarest, and looks like himself
    // 1000, 1 for the star and 10: forging level 1 takes the first row of 1002's list, and not the
    // second with its 100.
    EXPECT_EQ(fighter.m_attack, 1011);
    EXPECT_EQ(std::pair(fighter.m_heroId, fighter.m_showHeroId), std::pair(1002, 1001));

    // His divine weapon is enough for a relation, but not without partners.
    row<ItemTableData>(400).type = 17;
    row<RelationTableData>(1) = {.id = 1, .heroId = 1001, .partners = {400}};
    one.shenBing = add<ShenBing>({.itemId = 400, .ownerUuid = one.info.uuid}).info.uuid;
    EXPECT_TRUE(one.getRelation().empty());
    // A hero in the line-up is what was lacking, even though the relation names just the weapon.
    hero(1);
    EXPECT_EQ(one.getRelation().size(), 1u);
}

TEST_F(HeroFight, TheSoulOfEquipmentGrowsByGates) {
    row<EquipTableData>(200) = {.id = 200, .slot = 2, .suit = 1};
    row<ItemTableData>(200) = {.id = 200, .type = 1, .quality = 6};
    Hero& one = hero();
    add<Equip>({.itemId = 200, .ownerUuid = one.info.uuid});
    const auto soul = [](int id, int level, int need, int value) {
        row<EquipSoulTableData>(id) = {.id = id, .slot = 2, .level = level, .need = need, .attribute = 2, .value = value};
    };
    // A single piece meets a need of 1 but not of 2, so the gates at 4, 8 and 9 are passed and the
    // one at 10 isn't.
    soul(1, 4, 1, 10), soul(2, 8, 1, 20), soul(3, 9, 1, 30), soul(4, 10, 2, 40);
    EXPECT_EQ(Hero::GetEquipSoulValueByType(2), 0);    // not opened
    role<RoleEquipment>().weaponSoulOpen[2] = true;
    EXPECT_EQ(Hero::GetEquipSoulValueByType(2), 30);    // the last that is reached, not the sum
    EXPECT_EQ(Hero::GetEquipSoulValueByType(1), 0);
    row<EquipSoulTableData>(1).need = 2;
    EXPECT_EQ(Hero::GetEquipSoulValueByType(2), 0);    // the higher ones open only after it
    // A stored 5 counts as past the gate at 4, whatever that needs now. 8 and 9 are then met by
    // their own need, and 10 still isn't.
    player.SetRoleValue(ROLE_ATTR_VALUES{RV_WEAPON_SOUL + 2}, 5);
    EXPECT_EQ(Hero::GetEquipSoulValueByType(2), 30);
}

TEST_F(HeroFight, Points) {
    FightValues v{.attack = 100, .armor = 50, .speed = 10, .hp = 1000};
    // 100 x 2 + 50 x 6 + 10 x 4 + 1000 x 0.4.
    EXPECT_EQ(RoleAssist::calculateFightPoint_Hero_By_Value(v), 940);
    v = {.penetration = 3,
         .penetrationResist = 4,
         .hit = 0.5,
         .dodge = 0.25,
         .critical = 1.5,
         .antiCritical = 2,
         .criticalDamage = 1,
         .skill = 0.5,
         .awakening = 4,
         .awakeningPoints = 50,
         .extraPoints = 7.5};
    // Hit and dodge count 80000 per whole, so 0.5 makes 40000. Awakening counts from its second
    // level, (4 - 1) x 50 = 150, and the extra 7.5 is cut to 7.
    EXPECT_EQ(RoleAssist::calculateFightPoint_Hero_By_Value(v), 14 + 40000 + 20000 + 1200 + 1600 + 63000 + 400 + 150 + 7);
    HeroTableData& own = row<HeroTableData>(1001);
    // These equal the values in v, so their terms cancel out. The row's 10 awakening points below
    // take the place of the 50 in v: 3 x 10 = 30.
    own.hit = 0.5, own.dodge = 0.25, own.criticalWeight = 1.5, own.antiCriticalWeight = 2, own.criticalDamageFactor = 1,
    own.skillWeight = 0.5;
    own.awakeningFightPoints = 10;
    EXPECT_EQ(RoleAssist::calculateFightPoint_Hero_By_ValueAndHeroId(1001, v), 14 + 30 + 7);    // only what is above his own
    EXPECT_EQ(RoleAssist::calculateFightPoint_Hero_By_ValueAndHeroId(4711, v), 0);
}

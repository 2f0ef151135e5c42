// What heroes wear: equipment, jewels, treasures, divine weapons.
#include "tests/model/Model.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/TreasureRules.h"

namespace {

// Equipment 200 of quality 4 and grade 7, which gives 40 of the first kind, and 60 more at level 2.
struct Worn : Model {
    Worn() {
        row<ItemTableData>(200) = {.id = 200, .type = 1, .quality = 4};
        row<EquipTableData>(200) = {.id = 200, .baseValue = 40, .equipGrade = 7};
        // The strength class is quality times 100 plus grade, 4 * 100 + 7. Each row holds the
        // total gain at its level, not the step from the level before.
        row<EquipLvTableData>(1) = {.strengthClass = 407, .level = 1, .money = 100, .attack = 30, .armor = 5, .speed = 4.5};
        row<EquipLvTableData>(2) = {.strengthClass = 407, .level = 2, .money = 200, .attack = 60, .armor = 9, .speed = 7.25};
        row<EquipLvTableData>(3) = {.strengthClass = 407, .level = 3, .money = 300, .attack = 95, .armor = 9, .speed = 11};
        row<EquipLvTableData>(4) = {
            .strengthClass = 407, .level = 2, .money = 999, .attack = 999};    // the first row of a level counts
    }
};

}    // namespace

TEST_F(Worn, PromotionRaisesAllButTheStars) {
    // The steps are percentages, and exp is what reaches them: 10 reaches the first, which adds a
    // tenth to attack, while the second waits for 99.
    row<SuitPromotionTableData>(200).steps = {{.exp = 10, .attack = 10, .armor = 50}, {.exp = 99, .attack = 80}};
    // Stars depend on this cap, found by the same key of quality and grade as the strength class.
    row<EquipQualityTableData>(407).starCap = 5;
    row<ItemStarTableData>(1).exp[0] = 100;
    row<ItemStarTableData>(1).bonus[0] = {50, 7, 7, 7};
    row<JewelTableData>(300) = {.id = 300, .kind = 0, .value = 20};
    row<JewelTableData>(301) = {.id = 301, .kind = 3, .value = 6};
    Equip& equip = add<Equip>({.itemId = 200, .level = 2, .exp = 10, .starExp = 100});
    EXPECT_EQ(equip.getAttack(), 160);    // 40 + 60, a tenth more, and the star
    // A jewel is tied in from both sides: the socket holds the jewel's uuid, and the jewel names
    // the equipment as its owner.
    equip.jewels[0] = add<Jewel>({.itemId = 300, .ownerUuid = equip.info.uuid}).info.uuid;
    equip.jewels[3] = add<Jewel>({.itemId = 301, .ownerUuid = equip.info.uuid}).info.uuid;
    // The jewel's 20 is raised by the promotion, the star's 50 isn't: (40 + 60 + 20) * 1.1 + 50 =
    // 182.
    EXPECT_EQ(equip.getAttack(), 182);
    // Only the jewel of kind 3 gives speed. Neither the level's 7.25 nor the star's 7 counts,
    // because this equipment's own attribute is attack.
    EXPECT_EQ(equip.getSpeed(), 6);
    // One short of the first step, so the tenth falls away: 120 + 50 = 170.
    equip.info.exp = 9;
    EXPECT_EQ(equip.getAttack(), 170);
}

TEST_F(Worn, StrengtheningAndItsRefund) {
    Equip& equip = add<Equip>({.itemId = 200, .level = 2, .starExp = 150});
    // The gain is the next level's row less the current one: 95 - 60 = 35 for attack and 11 - 7.25
    // = 3.75 for speed. Attribute 4 has no value in the rows and gives 0.
    for (auto [attribute, more] : {std::pair{0, 35.f}, {1, 0.f}, {3, 3.75f}, {4, 0.f}}) {
        equip.row->attribute = attribute;
        EXPECT_EQ(equip.getLevelUpAttrAddValue(), more) << attribute;
    }
    // The refund adds up the money of the levels below the present one: nothing at 1, 100 at 2,
    // 100 + 200 at 3. Level 9 gets 600, since the sum simply finds no more rows after the third.
    for (auto [level, gold] : {std::pair{1, 0}, {2, 100}, {3, 300}, {9, 600}}) {
        equip.info.level = level;
        EXPECT_EQ(equip.CalculateReturnGold(), gold) << level;
    }
    EXPECT_EQ(equip.CalculateReturnXingshi(), 150);
    // The settings are percentages, and without them everything comes back. The level is still 9
    // from the loop: half of 600 is 300, and three quarters of 150 is 112.5, cut to 112.
    row<ConfigIntTableData>(1) = {.id = 1, .name = "equip_return_jinbi_xishu", .value = "50"};
    row<ConfigIntTableData>(2) = {.id = 2, .name = "equip_return_xingshi_xishu", .value = "75"};
    EXPECT_EQ(equip.CalculateReturnGold(), 300);
    EXPECT_EQ(equip.CalculateReturnXingshi(), 112);    // whole stones
    EXPECT_EQ(equip.getLevelUpAttrAddValue(), 0);
    // Comparing the whole log shows that only the failed search for level 9 is reported; the
    // refunds at the same level say nothing.
    EXPECT_EQ(device.lines, std::vector<std::string>{"getCurrentEquipLvData failed! 9"});
}

TEST_F(Worn, GemSockets) {
    Equip& equip = add<Equip>({.itemId = 200});
    // One socket for each quality above 3, but no more than three.
    for (auto [quality, sockets] : {std::pair{3, 0}, {4, 1}, {5, 2}, {6, 3}, {7, 3}}) {
        equip.itemRow->quality = quality;
        EXPECT_EQ(equip.getEquipHoleCountByQuality(), sockets);
    }
    equip.row->slot = 2;
    // Sockets count from 0, so 3 is beyond the last one and gives -1. Slot 4 takes no gems at all,
    // not even in the first socket.
    EXPECT_EQ(equip.getEquipCanGemType(1), 9);
    EXPECT_EQ(equip.getEquipCanGemType(3), -1);
    equip.row->slot = 4;
    EXPECT_EQ(equip.getEquipCanGemType(0), -1);
}

// Stages from level 0, 10 and 20; three stages of forging with 2, 4 and 1 inscriptions.
TEST_F(Worn, WeaponAddsStagesAwakeningAndForging) {
    // Each pair is the level from which a stage holds and the row that describes it: level 9 is
    // still in row 1, level 10 is in row 2.
    row<ShenBingTableData>(400) = {
        .id = 400, .attack = 100, .armor = 50, .speed = 3, .stages = {{0, 1}, {10, 2}, {20, 3}}, .decomposition = 7};
    row<ShenBingJieTableData>(1) = {
        .id = 1, .stars = {{1, 5, 1, 10}, {9, 5, 1, 20}}, .itemId = 77, .itemCount = 2, .attributes = {{1, 1000}}};
    row<ShenBingJieTableData>(2) = {
        .id = 2, .stars = {{2, 5, 2, 4}, {3, 6, 2, 8}}, .itemId = 78, .itemCount = 2, .attributes = {{4, 2.5}}};
    // No case reaches level 20, so the 5000s of this row would show at once if a later stage were
    // counted.
    row<ShenBingJieTableData>(3) = {.id = 3, .stars = {{0, 9, 1, 5000}}, .attributes = {{1, 5000}}};
    // Kinds 13 and 16 are percentages on attack and speed. They hold from awakening 2, so the
    // weapons with awakening 1 get nothing from them.
    row<ShenBingJueXingTableData>(1) = {.id = 1, .weaponId = 400, .level = 2, .additions = {{13, 50}, {16, 100}, {1, 9}}};
    const auto forging = [](int stage, std::vector<LightInscriptionCost> lit) {
        // The stage number is also the amount of item 80 that the stage costs, so what comes back
        // after stage 3 is 1 + 2 + 3 = 6.
        row<ShenBingForgingTableData>(stage) = {
            .id = stage, .weaponId = 400, .stage = stage, .costs = {{3, 80, stage, 0}, {1, 400, 1, 0}}, .inscriptions = lit};
    };
    forging(1, {{1, 81, 1, 1, 1}, {2, 81, 1, 3, 1}});
    // The amounts grow tenfold from stage to stage, so each digit of a sum tells which stage it
    // comes from.
    forging(2, {{1, 81, 10, 1, 10}, {2, 81, 10, 2, 10}, {3, 81, 10, 1, 10}, {4, 81, 10, 4, 10}});
    forging(3, {{1, 81, 100, 1, 100}});

    struct Case {
        int level, stars, awakening, stage, lit;
        float attack, armor, hp, speed;
        int souls, inscriptions;
    };
    // The second case: the stages give 100 + 10 + 20 = 130 attack, awakening makes it 195, and the
    // lit inscription adds its 1 after the percentage, which makes 196. Speed is (3 + 2.5) * 2 =
    // 11. In the third case, 130 and the inscriptions' 1 and 10 make 141.
    for (const Case& c : {
             Case{10, 2, 1, 0, 0, 130, 54, 0, 5.5, 15, 0},    // all of the first stage, but not what it gives when it is reached
             Case{10, 3, 2, 0, 1, 196, 62, 0, 11, 21, 1},
             Case{9, 3, 1, 1, 2, 141, 60, 1, 3, 10, 22},      // both of the first stage, two of the second
             Case{9, 3, 1, 3, 0, 251, 60, 1, 13, 10, 142},    // at the top all are lit
         }) {
        ShenBing& weapon = add<ShenBing>({.itemId = 400,
                                          .level = uint8_t(c.level),
                                          .starExp = c.stars,
                                          .jueXingLevel = c.awakening,
                                          .forgingStar = c.lit,
                                          .forgingStage = c.stage});
        const ItemFightAttr attr = weapon.getAttr();
        EXPECT_EQ(attr.attack, c.attack);
        EXPECT_EQ(attr.armor, c.armor);
        EXPECT_EQ(attr.hp, c.hp);
        EXPECT_EQ(attr.speed, c.speed);

        std::map<int, int> back;
        weapon.info.fedWeapons = {{400, 2}, {401, 5}};
        ShenBingUtils::GetShenBingFenJieReturnItem(weapon, back);
        // The weapon itself and the two of item 400 fed to it give 7 each. Item 401 has no row and
        // adds nothing.
        EXPECT_EQ(back[520], c.souls + 3 * 7);
        // All lit inscriptions are paid back, those of finished stages included: 1 + 1 + 10 + 10 =
        // 22 in the third case.
        EXPECT_EQ(back[81], c.inscriptions);
        EXPECT_EQ(back[77], 2);
        EXPECT_EQ(back[80], c.stage * (c.stage + 1) / 2);
    }
}

TEST_F(Worn, WeaponsAreBoundToHeroTypesAndHeroes) {
    row<HeroTableData>(1) = {.id = 1, .rarity = 3, .heroType = 2};
    row<HeroTableData>(2) = {.id = 2, .rarity = 4, .heroType = 1};
    struct Case {
        int kind, boundTo;
        bool first, second;
    };
    // Kind 3 asks for the hero himself: bound to 2, the weapon takes hero 2, whose type is 1, and
    // not hero 1, whose type is 2. The unknown kinds at the end take nobody.
    for (const Case& c : {Case{1, 2, true, true},
                          {1, 1, false, true},
                          {2, 1, true, true},
                          {3, 2, false, true},
                          {4, 99, false, false},
                          {5, 1, false, false}}) {
        row<ShenBingTableData>(400).bindingKind = c.kind;
        row<ShenBingTableData>(400).boundTo = c.boundTo;
        EXPECT_EQ(ShenBingUtils::isHeroQualified(1, 400), c.first) << c.kind << ' ' << c.boundTo;
        EXPECT_EQ(ShenBingUtils::isHeroQualified(2, 400), c.second) << c.kind << ' ' << c.boundTo;
    }
}

namespace {

// Treasure 500 (2031) takes 100, 200 and 120 to refine; at its level the cap is 2.
struct Treasures : Worn {
    Treasures() {
        row<ItemTableData>(500) = {.id = 500, .type = 12, .quality = 4};
        // Class 2, quality 3 and kind 1 make up the special id 2031, under which the strength rows
        // below are found. This quality is separate from the item's, which is 4.
        row<TreasureTableData>(500) = {.id = 500, .levelClass = 2, .quality = 3, .kind = 1, .attack = 100, .hp = 1000};
        row<TreasureLvTableData>(1) = {
            .id = 1, .level = 1, .successRate = 100, .stones = 3, .pieces = 1, .addition = 10, .refineLevel = 2};
        row<TreasureLvTableData>(2) = {.id = 2, .level = 2, .stones = 5, .pieces = 2, .addition = 30, .refineLevel = 4};
        row<TreasureStrengthLvTableData>(1) = {
            .specialId = 2031, .level = 1, .stones = 4, .silver = 40, .attack = 10, .forgingCap = 2};
        row<TreasureStrengthLvTableData>(2) = {
            .specialId = 2031, .level = 2, .stones = 6, .silver = 60, .attack = 20, .minimumForgingLevel = 9};
        row<TreasureLvlQualityRefineLvTableData>(1) = {.levelClass = 2, .quality = 3, .levels = {1, 2, 3}};
        // The first refinement kind raises by 10 percent for each level. The third has no entry
        // here, so a treasure that has refined it gets nothing from it.
        for (auto [level, exp] : {std::pair{1, 100}, {2, 200}, {3, 120}})
            row<TreasureRefineLvTableData>(level).kinds = {{exp, 10 * level}, {exp, 7}};
        row<PropStoneTableData>(123) = {.id = 123, .kind = 0, .exp = 30};
        row<PropStoneTableData>(124) = {.id = 124, .kind = 1, .exp = 0};
    }
};

}    // namespace

TEST_F(Treasures, AddRefiningStrengthAndLevel) {
    Treasure& treasure =
        add<Treasure>({.itemId = 500, .level = 2, .treasure = {.strengthLevel = 1, .refines = {{2, 10}, {0, 0}, {1, 0}}}});
    EXPECT_EQ(treasure.getSpecialId(), 2031);
    EXPECT_EQ(treasure.getAttack(), 143);    // (100 + 20 + 10), a tenth more: the level before counts
    EXPECT_EQ(treasure.getHp(), 1100);
    // Two levels and 10 points are 100 + 200 + 10 = 310 points put in. At 30 a stone the result
    // isn't a whole number, hence the comparison with a tolerance.
    EXPECT_NEAR(treasure.GetDecomposePropStoneCount()[0], 6.2, 1e-5);
    EXPECT_EQ(treasure.GetDecomposePropStoneCount()[1], 0);    // a stone worth nothing

    int stones = 0, silver = 0;
    // Only what is still to be paid counts: from strength 1 that is the second row alone, because
    // levels 3 to 5 have no rows. The full refund further down takes both rows, 4 + 6 and 40 + 60.
    treasure.getNewStrengthCostData(5, stones, silver);
    EXPECT_EQ(std::pair(stones, silver), std::pair(6, 60));
    treasure.info.treasure.strengthLevel = std::numeric_limits<int>::max();    // nonsense doesn't keep us busy
    TreasureAssist::DecomposeReturnMaterialGold(&treasure, stones, silver);
    EXPECT_EQ(std::pair(stones, silver), std::pair(10, 100));
}

TEST_F(Treasures, RefineUpToTheirCap) {
    Treasure& treasure = add<Treasure>({.itemId = 500, .level = 1});
    struct Case {
        int level, exp, add, code, newLevel, newExp;
    };
    // Points carry over from level to level: 50 + 300 pays 100 and 200 and leaves 50 at level 2.
    // The third level costs 120, so at the cap 100 points may still gather, but 150 would complete
    // it and is refused, with both results left at 0.
    for (const Case& c : {
             Case{0, 0, 50, 0, 0, 50},
             {0, 50, 50, 0, 1, 0},
             {0, 50, 300, 0, 2, 50},
             {2, 0, 50, 0, 2, 50},
             {2, 50, 50, 0, 2, 100},
             {2, 100, 50, 1, 0, 0},    // a level can't be completed at the cap
             {3, 0, 1, 1, 0, 0},
         }) {
        // The check only works out the outcome and doesn't store it, so each case has to set its
        // own start.
        treasure.GetTreasureRefineData(0) = {c.level, c.exp};
        int level = 0, exp = 0;
        EXPECT_EQ(treasure.CheckAddRefineExp(0, c.add, level, exp), c.code) << c.level << ' ' << c.exp;
        EXPECT_EQ(std::pair(level, exp), std::pair(c.newLevel, c.newExp)) << c.level << ' ' << c.exp;
    }
    // Treasure level 2 lifts the cap to 4, while the refinement rows end at 3. Of the 500 points,
    // 120 are used.
    treasure.info.level = 2;    // the last level has no further one: what is too much is lost
    treasure.GetTreasureRefineData(0) = {2, 0};
    int level = 0, exp = 0;
    EXPECT_EQ(treasure.CheckAddRefineExp(0, 500, level, exp), 0);
    EXPECT_EQ(std::pair(level, exp), std::pair(3, 0));

    Treasure& other = add<Treasure>({.itemId = 500, .level = 1});
    // Moves the refinement instead of copying it: the other one gets level 2, as stored before the
    // check, and the giver falls back to 0.
    TreasureAssist::GetTreasureRefineTransform(treasure, other);
    EXPECT_EQ(std::pair(other.GetTreasureRefineData(0).level, other.GetTreasureRefineData(0).exp), std::pair(2, 0));
    EXPECT_EQ(treasure.GetTreasureRefineData(0).level, 0);
}

TEST_F(Treasures, ATransferCostsByTheHigherOfBothLevels) {
    // Asking in both orders shows that the price doesn't depend on which treasure gives and which
    // receives.
    row<TreasureLvTableData>(1).transferCost = 10, row<TreasureLvTableData>(2).transferCost = 50;
    const Treasure &low = add<Treasure>({.itemId = 500, .level = 1}), &high = add<Treasure>({.itemId = 500, .level = 2});
    EXPECT_EQ(transferCostOf(low, high), 50);
    EXPECT_EQ(transferCostOf(high, low), 50);
}

TEST_F(Treasures, TellWhyNot) {
    Treasure& treasure = add<Treasure>({.itemId = 500, .level = 1});
    Treasure& second = add<Treasure>({.itemId = 500, .ownerUuid = 5, .level = 2});
    // An answer of 0 means yes; other numbers tell why not, and their meaning belongs to the
    // function asked. The giver comes first, and here only the direction decides between 3 and 0.
    EXPECT_EQ(TreasureAssist::checkTreasureTransfer(&treasure, &second), 3);
    EXPECT_EQ(TreasureAssist::checkTreasureTransfer(&second, &second), 5);
    EXPECT_EQ(TreasureAssist::checkTreasureTransfer(&second, &treasure), 0);
    EXPECT_EQ(TreasureAssist::checkTreasureTransfer(nullptr, &treasure), 12);

    // A treasure of kind 1 feeds only refinement 1, so 0 is refused with 5. One that a hero wears
    // can't be used up, which gives 4, and none can be fed to itself, which gives 8.
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&second, &treasure, 1), 0);
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&second, &treasure, 0), 5);
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&treasure, &second, 1), 4);
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&treasure, &treasure, 1), 8);
    treasure.itemRow->quality = 3;
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&second, &treasure, 1), 7);
    // The stone is of kind 0 and so fits the refinement that the treasure above didn't.
    EXPECT_EQ(TreasureAssist::checkTreasureBeRefineMaterial(&second, &add<PropStone>({.itemId = 123}), 0), 0);

    int remaining = 0;
    EXPECT_EQ(TreasureAssist::IsCanStrengh(&treasure, remaining, 1), 0);
    EXPECT_EQ(remaining, 2);
    EXPECT_EQ(TreasureAssist::IsCanStrengh(&treasure, remaining, 2), 8);    // the second needs forging
    EXPECT_EQ(TreasureAssist::IsCanStrengh(&treasure, remaining, 3), 8);

    // Back to the fixture's quality; the 3 was needed only for the refusal of a poor material.
    treasure.itemRow->quality = 4;
    struct Case {
        int level, strength, forge, mayForge, refine;
    };
    row<TreasureLvTableData>(3) = {.id = 3, .level = 3, .successRate = 50, .refineLevel = 1};
    // Strength 1 allows forging up to level 2: a treasure at level 1 may go on, at 2 and above the
    // answer is 3. Strength 2 names no cap, so there even level 1 is refused. Level 9 has no row
    // of its own and must still be answered.
    for (const Case& c : {Case{1, 1, 0, 0, 3}, {1, 2, 0, 3, 3}, {2, 1, 3, 3, 3}, {3, 1, 3, 3, 0}, {9, 1, 8, 3, 0}}) {
        treasure.info.level = uint8_t(c.level);
        treasure.info.treasure.strengthLevel = c.strength;
        EXPECT_EQ(TreasureAssist::checkTreasureStrength(&treasure), c.forge) << c.level;
        EXPECT_EQ(TreasureAssist::IsCanForging(&treasure), c.mayForge) << c.level << ' ' << c.strength;
        EXPECT_EQ(TreasureAssist::checkTreasureRefine(&treasure), c.refine) << c.level;
    }
}

// Red dots of equipment, runes and divine weapons.
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/SuitTables.h"

namespace {

struct EquipDots : Model {
    // Weapons 200 and helmets 201 of one strength class.
    EquipDots() {
        // Quality 4 and grade 7 make the key 407, under which the tests file their quality rows.
        for (int slot : {0, 1}) {
            row<ItemTableData>(200 + slot).type = 1;
            row<ItemTableData>(200 + slot).quality = 4;
            row<EquipTableData>(200 + slot).slot = slot;
            row<EquipTableData>(200 + slot).equipGrade = 7;
        }
        add<Hero>({.uuid = 1, .itemId = 1001, .fightPos = 1});
        player.resetClosedHeroList();
    }
    // A worn piece is linked both ways, by its owner's uuid and by the hero's slot. The slot comes
    // from the piece's table row, so that row must exist before the piece is added.
    Equip& equip(int64_t uuid, int itemId, bool worn) {
        Equip& e = add<Equip>({.uuid = uuid, .itemId = itemId, .ownerUuid = worn ? 1 : 0, .level = 1});
        if (worn) player.bag.heroes[1]->equips[e.row->slot] = uuid;
        return e;
    }
};

}    // namespace

TEST_F(EquipDots, StrengtheningShowsWhenOnePieceIsAffordable) {
    row<EquipQualityTableData>(407).levelCap = 50;
    // A piece at level 1 costs 500 and one at level 2 only 100. With 200 silver the weapon is too
    // dear, and the helmet alone turns the tip on.
    for (int level : {1, 2}) {
        EquipLvTableData& lv = row<EquipLvTableData>(level);
        lv.strengthClass = 407;
        lv.level = level;
        lv.money = level == 1 ? 500 : 100;
        lv.successRate = 100;
    }
    player.SetRoleValue(RV_LEVEL, 10);
    player.SetRoleValue(RV_SILVER, 200);
    equip(11, 200, true);
    EXPECT_FALSE(player.isYijianqianghuaTip(1));
    equip(12, 201, true).info.level = 2;
    EXPECT_TRUE(player.isYijianqianghuaTip(1));
    // Now the helmet is at its cap, and the weapon is still too dear.
    row<EquipQualityTableData>(407).levelCap = 2;
    EXPECT_FALSE(player.isYijianqianghuaTip(1));
}

TEST_F(EquipDots, SpareEquipmentCountsForStarsUnlessASuitNeedsIt) {
    row<EquipQualityTableData>(407).starCap = 5;
    for (int star : {1, 2}) row<ItemStarTableData>(star).exp[0] = star * 10;
    equip(11, 201, true).info.starExp = 15;    // at star 1; 20 are needed
    row<ItemTableData>(300).type = 1;
    row<ItemTableData>(300).quality = 2;
    add<Equip>({.itemId = 300});    // worth 5
    // Both entries read below must come from the call, as nothing is set here.
    bool slots[4];
    EXPECT_TRUE(player.getEquipStartLevelByHeroUUID(1, slots));
    EXPECT_TRUE(slots[1] && !slots[0]);
    // The mere row is enough to hold piece 300 back, and the 5 points are missing again.
    row<SuitPromotionTableData>(300);
    EXPECT_FALSE(player.getEquipStartLevelByHeroUUID(1, slots));
}

TEST_F(EquipDots, FourOfAKindMakeOneOfTheNext) {
    row<EquipQualityTableData>(407).composable = true;
    row<EquipQualityTableData>(410).unlockLevel = 30;
    for (int i = 0; i < 3; ++i) equip(20 + i, 200, false);
    equip(30, 200, true);
    player.SetRoleValue(RV_LEVEL, 30);
    EXPECT_EQ(player.isCanCompoundEquip(), -1);    // the worn one stays
    // The fourth spare piece is a helmet: the class 407 counts, not the slot.
    equip(31, 201, false);
    EXPECT_EQ(player.isCanCompoundEquip(), 407);
    // Level 30 is asked for by row 410, not by 407 itself.
    player.SetRoleValue(RV_LEVEL, 29);
    EXPECT_EQ(player.isCanCompoundEquip(), -1);
}

TEST_F(EquipDots, NewEquipmentMustBeBetterThanWhatIsWorn) {
    Equip& worn = equip(11, 200, true);
    Equip& fresh = equip(12, 200, false);
    role<RoleEquipment>().newEquipUuids = {99, 12};
    // Equal grades aren't better, and 99 is passed over as no piece has that uuid.
    EXPECT_EQ(player.canSetEquipByNewEquip(), -1);
    row<EquipTableData>(202).equipGrade = 8;
    fresh.resetStaticData(202);
    // The answer is the slot, 0 for weapons, while -1 means that nothing is better.
    EXPECT_EQ(player.canSetEquipByNewEquip(), 0);
    worn.resetStaticData(202);
    EXPECT_EQ(player.canSetEquipByNewEquip(), -1);
    player.deleteAllNewEquipUUIDByType(0);
    EXPECT_EQ(role<RoleEquipment>().newEquipUuids, std::vector<int64_t>{99});    // nobody knows what that was
}

TEST_F(EquipDots, AWeaponGrowsByStarsThenByAStage) {
    row<ShenBingTableData>(500).stages = {{1, 61}, {2, 62}};
    // Stage 61 has seven stars at 3 of the material each. With starExp 6 the last is still open;
    // with 7 only the next stage is left, and that takes one more weapon 500.
    row<ShenBingJieTableData>(61).stars.resize(7, {0, 3, 0, 0});
    row<ShenBingJieTableData>(61).weaponKind = 1;
    row<ShenBingJieTableData>(61).weapon = 500;
    row<ShenBingJieTableData>(61).weaponCount = 1;
    ShenBing& weapon = add<ShenBing>({.uuid = 50, .itemId = 500, .ownerUuid = 1, .level = 1, .starExp = 6});
    player.bag.heroes[1]->shenBing = 50;
    bool awaken, stageUp, starUp, inscription, forge;
    const auto tip = [&] { return player.isShenBingTipUp(50, awaken, stageUp, starUp, inscription, forge); };
    EXPECT_FALSE(tip());
    add<Material>({.itemId = 520, .count = 3});
    // tip() must come first in the condition, since it fills the flags that are read after it.
    EXPECT_TRUE(tip() && starUp && !stageUp);
    weapon.info.starExp = 7;
    EXPECT_FALSE(tip());
    add<ShenBing>({.itemId = 500});
    EXPECT_TRUE(tip() && stageUp && !starUp);
    weapon.info.level = 2;    // the last stage
    EXPECT_FALSE(tip());
    EXPECT_EQ(player.getSuperWeaponStarIndex(), -1);
}

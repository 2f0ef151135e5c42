// The notices of the equipment's soul.
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/equipment.h"
#include "tests/Looks.h"

namespace {

// Sends four changes in a row and finds their notices one after another, once he owns a piece
// whose row has grade 17. Before that the same kind of change shows nothing.
TEST_F(Looks, NoticesOfTheSoulFollowEachOtherForThoseWhoHaveOne) {
    order("level 60");
    mainScene().showWeaponSoulWords({0, 0, 3});
    EXPECT_FALSE(shown("WeaponSoulWords"));    // he has nothing finer than gold

    EquipTableData& equipment = *EquipTableData::dataMap.last();
    // The row belongs to the shared table, so its old grade is kept here and put back at the end,
    // or later tests would meet grade 17.
    const int grade = std::exchange(equipment.equipGrade, 17);
    order(format("give %d 1", equipment.id));
    for (const STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE& change :
         {STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE{0, 0, 3}, {1, 0, 0}, {2, 4, 2}, {3, 1, 0}})
        mainScene().showWeaponSoulWords(change);
    look("WeaponSoulWords");
    EXPECT_EQ(play::shownText("WeaponSoulWords.lv"), "3");
    // With the waits before them, the looks come about 1, 2.6 and 4.2 seconds after the changes;
    // by 5.8 no notice is left.
    look("WeaponSoulWords", 1.6f);
    EXPECT_EQ(play::shownText("weaponDown"), textOf("SHENZHUANG_TITLE_3"));
    EXPECT_EQ(play::shownText("lvDown"), "2");
    look("WeaponSoulWords", 1.6f);
    EXPECT_TRUE(shown("lblNouse") && !shown("lvDown"));
    play::wait(1.6f);
    EXPECT_FALSE(shown("WeaponSoulWords"));
    equipment.equipGrade = grade;
}

}    // namespace

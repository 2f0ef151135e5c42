#include "tests/model/Model.h"

#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/UserDefaults.h"

// The way to most screens can't fail; what can is said in a text.
TEST_F(Model, ATaskWithoutAWaySaysWhy) {
    row<BuildingOpenTableData>(8).level = 40;
    row<PveCampaignTableData>(3).level = 50;
    const auto jump = [&](int type) {
        AchievementTableData& task = row<AchievementTableData>(1);
        task.type = type;
        task.parameter1 = 3;
        toasts.clear();
        player.taskJumpLayer(1);
        return toasts.empty() ? std::string() : toasts.at(0);
    };
    EXPECT_EQ(jump(2), "PVP_BUTTON_OPEN_BY_LEVEL");    // its campaign
    EXPECT_EQ(jump(7), "PVP_BUTTON_OPEN_BY_LEVEL");    // its feature
    EXPECT_EQ(jump(90), "NO_HAVE_TIPS1");
    EXPECT_EQ(jump(94), "NO_HAVE_TIPS2");
    EXPECT_EQ(jump(100), "NO_HAVE_TIPS3");
    for (int type : {8, 53, 82, 120}) EXPECT_EQ(jump(type), "") << type;
    EXPECT_EQ(userDefaults().getInt(Role::getHeroStoryKey()), int(device.second));    // type 82 has been there
    player.taskJumpLayer(2);                                                          // no such task
}

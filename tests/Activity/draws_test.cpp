// Events in which the player tries his luck.
#include "Classes/GameMain/Activity/Draws/LuckyList.h"
#include "tests/Activity/Events.h"

namespace {

class LuckyList : public Events {};

}    // namespace

TEST_F(LuckyList, ShowsLongNamesAndTheColourOfAQuality) {
    const int64_t newYear = 1767225600 - 8 * 3600;    // at midnight on the device
    showLuckyList({{"GONGSUN ZHAO", "Scroll of the Heavenly Sovereign*1000", newYear, stage::red},
                   {"諸葛孔明先生", "Jade*1", newYear - 1, {}}});
    look("Activity_XSBX_XYB");
    EXPECT_EQ(text("giftTime", 1), "01.01");
    EXPECT_EQ(text("giftTime", 2), "12.31");
    EXPECT_EQ(play::find("itemName").getColor(), stage::red);
    tap("CloseClick");
}

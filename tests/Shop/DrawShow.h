// Tests that draw heroes, and watch the show to its end.
#pragma once

#include "platform/Driver.h"

#include <gtest/gtest.h>

// Until the result's buttons are there. It gives the heroes who were presented.
inline std::vector<std::string> watchDraw() {
    std::vector<std::string> presented;
    for (int i = 0; i < 60 && !play::shown("NodeBtn"); ++i) {
        play::wait(0.5f);
        if (!play::shown("RecruitSetPainting")) continue;
        play::wait(0.4f);
        presented.push_back(play::shownText("modelName"));
        play::tap(stage::Point{320, 700});
        play::wait(0.4f);
    }
    EXPECT_TRUE(play::shown("NodeBtn"));
    return presented;
}

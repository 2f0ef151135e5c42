// Tests that open a page with the longest texts that it can show. Buttons that lie over each other, and texts that leave their
// panel, are cut or too small to be read, are faults.
#pragma once

#include "Classes/GameMain/kit/Dialogs/taskBanner.h"
#include "app/play/Eye.h"
#include "protocol/role.h"
#include "tests/Game.h"

inline const std::string longName = "GONGSUN ZHAO", longChineseName = "諸葛孔明先生",
                         longTitle = "A report from the northern border";
inline constexpr int muchMoney = 99999999, highest = 150;

class Looks : public Game {
protected:
    explicit Looks(bool inCity = true) : Game(inCity) {}

    static void look(const char* page, float settled = 1) {
        play::wait(settled);
        EXPECT_EQ(play::misplaced(play::find(page)), "") << page;
    }
    void becomeGreat(const std::string& name) {
        Role::self()->name = name;
        for (const auto& [kind, value] : {std::pair{0, highest}, {2, muchMoney}, {3, muchMoney}, {5, 1500}, {6, 10}})
            server().push(STRUCT_NS_ROLE_VALUE{uint8_t(kind), value});
        play::wait(0.2f);
        taskBanner::clearTask();    // his level has finished some
        taskBanner::deleteSelf();
    }
};

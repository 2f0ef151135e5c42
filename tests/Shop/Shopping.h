// Tests in which the player buys.
#pragma once

#include "platform/Phone.h"
#include "tests/Owning.h"

class Shopping : public Owning {
protected:
    Shopping() { simulatedPhone().payment = SimulatedPhone::Success; }
    ~Shopping() override { simulatedPhone().payment = SimulatedPhone::Success; }

    void become(const std::string& account) {
        Role::delSelf();
        enter(account);
    }
    static int ingots() { return value(RV_YUANBAO); }
    static int moneyTaken() {
        int sum = 0;
        for (const auto& [order, money] : simulatedPhone().receipts) sum += money;
        return sum;
    }

    // What all labels of this name say, in their order.
    static std::vector<std::string> all(const char* label) {
        std::vector<std::string> texts;
        try {
            for (;;) texts.push_back(play::shownText(label, int(texts.size()) + 1));
        } catch (const play::Trouble&) {
            return texts;
        }
    }
    static int placeOf(const std::string& text, const char* label) {    // from 1; 0: none says it
        const std::vector<std::string> texts = all(label);
        const auto found = std::ranges::find(texts, text);
        return found == texts.end() ? 0 : int(found - texts.begin()) + 1;
    }

    // Closes the prompt with what he got. False: there was none.
    static bool takeGifts() {
        play::wait(1.2f);
        const bool any = shown("BagGiftOpenInfo");
        for (; shown("BagGiftOpenInfo"); play::wait(2)) tap("BagGiftOpenInfo.OK");
        return any;
    }
};

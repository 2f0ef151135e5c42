// The veteran in his city, and what tests of heroes ask about him.
#pragma once

#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "server/BareLine.h"
#include "server/heroes.h"
#include "tests/Hands.h"
#include "tests/Looks.h"

using Texts = std::vector<std::string>;

// Logs an account in and gives tests two views of the same player: the client's model, which
// player(), hero() and stock() read, and the server's record, which happen(), gain() and
// loseSpare() change. A uuid names the same card in both. A test usually changes the record, lets
// the client hear of it during the short wait in happen(), and then taps and reads the screen.
class Veteran : public Looks {
protected:
    static constexpr int zhaoYun = 25001, guanYu = 25002, liaoHua = 25004, luBu = 25017;

    explicit Veteran(const std::string& account = "veteran") : Looks(false) { enter(account); }

    static Role& player() { return *Role::self(); }
    static int64_t fighter(size_t place) { return player().lineup.at(place).uuid; }    // from 0
    static const Hero& hero(int64_t uuid) {
        if (const Hero* found = player().getHeroByUUID(uuid)) return *found;
        throw play::Trouble("he has no such hero");
    }

    // He must have at least one of them in the bag.
    static int64_t spare(int itemId) { return player().bag.getItemByID(itemId)->info.uuid; }    // the first of them
    static void goToLineUp() {
        tap("SelectHeroBtn");
        play::wait(1);
    }
    // Each slot that a page hasn't filled by itself gets the first ones that its picker offers. It answers how many did.
    static int fillSlots() {
        int filled = 0;
        for (int slot = 0; slot < 4; ++slot) {
            // The signs count the slots from 0 and the ItemBg buttons from 1, so slot 0 is opened
            // by ItemBg1.
            if (!shown(format("sign%d", slot))) continue;
            ++filled;
            press(format("ItemBg%d", slot + 1));
            // Each round taps the next cell: with 0 of 2 chosen it taps cells 1 and 2, and ends
            // when both numbers are equal.
            for (int cell = 1; number("lblSelectNum") < number("lblNeedNum"); ++cell)
                tap("FightHeroInfo_SelectCCB.miClick", cell);
            press("FightHeroInfo_Select.OK");
        }
        return filled;
    }
    static Texts texts(std::initializer_list<const char*> labels) {
        Texts all;
        for (const char* label : labels) all.push_back(play::shownText(label));
        return all;
    }
    static Texts everyText(const char* label) {
        Texts all;
        try {
            // Nothing tells how many labels there are, so it counts up until one isn't found.
            // Without such a label the list is empty.
            for (int which = 1;; ++which) all.push_back(play::shownText(label, which));
        } catch (const play::Trouble&) {
            return all;
        }
    }
    void logInAnew() {    // to a server that was off meanwhile
        OwnServer::stop();
        OwnServer::start(std::string("players-") + testing::UnitTest::GetInstance()->current_test_info()->name());
        enter("veteran");
    }

    // Counts by item, heroes too.
    static std::map<int, int> stock() {
        std::map<int, int> counts;
        for (const Item* item : player().bag.getAllItems()) counts[item->info.itemId] += item->info.count;
        return counts;
    }
    static std::map<int, int> changeSince(const std::map<int, int>& before) {
        std::map<int, int> change = stock();
        // An item that is used up is missing in the new counts and enters here as 0, so 2 before
        // and none now give -2.
        for (const auto& [item, count] : before) change[item] -= count;
        std::erase_if(change, [](const auto& entry) { return entry.second == 0; });
        return change;
    }

    void happen(const std::function<void(server::Player&)>& change) {
        server().happen([&](server::Player& p, server::Answer&) { change(p); });
        play::wait(0.1f);
    }
    int64_t gain(int itemId, int count = 1) {    // the last of them
        int64_t uuid = 0;
        happen([&](server::Player& p) { uuid = server::addItems(p, server::newItem(itemId), count).back(); });
        return uuid;
    }
    void loseSpare(const std::function<bool(int itemId)>& which) {
        happen([&](server::Player& p) {
            // The loop walks over a copy, as a removal from the map itself would invalidate its
            // iterator.
            for (const auto& [uuid, thing] : server::Player::Items(p.items()))
                if (server::isFree(thing) && which(thing.itemId)) p.remove(uuid);
        });
    }
    void loseSpare(std::initializer_list<int> itemIds) {
        loseSpare([&](int itemId) { return std::ranges::count(itemIds, itemId) > 0; });
    }
};

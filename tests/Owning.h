// Tests in which the player gets things, and taps lead to screens of other rooms.
#pragma once

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "app/play/Eye.h"
#include "server/goods.h"
#include "stage/Menu.h"
#include "tests/Game.h"
#include "tests/Hands.h"

class Owning : public Game {
protected:
    // He gets so many, perhaps changed first. It gives the unique id of the last.
    int64_t own(int itemId, int count = 1, const std::function<void(ROLE_ITEM_INFO&)>& change = {}) {
        int64_t uuid = 0;
        server().happen([&](server::Player& p, server::Answer&) {
            ROLE_ITEM_INFO thing = server::newItem(itemId);
            if (change) change(thing);
            uuid = server::addItems(p, thing, count).back();
        });
        play::wait(0.1f);
        return uuid;
    }
    void lose(int64_t uuid) {
        server().happen([&](server::Player& p, server::Answer&) { p.remove(uuid); });
        play::wait(0.1f);
    }
    void setValue(ROLE_ATTR_VALUES kind, int to) {
        server().happen([&](server::Player& p, server::Answer&) { p.value(kind) = to; });
        play::wait(0.1f);
    }
    static Item* thing(int64_t uuid) { return Role::self()->bag.getByUUID(uuid); }

    static void look(const char* screen) {
        play::wait(3);    // until the last words are gone
        EXPECT_EQ(play::misplaced(play::find(screen)), "") << screen;
    }

    static bool cameTo(const char* screen) {
        play::wait(0.4f);
        return shown(screen);
    }
};

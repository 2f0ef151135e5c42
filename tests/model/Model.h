// A player without a server, rows without files, and a clock that stands: a test states only what it needs.
//
//     TEST_F(Model, ...) {
//         row<HeroTableData>(1001).rarity = 5;
//         Hero& hero = add<Hero>({.itemId = 1001, .level = 10, .fightPos = 1});
#pragma once

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TableCache.h"
#include "base/Machine.h"
#include "protocol/bag.h"

#include <gtest/gtest.h>
#include <deque>

struct TestMachine : Machine {
    TestMachine() { machine = this; }
    ~TestMachine() override { machine = before; }
    int64_t microseconds() override { return second * 1000000; }
    int64_t steadyMs() override { return second * 1000; }
    bool local(int64_t s, std::tm& out) override {
        const time_t t = s;
        return gmtime_r(&t, &out);
    }
    long random() override {
        if (draws.empty()) return 0;
        const long next = draws.front();
        draws.pop_front();
        return next;
    }
    void log(Level, const char*, std::string_view line) override { lines.emplace_back(line); }

    Machine* const before = machine;
    int64_t second = 1767225600;       // midnight at the start of 2026, a Thursday
    std::deque<long> draws;            // what the next random draws give; then 0
    std::vector<std::string> lines;    // of the log
};

struct Model : testing::Test {
    Model() {
        toasts.clear();
        device.lines.clear();    // of a missing config.xml
        game.text = [](std::string_view key) { return std::string(key); };
        game.toast = [](const std::string& text) { toasts.push_back(text); };
    }
    ~Model() override {
        Role::delSelf();
        TableCaches::empty();
        for (TableInfo* table : TableInfo::all()) table->clear();
        game = GameHooks();
    }

    // The row with this key, made when there is none.
    template<class T> static T& row(int id) {
        if (T* found = T::getById(id)) return *found;
        T* fresh = new T;
        if constexpr (requires { fresh->id; }) fresh->id = id;
        T::dataMap.index.insert(id, fresh);
        TableCaches::empty();
        return *fresh;
    }

    // One more thing in the bag. What isn't given: a new unique id, one piece, an item row of the kind's usual type.
    template<class T> T& add(ROLE_ITEM_INFO info) {
        if (!info.uuid) info.uuid = ++lastUuid_;
        if (!info.count) info.count = 1;
        if (!ItemTableData::getById(info.itemId)) row<ItemTableData>(info.itemId).type = typeOf<T>();
        T* item = dynamic_cast<T*>(player.bag.addItem(info));
        if (!item) throw std::runtime_error("the bag makes another kind of this item");
        return *item;
    }

    template<class T> static int typeOf();    // an item type that gives a T

    // A message of the server, as far as the model stores it.
    template<class R> static void arrive(const R& record, uint32_t id = R::message_id_) {
        csv::Buffer body(1024, csv::Buffer::Growing);
        wire::write(wire::field(const_cast<R&>(record)), body);
        ASSERT_TRUE(
            ModelRows::call({.id = int(id), .body = csv::Buffer::view({reinterpret_cast<char*>(body.base), size_t(body.pos)})}));
    }

    TestMachine device;
    Role& player = *Role::self();
    static inline std::vector<std::string> toasts;    // keys of the texts shown

private:
    int64_t lastUuid_ = 100;
};

template<> inline int Model::typeOf<class Hero>() { return 0; }
template<> inline int Model::typeOf<class Equip>() { return 1; }
template<> inline int Model::typeOf<class Jewel>() { return 2; }
template<> inline int Model::typeOf<class Material>() { return 3; }
template<> inline int Model::typeOf<class Flag>() { return 4; }
template<> inline int Model::typeOf<class GiftBag>() { return 5; }
template<> inline int Model::typeOf<class ItemPiece>() { return 6; }
template<> inline int Model::typeOf<class OtherItem>() { return 11; }
template<> inline int Model::typeOf<class Treasure>() { return 12; }
template<> inline int Model::typeOf<class PropStone>() { return 13; }
template<> inline int Model::typeOf<class ShenBing>() { return 17; }
template<> inline int Model::typeOf<class DoubleDutch>() { return 21; }
template<> inline int Model::typeOf<class Pet>() { return 22; }
template<> inline int Model::typeOf<class Gem>() { return 24; }
template<> inline int Model::typeOf<class QianZhi>() { return 26; }
template<> inline int Model::typeOf<class FuWen>() { return 27; }
template<> inline int Model::typeOf<class FlyUpSkill>() { return 33; }

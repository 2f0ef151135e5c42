// The veteran with his equipment.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/TouchMaskLayer.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"
#include "tests/Hands.h"
#include "tests/Heroes/Veteran.h"

// A fixture for tests of equipment, built on the veteran and his line-up. Pieces are found by
// uuid, and their growth is written into the server's record, so a test can begin with a grown
// piece without paying for each step. Screens are then opened either as the game does it, over the
// line-up or the bag, or as a single panel in the city.
class Smithy : public Veteran {
protected:
    static constexpr int militiaSword = 730101, ironSword = 10001, scaleSword = 10011, goldSword = 114003, azureSword = 115003,
                         redSword = 116003, ruby = 20001, smallStone = 250, stone = 251, blackIron = 730005;

    explicit Smithy(const std::string& account = "veteran") : Veteran(account) {}

    static int silver() { return player().GetRoleValue(RV_SILVER); }
    static const Equip& piece(int64_t uuid) {
        if (const Equip* found = player().getEquipByUUID(uuid)) return *found;
        // The caller gets a reference, which can't be empty, so a missing piece ends the test
        // here.
        throw play::Trouble("he has no such piece");
    }
    static int64_t guanYus(int slot = 0) { return hero(fighter(1)).equips[slot]; }

    // The uuid must be one that the server's player has, as the record found for it is
    // dereferenced at once.
    void change(int64_t uuid, const std::function<void(ROLE_ITEM_INFO&)>& how) {
        happen([&](server::Player& p) { how(*p.change(uuid)); });
    }
    // The piece is gained plain and then changed by its uuid. The level is stored in one byte, so
    // it has to stay within 0 to 255.
    int64_t gainGrown(int itemId, int level, int starExp = 0, int promotionExp = 0) {
        const int64_t uuid = gain(itemId);
        change(uuid, [=](ROLE_ITEM_INFO& e) {
            e.level = uint8_t(level);
            e.starExp = starExp;
            e.exp = promotionExp;
        });
        return uuid;
    }
    // Guan Yu's sword with two stars, two steps of promotion and a jewel.
    int64_t grownSword() {
        const int64_t sword = guanYus();
        change(sword, [](ROLE_ITEM_INFO& e) {
            e.starExp = 700;
            e.exp = 310;
        });
        // A jewel is set by naming the sword as its owner. The sword's own record isn't touched
        // for it.
        change(gain(ruby), [=](ROLE_ITEM_INFO& jewel) { jewel.ownerUuid = sword; });
        return sword;
    }
    void set(ROLE_ATTR_VALUES kind, int to) {
        happen([&](server::Player& p) { p.value(kind) = to; });
    }
    void loseMaterials() {
        // Takes every spare item that is a piece of equipment or a star stone. Both ends of the
        // range of stones belong to it.
        loseSpare(
            [](int itemId) { return EquipTableData::getById(itemId) || (itemId >= firstStarStone && itemId <= lastStarStone); });
    }

    // Over the line-up when it is worn, else over the bag.
    static void open(int64_t uuid) {
        // A piece without an owner has 0 here. The screen below is opened first because the
        // piece's own layer goes over it.
        if (const int64_t wearer = piece(uuid).info.ownerUuid) mainScene().enterFightHeroInfo(wearer, 0);
        else mainScene().selectBag(1, false);
        mainScene().enterWeaponInfoLayer(uuid);
        play::wait(0.5f);
    }
    static void tapAndWait(const char* target, float seconds = 1, int number = 1) {
        play::tap(target, number);
        play::wait(seconds);
    }
    // A panel that no screen embeds, in the middle of the city.
    template<class S> static S& alone() {
        S* panel = S::createInstance();
        panel->setPosition(48, 300);
        // Lower numbers get a touch first, so the panel at -300 comes before the mask at -298, and
        // the mask before what lies below.
        PopNodeLayer::setSonTouchPriority(panel, -300);
        mainScene().addChild(panel, 200);
        auto* mask = TouchMaskLayer::create();    // or its taps would also reach the buildings below
        mask->setContentSize({});
        mask->setTouchPriority(-298);
        panel->addChild(mask, -1);
        return *panel;
    }
};

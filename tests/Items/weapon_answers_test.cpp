// What our server refuses about divine weapons and in the smithy: nothing is paid, and nothing changes.
#include "Classes/public/WeaponRules.h"
#include "protocol/equipment.h"
#include "protocol/shenbing.h"
#include "server/heroes.h"
#include "tests/OnServer.h"

namespace {

using namespace server;

// Item ids. The two swords are of different classes, which the furnace test needs.
constexpr int greenDragon = 736203, blueSteel = 170002, ironSword = 10001, militiaSword = 730101;

// Sends requests straight to the server, without any page that would hold them back. Most rows are
// right but for one thing, so that a refusal can be put down to it; where a test ends with an
// accepted request, this shows that the rest was in order. What alters the player for good, such
// as a lower level, comes last in its test.
class SmithAnswers : public OnServer {
protected:
    // The change is made before the item enters the bag, so a weapon can start in a state that
    // would take many requests to reach. Returns the uuid it got there.
    int64_t gain(int itemId, const std::function<void(ROLE_ITEM_INFO&)>& change = {}) {
        ROLE_ITEM_INFO thing = newItem(itemId);
        if (change) change(thing);
        int64_t uuid = 0;
        veteran.happen([&](Player& p, Answer&) { uuid = addItems(p, thing, 1).back(); });
        return uuid;
    }
    // The player's goods as one text, to compare before and after. refused() notices only what is
    // written here, so a field that a new request could alter has to be added.
    std::string state() {
        std::string all;
        veteran.happen([&](Player& p, Answer&) {
            for (const auto& [uuid, t] : p.items())
                all += format("%d:%d %d %d %d %d %d, ", uuid, t.count, t.level, t.starExp, t.jueXingLevel, t.forgingStage,
                              t.ownerUuid);
            all += format("%d %d", p.value(RV_SILVER), p.value(RV_YUANBAO));
        });
        return all;
    }
    // A result of 0 means done, and anything else counts as a refusal: which code it is doesn't
    // matter here. The state is taken just before asking, so earlier changes in a test don't
    // disturb it.
    template<class Reply> void refused(const auto& request, const char* why) {
        const std::string before = state();
        EXPECT_NE(veteran.ask<Reply>(request).result, 0) << why;
        EXPECT_EQ(state(), before) << why;
    }
    // The uuid of the hero at this place, counted from 0. It also serves as an id that exists but
    // is no item. A place beyond the line-up throws.
    int64_t fighter(size_t place) {
        int64_t uuid = 0;
        veteran.happen([&](Player& p, Answer&) { uuid = lineUpOf(p).at(place); });
        return uuid;
    }

    BareLine& veteran = line("veteran");
};

}    // namespace

TEST_F(SmithAnswers, AWeaponEatsOnlyWhatItsStepNames) {
    // Fills the stars of a stage. This is needed for the next stage, and it leaves no room for
    // another star.
    const auto full = [](ROLE_ITEM_INFO& w) { w.starExp = weapons::starsOfStage; };
    const int64_t grown = gain(greenDragon, full), common = gain(blueSteel), second = gain(blueSteel), bound = gain(greenDragon),
                  worn = gain(blueSteel, [&](ROLE_ITEM_INFO& w) { w.ownerUuid = fighter(1); }), sword = gain(ironSword);
    using Uuids = std::vector<int64_t>;
    // Each list is tried for both the next stage and the awakening, since both eat weapons and
    // must be equally strict.
    for (const auto& [why, materials] : {std::pair{"none", Uuids{}},
                                         {"too many", {common, second}},
                                         {"itself", {grown}},
                                         {"one bound to a hero", {bound}},
                                         {"one that is carried", {worn}},
                                         {"a sword", {sword}},
                                         {"unknown", {1}}}) {
        refused<STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST{grown, materials}, why);
        refused<STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_JUEXING{grown, materials, {}}, why);
    }
    // Both weapons would do by themselves; what is refused is filling the second slot at this
    // step.
    refused<STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_JUEXING{grown, {common}, {second}},
                                                       "a second slot");
    refused<STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST{grown}, "an eighth star");
    refused<STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST{sword}, "a star for a sword");
    refused<STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST{bound, {common}}, "stars are missing");
    // The same weapon with one proper material is accepted. It comes last because it uses up both
    // the stars and the material.
    EXPECT_EQ(veteran.ask<STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST{grown, {common}}).result,
              0);
}

TEST_F(SmithAnswers, ForgingRebirthAndTakingApart) {
    // Three steps towards forging: young has nothing, written has its 4 inscriptions but hasn't
    // awakened, and ready has both.
    const int64_t young = gain(greenDragon), written = gain(greenDragon, [](ROLE_ITEM_INFO& w) { w.forgingStar = 4; }),
                  ready = gain(greenDragon, [](ROLE_ITEM_INFO& w) { w.forgingStar = 4, w.jueXingLevel = 2; });
    int64_t hearts = 0;
    // The veteran must own this material. Otherwise hearts stays 0, and the rows below would be
    // refused for that instead of the reason they name.
    veteran.happen([&](Player& p, Answer&) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.itemId == 736001) hearts = uuid;
    });
    using Forged = STRUCT_NCS_ROLE_SHENBING_FORGING_RTN;
    for (const auto& [why, weapon, count] : {std::tuple{"not inscribed", young, 10},
                                             {"asleep", written, 10},
                                             {"too little", ready, 1},
                                             {"a negative count", ready, -10}})
        refused<Forged>(STRUCT_NCS_ROLE_SHENBING_FORGING{weapon, {{hearts, count}}, {}, {}}, why);
    refused<STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN>(STRUCT_NCS_ROLE_SHENBING_INSCRIPTION{written}, "a fifth inscription");
    refused<STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_REQUEST{young}, "it hasn't grown");

    int64_t carried = 0;
    veteran.happen([&](Player& p, Answer&) {
        for (const auto& [uuid, thing] : p.items())
            if (thing.itemId == 170001 && thing.ownerUuid) carried = uuid;
    });
    using Apart = STRUCT_NCS_ROLE_SHENBING_FENJIE_RESPONSE;
    // One bad entry refuses the whole list: young must survive next to an unknown id, and naming
    // it twice must not pay twice.
    for (const auto& [why, uuids] : {std::pair{"nothing", std::vector<int64_t>{}},
                                     {"twice the same", {young, young}},
                                     {"carried", {carried}},
                                     {"a hero", {fighter(0)}},
                                     {"one unknown", {young, 1}}})
        refused<Apart>(STRUCT_NCS_ROLE_SHENBING_FENJIE_REQUEST{uuids}, why);
    // Weapon and amount are now right, so the level alone stands in the way.
    veteran.happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 20; });
    refused<Forged>(STRUCT_NCS_ROLE_SHENBING_FORGING{ready, {{hearts, 10}}, {}, {}}, "his level");
}

TEST_F(SmithAnswers, AHeroCarriesOnlyWhatSuitsHim) {
    const int64_t spear = gain(170001), crescent = gain(greenDragon), sword = gain(ironSword);
    using Up = STRUCT_NCS_ROLE_SHENBING_UP_RESPONSE;
    // Spear and hero suit each other, as the last line shows, so each row spoils one half of that
    // pair.
    for (const auto& [why, hero, weapon] : {std::tuple{"that of a rarer hero", fighter(0), crescent},
                                            {"a sword", fighter(0), sword},
                                            {"nobody", int64_t(0), spear},
                                            {"unknown", fighter(0), int64_t(1)}})
        refused<Up>(STRUCT_NCS_ROLE_SHENBING_UP_REQUEST{hero, weapon}, why);
    // The spear lies in the bag at this point; this has to come before he takes it up.
    refused<STRUCT_NCS_ROLE_SHENBING_DOWN_RESPONSE>(STRUCT_NCS_ROLE_SHENBING_DOWN_REQUEST{fighter(0), spear},
                                                    "he doesn't carry it");
    EXPECT_EQ(veteran.ask<Up>(STRUCT_NCS_ROLE_SHENBING_UP_REQUEST{fighter(0), spear}).result, 0);
}

TEST_F(SmithAnswers, TheFurnaceTakesFourFreePiecesOfOneClass) {
    // Four equal swords make a proper set. The rows replace, drop or repeat pieces of it.
    const int64_t a = gain(ironSword), b = gain(ironSword), c = gain(ironSword), d = gain(ironSword), poor = gain(militiaSword),
                  worn = gain(ironSword, [&](ROLE_ITEM_INFO& e) { e.ownerUuid = fighter(2); });
    for (const auto& [why, pieces] : {std::pair{"nothing", std::vector<int64_t>{}},
                                      {"three", {a, b, c}},
                                      {"five", {a, b, c, d, poor}},
                                      {"one four times", {a, a, a, a}},
                                      {"two classes", {a, b, c, poor}},
                                      {"a worn one", {a, b, c, worn}},
                                      {"a hero", {a, b, c, fighter(0)}}})
        refused<STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN>(STRUCT_NCS_ROLE_EQUIP_HECHENG{pieces}, why);
    // Four of a kind and all free, but there is no class above theirs to make.
    std::vector<int64_t> legends;
    for (int i = 0; i < 4; ++i) legends.push_back(gain(115003));
    refused<STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN>(STRUCT_NCS_ROLE_EQUIP_HECHENG{legends}, "no further class");
    veteran.happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 19; });
    refused<STRUCT_NCS_ROLE_EQUIP_HECHENG_RTN>(STRUCT_NCS_ROLE_EQUIP_HECHENG{{a, b, c, d}}, "his level");
}

TEST_F(SmithAnswers, BoxesOfDivineWeapons) {
    using Opened = STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN;
    // Returns how many boxes were opened, so 0 stands for a refusal.
    const auto open = [&](int count) { return veteran.ask<Opened>(STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX{count}).count; };
    const std::string before = state();
    // The count comes from the request, so zero, negative and huge numbers must be turned down,
    // and also 2 and 11, which lie beside the amounts on offer. The state is compared once after
    // all five.
    for (const int count : {0, -1, 2, 11, 1000000}) EXPECT_EQ(open(count), 0) << count;
    EXPECT_EQ(state(), before);
    veteran.happen([](Player& p, Answer& a) {
        // Takes away every ember and leaves 9 ingots, one short of the price of a single box.
        EXPECT_TRUE(pay(p, {inBag(weapons::ember, held(p, inBag(weapons::ember, 0))), ingots(p.value(RV_YUANBAO) - 9)}, a));
    });
    EXPECT_EQ(open(1), 0);    // an ingot is missing
    // The answer carries the choice the server now keeps. A bad wish therefore returns the earlier
    // one, 25002, instead of clearing it; only 0 clears it.
    const auto hope = [&](int hero) {
        return veteran.ask<STRUCT_NCS_ROLE_SHENBINGBOX_HERO>(STRUCT_NCS_ROLE_SHENBINGBOX_HERO{hero}).choice;
    };
    EXPECT_EQ(hope(25002), 25002);
    EXPECT_EQ(hope(blueSteel), 25002);    // nobody
    EXPECT_EQ(hope(99999), 25002);
    EXPECT_EQ(hope(25004), 25002);    // too common
    EXPECT_EQ(hope(0), 0);
}

// What our server does with requests about equipment that no screen would send.
#include "Classes/public/EquipSoul.h"
#include "protocol/equipment.h"
#include "protocol/gift.h"
#include "server/heroes.h"
#include "tests/OnServer.h"

namespace {

using namespace server;

constexpr int ironSword = 10001, goldSword = 114003, azureSword = 115003, redSword = 116003;

// Each test puts things into the bag with gain, sends requests on the line of "veteran", and then
// compares the reply's code or his state on the server with what is expected.
class EquipAnswers : public OnServer {
protected:
    // A wearer other than 0 makes the thing worn by that fighter, because ownerUuid is what ties a
    // piece to him. With 0 it lies free in the bag.
    int64_t gain(int itemId, int64_t wearer = 0, int starExp = 0) {
        ROLE_ITEM_INFO thing = newItem(itemId);
        thing.ownerUuid = wearer;
        thing.starExp = starExp;
        int64_t uuid = 0;
        veteran.happen([&](Player& p, Answer&) { uuid = addItems(p, thing, 1).back(); });
        return uuid;
    }
    // The answer is made before the call and filled inside it, so F has to return a plain value
    // that has a default, not a reference.
    template<class F> auto his(F what) {
        std::invoke_result_t<F, Player&> answer{};
        veteran.happen([&](Player& p, Answer&) { answer = what(p); });
        return answer;
    }
    int64_t fighter(size_t place) {
        return his([=](Player& p) { return lineUpOf(p).at(place); });
    }
    // The reply is all that he hears.
    template<class Reply> int refusal(const auto& request) {
        const int result = veteran.ask<Reply>(request).result;
        // A refusal that also sent some change of his things would fail here, whatever its code
        // says.
        EXPECT_EQ(veteran.ids(), std::vector{Reply::message_id_});
        return result;
    }

    BareLine& veteran = line("veteran");
};

}    // namespace

TEST_F(EquipAnswers, OnlyFreeFittingMaterialsAreEaten) {
    const int64_t target = gain(redSword), spare = gain(ironSword), worn = gain(ironSword, fighter(0)), bun = gain(98);
    // In turn: the target itself, a worn piece, a count of nothing, two of a single sword, a thing
    // of another kind, and a uuid that belongs to a fighter. As all are refused, target and spare
    // are still there for the next pair.
    for (const auto& [uuid, count] : {std::pair{target, 1}, {worn, 1}, {spare, 0}, {spare, 2}, {bun, 1}, {fighter(0), 1}}) {
        EXPECT_NE(refusal<STRUCT_NS_ROLE_ITEM_UP_STAR>(STRUCT_NC_ROLE_ITEM_UP_STAR{target, {{uuid, count}}}), 0);
        EXPECT_NE(refusal<STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE>(STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST{target, {{uuid, count}}}),
                  0);
        EXPECT_NE(refusal<STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT>(STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN{target, {{uuid, count}}}),
                  0);
    }
    // Each entry alone asks for no more than he has. Together they ask for two of one sword, so
    // the counts must be added up by uuid.
    EXPECT_NE(
        refusal<STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE>(STRUCT_NCS_ROLE_SUIT_PROMOTE_REQUEST{target, {{spare, 1}, {spare, 1}}}),
        0);
    // Now the material is one that refining takes, but the target is an iron sword.
    EXPECT_NE(refusal<STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN_RESULT>(STRUCT_NCS_ROLE_ZHUANGBEI_JINGLIAN{spare, {{gain(730001), 1}}}),
              0);
}

TEST_F(EquipAnswers, TheForgesHaveACodeForEachRefusal) {
    const auto red = [&](int64_t uuid) { return refusal<STRUCT_NCS_ROLE_STAR_ZHUZAO_RESULT>(STRUCT_NCS_ROLE_STAR_ZHUZAO{uuid}); };
    EXPECT_EQ(red(fighter(0)), 2);
    EXPECT_EQ(red(gain(redSword, 0, 5000)), 3);
    EXPECT_EQ(red(gain(azureSword, 0, 3999)), 4);
    // 2000 is enough for a gold sword in its own forge, but the red forge does not take gold.
    EXPECT_EQ(red(gain(goldSword, 0, 2000)), 5);
    // One more than the 3999 refused above, so the stars pass and the next refusal is about
    // material.
    const int64_t ready = gain(azureSword, 0, 4000);
    veteran.happen([](Player& p, Answer& a) { EXPECT_TRUE(pay(p, {items(730007, 31)}, a)); });
    EXPECT_EQ(red(ready), 6);
    veteran.happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 74; });
    // The material is still missing, yet the code is 1 and no longer 6: the level is checked
    // before the material.
    EXPECT_EQ(red(ready), 1);
}

TEST_F(EquipAnswers, ABoxGivesByItsTable) {
    const int64_t box = gain(730020);
    const RewardChooseItem stones{251, 999999, 5}, iron{730005, 1, 5}, unlisted{254, 1, 5};
    // One choice is too few, the same choice twice does not make two, and a thing outside the
    // box's table is refused even beside a good one.
    for (const std::vector<RewardChooseItem>& choices : {std::vector{stones}, {stones, stones}, {stones, unlisted}})
        EXPECT_NE(refusal<STRUCT_NS_ROLE_OPEN_BOXCHOOSE>(STRUCT_NC_ROLE_OPEN_BOXCHOOSE{{box}, 1, choices}), 0);
    // The choices are the ones accepted below, so it is the count of 7 that is refused.
    EXPECT_NE(refusal<STRUCT_NS_ROLE_OPEN_BOXCHOOSE>(STRUCT_NC_ROLE_OPEN_BOXCHOOSE{{box}, 7, {stones, iron}}), 0);
    veteran.send(STRUCT_NC_ROLE_OPEN_BOXCHOOSE{{box}, 2, {stones, iron}});
    // Two boxes give 10 stones each. The 999999 in the request counts for nothing.
    EXPECT_EQ(his([](Player& p) { return held(p, items(251, 0)); }), 150 + 20);
}

TEST_F(EquipAnswers, ASoulFollowsWhatIsWornAndFinerLevelsWaitForTheFourth) {
    const auto level = [&] { return his([](Player& p) { return p.value(RV_WEAPON_SOUL); }); };
    std::vector<int> levels;
    for (const size_t place : {0, 2, 3, 4, 5}) {
        veteran.send(STRUCT_NC_ROLE_ITEM_EQUIP{fighter(place), gain(azureSword)});
        levels.push_back(level());
    }
    EXPECT_EQ(levels, (std::vector{2, 2, 3, 3, 7}));
    // It is told after each of the five swords, even where the level stayed at 2 or at 3.
    EXPECT_EQ(veteran.heard<STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT>().size(), 5u) << "until he has looked at each kind";
    EXPECT_EQ(veteran.last<STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT>().souls[soulEntryOf(0)].levelA, 7);
    veteran.send(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP{fighter(0)});
    EXPECT_EQ(level(), 3);

    veteran.happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 59; });
    veteran.forget();
    veteran.send(STRUCT_NC_ROLE_ITEM_EQUIP{fighter(0), gain(azureSword)});
    // Below level 60 the soul still grows from 3 to 7, but he is told nothing of it.
    EXPECT_EQ(level(), 7);
    EXPECT_TRUE(veteran.heard<STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT>().empty());

    // What grew too early is shown later, however he puts it on.
    veteran.happen([](Player& p, Answer&) { p.value(RV_LEVEL) = 60; });
    const auto wearBest = [&] {
        veteran.send(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP{fighter(0)});
        // Forgetting comes after the taking off, so that just the messages of the quick equip are
        // counted.
        veteran.forget();
        veteran.send(STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST{.heroUuid = fighter(0), .equips = {gain(azureSword)}});
        return veteran.heard<STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT>().size();
    };
    EXPECT_EQ(wearBest(), 1u);
}

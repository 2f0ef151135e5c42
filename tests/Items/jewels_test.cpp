// Jewels, set into equipment and made into better ones, and the graves that they come from.
#include "Classes/Core/role/RoleState.h"
#include "Classes/GameMain/Items/Gem/graves.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "tests/Heroes/Veteran.h"

namespace {

constexpr int ruby = 20001, betterRuby = 20002, jade = 20011;

// Opens the jewel page for each test and presses its buttons as a player would: choosing a piece,
// setting jewels, joining four of them and raiding graves. The results are read from the player's
// bag, where a set jewel stays listed and is marked by its owner. The counts that held() gives
// therefore rest on what Veteran owns at the start: nine rubies and three better ones.
class Jewels : public Veteran {
protected:
    Jewels() {
        mainScene().selectJewel(0, 0);
        play::wait(1);
    }
    // A set jewel is still in the bag's map and differs from a loose one by its owner. Returns the
    // item id of the first one found of this kind, or 0 if none is set.
    static int setIn(int kind) {
        for (const auto& [uuid, jewel] : player().bag.jewels)
            if (jewel->info.ownerUuid && jewel->row->kind == kind) return jewel->info.itemId;
        return 0;
    }
    static const GraveRaids& graves() { return role<GraveRaids>(); }
};

}    // namespace

TEST_F(Jewels, AreSetReplacedAndTakenOut) {
    const int power = player().getFightPoint();
    press("EquipIcon");
    press("SelectBtn");
    press("ItemIcon", 1);
    EXPECT_EQ(setIn(0), ruby);
    EXPECT_TRUE(shown("AttckSprite"));
    const int stronger = player().getFightPoint();
    EXPECT_GT(stronger, power);
    press("ItemIcon", 2);    // a better one of the same kind takes its place
    EXPECT_EQ(setIn(0), betterRuby);
    EXPECT_GT(player().getFightPoint(), stronger);
    // The new login shows that the server has kept the exchange. It also closes the page, which is
    // why it is opened again below.
    logInAnew();
    EXPECT_EQ(setIn(0), betterRuby);

    mainScene().selectJewel(0, 0);
    play::wait(1);
    press("EquipIcon");
    press("SelectBtn");
    press("ItemIcon", 3);
    EXPECT_EQ(setIn(1), jade);
    press("DefindIconClick");
    EXPECT_EQ(setIn(1), 0);
    EXPECT_EQ(setIn(0), betterRuby);
    press("AttckIconClick");
    EXPECT_EQ(setIn(0), 0);
    EXPECT_EQ(held(ruby), 9);
    EXPECT_EQ(held(betterRuby), 3);
    // After both are out the power must be exactly what it was, with no bonus left over.
    EXPECT_EQ(player().getFightPoint(), power);
}

TEST_F(Jewels, AreNotSetByWhoeverChoosesAnotherPiece) {
    press("EquipIcon");
    press("SelectBtn");
    // Remembers where the jewel lies on the screen. Once the chooser is open again, a tap on that
    // same spot must not reach the jewel beneath.
    const stage::Point jewel = play::find("ItemIcon").convertToWorldSpace({10, 10});
    press("EquipIcon");
    play::tap(jewel);
    play::wait(0.5f);
    EXPECT_EQ(setIn(0), 0);
}

TEST_F(Jewels, JoinTheOthersWhenTheirPieceIsUsedUp) {
    press("EquipIcon");
    press("SelectBtn");
    press("ItemIcon", 1);
    happen([](server::Player& p) {
        // Walks over a copy of the items, because remove() changes the map itself during the loop.
        for (const auto& [uuid, thing] : server::Player::Items(p.items()))
            if (thing.itemId == ruby && thing.ownerUuid) p.remove(thing.ownerUuid);
    });
    EXPECT_EQ(held(ruby), 9);
    // A right total isn't enough: the freed ruby has to be back on its stack and not in an entry
    // of its own.
    EXPECT_EQ(std::ranges::count(player().bag.jewels, ruby, [](const auto& jewel) { return jewel.second->info.itemId; }), 1);
}

TEST_F(Jewels, FourMakeABetterOne) {
    press("ComButton");
    press("ItemIcon", 1);
    happen([](server::Player& p) { ++p.value(RV_SILVER); });    // which takes nothing out of his hand
    play::tapTwice("comBtn");
    play::wait(0.5f);
    // The double tap makes one jewel and not two: 9 - 4 = 5 rubies are left, and the better ones
    // go from 3 to 4.
    EXPECT_EQ(held(ruby), 5);
    EXPECT_EQ(held(betterRuby), 4);
    press("comBtn");
    EXPECT_EQ(held(ruby), 1) << "the same ones were picked again";
    // One ruby is left and four are needed. The cast to a reference throws if the node is no menu
    // item.
    EXPECT_FALSE(dynamic_cast<stage::MenuItem&>(play::find("comBtn")).isEnabled());
}

TEST_F(Jewels, LieInGravesThatLeadOnToRicherOnes) {
    press("daobaoBtn");
    const auto jewels = [] {
        int count = 0;
        for (const auto& [uuid, jewel] : player().bag.jewels) count += jewel->info.count;
        return count;
    };
    const int before = jewels();
    const auto holdSilver = [&](int count) { happen([=](server::Player& p) { p.value(RV_SILVER) = count; }); };
    // Without silver three raids still go through, and the fourth is refused.
    holdSilver(0);
    for (int i = 0; i < 3; ++i) press("startDaobal");
    EXPECT_EQ(graves().raids, 3);
    press("startDaobal");
    EXPECT_TRUE(says("FAMILY_YINBI_BUZU"));
    constexpr int silver = 100000;
    holdSilver(silver);
    // Each of the three raids has brought one jewel.
    EXPECT_EQ(jewels(), before + 3);

    const int ingots = player().GetRoleValue(RV_YUANBAO);
    press("jumpIn", 1);
    press("OKButton");
    // The jump to a richer grave is paid in ingots and counts as a raid.
    EXPECT_EQ(graves().raids, 4);
    EXPECT_LT(player().GetRoleValue(RV_YUANBAO), ingots);

    press("quickDaobao");
    if (shown("OKButton")) press("OKButton");
    // The quick way raids again and again by itself; a minute gives it time for several before the
    // counts are compared.
    play::wait(60);
    EXPECT_GT(graves().raids, 4);
    EXPECT_LT(player().GetRoleValue(RV_SILVER), silver);
}

TEST_F(Jewels, Look) {
    // A long name and great figures try the room that the layout leaves.
    becomeGreat(longName);
    look("JewelLayer");
    press("EquipIcon");
    look("ChooseWeaponLayer");
    EXPECT_FALSE(shown("sxBtn")) << "its page would open below";
    press("ReturnClick");    // only the chooser goes
    press("EquipIcon");
    press("SelectBtn");
    press("ItemIcon", 1);
    press("ItemIcon", 4);
    look("JewelLayer", 4);
    press("ComButton");
    press("ItemIcon", 1);
    look("JewelLayer");
    press("daobaoBtn");
    look("JewelLayer");
}

// The quick level-up.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PetTables.h"
#include "stage/Menu.h"
#include "tests/Heroes/Veteran.h"

namespace {

// Feeds experience items to heroes and pets on the quick level-up screen, and checks how many are
// eaten and where feeding stops. A test first prepares the one in the first row, since that is the
// row the taps reach, then notes the stock and opens the screen for an item. The comparison of
// stock and experience afterwards shows whether anything was taken without effect. Timing matters:
// quick taps form a burst, and a pause ends it.
class QuickLevels : public Veteran {
protected:
    static constexpr int scroll = 800, book = 801, canon = 802, crystal = 734017;

    static void open(int item) {
        mainScene().enterHeroQuickLvLayer(item);
        play::wait(0.6f);
    }
    // The hero of the first row, who has so much less than he can have.
    int64_t firstHeroLacking(int experience) {
        const int64_t uuid = player().getSortHeroVector().front()->info.uuid;
        const HeroTableData& row = *hero(uuid).row;
        // A hero may go as far as one point below the start of the player's next level. Counting
        // back from there leaves exactly the wanted room.
        const int exp =
            RoleAssist::getBeginExpByLevel(player().GetRoleValue(RV_LEVEL) + 1, row.rarity, row.heroType) - 1 - experience;
        happen([&](server::Player& p) {
            p.change(uuid)->exp = exp;
            // The level is derived from the experience, so that the two agree on the server.
            p.change(uuid)->level = uint8_t(RoleAssist::getLevelByExp(exp, row.rarity, row.heroType));
        });
        // The change of level could have re-sorted the list, and then the taps would feed somebody
        // else.
        EXPECT_EQ(player().getSortHeroVector().front()->info.uuid, uuid);
        return uuid;
    }
};

TEST_F(QuickLevels, ABurstFeedsMoreWithEverySixthTapAndAPauseEndsIt) {
    const int64_t uuid = firstHeroLacking(1000);
    const int exp = hero(uuid).info.exp;
    const auto before = stock();
    open(scroll);
    // The first six taps feed one scroll each, the seventh and eighth two each: 6 + 4 = 10.
    for (int i = 0; i < 8; ++i) tap("TuFeiBtn");
    EXPECT_EQ(number("TufeiCount"), 10);
    // Just over a second without a tap ends the burst, so the next tap feeds a single scroll
    // again: 11 in all, and at 5 points each 55.
    play::wait(1.1f);
    EXPECT_FALSE(shown("TufeiCount"));
    tap("TuFeiBtn");
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{scroll, -11}}));
    EXPECT_EQ(number("expItem1_num"), stock()[scroll]);
    EXPECT_EQ(hero(uuid).info.exp, exp + 55);
    look("HeroQuickLvLayer");
}

TEST_F(QuickLevels, StopsJustBelowThePlayersNextLevel) {
    const int64_t uuid = firstHeroLacking(430);
    const int exp = hero(uuid).info.exp;
    const auto before = stock();
    open(canon);
    tap("expItem2Btn");
    // The second book only fills what is left of the 430 points, and its surplus is lost. The
    // third tap finds no room, gives the message and must take no book.
    for (int i = 0; i < 3; ++i) tap("TuFeiBtn");
    EXPECT_TRUE(says("HERO_LVUP_NOT_ENOUGH_LEVEL"));
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{book, -2}}));
    EXPECT_EQ(hero(uuid).info.exp, exp + 430);
}

TEST_F(QuickLevels, TakeNothingForWhoHasTheHighestLevel) {
    constexpr int last = 120;
    const int64_t uuid = player().getSortHeroVector().front()->info.uuid;
    const HeroTableData& row = *hero(uuid).row;
    // Player and hero both stand at level 120, so there is no next level to reckon with; the
    // screen shows a full bar and a message of its own.
    happen([&](server::Player& p) {
        p.value(RV_LEVEL) = last;
        p.change(uuid)->exp = RoleAssist::getBeginExpByLevel(last, row.rarity, row.heroType);
        p.change(uuid)->level = last;
    });
    const auto before = stock();
    open(canon);
    EXPECT_TRUE(shown("ExpFull"));
    EXPECT_EQ(play::shownText("HeroQuickLvCCB.ExpInfo"), "Highest");
    tap("TuFeiBtn");
    EXPECT_TRUE(says("HERO_NOT_ENOUGH_LEVEL"));
    EXPECT_EQ(changeSince(before), (std::map<int, int>()));
}

TEST_F(QuickLevels, WithoutHeroesItHasOneEmptyPage) {
    happen([](server::Player& p) {
        // The loop runs over a copy, because remove() takes entries out of the player's own items.
        for (const auto& [uuid, thing] : server::Player::Items(p.items()))
            if (server::heroOf(p, uuid)) p.remove(uuid);
    });
    open(scroll);
    EXPECT_EQ(play::shownText("HeroQuickLvLayer.Page"), "1/1");
    EXPECT_FALSE(dynamic_cast<stage::MenuItem&>(play::find("HeroQuickLvLayer.PageDown")).isEnabled());
}

TEST_F(QuickLevels, WineStandsWhereItIsFed) {
    constexpr int wine = 13;
    // Room for experience is needed first, or the tap would be refused and the wine kept.
    firstHeroLacking(1000);
    gain(wine, 3);
    open(wine);
    EXPECT_TRUE(shown("expItem2_icon") && !shown("expItem0_icon") && !shown("expItem1_icon"));
    tap("TuFeiBtn");
    EXPECT_EQ(number("expItem2_num"), 2);
}

TEST_F(QuickLevels, PetsEatOnlyCrystals) {
    const Pet* first = player().getSortPetVector().front();
    // The kind is kept as a number, so the pet can be found again after feeding without using the
    // old pointer.
    const int kind = first->info.itemId;
    // With other things gone, the first cell of the bag is sure to hold the crystals.
    loseSpare([](int id) { return id != crystal && !PetTableData::getById(id); });
    const auto before = stock();
    tap("SelectBag");
    play::wait(1);
    tap("BagStuffBtn");
    tap("BagCellCCB.Icon");
    play::wait(0.6f);
    // Six single crystals and a seventh tap with two make 8, worth 10 points each: 80 of the 100.
    for (int i = 0; i < 7; ++i) tap("TuFeiBtn");
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{crystal, -8}}));
    EXPECT_EQ(pets::owned(kind)->info.exp, 80);
    EXPECT_EQ(play::shownText("TufeiCount"), "80/100");
    EXPECT_TRUE(shown("expItem2_icon") && !shown("expItem0_icon") && !shown("expItem1_icon"));
    EXPECT_EQ(number("expItem2_num"), stock()[crystal]);
    tap("HeroQuickLvLayer.close");
    play::wait(0.6f);
    // The bag beneath has to be redrawn on return: 100 crystals less the 8 eaten.
    EXPECT_EQ(play::shownText("BagCellCCB.WeaponLevel"), "x 92");
}

}    // namespace

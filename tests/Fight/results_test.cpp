// The screens of victory and defeat.
#include "Classes/Fight/Results/ResultScreens.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/public/CityWar.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/FightType.h"
#include "tests/Looks.h"

namespace {

// Shows the screens that end a fight and checks their rewards, the notes they leave in the role
// and the way out of them. A screen is made either straight from its values or from a DuelResult,
// which duel() fills, and show() puts it on an empty scene. Leaving it runs the callback from
// leave(), which appends a resource type to left. That list is therefore the ordered record of the
// exits a test has taken.
constexpr int zhaoYun = 25001;
constexpr uint8_t expKind = 1, silverKind = 2, abilityKind = 3, starsKind = 4, itemKind = 5, ingotsKind = 6, heroExpKind = 8;

struct Results : Looks {
    Results() : Looks(false) {
        enter("veteran");
        stage::director().push(stage::Scene::create());
        // The pushed scene has to be running before show() and leave() ask for it.
        play::wait(0.1f);
    }
    void show(Node* screen) {
        stage::director().running()->addChild(screen, 1000);
        play::wait(1.5f);
    }
    Callback<ResourceType> leave() {
        // The callback holds this fixture and is bound to the scene running now, so the scene must
        // be in place when it is made.
        return {stage::director().running(), [this](Node*, ResourceType type) { left.push_back(type); }};
    }
    DuelResult duel(int type, std::vector<FightBooties> booties, std::vector<FightBooties> extra = {}) {
        DuelResult result{.bestHero = zhaoYun, .leave = leave()};
        result.fight.fightType = type;
        result.fight.booties = std::move(booties);
        result.fight.extraBooties = std::move(extra);
        return result;
    }
    std::vector<ResourceType> left;
};

TEST_F(Results, VictoryShowsFiveItemsAndFourHeroesAtMost) {
    // Seven entries are items or ingots, yet six rewards are counted: 987654 isn't among them.
    // Five find a place and the sixth is reported.
    expectError("UI/FightWinLayer.xml: imgItem01 has places for 5 of 6 rewards");
    // The gain equals all the experience of the most experienced hero, so each hero in the team at
    // least doubles his own and rises.
    const int allHisExp = std::ranges::max(Role::self()->getChosedHeroArray(), {}, [](Hero* h) { return h->info.exp; })->info.exp;
    show(makeVictoryScreen({.stars = 2,
                            .bestHero = zhaoYun,
                            .booties = {{expKind, muchMoney},
                                        {silverKind, muchMoney},
                                        {abilityKind, 3},
                                        {starsKind, 4},
                                        {itemKind, 1, 987654},
                                        {ingotsKind, 20},
                                        {itemKind, 2, 10},
                                        {itemKind, 3, 133},
                                        {itemKind, 4, 50010},
                                        {itemKind, 5, zhaoYun},
                                        {itemKind, 6, 10},
                                        {heroExpKind, allHisExp}},
                            .leave = leave()}));
    look("FightWinLayer");
    EXPECT_TRUE(shown("xingxing02") && !shown("xingxing03"));
    EXPECT_EQ(play::shownText("heroName"), "Zhao Yun");
    EXPECT_EQ(play::shownText("DropValue03"), "4");
    EXPECT_EQ(play::shownText("ItemNum0"), "20");
    // Counted from 0 without 987654, the amounts are 20, 2, 3, 4 and 5, so the last place holds
    // the 5.
    EXPECT_EQ(play::shownText("ItemNum4"), "5");
    EXPECT_EQ(play::find("imgItem03").getPositionX(), 320);
    // The nodes count from 0, so this is the fourth hero; the other mark stands for those beyond
    // him.
    EXPECT_TRUE(shown("LvUpNode3") && shown("HeroLvUpMore"));
    const RoleCampaign& notes = role<RoleCampaign>();
    EXPECT_TRUE(notes.levelUpNoticePending && notes.heroLevelledUp && !notes.lastWinHadThreeStars);

    tap("imgItem02");
    EXPECT_TRUE(shown("BagItemInfo"));
    tap("BagItemInfo.OKClick");
    play::wait(0.5f);
    // Two quick taps must leave once only: left gets a single entry.
    play::tapTwice("OkBtn");
    EXPECT_EQ(left, std::vector{backFromCampaign});
}

TEST_F(Results, DuelsShowNoStarsAndMergeTheirExtraBooty) {
    show(ResultScreens::make(ResultScreen::Victory,
                             duel(FightType::TowerClimb, {{expKind, 9}, {silverKind, 70}, {itemKind, 2, 10}},
                                  {{itemKind, 3, 10}, {itemKind, 1, 133}})));
    for (const char* hidden : {"xingxing01", "DropValue01", "DropValue02", "imgItem03", "LvUpNode0", "mark_double"})
        EXPECT_FALSE(shown(hidden)) << hidden;
    EXPECT_EQ(play::shownText("ItemNum0"), "70");
    // Item 10 comes twice, 2 in the booty and 3 in the extra booty, and is shown once as 5.
    EXPECT_EQ(play::shownText("ItemNum1"), "5");
    EXPECT_TRUE(role<RoleCampaign>().lastWinHadThreeStars);
    tap("OkBtn");
    EXPECT_EQ(left, std::vector{backFromDuel});
}

TEST_F(Results, AStoryWhoseHeroStillStandsIsNoVictory) {
    // duel() leaves the rest of the fight at its defaults. With those a hero's story shows the
    // sign of defeat, even on the screen asked for as a victory.
    show(ResultScreens::make(ResultScreen::Victory, duel(FightType::HeroStory, {{itemKind, 2, 10}})));
    look("FightWinLayer");
    EXPECT_TRUE(shown("FightWinLayer.defeat") && !shown("FightWinLayer.victory"));
}

TEST_F(Results, DefeatLeadsBackToWhereTheFightBegan) {
    constexpr int power = 9999999;
    show(makeDefeatScreen({.bestHero = zhaoYun, .inDungeon = true, .powerAsked = power, .leave = leave()}));
    look("FightLoseLayer");
    // The power asked is far above the player's own, so the text names both numbers.
    EXPECT_TRUE(play::reads(textOf("PVE_POWER_ASKED", power, Role::self()->getFightPoint())));
    EXPECT_FALSE(shown("olderGates"));
    tap("OkBtn");
    for (const int campaign : {1, 2}) {
        role<RoleCampaign>().pveCampaignId = campaign;
        show(makeDefeatScreen({.powerAsked = power, .leave = leave()}));
        look("FightLoseLayer");
        // Campaign 1 has no earlier one to go back to, so its screen offers no older gates and is
        // left by another button.
        EXPECT_EQ(shown("olderGates"), campaign > 1);
        tap(campaign > 1 ? "olderGates" : "Btn_HeroStar");
    }
    show(ResultScreens::make(ResultScreen::ArenaDefeat, duel(FightType::Arena, {{itemKind, 2, 10}})));
    look("ContestPvpFightLose");
    tap("Btn_HeroStar");
    show(ResultScreens::make(ResultScreen::SiegeDefeat, duel(FightType::Governor, {{itemKind, 10, citywar::siegeCoin}})));
    look("Siegelord_FightLoseLayer");
    EXPECT_EQ(play::shownText("coins"), "10");
    tap("menuCallbackOk");
    // In order: 9 from the dungeon, 14 from campaign 1, the older gates from campaign 2, 15 from
    // the arena and the last from the siege. The same button name gives 14 after a campaign and 15
    // after the arena.
    EXPECT_EQ(left, (std::vector<ResourceType>{9, 14, toOlderGates, 15, backFromDuel}));
}

TEST_F(Results, SuggestionsFollowLevelAndNeeds) {
    using enum Growth;
    Role& player = *Role::self();
    const auto at = [&](int level, bool recharged) {
        player.SetRoleValue(RV_LEVEL, level);
        player.SetRoleValue(RV_RECHARGED, recharged);
        return suggestedGrowth();
    };
    // The lists below hold only if no place is empty and no new equipment fits; an empty place,
    // for one, puts HeroOn first, as further down.
    ASSERT_FALSE(Role::hasEmptyHeroPos());
    ASSERT_LT(player.canSetEquipByNewEquip(), 0);
    EXPECT_EQ(at(14, true), (std::array{HeroClub, HeroLvUP, EquipAdd, EquipLvUp}));
    // One level changes the list: 14 still suggests the club and adding equipment, 15 stars and
    // waking.
    EXPECT_EQ(at(15, true), (std::array{HeroStar, HeroWake, HeroLvUP, EquipLvUp}));
    EXPECT_EQ(at(22, true), (std::array{HeroStar, HeroWake, EquipStar, EquipLvUp}));
    EXPECT_EQ(at(40, false), at(22, true));
    // Recharge takes the last place for a player who hasn't recharged, but only below level 40; at
    // 40 the list is that of one who has.
    EXPECT_EQ(at(39, false), (std::array{HeroStar, HeroWake, EquipStar, Recharge}));
    // Empties the places but leaves the heroes in the bag, so there is somebody to put on.
    player.lineup.clear();
    EXPECT_EQ(at(10, false), (std::array{HeroOn, HeroClub, HeroLvUP, Recharge}));
    player.bag.heroes.clear();
    EXPECT_EQ(at(10, false), (std::array{HeroClub, HeroLvUP, EquipAdd, Recharge})) << "nobody is left for the free place";
}

}    // namespace

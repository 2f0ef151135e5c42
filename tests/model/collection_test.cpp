// Who is owned, what the line-up adds up to, and the titles won.
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleAppearance.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/campaign.h"

namespace {
struct Collection : Model {};
}    // namespace

// getHeroIsGet answers with a number that falls as the hero gets more use: 4 not owned, 3 owned
// and free, 2 in a relation slot, 1 in the line-up, 0 in the line-up with his relation's partner
// placed too.
TEST_F(Collection, AHeroIsAbsentFreeHelpingOrPlaced) {
    // Cards 1001 and 1002 share base hero 1001, so asking for 1001 must find the card 1002.
    for (int id : {1001, 1002}) row<HeroTableData>(id).baseHero = 1001;
    row<HeroTableData>(1003).baseHero = 1003;
    EXPECT_EQ(player.getHeroIsGet(1001), 4);
    Hero& hero = add<Hero>({.itemId = 1002});    // a variant of his
    EXPECT_EQ(player.getUUIDbyStaticId(1001), hero.info.uuid);
    EXPECT_EQ(player.getHeroIsGet(1001), 3);
    hero.info.relationSlot = 1;
    EXPECT_EQ(player.getHeroIsGet(1001), 2);
    hero.info.relationSlot = 0;
    hero.info.fightPos = 1;
    EXPECT_EQ(player.getHeroIsGet(1001), 1);
    add<Hero>({.itemId = 1003, .fightPos = 2});
    // The relation is filed under 1002, the card he owns, not under the base hero 1001 that is
    // asked for.
    row<RelationTableData>(1) = {.id = 1, .heroId = 1002, .partners = {1003}};
    EXPECT_EQ(player.getHeroIsGet(1001), 0);
    EXPECT_EQ(player.getChosedHeroRelation(), (std::map<int, bool>{{1, true}}));
}

TEST_F(Collection, OfSeveralCardsTheOneThatServesIsMeantAndElseTheFurthest) {
    for (int id : {1001, 1002}) row<HeroTableData>(id).baseHero = 1001;
    Hero& oldest = add<Hero>({.itemId = 1001});
    // Each further card must beat the ones before it: level 20 beats the first, then a card of
    // level 9 beats level 20 because of its qianZhi pair.
    for (const ROLE_ITEM_INFO& further :
         {ROLE_ITEM_INFO{.itemId = 1001, .level = 20}, {.itemId = 1001, .level = 9, .qianZhi = {{1001, 1002}, {0, 0}}}}) {
        const int64_t next = add<Hero>(further).info.uuid;
        EXPECT_EQ(player.getUUIDbyStaticId(1002), next);
    }
    oldest.info.relationSlot = 1;
    EXPECT_EQ(player.getUUIDbyStaticId(1002), oldest.info.uuid);
}

TEST_F(Collection, TheLineupCountsByTypeAndByRarity) {
    const struct {
        int id, rarity, type;
    } heroes[] = {{1001, 4, 0}, {1002, 4, 3}, {1003, 5, 6}, {1004, 4, 3}};
    for (int place = 0; const auto& h : heroes) {
        row<HeroTableData>(h.id).rarity = h.rarity, row<HeroTableData>(h.id).heroType = h.type;
        add<Hero>({.itemId = h.id, .fightPos = uint8_t(++place)});
    }
    player.resetClosedHeroList();
    // Types 3 and 6 have as many heroes as their rows ask for. The row with subject 4 sets no
    // count and collects the types seen among heroes of rarity 4: 0 and 3, the latter twice.
    row<HeroZhenRongBuffTableData>(1) = {.id = 1, .subject = 3, .count = 2};
    row<HeroZhenRongBuffTableData>(2) = {.id = 2, .subject = 6, .count = 1};
    row<HeroZhenRongBuffTableData>(3) = {.id = 3, .subject = 4};
    std::map<int, ZhenrongTypeAll> byRarity;
    std::map<int, int> byType;
    player.getZhengrongAdd(byRarity, byType);
    EXPECT_EQ(byType, (std::map<int, int>{{3, 2}, {6, 1}}));
    ASSERT_EQ(byRarity.size(), 1u);
    const bool(&types)[4] = byRarity[4].types;
    EXPECT_TRUE(types[0] && !types[1] && !types[2] && types[3]);
}

TEST_F(Collection, AssistantsHaveTheirPlacesByLevelCampaignOrVip) {
    for (int kind = 1; kind <= 5; ++kind) row<HeroAssistantTableData>(kind) = {.id = kind, .unlockKind = kind, .unlockValue = 3};
    EXPECT_EQ(player.getUnlockHeroAssistantNum(), 1);
    player.SetRoleValue(RV_LEVEL, 3);
    player.SetRoleValue(RV_VIP, 3);
    EXPECT_EQ(player.getUnlockHeroAssistantNum(), 3);
    // Campaign 3 has a single gate and the player has a star there, which opens the fourth place.
    row<PveCampaignTableData>(3).gates.resize(1);
    player.campaigns[3].stars = {{0, 1}};
    EXPECT_EQ(player.getUnlockHeroAssistantNum(), 4);
    // Both answer 2: place 5 has its row but is still closed, place 6 has no row.
    EXPECT_EQ(player.getHeroAssistantStateById(5) * 10 + player.getHeroAssistantStateById(6), 22);

    add<Hero>({.itemId = 1001});
    EXPECT_FALSE(player.isHelpHeroTip());
    player.SetRoleValue(RV_LEVEL, 30);
    EXPECT_TRUE(player.isHelpHeroTip());
    const auto place = [&](int firstSlot) {
        for (int slot = firstSlot; slot < firstSlot + 4; ++slot) add<Hero>({.itemId = 1100 + slot, .relationSlot = slot});
        player.resetRelationHeroList();
    };
    place(15);
    EXPECT_TRUE(player.isHelpHeroTip()) << "guards take no assistant's place";
    // Slots 1 to 4 fill just the four places that are open, so the tip ends although hero 1001 is
    // still free.
    place(1);
    EXPECT_FALSE(player.isHelpHeroTip());
}

TEST_F(Collection, ATowerRisesWhenAllThreeLevelsAreFull) {
    auto& tower = role<RoleCampaign>().towers.towers[2];
    // 4 and 9 are enough for the first two levels, but the third needs 14, so 13 holds the whole
    // tower back.
    std::ranges::copy(std::array{4, 9, 13}, std::begin(tower.levels2));
    EXPECT_FALSE(player.canUpgradeTower());
    tower.levels2[2] = 14;
    EXPECT_TRUE(player.canUpgradeTower() && player.canUpgradeTower(2, 1) && !player.canUpgradeTower(2, 0));
}

TEST_F(Collection, ATitleIsNewUntilItWasSeen) {
    auto& titles = role<RoleAppearance>().titles;
    const auto title = [](int id, bool used, int isNew) {
        return RoleHeadFrameInfo{.frameId = id, .inUse = used, .isNew = isNew};
    };
    EXPECT_EQ(player.isTopHeadRedPoint(), -1);
    // isNew 1 lights the dot, 2 doesn't. Title 3 comes first but has 2, so the answer is 5, the
    // first title with 1.
    titles = {title(3, false, 2), title(5, false, 1), title(7, true, 1), title(5, false, 1)};
    EXPECT_EQ(player.getUsedTitle() * 10 + player.isTopHeadRedPoint(), 75);
    player.deleteHeadRedPointByStaticId(5);
    // Id 5 occurs twice, and one call must clear both.
    EXPECT_EQ(titles[1].isNew + titles[3].isNew, 0);
    EXPECT_EQ(player.isTopHeadRedPoint(), 7);
    player.deleteAllHeadRedPoint();
    EXPECT_EQ(player.isTopHeadRedPoint(), -1);
    // The 2 never lit the dot, but it is cleared with the rest.
    EXPECT_EQ(titles[0].isNew, 0);

    device.lines.clear();
    titles = {title(0, false, 1)};    // without an id there is nothing to tell
    player.deleteAllHeadRedPoint();
    EXPECT_EQ(titles[0].isNew, 1);
    EXPECT_TRUE(device.lines.empty());
}

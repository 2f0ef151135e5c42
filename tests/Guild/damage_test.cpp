// What the fights of guilds share: the result that tells the damage, the cell of an enemy, and the speech bubble.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/Dialogs/AssociationBeastTalk.h"
#include "Classes/GameMain/kit/Enemies/AssociationBattleRole.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/FightType.h"
#include "tests/Looks.h"

using play::shownText;

namespace {

// Enters as "veteran" in the constructor, so a test body starts with a running game and only has
// to build its own screen.
struct Shared : Looks {
    Shared() : Looks(false) { enter("veteran"); }
    // Puts the node into a fresh scene, runs it and gives it half a second before the test looks
    // at labels or taps a button.
    static void show(Node* screen) {
        stage::Scene* battle = stage::Scene::create();
        battle->addChild(screen);
        stage::director().run(battle);
        play::wait(0.5f);
    }
    // Joins several labels into one string, with "-. " for a hidden one, so that a single
    // comparison checks both what is visible and what it says.
    static std::string texts(std::initializer_list<const char*> labels) {
        std::string all;
        for (const char* label : labels) all += shown(label) ? shownText(label) + ". " : "-. ";
        return all;
    }
};

// What the leave callback has recorded. The target holds a value once the callback has run, so the
// count is checked first.
struct Left {
    int times = 0;
    ResourceType to;
};

}    // namespace

TEST_F(Shared, EachModeTellsItsOwnResult) {
    // From rank 5 to rank 3 is a rise of 2, and the row of DemonGod expects both "Rank 3" and "2".
    role<RoleBosses>().demonGodFight.rankBefore = 5;
    role<RoleBosses>().demonGodFight.rankAfter = 3;
    // The row of GodKing expects "Rank 5", the second of these two ranks, and no rise beside it.
    role<RoleBosses>().crossGodKingRanks[0] = 3;
    role<RoleBosses>().crossGodKingRanks[1] = 5;
    role<RoleGuild>().guildWarScore = 40;
    // The text lists the five labels in the order in which they are asked for below. The same
    // damage of 123456 gets a "k" for DemonGod and GodKing, but none for GuildBeast.
    const struct {
        int32_t type;
        const char* damage_boss_rank_up_war;
        bool booty;
    } modes[] = {
        {FightType::GuildBeast, "123456. -. -. -. -. ", true},
        {FightType::DemonGod, "-. 123456k. Rank 3. 2. -. ", true},
        {FightType::GodKing, "-. 123456k. Rank 5. -. -. ", true},
        {FightType::GuildWar, "-. -. -. -. Points for the winner's guild: 40. ", false},
        {FightType::GuildWarBeast, "-. -. -. -. Points for the winner's guild: 40. ", false},
        {FightType::Tournament, "-. -. -. -. -. ", false},
    };
    for (const auto& mode : modes) {
        // New for each mode, so a count of 1 means that this very screen has called back once.
        Left left;
        // The Ref keeps the node alive for this round, as the result is handed a bare pointer.
        const Ref<Node> anybody = Node::create();
        DuelResult result{.bestHero = 25001, .damage = 123456, .leave = {anybody.get(), [&](Node*, ResourceType to) {
                                                                             left = {left.times + 1, to};
                                                                         }}};
        result.fight.fightType = mode.type;
        result.fight.booties = {{uint8_t(DropKind::Item), 3, 13}, {uint8_t(DropKind::Silver), 5000}};
        show(ResultScreens::make(ResultScreen::GuildBattleEnd, result));
        EXPECT_EQ(texts({"lblDamage", "moshendamage", "moshenrank", "rankUpNum", "juntuanzhanaddScore"}),
                  mode.damage_boss_rank_up_war);
        EXPECT_EQ(shown("zhanlipin"), mode.booty) << mode.type;
        // Silver is the second of the two booties, and its 5000 is looked up with index 2.
        if (mode.booty) EXPECT_EQ(shownText("BagGiftOpenInfoCCB.num", 2), "5000");
        look("AssociationBattleEndLayer");
        tap("OkBtn");
        EXPECT_EQ(left.times, 1);
        EXPECT_EQ(left.to, backFromDuel);
        EXPECT_FALSE(shown("AssociationBattleEndLayer"));
    }
}

TEST_F(Shared, OnlyAnAcceptedFightOfTheCampaignIsPaid) {
    // An empty refusal stands for a fight that counts: damage and booty are shown and the reason
    // is empty. With a refusal it is the other way round.
    for (const std::string refusal : {"", "You have been expelled from the guild, and this battle doesn't count"}) {
        const bool counts = refusal.empty();
        // This damage doesn't fit into 32 bits, so a narrower number anywhere on its way to the
        // label would show up here.
        show(calls::makeGuildBattleEnd(9876543210, refusal, 25001, {}));
        EXPECT_TRUE(shown("zhanlipin") == counts && shown("lblDamage") == counts && shown("praise") == false);
        EXPECT_EQ(shownText("reason"), refusal);
        // Two texts joined: the damage 9876543210 and the booty's 400, a number that the call
        // above doesn't pass.
        if (counts) EXPECT_EQ(shownText("lblDamage") + shownText("BagGiftOpenInfoCCB.num"), "9876543210400");
        look("AssociationBattleEndLayer");
        tap("OkBtn");
    }
}

TEST_F(Shared, AnEnemyHasOneBadge) {
    for (const auto& [npcId, badge] :
         {std::pair{101, "spNormal"}, {102, "spWukang"}, {205, "spFakang"}, {103, "spBoss"}, {113, "spSpecial"}}) {
        auto* cell = AssociationBattleRole::createInstance();
        cell->setData(npcId, 12);
        show(cell);
        // Asks for all five badges, so a second one shown beside the right one fails as well.
        for (const char* one : {"spNormal", "spWukang", "spFakang", "spBoss", "spSpecial"})
            EXPECT_EQ(shown(one), one == std::string(badge)) << npcId;
        EXPECT_EQ(shownText("lblName"), "12");
    }
}

TEST_F(Shared, WhoSaysOneThingDoesNotChatOn) {
    auto* bubble = AssociationBeastTalk::createInstance();
    bubble->setSay("Well met!");
    show(bubble);
    // Long enough for a bubble that changes its words by itself to have done so.
    play::wait(12);
    EXPECT_EQ(shownText("maopao"), "Well met!");
}

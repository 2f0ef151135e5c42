// The campaigns of a guild, whose members fight one after the other.
#include "Classes/public/BattleRules.h"
#include "Classes/public/GuildCampaign.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Page.h"
#include "app/play/battle.h"
#include "protocol/guildcampaign.h"
#include "server/answers/Guild/FamilyPve/runs.h"
#include "server/answers/Guild/Hall/coins.h"
#include "tests/Guild/InGuild.h"
#include "tests/OnServer.h"

using play::reads, play::shownText, server::BareLine;

namespace {

// Default campaign of start(); place() and end() send it whatever start() was given, so only a
// fight in this campaign can be finished with these helpers.
constexpr int dongZhuo = 2;    // the one that the guild is at

using GuildBooty = OnServer;

// One player of the guild works the screens, while a comrade talks to the server in bare messages.
// A whole fight of the comrade is start(), place() and end(), in this order: the server grants a
// gate with its enemies, hears that his heroes stand, and gets the enemies back with the health
// they have left. A result without place() before it is refused.
struct Campaigns : InGuild {
    Campaigns() : InGuild("veteran") {}

    // The tests that let the comrade fight call this first. It sends him the orders "won 1 4",
    // "won 2 4" and "won 3 4" and expects an empty answer to each.
    BareLine& able() {
        BareLine& his = comrade();
        for (int campaign = 1; campaign <= 3; ++campaign) EXPECT_EQ(his.order("won " + std::to_string(campaign) + " 4"), "");
        return his;
    }
    static auto start(BareLine& his, int campaign = dongZhuo) {
        return his.ask<STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE>(STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_REQUEST{campaign});
    }
    static void place(BareLine& his) { his.send(STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT{dongZhuo}); }
    // Takes the result by value, so a caller can send the same one again. The digest is made last,
    // from the result as it goes out. So a test that spoils a result before this call still sends
    // a fitting digest, and the refusal it sees comes from the content.
    static auto end(BareLine& his, STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST result) {
        result.campaignId = dongZhuo;
        result.digest = generateFamilyPveMd5(result);
        return his.ask<STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE>(result);
    }
    // He kills whoever is there, without a battle.
    static int64_t clearGate(BareLine& his) {
        // His used fights go back to zero first, so that a refusal by start() has some other
        // reason than an empty count.
        moreFights(his);
        const auto granted = start(his);
        // A refused start gives 0 as well, and that is how a caller notices that no gate is left
        // to clear.
        if (granted.result != 0) return 0;
        place(his);
        STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST result{.gateId = granted.gateId, .enemies = granted.enemies};
        // With no health left in anyone, the damage in the answer is the whole health that was
        // granted, which is above zero as long as somebody stood there.
        for (SCFamilyFightEnemyInfo& enemy : result.enemies) enemy.health = 0;
        return end(his, result).damage;
    }
    // Writes the counter of used fights straight into the player on the server, past the price
    // that the screens ask for more fights.
    static void moreFights(BareLine& his) {
        his.happen([](server::Player& p, server::Answer&) { p.value(RV_GUILD_FIGHTS) = 0; });
    }
};

}    // namespace

// The player enters the battle first and the comrade tries to start meanwhile. The label of the
// progress is read before the fight, since the page shows the new state once he is back.
TEST_F(Campaigns, AMemberFightsOnWhereTheLastOneStopped) {
    press("fubenBtn");
    look("AssociationBattleLayer");
    press("miEnter", 2);
    look("AssociationBattleChoose");
    const float before = std::stof(shownText("lblProgress"));
    press("miEnter");
    play::awaitBattle();
    BareLine& his = able();
    // The field is taken as soon as the battle opens: his heroes aren't placed yet, and still the
    // comrade gets 3 and the name of who is there.
    EXPECT_EQ(start(his).result, 3) << "somebody fights there";
    EXPECT_EQ(start(his).name, Role::self()->name);
    pressAll({"buzhenBtn", "BtnStart"});
    play::fightToTheEnd();
    play::wait(1);
    EXPECT_TRUE(shown("AssociationBattleEndLayer.juntuan"));
    press("OkBtn");
    play::wait(2);
    // One of three fights is used up now. Leaving before the start, as in a later test, keeps it
    // at 3/3.
    EXPECT_EQ(shownText("lblCount"), "2/3");
    EXPECT_NE(std::stof(shownText("lblProgress")), before);
    press("miDamage");
    EXPECT_NE(shownText("AssociationBattleDamageRank.lblRank"), textOf("TOP_LAYER_RANK_OUT"));
    look("AssociationBattleDamageRank");
    press("menuCallbackFinishRank");
    look("AssociationBattleDamageRank");
    press("playericonBtn");
    EXPECT_TRUE(shown("AssociationMemberInfoDetails"));
    EXPECT_FALSE(shown("nodeChat")) << "this tab doesn't know his id";
}

TEST_F(Campaigns, WhoTapsBackTwiceGoesBackOnce) {
    press("fubenBtn");
    press("miEnter", 2);
    int asked = 0;
    // This handler counts but sends no reply. So the page is still waiting when the second tap
    // comes, and that tap must not ask again.
    server().answer([&](const STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST&, server::Answer&) { ++asked; });
    press("AssociationBattleChoose.menuCallbackClose");
    press("AssociationBattleChoose.menuCallbackClose");
    EXPECT_EQ(asked, 1) << "the second answer would bring him back";
}

// Two ways to leave the field open. The player quits before his heroes fight, which costs nothing
// and frees the field at once. Then the comrade starts and falls silent: he sends neither place()
// nor end(), and his claim must run out by itself.
TEST_F(Campaigns, LeavingBeforeTheStartIsFreeAndSilenceBlocksNobodyForLong) {
    press("fubenBtn");
    press("miEnter", 2);
    press("AssociationBattleChoose.miEnter");
    play::awaitBattle();
    press("BtnQuit");
    play::wait(2);
    EXPECT_EQ(shownText("lblCount"), "3/3");

    BareLine& his = able();
    // Only succeeds if quitting has released the field, otherwise this would be 3 as in the first
    // test.
    EXPECT_EQ(start(his).result, 0);
    press("AssociationBattleChoose.miEnter");
    std::string name;
    his.happen([&](server::Player& p, server::Answer&) { name = p.name(); });
    EXPECT_TRUE(reads(textOf("START_FAMILY_FIGHT_OTHER_PLAYER_FIGHTING", name)));
    // Ten seconds don't free the field, as the page still names the comrade. After the five
    // minutes below the same button leads into battle.
    play::wait(10);
    EXPECT_EQ(shownText("AssociationBattleChoose.lblPlayerName"), name);
    look("AssociationBattleChoose");
    order("skip 5m");
    press("AssociationBattleChoose.miEnter");
    play::awaitBattle();
}

// The comrade hurts one enemy and kills another, sends this result twice, and then the player
// enters the same gate on his screens and meets the rest.
TEST_F(Campaigns, AResultCountsOnceAndTheNextMemberMeetsWhatIsLeft) {
    BareLine& his = able();
    const auto granted = start(his);
    place(his);
    STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST result{.gateId = granted.gateId, .enemies = granted.enemies};
    result.enemies[0].health -= 7;
    result.enemies[1].health = 0;
    // Reads the coins on the server. The function given to happen() must have run by the time it
    // returns, since the value it filled is used right afterwards; the other tests count on this
    // too.
    const auto coins = [&] {
        int32_t all = 0;
        his.happen([&](server::Player& p, server::Answer&) { all = guildCoinsOf(p); });
        return all;
    };
    const int before = coins();
    // Both answers name the same damage: if the second enemy had 100 health, it is 107 each time.
    // But the coins below rise by one fight only, so a repeated message earns nothing.
    for (int again = 0; again < 2; ++again) EXPECT_EQ(end(his, result).damage, 7 + granted.enemies[1].health);
    EXPECT_EQ(coins(), before + guilds::coinsForAFight);

    press("fubenBtn");
    press("miEnter", 2);
    press("AssociationBattleChoose.miEnter");
    play::awaitBattle();
    // The dead one is dropped from the list and not sent with zero health. The first enemy keeps
    // his place, with 7 less.
    EXPECT_EQ(own().guildPveEnemies.size(), granted.enemies.size() - 1);
    EXPECT_EQ(own().guildPveEnemies[0].health, granted.enemies[0].health - 7);
}

// Each enemy has a time at which he comes. When those in front have fallen, whoever is left must
// come at the time that the first one had, instead of after a long pause.
TEST_F(Campaigns, WhoIsLeftComesWithoutTheOthersPauses) {
    BareLine& his = able();
    const int first = start(his).enemies[0].time;
    // In the first round all but the last enemy die, in the second the last one. Of five, i runs
    // from 0 to 3 with left = 1; then one is granted, and with left = 0 he dies as well. Adding
    // left to i, instead of taking it from the size, keeps the unsigned number from wrapping on an
    // empty list.
    for (const size_t left : {1, 0}) {
        moreFights(his);
        const auto granted = start(his);
        place(his);
        STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST result{.gateId = granted.gateId, .enemies = granted.enemies};
        for (size_t i = 0; i + left < result.enemies.size(); ++i) result.enemies[i].health = 0;
        // Holds by itself in the first round, since nobody has fallen yet. The second round is the
        // real check: there the former last enemy is the first.
        EXPECT_EQ(granted.enemies[0].time, first);
        EXPECT_EQ(end(his, result).result, 0);
    }
    EXPECT_EQ(start(his).gateId, 9) << "the last one fell, too";
}

TEST_F(Campaigns, OnlyAResultOfTheGivenEnemiesCounts) {
    BareLine& his = able();
    using Result = STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST;
    // Each entry changes one thing in an otherwise honest result. The loop takes a new grant for
    // every entry, so the changes don't add up, and it shows besides that a refused result doesn't
    // keep him from starting again.
    const std::pair<const char*, void (*)(Result&)> refused[] = {
        {"a healed enemy", [](Result& r) { ++r.enemies[0].health; }},
        {"one more", [](Result& r) { r.enemies.push_back(r.enemies[0]); }},
        {"one less", [](Result& r) { r.enemies.pop_back(); }},
        {"none", [](Result& r) { r.enemies.clear(); }},
        {"another enemy", [](Result& r) { ++r.enemies[0].npcId; }},
        {"less than dead", [](Result& r) { r.enemies[0].health = -1; }},
        {"another gate", [](Result& r) { ++r.gateId; }},
    };
    for (const auto& [name, spoil] : refused) {
        moreFights(his);
        const auto granted = start(his);
        // Stops the test here, because the changes reach into enemies[0], which a refused start
        // may not have filled.
        ASSERT_EQ(granted.result, 0) << name;
        place(his);
        Result result{.gateId = granted.gateId, .enemies = granted.enemies};
        spoil(result);
        EXPECT_NE(end(his, result).result, 0) << name;
    }
    moreFights(his);
    const auto granted = start(his);
    // The loop has called place() many times, but not since this last start. A new start has to
    // forget the earlier ones.
    EXPECT_NE(end(his, {.gateId = granted.gateId, .enemies = granted.enemies}).result, 0) << "before his heroes stand";
    start(his);
    place(his);
    order("skip 5m");
    // No result has been accepted so far, so the gate and enemies granted above still describe the
    // field. Only the time can be the reason now.
    EXPECT_EQ(end(his, {.gateId = granted.gateId, .enemies = granted.enemies}).result, GuildTimeOver);
    moreFights(his);
    start(his);
    place(his);
    order("skip 5m");
    press("fubenBtn");
    press("miEnter", 2);
    press("AssociationBattleChoose.miEnter");
    play::awaitBattle();
    // The same late result, but the player has entered the field in between. It has to be refused
    // in the same way and not be counted for his fight.
    EXPECT_EQ(end(his, {.gateId = granted.gateId, .enemies = granted.enemies}).result, GuildTimeOver) << "another has the field";
}

// The player's fight is already running when the comrade takes over the guild and has him
// expelled. The result comes too late, and the end of the battle has to tell him why.
TEST_F(Campaigns, WhoIsExpelledWhileHeFightsReadsWhyItDoesNotCount) {
    press("fubenBtn");
    press("miEnter", 2);
    press("AssociationBattleChoose.miEnter");
    play::awaitBattle();
    pressAll({"buzhenBtn", "BtnStart"});
    comrade().happen([](server::Player& p, server::Answer& a) {
        server::Guild& guild = toChange(*guildOf(p), a);
        // Looked up before the posts change below, because it is the present leader who is to go.
        server::Player& before = *a.world.player(guild.leader());
        guild.members.at(before.id).post = GuildPost::Member;
        guild.members.at(p.id).post = GuildPost::Leader;
        // Comes after both posts are set: by now the comrade leads, and the one who is released is
        // a plain member.
        release(before, guild, GuildEvent::Expelled, a);
    });
    play::fightToTheEnd();
    play::wait(1);
    EXPECT_EQ(shownText("AssociationBattleEndLayer.reason"), textOf("FAMILY_PVE_EXPELLED"));
    look("AssociationBattleEndLayer");
    press("OkBtn");
    play::wait(2);
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

TEST_F(Campaigns, FallenGatesFillStoreAndFundsUntilAnOfficerBeginsAnew) {
    BareLine& his = able();
    const int funds = own().guild.common.funds;
    // The number only labels a failure. clearGate() takes whichever gate the guild is at, and
    // after three of them none is left.
    for (int gate = 3; gate <= 5; ++gate) EXPECT_GT(clearGate(his), 0) << gate;
    EXPECT_EQ(clearGate(his), 0);
    // Fights are given back once more, so that the answer 2 can't mean that he has used them up.
    moreFights(his);
    EXPECT_EQ(start(his).result, 2) << "all have fallen";
    // own() is what the player's game knows. The wait gives the news of the funds time to arrive
    // there.
    play::wait(0.5f);
    EXPECT_GT(own().guild.common.funds, funds);

    press("fubenBtn");
    press("miEnter", 2);
    EXPECT_TRUE(shown("AssociationBattleChoose.lblMessage"));
    EXPECT_FALSE(enabled("AssociationBattleChoose.miEnter"));
    press("menuCallbackClose");
    // Read again, since the fallen gates have added to the funds. Beginning anew takes 500 of
    // them.
    const int before = own().guild.common.funds;
    press("miRefresh", 2);
    look("AssociationBattleReset");
    press("OKClick");
    EXPECT_TRUE(says("FAMILY_FIGHT_REFRESH_SUCCEED"));
    EXPECT_EQ(own().guild.common.funds, before - 500);
    EXPECT_TRUE(shown("nodeExtra"));

    const auto asMember =
        his.ask<STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE>(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_REQUEST{dongZhuo});
    EXPECT_EQ(asMember.result, 1);
}

// A newer table may have fewer gates than a guild has passed.
TEST(CampaignRuns, PassOnlyGatesThatExist) {
    FamilyCampaignTableData campaign;
    campaign.gates = {7, 8};
    // The count is held within the table at both ends: of two gates, -1 gives none, 2 gives both,
    // and 3 still gives only both.
    for (const auto& [gate, passed] : {std::pair(-1, 0u), {1, 1u}, {2, 2u}, {3, 2u}})
        EXPECT_EQ(server::CampaignRun{.gate = gate}.passed(campaign).size(), passed) << gate;
}

// The player applies for one piece and then for another, which asks him first because he gives up
// his place in the earlier queue. Then he gives the booty to himself. It shows in the log and in
// his mail, and his next application has to wait.
TEST_F(Campaigns, BootyGoesToTheFirstInItsQueue) {
    press("fubenBtn");
    pressAll({"miEnter", "miBooty"});
    look("AssociationBattleEx");
    press("miApply");
    EXPECT_TRUE(shown("AssociationBattleExCCB.lblTime"));
    press("miApply", 2);
    EXPECT_TRUE(shown("CommonConsumeTip")) << "he leaves the other queue";
    press("OKButton");
    press("miDetail");
    look("AssociationBattleExApplyDetail");
    press("miGive");
    EXPECT_TRUE(says("FAMILY_MASTER_SUCCEED"));
    press("AssociationBattleExApplyDetail.Close");
    press("miApply");
    EXPECT_TRUE(says("FAMILY_BOOTY_CD"));
    press("miLog");
    EXPECT_EQ(shownText("AssociationBattleExLogCCB.lblName"), Role::self()->name);
    look("AssociationBattleExLog");
    EXPECT_EQ(lastMail(), "Booty of the guild");
}

TEST_F(Campaigns, WhoWaitsForBootySeesThatItHasCome) {
    press("fubenBtn");
    pressAll({"miEnter", "miBooty", "miApply"});
    EXPECT_TRUE(shown("lblApplied"));
    press("miDetail");
    EXPECT_TRUE(shown("AssociationBattleExApplyDetailInfo"));
    // The page and its window stay open over this hour, and nothing is tapped afterwards. The news
    // alone has to remove the mark and close the window.
    order("skip 1h");
    play::wait(1.5f);
    EXPECT_FALSE(shown("lblApplied") || shown("AssociationBattleExApplyDetailInfo"));
}

// Each midnight, and for whoever joins.
TEST_F(GuildBooty, ALordWhoLeadsBeginsWonCampaignsAnew) {
    // Counts the finished campaigns of the guild and then marks each as finished for the next
    // call. So every call sees what happened since the one before: the first finds some, the
    // second follows a night and the third an admission, and both of these must find none.
    const auto resting = [&](bool joins) {
        int count = 0;
        line("newcomer").happen([&](server::Player& p, server::Answer& a) {
            const auto open =
                std::ranges::find_if(server::guildsOf(p.world), [](const auto& g) { return g.second.name == "Open Gate"; });
            // Has to come before the count, which is to see what the admission has changed.
            if (joins) admit(p, open->second, GuildPost::Member, a);
            for (const auto& [id, campaign] : FamilyCampaignTableData::dataMap) {
                server::CampaignRun& run = runToChange(open->second, id, a);
                count += run.isFinished(*campaign);
                run.gate = int32_t(campaign->gates.size());    // by the next time they have won
            }
        });
        return count;
    };
    EXPECT_GT(resting(false), 0);
    order("skip 1d");
    EXPECT_EQ(resting(false), 0);
    EXPECT_EQ(resting(true), 0);
}

TEST_F(GuildBooty, ALordWhoIsStrategistDoesSoForAPlayerWhoLeads) {
    // Sets up the guild anew, lets a night pass and tells whether campaign 1 was begun again. The
    // player leads here, so only a lord with the right post can do it.
    const auto begunAnew = [&](int32_t postOfALord) {
        line("veteran").happen([&](server::Player& p, server::Answer& a) {
            server::Guild& guild = toChange(*guildOf(p), a);
            // Enough that the price of beginning anew can't be what prevents it.
            guild.funds = 99999;
            // The first other member gets the post in question. std::exchange leaves Member behind
            // for the next ones, so with three others the posts are Strategist, Member, Member.
            for (auto& [id, member] : guild.members)
                if (id != p.id) member.post = std::exchange(postOfALord, GuildPost::Member);
            runToChange(guild, 1, a).gate = int32_t(FamilyCampaignTableData::getById(1)->gates.size());
        });
        order("skip 1d");
        bool anew = false;
        line("veteran").happen([&](server::Player& p, server::Answer&) {
            anew = !runOf(*guildOf(p), 1, p.world).isFinished(*FamilyCampaignTableData::getById(1));
        });
        return anew;
    };
    EXPECT_FALSE(begunAnew(GuildPost::Elite));
    EXPECT_TRUE(begunAnew(GuildPost::Strategist));
}

TEST_F(GuildBooty, EachPieceIsGivenOnce) {
    server::BareLine& officer = line("veteran");
    const auto store = [&] {
        return officer.ask<STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE>(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST{1}).queues;
    };
    // Kept in a variable because shelf points into it; an iterator into the answer itself would
    // dangle.
    const auto before = store();
    const auto shelf = std::ranges::find_if(before, [](const auto& each) { return each.second.count > 0; });
    ASSERT_NE(shelf, before.end());
    officer.send(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST{shelf->first});
    officer.send(STRUCT_NCS_FAMILY_MASTER_BOOTY_REQUEST{shelf->first, officer.roleId()});
    // He has asked for the piece and given it to himself. Both messages are handled before this
    // new list is made, and together they may take only one piece.
    EXPECT_EQ(store().at(shelf->first).count, shelf->second.count - 1);
}

// The comrade is the only one in the queue and leaves the guild while the player has the list
// open. Giving must then fail and close the window, instead of handing booty to a stranger.
TEST_F(Campaigns, WhoHasLeftIsOfferedNoBootyAnyMore) {
    press("fubenBtn");
    BareLine& his = comrade();
    const auto queues = his.ask<STRUCT_NCS_FAMILY_GET_BOOTY_LIST_RESPONSE>(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST{1}).queues;
    const auto shelf = std::ranges::find_if(queues, [](const auto& each) { return each.second.count > 0; });
    ASSERT_NE(shelf, queues.end());
    his.happen([&](server::Player& p, server::Answer& a) {    // he is the only one who waits
        // Walks over a copy, since release() takes members out of the guild's own map.
        for (const auto& [id, member] : std::map(guildOf(p)->members))
            if (id < server::Worlds::firstAccountId) release(*a.world.player(id), *guildOf(p), GuildEvent::Left, a);
    });
    EXPECT_EQ(his.ask<STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_RESPONSE>(STRUCT_NCS_FAMILY_ASK_FOR_BOOTY_REQUEST{shelf->first}).result, 0);
    pressAll({"miEnter", "miBooty", "miDetail"});
    EXPECT_TRUE(shown("AssociationBattleExApplyDetailInfo"));
    // A battle can hold a member in his guild, so peace comes before he quits.
    order("phase citywar peace");
    EXPECT_EQ(his.ask<STRUCT_NS_FAMILY_QUIT_FAMILY>(STRUCT_NC_FAMILY_QUIT_FAMILY{}).result, 0);
    press("miGive");
    EXPECT_TRUE(says("FAMILY_MASTER_FAILED"));
    EXPECT_FALSE(shown("AssociationBattleExApplyDetailInfo"));
}

TEST_F(Campaigns, OneMoreFightCostsIngotsAndVip) {
    // Sets the used fights on the server. Three of them are the whole allowance, and the tap below
    // asks for the VIP level that may buy more.
    const auto setFights = [&](int used) { order("value " + std::to_string(RV_GUILD_FIGHTS) + " " + std::to_string(used)); };
    press("fubenBtn");
    setFights(3);
    press("miEnter", 2);
    press("AssociationBattleChoose.miEnter");
    EXPECT_TRUE(reads(textOf("FAMILY_PVE_NO_CHANCE_VIP", guilds::vipForMoreFights)));
    order("value 6 9");
    setFights(50);
    const int ingots = value(RV_YUANBAO);
    press("AssociationBattleChoose.miEnter");
    look("CommonConsumeTip");
    press("OKButton");
    EXPECT_TRUE(says("FAMILY_PVE_BUY_CHANCE_SUCCEED"));
    EXPECT_EQ(value(RV_YUANBAO), ingots - guilds::priceOfMoreFights);
    // This is 65586, with 50 in the lower sixteen bits and a 1 above them. With 50 alone he could
    // buy, so it is the 1 in the upper half that refuses him now.
    setFights(1 << 16 | 50);
    press("AssociationBattleChoose.miEnter");
    EXPECT_TRUE(says("CONTEST_CHANCE_NOT_ENOUGH"));
}

TEST_F(Campaigns, WhoHasLeftTheGuildLearnsIt) {
    press("fubenBtn");
    // The answer is held back, so the waiting layer stays up until something else removes it. The
    // pushed message has to do that, or he would be stuck there.
    server().hold(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST::message_id_);
    tap("miEnter", 2);
    EXPECT_TRUE(mainScene().isWaittingLayerOn());
    push(STRUCT_NS_FAMILY_PVE_NO_FAMILY{});
    EXPECT_TRUE(says("FAMILY_NOT_FAMILYER"));
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
}

TEST_F(Campaigns, HaveRoomForTheLongestTexts) {
    becomeGreat(longName);
    own().guild.common.funds = muchMoney;
    press("fubenBtn");
    STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE list;
    // One second less than seven days, 604799, gives the longest time to write: 6 days, 23 hours,
    // 59 minutes and 59 seconds.
    for (int id = 1; id <= 3; ++id) list.campaigns[id] = {.state = id == 3, .progress = 9999, .bonusSeconds = 7 * 86400 - 1};
    push(list);
    look("AssociationBattleLayer");
    press("miEnter");
    press("miDamage");
    STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE rank{.campaignId = 1};
    // Twelve members make the list long. The damage is widened to 64 bits before the
    // multiplication, so that ten times muchMoney doesn't overflow.
    for (int id = 1; id <= 12; ++id)
        rank.members[id] = {.roleId = id, .name = longName, .level = highest, .damage = int64_t(muchMoney) * 10, .headId = 1};
    for (const auto& [id, member] : rank.members) rank.servers.members[id] = {member, std::string(21, 'M')};
    rank.finished[1] = {.guildName = std::string(21, 'M'),
                        .flagWord = "龍",
                        .leaderName = longName,
                        .seconds = 999 * 86400 + 86399,
                        .name = longName,
                        .level = highest,
                        .time = 1767751200,
                        .headId = 1,
                        .bestGuildName = std::string(21, 'M')};
    // Opens the page with the ranking made here and without asking the server, then looks at each
    // of its three tabs.
    mainScene().enterAssociationBattleDamageRank(1, rank);
    for (const char* tab : {"menuCallbackDamageRank", "menuCallbackFinishRank", "menuCallbackServierDamageRank"}) {
        press(tab);
        look("AssociationBattleDamageRank");
    }
}

// What our server allows in the contest and on the ladder, whatever a game asks.
#include "tests/OnServer.h"

#include "Classes/public/ContestRules.h"
#include "Classes/public/FinalGuesses.h"
#include "protocol/contestlist.h"
#include "protocol/crossladder.h"
#include "protocol/crossscore.h"
#include "protocol/exchange.h"
#include "protocol/finalladder.h"
#include "server/Player.h"
#include "server/Profile.h"
#include "server/Rivals.h"

namespace {

// Asks the server directly, with no game in between, and checks both its replies and its own
// state. line(account) sends requests and orders for one player, happen() runs a piece of code on
// his Player inside the server, and wait() lets time pass. Most tests set a state, send something
// that must be refused or granted, and then compare a value with the one read before.
class PvpServer : public OnServer {
protected:
    // Reads from the server's Player and not from a reply, so a test sees what was really paid or
    // gained. The lambda writes into found, which is returned right after happen().
    int32_t value(const std::string& account, ROLE_ATTR_VALUES kind) {
        int32_t found = 0;
        line(account).happen([&](const server::Player& p, server::Answer&) { found = p.value(kind); });
        return found;
    }
};

}    // namespace

TEST_F(PvpServer, SixRivalsAreAboutAsStrong) {
    // Counts how many of the six offered are strictly stronger than he is. One of equal power
    // doesn't count.
    const auto stronger = [&](const std::string& account) {
        const auto reply =
            line(account).ask<STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE>(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST{});
        int32_t power = 0;
        line(account).happen([&](const server::Player& p, server::Answer&) { power = server::powerOf(p); });
        EXPECT_EQ(reply.enemies.size(), 6u) << account;
        return std::ranges::count_if(reply.enemies, [=](const auto& enemy) { return enemy.power > power; });
    };
    // An empty answer means that the order was carried out.
    EXPECT_EQ(line("Xu Shu").order("level 20"), "");
    EXPECT_EQ(stronger("Xu Shu"), 6);    // nobody is weaker
    EXPECT_GE(stronger("comrade"), 1);
    EXPECT_LE(stronger("comrade"), 3);
    EXPECT_LE(stronger("veteran"), 3);
}

// The first lesson points at him.
TEST_F(PvpServer, TheWeakestRivalComesFirst) {
    const STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST others{true};
    // A single list might be in order by chance, so five are asked for. Equal powers next to each
    // other are allowed.
    for (int draw = 0; draw < 5; ++draw) {
        const auto rivals = line("veteran").ask<STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE>(others).enemies;
        EXPECT_TRUE(std::ranges::is_sorted(rivals, {}, &CONTEST_ENEMY_DATA::power));
    }
}

TEST_F(PvpServer, AStrangerIsNeitherFoughtNorPlundered) {
    using Fought = STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE;
    // He first gets his rivals, so the refusals below are about somebody who isn't among them and
    // not about a missing list.
    line("veteran").ask<STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE>(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST{});
    const int32_t best = 101000;
    EXPECT_FALSE(line("veteran").ask<Fought>(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST{best}).success);
    EXPECT_FALSE(line("veteran").ask<Fought>(STRUCT_NCS_ROLE_LUEDUO_FIVE{best}).success);
    EXPECT_FALSE(line("veteran").ask<Fought>(STRUCT_NCS_ROLE_REVENGE_REQUEST{best, 5}).success);
    // His endurance is still full after three refusals: a fight that doesn't take place costs
    // nothing.
    EXPECT_EQ(value("veteran", RV_ENDURANCE), contest::mostEndurance);
}

TEST_F(PvpServer, RivalsComeForHisCoins) {
    const int32_t coins = value("veteran", RV_CONTEST_COINS);
    wait(2 * 86400);
    const auto list = line("veteran").ask<STRUCT_NCS_ROLE_GET_REVENGE_LIST_RESPONSE>(STRUCT_NCS_ROLE_GET_REVENGE_LIST_REQUEST{});
    // The sum is signed: a rival who was beaten off adds his money, any other takes it away. With
    // 30 won and 50 lost it would be -20, and the purse must have changed by exactly that.
    int32_t won = 0;
    for (size_t i = 3; i < list.reports.size(); ++i)    // the first three are the sample's
        won += list.reports[i].kind == contest::BeatenOff ? list.reports[i].money : -list.reports[i].money;
    // Without a new report the sum would be 0 and the comparison of coins would pass by itself.
    EXPECT_GT(list.reports.size(), 3u);
    EXPECT_EQ(value("veteran", RV_CONTEST_COINS), coins + won);
}

TEST_F(PvpServer, WhoHasPlunderedOrBeenPlunderedComesBackWithHisCoins) {
    const STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST others{true};
    // One amount lies within the bounds, one below and one above. Whatever the rivals were left
    // with, they are offered again with more than 200 and at most 600.
    for (const int32_t left : {500, 0, 9000}) {
        line("veteran").happen([&](server::Player& p, server::Answer&) {
            // Every rival gets the amount, not just those last offered, since the next request may
            // bring others.
            for (const int32_t id : server::rivalsOf(p.world)) p.world.player(id)->value(RV_CONTEST_COINS) = left;
        });
        for (const CONTEST_ENEMY_DATA& rival : line("veteran").ask<STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE>(others).enemies)
            EXPECT_TRUE(rival.money > 200 && rival.money <= 600) << rival.money << " after " << left;
    }
}

// Two are banned, and the opponent may pick three of the same.
TEST_F(PvpServer, EveryRivalOnTheLadderHasHeroesForADraft) {
    const auto list = line("veteran").ask<STRUCT_NCS_CROSS_TIANTI_ASK_RANK_RTN>(STRUCT_NCS_CROSS_TIANTI_ASK_RANK{});
    EXPECT_GT(list.players.size(), 40u);
    // Of eight heroes two are banned and three may go to the opponent, which still leaves 8 - 2 -
    // 3 = 3 to pick from.
    line("veteran").happen([&](const server::Player& p, server::Answer&) {
        for (const TianTiScoreRankPlayerInfo& player : list.players)
            EXPECT_EQ(server::profileOf(*p.world.player(player.roleId)).heroes.size(), 8u) << player.name;
    });
}

TEST_F(PvpServer, ALadderScoreUnlocksGoods) {
    using Reply = STRUCT_NCS_ROLE_EXCHANGE_ITEM_RESPONSE;
    EXPECT_EQ(line("veteran").order("value 86 5000"), "");
    // The refused goods are asked for first, while nothing has been spent. After a purchase the
    // refusal might be due to the purse.
    EXPECT_FALSE(line("veteran").ask<Reply>(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{6304, 1}).success);
    EXPECT_TRUE(line("veteran").ask<Reply>(STRUCT_NCS_ROLE_EXCHANGE_ITEM_REQUEST{6303, 1}).success);
}

TEST_F(PvpServer, AMatchThatIsOverCanBeLeft) {
    // No match was begun here, yet the answer still names a role and brings a score of 0.
    const auto reply = line("veteran").ask<STRUCT_NCS_CROSS_TIANTI_QUIT_RTN>(STRUCT_NCS_CROSS_TIANTI_QUIT{});
    EXPECT_GT(reply.roleId, 0);
    EXPECT_EQ(reply.score, 0);
}

// Else he would live on it.
TEST_F(PvpServer, OnlyTheRivalsGivingUpPaysOnTheLadder) {
    // Measures the coins around one whole match: read, match, wait for the rival, end it in the
    // given way, read again. Exactly one answer to the match must have come, or the difference
    // would say nothing about how it ended.
    const auto gainedBy = [&](const std::function<void()>& end) {
        const int32_t before = value("comrade", RV_LADDER_COINS);
        line("comrade").send(STRUCT_NCS_CROSS_TIANTI_MATCH{});
        wait(4);
        EXPECT_EQ(line("comrade").heard<STRUCT_NCS_CROSS_TIANTI_MATCH_RTN>().size(), 1u);
        end();
        return value("comrade", RV_LADDER_COINS) - before;
    };
    EXPECT_EQ(gainedBy([&] { line("comrade").ask<STRUCT_NCS_CROSS_TIANTI_QUIT_RTN>(STRUCT_NCS_CROSS_TIANTI_QUIT{}); }), 0);
    EXPECT_GT(gainedBy([&] { EXPECT_EQ(line("comrade").order("rivalquits"), ""); }), 0);
}

// Ten candidates, and one of them: the server takes nothing else, and only while guesses are open.
TEST_F(PvpServer, OnlyWholeGuessesAreTaken) {
    using Page = STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_RESPONSE;
    // Returns the server's result, where 0 means taken and anything else refused.
    const auto commit = [&](const CrossFinalGuessInfo& guess) {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_RESPONSE>(STRUCT_NCS_ROLE_CROSS_FINAL_GUESS_REQUEST{guess})
            .result;
    };
    EXPECT_EQ(line("veteran").order("phase guessing answers"), "");
    const Page page = line("veteran").ask<Page>(STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_DATA_REQUEST{.page = 2});
    ASSERT_EQ(page.players.size(), guesses::picksAllowed);
    CrossFinalGuessInfo whole{.zoneId = page.players[0].zoneId, .roleId = page.players[0].roleId};
    // Each candidate is entered under his key, so the map holds ten different picks. The ASSERT
    // above also makes players[9] below a valid index.
    for (const PVPCSScoreRank& lord : page.players) whole.picks[guesses::keyOf(lord)] = 0;

    // Each copy breaks one rule: a pick too few, a pick too many, ten picks with one who isn't a
    // candidate, and a winner who isn't one. The empty guess joins them in the loop.
    CrossFinalGuessInfo nine = whole, eleven = whole, stranger = whole, other = whole;
    nine.picks.erase(guesses::keyOf(page.players[9]));
    eleven.picks[7] = 0;
    stranger.picks.erase(guesses::keyOf(page.players[9]));
    stranger.picks[7] = 0;
    other.roleId = 7;
    // The wrong ones go first, because a guess once taken closes the matter and everything after
    // it would be refused anyway.
    for (const auto& wrong : {nine, eleven, stranger, other, CrossFinalGuessInfo{}}) EXPECT_NE(commit(wrong), 0);
    EXPECT_EQ(commit(whole), 0);
    EXPECT_NE(commit(whole), 0);    // they have to be opened again
    // Once the ladder is on, the guesses can't be opened again either.
    EXPECT_EQ(line("veteran").order("phase guessing ladder"), "");
    EXPECT_NE(line("veteran")
                  .ask<STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_RESPONSE>(STRUCT_NCS_ROLE_CROSS_FINAL_MODIFY_GUESS_REQUEST{})
                  .result,
              0);
}

TEST_F(PvpServer, ScoreFightsOfferAWeakerAnEqualAndAStrongerOne) {
    using Fights = STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_RESPONSE;
    const Fights fights = line("veteran").ask<Fights>(STRUCT_NCS_ROLE_PVPCS_SCORE_FIGHT_INFO_REQUEST{});
    int32_t power = 0;
    line("veteran").happen([&](const server::Player& p, server::Answer&) { power = server::powerOf(p); });
    ASSERT_EQ(fights.enemies.size(), 3u);
    const auto powerOf = [&](size_t i) { return fights.enemies[i].enemy.power; };
    EXPECT_LT(powerOf(0), power);
    EXPECT_GT(powerOf(2), power);
    // The three must differ strictly, so the middle one lies between the others. How near he is to
    // the veteran's own power isn't checked.
    EXPECT_TRUE(powerOf(0) < powerOf(1) && powerOf(1) < powerOf(2));
}

TEST_F(PvpServer, WhoeverIsChallengedOnTheFinalLadderReadsOfItInHisLog) {
    using Ladder = STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE;
    server::BareLine &attacker = line("veteran"), &defender = line("comrade");
    EXPECT_EQ(attacker.order("phase peak fights"), "");
    // They stand next to each other, the defender at 47 and the attacker at 48, so a win moves
    // each by exactly one place.
    EXPECT_EQ(defender.order("finalrank 47"), "");
    EXPECT_EQ(attacker.order("finalrank 48"), "");
    const Ladder ladder = attacker.ask<Ladder>(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST{});
    // Drops what the defender has heard so far, so that the one notice counted below comes from
    // this fight.
    defender.forget();
    const auto fought = attacker.ask<STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_RESPONSE>(
        STRUCT_NCS_ROLE_CROSS_FINAL_FIGHT_REQUEST{.roleId = defender.roleId(), .lineUp = ladder.lineUp});
    ASSERT_EQ(fought.rankChange, 1);    // he is much the stronger
    EXPECT_EQ(defender.heard<STRUCT_NS_ROLE_CROSS_FINAL_NOTIFY_NEW_LOG>().size(), 1u);

    constexpr int32_t defenceLost = 4;
    const auto logs =
        defender.ask<STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_RESPONSE>(STRUCT_NCS_ROLE_CROSS_FINAL_LOOK_LOGS_REQUEST{}).logs;
    ASSERT_EQ(logs.size(), 1u);
    const CrossFinalLog& log = logs.front();
    // The defender's log gives his rank before and after: 47, then 48.
    EXPECT_TRUE(log.kind == defenceLost && log.number1 == 47 && log.number2 == 48);
    // The name changes after the fight, and the replay must carry the new one.
    defender.happen([](server::Player& p, server::Answer&) { p.rename("Another Name"); });
    const auto replay = defender.ask<STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA_RTN>(
        STRUCT_NCS_ROLE_CROSS_FINAL_LOOKCAMERA{.replayId = log.replayId});
    ASSERT_EQ(replay.fights.size(), fought.fights.size());
    for (size_t i = 0; i < replay.fights.size(); ++i) {
        // The attacker's reply and the defender's replay show the same rounds from opposite sides,
        // so each isWin must be reversed.
        EXPECT_NE(replay.fights[i].isWin, fought.fights[i].isWin) << i;
        EXPECT_EQ(replay.fights[i].ownName, "Another Name") << "or the game takes it for a stranger's";
    }
}

TEST_F(PvpServer, WhoHasWonALadderStandsOnTopOfItsSeason) {
    enum Kind { ScoreFights, FinalLadder };
    const auto history = [&](Kind kind, int32_t season) {
        return line("veteran").ask<STRUCT_NCS_ROLE_PVPCS_HISTORY_RESPONSE>(
            STRUCT_NCS_ROLE_PVPCS_HISTORY_REQUEST{.kind = kind, .season = season});
    };
    // Season 0 asks for the last one that is over. The score fights of season 4 are over on the
    // eve, but its final ladder still answers 3 until the phase is over.
    EXPECT_EQ(history(FinalLadder, 0).season, 3);
    order("phase peak eve");
    EXPECT_EQ(history(ScoreFights, 0).season, 4);
    order("phase peak fights");
    // He is put on top while the fights are still on, so that the end of the season finds him
    // there.
    EXPECT_EQ(line("veteran").order("finalrank 1"), "");
    EXPECT_EQ(history(FinalLadder, 0).season, 3) << "it isn't over yet";
    order("phase peak over");
    const auto last = history(FinalLadder, 0);
    EXPECT_EQ(last.season, 4);
    ASSERT_EQ(last.champions.size(), 20u);
    EXPECT_EQ(last.champions[0].roleId, line("veteran").roleId());
    EXPECT_EQ(history(FinalLadder, 3).champions.size(), 20u);
    // A season that hasn't been comes back as 0, not as the nearest one.
    EXPECT_EQ(history(FinalLadder, 5).season, 0);
}

TEST_F(PvpServer, NobodyPaysForFightsThatCantBeFought) {
    const auto buy = [&] {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE>(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST{1})
            .result;
    };
    // The first purchase shows that he can pay, so the later refusal is due to the phase. The
    // ingots are read only after it, as it has its own price.
    EXPECT_EQ(buy(), 0);
    const int32_t ingots = value("veteran", RV_YUANBAO);
    EXPECT_EQ(line("veteran").order("phase peak eve"), "");
    EXPECT_NE(buy(), 0);
    EXPECT_EQ(value("veteran", RV_YUANBAO), ingots);
}

TEST_F(PvpServer, TheMarketOfAllServersSellsWithinPurseLimitAndLevel) {
    const auto exchange = [&](int32_t offer, int32_t count) {
        return line("veteran")
            .ask<STRUCT_NCS_ROLE_PVPCS_EXCHANGE_RESPONSE>(STRUCT_NCS_ROLE_PVPCS_EXCHANGE_REQUEST{offer, count})
            .success;
    };
    EXPECT_EQ(line("veteran").order("value 57 1000"), "");
    // The cases build on each other, since merit and limit carry over. Five of offer 3 cost 500,
    // so each costs 100: six would be 600 out of 1000 and are refused for the limit, not the
    // purse. A count below zero must not pay him anything, and an unknown offer changes nothing.
    // Offer 5 takes 150 and leaves 350.
    const struct {
        int32_t offer, count;
        bool sold;
        int32_t merit;    // afterwards
    } cases[] = {{3, 6, false, 1000}, {3, 5, true, 500},   {3, 1, false, 500}, {1, 17, false, 500},
                 {1, -1, false, 500}, {99, 1, false, 500}, {5, 1, true, 350}};
    for (const auto& c : cases) {
        EXPECT_EQ(exchange(c.offer, c.count), c.sold) << c.offer << " x " << c.count;
        EXPECT_EQ(value("veteran", RV_MERIT), c.merit) << c.offer << " x " << c.count;
    }
    // The 350 left would still pay for another at 150, so here it is the level that refuses him.
    EXPECT_EQ(line("veteran").order("level 74"), "");
    EXPECT_FALSE(exchange(5, 1));
}

TEST_F(PvpServer, AVeteranWhoFirstComesOnSaturdayStandsOnTheFinalLadder) {
    // The days pass before his first request, so he hasn't been seen on the ladder until then and
    // must still be given a floor.
    wait(3 * 86400);
    const auto ladder =
        line("veteran").ask<STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_RESPONSE>(STRUCT_NCS_ROLE_CROSS_FINAL_GET_DATA_REQUEST{});
    EXPECT_EQ(ladder.result, 0);
    EXPECT_GE(ladder.ownFloor, 8);
    EXPECT_LE(ladder.ownFloor, 16);
}

// The war of guilds for cities: its map and clock, declarations, governors and bandits.
#include "Classes/Core/role/RoleCityWar.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"
#include "protocol/hero.h"
#include "server/Profile.h"
#include "server/answers/Guild/SiegeBattle/siege.h"
#include "server/mail.h"
#include "stage/ScrollView.h"
#include "tests/Guild/InGuild.h"
#include "tests/OnServer.h"

using play::shownText;

// ---- On the server

namespace {

// Tests of the rules of the war, without screens. The leader sends his requests over a bare line,
// and the helpers return the result of the answer or look into the server's world through
// happen().
struct CityWarServer : OnServer {
    // The tests that restart the server fetch the line anew with line("veteran") afterwards and
    // leave this reference alone.
    server::BareLine& leader = line("veteran");

    CityWarServer() {
        leader.ask<STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{});
    }
    // Gives 0 if the bid was taken, else the reason from citywar. For a city that the guild
    // already bids for, the amount is added to its bid and doesn't replace it.
    int declare(int city, int amount) {
        return leader
            .ask<STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE>(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST{city, amount})
            .result;
    }
    int withdraw(int city) {
        return leader
            .ask<STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE>(
                STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_REQUEST{city})
            .result;
    }
    // The id is given along with the message, as the pages further down do for the same request.
    auto details(int city) {
        return leader.ask<STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE>(
            MessageId::CityWarCity, STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{city});
    }
    int funds() {
        int held = 0;
        leader.happen([&](server::Player& p, server::Answer&) { held = stockOf(p, citywar::Funds); });
        return held;
    }
    int phase() {
        int now = 0;
        leader.happen([&](server::Player&, server::Answer& a) { now = server::warClock(a.world).phase; });
        return now;
    }
    // Waits at least one second before it looks. It also returns when the battles are over, so a
    // caller who loops has to check for Over, and nobody may take it for granted that the wanted
    // phase has come.
    void passTo(int wanted) {    // or to the end of all battles
        do wait(1);
        while (phase() != wanted && phase() != citywar::Over);
    }
};

// The tests rely on how the world begins: nobody holds the first town, another guild the second,
// and the veteran's guild the third.
constexpr int townOfNobody = 11, townOfOthers = 9, ownTown = 4;

// It stays a guild of one.
server::Guild& foundGuild(server::Player& p, server::Answer& a) {
    server::Guild& guild = server::newGuild(a.world);
    guild.name = "Wolves";
    guild.joinMode = JoinMode::Closed;
    admit(p, guild, GuildPost::Leader, a);
    return guild;
}

}    // namespace

// The refused bids come first and must cost nothing, because the funds are compared with their
// value before them. Then 8000 and 1000 are taken at once, 9000 in all, and the withdrawal brings
// back the whole sum.
TEST_F(CityWarServer, BidsAreRaisedWithdrawnAndPaidBack) {
    const int before = funds();
    EXPECT_EQ(declare(ownTown, 5000), citywar::OwnCity);
    EXPECT_EQ(declare(townOfNobody, 1), citywar::BidTooLow);
    EXPECT_EQ(declare(townOfNobody, 9999999), citywar::FundsTooLow);
    // A negative bid must not get through, as taking it from the funds would add to them.
    EXPECT_EQ(declare(townOfNobody, -5000), citywar::NotNow);
    EXPECT_EQ(declare(77, 5000), citywar::NotNow);
    EXPECT_EQ(declare(townOfNobody, 8000), 0);
    EXPECT_EQ(declare(townOfOthers, 8000), citywar::DeclaredElsewhere);
    EXPECT_EQ(declare(townOfNobody, 1000), 0) << "it adds to the bid";
    EXPECT_EQ(funds(), before - 9000);
    EXPECT_EQ(withdraw(townOfNobody), 0);
    // The second withdrawal finds no bid any more, and the funds below show that nothing was paid
    // back twice.
    EXPECT_EQ(withdraw(townOfNobody), citywar::NotDeclared);
    EXPECT_EQ(funds(), before);
    order("phase citywar build");
    EXPECT_EQ(declare(townOfNobody, 8000), citywar::NotNow);
}

// Two officers of one guild bid for the same town. The strategist's bid follows the leader's at
// once and is answered with a warning instead of being added.
TEST_F(CityWarServer, AnOfficerWhoMissedTheOthersBidIsAskedToChooseAgain) {
    server::BareLine& strategist = line("comrade");
    leader.happen([&](server::Player& p, server::Answer& a) {
        admit(*a.world.player(strategist.roleId()), *server::guildOf(p), GuildPost::Strategist, a);
    });
    const auto bid = [&] {
        using Reply = STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE;
        return strategist.ask<Reply>(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST{townOfNobody, 1000}).result;
    };
    const int before = funds();
    EXPECT_EQ(declare(townOfNobody, 8000), 0);
    EXPECT_EQ(bid(), citywar::BidsHaveRisen);
    // Only the leader's 8000 are gone, so the warning has cost nothing. Three seconds later the
    // very same bid is accepted.
    EXPECT_EQ(funds(), before - 8000);
    wait(3);
    EXPECT_EQ(bid(), 0);
}

TEST_F(CityWarServer, HisMilitaryRankCountsInHisPowerAndHisFights) {
    // Asks for the summary anew on each call, so the two numbers are what the server reckons
    // before and after the order.
    const auto power = [&] {
        using Map = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE;
        return leader.ask<Map>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}).roleDetails.power;
    };
    const int before = power();
    EXPECT_EQ(leader.order("warexp 5000"), "");
    EXPECT_GT(power(), before);
}

TEST_F(CityWarServer, TheDayEndsWithoutAnybodyAndItsCitiesChangeHandsOnce) {
    EXPECT_EQ(declare(townOfNobody, 15000), 0);
    // The server stands still for 14 hours, past the end of the day's war. When it is back it has
    // to settle what it missed, and then clear the results for the new day.
    restart(14 * 3600);
    server::BareLine& later = line("veteran");
    int results = 0, held = 0;
    later.happen([&](server::Player&, server::Answer& a) {
        for (const auto& [id, city] : warCities(a.world)) {
            results += city.result != server::NotFought;
            held += city.holder != 0;
        }
    });
    EXPECT_EQ(results, 0) << "a new day has begun";
    EXPECT_GE(held, 18);
}

// His town has 15 percent more wood and iron, and 30 more stone.
TEST_F(CityWarServer, ATownAddsToWhatItsGuildGetsEachDay) {
    using Stock = std::array<int, 3>;
    // The order is wood, iron, stone, the same as in the expected sums at the end.
    const auto stock = [&] {
        Stock held{};
        leader.happen([&](server::Player& p, server::Answer&) {
            held = {stockOf(p, citywar::Wood), stockOf(p, citywar::Iron), stockOf(p, citywar::Stone)};
        });
        return held;
    };
    // Takes the guild's other cities away, so that only the bonus of one town is measured. The
    // loop runs over a copy of the map, as it changes the cities on its way.
    leader.happen([](server::Player& p, server::Answer& a) {
        for (const auto& [id, city] : std::map(warCities(a.world)))
            if (id != ownTown && city.holder == server::guildOf(p)->id) server::cityToChange(id, a).holder = 0;
    });
    const Stock before = stock();
    order("phase citywar declared");
    // Without an attacker the town can't be lost before the daily goods are given out with the
    // peace.
    leader.happen([](server::Player&, server::Answer& a) { server::cityToChange(ownTown, a).attacker = 0; });
    order("phase citywar peace");
    const Stock after = stock();
    // Without the town it would be 1200 wood, 600 iron and 600 stone: 1200 and 600 with 15 percent
    // more are 1380 and 690, and 600 with 30 percent more are 780.
    EXPECT_EQ((Stock{after[0] - before[0], after[1] - before[1], after[2] - before[2]}), (Stock{1380, 690, 780}));
}

// Three battles are decided by hand, each for the attackers. In the first his guild attacks and
// wins, in the second it loses its own town, and in the third others take a town that has nothing
// to do with it.
TEST_F(CityWarServer, OnlyWhoeverFoughtHasWonOrLost) {
    constexpr int taken = 20;
    leader.happen([](server::Player& p, server::Answer& a) {
        // Replaces the whole state of the city, so that an earlier holder or older bids can't play
        // a part.
        server::cityToChange(taken, a) = {.attacker = server::guildOf(p)->id};
        server::decideBattle(taken, true, a);
        const int64_t others = warCities(a.world).at(townOfOthers).holder;
        for (const int city : {ownTown, townOfNobody}) {
            server::cityToChange(city, a).attacker = others;
            server::decideBattle(city, true, a);
        }
        server::beginBattlePhase(citywar::Reckoning, std::chrono::seconds(60), a);
    });
    // 2 stands for a lost battle, and 0 below for one in which his guild had no side.
    EXPECT_EQ(details(ownTown).fightResult, 2);
    EXPECT_EQ(details(townOfNobody).fightResult, 0) << "his guild looked on";
    using Office = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE;
    const auto cities = leader.ask<Office>(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST{}).cities;
    const auto won = std::ranges::find(cities, taken, &CFamilyJunjiChuCityInfo::cityId);
    ASSERT_NE(won, cities.end());
    // His guild holds the city by now but is still listed on the attacking side, since the side is
    // that of the battle and not of the new holder.
    EXPECT_EQ(won->fightSide, 1) << "nobody has attacked it since";
}

// Lords choose whom they attack. His guild keeps its cities here, and so has a battle on most days.
TEST_F(CityWarServer, MostBattlesAreOpenWhenTheyBegin) {
    // Four cities on 35 days give the lords many chances to attack. The test then judges shares of
    // all battles, since a single one may well be uneven.
    constexpr int days = 35, cities[] = {ownTown, 20, townOfNobody, 2};
    std::vector<double> odds;    // how many times stronger one side was
    // Adds up the power of each side in every city of the guild that is attacked. Index 0 is the
    // attackers and 1 the defenders, as defends is used as the index.
    const auto compare = [&](const server::Player& p, server::Answer& a) {
        for (const int city : citiesOf(*server::guildOf(p), a.world)) {
            if (!warCities(a.world).at(city).attacker) continue;
            double power[2]{};
            for (const auto& [id, troop] : server::siegeOf(city, a.world)->troops)
                power[troop.defends] += server::powerOf(*a.world.player(id));
            // The larger of the two quotients, so it doesn't matter which side is stronger: 300
            // against 200 gives 1.5 both ways. If one side has nobody, this is infinite and lies
            // within no limit below.
            odds.push_back(std::max(power[0] / power[1], power[1] / power[0]));
            server::cityToChange(city, a).attacker = 0;    // nobody has to fight it out
        }
    };
    for (int day = 0; day < days; ++day) {
        leader.happen([&](server::Player& p, server::Answer& a) {
            // Given back each day, so that every day begins with the same four cities to attack.
            for (const int city : cities) server::cityToChange(city, a).holder = server::guildOf(p)->id;
        });
        order("phase citywar lineup");
        leader.happen(compare);
        order("phase citywar peace");
    }
    // Counts the battles in which the stronger side had at most this many times the power of the
    // other. Of 20 battles, at least 13 must be within 2 and at least 16 within 4.
    const auto within = [&](double most) { return std::ranges::count_if(odds, [=](double each) { return each <= most; }); };
    EXPECT_GT(odds.size(), size_t(days) / 2);
    EXPECT_GT(within(2), std::ssize(odds) * 6 / 10);
    EXPECT_GE(within(4), std::ssize(odds) * 8 / 10);
}

// Also when he bids for a city that friends of his hold, and lords answer.
TEST_F(CityWarServer, LordsDontOutbidHimForACityOfMuchWeakerPlayers) {
    constexpr int town = 14;
    // The holder is a guild with a single player in it, so whoever wins the town has almost nobody
    // to beat.
    line("founder").happen(
        [](server::Player& p, server::Answer& a) { server::cityToChange(town, a).holder = foundGuild(p, a).id; });
    order("phase citywar declare");
    // Bids 8000, gives the lords 25 seconds to answer and tells whether his guild stands first
    // among the bids.
    const auto leads = [&] {
        bool does = false;
        EXPECT_EQ(declare(town, 8000), 0);
        wait(25);
        leader.happen([&](server::Player& p, server::Answer& a) {
            does = warCities(a.world).at(town).bids.front().guild == guildOf(p)->id;
        });
        return does;
    };
    EXPECT_TRUE(leads());
    EXPECT_EQ(withdraw(town), 0);
    leader.happen([](server::Player&, server::Answer& a) { server::cityToChange(town, a).holder = 0; });
    // The counterpart to the first call: once nobody holds the town, the lords do outbid him. So
    // 25 seconds are enough for them to answer, and their silence before was a choice.
    EXPECT_FALSE(leads()) << "some would have paid for it";
}

// So he has a battle that the lords of his first days can win. A third of them stays away each day.
TEST_F(CityWarServer, ATownsWatchIsNoStrongerThanAFoundedGuild) {
    constexpr int town = 14, days = 3;
    // A fixed seed makes the draws the same in each run, as the comparison at the end would
    // otherwise depend on luck.
    order("seed 3");
    server::BareLine& founder = line("founder");
    // Founds a guild and raises its experience in steps of 100 until it has reached the second
    // level, then makes the player its leader.
    founder.happen([](server::Player& p, server::Answer& a) {
        server::Guild& guild = server::newGuild(a.world);
        guild.name = "Wolves";
        while (guild.level().id < 2) guild.exp += 100;
        admit(p, guild, GuildPost::Leader, a);
    });
    order("skip 3d");
    // Sums over the three days, with the attackers at 0 and the defenders at 1. Who stays away
    // differs from day to day, and the sum evens that out.
    double power[2]{};
    for (int day = 0; day < days; ++day) {
        order("phase citywar declared");
        // Every city is reset, the town too. It then has no holder, so those who defend it are its
        // own watch.
        founder.happen([&](server::Player& p, server::Answer& a) {    // nobody else is at war
            for (const auto& [id, city] : std::map(warCities(a.world))) server::cityToChange(id, a) = {};
            server::cityToChange(town, a).attacker = guildOf(p)->id;
        });
        order("phase citywar battle");
        wait(20);
        founder.happen([&](server::Player&, server::Answer& a) {
            for (const auto& [id, troop] : server::siegeOf(town, a.world)->troops)
                power[troop.defends] += troopRecord(id, a.world).power;
        });
        // The battle has to end before the next day is set up, which begins by clearing the
        // cities.
        passTo(citywar::Over);
    }
    // The attackers need more than nine tenths of the watch's power: against 3000 they must bring
    // more than 2700.
    EXPECT_GT(power[0], 0.9 * power[1]);
}

// More than a march has seconds: some are decided together.
TEST_F(CityWarServer, NineBattlesAreFoughtAtOnce) {
    constexpr size_t many = 9;
    std::vector<int32_t> cities;
    order("phase citywar declared");
    // The leader's guild defends nine cities at once. One iterator goes along the cities while the
    // loop goes along the other guilds, so each attacker gets a city of his own.
    leader.happen([&](server::Player& p, server::Answer& a) {
        const int64_t own = server::guildOf(p)->id;
        auto next = warCities(a.world).begin();
        for (const auto& [attacker, guild] : server::guildsOf(a.world)) {
            if (attacker == own || cities.size() == many) continue;
            cities.push_back(next->first);
            server::cityToChange((next++)->first, a) = {.holder = own, .bids = {{attacker, 1}}, .attacker = attacker};
        }
    });
    order("phase citywar battle");
    passTo(citywar::Over);

    // Compares each round with the next. Whoever fell in a fight of round i has to be marked as
    // fallen in the troops of round i + 1; otherwise he is counted as still marching.
    leader.happen([&](server::Player&, server::Answer& a) {
        int fallen = 0;    // in all: some cities are taken before anybody falls
        for (const int32_t city : cities) {
            SCOPED_TRACE(city);
            EXPECT_NE(warCities(a.world).at(city).result, server::NotFought);
            const auto& rounds = server::reportOf(city, a.world)->rounds;
            int marching = 0;
            // The last round has no next one to compare with. Writing i + 1 < size also ends the
            // loop at once for a report without rounds, where size - 1 would wrap. The mark counts
            // rounds from 1: a loser of rounds[0] carries a 1 in rounds[1].
            for (size_t i = 0; i + 1 < rounds.size(); ++i)
                for (const auto* fights : {&rounds[i].onRoads, &rounds[i].atStrongholds})
                    for (const server::SiegeFight& fight : *fights)
                        for (const auto& [id, troop] : rounds[i + 1].troops)
                            if (fight.fell(id)) ++(troop.fell == int(i) + 1 ? fallen : marching);
            EXPECT_EQ(marching, 0) << "the loser misses a round";
        }
        EXPECT_GT(fallen, 0);
    });
}

// Whatever he has sent before, and while his last orders are carried out.
TEST_F(CityWarServer, HisTroopFightsAsHisHeroesStandWhenARoundBegins) {
    // The player signs up, takes a place and uploads his line-up, and moves his heroes only after
    // that. Each round has to use the order in which they stand when it begins, and not the
    // uploaded one.
    constexpr int town = 20;
    using Swap = STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST;
    order("phase citywar declared");
    EXPECT_EQ(leader.order("siege 20 attack"), "");
    order("phase citywar signup");
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{town});
    int32_t free = -1;
    leader.happen([&](server::Player&, server::Answer& a) { free = server::siegeOf(town, a.world)->freePlaceAt(2); });
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST{town, 2, free});
    using Sent = STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE;
    EXPECT_EQ(leader.ask<Sent>(STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_REQUEST{}).result, 0);
    const auto heroesIn = [](const PVPFightInfo& fight) {
        std::vector<int32_t> heroes;
        for (const PvpFightHeroInfo& hero : fight.ownHeroes) heroes.push_back(hero.heroId);
        return heroes;
    };
    std::vector<std::vector<int32_t>> orders;
    // Notes the heroes' order as it is now, then lets his troop fight itself at the gate by the
    // rules of the siege. The replay must show the same order, which proves that the siege takes
    // it from the present state.
    const auto fightNow = [&](server::Player& p, server::Answer& a) {
        const server::Side now = server::sideOf(p);
        orders.push_back(heroesIn(server::fight(now, now, FightType::Siege, 1)));
        const server::Siege& siege = *server::siegeOf(town, a.world);
        const server::SiegeFight fight = fightOut(siege, {server::ground::gate, true, {p.id}, {p.id}}, {}, a);
        // Renamed between the fight and its replay, to show that the heroes are kept from the
        // fight while the name is read when the replay is made.
        p.rename(p.name() + "!");
        const PVPFightInfo replay = replayOf(fight, 0, a.world);
        EXPECT_EQ(heroesIn(replay), orders.back());
        EXPECT_EQ(replay.ownName, p.name()) << "as he is called by now";
    };
    order("phase citywar lineup");
    // Comes after the line-up was sent and before the battle begins, so it must count in the first
    // round.
    leader.send(Swap{1, 2});
    order("phase citywar battle");
    leader.happen(fightNow);
    passTo(citywar::Moves);
    // Made while the troops are moving. It is looked at only when the next orders are given, with
    // the round that follows.
    leader.send(Swap{1, 3});
    passTo(citywar::Orders);
    leader.happen(fightNow);
    // Guards the test itself: if the swap had changed nothing, the comparisons inside would have
    // held for no reason.
    EXPECT_NE(orders.front(), orders.back());
}

// He goes first, and the lords behind him. So he isn't there for nothing, and neither is his engine.
TEST_F(CityWarServer, WhoAttacksHasADuelWhereverHisTroopMeetsEnemies) {
    constexpr int town = 20;
    order("phase citywar declared");
    EXPECT_EQ(leader.order("siege 20 attack"), "");
    order("phase citywar signup");
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{town});
    order("phase citywar battle");
    // Sends his troop along a road that brings it closer to the keep, so that it is bound to meet
    // the defenders.
    const auto marchToTheKeep = [](server::Player& p, server::Answer& a) {
        server::Siege& siege = server::siegeToChange(town, a);
        const int32_t here = siege.troops.at(p.id).at;
        for (const int32_t next : server::ground::roadsFrom(here, false))
            if (server::ground::marchesToKeep(next, false) < server::ground::marchesToKeep(here, false)) siege.order(p.id, next);
    };
    // Gives a new order in each round. passTo() returns at the end of the battles too, and that is
    // what ends this loop.
    for (; phase() != citywar::Over; passTo(citywar::Orders)) leader.happen(marchToTheKeep);
    // met counts the fights that list him, fought those in which he won or fell. Each fight adds
    // at most 1 to either, even with several wins, so equal sums mean that he was nowhere a mere
    // onlooker.
    int met = 0, fought = 0;
    leader.happen([&](server::Player& p, server::Answer& a) {
        for (const server::SiegeRound& round : server::reportOf(town, a.world)->rounds)
            for (const auto* fights : {&round.onRoads, &round.atStrongholds})
                for (const server::SiegeFight& fight : *fights) {
                    met += fight.fighter(p.id) != nullptr;
                    fought += fight.winsOf(p.id) || fight.fell(p.id);
                }
    });
    EXPECT_GT(met, 0);
    EXPECT_EQ(fought, met);
}

// The attackers' guild has one member, so it dissolves when he quits during the sign-up. The
// leader has signed up to defend by then and must get his reward, though no battle takes place.
TEST_F(CityWarServer, WhoeverStandsReadyIsPaidThoughTheAttackersGuildDissolves) {
    server::BareLine& founder = line("founder");
    order("phase citywar declared");
    founder.happen([](server::Player& p, server::Answer& a) { server::cityToChange(ownTown, a).attacker = foundGuild(p, a).id; });
    order("phase citywar signup");
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{ownTown});
    EXPECT_EQ(founder.ask<STRUCT_NS_FAMILY_QUIT_FAMILY>(STRUCT_NC_FAMILY_QUIT_FAMILY{}).result, 0);
    int64_t before = 0, after = 0;
    // Makes a function that writes the siege coins in his bag into the given variable, so one
    // piece of code serves both before and after.
    const auto count = [](int64_t& held) {
        return [&](server::Player& p, server::Answer&) { held = server::held(p, server::inBag(citywar::siegeCoin, 0)); };
    };
    leader.happen(count(before));
    order("phase citywar battle");
    leader.happen(count(after));
    // Exactly one reward for a victory, no matter that nobody was there to be beaten.
    EXPECT_EQ(after - before, CityFightCityTableData::getById(ownTown)->winReward);
    leader.happen([](server::Player& p, server::Answer& a) {
        EXPECT_EQ(server::mailsOf(p).back().sender, "The war office");
        EXPECT_EQ(warCities(a.world).at(ownTown).holder, guildOf(p)->id);
        EXPECT_FALSE(isHeldByBattle(p.id, a.world)) << "he may leave his guild";
    });
}

// Here the attackers' guild still exists, but none of them has signed up. The town must count as
// held without a wait for them.
TEST_F(CityWarServer, NobodyWaitsForAttackersWhoHaveStayedAtHome) {
    order("phase citywar declared");
    line("founder").happen(
        [](server::Player& p, server::Answer& a) { server::cityToChange(ownTown, a).attacker = foundGuild(p, a).id; });
    order("phase citywar signup");
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{ownTown});
    order("phase citywar battle");
    restart(120);    // he has gone meanwhile
    // The line is fetched again after the restart. Result and mail must be there although he was
    // away when they were made.
    line("veteran").happen([](server::Player& p, server::Answer& a) {
        EXPECT_EQ(warCities(a.world).at(ownTown).result, server::Held);
        EXPECT_EQ(server::mailsOf(p).back().sender, "The war office") << server::mailsOf(p).back().title;
    });
}

// He loads 40 fodder and eats one ration in the first round. Then he is marked as fallen, and the
// second round must leave his stock as it is.
TEST_F(CityWarServer, WhoFallsEatsNothingInTheRoundThatHeMisses) {
    constexpr int town = 20, loaded = 40;
    const auto carried = [&] {
        int held = 0;
        leader.happen([&](server::Player& p, server::Answer&) { held = stockOf(p, citywar::CarriedFodder); });
        return held;
    };
    order("phase citywar declared");
    EXPECT_EQ(leader.order("siege 20 attack"), "");
    order("phase citywar signup");
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{town});
    order("phase citywar battle");
    const int before = carried();
    leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST{loaded});
    // Everything below is reckoned from this amount, so the test ends here if the loading was
    // refused.
    ASSERT_EQ(carried(), before + loaded);
    passTo(citywar::Reckoning);
    EXPECT_EQ(carried(), before + loaded - siege::fodderARound);
    passTo(citywar::Orders);
    leader.happen([](server::Player& p, server::Answer& a) {
        // Set while the orders for the second round are given, so that this is the round he
        // misses.
        server::siegeToChange(town, a).troops.at(p.id).fell = 1;    // in the first round
    });
    passTo(citywar::Reckoning);
    EXPECT_EQ(carried(), before + loaded - siege::fodderARound);
}

// He may fight for two cities on this day, attacking one and defending the other. Changing from 20
// to 4 and back must leave the progress of his task at 1, or it could be filled by going to and
// fro.
TEST_F(CityWarServer, WhoChangesBetweenTwoBattlesSignsUpOnce) {
    using Map = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE;
    const auto signUps = [&] { return leader.ask<Map>(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}).tasks.at(0).progress; };
    order("phase citywar declared");
    EXPECT_EQ(leader.order("siege 20 attack"), "");
    EXPECT_EQ(leader.order("siege 4 defend"), "");
    leader.happen([](server::Player& p, server::Answer& a) {    // else the lords do all of it
        std::erase_if(toChange(*server::guildOf(p), a).members, [&](const auto& member) { return member.first != p.id; });
    });
    order("phase citywar signup");
    // The count has to begin at zero, or the 1 in the loop would prove nothing.
    ASSERT_EQ(signUps(), 0);
    for (const int city : {20, 4, 20}) {
        leader.send(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{city});
        EXPECT_EQ(signUps(), 1);
    }
}

// His guild has had no player until then.
TEST_F(CityWarServer, WhoeverJoinsAGuildOnTheDayOfItsBattleFindsItThere) {
    server::BareLine& newcomer = line("comrade");
    order("phase citywar declared");
    // Picks an attacker that is neither his own guild nor the holder of the town. If several
    // qualify, the last one in the loop stays.
    leader.happen([&](server::Player& p, server::Answer& a) {
        for (const auto& [id, guild] : server::guildsOf(a.world))
            if (id != server::guildOf(p)->id && id != warCities(a.world).at(townOfOthers).holder)
                server::cityToChange(townOfOthers, a).attacker = id;
    });
    order("phase citywar signup");
    newcomer.happen([](server::Player& p, server::Answer& a) {
        // Joins only after the sign-up has begun, when the sides of the battle have been settled
        // without him.
        admit(p, server::guildsOf(a.world).at(warCities(a.world).at(townOfOthers).attacker), GuildPost::Member, a);
    });
    using Joined = STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE;
    EXPECT_EQ(newcomer.ask<Joined>(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{townOfOthers}).result, 0);
    using Entry = STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE;
    EXPECT_EQ(newcomer.ask<Entry>(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{townOfOthers}).result, 0);
    // Both sides must have troops, so the siege was filled for a guild that had only lords until
    // he came.
    newcomer.happen([](server::Player&, server::Answer& a) {
        const auto& troops = server::siegeOf(townOfOthers, a.world)->troops;
        const auto defenders = std::ranges::count_if(troops, [](const auto& each) { return each.second.defends; });
        EXPECT_GT(defenders, 0);
        EXPECT_GT(std::ssize(troops) - defenders, 0);
    });
}

TEST_F(CityWarServer, FiveGovernorsADayAndOneBandOfBanditsAnHour) {
    using Fight = STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_RESPONSE;
    const auto challenge = [&](int city) {
        return leader.ask<Fight>(STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST{city}).result;
    };
    // This refusal doesn't use up a challenge, since the whole daily number still succeeds in the
    // loop after it.
    EXPECT_EQ(challenge(ownTown), citywar::OwnCity);
    for (int i = 0; i < citywar::challengesADay; ++i) EXPECT_EQ(challenge(townOfOthers), 0);
    EXPECT_EQ(challenge(townOfOthers), citywar::NoChallengesLeft);

    using Loot = STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE;
    const auto fightBandits = [&] { return leader.ask<Loot>(STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_REQUEST{}); };
    EXPECT_EQ(fightBandits().rewards.size(), 5U);
    EXPECT_EQ(fightBandits().result, citywar::BanditsGone);
    // An hour after the first victory there are bandits again. The second victory starts a new
    // wait, and 2000 seconds later it isn't over.
    wait(3600);
    EXPECT_EQ(fightBandits().result, 0);
    wait(2000);
    EXPECT_EQ(fightBandits().result, citywar::BanditsGone);
}

// ---- As a player uses it

namespace {

// Tests of the pages. Each begins with the map of the war open, and what the server would say on
// its own is pushed by the test.
struct CityWarPages : InGuild {
    CityWarPages() : InGuild("veteran") { openMap(); }
    // Also called in the middle of a test, to see the map again after the player has been away.
    static void openMap() {
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true});
        play::wait(1);
    }
    static RoleCityWar& war() { return role<RoleCityWar>(); }
};

}    // namespace

TEST_F(CityWarPages, TheListScrollsTheMapToACity) {
    look("Siegelord_BIgMap_TopTime.Siegelord_Common_TopInfo");
    press("CityBtn");
    look("Siegelord_BIgMap_ScrollView");
    // A tap on an entry of the list has to move the map until the sign of the city is there to be
    // tapped.
    press("Siegelord_Defense_InfoCCB1.spPlayerIcon", 2);
    play::wait(1);
    EXPECT_TRUE(shown("SiegeMapCity"));
    press("gaishuClick");
    look("Siegelord_Bigmap_ChengchiInfo");
    press("Siegelord_Bigmap_ChengchiInfo.closeBtn");
    press("info");
    look("Sigelord_Help");
    EXPECT_FALSE(enabled("previous"));
    press("next");
    EXPECT_TRUE(enabled("previous"));

    // Drags the pages of the help by 90 to the right and then cancels the touch, so that no end of
    // it is reported. The view has to slide back to exactly where it was.
    const auto& pages = dynamic_cast<stage::ScrollView&>(play::find("Sigelord_Help.picture"));
    const Point before = pages.getContentOffset(), finger = pages.viewRect().origin + Point{100, 100};
    stage::touches().began(0, finger);
    stage::touches().moved(0, finger + Point{90, 0});
    stage::touches().cancelAll();
    play::wait(0.5f);
    EXPECT_TRUE(pages.getContentOffset() == before) << "it doesn't stay between two pages";
}

// The help lies over the map when the news comes. The map must ask anew and show the new flag
// beneath it, and the help must stay open.
TEST_F(CityWarPages, ACityThatFallsChangesItsFlagBeforeHisEyes) {
    press("info");
    server().answer([](const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST&, server::Answer& a) {
        a.reply(
            STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE{.cities = {{.cityId = townOfOthers, .guildName = "Four Winds"}}});
    });
    push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO{townOfOthers});
    play::wait(1);
    EXPECT_TRUE(play::reads("Four Winds") && shown("Sigelord_Help"));

    press("Sigelord_Help.closeBtn");
    // Now the answer is held back. While it is outstanding the button to leave can't be tapped,
    // which the exception proves.
    server().hold(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST::message_id_);
    push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO{townOfOthers});
    play::wait(1);
    EXPECT_THROW(tap("leave"), play::Trouble) << "the answer would bring him back";
    server().release();
}

TEST_F(CityWarPages, AGovernorIsChallengedOnceHoweverLateTheAnswer) {
    order("phase citywar declared");
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{townOfOthers},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(1);
    int challenges = 0;
    // Counts the challenges and sends no reply. So the second tap comes while the first challenge
    // is still open, and it must not use up another of the day.
    server().answer([&](const STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST&, server::Answer&) { ++challenges; });
    press("qinbianjing", 1, 2.5f);
    press("qinbianjing");
    EXPECT_EQ(challenges, 1);
}

TEST_F(CityWarPages, ButtonsKeepTheirTapsFromTheCitiesBelow) {
    const auto* city = CityFightCityTableData::getById(townOfNobody);
    for (const char* button : {"RoleDetailBtn", "CityBtn"}) {
        const Point place = play::find(button).convertToWorldSpaceAR({});
        const Point onLand{float(city->x), 1600 - float(city->y)};
        // Scrolls the map until the town lies right under the button, since a point of the map
        // appears at the offset plus its own place. The table counts y from the top and the view
        // from the bottom: y = 400 becomes 1600 - 400 = 1200.
        dynamic_cast<stage::ScrollView&>(play::find("Siegelord_BIgMap_TopTime.Map")).setContentOffset(place - onLand);
        press(button);
        EXPECT_FALSE(shown("Siegelord_Bigmap_CityInfo")) << button;
        // This window would lie over the second button.
        if (shown("Siegelord_Bigmap_PlayerInfo")) press("Siegelord_Bigmap_PlayerInfo.closeBtn");
    }
    EXPECT_TRUE(shown("Siegelord_BIgMap_ScrollView"));
}

TEST_F(CityWarPages, EachPhaseSaysWhatItIsOrWhatFollows) {
    for (int phase = citywar::NoWar; phase <= citywar::Over; ++phase) {
        // Pushes each phase with 100 seconds left. Of the seven signs exactly one may be visible,
        // so a phase without its own sign must fall back on the line that says what follows.
        push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS{phase, 100, int(TimeOffSetManager::getServerUTCSecond()) + 100});
        int shownSigns = 0;
        for (const char* sign :
             {"xuanzhanIcon", "chengfangIcon", "baomingIcon", "buzhenIcon", "zhandouIcon", "zhanbaoIcon", "phaseEnds"})
            shownSigns += shown(sign);
        EXPECT_EQ(shownSigns, 1) << phase;
    }
}

// From each login on, whether he has seen the war or not.
TEST_F(CityWarPages, MapAndCityShowThePowerWithTheMilitaryRank) {
    // Follows one number through a lost connection, the map, the main page and a promotion. The
    // power with the rank must be known from the login on, and opening the war must not change it
    // again.
    const int before = Role::self()->getFightPoint();
    order("warexp 5000");
    server().cut();
    play::wait(3);
    // The question appears only if the game hasn't reconnected by itself, so both ways are
    // allowed.
    if (shown("Reconnect.miOK")) press("Reconnect.miOK", 1);
    play::wait(3);
    const int strong = Role::self()->getFightPoint();
    EXPECT_GT(strong, before);
    openMap();
    EXPECT_EQ(Role::self()->getFightPoint(), strong);
    EXPECT_EQ(shownText("Siegelord_Common_TopInfo.zhanli"), std::to_string(strong));
    mainScene().enterMainPage();
    play::wait(1);
    EXPECT_EQ(shownText("RoleInfoLayer.lblFightPoint"), std::to_string(strong));
    // This time without a new login: the main page has to follow the promotion while it is open.
    order("warexp 15000");
    play::wait(1);
    EXPECT_EQ(shownText("RoleInfoLayer.lblFightPoint"), std::to_string(Role::self()->getFightPoint()));
    EXPECT_GT(Role::self()->getFightPoint(), strong) << "each promotion counts at once";
}

TEST_F(CityWarPages, TheQuestionForABidFollowsTheFunds) {
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{townOfNobody},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(1);
    press("jinxingxuanzhan");
    // The least amount that can be bid, so the question opens with nothing to spare. The next push
    // changes the funds while it is open.
    push(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE{citywar::Funds, 3000});    // just enough
    press("Siegelord_Bigmap_Xuanzhan.OK");
    push(STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE{citywar::Funds, 12345});
    EXPECT_EQ(shownText("Siegelord_Bigmap_XuanzhanConsume.HeroAbility"), "12345");
    // Taps twelve times, which is enough to reach the limit on either side, and reads the amount.
    const auto amountAfter = [](const char* button) {
        for (int taps = 0; taps < 12; ++taps) press(button, 1, 0.1f);
        return shownText("Siegelord_Bigmap_XuanzhanConsume.Num");
    };
    // With 12345 in the funds the amount ends at 12000 and not at the odd sum. The limit comes
    // from the pushed funds and not from the 3000 with which the question was opened.
    EXPECT_EQ(amountAfter("MaxNum"), "12000");
    EXPECT_EQ(amountAfter("MinNum"), "3000");
}

TEST_F(CityWarPages, HaveRoomForTheLongestTexts) {
    becomeGreat(longName);
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{townOfNobody},
                        {.wait = true, .id = MessageId::CityWarCity});
    play::wait(1);
    press("jinxingxuanzhan");
    CFamilyCityFightApplyFamilyInfo bid{.serverName = longName, .guildName = longName};
    // The same nine bids twice: once with the longest number and once with one that the funds can
    // beat, so that the question for a bid can be opened afterwards.
    for (const int amount : {muchMoney, 9000}) {
        bid.bid = amount;
        push(STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA{townOfNobody, std::vector(9, bid), 9, amount});
        look("Siegelord_Bigmap_Xuanzhan");
    }
    press("Siegelord_Bigmap_Xuanzhan.OK");
    look("Siegelord_Bigmap_XuanzhanConsume");
    order("phase citywar declared");
    // Nobody closes the window. The change of phase has to do it, as a bid would be refused from
    // now on.
    play::wait(0.5f);
    EXPECT_FALSE(shown("Siegelord_Bigmap_Xuanzhan")) << "the bidding is over";
    press("RoleDetailBtn");
    look("Siegelord_Bigmap_PlayerInfo");
}

// He is on the map of the war when the message comes, a page that needs a guild. He must read the
// reason and be led away without a tap.
TEST_F(CityWarPages, WhoeverIsExpelledDuringTheWarReturnsToTheCity) {
    push(STRUCT_NS_FAMILY_CITY_FIGHT_BE_KICKED_FROM_FAMILY{});
    EXPECT_TRUE(says("FAMILY_REMOVE"));
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

// Parts of the pages that nothing shows yet.
TEST_F(CityWarPages, LayoutsWithoutAPageOpen) {
    for (const char* name : {"Siegelord_btn", "Siegelord_Defense_InfoCCB2", "NewTongYong_Bg09", "PvpCityBeat"}) {
        const ScreenClass* screen = ScreenClass::find(name);
        // Ends the test for an unknown name, because the next line uses the pointer.
        ASSERT_TRUE(screen) << name;
        EXPECT_TRUE(screen->read()) << name;
    }
}

// What the modes, places and cards that are always there let a player take.
#include "tests/server/Claims.h"
#include "protocol/brotherhood.h"
#include "protocol/campaign.h"
#include "protocol/championship.h"
#include "protocol/cityfight.h"
#include "protocol/citywarcamp.h"
#include "protocol/contest.h"
#include "protocol/crossladder.h"
#include "protocol/crossscore.h"
#include "protocol/event.h"
#include "protocol/exploration.h"
#include "protocol/finalladder.h"
#include "protocol/friend.h"
#include "protocol/guessing.h"
#include "protocol/guild.h"
#include "protocol/guildfight.h"
#include "protocol/guildmall.h"
#include "protocol/guildwar.h"
#include "protocol/handbook.h"
#include "protocol/levy.h"
#include "protocol/mall.h"
#include "protocol/mansion.h"
#include "protocol/mining.h"
#include "protocol/offer.h"
#include "protocol/profile.h"
#include "protocol/recruit.h"
#include "protocol/secretpath.h"
#include "protocol/shenbing.h"
#include "protocol/tower.h"
#include "protocol/treasuremap.h"
#include "server/answers/Pve/cityfights.h"
#include "server/answers/Social/friends.h"
#include "server/brotherhoods.h"
#include "server/guilds.h"
#include "server/heroes.h"
#include "server/mail.h"

#include "Classes/public/LevyRules.h"
#include "Classes/public/MiningRules.h"

namespace server {
namespace {

// Checks rewards that a player can claim, one row of a table for each. A row joins a name, a time
// in the words of Seasons::secondsTo or none, a function that earns the reward or none, and a
// function that takes it and tells whether it brought something; many rows also name an account.
// The helpers above the table do the earning: they move the server into a phase, give orders about
// the player, send his messages or change his state directly. The parameterised test at the end
// hands each row to paysOnce, with a fixture of its own.
constexpr double hour = 3600, day = 24 * hour;

// The order stands in for a purchase, and kind says which one: in the rows below 0 is the week
// card, 1 the month card and 34 the weapon card.
void pay(Seasons& s, int kind) { s.command(format("pay %d", kind)); }

// ================================================================ Battles between players

void winScoreFights(Seasons& s) {
    // The phase comes first, so that the wins belong to the scores that are running. Three wins
    // match the 3 that the row asks for.
    s.order("phase peak scores");
    s.command("scorewins 3");
}

// Against whoever stands below him.
void fightInArena(Seasons& s) {
    // The list is asked for once and its last entry is swept three times, so all the fights go
    // against the same opponent. An empty list would break back().
    const auto page = s.player().ask<STRUCT_NCS_PVP_LIST_INFO_RESPONSE>(STRUCT_NCS_PVP_LIST_INFO_REQUEST{});
    const STRUCT_NCS_ROLE_PVP_SWEEP ask{page.targets.back().roleId};
    for (int i = 0; i < 3; ++i) s.player().send(ask);
}

void fightInMelee(Seasons& s) {
    signUpForMelee(s);
    // Signing up is possible before the first day, so it comes before this loop. Each day has its
    // own list of enemies, which is why the page is asked for again after each change of phase.
    for (const char* phase : {"day1", "day2"}) {
        s.order(format("phase melee %s", phase));
        const auto page = s.player().ask<STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK_RTN>(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK{});
        std::vector<int64_t> heroes;
        // The fight message has to name his heroes. They are read from his line-up on the server,
        // since this player has no game that would know them.
        s.player().happen([&](const Player& p, Answer&) { heroes = lineUpOf(p); });
        for (const CrossMeleeEnemyInfo& enemy : page.enemies)
            s.player().send(STRUCT_NCS_ROLE_CROSS_MELEE_FIGHT{enemy.role.zoneId, enemy.role.roleId, enemy.role.key, heroes});
    }
}

void fightInTournament(Seasons& s) {
    signUpForTournament(s);
    s.order("phase tournament seas2");
    s.wait(1);
}

void betOnTournament(Seasons& s) {
    // He is signed up already, but the bet is a matter of its own: it is placed while seas1 runs,
    // and the order for seas2 afterwards ends that phase.
    s.order("phase tournament seas1");
    s.wait(1);
    const auto page = s.player().ask<STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_RESPONSE>(STRUCT_NCS_ROLE_ENTER_SIHAI_LEITAI_REQUEST{});
    // With no players listed, at(0) throws and the test fails here, before a bet on nobody is
    // sent.
    const STRUCT_NCS_ROLE_LEITAI_GUESS_REQUEST bet{0, page.players.at(0).roleId, 0};
    EXPECT_EQ(s.player().ask<STRUCT_NCS_ROLE_LEITAI_GUESS_RESPONSE>(bet).result, 0);
    s.order("phase tournament seas2");
    s.wait(1);
}

// Each division's champion has left one.
void waitForChampions(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{});
    s.order("phase championship resting");
}

void winAtGuessing(Seasons& s) {
    // Both games go out in a single message. The number of games and the box in the row are both
    // 2.
    constexpr int32_t opponent = 1, sureWin = 4, games = 2;
    s.player().send(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE{opponent, sureWin, games});
}

// ================================================================ The guild, brothers and friends

void offerToBeasts(Seasons& s) {
    constexpr int32_t free = 1;
    // Ten minutes pass after each offering, half an hour in all, before the row asks for the box.
    for (int i = 0; i < 3; ++i) {
        s.player().send(STRUCT_NC_FAMILY_SS_FEED{0, free});
        s.wait(600);
    }
}

void beActiveInGuild(Seasons& s) {
    constexpr int32_t activity = 400;
    // The activity is credited through the server's own function and not earned by play. guildOf
    // gives null for a player without a guild, so this needs an account that is in one, as the
    // row's veteran is.
    s.player().happen([](Player& p, Answer& a) { contribute(toChange(*guildOf(p), a), p.id, activity, 0); });
}

// He is the higher one of the two. In a guild without lords nobody else worships him overnight.
void beWorshipped(Seasons& s) {
    // The second account is raised to level 30 and given its means first, and it worships last,
    // when both are in their guild.
    BareLine& other = s.line("graduate");
    for (const char* order : {"level 30", "value 2 100000"}) EXPECT_EQ(other.order(order), "");
    s.player().happen([&](Player& p, Answer& a) {
        // This return leaves the lambda and not the helper, so the worship below is sent in either
        // case. Only a player without a guild gets a new one, closed to others, with himself as
        // leader.
        if (guildOf(p)) return;
        Guild& guild = newGuild(a.world);
        guild.joinMode = JoinMode::Closed;
        admit(p, guild, GuildPost::Leader, a);
        admit(*a.world.player(other.roleId()), guild, GuildPost::Member, a);
    });
    other.send(STRUCT_NC_FAMILY_FANS{s.player().roleId(), true});
}

void buildEngines(Seasons& s) { s.player().send(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST{1, 3}); }

std::vector<TreamsureMapItems> treasureMaps(Seasons& s) {
    return s.player().ask<NCS_ROLE_TREASUREMAP_OPEN_RESPONSE>(NCS_ROLE_TREASUREMAP_OPEN_REQUEST{}).maps;
}

// With two companions, who come in the next hours.
void digForTreasure(Seasons& s) {
    constexpr int32_t byIngots = 1, three = 0;
    const std::vector<TreamsureMapItems> parties = treasureMaps(s);
    // The number 0 stands for the kind with three in the party, so the search is by kind and not
    // by place in the list.
    const auto small = std::ranges::find(parties, three, &TreamsureMapItems::kind);
    // A failed ASSERT leaves this helper but not the test, which then goes on to the claim without
    // a party.
    ASSERT_NE(small, parties.end());
    s.player().send(NCS_ROLE_TREASUREMAP_JOIN_REQUEST{small->mapId, byIngots});
    s.wait(3 * hour);
}

bool takeTreasures(Seasons& s) {
    int treasures = 0;
    for (const TreamsureMapItems& map : treasureMaps(s))
        treasures += brings(s, NSC_ROLE_TREASUREMAP_GET_REWARDS_REQUEST{map.mapId});
    // Each map on the page is tried, and exactly one may pay: the one that he joined. A second
    // call finds none left and returns false.
    return treasures == 1;
}

// All that can be counted happens to him.
void doMissions(Seasons& s) {
    s.player().happen([](Player& p, Answer& a) {
        // The brotherhood has to stand before the deeds, so that its missions can count them. A
        // player who has one keeps it, which lets other helpers call this first without checking.
        if (!brotherhoodOf(p)) {
            Brotherhood& own = newBrotherhood(p.worldToChange(), "Peach Three");
            own.sworn = true;
            own.brothers.at(0) = {.roleId = p.id, .title = "Eldest"};
        }
        // Walking through the numbers 0 to 99 saves a list of deeds here. Each counts 50 times at
        // once.
        for (int deed = 0; deed < 100; ++deed) did(p, Deed(deed), 50, a);
    });
}

bool claimMissions(Seasons& s) {
    int paid = 0;
    // The page is read once and each mission on it is claimed, also after one has paid. If two are
    // due, the first call takes both, and a second call finds nothing and returns false. Stopping
    // at the first would leave one for the second call.
    const auto week = s.player().ask<STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO>(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{});
    for (const auto& [number, status] : week.days)
        for (const AchievementInfo& mission : status.missions)
            paid += brings(s, STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT{number, mission.kind, mission.grade});
    return paid > 0;
}

void gainReputation(Seasons& s) {
    doMissions(s);
    // doMissions has made sure that there is a brotherhood to look him up in. The 40 is set and
    // not added, so it replaces whatever the deeds have brought him.
    s.player().happen([](Player& p, Answer& a) { toChange(*brotherhoodOf(p), a).find(p.id)->gained = 40; });
}

void beVisited(Seasons& s) {
    const int32_t host = s.player().roleId();
    // The friendship is written straight into the visitor's list, without invitation and answer.
    // It has to be there before he sends his worker to the host.
    s.line("veteran").happen([=](Player& p, Answer&) { p.kept<Friends>().ids.push_back(host); });
    s.line("veteran").send(STRUCT_NC_FRIEND_USE_WORKER{host});
}

// ================================================================ The estate

void sendWorker(Seasons& s) {
    s.player().send(STRUCT_NC_FRIEND_USE_WORKER{levy::builtInFarm});
    // One second more than the work takes, so that the gift is ready whichever way the limit is
    // compared.
    s.wait(levy::workSeconds + 1);
}

void sendPatrol(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_PARTROL_START{});
    s.wait(600);
}

void explore(Seasons& s) {
    // The place has to be the one whose gift the row takes, which is 2 as well. The hero must be
    // one that the account owns.
    constexpr int32_t bamboo = 2, zhaoYun = 25001;
    s.player().send(STRUCT_NCS_ROLE_EXPOLRE_START{bamboo, {zhaoYun}});
    s.wait(2 * hour);
}

// With all the coins that they cost.
bool buyMineGoods(Seasons& s) {
    using Reply = STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_RESPONSE;
    // He gets the coins anew at each call, so a second call isn't refused for want of ore but
    // because the goods have been bought.
    s.command(format("give %d 9999", mining::ore));
    int bought = 0;
    for (const auto& offer : s.player().ask<Reply>(STRUCT_NCS_ROLE_CROSS_MINING_GET_MALL_DATA_REQUEST{}).mall.items)
        bought += brings(s, STRUCT_NCS_ROLE_CROSS_MINING_BUY_MALL_ITEM_REQUEST{offer.mallItemId});
    return bought > 0;
}

// ================================================================ Campaigns, cards and what else there is

// The same one, as if each time belonged to another season.
bool sweepCity(Seasons& s) {
    constexpr int32_t city = 1;
    int times = 0;
    do
        s.player().happen([&](Player& p, Answer&) {
            // The record says that he has won the city with 10 stars, and the gate says that he
            // hasn't fought there this season. Both are put back before each sweep, since the
            // sweep changes them.
            RoleNewPveInfo& cities = p.kept<NewCities>().state;
            cities.records[city].stars = 10;
            cities.gates[city].stars = 0;
        });
    while (brings(s, STRUCT_NCS_NEW_PVE_SWEEP_REQUEST{{city}}) && ++times);
    // The loop ends with the first sweep that brings nothing, and that one isn't counted. So the
    // first call uses up what the day allows, and a second call on the same day returns false.
    return times > 0;
}

void hearStory(Seasons& s) {
    // The level and the won gate come before the talks, which are steps of branch 1, the one whose
    // reward the row takes.
    s.command("level 60");
    s.command("won 3 1");
    for (const int32_t talk : {11, 12}) s.player().send(STRUCT_NCS_ROLE_GUANQIA_BRANCH_PROGRESS_REFRESH{1, talk});
}

void recruitThreeTens(Seasons& s) {
    constexpr uint8_t purple = 3;
    // Three times ten recruits at one of item 133 each make 30; callHeroes gives 10 for its one
    // call.
    s.command("give 133 30");
    for (int i = 0; i < 3; ++i) s.player().send(STRUCT_NC_ROLE_ZHAOXIAN_TEN{purple});
}

void getLetter(Seasons& s) {
    s.player().happen([](Player& p, Answer& a) { deliverGoods(p, "Thanks", "You have helped us.", {items(98, 1)}, a); });
}

bool useGiftCode(Seasons& s) { return brings(s, STRUCT_NC_USE_CODE_GIFT{"WELCOME"}); }

void reachFirstGoals(Seasons& s) {
    s.command("won 1 4");
    finishTasks(s, 6200, 6202);
}

// He wins the gate, comes on two days and buys a card, and takes nothing for it.
void missFirstDays(Seasons& s) {
    s.command("won 1 4");
    s.command("task 6201 2");
    pay(s, 0);
    // In these two days what he didn't take turns into letters, which takeMissedHeroes opens.
    s.wait(2 * day);
}

// One for each goal, and the last one. Other letters bring none.
bool takeMissedHeroes(Seasons& s) {
    const auto heroes = [&] {
        int64_t count = 0;
        s.player().happen([&](const Player& p, Answer&) {
            // The amount 0 in inBag only names the kind of thing; held answers with how many he
            // has.
            for (const int32_t hero : {25033, 25036, 25005, 25006}) count += held(p, inBag(hero, 0));
        });
        return count;
    };
    const int64_t before = heroes();
    s.player().send(STRUCT_NCS_ROLE_MAIL_TAKE_ALL{});
    // Comparing with the count before makes it independent of heroes he had already. From 0 the
    // first call reaches 4 and returns true; the second stays at 4, where 8 would be needed, and
    // returns false.
    return heroes() == before + 4;
}

void leaveBrothers(Seasons& s) {
    // This gives him a brotherhood to leave, if he has none, and missions done in it. The row
    // takes his letters when the hour after his leaving is over.
    doMissions(s);
    s.player().send(STRUCT_NC_BROTHERS_QUIT{});
    s.wait(hour + 1);
}

// What a row prepares has to fit the numbers in its request: "tower 0 5" goes with {0, 5}, and
// "pathpoints 5" with {5}. The rows for first steps use the stranger, while those that need a
// guild, heroes or progress use the veteran. A row without preparation claims what the account has
// anyway.
const Claim claims[] = {
    {"ArenaBox", "midnight", fightInArena, take<STRUCT_NCS_ROLE_ARENA_GETBOXGIFT{0}>, veteran},
    {"ArenaLike", "midnight", nullptr, take<STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_REQUEST{101000}>},
    {"Contest", "midnight", [](Seasons& s) { s.command("value 18 99"); }, take<STRUCT_NCS_ROLE_LEITAI_BOX_GIFT{0}>},
    {"LadderBox", "midnight", [](Seasons& s) { s.command("ladderwins 10"); }, take<STRUCT_NCS_CROSS_TIANTI_ASK_BOXREWARD{}>},
    {"Melee", "melee signup", fightInMelee, take<STRUCT_NCS_ROLE_CROSS_MELEE_GET_SCORE_REWARD{100}>},
    {"ScoreFights", "peak scores", winScoreFights, take<STRUCT_NCS_ROLE_PVPCS_TAKE_WUXUN_REQUEST{3}>},
    {"FinalGuess", "guessing prizes", nullptr, take<STRUCT_NCS_ROLE_CROSS_FINAL_GET_GUESS_REWARD_REQUEST{}>},
    {"TournamentFight", "tournament signup", fightInTournament,
     takeAll<STRUCT_NCS_ROLE_LEITAI_GET_FIGHT_REWARD_REQUEST{.bracket = 1}>},
    {"TournamentBet", "tournament signup", betOnTournament, take<STRUCT_NCS_ROLE_LEITAI_GET_GUESS_REWARD_REQUEST{1, 1}>, veteran},
    {"ChampionsEnvelope", "midnight", waitForChampions, take<STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST{1}>, veteran, true},
    {"GuessingBox", "midnight", winAtGuessing, take<STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT{2}>, veteran},
    {"WorldBoss", nullptr, strikeWorldBoss, take<STRUCT_NCS_ROLE_WORLD_BOSS_GET_REWARD{1}>},
    {"Tower", nullptr, [](Seasons& s) { s.command("tower 0 5"); }, take<STRUCT_NCS_ROLE_PVP_TOWER_GIFT{0, 5}>, stranger},

    {"GuildWar", "guildseason war", [](Seasons& s) { s.command("warprestige 500"); },
     take<STRUCT_NC_FAMILY_WAR_ASK_SHENGWANG_EXCHANGE{1}>, veteran},
    {"GuildBox", "midnight", beActiveInGuild, take<STRUCT_NCS_FAMILY_DONATE_GET_BOX{3}>, veteran},
    {"BeastBox", "midnight", offerToBeasts, take<STRUCT_NC_FAMILY_SS_TAKE_BOX{0}>, veteran},
    {"Worship", "midnight", beWorshipped, take<STRUCT_NC_FAMILI_GET_FANS{}>},
    {"WarTask", "midnight", buildEngines, take<STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TASK_AWARD_REQUEST{6}>, veteran},
    {"MilitaryRank", "midnight", nullptr, take<STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST{}>, veteran},
    {"TreasureMap", "tomorrow", digForTreasure, takeTreasures, veteran},
    {"BrothersMission", "tomorrow", doMissions, claimMissions},
    {"BrothersBox", "monday", gainReputation, take<STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ{1}>},
    {"LeftBrothers", "tomorrow", leaveBrothers, take<STRUCT_NCS_ROLE_MAIL_TAKE_ALL{}>},
    {"VisitGift", nullptr, beVisited, take<STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD{1, 0}>},

    {"Levy", "tomorrow", nullptr, take<STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG{INT32_MAX, 0}>},
    {"Worker", "tomorrow", sendWorker, takeAs<STURCT_NC_FRIEND_TAKE_WORK_GIFT{levy::builtInFarm}, MessageId::WorkGift>},
    {"Patrol", "midnight", sendPatrol, take<STRUCT_NCS_ROLE_PARTROL_OPEN_BOX{}>},
    {"Exploration", "tomorrow", explore, take<STRUCT_NCS_ROLE_EXPOLRE_GETGIFT{2}>, veteran},
    {"Idle", "tomorrow", nullptr, take<STRUCT_NCS_ROLE_GUAJI_GETGIFT{}>, veteran},
    {"Graves", "midnight", nullptr, takeAll<STRUCT_NC_ROLE_DAOBAO{4, true}>, veteran},
    {"MineGoods", "midnight", nullptr, buyMineGoods, veteran},

    {"CampaignBox", nullptr, [](Seasons& s) { s.command("won 1 4"); }, take<STRUCT_NCS_ROLE_PVE_BONUS_REQUEST{1, 1}>, stranger},
    {"Stars", nullptr, [](Seasons& s) { s.command("won 3 4"); }, take<STRUCT_NCS_ROLE_PVESTAR_GIFT{15}>, stranger},
    {"SideStory", nullptr, hearStory, take<STRUCT_NCS_GUANQIA_BRANCH_GET_REWARDS{1}>, stranger},
    {"CityFirstWon", "cities two", [](Seasons& s) { s.command("conquer new 1 3"); },
     take<STRUCT_NCS_ROLE_NEW_PVE_GET_GATE_FIRST_REWARD_REQUEST{1}>},
    {"CityStars", "cities two", [](Seasons& s) { s.command("conquer new 5 3"); },
     take<STRUCT_NCS_ROLE_NEW_PVE_GET_TOTLE_STAR_REWARD_REQUEST{1}>},
    {"CitySweeps", "midnight", nullptr, sweepCity, veteran},
    {"SecretPath", nullptr, [](Seasons& s) { s.command("pathpoints 5"); }, take<STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX{5}>, veteran},
    {"Handbook", nullptr, nullptr, take<STRUCT_NCS_ROLE_HEROTUJIAN_OPEN{25004}>},
    {"LuckyBox", nullptr, recruitThreeTens, take<STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX{50020}>},

    {"WeekCard", "midnight", [](Seasons& s) { pay(s, 0); }, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{42801}>, comrade, true},
    {"MonthCard", "midnight", [](Seasons& s) { pay(s, 1); }, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{42802}>, comrade, true},
    {"LifetimeCard", "midnight", [](Seasons& s) { pay(s, 23); }, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{42803}>, comrade,
     true},
    {"SuperMonthCard", "midnight", [](Seasons& s) { pay(s, 22); }, take<STRUCT_NCS_ROLE_GET_SUPERMONTHCARD_BONUS_REQUEST{}>,
     comrade, true},
    {"WeaponCard", "midnight", [](Seasons& s) { pay(s, 34); }, take<STRUCT_NCS_ROLE_SHENBINGSCORE_GETGIFT{}>, comrade, true},
    {"FirstRecharge", nullptr, [](Seasons& s) { pay(s, 6); }, take<STRUCT_NCS_ROLE_GET_FIRST_RECHARGE_GIFT{0}>, stranger},
    {"VipGift", "midnight", nullptr, take<STRUCT_NC_ROLE_VIP_DAY_GIFT_GET{0}>},
    {"BoxOfTheDay", "midnight", nullptr, take<STRUCT_NCS_ROLE_TEHUI_DAYFREEGIFT{}>},

    {"DailyTask", "midnight", [](Seasons& s) { s.command("task 2 999"); }, take<STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{2}>},
    {"DailyBox", "midnight", [](Seasons& s) { s.command("liveness 999"); }, take<STRUCT_NC_TAKE_ACHIEVEMENT_BOX{1}>},
    {"Meal", "midnight", [](Seasons& s) { s.wait(s.secondsTo("meals noon")); },
     take<STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST{1}>},
    {"TimeOnline", nullptr, [](Seasons& s) { s.wait(1800); }, take<STRUCT_NCS_ROLE_ONLINEVIP_GETGIFT{}>},
    {"SignedUp", nullptr, [](Seasons& s) { s.wait(day); }, take<STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_REQUEST{}>, stranger},
    {"FirstDays", nullptr, reachFirstGoals, take<STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT{}>, stranger},
    {"MissedFirstDays", nullptr, missFirstDays, takeMissedHeroes, stranger},
    {"Letter", "tomorrow", getLetter, take<STRUCT_NCS_ROLE_MAIL_TAKE_ALL{}>},
    {"GiftCode", nullptr, nullptr, useGiftCode},
    {"RealName", nullptr, [](Seasons& s) { s.command("identify"); }, take<STRUCT_NCS_ROLE_ACCREDITATION_GET{}>},
};

class Claims : public Seasons, public testing::WithParamInterface<Claim> {};
TEST_P(Claims, PayOnce) { paysOnce(*this, GetParam()); }
// The row's name becomes part of the test's name, so it must be unique and made of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(Each, Claims, testing::ValuesIn(claims), [](const auto& each) { return each.param.name; });

}    // namespace
}    // namespace server

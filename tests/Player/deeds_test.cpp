// Each deed that tasks count, in each of its ways: one by one, many at once, swept. It counts as often as it was done.
#include "Classes/public/BattleRules.h"
#include "Classes/public/RaidRules.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/TreasureRules.h"
#include "Classes/public/names/TaskType.h"
#include "protocol/bag.h"
#include "protocol/contestlist.h"
#include "protocol/demongod.h"
#include "protocol/dungeon.h"
#include "protocol/equipment.h"
#include "protocol/flower.h"
#include "protocol/guild.h"
#include "protocol/guildcampaign.h"
#include "protocol/guildfight.h"
#include "protocol/guildmall.h"
#include "protocol/hero.h"
#include "protocol/herostory.h"
#include "protocol/levy.h"
#include "protocol/mall.h"
#include "protocol/recruit.h"
#include "protocol/secretpath.h"
#include "protocol/shenbing.h"
#include "protocol/tower.h"
#include "protocol/treasure.h"
#include "protocol/treasureraid.h"
#include "server/battles.h"
#include "server/guilds.h"
#include "server/heroes.h"
#include "server/tasks.h"
#include "tests/Signs.h"
#include "tests/server/Claims.h"

using namespace server;

namespace {

// What it returns is how often he has done it.
struct Way {
    int type;    // of the task
    const char* name;
    int (*act)(Seasons&);
    // Used by the rows that name no account. The others name the veteran.
    const char* account = comrade;
};
// GoogleTest finds this by the type's namespace and prints the name; without it a failure would
// show the bytes of the struct.
void PrintTo(const Way& way, std::ostream* out) { *out << way.name; }

constexpr int zhaoYun = 25001, plainHero = 25004, pearl = 255, scroll = 800, sword = 730101, blade = 170002, gift = 5001;

// Gives the unique id of the last thing added. For goods that stack, like the pearls below, this
// is the id of the stack. count must be at least 1, as back() needs an element.
int64_t add(Seasons& s, int itemId, int count = 1) {
    int64_t uuid = 0;
    s.player().happen([&](Player& p, Answer&) { uuid = addItems(p, newItem(itemId), count).back(); });
    return uuid;
}
// happen() hands nothing back, so the result is carried out through value. Its type is whatever
// read returns and must have a default. Return plain values, not pointers into the player, who may
// change after the call.
template<class F> auto his(Seasons& s, F read) {
    decltype(read(std::declval<const Player&>())) value{};
    s.player().happen([&](const Player& p, Answer&) { value = read(p); });
    return value;
}
// The thing must still be his, since the item is read without a check.
int levelOf(Seasons& s, int64_t uuid) {
    return his(s, [=](const Player& p) { return int(p.item(uuid)->level); });
}
int ingotsOf(Seasons& s) {
    return his(s, [](const Player& p) { return p.value(RV_YUANBAO); });
}
// The sum over the whole line-up, because one battle can raise several heroes and each rise
// counts.
int heroLevels(Seasons& s) {
    return his(s, [](const Player& p) {
        int sum = 0;
        for (const int64_t uuid : lineUpOf(p)) sum += p.item(uuid)->level;
        return sum;
    });
}

// The request is a template argument, so a way fits on one line, but it must be a constant known
// at compile time. Requests with ids that are only known at run time are sent by hand.
template<int times, auto request> int sends(Seasons& s) {
    for (int i = 0; i < times; ++i) s.player().send(request);
    return times;
}

// ---- Gates

template<bool elite> int winsGate(Seasons& s) {
    // Calls the server's own rule for a won gate, so no battle has to be played and no request
    // made up.
    s.player().happen([](Player& p, Answer& a) { winGate(p, {.campaignId = 1, .index = 0, .elite = elite}, 3, a); });
    return 1;
}
template<bool elite> int sweeps(Seasons& s) {
    // The stars of the gate and enough stamina are written straight into the role, so that the
    // sweep doesn't depend on what the account has done before.
    s.player().happen([](Player& p, Answer&) {
        CampaignInfo& record = p.role().campaigns[1];
        (elite ? record.eliteStars : record.stars)[0] = 3;
        p.value(RV_STAMINA) = 100;
    });
    STRUCT_NCS_PVE_RESULT_REQUEST ask{.campaignId = 1, .gate = 0, .elite = elite, .sweep = true};
    // Made from the finished request. A field changed after this line would no longer agree with
    // the digest.
    ask.digest = generatePveMd5(ask);
    s.player().send(ask);
    return 1;
}
int sweepsDungeon(Seasons& s) {
    s.command("master 1001");
    s.player().send(STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST{.campaignId = 1001, .sweep = true});
    return 1;
}

// ---- Heroes

int trainsOneByOne(Seasons& s) {
    const int64_t hero = add(s, plainHero);
    s.command(format("give %d 30", scroll));
    // Most of thirty single scrolls may raise no level at all. The task must count levels and not
    // requests, so the result is read off the hero: he starts at level 1, and level 6 would mean
    // 5.
    for (int i = 0; i < 30; ++i) s.player().send(STRUCT_NCS_ROLE_HERO_LEVELUP{hero, {{scroll, 1}}});
    return levelOf(s, hero) - 1;
}
int trainsAtOnce(Seasons& s) {
    const int64_t hero = add(s, plainHero);
    s.command(format("give %d 30", scroll));
    // Here a single request can raise several levels, and each of them must count.
    s.player().send(STRUCT_NCS_ROLE_HERO_LEVELUP{hero, {{scroll, 30}}});
    return levelOf(s, hero) - 1;
}
int trainsQuickly(Seasons& s) {
    const int64_t hero = add(s, plainHero);
    s.command(format("give %d 30", scroll));
    s.player().send(STRUCT_NCS_ROLE_HERO_TRAIN_FAST_REQUEST{hero, scroll, 30});
    return levelOf(s, hero) - 1;
}
int risesInBattle(Seasons& s) {
    s.player().happen([](Player& p, Answer&) {
        // All fighters start from level 1 without experience, so that one gate is enough to raise
        // them. It must be done before the first sum is taken.
        for (const int64_t hero : lineUpOf(p)) p.change(hero)->exp = 0, p.change(hero)->level = 1;
    });
    const int before = heroLevels(s);
    winsGate<false>(s);
    return heroLevels(s) - before;
}

// The same forty pearls, given in forty requests or in one; times must divide 40. A new hero has
// no stars, so those he has at the end are those he gained.
template<int times> int feedsStars(Seasons& s) {
    constexpr int pearls = 40;
    const int64_t hero = add(s, plainHero), stack = add(s, pearl, pearls);
    for (int i = 0; i < times; ++i) s.player().send(STRUCT_NC_ROLE_HERO_UP_STAR{hero, {{stack, pearls / times}}});
    return his(s, [=](const Player& p) { return int(p.item(hero)->heroStar); });
}
int buysStar(Seasons& s) {
    const int64_t hero = add(s, zhaoYun);
    s.player().happen([=](Player& p, Answer&) { p.change(hero)->heroStar = 3; });
    s.command("give 722010 20");
    s.player().send(STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE{hero});
    return 1;
}

int strengthensTower(Seasons& s) {
    s.command("give 91 99");
    return sends<2, STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST{2, 1, 0}>(s);
}

template<bool ten> int recruits(Seasons& s) {
    constexpr uint8_t purple = 3;
    s.command("give 133 10");
    if (ten) s.player().send(STRUCT_NC_ROLE_ZHAOXIAN_TEN{purple});
    else s.player().send(STRUCT_NC_ROLE_ZHAOXIAN{.kind = purple});
    // Ten in one request count as ten, for the recruits as well as for the tavern's gifts.
    return ten ? 10 : 1;
}
int callsTen(Seasons& s) {
    callHeroes(s);
    return 10;
}

// ---- Things

int strikesOnce(Seasons& s) {
    const int64_t uuid = add(s, sword);
    s.player().send(STRUCT_NCS_ROLE_EQUIP_LV_UP_REQUEST{uuid});
    return levelOf(s, uuid) - 1;
}
int strikesToTheLimit(Seasons& s) {
    const int64_t uuid = add(s, sword);
    s.player().send(STRUCT_NC_ROLE_EQUIP_AUTO_LV_UP{uuid});
    // How far one request goes depends on the player, so it is read off the sword: a new one has
    // level 1, and level 5 would mean 4 strikes.
    return levelOf(s, uuid) - 1;
}
int strengthensTreasure(Seasons& s) {
    int64_t uuid = 0;
    s.player().happen([&](const Player& p, Answer&) {
        // Takes the last treasure found among his things. The account must own one, which is why
        // the table names the veteran for this way.
        for (const auto& [id, thing] : p.items())
            if (TreasureTableData::getById(thing.itemId)) uuid = id;
    });
    s.player().happen([=](Player& p, Answer& a) {
        // A fixed level and plenty of stones and silver make the three steps independent of what
        // the veteran has saved.
        p.change(uuid)->level = 9;
        give(p, {inBag(TreasureItem::StrengthStone, 999), silver(9'999'999)}, a);
    });
    s.player().send(STRUCT_NCS_ROLE_TREASURE_STRENGTH_REQUEST{uuid, 0, 3});
    return 3;
}
int lightsWeaponStar(Seasons& s) {
    const int64_t uuid = add(s, blade);
    s.command("give 520 99");
    s.player().send(STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST{uuid});
    return 1;
}

int sellsOneByOne(Seasons& s) {
    // Each round sells a sword of its own, added just before.
    for (int i = 0; i < 3; ++i) s.player().send(STRUCT_NC_ROLE_ITEM_SELL{add(s, sword), 1});
    return 3;
}
int sellsAtOnce(Seasons& s) {
    // Pieces count, not lines: two swords and a stack of four pearls make 6.
    const std::vector<ItemData> things{{add(s, sword), 1}, {add(s, sword), 1}, {add(s, pearl, 4), 4}};
    s.player().send(STRUCT_NCS_ROLE_ITEM_SELL_QUICK{things});
    return 6;
}

int opensGift(Seasons& s) {
    // The stack holds five, but only one is opened, so a count of 5 would be wrong.
    s.player().send(STRUCT_NC_ROLE_OPEN_GIFTBAG{add(s, gift, 5)});
    return 1;
}
int opensGifts(Seasons& s) {
    s.player().send(STRUCT_NC_ROLE_OEPN_GIFTBAG_MANY{add(s, gift, 5), 5});
    return 5;
}
template<int count> int opensBoxes(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_OPEN_BOX_REQUEST{1, count});
    return count;
}
template<int count> int opensWeaponBoxes(Seasons& s) {
    s.player().send(STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX{count});
    return count;
}

int buysAtOnce(Seasons& s) {
    constexpr int buns = 200;
    // One request for three pieces counts as three purchases.
    s.player().send(STRUCT_NC_MALL_BUY_ITEM{buns, 3});
    return 3;
}
// This task counts ingots, not purchases. The price is read off his purse before and after, so a
// new price in the mall doesn't break the test.
int spends(Seasons& s) {
    const int before = ingotsOf(s);
    buysAtOnce(s);
    return before - ingotsOf(s);
}
int pays(Seasons& s) {
    s.command("pay 5");
    return 6;
}

// ---- The estate, friends, the guild

int levies(Seasons& s) {
    // Asks for more than can be there. However much it yields, it is one levy.
    s.player().send(STRUCT_NC_ROLE_TAKE_ZHENGSHOU_LIANG{INT32_MAX, 0});
    return 1;
}
int forcesLevy(Seasons& s) {
    s.player().send(STRUCT_NC_ROLE_ZHENGSHOU{});
    return 1;
}
int sendsFlowers(Seasons& s) {
    // The flowers go to the veteran, so another account has to send them; the table leaves this
    // way to the comrade.
    s.player().send(STRUCT_NCS_FRIEND_SEND_FLOWER_REQ{s.line("veteran").roleId(), 1});
    return 1;
}
int donates(Seasons& s) { return sends<1, STRUCT_NCS_FAMILY_DONATE_DONATE{1}>(s); }
int offers(Seasons& s) { return sends<1, STRUCT_NC_FAMILY_SS_FEED{0, 1}>(s); }
int worships(Seasons& s) {
    // Whoever comes first among the guild's members. The account must be in a guild, for guildOf()
    // is read without a check.
    const int32_t member = his(s, [](const Player& p) { return guildOf(p)->members.begin()->first; });
    s.player().send(STRUCT_NC_FAMILY_FANS{member, true});
    return 1;
}

// ---- Fights

template<bool swept> int fightsInArena(Seasons& s) {
    // The opponents are taken from the list that the server offers. The sweep stands in the table
    // for fights and for wins, so it must count as both.
    const auto page = s.player().ask<STRUCT_NCS_PVP_LIST_INFO_RESPONSE>(STRUCT_NCS_PVP_LIST_INFO_REQUEST{});
    if (swept) s.player().send(STRUCT_NCS_ROLE_PVP_SWEEP{page.targets.back().roleId});
    else s.player().send(STRUCT_NCS_PVP_START_REQUEST{page.targets.front().roleId});
    return 1;
}
template<bool plundered> int fightsInContest(Seasons& s) {
    s.command("value 20 30");
    const auto page = s.player().ask<STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE>(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST{true});
    // The list must not be empty, since the result is read at once. It points into page, which
    // therefore has to be a named variable.
    const auto weakest = std::ranges::min_element(page.enemies, {}, &CONTEST_ENEMY_DATA::power);
    if (plundered) s.player().send(STRUCT_NCS_ROLE_LUEDUO_FIVE{weakest->roleId});
    else s.player().send(STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST{weakest->roleId});
    return 1;
}
int climbs(Seasons& s) { return sends<1, STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST{}>(s); }
int sweepsTower(Seasons& s) {
    s.command("tower 0 5");
    // A minute past midnight rather than just to it, so that the new day has surely begun.
    s.wait(s.secondsTo("midnight") + 60);
    // The server's answer tells how many floors were swept, and each is a fight.
    return int(
        s.player().ask<STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_RESPONSE>(STRUCT_NCS_ROLE_AUTO_TOWER_FIGHT_REQUEST{}).floors.size());
}
int strikesDemonGod(Seasons& s) {
    // The event must be in its fighting phase first, or the strike would have nothing to meet.
    s.order("phase demongod fight");
    return sends<1, STRUCT_NC_ACTIVITY_MOSHEN_FIGHT{}>(s);
}
int fightsInStory(Seasons& s) {
    constexpr int ofWednesday = 9;
    return sends<1, STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST{ofWednesday}>(s);
}
int raids(Seasons& s) {
    s.command("give 93 9");
    const int city = raid::citiesOf(1)[0];
    // The heroes are set for this city before the fight there starts, so both requests name the
    // same place.
    s.player().send(STRUCT_NCS_ROLE_TREASURE_FIGHT_CHANGE_HERO_REQUEST{1, city, 0, false});
    s.player().send(STRUCT_NCS_ROLE_TREASURE_FIGHT_START_REQUEST{1, city, 0, false});
    return 1;
}
int searchesPath(Seasons& s) { return sends<1, STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO{}>(s); }

// ---- Tasks

int claimsOne(Seasons& s) {
    s.command("task 2 99");
    s.player().send(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{2});
    return 1;
}
int claimsAll(Seasons& s) {
    s.command("task 2 99");
    // One request claims two tasks, and each of them counts.
    s.player().send(STRUCT_NCS_ROLE_TAKE_ALL_DAILY_ACHIEVEMENT_GIFT{{1, 2}});
    return 2;
}
// The day turns while the server runs. In comesTomorrow() it turns while none runs. Both must
// count one more day.
int staysUpLate(Seasons& s) {
    s.wait(s.secondsTo("midnight") + 60);
    return 1;
}
int comesTomorrow(Seasons& s) {
    // The restart ends his line, so the count is read afterwards over a new one.
    s.restart(s.secondsTo("tomorrow"));
    return 1;
}

// A function may stand in several rows when its deed counts for several types: winsGate<true> is a
// won gate and an elite gate too. The names become names of tests, so they must differ and hold
// only letters and digits.
const Way ways[] = {
    {TaskType::LoginDays, "Login", comesTomorrow},
    {TaskType::LoginDays, "Midnight", staysUpLate},
    {TaskType::Recharge, "Recharge", pays},
    {TaskType::Spending, "Spending", spends},
    {TaskType::TaskClaimed, "Task", claimsOne},
    {TaskType::TaskClaimed, "AllTasks", claimsAll},

    {TaskType::GatesWon, "Gate", winsGate<false>},
    {TaskType::GatesWon, "GateSwept", sweeps<false>},
    {TaskType::GatesWon, "EliteGate", winsGate<true>},
    {TaskType::EliteGatesWon, "EliteGateOfItsOwn", winsGate<true>},
    {TaskType::EliteGatesWon, "EliteGateSwept", sweeps<true>, veteran},
    {TaskType::DungeonsWon, "Dungeon", sweepsDungeon, veteran},

    {TaskType::Recruits, "Recruit", recruits<false>},
    {TaskType::Recruits, "TenRecruits", recruits<true>},
    {TaskType::Recruits, "HeroCall", callsTen},
    {TaskType::TavernGifts, "TavernGift", recruits<true>},
    {TaskType::HeroLevelUps, "TrainedOneByOne", trainsOneByOne},
    {TaskType::HeroLevelUps, "TrainedAtOnce", trainsAtOnce},
    {TaskType::HeroLevelUps, "TrainedQuickly", trainsQuickly},
    {TaskType::HeroLevelUps, "TrainedInBattle", risesInBattle},
    {TaskType::HeroStarUps, "StarsOneByOne", feedsStars<40>},
    {TaskType::HeroStarUps, "StarsAtOnce", feedsStars<1>},
    {TaskType::HeroStarUps, "StarBought", buysStar},
    {TaskType::TowerLevelUps, "Tower", strengthensTower},

    {TaskType::EquipLevelUps, "Strike", strikesOnce},
    {TaskType::EquipLevelUps, "StrikesToTheLimit", strikesToTheLimit},
    {TaskType::TreasureLevelUps, "Treasure", strengthensTreasure, veteran},
    {TaskType::WeaponSteps, "WeaponStar", lightsWeaponStar},
    {TaskType::ItemsSold, "SoldOneByOne", sellsOneByOne},
    {TaskType::ItemsSold, "SoldAtOnce", sellsAtOnce},
    {TaskType::GiftsOpened, "Gift", opensGift},
    {TaskType::GiftsOpened, "FiveGifts", opensGifts},
    {TaskType::EquipBoxesOpened, "Box", opensBoxes<1>},
    {TaskType::EquipBoxesOpened, "TenBoxes", opensBoxes<10>},
    {TaskType::WeaponBoxesOpened, "WeaponBox", opensWeaponBoxes<1>, veteran},
    {TaskType::WeaponBoxesOpened, "TenWeaponBoxes", opensWeaponBoxes<10>, veteran},
    {TaskType::MallPurchases, "Purchases", buysAtOnce},

    {TaskType::Levies, "Levy", levies},
    {TaskType::Levies, "ForcedLevy", forcesLevy},
    {TaskType::FlowersSent, "Flowers", sendsFlowers},
    {TaskType::GuildDonations, "Donation", donates, veteran},
    {TaskType::GuildWorships, "Worship", worships, veteran},
    {TaskType::GuildBeastOffers, "Offering", offers, veteran},

    {TaskType::ArenaFights, "ArenaFight", fightsInArena<false>},
    {TaskType::ArenaFights, "ArenaSweep", fightsInArena<true>, veteran},
    {TaskType::ArenaWins, "ArenaWin", fightsInArena<true>, veteran},
    {TaskType::ContestFights, "Contest", fightsInContest<false>, veteran},
    {TaskType::ContestFights, "Plunder", fightsInContest<true>, veteran},
    {TaskType::TowerClimbFights, "Climb", climbs},
    {TaskType::TowerClimbFights, "TowerSwept", sweepsTower, veteran},
    {TaskType::DemonGodFights, "DemonGod", strikesDemonGod, veteran},
    {TaskType::HeroStoryFights, "HeroStory", fightsInStory, veteran},
    {TaskType::TreasureRaidFights, "Raid", raids, veteran},
    {TaskType::SecretPathSearches, "SecretPath", searchesPath, veteran},
};

// Puts one task of its own into the table and lets each test give it the type of its way. The
// target is INT32_MAX, so no deed finishes it and the count goes on. The old rows return after the
// suite, for the tests that follow.
struct Deeds : Seasons, testing::WithParamInterface<Way> {
    static constexpr int id = 42498;
    static void SetUpTestSuite() {
        signs::row<AchievementTableData>(id) = {.id = id, .group = TaskGroup::Main, .target = INT32_MAX};
    }
    static void TearDownTestSuite() { signs::restoreRows(); }

    int counted() {
        // at() throws if the task hasn't reached his role, so a missing task can't pass for a
        // count of 0.
        return his(*this, [](const Player& p) { return p.role().achievements.achievements.at(id).progress; });
    }
};

}    // namespace

TEST_P(Deeds, CountAsOftenAsTheyAreDone) {
    const Way& way = GetParam();
    // Account and type are set before counted(), the first call that reaches the player.
    account = way.account;
    signs::row<AchievementTableData>(id).type = way.type;
    // The order within this line matters: the count is read first, and only then is the deed done.
    const int before = counted(), times = way.act(*this);
    // Without this a way that did nothing would pass, as 0 equals 0. If the server refuses a
    // request whose way returns a fixed number, the next check fails.
    EXPECT_GT(times, 0);
    EXPECT_EQ(counted() - before, times);
}
// Each row becomes a test of its own, so a failure names the way and the others still run.
INSTANTIATE_TEST_SUITE_P(Each, Deeds, testing::ValuesIn(ways), [](const auto& each) { return each.param.name; });

// Those that only fights of a whole guild bring, its own tests count.
TEST_F(Seasons, EachTypeOfTaskHasItsWays) {
    // Tries types 1 to 199 with deeds 0 to 100. A type that counts some deed but has no row in
    // ways fails here, so a new type needs a new row. If types or deeds outgrow these bounds, the
    // bounds must grow too.
    constexpr int ofGuilds[] = {TaskType::GuildBeastFights, TaskType::GuildCampaignFights}, lastDeed = 100;
    for (int type = 1; type < 200; ++type)
        for (int deed = 0; deed <= lastDeed; ++deed)
            if (countsDeed(type, Deed(deed)) && !std::ranges::count(ofGuilds, type))
                EXPECT_TRUE(std::ranges::count(ways, type, &Way::type)) << type;
}

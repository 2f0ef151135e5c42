// Rivals, their fights, and the model by which the server works both out.
#include "server/Rivals.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/TableCache.h"
#include "base/Files.h"
#include "base/Machine.h"
#include "server/AsRole.h"
#include "server/Exchange.h"
#include "server/Fight.h"
#include "server/Profile.h"

#include <gtest/gtest.h>
#include <thread>

using namespace server;

namespace {

constexpr int32_t arena = 1, beast = 2, ladder = 8, worldBoss = 23;

class Rivals : public testing::Test {
protected:
    Rivals() {
        // The tables are loaded once for the whole program, by the first test, as a local static
        // is set only once.
        [[maybe_unused]] static const bool loaded = (loadStaticData(), true);
        restart();
    }
    void restart() {
        // The old worlds have to be closed first. The assignment alone would open the file a
        // second time before it lets go of the old ones.
        worlds.reset();
        worlds = std::make_unique<Worlds>(format("%s.db", testing::UnitTest::GetInstance()->current_test_info()->name()));
    }
    World& zone(int32_t number = 1) { return worlds->zone(number); }
    // By place in the list of zone 1, looked up anew at each call, so it also works after a
    // restart.
    Player& rival(size_t place) { return *worlds->player(rivalsOf(zone()).at(place)); }

    std::unique_ptr<Worlds> worlds;
};

using Fights = Rivals;

int timesListed = 0;    // by the hook below
// Runs inside a rival's login and asks for his profile and model while these are still being made.
// It counts only if that gives his name and an empty model rather than another login. The name
// comes first, so that other players cost nothing.
void listsHimself(const Player& p, Answer&) {
    timesListed += p.name() == "Mirror" && profileOf(p).name == "Mirror" && !asRole(p)->roleId;
}

std::map<int32_t, int> timesMade;    // by role id
void countsHim(Player& p, const Rival&, Dice&) { ++timesMade[p.id]; }
// These stay in force for all tests of the program, so a test that reads a counter either clears
// it first or, as with "Mirror", uses a name of its own.
HOOKS(afterRoleSync(listsHimself), onRivalMade(countsHim))

int heardByAFeature = 0;
void featureHears(const STRUCT_NS_ROLE_SELF_SYNC&) { ++heardByAFeature; }
// Registers the listener before any test begins, as a feature of the game would.
const ModelRows ofAFeature{featureHears};

}    // namespace

TEST_F(Rivals, HaveIdsOfTheirOwnOnAllServers) {
    std::set<int32_t> ids;
    for (const int32_t number : {1, 2, 25, 899}) {
        const std::vector<int32_t> own = rivalsOf(zone(number)), foreign = rivalsOfOtherServers(zone(number));
        // Ten of a zone's own rivals are robots.
        EXPECT_EQ(std::ranges::count_if(own, isRobot), 10);
        for (const auto* list : {&own, &foreign})
            for (const int32_t id : *list) {
                EXPECT_EQ(zoneOfRival(id), number) << id;
                ids.insert(id);
            }
    }
    // Each of the four zones gives 200 of its own and 150 foreign rivals. The set holds all 1400
    // only if no id came twice.
    EXPECT_EQ(ids.size(), 4 * (200u + 150));
    EXPECT_GT(*ids.begin(), 2);
    EXPECT_LT(*ids.rbegin(), Worlds::firstAccountId);
    // Among these are numbers right beside valid ids, a negated one and both ends of the type;
    // each has to give null rather than make somebody.
    for (const int32_t nobody : {INT32_MIN, -101000, -1, 0, 1, 2, 110, 99999, 100000, 101019, 101350, 1000000, INT32_MAX})
        EXPECT_EQ(worlds->player(nobody), nullptr) << nobody;
}

TEST_F(Rivals, AreWholePlayersFromANewcomerToAboveTheVeteran) {
    std::set<std::string> names;
    // Begins with the names of the heroes, so that no lord is called like a hero, nor like another
    // lord in either list.
    for (auto [id, hero] : HeroTableData::dataMap) names.insert(hero->name);
    const std::set<int32_t> ofOne{2, 900103, 900104, 900602};
    std::set<int32_t> servers;
    int titled = 0;
    for (const std::vector<int32_t>& ids : {rivalsOf(zone()), rivalsOfOtherServers(zone())}) {
        std::vector<int32_t> powers;
        for (const int32_t id : ids) {
            const Profile lord = profileOf(*worlds->player(id));
            EXPECT_TRUE(names.insert(lord.name).second) << lord.name;
            EXPECT_GT(lord.headId, 0);
            ASSERT_EQ(int(lord.heroes.size()), RoleAssist::getHeroCountOpenByPlayerLevel(lord.level));
            int32_t sum = 0;
            for (const Ranklist_Hero_Details& hero : lord.heroes) {
                EXPECT_LE(hero.level, lord.level);
                // An item id of 0 would be an empty place, so every hero has to wear something in
                // each.
                EXPECT_EQ(std::ranges::count(hero.equips, 0, &Ranklist_Equip_Details::itemId), 0);
                sum += hero.power;
            }
            EXPECT_EQ(lord.power, sum);
            powers.push_back(lord.power);
            servers.insert(serverOf(*worlds->player(id)));
            titled += lord.titleId > 0;
            EXPECT_FALSE(ofOne.contains(lord.titleId)) << lord.name << " wears what one lord can hold";
        }
        // Neighbours may stand in the wrong order, but whoever is 40 places further down has to be
        // weaker.
        for (size_t i = 40; i < powers.size(); ++i) EXPECT_GT(powers[i - 40], powers[i]) << i;
        EXPECT_GT(powers.front(), powerOf(*worlds->open("veteran")));
        EXPECT_LT(powers.back(), powers.front() / 20);
    }
    // The zone's own server and 14 others.
    EXPECT_EQ(servers.size(), 1u + 14);
    EXPECT_GT(titled, 100);
    // Compares addresses: the search has to give the very player that the world holds, not a copy.
    EXPECT_EQ(anybodyNamed(zone(), rival(19).name()), &rival(19));
    EXPECT_EQ(anybodyNamed(zone(), "Nobody"), nullptr);
}

TEST_F(Rivals, StayWhoTheyAreAndShowWhatChanges) {
    const std::string untouched = wire::print(sideOf(rival(7)));
    const int32_t before = powerOf(rival(50));
    // Raises the first of his things by five levels, without a commit, so that the test can take
    // it back or keep it.
    const auto train = [&] { rival(50).change(rival(50).items().begin()->first)->level += 5; };
    train();
    const int32_t trained = powerOf(rival(50));
    EXPECT_GT(trained, before);
    worlds->rollBack();
    // The power has to follow the rollback as well; a remembered result from before would show
    // here.
    EXPECT_EQ(powerOf(rival(50)), before);
    train();
    ASSERT_TRUE(worlds->commit());
    EXPECT_EQ(powerOf(rival(50)), trained);

    restart();
    EXPECT_EQ(sideOf(rival(50)).power, trained);
    EXPECT_EQ(wire::print(sideOf(rival(7))), untouched);    // though others were asked for first this time
}

// A game may ask for the details of any id.
TEST_F(Rivals, AreKeptOnlyOnceSomethingChangedThem) {
    // The hook has counted through earlier tests too, and their rivals have the same ids.
    timesMade.clear();
    const int32_t idle = rivalsOf(zone()).at(7), trained = rivalsOf(zone()).at(50);
    const std::string before = wire::print(sideOf(rival(7)));
    rival(50).value(RV_LEVEL) = 3;
    ASSERT_TRUE(worlds->commit());
    // Twelve more zones with 350 rivals each make 4200, enough that an unchanged one is not held
    // any longer.
    for (int32_t number = 2; number < 14; ++number)
        for (auto* list : {rivalsOf, rivalsOfOtherServers})
            for (const int32_t id : list(zone(number))) worlds->player(id);
    ASSERT_TRUE(worlds->commit());
    EXPECT_EQ(wire::print(sideOf(rival(7))), before);
    EXPECT_EQ(rival(50).level(), 3);
    // Made at first, then again after he had been let go, and the equal print above shows that he
    // came out the same. The one who was changed is made once only.
    EXPECT_EQ(timesMade[idle], 2);
    EXPECT_EQ(timesMade[trained], 1);
}

TEST_F(Rivals, MayBeListedByTheirOwnLogin) {
    rival(0).rename("Mirror");
    // Asking for his power brings about the login that the hook listens to.
    EXPECT_GT(powerOf(rival(0)), 0);
    EXPECT_EQ(timesListed, 1);
}

TEST_F(Rivals, TheirModelHasTheServersTimeAndCallsNoFeature) {
    heardByAFeature = 0;
    // A whole day ahead, so that the real clock can't pass for the server's.
    const int32_t later = int32_t(nowSeconds()) + 86400;
    const Exchange answering(*worlds, later);
    EXPECT_NEAR(double(TimeOffSetManager::getServerUTCSecond()), later, 2);
    const AsRole model = asRole(rival(0));
    // Asked again, because making a model brings in a login and must not set the clock back.
    EXPECT_NEAR(double(TimeOffSetManager::getServerUTCSecond()), later, 2);
    EXPECT_EQ(model->name, rival(0).name());
    EXPECT_EQ(heardByAFeature, 0);
}

// Both begin with empty caches. This one is for the thread sanitizer, too.
TEST_F(Rivals, AreWorkedOutWhileTheGamePlays) {
    std::vector<std::pair<uint32_t, std::string>> login;
    // Keeps the login as the game would receive it, with the first eight bytes of each frame cut
    // off, since the id is handed over separately.
    pushState(rival(3), [&](uint32_t id, const wire::Field& record) { login.emplace_back(id, frameOf(id, record).substr(8)); });
    const Side expected = sideOf(rival(3));
    const std::string duel = wire::print(fight(expected, sideOf(rival(4)), arena, 1));
    // The expected results are worked out by now, and the caches are emptied so that both threads
    // have to fill them at the same time.
    TableCaches::empty();

    // Declared after all that it reads, so it is joined before any of that is destroyed.
    const std::jthread serving([&] {
        for (size_t i = 0; i < 20; ++i) {
            const Exchange answering(*worlds, int32_t(nowSeconds()));
            EXPECT_GT(powerOf(rival(10 + i)), 0);
            EXPECT_EQ(wire::print(fight(sideOf(rival(3)), sideOf(rival(4)), arena, 1)), duel);
            asRole(rival(10 + i))->isHeroRedPoint();
        }
    });
    for (int i = 0; i < 20; ++i) {
        files::setSearchPaths({});
        for (const auto& [id, body] : login) ModelRows::call({.id = int(id), .body = csv::Buffer::view(body)});
        std::vector<PVPFightAttr> own = Role::self()->getPvpFightAttr(), other = own;
        // The game's model, made from the login alone, has to give the same fighters as the
        // server's.
        EXPECT_EQ(wire::print(own), wire::print(expected.fighters));
        PVPServerInterface::readSettings();
        PVPServerInterface::pvpFight({&own}, {&other});
        Role::self()->isHeroRedPoint();
        // Each round has to begin with a new role, not with what the last one left.
        Role::delSelf();
    }
}

// ---- Fights

TEST_F(Fights, FollowFromTheirSidesAndSeed) {
    Side own = sideOf(rival(40));
    const Side enemy = sideOf(rival(41));
    // Gives the side something that isn't there by default, so that the stored text has to carry
    // it as well.
    own.fighters[0].addMoshenGUWU(0.5f);
    const std::string first = wire::print(fight(own, enemy, arena, 7)), stored = wire::print(own);
    // Another seed has to give another fight; otherwise the equal results below would prove
    // little.
    EXPECT_NE(wire::print(fight(own, enemy, arena, 8)), first);

    Side loaded;
    std::string_view text = stored;
    ASSERT_TRUE(wire::scan(text, wire::field(loaded)));
    EXPECT_EQ(wire::print(fight(loaded, enemy, arena, 7)), first);
}

// Somebody may have changed the count in the stored world.
TEST_F(Fights, TireAtOnceWhoeverHasCountlessVictories) {
    // However many the victories, the result only nears 0, and a negative count tires nobody.
    EXPECT_LT(freshness(INT32_MAX), 1e-6f);
    EXPECT_EQ(freshness(INT32_MIN), 1);
}

TEST_F(Fights, TireAlsoWhatThingsAdd) {
    Side side;
    side.fighters.resize(1);
    PVPFightAttr& fighter = side.fighters[0];
    fighter.m_attack = fighter.m_armor = 1000;
    fighter.m_specialAttr = {{4, 120}, {5, 80}};
    fighter.addFightFlag();
    const PVPFightAttr after = tired(side, 2).fighters[0];
    // What the special attributes add is tired too: 1000 and 120 make 1120, and two victories
    // leave 0.9 times 0.9 of it, about 907. For the armor it is 1080 and about 875.
    EXPECT_NEAR(after.getAttack(), 1120 * 0.81, 2);
    EXPECT_NEAR(after.getArmor(), 1080 * 0.81, 2);
}

TEST_F(Fights, AreWonByTheStrongerAndToldToBoth) {
    const Side strong = sideOf(rival(20)), weak = sideOf(rival(120));
    // Both bits of the mask have to be set; an event with only one of them doesn't count.
    const auto kills = [](const PVPFightInfo& info) {    // by the left side
        return std::ranges::count_if(info.timeline, [](const PvpTimeline& event) { return (event.flags & 0x81) == 0x81; });
    };
    const PVPFightInfo lost = fight(weak, strong, arena, 1), defended = seenByEnemy(lost);
    EXPECT_FALSE(lost.isWin);
    EXPECT_LT(kills(lost), 8);
    EXPECT_EQ(lost.enemyName, rival(20).name());
    EXPECT_EQ(lost.enemyPower, powerOf(rival(20)));
    EXPECT_TRUE(defended.isWin);
    // The defender sees himself on the left, so the eight that he killed count for him now, while
    // the same fight showed fewer than eight for the loser.
    EXPECT_EQ(kills(defended), 8);
    EXPECT_EQ(defended.ownName, strong.name);
    EXPECT_EQ(defended.ownHeroes.at(7).maxHp, strong.fighters[7].m_maxHp);

    const std::vector<PVPFightInfo> pairs = fightInPairs(strong, weak, ladder, 1);
    // Eight fighters on each side make four fights of two, so the second hero of the last fight is
    // fighter 7.
    ASSERT_EQ(pairs.size(), 4u);
    EXPECT_EQ(kills(pairs[3]), 2);
    EXPECT_EQ(pairs[3].enemyHeroes.size(), 2u);
    EXPECT_EQ(pairs[3].ownHeroes.at(1).heroId, strong.fighters[7].m_heroId);

    // A side without fighters loses, and in pairs there is no fight at all.
    EXPECT_FALSE(fight({}, weak, arena, 1).isWin);
    EXPECT_TRUE(fightInPairs({}, weak, ladder, 1).empty());
}

TEST_F(Fights, AgainstABossBeginWithWhatIsLeftOfHim) {
    // The second hero isn't in the tables and is left out, so one of the two remains.
    Side boss = sideOf("Boss", {{.heroId = 25017, .level = 50}, {.heroId = 7}});
    ASSERT_EQ(boss.fighters.size(), 1u);
    boss.fighters[0].m_maxHp = 90000000;
    boss.fighters[0].m_hp = 50000000;
    const PVPFightInfo info = fight(sideOf(rival(0)), boss, worldBoss, 3, {.killAt = 3});
    EXPECT_FALSE(info.isWin);
    EXPECT_EQ(info.enemyHeroes.at(0).curHp, 50000000u);
    EXPECT_GT(damageDealt(info), 0);
    // The damage counts from the 50 million that he had left, not from his full 90 million: if he
    // ends with 48 million, 2 million were dealt.
    EXPECT_EQ(damageDealt(info), 50000000 - info.winnerHpLeft);
}

TEST_F(Fights, CountTheGuildsBeastsOnlyWhereTheGameDoes) {
    Side own = sideOf(rival(100));
    const Side enemy = sideOf(rival(101));
    own.beastBuffs = {{BuffSpeed2, 0.5f}};
    // Sides and seed are the same, so only the kind of fight can make the difference in speed.
    EXPECT_GT(fight(own, enemy, beast, 1).ownHeroes[0].speed, fight(own, enemy, arena, 1).ownHeroes[0].speed);
}

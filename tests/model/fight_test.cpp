// Fights between line-ups, blow by blow.
#include "tests/model/Model.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/PetInfluence.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "protocol/master.h"

#include <functional>

namespace {

// Whatever isn't set here keeps its default, so a test changes only the value it is about. HP
// begins full, as m_maxHp gets the same number.
PVPFightAttr fighter(int attack, int armor, int64_t hp, float speed) {
    PVPFightAttr f;
    f.m_attack = attack;
    f.m_armor = armor;
    f.m_hp = f.m_maxHp = hp;
    f.m_speed = speed;
    f.m_hit = 0.95f;
    f.m_criticalDamageFactor = 1.5f;
    return f;
}

std::map<int, PVPFightBuff> lasting(PVPFightBuff_Type kind, float value) { return {{kind, {.kind = kind, .value = value}}}; }

struct Fights : Model {
    // We strike once; then their first action kills.
    PvpTimeline strike(const PVPFightAttr& we, const PVPFightAttr& they, std::deque<long> draws, int kind = 0) {
        // The random numbers are used up in order: whether the blow hits, the random addition,
        // whether the skill comes, then whether the blow is critical or doubled. Where the queue
        // ends before the addition, it is the smallest one, 1.
        device.draws = std::move(draws);
        std::vector<PVPFightAttr> ours{we}, theirs{they};
        // The last argument is the count of their actions at which the forced kill comes; with 1
        // the fight ends after our blow and their answer, two events.
        const PVPResult result = PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs}, kind, 1);
        EXPECT_FALSE(result.won);
        EXPECT_EQ(result.events.size(), 2u);
        // 0x80 marks a death, 0x08 a critical blow and 0x04 a skill. Bit 0x01 is missing, as it is
        // set for our own actions.
        EXPECT_EQ(result.events.back().flags, 0x8c);
        after = theirs.front();
        hpLeft = result.hpLeft;
        return result.events.front();
    }
    PVPFightAttr after;
    int hpLeft = 0;
};

}    // namespace

// 300 attack against 100 armor: 200, 1 at random, and 3 that pierce.
TEST_F(Fights, Blows) {
    // Skill 7 doubles the damage, 204 x 2 = 408. It is of rarity 4, so hero 1 of rarity 3 can't
    // use it even at a draw of 99.
    row<PvpSkillTableData>(7).rate = 2;
    row<PvpSkillTableData>(7).rarity = 4;
    row<HeroTableData>(1).rarity = 3;
    // The defender carries this skill, yet with target 2 it works on the attacker: his blow does
    // nothing and gets flag 0x20.
    row<PvpFlyUpSkillTableData>(9) = {.id = 9, .target = 2, .kind = 11};
    using F = PVPFightAttr;
    struct Case {
        const char* what;
        std::function<void(F&, F&)> change;
        std::deque<long> draws;
        int kind;
        uint32_t damage;
        int flags;
    };
    // A weight of 30 lets the skill come above a draw of 70: 71 is enough, 70 is not.
    const auto skilled = [](F& we, F&) { we.m_skillId = 7, we.m_skillRate = 2, we.m_skillWeight = 30; };
    // The opponent's 5 is taken off our 15, which leaves draws 0 to 9 critical; 204 x 1.5 = 306.
    const auto critical = [](F& we, F& they) { we.m_criticalWeight = 15, they.m_antiCriticalWeight = 5; };
    // The buff of 0.125 moves the border by 125 in a thousand: from 480 down to 355 here, and up
    // to 605 for better aim.
    const auto dodging = [](F&, F& they) { they.m_dodge = 0.5f, they.m_buffs = lasting(BuffDodge, 0.125f); };
    const auto aiming = [](F& we, F& they) { they.m_dodge = 0.5f, we.m_buffs = lasting(BuffHit, 0.125f); };
    for (const Case& c : {
             // A second strike adds a fifth, 204 x 1.2 = 244.8, cut to 244. In the special cases
             // one entry fits the hero type and counts in thousandths, so 500 makes 306 and 250
             // leaves 153; the entries with 999 belong to other types and must be left alone.
             Case{"plain", [](F&, F&) {}, {}, 0, 204, 1},
             {"lucky", [](F&, F&) {}, {0, 19}, 0, 223, 1},
             {"armor", [](F&, F& they) { they.m_armor = 500; }, {}, 0, 81, 1},
             {"piercing", [](F& we, F&) { we.m_penetration = 5000; }, {}, 0, 216, 1},
             {"critical", critical, {0, 0, 0, 9}, 0, 306, 9},
             {"not critical", critical, {0, 0, 0, 10}, 0, 204, 1},
             {"faster", [](F& we, F&) { we.m_speed = 200; }, {0, 0, 0, 25}, 0, 244, 0x11},
             {"faster, once", [](F& we, F&) { we.m_speed = 200; }, {0, 0, 0, 26}, 0, 204, 1},
             {"skill", skilled, {0, 0, 71}, 0, 408, 5},
             {"no skill", skilled, {0, 0, 70}, 0, 204, 1},
             {"a skill strikes once", [&](F& we, F& they) { skilled(we, they), we.m_speed = 200; }, {0, 0, 71, 0}, 0, 408, 5},
             {"skill first", skilled, {}, 8, 408, 5},
             {"too common a hero", [&](F& we, F& they) { skilled(we, they), we.m_heroId = 1; }, {0, 0, 99}, 0, 204, 1},
             {"hits", [](F&, F& they) { they.m_dodge = 0.5f; }, {480}, 0, 204, 1},    // 30 + 23.08 x 0.786 percent
             {"misses", [](F&, F& they) { they.m_dodge = 0.5f; }, {481}, 0, 0, 3},
             {"dodges better", dodging, {356}, 0, 0, 3},
             {"but not always", dodging, {355}, 0, 204, 1},
             {"aims better", aiming, {605}, 0, 204, 1},
             {"but misses, too", aiming, {606}, 0, 0, 3},
             {"held fast", [](F&, F& they) { they.m_flyUpSkills = {9}; }, {}, 0, 0, 0x21},
             {"poor aim", [](F& we, F& they) { we.m_hit = 0.7f, they.m_dodge = 0.1f; }, {300}, 0, 0, 3},
             {"nothing to dodge with", [](F&, F& they) { they.m_dodge = -1; }, {989}, 0, 204, 1},
             {"special attack",
              [](F& we, F& they) { they.m_heroType = 2, we.m_specialAttr = {{2, 500}, {3, 999}}; },
              {},
              0,
              306,
              1},
             {"special defence",
              [](F& we, F& they) { we.m_heroType = 1, they.m_specialAttr = {{14, 250}, {13, 999}}; },
              {},
              0,
              153,
              1},
             {"healed before",
              [](F& we, F&) { we.m_hp = 900, we.m_buffs[BuffHealByAttack] = {.kind = BuffHealByAttack, .value = 0.1f}; },
              {},
              0,
              204,
              1},
         }) {
        PVPFightAttr we = fighter(300, 100, 1000, 100), they = fighter(300, 100, 100000, 100);
        c.change(we, they);
        const PvpTimeline event = strike(we, they, c.draws, c.kind);
        EXPECT_EQ(event.damage, c.damage) << c.what;
        EXPECT_EQ(event.flags, c.flags) << c.what;
        EXPECT_EQ(hpLeft, 100000 - int(c.damage)) << c.what;
        // The text is made a std::string because two char pointers would be compared by address.
        // The 30 are a tenth of 300 attack, and they fit, since he lacks 100 HP.
        EXPECT_EQ(event.heal, c.what == std::string("healed before") ? 30u : 0u) << c.what;
    }
    EXPECT_NEAR(PVPServerInterface::maxDamageCalculate(250000), 233332.8, 0.1);
}

TEST_F(Fights, WhoHitsMayLoseOrGain) {
    PVPFightAttr we = fighter(300, 100, 1000, 100), they = fighter(300, 100, 100000, 100);
    // With 200 of 1000 HP there is room for the 102 he gains, half of the 204 he deals.
    we.m_hp = 200;
    we.m_buffs[BuffLifeSteal] = {.kind = BuffLifeSteal, .value = 0.5f};
    PvpTimeline event = strike(we, they, {});
    EXPECT_EQ(std::tuple(event.kind, event.heal, event.counterDamage), std::tuple(3, 102u, 0u));
    they.m_buffs[BuffReflect] = {.kind = BuffReflect, .value = 0.5f};
    we.m_buffs.clear();
    event = strike(we, they, {});
    EXPECT_EQ(std::tuple(event.kind, event.counterDamage), std::tuple(2, 102u));
    we.m_hp = 50;
    EXPECT_EQ(strike(we, they, {}).counterDamage, 49u);    // never kills
    // What is thrown back is held at 30 percent of full HP, so 100 HP lose 30 instead of 102. In
    // the strike before, that limit was 300, and his last point was what held.
    we.m_hp = we.m_maxHp = 100;
    EXPECT_EQ(strike(we, they, {}).counterDamage, 30u);

    they = fighter(300, 100, 10, 100);
    they.m_heroId = 150000;    // tells its HP in thousands
    // 700 attack do 600 + 1 + 7 = 608. Of 10000 HP 9392 are left, and this is told as 10 thousand,
    // not cut to 9.
    we = fighter(700, 100, 1000, 100);
    strike(we, they, {});
    EXPECT_EQ(hpLeft, 10);
}

// They are faster: after 0.2 s, and then every 0.957 s; we begin after 0.868 s.
TEST_F(Fights, DuelsFollowEachOther) {
    std::vector<PVPFightAttr> ours{fighter(300, 100, 400, 100), fighter(3000, 100, 400, 100)},
        theirs{fighter(300, 100, 500, 200), fighter(300, 100, 100, 100)};
    // Only their first blow meets the 99, which denies the second strike of the faster one. After
    // that the queue is empty and their blows do 244.
    device.draws = {0, 0, 0, 99};
    const PVPResult result = PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs});
    EXPECT_TRUE(result.won);
    struct Expected {
        int flags;
        uint32_t damage;
        int delay;
    };
    // Our first loses 204 and then 244 of his 400 HP. The next duel starts its clock anew, hence
    // delay 20 again, and 2900 + 1 + 30 = 2931 kill each opponent at one blow. Delays are
    // hundredths of a second since the event before: 0.868 - 0.2 gives 66.
    const Expected expected[] = {{0x00, 204, 20}, {0x01, 204, 66},  {0x90, 244, 28},    // their first beats our first
                                 {0x10, 244, 20}, {0x81, 2931, 66}, {0x81, 2931, 20}};
    ASSERT_EQ(result.events.size(), std::size(expected));
    for (size_t i = 0; i < std::size(expected); ++i) {
        const PvpTimeline& event = result.events[i];
        EXPECT_EQ(event.flags, expected[i].flags) << i;
        EXPECT_EQ(event.damage, expected[i].damage) << i;
        EXPECT_EQ(event.delay, expected[i].delay) << i;
    }
    EXPECT_EQ(ours[0].m_hp, 400);    // as before
    EXPECT_EQ(theirs[0].m_hp, 500);
}

// We heal as fast as they hurt us, and their HP is endless. Pets lay their skills anew with every action.
TEST_F(Fights, EveryDuelEnds) {
    row<PvpPetSkillTableData>(1) = {.id = 1, .target = 1, .kind = 23};
    PVPFightAttr we = fighter(100, 0, 1000, 100);
    we.m_buffs[BuffHealByHp] = {.kind = BuffHealByHp, .value = 1};
    we.m_petSkills = {{.skillId = 1, .level = 1}};
    std::vector<PVPFightAttr> ours{we}, theirs{fighter(100, 0, 2000000000, 100)};
    int damage = 0;
    const PVPResult result = PVPServerInterface::pvpBossFight(ours, theirs, damage);
    EXPECT_FALSE(result.won);
    // The fight is cut off at 100000 events and counts as lost. Half of them are ours, each doing
    // 100 + 1 + 1 = 102.
    EXPECT_EQ(result.events.size(), 100000u);
    EXPECT_EQ(damage, 50000 * 102);
}

// Both are as fast, and each blow takes 204.
TEST_F(Fights, OfEquallyFastOnesTheStrongerStrikesFirst) {
    row<HeroTableData>(1).rarity = 3;
    for (const bool weAreStronger : {true, false}) {
        // Speed, attack and hero are alike, so the HP alone decide who is stronger and begins.
        // Blows of 204 bring down 1000 HP in five, 2000 in ten.
        std::vector<PVPFightAttr> ours{fighter(300, 100, weAreStronger ? 2000 : 1000, 100)},
            theirs{fighter(300, 100, weAreStronger ? 1000 : 2000, 100)};
        ours.front().m_heroId = theirs.front().m_heroId = 1;
        const PVPResult result = PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs});
        EXPECT_EQ(result.events.front().flags, weAreStronger ? 1 : 0);
        EXPECT_EQ(result.won, weAreStronger);
    }
}

TEST_F(Fights, AFormationHelpsAgainstItsTypeAlone) {
    row<FormationTableData>(4) = {.id = 4, .favouredType = 2, .bonuses = {{3, 50}, {4, 100}}};
    for (const auto& [type, damage] : {std::pair{1, 204u}, {2, 306u}, {3, 204u}}) {
        std::vector<PVPFightAttr> ours{fighter(300, 100, 2000, 100)}, theirs{fighter(300, 100, 1000, 100)};
        theirs.front().m_heroType = type;
        // The upper 16 bits hold the 3 that picks the bonus, the lower ones the row 4. The bonus
        // is 50 percent, 204 x 1.5 = 306; the 100 percent under 4 isn't reached.
        const PVPResult result =
            PVPServerInterface::pvpFight({.fighters = &ours, .formation = 3 << 16 | 4}, {.fighters = &theirs});
        EXPECT_EQ(result.events.front().damage, damage) << type;
    }
}

// 399900 and 1 at random, and a hundredth of the attack pierces.
TEST_F(Fights, HugeBlowsAreDampedInAllModesButOne) {
    // Kind 6 keeps the full 399900 + 1 + 4000 = 403901, while kind 0 brings the same blow down to
    // about 267094.
    for (const auto& [kind, damage] : {std::pair{0, 267093.6}, {6, 403901.}}) {
        const PvpTimeline event = strike(fighter(400000, 100, 1000, 100), fighter(300, 100, 1000000, 100), {}, kind);
        EXPECT_NEAR(event.damage, damage, 1) << kind;
    }
}

// Each of our blows takes 600 thousandths, until their fifth action kills.
TEST_F(Fights, GreatBossesLoseTheirHpInThousandths) {
    // Armor 108 makes the blow round: 592 + 1 + 7 = 600.
    PVPFightAttr boss = fighter(1, 108, 10, 100);
    boss.m_heroId = 150000;
    std::vector<PVPFightAttr> ours{fighter(700, 0, 1000000, 100)}, bosses{boss};
    const PVPResult result = PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &bosses}, 0, 5);
    EXPECT_EQ(result.events.size(), 10u);
    EXPECT_EQ(result.events.front().damage, 600u);
    // Five blows take 3000, which are 3 of his 10 thousands. If each blow were rounded to
    // thousands by itself, the sum would be wrong.
    EXPECT_EQ(result.hpLeft, 7);
}

TEST_F(Fights, OnlyAShieldSavesFromTheForcedKill) {
    for (const bool shield : {false, true}) {
        PVPFightAttr we = fighter(1, 0, 1000, 100);
        // The shield takes 300 of the 1000, so the same blow leaves him alive and 0x80 is missing;
        // 0x0c stays.
        if (shield) we.m_buffs[BuffShield] = {.kind = BuffShield, .value = 300};
        std::vector<PVPFightAttr> ours{we}, theirs{fighter(1, 0, 100000, 100)};
        const PVPResult result = PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs}, 0, 1);
        EXPECT_EQ(result.events[1].flags, shield ? 0x0c : 0x8c);
        EXPECT_EQ(result.events[1].damage, 1000u);
    }
}

// A beast takes 30 percent of its HP; its next action kills.
TEST_F(Fights, BeastsRageOnceTheyHaveTakenEnough) {
    // harmCap is a percentage of the beast's HP: 300 of 1000. The first blow does 200 + 1 + 2 =
    // 203, so the second counts for just 97.
    row<HeroTableData>(9).harmCap = 30;
    PVPFightAttr beast = fighter(1, 0, 1000, 100), we = fighter(200, 0, 100000, 100);
    beast.m_heroId = 9;
    beast.m_heroType = 5;
    std::vector<PVPFightAttr> ours{we}, beasts{beast};
    int rage = 0;
    const PVPResult result = PVPServerInterface::pvpSSFight({.fighters = &ours}, {.fighters = &beasts}, rage);
    ASSERT_EQ(result.events.size(), 4u);    // 203, theirs, the 97 that are left, the end
    EXPECT_EQ(result.events[0].damage, 203u);
    EXPECT_EQ(result.events[2].damage, 97u);
    EXPECT_EQ(rage, 4);
    EXPECT_EQ(result.events[3].damage, 299999u);
    EXPECT_EQ(result.events[3].flags, 0x80);
    EXPECT_EQ(result.hpLeft, 700);
}

TEST_F(Fights, LineupsOfManyKindsAreStronger) {
    // Row 1 asks for four types among heroes of rarity 4 and adds half to the attack; row 2 asks
    // for one hero of type 12 and doubles it.
    row<HeroZhenRongBuffTableData>(1) = {.id = 1, .subject = 4, .pvpBonuses = {{1, 0.5}}};
    row<HeroZhenRongBuffTableData>(2) = {.id = 2, .subject = 12, .count = 1, .pvpBonuses = {{1, 1}, {3, 2}, {2, 9}}};
    std::vector<PVPFightAttr> ours;
    for (int id = 1; id <= 4; ++id) {
        row<HeroTableData>(id) = {.id = id, .rarity = 4, .heroType = id};
        ours.push_back(fighter(300, 100, 1000, 100));
        ours.back().m_heroId = id;
    }
    // ours is taken by reference, so each call sees the heroes as they were last changed. The
    // opponents are new and the draws empty, so the results can be compared.
    const auto damage = [&] {
        std::vector<PVPFightAttr> theirs{fighter(1, 100, 10000, 100)};
        device.draws.clear();
        return PVPServerInterface::pvpFight({.fighters = &ours}, {.fighters = &theirs}).events.front().damage;
    };
    EXPECT_EQ(damage(), 355u);    // 450 attack
    row<HeroTableData>(5) = {.id = 5, .rarity = 5, .heroType = 4};
    // The shown hero decides what the line-up counts; by hero 5 there would be only three types of
    // rarity 4 left.
    ours.back().m_heroId = 5, ours.back().m_showHeroId = 4;
    EXPECT_EQ(damage(), 355u) << "his better form gives him strength, but doesn't show";
    ours.back().m_heroId = 4;
    // Type 12 still counts as the fourth type, and now both rows fit. Both add to value 1, where
    // row 1 with its 0.5 comes first and isn't replaced by the 1 of row 2.
    HeroTableData::getById(4)->heroType = 12;
    EXPECT_EQ(damage(), 355u);    // still four types; the first buff of a kind stays
    // Hero 4 leaves the rarity that row 1 counts, so only row 2 is left: 500 + 1 + 6 = 507.
    HeroTableData::getById(4)->rarity = 3;
    EXPECT_EQ(damage(), 507u);    // now only the rare one counts: 600 attack
    row<HeroZhenRongBuffTableData>(3) = {.id = 3, .subject = 6, .count = 1, .pvpBonuses = {{1, 0.25}}};
    HeroTableData::getById(3)->heroType = 6;
    EXPECT_EQ(damage(), 507u) << "a god beside it takes nothing away";
}

TEST_F(Fights, TimedBuffs) {
    PVPFightAttr f = fighter(100, 100, 1000, 100), caster = fighter(1, 1, 500, 1);
    // Twice the armor is taken away, and the result stops at 0 instead of turning negative.
    f.m_buffs[BuffLessArmor] = {.kind = BuffLessArmor, .value = 2};
    EXPECT_EQ(f.getArmor(), 0);
    f.m_buffs[BuffShield] = {.kind = BuffShield, .value = 100};
    // The shield first takes 30 of its 100. Of the next 100 it takes the 70 it has left, and 30
    // reach his HP.
    f.decreaseHp(30);
    EXPECT_EQ(f.m_hp, 1000);
    f.decreaseHp(100);
    EXPECT_EQ(f.m_hp, 970);
    f.decreaseHp(-5000);
    EXPECT_EQ(f.m_hp, 1000);
    f.updateBuff(1);
    EXPECT_FALSE(f.isBuffExisted(BuffShield));

    // The moments tell which part of the skill an addBuff call lays: with 2 the hurt and the
    // attack, with 1 the purge alone. The three lists are read by the same index.
    row<PvpSkillTableData>(7) = {.id = 7,
                                 .turns = 2,
                                 .buffKinds = {BuffHurtByCasterHp, BuffAttack, BuffPurge},
                                 .buffValues = {0.1, 0.5, 1},
                                 .buffMoments = {2, 2, 1}};
    f.addBuff(7, 2, caster);
    EXPECT_EQ(f.getAttack(), 150);
    f.updateBuff(0);
    f.addBuff(7, 2, caster);    // doesn't renew
    // The first turn costs a tenth of the caster's 500 HP.
    EXPECT_EQ(f.m_hp, 950);
    f.addBuff(7, 1, caster);
    // In this second turn another 50 HP go, and the two turns are over. Had the repeated addBuff
    // begun them anew, the hurt would still be there.
    f.updateBuff(0);    // purges what is good, and lasts one turn
    EXPECT_EQ(f.getAttack(), 100);
    EXPECT_EQ(f.m_hp, 900);
    EXPECT_FALSE(f.isBuffExisted(BuffPurge) || f.isBuffExisted(BuffHurtByCasterHp));

    row<PvpSkillTableData>(8) = {.id = 8, .turns = 2, .buffKinds = {BuffAttack}, .buffMoments = {2}};
    f.addBuff(8, 2, caster);    // lists of different length
    EXPECT_EQ(f.getAttack(), 100);

    // A greater speed shortens the interval, from 1.5 at 10 to 1.336 at 100. At 5 and below the
    // answer is 0, also for zero and negative speed.
    for (auto [speed, interval] : {std::pair{100.f, 1.33636f}, {10.f, 1.5f}, {5.f, 0.f}, {0.f, 0.f}, {-5.f, 0.f}}) {
        f.m_speed = speed;
        EXPECT_NEAR(f.getAttackInterval(), interval, 1e-4) << speed;
    }
}

// Beside a quarter more of everything that he has learned by flying up, or five points.
TEST_F(Fights, EachBuffChangesItsValue) {
    PVPFightAttr plain = fighter(1000, 1000, 1000, 100);
    plain.m_criticalWeight = plain.m_skillWeight = 20;
    plain.m_flyUpAttr = {{BuffAttack, 0.25f}, {BuffArmor, 0.25f}, {BuffSpeed, 0.25f}, {BuffCritical, 5.f}, {BuffDodge, 0.25f}};
    // The buff's share adds to the 0.25 and is not multiplied with it: 1000 x (1 + 0.25 + 0.5) =
    // 1750, and 750 if it lessens. Critical and skill count in points, 20 + 5 + 10 = 35, but
    // BuffLineupSkill is a share whose 0.5 makes 50 points.
    const struct {
        double (*of)(const PVPFightAttr&);
        double before;
        std::vector<std::tuple<PVPFightBuff_Type, float, double>> after;
    } cases[] = {
        {[](const PVPFightAttr& f) { return double(f.getAttack()); },
         1250,
         {{BuffAttack, 0.5f, 1750},
          {BuffAttack2, 0.5f, 1750},
          {BuffInspired, 0.5f, 1750},
          {BuffLineupAttack, 0.5f, 1750},
          {BuffLessAttack, 0.5f, 750}}},
        {[](const PVPFightAttr& f) { return double(f.getArmor()); },
         1250,
         {{BuffArmor, 0.5f, 1750}, {BuffArmor2, 0.5f, 1750}, {BuffLessArmor, 0.5f, 750}, {BuffLinkedArmor, 0.5f, 1750}}},
        {[](const PVPFightAttr& f) { return double(f.getSpeed()); },
         125,
         {{BuffSpeed, 0.5f, 175}, {BuffSpeed2, 0.5f, 175}, {BuffLessSpeed, 0.5f, 75}}},
        {[](const PVPFightAttr& f) { return double(f.getCriticalWeight()); },
         25,
         {{BuffCritical, 10, 35}, {BuffLessCritical, 10, 15}}},
        {[](const PVPFightAttr& f) { return double(f.getSkillWeight()); },
         20,
         {{BuffSkill, 10, 30}, {BuffLessSkill, 10, 10}, {BuffLineupSkill, 0.5f, 70}, {BuffSilence, 1, 0}}},
        {[](const PVPFightAttr& f) { return double(f.getBuffHitPercent()); },
         0,
         {{BuffHit, 0.5f, 0.5}, {BuffLessHit, 0.5f, -0.5}}},
        {[](const PVPFightAttr& f) { return double(f.getBuffMissPercent()); },
         0.25,
         {{BuffDodge, 0.5f, 0.75}, {BuffLessDodge, 0.5f, -0.25}}},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.of(plain), c.before);
        for (const auto& [kind, value, expected] : c.after) {
            PVPFightAttr f = plain;
            f.m_buffs = lasting(kind, value);
            f.m_pLink = &f;    // as whoever is struck
            EXPECT_EQ(c.of(f), expected) << kind;
        }
    }
}

TEST_F(Fights, BuffsThatHealAndHurtByTheTurn) {
    // Half of his own attack is 150 and half of his full HP 500, of which the lessened healing
    // leaves 50. The other two go by the caster's numbers in the buff, half of 200 and of 400.
    for (const auto& [kind, hp] :
         {std::pair{BuffHealByAttack, 650}, {BuffHealByHp, 550}, {BuffHurtByCaster, 400}, {BuffHurtByCasterHp, 300}}) {
        PVPFightAttr f = fighter(300, 100, 1000, 100);
        f.m_hp = 500;
        f.m_buffs = lasting(BuffLessHealing, 0.9f);    // only of what goes by his HP
        f.m_buffs[kind] = {.kind = kind, .value = 0.5f, .casterBase = 200, .casterMaxHp = 400};
        f.updateBuff(0);
        EXPECT_EQ(f.m_hp, hp) << kind;
    }
    PVPFightAttr boss = fighter(1, 1, 1000, 100);    // whose HP counts in thousands
    boss.m_heroId = 150000;
    // A twentieth of 1000000 is 50000, in the boss's thousands 50.
    boss.m_buffs[BuffHurtByCasterHp] = {.kind = BuffHurtByCasterHp, .value = 0.05f, .casterMaxHp = 1000000};
    boss.updateBuff(0);
    EXPECT_EQ(boss.m_hp, 950);
}

TEST_F(Fights, WhatIsPurgedAndWhatIsCleansed) {
    const auto left = [](PVPFightBuff_Type by) {
        PVPFightAttr f;
        // Of purge and cleanse only the one under test is added; together they would hide what
        // each removes.
        for (int kind = BuffHealByAttack; kind <= BuffLineupSkill; ++kind)
            if (kind == by || (kind != BuffPurge && kind != BuffCleanse))
                f.m_buffs[kind] = {.kind = PVPFightBuff_Type(kind), .value = 1, .moment = 1};
        f.updateBuff(0);
        std::vector<int> kinds;
        for (const auto& [kind, buff] : f.m_buffs) kinds.push_back(kind);
        return kinds;
    };
    EXPECT_EQ(left(BuffPurge), (std::vector{10, 11, 12, 13, 14, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29, 30}));
    EXPECT_EQ(left(BuffCleanse),
              (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 31, 32, 33, 34}));
}

// Rank 1 of a mount takes the second value; a rank without one adds nothing.
TEST_F(Fights, MountsAndSpecialEquipment) {
    // Each rank costs 10: with 20 rankExp the second value 50 counts, with 10 the first value 5,
    // with 5 none yet, and with 30 there is no third value.
    row<ZhuanLingTableData>(0).exp = 10;
    row<ZhuanLingTableData>(1).exp = 10;
    row<ZhuanLingTableData>(2).exp = 10;
    row<FuShuXingTableData>(2) = {.id = 2, .values = {5, 50}};
    row<FuShuXingTableData>(4) = {.id = 4, .values = {5, 50}};
    struct Case {
        int attribute, rankExp, attack;
        float dodge;
    };
    // For attack the 50 are points, 300 + 50. For dodge they are a percentage of what he has, 0.5
    // x 1.5 = 0.75.
    for (const Case& c :
         {Case{2, 20, 350, 0.5f}, {4, 20, 300, 0.75f}, {2, 10, 305, 0.5f}, {2, 5, 300, 0.5f}, {2, 30, 300, 0.5f}}) {
        PVPFightAttr f = fighter(300, 100, 1000, 100);
        f.m_dodge = 0.5f;
        f.addFightFlagAddition(&add<Flag>({.itemId = 5, .mountRankExp = c.rankExp, .mountAttribute = c.attribute}));
        EXPECT_EQ(f.m_attack, c.attack) << c.attribute << ' ' << c.rankExp;
        EXPECT_EQ(f.m_dodge, c.dodge) << c.attribute << ' ' << c.rankExp;
    }

    for (int id = 1; id <= 10; ++id) row<FuShuXingTableData>(id) = {.id = id, .values = {0, 50}};
    Flag& mount = add<Flag>({.itemId = 5, .mountRankExp = 20});
    const auto with = [&](int attribute) {
        PVPFightAttr f = fighter(300, 100, 1000, 100);
        f.m_hit = f.m_dodge = 0.5f;
        f.m_skillWeight = f.m_criticalWeight = 20;
        mount.info.mountAttribute = attribute;
        f.addFightFlagAddition(&mount);
        return f;
    };
    EXPECT_EQ(with(1).m_hp, 1050);
    EXPECT_EQ(with(3).m_hit, 0.75f);
    EXPECT_EQ(with(5).m_skillWeight, 30);
    EXPECT_EQ(with(8).m_criticalWeight, 30);
    EXPECT_EQ(with(9).m_speed, 150);
    EXPECT_EQ(with(10).m_armor, 150);

    // What its kind gives needs no rank: a share of his own, but points of speed.
    using Four = std::array<int64_t, 4>;
    for (const auto& [type, value, expected] : {std::tuple{1, 0.25f, Four{300, 100, 1250, 100}},
                                                {2, 0.25f, Four{375, 100, 1000, 100}},
                                                {9, 25.f, Four{300, 100, 1000, 125}},
                                                {10, 0.25f, Four{300, 125, 1000, 100}}}) {
        // No mountRankExp is given, so nothing but the row's own value can change him. 0.25 gives
        // 1250, 375 or 125; for speed 25 are points, 100 + 25.
        row<FlagTableData>(6) = {.id = 6, .type = type, .value = value};
        PVPFightAttr f = fighter(300, 100, 1000, 100);
        f.addFightFlagAddition(&add<Flag>({.itemId = 6}));
        EXPECT_EQ((Four{f.m_attack, f.m_armor, f.m_hp, int64_t(f.m_speed)}), expected) << type;
    }

    PVPFightAttr f = fighter(30000, 100, 1000, 100);    // thousandths; the first product doesn't fit 32 bits
    // 30000 x 100000 is 3 billion, beyond 32 bits with a sign. Divided by 1000 and added to the
    // 30000 it gives 3030000. Speed gains 5.5, of which 5 count, and the 25 for skill give 2.
    f.initDuoBaoBuff({{4, 100000}, {6, 55}, {7, 250}, {8, 60}, {9, 50}, {10, 25}});
    // Both lists add up for kind 7: 250 + 50 thousandths turn 1000 HP into 1300, the full HP along
    // with the present ones.
    f.addZhanQiBuff({{7, 50}});
    f.addFightFlag();
    EXPECT_EQ(f.getAttack(), 3030000);
    EXPECT_EQ(f.getSpeed(), 105);
    EXPECT_EQ(std::pair(f.m_hp, f.m_maxHp), std::pair(int64_t(1300), int64_t(1300)));
    EXPECT_FLOAT_EQ(f.getHitPercent(), 0.95f + 0.06f);
    EXPECT_FLOAT_EQ(f.getMissPercent(), f.m_dodge + 0.05f);
    EXPECT_EQ(f.getSkillWeight(), 2);
}

// What he owns counts in units of its own, and in an order of its own.
TEST_F(Fights, BonusesForEachKindOfValue) {
    using Values = std::array<float, 5>;    // critical, dodge, hit, skill, critical damage
    const auto added = [](const std::function<void(PVPFightAttr&)>& add) {
        PVPFightAttr f;
        add(f);
        return Values{f.m_criticalWeight, f.m_dodge, f.m_hit, f.m_skillWeight, f.m_criticalDamageFactor};
    };
    // Equipment counts 50 as 50 points or as 0.5, books as a tenth of that. Suits number the kinds
    // otherwise: their 5 is skill and their 6 dodge. Kinds 3 and 9 touch none of the five values.
    const struct {
        int kind;
        Values ofBooks, ofEquipment, ofSuits;
    } cases[] = {{3, {}, {}, {}},
                 {4, {5}, {50}, {50}},
                 {5, {0, 0.05f}, {0, 0.5f}, {0, 0, 0, 50}},
                 {6, {0, 0, 0.05f}, {0, 0, 0.5f}, {0, 50}},
                 {7, {0, 0, 0, 5}, {0, 0, 0, 50}, {0, 0, 50}},
                 {8, {}, {}, {0, 0, 0, 0, 50}},
                 {9, {}, {}, {}}};
    for (const auto& c : cases) {
        EXPECT_EQ(added([&](PVPFightAttr& f) { f.addDoubleDutchAddition(PropertyType(c.kind), 50); }), c.ofBooks) << c.kind;
        EXPECT_EQ(added([&](PVPFightAttr& f) { f.addZhuangBeiSpecial(PropertyType(c.kind), 50); }), c.ofEquipment) << c.kind;
        EXPECT_EQ(added([&](PVPFightAttr& f) { f.addSuitAddition({{c.kind, 50}}); }), c.ofSuits) << c.kind;
    }
}

// Each gives 1 of the first kind, 2 of the second and so on, on top of what he has.
TEST_F(Fights, TreasuresStatuesAndArtifactsAddToEachValue) {
    PVPFightAttr f = fighter(100, 100, 100, 100);
    f.m_hit = 0;
    // Kinds 0 to 8 need refining 3, the last one 4. So a refining of 2 adds nothing, and 3 adds
    // all but the last.
    for (int kind = 0; kind < 10; ++kind)
        row<TreasureAdditionTableData>(5).additions.push_back({kind == 9 ? 4 : 3, kind, kind + 1.f});
    f.addTreasureAddition(5, 2);
    EXPECT_EQ(f.m_attack, 100);
    f.addTreasureAddition(5, 3);
    EXPECT_EQ(std::tuple(f.m_attack, f.m_armor, f.m_maxHp, f.m_speed), std::tuple(101, 102, 103, 104.f));
    EXPECT_EQ(std::tuple(f.m_criticalWeight, f.m_dodge, f.m_hit, f.m_skillWeight), std::tuple(5.f, 6.f, 7.f, 8.f));
    EXPECT_EQ(std::pair(f.m_penetration, f.m_penetrationResist), std::pair(9, 0)) << "the last needs more refining";

    std::vector<MasterShenXiangInfo> statues;
    for (int kind = 0; kind < 8; ++kind) {
        // Of the entries that fit only the first counts for each statue, or the 1000 would show in
        // the attack.
        row<MasterShenXiangAdditionTableData>(kind + 1).specials = {{true, 0, kind, kind + 1.f}, {true, 0, 0, 1000}};
        statues.push_back({.id = kind + 1, .open = true});
    }
    row<MasterShenXiangAdditionTableData>(9).specials = {{false, 1, 0, 1000}};    // for one that has grown
    statues.push_back({.id = 9, .open = true});
    statues.push_back({.id = 1, .open = false});
    f.addMasterShenXiangAddition(statues);
    EXPECT_EQ(std::tuple(f.m_attack, f.m_armor, f.m_maxHp, f.m_speed), std::tuple(102, 104, 106, 108.f));
    // Statues number the values differently from treasures: kind 5 is skill here, 6 dodge and 7
    // hit. The last two count in hundredths, 6 + 0.07 and 7 + 0.08.
    EXPECT_EQ(std::tuple(f.m_criticalWeight, f.m_skillWeight), std::tuple(10.f, 14.f));
    EXPECT_FLOAT_EQ(f.m_dodge, 6.07f);
    EXPECT_FLOAT_EQ(f.m_hit, 7.08f);

    row<ShenQiLevelTableData>(2) = {.id = 2, .hp = 10, .attack = 20, .armor = 30, .speed = 40};
    row<ShenQiJingLianTableData>(1) = {.id = 1, .hp = 1.5f, .attack = 2, .armor = 2.5f, .speed = 3};
    f.addShenQiAddtion(2, 1);
    // Each base value is multiplied by its refining factor and added to what is there: HP 106 + 10
    // x 1.5 = 121, attack 102 + 20 x 2 = 142, armor 104 + 30 x 2.5 = 179, speed 108 + 40 x 3 =
    // 228.
    EXPECT_EQ(std::tuple(f.m_maxHp, f.m_attack, f.m_armor, f.m_speed), std::tuple(121, 142, 179, 228.f));
}

TEST_F(Fights, AWeaponsAwakeningAndForgingCountInHisPower) {
    row<ShenBingJueXingTableData>(1) = {.id = 1, .weaponId = 400, .level = 2, .fightPoint = 70};
    row<ShenBingForgingTableData>(1) = {.id = 1, .weaponId = 400, .stage = 1, .fightPoint = 7};
    PVPFightAttr f;
    f.shenBingBuffAddFightPoint(add<ShenBing>({.itemId = 400, .jueXingLevel = 2, .forgingStage = 1}));
    EXPECT_EQ(f.m_extraFightPoint, 77);
}

TEST_F(Fights, AForgedWeaponTakesHalfOfAllDamageAtMost) {
    // The row's 0.75 is held at 0.5. Then 204 x 0.5 = 102 get through; at 0.25 it is 153.
    for (const auto& [reduction, kept] : {std::pair{0.25f, 0.25f}, {0.75f, 0.5f}, {0.f, 0.f}}) {
        row<ShenBingForgingTableData>(1) = {.id = 1, .weaponId = 400, .stage = 1, .damageReduction = reduction};
        PVPFightAttr we = fighter(300, 100, 1000, 100), they = fighter(300, 100, 100000, 100);
        they.setHurtDiscountAttr(add<ShenBing>({.itemId = 400, .forgingStage = 1}));
        EXPECT_EQ(they.m_hurtDiscount, kept);
        strike(we, they, {});
        EXPECT_EQ(hpLeft, 100000 - int(204 * (1 - kept)));
    }
}

// At 100 points a beast of the guild has a star that adds 25 percent of attack, 50 of armor or 75 of speed.
TEST_F(Fights, TheGuildsBeastsStrengthenAllMembers) {
    for (const auto& [kind, buff] : {std::pair{0, 0}, {1, 1}, {2, 3}})
        row<SSTableData>(kind + 1) = {.kind = kind, .buffKind = buff};
    row<SSStarTableData>(1) = {.id = 1, .factors = {1, 1, 1, 1}};
    // factors is read by buffKind, not by the beast's number: speed is kind 3 there and takes
    // 1.75. The 9 at index 2 would betray a mix-up.
    row<SSStarTableData>(2) = {.id = 2, .exp = 100, .factors = {1.25f, 1.5f, 9, 1.75f}};
    using Buffs = std::map<int, float>;
    // The bonus is the factor less 1. With 99 points the second star isn't reached, so armor gets
    // 0 but still has its entry; 500 are past the last star and keep it.
    EXPECT_EQ(RoleAssist::getSSBuffMap({100, 99, 500}), (Buffs{{BuffAttack2, 0.25f}, {BuffArmor2, 0.f}, {BuffSpeed2, 0.75f}}));
    PVPFightAttr f = fighter(1000, 1000, 1000, 100);
    f.addSS(RoleAssist::getSSBuffMap({100, 100, 100}));
    EXPECT_EQ(std::tuple(f.getAttack(), f.getArmor(), f.getSpeed()), std::tuple(1250, 1500, 175.f));
}

TEST_F(Fights, BeastsAndBosses) {
    // Both rows are of kind 2, but only row 2 has a hero at index 1. So the first number of
    // initSS() is the row, the second the place in its list, and place 2 is past the end.
    row<SSTableData>(1) = {.kind = 2, .heroes = {8}};
    row<SSTableData>(2) = {.kind = 2, .heroes = {8, 9}};
    row<HeroTableData>(9) = {.id = 9, .baseAttack = 100, .baseArmor = 51, .baseHp = 1000, .baseSpeed = 20.6f, .penetration = 5};
    row<SSNanDuTableData>(3).percent = 150;
    PVPFightAttr beast;
    EXPECT_TRUE(beast.initSS(2, 1, 3));
    // 101 x 1.5 = 151.5 is cut to 151 and 1501.5 to 1501. Penetration isn't taken over from the
    // hero.
    EXPECT_EQ(std::tuple(beast.m_attack, beast.m_armor, beast.m_hp, beast.m_speed, beast.m_penetration),
              std::tuple(151, 78, 1501, 32.f, 0));    // each has 1 for its star, then half as much again
    EXPECT_FALSE(beast.initSS(2, 2, 3));

    PVPFightAttr boss;
    EXPECT_FALSE(boss.initHeroStory(10, 7, 900, 800, 0.5f, 0.25f));
    const std::pair<const char*, const char*> settings[] = {{"herostory_hp_factor", "1"},
                                                            {"herostory_attack_factor", "10"},
                                                            {"herostory_armor_factor", "5"},
                                                            {"herostory_attack_speed_factor", "0.5"}};
    // Name and value go to the same row, so id grows only in the second line.
    for (int id = 1; auto [name, value] : settings) {
        row<ConfigIntTableData>(id).name = name;
        row<ConfigIntTableData>(id++).value = value;
    }
    // Levels 10 and 7 are just 3 apart, so this row no longer applies, and its 999 would show.
    row<HeroStoryFightFactorTableData>(3).attack = 999;    // for levels less than 3 apart
    row<HeroStoryFightFactorTableData>(8).attack = 4.5f;
    EXPECT_TRUE(boss.initHeroStory(10, 7, 900, 800, 0.5f, 0.25f));
    EXPECT_EQ(std::tuple(boss.m_attack, boss.m_armor, boss.m_speed, boss.m_hp, boss.m_maxHp),
              std::tuple(179, 87, 8.75f, 800, 900));
}

TEST_F(Fights, EveryFifthAwakeningOfAWeaponCountsAndTheLast) {
    row<ShenBingTableData>(400);
    // Level n adds the bit 1 << n, so each sum tells exactly which levels went in. Level 10 is
    // both a fifth and the last and counts once; at 4 only the last counts.
    for (int level = 1; level <= 15; ++level)
        row<ShenBingJueXingTableData>(level) = {.id = level, .weaponId = 400, .level = level, .buffs = {{12, float(1 << level)}}};
    for (auto [level, sum] : {std::pair{12, 1 << 5 | 1 << 10 | 1 << 12}, {10, 1 << 5 | 1 << 10}, {4, 1 << 4}}) {
        PVPFightAttr f;
        f.addShenBingBuff(add<ShenBing>({.itemId = 400, .jueXingLevel = level}));
        EXPECT_EQ(f.m_specialAttr[12], sum) << level;
    }
}

TEST_F(Fights, PetsChangeTheNumbersOfAHit) {
    // Writes the table row first and then returns a buff that holds what getById() gives for it;
    // in the other order there would be no row to find.
    const auto skill = [](int id, int kind, std::array<int, 8> parameters) {
        row<PvpPetSkillTableData>(id) = {.id = id, .target = 1, .kind = kind, .duration = 1, .parameters = parameters};
        return PVPPetBuff{{.skillId = id, .level = 2}, PvpPetSkillTableData::getById(id)};
    };
    PVPFightAttr owner = fighter(1000, 1000, 1000, 100), other = owner;
    skill(1, 23, {6, 0, 20, 5, 9, 0, 3, 1});
    skill(2, 19, {50, 10, 0, 0, 20, 50});
    PvpTimeline event;
    // Skill 4711 has no row and is passed over. The first skill 1 counts, and skill 2 of kind 19
    // ends the list before the second skill 1.
    owner.m_petSkills = {{.skillId = 4711}, {.skillId = 1, .level = 2}, {.skillId = 2, .level = 2}, {.skillId = 1, .level = 2}};
    owner.addPetBuff(other, 0, event);
    EXPECT_EQ(owner.m_petBuffs.size(), 1u);
    EXPECT_EQ(owner.m_petBuffs[23].size(), 1u);    // a skill of another kind ends the list

    owner.m_petBuffs[19] = {
        skill(2, 19, {50, 10, 0, 0, 20, 50})};    // with less than 60 percent of its HP 40 percent more attack
    owner.m_petBuffs[20] = {skill(3, 20, {4, 0, 10, 0, 1, 0, 20, 0})};
    owner.m_petBuffs[26] = {skill(4, 26, {0, 0, 10, 0, 1})};
    owner.m_petBuffs[27] = {skill(5, 27, {0, 0, 10, 0, 0})};
    struct Case {
        int64_t hp;
        int attack, armor, penetration;
    };
    // HP 600 of 1000 are exactly 60 percent and not less, so the added attack comes only at 599:
    // 1100 x 1.4 = 1540. Penetration is up and armor down already at 600.
    for (const Case& c : {Case{1000, 1100, 1080, 1000}, {600, 1100, 900, 1100}, {599, 1540, 900, 1100}}) {
        BlowValues values{.attack = 1000, .armor = 1000, .penetration = 1000};
        owner.m_hp = c.hp;
        petInfluenceMeiYing(owner, values);
        petInfluenceBaGua(owner, other, values);
        petInfluenceAttrInPvpFight(owner, values);
        petInfluenceBaseAttrInPvpFight(owner, 1, values);
        petInfluenceBaseAttrInPvpFight(owner, -1, values);
        EXPECT_EQ(std::tuple(values.attack, values.armor, values.penetration), std::tuple(c.attack, c.armor, c.penetration))
            << c.hp;
        EXPECT_EQ(std::pair(values.dodge, values.critical), std::pair(0.03f, 0.5f));
    }
}

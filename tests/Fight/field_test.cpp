// What walks, shoots and is hit. No waves come here: each test sends its own enemies, made of its own rows.
#include "tests/Fight/Fighting.h"

#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/Field/Skill.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"

namespace {

using enum BuffType;
using play::wait;
using stage::Node;
using stage::Point;

// Julu's road comes from the right, 906 high, and turns down at 150. Slot 2 stands at 420, 781.
struct Field : Fighting {
    // The expected numbers below lean on these: at pace 50 an enemy walks 5 in a tenth of a
    // second, and a blow of 100 costs a tenth of his health.
    static constexpr int soldier = 1, horse = 20, pace = 50, health = 1000, slot = 2;

    // The heroes are lined up before the battle is entered and placed after it. The warrior stays
    // off the field here; `arm` can put him on the slot later.
    Field() {
        lineUp({archer, warrior});
        play::enterBattle(2, 2);
        place({{slot, archer}});
    }
    // The tower rests, unless it shall shoot.
    static void begin(bool shoots = false) {
        // The fight has to run before its waves are stopped. From then on the enemies on the field
        // are those that a test sends, so `back()` and a comparison of the whole list mean
        // something.
        start();
        static_cast<GateLv*>(battle().getChildByTag(FightTag::waves))->stop();
        battle().strengthened = false;
        tower().setVisible(shoots);
    }
    static Tower& tower() { return *battle().getTower(slot); }

    // Overwrites `id` and `type`, so callers fill in the other fields. Buffs, enemies and skills
    // draw their ids from the same counter, which starts at 990001 in each test.
    int buff(BuffType type, BuffTableData values) {
        values.id = ++lastId;
        values.type = int(type);
        row<BuffTableData>(values.id) = values;
        return values.id;
    }
    // Returns the row itself, so a test can still change it, as with `barnLoss` or the
    // resistances. Do that before `send`.
    NPCTableData& npc(int buffId = 0, Ability ability = Ability::None) {
        NPCTableData& made = row<NPCTableData>(++lastId, soldier);
        made.hp = health, made.moveSpeed = pace, made.buffId = buffId, made.ability = int(ability);
        return made;
    }
    // Takes both the buff and the ability.
    NPCTableData& rider() { return npc(buff(Mount, {.param = horse, .threshold = 33}), Ability::Mounted); }
    // Hits at once, and for the attack that it is given.
    SkillTableData& skill(TargetKind kind) {
        // One pulse by default. Duration over interval gives the number: a `damageDuration` of 3
        // at an interval of 1 makes three pulses, a second apart.
        SkillTableData& made = row<SkillTableData>(++lastId);
        made.targetKind = int(kind);
        made.damageFactor = made.damageInterval = 1;
        made.damageDuration = 1, made.radius = 100, made.maxTargets = 9;
        return made;
    }

    // He has walked so far already.
    static Ref<Enemy> send(const NPCTableData& who, float way = 0) {
        const Ref<Enemy> enemy = battle().release({.enemyId = who.id, .pathId = 1});
        play::nextFrame();
        play::nextFrame();
        // `leap` takes seconds, not distance: a way of 400 is 400 / 50 = 8 seconds of walking.
        // This holds as long as the row keeps `moveSpeed` at `pace`.
        enemy->ai().leap(way / pace);
        return enemy;
    }
    // The attack is set before the cast, since the damage is reckoned from it. The wait at the end
    // lets a first pulse land, so tests can read the loss straight away; it also counts in their
    // timing.
    static void cast(Skill* blow, Enemy& at, int attack = 100) {
        blow->attr.attack = attack;
        blow->SetSkillTarget(blow->targetKind(), blow->targetKind() == TargetKind::Point ? at.getPosition() : Point{}, &at);
        blow->Cast({});
        wait(0.1f);
    }
    // Makes a new skill from the row for every cast, so a change to the row between two casts
    // shows in the second.
    static void cast(const SkillTableData& blow, Enemy& at, int attack = 100) { cast(Skill::create(blow.id), at, attack); }
    // Null if the enemy refuses the buff, which the tests on immunity and on weaker slows rely on.
    static Buff* put(int buffId, Enemy& on, int value = 0) { return Buff::createBuff(buffId, value, on, true); }

    // As he is seen to walk, in shares of his pace.
    static float speedOf(const Enemy& enemy) {
        // Measuring moves the whole field on by 0.1 seconds, so it counts in the timing of a test.
        // The distance is taken in a straight line, so he mustn't pass a corner meanwhile. Walking
        // 2 of the possible 5 gives 0.4; the rounding to hundredths makes exact comparison
        // possible.
        const Point from = enemy.getPosition();
        stage::director().step(0.1f);
        return std::round(length(enemy.getPosition() - from) / (0.1f * pace) * 100) / 100;
    }
    // Counts from `health`, not from `maxHp`, so it fits those whose hit points start at 1000.
    static int lost(const Ref<Enemy>& enemy) { return health - enemy->attr.hp; }

    int lastId = 990000;
};

// ================================================================ Enemies

TEST_F(Field, AnEnemyTurnsWithTheRoadAndTakesGrainAtItsEnd) {
    begin();
    NPCTableData& thief = npc();
    // The barn holds 10 at the start, so 7 are left once he is through.
    thief.barnLoss = 3;
    // 400 on the way is still before the corner. The 4 seconds below add 200, and at 600 he is
    // past it, walking down at exactly 150.
    const Ref<Enemy> enemy = send(thief, 400);
    EXPECT_EQ(enemy->avatar()->getDirection(), Direction::Left);
    EXPECT_TRUE(enemy->avatar()->isFlipX());
    wait(4);
    EXPECT_EQ(enemy->getPositionX(), 150);
    EXPECT_EQ(enemy->avatar()->getDirection(), Direction::Down);
    EXPECT_FALSE(enemy->avatar()->isFlipX());

    const auto visible = [](int tag) { return battle().getChildByTag(tag)->isVisible(); };
    EXPECT_FALSE(visible(FightTag::lordsCry));
    // Sets him 100 before the end, which is 2 seconds of walking. After 0.6 of them he is near
    // enough for the cry, and the remaining 1.4 fit into the 2 that are allowed below.
    enemy->ai().leap((enemy->ai().pathLength() - enemy->ai().walked() - 100) / pace);
    wait(0.6f);
    EXPECT_TRUE(visible(FightTag::lordsCry));
    EXPECT_TRUE(comes([&] { return !enemy->getParent(); }, 2));
    EXPECT_EQ(battle().grain(), 7);
    EXPECT_FALSE(visible(FightTag::lord));    // in the scuffle
    wait(2);
    EXPECT_TRUE(visible(FightTag::lord) && !visible(FightTag::lordsCry));
}

TEST_F(Field, AStallLetsNobodyLeapPastTheTowers) {
    begin();
    const Ref<Enemy> enemy = send(npc());
    const float before = enemy->getPositionX();
    // A single frame of 8 seconds moves him by 5, as if it had lasted 0.1, and not by 400.
    stage::director().step(8);
    EXPECT_NEAR(before - enemy->getPositionX(), 0.1f * pace, 0.01f);
}

TEST_F(Field, HorseAndRiderFallTogetherAndGoOnce) {
    begin();
    const Ref<Enemy> enemy = send(rider(), 200), other = send(npc());
    // Twice his health, yet his hit points must stop at 0, and the 5 that follow must not bring
    // him back to life.
    enemy->changeHp(-2 * health);
    enemy->changeHp(5);
    int fallen = 0;
    // Horse and rider are separate figures among his children, so both have to show the death
    // animation.
    for (const Ref<Node>& child : enemy->getChildren())
        if (const auto* figure = dynamic_cast<GameObjAvatar*>(child.get())) fallen += figure->animType == AnimateType::Dead;
    EXPECT_EQ(fallen, 2);
    EXPECT_EQ(enemy->attr.hp, 0);
    EXPECT_EQ(speedOf(*enemy), 0);
    EXPECT_TRUE(comes([&] { return !enemy->getParent(); }, 4));
    EXPECT_EQ(enemy->avatar()->getOpacity(), 0);
    // The list must lose him and nobody else. The local `Ref` keeps him readable after he has left
    // the field.
    EXPECT_EQ(battle().enemies(), std::vector{other});
}

TEST_F(Field, OneWhoSplitsLeavesAnHeirWhereHeFell) {
    begin();
    const int imp = npc().id;
    // The heir's id travels in `threshold`, a float. That is exact here, since a float holds every
    // whole number up to 16,777,216.
    const Ref<Enemy> parent = send(npc(buff(Inert, {.threshold = float(imp)}), Ability::Splits), 600);
    parent->changeHp(-health);
    const Ref<Enemy> heir = battle().enemies().back();
    EXPECT_EQ(heir->npcId(), imp);
    EXPECT_EQ(heir->getPosition(), parent->getPosition());
    EXPECT_NEAR(heir->asTarget().wayLeft, parent->asTarget().wayLeft, 3);
}

TEST_F(Field, TheWoundedRageOrRaiseAShieldBelowTheirThreshold) {
    begin();
    // The threshold is a share of full health, and he has to be below it. At 500 of 1000 nothing
    // happens yet; at 499 his pace doubles.
    const Ref<Enemy> raging = send(npc(buff(Rage, {.param = 2, .threshold = 0.5f})));
    // He too stands at exactly half, so the first blow of 100 still costs him all of it and takes
    // him below. The next is cut by 0.75 to 25. The magical one goes by `param`, here 0, and costs
    // the full 100 again.
    const Ref<Enemy> armoured = send(npc(buff(Armour, {.amount = 0.75f, .param = 0, .threshold = 0.5f})));
    for (Enemy* enemy : {raging.get(), armoured.get()}) enemy->changeHp(-health / 2);
    EXPECT_EQ(speedOf(*raging), 1);
    raging->changeHp(-1);
    EXPECT_EQ(speedOf(*raging), 2);
    // `speedPercent` is what a slow leaves, not what it takes away: 2 * 0.4 = 0.8.
    put(buff(Slow, {.interval = 9000, .ticks = 1, .speedPercent = 40}), *raging);
    EXPECT_EQ(speedOf(*raging), 0.8f);

    SkillTableData& blow = skill(TargetKind::Enemy);
    cast(blow, *armoured);
    EXPECT_EQ(lost(armoured), 600);
    cast(blow, *armoured);
    EXPECT_EQ(lost(armoured), 625);
    blow.damageKind = int(DamageKind::Magical);
    cast(blow, *armoured);
    EXPECT_EQ(lost(armoured), 725);
}

TEST_F(Field, ATeleportFollowsTheRoadOnceAndNeverToItsEnd) {
    begin();
    const NPCTableData& sorcerer = npc(buff(Teleport, {.param = 200, .threshold = 0.9f}));
    // The first is carried from 450 to 650, across the corner. The second stands 60 before the
    // end, so a full 200 would take him through it; he has to land short of it and walk the rest.
    const Ref<Enemy> early = send(sorcerer, 450), late = send(sorcerer, early->ai().pathLength() - 60);
    const float left = early->asTarget().wayLeft;
    // 800 of 1000 is below the threshold of 0.9, so both set off, and stand still while it lasts.
    for (Enemy* enemy : {early.get(), late.get()}) enemy->changeHp(-200);
    EXPECT_EQ(speedOf(*early), 0);
    wait(1.2f);
    EXPECT_FALSE(early->isVisible());
    EXPECT_EQ(early->getPositionX(), 150);    // round the corner
    EXPECT_NEAR(left - early->asTarget().wayLeft, 200, 3);
    EXPECT_EQ(battle().grain(), 10);
    wait(0.7f);
    // Still below the threshold, but it has been used up: he stays visible and keeps walking.
    early->changeHp(-200);
    EXPECT_TRUE(early->isVisible());
    EXPECT_EQ(speedOf(*early), 1);
    // The late one has arrived on foot by now and taken 1.
    EXPECT_EQ(battle().grain(), 9);
}

TEST_F(Field, TheUntouchableShakesOffAllAndTakesNothingForAWhile) {
    begin();
    const Ref<Enemy> monk = send(npc(buff(Flash, {.param = 2, .threshold = 0.5f})));
    const int slow = buff(Slow, {.interval = 9000, .ticks = 1, .speedPercent = 50});
    put(slow, *monk);
    // 400 left is below half, which starts the 2 seconds. The 100 that follow at once are lost on
    // him, so the loss stays at 600.
    monk->changeHp(-600);
    monk->changeHp(-100);
    EXPECT_FALSE(put(slow, *monk));
    EXPECT_EQ(speedOf(*monk), 1);
    EXPECT_EQ(lost(monk), 600);
    EXPECT_TRUE(battle().getEnemyInCircle(monk->getPosition(), 50).empty());
    wait(2);
    // The time is over, since `speedOf` has added 0.1 to the 2 seconds. Both hits count, which
    // shows that it doesn't start a second time although he is still below half.
    monk->changeHp(-100);
    monk->changeHp(-100);
    EXPECT_EQ(lost(monk), 800);
}

TEST_F(Field, ASneakHidesAgainAndAgain) {
    begin();
    // Hidden for `interval`, 1 second, and again every `param`, 3 seconds: from 0 to 1 and from 3
    // to 4.
    const Ref<Enemy> sneak = send(npc(buff(Stealth, {.interval = 1000, .ticks = 1, .param = 3}), Ability::BuffsHimself));
    std::string seen;
    for (int second = 0; second < 5; ++second, wait(0.5f)) {
        // Half a second before and half after each look puts the looks at 0.5, 1.5 and so on, in
        // the middle of a second, so a frame more or less doesn't change the result.
        wait(0.5f);
        seen += sneak->asTarget().stealthed ? 'h' : '-';
        EXPECT_EQ(sneak->getOpacity(), seen.back() == 'h' ? 150 : 255);
    }
    EXPECT_EQ(seen, "h--h-");
}

// ================================================================ Buffs

TEST_F(Field, SlowsMultiplyAndAStunOutweighsThem) {
    begin();
    const Ref<Enemy> enemy = send(npc());
    put(buff(SpeedFactor, {.interval = 9000, .ticks = 1, .param = 0.8f}), *enemy);
    // Two ticks of 1000 ms are 2 seconds. With the factor, 0.8 * 0.5 = 0.4 of his pace is left.
    put(buff(Slow, {.level = 2, .interval = 1000, .ticks = 2, .speedPercent = 50}), *enemy);
    EXPECT_EQ(speedOf(*enemy), 0.4f);
    // Refused for its lower level, although it would slow him more and for longer.
    EXPECT_FALSE(put(buff(Slow, {.level = 1, .interval = 9000, .ticks = 1, .speedPercent = 10}), *enemy));
    wait(1.5f);
    // At about 1.6 seconds the slow starts anew for 3, so it ends near 4.6, but it stays at 50
    // percent. The look at 3.2 therefore still finds 0.4, past the first end at 2, and the one at
    // 4.8 finds 0.8.
    put(buff(Slow, {.level = 2, .interval = 1000, .ticks = 3, .speedPercent = 10}), *enemy);    // only its time counts
    const int stun = buff(Stun, {.interval = 1000, .ticks = 1});
    put(stun, *enemy);
    EXPECT_EQ(speedOf(*enemy), 0);
    EXPECT_EQ(enemy->getBuffID(), stun);
    wait(1.5f);
    EXPECT_EQ(speedOf(*enemy), 0.4f);
    wait(1.5f);
    EXPECT_EQ(speedOf(*enemy), 0.8f);

    // Its one tick is over after 0.1 seconds, well before the stun is tried again.
    put(buff(StunImmunity, {.interval = 100, .ticks = 1, .param = 1}), *enemy);
    wait(0.3f);
    EXPECT_FALSE(put(stun, *enemy));    // immunity stays
}

TEST_F(Field, HasteAddsToWhatASlowLeaves) {
    begin();
    const Ref<Enemy> enemy = send(npc());
    put(buff(Slow, {.interval = 9000, .ticks = 1, .speedPercent = 50}), *enemy);
    // Added, not multiplied: 0.5 + 0.8 = 1.3, where a product would give 0.5 * 1.8 = 0.9.
    put(buff(Haste, {.interval = 500, .ticks = 1, .speedPercent = 80}), *enemy);
    EXPECT_EQ(speedOf(*enemy), 1.3f);
    wait(0.6f);
    EXPECT_EQ(speedOf(*enemy), 0.5f);
}

TEST_F(Field, WeakenedResistanceComesBack) {
    begin();
    NPCTableData& warded = npc();
    // Halves and their products are exact as floats, so the pairs can be compared for equality.
    warded.resistance0 = warded.resistance1 = 0.5f;
    const Ref<Enemy> enemy = send(warded);
    const auto resistances = [&] { return std::pair(enemy->attr.resist0, enemy->attr.resist1); };
    put(buff(MagicResistance, {.interval = 2000, .ticks = 1, .amount = 1}), *enemy);
    EXPECT_EQ(resistances(), std::pair(0.5f, 0.25f));    // the base counts twice
    // What is left is multiplied by the base and by `param`: 0.5 * 0.5 * 0.5 = 0.125, and 0.25 *
    // 0.5 * 0.5 = 0.0625.
    put(buff(Resistances, {.interval = 1000, .ticks = 1, .param = 0.5f}), *enemy);
    EXPECT_EQ(resistances(), std::pair(0.125f, 0.0625f));
    // Past the end of both buffs, which run out a second apart. Neither may leave a remainder
    // behind.
    wait(2.2f);
    EXPECT_EQ(resistances(), std::pair(0.5f, 0.5f));
}

TEST_F(Field, FireBurnsAShareOfItsHitAndMayKill) {
    begin();
    SkillTableData& torch = skill(TargetKind::Enemy);
    // A tick takes 30 percent of the hit, rounded down: 30 of 101, three times. The hit of 900
    // leaves 100, and its first tick of 270 kills.
    torch.onHitBuffId = buff(Burning, {.effect = 3, .interval = 500, .ticks = 3, .dotPercent1 = 30});
    const Ref<Enemy> singed = send(npc()), burnt = send(npc());
    cast(torch, *singed, 101);
    cast(torch, *burnt, 900);
    wait(2.5f);
    EXPECT_EQ(lost(singed), 101 + 3 * 30);
    EXPECT_FALSE(singed->getBuffByType(Burning) || burnt->isAlive());
}

// ================================================================ Skills

TEST_F(Field, AnAreaPulsesAndStopsAtOneWhoHides) {
    begin();
    const NPCTableData& plain = npc();
    const Ref<Enemy> first = send(plain), hidden = send(plain), behind = send(plain);
    // Hidden for the first pulse and seen again before the second. The first pulse stops at him,
    // so the one behind is spared as well; the other two hit all three.
    put(buff(Stealth, {.interval = 700, .ticks = 1}), *hidden);
    SkillTableData& storm = skill(TargetKind::Point);
    // Wide enough that they stay inside while they walk on between the pulses.
    storm.damageDuration = 3, storm.radius = 400;
    cast(storm, *first);
    wait(4);
    EXPECT_EQ((std::vector{lost(first), lost(hidden), lost(behind)}), (std::vector{300, 200, 200}));

    // One pulse for two targets adds 200 to the 700 lost so far.
    storm.damageDuration = 1, storm.maxTargets = 2;
    cast(storm, *first);
    EXPECT_EQ(lost(first) + lost(hidden) + lost(behind), 900);
}

TEST_F(Field, ASkillWaitsForABannerAndLosesAPulseUnlessItHasOnlyOne) {
    begin();
    // Three pulses become two, while a single one is kept. A duration of 0 counts as one pulse.
    for (const auto& [seconds, damage] : {std::pair{3, 200}, {1, 100}, {0, 100}}) {
        const Ref<Enemy> enemy = send(npc());
        SkillTableData& storm = skill(TargetKind::AroundEnemy);
        storm.damageDuration = seconds;
        battle().skillDelay = 1.4f;
        cast(storm, *enemy);
        wait(1.8f);
        EXPECT_EQ(lost(enemy), 0);
        wait(3);
        EXPECT_EQ(lost(enemy), damage) << seconds;
    }
}

TEST_F(Field, ASlidingSkillHitsEachOnceAlsoOneWhoHides) {
    begin();
    const Ref<Enemy> near = send(npc(), 100), far = send(npc(), 400), beside = send(npc(), 900);
    put(buff(Stealth, {.interval = 9000, .ticks = 1}), *near);
    SkillTableData& sweep = skill(TargetKind::Point);
    sweep.damageDuration = 2;
    const Point from = near->getPosition();
    // The first two points are 30 apart, so the one who hides is in reach on both legs and must
    // still be hit once. The weak pointer shows at the end that the skill has gone by itself.
    const Weak<Skill> slide = SlideSkill::create(sweep.id, {from, from + Point{-30, 0}, far->getPosition()});
    cast(slide.get(), *near);
    wait(2.5f);
    EXPECT_EQ((std::vector{lost(near), lost(far), lost(beside)}), (std::vector{100, 100, 0}));
    EXPECT_FALSE(slide);
}

TEST_F(Field, EveryFlightLeadsFromTheTowerToItsTarget) {
    begin();
    const Ref<Enemy> enemy = send(npc(), 200);
    for (const int flight : {1, 2, 3, 4}) {
        SkillTableData& shot = skill(TargetKind::Enemy);
        shot.flyKind = flight, shot.flyTime = 0.5f;
        if (flight == 4) shot.arrowFile = "config/arrows/plain.xml";
        else shot.flyAvatarId = 31;
        // Reset for each flight, so that the last shot doesn't count, and high enough that he
        // survives the tower's real attack.
        enemy->attr.hp = enemy->attr.maxHp = 1'000'000;
        battle().onCastSkill(tower(), shot.id, *enemy, 0);
        // The missile is a child of the enemy, so its position is relative to him; `awayFrom` adds
        // his own.
        const Weak<Node> missile =
            std::ranges::find_if(enemy->getChildren(), [](auto& n) { return dynamic_cast<Skill*>(n.get()); })->get();
        const auto awayFrom = [&](const Node& from, int height) {
            return length(enemy->getPosition() + missile->getPosition() - from.getPosition() - Point{0, float(height)});
        };
        EXPECT_LT(awayFrom(tower(), tower().getHeight()), 1) << flight;
        // The flight takes 0.5 seconds: nothing is lost at 0.4, all of it at 0.6.
        wait(0.4f);
        EXPECT_EQ(enemy->attr.hp, enemy->attr.maxHp) << flight;
        wait(0.2f);
        EXPECT_LT(awayFrom(*enemy, enemy->getHeight() / 2), 1) << flight;
        EXPECT_EQ(enemy->attr.maxHp - enemy->attr.hp, tower().attr.attack.read()) << flight;
        // It has to be gone before the next round, or the search among the children could find the
        // old one.
        EXPECT_TRUE(comes([&] { return !missile; }, 1.2f));
    }
}

// ================================================================ Towers

struct Shooting : Field {
    // He attacks once a second, all over the field, and casts after three attacks. Only the attack is named here.
    SkillTableData& arm(int heroId) {
        SkillTableData& attack = skill(TargetKind::Enemy);
        HeroJobTableData& job = row<HeroJobTableData>(heroId);
        job.skillId = attack.id, job.speed = 900, job.range = 2000;
        HeroTableData& person = row<HeroTableData>(heroId);
        person.skillCharge = 3, person.skillRange = 2000;
        // A row of its own, modelled on the attack as it is now. What a test changes later in the
        // returned row doesn't reach it.
        SkillTableData& special = row<SkillTableData>(person.pveSkill, attack.id);
        special.damageFactor = 100;
        // Placed once the rows are ready. The tower's attack is set after that: at 1 an attack
        // costs 1 and the skill 100, so a loss tells which of them landed.
        place({{slot, heroId}});
        tower().attr.attack = 1;
        return attack;
    }
};

TEST_F(Shooting, ATowerHitsTheForemostCastsAfterItsAttacksAndIsFasterWhenRallied) {
    arm(archer);
    begin(true);
    const Ref<Enemy> second = send(npc()), foremost = send(npc(), 100);
    EXPECT_TRUE(comes([&] { return lost(second) > 0; }, 3.5f));    // the first of equal crowds
    EXPECT_EQ(std::pair(lost(foremost), lost(second)), std::pair(3, 100));
    EXPECT_EQ(tower().damage().total, 103);
    EXPECT_EQ(tower().damage().most, 100);

    // Puts the skill out of reach for the counting below, where one cast would add 100.
    row<HeroTableData>(archer).skillCharge = 99;
    // Waits for an attack, then counts those of the next 4.4 seconds without it. The 0.4 keeps the
    // last one clear of the edge.
    const auto attacksInFourSeconds = [&] {
        const int before = lost(foremost);
        EXPECT_TRUE(comes([&] { return lost(foremost) > before; }, 3));
        wait(4.4f);
        return lost(foremost) - before - 1;
    };
    EXPECT_EQ(attacksInFourSeconds(), 4);
    // 50 percent is the time between two attacks, not the gain in speed: every half second makes 8
    // in 4.4 seconds.
    Buff::createBuff(buff(Rally, {.interval = 9000, .ticks = 1, .speedPercent = 50}), 0, tower(), false);
    EXPECT_EQ(attacksInFourSeconds(), 8);
}

TEST_F(Shooting, AWarriorReachesARiderOnlyWithHisSkill) {
    arm(warrior).targetKind = int(TargetKind::AroundEnemy);
    begin(true);
    const Ref<Enemy> mounted = send(rider(), 20);
    wait(2);
    EXPECT_EQ(lost(mounted), 0);
    // Hidden while the walker comes in, so that nothing is aimed at him before he stands 20 behind
    // the rider.
    tower().setVisible(false);
    const Ref<Enemy> walker = send(npc(), mounted->ai().walked() - 20);
    tower().setVisible(true);
    EXPECT_TRUE(comes([&] { return lost(mounted) > 0; }, 4));
    EXPECT_EQ(lost(mounted), 100);
    EXPECT_EQ(lost(walker), 0);    // the rider came first, and shields him
    EXPECT_EQ(tower().damage().total, 0);
}

TEST_F(Shooting, NothingMovesUntilTheLastHoldIsGone) {
    arm(archer);
    begin(true);
    const Ref<Enemy> enemy = send(npc());
    const Ref<Node> menu = Node::create(), lesson = Node::create();
    for (Node* owner : {menu.get(), lesson.get()}) battle().addChild(owner);
    menu->runAction(stage::MoveBy::create(1, {10, 0}));
    // The menu's own movement goes on under the hold, although enemies and towers stand still.
    FieldHold::begin(*menu, FieldHold::Silent);
    FieldHold* hold = FieldHold::begin(*lesson);
    const Point at = enemy->getPosition();
    const int hp = enemy->attr.hp;
    wait(2);
    EXPECT_EQ(menu->getPositionX(), 10);
    // One hold is ended by hand, the other goes with its owner below. The field must wait for
    // both.
    hold->end();
    wait(2);
    EXPECT_EQ(std::pair(enemy->getPosition(), enemy->attr.hp), std::pair(at, hp));
    menu->removeFromParent();
    EXPECT_EQ(speedOf(*enemy), 1);
    EXPECT_TRUE(comes([&] { return enemy->attr.hp < hp; }, 1.2f));
}

}    // namespace

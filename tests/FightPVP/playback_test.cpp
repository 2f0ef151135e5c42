// The course of a duel, without its scene.
#include "tests/FightPVP/Duels.h"

#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/HeroClass.h"

using namespace duels;

namespace {

// Replays hand-written records without a scene and checks health, damage, timing and the best
// hero, then the rules for types and skills. met builds a Playback and calls meet once; each
// strike then takes the next blow of the record. When a blow kills, its target has to fall before
// meet is called again, an order that playOut keeps until the fight no longer goes on.
class Course : public Game {
protected:
    Course() : Game(false) {}

    static Playback met(PVPFightInfo record, int32_t type = FightType::Championship) {
        record.fightType = type;
        Playback playback({record}, record.ownHeroes);
        playback.meet();
        return playback;
    }
    static void playOut(Playback& playback) {
        for (playback.meet(); playback.goesOn(); playback.meet())
            if (const Blow blow = playback.strike(); blow.kills) playback.fall(blow.target());
    }
    static int hp(const Playback& playback, DuelSide side) { return playback.team(side).current().hp; }
};

}    // namespace

TEST_F(Course, AnAttackMayLastUntilItsSideActsAgain) {
    Playback playback = met(fight({hero(zhaoYun)}, {hero(guanYu)},
                                  {blow(ByLeft, 1), blow(ByRight, 1, 20), blow(ByLeft, 1, 30), blow(ByRight, 1, 5),
                                   blow(ByRight | Skill, 1), blow(ByLeft, 1)}));
    // Delays are hundredths of a second after the blow before. The first blow has 20 + 30 until
    // the left side acts again, so 0.5; the second has 30 + 5, so 0.35. The third and fourth would
    // have 205 and 100 but already count as unlimited, as do the last two, which no blow of their
    // side follows.
    for (const float budget : {0.5f, 0.35f, Playback::unlimited, Playback::unlimited, Playback::unlimited, Playback::unlimited})
        EXPECT_FLOAT_EQ(playback.strike().budget, budget);
}

TEST_F(Course, BossesAndBeastsCountDamageTheirOwnWay) {
    // In a GodKing fight health falls by a thousandth, rounded down: 250999 is shown, but 250
    // comes off and 750 stay. The demon god's killing blow in his own fight type, and the guild
    // beast's blow even without Kills, take the whole 1000 whatever the record says. In the arena
    // Kills doesn't empty the health: 80 leaves 920. A miss keeps its number but takes nothing.
    const struct {
        int32_t type;
        int enemy;
        PvpTimeline event;
        int shown, hpLeft;    // of the target, who had 1000
    } cases[] = {{FightType::GodKing, demonGod, blow(ByLeft, 250999), 250999, 750},
                 {FightType::Arena, demonGod, blow(ByLeft, 300), 300, 700},
                 {FightType::DemonGod, demonGod, blow(ByRight | Kills, 80), 1000, 0},
                 {FightType::Arena, guanYu, blow(ByRight | Kills, 80), 80, 920},
                 {FightType::GuildBeast, beast, blow(ByRight, 80), 1000, 0},
                 {FightType::GuildBeast, beast, blow(ByLeft, 80), 80, 920},
                 {FightType::Arena, guanYu, blow(ByLeft | Miss, 80), 80, 1000}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        PVPFightInfo record = fight({hero(zhaoYun)}, {hero(c.enemy)}, {c.event});
        record.crazyFromEvent = 1;
        Playback playback = met(record, c.type);
        const Blow struck = playback.strike();
        EXPECT_EQ(struck.damage, c.shown);
        EXPECT_EQ(hp(playback, struck.target()), c.hpLeft);
    }
}

TEST_F(Course, HealsCounterDamageAndPetsChangeTheirOwnFighter) {
    PvpTimeline counter = blow(ByLeft, 100), heal = blow(ByLeft, 100), pets = blow(ByLeft | Miss, 0);
    counter.kind = 2, counter.counterDamage = 400;
    heal.kind = 3, heal.heal = 150;
    pets.attackerPetEffects = {{1, 1, 5000}};
    pets.targetPetEffects = {{1, 3, 50}, {1, 2, 20}, {1, 0, 999}};
    Playback playback = met(fight({hero(zhaoYun)}, {hero(guanYu)}, {counter, heal, pets}));
    // The counter costs the attacker 400 and the heal gives him 150 back, while each blow takes
    // 100 from the target. The pets' 5000 stops at the full 1000. On the other side 50 go and 20
    // come back, so 800 becomes 770; the entry with 0 in the middle does nothing.
    for (const auto& both : {std::pair{600, 900}, {750, 800}, {1000, 770}}) {
        playback.strike();
        EXPECT_EQ(std::pair(hp(playback, LeftSide), hp(playback, RightSide)), both);
    }
}

TEST_F(Course, TheBestHeroIsTheSameWhetherWatchedOrSkipped) {
    for (const auto& [secondDeals, best] : {std::pair{499u, zhaoYun}, {500u, zhangFei}}) {    // a tie goes to who still stands
        const PVPFightInfo record = fight({hero(zhaoYun), hero(zhangFei)}, {hero(guanYu)},
                                          {blow(ByLeft, 500), blow(ByRight | Kills, 9000), blow(ByLeft | Kills, secondDeals)});
        Playback watched = met(record), skipped = met(record);
        playOut(watched);
        // One blow is struck and the rest skipped, so what was counted before the skip has to add
        // up with what comes after it.
        skipped.strike();
        skipped.skip();
        EXPECT_EQ(watched.bestHero(), best);
        EXPECT_EQ(skipped.bestHero(), best);
    }
}

TEST_F(Course, ADefeatHasDealtWhatTheEnemiesLost) {
    PVPFightInfo record = fight({hero(zhaoYun)}, {hero(guanYu, 700), hero(zhangFei, 900)}, {});
    record.winnerHpLeft = 250;
    // The record has no blows, so the sum comes from the enemies' health: 700 + 900 after a win,
    // whatever winnerHpLeft says. After a defeat the winner's 250 are taken off.
    EXPECT_EQ(met(record).damageDealt(), 1600);
    record.isWin = false;
    EXPECT_EQ(met(record).damageDealt(), 1350);
}

TEST_F(Course, SkillDamageCountsUpToTheWhole) {
    const std::vector<int> sums = splitDamage(9000, 4);
    ASSERT_EQ(sums.size(), 4u);
    EXPECT_TRUE(sums.front() > 0 && std::ranges::is_sorted(sums));
    EXPECT_EQ(sums.back(), 9000);
    // The entries are running totals, not shares. 2 is too little for three steps, so it waits for
    // the last one and nothing is lost to rounding.
    EXPECT_EQ(splitDamage(2, 3), (std::vector{0, 0, 2}));
    EXPECT_TRUE(splitDamage(9000, 0).empty());
}

TEST_F(Course, TypesCounterEachOtherAsTheChartShows) {
    using namespace HeroClass;
    // The columns follow the order of the rows: the x in Archer's row stands second, so he
    // counters Magician.
    const std::pair<int, std::string> chart[] = {{Archer, ".x....."},  {Magician, "...x..."}, {Warlock, "x......"},
                                                 {Warrior, "..x...."}, {God, "xxxx..."},      {Light, "xxxxx.."},
                                                 {Dark, "xxxxx.."}};
    for (const auto& [own, row] : chart) {
        std::string countered;
        for (const auto& [other, ignored] : chart) {
            countered += counters(own, other) ? 'x' : '.';
            const auto harm = PVPServerInterface::getCareerHarm;
            // Where neither type counters the other, this holds in both directions only if their
            // harm is equal.
            EXPECT_EQ(harm(own, other) > harm(other, own), counters(own, other)) << own << " against " << other;
        }
        EXPECT_EQ(countered, row) << own;
    }
}

// Each effect that its text names still holds at the next blow of either side.
TEST_F(Course, ASkillDoesWhatItSays) {
    using F = PVPFightAttr;
    // One text can match two entries: "saps attack and armour" contains both phrases, and each is
    // checked by itself.
    const struct {
        const char* words;
        std::function<bool(const F& caster, const F& target, const F& before)> holds;
    } effects[] = {
        {"raises attack", [](const F& c, const F&, const F& b) { return c.getAttack() > b.getAttack(); }},
        {"saps attack", [](const F&, const F& t, const F& b) { return t.getAttack() < b.getAttack(); }},
        {"attack and armour", [](const F&, const F& t, const F& b) { return t.getArmor() < b.getArmor(); }},
        {"skills come sooner", [](const F& c, const F&, const F& b) { return c.getSkillWeight() > b.getSkillWeight(); }},
        {"harder to hit", [](const F& c, const F&, const F& b) { return c.getBuffMissPercent() > b.getBuffMissPercent(); }},
        {"steals life", [](const F& c, const F&, const F&) { return c.isBuffExisted(BuffLifeSteal); }},
        {"heals over time", [](const F& c, const F&, const F& b) { return c.m_hp > b.m_hp; }},
        {"returns harm", [](const F& c, const F&, const F&) { return c.isBuffExisted(BuffReflect); }},
    };
    F before;
    before.m_attack = before.m_armor = 1000;
    // Half health leaves room for healing to show.
    before.m_hp = 500, before.m_maxHp = 1000;
    for (const auto [id, skill] : PvpSkillTableData::dataMap) {
        if (skill->buffKinds.empty()) continue;
        F caster = before, target = before;
        caster.addBuff(skill->id, 1, target);
        target.addBuff(skill->id, 2, caster);
        for (F* fighter : {&caster, &target}) fighter->updateBuff(0);
        int told = 0;
        for (const auto& [words, holds] : effects) {
            if (skill->description.find(words) == std::string::npos) continue;
            EXPECT_TRUE(holds(caster, target, before)) << skill->description;
            ++told;
        }
        // A buff that none of the phrases above tells of would otherwise pass unchecked, so the
        // phrases found must be as many as the skill's buffs.
        EXPECT_EQ(told, std::ssize(skill->buffKinds)) << skill->description;
    }
}

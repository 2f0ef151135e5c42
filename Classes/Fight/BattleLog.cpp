/*
 * Keeps count of a battle while it runs and condenses it for the server at the end. Releases,
 * hits, kills and escapes go into one of two tallies, chosen by the enemy's type, while skills and
 * walks are collected as samples. Kills and escapes both finish in noteEnd, so an enemy should be
 * reported by just one of them, once. The summary takes copies and leaves the log as it is.
 */
#include "Classes/Fight/BattleLog.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "base/Whole.h"

// The addition is done in double, so the sum can't wrap around before toInt gets it.
static void addTo(int32_t& sum, double more) { sum = toInt(sum + more); }

EnemyTally& BattleLog::tallyOf(int npcType) { return npcType == Enemy::bossType ? bosses : ordinary; }

void BattleLog::noteRelease(const Enemy& enemy) {
    EnemyTally& tally = tallyOf(enemy.npcType());
    ++tally.released;
    tally.mostHealth = std::max(tally.mostHealth, enemy.attr.hp);
    keepLeast(tally.leastHealth, enemy.attr.hp);
    // Bosses are added here too: this one sum covers both kinds.
    addTo(ordinary.healthOfAll, enemy.attr.hp);
}

void BattleLog::noteDamage(int damage, int npcType) { tallyOf(npcType).hits.add(damage); }

void BattleLog::noteKill(const Enemy& enemy) {
    ++tallyOf(enemy.npcType()).killed;
    ++sampling_.kills[enemy.npcId()];
    noteEnd(enemy);
}

void BattleLog::noteEscape(const Enemy& enemy) {
    EnemyTally& tally = tallyOf(enemy.npcType());
    const int loss = enemy.row().barnLoss;
    // Must be worked out before the count goes up, as a count of 0 marks the first escape. Losses
    // of 3, 0 and 5 give a least of 3, then 0, then 0.
    const int least = tally.escaped ? std::min(tally.losses.least, loss) : loss;    // some cost nothing, and count
    tally.escapedAgain = ++tally.escaped;
    addTo(tally.escapedHealth, enemy.attr.hp);
    tally.losses.add(loss);
    // Replaces whatever least add() has left, so that a loss of 0 counts.
    tally.losses.least = least;
    ++sampling_.escapes[enemy.npcId()];
    noteEnd(enemy);
}

void BattleLog::noteEnd(const Enemy& enemy) {
    EnemyTally& tally = tallyOf(enemy.npcType());
    addTo(tally.secondsAlive, double(nowSeconds() - enemy.spawnTime));
    addTo(tally.distance, toInt(enemy.ai().walked()));
}

void BattleLog::sampleSkills() {
    const Role& player = *Role::self();
    protocol::PveStaticDataInfo sample{{player.getSkillaId(), player.getSkillbId(), player.skillCId}};
    for (size_t i = 0; i < std::size(sample.skillIds); ++i)
        if (const SkillTableData* skill = SkillTableData::getById(sample.skillIds[i])) {
            sample.values1[i] = std::trunc(skill->energyCost);
            sample.values2[i] = std::trunc(skill->radius);
        }
    sampling_.skills.push_back(sample);
}

void BattleLog::sampleWalk(const Enemy& enemy) {
    const EnemyAi::Step& step = enemy.ai().lastStep();
    sampling_.walks.push_back({enemy.npcId(), step.buffId, step.time, step.distance, enemy.speedScale()});
}

// Takes evenly spaced samples from the first on; most must not be 0. With 47 samples and most 15
// the step is 3: indexes 0 to 42 are taken, and the cap keeps out 45. Below twice most the step is
// 1, which gives just the first ones.
template<class T> static void thinOut(std::vector<T>& samples, size_t most) {
    const size_t step = std::max<size_t>(samples.size() / most, 1);
    std::vector<T> few;
    for (size_t i = 0; i < samples.size() && few.size() < most; i += step) few.push_back(samples[i]);
    samples = few;
}

protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK BattleLog::summary(const std::map<int, Tower*>& towers) const {
    protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK check{.sampling = sampling_,
                                                       .damage = ordinary.hits.total,
                                                       .health = ordinary.healthOfAll,
                                                       .escapedHealth = ordinary.escapedHealth,
                                                       .damage3 = bosses.hits.total,
                                                       .escapedHealth3 = bosses.escapedHealth};
    // Thins the copy inside the message, so the log keeps all its samples and a later summary
    // starts from the full lists.
    thinOut(check.sampling.skills, 2);
    thinOut(check.sampling.walks, 15);
    for (const auto& [slot, tower] : towers) {
        const Tower::Damage& damage = tower->damage();
        const TowerAI::Records& records = tower->ai().records;
        check.sampling.towers.push_back({slot, damage.mostNpc, damage.most, damage.mostSkill, records.lastAttackMs,
                                         records.lastSkillMs, records.maxTargetDistance});
    }
    return check;
}

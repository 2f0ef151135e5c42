/*
 * Sums up a city's battle in two structs of numbers and copies them into the rows of the message
 * for the server. The scene supplies time and grain, the log its two tallies, the panel the
 * skills, and the towers their hits and ranges. All of that must be gathered before the rows are
 * written, since these are plain copies.
 */
#include "Classes/Fight/BattleFigures.h"

#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/Whole.h"

// Folds one hero into the extremes of his class, so the order of the towers doesn't matter.
// Cooldown goes from seconds to milliseconds: 1.5 becomes 1500.
static void add(TowerFigures& f, int32_t& damage, const Tower& tower) {
    const TowerAI::Records& records = tower.ai().records;
    f.longestCoolDownMs = std::max(f.longestCoolDownMs, toInt(tower.getAttackCD() * 1000));
    keepLeast(f.shortestInterval, toInt(records.lastAttackMs * 1000));
    f.hardestHit = std::max(f.hardestHit, tower.damage().most);
    keepLeast(f.weakestHit, tower.damage().least);
    f.longestShot = std::max(f.longestShot, toInt(records.maxTargetDistance));
    f.widestRange = std::max(f.widestRange, toInt(tower.getAttackRange()));
    countOn(damage, tower.damage().total);
}

static void addTowers(FightFigures& f, const std::map<int, Tower*>& towers) {
    // Pairs each class number with its fields by name, because the struct lays class3 before
    // class2 and can't be indexed.
    const std::pair<TowerFigures&, int32_t&> classes[] = {
        {f.class0, f.damage0}, {f.class1, f.damage1}, {f.class2, f.damage2}, {f.class3, f.damage3}};
    // Counts every tower, even one whose type is outside the four classes and is passed over
    // below. A negative type becomes a huge size_t and fails the same test.
    f.towers[0] = f.towers[1] = int(towers.size());
    for (const auto& [slot, tower] : towers)
        if (const auto type = size_t(tower->getHeroType()); type < std::size(classes))
            add(classes[type].first, classes[type].second, *tower);
}

static void addLosses(FightFigures& f, const EnemyTally& a, const EnemyTally& b) {
    f.escaped = f.escapedAgain = a.escaped + b.escaped;
    f.losses = a.losses;
    f.losses.most = std::max(a.losses.most, b.losses.most);
    // A least loss of 0 can be real, so the escape counts decide whether a side takes part. With
    // no ordinary escape and a boss's least of 5 the result is 5; with ordinary escapes at 0 it
    // stays 0.
    if (b.escaped) f.losses.least = a.escaped ? std::min(a.losses.least, b.losses.least) : b.losses.least;
    f.losses.total = plus(a.losses.total, b.losses.total);
}

static void putPoint(int32_t (&to)[2], stage::Point at) {
    to[0] = toInt(at.x);
    to[1] = toInt(at.y);
}

STRUCT_NC_ROLE_SEC_ROUND_END_FLOW PveFightScene::getFullSafeLog() const {
    const int64_t now = nowSeconds();
    FightFigures fight{.seconds = duration_ - panel_->pausedSeconds(),
                       .granaryLeft = grain(),
                       .warBook = bookId,
                       .deviceSeconds = int32_t(now - deviceStart_),
                       .granaryFull = grainAtStart(),
                       .granaryAtEnd = grain()};
    addLosses(fight, log_.ordinary, log_.bosses);
    panel_->reportSkills(fight);
    addTowers(fight, towers());

    EnemyFigures enemies{.ordinary = log_.ordinary,
                         .bosses = log_.bosses,
                         .bossStunSeconds = bossStunSeconds,
                         .released = log_.ordinary.released + log_.bosses.released};
    // Without a lord, or without a first road that has points, these figures stay 0.
    if (const Node* lord = getChildByTag(FightTag::lord)) putPoint(enemies.lord, lord->getPosition());
    if (const auto road = paths_.begin(); road != paths_.end() && !road->second.empty()) {
        putPoint(enemies.roadStart, road->second.front());
        enemies.roadLength = toInt(lengthOf(road->second));
    }

    STRUCT_NC_ROLE_SEC_ROUND_END_FLOW flow{.startTime = uint32_t(deviceStart_),
                                           .endTime = dateText("%d-%02d-%02d %02d:%02d:%02d", now),
                                           .clientVersion = format("%d", GameUtils::getClientVersion()),
                                           .unit = "1000",
                                           .sampling = getSafeLog().sampling};
    // The order of the struct's fields is the order in the row. writeRow checks only the total
    // size, so two swapped fields would still compile.
    writeRow(flow.figures, fight);
    writeRow(flow.enemyFigures, enemies);
    return flow;
}

// The most crowded battle: eight towers and skill C against a hundred living enemies, at the highest speed, for as long as a gate
// lasts.
#include "app/play/battle.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "app/play/MemoryView.h"

#include "Classes/public/StaticData/SkillTables.h"
#include "platform/Driver.h"
#include "stage/Director.h"
#include "tools/programs/bench/Bench.h"

#include <numeric>

using play::battle;
using stage::director;

namespace {

constexpr int towers = 8, crowd = 100, roads = 3, stormSkill = 34;

// Whoever falls is replaced by one of the gate's kinds, and nobody reaches the granary.
void keepCrowd(Dice& dice, const std::vector<int>& kinds) {
    int living = 0;
    for (const Ref<Enemy>& enemy : std::vector(battle().enemies())) {
        if (enemy->asTarget().wayLeft < 200) enemy->changeHp(-enemy->attr.hp);
        living += enemy->isAlive();
    }
    for (; living < crowd; ++living) battle().release({.enemyId = dice.oneOf(kinds), .pathId = dice.between(1, roads)});
}

// The storm of bolts, cast again whenever it is over.
void keepStorm() {
    static Weak<SkillC> storm;
    if (!storm) storm = &dynamic_cast<SkillC&>(play::find("PveRoleSkillLayer.skillC"));
    if (!storm->isRunning()) storm->start(SkillCKind::Storm, SkillTableData::getById(stormSkill)->hitEffectDuration);
}

void startBattle() {
    enterCity();
    Role::self()->setSkillC(stormSkill);
    play::enterBattle(6, 4);
    if (play::shown("NewzhaobaoNewUI")) play::tap("closezhanbao");
    battle().quickBuildTowers();
    if (battle().towers().size() != towers) throw std::runtime_error("a slot stays empty");
    battle().startGameCallback();
    while (battle().state() == FightState::Starting) play::nextFrame();
    director().setAwaiting(false);
    director().setTimeScale(Role::pveSpeedFactor4);
}

// The milliseconds of each frame, with the coming of new enemies. The first hundred come one by one, and aren't timed.
std::vector<double> framesOfFight(int count, stage::View* view = nullptr) {
    startBattle();
    Dice dice(1);
    std::vector<int> kinds;
    for (const auto& [kind, left] : battle().enemiesLeft()) kinds.push_back(kind);
    for (int i = 0; i < crowd; ++i, play::nextFrame())
        battle().release({.enemyId = dice.oneOf(kinds), .pathId = dice.between(1, roads)});

    stage::setView(view);
    std::vector<double> frames;
    while (std::ssize(frames) < count)
        frames.push_back(milliseconds(1, [&] {
            keepCrowd(dice, kinds);
            keepStorm();
            play::nextFrame();
        }));
    stage::setView(nullptr);
    if (battle().state() != FightState::Fighting) throw std::runtime_error("the fight has ended");
    return frames;
}

double meanOf(const std::vector<double>& frames) { return std::reduce(frames.begin(), frames.end()) / double(frames.size()); }

constexpr int wholeFight = 1400;    // frames, with the boss's entry

double painted() {
    MemoryView view;
    return meanOf(framesOfFight(wholeFight / 4, &view));
}

const Bench rows[] = {
    {"a battle of 8 towers and 100 enemies: the mean frame", 2, [] { return meanOf(framesOfFight(wholeFight)); }},
    {"a battle of 8 towers and 100 enemies: the longest frame", 8, [] { return std::ranges::max(framesOfFight(wholeFight)); }},
    {"a battle of 8 towers and 100 enemies: painted in software", 100, painted},
};

}    // namespace

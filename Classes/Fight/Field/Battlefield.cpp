/*
 * Keeps the enemies on the ground, gives what is added a drawing depth, and turns a tower's cast
 * into a skill in flight. The field signs in as the newest during init, and the frame limit and
 * time scale go back to normal only when the newest one leaves. An enemy enters the stage and
 * enemies_ together and leaves both together. Depth is set on adding, so walkers need sortEnemies
 * to stay in order.
 */
#include "Classes/Fight/Field/Battlefield.h"

#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Field/Skill.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "stage/Director.h"

// The weak reference is allocated once and never freed, so it can still be asked while other
// statics are being destroyed.
static Weak<Battlefield>& newest() {
    static auto& field = *new Weak<Battlefield>;
    return field;
}

Battlefield* Battlefield::running() { return newest().get(); }

Battlefield::Battlefield() : dice(uint64_t(machine->random())) {}
Battlefield::~Battlefield() = default;

bool Battlefield::init() {
    if (!ExitLayer::init()) return false;
    newest() = this;
    return true;
}

// After a stall, enemies would leap past the towers.
void Battlefield::onEnter() {
    ExitLayer::onEnter();
    stage::director().setLongestFrame(0.1f);
}

void Battlefield::onExit() {
    ExitLayer::onExit();
    if (running() != this) return;    // a restart: the next one is on stage already
    stage::director().setLongestFrame(0);
    stage::director().setTimeScale(1);
}

// ---- Children

static int depthOf(const Node& node, int band) { return band - toInt(std::clamp(node.getPositionY(), -1e6f, 1e6f)); }

void Battlefield::addEnemy(Node* node) {
    if (node) addChild(node, depthOf(*node, FightZ::figures));
}
void Battlefield::addSkill(Node* node) {
    if (node) addChild(node, depthOf(*node, FightZ::effects));
}
void Battlefield::addUI(Node* node, int tag) { addChild(node, FightZ::ui, tag); }

// An effect whose row is missing goes to the upper band; only a row with layer 0 puts it under the
// figures.
void Battlefield::addEffect(FightEffect* effect, int effectId) {
    const EffectTableData* row = EffectTableData::getById(effectId);
    if (effect) addChild(effect, depthOf(*effect, row && row->layer == 0 ? FightZ::groundEffects : FightZ::effects));
}

// ---- Enemies

void Battlefield::enlist(Enemy& enemy) {
    addEnemy(&enemy);
    enemies_.emplace_back(&enemy);
}

// Lower on the screen means further in front: y 300 gives 20000 - 300 = 19700, y 100 gives 19900.
// Riders get 20001, above every figure whose y is not negative.
void Battlefield::sortEnemies() {
    for (const Ref<Enemy>& enemy : enemies_)
        enemy->setZOrder(enemy->ability() == Ability::Mounted ? FightZ::riders : depthOf(*enemy, FightZ::figures));
}

std::vector<Enemy*> Battlefield::getEnemyInCircle(Point centre, float radius) const {
    std::vector<Enemy*> found;
    for (const Ref<Enemy>& enemy : enemies_) {
        const Point way = enemy->getPosition() - centre;
        // Squares are compared, which spares the root; an enemy exactly on the rim counts.
        if (way.x * way.x + way.y * way.y <= radius * radius && enemy->isAlive() && !enemy->isInvulnerable())
            found.push_back(enemy.get());
    }
    return found;
}

void Battlefield::removeEnemy(Enemy& enemy) {
    // Erasing drops the list's reference, so this one keeps him alive until he has left his
    // parent.
    const Ref<Enemy> held(&enemy);
    std::erase(enemies_, held);
    enemy.removeFromParent();
}

void Battlefield::removeAllEnemy() {
    // The list is emptied first, so whatever runs during the removal already finds no enemies.
    for (const Ref<Enemy>& enemy : std::exchange(enemies_, {})) enemy->removeFromParent();
}

void Battlefield::onCastSkill(Tower& tower, int skillId, Enemy& target, int rallyBuffId) {
    Skill* skill = Skill::create(skillId);
    if (!skill) return;
    // The skill takes the tower's attack, its tower and the rally buff before Cast, so all three
    // are in place when it starts from the tower's top.
    skill->attr.attack = tower.attr.attack.read();
    skill->tower = &tower;
    if (rallyBuffId > 0) Buff::createBuff(rallyBuffId, 0, *skill, false);
    switch (const TargetKind kind = skill->targetKind()) {
        case TargetKind::Point: skill->SetSkillTarget(kind, target.getPosition(), nullptr); break;
        case TargetKind::AroundEnemy: skill->SetSkillTarget(kind, {}, &target); break;
        case TargetKind::Enemy: skill->SetSkillTarget(kind, {0, float(target.getHeight()) / 2}, &target); break;
    }
    skill->Cast(tower.getPosition() + Point{0, float(tower.getHeight())});
}

// ---- Holds

void Battlefield::applyHolds() {
    // Everything is paused first and then the parent of each living hold is woken, so with several
    // holds all their parents run.
    if (holds_.empty()) return FunctionInterface::resumeAllChildrenSchedule(this);
    FunctionInterface::pauseAllChildrenSchedule(this);
    for (const Weak<FieldHold>& hold : holds_)
        if (hold) FunctionInterface::resumeAllChildrenSchedule(hold->getParent());
}

void Battlefield::endHolds() {
    // Loops over a copy, because ending a hold may change holds_.
    for (const Weak<FieldHold>& hold : std::vector(holds_))
        if (hold) hold->end();
}

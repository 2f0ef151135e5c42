// One of those who march on the granary.
#pragma once

#include "Classes/Fight/Field/GameObj.h"

class Enemy;
struct BuffTableData;
struct NPCTableData;
namespace stage {
class ProgressTimer;
class Sprite;
}    // namespace stage

enum class Ability { None, Mounted = 11, Splits, BuffsHimself };

// Walks the road, and dies.
class EnemyAi : public GameObjAi {
public:
    struct Step {    // of the last frame
        float distance = 0, time = 0;
        int buffId = 0;
    };

    explicit EnemyAi(Enemy& enemy) : enemy_(enemy) {}
    void MoveByPath(const std::vector<stage::Point>&, const Callback<Enemy&>& arrived);    // he stays without two points
    void leap(float seconds);    // of his walk, but never to its very end
    void update(float dt) override;
    void dead() override;

    const std::vector<stage::Point>& path() const { return path_; }
    float pathLength() const { return pathLength_; }
    float walked() const { return walked_; }
    const Step& lastStep() const { return step_; }
    void skipNextStep() { skipsStep_ = true; }    // his speed changes within it

private:
    void onChangeDirection(size_t towards);
    void renewOwnBuff(float dt);

    Enemy& enemy_;    // its parent
    std::vector<stage::Point> path_;
    stage::Point lastPos_;
    float pathLength_ = 0, walked_ = 0, periodTimer_ = 0;
    Step step_;
    bool skipsStep_ = false;
};

class Enemy : public GameObj {
public:
    static constexpr int bossType = 3;
    static Enemy* create(int npcId) { return stage::create<Enemy>(npcId); }    // null without a row
    using GameObj::init;
    bool init(int npcId);

    const NPCTableData& row() const { return *row_; }
    int npcId() const;
    int npcType() const { return npcType_; }
    bool isBoss() const { return npcType_ == bossType; }
    Ability ability() const;
    EnemyAi& ai() const { return *ai_; }
    int getHeight() const;
    int getBuffID() const;    // of what holds him up most, 0 for nothing
    bool isInvulnerable() const { return invulnerable_; }
    Target asTarget() const;

    void changeHp(int delta) override;
    void noteHit(DamageKind);    // shows his bar for a while, and colours the numbers from now on
    void pauseWalk();
    void resumeWalk();
    void setForerunner(bool);    // a flag over his bar

    int gateIndex = 0;        // from the event that released him
    int64_t spawnTime = 0;    // seconds of the device's clock

private:
    friend class EnemyAi;
    void dress();
    void addBar();
    void update(float dt) override;
    void refreshBar();
    void showDamage(int delta);

    void reactToWound();
    void enrage(const BuffTableData&);
    void putOnArmour(const BuffTableData&);
    void beginTeleport(const BuffTableData&);
    void updateTeleport(float);
    void updateTeleportTrue(float);
    void beginFlash(const BuffTableData&);
    void updateFlashTrue(float) { invulnerable_ = false; }
    void wear(int effectId, float duration, float height);
    void wearBehind(stage::Node*);

    const NPCTableData* row_ = nullptr;
    const BuffTableData* passive_ = nullptr;
    Ref<EnemyAi> ai_;
    Ref<stage::Node> hpBarNode_;
    std::vector<Weak<stage::Node>> adornments_;    // they go when he dies
    Ref<stage::ProgressTimer> hpBar_;
    Weak<stage::Sprite> flag_;
    int npcType_ = 0;
    DamageKind lastDamageKind_ = DamageKind::Physical;
    std::optional<double> attackedTime_;
    float walkSpeed_ = 1;    // his base speed when he isn't paused
    bool walkPaused_ = false, reacted_ = false, invulnerable_ = false;
};

int splitsInto(const NPCTableData&);    // the enemy who takes his place, or 0

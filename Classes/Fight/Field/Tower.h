// A hero on a slot of the battlefield.
#pragma once

#include "Classes/Fight/Field/Extremes.h"
#include "Classes/Fight/Field/GameObj.h"
#include "Classes/Fight/Field/TowerValues.h"

class Enemy;
class Tower;
enum class AnimateType;
struct HeroTableData;
namespace stage {
class Sprite;
}

// Chooses targets, attacks when its time has come, and casts the hero's skill after some attacks.
class TowerAI : public GameObjAi {
public:
    // What the server is told of it. The two intervals begin in milliseconds, and are compared with seconds: it expects them so.
    struct Records {
        double lastAttackMs = 99999999, lastSkillMs = 99999999;
        float maxTargetDistance = 0;
        double rallyRate = 1;
    };

    explicit TowerAI(Tower& tower) : tower_(tower) {}
    void update(float dt) override;
    void onAnimationPlayOver();

    Records records;
    bool forceSkill = false;    // with the next attack, however few came before: for lessons

private:
    void followBuffs();
    bool canAttack() const;
    bool canCastSkill() const;
    int skillId() const;
    bool attack();
    void castSkill();
    void shoot(int skillId, Enemy& target, AnimateType);

    Tower& tower_;    // its parent
    float attackTimer_ = 0, skillTimer_ = 0, attackSpeedFactor_ = 1;
    int attackCount_ = 0;
    bool casting_ = false;
};

class Tower : public GameObj {
public:
    struct Looks {
        bool flipped = false;    // he looks to the right
        bool rises = false;      // with an animation
    };
    struct Damage : Extremes {
        int mostNpc = 0, mostSkill = 0;    // of the hardest hit
    };

    // Null without a hero row.
    static Tower* create(const TowerValues& values, const Looks& looks) { return stage::create<Tower>(values, looks); }
    using GameObj::init;
    bool init(const TowerValues&, const Looks&);

    // ---- Who it is
    const TowerValues& values() const { return values_; }
    const HeroTableData& heroRow() const { return *row_; }
    Hero* getHero() const;    // in the bag; null for one who was built from a row
    int getHeroId() const { return values_.heroId; }
    int64_t getHeroUUID() const { return values_.heroUuid; }
    int getHeroType() const;    // his battle class
    int getState() const { return values_.form; }
    bool isFixed() const { return values_.lent || !values_.heroUuid; }    // not the player's own hero
    int baseAttack() const { return baseAttack_.read(); }
    float getAttackRange() const { return values_.range; }
    float getAttackCD() const { return values_.attackCd; }
    int attackSkillId() const;    // 0 without a job
    int getHeight() const;
    TowerAI& ai() const { return *ai_; }

    const Damage& damage() const { return damage_; }
    void reportDamage(int npcId, int skillId, int damage);

    // ---- How it looks
    void setHeroNameVisible(bool);
    void showBadges(bool base, bool job);    // the ring under his feet, and the sign of his job
    void highLight(bool);
    void playBookEffect(int bookId);
    void playBookEffectAfterBuild(int bookId);
    void playTowerEffect(int effectId);    // in the place of a war book's
    void removeTowerEffect();

private:
    friend class TowerAI;
    void addBadges();
    void addAvatar();
    void addName();
    void startBuild();
    void buildEffectOver();
    void setDirection(stage::Point way);
    void startCastSkill();
    bool showFirstBanner();

    TowerValues values_;
    const HeroTableData* row_ = nullptr;
    EncryptorType<int> baseAttack_;
    Ref<TowerAI> ai_;
    Damage damage_;
    Ref<stage::Node> nameNode_;
    Weak<stage::Sprite> proIcon_, jobIcon_;
    Weak<stage::Node> effect_;
    int pendingBookId_ = 0;
    bool flipped_ = false, nameVisible_ = true;
};

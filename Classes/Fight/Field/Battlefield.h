// The ground on which enemies walk and towers shoot, as those see it. The battle's scene stands on it.
#pragma once

#include "Classes/GameMain/widgets/ExitLayer.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "base/Dice.h"

class Enemy;
class FieldHold;
class FightEffect;
class Tower;

enum class FightState { Placing, Starting, Fighting, Ended, ResultShown, Leaving };

// What stands in front of what. The first four count from their node's y down.
namespace FightZ {
inline constexpr int groundEffects = 10000, figures = 20000, effects = 100000, tips = 200000;
inline constexpr int riders = 20001, numbers = 299999, ui = 300000, results = 2147483632;
}    // namespace FightZ

class Battlefield : public ExitLayer, public Battleground {
public:
    static Battlefield* running();    // the newest one while it lives, else null

    Battlefield();
    ~Battlefield() override;
    bool init() override;
    void onEnter() override;
    void onExit() override;

    FightState state() const { return state_; }
    bool isFightEnded() const override { return state_ >= FightState::Ended; }
    bool isHeld() const { return !holds_.empty(); }    // see FieldHold

    // ---- Children. Each finds its depth by where it stands. Null adds nothing.
    void addEnemy(stage::Node*);    // also towers and their bases
    void addSkill(stage::Node*);
    void addEffect(FightEffect*, int effectId);
    void addUI(stage::Node*, int tag);

    // ---- Enemies, in the order of their coming. The dead stay until they have faded.
    const std::vector<Ref<Enemy>>& enemies() const { return enemies_; }
    std::vector<Enemy*> getEnemyInCircle(stage::Point centre, float radius) const;    // who can be hurt
    virtual void removeEnemy(Enemy&);
    void removeAllEnemy();

    void onCastSkill(Tower&, int skillId, Enemy& target, int rallyBuffId);

    // ---- What enemies and hits report
    virtual void onEnemyDamage(int damage, int gateIndex, int npcType) = 0;
    virtual void onEnemyDie(Enemy&) = 0;          // only of those who drop energy
    virtual void onFenLieEnemyDie(Enemy&) = 0;    // of one who splits
    virtual void dropEnergy(stage::Point at, int amount, int npcType) = 0;
    virtual void onLordDamage(int damage) = 0;    // by his skill C

    virtual bool getIsShowBlood() const { return showsBlood_; }
    virtual void setIsShowBlood(bool on) { showsBlood_ = on; }

    Dice dice;                    // for all that decides the fight; looks draw from the machine
    int bookId = 0;               // the war book in use
    bool strengthened = false;    // enemies come with four times their hit points
    float skillDelay = 0;         // the next skill waits for a lent hero's banner
    int bossStunSeconds = 0;      // by the lord's skill C

protected:
    void enlist(Enemy&);    // from now on he is one of the enemies
    void sortEnemies();
    void endHolds();

    FightState state_ = FightState::Placing;

private:
    friend class FieldHold;
    void applyHolds();

    std::vector<Ref<Enemy>> enemies_;
    std::vector<Weak<FieldHold>> holds_;
    bool showsBlood_ = true;
};

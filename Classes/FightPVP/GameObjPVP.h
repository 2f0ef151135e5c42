// One hero on the field of a duel, with his feet at his position. He does what the scene tells him, and says when his blows land.
#pragma once

#include "Classes/FightPVP/Playback.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"

struct HeroTableData;
struct PvpSkillTableData;
class SkillAura;

class GameObjPVP : public stage::Sprite {
public:
    static GameObjPVP* create(const PvpFightHeroInfo&, DuelSide);    // of a hero whom the tables know
    ~GameObjPVP() override;

    const HeroTableData& hero() const { return hero_; }
    const PvpSkillTableData* skill() const { return skill_; }

    // ---- Each is played faster when it wouldn't fit into its budget, and answers the seconds until it lands.
    float Attack(float budget) { return swing(AnimateType::Attack, budget); }
    float AttackCrazy(float budget) { return swing(AnimateType::Crazy, budget); }
    std::pair<float, float> AttackCombo(float budget);
    float AttackSkill(float budget);
    bool holdsFight() const { return holdsFight_; }    // until his skill has opened

    void walkTo(float x, float seconds);
    void standAt(float x);
    void flinch();
    void Die(float delay);
    void hideAnimate(float seconds);

    // ---- What lies on him
    void refreshSkill(bool attacking);    // before each blow: his aura counts it
    void addPetEffect(int animation);
    void removePetEffects();
    void removeEffects();

protected:
    GameObjPVP(const HeroTableData&, int awakening, DuelSide);

    // The figure: a skeleton, or frames.
    virtual void show(AnimateType, float speed, int times) = 0;    // idling and walking loop
    virtual float lengthOf(AnimateType) const = 0;                 // 0: it has none
    virtual float height() const = 0;
    void animationOver();
    void play(AnimateType, float speed = 1, int times = 1);

private:
    float speedFor(AnimateType, float budget) const;
    float swing(AnimateType, float budget);
    void soundAfter(float seconds, const std::string& file);
    void later(float seconds, void (GameObjPVP::*)());
    void releaseFight() { holdsFight_ = false; }
    void rest() { play(AnimateType::Idle); }
    void onDie();

    const DuelSide side_;
    const HeroTableData& hero_;
    const PvpSkillTableData* const skill_;
    AnimateType playing_ = AnimateType::Idle;
    bool holdsFight_ = false;
    Weak<SkillAura> aura_;
};

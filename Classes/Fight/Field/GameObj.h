// Whatever takes part in a battle: enemies, towers, skills in flight and buffs. An AI drives it, and an avatar draws it.
#pragma once

#include "Classes/Core/net/Encryptor.h"
#include "Classes/Fight/Field/rules.h"
#include "stage/Node.h"

class Battlefield;
class Buff;
class GameObjAvatar;
enum class BuffType;

struct GameObjAttr {
    int hp = 30, maxHp = 30;
    int moveSpeed = 0;    // points a second
    EncryptorType<int> attack{1};
    float damageFactor = 0;
    DamageKind damageKind = DamageKind::Physical;
    float baseResist0 = 0, baseResist1 = 0;    // to physical and to magical damage, before buffs
    float resist0 = 0, resist1 = 0;
    bool stunImmune = false;
};

// A child of the object that it drives.
class GameObjAi : public stage::Node {
public:
    virtual void update(float dt) {}
    virtual void dead() {}
};

class GameObj : public stage::Node {
public:
    static constexpr int walkTag = 1;    // of the speed action in which it moves

    GameObj();
    ~GameObj() override;
    bool hasOpacity() const override { return true; }
    Battlefield* field() const { return field_.get(); }    // the one that ran when it was made

    bool isAlive() const { return attr.hp > 0; }
    virtual void changeHp(int delta);    // the dead ignore it; a gain may exceed the maximum

    // ---- Buffs, in the order of their coming. Removing one doesn't undo what it did: its own end does.
    void addBuff(Buff&);
    void removeBuff(Buff&);
    void removeAllBuff();
    Buff* getBuffByType(BuffType) const;

    void setSpeed(float scale);    // of its walk and its animations: the only way to change them
    float speedScale() const { return speedScale_; }

    GameObjAvatar* avatar() const { return avatar_.get(); }
    stage::Size getSize() const;    // of the avatar

    GameObjAttr attr;

protected:
    void setAi(GameObjAi*);    // it hears every frame
    virtual void update(float dt) { ai_->update(dt); }

    Ref<GameObjAvatar> avatar_, mountAvatar_;
    float baseSpeed_ = 1;    // of the walk alone

private:
    Weak<Battlefield> field_;
    Ref<GameObjAi> ai_;
    std::vector<Ref<Buff>> buffs_;
    float speedScale_ = 1;
};

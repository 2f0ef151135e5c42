// The page of a seat that one player holds and all others attack. It goes from support to preparation to fight by itself, and
// shows the blows of others.
#pragma once

#include "Classes/GameMain/Pve/DemonGod/BossBars.h"
#include "Classes/GameMain/Pve/DemonGod/bosses.h"

#include "protocol/demongod.h"

struct RoleBosses;
namespace stage {
class SkeletonNode;
}

struct SeatKind {
    const bosses::Kind& boss;
    std::vector<MoShenHarmData> RoleBosses::*harms;    // what others have done, until the page takes it
    int fightSeconds;
    int (*barsOfStep)(int step);    // that the holder adds with his purchase of this number
    bool deadMayTry;                // and read why they can't
};

class SeatPage : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&);

protected:
    enum Phase { NoData, Support, Preparation, Fight };
    struct State {
        int phase = NoData, secondsLeft = 0, days = 0, reliveTime = 0;
        BossCheers cheers;
        bool isHolder = false;
        std::string name, guild;
        BossHp hp;    // allBars follows from the steps
        int steps = 0, nextStep = 0;
    };

    explicit SeatPage(const SeatKind& kind) : kind_(kind) {}
    void loaded() override;
    void awaitInfo();              // nothing shows before it is there
    void arrived(const State&);    // and the next question follows in ten seconds
    void setCheers(const BossCheers&);
    void redraw();
    const State& state() const { return state_; }
    bool isFought() const { return state_.phase == Preparation || state_.phase == Fight; }
    bool isDead() const;

    virtual void ask(bool wait) = 0;
    virtual void drawRest() = 0;

    BIND(Node, guwuBtn, zhichiBtn, NodeBtnState, nodeRelive)

private:
    void drawFigure();
    void phaseBegan();
    void poll();
    void tick();
    void tellTimes(int64_t now);
    void takeHits();
    void nextHit();
    void showHit();

    const SeatKind& kind_;
    State state_;
    int64_t since_ = -1;    // when the seconds left were right
    bool wasDead_ = false, hitsPlay_ = false;
    std::vector<MoShenHarmData> hits_;
    Weak<stage::SkeletonNode> figure_;
    BossBars bars_{*this};
    BIND(Node, NodeMonster, NodeEffect, NodeMonsterInfo, NodeProgress, NodeTimeTips, nodeShare)
    BIND(Label, playerName, playerJuntuan, lbldays, hpAdded, zhanlijiachengName)
    BIND(Node, hpaddednode, nodePeriod, nodeBeginCount, nodeEndCount, nodeChallenge, nodeAddHP, NodePowerUP)
    BIND(Node, bgReliveTime, bgaddhpTime)
    BIND(Label, lblBeginCount, lblEndCount, lblReliveTime, lbladdhpTime)
};

// A blow of somebody else, which floats up.
class MonsterLayerDemage : public Screen<MonsterLayerDemage> {
public:
    void setData(const std::string& name, int damage);

private:
    BIND(Label, lblName, lblDemage)
};

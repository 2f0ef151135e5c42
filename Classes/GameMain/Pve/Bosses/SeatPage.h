// The page of a seat that one player holds and all others attack. It goes from support to preparation to fight by itself, and
// shows the blows of others.
#pragma once

#include "Classes/GameMain/Pve/Bosses/BossBars.h"
#include "Classes/GameMain/Pve/Bosses/bosses.h"

#include "protocol/demongod.h"

struct RoleBosses;
namespace stage {
class SkeletonNode;
}

struct SeatKind {
    const bosses::Kind& boss;
    std::vector<MoShenHarmData> RoleBosses::* harms;    // what others have done, until the page takes it
    int fightSeconds;
    bool godKing;             // else the demon god. The dead may challenge a king, and read why they can't
    const char* isYourOwn;    // a text
};

class SeatPage : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec&);

protected:
    enum Phase { NoData, Support, Preparation, Fight };
    struct State {
        int phase = NoData, secondsLeft = 0, days = 0, reliveTime = 0;
        BossCheers cheers;
        BossSupport chosen;
        bool isHolder = false;
        std::string name, guild;
        BossHp hp;
        int nextStep = 0;    // when the holder may add bars again
    };

    explicit SeatPage(const SeatKind& kind) : kind_(kind) {}
    void loaded() override;
    void awaitInfo();                                                   // nothing shows before it is there
    template<class Info> void arrived(const Info& r, bool isHolder);    // and the next question follows in ten seconds
    void redraw();
    const State& state() const { return state_; }
    bool isFought() const { return state_.phase == Preparation || state_.phase == Fight; }
    bool isDead() const;
    void fight(const PVPFightInfo&, const PVP_LIST_INFO_HERO_INFO& enemy);

    virtual void ask(bool wait) = 0;
    virtual void drawRest() = 0;

    void chooseCandidate(int opened, bool& hintSeen);
    void tellSupported(int result, const BossSupport&);
    void tellInspired(int result, const BossCheers&);
    bool tellAutoSet(int result);    // true: it is
    bool tellAutoCancelled(int result, int64_t refund);

    BIND(Node, guwuBtn, zhichiBtn, NodeBtnState, nodeRelive)

private:
    void guwuBtnClick();
    void take(const State&);
    void drawFigure();
    void hideShare() { nodeShare->setVisible(false); }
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

template<class Info> void SeatPage::arrived(const Info& r, bool isHolder) {
    State fresh{.phase = r.state,
                .secondsLeft = r.phaseSeconds,
                .days = r.days,
                .reliveTime = r.reliveTime,
                .cheers = {r.selfInspireCount, r.guildInspireCount, r.guildInspireTotal},
                .chosen = {.roleId = r.supportTarget.roleId},
                .isHolder = isHolder,
                .name = r.boss.name,
                .guild = r.boss.guildName,
                .hp = {r.boss.barHp, r.boss.barHpMax, r.boss.barsLeft, kind_.boss.allBars(r.boss.addHpCount)},
                .nextStep = r.boss.nextAddHpTime};
    if constexpr (requires { r.supportTarget.serverId; }) fresh.chosen.serverId = r.supportTarget.serverId;
    take(fresh);
}

// A blow of somebody else, which floats up.
class MonsterLayerDemage : public Screen<MonsterLayerDemage> {
public:
    void setData(const std::string& name, int damage);

private:
    BIND(Label, lblName, lblDemage)
};

// The lord's great skill while it runs: its opening, its beat of hits, and the spectacle over the whole screen.
#pragma once

#include "Classes/Fight/Field/Extremes.h"
#include "Classes/GameMain/widgets/Screen.h"

enum class SkillCKind { Beam = 2, Rally, Blow, Storm };    // the group of config.xml that lists the skill

class SkillC : public Screen<SkillC, stage::Layer> {
public:
    static void describe(Spec& s) { s.file("PveSkillC"); }

    void start(SkillCKind, float seconds);    // the beam has a time of its own
    void end(float = 0);
    bool isRunning() const { return running_; }
    SkillCKind kind() const { return kind_; }

    // ---- The beam follows a finger
    bool isBeam() const { return running_ && kind_ == SkillCKind::Beam; }
    void aimAt(Point);
    void stopAiming();

    void countDamage(int damage);
    int bestTotal() const { return bestTotal_; }    // of one cast
    int lastTotal() const { return total_; }
    const Extremes& hits() const { return hits_; }    // of all casts

    Callback<> opened, ended;
    Callback<Point> strikes;

private:
    void showOpening();
    void skillCGuoChangEnd();
    void beginBeam();
    void skillCHit(float);
    void skillCCD(float);
    void skillCFourHit(float dt);
    void showCountdown();
    void renewAimSound(float = 0);
    void hideDamageValue(float);
    bool showsDamage() const { return kind_ == SkillCKind::Beam || kind_ == SkillCKind::Storm; }

    SkillCKind kind_ = SkillCKind::Beam;
    bool running_ = false;
    float seconds_ = 0, sinceBolt_ = 0;
    int countdown_ = 0, total_ = 0, bestTotal_ = 0;
    Extremes hits_;
    unsigned aimSound_ = 0;
    std::optional<Point> aim_;
    Weak<Node> opening_, aimMark_, beams_[3];
    BIND(Node, nodeShow, nodeAim, nodeDamage)
    BIND(BitmapLabel, SkillCDamageNum, lblCountdown)
};

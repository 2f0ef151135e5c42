// What floats over a battlefield: the badge of a stronghold, countdown, banners, notices, and the panel of a tapped stronghold.
#pragma once

#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/citywarmap.h"

struct SiegeState;

// How many stand there: 100 x 34.
class Siegelord_Fight_Status : public Screen<Siegelord_Fight_Status> {
public:
    void show(int taken, int capacity);

private:
    BIND(Node, man, tanhao)
    BIND(Label, time)
};

class Siegelord_Fight_Time : public Screen<Siegelord_Fight_Time> {
public:
    void show(int seconds);

private:
    BIND(Label, time)
};

class Siegelord_Fight_AnimationCampAttack : public Screen<Siegelord_Fight_AnimationCampAttack> {
public:
    enum Kind { Clash, RoadFight, March, Nothing };
    void show(int kind);

private:
    void loaded() override { show(Nothing); }
    BIND(Node, anying, anying4, gongcheng, anyingAnimation, gongchengAnimation)
};

// One line scrolls through its window, and is gone.
class Siegelord_Fight_Notice : public Screen<Siegelord_Fight_Notice> {
public:
    void show(const SiegeState&, const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE&);

private:
    void loaded() override;
    void actionend() { setVisible(false); }

    BIND(NodeContainer, guangboPlayer)
    BIND(Label, who, where)
};

class Siegelord_Fight_MoreInfo : public Screen<Siegelord_Fight_MoreInfo> {
public:
    static void describe(Spec& s) { s.click("InfoBtn", &Self::InfoBtn, "xiangqing").click("MoveBtn", &Self::MoveBtn, "yidong"); }
    void show(const CFamilyCityFightCityAtlasInfo&, bool canMove);

private:
    void InfoBtn();
    void MoveBtn();

    int atlasId_ = 0;
    BIND(Label, atlasname, name, renshuNum)
    BIND(MenuItem, xiangqing, yidong)
};

// Tactics: one of the two places of a line-up, and the rows that offer each at its three levels.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/CityFights.h"

// A place, 274 x 100.
class PveNewZhanfaSkillCCB : public Screen<PveNewZhanfaSkillCCB> {
public:
    static void describe(Spec& s) { s.click("skillbuttonClick", &Self::skillbuttonClick, "button"); }
    void setData(const CityMode&, int tacticId, const Callback<int>& tapped = {});    // 0: none

private:
    void skillbuttonClick() { tapped_(tacticId_); }

    int tacticId_ = 0;
    Callback<int> tapped_;
    BIND(Label, zhanfaname, zhanfaskilldetail, lvnum, CostNum)
    BIND(Sprite, pvpskillicon)
    BIND(MenuItemImage, button)
    BIND(Node, mainnode, nozhanfa)
};

// One level: it can be loaded, unloaded, or take the place of another level.
class PveNewZhanfaInfoCCB : public Screen<PveNewZhanfaInfoCCB> {
public:
    static void describe(Spec& s) { s.click("zhuanxieClick", &Self::zhuanxieClick, {"zhuangzai", "xiezai", "change"}); }
    void setData(const CityMode&, int city, int tacticId);
    bool showPlace();    // true when a tactic of its kind is loaded

private:
    void zhuanxieClick();

    const CityMode* mode_ = &newCities;
    int city_ = 0, tacticId_ = 0;
    BIND(Label, lvnum1, upnum, CostNum1)
    BIND(Node, NodeUp, NodeDown, NodeChange)
    BIND(Node, gongshougongjili, fashigongjili, junshigongjili, paoshou, chushinengliang, nengliangmax, guwutime, jibinghanyu)
    BIND(MenuItem, zhuangzai, xiezai, change)
};

class PveNewZhanfaCCB : public Screen<PveNewZhanfaCCB> {
public:
    void setData(const CityMode&, int city, std::span<const int> levels);
    void showPlaces();

private:
    BIND(Sprite, pvpskillicon)
    BIND(Label, zhanfaname, effect)
    BIND(Node, spUse)
    BoundList<PveNewZhanfaInfoCCB> zhenfaLv{*this, "zhenfaLv%d", 1, 3};
};
